/*
 * Controls the chat window: opens it, switches its tabs, sends what is typed and deals with the
 * sender of a clicked line. curChatType decides which input field is read and which cooldown
 * applies. A click on a head icon leads through GetRoleInfoReq to ShowRoleInfoPopup, and the id
 * left in curSenderId is what AddFriend and ConfirmReport work on. Several methods use rootCanvas
 * without a test, so they need an open window.
 */
#include "features/chat/world_chat_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/requests/chat_requests.h"
#include "dispatch/requests/friend_requests.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/toggle.h"
#include "features/chat/canvas_world_chat.h"
#include "features/chat/world_chat_data.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/guild/guild_data.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "services/voice_message_helper.h"
#include "tables/chat_reports.h"
#include "tables/game_config.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

void WorldChatMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
  AccountChanged().renewed.Add(this, [this] { bIsRoleInfoReq = false; });  // the answer was lost with the line
}

void WorldChatMgr::Redraw() { rootCanvas->ShowReportButton(); }

void WorldChatMgr::Show() {
  if (Player().isVistor) return ShowHint("VisitorNoChat");
  if (!rootCanvas.Open(object())) return;
  SetWorldChatChannelShow();
  SwitchChatState(Protocol::sys);
  SetUsable(rootCanvas->guildToggle, bool(OwnGuild().guildInfo));
}

void WorldChatMgr::DestroyCanvas() {
  // A type other than sys, so that the switch to sys in the next Show counts as a change and sets
  // the tabs. SwitchChatState does nothing when the type stays the same.
  curChatType = Protocol::single;
  // An answer that arrives after closing must not be taken for a card.
  bIsRoleInfoReq = false;
  rootCanvas.Close();
}

void WorldChatMgr::SwitchChatState(Protocol::ChatType type) {
  // Without a window the exchange isn't reached, so curChatType keeps its value.
  if (!rootCanvas || std::exchange(curChatType, type) == type) return;
  const bool is_barred = type == Protocol::guild && !OwnGuild().guildInfo;
  if (is_barred) ShowHint("guildnote21");
  // A player without a guild who picks the guild tab sees no tab at all, while curChatType still
  // becomes guild.
  for (const auto& tab : rootCanvas->tabs) SetShown(tab, tab->chatType == type && !is_barred);
}

// Hidden tabs are marked too; they keep the mark and redraw when they are next shown.
void WorldChatMgr::OnLinesChanged() {
  if (!rootCanvas) return;
  for (const auto& tab : rootCanvas->tabs) tab->MarkStale();
}

void WorldChatMgr::SendChatMsg() {
  const bool to_world = curChatType == Protocol::world;
  // Any type but world reads the guild field.
  TextField& input = to_world ? *rootCanvas->worldChatInput : *rootCanvas->guildChatInput;
  const std::string typed = input.text();
  input.SetText("");
  if (!CheckCanSendMsg(typed)) return;
  std::string line = DirtyWordStaticDataSingleton::Instance()->ConvertDirtyWord(typed);
  if (to_world)
    ChatRequests::ChannelChatReq(std::move(line));
  else
    ChatRequests::ChatReq(0, std::move(line), curChatType, false);
}

// The cooldown comes last, so an empty line or a missing guild doesn't start one. World and guild
// have separate ones: a line just sent to the world doesn't hold up a guild line.
bool WorldChatMgr::CheckCanSendMsg(const std::string& strMsg) {
  if (strMsg.empty()) return false;
  if (curChatType == Protocol::guild && !OwnGuild().guildInfo) {
    ShowHint("guildnote22");
    return false;
  }
  // These have to be the names of the two methods below, since the calls are scheduled and looked
  // up by name.
  const char* cooldown = curChatType == Protocol::world ? "ResetWorldSendFlag" : "ResetGildSendFlag";
  if (IsInvoking(cooldown)) {
    ShowHint("chatnote01");
    return false;
  }
  Invoke(cooldown, ConfigValue("ChatCD"));
  return true;
}

void WorldChatMgr::ResetWorldSendFlag() {}
void WorldChatMgr::ResetGildSendFlag() {}

void WorldChatMgr::StartRecordVoice() {
  // The time since the start of 1970 in UTC serves as the id of the recording.
  Friends().curRecordId = std::to_string(DateTime::NowUtc() - DateTime(1970, 1, 1));
  VoiceMessageHelper::StartRecord(Friends().curRecordId);
}

void WorldChatMgr::StopWorldRecord() {
  Friends().chatType = Protocol::world;
  VoiceMessageHelper::StopRecord(true);
}

// Also serves to undo a refused entry, as it clears the field and shows the current channel again.
void WorldChatMgr::SetWorldChatChannelShow() {
  if (!rootCanvas) return;
  rootCanvas->worldChatChannelInput->SetText("");
  SetText(rootCanvas->worldChatChannelTip,
          LanguageText("ClientLang_77", WorldChatData::Instance()->worldChatChannelId));
}

void WorldChatMgr::ChangeWorldChatChannelReq() {
  // Text that isn't a number is ignored and stays in the field. 0 or -3 clears the field, and 12
  // is sent as a request.
  const auto channel = ReadNumber<int32_t>(rootCanvas->worldChatChannelInput->text());
  if (!channel) return;
  if (*channel < 1) return SetWorldChatChannelShow();
  ChatRequests::ChangeChatChannelReq(*channel);
}

void WorldChatMgr::GetRoleInfoReq(const WorldChatInfo& line) {
  // A guild line has no level or rank score, so a brief is requested and the flag marks the answer
  // as meant for the card. A click on one's own guild line does nothing.
  if (line.eChatType == Protocol::guild) {
    if (line.ulRoleId == Player().RoleInfo->roleId) return;
    bIsRoleInfoReq = true;
    return FriendRequests::SendRoleBriefReq(line.ulRoleId);
  }
  PlayerBrief sender;
  sender.roleId = line.ulRoleId;
  sender.name = line.strName;
  sender.iconId = line.uiIconId;
  sender.iconFrame = line.uiIconFrameId;
  sender.level = line.uiLv;
  sender.rankScore = line.uiRankScore;
  ShowRoleInfoPopup(sender);
}

void WorldChatMgr::ShowRoleInfoPopup(const PlayerBrief& player) {
  // Taken down here, as the request is now answered; a later list of briefs is then no longer
  // meant for the card.
  bIsRoleInfoReq = false;
  curSenderId = player.roleId;
  if (rootCanvas) rootCanvas->ShowCard(player);
}

void WorldChatMgr::AddFriend() {
  // 0 means that no card has been opened yet, or that the line had no sender.
  if (curSenderId && curSenderId != Player().RoleInfo->roleId) FriendMgr::Instance()->AddFriendReq(curSenderId);
}

void WorldChatMgr::ShowReportSelectPopup(bool show) {
  if (rootCanvas) SetShown(rootCanvas->reportSelectPopup, show);
}

bool WorldChatMgr::HasReportsLeft() {
  const uint32_t most = ReportForbiddenSpeakStaticDataSingleton::Instance()->GetStaticData()->MaxReport;
  // Strictly less: with a MaxReport of 3, two reports made leave one, and three leave none.
  return Player().GetDBStaticValue(Protocol::Daily_Report_Times) < int64_t(most);
}

// Gives the place among the toggles, counted from 0, so the third one gives 2. With none switched
// on the result is empty, not 0, which is a valid reason.
std::optional<uint32_t> WorldChatMgr::ChosenReason() const {
  const std::vector<Toggle*> reasons = rootCanvas->reportToggleGroup->AllBelow<Toggle>(false);
  const auto chosen = std::ranges::find_if(reasons, &Toggle::IsOn);
  return chosen == reasons.end() ? std::nullopt : std::optional(uint32_t(chosen - reasons.begin()));
}

void WorldChatMgr::ConfirmReport() {
  // Tested before the reason, so that a player with no reports left gets the hint even when
  // nothing is chosen.
  if (!HasReportsLeft()) return ShowHint("CanNotSpeakReportNumMax");
  const auto reason = ChosenReason();
  if (!curSenderId || !reason) return;
  FriendRequests::SendReportPlayerReq(curSenderId, *reason);
  // The list is fetched in the same way as in ChosenReason, so the place means the same toggle.
  // Switching it off makes the next report need a new choice.
  rootCanvas->reportToggleGroup->AllBelow<Toggle>(false)[*reason]->SetOn(false);
}

MEMBERS(WorldChatMgr, Component, rootCanvas, curChatType, bIsRoleInfoReq, curSenderId, Show, DestroyCanvas,
        SwitchChatState, SendChatMsg, CheckCanSendMsg, ResetWorldSendFlag, ResetGildSendFlag, StartRecordVoice,
        StopWorldRecord, SetWorldChatChannelShow, ChangeWorldChatChannelReq, AddFriend, ShowReportSelectPopup,
        ConfirmReport, GetRoleInfoReq, ShowRoleInfoPopup)
