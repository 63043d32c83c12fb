/*
 * Puts a fighter's model, move tween and state machine behind calls that tolerate the absence of a
 * model or machine. The model has to be set before MakeStateMgr, which creates the machine. From
 * then on frame updates go to the machine, and animation events go straight to its current state.
 */
#include "battle/scene/fighters/fighter.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/state_mgr.h"
#include "battle/scene/models/hero_model.h"
#include "engine/animator.h"

namespace {

// By eMoveType.
constexpr float kMoveSeconds[] = {0.333333f, 0.1f, 0.1f, 0.1f, 0.299999f, 0.299999f};

}  // namespace

Fighter::Fighter() = default;
Fighter::~Fighter() = default;

// Friend means being of the team that the battle logic holds, so both questions need an existing
// battle logic.
bool Fighter::IsFriend() const { return m_TeamType == BattleLogicStatic::Instance()->m_TeamType; }
bool Fighter::IsEnemy() const { return !IsFriend(); }
Object* Fighter::GetEntity() const { return m_HeroModel ? m_HeroModel->object() : nullptr; }

void Fighter::Show(bool bShow) {
  if (m_HeroModel) GetEntity()->SetActive(bShow);
}

void Fighter::Move(eMoveType type, Vector3 target) {
  // The running move ends even when no new one follows, for want of a model or of a duration for
  // the type.
  m_Tweener.Stop();
  // The type is the index into the table: StepBack is 4 and takes 0.299999 seconds. A type beyond
  // the table starts no move, so a new eMoveType needs an entry there.
  if (m_HeroModel && size_t(type) < std::size(kMoveSeconds))
    m_Tweener = Tween::Move(GetEntity(), target, kMoveSeconds[size_t(type)], Tween::Space::World);
}

bool Fighter::MakeStateMgr(Hero* hero, Pet* pet, uint32_t index, bool bFriend) {
  if (!m_HeroModel) return false;
  // The animation relays find the fighter again through this index and side, so both must be right
  // before the animator sends events.
  m_HeroModel->m_HeroIndex = index;
  m_HeroModel->m_bFriend = bFriend;
  Animator* animator = GetEntity()->FirstBelow<Animator>();
  m_Animator = animator;
  m_StateMgr = New<StateMgr>(hero, pet, animator);
  return true;
}

// A state may report to a presenter that gives the fighter a new machine or drops the fighter, so the calls below hold
// both until they return.
void Fighter::GotoState(eHeroStateType type) {
  Ref<Fighter> self(this);
  if (Ref<StateMgr> machine = m_StateMgr) machine->GotoState(type);
}

void Fighter::OnAnimEventCallBack(eAnimEventCallBackType type, const std::string& strContent,
                                  const std::string& strParam) {
  Ref<Fighter> self(this);
  // A machine can exist without a current state; the event is then dropped.
  if (Ref<StateMgr> machine = m_StateMgr; machine && machine->m_CurState)
    machine->m_CurState->OnAnimEventCallBack(type, strContent, strParam);
}

void Fighter::UpdateStateMgr() {
  Ref<Fighter> self(this);
  if (Ref<StateMgr> machine = m_StateMgr) machine->OnUpdate();
}

bool Fighter::IsInState(eHeroStateType type) const { return m_StateMgr && m_StateMgr->IsInState(type); }
State* Fighter::GetState(eHeroStateType type) const { return m_StateMgr ? m_StateMgr->GetState(type) : nullptr; }
void Fighter::Update() { UpdateStateMgr(); }

void Fighter::Dispose() {
  if (m_StateMgr) m_StateMgr->Dispose();
}

MEMBERS(Fighter, void, m_TeamType, m_HeroModel, m_Animator, m_bStepFront, m_eMeleeMoveType, IsFriend, IsEnemy,
        GetEntity, Show, Move, GotoState, IsInState, OnAnimEventCallBack, UpdateStateMgr, Update, Dispose)
