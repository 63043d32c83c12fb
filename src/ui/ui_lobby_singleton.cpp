#include "ui/ui_lobby_singleton.h"

#include "account/changes.h"

void UILobbySingleton::Awake() {
  SetInstance(this, false);
  AccountChanged().level_completed.Add(this, [this](uint32_t level) { CurCompleteLevelId = level; });
}

bool UILobbySingleton::IsDialogRepeatLevel() const {
  auto level = LevelStaticDataSingleton::Instance()->GetStaticData(CurLevelID);
  return level && level->m_bDialogRepeat;
}

bool UILobbySingleton::IsActivityLevel() const {
  auto level = LevelStaticDataSingleton::Instance()->GetStaticData(CurLevelID);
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
