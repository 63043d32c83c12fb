// Rooms and the balance match.
#include "account/account_data.h"
#include "dispatch/message_handler.h"
#include "dispatch/routes.h"
#include "features/cards/scroll_mgr.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/balance/balance_score_canvas.h"
#include "features/pvp/rooms/room_mgr.h"
#include "features/situation.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/mode.h"
#include "net/protocol/profile.h"
#include "net/protocol/room.h"
#include "net/protocol/social.h"
#include "ui/items/item_receive_mgr.h"

namespace RoomAnswers {

// Whatever changes in the room comes with its notification, so most answers only end the wait.

void QuitRoomRet(const Protocol::QuitRoomRet& answer) {
  // A refusal passes without a hint, and the room's canvas stays open.
  if (Refusal{answer}) return;
  if (auto rooms = RoomMgr::Instance()) rooms->DestroyCanvas();
}

void KickOutRoomRet(const Protocol::KickOutRoomRet& answer) {
  if (Refusal{answer}) return;
  // Concerns the player who asked for someone's removal; a notice of removal comes through
  // KickOutRoomNtf instead.
  if (auto rooms = RoomMgr::Instance()) rooms->KickRet();
  DebugOutput::Log(" id " + std::to_string(answer.role_id));
}

void RoomBaseInfo(const Protocol::RoomBaseInfoNtf& room) {
  // The room's state is handed over whole and not copied into the account, so without a RoomMgr it
  // is dropped.
  if (auto rooms = RoomMgr::Instance()) rooms->UpdateRoomInfo(room);
}

void KickOutRoomNtf(const Protocol::KickOutRoomNtf& notice) {
  // The flag is passed on unread; RoomMgr has to tell the two cases apart.
  if (auto rooms = RoomMgr::Instance()) rooms->KickNtf(notice.is_kickout);
}

// Social packets are handled in a battle too, where no answer of the lobby would end the wait.
void InvitationEnterNtf(const Protocol::InvitationEnterNtf& invitation) {
  // The invitation is dropped without a hint or a reply from here, and RoomMgr never hears of it.
  if (MessageHandler::Instance()->IsInBattleState() || InForcedTutorial()) return;
  if (auto rooms = RoomMgr::Instance()) rooms->InvitationEnterNtf(invitation.room_id);
}

// The selection itself comes with the notification.
void EditBalanceMatchRes(const Protocol::EditBalanceMatchRes& answer) {
  if (Refusal refusal{answer}) refusal.HintWithCode(LanguageText("BalanceEditRefused"));
}

void UpdateBalanceMatchNtf(const Protocol::UpdateBalanceMatchNtf& update) {
  // An update without info must not erase the stored selection. When there is one, it is stored
  // first, because neither of the screens refreshed below is handed it.
  if (update.info) Player().RoleInfo->balance_match_info = update.info;
  if (auto editor = UI_ScrollMgr::Instance()) editor->UpdateScrollSetButtons(false);
  if (auto balance = BalanceGameMgr::Instance()) balance->UpdateUI();
}

// Heroes, cards and stamina are credited without being listed.
void BalanceMatchAwardRes(const Protocol::BalanceMatchAwardRes& answer) {
  // A refused award ends silently; nothing is credited or listed.
  if (Refusal{answer}) return;
  DebugOutput::Log("BalanceMatchAwardRes");
  if (const auto& award = answer.award) {
    // Applied as a separate Gains, since ShowReceived lists whatever its Gains holds. For an award
    // of one hero and 50 dust, the hero is credited here and the list below shows just the dust.
    Gains().AddAsNew(award->awardHero).Add(award->awardScroll).Stamina(award->stamina).Apply();
    Gains listed = Gains().Diamond(award->diamond).Dust(award->addDust).Gold(award->gold);
    // The items join before Apply, so they are credited in the same step as the currencies and
    // then listed with them.
    ShowReceived(listed.Add(award->awardItems).Apply());
  }
}

// Packets with nothing to handle still need a route, because their arrival ends the wait that the
// request began; RoomBaseInfo then brings the changed room. A kick-out notice keeps the wait, as
// it can come while an answer to something else is due.
const RouteTable<"RoomAnswers"> kRoutes = {
    ROUTE(PID_GET_ROOM_INFO_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_CREATE_ROOM_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_ROOM_ENTER_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_QUIT_ROOM_RET, Lobby, EndsWait, QuitRoomRet),
    ROUTE(PID_KICK_OUT_ROOM_RET, Lobby, EndsWait, KickOutRoomRet),
    ROUTE(PID_RANDOM_ENTER_ROOM_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_CHANGE_HERO_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_CHANGE_CARD_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_READY_ROOM_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_CANCEL_READY_ROOM_RET, Lobby, EndsWait, Ignore),
    ROUTE(PID_ROOM_BASE_INFO_NTF, Lobby, EndsWait, RoomBaseInfo),
    ROUTE(PID_KICK_OUT_ROOM_NTF, Lobby, KeepsWait, KickOutRoomNtf),
    ROUTE(PID_INVITATION_ENTER_RET, Social, EndsWait, Ignore),
    ROUTE(PID_INVITATION_ENTER_NTF, Social, EndsWait, InvitationEnterNtf),
    ROUTE(PID_EDIT_BALANCEMATCH_RES, Lobby, EndsWait, EditBalanceMatchRes),
    ROUTE(PID_BALANCEMATCH_AWARD_RES, Lobby, EndsWait, BalanceMatchAwardRes),
    ROUTE(PID_UPDATE_BALANCEMATCH_NTF, Lobby, EndsWait, UpdateBalanceMatchNtf),
};

}  // namespace RoomAnswers
