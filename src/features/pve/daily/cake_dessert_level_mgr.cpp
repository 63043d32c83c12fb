/*
 * The levels form a chain in the order of their table, each opened by a win in the one before it.
 * The manager hands every unit its own row and the preceding one, and the unit works out its lock
 * from them. A fight then starts from the unit, once the level's stamina cost has been checked.
 */
#include "features/pve/daily/cake_dessert_level_mgr.h"

#include "engine/sprite.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

void CakeDessertLevelUnit::Init(RowRef<CakeChallengeData> row, RowRef<CakeChallengeData> previous) {
  levelId = row->m_uLevelId;
  // The first level has no predecessor and is open. Winning only the first opens the second, while
  // the third stays locked and names the second in its text.
  UnLocked = !previous || IsLevelWon(previous->m_uLevelId);
  if (previous) SetText(m_tLockText, LanguageText("CakeChallengeUnlock", LanguageText(previous->m_sLangId)));
  SetShown(m_goLevelLock, !UnLocked);
  SetShown(m_bBattleBtn, UnLocked);
  SetText(nameText, LanguageText(row->m_sLangId));
  ShowRewards(m_lAwardItemList, RewardsOf(row->m_lItemShow));
  auto level = LevelRow(levelId);
  // Without a row in the level table the cost stays blank, and OnBattleClick does nothing for such
  // a level.
  SetText(m_tStaminaText, level ? ToText(level->m_uiStamina) : "");
  SetPicture(m_img_DifficultTitle, RequiredPicture("UI/DifficultIcon/" + row->m_sLangIDEn));
  SetPicture(m_DifficultImage, RequiredPicture("UI/DifficultIcon/" + row->m_sPic));
}

void CakeDessertLevelUnit::OnBattleClick() {
  // The lock is not asked again here, since Init shows the battle button only on an open level.
  if (auto level = LevelRow(levelId); level && CheckStamina(level->m_uiStamina)) PrepareFight({.level = levelId});
}

void CakeDessertLevelCanvas::BackToLastState() { CakeDessertLevelMgr::Instance()->Show(false); }
void CakeDessertLevelCanvas::RuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::ChallengeEvent3); }

void CakeDessertLevelMgr::Awake() { SetInstance(this, false); }

void CakeDessertLevelMgr::Show(bool show) {
  if (!show) return rootCanvas.Close();
  if (rootCanvas.Open(object())) Init();
}

void CakeDessertLevelMgr::Init() {
  rootCanvas->gameCommonUnit->UpdateData();
  // The text takes two numbers, the extra rewards left today and the full daily limit, both under
  // the same config key.
  SetText(rootCanvas->m_tExtraAwardCountText,
          LanguageText("CakeChallengeExtraNum", TriesLeft("CakeChallengeLimit", Protocol::Daily_Fetter_Event_Count),
                       int32_t(ConfigValue("CakeChallengeLimit"))));
  const auto& rows = CakeChallengeStaticDataSingleton::Instance()->GetCackChallengeDataList();
  // Opening depends on the order of this list, so sorting it otherwise would change which win
  // unlocks which level.
  FillCells(rootCanvas->m_lCakeDessertUnitList, rows.size(),
            [&](CakeDessertLevelUnit& unit, size_t i) { unit.Init(rows[i], i > 0 ? rows[i - 1] : nullptr); });
}

MEMBERS(CakeDessertLevelUnit, Component, m_DifficultImage, m_img_DifficultTitle, nameText, m_tStaminaText, m_tLockText,
        m_lAwardItemList, m_bBattleBtn, m_goLevelLock, UnLocked, levelId, Init, OnBattleClick)
MEMBERS(CakeDessertLevelCanvas, Component, m_tExtraAwardCountText, m_lCakeDessertUnitList, gameCommonUnit,
        BackToLastState, RuleClick)
MEMBERS(CakeDessertLevelMgr, Component, rootCanvas, Show, Init, Awake)
