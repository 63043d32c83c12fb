/*
 * Draws the wish tab: the guild's wishes, a paged picker for the player's own wish, and the
 * records of fragments given and received. GuildWishPanel::Show opens the canvas and runs Redraw,
 * which sorts the shared wish list and rebuilds the rows from it. The picker works on
 * fragmentDataList, gathered when it is opened, and the paging goes through ShowFragmentPage. The
 * record view builds its lines afresh at each switch between its two lists.
 */
#include "features/guild/wishes/guild_wish_panel.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "engine/toggle.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/wishes/guild_wish_items.h"
#include "features/rules/common_rule_panel.h"
#include "foundation/time_mgr.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/lists/pager.h"

namespace {

// Used both to count the pages and to cut one out, which must agree. 40 fragments make three
// pages, the last with 4.
constexpr size_t kFragmentsOnPage = 18;

// The fragments in the bag, then those of the player's heroes.
List<uint32_t> WishableFragments() {
  List<uint32_t> fragments;
  auto add = [&](uint32_t id) {
    const auto item = ItemRow(id);
    // Only tradable hero fragments pass. The count keeps out duplicates: a fragment that is in the
    // bag and also belongs to one of the player's heroes keeps its place among the bag's.
    if (item && item->m_eItemType == eItemType::HeroFragment && item->m_bCanTrade && !std::ranges::count(fragments, id))
      fragments.push_back(id);
  };
  for (const auto& item : Player().Items) add(item->itemId);
  for (const auto& hero : Player().Heros)
    if (const auto row = HeroRow(hero->heroId)) add(row->m_uiFragmentID);
  return fragments;
}

struct WishRecordLine {
  // The other player in the exchange: who received a given fragment, or who gave a received one.
  uint64_t role_id, time;
  uint32_t item;
};

// The newest first, without those of unknown players.
List<WishRecordLine> WishRecordLines(bool given) {
  const GuildData& guild = OwnGuild();
  List<WishRecordLine> lines;
  if (given)
    for (const auto& record : guild.donationRecordList)
      lines.push_back({record->recipient, record->donateTime, record->pieceId});
  else
    for (const auto& record : guild.recipientRecordList)
      lines.push_back({record->donor, record->donateTime, record->pieceId});
  // Rows show a player looked up by role id, so lines whose id has no role info are dropped first.
  std::erase_if(lines, [&](const WishRecordLine& line) { return !guild.GetRoleInfo(line.role_id); });
  // The guild's lists are taken to run from oldest to newest.
  std::ranges::reverse(lines);
  return lines;
}

}  // namespace

void GuildWishCanvas::Redraw() {
  GuildData& guild = OwnGuild();
  SetShown(publishRedTip, GuildMgr::CheckCanSupplication());
  SetShown(recordRedTip, GuildMgr::CheckMySupplicationComplete());
  // Raised before each lookup, so C, B, A and S ask for rarities 1 to 4. The order of the texts in
  // the loop matters.
  uint32_t rarity = 0;
  for (const auto& text : {rarityCText, rarityBText, rarityAText, raritySText})
    SetText(text, std::to_string(GuildData::GetRarityFragmentCount(++rarity)));
  // Sorts the guild's own list in place, so it has to come before the rows are filled by index.
  guild.SortSupplicationList();
  FillRows<GuildWishItem>(*wishItem, guild.supplicationList.size(),
                          [&](GuildWishItem& row, size_t i) { row.Init(*guild.supplicationList[i]); });
  SetShown(noWishTip, guild.supplicationList.empty());
  // Updates the held counts in an open picker and keeps its page. The fragments offered are still
  // those gathered by OnPublishClick.
  if (wishPublishPanel->IsActiveSelf()) ShowFragmentPage(curPage);
}

void GuildWishCanvas::OnPublishClick() {
  if (!GuildMgr::CheckCanSupplication()) return ShowHint("guildnote19");
  // Must be gathered before the first page is shown, which is cut from this list.
  fragmentDataList = WishableFragments();
  SetShown(wishPublishPanel, true);
  ShowFragmentPage(0);
}

void GuildWishCanvas::OnLastClick() { ShowFragmentPage(curPage - 1); }
void GuildWishCanvas::OnNextClick() { ShowFragmentPage(curPage + 1); }

void GuildWishCanvas::ShowFragmentPage(int32_t page) {
  const int32_t pages = PageCount(fragmentDataList.size(), kFragmentsOnPage);
  // The arrows pass curPage plus or minus one unchecked, so a page of -1 or one past the end is
  // brought back into range here.
  curPage = ClampPage(page, pages);
  const auto shown = PageOf(fragmentDataList, curPage, kFragmentsOnPage);
  FillCells(fragmentItemList, shown.size(), [&](GuildWishFragmentItem& cell, size_t i) { cell.Init(shown[i]); });
  ShowPager(curPage, pages, lastBtn, nextBtn, pageNumText);
}

void GuildWishCanvas::OnRecordClick() {
  SetShown(wishRecordPanel, true);
  OnToggleClick(1);
  if (!GuildMgr::CheckMySupplicationComplete()) return;
  // Remembers when the records were looked at. This is stored before the redraw, which asks
  // CheckMySupplicationComplete again for the red tip.
  Preferences().SetInt(GuildMgr::WishRecordPrefsKey(), int64_t(TimeMgr::Instance()->GetCurrentServerTime()));
  GuildMgr::Instance()->Redraw();
}

void GuildWishCanvas::OnToggleClick(int index) {
  // index must be 1 or 2, as it is turned into a position in the toggle list; 0 would wrap round.
  recordTogList[size_t(index) - 1]->SetOn(true);
  SetShown(togTitle1Obj, index == 1);
  SetShown(togTitle2Obj, index == 2);
  const List<WishRecordLine> lines = WishRecordLines(index == 2);
  FillRows<GuildWishRecordItem>(*recordItem, lines.size(), [&](GuildWishRecordItem& row, size_t i) {
    row.InitBase(lines[i].role_id, lines[i].time, lines[i].item);
  });
  SetShown(noRecordTip, lines.empty());
}

void GuildWishCanvas::OnRuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Guild); }

void GuildWishPanel::Awake() { SetInstance(this, false); }

void GuildWishPanel::Show(bool show) {
  SetShown(rootCanvas.get(), show);
  // Hiding ends here, so fragments that arrive while the tab is hidden stay in recipientItem for
  // the next showing.
  if (!show || !rootCanvas.Open(GuildMgr::Instance()->rootCanvas->panelRoot)) return;
  rootCanvas->Redraw();
  // Taken out of the guild data as it is read, so the same gift is presented only once.
  if (const auto received = std::exchange(OwnGuild().recipientItem, nullptr))
    UI_ItemReceiveMgr::Instance()->SetReceiveItem(received->itemId, received->itemNum);
}

void GuildWishPanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(GuildWishCanvas, Component, publishRedTip, recordRedTip, wishItem, noWishTip, rarityCText, rarityBText,
        rarityAText, raritySText, wishPublishPanel, lastBtn, nextBtn, fragmentItemList, pageNumText, fragmentDataList,
        curPage, wishRecordPanel, recordItem, noRecordTip, togTitle1Obj, togTitle2Obj, recordTogList, Redraw,
        OnPublishClick, OnLastClick, OnNextClick, OnRecordClick, OnToggleClick, OnRuleClick)
MEMBERS(GuildWishPanel, Component, rootCanvas, Show, DestroyCanvas)
