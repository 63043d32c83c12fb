/*
 * Answers where things stand in a battle: it maps a side and a position to an anchor, and works
 * out the points that fighters run to. Side picks the anchors of one side, and most of the other
 * methods build on it or read those anchors directly. Fighters are hung on their born anchors,
 * while their look-at anchors are moved onto the models and registered with the camera
 * information, until ResetHeroLookAt undoes both. Traps are shown at once but rearranged with a
 * delay after hiding, because their places depend on which of them are active.
 */
#include "battle/scene/models/battle_logic_pos.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/displays/field_helpers.h"
#include "engine/material.h"
#include "engine/timeline.h"

namespace {

constexpr float kStrikeDistance = 1.5f;
constexpr float kTrapSortDelay = 0.1f;  // seconds after the trap's exit animation

// The position is unsigned, so one comparison covers the whole range: with three anchors, 0 to 2
// give an anchor and 3 gives null.
Object* AtPosition(const List<Live<Object>>& anchors, uint32_t position) {
  return position < anchors.size() ? anchors[position].get() : nullptr;
}

}  // namespace

Object* SideAnchors::GetBorn(uint32_t position) const { return AtPosition(m_ListBorn, position); }
Object* SideAnchors::GetLookAt(uint32_t position) const { return AtPosition(m_ListLookAt, position); }

// Two active traps each take the origin of their own parent; a single one moves to the middle
// between the parents. With parents at x = -4 and x = -2 it stands at -3. Both lists must hold two
// entries, since they are indexed without a check.
void SideAnchors::SortTrap() {
  const bool both = m_Trap[0]->object()->IsActiveSelf() && m_Trap[1]->object()->IsActiveSelf();
  for (const Live<EntityStateMgr>& trap : m_Trap)
    if (both)
      trap->object()->SetLocalPosition({});
    else if (trap->object()->IsActiveSelf())
      trap->object()->SetPosition((m_TrapParent[0]->Position() + m_TrapParent[1]->Position()) / 2);
}

void BattleLogicPos::Awake() {
  SetInstance(this, false);
  // A texture that is already assigned is kept; otherwise the level's close-up screens share the
  // one made here.
  if (!m_HeroCloseUpRenderTexture) m_HeroCloseUpRenderTexture = New<RenderTexture>(256, 256);
  HideAllTrap();
}

SideAnchors& BattleLogicPos::Side(bool bFriend) const { return bFriend ? *m_Friend : *m_Enemy; }
Vector3 BattleLogicPos::GetGroupPos(bool bFriend) const { return Side(bFriend).m_Group->Position(); }

// Fighters without a model are left out of both sum and count, so they don't pull the centre
// towards the origin. Models at x = -2 and x = -4 give -3. If no model is left, the group anchor
// also spares a division by zero.
Vector3 BattleLogicPos::GetHeroCenter(bool bFriend) const {
  Vector3 sum;
  float count = 0;
  for (const Ref<Hero>& hero : BattleLogicStatic::Instance()->Side(bFriend).FrontHeros())
    if (const Object* model = hero->GetEntity()) {
      sum += model->Position();
      ++count;
    }
  return count > 0 ? sum / count : GetGroupPos(bFriend);
}

Vector3 BattleLogicPos::GetFriendHeroCenter() const { return GetHeroCenter(true); }
Vector3 BattleLogicPos::GetEnemyHeroCenter() const { return GetHeroCenter(false); }
Vector3 BattleLogicPos::GetFriendGroupPos() const { return GetGroupPos(true); }
Vector3 BattleLogicPos::GetEnemyGroupPos() const { return GetGroupPos(false); }
Object* BattleLogicPos::GetFriendPet() const { return m_Friend->m_Pet.get(); }
Object* BattleLogicPos::GetEnemyPet() const { return m_Enemy->m_Pet.get(); }
Object* BattleLogicPos::GetFriendBorn(uint32_t uiHeroPosition) const { return m_Friend->GetBorn(uiHeroPosition); }
Object* BattleLogicPos::GetEnemyBorn(uint32_t uiHeroPosition) const { return m_Enemy->GetBorn(uiHeroPosition); }
uint32_t BattleLogicPos::GetFriendBornCount() const { return uint32_t(m_Friend->m_ListBorn.size()); }
uint32_t BattleLogicPos::GetEnemyBornCount() const { return uint32_t(m_Enemy->m_ListBorn.size()); }
// Takes the player's first born anchor as the height of the floor, so that list must not be empty.
float BattleLogicPos::GetFloorWorldY() const { return m_Friend->m_ListBorn[0]->Position().y; }

// The targets' place; empty when the fighter needn't move.
std::optional<Vector3> BattleLogicPos::TargetPoint(const Hero& from, const List<Ref<Hero>>& targets) const {
  // Only the first target is compared with the fighter, so a list that begins with himself keeps
  // him in place even if others follow.
  if (targets.empty() || targets[0].get() == &from) return {};
  const bool bFriend = targets[0]->IsFriend();  // a confused fighter may strike his own side
  // Several targets mean the centre of the front fighters on the first target's side, not the mean
  // of the targets themselves.
  if (targets.size() > 1) return GetHeroCenter(bFriend);
  // Uses the anchor and not the model, so the result doesn't shift when the target has left its
  // place.
  const Object* born = Side(bFriend).GetBorn(targets[0]->GetPosition());
  return born ? std::optional(born->Position()) : std::nullopt;
}

Vector3 BattleLogicPos::GetMoveTargetPos(const Hero& fromHero, eMeleeMoveType, const List<Ref<Hero>>& toHero) const {
  const std::optional<Vector3> target = TargetPoint(fromHero, toHero);
  if (!target) return fromHero.m_HeroModel->object()->Position();
  // The gap depends on the attacker's side. For a target at x = 3 a friend stops at 1.5; for one
  // at x = -3 an enemy stops at -1.5. A fighter without a target keeps his present position, with
  // no gap added.
  return *target + Vector3(fromHero.IsFriend() ? -kStrikeDistance : kStrikeDistance, 0, 0);
}

Vector3 BattleLogicPos::GetStayMoveTargetPos(const Hero& fromHero, eMeleeMoveType,
                                             const List<Ref<Hero>>& toHero) const {
  return TargetPoint(fromHero, toHero).value_or(fromHero.m_HeroModel->object()->Position());
}

void BattleLogicPos::InitHeroBorn(Hero& hero) {
  Object* born = Side(hero.IsFriend()).GetBorn(hero.GetPosition());
  if (!born || !hero.m_HeroModel) return;
  hero.GetEntity()->SetParent(born);
  hero.Show(true);
}

void BattleLogicPos::InitHeroBornLookAt(const Hero& hero) {
  Object* anchor = Side(hero.IsFriend()).GetLookAt(hero.GetPosition());
  if (!anchor || !hero.m_HeroModel) return;
  // Hanging the anchor on the model lets it follow the fighter as he moves.
  anchor->SetParent(hero.GetEntity());
  CameraInfoStatic::Instance()->AddLookAt(&hero);
}

// Needs no model, unlike InitHeroBornLookAt, so the anchor can be taken back even when the fighter
// has none.
void BattleLogicPos::ResetHeroLookAt(const Hero& hero) {
  const SideAnchors& side = Side(hero.IsFriend());
  Object* anchor = side.GetLookAt(hero.GetPosition());
  if (!anchor) return;
  anchor->SetParent(side.GetBorn(hero.GetPosition()));
  CameraInfoStatic::Instance()->RemoveLookAt(&hero);
}

void BattleLogicPos::ShowTrap(bool bFriend, bool bShow, uint32_t uiTrap) {
  SideAnchors& side = Side(bFriend);
  // Traps count from 1, so 0 is refused before the subtraction below could wrap around.
  if (uiTrap < 1 || uiTrap > side.m_Trap.size()) return;
  EntityStateMgr& trap = *side.m_Trap[uiTrap - 1];
  if (bShow) {
    trap.object()->SetActive(true);
    // Resets the exit animation to its first frame: it may have run, or still be running.
    trap.m_Exit->Play();
    trap.m_Exit->Stop();
    // The new trap is already active here, so a trap that stood alone in the middle moves back to
    // its own parent.
    side.SortTrap();
  } else {
    trap.Play_Exit();
    // SortTrap goes by the active traps. Run at once, it would still count the one that is
    // leaving, so it waits: an exit of 0.5 seconds means a sort after 0.6.
    Invoke(bFriend ? &BattleLogicPos::SortFriendTrap : &BattleLogicPos::SortEnemyTrap,
           trap.GetDuration_Exit() + kTrapSortDelay);
  }
}

void BattleLogicPos::HideAllTrap() {
  for (bool side : {true, false})
    for (const Live<EntityStateMgr>& trap : Side(side).m_Trap) trap->object()->SetActive(false);
}

void BattleLogicPos::SortFriendTrap() { m_Friend->SortTrap(); }
void BattleLogicPos::SortEnemyTrap() { m_Enemy->SortTrap(); }

MEMBERS(SideAnchors, Component, m_ListBorn, m_ListLookAt, m_Group, m_Pet, m_TrapContainer, m_TrapParent, m_Trap,
        GetBorn, GetLookAt, SortTrap)
MEMBERS(BattleLogicPos, Component, m_LevelRoot, m_LevelSkillStartPos, m_Friend, m_Enemy, m_HeroCloseUpRenderTexture,
        m_fHeroCloseUpCameraDis, m_v3Excursion, GetFriendHeroCenter, GetEnemyHeroCenter, GetFriendGroupPos,
        GetEnemyGroupPos, GetFriendPet, GetEnemyPet, GetFriendBorn, GetEnemyBorn, GetFriendBornCount, GetEnemyBornCount,
        GetFloorWorldY, ShowTrap, HideAllTrap, SortFriendTrap, SortEnemyTrap, GetMoveTargetPos, GetStayMoveTargetPos,
        InitHeroBorn, InitHeroBornLookAt, ResetHeroLookAt)
