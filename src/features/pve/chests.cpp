/*
 * Serves the chests of the chapter map, the side stories and the towers. Each chest is an
 * achievement, so whether it is taken is read from the player's achievement data and not stored
 * here. A claim only sends a request, and a ChestRow shows the result when Init fills it again.
 */
#include "features/pve/chests.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/task_requests.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

bool IsChestTaken(uint32_t achievement) { return AchievementHelper::GetComplete(Player().AchiInfo, achievement); }
void ClaimChest(uint32_t achievement) { TaskRequests::AchiGetReq(achievement, false); }

void CloseClaimedChest() {
  // The canvas is used without a test of its own, so IsOpen has to be asked first.
  if (auto map = AdvLevelSelectMgr::Instance(); map && map->IsOpen()) map->rootCanvas->AcitveGetPanel->CloseAwardTip();
}

bool IsChestListOpen() {
  const auto map = AdvLevelSelectMgr::Instance();
  const auto stories = BranchLineMgr::Instance();
  return (map && map->IsOpen()) || (stories && stories->levelCanvas) || OpenTower();
}

void ChestRow::Init(RowRef<AchievementData> data, uint32_t earned) {
  AchievementID = data->m_uiID;
  // A row that needs 30 with 24 earned shows a button that cannot be used; at 30 it can be
  // pressed. Once taken, the button gives way to the mark.
  const bool is_taken = IsChestTaken(AchievementID), is_earned = earned >= data->m_uiRequest;
  SetText(txt_num, ToText(data->m_uiRequest));
  SpriteMgr::Instance()->ShowDigits(int32_t(data->m_uiRequest), StarNumImageList, "UI/TowerStarNum/");
  ShowRewards(ItemLobbyShowNewList, RewardsOf(*data));
  SetShown(AlreadChestTest, is_taken);
  SetShown(GetChestButton, !is_taken);
  SetUsable(GetChestButton, is_earned);
  SetText(buttonText, LanguageText(is_earned ? "ClientLang_102" : "ClientLang_95"));
}

void ChestRow::GetCurAchievement() {
  // An id of 0 stands for no chest, so the click sends nothing.
  if (AchievementID != 0) ClaimChest(AchievementID);
}

MEMBERS(ChestRow, Component, AchievementID, txt_num, StarNumImageList, ItemLobbyShowNewList, GetChestButton, buttonText,
        AlreadChestTest, Init, GetCurAchievement)
