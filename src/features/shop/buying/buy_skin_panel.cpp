/*
 * Shows a skin with its hero, as a model or a drawing, and offers it for sale when there is a good
 * for it. Both ways in, by good or by skin id, find the skin row first and change nothing when
 * there is none. They then share ShowSkin for the looks and ShowPrice for the button, with
 * m_CurShop as the link to the purchase.
 */
#include "features/shop/buying/buy_skin_panel.h"

#include "account/game_event.h"
#include "engine/toggle.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/hero_presenter.h"
#include "features/shop/buy_button.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "foundation/language_text.h"
#include "tables/hero_drawings.h"
#include "tables/hero_skins.h"
#include "ui/fill.h"

void BuySkinPanel::Awake() {
  // This can run before a skin was chosen; ShowPrice then finds m_CurShop null and just hides the
  // button.
  GameEvent::Instance()->itemListener.Add(this, [this](const List<GameItemUpdate>&) { ShowPrice(); });
}

void BuySkinPanel::ShowPanel(RowRef<ShopStaticData> ssd) {
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataByShopId(ssd->m_uiID);
  if (!skin) return;
  m_CurShop = ssd;
  ShowSkin(*skin);
  SetText(skinNameText, LanguageText(ssd->m_strProductName));
  ShowPrice();
}

void BuySkinPanel::ShowPanel(uint32_t skinID, bool ShowBuyButton) {
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(skinID);
  if (!skin) return;
  ShowSkin(*skin);
  SetText(skinNameText, skin->m_strDisplayName);
  m_CurShop = ShowBuyButton ? ShopStaticDataSingleton::Instance()->GetStaticData(skin->m_uiShopID) : nullptr;
  ShowPrice();
}

void BuySkinPanel::ShowSkin(const SkinData& skin) {
  object()->SetActive(true);
  SetText(heroNameText, HeroName(skin.m_uiHeroID));
  ShowHeroDrawing(drawingImage, nullptr, skin.m_uiHeroID, skin.m_uiSkinIndex, 0, DrawingType::HomePage);
  switchToggle->SetOn(true);
  // Called directly, so that model and drawing match the toggle even if it was on already.
  SwitchHeroShow();
  avatar->Show(skin.m_uiHeroID, skin.m_uiSkinIndex);
}

void BuySkinPanel::ShowPrice() {
  SetShown(buyBtn, bool(m_CurShop));
  if (!m_CurShop) return;
  buyBtn->UpdataData({m_CurShop->m_uiCurrencyItem, m_CurShop->m_uiPrice2}, true);
  // The click reads m_CurShop when it is pressed, not when the button is set up.
  buyBtn->SetClickEvent([this] { ShopMgr::Instance()->Buy({.shopData = m_CurShop}, 1); });
}

void BuySkinPanel::SwitchHeroShow() {
  SetShown(avaterRoot, switchToggle->IsOn());
  SetShown(drawingImage, !switchToggle->IsOn());
}

void BuySkinPanel::OnCloseClick() {
  object()->SetActive(false);
  ShopMgr::Instance()->HideBuyPanel();
}

MEMBERS(BuySkinPanel, Component, skinNameText, heroNameText, drawingImage, avaterRoot, avatar, switchToggle, buyBtn,
        m_CurShop, (ShowPanel, void(uint32_t, bool)), SwitchHeroShow, OnCloseClick)
