#include "features/pve/chests.h"

#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/tasks/achievement_helper.h"

bool IsChestTaken(uint32_t achievement) { return AchievementHelper::GetComplete(Player().AchiInfo, achievement); }
void ClaimChest(uint32_t achievement) { TaskRequests::AchiGetReq(achievement, false); }

void RedrawChests() {
  if (auto map = AdvLevelSelectMgr::Instance(); map && map->IsOpen()) map->GetAchiAfter();
}
