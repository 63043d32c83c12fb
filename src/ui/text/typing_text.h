// Texts that appear character by character. Tags that colour or size them take no time and never show in part.
#pragma once

#include "engine/event.h"
#include "engine/graphic.h"

// Types what code hands it. In the text, [Wait:1.5] pauses for so many seconds and [Speed:20] changes the speed; other
// brackets are text.
class RollingText : public Component {
 public:
  // A font size of 0 or less is the widget's own; a speed of 0 or less shows the text whole.
  void SetText(std::string strContent, int32_t iFontSize, float fSpeed);
  void ShowFull();
  bool IsFull() const;
  static std::string RemoveTimeAndSpeedControl(std::string_view strContent);

  void Awake() override;
  void Update() override;

  Live<Text> m_Text;
  int32_t m_iDefaultFontSize = 30;
  float m_fSpeed = 0;  // characters a second
  bool m_bFinish = true;
  float m_fCurWaitTime = 0, m_fNeedWaitTime = 0;
  float m_fCurPlayTime = 0;        // not yet turned into whole characters
  std::string m_strRemainContent;  // still to type, with its waits and speeds
  std::string m_strContent;        // all of it, without them

 private:
  void Type(size_t count);
};

// Types the text of its own object whenever that is shown, and then shows further objects.
class StringShow : public Component {
 public:
  using ShowFinishHandle = std::function<void()>;

  void AddShowFinishEvent(ShowFinishHandle finishEvent);  // called once, when typing next ends
  void ShowNextObj();
  void RestShowFinishEvent();

  void Awake() override;
  void OnEnable() override;
  void Update() override;

  Live<Text> m_Text;
  bool m_bStart = false;
  std::string m_strContent;
  double m_fStartTime = 0;
  float m_fDiffTime = 0.5f;  // seconds a character; 0 or less: nothing is typed
  List<Live<Object>> m_NextShowObjList;
  Event<> showFinishEvent;
};
