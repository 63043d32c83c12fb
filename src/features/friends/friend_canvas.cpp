/*
 * Draws the friends screen from FriendData and carries out its buttons. A click on a row selects
 * that friend, opens the chat and redraws everything, and the buttons for the selected friend then
 * read currentFriendInfo. Those buttons need a selection, since they use it without a test. Most
 * of them only start a request or another screen; the lists change when FriendData does.
 */
#include "features/friends/friend_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/friend_requests.h"
#include "dispatch/requests/match_requests.h"
#include "engine/rich_text.h"
#include "engine/style.h"
#include "engine/toggle.h"
#include "features/chat/chat_mgr.h"
#include "features/friends/friend_add_panels.h"
#include "features/friends/friend_chat_panel.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/friends/friend_widgets.h"
#include "features/friends/receive_stamina.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/game_friend_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

void FriendOnline::UpdateShow(const Protocol::FriendInfo& info, bool is_selected) {
  // An offline friend shows the time since logout, a busy or idle one shows the state text, and a
  // friend in some other state shows neither.
  const bool is_offline = info.state == Protocol::Firend_Offline, is_busy = info.state == Protocol::Friend_Busy;
  player->Show(PlayerBrief(info));
  const Color tint = Style::ReadColor(is_offline ? "#878787" : "#ffb61a");
  player->lineName->SetColor(tint);
  player->lineLevel->SetColor(tint);
  SetShown(state, is_busy || info.state == Protocol::Friend_Idle);
  SetText(state, is_busy ? Format("<color=#EF315DFF>{0}</color>", LanguageText("friendtext11"))
                         : LanguageText("friendtext10", "B5EC00CF"));
  SetShown(offTime, is_offline);
  SetText(offTime, TimeSince(info.logoutTime));
  // The button for giving stamina stays until hasGive is set, which FriendData::OnStaminaGiven
  // does for the receiver.
  SetShown(staminaObj, !info.hasGive);
  SetShown(lightObj, is_selected);
  SetShown(m_RedTip, Friends().NeedsReading(info.roleId));
}

void FriendOnline::OnClick() {
  // The friend is selected before the chat panel is shown, because that panel draws the current
  // friend as soon as it is enabled. The lookup by id yields the list's own entry, which is what
  // Redraw compares to light the selected row.
  Friends().SetCurrentFriend(Friends().GetFriendInfo(player->player().roleId));
  FriendCanvas& screen = *FriendMgr::Instance()->rootCanvas.get();
  SetShown(screen.friendChatPanel, true);
  screen.Redraw();
}

void FriendOnline::ReceiveClick() { FriendRequests::GiveFriendStaminaReq(player->player().roleId); }

// Id is the position of the tab's panel in panelList, counted from 0.
void FriendEvent::OnLeftTabClick(int Id) { ShowOne(FriendMgr::Instance()->rootCanvas->panelList, size_t(Id)); }

void FriendEvent::OnCloseClick() {
  FriendMgr::Instance()->SwitchShowPanel(false);
  if (auto bar = GameFriendMgr::Instance()) bar->CheckFriendTip();
}

void FriendEvent::OnReviceStamina() { ReceiveStaminaMgr::Instance()->LoadReceiveStaminaCanvas(true); }
void FriendEvent::OnGMClick() { ChatMgr::Instance()->OnGMClick(); }
void FriendEvent::OnDelFriend() { AskToRemoveFriend(*Friends().currentFriendInfo); }
void FriendEvent::OnFriendInfoClick() { ShowPlayerCard(PlayerBrief(*Friends().currentFriendInfo)); }

void FriendEvent::OnFightFriend() {
  // Only an idle friend can be challenged: the busy and the offline get a hint, and other states
  // end silently at the third test.
  const FriendData::Friend other = Friends().currentFriendInfo;
  if (other->state == Protocol::Friend_Busy) ShowHint("friendtext04");
  if (other->state == Protocol::Firend_Offline) ShowHint("friendtext05");
  if (other->state != Protocol::Friend_Idle) return;
  // Stored before the request, since FriendChallengeMgr::Challenge takes the name for its waiting
  // window from here.
  Friends().challengeFriendInfo = other;
  MatchRequests::InviteMatchReq(other->roleId);
}

void FriendCanvas::Start() { gameCommonUnit->UpdateData(); }

// Brings the whole screen in line with FriendData, and can be called at any time while the screen
// exists.
void FriendCanvas::Redraw() {
  FriendData& friends = Friends();
  // The selection is gone after the friend was removed or the data was reset, and the chat must
  // not stay open without a partner.
  if (!friends.currentFriendInfo) SetShown(friendChatPanel, false);
  friendChatPanel->Redraw();  // first: it marks the open chat as read
  FillRows<FriendOnline>(*friendListItem, friends.friendInfoList.size(), [&](FriendOnline& row, size_t i) {
    row.UpdateShow(*friends.friendInfoList[i], friends.friendInfoList[i] == friends.currentFriendInfo);
  });
  SetShown(noFriendTip, friends.friendInfoList.empty());
  // The two numbers are the friends online and all friends, such as 3 and 12; busy friends count
  // as online.
  SetText(friendListLabel, LanguageText("friendtext07", friends.GetFriendOnlineCount(), friends.friendInfoList.size()));
  rootReqCanvas->BindFriendsInvitation();
  SetShown(reqRedObj, friends.CheckFriend());
  SetShown(objRedCanget, ReceiveStaminaMgr::CheckHaveStamina());
  // Counts unread lines from friends only, so the mark belongs to a row that can be opened.
  SetShown(reqRedObjMyFriend, friends.CheckNeedReadChat());
  SetShown(gmBtnObj, Player().RoleInfo->accountType == Protocol::GM);
}

MEMBERS(FriendOnline, Component, player, state, offTime, staminaObj, lightObj, m_RedTip, OnClick, ReceiveClick,
        UpdateShow)
MEMBERS(FriendEvent, Component, OnLeftTabClick, OnCloseClick, OnReviceStamina, OnGMClick, OnDelFriend,
        OnFriendInfoClick, OnFightFriend)
MEMBERS(FriendCanvas, Component, gameCommonUnit, panelList, togList, rootAddCanvas, rootReqCanvas, friendChatPanel,
        friendEvent, friendListItem, noFriendTip, gmBtnObj, friendListLabel, reqRedObj, objRedCanget, reqRedObjMyFriend,
        Redraw)
