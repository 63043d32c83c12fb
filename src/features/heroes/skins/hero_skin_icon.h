// One skin of a hero, with its name, marks and buttons. Templates write it as <skinIcon>, which also presents a skin
// that has just been gained.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct DBHeroInfo;
}

class GrayControl;
class Image;
class Text;

class UI_HeroSkinIcon : public Component {
 public:
  void Init(const Protocol::DBHeroInfo& hero, bool unlocked, uint32_t skin);  // by the skin's index; hides the buttons
  void InitGetSkin(Ref<Protocol::DBHeroInfo> hero, uint32_t itemId);          // no marks or buttons, as below
  void InitGetSkinBySkinId(Ref<Protocol::DBHeroInfo> hero, uint32_t skinId);
  void SetBtnShow(bool bShow);  // shows the buttons that apply to the skin
  void OnEquipClick();
  void GotoShop();

  Live<Image> heroIcon;
  Live<Text> skinName;
  Live<Object> equipedObject, usingImage;  // while it is worn
  Live<Object> notEquipedObject;           // the button to wear it
  Live<Object> goShopBtnObj, lossImage;
  Live<GrayControl> grayControl;
  uint32_t heroId = 0, skinIndex = 0;
  bool isUnlocked = false, bIsUse = false;
  bool bCanBuy = false;  // the skin is locked, and the shop sells it now

 private:
  void ShowSkin();
};
