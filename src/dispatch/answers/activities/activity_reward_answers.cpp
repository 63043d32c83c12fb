// Awards of the activities: stamina gifts, online time, levels, the growth fund, the jigsaw.
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/activities/hints/timed_hints.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/activities/rewards/get_stamina_panel.h"
#include "features/activities/rewards/lvl_awards_panel.h"
#include "features/activities/rewards/scroll_jigsaw_panel.h"
#include "features/activities/rewards/start_server_welfare_panel.h"
#include "features/activities/rewards/time_bonus_panel.h"
#include "net/protocol/activity.h"
#include "net/protocol/recharge.h"
#include "ui/items/item_receive_mgr.h"

namespace ActivityRewardAnswers {
namespace {

// Books the awards of activities and then updates their panels. Handlers share one path: a refusal
// returns at once, otherwise the contents of the answer are gathered in Gains and applied, shown
// as received where that is wanted, and passed on to a panel if it is open. The jigsaw handlers
// meet in KeepJigsaw, which ignores an absent state, informs the hint manager even when the panel
// is closed, and lets the caller choose the panel method through a member pointer.
void KeepJigsaw(const Ref<Protocol::JigsawInfo>& info, void (ScrollJigsawPanel::*show)(Ref<Protocol::JigsawInfo>)) {
  if (!info) return;
  ScrollJigsawHintMgr::Instance()->CheckJigsawInfo(info);
  if (auto panel = ScrollJigsawPanel::Instance()) (*panel.*show)(info);
}

}  // namespace

// The stamina itself comes in its notification.
void GetStaminaRes(const Protocol::StaminaAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::StaminaAwardError>();
  // Only the price in diamonds is booked here; the added stamina is passed on merely for display.
  Gains().PayDiamond(answer.costDiamond).Apply();
  if (auto panel = GetStaminaPanel::Instance()) panel->GetStaminaRes(answer.id, answer.addStamina);
}

void GetOnlineAwardRes(const Protocol::OnlineAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::OnlineAwardError>();
  // The applied bundle is kept in a variable because the panel further down displays the same
  // gains.
  const Gains gains = Gains().Currency(answer.awardType, answer.awardValue).Add(answer.awardItems).Apply();
  // The hint is reset even when the bonus panel is closed.
  if (auto centre = ActivityMgr::Instance()) centre->ResetTimeAwardHint();
  // The panel object may be there without its canvas, so both are tested before it is asked to
  // show anything.
  if (auto panel = TimeBonusPanel::Instance(); panel && panel->rootCanvas) panel->GetBonusRes(gains);
}

void LevelFundAwardRes(const Protocol::LevelFundAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("ScriptText016");
  // Apply runs while the argument is evaluated, so the account already holds the award when the
  // window opens.
  ShowReceived(Gains().Add(answer.currencys).Add(answer.items).Apply());
  if (auto panel = LvlAwardsPanel::Instance()) panel->AwardGetRes();
}

void GrowFundAwardRes(const Protocol::GrowFundAwardRes& answer) {
  // Unlike the level fund, a refusal here is only logged and the player sees no hint.
  if (Refusal refusal{answer}) return refusal.Log("error:");
  ShowReceived(Gains().Add(answer.currencys).Add(answer.items).Apply());
  if (auto panel = StartServerWelfarePanel::Instance()) panel->OnGrowFundRes();
}

void JigsawInfo1Res(const Protocol::JigsawInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("jigsaw_info_res Error ");
  KeepJigsaw(answer.info, &ScrollJigsawPanel::Redraw);
}

void JigswaTaskAwardRes(const Protocol::JigsawTaskAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("JigsawTaskAwardError0{0}");
  ShowReceived(Gains().Add(answer.awardItems).Apply());
  // The answer also brings the new jigsaw state, so no further request is needed to redraw.
  KeepJigsaw(answer.jigsawInfo, &ScrollJigsawPanel::Redraw);
}

void JigswaAwardRes(const Protocol::JigsawAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("JigsawAwardError0{0}");
  // Award items and cards are applied without ShowReceived; the panel is told through
  // JiaswaAwardRes instead of Redraw.
  Gains().Add(answer.awardItems).Add(answer.cardItems).Apply();
  KeepJigsaw(answer.jigsawInfo, &ScrollJigsawPanel::JiaswaAwardRes);
}

void GetWebAward(const Protocol::GetWebAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("getwebaward_res_errorcode");
  // Applied on its own so that the icon stays out of the bundle that the window below lists.
  Gains().Icon(uint32_t(answer.unlock_icon)).Apply();
  ShowReceived(
      Gains().Diamond(answer.add_diamond).Dust(answer.add_dust).Gold(answer.add_gold).Add(answer.add_items).Apply());
}

// The four commission answers are ignored but still end the wait; their rows must stay for that.
const RouteTable<"ActivityRewardAnswers"> kRoutes = {
    ROUTE(PID_STAMINA_AWARD_RES, Lobby, EndsWait, GetStaminaRes),
    ROUTE(PID_ONLINE_AWARD_RES, Lobby, EndsWait, GetOnlineAwardRes),
    ROUTE(PID_LEVEL_FUND_AWARD_RES, Lobby, EndsWait, LevelFundAwardRes),
    ROUTE(PID_GROW_FUND_AWARD_RES, Lobby, EndsWait, GrowFundAwardRes),
    ROUTE(PID_JIGSAW_INFO_RES, Lobby, EndsWait, JigsawInfo1Res),
    ROUTE(PID_JIGSAW_TASK_AWARD_RES, Lobby, EndsWait, JigswaTaskAwardRes),
    ROUTE(PID_JIGSAW_AWARD_RES, Lobby, EndsWait, JigswaAwardRes),
    ROUTE(PID_GET_WEB_AWARD_RES, Lobby, EndsWait, GetWebAward),
    ROUTE(PID_COMMISSION_AWARD_RES, Lobby, EndsWait, Ignore),
    ROUTE(PID_COMMISSION_CANCEL_RES, Lobby, EndsWait, Ignore),
    ROUTE(PID_COMMISSION_GET_INFO_RES, Lobby, EndsWait, Ignore),
    ROUTE(PID_COMMISSION_START_RES, Lobby, EndsWait, Ignore),
};

}  // namespace ActivityRewardAnswers
