// Mails and their attachments.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"

namespace MailAnswers {

const RouteTable<"MailAnswers"> kRoutes = {
    ROUTE(PID_GET_MAIL_ATTACHMENT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_GET_ALL_CURRENCY_MAIL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_NEW_MAIL_NTF, Lobby, KeepsWait, NotBuiltYet),
    ROUTE(PID_DEL_MAIL_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DEL_MAILEX_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace MailAnswers
