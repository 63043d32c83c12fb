/*
 * Runs the revive countdown and the short notice of the round count. The countdown panel allows
 * one open request at a time: Send sets m_awaitsAnswer, and the "Refused" event clears it. Both
 * buttons and the end of the countdown go through Send. The round notice fills its text on "Init"
 * and closes itself.
 */
#include "battle/endless/infinite_count_panels.h"

#include "account/account_data.h"
#include "battle/screen/menus/level_panels.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/routine_value.h"
#include "foundation/language_text.h"
#include "tables/daily_modes.h"
#include "tables/game_config.h"
#include "tables/levels.h"
#include "ui/fill.h"

namespace {

constexpr int32_t kReviveSeconds = 20;
// These values go into the request as its method.
enum ReviveMethod : uint32_t { kByCoin = 1, kByDiamonds, kGiveUp };

}  // namespace

void Infinite_CountDownMgr::Awake() {
  RegisterEvent("CountDown", [this] {
    // Stopping the old routine keeps two countdowns from writing to the same text and both giving
    // up.
    m_countDown.Stop();
    m_countDown = StartRoutine(ReviveCountDown(kReviveSeconds));
  });
  RegisterEvent("Refused", [this] { m_awaitsAnswer = false; });
}

Routine Infinite_CountDownMgr::ReviveCountDown(int32_t seconds) {
  // The balances are read once, so neither the texts nor the buttons follow a change during the
  // countdown.
  const uint32_t coins = Player().GetItemCount(uint32_t(ConfigValue("ReviveCoinID")));
  const int64_t diamonds = Player().RoleInfo->diamond, price = int64_t(ConfigValue("ReviveDiamondCost"));
  SetText(CurCoin, std::to_string(coins));
  SetText(CurDiamond, std::to_string(diamonds));
  SetText(UseDiamondCount, LanguageText("ClientLang_148", price));
  SetShown(UseReviveCoinButton, coins > 0);
  SetShown(UseDiamondButton, price <= diamonds);
  for (; seconds > 0; --seconds) {
    SetText(CountDownNumber, std::to_string(seconds));
    co_await RealSeconds{1};
  }
  // Send would drop the surrender while another request is open. Waiting for the refusal first
  // lets it go out.
  if (m_awaitsAnswer) co_await Until{[this] { return !m_awaitsAnswer; }};
  BattleDefeat();
}

void Infinite_CountDownMgr::UseReviveCoin() { Send(kByCoin); }
void Infinite_CountDownMgr::UseDiamondRevive() { Send(kByDiamonds); }
void Infinite_CountDownMgr::BattleDefeat() { Send(kGiveUp); }

void Infinite_CountDownMgr::Send(uint32_t method) {
  // The exchange returns the old value, so only the first call sends; further clicks are ignored
  // until a refusal.
  if (!std::exchange(m_awaitsAnswer, true)) BattleRequests::SendUseReviveCoinReq(method);
}

void Infinite_BoutCountMgr::Awake() {
  RegisterEvent("Init", [this] { Init(); });
}

void Infinite_BoutCountMgr::Init() {
  // A Close still pending from an earlier Init would cut the new notice short. The new one is
  // scheduled before the lookups, so the panel closes even if they find nothing.
  CancelInvoke();
  Invoke(&Infinite_BoutCountMgr::Close, 2);
  const auto goal = WinRequestStatic::Instance();
  const auto level = goal ? LevelRow(goal->GetLevelID()) : nullptr;
  const auto run = level ? InfiniteInfoStaticDataSingleton::Instance()->GetStaticData(level->m_uiInfiniteId) : nullptr;
  // The length of the run's loot list serves as the second number. If the goal, level or run is
  // missing, the text is empty.
  SetText(CurBoutCountText,
          run ? LanguageText("CanvasBoutCount_Text1", goal->GetInfiniteCount(), run->m_LootList.size()) : "");
}

void Infinite_BoutCountMgr::Close() {
  InfiniteBattleLogicStatic::Instance()->DestoryPanel(InfinitePanelType::BoutCount);
}

MEMBERS(Infinite_CountDownMgr, InfiniteBattlePanelBase, CountDownNumber, CurCoin, CurDiamond, UseDiamondCount,
        UseReviveCoinButton, UseDiamondButton, UseReviveCoin, UseDiamondRevive, BattleDefeat, ReviveCountDown)
MEMBERS(Infinite_BoutCountMgr, InfiniteBattlePanelBase, CurBoutCountText, Init, Close)
