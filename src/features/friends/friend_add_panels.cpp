/*
 * Fills rows with players and turns clicks on them into friend requests or answers. The add panel
 * sends a search or asks for recommendations, and the results come back later through
 * EnterSearchResult and EnterRecommendResult, which both draw with ShowPlayers. The request panel
 * draws FriendData's invitations with the same row class.
 */
#include "features/friends/friend_add_panels.h"

#include "dispatch/requests/friend_requests.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void FriendAddItem::OnAddClick() {
  FriendData& friends = Friends();
  // Read once at the start, so that both calls below name the same player even if the row is
  // filled anew in between.
  const uint64_t asked = player->player().roleId;
  if (friends.searchPlayer && friends.searchPlayer->name == friends.preChallengeName) {
    friends.preChallengeName.clear();
    friends.chanllengePlayer = nullptr;
  }
  // The search is dropped whichever row was clicked. DeleteRecommendRole then finds no
  // searchPlayer and skips its own clearing, which is why a matching challenge is cleared above.
  friends.searchPlayer = nullptr;
  FriendMgr::Instance()->AddFriendReq(asked);
  friends.DeleteRecommendRole(asked);
}

void FriendAddItem::OnOKClick() {
  FriendRequests::FriendInvititionFeedbackReq(player->player().roleId, true);
  SetShown(this, false);
}

void FriendAddItem::OnCancelClick() { FriendRequests::FriendInvititionFeedbackReq(player->player().roleId, false); }

void FriendAddCanvas::OnEnable() {
  SetShown(searckResultContainer, false);
  FriendMgr::Instance()->SearchPlayerReq();
}

void FriendAddCanvas::OnSearchFriend() {
  const std::string typed = searchInputText->text();
  if (typed.empty()) return FriendMgr::Instance()->UpdateRecommendRole();
  // A text that reads as a number is searched by number alone: "12345" sends an empty name and
  // 12345, while "Ann" sends "Ann" and 0.
  const auto number = ReadNumber<uint64_t>(typed);
  FriendRequests::SearchPlayerReq(number ? "" : typed, number.value_or(0));
  ShowPlayers("friendtext06", {});  // and stays so if nobody is found
}

void FriendAddCanvas::EnterSearchResult(const PlayerBrief& found) {
  searchInputText->SetText("");
  ShowPlayers("friendtext06", {found});
}

void FriendAddCanvas::EnterRecommendResult(const List<PlayerBrief>& players) { ShowPlayers("friendtext08", players); }

void FriendAddCanvas::ShowPlayers(std::string_view title_id, const List<PlayerBrief>& players) {
  // OnEnable hides the container, so it appears with the first result or search.
  SetShown(searckResultContainer, true);
  SetText(searchTitleLabel, LanguageText(title_id));
  SetShown(nobodyTip, players.empty());
  FillRows<FriendAddItem>(*searchResultItem, players.size(),
                          [&](FriendAddItem& row, size_t i) { row.player->Show(players[i]); });
}

void FriendReqCanvas::BindFriendsInvitation() {
  const auto& requests = Friends().friendInvitationList;
  SetShown(noRequestTip, requests.empty());
  FillRows<FriendAddItem>(*friendAddItem, requests.size(),
                          [&](FriendAddItem& row, size_t i) { row.player->Show(PlayerBrief(*requests[i])); });
}

MEMBERS(FriendAddItem, Component, player, OnAddClick, OnOKClick, OnCancelClick)
MEMBERS(FriendAddCanvas, Component, searchInputText, searchTitleLabel, searckResultContainer, searchResultItem,
        nobodyTip, OnSearchFriend, EnterSearchResult, EnterRecommendResult)
MEMBERS(FriendReqCanvas, Component, friendAddItem, noRequestTip, BindFriendsInvitation)
