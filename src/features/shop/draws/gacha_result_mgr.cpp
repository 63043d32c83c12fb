/*
 * Presents what the player received on one shared result screen: treasure from draws, plain lists
 * of items, or a single icon, frame, background, skin or card. Treasure takes the long way:
 * ShowTreasure prepares the screen behind a black mask, then a routine reveals the heroes one
 * after another, uncovers the screen and shows the cells in turn. The other displays open the
 * screen, arrange it and fill it at once. curLotteryType remembers a treasure display, so that
 * Hide knows whether to bring the lobby music back.
 */
#include "features/shop/draws/gacha_result_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/routine_value.h"
#include "features/heroes/skins/hero_skin_icon.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/situation.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/currency/item_label.h"
#include "net/protocol/shop.h"
#include "tables/hero_skins.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/names.h"
#include "tables/tutorials.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/screen_parts.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"

namespace {

using Display = GachaHeroCanvas::Display;
using Buttons = GachaHeroCanvas::Buttons;

constexpr uint32_t kGuaranteedDraw = 10;

// A player without counters for this type has made 0 draws.
uint32_t DrawsMade(eLotteryType type) {
  auto counters = Player().GetLotteryStInfo(uint32_t(type));
  return counters ? counters->totalTimes : 0;
}

// The place among these results, which are counted already, of the diamond draw that asks for a rating of the game.
std::optional<size_t> PlaceOfScorePrompt(eLotteryType type, size_t results) {
  constexpr int64_t kRatedDraw = 12;
  // With 15 draws made and 10 results, 5 came before, so the twelfth draw is at place 6. With 22
  // made, 12 came before and there is no prompt. The numbers are signed because missing counters
  // give 0 - 10 = -10, which would wrap around if unsigned.
  const int64_t made = DrawsMade(type), before = made - int64_t(results);
  if (type != eLotteryType::Diamond || kRatedDraw <= before || made < kRatedDraw) return {};
  return size_t(kRatedDraw - before - 1);
}

// For a hero that came as fragments: what the summon tab gives for the rarity, else as many as the rarity.
uint32_t StarsOfKnownHero(const HeroStaticData& hero) {
  auto tab =
      LotteryStaticDataSingleton::Instance()->GetToggleListData(uint32_t(ShopSummonMgr::Instance()->curMainTogType));
  // Rarity 3 reads RarityDic[2]. For rarity 0 the index wraps to a huge number, fails the size
  // check and falls back to the rarity itself.
  return tab && hero.m_uiRarity - 1 < tab->RarityDic.size() ? tab->RarityDic[hero.m_uiRarity - 1] : hero.m_uiRarity;
}

// A new hero is named by value1 directly, a converted one through the hero of its fragment item.
// Other kinds keep the id 0, and RevealHeroes passes over results without a hero row.
RowRef<HeroStaticData> HeroOfResult(const Protocol::SingleGachaResult& result) {
  uint32_t hero = result.type == Protocol::Gacha_Hero ? result.value1 : 0;
  if (result.type == Protocol::Gacha_HeroToFragment)
    if (auto fragment = ItemRow(result.value1)) hero = fragment->m_uiHeroId;
  return HeroRow(hero);
}

// 0 passes as well, so an item without a skin id is not turned away; any other id needs a row.
bool IsKnownSkin(uint32_t id) { return id == 0 || HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(id); }

// Shows the head display with one of its parts.
void ShowHeadPart(GachaHeroCanvas& view, Live<Object> UI_HeadIconAward::*part, Live<Image> UI_HeadIconAward::*image,
                  const std::string& path, const std::string& description) {
  view.Arrange(Display::Head, Buttons::Ok);
  UI_HeadIconAward& head = *view.headOrBackGroundInfo;
  // An earlier display may have left another part on, so all three are hidden before the wanted
  // one is shown.
  for (auto& each : {head.m_HeadIconObj, head.m_HeadFrameObj, head.m_BackgroundObj}) SetShown(each, false);
  SetShown(head.*part, true);
  SetPicture(head.*image, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path));
  // The text "Null" counts as no description, just like an empty one.
  SetShown(head.m_DesObj, !description.empty() && description != "Null");
  if (description != "Null") SetText(head.m_DesText, description);
}

}  // namespace

void GachaResultMgr::Awake() { SetInstance(this, false); }

void GachaResultMgr::Show(Ref<Protocol::TreasureResult> result, RowRef<LotteryStaticData> pool, bool special) {
  if (!pool) return Show(result, eLotteryType::None, special);
  // Hide is avoided here, since after an earlier draw it would start the lobby music just before
  // the draw music.
  DestroyCanvas();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Gacha);
  if (!rootCanvas.Open(object())) return;
  ShowItemLabel(pool->m_uCostItem, rootCanvas->iconImage, nullptr);
  // A draw from an Ex pool costs 1 whatever it yields; elsewhere each result costs 1, so ten
  // results cost 10. OnBuyTenClick checks the player's stock against this number.
  curCostNum = pool->m_eLotteryType == eLotteryType::Ex ? 1 : uint32_t(result->results.size());
  SetText(rootCanvas->diamondCost, Format("x{0}", curCostNum));
  SetText(rootCanvas->getHeroText, LanguageText(curCostNum == 10 ? "buttonnote01" : "buttonnote02"));
  ShowTreasure(result, pool->m_eLotteryType, true, special);
}

void GachaResultMgr::Show(Ref<Protocol::TreasureResult> result, eLotteryType type, bool special) {
  // Resets the state of an earlier treasure before ShowTreasure stores the new type.
  Hide();
  if (rootCanvas.Open(object())) ShowTreasure(result, type, false, special);
}

void GachaResultMgr::ShowTreasure(Ref<Protocol::TreasureResult> result, eLotteryType type, bool is_draw, bool special) {
  constexpr size_t most_with_counter = 5;
  // An earlier hero's reveal would lie beneath the black mask, out of reach.
  if (HeroShowPanel::Instance()->IsOpen()) HeroShowPanel::Instance()->DestroyCanvas();
  curTreasureResult = result;
  curLotteryType = type;
  GachaHeroCanvas& view = *rootCanvas.get();
  view.Arrange(Display::Items, special ? Buttons::Special : is_draw ? Buttons::AgainAndOk : Buttons::Ok);
  // Arrange has just shown rootObject; it is hidden again until the heroes are revealed, and
  // ShowAsync brings it back.
  SetShown(view.rootObject, false);
  SetShown(view.blackMaskObject, true);
  SetShown(view.titleEffectObject, true);
  view.SetButtonsUsable(false);
  const bool brings_heroes = type != eLotteryType::None && type != eLotteryType::Skin;
  SetShown(view.topLeftCountObject, brings_heroes && result->results.size() <= most_with_counter);
  // After 23 draws this gives 10 - 3 = 7. After 20 it gives 10, so the number runs from 10 down to
  // 1 and never reaches 0.
  SetText(view.topLeftCountText, LanguageText(type == eLotteryType::Diamond ? "shoptips08" : "shoptips07",
                                              kGuaranteedDraw - DrawsMade(type) % kGuaranteedDraw));
  view.PrepareCells(*result, is_draw);
  // This has to come after Arrange, which stops the routines of the view, and after PrepareCells,
  // which hides the cells that the routine shows.
  view.StartRoutine(ShowAsync(result, type));  // and so ends with the screen
}

Routine GachaResultMgr::ShowAsync(Ref<Protocol::TreasureResult> result, eLotteryType type) {
  skipHeroShow = false;
  co_await NextFrame{};
  co_await RevealHeroes(result, type);
  AudioHelper::Instance()->LotteryEnd();
  SetShown(rootCanvas->blackMaskObject, false);
  SetShown(rootCanvas->rootObject, true);
  // Results beyond the number of cells are not shown. Ten cells appear over about one second.
  for (size_t i = 0; i < std::min(result->results.size(), rootCanvas->gachaItemList.size()); ++i) {
    SetShown(rootCanvas->gachaItemList[i]->rootObj, true);
    co_await Seconds{0.1f};
  }
  // Buttons and waitReceive are released together at the end, so "draw again" cannot interrupt the
  // reveal.
  rootCanvas->SetButtonsUsable(true);
  rootCanvas->waitReceive = false;
}

// Opens the reveal panel for each result that stands for a hero and waits until it is closed
// before going on. skipHeroShow is checked before each result, so setting it ends the series after
// the current hero.
Routine GachaResultMgr::RevealHeroes(Ref<Protocol::TreasureResult> result, eLotteryType type) {
  constexpr uint32_t rarity_with_video = 3;
  const std::optional<size_t> asks_score = PlaceOfScorePrompt(type, result->results.size());
  // During the summon step of the tutorial the heroes cannot be skipped.
  const bool may_skip = !InTutorialStep(eTutorialStep::ShopSummon);
  for (size_t i = 0; i < result->results.size() && !skipHeroShow; ++i) {
    const Protocol::SingleGachaResult& drawn = *result->results[i];
    auto row = HeroOfResult(drawn);
    if (!row) continue;
    auto hero = New<Protocol::DBHeroInfo>();
    hero->heroId = row->m_uiID;
    hero->starLevel = drawn.type == Protocol::Gacha_Hero ? drawn.value2 : StarsOfKnownHero(*row);
    // An empty asks_score equals no place. If its place holds no hero, the loop has already moved
    // on and no prompt is asked for.
    HeroShowPanel::Instance()->Show(hero, may_skip, asks_score == i, row->m_uiRarity >= rarity_with_video);
    co_await Until{[] { return !HeroShowPanel::Instance()->IsOpen(); }};
  }
}

void GachaResultMgr::Show(const List<ReceiveItemData>& items) {
  // Ends a treasure display first, which also brings the lobby music back.
  if (curLotteryType != eLotteryType::None) Hide();
  if (!rootCanvas.Open(object())) return;
  rootCanvas->Arrange(Display::Items, Buttons::Ok);
  size_t filled = 0;
  for (const ReceiveItemData& item : items) {
    auto row = ItemRow(item.m_uId);
    // Skipped entries do not advance filled, so the cells have no gaps: of five entries with one
    // unknown, the others take places 0 to 3. Entries beyond the last cell are dropped.
    if (!row || item.m_bIsProfile || item.m_bIsScroll || filled == rootCanvas->gachaItemList.size()) continue;
    UI_ItemLobbyShowNew& cell = *rootCanvas->gachaItemList[filled++];
    cell.Init(row->m_uiID, Format("x{0}", item.m_uCount), row->m_strName);
    SetShown(cell.rootObj, true);
  }
  ShowFirst(rootCanvas->gachaItemList, filled);
}

void GachaResultMgr::Show(const List<Ref<Protocol::DBItemInfo>>& items) { Show(0, 0, 0, items); }

void GachaResultMgr::Show(const std::map<uint32_t, uint32_t>& items) {
  List<ReceiveItemData> listed;
  for (auto [id, count] : items) listed.emplace_back(id, count);
  Show(listed);
}

// Puts the three currencies before the items and hands the whole list to the overload that fills
// the cells.
void GachaResultMgr::Show(uint32_t diamond, uint32_t gold, uint32_t dust,
                          const List<Ref<Protocol::DBItemInfo>>& items) {
  List<ReceiveItemData> listed =
      Gains().Preview(kDiamondItem, diamond).Preview(kGoldItem, gold).Preview(kDustItem, dust).Rewards();
  for (const auto& item : items) listed.emplace_back(*item);
  Show(listed);
}

void GachaResultMgr::ShowHeadIcon(std::string path, std::string description) {
  if (!rootCanvas.Open(object())) return;
  ShowHeadPart(*rootCanvas.get(), &UI_HeadIconAward::m_HeadIconObj, &UI_HeadIconAward::m_HeadIconImage, path,
               description);
  auto frame = ProfileIconRow(Player().RoleInfo->iconFrame);
  // This must follow ShowHeadPart, which hides the frame. The new icon is thus seen inside the
  // frame that the player wears now.
  SetShown(rootCanvas->headOrBackGroundInfo->m_HeadFrameObj, true);
  SetPicture(rootCanvas->headOrBackGroundInfo->m_HeadFrameImage, frame ? ProfilePicture(*frame) : nullptr);
}

void GachaResultMgr::ShowHeadFrame(std::string path, std::string description) {
  if (!rootCanvas.Open(object())) return;
  ShowHeadPart(*rootCanvas.get(), &UI_HeadIconAward::m_HeadFrameObj, &UI_HeadIconAward::m_HeadFrameImage, path,
               description);
}

void GachaResultMgr::ShowBackground(std::string path, std::string description) {
  if (!rootCanvas.Open(object())) return;
  ShowHeadPart(*rootCanvas.get(), &UI_HeadIconAward::m_BackgroundObj, &UI_HeadIconAward::m_BackgroundImage, path,
               description);
}

void GachaResultMgr::ShowSkin(Ref<Protocol::DBHeroInfo> hero, uint32_t itemId) {
  auto item = ItemRow(itemId);
  // Item and skin are checked before Open, so an unknown one leaves the screen untouched.
  if (!item || !IsKnownSkin(item->m_uiSkinID) || !rootCanvas.Open(object())) return;
  rootCanvas->Arrange(Display::Skin, Buttons::Special);
  rootCanvas->skinInfo->InitGetSkin(hero, itemId);
}

void GachaResultMgr::ShowSkinBySkinId(Ref<Protocol::DBHeroInfo> hero, uint32_t skinId) {
  if (!IsKnownSkin(skinId) || !rootCanvas.Open(object())) return;
  rootCanvas->Arrange(Display::Skin, Buttons::Background);
  rootCanvas->skinInfo->InitGetSkinBySkinId(hero, skinId);
}

void GachaResultMgr::ShowScroll(uint32_t scrollId) {
  if (!rootCanvas.Open(object())) return;
  rootCanvas->Arrange(Display::Scroll, Buttons::Special);
  rootCanvas->objScroll->FirstBelow<ScrollCardBase>()->InitPlain(scrollId);
}

void GachaResultMgr::OnDrawRefused() {
  // A refused draw starts no ShowAsync to clear the flag, so it is cleared here. The screen may be
  // closed by then.
  if (rootCanvas) rootCanvas->waitReceive = false;
}

void GachaResultMgr::Hide() {
  // The exchange reads and resets the type in one step, so a second Hide does not start the lobby
  // music again.
  if (std::exchange(curLotteryType, eLotteryType::None) != eLotteryType::None)
    BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
  DestroyCanvas();
}

void GachaResultMgr::Exit() { Hide(); }
void GachaResultMgr::DestroyCanvas() { rootCanvas.Close(); }
bool GachaResultMgr::IsOpen() const { return rootCanvas.IsOpen(); }

MEMBERS(GachaResultMgr, Component, rootCanvas, curLotteryType, curTreasureResult, skipHeroShow, curCostNum,
        (Show, void(Ref<Protocol::TreasureResult>, RowRef<LotteryStaticData>, bool)), ShowHeadIcon, ShowHeadFrame,
        ShowBackground, ShowSkin, ShowSkinBySkinId, ShowScroll, Hide, Exit, DestroyCanvas, ShowAsync)
