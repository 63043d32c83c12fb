// A row for a guild's member, or for a player whom the guild could invite.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct GuildMemberItem;
}

class Outline;
class PlayerLine;
class Text;

class GuildPlayerInfoItem : public Component {
 public:
  void InitGuildRole(const Protocol::GuildMemberItem& memberInfo);
  void InitRecruitRole(uint64_t id, uint32_t score);
  void UpdateInviteSate(bool isInvite);
  void Selected(bool isSelected);
  uint64_t roleId() const;

  void OnClick();  // in the list of the player's own guild
  void OnLookInfoClick();
  void OnInviteClick();

  void InitBaseInfo(uint64_t id, uint32_t score);

  // A template has the parts that its list needs.
  Live<PlayerLine> player;
  Live<Text> scoreText, honorText, lastLoginText;
  Live<Outline> lastLoginOutline;
  List<Live<Object>> jobObjList;  // by GuildMemberType
  Live<Object> lightObj, teamInfoBtn, recruitBtn, havaTip;
};
