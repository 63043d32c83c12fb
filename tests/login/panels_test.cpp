// The panels of the login screen, each for itself.
#include "account/remember_account.h"
#include "boot/load_resource_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/user_agreement.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/template.h"
#include "engine/text.h"
#include "foundation/language_text.h"
#include "foundation/settings.h"
#include "login/get_ip_tool_mgr.h"
#include "login/platform_sign_in.h"
#include "net/protocol/login.h"
#include "practice/identity_service.h"
#include "road.h"

namespace {

using enum SignInService::Outcome::Kind;
using enum PlatformFirebase::eLoginType;

// Tests of the login panels, run inside the program itself. Steps inherited from Road bring the
// sign-in form or the server choice onto the screen where a test needs it. Then the test changes
// what the panel goes by, such as a preference, a setting or the account that the practice servers
// hold, and reads the outcome from texts, hints and stored values. Steps stand in ASSERT_TRUE
// where later lines use what Visible returns, because that is null while a panel isn't shown.
struct LoginPanels : Road {};

TEST_F(LoginPanels, TheBoardListsWhatIsCurrentNewestFirst) {
  ASSERT_TRUE(ReachSignIn());
  auto& board = *LoginAnnouncePanel::Instance();
  // Hands the board a new list, has it read again and opens it; the result is that of the push, so
  // a News button that can't be pushed ends the test.
  auto announce = [&](std::string file) {
    LoadResourceMgr::Instance()->announce_info_content = file;
    board.LoadExlFile();
    world.Run(0.2f);
    return Push("News");
  };
  // Three of the four stay. ID 7 ran out in 2002 and goes, while ID 3 stays although its end is
  // past too, since its start is "0". The order is 9, 5, 3, so "Today" is open at first, "Lost"
  // has index 1 and the entry without a SubTitle is found as "NoTitle".
  ASSERT_TRUE(announce(R"([{"ID": 3, "StartTime": "0", "EndTime": "2001-01-01 00:00:00"},
    {"ID": 9, "SubTitle": "Now", "Title": "Today", "StartTime": "2001-01-01 00:00:00", "EndTime": "2999-01-01 00:00:00"},
    {"ID": 7, "StartTime": "2001-01-01 00:00:00", "EndTime": "2002-01-01 00:00:00"},
    {"ID": 5, "SubTitle": "Lost", "StartTime": "0", "EndTime": "0", "NoticeAddress": "News/Nowhere.txt"}])"));
  ASSERT_EQ(board.announceInfoList.size(), 3u);
  EXPECT_EQ(Visible<LoginAnnounceCanvas>()->titleObj->text(), "Today");
  log.Take();
  ASSERT_TRUE(Push("Lost"));
  world.Run(5);
  EXPECT_EQ(board.chooseIndex, 1u);
  EXPECT_LE(Split(Complaints(), "\n").size(), 2u) << "a body that fails isn't asked for in every frame";
  // The second push meets a cell that is already on and must not switch it off. The numbers of the
  // cells that are on are strung together, so a second one would show, as in "93".
  ASSERT_TRUE(Push("NoTitle") && Push("NoTitle"));
  std::string on;
  for (auto* cell : board.rootCanvas->object()->AllBelow<LoginAnnounceCell>(false))
    if (cell->isOn()) on += std::to_string(cell->m_Cfg->m_uiID);
  EXPECT_EQ(on, "3");

  // The chosen place is gone, and then everything; neither starts the launcher again.
  ASSERT_TRUE(announce(R"([{"ID": 1, "StartTime": "0", "EndTime": "0"}])"));
  // ID 3 was chosen at index 2, and a list of one entry has no such index.
  EXPECT_TRUE(Visible<LoginAnnounceCanvas>());
  ASSERT_TRUE(announce("[]"));
  EXPECT_EQ(HintText(), LanguageText("LoginNoNews"));
  world.Run(5);
  EXPECT_EQ(log.Take().find("RemoteGetRemoteInfoText"), std::string::npos);
}

TEST_F(LoginPanels, LongTermsGoOnInFurtherTexts) {
  auto& terms =
      *LoadTemplate("_Prefabs/UI/Canvas/CanvasUserAgreement.prefab")->Make(MakeCanvas())->Get<UserAgreement>();
  terms.ReadAgreementTxt();
  // Taken with the MaxLine that the panel comes with, under which the first text holds all the
  // terms. It is the measure for the pieces below.
  const std::string whole = terms.TextContentList[0]->text();
  terms.MaxLine = 4;
  terms.ReadAgreementTxt();
  std::string joined;
  for (const auto& text : terms.TextContentList) joined += text->text();
  EXPECT_EQ(std::ranges::count(terms.TextContentList[0]->text(), '\n'), 4);
  // The pieces are joined without anything between them, so a line or a line break that is lost or
  // doubled at a seam would show here.
  EXPECT_EQ(joined, whole);
}

TEST_F(LoginPanels, TheFormChecksWhatIsTyped) {
  ASSERT_TRUE(ReachSignIn());
  auto& form = *Visible<Login_LoginTypeSelect>();
  // One fault to a row: no account, no password, letters outside ASCII, and sixteen digits, which
  // are too many.
  const char* const cases[][3] = {{"", "pass", "LoginLangError001"},
                                  {"a", "", "EnVersionText059"},
                                  {"a", "äöü", "LoginLangError003"},
                                  {"a", "1234567890123456", "LoginLangError003"}};
  for (auto [account, password, hint] : cases) {
    form.m_InputAccount->SetText(account);
    form.m_InputPassword->SetText(password);
    form.DevLogin();
    EXPECT_EQ(HintText(), LanguageText(hint));
  }
  // A refused attempt must not leave its account behind as the one to offer next time.
  EXPECT_FALSE(Preferences().Has("DevAccount"));
  EXPECT_FALSE(InputVerifyTool::PasswordVerify("äö")) << "counts by width";
  // The whole digest of "abc" has 32 hex digits; the expected text is the 16 in the middle,
  // without the first and the last eight, in capitals.
  EXPECT_EQ(VisitorPlayerTool::MD5Encrypt16("abc"), "3CD24FB0D6963F7D");

  ChangeSetting("AccountForm", "0");
  // Going back to the main panel is what applies the changed setting to the form.
  LoginPanelEvent::Instance()->LoginBackMain();
  EXPECT_FALSE(form.m_DevContainer->IsActive());
  EXPECT_FALSE(SignIn() && ReachVisible<Login_ServerSelectMain>(2));
}

TEST_F(LoginPanels, TheLastFiveAccountsAreRemembered) {
  ASSERT_TRUE(ReachSignIn());
  // A stored value that can't be read as a list counts as an empty one and is replaced by the
  // first save.
  Preferences().SetText("LastAccountList", "no list");
  // After "f" the list is f, e, d, c, b, as "a" is the sixth and drops out. The second "c" moves
  // to the front instead of being listed twice.
  for (char name : "abcdefc"s) {
    GlobalData::Instance()->m_strAccount = name;
    RememberAccount::SaveLastLoginAccount();
  }
  std::string names;
  for (const Account& account : RememberAccount::GetLastAccountList()) names += account.m_strAccount;
  EXPECT_EQ(names, "cfedb");
}

TEST_F(LoginPanels, TheServerToBeginWith) {
  servers.Do("account.servers = {{ids = 3}, {ids = 1, is_role = 1}, {ids = 2, is_role = 1}}");
  ASSERT_TRUE(SignIn() && ReachVisible<Login_ServerSelectMain>());
  auto& panel = *Visible<Login_ServerSelectMain>();
  // In the first row the last remembered server, 1, wins over the recommended 3. In the second, 9
  // isn't offered and the recommendation counts. In the third neither helps, and 2 is taken, which
  // has a role.
  const std::tuple<const char*, uint32_t, uint32_t> cases[] = {
      {"[2, 1]", 3, 1}, {"[9]", 3, 3}, {"nonsense", 9, 2}};  // remembered, recommended, chosen
  for (auto [last, recommended, chosen] : cases) {
    Preferences().SetText("LastServer", last);
    LoadResourceMgr::Instance()->m_uiRecommandServerID = recommended;
    EXPECT_EQ(panel.ShowServer(), chosen) << last;
  }
  // Only server 3 is left, where the account has no role; it is still better than none.
  GlobalData::Instance()->m_SvrInfoList.resize(1);
  EXPECT_EQ(panel.ShowServer(), 3u);
  GlobalData::Instance()->m_SvrInfoList.clear();
  panel.Init();
  EXPECT_EQ(panel.m_tServerName->text(), LanguageText("ClientLang_31"));
}

TEST_F(LoginPanels, AServerThatIsNotOfferedIsMarkedAndLeadsBack) {
  // Quiet Orchard has the id 2, which the account's list leaves out, so it is shown with the
  // repair flag and can be picked but not entered.
  servers.Do("account.servers = {{ids = 1, is_role = 1}}");
  Preferences().SetText("LastServer", "[1]");
  ASSERT_TRUE(SignIn() && ReachVisible<Login_ServerSelectMain>() && Push("Change"));
  TakePictures("08_servers");
  auto& units = Visible<Login_ServerSelectList>()->m_AllUnitList;
  EXPECT_TRUE(units[0]->NewFlag->IsActive() && units[0]->m_goHasRole->IsActive());
  EXPECT_TRUE(units[1]->RepairFlag->IsActive() && !units[1]->HotFlag->IsActive());
  ASSERT_TRUE(Push("Quiet Orchard") && Push("Enter"));
  EXPECT_EQ(HintText(), LanguageText("ClientLang_32"));
  EXPECT_TRUE(EnterLobby());
}

TEST_F(LoginPanels, OnlyTheServiceItselfUndoesARememberedSignIn) {
  ASSERT_TRUE(ReachSignIn());
  world.Run(0.2f);
  auto& platform = *PlatformFirebase::Instance();
  auto& service = world.Get<PracticeIdentity>();
  // In the first two rows the sign-in ends at the provider and the service never judges it, so the
  // earlier one stays. In the last two the service itself turns it down, and it is forgotten.
  for (auto [at_provider, at_service, remembered] : {std::tuple{Cancelled, Done, Facebook},
                                                     {Failed, Done, Facebook},
                                                     {Done, Failed, None},
                                                     {Done, Cancelled, None}}) {
    // Saved anew for each row, because a row may clear it.
    platform.SaveLoginType(Facebook, "earlier");
    service.at_provider = at_provider;
    service.at_service = at_service;
    ASSERT_TRUE(Push("With Google"));
    world.Run(0.5f);
    EXPECT_EQ(platform.GetLoginType(), remembered);
    EXPECT_TRUE(Visible<Login_LoginTypeSelect>());
  }
  EXPECT_EQ(log.Take().find("practice-token"), std::string::npos);
}

TEST_F(LoginPanels, SigningOutAndDeletingLeadBackToTheSignIn) {
  ASSERT_TRUE(ReachSignIn() && Push("With Google") && ReachVisible<Login_ServerSelectMain>());
  ASSERT_TRUE(Push("Other account") && Confirm());
  // A remembered sign-in would lead on to the server choice without a push, as it does at a second
  // start.
  EXPECT_FALSE(ReachVisible<Login_ServerSelectMain>(2)) << "the sign-in is forgotten";

  ASSERT_TRUE(Push("With Google") && ReachVisible<Login_ServerSelectMain>());
  // Two boxes have to be confirmed before the input appears, and with nothing typed Delete only
  // gives a hint.
  ASSERT_TRUE(Push("Delete account") && Confirm() && Confirm() && Push("Delete"));
  EXPECT_EQ(HintText(), LanguageText("KRDelWarning4"));
  TakePictures("12_delete");
  Visible<Login_ServerSelectMain>()->m_DeleteUserInput->SetText("DELETE");
  ASSERT_TRUE(Push("Delete") && ReachSignIn());
  EXPECT_FALSE(PlatformFirebase::Instance()->IsLogin());
}

TEST_F(LoginPanels, AnIdentityCardIsOnlyAskedOfOtherServicesAccounts) {
  servers.Do("account.has_id_card = false");
  ASSERT_TRUE(ReachSignIn());
  LoadResourceMgr::Instance()->m_bTutorialIdentify = true;
  ASSERT_TRUE(Push("With Google"));
  // Google's account is held back for want of a card, while the same servers let the form's
  // account through.
  EXPECT_FALSE(ReachVisible<Login_ServerSelectMain>(2));
  EXPECT_TRUE(SignIn() && ReachVisible<Login_ServerSelectMain>());
}

TEST_F(LoginPanels, TheOwnAddressServesWhenThePublicPageIsSilent) {
  ASSERT_TRUE(SignIn());
  LoadResourceMgr::Instance()->m_bSendClientIP = true;
  ChangeSetting("PublicAddressPage", files.address() + "Address.html");
  files.SetSilent(true);
  // Stays empty if no LoginReq arrives, so a missing request can't pass for a right address.
  std::optional<std::string> sent;
  servers.on_request = [&](const std::string& name, const Protocol::Message* request) {
    if (name == "LoginReq") sent = static_cast<const Protocol::LoginReq*>(request)->clientIp;
  };
  EXPECT_TRUE(EnterServer() && ReachLobby()) << log.Take();
  EXPECT_EQ(sent, GetIPToolMgr::Instance()->GetLocalIP());
  // The handler refers to the local variable sent and must be gone before it is.
  servers.on_request = nullptr;
}

TEST_F(LoginPanels, ThePublicPageCountsWhereItHoldsAnAddress) {
  ASSERT_TRUE(SignIn());
  LoadResourceMgr::Instance()->m_bSendClientIP = true;
  ChangeSetting("PublicAddressPage", files.address() + "Address.html");
  // The first code element is long and holds digits but no address, so the search has to go on to
  // the second one.
  WriteFile(DataFolder() + "/pages/Address.html",
            "<code>" + std::string(500'000, '1') + "</code> You are <code>203.0.113.7</code>");
  files.SetFolder(DataFolder() + "/pages");
  EXPECT_TRUE(EnterServer() && ReachLobby()) << log.Take();
  EXPECT_EQ(GlobalData::Instance()->NetWorkIP, "203.0.113.7");
}

}  // namespace
