// The leaderboard: the players by their score on the ladder, and the guilds by theirs.
#pragma once

#include "engine/scroll_view.h"
#include "engine/toggle.h"
#include "features/pvp/leaderboards/lead_board_rows.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct GuildListRes;
}

class LeadBoardCanvas : public Component {
 public:
  void SelectRankType(int32_t type);
  void OnExitClick();

  List<Live<Toggle>> rankTabs;  // by the type of page
  Live<Object> worldPage, leadBoardDataBase, noRankObj;
  Live<PlayerInfoPanel> playerInfoPanel;
  // The player's own line.
  Live<PlayerLine> ownLine;
  Live<RankPlace> ownPlace;
  Live<RankInfo> rankInfo;
  Live<Text> tierText, NoRankObj;

  Live<Object> SocietyPage, GuildItem;
  Live<ScrollView> GuildScrollRect;
  Live<Object> guildGiftPanel;
  RewardCells guildGiftItemList;
};

class LeadBoardMgr : public SingletonSmart<LeadBoardMgr> {
 public:
  static constexpr int32_t kWorld = 1, kGuilds = 2;

  // The world page shows Player().rankPlayers; UI_LobbyEvent::OnLeadBoardClick asks for them and opens it.
  void Show(bool isShow, int32_t rankType);
  void OnExitClick();
  void SelectRankType(int32_t type);
  void CutRankType();
  void UpdateLeadBoard();
  void InitMyRankInfo();
  void UpdateSociety();  // asks for the first guilds, unless they are there
  void UpdateGuildList(Ref<Protocol::GuildListRes> listRes);
  void OnGuildListRefused();
  void OnScrollContent(Vector2 position);
  void CheckViewOnBottom();
  void ShowGuildGiftDetail(int32_t rankIndex, bool isChief);
  void DestoryCanvas();
  void Awake() override;

  OwnedScreen<LeadBoardCanvas> rootCanvas{"LeadBoard"};
  List<Ref<Protocol::GuildBriefItem>> GuildDataList;  // at most 100
  int32_t RankType = kWorld;
  uint32_t guildPage = 1;      // the next one to ask for
  bool IsUpdateGuild = false;  // that page may be requested now

 private:
  void AskForGuilds();
};
