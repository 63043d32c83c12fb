// Daily, weekly and monthly sign-in awards.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace SignInAnswers {

const RouteTable<"SignInAnswers"> kRoutes = {
    ROUTE(PID_ACTIVITY_SIGN_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DAILY_SIGN_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_SEVEN_DAY_LOGIN_AWARD_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HALF_MONTH_SIGN_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_MONTH_SIGN_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace SignInAnswers
