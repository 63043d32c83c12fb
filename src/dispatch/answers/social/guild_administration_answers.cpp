// What a guild's officers do: applications, roles, recruiting.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace GuildAdministrationAnswers {

const RouteTable<"GuildAdministrationAnswers"> kRoutes = {
    ROUTE(PID_GUILD_MOD_ANNOUNCE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_MOD_NAME_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_APPLY_LIST_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_DEAL_APPLY_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_KICK_MEMBER_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_PROMOTE_AUTH_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_DEMOTE_AUTH_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_TRANSFER_CHIEF_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_RECRUIT_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_RECOMMEND_ROLE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_INVITE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_MEMBER_CHANGE_NTF, Social, KeepsWait, NotBuiltYet),
};

}  // namespace GuildAdministrationAnswers
