// The controls of the battle as a whole: auto battle, speed, and the menu with its surrender.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

namespace Protocol {
enum MatchType : int32_t;
}

class Template;
class Text;

class AutoBattleStatic : public SingletonSmart<AutoBattleStatic> {
 public:
  void Init();
  void Show(bool bShow);
  bool IsAutoBattle() const;
  void StartAutoBattle();
  void StopAutoBattle();
  // Names a card or skill of the own side, unless the player has just dragged it himself.
  void Announce(const std::string& name) const;
  void Awake() override;
  void Start() override;
  void Update() override;  // answers the replace popup, once for each demand

  bool m_bStart = false;
  Live<Object> m_Content, m_BtnStart, m_BtnStop, m_Block;

 private:
  void Switch(bool on);

  uint32_t m_answeredDemand = 0;
};

class BattleSpeedStatic : public SingletonSmart<BattleSpeedStatic> {
 public:
  void Init();
  void Show(bool bShow);
  void SpeedUp();
  void SpeedRecover();
  void Awake() override;
  void OnDestroy() override;

  Live<Object> m_Content, m_Btn1, m_BtnSpeed;
  Live<Text> m_TextSpeed;
  float m_fBattleSpeed = 1;
};

// The menu.
class BattleContentStatic : public SingletonSmart<BattleContentStatic> {
 public:
  using State = ShowState;

  void Init(Protocol::MatchType matchType);
  bool InitChallengeInfo(uint32_t m_CurLevelId);  // false for a level without challenges
  void InitPvP();
  void InitPvE();
  void InitWatch();
  void GotoState(State state);
  void Show();
  void Hide();
  void SetState(State state);
  State GetState() const;
  void Resume();
  void Option();
  void SurrenderConfirm();
  void Surrender();
  void Awake() override;

  Live<Object> m_Content, m_OptionWithOutCon;  // with and without the level's challenges
  Live<Object> objOption;                      // the one of this battle
  State m_CurState = State::Hide;
  List<Live<Text>> m_ListTextChaDesc, m_ListTextChaDescFin;
  List<Live<Object>> mCapList;
  bool m_LadderMatch = false;
  uint64_t m_StartTime = 0;  // server time
};

// On the button that opens the menu.
class SystemInfoStatic : public SingletonSmart<SystemInfoStatic> {
 public:
  void Show();  // but not in a replay
  void ShowContent();
  void Awake() override;
};

// Adds widgets from templates of their own to the three layers of the battle screen.
class UIInit_Battle : public Component {
 public:
  void Start() override;

  Live<Object> m_Bottom, m_Middle, m_Top;
  List<Ref<Template>> m_ListBottomPrefabInit, m_ListMiddlePrefabInit, m_ListTopPrefabInit;
};
