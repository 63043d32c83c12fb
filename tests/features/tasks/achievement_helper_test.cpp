/*
 * Checks how the progress of an achievement is worked out and what claiming one brings. The first
 * test prepares statistics, a hero and levels on the server before the login, then passes handmade
 * rows to CheckState. The second sends claims directly as requests and looks at the diamonds and
 * the completion record.
 */
#include "features/tasks/achievement_helper.h"

#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "playing.h"

namespace {

struct AchievementRules : Playing {};

TEST_F(AchievementRules, EachKindHasItsProgress) {
  servers.Do("set_stat(38, 7) set_stat(41, 2) hero_of(1001).starLevel = 2 for id = 513, 518 do forget_level(id) end");
  ASSERT_TRUE(EnterLobby());
  using enum AchievementState;
  struct Case {
    uint32_t type, subject, extra, request, count, target;
    AchievementState state;
  };
  // Kind 0 caps its count: a statistic of 7 against 5 gives 5/5. Kind 3 takes its target from the
  // extra, so two stars stand at 2/3. Kind 4 is a yes or no that ignores the request: 7 reaches 7
  // but not 8, giving 1/1 and 0/1.
  for (const Case& each : std::initializer_list<Case>{
           {0, 38, 0, 5, 5, 5, Finish},
           {0, 599, 0, 5, 0, 5, UnFinish},
           {1, 505, 0, 1, 1, 1, Finish},
           {1, 518, 0, 1, 0, 1, UnFinish},
           {2, 1, 0, 42, 24, 42, UnFinish},
           {3, 1001, 3, 1, 2, 3, UnFinish},
           {3, 4711, 3, 1, 0, 3, UnFinish},
           {4, 38, 7, 9, 1, 1, Finish},
           {4, 38, 8, 9, 0, 1, UnFinish},
           {6, 0, 1, 1, 1, 1, Finish},
           {6, 0, 99, 1, 0, 1, UnFinish},
           {5, 38, 0, 0, 0, 0, Finish},
           {8, 38, 0, 1, 0, 1, UnFinish},
       }) {
    AchievementData row;
    row.m_uiType = each.type, row.m_uiTaskType = each.subject, row.m_uiExtra = each.extra,
    row.m_uiRequest = each.request;
    const AchievementProgress progress = AchievementHelper::CheckState(&row);
    EXPECT_EQ(std::tuple(progress.currentRequest, progress.maxRequest, progress.achiState),
              std::tuple(each.count, each.target, each.state))
        << "kind " << each.type << " of " << each.subject;
  }
}

TEST_F(AchievementRules, AClaimIsCreditedOnceWithoutAnyScreen) {
  ASSERT_TRUE(EnterLobby());
  const uint32_t diamonds = Player().RoleInfo->diamond;
  // The repeated 1011 and the unfinished 1013 must add nothing, so the total grows by 20 once.
  for (uint32_t chest : {1011, 1011, 1013}) {
    TaskRequests::AchiGetReq(chest, false);
    Settle();
  }
  EXPECT_EQ(Player().RoleInfo->diamond, diamonds + 20);
  EXPECT_TRUE(AchievementHelper::GetComplete(Player().AchiInfo, 1011));
  EXPECT_FALSE(AchievementHelper::GetComplete(Player().AchiInfo, 1013));
  EXPECT_TRUE(MatchesFreshLogin());
}

}  // namespace
