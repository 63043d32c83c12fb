// The page behind a chat: who the hero or the group is, the nickname that the player gives, and the chats so far.
#pragma once

#include "engine/button.h"
#include "tables/phone_dialogues.h"
#include "ui/owned_screen.h"

class Image;
class TextField;

// A row of the chat history.
class PhoneChatHistoryItem : public Component {
 public:
  void Init(RowRef<PhoneChapterStaticData> data);
  void OnClick();

  Live<Text> nameText;
  Live<Button> storyBtn, FettersBtn;
  RowRef<PhoneChapterStaticData> curData;
  bool isLock = false;
};

class PhoneInfoCanvas : public Component {
 public:
  void OnBackClick();
  void OnChatHistoryClick();
  void OnHistoryBackClick();
  void OnModNameClick();
  void OnModNameConfirmClick();
  void OnResetNameClick();

  Live<Object> heroInfoPanel;
  Live<Text> nickNameText, realNameText, signText, intimacyPointText, heroChatCountText;
  Live<Object> realNameObj, modNameInput, modNameBtn;
  Live<Object> resetNameBtn;  // shown while there is a nickname to take back
  Live<TextField> modNameInputField;
  Live<Image> heroDrawingImage, intimacySlider;

  Live<Object> groupInfoPanel;
  Live<Text> groupNameText, descText, groupChatCountText;
  List<Live<Text>> nameTextList;  // of the members, each with its picture and in its slot
  List<Live<Image>> headIconList;
  List<Live<Object>> headInfoObjList;

  Live<Object> chatHistoryPanel, chatHistoryItem;
  Live<Text> chatCountText;
};

class PhoneInfoMgr : public SingletonSmart<PhoneInfoMgr> {
 public:
  void Show(bool show, bool isHero = true, RowRef<PhoneChapterStaticData> pcs = nullptr);
  void BackToChat();
  void ShowChatHistory(bool show);
  void EditHeroName(bool isEdited);
  void ModHeroNameReq();
  void ResetHeroNameReq();
  void ModHeroNameRes();  // once the new name has been recorded

  void Awake() override;

  OwnedScreen<PhoneInfoCanvas> rootCanvas{"PhoneInfo"};
  RowRef<PhoneChapterStaticData> curChapterData;

 private:
  void ShowHero();
  void ShowGroup();
};
