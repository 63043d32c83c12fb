/*
 * Builds, queries and clears one side's fighters, pet and marks. The rows, the pet and the card
 * counts live in the side itself, while the map of all fighters, the current fighter, the mark
 * objects and the battle information belong to BattleLogicStatic, where m_bFriend picks this
 * side's share. Building reads the side's team record, creates the fighters and the pet, and then
 * adds their models; RemoveHeros takes all of that away again. Queries work on lists copied from
 * the two position maps, and the card and fighter counts are passed on to the profile panel.
 */
#include "battle/logic/battle_side.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/profile_static.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/pets.h"

namespace {

List<Ref<Hero>> HerosOf(const std::map<int32_t, Ref<Hero>>& row) {
  List<Ref<Hero>> heros;
  heros.reserve(row.size());
  for (const auto& [position, hero] : row) heros.push_back(hero);
  return heros;
}

// The model's guid is reached through the fighter, so the model has to be removed before the
// fighter is disposed.
void DisposeWithModel(Fighter& fighter) {
  if (fighter.m_HeroModel) HeroModelMgr::Instance()->ForceRemoveHeroModel(fighter.m_HeroModel->guid);
  fighter.Dispose();
}

// The mark is detached and hidden but not destroyed, because BattleLogicStatic keeps it for later
// use.
void ParkMark(Object* mark) {
  if (!mark) return;
  mark->SetParent(nullptr);
  mark->SetLocalPosition({});
  mark->SetActive(false);
}

}  // namespace

BattleSide::BattleSide(bool bFriend) : m_bFriend(bFriend) {}

Protocol::TeamType BattleSide::GetTeamType() const {
  const BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  return m_bFriend ? logic.m_TeamType : logic.GetEnemyTeamType();
}

Protocol::GameTeamInfo& BattleSide::GetTeamInfo() const {
  const Protocol::BattleInfoExNotify& info = *BattleLogicStatic::Instance()->m_BattleInfoNtf;
  return *(m_bFriend ? info.ownTeam : info.enemyTeam);
}

void BattleSide::InitBattleInfo() {
  InitBattleHeros();
  InitBattlePet();
  InitBattleHeroModel();
  InitBattlePetHeroModel();
}

void BattleSide::InitBattleHeros() {
  for (const auto& info : GetTeamInfo().selfHeros) CreateHero(info);
}

Ref<Hero> BattleSide::CreateHero(Ref<Protocol::GameHeroInfo> info) {
  auto hero = New<Hero>();
  // The team is set first, so that InitHeroAttr and AddHero already find the fighter on the right
  // side.
  hero->m_TeamType = GetTeamType();
  hero->InitHeroAttr(std::move(info));
  BattleLogicStatic::Instance()->AddHero(hero);
  return hero;
}

void BattleSide::InitBattlePet() {
  if (!GetTeamInfo().petInfo) return;
  m_Pet = New<Pet>();
  m_Pet->m_TeamType = GetTeamType();
  m_Pet->InitPetAttr(GetTeamInfo().petInfo);
}

void BattleSide::InitBattleHeroModel() {
  // Goes through the rows, so a fighter who isn't in one of them by now gets no model here.
  for (const auto& hero : AllHeros()) BattleLogicStatic::Instance()->AddHeroModel(hero);
}

void BattleSide::InitBattlePetHeroModel() {
  // The test is on the record but the argument is m_Pet, so InitBattlePet must have run before.
  if (GetTeamInfo().petInfo) BattleLogicStatic::Instance()->AddPetHeroModel(m_Pet);
}

void BattleSide::RemoveHeros() {
  BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  // Marks and looks are reset while the rows are still filled; ResetLookAt walks AllHeros and
  // would find nobody once they are cleared.
  ResetVFX();
  ResetLookAt();
  m_bFriend ? HeroCommonInfoStatic::Instance()->ResetFriend() : HeroCommonInfoStatic::Instance()->ResetEnemey();

  // m_AllHeros also has the dead, who are in neither row.
  std::erase_if(logic.m_AllHeros, [this](const auto& entry) {
    // Both sides share this map, so the other side's fighters must stay in it.
    if (entry.second->IsFriend() != m_bFriend) return false;
    DisposeWithModel(*entry.second);
    return true;
  });
  // The current fighter is shared as well and is left alone when he belongs to the other side.
  if (logic.m_CurHero && logic.m_CurHero->IsFriend() == m_bFriend) logic.m_CurHero = nullptr;
  m_FrontHeros.clear();
  m_BackHeros.clear();
  if (m_Pet) DisposeWithModel(*m_Pet);
  m_Pet = nullptr;
}

void BattleSide::ResetVFX() {
  for (const auto& mark : SelectedMarks()) ParkMark(mark);
  ParkMark(GetActionVFX());
}

void BattleSide::ResetLookAt() {
  for (const auto& hero : AllHeros()) BattleLogicPos::Instance()->ResetHeroLookAt(*hero);
}

List<Ref<Hero>> BattleSide::FrontHeros() const { return HerosOf(m_FrontHeros); }
List<Ref<Hero>> BattleSide::BackHeros() const { return HerosOf(m_BackHeros); }

List<Ref<Hero>> BattleSide::AllHeros() const {
  List<Ref<Hero>> heros = FrontHeros();
  // Both maps are sorted by position and the front row has the lower ones, so appending the back
  // row keeps the whole list in order.
  for (const auto& [position, hero] : m_BackHeros) heros.push_back(hero);
  return heros;
}

List<Ref<Hero>> BattleSide::LivingFrontHeros() const {
  List<Ref<Hero>> heros = FrontHeros();
  // The row alone doesn't tell who is alive, since a dead fighter stays in it until his death has
  // been shown.
  std::erase_if(heros, [](const auto& hero) { return hero->IsDead(); });
  return heros;
}

Ref<Hero> BattleSide::GetHeroByPos(uint32_t uiHeroPosition) const {
  // A position past the limit, such as 0xFFFFFFFF, ends here, before the cast below would turn it
  // into the key -1.
  if (uiHeroPosition >= BattleDefine::cMaxTeamTotalHeroCount) return nullptr;
  for (const auto* row : {&m_FrontHeros, &m_BackHeros})
    if (const Ref<Hero>* hero = Find(*row, int32_t(uiHeroPosition))) return *hero;
  return nullptr;
}

int32_t BattleSide::GetFrontCount() const {
  // With four fighters in front, one of them dead and another a crystal, the count is 2. The back
  // row is counted without a test for crystals.
  return int32_t(std::ranges::count_if(LivingFrontHeros(), [](const auto& hero) { return !hero->IsCrystal(); }));
}
int32_t BattleSide::GetBackCount() const {
  return int32_t(std::ranges::count_if(BackHeros(), [](const auto& hero) { return !hero->IsDead(); }));
}
int32_t BattleSide::GetCurCount() const { return GetFrontCount() + GetBackCount(); }

// Read from the record and not from m_Pet, so the answer doesn't depend on whether the pet has
// been created or already removed.
uint32_t BattleSide::GetPetId() const { return GetTeamInfo().petInfo ? GetTeamInfo().petInfo->fariyId : 0; }
uint32_t BattleSide::GetPetLevel() const { return GetTeamInfo().petInfo ? GetTeamInfo().petInfo->level : 0; }

std::string BattleSide::GetHostNameEn() const {
  // The name belongs to the player's summoner, which is looked up in the pet table apart from the
  // side's own pet.
  const RowRef<PetInfo> pet = PetRow(GetTeamInfo().playerInfo->summoner);
  return pet ? pet->m_HostNameEn : "";
}

void BattleSide::HeroSelect(bool bAll, uint32_t uiHeroIndex, bool bSelected) {
  // The condition is the whole of "bAll or same index", as || binds tighter than ?:. With bAll
  // false, index 5 and bSelected true, fighter 5 is selected and the others deselected; with
  // bSelected false it is the reverse. With bAll the index doesn't matter.
  for (const auto& hero : FrontHeros())
    if (hero->m_HeroModel) hero->OnSelected(bAll || hero->GetIndex() == uiHeroIndex ? bSelected : !bSelected);
}

Object* BattleSide::GetActionVFX() const {
  const BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  return m_bFriend ? logic.m_FriendActionVFX : logic.m_EnemyActionVFX;
}

Object* BattleSide::GetSelectedVFX(uint32_t uiHeroPosition) const {
  return uiHeroPosition < SelectedMarks().size() ? SelectedMarks()[uiHeroPosition].get() : nullptr;
}

const List<Live<Object>>& BattleSide::SelectedMarks() const {
  const BattleLogicStatic& logic = *BattleLogicStatic::Instance();
  return m_bFriend ? logic.m_FriendSelectedVFX : logic.m_EnemySelectedVFX;
}

void BattleSide::AddScrollCount(int32_t change) {
  // The sum is made in 64 bits so that it can go below zero before it is clamped: 3 cards and a
  // change of -5 give -2 and then 0. In uint32_t it would wrap to 4294967294 and end at the
  // maximum.
  m_uiScroll = uint32_t(std::clamp<int64_t>(int64_t(m_uiScroll) + change, 0, BattleDefine::cMaxScrollCount));
  ShowScrollCount();
}
void BattleSide::ShowScrollCount() const {
  ProfileStatic::Instance()->Panel(m_bFriend).SetScrollCount(m_uiScroll, m_uiScrollBox);
}
void BattleSide::ShowHerosCount() const {
  ProfileStatic::Instance()->Panel(m_bFriend).SetHerosCount(uint32_t(GetCurCount()));
}
