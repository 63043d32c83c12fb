/*
 * Lets the player choose gifts for the hero of the open chat and previews the intimacy they would
 * add. Each tab fills the list with owned items; clicking one adds its cell to m_chosen and opens
 * the number popup for it as m_edited. Counts live in the cells themselves, and PreviewValue and
 * the send request read them from there. Choosing is limited to what the next level needs. After
 * sending, SendGiftRes hands the gifts to PhoneChatMgr, as the start of a new chapter or as part
 * of the current chat.
 */
#include "features/phone/chat/phone_gift_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/toggle.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/hero_talk.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

constexpr float kRepeat = 0.3f, kStaysOpen = 1;

const List<uint32_t>& GiftsFor(uint32_t heroId, bool isNormal) {
  if (isNormal) return ItemStaticDataSingleton::Instance()->m_ListIntimacyItem;
  // Static, since the function returns a reference that has to outlive the call.
  static const List<uint32_t> none;
  const auto profile = PhoneProfileStaticDataSingleton::Instance()->GetStaticData(heroId);
  // A leading 0 in the profile's list means that the hero has no gifts of their own.
  return profile && profile->m_ListIntimacyItem.front() != 0 ? profile->m_ListIntimacyItem : none;
}

}  // namespace

void PhoneGiftItem::Init(uint32_t itemId, uint32_t itemCount) {
  const auto row = ItemRow(itemId);
  curItemId = itemId;
  intimacyValue = row->m_uAddIntimacyValue;
  itemShow->Init(itemId, "0", row->m_strName);
  // The owned count must be set before the chosen one, whose label is built from both.
  UpdateHaveCount(itemCount);
  UpdateSlelectCount(0);
  SetSelect(false);
}

void PhoneGiftItem::UpdateHaveCount(uint32_t count) {
  curItemCount = count;
  SetShown(this, count > 0);
}

void PhoneGiftItem::SetSelect(bool isSelect) { SetShown(selectObj, isSelect); }

void PhoneGiftItem::UpdateSlelectCount(uint32_t count) {
  curSelectCount = count;
  // With 10 owned, the label reads "10" while none is chosen and "3/10" once three are.
  itemShow->ChangeCount(count > 0 ? Format("{0}/{1}", count, curItemCount) : std::to_string(curItemCount));
}

void PhoneGiftItem::OnClick() { object()->FindAbove<PhoneGiftPanel>()->SelectGift(*this); }

void PhoneGiftPanel::ShowGiftPopup() {
  curHeroId = PhoneChatMgr::Instance()->curChapterData->m_uHeroId;
  const Intimacy intimacy = IntimacyOf(curHeroId);
  const uint32_t from = intimacy.reached ? intimacy.reached->m_uiExpSet : 0;
  // Both values count from the start of the current level. With levels at 100 and 250 and 130
  // points, the current value is 30 and the maximum 150. At the highest level the maximum is 0,
  // which keeps SelectGift from accepting a gift.
  curIntimacyValue = intimacy.points - from;
  maxIntimacyValue = intimacy.next ? intimacy.next->m_uiExpSet - from : 0;
  m_progress = intimacy.Progress();
  SetText(intimacyLvText, std::to_string(intimacy.Level()));
  intimacySliderNormal->SetFill(m_progress);
  SetShown(highestTip, !intimacy.next);
  toggleList[0]->SetOn(true);
  // Needs curHeroId for the list and m_progress for the preview bar, so both are set above.
  OnGiftToggleClick(true);
  SetShown(this, true);
}

void PhoneGiftPanel::OnGiftToggleClick(bool isNormal) {
  // The cells are about to be refilled with other items, so the old choice, which points to these
  // cells, has to go first.
  OnClearSelectClick();
  List<uint32_t> gifts = GiftsFor(curHeroId, isNormal);
  std::erase_if(gifts, [](uint32_t item) { return Player().GetItemCount(item) == 0; });
  FillCells(giftItemList, gifts.size(),
            [&](PhoneGiftItem& cell, size_t i) { cell.Init(gifts[i], uint32_t(Player().GetItemCount(gifts[i]))); });
  SetShown(emptyTip, gifts.empty());
  SetUsable(sendBtn, false);
}

uint32_t PhoneGiftPanel::PreviewValue() const {
  uint32_t value = curIntimacyValue;
  for (const auto& gift : m_chosen) value += gift->curSelectCount * gift->intimacyValue;
  return value;
}

uint32_t PhoneGiftPanel::HighestCount(const PhoneGiftItem& gift) const {
  // Both branches divide by the unit, so a gift must be worth at least one point.
  const uint32_t value = PreviewValue(), unit = gift.intimacyValue, chosen = gift.curSelectCount;
  // Rounds up, so the last gift may pass the level's end. With 30 of 150 points, a unit of 50 and
  // none chosen, (120 + 49) / 50 gives 3, or fewer if fewer are owned.
  if (value < maxIntimacyValue)
    return std::min(gift.curItemCount, chosen + (maxIntimacyValue - value + unit - 1) / unit);
  // Already full: the pieces of this gift that aren't needed are taken off. With a value of 240 of
  // 150, a unit of 50 and 3 chosen, the surplus is 90 / 50 = 1, which leaves 2.
  const uint32_t surplus = (value - maxIntimacyValue) / unit;
  return surplus > chosen ? 1 : chosen - surplus;
}

void PhoneGiftPanel::SelectGift(PhoneGiftItem& gift) {
  // Finishes the gift edited before. That may drop it from m_chosen if its count is 0, so the
  // search below has to come afterwards.
  OnCloseSetNumPopupClick();
  const bool is_chosen = std::ranges::find(m_chosen, &gift, &Live<PhoneGiftItem>::get) != m_chosen.end();
  // Once the level is full no further gift is accepted, but those already chosen can still be
  // edited.
  if (!is_chosen && PreviewValue() >= maxIntimacyValue) return;
  if (!is_chosen) m_chosen.push_back(&gift);
  gift.SetSelect(true);
  SetUsable(sendBtn, true);
  SetShown(clearBtn, true);
  m_edited = &gift;
  curSelectMaxNum = HighestCount(gift);
  setNumItem->Init(gift.curItemId, "", "");
  // A newly chosen gift starts with one piece; one chosen earlier keeps its count.
  SetNum(std::max(gift.curSelectCount, 1u));
  SetShown(setNumPopup, true);
  setNumBox->SetPosition(gift.object()->Position());
}

void PhoneGiftPanel::SetNum(uint32_t count) {
  m_edited->UpdateSlelectCount(count);
  setNumItem->ChangeCount(Format("{0}/{1}", count, m_edited->curItemCount));
  // The cell is updated first, since PreviewValue reads its count. A preview of 180 of 150 is cut
  // to a full bar.
  intimacySliderAdd->SetFill(maxIntimacyValue ? std::min(float(PreviewValue()) / float(maxIntimacyValue), 1.0f) : 1);
  SetUsable(addBtn, count < curSelectMaxNum);
  SetUsable(subBtn, count > 0);
}

void PhoneGiftPanel::OnAddSelectClick() { StartSetNum(true); }
void PhoneGiftPanel::OnSubSelectClick() { StartSetNum(false); }

void PhoneGiftPanel::StartSetNum(bool isAdd) {
  if (!(isAdd ? addBtn : subBtn)->IsInteractable()) return;
  // Also cancels a delayed closing left from an earlier press, which would shut the popup while
  // the player is still counting.
  CancelInvoke();
  isAddNum = isAdd;
  Invoke(&PhoneGiftPanel::ChangeNum, kRepeat, kRepeat);
  // The first step is made at once; while the button is held, the others follow every 0.3 seconds.
  ChangeNum();
}

void PhoneGiftPanel::StopSetNumInvoke() { CancelInvoke(&PhoneGiftPanel::ChangeNum); }

void PhoneGiftPanel::ChangeNum() {
  const uint32_t count = m_edited ? m_edited->curSelectCount : 0;
  // Stops at the limits, which also keeps the unsigned count from going below 0.
  if (!m_edited || (isAddNum ? count >= curSelectMaxNum : count == 0)) return StopSetNumInvoke();
  const uint32_t changed = isAddNum ? count + 1 : count - 1;
  SetNum(changed);
  // On reaching the maximum or 0, the repeat ends and the popup closes by itself a second later.
  if (changed != (isAddNum ? curSelectMaxNum : 0)) return;
  StopSetNumInvoke();
  Invoke(&PhoneGiftPanel::CloseSetNumPopup, kStaysOpen);
}

void PhoneGiftPanel::OnMaxSelectClick() {
  if (!m_edited) return;
  CancelInvoke();
  SetNum(curSelectMaxNum);
  Invoke(&PhoneGiftPanel::CloseSetNumPopup, kStaysOpen);
}

void PhoneGiftPanel::OnCloseSetNumPopupClick() {
  // A closing still pending would otherwise hit the popup of the next gift.
  CancelInvoke();
  CloseSetNumPopup();
}

void PhoneGiftPanel::CloseSetNumPopup() {
  SetShown(setNumPopup, false);
  const auto gift = std::exchange(m_edited, nullptr);
  // A gift left at 0 is no longer chosen, so it loses its mark and its place in m_chosen.
  if (!gift || gift->curSelectCount > 0) return;
  gift->SetSelect(false);
  std::erase(m_chosen, gift);
  SetShown(clearBtn, !m_chosen.empty());
}

void PhoneGiftPanel::OnClearSelectClick() {
  CancelInvoke();
  for (const auto& gift : m_chosen) {
    gift->SetSelect(false);
    gift->UpdateSlelectCount(0);
  }
  m_chosen.clear();
  m_edited = nullptr;
  // Takes the preview back to the progress without gifts.
  intimacySliderAdd->SetFill(m_progress);
  SetShown(clearBtn, false);
  SetShown(setNumPopup, false);
}

void PhoneGiftPanel::OnSendGiftClick() {
  if (PhoneChatMgr::Instance()->isWaitHeroInput) return ShowHint("errortips10013");
  // Closing the popup first drops an edited gift with count 0, so it isn't sent.
  OnCloseSetNumPopupClick();
  auto gifts = New<Protocol::OperateItem>();
  gifts->opType = Protocol::OperateType::Delete;
  for (const auto& gift : m_chosen) {
    auto item = New<Protocol::DBItemInfo>();
    item->itemId = gift->curItemId;
    item->itemNum = gift->curSelectCount;
    gifts->items.push_back(item);
  }
  PhoneRequests::DonatePhoneGiftReq(curHeroId, gifts);
}

void PhoneGiftPanel::SendGiftRes(RowRef<PhoneChapterStaticData> chapter, const Ref<Protocol::OperateItem>& oItem) {
  SetShown(this, false);
  const auto item = PhoneMsgMgr::Instance()->GetCurSelectedItem();
  // A chapter that isn't a call is opened with the gift bubbles at its top. Otherwise the gifts
  // and the hero's thanks are added to the chat on show.
  if (chapter && !chapter->m_bIsCall) {
    PhoneMsgMgr::Instance()->SetItemChapterData(chapter);
    PhoneChatMgr::Instance()->Show(true, chapter, oItem);
    // Comes after Show, which marks the chapter as read.
    if (item) item->SetNewTip();
    return;
  }
  PhoneChatMgr::Instance()->InitGiftChatItem(oItem);
  PhoneChatMgr::Instance()->InitReplyChat();
}

MEMBERS(PhoneGiftItem, Component, itemShow, selectObj, curItemId, curItemCount, curSelectCount, OnClick, Init,
        UpdateHaveCount, SetSelect, UpdateSlelectCount)
MEMBERS(PhoneGiftPanel, Component, sendBtn, addBtn, subBtn, clearBtn, emptyTip, highestTip, giftItemList, toggleList,
        intimacySliderNormal, intimacySliderAdd, intimacyLvText, setNumPopup, setNumBox, setNumItem, ShowGiftPopup,
        OnGiftToggleClick, OnAddSelectClick, OnSubSelectClick, StopSetNumInvoke, OnMaxSelectClick,
        OnCloseSetNumPopupClick, OnClearSelectClick, OnSendGiftClick, SelectGift, SendGiftRes)
