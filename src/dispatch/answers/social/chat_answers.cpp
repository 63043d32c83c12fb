// Chat and notices.
#include "dispatch/routes.h"
#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_data.h"
#include "features/notices/notice_receiver.h"
#include "net/protocol/chat.h"

namespace ChatAnswers {

void NoticeNotify(const Protocol::NoticeNotify& notice) { NoticeReceiver::Instance()->OnReceiveMsg(notice); }

// A refused line is filed too.
void ChatNotify(const Protocol::ChatNotify& line) {
  // There is no return after the hint, so the line goes on to the branches below. A line of a type
  // other than single, guild or sys is dropped.
  if (Refusal refusal{line}) refusal.Hint("accounttips02");
  // True marks a line that has just come in; ChatRecordRes passes false for lines from the record.
  if (line.chatType == Protocol::single) FriendData::Instance()->OnReceiveMsg(line, true);
  if (line.chatType == Protocol::guild) WorldChatData::Instance()->ReceiveGuildMsg(line);
  if (line.chatType == Protocol::sys) WorldChatData::Instance()->ReceiveSystemMsg(line);
}

void ChatRecordRes(const Protocol::GetChatRecordRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("get_chat_record_res.error_no");
  // The kind is read from the first line, so an empty record must be turned away before.
  if (answer.chat_record.empty()) return;
  // The first line decides for the whole record. If it is a guild line, all lines go to the guild
  // chat in one call; private lines are handed over one by one.
  const uint32_t kind = answer.chat_record.front()->chatType;
  if (kind == Protocol::guild) WorldChatData::Instance()->ReceiveGuildChatRecord(answer.chat_record);
  if (kind == Protocol::single)
    for (const auto& line : answer.chat_record) FriendData::Instance()->OnReceiveMsg(*line, false);
}

void ChangeChatChannelRes(const Protocol::ChangeChatChannelRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box("change_chat_channel_res.error_no{0}");
  WorldChatData& chats = *WorldChatData::Instance();
  // Stores the new channel and compares it with the old one in one step. Going from channel 3 to 5
  // clears the messages; an answer that names 5 again keeps them.
  if (std::exchange(chats.worldChatChannelId, answer.channel_id) != answer.channel_id) chats.ClearWorldChatData();
  if (auto window = WorldChatMgr::Instance()) window->SetWorldChatChannelShow();
}

// Only reports a refusal. An accepted line isn't filed here; world chat lines are filed by
// ChannelChatNtf.
void ChannelChatRes(const Protocol::ChannelChatRes& answer) {
  if (Refusal refusal{answer}) refusal.Hint("Channel_Chat_Res.Error_No{0}");
}

void ChannelChatNtf(const Protocol::ChannelChatNtf& line) {
  // A line without role_info gets an empty sender, since ReceiveWorldMsg is given a reference. The
  // line is still filed that way and not lost.
  const auto sender = line.role_info ? line.role_info : New<Protocol::RoleChatInfo>();
  WorldChatData::Instance()->ReceiveWorldMsg(*sender, line.chat_time, line.chat_content);
}

const RouteTable<"ChatAnswers"> kRoutes = {
    ROUTE(PID_NOTICE_NTF, Social, KeepsWait, NoticeNotify),
    ROUTE(PID_CHAT_NTF, Social, KeepsWait, ChatNotify),
    ROUTE(PID_GET_CHAT_RECORD_RES, Social, EndsWait, ChatRecordRes),
    ROUTE(PID_CHANGE_CHAT_CHANNEL_RES, Global, EndsWait, ChangeChatChannelRes),
    ROUTE(PID_CHANNEL_CHAT_RES, Global, EndsWait, ChannelChatRes),
    ROUTE(PID_CHANNEL_CHAT_NTF, Global, KeepsWait, ChannelChatNtf),
};

}  // namespace ChatAnswers
