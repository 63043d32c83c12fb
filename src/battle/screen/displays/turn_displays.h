// The number of the turn, whose phase it is, and the time left to act.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

class Canvas;
class CanvasGroup;
class Image;
class ScaleSequence;
class Text;

class TurnInfoStatic : public SingletonSmart<TurnInfoStatic> {
 public:
  void Init(uint32_t uiTurn);
  void Show(bool bShow);  // the banner in the middle
  void Compelte();
  void PointOut();  // draws the eye to the order of the fighters
  void Awake() override;
  void Update() override;

  uint32_t m_uiTurn = 0;
  Live<Object> m_TopContainer, m_MiddleContainer;
  Live<Text> m_TextTopTurn, m_TextMiddleTurn;
  Live<CanvasGroup> m_MiddleCG;
  Live<ScaleSequence> m_SS;
  Live<Object> flash;
};

// Names the fighter whose phase it is.
class PhaseLine : public Component {
 public:
  void Update() override;

  Live<Object> m_Friend, m_Enemy;
  Live<Text> m_FriendText, m_EnemyText;

 private:
  Ref<Hero> m_shown;
};

// End times are server time in seconds. Battles against the computer show no countdown.
class CountDownInfoStatic : public SingletonSmart<CountDownInfoStatic> {
 public:
  enum class eState { FriendPhaseEnd, FriendReplaceEnd, EnemyPhaseEnd, EnemyReplaceEnd };

  void Show(bool bShow);
  void ShowPhaseEnd(bool bFriend, uint64_t ulPhaseEndTime);
  void ShowReplace(bool bFriend, uint64_t ulReplaceEndTime);
  void Awake() override;
  void Update() override;

  Live<Object> m_Content;
  Live<Canvas> m_Canvas;  // lies over the replace popup while that awaits the player's choice
  Live<Image> m_Common;
  Live<Text> m_TextSeconds;
  float m_fLeftTime = 0, m_fTotalTime = 0;
  eState m_eState = eState::FriendPhaseEnd;

 private:
  void Begin(eState state, float total, uint64_t end_time);
  bool IsAwaited() const;  // a side still has to choose a reserve
  void ShowTimeLeft();
};
