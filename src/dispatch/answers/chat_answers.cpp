/*
 * Passes each notice on to the notice receiver, unchanged and without storing it.
 */
#include "dispatch/answers/chat_answers.h"

#include "ui/notices/notice_receiver.h"

void ChatAnswers::NoticeNotify(const Protocol::NoticeNotify& notice) {
  NoticeReceiver::Instance()->OnReceiveMsg(notice);
}

MEMBERS(ChatAnswers, void, NoticeNotify)
