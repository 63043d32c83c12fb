// The seasonal event, the quiz and the score event.
#include "account/account_data.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/activities/hints/event_hints.h"
#include "features/events/question_answer_mgr.h"
#include "features/events/score_mgr.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "net/protocol/task.h"
#include "tables/mid_autumn.h"
#include "ui/items/item_receive_mgr.h"

namespace SeasonalEventAnswers {
namespace {

// Keeps the seasonal event in Player() and passes quiz, score and ranking answers to their
// screens. An event notice that brings a different event goes through BeginEvent first, which
// compares nothing itself but relies on actInfo still being the previous event. Only afterwards
// does the caller store the new one and spread its counters to the currency bar and the open
// screens. The award handlers apply their gains before telling a screen.
void BeginEvent(const Protocol::ActivityInfo& event) {
  // Without an earlier event there are no old rows to discard, so neither closing nor reloading is
  // needed.
  if (Player().actInfo) {
    // First, since the screens show rows that the reload discards.
    if (auto festival = MidAutumnMgr::Instance()) festival->CloseCanvas();
    MidAutumnActivityStaticDataSingleton::Instance()->LoadForce();
  }
  Player().InitActivityInfo(event.achievementInfo);
  Player().InitActivityLevelUnLockInfo(event.levelUnlockInfo);
  MidAutumnHintMgr::Instance()->SetHitVisible();
}

}  // namespace

void ActivityAchiRes(const Protocol::ActivityInfoNotify& notice) {
  const auto& event = notice.activity_info;
  if (!event) return;
  AccountData& player = Player();
  // Compared before actInfo is replaced below. With event 3 held, a notice for 4 begins the new
  // event; the next notice for 4 only renews the counters.
  if (!player.actInfo || player.actInfo->actId != event->actId) BeginEvent(*event);
  player.actInfo = event;
  player.curActivityCoin = event->actStamina;
  player.nextActivityTime = event->nextStaminaTime;
  player.activityBuyCount = event->buyCount;
  // The account's coin fields are set by now, so the bar and the screens below work from the new
  // amount.
  GameCommonMgr::Instance()->UpdateCurrencyData(CommonCurrencyType::Item, 0, int64_t(player.curActivityCoin));
  if (auto festival = MidAutumnMgr::Instance()) festival->UpdateCoin();
  if (auto page = CanvasBattleResult::ShownPage()) page->UpdateActivityStamina();
}

void ActivityRankNotify(const Protocol::ActivityRankInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("rankError");
  // The ranking is only passed to the screen and not stored; with the screen closed it is dropped.
  if (auto festival = MidAutumnMgr::Instance()) festival->ShowRank(answer.rankInfo);
}

void QuestionAwardRes(const Protocol::QuestionAwardRes& answer) {
  auto quiz = QuestionAnswerMgr::Instance();
  if (Refusal refusal{answer}) {
    // Returns the quiz to its start page before the message appears; the two quiz fields below
    // stay as they were.
    if (quiz) quiz->ShowStartPage();
    return refusal.Box<Protocol::QuestionAwardError>();
  }
  ShowReceived(Gains().Add(answer.addItems).Apply());
  // Both fields are set even when the quiz is closed, and before GetAwardRes, so the screen finds
  // the day's quiz already used up.
  Player().canAnswerToday = false;
  Player().eventQuestionIndex = 0;
  if (quiz) quiz->GetAwardRes();
}

void OnGetAwardRes(const Protocol::ScoreActAwardRes& answer) {
  // A refusal is logged without a text of its own, and the player sees no message.
  if (Refusal refusal{answer}) return refusal.Log("");
  ShowReceived(
      Gains().Add(answer.addItems).Diamond(answer.addDiamond).Dust(answer.addDust).Gold(answer.addGold).Apply());
  if (auto score = ScoreMgr::Instance()) score->OnGetAwardRes();
}

void OnGetRankRes(const Protocol::ScoreActLeaderboardRes& answer) {
  // The player list goes to the open score screen alone; the account keeps no copy.
  if (auto score = ScoreMgr::Instance()) score->OnGetRankInfo(answer.actPlayers);
}

const RouteTable<"SeasonalEventAnswers"> kRoutes = {
    ROUTE(PID_ACTIVITY_INFO_NTF, Lobby, EndsWait, ActivityAchiRes),
    ROUTE(PID_ACTIVITY_RANK_INFO_RES, Lobby, EndsWait, ActivityRankNotify),
    ROUTE(PID_QUESTION_AWARD_RES, Lobby, EndsWait, QuestionAwardRes),
    ROUTE(PID_SCORE_ACT_AWARD_RES, Lobby, EndsWait, OnGetAwardRes),
    ROUTE(PID_SCORE_ACT_LEADERBOARD_RES, Lobby, EndsWait, OnGetRankRes),
};

}  // namespace SeasonalEventAnswers
