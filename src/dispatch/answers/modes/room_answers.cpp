// Rooms and the balance match.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/feature.h"
#include "foundation/language_text.h"
#include "net/protocol/mode.h"

namespace RoomAnswers {

// The selection itself comes with the notification.
void EditBalanceMatchRes(const Protocol::EditBalanceMatchRes& answer) {
  if (Refusal refusal{answer}) refusal.HintWithCode(LanguageText("BalanceEditRefused"));
}

void UpdateBalanceMatchNtf(const Protocol::UpdateBalanceMatchNtf& update) {
  if (update.info) Player().RoleInfo->balance_match_info = update.info;
  if (Feature balance("BalanceGameMgr"); balance.Part("rootCanvas")) balance.Call("UpdateUI");
}

const RouteTable<"RoomAnswers"> kRoutes = {
    ROUTE(PID_GET_ROOM_INFO_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CREATE_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ROOM_ENTER_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_QUIT_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_KICK_OUT_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_RANDOM_ENTER_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_HERO_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_CARD_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_READY_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CANCEL_READY_ROOM_RET, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_ROOM_BASE_INFO_NTF, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_KICK_OUT_ROOM_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_INVITATION_ENTER_RET, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_INVITATION_ENTER_NTF, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_EDIT_BALANCEMATCH_RES, Lobby, EndsWait, EditBalanceMatchRes),
    ROUTE(PID_BALANCEMATCH_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UPDATE_BALANCEMATCH_NTF, Lobby, EndsWait, UpdateBalanceMatchNtf),
};

}  // namespace RoomAnswers
