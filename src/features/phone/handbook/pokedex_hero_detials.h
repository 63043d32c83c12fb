// One owned hero of the handbook: his profile, and his voices.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Image;
class Text;
class Toggle;
struct HandBookHeroInfoStaticData;

class CanvasPokedexHeroDetials : public HandbookScreen {
 public:
  void LoadMainUI(uint32_t uiHeroId, const HandBookHeroInfoStaticData& data);
  // The two tabs.
  void ResetHeroUI();
  void ResetHeroVoices();
  void OnDisable() override;

  Live<Object> objHeroPanel, objVoicePanel;
  List<Live<Toggle>> listTogReset;  // the profile's first
  Live<Image> imgHeroDraw, imgSmall;
  List<Live<Object>> listObjRarity;       // index: rarity - 1
  List<Live<Object>> listObjSmallRarity;  // index: colour - 1
  Live<Text> txtName, txtNick, txtCVName, txtHeroStory;
  Live<Object> transStoryParent, transVoiceParent;  // what the two tabs scroll
  Live<Object> objVoiceItem;
};

class PokedexHeroDetialsEvent : public Component {
 public:
  void OnClickRoleInfo();
  void OnClickVoiceList();
  void OnClickRightBtn();
  void OnClickLeftBtn();
  void OnClickBack();
};

class PokedexHeroDetialsMgr : public HandbookPanelOf<PokedexHeroDetialsMgr, CanvasPokedexHeroDetials, HandbookDetail> {
 public:
  static constexpr const char* kScreen = "PokedexHeroDetials";

  void Show(uint32_t uiHeroId);
  void Exit() override;

  uint32_t heroId = 0;

 protected:
  void Fill() override;
  HandbookPanel& List() const override;
  size_t EntryCount() const override;
};

// A voice line that only tells whether it can be heard.
class PokedexHeroVoiceItem : public Component {
 public:
  void InitItem(std::string_view voice, std::string_view condition, bool isLock);

  Live<Text> txtVoice, txtCondition;
  Live<Object> objIslock, objUnlock;
};
