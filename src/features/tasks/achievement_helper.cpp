/*
 * Measures achievements against the player's account and orders them for lists. CheckState is the
 * centre: Measure turns a row into a count and a target according to its kind, and the claimed
 * flag then outranks both. Sorting uses the state that comes out, and ClaimOf turns the result
 * into what a claim row shows. Flags are reached through the index in a table row and not by the
 * id itself.
 */
#include "features/tasks/achievement_helper.h"

#include <algorithm>

#include "account/account_data.h"
#include "engine/members.h"
#include "features/pve/level_progress.h"
#include "features/shared/claim_row.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/chapters.h"
#include "tables/items.h"
#include "tables/mid_autumn.h"

namespace {

struct CountAndTarget {
  uint32_t count, target;
};

CountAndTarget Measure(const AchievementData& row) {
  switch (AchievementType(row.m_uiType)) {
    case AchievementType::Counter:
      // Each kind reads m_uiTaskType in its own way: here it is a statistic, below a level, a book
      // or a hero.
      return {StatisticCount(row.m_uiTaskType), row.m_uiRequest};
    case AchievementType::LevelComplete:
      return {IsLevelWon(row.m_uiTaskType), row.m_uiRequest};
    case AchievementType::LevelAchi:
      return {uint32_t(AchievementHelper::GetLevelChallengeCount(row.m_uiTaskType, row.m_uiExtra)), row.m_uiRequest};
    case AchievementType::HeroLevel: {
      auto hero = Player().GetHeroInfoByUID(row.m_uiTaskType);
      // The target is m_uiExtra here and not m_uiRequest. A hero that the player doesn't have
      // counts as 0 stars.
      return {hero ? uint32_t(hero->starLevel) : 0, row.m_uiExtra};
    }
    case AchievementType::Rank:
      // The threshold becomes a yes or no: with m_uiExtra 20, a statistic of 19 reads 0 of 1, and
      // 25 reads 1 of 1.
      return {StatisticCount(row.m_uiTaskType) >= row.m_uiExtra, 1};
    case AchievementType::Devil:
      return {IsFlagOn(Player().DevilCompleteInfo, row.m_uiExtra), row.m_uiRequest};
    default:
      return {0, row.m_uiRequest};
  }
}

// 1 for what can be claimed, 2 for what is open, 3 for what was claimed.
int32_t StateRank(RowRef<AchievementData> row) {
  const AchievementState state = AchievementHelper::CheckState(row).achiState;
  return state == AchievementState::Finish ? 1 : state == AchievementState::UnFinish ? 2 : 3;
}

}  // namespace

Claim ClaimOf(const AchievementProgress& progress) {
  const AchievementData& row = *progress.row;
  return {.title = LanguageText(row.m_strTitleText),
          .description = LanguageText(row.m_strTaskText),
          .count = progress.currentRequest,
          .target = progress.maxRequest,
          .is_claimed = progress.achiState == AchievementState::Finished,
          .rewards = RewardsOf(row),
          .can_go = row.m_uiJump != 0};
}

// The order of the tests matters: the set must exist before its length is asked, and the flag must
// lie within it before it is read.
bool IsFlagOn(const Ref<FlagSet>& set, size_t flag) { return set && flag < set->Length() && set->Get(flag); }

uint32_t StatisticCount(uint32_t type) { return uint32_t(std::max(0, Player().GetDBStaticValue(type))); }

bool AchievementHelper::GetComplete(const Ref<FlagSet>& bitArr, uint32_t Id) {
  auto row = AchievementStaticDataSingleton::Instance()->GetStaticData(Id);
  return row && IsFlagOn(bitArr, row->m_uiIndex);
}

// Unlike the ordinary ones, the event's rows count their flags from 1.
bool AchievementHelper::GetActivityComplete(const Ref<FlagSet>& bitArr, uint32_t Id) {
  auto row = MidAutumnActivityStaticDataSingleton::Instance()->GetStaticData(Id);
  // Index 1 reads flag 0. An index of 0 wraps to a huge number, which IsFlagOn takes as off.
  return row && IsFlagOn(bitArr, row->m_uiIndex - 1);
}

void AchievementHelper::SetComplete(const Ref<FlagSet>&, uint32_t Id) {
  if (auto row = AchievementStaticDataSingleton::Instance()->GetStaticData(Id)) Player().SetAchiInfo(row->m_uiIndex);
}

void AchievementHelper::SetActivityComplete(const Ref<FlagSet>&, uint32_t Id) {
  if (auto row = MidAutumnActivityStaticDataSingleton::Instance()->GetStaticData(Id))
    Player().SetActivityInfo(row->m_uiIndex - 1);
}

AchievementProgress AchievementHelper::CheckState(RowRef<AchievementData> dataRow) {
  if (!dataRow) return {};
  const auto [count, target] = Measure(*dataRow);
  // The flag is tested first, so a claimed achievement stays claimed even if its count is below
  // the target.
  const AchievementState state = GetComplete(Player().AchiInfo, dataRow->m_uiID) ? AchievementState::Finished
                                 : count >= target                               ? AchievementState::Finish
                                                                                 : AchievementState::UnFinish;
  // The count is capped for display: 12 of 10 becomes 10 of 10.
  return {dataRow, std::min(count, target), target, state};
}

// A claimable row with m_uiShowNo 7 weighs 107, an open one 207. The states stay apart only while
// m_uiShowNo is below 100: a claimable row with 150 would weigh 250 and come after that open one.
int32_t AchievementHelper::GetSort(RowRef<AchievementData> x) { return int32_t(x->m_uiShowNo) + 100 * StateRank(x); }

void AchievementHelper::SortByState(List<RowRef<AchievementData>>& rows) {
  std::ranges::stable_sort(rows, {}, [](RowRef<AchievementData> row) {
    // False sorts before true, which puts locked rows last within their state. Rows equal in all
    // three keep their order, as the sort is stable.
    return std::tuple(StateRank(row), row->m_uUnlockLv >= Player().RoleInfo->level, row->m_uiGroupOrder);
  });
}

int32_t AchievementHelper::GetLevelChallengeCount(uint32_t bookId, uint32_t) {
  int32_t stars = 0;
  // An unknown book has 0 stars.
  if (auto book = BookStaticDataSingleton::Instance()->GetStaticData(bookId))
    for (uint32_t level : book->m_uiLevelIDSet) stars += LevelStars(level);
  return stars;
}

std::string AchievementHelper::GetIconName(uint32_t Id) {
  auto item = ItemRow(Id);
  return item ? ProjectFolderDefine::m_strItem + item->m_strIcon : "";
}

MEMBERS(AchievementHelper, void, GetComplete, GetActivityComplete, SetComplete, SetActivityComplete, GetSort,
        GetLevelChallengeCount, GetIconName, CheckState)
