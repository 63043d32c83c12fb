/*
 * Shows the rewards of a gift of choice, keeps which one the player has chosen, and sends that
 * choice. GiftSelectionMgr::Show stores the gift and opens the canvas, and Init then fills one
 * unit for each reward and clears the choice. A unit knows only its place in GiftBagList, and a
 * click on it hands that place to ExtinguishOther, which updates the lights, the button and the
 * description. The same place goes to the server, so the order of GiftBagList must not be changed
 * on the way.
 */
#include "features/growth/bag/gift_selection.h"

#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/item_requests.h"
#include "engine/material.h"
#include "foundation/language_text.h"
#include "tables/currencies.h"
#include "tables/gift_bags.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"

namespace {

using GiftBagType = GiftBagInfoStaticData::GiftBagType;

// The id has to come from the table itself, as from GiftBagList, since a missing row isn't tested
// for.
const GiftBagInfoStaticData& GiftRow(uint32_t id) {
  return *GiftBagInfoStaticDataSingleton::Instance()->GetStaticData(id);
}

// The item that stands for the reward; 0 for one that has none.
uint32_t ItemOfGift(const GiftBagInfoStaticData& gift) {
  if (gift.m_eType == GiftBagType::Item || gift.m_eType == GiftBagType::HeroFragment) return gift.m_uiResultID;
  if (gift.m_eType == GiftBagType::Stamina) return kStaminaItem;
  if (gift.m_eType != GiftBagType::Gold && gift.m_eType != GiftBagType::Dust) return 0;
  // For gold and dust the result is a row of the currency table, and that row names the item.
  auto currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(gift.m_uiResultID);
  return currency ? currency->m_uiItemID : 0;
}

}  // namespace

void GiftSelectionUnit::Init(const GiftBagInfoStaticData& gift, int Index) {
  m_iCurDataIndex = Index;
  // A unit may be filled again for another gift, so all that only some kinds of reward show is
  // hidden first.
  SetShown(m_GiftItem, false);
  SetShown(m_GiftScrollCardBase, false);
  SetShown(m_goStaminaIcon, false);
  SetText(m_tCommodityName, "");
  if (gift.m_eType == GiftBagType::Stamina) return InitStamina(gift.m_uiNum);
  if (gift.m_eType == GiftBagType::Scroll) return InitScroll(gift.m_uiResultID);
  // Takes items, fragments, gold and dust. For a type without an item the id is 0, and if that has
  // no row the unit stays blank.
  if (gift.m_eType != GiftBagType::Hero) return InitItem(ItemOfGift(gift), gift.m_uiNum);
  if (auto hero = HeroRow(gift.m_uiResultID)) {
    SetShown(m_GiftItem, true);
    // A hero is pictured through the item of its fragments, in the look meant for a new hero.
    m_GiftItem->Init(hero->m_uiFragmentID, "", "", ItemLobbyShowType::NewHero);
    SetText(m_tCommodityName, LanguageText("ClientLang_83", hero->m_strDisplayName));
  }
}

void GiftSelectionUnit::InitItem(uint32_t ItemID, uint32_t ItemCount) {
  auto item = ItemRow(ItemID);
  if (!item) return;
  SetShown(m_GiftItem, true);
  m_GiftItem->Init(ItemID, std::to_string(ItemCount), "");
  SetText(m_tCommodityName, LanguageText("ClientLang_83", item->m_strName));
}

void GiftSelectionUnit::InitStamina(uint32_t StaminaCount) {
  SetShown(m_goStaminaIcon, true);
  SetText(m_tStaminaCount, Format("x{0}", StaminaCount));
  SetText(m_tCommodityName, LanguageText("ClientLang_84", StaminaCount));
}

void GiftSelectionUnit::InitScroll(uint32_t ScrollID) {
  auto scroll = CardRow(ScrollID);
  if (!scroll) return;
  SetShown(m_GiftScrollCardBase, true);
  m_GiftScrollCardBase->InitPlain(ScrollID);
  SetText(m_tCommodityName, LanguageText("ClientLang_83", scroll->m_strDisplayName));
}

void GiftSelectionUnit::SetSelectionLight(bool IsLight) { SetShown(m_goSelectionLight, IsLight); }
void GiftSelectionUnit::OnClick() { GiftSelectionMgr::Instance()->ExtinguishOther(m_iCurDataIndex); }

void GiftSelectionCanvas::OnConfirmClick() {
  GiftSelectionMgr& gifts = *GiftSelectionMgr::Instance();
  // The button can be pressed without a choice too, and then explains itself instead of sending.
  gifts.m_iSelectionIndex == GiftSelectionMgr::kNoChoice ? gifts.ShowHints() : gifts.SendGiftSelectReq();
}

void GiftSelectionCanvas::ClosePane() { GiftSelectionMgr::Instance()->Close(); }

void GiftSelectionMgr::Awake() { SetInstance(this, false); }
void GiftSelectionMgr::Close() { rootCanvas.Close(); }
void GiftSelectionMgr::ShowHints() { HintMgr::Instance()->ShowClientLangDebug(81); }

void GiftSelectionMgr::Show(uint32_t ItemID) {
  // Set before Init, which finds the group of rewards by it.
  m_uiCurGiftID = ItemID;
  if (rootCanvas.Open(object())) Init();
}

void GiftSelectionMgr::Init() {
  auto item = ItemRow(m_uiCurGiftID);
  GiftBagList = GiftBagInfoStaticDataSingleton::Instance()->GetGiftBagIDListByGroupID(item ? item->m_uiGiftID : 0);
  // The index given to a unit is its place in GiftBagList, which the choice and the request both
  // rely on.
  FillCells(rootCanvas->GiftSelectionUnitList, GiftBagList.size(),
            [this](GiftSelectionUnit& unit, size_t i) { unit.Init(GiftRow(GiftBagList[i]), int(i)); });
  // Forgets the choice made for the gift before; its index could point past the end of a shorter
  // list.
  ExtinguishOther(kNoChoice);
}

void GiftSelectionMgr::ExtinguishOther(int index) {
  // Places start at 0, so kNoChoice matches no unit and puts out all the lights.
  m_iSelectionIndex = index;
  for (const auto& unit : rootCanvas->GiftSelectionUnitList) unit->SetSelectionLight(unit->m_iCurDataIndex == index);
  CheckSelection();
}

void GiftSelectionMgr::CheckSelection() {
  const bool has_chosen = m_iSelectionIndex != kNoChoice;
  rootCanvas->m_btnGiftSelectionConfirmButton->SetMaterial(has_chosen ? nullptr : GrayMaterial());
  // A description appears only when there is something to choose between. A single reward, or one
  // without an item such as a hero or a scroll, leaves the text empty.
  const uint32_t described =
      has_chosen && GiftBagList.size() > 1 ? ItemOfGift(GiftRow(GiftBagList[m_iSelectionIndex])) : 0;
  auto item = ItemRow(described);
  SetText(rootCanvas->m_t_GiftDetails, item ? item->m_strDes : "");
}

void GiftSelectionMgr::SendGiftSelectReq() {
  if (m_iSelectionIndex == kNoChoice) return HintMgr::Instance()->ShowClientLangDebug(82);
  // Uses one gift. The last argument is the place of the chosen reward, so the third in the list
  // is sent as 2.
  ItemRequests::UseItemReq(m_uiCurGiftID, 1, m_iSelectionIndex);
}

MEMBERS(GiftSelectionUnit, Component, InitItem, InitStamina, InitScroll, SetSelectionLight, OnClick, m_GiftItem,
        m_GiftScrollCardBase, m_goStaminaIcon, m_goSelectionLight, m_tStaminaCount, m_tCommodityName, m_iCurDataIndex,
        Init)
MEMBERS(GiftSelectionCanvas, Component, OnConfirmClick, ClosePane, GiftSelectionUnitList,
        m_btnGiftSelectionConfirmButton, m_t_GiftDetails)
MEMBERS(GiftSelectionMgr, Component, Show, Close, Init, ExtinguishOther, CheckSelection, ShowHints, SendGiftSelectReq,
        Awake, rootCanvas, m_uiCurGiftID, GiftBagList, m_iSelectionIndex)
