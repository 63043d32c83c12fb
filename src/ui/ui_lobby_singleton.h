// What the lobby remembers from one screen to the next and across a battle: what is being prepared, and the pages on
// which screens open again. It is no copy of the server's state; a member keeps its value until a screen writes it.
#pragma once

#include <optional>

#include "foundation/lobby_types.h"
#include "foundation/singleton_smart.h"
#include "net/protocol/match.h"
#include "tables/battle_hubs.h"
#include "tables/brawl_records.h"
#include "tables/levels.h"

enum class eMapBookSelectState { Model, Adv, NewPage, ZhiXian, College, Tower };
enum class ePvpPanelState {
  None,
  Main,
  Match,
  Rank,
  Challenge,
  TimeLimit_Model,
  TimeLimit_Arena,
  TimeLimit_Brawl,
  TimeLimit_Balance
};

class UILobbySingleton : public SingletonSmart<UILobbySingleton> {
 public:
  bool IsDialogRepeatLevel() const;  // the level plays its story on every attempt
  bool IsActivityLevel() const;      // it belongs to the points event
  bool IsPvP() const;                // challenges and balance matches don't count
  // Called at each login. What another role has chosen ends here.
  static void ServeRole(uint64_t roleId);
  void Awake() override;

  // The battle that is being prepared or played.
  Protocol::MatchType CurMatchType = Protocol::PveMatch;
  Protocol::PveType PVEType = Protocol::Normal_Pve;
  uint32_t CurLevelID = 0;
  uint32_t CurTeamIndex = 0;
  uint32_t CurTowerId = 0;
  uint32_t LastMaxTowerFloor = 0;  // when the tower's battle was entered
  int32_t CurGuildBossId = 0;
  uint32_t UiCurrentChallengePlayerIndex = 0;
  std::optional<std::string> CurrentChannel;  // the password of a friend match
  uint32_t StoryID = 0, PointID = 0;          // of a side story
  float BgScrollPosX = 0;                     // of the side story's panel
  int32_t m_ManchineIndex = 0;                // the stage of a practice battle

  // The adventure.
  uint32_t CurBookIndex = 0;
  eDifficultType CurDifficultType = eDifficultType::Normal;
  uint32_t CutNormalPoint = 1, CutHardPoint = 41;  // the book that a switch to that difficulty shows
  uint32_t CurCompleteLevelId = 0;                 // the level that was completed last; the map reads and clears it

  // The pages on which screens open.
  eMapBookSelectState MapBookSelectState = eMapBookSelectState::Model;
  DailyType dailyType = DailyType::none;
  eCollegeLevelType ECollegeLevelType = eCollegeLevelType::OneStar;
  ePvpPanelState EPvpPanelState = ePvpPanelState::Main;

  // The brawl's editor; -1 while nothing is chosen.
  int32_t IBrawlCurrentTeamSelcetIndex = -1, IBrawlCurrentScrollSelcetIndex = -1, IBrawlCurrentGroupSelcetIndex = -1;
  bool BBrawlIsHeroToLimit = false, BBrawlIsScrollToLimit = false;  // the selection is complete
  List<BrawlScrollInfo> ListBrawlScrollInfo;
  List<uint32_t> ListBrawlHeroInfo;

  bool IsThisLoginPopBillBoard = false;  // the billboard pops up once in a run
  bool IsLastSceneLogin = false;         // until the lobby's hero has greeted

 private:
  uint64_t m_role = 0;
};
