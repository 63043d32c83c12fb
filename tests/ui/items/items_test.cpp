/*
 * Drives the item screens from within the lobby and reads back what a player would see: the rows
 * of received items, the item cells, and the tip with its way to the sources. Cells are built on a
 * small screen of their own and filled through Init, while the rows and the tip come from their
 * managers. What is held lies in AccountData and what an item is lies in its table row, so both
 * are set before the call that shows them. The helpers turn the visible state into short strings,
 * so that order and absence are compared along with the words.
 */
#include "tables/items.h"
#include "net/protocol/statistics.h"

#include <filesystem>

#include "account/account_data.h"
#include "boot/bundles.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/assets.h"
#include "engine/particles.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/item_sources/get_item_canvas.h"
#include "features/item_sources/get_item_panel.h"
#include "foundation/language_text.h"
#include "foundation/md5.h"
#include "playing.h"
#include "tables/game_config.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/items/simple_item_cells.h"
#include "ui/items/tips_mgr.h"
#include "ui/text/rich_text_tools.h"

namespace {

// kUnknown must stay an id without a table row, as the tests wait for the complaint about it.
// kManual is 101, which is also the id of a frame, and one test relies on the two being told
// apart.
constexpr uint32_t kManual = 101, kChest = 201, kExperience = 96, kCard = 5003, kFragment = 6001, kUnknown = 99999999;

// A test may change the rows: each loads the tables anew.
ItemStaticData& Item(uint32_t id) { return const_cast<ItemStaticData&>(*ItemRow(id)); }

// Sets the number held, whatever it was before. AddItem comes first so that there is an entry for
// GetItem to return; the count of 1 is then overwritten, and with it any limit that adding would
// keep.
void Hold(uint32_t id, uint32_t count) {
  Protocol::DBItemInfo more;
  more.itemId = id;
  more.itemNum = 1;
  AccountData::Instance()->AddItem(more);
  AccountData::Instance()->GetItem(id)->itemNum = count;
}

// The places of those that are shown.
std::string Shown(const List<Live<Object>>& parts) {
  // Places count from 1 and are joined without a gap: if the first and third part are active the
  // result is "13", and if none is it is empty.
  std::string places;
  for (size_t i = 0; i < parts.size(); ++i)
    if (parts[i]->IsActive()) places += std::to_string(i + 1);
  return places;
}

struct Items : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }

  // Returns the first cell of the wanted type on a new screen. The screen has the order 5, from
  // which the sorting order of a cell's effect is reckoned later.
  template <class Cell>
  Cell& Make(const std::string& element) {
    return *Template::Parse("<screen order='5'><backdrop/>" + element + "</screen>", "Cell.xml")
                ->Make()
                ->FirstBelow<Cell>();
  }
  // The texts that can be read below an object.
  static std::string Texts(const Object& object) {
    // Empty texts are left out along with their space, so a label that was cleared looks the same
    // as one that isn't there.
    std::string texts;
    for (Text* text : object.AllBelow<Text>(false))
      if (!text->text().empty()) texts += (texts.empty() ? "" : " ") + text->text();
    return texts;
  }
  // The rows of received items in the order in which they start, until all are gone.
  std::string WatchReceived() {
    // Rows are used again for later items, so a row alone doesn't tell a new start. A timer that
    // is smaller than at the last look does: a row seen at 1.2 and then at 0.1 has begun again,
    // and its texts are noted a second time.
    auto& popup = *UI_ItemReceiveMgr::Instance();
    std::string seen;
    std::map<UI_ItemReceiveBase*, float> timers;
    EXPECT_TRUE(Reach([&] {
      for (auto& row : popup.listItem) {
        if (!row->isStart) continue;
        if (!timers.contains(row) || row->timer < timers[row]) seen += Texts(*row->object()) + "; ";
        timers[row] = row->timer;
      }
      // The end is reached when the whole canvas is gone, not when a single row has stopped, since
      // others may still wait for their turn.
      return !Visible<ItemReceiveCanvas>();
    }));
    // However many items were received, they must share at most four rows.
    EXPECT_LE(popup.listItem.size(), 4u);
    return seen;
  }
};

// The seconds in the table are waits after the line before, not points in time: the last line is
// checked about 1.27 seconds after the start. Rises are given in rows of 120 units, so 0.5 stands
// for 60 and 2.5 for 300.
TEST_F(Items, AReceivedRowFadesInHoldsAndFadesOutWhileItRises) {
  auto& popup = *UI_ItemReceiveMgr::Instance();
  popup.SetReceiveItem(kChest, 1);
  UI_ItemReceiveBase& row = *popup.listItem[0];
  for (auto [seconds, rows_risen, alpha] :
       {std::tuple{0.0f, 0.0f, 0.0f}, {7.0f / 30, 0.5f, 0.5f}, {7.0f / 30 + 0.05f, 1, 1}, {0.75f, 2.5f, 0.5f}}) {
    // Ten small steps instead of a single long one let the row pass through its stages as it would
    // in play.
    for (int i = 0; i < 10; ++i) world.Step(seconds / 10);
    EXPECT_NEAR(row.object()->AnchoredPosition().y, rows_risen * 120, 0.1f);
    EXPECT_NEAR(row.canvasGroup->m_alpha, alpha, 0.001f);
  }
  world.Run(0.8f);
  EXPECT_FALSE(Visible<ItemReceiveCanvas>());
}

// Calls that follow each other while rows are still running are queued: the second list must come
// after the gold and the dust of the first. The leading 0 of the first call leaves no row behind.
TEST_F(Items, RewardsOfEveryKindAreShownInTheirOrder) {
  auto& popup = *UI_ItemReceiveMgr::Instance();
  auto cards = New<Protocol::OperateItem>();
  cards->isScroll = true;
  cards->items.push_back(New<Protocol::DBItemInfo>());
  cards->items[0]->itemId = 3001;
  popup.SetReceiveItem(cards);
  EXPECT_FALSE(Visible<ItemReceiveCanvas>()) << "they weren't created";

  Hold(102, Item(102).m_MaxItemNum);  // which is no matter for the frame of that id
  popup.SetReceiveItem(0, 500, 5, cards);
  // The third value marks 102 as a frame. Without it the item 102 would be meant, which is held up
  // to its limit and would get no row.
  popup.SetReceiveItem({{102, 1, true}, {108001, 1}, {208101, 1}});
  EXPECT_EQ(WatchReceived(), Format("{0} x500; {1} x5; Ember 1; Silver laurel 1; The Lamplighter x1; Wicks x1; ",
                                    Item(kGoldItem).m_strName, Item(kDustItem).m_strName));
  EXPECT_EQ(Complaints(), "");

  popup.SetReceiveItem({{108001, 1}, {kManual, 3}, {3, 1, true}});
  world.Run(1.45f);
  TakePictures("received");
}

// An item that can't be shown must not use up a turn, or the rows behind it would never start.
TEST_F(Items, WhatIsUnknownOrFullGetsNoRowAndHoldsNothingUp) {
  auto& popup = *UI_ItemReceiveMgr::Instance();
  for (uint32_t full : {kManual, 102u}) Hold(full, Item(full).m_MaxItemNum);
  popup.SetReceiveItem({{kManual, 1}, {102, 1}});
  // Both items are full, but the hint that is read names the first of them.
  EXPECT_EQ(HintText(), LanguageText("ClientLang_44", Item(kManual).m_strName, Item(kManual).m_MaxItemNum));
  EXPECT_TRUE(popup.canSpawnNow);

  popup.spawnCount = 1;  // each further row has to wait for the end of the last
  popup.SetReceiveItem({{kChest, 1}, {kUnknown, 1}, {kChest, 2}});
  // The unknown id stood between the two chests, so the second chest proves that the queue went on
  // past it.
  EXPECT_EQ(WatchReceived(), Format("{0} x1; {0} x2; ", Item(kChest).m_strName));
  EXPECT_NE(Complaints().find("ItemStaticData is null :99999999"), std::string::npos);
}

// Has no SetUp that enters the lobby, because the served files must be in place before the game
// starts and looks for updates.
struct UpdatedItems : Playing {};

// Builds an update whose screen differs from the one in the content folder in a single number: the
// distance of the rows is 150 instead of 120. Finding 150 in the running game shows that the
// downloaded screen was used.
TEST_F(UpdatedItems, AreReceivedOnTheScreenThatTheUpdateBrought) {
  const std::string path = "_Prefabs/UI/Canvas/CanvasItemReceive", served = DataFolder() + "/../served";
  const std::string screen = Replace(*ReadFile(ContentFolder() + "/" + path + ".xml"), "\"120\"", "\"150\"");
  WriteDownloads({{path + ".prefab", "new", "CanvasItemReceive.xml", screen}});
  std::string list;
  for (std::string name : {"new.ab", "bundledata.ab"}) {
    const std::string bundle = *ReadFile(BundleConfigMgr::DownloadedFile(name));
    // The bundles were written to where downloads end up. They are taken away from there, so that
    // only a real download can bring them back.
    std::filesystem::remove(BundleConfigMgr::DownloadedFile(name));
    WriteFile(served + "/1/Android/Res/" + name, bundle);
    // The first entry opens the list with a bracket and the next begins with a comma; the closing
    // bracket is added when the list is written. Sum and size are taken from the same bytes that
    // are served.
    list += Format(R"({0}{{"fileName": "{1}", "md5": "{2}", "fileSize": {3}}})", list.empty() ? "[" : ",", name,
                   Md5(bundle), bundle.size());
  }
  WriteFile(served + "/1/Android/Res/Download.json", list + "]");
  WriteFile(served + "/RemoteInfo.json", *ReadFile(ContentFolder() + "/../practice/files/RemoteInfo.json"));
  files.SetFolder(served);
  ASSERT_TRUE(EnterLobby());
  EXPECT_EQ(UI_ItemReceiveMgr::Instance()->itemSpace, 150);
}

// The same cell is filled again and again, as in a list that reuses its cells, and nothing of the
// earlier item may stay visible.
TEST_F(Items, ACellChoosesItsFrameAndForgetsTheLastItem) {
  auto& cell = Make<UI_ItemLobbyShowNew>("<item/>");
  List<Live<Object>> frames{cell.m_ItemObject, cell.m_FragmentObject, cell.m_HeroObject};
  cell.Init(kFragment, "x2", "", ItemLobbyShowType::NewHero, 0, true, 4);
  // Read as three groups: the third frame, which is the hero's, its third background, and four
  // stars for the 4 given to Init.
  EXPECT_EQ(Shown(frames) + " " + Shown(cell.m_ListHeroBg) + " " + Shown(cell.m_ListStar), "3 3 1234");
  cell.Init(kFragment, "x2", "");
  // Without the type the same item falls back to the second frame, that of fragments, and the
  // extra drop set before is switched off.
  EXPECT_EQ(Shown(frames) + " " + Shown(cell.m_ListFragmentBg), "2 3");
  EXPECT_FALSE(cell.objExtraDrop->IsActive());

  // The row is changed into a skin, whose picture is looked up among the small hero icons by the
  // name in m_strIcon, while the frame remains that of an item.
  Item(kChest).m_eItemType = eItemType::skin;
  Item(kChest).m_strIcon = "Mira_1";
  cell.Init(kChest, "", "");
  EXPECT_EQ(Shown(frames), "1");
  EXPECT_EQ(cell.m_ImageIcon->sprite(), HeroIconMgr::GetSprite_Small("Mira_1"));

  // With a picture that can't be found, the name and the count can still be read.
  Item(kManual).m_strIcon = "missing";
  cell.Init(kManual, "x7", "");
  EXPECT_EQ(Texts(*cell.object()), Item(kManual).m_strName + " x7");

  cell.Init(0, "x1", "");
  // Id 0 gives an empty cell: the first frame and the first background, and no text, so even the
  // "x1" is dropped.
  EXPECT_EQ(Shown(frames) + " " + Shown(cell.m_ListImageBg) + Texts(*cell.object()), "1 1");
  cell.Init(kUnknown, "x1", "");
  EXPECT_EQ(Shown(frames), "");
  EXPECT_NE(Complaints().find(" ItemInfo is null id :99999999"), std::string::npos);
  // A cell whose item has no row must take a click without opening a tip.
  Click(cell);
  EXPECT_FALSE(Visible<CanvasTips>());
}

// A new hero shows the first effect of the row, a plain cell the usual one.
TEST_F(Items, ACellsEffectLiesOverItsScreenUntilTheNextFill) {
  struct Effects : AssetStore {
    Effects() {
      for (const char* path : {"Glow.xml", "FirstGlow.xml"}) Add(path);
    }
    // The name is ignored: both paths give the same object, and only the name of the copy tells
    // which was loaded.
    std::optional<std::string> Read(const std::string&) override { return "<object class='ParticleRenderer'/>"; }
  };
  Content().Extend(New<Effects>());
  Item(kFragment).m_uiEffect = "Glow";
  Item(kFragment).m_uiFirstEffect = "FirstGlow";
  auto& cell = Make<UI_ItemLobbyShowNew>("<item/>");
  cell.Init(kFragment, "", "", ItemLobbyShowType::NewHero);
  // A live handle, which turns empty when the object is destroyed. That is how the refill below is
  // seen to remove the old effect.
  Live<Object> first = cell.Effect;
  EXPECT_EQ(first->name(), "FirstGlow(Clone)");
  // One above the order 5 of the screen that Make builds.
  EXPECT_EQ(first->Get<ParticleRenderer>()->m_sortingOrder, 6);
  cell.Init(kFragment, "", "");
  EXPECT_FALSE(first);
  EXPECT_EQ(cell.Effect->name(), "Glow(Clone)");
}

TEST_F(Items, AClickOnACellOutsideTheBagLeadsToTheSourcesOrTheTip) {
  // The chest could be used, so a tip instead of its use comes from the cell being outside the bag
  // and not from the item.
  ASSERT_TRUE(Item(kChest).IsCanUse());
  auto& cell = Make<UI_ItemLobbyShowNew>("<item/>");
  Hold(kChest, 9);
  cell.Init(kChest, "x5", "");
  Click(cell);
  ASSERT_TRUE(Visible<CanvasTips>());
  Frame();
  Press(Key::Escape);

  // After ShowAdd the same click asks where to get more, and the need of 10 must arrive in the
  // panel.
  cell.ShowAdd();
  cell.SetTargetItemNeed(10);
  Click(cell);
  ASSERT_TRUE(Visible<GetItemCanvas>());
  EXPECT_EQ(GetItemPanel::Instance()->curItemNeed, 10u);
  Frame();
  Press(Key::Escape);

  cell.isToggle = true;
  Click(cell);
  EXPECT_FALSE(Visible<GetItemCanvas>()) << "a piece to choose from tells only the equipment popup";
}

TEST_F(Items, TheOlderCellTellsWhatItsTypeSays) {
  using enum UI_ItemLobbyShow::eType;
  // Make returns the first cell in the row; the others are filled further down for the picture.
  auto& cell =
      Make<UI_ItemLobbyShow>("<row at='center' width='fit'><countedItem/><namedItem/><item/><item/><item/></row>");
  // Held are 3, so Owned gives "x3" whatever count is passed. Need gives held and needed, "3/3",
  // and turns the 3 red as soon as 4 are needed.
  Hold(kManual, 3);
  const std::string name = Item(kManual).m_strName;
  for (auto [type, count, text] : {std::tuple{Default, 2u, std::string()},
                                   {Award, 2, "x2 "},
                                   {Owned, 2, "x3 "},
                                   {Need, 3, "3/3 "},
                                   {Need, 4, RichTextStatic::StringConvertToRed("3") + "/4 "}}) {
    // The type is set before Init, which builds the text from it.
    cell.m_eType = type;
    cell.Init(kManual, count, false);
    EXPECT_EQ(Texts(*cell.object()), text + name);
  }
  EXPECT_EQ(Shown(cell.m_ListImageBg), "2");
  cell.ShowAdd();
  Visible<UI_ItemCompose>()->Init(kChest, 1);
  auto others = cell.object()->parent()->AllBelow<UI_ItemLobbyShowNew>();
  others[0]->Init(kFragment, "x20", "", ItemLobbyShowType::Item, 0, true);
  others[1]->Init(kFragment, "", "", ItemLobbyShowType::NewHero, 0, false, 5);
  Item(105).m_strIcon = "missing";
  others[2]->Init(105, "x3", "");
  TakePictures("cells");

  // A count of zero hides the whole cell, and the next Init with a count must bring it back.
  cell.Init(kManual, 0u, false);
  EXPECT_FALSE(cell.object()->IsActive());
  cell.Init(kManual, 1u, false);
  EXPECT_TRUE(cell.object()->IsActive());
  cell.m_eType = Default;
  // The last argument makes 101 a frame.
  cell.Init(kManual, 1u, true);
  Click(cell);
  EXPECT_FALSE(Visible<CanvasTips>()) << "the frame 101 isn't the item 101";
}

TEST_F(Items, ATipTellsWhatIsHeld) {
  AccountData& player = *AccountData::Instance();
  // More than a signed number of 32 bits can hold (2147483647), so the tip has to write it as
  // unsigned.
  player.RoleInfo->diamond = 4000000000;
  player.RoleInfo->stamina = 44;
  player.RoleInfo->experience = 55;
  auto tickets = New<Protocol::DBStatistics>();
  tickets->type = Protocol::TowerKey;
  tickets->value = 6;
  player.UpdateDBStatisticsInfo(tickets);
  Hold(kManual, 7);
  auto& tips = *TipsMgr::Instance();
  // An id without a row must not even open the canvas.
  tips.ShowItem(kUnknown);
  EXPECT_FALSE(tips.rootCanvas);
  // The count comes from a different place by item: diamonds, stamina and experience from
  // RoleInfo, 72 from the statistics, and the manual from the items held.
  for (auto [item, held] : {std::pair{31u, "4000000000"}, {72, "6"}, {91, "44"}, {96, "55"}, {kManual, "7"}}) {
    tips.ShowItem(item);
    EXPECT_EQ(tips.rootCanvas->m_ItemCountText->text(), held);
  }
  TakePictures("tip");

  UILoadingSceneSingleton::Instance()->GotoLogin();
  EXPECT_TRUE(Reach([&] { return !tips.rootCanvas; })) << "it goes with the scene";
}

TEST_F(Items, ATipLeadsToTheSourcesOfItsOwnItemWhereItMay) {
  auto& tips = *TipsMgr::Instance();
  auto& sources = *GetItemPanel::Instance();
  // Tips and sources change this counter as they open and close. It must be back at its old value
  // after a tip was replaced by another and led on to the sources.
  const int order = LoadingCanvasMgr::Instance()->canvasOrder;
  tips.ShowItem(kManual);
  tips.ShowItem(kCard);
  EXPECT_EQ(tips.rootCanvas->m_ScrollCardBase->m_ScrollName->text(), "Firebrand");
  EXPECT_EQ(tips.rootCanvas->m_tScrollButtonText->text(), LanguageText("ComeFromLangSearch"));
  TakePictures("scroll_tip");
  Click(*tips.rootCanvas->m_tScrollButtonText);
  EXPECT_TRUE(Visible<GetItemCanvas>());
  EXPECT_EQ(sources.curItemID, kCard);
  sources.Hide();
  EXPECT_EQ(LoadingCanvasMgr::Instance()->canvasOrder, order);

  // Tells whether closing the tip opened the sources, for it is Hide that leads there. The panel
  // is closed first, or one left from the last call would count. The label of the button must
  // agree with ifSearch.
  auto searches = [&](uint32_t item) {
    sources.Hide();
    tips.ShowItem(item);
    EXPECT_EQ(tips.rootCanvas->TwoTextChange->text(),
              LanguageText(tips.ifSearch ? "ComeFromLangSearch" : "StaticScriptText168"));
    tips.Hide();
    return bool(sources.rootCanvas);
  };
  EXPECT_TRUE(searches(kManual));
  EXPECT_FALSE(searches(kExperience));
  // An open activity canvas bars the way to the sources, though the same item led there just
  // before.
  OperationActivityMgr::Instance()->ShowSignIn();
  EXPECT_FALSE(searches(kManual));
  OperationActivityMgr::Instance()->CloseCanvas();
  // One level below the configured one, the highest at which the way is still closed.
  AccountData::Instance()->RoleInfo->level = uint32_t(ConfigValue("TOCLevel")) - 1;
  EXPECT_FALSE(searches(kManual));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Items, ATipTellsWhatEquipmentDoes) {
  auto piece = New<Protocol::EquipInfo>();
  piece->equipId = 7002;
  piece->equipHeroId = 1001;
  piece->attrs = New<Protocol::EquipAttrs>();
  // Four effects are given but the expected text has only three lines for them, so one of them
  // must be passed over without leaving a gap.
  for (uint32_t effect : {1, 2, 6, 5}) {
    auto& attribute = piece->attrs->attrArray.emplace_back(New<Protocol::EquipAttribute>());
    attribute->effectId = effect;
    attribute->value = 3;
  }
  auto& tips = *TipsMgr::Instance();
  // An item is shown first, so that its texts and its way to the sources would be noticed if the
  // equipment didn't replace them.
  tips.ShowItem(kManual);
  tips.ShowEquipment(piece);
  Object& panel = *tips.rootCanvas->m_goItemPanel;
  EXPECT_EQ(Texts(panel), "Equipment " + LanguageText("Equipment_7002") +
                              " Gloves Mira × +3 hit points +3 speed The first blow against its wearer misses. OK");
  EXPECT_FALSE(tips.ifSearch);
  TakePictures("equipment_tip");
  // With an unknown piece only the title and the buttons remain; nothing of the glove shown before
  // may be left.
  piece->equipId = kUnknown;
  tips.ShowEquipment(piece);
  EXPECT_EQ(Texts(panel), "Equipment × OK");
}

}  // namespace
