/*
 * Shows one card's details with its crafting and disenchanting, and sums up what the extra copies
 * of all cards would give. UI_ScrollDetailsMgr owns the popup: Show goes through Look, which
 * resets the panels and stores the card's id, and then adds either the shop notes or the craft
 * page. The buttons send requests for that stored id, and Refresh redraws the craft page from the
 * account's own count. The second panel works from the whole account and does not use the stored
 * id.
 */
#include "features/cards/scroll_details.h"

#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "engine/format.h"
#include "features/cards/scroll_canvas.h"
#include "features/shared/cost_row.h"
#include "features/shop/shop_mgr.h"
#include "tables/items.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"
#include "ui/message_box_mgr.h"

namespace {

// Compared with `m_uiGainType`: the first replaces the craft page with notes, the second keeps
// that page but blocks composing.
constexpr uint32_t kGainedInShop = 20000, kNeverCrafted = 30000;

uint32_t DustOfRarity(uint32_t rarity) {
  auto row = DisEnchantDataSingleton::Instance()->GetStaticData(rarity);
  return row ? row->m_uiDust : 0;
}

}  // namespace

void UI_ScrollDetailsMgr::Awake() { SetInstance(this, false); }

void UI_ScrollDetailsMgr::Show(uint32_t scrollID, uint32_t scrollCount, bool canDisenchant, bool bShowSimpleDes) {
  Look(scrollID);
  auto card = CardRow(scrollID);
  // Look reports no result, so its two ways to fail, no card row and no open canvas, are tested
  // again.
  if (!card || !rootCanvas) return;
  SetShown(rootCanvas->m_DetailedObj, !bShowSimpleDes);
  if (card->m_uiGainType == kGainedInShop) {
    SetShown(rootCanvas->noDisenChantPanel, true);
    SetText(rootCanvas->txtCannotCompose, card->m_strNote1);
    SetText(rootCanvas->txtCannotDisen, card->m_strNote2);
  } else if (canDisenchant && card->m_uiGainType != 0 && card->m_uiNeedItemSet != 0) {
    rootCanvas->ShowCraftPage(*card, scrollCount);
  }
}

// The count given to Show may be out of date by now, so the copies are read from the account
// again. The row can be used unchecked, as Look stores an id only after finding its row.
void UI_ScrollDetailsMgr::Refresh() {
  if (rootCanvas->disenChantPanel->IsActiveSelf())
    rootCanvas->ShowCraftPage(*CardRow(curScrollID), Player().GetScrollCount(curScrollID));
}

void UI_ScrollDetailsMgr::Look(uint32_t scrollID) {
  if (!CardRow(scrollID) || !rootCanvas.Open(object())) return;
  // The effects of the grid's cards stay off until DestroyCanvas turns them on again.
  UI_ScrollMgr::Instance()->ShowCardEffect(false);
  curScrollID = scrollID;
  SetShown(rootCanvas->m_DetailedObj, true);
  SetShown(rootCanvas->disenChantPanel, false);
  SetShown(rootCanvas->noDisenChantPanel, false);
  rootCanvas->scrollCard->InitPlain(scrollID);
  rootCanvas->scrollTips->Show(scrollID);
}

void UI_ScrollDetailsMgr::DestroyCanvas() {
  isCompoundByBtn = false;
  rootCanvas.Close();
  UI_ScrollMgr::Instance()->ShowCardEffect(true);
}

void UI_ScrollDetailsCanvas::ShowCraftPage(const ScrollStaticData& card, uint32_t owned) {
  SetShown(disenChantPanel, true);
  SetText(ownedDustText, std::to_string(Player().RoleInfo->dust));
  itemDust->Init(kDustItem, std::to_string(DustOfRarity(card.m_uiRarity)), "");
  SetUsable(disenChantBtn, owned > 0 && !UI_ScrollMgr::CheckScrollSetInDeck(*CardEntry(card.m_uiID, owned)));

  const bool is_crafted = card.m_uiGainType != kNeverCrafted;
  SetShown(m_DisenchantCompoundDis, is_crafted);
  SetShown(m_DisenchantCantCompoundDis, !is_crafted);
  SetShown(enoughTip, owned >= kMostCopies);
  // ShowCost also draws the cost, so it stands before the test of copies; after it, a player with
  // the full number of copies would get no cost drawn.
  SetUsable(composeBtn, is_crafted && ShowCost(card) && owned < kMostCopies);
}

bool UI_ScrollDetailsCanvas::ShowCost(const ScrollStaticData& card) {
  // All cells are hidden first, so a card without a cost row shows none and cannot be composed.
  ShowFirst(itemList, 0);
  auto cost = ItemSetRow(card.m_uiNeedItemSet);
  if (!cost) return false;
  size_t cells = 0;
  if (cost->m_uiDust != 0)
    itemList[cells++]->Init(kDustItem, std::to_string(cost->m_uiDust), "", ItemLobbyShowType::Item, cost->m_uiDust);
  bool can_pay = Player().RoleInfo->dust >= cost->m_uiDust;
  for (const ItemData& item : cost->m_lItemDataList) {
    // Items beyond the last cell are not drawn but still count towards `can_pay`. With four cells,
    // dust and four items, the fourth item is checked unseen.
    if (cells < itemList.size()) ::ShowCost(*itemList[cells++], item);
    can_pay &= Player().GetItemCount(item.item_id) >= item.item_count;
  }
  ShowFirst(itemList, cells);
  return can_pay;
}

void UI_ScrollDetailsCanvas::OnDisenchantScrollClick() {
  constexpr int question = 206;
  // The id is captured when the question is asked, so the answer applies to that card even if
  // another one is opened meanwhile.
  MessageBoxMgr::Instance()->Show(
      question, [id = UI_ScrollDetailsMgr::Instance()->curScrollID] { DeckRequests::DisenchantScrolls(id); });
}

void UI_ScrollDetailsCanvas::SynthesisClick() {
  DeckRequests::ComposeScrollsReq(UI_ScrollDetailsMgr::Instance()->curScrollID);
}

void UI_ScrollDetailsCanvas::JumpToShop() {
  Hide();
  constexpr int32_t card_packs = 1;
  ShopMgr::Instance()->ShowTab(eShopToggleType::Scroll, card_packs);
}

void UI_ScrollDetailsCanvas::Hide() { UI_ScrollDetailsMgr::Instance()->DestroyCanvas(); }

// Counts the copies above `kMostCopies` for each card id, only for cards whose row allows
// disenchanting. Five copies with a limit of two give three extra. A rarity outside 1 to 4 is
// skipped, since it would index past `extra`.
void UI_ScrollDisenchantAllPanel::Init() {
  const Live<Text> values[] = {nValue, rValue, srValue, ssrValue};
  uint32_t extra[std::size(values)] = {}, copies = 0, dust = 0;
  for (const auto& owned : Player().Scrolls) {
    auto card = CardRow(owned->scrollId);
    if (!card || card->m_uiDisenchant != 1 || owned->scrollNum <= kMostCopies) continue;
    if (card->m_uiRarity < 1 || card->m_uiRarity > std::size(extra)) continue;
    extra[card->m_uiRarity - 1] += owned->scrollNum - kMostCopies;
    copies += owned->scrollNum - kMostCopies;
  }
  for (uint32_t i = 0; i < std::size(extra); ++i) {
    const uint32_t gained = extra[i] * DustOfRarity(i + 1);
    SetText(values[i], std::to_string(gained));
    // The slider shows a share of copies, not of dust: three of four extra copies give 0.75.
    // Without extra copies it is set to 0, which avoids a division by zero.
    listSlider[i]->SetValue(copies == 0 ? 0 : float(extra[i]) / float(copies));
    dust += gained;
  }
  SetText(dustCount, std::to_string(dust));
  SetText(ownCount, std::to_string(Player().RoleInfo->dust));
  SetUsable(dischantBtn, copies > 0);
}

void UI_ScrollDisenchantAllPanel::OnOKClick() {
  constexpr int question = 205;
  MessageBoxMgr::Instance()->Show(question, DeckRequests::DisenchantExtraScrolls);
}

void UI_ScrollDisenchantAllPanel::OnCloseClick() {
  // Closing through the event, not directly, also turns the card effects back on.
  UI_ScrollMgr::Instance()->rootCanvas->scrollEvent->LoadDisenchantAllPanel(false);
}

MEMBERS(UI_ScrollDetailsCanvas, Component, scrollCard, scrollTips, m_DetailedObj, disenChantPanel, noDisenChantPanel,
        ownedDustText, txtCannotDisen, txtCannotCompose, disenChantBtn, composeBtn, enoughTip, itemList, itemDust,
        m_DisenchantCompoundDis, m_DisenchantCantCompoundDis, OnDisenchantScrollClick, SynthesisClick, JumpToShop, Hide)
MEMBERS(UI_ScrollDetailsMgr, Component, rootCanvas, isCompoundByBtn, curScrollID, Show, Look, DestroyCanvas)
MEMBERS(UI_ScrollDisenchantAllPanel, Component, dustCount, ownCount, nValue, rValue, srValue, ssrValue, dischantBtn,
        listSlider, Init, OnOKClick, OnCloseClick)
