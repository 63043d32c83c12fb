// The detail of the level in AdvLevelSelectMgr::m_CurLevelId: its rewards, challenges and cost, and the buttons that
// fight and sweep it. The map shows it as "AdvLevelInfo"; activities load it as a screen, "AdvLevelInfoSpecial".
#pragma once

#include "engine/graphic.h"
#include "ui/items/reward_row.h"

class AdvLevelSelectMgr;
class ChallengeLines;
struct LevelStaticData;

class AdvLevelInfoPanel : public Component {
 public:
  void Reflush();
  void OnFightClick();
  void OnSweepClick();
  void Hide();
  void Start() override;

  void InitAwardInfo(const LevelStaticData& level);
  void InitChallengeInfo(const LevelStaticData& level);
  void InitSfBtnInfo(const LevelStaticData& level);

  bool closesAfterChoice = false;
  uint32_t m_CurLevelId = 0;
  Live<Text> SmallLevelName, m_TextFightStamina, m_TextResidueStamina, fightCostText;
  RewardCells m_ListAwardItemShow;
  Live<ChallengeLines> challengeLines;
  Live<Object> sweepButton;
  // The item that a sweep needs: on the button, and with the count that the player has.
  Live<Image> m_imgSweepIcon, m_imgSweepItemImage;
  Live<Text> m_tSweepItemCount;
  Live<Object> m_goNeedItemOwn;

 private:
  AdvLevelSelectMgr& MapAtShownLevel() const;
};
