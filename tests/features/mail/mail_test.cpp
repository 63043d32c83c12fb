/*
 * Plays the mail box through its buttons and compares what the screen shows with what the account
 * holds. MailTest adds two shortcuts to the shared fixture: Box reaches the canvas through its
 * manager, and RowCount counts the mail rows below that canvas. Both need the mail screen to be
 * open, so a test goes to "Mail" before it uses them. A test reads a count or balance first,
 * presses buttons, and then checks the difference, the hint or the rows that remain.
 */
#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "engine/preferences.h"
#include "features/mail/mail_box_canvas.h"
#include "features/mail/mail_box_mgr.h"
#include "features/mail/mails.h"
#include "features/pve/adventuring.h"

namespace {

struct MailTest : Adventuring {
  static MailBoxCanvas& Box() { return *MailBoxMgr::Instance()->rootCanvas.get(); }
  static size_t RowCount() { return Box().object()->AllBelow<MailBoxData>(false).size(); }
};

TEST_F(MailTest, IsReadTakenAndDeleted) {
  ASSERT_TRUE(Go({"Mail"}));
  EXPECT_TRUE(Sees("3/100"));
  // Read before the mail is opened, because opening it already lowers the count by one.
  const int32_t waiting = Player().systemItemMailCount;
  ASSERT_TRUE(Then({"The tides this week", "The tides this week"}));
  EXPECT_EQ(Player().systemItemMailCount, waiting - 1);
  ASSERT_TRUE(Push("Delete"));
  ASSERT_TRUE(Push("Cancel"));
  // Cancel keeps the four rows, so the deletion has to be asked for and confirmed again.
  EXPECT_EQ(RowCount(), 4u);
  ASSERT_TRUE(Push("Delete"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(RowCount(), 3u);
  EXPECT_FALSE(Box().recievePanel->object()->IsActive());

  // The diamonds are noted here but compared after "Claim all", so the single claim in between may
  // not add to the 100.
  const uint32_t gold = Role().gold, stamina = Role().stamina, diamonds = Role().diamond;
  ASSERT_TRUE(Push("Sorry for the wait"));
  TakePictures("Mail");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(Role().gold, gold + 2000);
  EXPECT_EQ(Role().stamina, stamina + 20);
  EXPECT_TRUE(Sees("2/100"));
  TakePictures("MailTaken");

  ASSERT_TRUE(Push("Claim all"));
  EXPECT_EQ(Role().diamond, diamonds + 100) << "the season's mail stays";
  EXPECT_FALSE(Box().toggle1RedPoint->IsActiveSelf());
  ASSERT_TRUE(Push("Claim all"));
  EXPECT_EQ(HintText(), LanguageText("tipsmailtext01"));
  ASSERT_TRUE(Push("Delete all"));
  EXPECT_TRUE(Box().noMailTip->IsActive());
  // The other mails are gone by now, and pressing "Delete all" twice among the season's mails
  // still leaves one row.
  ASSERT_TRUE(Then({"Season", "Delete all", "Delete all"}));
  EXPECT_EQ(HintText(), LanguageText("DeleteAllMailNoMail"));
  EXPECT_EQ(RowCount(), 1u);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(MailTest, AReadMarkOfAnotherAccountHidesNoAttachment) {
  ASSERT_TRUE(EnterLobby());
  // Sets the read marks directly, without opening a mail. After the login 3 mails still count as
  // waiting and 3 rows survive "Delete all", since a read mark doesn't stand for a taken
  // attachment.
  for (const auto& mail : Player().mails) Player().SetMailIsRead(*mail, true);
  ASSERT_TRUE(LogInAgain());
  EXPECT_EQ(Player().systemItemMailCount, 3);
  ASSERT_TRUE(Then({"Mail", "Delete all"}));
  EXPECT_EQ(RowCount(), 3u);
  ASSERT_TRUE(Push("Claim all"));
  EXPECT_EQ(Player().systemItemMailCount, 0);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(MailTest, RefusalsChangeNothingAndFreeTheButtons) {
  servers.Do("refuse.GetMailAttachmentRes = 1 refuse.DelMailRes = 1");
  ASSERT_TRUE(Go({"Mail", "Sorry for the wait", "Claim"}));
  ASSERT_TRUE(Confirm());
  EXPECT_TRUE(Pressable("Claim"));
  ASSERT_TRUE(Push("Claim all"));
  // One refusal comes from "Claim" and three from "Claim all", which asks for its mails one by
  // one. The three boxes are confirmed afterwards.
  EXPECT_EQ(Command("mischief.refusals"), "4") << "it goes on after each";
  for (int box = 0; box < 3; ++box) ASSERT_TRUE(Confirm());
  ASSERT_TRUE(Then({"The tides this week", "Delete"}));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(HintText(), "del_mail_res:1");
  EXPECT_TRUE(Pressable("Delete"));
  EXPECT_TRUE(Sees("3/100"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(MailTest, AnUnreadNoticeIsNothingToClaim) {
  // The first press takes what there is. The second finds just the notice without an attachment,
  // and has to say so.
  ASSERT_TRUE(Go({"Mail", "Claim all", "Claim all"}));
  EXPECT_EQ(HintText(), LanguageText("tipsmailtext01"));
}

TEST_F(MailTest, OneThatWasTakenHasNotRunOut) {
  ASSERT_TRUE(Go({"Mail", "Sorry for the wait"}));
  // The mark is set behind the panel's back, so the handler meets a mail that is taken already. It
  // has to stay silent instead of reporting an expired one.
  Player().SetMailIsGet(*Box().recievePanel->mailId);
  Box().recievePanel->OnReceiveClick();
  EXPECT_EQ(HintText(), "");
}

TEST_F(MailTest, TakingAllEndsWithTheScreen) {
  ASSERT_TRUE(Go({"Mail"}));
  // Calls the handler directly, so that the panels are destroyed while the claims are under way.
  // The one claim already begun still counts, and no other follows.
  MailBoxMgr::Instance()->OnReceiveAllClick();
  LoadingCanvasMgr::Instance()->DestroyAllPanel();
  ASSERT_TRUE(Settle());
  EXPECT_EQ(std::ranges::count_if(Player().mails, [](auto& mail) { return mail->isGetAttachment; }), 1);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(MailTest, ComesWhileTheBoxIsOpenAndExpires) {
  // The mail has to be open before the clock moves on: after six hours it can't be claimed, and
  // reopening the box drops it, from 5 rows to 4.
  ASSERT_TRUE(Go({"Mail", "Left at the inn"}));
  Command("mail 5");
  Command("send('NewMailNotify', { roleId = account.role.roleId, newMailInfo = account.mails[#account.mails] })");
  EXPECT_EQ(RowCount(), 5u) << "a repeated mail is listed once";
  Command("skip 6 hours");
  const uint32_t coins = Player().GetItemCount(110);
  ASSERT_TRUE(Push("Claim"));
  EXPECT_EQ(HintText(), LanguageText("MailMaxKeepLangOverTime"));
  EXPECT_EQ(Player().GetItemCount(110), coins);
  ASSERT_TRUE(Then({"←", "Mail"}));
  EXPECT_EQ(RowCount(), 4u);
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
