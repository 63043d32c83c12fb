/*
 * Fills the leaderboard screen and switches it between its two tabs. The player tab is drawn from
 * the list already held in the account data, and drawing it also works out the player's own place.
 * The guild tab is fetched page by page: an answer appends to the list, redraws the rows and
 * allows the next request, which scrolling to the bottom sends. The page number, the request flag
 * and the guild list belong together and start afresh whenever the screen is newly opened.
 */
#include "features/pvp/leaderboards/lead_board_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/format.h"
#include "features/pvp/rank_info.h"
#include "features/pvp/shared/rank_place.h"
#include "features/shared/player_line.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/guild.h"
#include "net/protocol/mode.h"
#include "tables/game_config.h"
#include "tables/guild.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

constexpr size_t kMostGuilds = 100;
constexpr float kAtTheEnd = 0.001f;
constexpr uint32_t kPagesAtOnce = 2;  // so that the list fills the view
constexpr float kMostPlayers = 50;    // where the configuration names no limit

// The row is looked up first, so a key absent from the configuration gives the fallback.
float SettingOr(std::string_view key, float otherwise) {
  return GameConfigStaticDataSingleton::Instance()->GetStaticData(key) ? ConfigValue(key) : otherwise;
}

}  // namespace

void LeadBoardCanvas::SelectRankType(int32_t type) { LeadBoardMgr::Instance()->SelectRankType(type); }
void LeadBoardCanvas::OnExitClick() { LeadBoardMgr::Instance()->OnExitClick(); }

void LeadBoardMgr::Awake() { SetInstance(this, false); }

void LeadBoardMgr::Show(bool isShow, int32_t rankType) {
  if (!isShow) return DestoryCanvas();
  // A screen that is already open keeps its guilds and page number, and the scroll listener is
  // added once per opened screen.
  if (!rootCanvas.Raise()) {
    if (!rootCanvas.Open(object())) return;
    GuildDataList.clear();
    guildPage = 1;
    IsUpdateGuild = true;
    rootCanvas->GuildScrollRect->m_change.Add(this, [this](Vector2 position) { OnScrollContent(position); });
  }
  RankType = rankType;
  CutRankType();
}

void LeadBoardMgr::OnExitClick() { Show(false, kWorld); }

void LeadBoardMgr::SelectRankType(int32_t type) {
  // Choosing the current tab again does nothing, so the page is neither redrawn nor requested.
  if (type == RankType) return;
  RankType = type;
  CutRankType();
  // The players already held are drawn at once by CutRankType; this call then asks for fresh ones.
  if (type == kWorld) UI_LobbyEvent::Instance()->OnLeadBoardClick();
}

void LeadBoardMgr::CutRankType() {
  // Types count from 1 and tabs from 0: kGuilds, 2, is the tab at index 1.
  rootCanvas->rankTabs[size_t(RankType) - 1]->SetOn(true);
  SetShown(rootCanvas->worldPage, RankType == kWorld);
  SetShown(rootCanvas->SocietyPage, RankType == kGuilds);
  if (RankType == kGuilds) return UpdateSociety();
  // This must run before InitMyRankInfo, which reads the leaderBoardRank set here.
  UpdateLeadBoard();
  InitMyRankInfo();
}

void LeadBoardMgr::UpdateLeadBoard() {
  AccountData& player = Player();
  const auto& players = player.rankPlayers;
  // With a limit of 50 and 30 players, 30 rows are drawn; with 80 players, 50.
  const size_t count = std::min(size_t(SettingOr("GuildBoardLimit", kMostPlayers)), players.size());
  const size_t with_team = size_t(SettingOr("PVPTeam", 0));
  SetShown(rootCanvas->noRankObj, players.empty());
  // Cleared first, so that a player who has dropped out of the drawn rows doesn't keep an old
  // place. 0 means unranked.
  player.leaderBoardRank = 0;
  FillRows<LeadBoardData>(*rootCanvas->leadBoardDataBase, count, [&](LeadBoardData& row, size_t i) {
    row.UpdateData(int32_t(i), i < with_team, i + 1 == count, players[i]);
    if (players[i]->name == player.RoleInfo->name) player.leaderBoardRank = uint32_t(i) + 1;
  });
}

void LeadBoardMgr::InitMyRankInfo() {
  const PlayerBrief own = PlayerBrief::Own();
  const uint32_t place = Player().leaderBoardRank;
  rootCanvas->ownLine->Show(own);
  rootCanvas->ownPlace->Show(place);
  SetText(rootCanvas->NoRankObj, place == 0 ? LanguageText("RankingNoRank") : "");
  SetShown(rootCanvas->NoRankObj, place == 0);
  rootCanvas->rankInfo->UpdateData(own.rankScore, 0, true, true);
  const auto tier = RankStaticDataSingleton::Instance()->GetStaticDataByScore(own.rankScore);
  SetText(rootCanvas->tierText, Format("{0}  {1}", tier ? tier->m_strName : "", own.rankScore));
}

void LeadBoardMgr::UpdateSociety() {
  if (GuildDataList.empty()) AskForGuilds();
}

void LeadBoardMgr::AskForGuilds() {
  // The flag is cleared as the request goes out, so further scroll events send nothing until an
  // answer or a refusal sets it again.
  if (std::exchange(IsUpdateGuild, false)) GuildRequests::GuildListReq(guildPage, Protocol::GuildList_ScoreAll);
}

void LeadBoardMgr::UpdateGuildList(Ref<Protocol::GuildListRes> listRes) {
  // The answer may arrive after the screen was closed. An empty page leaves the flag cleared,
  // which ends the paging.
  if (!rootCanvas || listRes->guildBriefList.empty()) return;  // no more follow
  ++guildPage;
  for (const auto& guild : listRes->guildBriefList)
    if (GuildDataList.size() < kMostGuilds) GuildDataList.push_back(guild);
  // All rows are filled again from the whole list, not just the new ones.
  FillRows<LeadGuildInfoItem>(*rootCanvas->GuildItem, GuildDataList.size(),
                              [this](LeadGuildInfoItem& row, size_t i) { row.Init(GuildDataList[i], int32_t(i)); });
  // Must be set before the call below, which sends nothing while the flag is false.
  IsUpdateGuild = GuildDataList.size() < kMostGuilds;
  // After page 1 guildPage is 2, so page 2 is requested at once; after page 2 it is 3, and the
  // next request waits for a scroll.
  if (guildPage <= kPagesAtOnce) AskForGuilds();
}

// The page is asked for again at the next scroll, or when the tab is chosen anew.
void LeadBoardMgr::OnGuildListRefused() { IsUpdateGuild = true; }

void LeadBoardMgr::OnScrollContent(Vector2) { CheckViewOnBottom(); }

void LeadBoardMgr::CheckViewOnBottom() {
  // The first page is left to UpdateSociety; an empty list asks for nothing here.
  if (!GuildDataList.empty() && rootCanvas->GuildScrollRect->NormalizedPosition().y <= kAtTheEnd) AskForGuilds();
}

void LeadBoardMgr::ShowGuildGiftDetail(int32_t rankIndex, bool isChief) {
  // Rows count from 0 and the gift table from 1. A place without gifts leaves the panel as it was.
  const auto gifts = GuildStaticDataSingleton::Instance()->GetActivityData(rankIndex + 1);
  if (!gifts) return;
  ShowRewards(rootCanvas->guildGiftItemList,
              RewardsOf(isChief ? gifts->m_ListChiefGiftItem : gifts->m_ListMemberGiftItem));
  SetShown(rootCanvas->guildGiftPanel, true);
}

void LeadBoardMgr::DestoryCanvas() { rootCanvas.Close(); }

MEMBERS(LeadBoardCanvas, Component, rankTabs, worldPage, leadBoardDataBase, noRankObj, playerInfoPanel, ownLine,
        ownPlace, rankInfo, tierText, NoRankObj, SocietyPage, GuildItem, GuildScrollRect, guildGiftPanel,
        guildGiftItemList, SelectRankType, OnExitClick)
MEMBERS(LeadBoardMgr, Component, rootCanvas, GuildDataList, RankType, guildPage, IsUpdateGuild, Show, OnExitClick,
        SelectRankType, CutRankType, UpdateLeadBoard, InitMyRankInfo, UpdateSociety, CheckViewOnBottom,
        ShowGuildGiftDetail, DestoryCanvas, Awake, UpdateGuildList, OnScrollContent)
