/*
 * Shows the chat with FriendData's current friend and sends text or voice to that friend. A voice
 * line runs from StartRecord through OnSwipe, which may cancel it, to StopRecord, which keeps or
 * discards it; TalkButton passes the pointer's press, drag and release to these three. startTime
 * says whether a recording runs, so swipes and releases without one have no effect. Drawing the
 * chat also marks it as read in FriendData.
 */
#include "features/friends/friend_chat_panel.h"

#include "dispatch/requests/chat_requests.h"
#include "engine/button.h"
#include "engine/pointer.h"
#include "engine/rich_text.h"
#include "engine/text_field.h"
#include "features/chat/chat_item.h"
#include "features/friends/friend_data.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "services/voice_message_helper.h"
#include "tables/game_config.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

// The upward movement within one frame that has to be exceeded: a slow drag of 10 or less in each
// frame does not cancel, however far it goes.
constexpr float kCancellingSwipe = 10;

}  // namespace

void FriendChatPanel::Awake() {
  MessageText->m_characterLimit = int(ConfigValue("FriendChatLength"));
  MessageText->m_change.Add(this, [this](const std::string&) { ShowSendButton(); });
}

void FriendChatPanel::OnEnable() { Redraw(); }

void FriendChatPanel::OnDisable() {
  // Hiding the panel during a recording discards it. The flag must be set before StopRecord, which
  // reads and clears it; without a recording it becomes false.
  isCancle = startTime != 0;
  StopRecord();
}

void FriendChatPanel::Redraw() {
  const FriendData::Friend partner = Friends().currentFriendInfo;
  // FriendCanvas::Redraw calls this whether or not the chat is open. Without the test for an
  // active object, lines would count as read that nobody saw.
  if (!partner || !object()->IsActive()) return;
  SetText(friendName, Literal(partner->name));
  ShowSendButton();
  const List<Ref<ChatMsg>>& history = Friends().chatList[partner->roleId];
  const Ref<ChatMsg> newest = history.empty() ? nullptr : history.back();
  // The newest line is compared rather than the number of lines, because a full history drops its
  // oldest line for each new one and keeps its size. A change of partner also shows up here,
  // unless both histories are empty and there is nothing to draw.
  if (std::exchange(m_newest, newest) != newest) {
    FillRows<ChatItem>(*friendChatItem, history.size(),
                       [&](ChatItem& row, size_t i) { row.BindChatMsgItem(history[i]); });
    friendChatBar->UpdateBar();
  }
  // Last, because it can report a change that leads to another redraw; m_newest is up to date by
  // then, so the rows are not filled twice.
  Friends().RemoveNeedRead(partner->roleId);
}

// It also tells that the partner is offline.
void FriendChatPanel::ShowSendButton() {
  const FriendData::Friend partner = Friends().currentFriendInfo;
  SetUsable(sendButton, !MessageText->text().empty() || (partner && partner->state == Protocol::Firend_Offline));
}

void FriendChatPanel::OnOpenTextTab() {
  SetShown(TextMessagePanel, true);
  SetShown(VoiceMessagePanel, false);
}

void FriendChatPanel::OnOpenVoiceTab() {
  SetShown(TextMessagePanel, false);
  SetShown(VoiceMessagePanel, true);
}

bool FriendChatPanel::CanReachPartner() {
  if (Friends().currentFriendInfo->state != Protocol::Firend_Offline) return true;
  ShowHint("friendtext05");
  return false;
}

void FriendChatPanel::OnChatReq() {
  // The partner is checked first, so that a click with an empty text still gives the hint when the
  // partner is offline.
  if (!CanReachPartner() || MessageText->text().empty()) return;
  // The line is not added to the history here. Own text lines arrive there through
  // FriendData::OnReceiveMsg, unlike voice lines, which FileRecording adds.
  ChatRequests::ChatReq(Friends().currentFriendInfo->roleId,
                        DirtyWordStaticDataSingleton::Instance()->ConvertDirtyWord(MessageText->text()),
                        Protocol::single, false);
  MessageText->SetText("");
}

void FriendChatPanel::StartRecord() {
  if (!CanReachPartner()) return;
  startTime = World::Current().clock.unscaled_time;
  SetShown(sayingPanel, true);
  // The server time serves as the recording's id, and FileRecording and OnUploadVoice find the
  // recording by it later.
  Friends().curRecordId = std::to_string(TimeMgr::Instance()->GetCurrentServerTime());
  VoiceMessageHelper::StartRecord(Friends().curRecordId);
}

void FriendChatPanel::OnSwipe(float upwards) {
  if (startTime == 0 || upwards <= kCancellingSwipe) return;
  // Only marks the recording; it goes on until the button is released, when StopRecord throws it
  // away.
  isCancle = true;
  SetShown(sayingPanel, false);
  SetShown(cancleSayingPanel, true);
}

void FriendChatPanel::StopRecord() {
  // Covers a release after StartRecord was refused or after OnDisable has already ended the
  // recording.
  if (startTime == 0) return;
  const double seconds = World::Current().clock.unscaled_time - std::exchange(startTime, 0);
  // The exchange comes first in the condition, so the cancel flag is cleared in either case and
  // does not affect the next recording. A partner who went offline meanwhile also causes the
  // recording to be discarded.
  const bool is_kept =
      !std::exchange(isCancle, false) && Friends().currentFriendInfo->state != Protocol::Firend_Offline;
  SetShown(sayingPanel, false);
  SetShown(cancleSayingPanel, false);
  VoiceMessageHelper::StopRecord(is_kept);
  if (is_kept) FileRecording(seconds);
}

void FriendChatPanel::FileRecording(double seconds) {
  FriendData& friends = Friends();
  auto line = New<ChatMsg>();
  line->msgId = line->sendTime = uint32_t(TimeMgr::Instance()->GetCurrentServerTime());
  line->roleId = friends.currentFriendInfo->roleId;
  line->isMyChat = true;
  line->msgType = ChatMsg::kVoice;
  line->voiceTime = uint32_t(seconds);
  // The text keeps the fraction and voiceTime does not: 3.5 seconds under id 170 give "170|3.5"
  // and 3.
  line->msg = Format("{0}|{1}", friends.curRecordId, float(seconds));
  friends.chatType = Protocol::single;
  // Links the recording to its line, so that GetChatMsg can find the line and its length when the
  // upload is done.
  friends.chatKey[friends.curRecordId] = line->msgId;
  friends.AddChatRecordDic(line->roleId, line);
}

void TalkButton::OnPointerDown(const PointerEvent&) { object()->FindAbove<FriendChatPanel>()->StartRecord(); }
void TalkButton::OnDrag(const PointerEvent& event) {
  object()->FindAbove<FriendChatPanel>()->OnSwipe(event.movement.y);
}
void TalkButton::OnPointerUp(const PointerEvent&) { object()->FindAbove<FriendChatPanel>()->StopRecord(); }

MEMBERS(FriendChatPanel, Component, friendName, friendChatItem, friendChatBar, TextMessagePanel, VoiceMessagePanel,
        sayingPanel, cancleSayingPanel, MessageText, sendButton, startTime, isCancle, Redraw, OnOpenTextTab,
        OnOpenVoiceTab, OnChatReq, StartRecord, OnSwipe, StopRecord)
MEMBERS(TalkButton, Component)
