// The two panels of the friends screen on which friendships begin: finding players, and answering their requests.
#pragma once

#include "engine/list.h"
#include "features/shared/player_line.h"

class TextField;

// A player who was found or recommended, or who asks to be a friend.
class FriendAddItem : public Component {
 public:
  void OnAddClick();
  void OnOKClick();
  void OnCancelClick();

  Live<PlayerLine> player;
};

class FriendAddCanvas : public Component {
 public:
  void OnSearchFriend();
  void EnterSearchResult(const PlayerBrief& found);
  void EnterRecommendResult(const List<PlayerBrief>& players);
  void OnEnable() override;

  Live<TextField> searchInputText;
  Live<Text> searchTitleLabel;
  Live<Object> searckResultContainer, searchResultItem, nobodyTip;

 private:
  void ShowPlayers(std::string_view title_id, const List<PlayerBrief>& players);
};

class FriendReqCanvas : public Component {
 public:
  void BindFriendsInvitation();

  Live<Object> friendAddItem, noRequestTip;
};
