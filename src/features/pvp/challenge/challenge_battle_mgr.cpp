/*
 * Holds the state of the challenge screen and passes the server's answers on to it. Show picks the
 * season's row, opens the canvas, draws what the account already stores and then asks the server
 * for the rest; the answer to entering comes back through Init. While the canvas is closed,
 * answers change nothing on screen. lastRcordTime, kept in the preferences too, separates seen
 * from unseen records.
 */
#include "features/pvp/challenge/challenge_battle_mgr.h"

#include <charconv>

#include "account/account_data.h"
#include "dispatch/requests/challenge_requests.h"
#include "engine/preferences.h"
#include "features/pvp/challenge/challenge_battle_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shared/prepare_fight.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/challenge.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace {

const Protocol::ChallengeInfo* Stored() { return Player().RoleInfo->challenge_info.get(); }

// The role id in the key keeps the marks of several accounts on one device apart.
std::string RecordKey() { return std::to_string(Player().RoleInfo->roleId) + ": challenge record time"; }

// Looks only at the front, so it relies on the records being ordered newest first.
uint64_t NewestRecord() {
  return Stored() && !Stored()->challengeRecords.empty() ? Stored()->challengeRecords.front()->challengeTime : 0;
}

}  // namespace

void ChallengeBattleMgr::Awake() {
  SetInstance(this, false);
  if (!Stored() || !Stored()->baseinfo) ChallengeRequests::ChallengeBattleEnterReq();
}

void ChallengeBattleMgr::Show() {
  auto& seasons = *ChallengeBattleStaticDataSingleton::Instance();
  // Set before the canvas is opened, because ShowSeason reads it through CurInfoData.
  curInfoData = seasons.GetInfoData(seasons.GetTimeData().m_uInfoID);
  if (!rootCanvas.Open(object())) return;
  rootCanvas->ShowSeason();
  UpdateHeroShow();
  UpdateScrollShow();
  UpdateRefreshShow();
  ChallengeRequests::ChallengeBattleEnterReq();
  ChallengeRequests::ChallengeBattleRecordReq();
}

void ChallengeBattleMgr::ShowHeldAwards() { rootCanvas->awardCurrencyItem->UpdateCount(); }

void ChallengeBattleMgr::DestoryCanvas() {
  // Without this check a second call would send the hub back once more, from its main page to
  // closed.
  if (!rootCanvas) return;
  rootCanvas.Close();
  UI_PVPPanelMgr::Instance()->OnBackClick();
}

RowRef<ChallengeInfoStaticData> ChallengeBattleMgr::CurInfoData() const { return curInfoData; }
uint32_t ChallengeBattleMgr::MyRanking() const { return myRanking; }

void ChallengeBattleMgr::Attack(uint32_t place) {
  if (!curInfoData || Player().GetItemCount(curInfoData->m_uChallengeItemId) == 0)
    return PowerPanel::Instance()->ShowChallengeTicketPanel();
  UILobbySingleton::Instance()->UiCurrentChallengePlayerIndex = place;
  PrepareFight({.match = Protocol::ChallengeMatch});
}

// ShowOwnPlace reads the rank and the score back, so both are stored before it runs.
void ChallengeBattleMgr::Init(const Protocol::ChallengeBattleEnterRes& answer) {
  if (!rootCanvas) return;
  myRanking = answer.myrank;
  Player().challengeRankScore = answer.mychallengescore;
  rootCanvas->ShowOwnPlace();
  UpdatePlayerShow(answer.challengelist);
}

void ChallengeBattleMgr::UpdatePlayerShow(const Opponents& opponents) {
  if (rootCanvas) rootCanvas->ShowOpponents(opponents);
}

void ChallengeBattleMgr::UpdateRefreshShow() {
  if (rootCanvas) rootCanvas->ShowWaitForRefresh();
}

void ChallengeBattleMgr::UpdateRecordTip() {
  // A time of 0 means not loaded yet. If the stored text is empty or no number, from_chars leaves
  // the time at 0, and then a record with any later time lights the dot.
  if (lastRcordTime == 0) {
    const std::string seen = Preferences().GetText(RecordKey());
    std::from_chars(seen.data(), seen.data() + seen.size(), lastRcordTime);
  }
  if (rootCanvas) SetShown(rootCanvas->recordRedTip, lastRcordTime < NewestRecord());
}

// The mark only moves forward, and it is written only when there is a newer record.
void ChallengeBattleMgr::RememberRecords() {
  if (lastRcordTime >= NewestRecord()) return;
  lastRcordTime = NewestRecord();
  Preferences().SetText(RecordKey(), std::to_string(lastRcordTime));
}

void ChallengeBattleMgr::UpdateHeroShow() {
  if (rootCanvas) rootCanvas->ShowDefenceTeam();
}

void ChallengeBattleMgr::UpdateScrollShow() {
  if (rootCanvas) rootCanvas->ShowDefenceDeck();
}

void ChallengeBattleMgr::ShowRanking(const Opponents& ranking) {
  if (rootCanvas) rootCanvas->rankPanel->Init(ranking);
}

MEMBERS(ChallengeBattleMgr, Component, rootCanvas, curInfoData, myRanking, lastRcordTime, Show, DestoryCanvas, Attack,
        CurInfoData, MyRanking, UpdateRefreshShow, UpdateRecordTip, UpdateHeroShow, UpdateScrollShow, Init,
        UpdatePlayerShow)
