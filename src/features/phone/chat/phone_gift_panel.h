// Gives a hero gifts: the player chooses how many of each, and no more than fill the hero's level of intimacy.
#pragma once

#include "engine/button.h"
#include "tables/phone_dialogues.h"

namespace Protocol {
struct OperateItem;
}

class Image;
class Toggle;
class UI_ItemLobbyShowNew;

class PhoneGiftItem : public Component {
 public:
  void Init(uint32_t itemId, uint32_t itemCount);
  void UpdateHaveCount(uint32_t count);  // hides without any
  void SetSelect(bool isSelect);
  void UpdateSlelectCount(uint32_t count);
  void OnClick();

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Object> selectObj;
  uint32_t curItemId = 0;
  uint32_t curItemCount = 0;    // owned
  uint32_t curSelectCount = 0;  // to be given
  uint32_t intimacyValue = 0;   // added by one gift
};

class PhoneGiftPanel : public Component {
 public:
  void ShowGiftPopup();
  void OnGiftToggleClick(bool isNormal);  // else the gifts that this hero likes best
  void SelectGift(PhoneGiftItem& gift);
  // The count of the selected gift changes at once and then again and again until the button is released.
  void OnAddSelectClick();
  void OnSubSelectClick();
  void StopSetNumInvoke();
  void OnMaxSelectClick();
  void OnCloseSetNumPopupClick();
  void OnClearSelectClick();
  void OnSendGiftClick();
  // With the bond chapter or bond call that they opened, or null.
  void SendGiftRes(RowRef<PhoneChapterStaticData> chapter, const Ref<Protocol::OperateItem>& oItem);

  Live<Button> sendBtn, addBtn, subBtn;
  Live<Object> clearBtn, emptyTip, highestTip;
  List<Live<PhoneGiftItem>> giftItemList;  // the template has one
  List<Live<Toggle>> toggleList;
  Live<Image> intimacySliderNormal, intimacySliderAdd;
  Live<Text> intimacyLvText;
  Live<Object> setNumPopup, setNumBox;
  Live<UI_ItemLobbyShowNew> setNumItem;

 private:
  uint32_t PreviewValue() const;  // the intimacy within the level, with the chosen gifts
  uint32_t HighestCount(const PhoneGiftItem& gift) const;
  void StartSetNum(bool isAdd);
  void ChangeNum();
  void SetNum(uint32_t count);
  void CloseSetNumPopup();

  uint32_t curHeroId = 0;
  uint32_t curIntimacyValue = 0,
           maxIntimacyValue = 0;  // within the level; no gift helps at the highest, whose span is 0
  float m_progress = 0;
  Live<PhoneGiftItem> m_edited;
  uint32_t curSelectMaxNum = 0;
  bool isAddNum = false;
  List<Live<PhoneGiftItem>> m_chosen;  // in the order of the choice
};
