/*
 * Shows a guild's details in two steps, because the members have to be fetched first. Request
 * keeps the brief and asks for the members; OnMemberList matches the answer to that brief and
 * passes both to Show, which opens the canvas and fills it.
 */
#include "features/guild/joining/guild_simple_info_panel.h"

#include "dispatch/requests/guild_requests.h"
#include "engine/rich_text.h"
#include "features/guild/guild_player_info_item.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void GuildSimpleInfoCanvas::OnCloseClick() { GuildSimpleInfoPanel::Instance()->DestroyCanvas(); }

void GuildSimpleInfoPanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void GuildSimpleInfoPanel::Request(Ref<Protocol::GuildBriefItem> briefInfo) {
  // A later request replaces the earlier one: after asking for guild 5 and then 8, the answer for
  // 5 is dropped and the one for 8 opens the popup.
  curGuildInfo = std::move(briefInfo);
  GuildRequests::GuildMemberListReq(curGuildInfo->guildId);
}

void GuildSimpleInfoPanel::OnMemberList(uint32_t guildId, const Protocol::GuildMemberInfo& memberInfo) {
  // The exchange empties curGuildInfo before Show runs, so a repeated answer is ignored, while the
  // returned reference keeps the brief alive until Show is done.
  if (curGuildInfo && curGuildInfo->guildId == guildId) Show(*std::exchange(curGuildInfo, nullptr), memberInfo);
}

void GuildSimpleInfoPanel::Show(const Protocol::GuildBriefItem& briefInfo,
                                const Protocol::GuildMemberInfo& memberInfo) {
  if (!rootCanvas.Open(object())) return;
  SetText(rootCanvas->nameText, Literal(briefInfo.guildName));
  SetText(rootCanvas->scoreText, std::to_string(briefInfo.score));
  SetText(rootCanvas->decText, Literal(briefInfo.introduce));
  FillRows<GuildPlayerInfoItem>(
      *rootCanvas->playerInfoItem, memberInfo.memberList.size(),
      [&](GuildPlayerInfoItem& row, size_t i) { row.InitGuildRole(*memberInfo.memberList[i]); });
}

void GuildSimpleInfoPanel::DestroyCanvas() {
  // Forgets a request still under way too, so that its answer can't open the popup again.
  curGuildInfo = nullptr;
  rootCanvas.Close();
}

MEMBERS(GuildSimpleInfoCanvas, Component, nameText, scoreText, decText, playerInfoItem, OnCloseClick)
MEMBERS(GuildSimpleInfoPanel, Component, rootCanvas, curGuildInfo, Request, DestroyCanvas, Show)
