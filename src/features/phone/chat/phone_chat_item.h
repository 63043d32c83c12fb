// A bubble of the phone's chat: a line of a hero's or of the player's, a voice to listen to, or an item to take.
#pragma once

#include "engine/graphic.h"
#include "tables/phone_dialogues.h"

class UI_ItemLobbyShowNew;

class PhoneChatItem : public Component {
 public:
  // The hero's line, else the offer. It shows with InitHeroContent; until then the hero is typing.
  void InitHero(uint32_t heroId, RowRef<PhoneDialogStaticData> pds, RowRef<PhoneChoiceStaticData> pcs);
  void InitHeroContent(bool isNew);
  void InitSelf(const std::string& content);
  void ShowItem(uint32_t itemId, uint32_t count);

  void OnPlayVoiceClick();
  void OnOfferClick();

  Live<Image> headIconImage;
  Live<Text> contentText;
  Live<Object> inputtingTip, itemObj, voiceObj, voiceRedTip;
  Live<UI_ItemLobbyShowNew> itemShow;
  RowRef<PhoneDialogStaticData> curDialogData;
  RowRef<PhoneChoiceStaticData> curChocieData;

 private:
  void ShowText(const std::string& text);
  void Clear();
};
