/*
 * Keeps the lobby's memory as a component that can be swapped for a fresh one. Awake registers it
 * as the instance and listens for completed levels. ServeRole replaces it when the role changes,
 * which puts its members back to their defaults, apart from the billboard flag and the role
 * itself. The two level queries look up CurLevelID and answer false when there is no row for it.
 */
#include "ui/ui_lobby_singleton.h"

#include "account/changes.h"
#include "tables/levels.h"

void UILobbySingleton::Awake() {
  SetInstance(this, false);
  AccountChanged().level_completed.Add(this, [this](uint32_t level) { CurCompleteLevelId = level; });
}

void UILobbySingleton::ServeRole(uint64_t roleId) {
  const Live<UILobbySingleton> last = Instance();
  // The same role logging in again keeps its choices.
  if (last->m_role == roleId) return;
  Object* host = last->object();
  // Read before Destroy, because the flag belongs to the run and not to the role.
  const bool has_popped_up = last->IsThisLoginPopBillBoard;
  Destroy(last);
  auto* fresh = host->Add<UILobbySingleton>();
  fresh->m_role = roleId;
  fresh->IsThisLoginPopBillBoard = has_popped_up;
}

bool UILobbySingleton::IsDialogRepeatLevel() const {
  auto level = LevelRow(CurLevelID);
  return level && level->m_bDialogRepeat;
}

bool UILobbySingleton::IsActivityLevel() const {
  auto level = LevelRow(CurLevelID);
  return level && level->m_eBattleType == LevelStaticData::eBattleType::NewScroe;
}

bool UILobbySingleton::IsPvP() const {
  using namespace Protocol;
  return CurMatchType == NormalMatch || CurMatchType == LadderMatch || CurMatchType == FriendMatch ||
         CurMatchType == BrawlMatch || CurMatchType == ArenaMatch;
}

MEMBERS(UILobbySingleton, Component, CurMatchType, PVEType, CurLevelID, CurTeamIndex, CurTowerId, LastMaxTowerFloor,
        CurGuildBossId, UiCurrentChallengePlayerIndex, CurrentChannel, StoryID, PointID, BgScrollPosX, m_ManchineIndex,
        CurBookIndex, CurDifficultType, CutNormalPoint, CutHardPoint, CurCompleteLevelId, MapBookSelectState, dailyType,
        ECollegeLevelType, EPvpPanelState, IBrawlCurrentTeamSelcetIndex, IBrawlCurrentScrollSelcetIndex,
        IBrawlCurrentGroupSelcetIndex, BBrawlIsHeroToLimit, BBrawlIsScrollToLimit, ListBrawlScrollInfo,
        ListBrawlHeroInfo, IsThisLoginPopBillBoard, IsLastSceneLogin, IsDialogRepeatLevel, IsActivityLevel, IsPvP)
