// The list at the left of the phone: a row for each hero or group that has written, or for each call.
#pragma once

#include "engine/graphic.h"
#include "features/phone/phone_marks.h"
#include "tables/phone_dialogues.h"
#include "ui/owned_screen.h"

class PhoneMsgItem : public Component {
 public:
  using Chapter = RowRef<PhoneChapterStaticData>;

  void Init(Chapter data);
  void SetChapter(Chapter data);  // another one of the same hero or group
  void UpdateHeroNickName();
  void UpdateHeroIntimacy();
  void SetNewTip();
  void UpdateSpecialGiftTip();
  void UpdateMsgContent();
  void SetMsgContent(const std::string& content);
  void SwitchSelectState(bool isSelect);
  void OnClick();

  Chapter curChapterData;
  Live<Text> nameText, msgText, intimacyPointText;
  Live<Image> itimacyProgressImage, headIconImage;
  Live<Object> selectObj, newTipObj, specialGiftTip, audioIconObj, heroIconObj, groupIconObj, intimacyObj;
  List<Live<Image>> headIconImageList;  // of a group's members
};

class PhoneMsgCanvas : public Component {
 public:
  void Awake() override;

  Live<Object> emptyTip;
  List<Live<PhoneMsgItem>> msgItemList;  // the template has one
};

class PhoneMsgMgr : public SingletonSmart<PhoneMsgMgr> {
 public:
  using Chapter = PhoneMsgItem::Chapter;
  using Chapters = PhoneDialogStaticDataSingleton::Chapters;

  void Show(bool show);
  void OnSelected(PhoneMsgItem& item);
  Live<PhoneMsgItem> GetCurSelectedItem();  // null in the tab of calls
  void UpdateSingleItemNickName(uint32_t heroId);
  void SetItemChapterData(Chapter data);  // chosen from the history of the selected hero or group
  void ShowSingleHeroChatOrCall(Chapter pcs);

  void Awake() override;

  OwnedScreen<PhoneMsgCanvas> rootCanvas{"PhoneMsg", [this] { Redraw(); }};

 private:
  struct Tab {
    Chapters chapters;  // the one that each row stands for
    std::optional<size_t> selected;
  };
  void Redraw();
  void ListHeroes();
  void ListGroups();
  void ListCalls();
  Tab& CurTab();

  Tab m_heroes, m_groups, m_calls;
};
