// The quick chat: each side's emotes play one after another beside its profile.
#pragma once

#include <deque>

#include "foundation/singleton_smart.h"

class ChatInfo : public Component {
 public:
  void AddChat(uint32_t uiChatIndex);  // an eChat
  void ShowPresentRoot(bool bShow);
  void UpdatePresent();
  void Show(uint32_t uiChatIndex);
  void Clear();
  void Awake() override;
  void Update() override;

  Live<Object> m_PresentRoot, m_PresentContainer;
  std::deque<uint32_t> m_ListChatIndex;

 protected:
  virtual std::string HostNameEn() const = 0;  // names the folder of the side's emotes
};

class FriendChatInfoStatic : public SingletonSmart<FriendChatInfoStatic, ChatInfo> {
 public:
  void ShowSelectContainer(bool bShow);
  void Say(int32_t iChatIndex);  // the emote plays when the server has relayed it
  void Awake() override;

  Live<Object> m_ChatButton, m_SelectRoot;

 protected:
  std::string HostNameEn() const override;
};

class EnemyChatInfoStatic : public SingletonSmart<EnemyChatInfoStatic, ChatInfo> {
 public:
  void Awake() override;

 protected:
  std::string HostNameEn() const override;
};
