/*
 * Fills a list with one row per guild application or per invitation and sends the player's yes or
 * no to the server. Show stores which kind is wanted and then runs Init, which reads the lists
 * from OwnGuild and hands each row one entry. A row keeps that entry and picks its request by
 * which of its two references is set.
 */
#include "features/guild/joining/guild_msg_panel.h"

#include "dispatch/requests/guild_requests.h"
#include "engine/rich_text.h"
#include "features/guild/guild_data.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

// An application shows the applicant and the player's own guild, so guildInfo must exist;
// GuildMsgPanel::Init makes sure of that before it fills the rows. An invitation shows its sender
// and the inviting guild.
void GuildMsgItem::Init(Ref<Protocol::GuildApplyItem> application, Ref<Protocol::GuildInviteItem> invitation) {
  applyInfo = std::move(application);
  inviteInfo = std::move(invitation);
  player->Show(OwnGuild().BriefOf(applyInfo ? applyInfo->memberId : inviteInfo->fromId));
  SetText(guildNameText, Literal(applyInfo ? OwnGuild().guildInfo->guildName : inviteInfo->guildName));
  SetShown(applyObj, bool(applyInfo));
  SetShown(inviteObj, bool(inviteInfo));
}

void GuildMsgItem::OnInfoClick() {
  if (applyInfo)
    player->OpenCard();
  else
    GuildRequests::GuildSearchReq(inviteInfo->guildId, inviteInfo->guildName);  // whose answer asks for the members
}

void GuildMsgItem::OnAgreeClick() { Answer(true); }
void GuildMsgItem::OnRefuseClick() { Answer(false); }

void GuildMsgItem::Answer(bool accepts) {
  if (applyInfo)
    GuildRequests::GuildDealApplyReq(applyInfo->applyId, accepts);
  else
    GuildRequests::GuildDealInviteReq(inviteInfo->inviteId, accepts);
}

void GuildMsgCanvas::OnCloseClick() { GuildMsgPanel::Instance()->DestroyCanvas(); }

void GuildMsgPanel::Awake() { SetInstance(this, false); }

void GuildMsgPanel::Show(bool isApply) {
  rootCanvas.Open(object());
  // Init reads the flag, so it is set first.
  isApplyMsg = isApply;
  Init();
}

void GuildMsgPanel::Init() {
  if (!rootCanvas) return;
  const GuildData& guild = OwnGuild();
  if (isApplyMsg != bool(guild.guildInfo)) return DestroyCanvas();  // the player has joined, or was removed
  const size_t count = isApplyMsg ? guild.applyList.size() : guild.inviteList.size();
  // The flag serves as an index: false picks title 0, true picks title 1.
  ShowOne(rootCanvas->titles, isApplyMsg);
  SetShown(rootCanvas->emptyTipObj, count == 0);
  FillRows<GuildMsgItem>(*rootCanvas->msgItem, count, [&](GuildMsgItem& row, size_t i) {
    row.Init(isApplyMsg ? guild.applyList[i] : nullptr, isApplyMsg ? nullptr : guild.inviteList[i]);
  });
}

void GuildMsgPanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(GuildMsgItem, Component, player, guildNameText, applyObj, inviteObj, applyInfo, inviteInfo, Init, OnInfoClick,
        OnAgreeClick, OnRefuseClick)
MEMBERS(GuildMsgCanvas, Component, msgItem, emptyTipObj, titles, OnCloseClick)
MEMBERS(GuildMsgPanel, Component, rootCanvas, isApplyMsg, Show, Init, DestroyCanvas)
