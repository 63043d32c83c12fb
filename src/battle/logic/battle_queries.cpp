// What the battle logic is asked about its fighters, and what it does to all of them at once.
#include "account/account_data.h"
#include "battle/logic/action.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/presenter.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/fighters/battle_records.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/states.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/screen/hand/target_picking.h"
#include "engine/box_collider.h"
#include "engine/canvas.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "tables/npcs.h"
#include "tables/pets.h"
#include "tables/skills.h"

namespace {

// The answer of the index, position and job lookups when there is no such hero. Some getters, such
// as GetTauntHeroIndex and GetCurHeroJob, answer 0 instead.
constexpr uint32_t kNobody = BattleDefine::cInvalidIndex;

// The figure of a level that counts from 1, or 0.
uint32_t AtLevel(const List<uint32_t>& figures, uint32_t level) {
  // Level 0 is excluded first, because level - 1 would wrap around. With the figures 10, 20 and
  // 30, level 3 gives 30, while levels 0 and 4 give 0.
  return level >= 1 && level <= figures.size() ? figures[level - 1] : 0;
}

}  // namespace

// An index that matches no hero sets m_CurHero to null, which is why the getters below test it
// first.
void BattleLogicStatic::SetCurHero(uint32_t uiHeroIndex) { m_CurHero = GetHeroByIndex(uiHeroIndex); }
Ref<Hero> BattleLogicStatic::GetCurHero() const { return m_CurHero; }
uint32_t BattleLogicStatic::GetCurHeroIndex() const { return m_CurHero ? m_CurHero->GetIndex() : kNobody; }
// An NPC on the player's side is a friend but not controllable, so this is stricter than
// CheckCurHeroIsOwn.
bool BattleLogicStatic::IsCurHeroControllable() const {
  return m_CurHero && m_CurHero->IsFriend() && !m_CurHero->IsNpc();
}
uint32_t BattleLogicStatic::GetCurHeroJob() const { return m_CurHero ? m_CurHero->m_HeroAttr->job : 0; }

// A replacement color takes precedence over the hero's table color. GetColors applies the same
// precedence to a hero that is passed in.
eColor BattleLogicStatic::GetCurHeroColor() const {
  if (!m_CurHero) return eColor::None;
  if (m_CurHero->m_ReplaceColor() != eColor::None) return m_CurHero->m_ReplaceColor();
  const auto row = HeroRow(m_CurHero->m_HeroAttr->heroId);
  return row ? row->m_eColor : eColor::None;
}

eColor BattleLogicStatic::GetSecondHeroColor() const { return m_CurHero ? m_CurHero->m_SecondColor() : eColor::None; }
uint32_t BattleLogicStatic::GetCurHeroStarLevel() const { return m_CurHero ? m_CurHero->m_HeroAttr->starLevel : 0; }
int32_t BattleLogicStatic::GetCurHeroCritical() const { return m_CurHero ? m_CurHero->GetCritical() : 0; }
int32_t BattleLogicStatic::GetCurHeroInsight() const { return m_CurHero ? m_CurHero->GetInsight() : 0; }
int32_t BattleLogicStatic::GetCurHeroExtraPower() const { return m_CurHero ? m_CurHero->GetExtraPower() : 0; }
uint32_t BattleLogicStatic::GetCurHeroExtraAttack() const { return m_CurHero ? m_CurHero->GetExtraAttack() : 0; }
int32_t BattleLogicStatic::GetCurHeroExtraCost() const { return m_CurHero ? m_CurHero->GetExtraCost() : 0; }

// The lookup behind the index-based queries below. It covers m_AllHeros, so it isn't limited to
// those in front, and returns null for an unknown index.
Ref<Hero> BattleLogicStatic::GetHeroByIndex(uint32_t heroIndex) const {
  const Ref<Hero>* hero = Find(m_AllHeros, heroIndex);
  return hero ? *hero : nullptr;
}

Ref<Hero> BattleLogicStatic::GetHeroByPos(bool bFriend, uint32_t uiHeroPosition) const {
  return Side(bFriend).GetHeroByPos(uiHeroPosition);
}

uint32_t BattleLogicStatic::GetHeroIndexByPos(bool bFriend, uint32_t uiHeroPosition) const {
  const Ref<Hero> hero = GetHeroByPos(bFriend, uiHeroPosition);
  return hero ? hero->GetIndex() : kNobody;
}

uint32_t BattleLogicStatic::GetHeroJobByPos(bool bFriend, uint32_t uiHeroPosition) const {
  const Ref<Hero> hero = GetHeroByPos(bFriend, uiHeroPosition);
  return hero ? hero->m_HeroAttr->job : kNobody;
}

// Gives kNobody for an unknown hero, so compare with that before using the result as a position.
uint32_t BattleLogicStatic::GetHeroPosByIndex(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero ? hero->m_uiPos : kNobody;
}

std::string BattleLogicStatic::GetHeroNameByIndex(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero ? hero->GetName() : "";
}

// Takes the first entry of the front row without asking whether that hero is still alive.
Ref<Hero> BattleLogicStatic::GetFirstFriendHero() const {
  return m_Friend.m_FrontHeros.empty() ? nullptr : m_Friend.m_FrontHeros.begin()->second;
}

// Valid means present and not dead. An empty position is therefore as invalid as a dead hero.
bool BattleLogicStatic::IsHeroValidByPos(bool bFriend, uint32_t uiHeroPosition) const {
  const Ref<Hero> hero = GetHeroByPos(bFriend, uiHeroPosition);
  return hero && !hero->IsDead();
}
bool BattleLogicStatic::IsHeroValidByIndex(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero && !hero->IsDead();
}
bool BattleLogicStatic::IsHeroFriend(uint32_t heroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(heroIndex);
  return hero && hero->IsFriend();
}
// The plain opposite of IsHeroFriend, so an index that matches no hero also gives true. Use it
// with indexes that are known to exist.
bool BattleLogicStatic::IsHeroEnemy(uint32_t uiHeroIndex) const { return !IsHeroFriend(uiHeroIndex); }
bool BattleLogicStatic::IsNpc(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero && hero->IsNpc();
}
// False for an unknown index, so it isn't the opposite of IsHeroValidByIndex: for such an index
// both are false.
bool BattleLogicStatic::IsDead(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero && hero->IsDead();
}
bool BattleLogicStatic::IsExState(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero && hero->m_HeroAttr->isUseExskill;
}
// Looks at the hero's own side, friend or enemy: one fighter in front and nobody in reserve.
bool BattleLogicStatic::IsLast(uint32_t uiHeroIndex) const {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  return hero && Side(hero->IsFriend()).GetFrontCount() == 1 && Side(hero->IsFriend()).GetBackCount() == 0;
}

bool BattleLogicStatic::IsAnyFrontHeroInState(eHeroStateType state) const {
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& [position, hero] : side->m_FrontHeros)
      if (hero->IsInState(state)) return true;
  return false;
}

// An unknown index clears the taunting hero.
void BattleLogicStatic::SetTauntHero(uint32_t uiHeroIndex) { m_TauntHero = GetHeroByIndex(uiHeroIndex); }
Ref<Hero> BattleLogicStatic::GetTauntHero() const { return m_TauntHero; }
uint32_t BattleLogicStatic::GetTauntHeroIndex() const { return m_TauntHero ? m_TauntHero->GetIndex() : 0; }

// The validity test comes first, so the second lookup can't return null. A dead hero doesn't count
// as taunting.
bool BattleLogicStatic::IsHeroTaunt(uint32_t uiHeroIndex) const {
  return IsHeroValidByIndex(uiHeroIndex) && GetHeroByIndex(uiHeroIndex)->IsTaunt();
}
// An invisible taunter is passed over here, while IsEnemyAllTaunt does count him.
bool BattleLogicStatic::IsAnyEnemyTaunt() const {
  return std::ranges::any_of(m_Enemy.LivingFrontHeros(),
                             [](const auto& hero) { return hero->IsTaunt() && !hero->IsInvisible(); });
}
// True as well when no living enemy stands in front, because all_of holds for an empty range.
bool BattleLogicStatic::IsEnemyAllTaunt() const {
  return std::ranges::all_of(m_Enemy.LivingFrontHeros(), [](const auto& hero) { return hero->IsTaunt(); });
}

// The exception is a hero id, not a battle index. If two fighters in front share that id, both are
// left out.
bool BattleLogicStatic::IsAnyFriendFrontHeroTauntExcept(uint32_t uiExceptHeroId) const {
  return std::ranges::any_of(m_Friend.FrontHeros(), [=](const auto& hero) {
    return hero->m_HeroAttr->heroId != uiExceptHeroId && hero->IsTaunt();
  });
}

// The job comes from the table row, and a hero whose job has no row can't match.
bool BattleLogicStatic::IsAnyFriendFrontHeroIsJobExcept(eHeroJob job, uint32_t uiExceptHeroId) const {
  return std::ranges::any_of(m_Friend.FrontHeros(), [=](const auto& hero) {
    const auto row = JobRow(hero->m_HeroAttr->job);
    return hero->m_HeroAttr->heroId != uiExceptHeroId && row && row->m_eHeroJob == job;
  });
}

// One shared color is enough. A hero with colors A and B matches one with B and C, whether the
// color is the main or the second one. The hero himself is left out by his hero id.
bool BattleLogicStatic::IsAnyFriendFrontHeroIsColorExcept(const Hero& ownHero) const {
  const List<eColor> own = GetColors(ownHero);
  return std::ranges::any_of(m_Friend.FrontHeros(), [&](const auto& hero) {
    return hero->m_HeroAttr->heroId != ownHero.m_HeroAttr->heroId &&
           std::ranges::find_first_of(own, GetColors(*hero)) != own.end();
  });
}

// An empty front row gives true for either gender, as all_of has nothing to refute it.
bool BattleLogicStatic::IsFriendFrontHerosSameGender(eGender gender) const {
  return std::ranges::all_of(m_Friend.FrontHeros(), [=](const auto& hero) { return hero->GetGender() == gender; });
}

// One or two entries: the main color, or what replaces it, comes first, and the second color is
// added only if there is one.
List<eColor> BattleLogicStatic::GetColors(const Hero& ownHero) {
  List<eColor> colors{ownHero.m_ReplaceColor() != eColor::None ? ownHero.m_ReplaceColor() : ownHero.GetColor()};
  if (ownHero.m_SecondColor() != eColor::None) colors.push_back(ownHero.m_SecondColor());
  return colors;
}

// The battle info is tested before the team info is asked for. A team without a pet yields an
// empty list.
List<Ref<Protocol::ActorTalentInfo>> BattleLogicStatic::GetPetTalents(bool bFriend) const {
  if (!m_BattleInfoNtf || !Side(bFriend).GetTeamInfo().petInfo) return {};
  return Side(bFriend).GetTeamInfo().petInfo->talentInfos;
}

uint32_t BattleLogicStatic::GetPetTalentType(uint32_t uiSkillId) const {
  return TalentInfoStaticDataSingleton::Instance()->GetSkillTalentType(uiSkillId);
}

// Adds a base rate and a talent bonus. The pet's level and the skill's place in its order give the
// skill level, which picks the base from the skill's list. With the list 5, 8, 12, skill level 2
// and a bonus of 3, the result is 11. A pet level of 0 drops the base but keeps the bonus.
uint32_t BattleLogicStatic::GetPetSkillRate(bool bFriend, uint32_t uiPetId, uint32_t uiPetLevel,
                                            uint32_t uiSkillId) const {
  const uint32_t order = PetInfoStaticDataSingleton::Instance()->GetSkillOrder(uiPetId, uiSkillId);
  const uint32_t level = PetRankUpStaticDataSingleton::Instance()->GetSkillLevel(uiPetId, uiPetLevel, order);
  const RowRef<SkillStaticData> skill = SkillRow(uiSkillId);
  const uint32_t base = uiPetLevel != 0 && skill ? AtLevel(skill->m_PetTriggerValueList, level) : 0;
  return base + TalentInfoStaticDataSingleton::Instance()->GetSkillRate(bFriend, uiSkillId, level);
}

// The unnamed parameters, the side and the pet level, have no effect. The talents are read from
// Player()'s own pet, so the result doesn't describe an opponent's.
uint32_t BattleLogicStatic::GetTalentSkillRate(bool, uint32_t uiPetId, uint32_t, uint32_t uiSkillId) const {
  const Ref<Protocol::FairyInfo> pet = Player().GetFairyInfo(uiPetId);
  const auto row = TalentInfoStaticDataSingleton::Instance()->GetStaticDataBySkillID(uiSkillId);
  if (!pet || !row) return 0;
  uint32_t level = 0;
  // If the pet lacks the talent, the level stays 0, which AtLevel turns into a rate of 0.
  for (const auto& talent : pet->talentInfos)
    if (talent->talentId == row->m_talentID) level = talent->level;
  return AtLevel(row->listIncrease, level);
}

void BattleLogicStatic::OnHeroSelectHint(uint32_t uiHeroIndex, bool bSelectHint) {
  if (Ref<Hero> hero = GetHeroByIndex(uiHeroIndex)) hero->OnSelectHint(bSelectHint);
}

// Selecting needs a hero with a model; without one the call does nothing.
void BattleLogicStatic::OnHeroSelect(uint32_t uiHeroIndex, bool bSelected) {
  const Ref<Hero> hero = GetHeroByIndex(uiHeroIndex);
  if (hero && hero->m_HeroModel) hero->OnSelected(bSelected);
}

// The two switches are independent, so one side can be made pickable while the other is not.
// Heroes without a pick box are skipped.
void BattleLogicStatic::EnableAllHeroDetailPick(bool bFriendEnable, bool bEnemyEnable) {
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& hero : side->FrontHeros())
      if (hero->m_HeroDetailPick && hero->m_HeroDetailPick->m_Box)
        hero->m_HeroDetailPick->m_Box->SetEnabled(side->IsFriend() ? bFriendEnable : bEnemyEnable);
}

// The two action marks are wrapped in a list of their own, so that one loop handles them together
// with both lists of selection marks. A mark may be missing, hence the test before use.
void BattleLogicStatic::HideVFX() {
  for (const auto& marks : {m_FriendSelectedVFX, m_EnemySelectedVFX, {m_FriendActionVFX, m_EnemyActionVFX}})
    for (const Live<Object>& mark : marks)
      if (mark) mark->SetActive(false);
}

// The model manager hides by the model's guid, so a hero without a model has nothing to hide.
void BattleLogicStatic::HideEnemyHeros() {
  for (const auto& hero : m_Enemy.FrontHeros())
    if (hero->m_HeroModel) HeroModelMgr::Instance()->HideHeroModel(hero->m_HeroModel->guid);
}

// The canvases are made transparent and not deactivated, so what is on them stays in place for the
// next call with true.
void BattleLogicStatic::ShowBattleUI(bool bShow) {
  for (const auto& group : {m_BattleCanvasDownCG, m_BattleCanvasUpCG})
    if (group) {
      group->m_alpha = bShow ? 1 : 0;
      group->m_blocksPointer = bShow;  // what can't be seen can't be pressed
    }
}

// Compares addresses, so pass the hero object itself; null hides everyone in front. The info panel
// is hidden separately from the figure. ShowFrontHeros undoes both.
void BattleLogicStatic::HideFrontHerosExcept(const Hero* exceptHero) {
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& hero : side->FrontHeros()) {
      if (hero.get() == exceptHero) continue;
      hero->SetVisible(false);
      hero->ShowCommonInfoPanel(false);
    }
}

void BattleLogicStatic::ShowFrontHeros() {
  for (const BattleSide* side : {&m_Friend, &m_Enemy})
    for (const auto& hero : side->FrontHeros()) {
      hero->SetVisible(true);
      hero->ShowCommonInfoPanel(true);
    }
}

// The mark is set before the hero is looked up, so a change takes effect at most once however
// often it is requested. It also counts as applied if the hero no longer exists. The number passed
// along is the one CacheAttrChangeNtf gave it on arrival.
void BattleLogicStatic::ApplyChange(CachedChange& cached) {
  if (std::exchange(cached.applied, true)) return;
  if (Ref<Hero> hero = GetHeroByIndex(cached.change->index)) hero->ApplyChange(*cached.change, cached.number);
}

// Only damage and healing set a type. With no current change, an unknown hero or another kind of
// change, the parameter keeps its defaults.
CommonAttrChangeParam BattleLogicStatic::CommonAttrChange_GetParam() const {
  CommonAttrChangeParam param;
  const CachedChange* cached = Presenter::Running().GetCurAttrChange();
  if (!cached || !GetHeroByIndex(cached->change->index)) return param;
  if (cached->change->type == Protocol::Damage) param.SetAttrChangeType(eCommonAttrChangeType::Hp_Sub);
  if (cached->change->type == Protocol::Heal) param.SetAttrChangeType(eCommonAttrChangeType::Hp_Add);
  return param;
}

// A damage change with a value below 1 counts as fatal: 0 does, 1 doesn't. The type test stands
// first because it covers the case without a current change, in which the pointer behind it would
// be null.
bool BattleLogicStatic::CommonAttrChange_IsDead() const {
  return CommonAttrChange_GetParam().m_eCommonAttrChangeType == eCommonAttrChangeType::Hp_Sub &&
         Presenter::Running().GetCurAttrChange()->change->value < 1;
}

// Plays the effect for damage or healing, applies the change and then looks for death. The order
// matters: IsDead can reflect this change only after ApplyChange.
void BattleLogicStatic::CommonAttrChange_Complete() {
  CachedChange* cached = Presenter::Running().GetCurAttrChange();
  const Ref<Hero> hero = cached ? GetHeroByIndex(cached->change->index) : nullptr;
  if (!hero) return;
  const Protocol::AttributeType type = cached->change->type;
  if (hero->m_HeroModel && (type == Protocol::Damage || type == Protocol::Heal))
    BattleLogicVFX::Instance()->Play_Show(type == Protocol::Damage ? "CommonHpLose" : "CommonHpAdd", hero->m_HeroModel,
                                          hero->GetEntity());
  ApplyChange(*cached);
  if (hero->IsDead()) ShowDeath(*hero, cached->change->isCritical);
}

// Several changes may hit a hero who is already dying, so a death that has been handled or is
// being shown is not started again.
void BattleLogicStatic::ShowDeath(Hero& hero, bool bCritical) {
  if (hero.IsAlreadyHandleDead() || hero.IsInState(eHeroStateType::Dead)) return;
  DeadState* dead = hero.GetState<DeadState>();
  // Only fighters in front are animated, and only those who have a model.
  if (!dead || hero.GetPosition() >= BattleDefine::cMaxTeamFrontHeroCount) return hero.OnDead(false);
  // Set before GotoState, so that the dead state already finds it on entry.
  dead->m_bCritical = bCritical;
  hero.GotoState(eHeroStateType::Dead);
}

// A null change is dropped here, so readers of the list find no null entries from this method.
void BattleLogicStatic::AddCommonAttrChange(Ref<Protocol::AttributeChange> change) {
  if (change) m_ListCommonAttrChange.push_back(std::move(change));
}
