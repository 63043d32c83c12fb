/*
 * Splits the player's items into stacks for the chosen tab, and carries the use of an item from
 * the panel to a request and on to the rewards shown. Show and OnToggleClick set the tab, and
 * RefreshCurrentToggle rebuilds the list for it and redraws the canvas if one is open. OnUseClick
 * picks the request by the kind of item, and UseItemRes or OpenGiftPackageRes follows the answer.
 * The list is built from the account, so the account has to be up to date before those two run.
 */
#include "features/growth/bag/bag_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "dispatch/requests/item_requests.h"
#include "dispatch/requests/resource_requests.h"
#include "features/growth/bag/bag_canvas.h"
#include "features/growth/bag/gift_selection.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/stamina_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/item.h"
#include "net/protocol/shop.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "tables/magic_books.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/lists/scroll_list.h"

namespace {

std::optional<eItemSheetType> SheetOf(eItemFilterType tab) {
  switch (tab) {
    case eItemFilterType::Fragment:
      return eItemSheetType::Fragment;
    case eItemFilterType::Material:
      return eItemSheetType::Material;
    case eItemFilterType::Gift:
      return eItemSheetType::Gift;
    case eItemFilterType::Other:
      return eItemSheetType::Other;
    case eItemFilterType::Book:
      return eItemSheetType::Book;
    default:
      // All and Equipment have no sheet. No row's sheet equals an empty optional, so StacksOn
      // gives an empty list for them.
      return std::nullopt;
  }
}

// Full stacks first, then the rest.
List<ReceiveItemData> StacksOn(eItemFilterType tab) {
  List<ReceiveItemData> stacks;
  const auto sheet = SheetOf(tab);
  for (const auto& item : Player().Items) {
    auto row = ItemRow(item->itemId);
    if (!row || row->m_eItemSheet != sheet) continue;
    uint32_t left = item->itemNum;
    // A full stack is cut off only while more than one is left: 250 with a pile of 99 gives 99, 99
    // and 52, and 198 gives 99 and 99 with no empty stack after them. A pile of 0 sets no limit,
    // and without the test for it the loop would not end.
    for (; row->m_uiPile != 0 && left > row->m_uiPile; left -= row->m_uiPile)
      stacks.emplace_back(row->m_uiID, row->m_uiPile);
    if (left != 0) stacks.emplace_back(row->m_uiID, left);
  }
  return stacks;
}

// Why the item can't be used now; empty if it can.
std::string ObstacleToUsing(const ItemStaticData& item) {
  if (Player().RoleInfo->level < item.m_uiLvLimit) return LanguageText("GiftLVlimit", item.m_uiLvLimit);
  if (item.m_eItemType == eItemType::skin) {
    auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(item.m_uiSkinID);
    if (!skin || !Player().GetHeroInfoByUID(skin->m_uiHeroID)) return LanguageText("SkinHasNoHero");
  }
  // The keys are counted for one box, which is the most that the use panel lets the player choose.
  if (item.m_eItemType == eItemType::TreasureBox && Player().GetItemCount(item.m_uiKey) < item.m_uiKeyNum)
    return LanguageText("ClientLang_53", item.m_strName);
  return "";
}

bool IsGiftPackage(const ItemStaticData& item) {
  using enum eItemType;
  // A type that isn't named here is opened as a gift package, unless it is on the sheet of books.
  // A new type that should go through UseItemReq has to be added.
  const eItemType others[] = {skin, Scroll, Title, SelectAwardGift, TreasureBox, Background, HeadIconAndFrame};
  return item.m_eItemSheet != eItemSheetType::Book && std::ranges::count(others, item.m_eItemType) == 0;
}

Gains ItemsIn(const Protocol::TreasureResult& treasure) {
  Gains items;
  for (const auto& result : treasure.results) {
    // Fragments and items have their id in value1 and their count in value2. Gold and dust have
    // the amount in value1, but stamina has it in value2. Results of other types are left out.
    if (result->type == Protocol::Gacha_Fragment || result->type == Protocol::Gacha_Item)
      items.Preview(result->value1, result->value2);
    else if (result->type == Protocol::Gacha_Gold)
      items.Preview(kGoldItem, result->value1);
    else if (result->type == Protocol::Gacha_Dust)
      items.Preview(kDustItem, result->value1);
    else if (result->type == Protocol::Gacha_Stamina)
      items.Preview(kStaminaItem, result->value2);
  }
  return items;
}

void ShowMerged(const Gains& items) {
  GachaResultMgr::Instance()->Show(items.MergedRewards());
  AudioHelper::Instance()->LotteryEnd();
}

}  // namespace

void BagMgr::Awake() { SetInstance(this, false); }
void BagMgr::Hide() { rootCanvas.Close(); }

void BagMgr::Show() {
  const bool has_books = MagicBookStaticDataSingleton::Instance()->MeetOpenCondition();
  rootCanvas.Open(object())->ShowTabs(has_books);
  rootCanvas->gameCommonUnit->UpdateData();
  // Starts on the tab that ShowTabs has turned on, so the two have to agree.
  OnToggleClick(has_books ? eItemFilterType::Book : eItemFilterType::Fragment);
}

void BagMgr::OnToggleClick(eItemFilterType filter) {
  // Set before the refresh, as the stacks, the canvas and its cells all go by it.
  curFilterType = filter;
  RefreshCurrentToggle();
  if (rootCanvas) rootCanvas->itemRoot->MoveToIndex(0);
}

void BagMgr::RefreshCurrentToggle() {
  curItemList = StacksOn(curFilterType);
  if (!rootCanvas) return;
  rootCanvas->UpdatePanel();
  if (rootCanvas->usePanelObj->IsActiveSelf()) RefreshUsePanel();
}

// For the stack that was chosen; for the last one of its item, if the chosen one has changed.
void BagMgr::RefreshUsePanel() {
  const ReceiveItemData* left = nullptr;
  // Once the kept stack has the size that was chosen, no later one replaces it; otherwise the
  // search runs on to the last. If 10 are used from the 52 of 99, 99 and 52, no stack of 52 is
  // left and the panel moves to the 42. With no stack of the item left, the panel is hidden.
  for (const ReceiveItemData& stack : curItemList)
    if (stack.m_uId == curUseItemId && (!left || left->m_uCount != m_used_stack)) left = &stack;
  left ? ShowUsePanel(curUseItemId, left->m_uCount) : SetShown(rootCanvas->usePanelObj, false);
}

bool BagMgr::CanShowUsePanel(const Object& cell) const {
  return rootCanvas && !rootCanvas->usePanelObj->IsActiveSelf() && cell.IsBelow(rootCanvas->object());
}

void BagMgr::ShowUsePanel(uint32_t itemId, uint32_t itemCount) {
  curUseItemId = itemId;
  m_used_stack = itemCount;
  rootCanvas->ShowUsePanel(*ItemRow(itemId), itemCount);
}

void BagMgr::OnUseClick(uint32_t count) {
  const ItemStaticData& item = *ItemRow(curUseItemId);
  if (const std::string obstacle = ObstacleToUsing(item); !obstacle.empty())
    return HintMgr::Instance()->ShowDebug(obstacle);
  // The count isn't passed on, as the selection screen uses one gift for each choice.
  if (item.m_eItemType == eItemType::SelectAwardGift) {
    GiftSelectionMgr::Instance()->Show(curUseItemId);
    SetShown(rootCanvas->usePanelObj, false);
  } else if (IsGiftPackage(item)) {
    ResourceRequests::OpenGiftPackageReq(curUseItemId, count);
    StaminaMgr::Instance()->SetNoShowReceiveItem();
  } else {
    ItemRequests::UseItemReq(curUseItemId, count, 0);
  }
}

void BagMgr::UseItemRes() {
  if (!rootCanvas) return;
  RefreshCurrentToggle();
  SetShown(rootCanvas->usePanelObj, false);
}

void BagMgr::OpenGiftPackageRes(const Ref<Protocol::TreasureResult>& result) {
  // Has to be read before UseItemRes, which hides the panel.
  const bool was_opened_here = rootCanvas && rootCanvas->usePanelObj->IsActiveSelf();
  UseItemRes();
  if (was_opened_here && result) ShowMerged(ItemsIn(*result));
  UI_LobbyEvent::Instance()->CheckBagTip();
}

// Doesn't ask for an open canvas, so these gains are shown wherever the player is.
void BagMgr::GetItemRes(const Ref<Protocol::OperateItem>& operateItem) { ShowMerged(Gains().Add(operateItem)); }

bool BagMgr::CheckGift() {
  return std::ranges::any_of(Player().Items, [](const auto& item) {
    auto row = ItemRow(item->itemId);
    // A gift above the player's level doesn't light the dot, as ObstacleToUsing would refuse it.
    return row && item->itemNum > 0 && row->m_eItemSheet == eItemSheetType::Gift &&
           row->m_uiLvLimit <= Player().RoleInfo->level;
  });
}

MEMBERS(BagMgr, Component, Show, Hide, OnToggleClick, RefreshCurrentToggle, ShowUsePanel, OnUseClick, UseItemRes,
        OpenGiftPackageRes, GetItemRes, CheckGift, Awake, rootCanvas, curFilterType, curUseItemId, CanShowUsePanel)
