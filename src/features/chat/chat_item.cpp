/*
 * Fills one chat row from a stored line and handles the clicks on it. A row is bound by one of
 * three methods, and the click handlers work from what that method left behind: the line, the
 * private message or the voice id. ChatScroll is separate and moves the view after rows or text
 * have changed.
 */
#include "features/chat/chat_item.h"

#include "engine/format.h"
#include "engine/rich_text.h"
#include "engine/scroll_view.h"
#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_data.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "services/voice_message_helper.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"

// The line is kept for ClickHeadIcon. The name goes through Literal so that markup in it shows as
// plain text; ShownText sees to the content itself.
void ChatItem::BindWorldChatMsgItem(Ref<WorldChatInfo> cInfo) {
  worldChatInfo = cInfo;
  SetText(titleText, Literal(cInfo->strName));
  headIcon->UpdateData(cInfo->uiIconId, cInfo->uiIconFrameId, false);
  SetText(msgText, cInfo->ShownText());
}

void ChatItem::BindSysChatMsgItem(const WorldChatInfo& cInfo) {
  // A warning carries its text as the name too, and the greeting has no name.
  const bool has_sender = !cInfo.strName.empty() && cInfo.strName != cInfo.strChatContent;
  // Sender Ann with the content hi gives a coloured Ann, then :hi. Without a sender the content
  // stands alone.
  SetText(msgText, has_sender ? Format("<color=#C6FC0BFF>{0}</color>:{1}", Literal(cInfo.strName), cInfo.ShownText())
                              : cInfo.ShownText());
}

void ChatItem::BindChatMsgItem(Ref<ChatMsg> cm) {
  chatMsg = cm;
  const auto partner = Friends().GetFriendInfo(cm->roleId);
  // A partner who is no longer found among the friends gives an empty brief, so the row still
  // draws.
  const PlayerBrief sender = cm->isMyChat ? PlayerBrief::Own() : partner ? PlayerBrief(*partner) : PlayerBrief();
  headIcon->UpdateData(sender.iconId, sender.iconFrame, false);
  SetText(titleText,
          Format("{0}[{1:HH:mm}]", Literal(sender.name), TimeMgr::Instance()->ConvertToDateTime(cm->sendTime)));
  SetShown(ownMark, cm->isMyChat);
  const bool is_voice = cm->msgType == ChatMsg::kVoice;
  // A voice message has its file id before the first bar: abc|5 gives abc. Without a bar find
  // returns npos, and substr takes the whole text.
  voiceId = is_voice ? cm->msg.substr(0, cm->msg.find('|')) : "";
  SetShown(msgText, !is_voice);
  SetText(msgText, is_voice ? "" : Literal(cm->msg));
  SetShown(voiceButton, is_voice);
  SetText(voiceText, LanguageText("friendtext03", cm->voiceTime));
  SetShown(redIcon, cm->needRead);
}

void ChatItem::ShowMinute(std::string_view label) {
  SetShown(minuteText, !label.empty());
  SetText(minuteText, label);
}

void ChatItem::ClickHeadIcon() {
  if (worldChatInfo) WorldChatMgr::Instance()->GetRoleInfoReq(*worldChatInfo);
}

// Needs a row bound by BindChatMsgItem, since it reads chatMsg. The message is recorded by partner
// and message id once it is played.
void ChatItem::OnPlayClick() {
  if (chatMsg->isMyChat)
    VoiceMessageHelper::PlayVoiceFile(voiceId);
  else
    VoiceMessageHelper::PlayDownloadFile(voiceId);
  SetShown(redIcon, false);
  Friends().UpdateChatRecordDic(chatMsg->roleId, chatMsg->msgId);
}

void ChatItem::OnPlayWorldClick() {
  VoiceMessageHelper::PlayDownloadFile(voiceId);
  SetShown(redIcon, false);
}

void ChatScroll::UpdateBar() {
  // A pending call is left to run and not restarted: updates at 0, 0.1 and 0.2 seconds give one
  // scroll at about 0.3.
  if (!IsInvoking(&ChatScroll::ScrollToNewest)) Invoke(&ChatScroll::ScrollToNewest, 0.3f);
}

void ChatScroll::ScrollToNewest() { Get<ScrollView>()->SetVerticalPosition(0); }

MEMBERS(ChatItem, Component, titleText, msgText, minuteText, voiceText, headIcon, voiceButton, redIcon, ownMark,
        voiceId, BindWorldChatMsgItem, BindChatMsgItem, ClickHeadIcon, OnPlayClick, OnPlayWorldClick,
        BindSysChatMsgItem)
MEMBERS(ChatScroll, Component, UpdateBar, ScrollToNewest)
