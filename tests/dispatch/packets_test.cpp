// What arrives, handed to the whole program while a player is in it.
#include "account/account_data.h"
#include "dispatch/requests/login_requests.h"
#include "playing.h"
#include "ui/waiting_res_mgr.h"

namespace {

struct Notices : Playing {};

TEST_F(Notices, ANewLevelIsKept) {
  ASSERT_TRUE(EnterLobby());
  servers.Do("send('PlayerExpUpdateNotify', {isLevelUp = true, currentLevel = 11})");
  // The notice has to travel from the server and be handled, which takes some frames.
  world.Run(0.2f);
  EXPECT_EQ(AccountData::Instance()->RoleInfo->level, 11u);
}

TEST_F(Notices, TheStateOfGardenAndSmithyEndsTheWaitForIt) {
  ASSERT_TRUE(EnterLobby());
  for (auto ask : {LoginRequests::SendGardenInfoReq, LoginRequests::SendSmithInfoReq}) {
    ask();
    // The wait must be seen to begin, or its end below would prove nothing.
    ASSERT_TRUE(WaitingResMgr::Instance()->IsShow());
    EXPECT_TRUE(Reach([] { return !WaitingResMgr::Instance()->IsShow(); }, 2));
  }
}

TEST_F(Notices, EmptySkillSlotsAreFilledByTheServer) {
  // The account is changed before the login, which brings the heroes to the client. The five
  // skills name no slots, so a fourth slot that isn't 0 must have been filled by the server.
  servers.Do(
      "local skills = {} for i = 1, 5 do skills[i] = {skillIndex = i, proficientLv = 1} end "
      "account.heros = {{heroId = account.heros[1].heroId, skillData = {skills = skills}}}");
  ASSERT_TRUE(EnterLobby());
  EXPECT_NE(AccountData::Instance()->Heros[0]->skillData->slot4SkillIndex, 0u);
}

}  // namespace
