// Shows a skin as a model that can be turned, or as a drawing, and sells it. The template is
// _Prefabs/UI/Shop/BuySkinPanel.xml.
#pragma once

#include "engine/component.h"
#include "tables/shop.h"

class BuyButton;
class HeroPresenter;
class Image;
class Text;
class Toggle;
struct SkinData;

class BuySkinPanel : public Component {
 public:
  void ShowPanel(RowRef<ShopStaticData> ssd);  // to buy it
  void ShowPanel(uint32_t skinID, bool ShowBuyButton);
  void SwitchHeroShow();
  void OnCloseClick();
  void Awake() override;

  Live<Text> skinNameText, heroNameText;
  Live<Image> drawingImage;
  Live<Object> avaterRoot;
  Live<HeroPresenter> avatar;
  Live<Toggle> switchToggle;  // on for the model
  Live<BuyButton> buyBtn;
  RowRef<ShopStaticData> m_CurShop;

 private:
  void ShowSkin(const SkinData& skin);
  void ShowPrice();
};
