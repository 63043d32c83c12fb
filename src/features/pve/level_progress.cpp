/*
 * Answers questions about the signed-in player's levels from HeroUnlockHelper and the role record,
 * and stops a player who falls short. The questions only read; the checks return true at once when
 * the need is met, and otherwise point to what is missing before they return false.
 */
#include "features/pve/level_progress.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "foundation/language_text.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/match.h"
#include "ui/hint_mgr.h"

bool IsLevelWon(uint32_t level) { return HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, level); }
bool IsLevelReached(uint32_t level) { return !HeroUnlockHelper::IsLevelLocked(Player().LevelUnlockInfo, level); }

bool HasLevelStar(uint32_t level, int32_t index) {
  return HeroUnlockHelper::IsLevelCompleteChallenge(int32_t(level), index);
}

int32_t LevelStars(uint32_t level) {
  int32_t stars = 0;
  // Each star that is met adds 1, so the sum runs from 0 to 3.
  for (int32_t index = 0; index < kStarsOfALevel; ++index) stars += HasLevelStar(level, index);
  return stars;
}

bool IsDailyDungeon(const LevelStaticData& level) {
  using enum LevelStaticData::eBattleType;
  return level.m_eBattleType == Gold || level.m_eBattleType == Fragment;
}

uint32_t NextDropOf(const LevelStaticData& level) {
  return IsLevelWon(level.m_uiID) ? level.m_uiDropSet : level.m_uiFirstDropSet;
}

bool CheckRoleLevel(uint32_t needed) {
  if (Player().RoleInfo->level >= needed) return true;
  // If the language table gives no text, nothing is shown, yet the result is still false.
  if (std::string text = LanguageText("WarningOpenLevel", needed); !text.empty()) HintMgr::Instance()->ShowDebug(text);
  return false;
}

bool CheckStamina(uint32_t needed) {
  if (Player().RoleInfo->stamina >= needed) return true;
  PowerPanel::Instance()->ShowStaminaPanel();
  return false;
}

bool CheckAllStars(uint32_t level) {
  if (LevelStars(level) == kStarsOfALevel) return true;
  ShowHint("WarningSweepRequest");
  return false;
}

void ShowLevelLockedHint() { HintMgr::Instance()->ShowJointMatch(Protocol::JoinMatch_Pve_Level_Unlock_Error); }
