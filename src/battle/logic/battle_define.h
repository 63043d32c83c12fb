// The battle's constants and the names of the client's scenes. Times are seconds, lengths world units.
#pragma once

#include "engine/math.h"
#include "foundation/singleton_smart.h"

// The constants are static constexpr, so code reads them through the class without needing the
// instance.
class BattleDefine : public SingletonSmart<BattleDefine> {
 public:
  static constexpr uint32_t uiFirstBattleLevelId = 1000, uiSecondBattleLevelId = 997;
  static constexpr uint32_t uiLegendRankGrade = 22;

  // Scenes are known by these strings, so renaming a scene needs the same change here.
  static constexpr char sLoadResourceScene[] = "LoadResource";
  static constexpr char sLoginScene[] = "01-Login";
  static constexpr char sLobbyScene[] = "03-Lobby";
  static constexpr char sBattleScene[] = "07-BattleMain";
  static constexpr char sCreatePlayerScene[] = "02-CreatePlayer";
  static constexpr char sTeamSelectScene[] = "10-TeamSelectN";
  static constexpr char sFakeBattleScene[] = "FakeBattle";
  static constexpr char sFakeBattleEndScene[] = "FakeBattleEnd";
  static constexpr char sEmptyScene[] = "Empty";

  static constexpr float HeroHudHeight = 2.2f, HeroBodyRadius = 0.8f;
  static constexpr uint32_t cSameColorRuleLevel = 4;  // stars from which cards of a hero's colour cost less
  static constexpr int32_t Buff_Over = 0;
  // Zero is a valid index, so the mark for none is the highest value instead; an Action's target
  // starts with it.
  static constexpr uint32_t cInvalidIndex = 0xFFFFFFFF;  // no hero, position or card
  static constexpr uint32_t cMaxHeroStarCount = 4, cMaxScrollCount = 5, cMaxManaCount = 10;
  // Four of a team's six heroes stand in front, which leaves two behind them.
  static constexpr uint32_t cMaxTeamFrontHeroCount = 4, cMaxTeamTotalHeroCount = 6, cMaxTeamTrapCount = 2;
  static constexpr float sPhaseDuration = 45, sReplaceDuration = 30;
  static constexpr int32_t cLevelChallengeCount = 3;
  static constexpr int32_t sHeroMaxCritical = 100, sHeroMaxInsight = 100, sHeroMaxSpeed = 99999999, sHeroMaxArmor = 3;
  static constexpr float sHeroModelAlphaTime = 0.2f;
  static constexpr float sChatDiffTime = 3, sNpcTalkTime = 1.5f, sShowTime_ClearTrap = 1;
  // At 300 seconds a point, ten points take 3000 seconds, or 50 minutes.
  static constexpr uint32_t uiEachStaminaRecoverSecond = 300;
  // The seconds that one diamond stands for: 1800 of them make 3 diamonds.
  static constexpr int32_t iSecondPerDiamond = 600;
  static constexpr float cDeadTimeScale = 0.25f, cDeadTimeScaleDuration = 0.25f;
  static constexpr int32_t iMaxSkillVoiceCount = 3, iMaxHitVoiceCount = 3, iMaxDeadVoiceCount = 1;
  static constexpr int32_t iMaxWinVoiceCount = 2, iMaxLoseVoiceCount = 2;
  static constexpr int32_t cMaxBodyBindEffectCount = 5, cMaxLotteryBindEffectCount = 5;
  static constexpr float sPvEWaitTime = 0.01f, sPvPWaitTime = 2;
  static constexpr uint32_t m_uiCameraShakePower1 = 3, m_uiCameraShakePower2 = 5, m_uiCameraShakePower3 = 9;
  static constexpr uint32_t m_uiHurtMoveDamage = 4;

  void Awake() override;
};

// What a level's template may say about its look.
class LevelConfig : public Component {
 public:
  // Alpha is 0 as well, so the colour is fully transparent until a level sets its own.
  Color darkCornerColor{0, 0, 0, 0};
};
