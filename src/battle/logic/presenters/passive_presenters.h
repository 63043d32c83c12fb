// Skills that fire by themselves: a hero's, the level's and a pet's.
#pragma once

#include "battle/logic/presenters/group_presenter.h"
#include "tables/skills.h"

namespace Protocol {
struct PassiveSkillNotify;
}

class HeroModel;
class Pet;
struct LevelSkillParam;
struct TriggerSkillParam;
struct UseSkillParam;

// Holds what the three kinds of passive skill share: the opening's data, the target lookup and the
// check of incoming hits. Subclasses must call ReadOpening first in StartGroup, since the other
// helpers read what it stores.
class PassivePresenter : public GroupPresenter {
 public:
  // Gives 0 before an opening was read, as GetSkillName gives an empty string without a skill row.
  uint32_t GetSkillId() const;
  std::string GetSkillName() const;
  using GroupPresenter::Finish;
  // Finish without an argument also ends up here, as the base forwards it to this virtual with the
  // type End.
  void Finish(eFinishType finishType) override;

  Ref<Protocol::PassiveSkillNotify> m_Ntf;  // the opening
  // Null until the opening is read, and also when the table has no row for the skill.
  RowRef<SkillStaticData> m_SkillData;

 protected:
  void ReadOpening();
  void ShowHint();
  // Not for pets, whose `heroIndex` is no hero.
  Ref<Hero> AimedAt(uint32_t uiActionIndex) const;
  Ref<Action> ActionToHit(uint32_t uiActionIndex);  // null when the hit is late; a hit without an action ends the show
  // Defined in the .cpp, so it can be used only there.
  template <class Param>
  Param MakeParam(uint32_t uiActionIndex) const;
};

// A hero's own skill. It needs no hits from an effect: timers alone carry it from the trigger
// effects through the changes to the end of the action.
class MsgProcess_TriggerSkillNtf
    : public PresenterOf<MsgProcess_TriggerSkillNtf, eMsgProcessState::TriggerSkillNtf, PassivePresenter> {
 public:
  void HandleTriggerEffect();
  void CompleteAllAttrChange();
  TriggerSkillParam GetParam(uint32_t uiActionIndex) const;
  Object* GetTarget(uint32_t uiActionIndex) const;  // the parent of the target's model

  // Null when the notification's index matches no hero; the changes are then shown without trigger
  // effects.
  Ref<Hero> m_CurHero;

 private:
  void StartGroup() override;
  void StartActions() override;
  Routine TriggerEffect();
};

// A skill of the level. Its visual effect reports back through the three overrides below, and
// OnEffectEnd must come for the action to finish.
class MsgProcess_LevelSkillNtf
    : public PresenterOf<MsgProcess_LevelSkillNtf, eMsgProcessState::LevelSkillNtf, PassivePresenter> {
 public:
  void HandleLevelSkillEffect();
  void CompleteAllAttrChange(uint32_t uiActionIndex, int32_t iHitAnimatorIndex);
  void CompleteAll();
  LevelSkillParam GetParam(uint32_t uiActionIndex) const;
  List<Ref<Hero>> GetTarget(uint32_t uiActionIndex) const;
  HeroModel* GetTargetHeroModel(uint32_t uiActionIndex) const;

  void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) override;
  void OnEffectEnd() override;
  List<Ref<Hero>> GetEffectTargets() const override;

 private:
  void StartGroup() override;
  void StartActions() override;
};

// In a pet's messages `heroIndex` is its team.
class MsgProcess_PetSkillNtf
    : public PresenterOf<MsgProcess_PetSkillNtf, eMsgProcessState::PetSkillNtf, PassivePresenter> {
 public:
  void StartShowCard();
  void CompleteShowCard();
  void StartUseSkill();
  void CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex);
  void CompleteAll();
  UseSkillParam GetParam(uint32_t uiActionIndex) const;
  List<Ref<Hero>> GetTarget(uint32_t uiActionIndex) const;

  void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) override;
  void OnEffectEnd() override;
  List<Ref<Hero>> GetEffectTargets() const override;

  // Taken from the side at the opening and kept for the whole group; null when that side has no
  // pet.
  Ref<Pet> m_CurPet;
  bool m_bFriend = false;

 private:
  void StartGroup() override;
  void OnEachAction() override;
  void StartActions() override;
  void EndGroup() override;
  // Swaps the pet with the status bars of its side.
  void ShowPet(bool bShow);
};
