// Draws of heroes, skins and eggs.
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "net/protocol/shop.h"
#include "tables/items.h"
#include "ui/hint_mgr.h"

namespace DrawAnswers {
namespace {

using Treasure = Ref<Protocol::TreasureResult>;

// The lobby's managers aren't there while a battle runs.
void Refuse(const Refusal& refusal) {
  // The box comes first and doesn't depend on the result screen, so the player hears of the
  // refusal even when there is no GachaResultMgr to notify.
  refusal.Box<Protocol::LotteryError>();
  if (auto results = GachaResultMgr::Instance()) results->OnDrawRefused();
}

// Both the manager and its canvas are checked, because the manager can exist while rootCanvas is
// unset. Callers apply their gains before this, so a screen that reads the account finds it as it
// stands after the draw.
void Refresh(bool isFree) {
  if (auto summons = ShopSummonMgr::Instance(); summons && summons->rootCanvas) summons->SummonGetAwardRes(isFree);
}

// A null result shows nothing. That loses no award, since the callers have booked the gains by
// then.
void ShowGetLotteryResult(const Treasure& result, bool special) {
  auto results = GachaResultMgr::Instance();
  if (results && result) results->Show(result, ShopSummonMgr::Instance()->curLotteryData, special);
}

// The caller must have made sure that addHeros and the GachaResultMgr exist, as both are used here
// without a check. GetLotterySkinRes does so. Results of other types are passed over.
void ShowSkin(const Protocol::TreasureResult& award) {
  for (const auto& result : award.results) {
    if (result->type != Protocol::Gacha_Skin) continue;
    // For a skin, value1 is the id of an item, not of the skin. The item's row leads to the skin
    // id, and a result without a row is skipped. Every skin is shown with the first hero in
    // addHeros.
    auto item = ItemRow(result->value1);
    if (item && !award.addHeros->heroInfo.empty())
      GachaResultMgr::Instance()->ShowSkinBySkinId(award.addHeros->heroInfo[0], item->m_uiSkinID);
  }
}

// Serves answers that share the fields result, subDiamond and subTickets. LotteryExRes and
// LotterySpRes differ here only in the special flag, which is passed on to the result screen.
template <class Answer>
void ShowDraw(const Answer& answer, bool special) {
  if (Refusal refusal{answer}) return Refuse(refusal);
  // Tickets spent go through Add just as winnings do, while the price in diamonds needs
  // PayDiamond, because Diamond is the call for diamonds won.
  Gains().Add(answer.result).PayDiamond(answer.subDiamond).Add(answer.subTickets).Apply();
  Refresh(false);
  ShowGetLotteryResult(answer.result, special);
}

}  // namespace

void GetLotteryAwardRes(const Protocol::GetLotteryAwardRes& answer) {
  if (Refusal refusal{answer}) return Refuse(refusal);
  // The extra item is booked here but isn't part of what the result screen gets, which is
  // treasureResult alone.
  Gains().Add(answer.subTickets).Add(answer.treasureResult).Add(answer.extraItem).Apply();
  Refresh(answer.isFree);
  ShowGetLotteryResult(answer.treasureResult, false);
}

void GetHeroGachaRarityRes(const Protocol::HeroGachaRarityRes& answer) {
  if (Refusal refusal{answer}) return Refuse(refusal);
  Gains().Add(answer.sub_items).Add(answer.gacha_award).Apply();
  // This answer has no isFree field, so a draw counts as free when it took no items. With
  // sub_items null or its list empty, Refresh gets true; with one item taken, it gets false.
  Refresh(!answer.sub_items || answer.sub_items->items.empty());
  ShowGetLotteryResult(answer.gacha_award, false);
}

void GetLotteryExRes(const Protocol::LotteryExRes& answer) { ShowDraw(answer, false); }
void GetLotterySpRes(const Protocol::LotterySpRes& answer) { ShowDraw(answer, true); }

void GetLotterySkinRes(const Protocol::LotterySkinRes& answer) {
  if (Refusal refusal{answer}) return Refuse(refusal);
  Gains().Add(answer.updateHero).Diamond(answer.addDiamond).Add(answer.skin_award).Add(answer.subItems).Apply();
  Refresh(false);
  if (!answer.skin_award) return;
  // These two checks are what ShowSkin relies on. An award without heroes goes to the ordinary
  // result screen instead, marked as special.
  if (answer.skin_award->addHeros && GachaResultMgr::Instance()) return ShowSkin(*answer.skin_award);
  ShowGetLotteryResult(answer.skin_award, true);
}

// Takes the Ref and not a plain reference, because the machine's canvas is handed the answer
// itself.
void OnGashaponExRes(Ref<Protocol::GashaponExRes> answer) {
  Refusal refusal{*answer};
  if (refusal)
    refusal.Log("error :");
  else
    Gains()
        .Add(answer->subItems)
        .Add(answer->addItems)
        .Diamond(answer->addDiamond)
        .Gold(answer->addGold)
        .Dust(answer->addDust)
        .Apply();
  // Runs after a refusal too, so the canvas has to tell from the answer whether the draw went
  // through. After a success the gains are already booked.
  if (auto machine = EggRotatoMgr::Instance(); machine && machine->rootCanvas) machine->rootCanvas->OnProcess(answer);
}

// An accepted answer changes nothing here; only a refusal has an effect.
void GachaAwardRes(const Protocol::GetSpAwardRes& answer) {
  if (Refusal refusal{answer}) refusal.HintWithCode("error:");
}

// Two message ids are easily mixed up: LOTTERY_SPECIAL_AWARD leads to GetLotteryAwardRes, which
// books a draw, and SPECIAL_GACHA_AWARD to GachaAwardRes, which only reports refusals.
const RouteTable<"DrawAnswers"> kRoutes = {
    ROUTE(PID_GET_LOTTERY_SPECIAL_AWARD_RES, Lobby, EndsWait, GetLotteryAwardRes),
    ROUTE(PID_HERO_GACHA_RARITY_RES, Lobby, EndsWait, GetHeroGachaRarityRes),
    ROUTE(PID_LOTTERYEX_RES, Lobby, EndsWait, GetLotteryExRes),
    ROUTE(PID_LOTTERY_SP_RES, Lobby, EndsWait, GetLotterySpRes),
    ROUTE(PID_LOTTERY_SKIN_RES, Lobby, EndsWait, GetLotterySkinRes),
    ROUTE(PID_GASHAPONEX_RES, Lobby, EndsWait, OnGashaponExRes),
    ROUTE(PID_GET_SPECIAL_GACHA_AWARD_RES, Lobby, EndsWait, GachaAwardRes),
};

}  // namespace DrawAnswers
