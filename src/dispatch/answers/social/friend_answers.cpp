// Friends, their requests and their stamina gifts.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace FriendAnswers {

const RouteTable<"FriendAnswers"> kRoutes = {
    ROUTE(PID_FRIEND_INFO_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_NEW_INVITATION_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_NEW_FRIEND_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_FRIENDINFO_UPDATE_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_INVITATION_FEEDBACK_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_REMOVE_FRIEND_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_FRIEND_APPLY_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_SEARCH_PLAYER_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GIVE_FRIEND_STAMINA_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_TAKE_FRIEND_STAMINA_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_RECOMMEND_FRIEND_RES, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_REPORT_PLAYER_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_ROLE_BRIEF_LIST_NTF, Social, EndsWait, NotBuiltYet),
};

}  // namespace FriendAnswers
