// The battle logic's life with its scene, and the teams.
#include "battle/logic/battle_logic_static.h"

#include "battle/logic/action.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/presenters/battle_start.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/routine_value.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "tables/npcs.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kReplayPauseSeconds = 1;

constexpr std::pair<std::string_view, int> kSideLayers[] = {{"SideA", 8}, {"SideB", 9}};

// Goes by the player's view and not by the server's team: the own side is SideB, layer 9, and the
// opponent SideA, layer 8, even when the player is TeamA.
const char* LayerOfSide(bool bFriend) { return bFriend ? "SideB" : "SideA"; }

}  // namespace

BattleLogicStatic::BattleLogicStatic() = default;
BattleLogicStatic::~BattleLogicStatic() = default;

void BattleLogicStatic::Awake() {
  SetInstance(this, false);
  HideVFX();
  // Has to come before prepare, which copies m_UICamera into each canvas.
  if (!LoadingCanvasMgr::IsNull()) m_UICamera = LoadingCanvasMgr::Instance()->renderCamera;
  auto prepare = [this](Canvas& canvas) {
    canvas.m_camera = m_UICamera;
    return canvas.object()->GetOrAdd<CanvasGroup>();
  };
  if (m_BattleCanvasDown) m_BattleCanvasDownCG = prepare(*m_BattleCanvasDown);
  if (m_BattleCanvasUp) m_BattleCanvasUpCG = prepare(*m_BattleCanvasUp);
  AddPresenters();
  // Without the singleton m_BattleInfoNtf stays null, and Init then returns without opening a
  // battle.
  if (!BattleLogicSingleton::IsNull()) InitBattleNtf(BattleLogicSingleton::Instance()->GetBattleInfo());
}

void BattleLogicStatic::Start() { BattleHooks::LoadResultScreen(); }

void BattleLogicStatic::Update() {
  // During a reconnect neither the fighters nor the queue advance here.
  if (ReconnectMgr::IsRunning()) return;
  for (const BattleSide* side : {&m_Friend, &m_Enemy}) {
    // Guarded one by one, so that an error in one fighter doesn't keep the others, or the message
    // queue below, from their update.
    for (const auto& hero : side->FrontHeros()) RunGuarded("Hero.Update", [&hero] { hero->Update(); });
    if (side->m_Pet) RunGuarded("Pet.Update", [side] { side->m_Pet->Update(); });
  }
  // Fighters are updated above this test because they already move while they enter, when messages
  // must still wait.
  if (!m_bBattleStart) return;

  // A replay holds a phase start at the head of the queue for a second. IsMsgEmpty is asked first,
  // so GetCurMsg is compared only when there is a head.
  const bool pauses =
      !IsMsgEmpty() && GetCurMsg()->protocolId == Protocol::PID_PHASESTART_NTF && BattleHooks::IsReplay();
  if (!pauses) return UpdateListMsg();
  // The exchange lets the first frame alone schedule the call: it finds false and leaves true. The
  // frames after it find true and do nothing, so a pause of 60 frames gives one UpdateListMsg and
  // not 60.
  if (!std::exchange(inInvoke, true)) Invoke(&BattleLogicStatic::UpdateListMsg, kReplayPauseSeconds);
}

void BattleLogicStatic::LateUpdate() {
  if (ReconnectMgr::IsRunning()) return;
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& [position, hero] : side->m_FrontHeros) hero->LateUpdate();
}

void BattleLogicStatic::OnDestroy() {
  // Goes through m_AllHeros and not the rows, because HeroDead takes a fighter out of the front
  // row and the dead have to be disposed of too.
  for (const auto& [index, hero] : m_AllHeros) hero->Dispose();
  // The side lets go of its pet before Dispose runs, so code reached from there finds no pet
  // instead of one half taken down.
  for (BattleSide* side : {&m_Friend, &m_Enemy})
    if (Ref<Pet> pet = std::exchange(side->m_Pet, nullptr)) pet->Dispose();
  // The indicator outlives the scene: a lost connection may end this battle while the next wave is loading.
  if (auto wait = WaitingInfiniteMgr::Instance()) wait->Hide();
}

void BattleLogicStatic::InitBattleNtf(Ref<Protocol::BattleInfoExNotify> ntf) {
  m_BattleInfoNtf = std::move(ntf);
  // IsFriendTeam and GetEnemyTeamType build on this value. Null information leaves it unchanged.
  if (m_BattleInfoNtf) m_TeamType = Protocol::TeamType(m_BattleInfoNtf->ownTeamId);
}

// The information must be set by now. PvE names its level by id; every other match type chooses by
// sceneRandom.
void BattleLogicStatic::OnLoadingFinish() {
  if (IsPvEMatch())
    BattlePreloadLevel::Instance()->LoadLevelPvE(m_BattleInfoNtf->levelId);
  else
    BattlePreloadLevel::Instance()->LoadLevelPvP(int32_t(m_BattleInfoNtf->sceneRandom));
}

void BattleLogicStatic::Init() {
  if (BattleLogicSingleton::IsNull() || MsgProcess_BattleInitNtf::IsNull() || !m_BattleInfoNtf) return;
  // m_bBattleStart alone wouldn't do, as it is still false while fighters enter.
  // m_eMsgProcessState keeps the kind of the last show, so it also stops a call that comes after a
  // show has begun.
  if (m_bBattleStart || m_eMsgProcessState != eMsgProcessState::None) return;  // a battle opens once
  DebugOutput::Log("Friend TeamType" + std::to_string(m_TeamType));
  MsgProcess_BattleInitNtf::Instance()->Process();
}

void BattleLogicStatic::InitBattleUI() {
  AutoBattleStatic::Instance()->Init();
  BattleSpeedStatic::Instance()->Init();
  HeroActionOrderStatic::Instance()->InitFirstTurnPriority(Protocol::TeamType(m_BattleInfoNtf->speedRandom));
  for (BattleSide* side : {&m_Friend, &m_Enemy}) {
    const Protocol::GameTeamInfo& team = side->GetTeamInfo();
    ProfileStatic::Instance()->Panel(side->IsFriend()).SetName(team.playerInfo->name);
    // The own hand arrives as a list, so three entries in selfCards give 3. For the opponent the
    // count is taken from cardNum.
    side->m_uiScroll = side->IsFriend() ? uint32_t(team.selfCards.size()) : team.cardNum;
    side->m_uiScrollBox = team.poolCardNum;
    side->ShowScrollCount();
    side->ShowHerosCount();
  }
}

// Refreshes the enemy's panel for a new wave from the message alone. The fighters themselves are
// exchanged by BattleLogicSingleton::ReplaceTeam.
bool BattleLogicStatic::InitInfiniteLevel(const Protocol::NewInfiniteLevelNotify& ntf) {
  ProfilePanel& panel = ProfileStatic::Instance()->Panel(false);
  panel.SetName(ntf.teamInfo->playerInfo->name);
  m_Enemy.m_uiScroll = ntf.teamInfo->cardNum;
  m_Enemy.ShowScrollCount();
  // Counted from the message, so the number doesn't depend on whether the new enemies have been
  // built yet.
  panel.SetHerosCount(uint32_t(GetHerosCount(ntf.teamInfo->selfHeros)));
  return true;
}

BattleSide& BattleLogicStatic::Side(bool bFriend) { return bFriend ? m_Friend : m_Enemy; }
const BattleSide& BattleLogicStatic::Side(bool bFriend) const { return bFriend ? m_Friend : m_Enemy; }
bool BattleLogicStatic::IsFriendTeam(uint32_t team) const { return team == uint32_t(m_TeamType); }
Protocol::TeamType BattleLogicStatic::GetEnemyTeamType() const {
  return m_TeamType == Protocol::TeamA ? Protocol::TeamB : Protocol::TeamA;
}
bool BattleLogicStatic::IsPvEMatch() const {
  return m_BattleInfoNtf && m_BattleInfoNtf->matchType == Protocol::PveMatch;
}

// Files a fighter by his present position, whether he is new, revived or moved. Erasing goes by
// identity, so he never stands in two places, and whoever held the target position is overwritten.
void BattleLogicStatic::AddHero(Ref<Hero> hero) {
  BattleSide& side = Side(hero->IsFriend());
  // A revived fighter may come back at another position.
  for (auto* row : {&side.m_FrontHeros, &side.m_BackHeros})
    std::erase_if(*row, [&hero](const auto& entry) { return entry.second == hero; });
  // The key is the position within the whole team. If the front row held 3, position 2 would be
  // key 2 in front and position 3 would be key 3 in the back row, not key 0.
  const uint32_t position = hero->GetPosition();
  (position < BattleDefine::cMaxTeamFrontHeroCount ? side.m_FrontHeros : side.m_BackHeros)[int32_t(position)] = hero;
  m_AllHeros[hero->GetIndex()] = hero;
}

// Expects the preloader to have the model by now. Without one the fighter stays in the rows and
// takes part in the logic, but gets no state manager, layer or starting place.
void BattleLogicStatic::AddHeroModel(Ref<Hero> hero) {
  hero->m_HeroModel = BattlePreloadModel::Instance()->GetModel(hero->IsFriend(), hero->GetIndex());
  if (!hero->m_HeroModel) return;
  hero->InitStateMgr(hero->IsFriend());
  InitLayerMask(hero->GetEntity(), LayerOfSide(hero->IsFriend()));
  BattleLogicPos::Instance()->InitHeroBorn(*hero);
}

void BattleLogicStatic::AddPetHeroModel(Ref<Pet> pet) {
  if (!pet) return;
  pet->m_HeroModel = BattlePreloadModel::Instance()->GetPetModel(pet->IsFriend());
  if (!pet->m_HeroModel) return;
  pet->GetEntity()->SetParent(BattleLogicPos::Instance()->Side(pet->IsFriend()).m_Pet);
  // Follows SetParent because a local position counts from the parent: zero puts the pet exactly
  // on its side's anchor.
  pet->GetEntity()->SetLocalPosition({});
  pet->InitStateMgr(pet->IsFriend());
  InitLayerMask(pet->GetEntity(), LayerOfSide(pet->IsFriend()));
}

// Both positions are written before AddHero files anyone. With the downed fighter at 1 and the
// substitute at 4, the first AddHero clears 4 and overwrites 1 with the substitute, and the second
// puts the downed one at 4. A null on either side leaves both where they are.
void BattleLogicStatic::ReplaceHero(int32_t iDownHeroPos, Ref<Hero> downHero, int32_t iUpHeroPos, Ref<Hero> upHero) {
  if (!downHero || !upHero) return;
  upHero->m_HeroAttr->heroPosition = uint32_t(iDownHeroPos);
  downHero->m_HeroAttr->heroPosition = uint32_t(iUpHeroPos);
  AddHero(upHero);
  AddHero(downHero);
}

// Removes by identity, not by position. The fighter stays in m_AllHeros, so he can still be found
// by index, and a revival returns him through AddHero.
void BattleLogicStatic::HeroDead(const Hero& hero) {
  std::erase_if(Side(hero.IsFriend()).m_FrontHeros, [&hero](const auto& entry) { return entry.second.get() == &hero; });
}

// Leaves out null entries and crystals, while an NPC without a table row still counts. A hero, a
// crystal, a null and an NPC without a row therefore give 2.
int32_t BattleLogicStatic::GetHerosCount(const List<Ref<Protocol::GameHeroInfo>>& heros) {
  return int32_t(std::ranges::count_if(heros, [](const auto& hero) {
    if (!hero || !hero->isNpc) return bool(hero);
    const RowRef<NpcStaticData> npc = NpcRow(hero->heroId);
    return !npc || !npc->m_bCrystal;
  }));
}

// Walks down the whole tree, since setting a layer on an object is done for each child separately.
// A name missing from kSideLayers changes no layer.
void BattleLogicStatic::InitLayerMask(Object* go, std::string_view str) {
  if (!go) return;
  for (const auto& [name, layer] : kSideLayers)
    if (name == str) go->SetLayer(layer);
  // An inactive child is passed over with everything below it, so parts switched on later keep
  // their layer unless this runs again.
  for (Object* child : go->children())
    if (child->IsActiveSelf()) InitLayerMask(child, str);
}

// The function is taken by value, so the coroutine owns it during the wait and the caller's copy
// may be gone. What it captures by reference or pointer must still exist when the delay ends.
Routine BattleLogicStatic::DelayFunction(std::function<void()> action, float delay) {
  co_await Seconds{delay};
  action();
}

// UseSkill is listed with its signature because the class has two overloads, and the name alone
// would be ambiguous.
MEMBERS(BattleLogicStatic, Component, m_BattleCanvasDown, m_BattleCanvasUp, m_BattleCanvasResult, m_FriendActionVFX,
        m_EnemyActionVFX, m_FriendSelectedVFX, m_EnemySelectedVFX, m_UICamera, m_BattleInfoNtf, m_TeamType,
        m_eMsgProcessState, m_fMsgHandleMaxTime, m_bBattleStart, m_bSelfPhaseEnd, m_uiPhaseUseScrollCount,
        m_uiUsingScrollIndex, m_uiReplaceHeroIndex, m_uiLastActionHeroId, m_bRestart, Init, InitBattleNtf, InitBattleUI,
        OnLoadingFinish, UpdateListMsg, GetCurMsg, IsMsgEmpty, HasScrollMsg, IsShowEnd, WhatItWaitsFor, MsgShowStart,
        MsgShowEnd, HandleCacheMsg, IsFriendTeam, IsPvEMatch, SetCurHero, GetCurHeroIndex, IsCurHeroControllable,
        GetHeroIndexByPos, GetHeroNameByIndex, IsHeroValidByIndex, IsHeroFriend, IsDead, GetPetSkillRate, GetPetTalents,
        HideVFX, HideEnemyHeros, ShowBattleUI, ShowFrontHeros, GetScrollCount, GetScrollId, GetScrollIndex,
        GetScrollManaCost, CheckHaveScroll, PrintAllScroll, CheckUseSkillCondition_Skill, CheckOperation_Scroll,
        CheckUseCondition_Scroll, CheckUseSkillCondition_Wait, CheckUseSkillCondition_Replace, AnyScrollAvailable,
        AnySkillAvailable, ShowOperation, (UseSkill, void(uint32_t)), SendBattleUseSkillReq, UseScroll, UseAction_Wait,
        UseAction_Replace, Replace, Surrender, InitInfiniteLevel, IsScrollShowEnd, ScrollMsgShowStart, ScrollMsgShowEnd,
        CacheActionStartNtf, CacheAttrChangeNtf, CacheRecoverHpNtf, CacheBattleEndNtf, CacheUseSkillRes,
        CacheUseScrollRes, CacheWaitRes, OnReplaceByServer, OnBattleChatNtf, OnClearSkillCDNtf, OnActionListNtf,
        OnWaitNtf, GetEnemyTeamType, AddHero, AddHeroModel, AddPetHeroModel, ReplaceHero, HeroDead, GetHerosCount,
        InitLayerMask, GetCurHero, GetCurHeroJob, GetCurHeroColor, GetSecondHeroColor, GetCurHeroStarLevel,
        GetCurHeroCritical, GetCurHeroInsight, GetCurHeroExtraPower, GetCurHeroExtraAttack, GetCurHeroExtraCost,
        GetCurHeroSkillCount, GetHeroByIndex, GetHeroByPos, GetHeroJobByPos, GetHeroPosByIndex, GetFirstFriendHero,
        IsHeroValidByPos, IsHeroEnemy, IsNpc, IsExState, IsLast, IsAnyFrontHeroInState, SetTauntHero, GetTauntHero,
        GetTauntHeroIndex, IsHeroTaunt, IsAnyEnemyTaunt, IsEnemyAllTaunt, IsAnyFriendFrontHeroTauntExcept,
        IsAnyFriendFrontHeroIsJobExcept, IsAnyFriendFrontHeroIsColorExcept, IsFriendFrontHerosSameGender, GetColors,
        GetPetTalentType, GetTalentSkillRate, OnHeroSelectHint, OnHeroSelect, EnableAllHeroDetailPick,
        HideFrontHerosExcept, CommonAttrChange_GetParam, CommonAttrChange_IsDead, CommonAttrChange_Complete,
        AddCommonAttrChange, AddScroll, RemoveScroll, GetScrollManaCostByIndex, GetScrollIdByIndex,
        GetRemoveScrollCardIndex, HandleScrollManaCost, HandleUpdateScrollInfoNtf, HandleUseScrollRes, HandleGetScroll,
        DelayFunction)
