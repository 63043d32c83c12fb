// The state of running events, and their tasks.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace EventAnswers {

const RouteTable<"EventAnswers"> kRoutes = {
    ROUTE(PID_UPDATE_EVENT_STAT_NTF, Global, EndsWait, NotBuiltYet),
    ROUTE(PID_ADD_NEW_EVENT_NTF, Global, EndsWait, NotBuiltYet),
    ROUTE(PID_UPDATE_EVENTINFOS_NTF, Global, EndsWait, NotBuiltYet),
    ROUTE(PID_OPERATE_EVENT_TASK_RES, Global, EndsWait, NotBuiltYet),
};

}  // namespace EventAnswers
