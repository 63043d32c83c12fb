/*
 * Opens and closes the popups about heroes, teams and gifts. A Load method opens the popup of its
 * own member below this panel's object and hands it the data; the matching Destroy method closes
 * it. They differ in what happens to a popup that is already open: some raise it and leave it
 * alone, some close it first, and others go straight to Open. Where a method takes `show`, false
 * closes the popup.
 */
#include "features/heroes/look/hero_panel.h"

#include "account/account_data.h"
#include "engine/canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/detail/story_tab.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_simple_panel.h"
#include "features/heroes/look/look_popups.h"
#include "features/heroes/look/look_team.h"
#include "features/heroes/look/team_info.h"
#include "features/pve/sweep/skip_level_panel.h"
#include "features/shop/buying/buy_gift_panel.h"
#include "net/protocol/deck.h"
#include "tables/heroes.h"
#include "tables/items.h"

// An owned hero opens the full panel, together with all the player's heroes; any other hero gets
// the simple one, filled from his table row.
void OpenHero(uint32_t heroId) {
  if (auto owned = OwnedHero(heroId))
    UI_DetailPanel::Instance()->Show(owned, Player().Heros);
  else
    HeroSimplePanel::Instance()->LoadCanvas(HeroRow(heroId), true);
}

void HeroPanel::Awake() { SetInstance(this, false); }

void HeroPanel::LoadLookHeroCanvas(uint32_t Id, uint32_t rankLv, uint32_t starLv, uint32_t skinId) {
  // If Raise finds the popup open, it stays with the hero it was given and the new arguments are
  // dropped. The row is checked before Open, so an unknown id doesn't leave an empty popup behind.
  if (mLookHeroCanvas.Raise() || !HeroRow(Id)) return;
  if (auto popup = mLookHeroCanvas.Open(object())) popup->Init(Id, rankLv, starLv, skinId);
}

void HeroPanel::LoadLookScrollCanvas(uint32_t Id, bool show) {
  if (!show) return DestroyLookScrollCanvas();
  // As with a hero, a popup that can be raised isn't given the new id.
  if (mLookScrollCanvas.Raise()) return;
  if (auto popup = mLookScrollCanvas.Open(object())) popup->Init(Id);
}

void HeroPanel::LoadLookTeamCanvas(uint64_t roleId, List<uint32_t> heroIdList, List<uint32_t> scrollIdList, bool show) {
  if (!show) return DestroyLookTeamCanvas();
  // Doesn't try Raise first, so each successful call passes on the new team. The lists are moved
  // and are empty or unspecified afterwards.
  if (auto popup = mLookTeamCanvas.Open(object())) popup->Show(roleId, std::move(heroIdList), std::move(scrollIdList));
}

void HeroPanel::LoadArenaPackageCanvas(Ref<Protocol::ArenaHeroSet> set, bool show) {
  // Runs whatever the arguments are: a null set or a false `show` just closes the popup, and a new
  // set starts with a fresh one.
  DestroyArenaPackageCanvas();
  if (show && set && mArenaPackageCanvas.Open(object())) mArenaPackageCanvas->Init(*set);
}

void HeroPanel::LoadSkipLevelCanvas(uint32_t Id, bool show) {
  if (!show) return DestroySkipLevelCanvas();
  auto hero = HeroRow(Id);
  // SkipLevelPanel is asked for its instance after Open has succeeded, so keep the order of this
  // condition. What it receives is the item row of the hero's fragments, not the hero.
  if (hero && mSkipLevelCanvas.Open(object())) SkipLevelPanel::Instance()->UpdateData(ItemRow(hero->m_uiFragmentID));
}

void HeroPanel::LoadTeamHeroCanvas(std::string name, uint32_t lv, uint32_t score, uint32_t rank, uint32_t headIconId,
                                   uint32_t headFrameId, List<uint32_t> heroIdList,
                                   List<Ref<Protocol::DBScrollInfo>> scrollInfoList) {
  if (auto popup = mTeamHeroCanvas.Open(object()))
    popup->Init(name, lv, score, rank, headIconId, headFrameId, heroIdList, scrollInfoList);
}

void HeroPanel::LoadHeroDetailCanvas(bool show) {
  if (!show) return DestroyHeroDetailCanvas();
  // Tests the manager rather than this panel's own member, so nothing is opened while a
  // HeroDetailMgr exists, whoever made it.
  if (HeroDetailMgr::IsNull()) mHeroDetailCanvas.Open(object());
}

void HeroPanel::LoadSelectHeroCanvas(bool show) {
  // Closing first means that a repeated call starts the selection afresh.
  DestroySelectHeroCanvas();
  if (show) mSelectHeroCanvas.Open(object());
}

void HeroPanel::LoadBuyShopGiftPanel(RowRef<ShopStaticData> ssd, bool isSingle) {
  // Gifts from the shop and those for recharging share one popup, so DestroyBuyGiftPanel closes
  // either. A null row opens nothing.
  if (ssd && mGiftConfirmPanel.Open(object())) mGiftConfirmPanel->ShowShopPanel(ssd, isSingle);
}

void HeroPanel::LoadBuyRechargeGiftPanel(RowRef<RechargeGiftbagInfoStaticData> rgs, bool isDaily) {
  if (rgs && mGiftConfirmPanel.Open(object())) mGiftConfirmPanel->ShowRechargePanel(rgs, isDaily);
}

// To be called while the team popup is open, since it is used here without a check.
void HeroPanel::RedrawTeam() { mLookTeamCanvas->Refill(); }

void HeroPanel::DestroyLookHeroCanvas() { mLookHeroCanvas.Close(); }
void HeroPanel::DestroyLookScrollCanvas() { mLookScrollCanvas.Close(); }
void HeroPanel::DestroyLookTeamCanvas() { mLookTeamCanvas.Close(); }
void HeroPanel::DestroyArenaPackageCanvas() { mArenaPackageCanvas.Close(); }
void HeroPanel::DestroySkipLevelCanvas() { mSkipLevelCanvas.Close(); }
void HeroPanel::DestroyTeamHeroCanvas() { mTeamHeroCanvas.Close(); }
void HeroPanel::DestroyHeroDetailCanvas() { mHeroDetailCanvas.Close(); }
void HeroPanel::DestroySelectHeroCanvas() { mSelectHeroCanvas.Close(); }
void HeroPanel::DestroyBuyGiftPanel() { mGiftConfirmPanel.Close(); }

MEMBERS(HeroPanel, Component, mLookHeroCanvas, mLookScrollCanvas, mLookTeamCanvas, mArenaPackageCanvas,
        mSkipLevelCanvas, mTeamHeroCanvas, mHeroDetailCanvas, mSelectHeroCanvas, mGiftConfirmPanel, LoadLookHeroCanvas,
        LoadLookScrollCanvas, LoadLookTeamCanvas, LoadArenaPackageCanvas, LoadSkipLevelCanvas, LoadTeamHeroCanvas,
        LoadHeroDetailCanvas, LoadSelectHeroCanvas, DestroyLookHeroCanvas, DestroyLookScrollCanvas,
        DestroyLookTeamCanvas, DestroyArenaPackageCanvas, DestroySkipLevelCanvas, DestroyTeamHeroCanvas,
        DestroyHeroDetailCanvas, DestroySelectHeroCanvas, LoadBuyShopGiftPanel, LoadBuyRechargeGiftPanel,
        DestroyBuyGiftPanel)
