/*
 * Finds the hero under the pointer while a card is being aimed. Each hero's HeroDetailPickInfoUnit
 * writes its hero index into HeroDetailInfoStatic on enter and kNoTarget on exit, and the hand's
 * aiming type decides whether that index counts. For skills and scrolls aimed at one side, the
 * other side's boxes are switched off and the end boxes widened, until RecoverBoxCollider undoes
 * both. HeroTargetPickInfoStatic is a second, separate way that tells two positions apart with one
 * slot box per side.
 */
#include "battle/screen/hand/target_picking.h"

#include "battle/logic/battle_define.h"
#include "battle/logic/battle_hooks.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "engine/box_collider.h"
#include "foundation/debug_output.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

// The lift moves the centre by 4 and adds 8 to the height, so the lower edge stays and only the
// upper one moves: -10 to 10 becomes -10 to 18.
constexpr float kBoxLift = 4, kBoxWidening = 20;

// Null where nobody stands, or has no box.
HeroDetailPickInfoUnit* PickUnitAt(bool bFriend, uint32_t position) {
  Ref<Hero> hero = view::Logic().GetHeroByPos(bFriend, position);
  return hero && hero->m_HeroDetailPick && hero->m_HeroDetailPick->m_Box ? hero->m_HeroDetailPick.get() : nullptr;
}

HeroDetailPickInfoUnit* FirstPickUnit(bool bFriend, std::initializer_list<uint32_t> positions) {
  for (uint32_t position : positions)
    if (HeroDetailPickInfoUnit* unit = PickUnitAt(bFriend, position)) return unit;
  return nullptr;
}

}  // namespace

// The random single types are left out, so no picked index is passed on for them.
bool AimsAtOne(eActionTargetType type) {
  using enum eActionTargetType;
  return type == FriendSingle || type == EnemySingle || type == FriendEnermySingle;
}

// Tells whether a hero belongs to those the type can affect; taunt and invisibility are not
// considered here. Types not listed reach nobody.
bool Reaches(eActionTargetType type, const Hero& hero) {
  using enum eActionTargetType;
  switch (type) {
    case FriendSingle:
    case FriendSingleRandom:
    case FriendGroup:
      return hero.IsFriend();
    case EnemySingle:
    case EnemySingleRandom:
    case EnemyGroup:
      return hero.IsEnemy();
    case All:
    case FriendEnermySingle:
    case Group:
      return true;
    case Self:
      // Compares addresses, so the hero passed in must be the battle's own object and not a copy.
      return &hero == view::CurHero().get();
    default:
      return false;
  }
}

void HeroDetailInfoStatic::Awake() { SetInstance(this, false); }

uint32_t HeroDetailInfoStatic::GetTargetIndex(eActionTargetType targetType) const {
  // For other types the index is held back even while the pointer is over a hero.
  return AimsAtOne(targetType) || targetType == eActionTargetType::Group ? m_uiTargetIndex : kNoTarget;
}

void HeroDetailInfoStatic::SetTargetIndex(uint32_t uiTargetIndex) { m_uiTargetIndex = uiTargetIndex; }

void HeroDetailInfoStatic::AdjustBoxColliderBySkill(uint32_t uiSkillId) {
  if (auto row = SkillRow(uiSkillId)) AdjustFor(row->m_eActionTargetType);
}

void HeroDetailInfoStatic::AdjustBoxColliderByScroll(uint32_t uiScrollId) {
  if (auto row = CardRow(uiScrollId)) AdjustFor(row->m_eActionTargetType);
}

// Types that may hit either side, such as FriendEnermySingle, change nothing, since every box has
// to stay pickable.
void HeroDetailInfoStatic::AdjustFor(eActionTargetType type) {
  if (type == eActionTargetType::FriendSingle) AdjustBoxCollider(true);
  if (type == eActionTargetType::EnemySingle) AdjustBoxCollider(false);
}

// Makes one side easier to hit. It never switches a box on, so RecoverBoxCollider has to run
// before the other side is adjusted, or that side would stay disabled.
void HeroDetailInfoStatic::AdjustBoxCollider(bool bFriend) {
  for (uint32_t position = 0; position < BattleDefine::cMaxTeamFrontHeroCount; ++position)
    if (auto* unit = PickUnitAt(!bFriend, position)) unit->m_Box->SetEnabled(false);
  // The first occupied position in each order wins. With heroes at 0 and 1, outer is 1 and inner
  // is 0; with 0, 1 and 2 they are 1 and 2, and the hero at 0 keeps its width.
  HeroDetailPickInfoUnit* outer = FirstPickUnit(bFriend, {3, 1, 0, 2});
  HeroDetailPickInfoUnit* inner = FirstPickUnit(bFriend, {2, 0, 1, 3});
  // Both orders hold the same four positions, so if outer is found, inner is too and needs no
  // test.
  if (!outer) return;
  // A lone hero has no neighbour to overlap and grows on both sides.
  if (outer == inner) return outer->ScaleBoth();
  bFriend ? outer->FriendScaleRight() : outer->EnemyScaleLeft();
  bFriend ? inner->FriendScaleLeft() : inner->EnemyScaleRight();
}

void HeroDetailInfoStatic::RecoverBoxCollider() {
  for (bool bFriend : {true, false})
    for (uint32_t position = 0; position < BattleDefine::cMaxTeamFrontHeroCount; ++position)
      if (auto* unit = PickUnitAt(bFriend, position)) {
        unit->m_Box->SetEnabled(true);
        unit->Recover();
      }
}

MEMBERS(HeroDetailInfoStatic, Component, m_uiTargetIndex, GetTargetIndex, SetTargetIndex, AdjustBoxColliderBySkill,
        AdjustBoxColliderByScroll, AdjustBoxCollider, RecoverBoxCollider)

void HeroDetailPickInfoUnit::Init(bool bFriend, uint32_t uiPos, uint32_t uiHeroIndex, BoxCollider* box) {
  m_bFriend = bFriend;
  m_uiPos = uiPos;
  m_uiHeroIndex = uiHeroIndex;
  // Without a box the new identity is stored, but any earlier box stays in place.
  if (!box) return;
  // Reads the default size only from a new box: a returning fighter's box may be enlarged already.
  if (m_Box.get() != box) {
    m_Box = box;
    m_fDefaultBoxCenterX = box->m_center.x;
    m_fDefaultBoxSizeX = box->m_size.x;
    // Done only once per box; repeating it for a returning fighter would add another 8 to the
    // height each time.
    box->m_center.y += kBoxLift;
    box->m_size.y += 2 * kBoxLift;
  }
  Recover();
  box->SetEnabled(true);
}

// Counts from the default width, not the present one, so repeated calls don't add up. The centre
// is replaced, not shifted.
void HeroDetailPickInfoUnit::Widen(float center, float more) {
  m_Box->m_center.x = center;
  m_Box->m_size.x = m_fDefaultBoxSizeX + more;
}

void HeroDetailPickInfoUnit::Recover() { Widen(m_fDefaultBoxCenterX, 0); }
// Grows towards negative x: a box of width 30 centred on 0 goes from -15..15 to -35..15.
void HeroDetailPickInfoUnit::FriendScaleRight() { Widen(-kBoxWidening / 2, kBoxWidening); }
void HeroDetailPickInfoUnit::FriendScaleLeft() { Widen(kBoxWidening / 2, kBoxWidening); }
// The enemy names map to the opposite friend ones, so on either side the outer hero gets centre
// -10 and the inner one +10.
void HeroDetailPickInfoUnit::EnemyScaleLeft() { FriendScaleRight(); }
void HeroDetailPickInfoUnit::EnemyScaleRight() { FriendScaleLeft(); }
// With the same box of width 30 this gives -35..35, 20 more at each end.
void HeroDetailPickInfoUnit::ScaleBoth() { Widen(0, 2 * kBoxWidening); }

void HeroDetailPickInfoUnit::OnPointerEnter(const PointerEvent&) {
  if (auto& picking = HeroDetailInfoStatic::Instance()) picking->SetTargetIndex(m_uiHeroIndex);
}

void HeroDetailPickInfoUnit::OnPointerExit(const PointerEvent&) {
  if (auto& picking = HeroDetailInfoStatic::Instance()) picking->SetTargetIndex(kNoTarget);
}

void HeroDetailPickInfoUnit::OnPointerClick(const PointerEvent&) {
  // IsNull has to be asked first, because the second test already uses the logic. The stored index
  // may belong to a hero who is no longer valid.
  if (BattleLogicStatic::IsNull() || !view::Logic().IsHeroValidByIndex(m_uiHeroIndex)) return;
  if (!BattleTutorialHooks::IsFakeBattle())
    ShowHeroSkillStatic::Instance()->Show(view::Logic().GetHeroByIndex(m_uiHeroIndex));
}

MEMBERS(HeroDetailPickInfoUnit, Component, m_bFriend, m_uiPos, m_uiHeroIndex, m_fDefaultBoxCenterX, m_fDefaultBoxSizeX,
        Init, Recover, FriendScaleRight, FriendScaleLeft, EnemyScaleLeft, EnemyScaleRight, ScaleBoth)

void HeroTargetPickInfoUnit::Start() { Enable(false); }

void HeroTargetPickInfoUnit::Enable(bool bEnable) {
  if (m_Box) m_Box->SetEnabled(bEnable);
  // Cleared on every switch, so that an enter from before can't count as a present one if no exit
  // was received.
  m_bSlotEnter = false;
}

void HeroTargetPickInfoUnit::OnPointerEnter(const PointerEvent&) { m_bSlotEnter = true; }

void HeroTargetPickInfoUnit::OnPointerExit(const PointerEvent&) { m_bSlotEnter = false; }

MEMBERS(HeroTargetPickInfoUnit, Component, m_Box, m_bSlotEnter, Enable)

void HeroTargetPickInfoStatic::Awake() { SetInstance(this, false); }

void HeroTargetPickInfoStatic::Start() {
  if (!m_FriendUp || !m_EnemyUp)
    return DebugOutput::LogError("HeroTargetPickInfoStatic null == m_FriendUp || null == m_EnemyUp");
  Enable(false, false);
}

// Uses both units without a test, so both must be set; Start calls it only after checking that.
void HeroTargetPickInfoStatic::Enable(bool bFriendEnable, bool bEnemyEnable) {
  m_EnemyUp->Enable(bEnemyEnable);
  m_FriendUp->Enable(bFriendEnable);
}

uint32_t HeroTargetPickInfoStatic::GetTargetHeroIndex(eActionTargetType targetType) const {
  bool bFriend = targetType == eActionTargetType::FriendSingle;
  if (!m_FriendUp || !m_EnemyUp || (!bFriend && targetType != eActionTargetType::EnemySingle)) return kNoTarget;
  // Only the upper slot is watched. With EnemySingle, a pointer inside m_EnemyUp gives the enemy
  // at position 0, and anywhere else, even off both slots, gives the one at position 1.
  return view::Logic().GetHeroIndexByPos(bFriend, (bFriend ? m_FriendUp : m_EnemyUp)->m_bSlotEnter ? 0 : 1);
}

MEMBERS(HeroTargetPickInfoStatic, Component, m_EnemyUp, m_FriendUp, Enable, GetTargetHeroIndex)
