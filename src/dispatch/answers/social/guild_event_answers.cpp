// A guild's wishes, donations and bosses.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace GuildEventAnswers {

const RouteTable<"GuildEventAnswers"> kRoutes = {
    ROUTE(PID_GUILD_CHECK_SUPPLICATION_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_CHECK_SUPPLICATION_RECORD_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_APPLY_SUPPLICATION_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_DONATE_PIECE_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GUILD_GET_ALL_PIECE_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_GET_GUILD_BATTLE_RANK_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_OPEN_GUILD_BOSS_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_GUILD_BOSS_AWARD_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_GUILD_BOSS_INFO_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_GUILD_USE_HERO_RES, Social, EndsWait, NotBuiltYet),
};

}  // namespace GuildEventAnswers
