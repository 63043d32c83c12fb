// A player in a list: head, name and level. A click opens the player's card. Templates write it as <playerLine>.
//
//   row.player->Show(PlayerBrief(*friend_info));
#pragma once

#include "engine/component.h"

namespace Protocol {
struct ChallengePlayer;
struct FriendInfo;
struct FriendInvitation;
struct RankPlayerInfo;
struct RoleBriefItem;
struct RoomBriefPlayerInfo;
struct SearchPlayerInfo;
}  // namespace Protocol

class HeadIcon;
class Text;

// What a line and a card tell of a player, from whichever record names one.
struct PlayerBrief {
  PlayerBrief() = default;
  explicit PlayerBrief(const Protocol::RoleBriefItem& role);
  explicit PlayerBrief(const Protocol::FriendInfo& info);
  explicit PlayerBrief(const Protocol::FriendInvitation& request);  // in the default frame
  explicit PlayerBrief(const Protocol::SearchPlayerInfo& player);
  explicit PlayerBrief(const Protocol::RankPlayerInfo& player);
  explicit PlayerBrief(const Protocol::ChallengePlayer& player);
  explicit PlayerBrief(const Protocol::RoomBriefPlayerInfo& player);
  static PlayerBrief Own();

  uint64_t roleId = 0;
  std::string name;
  uint32_t iconId = 0, iconFrame = 0;
  uint32_t level = 0;  // 0: unknown, and not shown
  uint32_t rankScore = 0;
  std::string guildName;
};

void ShowPlayerCard(const PlayerBrief& player);
// How long ago a player did something, in one unit. A time in the future counts as now.
std::string TimeSince(uint64_t server_time);

class PlayerLine : public Component {
 public:
  void Show(const PlayerBrief& player);
  void OpenCard();
  const PlayerBrief& player() const { return m_player; }

  Live<HeadIcon> lineHead;
  Live<Text> lineName, lineLevel;

 private:
  PlayerBrief m_player;
};
