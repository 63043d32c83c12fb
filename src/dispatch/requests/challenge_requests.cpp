/*
 * Sends the five requests of the challenge battles. None has parameters, so each is a bare packet
 * id, and all show a wait through SendAndWait.
 */
#include "dispatch/requests/challenge_requests.h"

#include "dispatch/message_send.h"

using namespace Protocol;

void ChallengeRequests::ChallengeBattleTimeReq() { MessageSend::SendAndWait(PID_CHALLENGE_BATTLE_OPEN_TIME_REQ); }
// Not one of the kQuestions, so OpenRequests doesn't enter again by itself after a lost line.
void ChallengeRequests::ChallengeBattleEnterReq() { MessageSend::SendAndWait(PID_CHALLENGE_BATTLE_ENTER_REQ); }
void ChallengeRequests::ChallengeBattleRecordReq() { MessageSend::SendAndWait(PID_CHALLENGE_BATTLE_RECORD_REQ); }
void ChallengeRequests::ChallengeBattleRankReq() { MessageSend::SendAndWait(PID_CHALLENGE_BATTLE_RANK_REQ); }
// Asks for a new list and so isn't repeated after a lost line either, unlike the time, the record
// and the rank.
void ChallengeRequests::ChallengeBattleRefreshReq() { MessageSend::SendAndWait(PID_CHALLENGE_BATTLE_REFRESH_LIST_REQ); }

MEMBERS(ChallengeRequests, void, ChallengeBattleTimeReq, ChallengeBattleEnterReq, ChallengeBattleRecordReq,
        ChallengeBattleRankReq, ChallengeBattleRefreshReq)
