/*
 * Fills one chat bubble, which is reused from chapter to chapter. A hero's bubble takes two calls:
 * InitHero stores the line or offer and shows the typing sign, then InitHeroContent replaces the
 * sign with text, voice or item. The player's own bubble is complete after InitSelf. Clicks on a
 * voice or an offer go on to PhoneChatMgr.
 */
#include "features/phone/chat/phone_chat_item.h"

#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/phone_records.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

void PhoneChatItem::InitHero(uint32_t heroId, RowRef<PhoneDialogStaticData> pds, RowRef<PhoneChoiceStaticData> pcs) {
  Clear();
  curDialogData = pds;
  curChocieData = pcs;
  SetPicture(headIconImage, PhonePicture(heroId));
  SetShown(inputtingTip, true);
}

void PhoneChatItem::InitHeroContent(bool isNew) {
  SetShown(inputtingTip, false);
  // Without a line the bubble is an offer, so InitHero must have been given one of the two.
  if (!curDialogData) {
    ShowText(curChocieData->m_ListTextList.empty() ? "" : curChocieData->m_ListTextList.front());
    return ShowItem(curChocieData->m_uItemId, curChocieData->m_uItemCount);
  }
  const bool is_voice = !curDialogData->m_strAudioRes.empty();
  SetShown(voiceObj, is_voice);
  SetShown(voiceRedTip, isNew);
  // A voice line shows no text; Clear has already hidden the text field.
  if (!is_voice) ShowText(curDialogData->m_strContent);
}

void PhoneChatItem::InitSelf(const std::string& content) {
  Clear();
  SetPicture(headIconImage, PhonePicture(0));
  ShowText(content);
}

void PhoneChatItem::ShowItem(uint32_t itemId, uint32_t count) {
  SetShown(itemObj, true);
  itemShow->Init(itemId, std::to_string(count), "");
}

void PhoneChatItem::ShowText(const std::string& text) {
  SetText(contentText, text);
  SetShown(contentText, !text.empty());
}

// Wipes what the bubble's last use left behind, so both Init methods call it first.
void PhoneChatItem::Clear() {
  curDialogData = nullptr;
  curChocieData = nullptr;
  for (Object* part : {inputtingTip.get(), itemObj.get(), voiceObj.get()}) SetShown(part, false);
  SetShown(contentText, false);
}

void PhoneChatItem::OnOfferClick() { PhoneChatMgr::Instance()->TakeOffer(*curChocieData); }

void PhoneChatItem::OnPlayVoiceClick() {
  PhoneChatMgr::Instance()->PlayHeroVoice(curDialogData->m_strAudioRes);
  SetShown(voiceRedTip, false);
}

MEMBERS(PhoneChatItem, Component, headIconImage, contentText, inputtingTip, itemObj, voiceObj, voiceRedTip, itemShow,
        curDialogData, curChocieData, OnPlayVoiceClick, OnOfferClick, InitHero, InitHeroContent, InitSelf)
