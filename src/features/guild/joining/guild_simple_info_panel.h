// The popup with any guild's name, score, introduction and members.
//
//   GuildSimpleInfoPanel::Instance()->Request(brief);
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct GuildBriefItem;
struct GuildMemberInfo;
}  // namespace Protocol

class Text;

class GuildSimpleInfoCanvas : public Component {
 public:
  void OnCloseClick();

  Live<Text> nameText, scoreText, decText;
  Live<Object> playerInfoItem;
};

class GuildSimpleInfoPanel : public SingletonSmart<GuildSimpleInfoPanel> {
 public:
  // Asks the server for the guild's members, and opens when they arrive.
  void Request(Ref<Protocol::GuildBriefItem> briefInfo);
  void OnMemberList(uint32_t guildId, const Protocol::GuildMemberInfo& memberInfo);  // ignores what it didn't ask for
  void Show(const Protocol::GuildBriefItem& briefInfo, const Protocol::GuildMemberInfo& memberInfo);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GuildSimpleInfoCanvas> rootCanvas{"GuildSimpleInfo"};
  Ref<Protocol::GuildBriefItem> curGuildInfo;  // whose members are awaited
};
