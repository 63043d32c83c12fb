// The screen of GachaResultMgr. All displays share it, and differ in the parts that they show.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"

namespace Protocol {
struct TreasureResult;
}

class ScrollCardBase;
class UI_HeadIconAward;
class UI_HeroSkinIcon;
class UI_ItemLobbyShowNew;

class GachaHeroCanvas : public Component {
 public:
  enum class Display { Items, Head, Skin, Scroll };
  enum class Buttons { AgainAndOk, Ok, Special, Background };

  // Shows the panel with those parts, and hides all others.
  void Arrange(Display display, Buttons buttons);
  // The cells take their places, but stay blank until their rootObj is shown.
  void PrepareCells(const Protocol::TreasureResult& result, bool is_draw);
  void SetButtonsUsable(bool usable);

  void OnBuyTenClick();  // draw again
  void OnOkClick();
  void OnClickBg();
  void Hide();

  Live<Object> rootObject, blackMaskObject;
  List<Live<UI_ItemLobbyShowNew>> gachaItemList;
  Live<Object> topLeftCountObject;  // draws until the guarantee
  Live<Text> topLeftCountText, getHeroText, diamondCost;
  Live<Image> iconImage;
  Live<Object> titleEffectObject;
  Live<Button> gachaAgainBtn, gachaOKBtn, gnormlOKBtn;
  Live<Object> normalBtn, specialBtn, backgroundBtn;
  Live<Object> objItems, objScroll;
  Live<UI_HeroSkinIcon> skinInfo;
  Live<UI_HeadIconAward> headOrBackGroundInfo;
  List<Live<Object>> objEffects;
  bool waitReceive = false;  // from "draw again" until its answer
};

// Places a copy of one of the open result screen's effects below itself.
class HeroGachaEffectLoad : public Component {
 public:
  void Start() override;

  int32_t type = 0;
};
