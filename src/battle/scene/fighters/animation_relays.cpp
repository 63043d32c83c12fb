/*
 * Turns callbacks of the animation system into calls of Fighter::OnAnimEventCallBack. Events named
 * in clips go through OnKeyFrame, while entering or leaving a controller state goes through
 * OnStateEnter or OnStateExit. The relays store no fighter: OwnerOf finds him anew for each event,
 * starting from the animated object. An event whose owner isn't found is dropped without an error.
 */
#include "battle/scene/fighters/animation_relays.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/pet.h"
#include "battle/scene/models/hero_model.h"
#include "foundation/debug_output.h"

namespace {

// The hero or the pet whose model holds the animated object; null when the model is of the other kind or nobody's.
Ref<Fighter> OwnerOf(const Object& animated, bool bHero) {
  // The model is searched for upwards because the animator sits on an object inside the model's
  // hierarchy.
  const HeroModel* model = animated.FindAbove<HeroModel>();
  auto& logic = BattleLogicStatic::Instance();
  if (!model || !logic || model->IsHero() != bHero) return nullptr;
  // Relies on the index and the side that Fighter::MakeStateMgr wrote into the model. A hero is
  // found by his index, a pet by its side alone.
  Ref<Fighter> owner = bHero ? Ref<Fighter>(logic->GetHeroByIndex(model->m_HeroIndex))
                             : Ref<Fighter>(logic->Side(model->m_bFriend).m_Pet);
  // The index or the side may lead to a fighter who has a different model. Comparing the models
  // keeps the animation of one model from driving the state of another model's fighter.
  return owner && owner->m_HeroModel.get() == model ? owner : nullptr;
}

}  // namespace

// The log line comes before the lookup, so dropped events appear in the log too.
void AnimationEventCallBack::OnKeyFrame(const std::string& strContent, const std::string& strParam, bool bHero) {
  DebugOutput::Log("AnimationEventCallBack OnKeyFrame : " + strContent + " " + strParam);
  if (Ref<Fighter> owner = OwnerOf(*object(), bHero))
    owner->OnAnimEventCallBack(eAnimEventCallBackType::KeyFrame, strContent, strParam);
}

// Up to Cast_Fake, each of these passes on its own name as the content and marks the event as a
// hero's, so on a pet's model it is dropped.
void AnimationEventCallBack::AnimStart(const std::string& strParam) { OnKeyFrame("AnimStart", strParam, true); }
void AnimationEventCallBack::Move(const std::string& strParam) { OnKeyFrame("Move", strParam, true); }
void AnimationEventCallBack::Atk(const std::string& strParam) { OnKeyFrame("Atk", strParam, true); }
void AnimationEventCallBack::StayMoveStart(const std::string& strParam) { OnKeyFrame("StayMoveStart", strParam, true); }
void AnimationEventCallBack::StayMoveStop(const std::string& strParam) { OnKeyFrame("StayMoveStop", strParam, true); }
void AnimationEventCallBack::Hit(const std::string& strParam) { OnKeyFrame("Hit", strParam, true); }
void AnimationEventCallBack::Hit_Beat(const std::string& strParam) { OnKeyFrame("Hit_Beat", strParam, true); }
void AnimationEventCallBack::Hit_Pierce(const std::string& strParam) { OnKeyFrame("Hit_Pierce", strParam, true); }
void AnimationEventCallBack::Hit_Slash(const std::string& strParam) { OnKeyFrame("Hit_Slash", strParam, true); }
void AnimationEventCallBack::Hit_Fake(const std::string& strParam) { OnKeyFrame("Hit_Fake", strParam, true); }
void AnimationEventCallBack::Hit_FakeBeat(const std::string& strParam) { OnKeyFrame("Hit_FakeBeat", strParam, true); }
void AnimationEventCallBack::Hit_FakePierce(const std::string& strParam) {
  OnKeyFrame("Hit_FakePierce", strParam, true);
}
void AnimationEventCallBack::Hit_FakeSlash(const std::string& strParam) { OnKeyFrame("Hit_FakeSlash", strParam, true); }
void AnimationEventCallBack::Cast(const std::string& strParam) { OnKeyFrame("Cast", strParam, true); }
void AnimationEventCallBack::Cast_Fake(const std::string& strParam) { OnKeyFrame("Cast_Fake", strParam, true); }
// An event without a parameter arrives with an empty one.
void AnimationEventCallBack::Cancel() { OnKeyFrame("Cancel", "", true); }
void AnimationEventCallBack::CameraStart() { OnKeyFrame("CameraStart", "", true); }
void AnimationEventCallBack::CameraEnd() { OnKeyFrame("CameraEnd", "", true); }
// The pet operations leave out the prefix: PetCast arrives as "Cast", the same content that a
// hero's Cast sends. Only the flag false tells OwnerOf to look for a pet.
void AnimationEventCallBack::PetAnimStart(const std::string& strParam) { OnKeyFrame("AnimStart", strParam, false); }
void AnimationEventCallBack::PetCast(const std::string& strParam) { OnKeyFrame("Cast", strParam, false); }
void AnimationEventCallBack::PetFadeOut() { OnKeyFrame("FadeOut", "", false); }

void AnimatorEventCallBack::OnStateEnter(Animator& animator, const AnimatorStateInfo&) {
  if (m_StateType == eStateType::Exit) return;
  // The model is either a hero's or not, so at most one of the two rounds finds an owner.
  for (bool bHero : {true, false})
    if (Ref<Fighter> owner = OwnerOf(*animator.object(), bHero))
      return owner->OnAnimEventCallBack(eAnimEventCallBackType::Enter, m_Content, "");
}

void AnimatorEventCallBack::OnStateExit(Animator& animator, const AnimatorStateInfo&) {
  // With Both, entering and leaving are passed on; with Enter this end is silent, as Exit silences
  // the other.
  if (m_StateType == eStateType::Enter) return;
  if (Ref<Fighter> owner = OwnerOf(*animator.object(), true))
    owner->OnAnimEventCallBack(eAnimEventCallBackType::Exit, m_Content, "");
}

MEMBERS(AnimationEventCallBack, Component, AnimStart, Move, Atk, StayMoveStart, StayMoveStop, Hit, Hit_Beat, Hit_Pierce,
        Hit_Slash, Hit_Fake, Hit_FakeBeat, Hit_FakePierce, Hit_FakeSlash, Cast, Cast_Fake, Cancel, CameraStart,
        CameraEnd, PetAnimStart, PetCast, PetFadeOut, OnKeyFrame)
MEMBERS(AnimatorEventCallBack, StateBehaviour, m_Content, m_StateType, OnStateEnter, OnStateExit)
