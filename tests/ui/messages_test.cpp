// What tells the player something in passing, with the real scenes and tables.
#include "features/notices/notice_mgr.h"
#include "net/protocol/account.h"
#include "net/protocol/common.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "playing.h"
#include "tables/items.h"
#include "ui/hint_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

struct Messages : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }
};

TEST_F(Messages, EveryCodeWithARowHasAHint) {
  HintMgr& hints = *HintMgr::Instance();
  // Clears the hint after reading it. Otherwise a code without a row would pass with the text of
  // the code before.
  auto taken = [&] {
    std::string text = HintText();
    hints.ShowDebug("");
    return text;
  };
  for (int code : {1, 2, 3, 4, 5, 6, 7, 8, 11}) {
    hints.ShowLoginError(Protocol::LoginError(code));
    EXPECT_GT(taken().size(), 20u) << "login " << code;
  }
  for (int code = 1; code <= 9; ++code) {
    hints.ShowLoginAccountErrorCode(Protocol::LoginAccountError(code));
    EXPECT_GT(taken().size(), 20u) << "account " << code;
  }
  // Neither the code 12 nor an item with the id 0 has a row, so no hint may appear.
  hints.ShowLoginError(Protocol::LoginError(12));
  hints.ShowResNotEnough(Protocol::Type_Item, 0);
  EXPECT_EQ(taken(), "");
  const ItemStaticData& item = *ItemStaticDataSingleton::Instance()->m_mapStaticData.begin();
  hints.ShowResNotEnough(Protocol::Type_Item, item.m_uiID);
  EXPECT_NE(taken().find(item.m_strName), std::string::npos);
}

TEST_F(Messages, ANoticeOfTheServerScrollsOverTheLobby) {
  // The arguments are sent as texts, even the id of the hero, which is why it goes through
  // tostring.
  servers.Do(
      R"(send("NoticeNotify", { noticeId = 6, noticeType = 1, args = { "Ben", tostring(account.heros[1].heroId) } }))");
  // The notice has to be moving first: currentNotice is empty before it arrives, and waiting for
  // that alone could end too early.
  ASSERT_TRUE(Reach([] { return NoticeAnimation::Instance()->m_b_MoveState(); }));
  world.Run(3);
  HintMgr::Instance()->ShowResNotEnough(Protocol::Type_Gold, 0);
  TakePictures("notice_and_hint");
  EXPECT_TRUE(Reach([] { return !NoticeMgr::Instance()->currentNotice; }));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Messages, ABoxCanBeAnsweredWhileTheGameWaits) {
  WaitingInfiniteMgr::Instance()->Show(0);
  TakePictures("waiting_infinite");
  WaitingInfiniteMgr::Instance()->Hide();
  // Stays shown until the end, so the box has to lie above it and still take the click.
  WaitingResMgr::Instance()->Show(0);
  TakePictures("waiting");

  std::string long_text;
  // Some 2160 characters, far more than a usual message, to see how the box deals with them.
  for (int i = 0; i < 60; ++i) long_text += "The servers are closed for a while. ";
  MessageBoxMgr::Instance()->ShowError("Maintenance", long_text);
  TakePictures("box_long");
  Click(*Visible<MessageBoxUnit>()->m_GoConfirm);
  EXPECT_EQ(BoxText(), "");
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
