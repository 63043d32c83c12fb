// Requests that the server never answers.
#include "dispatch/message_send.h"
#include "dispatch/requests/shop_requests.h"
#include "login/create_player.h"
#include "playing.h"
#include "ui/waiting_res_mgr.h"

namespace {

struct Unanswered : Playing {
  static bool IsBlocked() { return WaitingResMgr::Instance()->IsShow(); }
};

TEST_F(Unanswered, BlocksTheInputForAWhileOnly) {
  // An empty function takes the request and answers nothing. It must be in place before the login,
  // which sends this request.
  servers.Do("function ChangeChatChannelReq() end");
  ASSERT_TRUE(EnterLobby());
  EXPECT_FALSE(IsBlocked()) << "the login asked for the channel by itself";

  servers.Do("function BuyGoodsReq() end");
  ASSERT_TRUE(ShopRequests::BuyGoodsReq(1, 1, 1));
  EXPECT_TRUE(IsBlocked());
  // While the first request is waited for, a second one isn't sent.
  EXPECT_FALSE(ShopRequests::BuyGoodsReq(1, 1, 1));
  // No answer will come, so the wait has to end by itself within 16 seconds.
  EXPECT_TRUE(Reach([] { return !IsBlocked(); }, 16));
  servers.Do("function BuyGoodsReq() deny(1) end");
  EXPECT_TRUE(ShopRequests::BuyGoodsReq(1, 1, 1));
  // The limit is much shorter here, because now the server's refusal should end the wait and not
  // the passing of time.
  EXPECT_TRUE(Reach([] { return !IsBlocked(); }, 2)) << "its answer doesn't count for the first one";
}

TEST_F(Unanswered, TheCreationOfARoleCanBeTriedAgain) {
  servers.Do("function CreateRoleReq() end");
  ASSERT_TRUE(SignIn("practice", "new") && EnterServer() && ReachVisible<UILogic_CreatePlayer>());
  UILogic_CreatePlayer::Instance()->m_PlayerName->SetText("Robin");
  UILogic_CreatePlayer::Instance()->OnCreatePlayerClick();
  EXPECT_TRUE(IsBlocked());
  // The block has to lift without an answer, or the player could not press the button again.
  EXPECT_TRUE(Reach([] { return !IsBlocked(); }, 16));
}

TEST_F(Unanswered, NothingIsAwaitedThatWasNotSent) {
  ASSERT_TRUE(EnterLobby());
  // Names a request that this test hasn't sent, so there is no answer to wait for.
  MessageSend::WaitForAnswer(Protocol::PID_BUY_RESOURCE_REQ);
  EXPECT_FALSE(IsBlocked());
}

}  // namespace
