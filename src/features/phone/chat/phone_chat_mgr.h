// Plays a chat of the phone as a messenger would: lines arrive one after another, and wait where the player has to
// reply. A chat that was read before stands complete at once.
#pragma once

#include "features/phone/chat/phone_chat_item.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct OperateItem;
}

class Button;
class PhoneFetterPanel;
class PhoneGiftPanel;
class ScrollView;
struct PhoneEntry;

class PhoneChatCanvas : public Component {
 public:
  void OnHeroInfoClick();
  void OnGroupInfoClick();
  void OnInputClick();
  void OnInputItemClick(uint32_t index);
  void OnGiftClick();
  void OnFetterAwardClick();

  Live<Text> titleText;
  Live<ScrollView> chatView;
  List<Live<PhoneChatItem>> heroChatItemList, selfChatItemList;  // the template has one of each
  Live<Object> chatEndLineObj, inputRedTip, inputPopup;
  List<Live<Text>> inputTextList;  // the replies, each in its button
  Live<Button> inputBtn;
  Live<Object> fetterAwardBtn, fetterAwardTip, heroInfoBtn, groupInfoBtn, giftBtnObj;
  Live<PhoneGiftPanel> giftPopup;
  Live<PhoneFetterPanel> fetterAwardPanel;
};

class PhoneChatMgr : public SingletonSmart<PhoneChatMgr> {
 public:
  // Plays the chapter, after the gifts if there are any. Without one, the chat shows again as it was left.
  void Show(bool show, RowRef<PhoneChapterStaticData> pcs = nullptr, const Ref<Protocol::OperateItem>& oItem = nullptr);
  void ShowAnew();  // the open chat, from its records and without its popups
  void Close();
  void ShowTitleName();
  void ShowInfoPanel(bool isHero);

  void ShowInputPopup();
  void SelectInputText(uint32_t index);
  void TakeOffer(const PhoneChoiceStaticData& offer);
  void SelectChoiceRes();  // once the reply has been recorded

  void InitGiftChatItem(const Ref<Protocol::OperateItem>& oItem);
  void InitReplyChat();  // the hero thanks for a gift

  void ShowFetterAwardTip();
  void GetFetterAwardRes();  // once it has been credited
  void FetterAwardRefused();

  void PlayHeroVoice(const std::string& str);
  void StopHeroVoice();

  void Awake() override;
  void OnEnable() override;
  void OnDestroy() override;

  void ResetChatPanel();
  // Plays from `sequenceDataIndex` up to the next choice without a reply; a rebuild (isInit) makes no pauses.
  Routine InitChatItem(bool isInit);
  Routine InitHeroChatItem(PhoneEntry entry, bool isInit);  // a sequence's lines, or an offer
  void InitSelfChatItem(const std::string& strContent);
  void WaitResizeItemContent();

  OwnedScreen<PhoneChatCanvas> rootCanvas{"PhoneChat"};
  bool isWaitHeroInput = false;  // a hero is typing
  std::string lastChatContent;   // of the newest bubble
  RowRef<PhoneChapterStaticData> curChapterData;

 private:
  void Init();
  void ResumeChat(bool isInit);
  void ShowReplyWaits(bool waits);
  bool TakeReply();  // false while the choice has none
  bool IsNewBondChapter() const;
  PhoneChatItem& NextItem(List<Live<PhoneChatItem>>& items, size_t& used);
  void ScrollToNewest();

  RowRef<PhoneChoiceStaticData> curChoiceData;  // on show, and not answered yet
  List<std::string> sequenceIdList;             // what is played: the chapter's own list with all that was inserted
  size_t sequenceDataIndex = 0;
  size_t totalHeroCount = 0, totalSelfCount = 0;  // bubbles in use
  size_t totalChoiceCount = 0;                    // choices with a reply
  bool isFirstRead = false;
  bool m_needsReply = false;  // the playback has stopped at a choice without a reply
  std::string curVoiceKey;
  RoutineHandle m_playback;
};
