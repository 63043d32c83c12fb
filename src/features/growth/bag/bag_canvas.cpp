/*
 * Draws the bag's list and its use panel from the state that BagMgr holds, and hands the player's
 * presses back to that manager. UpdatePanel takes the number of entries from the current tab, and
 * FillBagCell then reads an entry by its index, so the manager's tab and list have to be set
 * before. ShowUsePanel both opens the use panel and redraws it while it is open.
 */
#include "features/growth/bag/bag_canvas.h"

#include "account/account_data.h"
#include "engine/slider.h"
#include "engine/sprite.h"
#include "engine/toggle.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/shared/count_chooser.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/lists/scroll_list.h"

namespace {

constexpr uint32_t kMostUsedAtOnce = 10;

bool IsOneOf(const ItemStaticData& item, std::initializer_list<eItemType> types) {
  return std::ranges::count(types, item.m_eItemType) > 0;
}

void FillBagCell(Object* object, int32_t index) {
  const BagMgr& bag = *BagMgr::Instance();
  auto cell = object->FirstBelow<UI_ItemLobbyShowNew>();
  // Equipment is read straight from the account, as curItemList is empty on this tab.
  if (bag.curFilterType == eItemFilterType::Equipment) {
    // A notification may have shortened the list since it was sized.
    if (index < std::ssize(Player().equipments)) cell->InitEquipment(Player().equipments[index]);
    return;
  }
  const ReceiveItemData& stack = bag.curItemList[index];
  // StacksOn leaves out items without a row, so the row is there.
  cell->Init(stack.m_uId, Format("x{0}", stack.m_uCount), ItemRow(stack.m_uId)->m_strName);
}

}  // namespace

void BagCanvas::ShowTabs(bool withBooks) {
  toggleList[withBooks ? 0 : 1]->SetOn(true);
  SetShown(toggleList[0], withBooks);
}

void BagCanvas::UpdatePanel() {
  const BagMgr& bag = *BagMgr::Instance();
  const size_t entries =
      bag.curFilterType == eItemFilterType::Equipment ? Player().equipments.size() : bag.curItemList.size();
  itemRoot->Refill(uint32_t(entries), FillBagCell);
  SetShown(emptyNote, entries == 0);
  SetShown(giftRedTip, BagMgr::CheckGift());
}

void BagCanvas::ShowUsePanel(const ItemStaticData& item, uint32_t owned) {
  using enum eItemType;
  // Has to be read before the panel is shown, or an opening would pass for a redraw and keep the
  // count left from the item before.
  const bool is_first = !usePanelObj->IsActiveSelf();
  SetShown(usePanelObj, true);
  itemShow->Init(item.m_uiID, "", item.m_strName);
  SetText(hasCountText, std::to_string(owned));
  SetText(descText, item.m_strDes);

  // With 25 owned the most is 10, with 4 it is 4, and for a treasure box it is 1 even if more are
  // owned.
  const uint32_t most =
      IsOneOf(item, {TreasureBox, Scroll, SelectAwardGift, Title}) ? 1 : std::min(owned, kMostUsedAtOnce);
  itemSlider->m_slider->SetMin(most > 1 ? 1 : 0);  // so that a single one shows a full slider
  // These may be used several at once, but the player has to ask for it: with 5 owned the panel
  // proposes 1 of 5, where other items propose all 5.
  const uint32_t proposed = IsOneOf(item, {skin, HeadIconAndFrame, Background}) ? 1 : most;
  itemSlider->SetRange(1, most, is_first ? proposed : itemSlider->count());
  SetShown(SliderMask, most == 1);

  auto key = item.m_eItemType == TreasureBox ? ItemRow(item.m_uiKey) : nullptr;
  SetShown(m_goTreasureBoxArea, bool(key));
  if (!key) return;
  SetPicture(m_imgTreasureUseItem, ItemIcon(key->m_strIcon));
  SetText(m_tTreasureBoxUseButtonText,
          LanguageText("ClientLang_52", item.m_uiKeyNum, Player().GetItemCount(item.m_uiKey)));
}

void BagCanvas::OnToggleClick(int index) {
  // A press on the current tab is dropped, as the manager would rebuild the list and move it back
  // to its top.
  if (eItemFilterType(index) != BagMgr::Instance()->curFilterType)
    BagMgr::Instance()->OnToggleClick(eItemFilterType(index));
}

void BagCanvas::OnUseClick() { BagMgr::Instance()->OnUseClick(itemSlider->count()); }
void BagCanvas::Hide() { BagMgr::Instance()->Hide(); }

MEMBERS(BagCanvas, Component, gameCommonUnit, ShowTabs, UpdatePanel, OnToggleClick, OnUseClick, Hide, itemRoot,
        toggleList, giftRedTip, emptyNote, usePanelObj, SliderMask, m_goTreasureBoxArea, itemShow, hasCountText,
        descText, m_tTreasureBoxUseButtonText, itemSlider, m_imgTreasureUseItem, ShowUsePanel)
MEMBERS(RecommendBase, Component)
