#include "features/tasks/achievement_helper.h"

#include "engine/members.h"
#include "features/pve/level_progress.h"
#include "tables/achievements.h"
#include "tables/chapters.h"

bool AchievementHelper::GetComplete(const Ref<FlagSet>& bitArr, uint32_t Id) {
  auto row = AchievementStaticDataSingleton::Instance()->GetStaticData(Id);
  return row && bitArr && row->m_uiIndex < bitArr->Length() && bitArr->Get(row->m_uiIndex);
}

int32_t AchievementHelper::GetLevelChallengeCount(uint32_t bookId, uint32_t) {
  int32_t stars = 0;
  if (auto book = BookStaticDataSingleton::Instance()->GetStaticData(bookId))
    for (uint32_t level : book->m_uiLevelIDSet) stars += LevelStars(level);
  return stars;
}

MEMBERS(AchievementHelper, void, GetComplete, GetLevelChallengeCount)
