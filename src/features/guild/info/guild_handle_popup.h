// The menu of what the player may do to another member of the guild. It opens beside that member's row.
#pragma once

#include "engine/component.h"
#include "net/protocol/guild.h"

struct GuildMemberStaticData;

// What the guild's table allows a role; nothing for an unknown one.
const GuildMemberStaticData& RightsOf(Protocol::GuildMemberType role);

class GuildHandlePopup : public Component {
 public:
  void ShowHandlePopup(uint64_t id, const Object& row);  // not for the player's own row

  // The server's answer closes the menu.
  void OnInfoClick();
  void OnAddFriendClick();
  void OnSetEliteClick();
  void OnSetElderClick();
  void OnSetChiefClick();
  void OnKickClick();

  Live<Object> handleBtnContent, handleArrow;
  List<Live<Object>> handleBtnList;  // by GuildHandlePermissionType
  uint64_t memberId = 0;

 private:
  size_t ShowButtons(Protocol::GuildMemberType role);  // returns how many
  void Place(float y, size_t buttons);
};
