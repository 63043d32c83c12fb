/*
 * Lists the friends whose gift can be taken and sends requests to take one or several. The list
 * comes from FriendData, while the number still allowed is the limit of the player's VIP level
 * less the gifts counted in the account's statistics. Nothing is stored here, so Init works
 * everything out anew at each call.
 */
#include "features/friends/receive_stamina.h"

#include "account/account_data.h"
#include "dispatch/requests/friend_requests.h"
#include "engine/button.h"
#include "features/friends/friend_data.h"
#include "features/shop/recharge/vip_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "services/data_analysis_helper.h"
#include "tables/game_config.h"
#include "tables/reset_costs.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr size_t kStaminaToldPerGift = 6;  // the hint doesn't read "StaminaGift"

int32_t GiftsTaken() { return Player().GetDBStaticValue(Protocol::TakeFriendStaminaTimes); }
// Stops at zero when more was taken than the limit now grants: limit 5 and 7 taken gives 0, not
// -2.
int32_t GiftAllowance() { return std::max(0, ReceiveStaminaMgr::totalMaxCount() - GiftsTaken()); }

List<FriendData::Friend> GiftGivers() {
  // A copy, so that dropping those without a gift leaves the friends list whole. The order is
  // kept.
  List<FriendData::Friend> givers = Friends().friendInfoList;
  std::erase_if(givers, [](const auto& info) { return !info->canTake; });
  return givers;
}

}  // namespace

void ReceiveStaminaItem::ReceiveClick() { FriendRequests::TakeFriendStaminaReq({player->player().roleId}); }

// Takes from the front of the list: five givers and an allowance of 3 send the first three ids.
// The hint appears at once, without waiting for the answer. Init keeps takeButton unusable when
// there is nothing to take.
void CanvasReceiveStamina::GiveMax() {
  List<uint64_t> ids;
  for (const auto& giver : GiftGivers())
    if (int32_t(ids.size()) < GiftAllowance()) ids.push_back(giver->roleId);
  FriendRequests::TakeFriendStaminaReq(ids);
  ShowHint("friendtext01");
}

void CanvasReceiveStamina::Close() { ReceiveStaminaMgr::Instance()->LoadReceiveStaminaCanvas(false); }

void ReceiveStaminaMgr::Awake() { SetInstance(this, false); }

void ReceiveStaminaMgr::LoadReceiveStaminaCanvas(bool show) {
  if (!show) return rootCanvas.Close();
  rootCanvas.Open(object());
  Init();
}

void ReceiveStaminaMgr::Init() {
  if (!rootCanvas) return;
  const List<FriendData::Friend> givers = GiftGivers();
  FillRows<ReceiveStaminaItem>(*rootCanvas->itemPrefab, givers.size(), [&](ReceiveStaminaItem& row, size_t i) {
    row.player->Show(PlayerBrief(*givers[i]));
    SetText(row.staminaNum, std::to_string(int32_t(ConfigValue("StaminaGift"))));
  });
  SetShown(rootCanvas->emptyTip, givers.empty());
  // Shows what is left, not what was taken: 4 taken of 10 reads "6/10".
  SetText(rootCanvas->countText, Format("{0}/{1}", GiftAllowance(), totalMaxCount()));
  SetUsable(rootCanvas->takeButton, CheckHaveStamina());
}

void ReceiveStaminaMgr::TakeFriendStaminaRes(const List<uint64_t>& roleIds) {
  // Two gifts are told as 12 stamina. The statistic below is the running total of gifts, not the
  // size of this batch.
  ShowHint("shoptips02", kStaminaToldPerGift * roleIds.size());
  DataAnalysisHelper::StaminaFriend(GiftsTaken());
}

bool ReceiveStaminaMgr::CheckHaveStamina() { return !GiftGivers().empty() && GiftAllowance() > 0; }

// Levels above maxVipLv use the row of the highest level. Without a row the limit is 0, which
// leaves no allowance and so makes taking unusable.
int32_t ReceiveStaminaMgr::totalMaxCount() {
  const auto limits = ResetCostSetStaticDataSingleton::Instance()->GetStaticData(
      std::min(uint32_t(Player().RoleInfo->vipLv), VipMgr::maxVipLv));
  return limits ? int32_t(limits->m_uGetSta) : 0;
}

MEMBERS(ReceiveStaminaItem, Component, player, staminaNum, ReceiveClick)
MEMBERS(CanvasReceiveStamina, Component, itemPrefab, emptyTip, countText, takeButton, GiveMax, Close)
MEMBERS(ReceiveStaminaMgr, Component, rootCanvas, LoadReceiveStaminaCanvas, Init, TakeFriendStaminaRes,
        CheckHaveStamina, totalMaxCount)
