// Chat and notices.
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/notices/notice_receiver.h"
#include "net/protocol/chat.h"

namespace ChatAnswers {

void NoticeNotify(const Protocol::NoticeNotify& notice) { NoticeReceiver::Instance()->OnReceiveMsg(notice); }

const RouteTable<"ChatAnswers"> kRoutes = {
    ROUTE(PID_NOTICE_NTF, Social, KeepsWait, NoticeNotify),
    ROUTE(PID_CHAT_NTF, Social, KeepsWait, NotBuiltYet),
    ROUTE(PID_GET_CHAT_RECORD_RES, Social, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANGE_CHAT_CHANNEL_RES, Global, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANNEL_CHAT_RES, Global, EndsWait, NotBuiltYet),
    ROUTE(PID_CHANNEL_CHAT_NTF, Global, KeepsWait, NotBuiltYet),
};

}  // namespace ChatAnswers
