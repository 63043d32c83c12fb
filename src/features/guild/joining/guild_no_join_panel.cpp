/*
 * Lists guilds a page at a time, keeps one of them selected, and sends the requests to search,
 * apply or found a guild. The click handlers only ask; UpdateGuildList and ShowFoundGuild take the
 * results, replace m_guilds and pass the new selection to ShowBriefGuildInfo, which redraws the
 * rows. A row's click takes the same path, so the highlight, the brief panel and curGuildInfo
 * change together. Page numbers are one-based here and in the requests, but zero-based for
 * ShowPager.
 */
#include "features/guild/joining/guild_no_join_panel.h"

#include "boot/audio/audio_helper.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/drop_down.h"
#include "engine/rich_text.h"
#include "engine/text_field.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/guild_rules.h"
#include "features/guild/joining/guild_msg_panel.h"
#include "features/guild/joining/guild_simple_info_panel.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/lists/pager.h"

void GuildInfoItem::Init(Ref<Protocol::GuildBriefItem> itemInfo, bool isSelected) {
  curItemInfo = itemInfo;
  SetText(nameText, Literal(itemInfo->guildName));
  SetText(scoreText, std::to_string(itemInfo->score));
  SetText(numText, Format("{0}/{1}", itemInfo->memberCnt, itemInfo->maxMemberCnt));
  SetShown(lightObj, isSelected);
}

// The row doesn't light itself: the canvas fills the rows again, which also puts out the one
// selected before.
void GuildInfoItem::OnClick() { object()->FindAbove<GuildNoJoinCanvas>()->ShowBriefGuildInfo(curItemInfo); }

void GuildInfoItem::OnDetailInfoClick() {
  OnClick();
  GuildSimpleInfoPanel::Instance()->Request(curItemInfo);
}

// Puts the canvas in an empty state, with no selection and page 1 of 1, and only then asks for the
// first list, so there is something consistent to see until the answer comes.
void GuildNoJoinCanvas::Start() {
  gameCommonUnit->UpdateData();
  ShowSortOptions();
  ShowBriefGuildInfo(nullptr);
  ShowPager(0, 1, lastPageBtn, nextPageBtn, pageNumText);
  Redraw();
  OnRefreshClick();
}

void GuildNoJoinCanvas::ShowSortOptions() {
  List<std::string> options;
  // options.size() is the index of the entry being built. With Value() at 1, the first entry sees
  // 0 and gets FFFFFFFF, the second sees 1 and gets FFCC26FF.
  for (const char* id : {"StaticScriptText797", "StaticScriptText798"})
    options.push_back(Format("<color=#{0}>{1}</color>",
                             int(options.size()) == sortDropdown->Value() ? "FFCC26FF" : "FFFFFFFF", LanguageText(id)));
  sortDropdown->SetOptions(options);
}

void GuildNoJoinCanvas::AskForPage(uint32_t page) {
  // The dropdown counts from 0 and the list types from 1, so the first option is sent as type 1.
  GuildRequests::GuildListReq(page, Protocol::GuildListType(sortDropdown->Value() + 1));
}

void GuildNoJoinCanvas::UpdateGuildList(const Protocol::GuildListRes& listRes) {
  m_guilds = listRes.guildBriefList;
  curPageNum = listRes.pageNum;
  // An answer with no pages still counts as one, so the pager shows 1 as the total.
  maxPageNum = std::max(listRes.totalPage, 1u);
  // Page 3 of 5 is passed as 2 and 5. The cast comes before the subtraction, to keep it signed.
  ShowPager(int32_t(curPageNum) - 1, int32_t(maxPageNum), lastPageBtn, nextPageBtn, pageNumText);
  SetShown(emptyTip, m_guilds.empty());
  ShowBriefGuildInfo(m_guilds.empty() ? nullptr : m_guilds.front());
}

void GuildNoJoinCanvas::ShowFoundGuild(Ref<Protocol::GuildBriefItem> briefItem) {
  m_guilds = {briefItem};
  ShowPager(0, 1, lastPageBtn, nextPageBtn, pageNumText);
  SetShown(emptyTip, false);
  ShowBriefGuildInfo(briefItem);
}

void GuildNoJoinCanvas::ShowBriefGuildInfo(Ref<Protocol::GuildBriefItem> itemInfo) {
  // OnApplyClick takes its guild from here, so this is set, or cleared, even when the brief panel
  // stays hidden.
  curGuildInfo = itemInfo;
  FillRows<GuildInfoItem>(*guildInfoItem, m_guilds.size(),
                          [&](GuildInfoItem& row, size_t i) { row.Init(m_guilds[i], m_guilds[i] == itemInfo); });
  SetShown(briefPanel, bool(itemInfo));
  if (!itemInfo) return;
  SetText(preNameText, Literal(itemInfo->chiefName));
  SetText(decText, Literal(itemInfo->introduce));
}

void GuildNoJoinCanvas::Redraw() {
  GuildRules::ShowNamePrice(costText, costImage);
  SetShown(msgTipObj, !OwnGuild().inviteList.empty());
  SetText(msgNumText, std::to_string(OwnGuild().inviteList.size()));
}

void GuildNoJoinCanvas::OnCloseClick() { GuildMgr::Instance()->DestoryCanvas(); }
void GuildNoJoinCanvas::OnRefreshClick() { AskForPage(curPageNum); }
void GuildNoJoinCanvas::OnMsgClick() { GuildMsgPanel::Instance()->Show(false); }

void GuildNoJoinCanvas::OnSearchClick() {
  if (!searchInputField->text().empty()) GuildRequests::GuildSearchReq(0, searchInputField->text());
}

void GuildNoJoinCanvas::OnSortClick() {
  // Asks for the page the player is on, not the first, in the order now chosen. The options are
  // built again afterwards because the colour of the chosen one is part of its text.
  OnRefreshClick();
  ShowSortOptions();
  AudioHelper::Instance()->BtnConfirm();
}

void GuildNoJoinCanvas::OnLastPageClick() {
  // The page is unsigned, so this also keeps it from reaching 0. curPageNum changes only in
  // UpdateGuildList, so a second click before the answer asks for the same page again.
  if (curPageNum > 1) AskForPage(curPageNum - 1);
}

void GuildNoJoinCanvas::OnNextPageClick() {
  if (curPageNum < maxPageNum) AskForPage(curPageNum + 1);
}

void GuildNoJoinCanvas::OnApplyClick() {
  if (GuildRules::CheckJoinCooldown("guildnote7") && curGuildInfo) GuildRequests::GuildApplyReq(curGuildInfo->guildId);
}

void GuildNoJoinCanvas::OnCreatClick() {
  guildNameInputField->m_characterLimit = GuildRules::LongestText("GuildNameLimit");
  guildDecInputField->m_characterLimit = GuildRules::LongestText("GuildDesLimit");
  SetShown(createGuildPanel, true);
}

void GuildNoJoinCanvas::OnCreateBtnClick() {
  const std::string name = guildNameInputField->text(), description = guildDecInputField->text();
  // The checks stop at the first that fails, and the form then stays open with what was typed. It
  // closes once the request is sent, without waiting for the answer.
  if (!GuildRules::CheckWords(name + description) || !GuildRules::CheckJoinCooldown("guildnote8") ||
      !GuildRules::CheckNamePrice() || !GuildRules::CheckNameLength(name) ||
      !GuildRules::CheckDescriptionLength(description))
    return;
  GuildRequests::GuildCreateReq(name, description, GuildRules::DefaultNotice());
  SetShown(createGuildPanel, false);
}

void GuildNoJoinPanel::Awake() { SetInstance(this, false); }

// Opening needs the guild screen's own canvas, as this one is placed under its panelRoot.
void GuildNoJoinPanel::Show(bool show) {
  if (show)
    rootCanvas.Open(GuildMgr::Instance()->rootCanvas->panelRoot);
  else
    rootCanvas.Close();
}

MEMBERS(GuildInfoItem, Component, nameText, scoreText, numText, lightObj, curItemInfo, Init, OnClick, OnDetailInfoClick)
MEMBERS(GuildNoJoinCanvas, Component, gameCommonUnit, guildInfoItem, emptyTip, briefPanel, preNameText, decText,
        pageNumText, msgNumText, lastPageBtn, nextPageBtn, msgTipObj, searchInputField, sortDropdown, createGuildPanel,
        costText, costImage, guildNameInputField, guildDecInputField, curPageNum, maxPageNum, curGuildInfo,
        ShowFoundGuild, ShowBriefGuildInfo, Redraw, OnCloseClick, OnRefreshClick, OnSearchClick, OnSortClick,
        OnMsgClick, OnLastPageClick, OnNextPageClick, OnApplyClick, OnCreatClick, OnCreateBtnClick, UpdateGuildList)
MEMBERS(GuildNoJoinPanel, Component, rootCanvas, Show)
