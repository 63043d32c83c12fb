// Joining a match, and matches between friends.
#include "account/account_data.h"
#include "battle/results/battle_result_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/routes.h"
#include "features/friends/friend_challenge.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/situation.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/team_select/wait_panels.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/match.h"
#include "net/protocol/social.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace MatchAnswers {
namespace {

// Social packets are handled in a battle too, and on its result screen, where the player can't take part in another
// match.
bool CanMeetFriends() { return !MessageHandler::Instance()->IsInBattleState() && !UI_LobbyEvent::IsNull(); }

}  // namespace

// Ends a wait for a battle that won't come.
void ClosePVPPanel() {
  // JoinMatchRes ignores refusals while this flag is set. Left standing, it would silence the
  // refusal of the next attempt to join.
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  UI_TeamSelectMgr::Instance()->EndWait();
  BattleResultMgr::Instance()->OnJoinRefused();
}

void CloseFriendChallenge() { FriendChallengeMgr::Instance()->LoadFriendChallengeCanvas(false); }

void JoinMatchRes(const Protocol::JoinMatchRes& answer) {
  // A reference, so the assignment further down changes the handler's own flag.
  bool& awaits_battle = MessageHandler::Instance()->m_bWaitingBattleStart;
  if (Refusal refusal{answer}) {
    refusal.Log("JoinMatchRes ");
    // A battle is already on its way from an earlier accepted join. This refusal is only logged,
    // so that it doesn't end that wait.
    if (awaits_battle) return;
    // A status error ends the wait without a message; other refusals show a box, which is given
    // the same closing function.
    if (refusal.code == Protocol::JoinMatch_Player_Status_Error) return ClosePVPPanel();
    return refusal.Box<Protocol::JoinMatchError>(ClosePVPPanel);
  }
  awaits_battle = true;
  // The lobby keeps the accepted match type, which CancelMatchRes and PvPFriendMatchCancelNtf read
  // later, and the level, which the analytics below report.
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.CurMatchType = answer.matchType;
  lobby.CurLevelID = answer.levelId;
  Player().ItemOperate(answer.subItems);

  // The cancel button needs the waiting panel's canvas as well, while the enter button becomes
  // usable with the team screen alone.
  if (auto& screen = UI_TeamSelectMgr::Instance()->rootCanvas) {
    if (auto& wait = UI_PvPWaitingPanel::Instance()->rootCanvas) SetShown(wait->cancelButton, true);
    SetUsable(screen->m_BtnEnterBattle, true);
  }
  if (auto brawl = BrawlMgr::Instance(); brawl && brawl->rootCanvas) brawl->JoinMatchRes();
  // The rest is analytics for tower and infinite levels, which count only as PvE matches. PVEType
  // may still hold an earlier choice, so the match type is tested first.
  if (answer.matchType != Protocol::PveMatch) return;
  if (lobby.PVEType == Protocol::TowerEvent) DataAnalysisHelper::TowerEnter(lobby.CurLevelID);
  if (lobby.PVEType == Protocol::InifiniteEvent) DataAnalysisHelper::InfiniteEnter(lobby.CurLevelID);
}

void CancelMatchRes(const Protocol::CancelMatchRes& answer) {
  // A refused cancellation also ends the wait, through the same path as a refused join.
  if (Refusal{answer}) return ClosePVPPanel();
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  UI_TeamSelectMgr::Instance()->PvPMatchCancelRes(UILobbySingleton::Instance()->CurMatchType);
}

void InviteMatchRes(const Protocol::InviteMatchRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::InviteMatchError>();
  FriendChallengeMgr::Instance()->Challenge();
}

void MatchInvitationNtf(const Protocol::MatchInvitationNotify& invitation) {
  // The invitation is dropped silently, with no reply from here, when the player is in a battle,
  // has no lobby, or is in the forced tutorial.
  if (!CanMeetFriends() || InForcedTutorial()) return;
  FriendChallengeMgr::Instance()->ReceiveChallenge(invitation.roleId);
  // Remembered until PvPFriendMatchCancelNtf clears it.
  Friends().challengeFriendInfo = Friends().GetFriendInfo(invitation.roleId);
}

void PvPFriendMatchFeedBackRes(const Protocol::FriendMatchFeedbackRes& answer) {
  // Closed whatever the outcome; a refusal adds its box afterwards.
  CloseFriendChallenge();
  if (Refusal refusal{answer}) refusal.Box<Protocol::FriendMatchFeedbackError>();
}

void PvPFriendMatchStartNtf(const Protocol::FriendMatchStartNotify& start) {
  if (!CanMeetFriends()) return;
  // Forgets a cancellation sent for an earlier invitation, which would otherwise make the friend's
  // cancellation of this match look like the player's own.
  MessageHandler::Instance()->m_bFriendCancelSent = false;
  Player().friendMatchPassword = start.password;
  CloseFriendChallenge();
  FriendMgr::Instance()->SwitchShowPanel(false);
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // A friend match brings no level, so the one from the previous match must not remain.
  lobby.CurLevelID = 0;
  lobby.CurMatchType = Protocol::FriendMatch;
  lobby.CurrentChannel = start.password;
  // Opened last, when match type, level and channel already describe the friend match.
  UI_TeamSelectMgr::Instance()->Show(false, true, true, false);
}

void PvPFriendMatchCancelNtf() {
  // There is no CanMeetFriends test here, so a withdrawn invitation is forgotten during a battle
  // too.
  MessageHandler& handler = *MessageHandler::Instance();
  // Reads and clears the flag in one step. If the player cancelled, by_self is true this time, and
  // a later notification finds false again unless another cancellation was sent.
  const bool by_self = std::exchange(handler.m_bFriendCancelSent, false);
  // An invitation may also be withdrawn while the player prepares another battle.
  if (UI_TeamSelectMgr::Instance()->rootCanvas && UILobbySingleton::Instance()->CurMatchType == Protocol::FriendMatch) {
    // Cleared only for a friend match. If the player is waiting for a PvE battle when an
    // invitation is withdrawn, that wait goes on.
    handler.m_bWaitingBattleStart = false;
    UI_TeamSelectMgr::Instance()->PvPFriendCancelMatchHandle(by_self, ChallengedFriendName());
  }
  // Follows the team screen's handling, which asks for the friend's name, since the stored friend
  // is reset below.
  CloseFriendChallenge();
  Player().friendMatchPassword.clear();
  Friends().challengeFriendInfo = nullptr;
}

const RouteTable<"MatchAnswers"> kRoutes = {
    ROUTE(PID_JOIN_MATCH_RES, Lobby, EndsWait, JoinMatchRes),
    ROUTE(PID_CANCEL_MATCH_RES, Lobby, KeepsWait, CancelMatchRes),
    ROUTE(PID_ROBOT_EVENT_RES, Lobby, KeepsWait, Ignore),
    ROUTE(PID_INVITE_MATCH_RES, Social, EndsWait, InviteMatchRes),
    ROUTE(PID_MATCH_INVITATION_NTF, Social, EndsWait, MatchInvitationNtf),
    ROUTE(PID_FRIENDMATCH_FEEDBACK_RES, Social, EndsWait, PvPFriendMatchFeedBackRes),
    ROUTE(PID_FRIENDMATCH_START_NTF, Social, EndsWait, PvPFriendMatchStartNtf),
    ROUTE(PID_FRIENDMATCH_CANCEL_NTF, Social, EndsWait, PvPFriendMatchCancelNtf),
};

}  // namespace MatchAnswers
