// Plays a call: the hero's picture fills the window, and each line is typed below it as it is spoken.
#pragma once

#include "engine/graphic.h"
#include "tables/phone_dialogues.h"
#include "ui/owned_screen.h"

class RollingText;

class PhoneCallCanvas : public Component {
 public:
  void OnCloseCallClick();
  void OnNextDialogClick();
  void OnSelectInputClick(uint32_t index);

  Live<Text> nameText, contentText;
  Live<Image> headIconImage, heroDrawingImage;
  Live<RollingText> contntRollingControl;
  Live<Object> headIconObj, callPanel, inputPopup;
  List<Live<Text>> inputTextList;  // the replies, each in its button
};

class PhoneCallMgr : public SingletonSmart<PhoneCallMgr> {
 public:
  using Chapter = RowRef<PhoneChapterStaticData>;

  void Show(bool show);
  void Close();
  void ShowCallPanel(Chapter pcs, bool isEventPhone);
  void ShowNextDialog();  // completes the line that is being typed, else goes on
  void SelectInputText(uint32_t index);
  // Tells the server, whose awards don't depend on them, that all choices were answered with the first reply.
  void CloseCallPanel();
  void StopCallVoice();

  void Awake() override;
  void OnDestroy() override;

  OwnedScreen<PhoneCallCanvas> rootCanvas{"PhoneCall"};

 private:
  void HangUp();
  void ShowChoice(const PhoneChoiceStaticData& choice);
  void ShowLine(const PhoneDialogStaticData& line);

  Chapter curChapterData;  // null without a call
  bool isEventPhone = false;
  List<std::string> sequenceIdList;
  size_t curSequenceIndex = 0;  // of the next entry
  RowRef<PhoneSequenceStaticData> curSequenceData;
  size_t curDialogIndex = 0;                    // of the next line in it
  RowRef<PhoneChoiceStaticData> curChoiceData;  // on offer
  std::string curVoiceKey;
};
