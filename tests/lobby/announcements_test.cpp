/*
 * Drives the lobby's announcement board and its advertisement pictures through a practice server,
 * with real clicks and calls on the panels. Announcements travel from
 * AccountData::announceInfoList to the board's tabs each time Show() is called, and what the
 * player has read or refused is kept in Preferences under keys that contain the role's id.
 * Advertisements take the same way from advertisementInfoList to their panel. Because the lists
 * are static, a test can fill them directly and call Show() again.
 */
#include "account/account_data.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/sprite.h"
#include "foundation/time_mgr.h"
#include "lobby/bill_board_panel.h"
#include "lobby/ui_advertisement_panel.h"
#include "playing.h"
#include "ui/ui_lobby_singleton.h"

namespace {

struct Announcements : Playing {
  void SetUp() override {
    // Read marks and a refused pop-up outlive a login, so they have to go before the lobby is
    // entered and reads them.
    Preferences().DeleteAll();
    ASSERT_TRUE(EnterLobby());
    role = std::to_string(AccountData::Instance()->RoleInfo->roleId);
  }

  static BillBoardPanel& Board() { return *BillBoardPanel::Instance(); }

  // Current unless the seconds from now say otherwise.
  static Ref<Protocol::AnnounceInfo> Page(uint32_t order, std::string content = "", int start = -60, int end = 60) {
    auto page = New<Protocol::AnnounceInfo>();
    page->order = order;
    page->tile = "Page" + std::to_string(order);
    page->content = std::move(content);
    page->startTime = (TimeMgr::Instance()->GetCurDateTime() + start).Format();
    page->endTime = (TimeMgr::Instance()->GetCurDateTime() + end).Format();
    return page;
  }

  // The titles that are seen, with a star for a red dot.
  static std::string Tabs() {
    // The three lists run in parallel: toggle, title and red dot of a tab share one index, and
    // tabs that aren't needed are inactive.
    const BillBoardCanvas& screen = *Board().rootCanvas.get();
    std::string tabs;
    for (size_t i = 0; i < screen.toggleList.size(); ++i)
      if (screen.toggleList[i]->object()->IsActive())
        tabs += (i ? ", " : "") + screen.textList[i]->text() + (screen.redPointList[i]->IsActive() ? "*" : "");
    return tabs;
  }

  std::string role;
};

TEST_F(Announcements, ThoseOfTheServerAreReadAndStayRead) {
  Board().Show(false);
  EXPECT_EQ(Tabs(), "The practice server, Lantern week*");
  TakePictures("billboard");
  Click(*Board().rootCanvas->toggleList[1]);
  EXPECT_TRUE(Board().rootCanvas->contentText->text().starts_with("<size=44><b>Lantern week</b></size>\n\n"));
  EXPECT_EQ(Preferences().GetInt("2BillBoardID" + role), 1);
  auto icons = Board().rootCanvas->contentText->m_ImagesPool;
  ASSERT_EQ(icons.size(), 1u);
  EXPECT_TRUE(icons[0]->sprite());
  TakePictures("billboard_second");

  // Showing the board again starts at the first tab, not at the one read last, and the dot stays
  // away because of the stored mark.
  Board().Show(false);
  EXPECT_EQ(Tabs(), "The practice server, Lantern week");
  EXPECT_TRUE(Board().rootCanvas->toggleList[0]->IsOn());
  EXPECT_FALSE(Board().rootCanvas->toggleList[1]->IsOn());
  ASSERT_TRUE(Push("Pictures"));
  EXPECT_FALSE(Visible<BillBoardCanvas>());
  ASSERT_TRUE(Push("Enter the game"));
  Board().Show(false);
  Press(Key::Escape);
  EXPECT_FALSE(Visible<BillBoardCanvas>());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Announcements, CurrentOnesGetTabsAndTheDefaultStandsInForNone) {
  auto& pages = AccountData::announceInfoList;
  // Page13 comes before Page11 here and after it on the board, so tabs are sorted by order. Page12
  // starts in this very second and Page14 ends in it, and neither gets a tab. Page0 gives way as
  // soon as another page is current. Page11 is opened at once and so has no dot.
  pages = {Page(13), Page(0, "a\\nb"), Page(11, "C:\\qux\\"), Page(12, "", 0), Page(14, "", -60, 0)};
  Board().Show(false);
  EXPECT_EQ(Tabs(), "Page11, Page13*");
  EXPECT_EQ(Board().rootCanvas->contentText->text(), "C:\\qux\\");

  // Pages 11, 13 and 20 to 25 make eight tabs, and the rest are dropped. Index 8 is thus the first
  // one past the end.
  for (uint32_t order = 20; order < 40; ++order) pages.push_back(Page(order));
  Board().Show(false);
  EXPECT_TRUE(Tabs().ends_with("Page25*"));
  for (int index : {-1, 8, 99}) Board().ShowContent(index);

  // Neither page has started yet, but order 0 is shown whatever its times say. Its backslash and n
  // stay two characters.
  pages = {Page(12, "", 30), Page(0, "a\\nb", 30)};
  Board().Show(false);
  EXPECT_EQ(Tabs(), "Page0");
  EXPECT_EQ(Visible<LinkImageText>()->text(), "a\\nb");

  pages.clear();
  Board().Show(false);
  EXPECT_EQ(Tabs(), "No news");
  TakePictures("billboard_empty");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Announcements, TheBoardPopsUpOnceUnlessThePlayerSaysNo) {
  // A reference, so that resetting it below stands for a new login.
  bool& has_popped_up = UILobbySingleton::Instance()->IsThisLoginPopBillBoard;
  has_popped_up = false;
  EXPECT_TRUE(Board().CheckShowBillBoardPanel());
  EXPECT_FALSE(Board().CheckShowBillBoardPanel());

  Board().Show(true);
  Click(*Board().rootCanvas->toggleTip);
  EXPECT_EQ(Preferences().GetInt(role + "isPopBillBoard"), 1);
  EXPECT_TRUE(TimeMgr::Instance()->IsToday(std::stoull(Preferences().GetText(role + "BillBoardTime"))));
  // With the login flag reset, the stored refusal is what still keeps the board closed.
  Board().DestroyCanvas();
  has_popped_up = false;
  EXPECT_FALSE(Board().CheckShowBillBoardPanel());

  // The tick has to come back from Preferences. The refused check has left has_popped_up false, so
  // taking the tick away is enough for the board to pop up again.
  Board().isPopBillBoard = true;  // as in a lobby that has just been made
  Board().Show(false);
  EXPECT_TRUE(Board().rootCanvas->toggleTip->IsOn());
  Click(*Board().rootCanvas->toggleTip);
  EXPECT_TRUE(Board().CheckShowBillBoardPanel());
}

TEST_F(Announcements, AdvertisementsFollowOneAnotherByOrder) {
  // Lua's pairs gives no fixed order, so the sorting must be the client's. The index "two" is no
  // number: its entry reaches the list of four, but is left out of the pictures.
  servers.Do(R"(
    account.announcements = {}
    for order, index in pairs { [5] = "50", [1] = "10", [3] = "30", [2] = "two" } do
      table.insert(account.announcements, { type = 2, order = order, index = index, strGoto = "7" })
    end
    announce())");
  ASSERT_TRUE(Reach([] { return AccountData::advertisementInfoList.size() == 4; }));
  UI_AdvertisementPanel& panel = *UI_AdvertisementPanel::Instance();
  for (int round = 0; round < 2; ++round) {
    List<uint32_t> seen;
    // Closing one picture opens the next, and after the last one rootCanvas is null, which ends
    // the loop. The second round shows that Show() begins at the front again.
    for (panel.Show(); panel.rootCanvas; panel.rootCanvas->OnCloseClick())
      seen.push_back(panel.advertisementDataList[panel.currentIndex].id);
    EXPECT_EQ(seen, (List<uint32_t>{10, 30, 50}));
  }
  panel.Show();
  panel.rootCanvas->OnEnterClick();
  EXPECT_FALSE(Visible<UI_AdvertisementCanvas>());

  AccountData::advertisementInfoList.clear();
  Board().Show(false);
  EXPECT_FALSE(Pressable("Pictures"));
  Board().DestroyCanvas();
  panel.Show();
  EXPECT_FALSE(Visible<UI_AdvertisementCanvas>());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Announcements, APicturesNameDoesNotLeadOutOfTheContent) {
  UI_AdvertisementPanel& panel = *UI_AdvertisementPanel::Instance();
  panel.Show();
  ASSERT_TRUE(panel.rootCanvas->advertisementImage->sprite());
  TakePictures("advertisement");

  const std::string name = panel.advertisementDataList[0].imageName;
  // The plain name has just given a picture, so a missing sprite is due to the path before it: a
  // step up, the full folder, or a detour through UI. Show() picks the changed name up from
  // AccountData.
  for (const std::string& path : {"../content/" + name, ContentFolder() + "/" + name, "UI/../" + name}) {
    AccountData::advertisementInfoList[0]->imageName = path;
    panel.Show();
    EXPECT_FALSE(panel.rootCanvas->advertisementImage->sprite()) << path;
  }
  // Closing leads on to a further advertisement here, whose image object must be active although
  // the one before had no picture.
  panel.OnCloseClick();
  EXPECT_TRUE(panel.rootCanvas->advertisementImage->object()->IsActive());
}

}  // namespace
