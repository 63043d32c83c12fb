// The strip across the screen in which notices scroll by, one at a time and each once.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/chat.h"

// Chooses the next notice when the strip is free, writes its text and copies it to the chat.
class NoticeMgr : public SingletonSmart<NoticeMgr> {
 public:
  void ClearCurrentNotice();
  void ToSystemChat(std::string_view fromName, std::string_view notice, Protocol::NoticeType type);
  void Awake() override;
  void Update() override;

  Live<Text> noticeText;
  Live<class NoticeAnimation> m_NoticeAnimation;
  Ref<Protocol::NoticeNotify> currentNotice;  // null while the strip is free
};

// Moves the text from the right side of the strip until its end has left on the left side.
class NoticeAnimation : public SingletonSmart<NoticeAnimation> {
 public:
  void DoMove();
  void ShowText(bool IsShow);
  void EndMove();
  bool m_b_MoveState() const;
  void Awake() override;
  void Update() override;

  Live<Object> m_go_BlackFrame, m_go_NoticeText;
  Live<Object> m_tf_TextOrginalPos, m_tf_TextRightAnchor, m_tf_FrameLeftAnchor;
  float m_f_MoveSpeed = 1;  // a second of game time, in units of the layout: the same in windows of every size
  bool m_b_StartMove = false;
};
