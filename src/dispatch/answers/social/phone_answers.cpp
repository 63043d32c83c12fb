// The heroes' chats, posts and gifts.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace PhoneAnswers {

const RouteTable<"PhoneAnswers"> kRoutes = {
    ROUTE(PID_UNLOCK_DIALOG_CHAPTER_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SELECT_CHOICE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_HERO_NICKNAME_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DONATE_LOVE_GIFT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UNLOCK_EXTRA_CHAPTER_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_FRIENDSHIP_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace PhoneAnswers
