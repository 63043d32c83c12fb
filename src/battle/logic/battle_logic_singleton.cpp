/*
 * Carries a battle from the server's information to fighters on the field. OnReceiveBattleInfo
 * stores the message, derives the mode flags and schedules GotoBattle, which changes the scene.
 * StartPreload then opens a chain in which the model, animator and effect preloaders report back
 * in turn, until CompletePreload lets UsePreloaded build the sides. The side flags and the preload
 * type are shared by all stages, so they must stay unchanged between the start and the end of a
 * preload. Card effects use the same state but enter the chain at its last stage.
 */
#include "battle/logic/battle_logic_singleton.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_level.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/entry_presenters.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/preload/battle_preload_animator.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/scene/preload/battle_preload_vfx.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/assets.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "tables/npcs.h"
#include "ui/ui_lobby_singleton.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kOpponentFoundSeconds = 0.3f;

bool WaitsForOpponent(Protocol::MatchType type) {
  return type == Protocol::NormalMatch || type == Protocol::LadderMatch || type == Protocol::BrawlMatch ||
         type == Protocol::ArenaMatch;
}

}  // namespace

void BattleLogicSingleton::Awake() { SetInstance(this, false); }

void BattleLogicSingleton::OnReceiveBattleInfo(Ref<Protocol::BattleMessage> msg) {
  const Protocol::BattleInfoExNotify& info = *msg->battle_info_ex_notify;
  m_BattleInfoMsg = msg;
  m_bStartPreload = false;  // the previous battle may have been left while it loaded
  ReconnectMgr::InitMatchType(info.matchType);
  ReconnectMgr::InitLevelId(info.levelId);

  // Null in a battle between players, which turns all four flags below to false instead of leaving
  // them from the previous battle.
  const RowRef<LevelStaticData> level = CurrentLevel();
  m_bInfiniteMode = level && level->m_uiInfiniteId != 0;
  m_bTraining = level && level->m_bTraining;
  m_bSchool = level && level->m_eCollegeStarType != eCollegeLevelType::None;
  m_bNpcTalk = level && level->m_bNpCTalk;

  const bool waited = WaitsForOpponent(UILobbySingleton::Instance()->CurMatchType);
  if (waited) BattleHooks::OnMatchedOpponent();
  // A second message during the wait replaces the pending change of scene and restarts the delay,
  // so the scene isn't loaded twice.
  CancelInvoke(&BattleLogicSingleton::GotoBattle);
  // The four types in WaitsForOpponent get 0.3 seconds after the hook has run; the others,
  // ChallengeMatch among them, get sPvEWaitTime.
  Invoke(&BattleLogicSingleton::GotoBattle, waited ? kOpponentFoundSeconds : BattleDefine::sPvEWaitTime);
}

void BattleLogicSingleton::GotoBattle() {
  DebugOutput::Log("OnBattleInfoNtf");
  UILoadingSceneSingleton::Instance()->GoToScene(BattleDefine::sBattleScene, true);
}

// The pending timer is itself the state, so no flag has to be kept in step with it.
bool BattleLogicSingleton::IsEntering() const { return IsInvoking(&BattleLogicSingleton::GotoBattle); }

Ref<Protocol::BattleInfoExNotify> BattleLogicSingleton::GetBattleInfo() const {
  if (!m_BattleInfoMsg) return nullptr;
  return m_BattleInfoMsg->battle_info_ex_notify;
}

// Swaps a side's data while the scene runs. The old fighters go first, then the team is exchanged,
// and the new fighters are built last. Needs a running BattleLogicStatic and battle information in
// both places.
void BattleLogicSingleton::ReplaceTeam(bool bFriend, Ref<Protocol::GameTeamInfo> team) {
  BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  BattleSide& side = logic.Side(bFriend);
  side.RemoveHeros();
  // Both references are written because InitBattleNtf can give the scene another object than the
  // one kept here. Where they are the same object, the second write changes nothing.
  for (const auto& info : {GetBattleInfo(), logic.m_BattleInfoNtf}) (bFriend ? info->ownTeam : info->enemyTeam) = team;
  // Has to follow the assignment, since CheckBoss reads the enemyTeam that was just stored.
  if (!bFriend) CheckBoss();
  side.InitBattleHeros();
  side.InitBattlePet();
}

void BattleLogicSingleton::OnReceiveInfiniteReviveInfo(Ref<Protocol::GameTeamInfo> ownTeam) {
  ReplaceTeam(true, ownTeam);
  // The indicator stays until UsePreloaded hides it, or until the scene's OnDestroy does if the
  // battle ends first.
  WaitingInfiniteMgr::Instance()->Show(0);
  StartPreload(false, true, false, ePreloadType::Revive);
}

void BattleLogicSingleton::OnReceiveInfiniteEnemyInfo(Ref<Protocol::GameTeamInfo> enemyTeam) {
  ReplaceTeam(false, enemyTeam);
  WaitingInfiniteMgr::Instance()->Show(0);
  // Placed after the old enemies are removed and before the new models load, so that what the old
  // wave alone used can be released first.
  Content().UnloadUnused();
  StartPreload(false, false, true, ePreloadType::Infinite);
}

// The arguments go into members because the later stages are called without any:
// CompletePreloadModel and CompletePreloadAnimator read them back, and UsePreloaded chooses by the
// type.
void BattleLogicSingleton::StartPreload(bool bCommon, bool bFriend, bool bEnemy, ePreloadType preloadType) {
  // Raised before a preloader starts. If one reported back at once, raising it afterwards would
  // leave a finished preload marked as running.
  m_bStartPreload = true;
  m_bPreloadCommon = bCommon;
  m_bPreloadFriend = bFriend;
  m_bPreloadEnemy = bEnemy;
  m_ePreloadType = preloadType;
  // Sounds stand outside the chain: no completion method here waits for them, and the next stage
  // starts on the models' report.
  BattlePreloadSound::Instance()->StartPreload();
  BattlePreloadModel::Instance()->StartPreload(bFriend, bEnemy);
}

// Skips models and animators and ends through CompletePreloadVFXScroll. The type UseScroll makes
// UsePreloaded return early, so no side is rebuilt for a card.
void BattleLogicSingleton::StartPreloadScroll(bool bFriend, uint32_t uiScrollId, std::string strAssetPath) {
  m_strAssetPath = std::move(strAssetPath);
  m_uiPreloadScrollId = uiScrollId;
  m_bPreloadFriend_InBattle = bFriend;
  m_bStartPreload = true;
  m_ePreloadType = ePreloadType::UseScroll;
  BattlePreloadVFX::Instance()->StartPreloadScroll(bFriend, uiScrollId);
}

bool BattleLogicSingleton::IsPreloadFinish() const { return !m_bStartPreload; }

void BattleLogicSingleton::CompletePreloadModel() {
  BattlePreloadAnimator::Instance()->StartPreload(m_bPreloadFriend, m_bPreloadEnemy);
}
void BattleLogicSingleton::CompletePreloadAnimator() {
  BattlePreloadVFX::Instance()->StartPreload(m_bPreloadCommon, m_bPreloadFriend, m_bPreloadEnemy);
}
void BattleLogicSingleton::CompletePreloadVFX() { CompletePreload(); }
void BattleLogicSingleton::CompletePreloadVFXScroll() { CompletePreload(); }

void BattleLogicSingleton::CompletePreload() {
  // Guarded, so that an error while a side is built can't leave the preload running. The scene may be gone by now.
  if (!BattleLogicStatic::IsNull()) RunGuarded("CompletePreload", [this] { UsePreloaded(); });
  // Cleared after UsePreloaded, which still reads the side flags. m_bStartPreload falls last, so
  // IsPreloadFinish stays false while the sides are being built.
  m_bPreloadCommon = m_bPreloadFriend = m_bPreloadEnemy = m_bPreloadFriend_InBattle = false;
  m_uiPreloadScrollId = 0;
  m_bStartPreload = false;
}

void BattleLogicSingleton::UsePreloaded() {
  if (m_ePreloadType == ePreloadType::Reconnect) return ReconnectMgr::Instance()->ShowGame();
  // These two types want the assets loaded and nothing more, so the sides stay untouched.
  if (m_ePreloadType == ePreloadType::UseScroll || m_ePreloadType == ePreloadType::Delay) return;

  BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  if (m_bPreloadFriend) logic.m_Friend.InitBattleInfo();
  if (m_bPreloadEnemy) logic.m_Enemy.InitBattleInfo();
  // A first load stops here: it showed no waiting indicator, and its opening show is started by
  // BattleLogicStatic::Init.
  if (m_ePreloadType == ePreloadType::Normal) return;

  WaitingInfiniteMgr::Instance()->Hide();
  // Just Infinite and Revive get this far, so the else branch means a revive.
  if (m_ePreloadType == ePreloadType::Infinite)
    MsgProcess_InfiniteLevelNtf::Instance()->StartHeroPrepares();
  else
    MsgProcess_ReviveNtf::Instance()->StartHeroPrepares();
}

// One boss among the enemy's NPCs is enough, and an empty team gives false. An NPC without a table
// row is logged and counts as no boss. Needs the battle information, with its enemyTeam, to be
// there.
void BattleLogicSingleton::CheckBoss() {
  m_bBoss = std::ranges::any_of(GetBattleInfo()->enemyTeam->selfHeros, [](const auto& hero) {
    if (!hero->isNpc) return false;
    const RowRef<NpcStaticData> npc = NpcRow(hero->heroId);
    if (!npc) DebugOutput::LogError("BattleLogicSingleton CheckBoss null == npcData");
    return npc && npc->m_bBoss;
  });
}

bool BattleLogicSingleton::IsBoss() const { return m_bBoss; }
bool BattleLogicSingleton::IsPvE() const { return GetBattleInfo() && GetBattleInfo()->matchType == Protocol::PveMatch; }
bool BattleLogicSingleton::IsChallenge() const {
  return GetBattleInfo() && GetBattleInfo()->matchType == Protocol::ChallengeMatch;
}

// A hero's id serves as the piece id directly, while an NPC's id leads to a table row that names
// the piece. An NPC without a row gives 0.
uint32_t BattleLogicSingleton::GetPieceId(const Protocol::GameHeroInfo& info) {
  if (!info.isNpc) return info.heroId;
  const RowRef<NpcStaticData> npc = NpcRow(info.heroId);
  return npc ? npc->m_uiPieceId : 0;
}

MEMBERS(BattleLogicSingleton, Component, m_BattleInfoMsg, m_bInfiniteMode, m_bTraining, m_bSchool, m_bBoss, m_bNpcTalk,
        m_fBattleTextDiff, m_fShowTurnDuration, m_fShowSkillDuration, OnReceiveBattleInfo, GotoBattle, StartPreload,
        StartPreloadScroll, IsPreloadFinish, CompletePreload, OnReceiveInfiniteReviveInfo, OnReceiveInfiniteEnemyInfo,
        CheckBoss, IsBoss, IsPvE, IsChallenge, GetPieceId, CompletePreloadModel, CompletePreloadAnimator,
        CompletePreloadVFX, CompletePreloadVFXScroll)
