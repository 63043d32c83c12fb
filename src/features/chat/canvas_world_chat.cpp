/*
 * Draws the chat window and passes its buttons on to WorldChatMgr, which holds the window's state.
 * A new line in WorldChatData reaches a tab as a mere mark; the tab's next Update fetches the
 * lines, trims them and fills its rows. Start ties the report reasons to the report button, whose
 * state is worked out afresh from the manager at each change. The manager calls ShowCard once it
 * knows the sender.
 */
#include "features/chat/canvas_world_chat.h"

#include <set>

#include "account/account_data.h"
#include "engine/button.h"
#include "engine/text_field.h"
#include "engine/toggle.h"
#include "features/chat/chat_item.h"
#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/growth/profile/profile_panel.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void ChatTab::MarkStale() { m_isStale = true; }

void ChatTab::Update() {
  // The mark is taken down before drawing, so several lines that arrive between two updates cost
  // one redraw.
  if (!std::exchange(m_isStale, false)) return;
  WorldChatData::Lines lines = WorldChatData::Instance()->LinesOf(chatType);
  // The newest are at the end: of 70 lines the first 20 go. Without the size check, a shorter list
  // would be given an end before its beginning.
  if (lines.size() > MAX_CHAT_COUNT) lines.erase(lines.begin(), lines.end() - MAX_CHAT_COUNT);
  SetShown(emptyTip, lines.empty());
  if (lines == m_shown) return;  // a line of another tab doesn't scroll this one
  // The minutes already labelled in this redraw. For lines at 10:05, 10:05 and 10:06 the first and
  // third rows get a label and the second an empty one, because insert reports the repeat.
  std::set<std::string> minutes;
  FillRows<ChatItem>(*chatItem, lines.size(), [&](ChatItem& row, size_t i) {
    const std::string minute = TimeMgr::Instance()->ConvertToDateTime(lines[i]->uiChatTime).Format("HH:mm");
    row.ShowMinute(minutes.insert(minute).second ? minute : "");
    // These rows get the shared reference, which they keep for a click on the head icon. The
    // others just read the line.
    if (chatType == Protocol::world || chatType == Protocol::guild)
      row.BindWorldChatMsgItem(lines[i]);
    else
      row.BindSysChatMsgItem(*lines[i]);
  });
  // Has to follow FillRows, whose callback still reads lines.
  m_shown = std::move(lines);
  bar->UpdateBar();
}

void CanvasWorldChat::Start() {
  for (Toggle* reason : reportToggleGroup->AllBelow<Toggle>())
    reason->m_change.Add(this, [this](bool) { ShowReportButton(); });
  ShowReportButton();
  const auto one_channel = GameConfigStaticDataSingleton::Instance()->GetStaticData("TogetherChatSwitch");
  // Without the entry both channel controls stay as they were.
  if (!one_channel) return DebugOutput::Log("can not find GameConfigInfo.json TogetherChatSwitch . ");
  SetShown(worldChatChannelInput, one_channel->m_fValue != 1);
  SetShown(channelButton, one_channel->m_fValue != 1);
}

// It also tells when no report is left today.
void CanvasWorldChat::ShowReportButton() {
  const WorldChatMgr& window = *WorldChatMgr::Instance();
  // With no reports left the button works even without a reason, so that the click gets as far as
  // the hint in ConfirmReport.
  SetUsable(reportButton, window.ChosenReason() || !WorldChatMgr::HasReportsLeft());
}

void CanvasWorldChat::ShowCard(const PlayerBrief& player) {
  SetShown(roleInfoPopup, true);
  roleInfoPopup->InitOtherInfo(player.roleId, player.name, player.iconId, player.iconFrame, player.level,
                               player.rankScore, "");
  SetShown(senderActions, player.roleId != Player().RoleInfo->roleId);
}

// The index is cast as it is, so the number that a toggle passes has to equal the value of its
// ChatType.
void CanvasWorldChat::OnToggleClick(int index) { WorldChatMgr::Instance()->SwitchChatState(Protocol::ChatType(index)); }
void CanvasWorldChat::OnCloseClick() { WorldChatMgr::Instance()->DestroyCanvas(); }
void CanvasWorldChat::OnSendMsgClick() { WorldChatMgr::Instance()->SendChatMsg(); }
void CanvasWorldChat::OnStartRecordVoiceClick() { WorldChatMgr::Instance()->StartRecordVoice(); }
void CanvasWorldChat::OnStopRecordVoiceClick() { WorldChatMgr::Instance()->StopWorldRecord(); }
void CanvasWorldChat::OnChangeWorldChannelClick() { WorldChatMgr::Instance()->ChangeWorldChatChannelReq(); }
void CanvasWorldChat::OnReportOkClick() { WorldChatMgr::Instance()->ConfirmReport(); }
void CanvasWorldChat::OnAddFriendClick() { WorldChatMgr::Instance()->AddFriend(); }

MEMBERS(ChatTab, Component, chatType, chatItem, bar, emptyTip)
MEMBERS(CanvasWorldChat, Component, tabs, guildToggle, worldChatChannelTip, worldChatChannelInput, worldChatInput,
        guildChatInput, channelButton, roleInfoPopup, senderActions, reportSelectPopup, reportToggleGroup, reportButton,
        OnToggleClick, OnCloseClick, OnSendMsgClick, OnStartRecordVoiceClick, OnStopRecordVoiceClick,
        OnChangeWorldChannelClick, OnReportOkClick, OnAddFriendClick)
