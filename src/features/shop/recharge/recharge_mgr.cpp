/*
 * Passes the store's receipts to the game server and runs the screen for the first-recharge award.
 * Whether the award is due or claimed is read from the player's statistics at each question, so no
 * state is kept for it here. Init fills the picture and the rewards when the screen opens, and
 * Swith alone decides which button shows.
 */
#include "features/shop/recharge/recharge_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/sprite.h"
#include "features/shop/recharge/first_charge_mgr.h"
#include "features/shop/shop_mgr.h"
#include "net/protocol/statistics.h"
#include "services/third_mgr.h"
#include "tables/items.h"
#include "tables/paid_offers.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

bool RechargeMgr::IsRecharged() { return Player().GetDBStaticValue(Protocol::TotalRecharge) != 0; }
bool RechargeMgr::IsGotAward() { return Player().GetDBStaticValue(Protocol::FirstChargeAward) == 1; }

void RechargeMgr::Awake() {
  SetInstance(this, false);
  // The game server credits what the store tells of.
  ServiceOf(Outside::Payment).m_purchased.Add(this, [](std::string signature, std::string record, int32_t store) {
    // The signature has to pass BeginOrder first; when that returns false, no receipt request goes
    // out for this purchase.
    if (ThirdMgr::Instance()->BeginOrder(signature))
      RechargeRequests::AppleReceiptReq(signature, record, store, Player().RoleInfo->roleId);
  });
}
void RechargeMgr::DestroyCanvas() { _canvas.Close(); }

void RechargeMgr::Show() {
  if (auto screen = _canvas.Open(object())) screen->Init();
}

void RechargeCanvas::Init() {
  auto award = FirstBuyHeroInfoStaticDataSingleton::Instance()->GetStaticData();
  SetPicture(ui_Image, SpriteMgr::Instance()->LoadSpriteBundleOrLocal("UI/FirstCharge/" + award->Picture + ".jpg"));
  Gains rewards;
  // An award without an item set is still shown, with its picture and an empty reward list.
  if (auto set = ItemSetRow(award->ItemSetID)) {
    for (const ItemData& item : set->m_lItemDataList) rewards.Preview(item.item_id, item.item_count);
    rewards.Preview(kGoldItem, set->m_uiGold).Preview(kDustItem, set->m_uiDust);
    rewards.Preview(kDiamondItem, set->m_uiDiamond);
  }
  ShowRewards(datas, rewards.Rewards());
  Swith();
}

// A total of 0 shows goRecg_obj, a total above 0 with an unclaimed award shows getRecg_obj, and
// once the award is claimed neither shows.
void RechargeCanvas::Swith() {
  SetShown(goRecg_obj, !RechargeMgr::IsRecharged());
  SetShown(getRecg_obj, RechargeMgr::IsRecharged() && !RechargeMgr::IsGotAward());
}

void RechargeCanvas::OnRechargeClick() { ShopMgr::Instance()->ShowRechargePanel(RechargePage::ReplaceCoin); }
void RechargeCanvas::OnGetClick() {
  FirstChargeMgr::Instance()->ShowPanel();
  FirstChargeMgr::Instance()->ShowGetHeroPanel();  // a hero of the player's choice is part of the award
  DestroyCanvas();
}
void RechargeCanvas::DestroyCanvas() { RechargeMgr::Instance()->DestroyCanvas(); }

MEMBERS(RechargeCanvas, Component, goRecg_obj, getRecg_obj, ui_Image, datas, Init, Swith, OnRechargeClick, OnGetClick,
        DestroyCanvas)
MEMBERS(RechargeMgr, Component, _canvas, IsRecharged, IsGotAward, Show, DestroyCanvas)
