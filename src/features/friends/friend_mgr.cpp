/*
 * Puts what FriendData holds onto the friends screen and turns the player's clicks into requests
 * to the server. The methods that show a result take no answer as an argument: they read it from
 * FriendData, so it must be stored there before they are called. A redraw also refreshes the
 * stamina window, which has its own manager.
 */
#include "features/friends/friend_mgr.h"

#include "dispatch/message_handler.h"
#include "dispatch/requests/friend_requests.h"
#include "engine/rich_text.h"
#include "features/friends/friend_add_panels.h"
#include "features/friends/friend_canvas.h"
#include "features/friends/friend_data.h"
#include "features/friends/receive_stamina.h"
#include "foundation/language_text.h"
#include "tables/game_config.h"
#include "ui/hint_mgr.h"

void FriendMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

// Closing also drops the recommended players and the search result, so the next ReqRecommendFriend
// finds too few and asks the server again.
void FriendMgr::SwitchShowPanel(bool show) {
  if (show) {
    if (rootCanvas.Open(object())) Redraw();
    return;
  }
  Friends().recommendFriendList.clear();
  Friends().searchPlayer = nullptr;
  DestroyCanvas();
}

// Leaves FriendData as it is, unlike SwitchShowPanel(false). The stamina window is a separate
// screen and has to be closed by its own manager.
void FriendMgr::DestroyCanvas() {
  ReceiveStaminaMgr::Instance()->LoadReceiveStaminaCanvas(false);
  rootCanvas.Close();
}

void FriendMgr::Redraw() {
  if (rootCanvas) rootCanvas->Redraw();
  ReceiveStaminaMgr::Instance()->Init();
}

void FriendMgr::AddFriendReq(uint64_t roleId) {
  FriendData& friends = Friends();
  HintMgr& hints = *HintMgr::Instance();
  if (float(friends.friendInfoList.size()) >= ConfigValue("FriendRequestMaxNum"))
    return hints.ShowDebug(LanguageText("FriendMax"));
  if (auto known = friends.GetFriendInfo(roleId))
    return hints.ShowDebug(LanguageText("tipsalreadyfriend", Literal(known->name)));
  // The id is stored while it is compared, so a player is refused only when asked twice in a row:
  // 7, 7 stops at the second, but 7, 8, 7 sends three requests. The refusals above leave lastAddId
  // alone.
  if (std::exchange(friends.lastAddId, roleId) == roleId) return hints.ShowDebug(LanguageText("friendtext02"));
  FriendRequests::FriendApplyReq("", roleId);
}

bool FriendMgr::IsFriendOnline(uint64_t) { return true; }
void FriendMgr::CloseShowPanel() { MessageHandler::Instance()->m_bWaitingBattleStart = false; }

void FriendMgr::SearchPlayerReq() {
  if (!rootCanvas) return;
  if (!Friends().preChallengeName.empty())
    FriendRequests::SearchPlayerReq(Friends().preChallengeName, 0);
  else if (Friends().searchPlayer)
    SearchPlayerRes();
  ReqRecommendFriend();
}

void FriendMgr::ReqRecommendFriend() {
  if (!rootCanvas) return;
  const FriendData& friends = Friends();
  // The last opponent takes one of the five places unless already a friend. With four recommended
  // players that makes 5, so the held list is drawn; without the opponent 4 < 5 sends a request.
  const bool has_opponent = friends.chanllengePlayer && !friends.IsFriend(friends.chanllengePlayer->roleId);
  if (friends.recommendFriendList.size() + has_opponent < FriendData::MaxRecommendCount)
    FriendRequests::RecommendFriendReq();
  else
    UpdateRecommendRole();
}

// While the screen is open, searchPlayer must be set, since it is read without a test.
void FriendMgr::SearchPlayerRes() {
  if (rootCanvas) rootCanvas->rootAddCanvas->EnterSearchResult(PlayerBrief(*Friends().searchPlayer));
}

void FriendMgr::UpdateRecommendRole() {
  if (rootCanvas) rootCanvas->rootAddCanvas->EnterRecommendResult(Friends().GetRecommendRole());
}

MEMBERS(FriendMgr, Component, rootCanvas, SwitchShowPanel, DestroyCanvas, Redraw, AddFriendReq, IsFriendOnline,
        CloseShowPanel, SearchPlayerReq, ReqRecommendFriend, SearchPlayerRes, UpdateRecommendRole)
