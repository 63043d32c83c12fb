// The list of applications, for a guild's officers, or of invitations, for a player without a guild.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct GuildApplyItem;
struct GuildInviteItem;
}  // namespace Protocol

class PlayerLine;
class Text;

class GuildMsgItem : public Component {
 public:
  // One of the two is null.
  void Init(Ref<Protocol::GuildApplyItem> application, Ref<Protocol::GuildInviteItem> invitation);
  void OnInfoClick();
  void OnAgreeClick();
  void OnRefuseClick();

  Live<PlayerLine> player;
  Live<Text> guildNameText;
  Live<Object> applyObj, inviteObj;
  Ref<Protocol::GuildApplyItem> applyInfo;
  Ref<Protocol::GuildInviteItem> inviteInfo;

 private:
  void Answer(bool accepts);
};

class GuildMsgCanvas : public Component {
 public:
  void OnCloseClick();

  Live<Object> msgItem, emptyTipObj;
  List<Live<Object>> titles;  // for invitations, for applications
};

class GuildMsgPanel : public SingletonSmart<GuildMsgPanel> {
 public:
  void Show(bool isApply);
  void Init();  // fills the list if it is open
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GuildMsgCanvas> rootCanvas{"GuildMsg"};
  bool isApplyMsg = false;
};
