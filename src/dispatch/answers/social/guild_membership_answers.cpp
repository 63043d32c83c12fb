// Finding, founding, joining and leaving a guild.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace GuildMembershipAnswers {

const RouteTable<"GuildMembershipAnswers"> kRoutes = {
    ROUTE(PID_GUILD_LIST_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_SEARCH_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_CREATE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_DISBAND_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_INFO_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_MEMBER_LIST_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_APPLY_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_QUIT_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_INVITE_LIST_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_DEAL_INVITE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_ID_NTF, Social, KeepsWait, NotBuiltYet),
};

}  // namespace GuildMembershipAnswers
