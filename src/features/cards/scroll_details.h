// The details of a scroll card, where one copy is crafted or disenchanted, and the panel that disenchants all extra
// copies.
#pragma once

#include "engine/button.h"
#include "engine/slider.h"
#include "ui/owned_screen.h"

class ScrollCardBase;
class ScrollCardTips;
class Text;
class UI_ItemLobbyShowNew;
struct ScrollStaticData;

class UI_ScrollDetailsCanvas : public Component {
 public:
  void ShowCraftPage(const ScrollStaticData& card, uint32_t owned);
  void OnDisenchantScrollClick();
  void SynthesisClick();
  void JumpToShop();
  void Hide();

  Live<ScrollCardBase> scrollCard;
  Live<ScrollCardTips> scrollTips;
  Live<Object> m_DetailedObj;                       // all but the card
  Live<Object> disenChantPanel, noDisenChantPanel;  // the second has the notes of a card that only the shop sells
  Live<Text> ownedDustText, txtCannotDisen, txtCannotCompose;
  Live<Button> disenChantBtn, composeBtn;
  Live<Object> enoughTip;                    // why no more copies can be crafted
  List<Live<UI_ItemLobbyShowNew>> itemList;  // the cost
  Live<UI_ItemLobbyShowNew> itemDust;        // what a copy gives
  Live<Object> m_DisenchantCompoundDis, m_DisenchantCantCompoundDis;

 private:
  bool ShowCost(const ScrollStaticData& card);  // whether the player can pay it
};

class UI_ScrollDetailsMgr : public SingletonSmart<UI_ScrollDetailsMgr> {
 public:
  // `scrollCount` is the copies owned; `bShowSimpleDes` shows the card alone.
  void Show(uint32_t scrollID, uint32_t scrollCount, bool canDisenchant, bool bShowSimpleDes);
  void Look(uint32_t scrollID);  // the card and its tips
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<UI_ScrollDetailsCanvas> rootCanvas{"ScrollDetails", [this] { Refresh(); }};
  bool isCompoundByBtn = false;  // until the popup closes, a crafted copy goes into the open deck
  uint32_t curScrollID = 0;

 private:
  void Refresh();
};

class UI_ScrollDisenchantAllPanel : public Component {
 public:
  void Init();
  void OnOKClick();
  void OnCloseClick();

  Live<Text> dustCount, ownCount;
  Live<Text> nValue, rValue, srValue, ssrValue;  // the dust by rarity
  Live<Button> dischantBtn;
  List<Live<Slider>> listSlider;  // each rarity's share of the extra copies
};
