/*
 * Fills one cell with a skin's picture, name, marks and buttons. The Init methods put the hero,
 * the skin and its state into the fields, then ShowSkin draws from those fields and hides both
 * buttons. SetBtnShow therefore has to follow an Init. A click reads the same fields and only
 * sends requests; the marks change when the cell is filled again.
 */
#include "features/heroes/skins/hero_skin_icon.h"

#include "account/account_data.h"
#include "dispatch/requests/hero_requests.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/hero_drawings.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "tables/shop.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/widgets/gray_control.h"

namespace {

// Index 0, an unknown skin and a skin without a shop row are not on sale, nor is one whose times
// can't be read. The start belongs to the period and the end doesn't: from 10:00 to 12:00 the skin
// sells at 10:00, but no longer at 12:00.
bool IsSkinOnSale(uint32_t heroId, uint32_t skinIndex) {
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinInfo(heroId, skinIndex);
  auto goods = skin && skinIndex != 0 ? ShopStaticDataSingleton::Instance()->GetStaticData(skin->m_uiShopID) : nullptr;
  if (!goods) return false;
  const auto start = DateTime::Read(goods->m_strStartTime), end = DateTime::Read(goods->m_strEndTime);
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  return start && end && *start <= now && now < *end;
}

}  // namespace

void UI_HeroSkinIcon::Init(const Protocol::DBHeroInfo& hero, bool unlocked, uint32_t skin) {
  heroId = hero.heroId;
  skinIndex = skin;
  isUnlocked = unlocked;
  bIsUse = skin == hero.currentSkin;
  bCanBuy = !unlocked && IsSkinOnSale(heroId, skin);
  ShowSkin();
}

void UI_HeroSkinIcon::InitGetSkin(Ref<Protocol::DBHeroInfo> hero, uint32_t itemId) {
  if (auto item = ItemRow(itemId)) InitGetSkinBySkinId(std::move(hero), item->m_uiSkinID);
}

void UI_HeroSkinIcon::InitGetSkinBySkinId(Ref<Protocol::DBHeroInfo> hero, uint32_t skinId) {
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(skinId);
  // An unknown id leaves the cell untouched, except for 0, which stands for the classic skin.
  if (!skin && skinId != 0) return;
  heroId = hero ? uint32_t(hero->heroId) : skin ? skin->m_uiHeroID : 0;
  skinIndex = skin ? skin->m_uiSkinIndex : 0;
  isUnlocked = true;
  bIsUse = bCanBuy = false;
  object()->SetActive(true);
  ShowSkin();
}

void UI_HeroSkinIcon::ShowSkin() {
  SetPicture(heroIcon, HeroIconMgr::GetSprite_Small_Skin(heroId, skinIndex));
  if (skinIndex == 0)
    SetText(skinName, LanguageText("ClassicSkin"));
  else if (auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinInfo(heroId, skinIndex))
    SetText(skinName, skin->m_strDisplayName);
  SetShown(equipedObject, bIsUse);
  SetShown(usingImage, bIsUse);
  SetShown(lossImage, !isUnlocked);
  if (grayControl) grayControl->SetGray(!isUnlocked);
  SetBtnShow(false);
}

// At most one button appears: bCanBuy is set only for a locked skin, while the other button needs
// an unlocked one. The worn skin shows neither.
void UI_HeroSkinIcon::SetBtnShow(bool bShow) {
  SetShown(notEquipedObject, bShow && isUnlocked && !bIsUse);
  SetShown(goShopBtnObj, bShow && bCanBuy);
}

void UI_HeroSkinIcon::OnEquipClick() {
  if (!isUnlocked) return ShowHint("NoSuchSkin");
  HeroRequests::ChangeSkinReq(heroId, skinIndex);
  const auto& lobby = Player().sundryInfo;
  auto shown =
      lobby ? HeroDrawingStaticDataSingleton::Instance()->GetStaticDataByDrawingSetID(lobby->drawingId) : nullptr;
  // The lobby's drawing follows the new skin only if it already shows this hero; another hero's
  // drawing stays.
  if (shown && shown->m_uiHeroID == heroId) HeroRequests::ChangeDrawingReq(heroId, skinIndex, 0, true);
}

void UI_HeroSkinIcon::GotoShop() { ShopMgr::Instance()->ShowTab(eShopToggleType::Skin); }

MEMBERS(UI_HeroSkinIcon, Component, heroIcon, skinName, equipedObject, usingImage, notEquipedObject, goShopBtnObj,
        lossImage, grayControl, heroId, skinIndex, isUnlocked, bIsUse, bCanBuy, Init, InitGetSkin, InitGetSkinBySkinId,
        SetBtnShow, OnEquipClick, GotoShop)
