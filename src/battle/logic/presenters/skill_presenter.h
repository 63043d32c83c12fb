// A hero's active skill: his card, the cut-in, the animation with its hits, and what is left of the mana.
#pragma once

#include "battle/logic/presenters/group_presenter.h"
#include "tables/skills.h"

namespace Protocol {
struct UseActiveSkillNotify;
}

struct UseSkillParam;

class MsgProcess_UseSkillNtf
    : public PresenterOf<MsgProcess_UseSkillNtf, eMsgProcessState::UseSkillNtf, GroupPresenter> {
 public:
  void NpcBeginSkillTalk();
  void NpcBeginSkillTalkComplete();
  void StartShow();
  void StartShowCard();
  void CompleteShowCard();
  void StartUsedCard();
  void CompleteUsedCard();
  void Consume();
  void StartShowHeroDrawing();
  void CompleteShowHeroDrawing();
  void StartUseSkill();
  void CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex,
                          const std::string& strHitVFXName);
  void CompleteSkill();
  void CompleteInsight();
  void EnemyEndSkillTalk();
  void EnemyEndSkillTalkComplete();
  using GroupPresenter::Finish;
  void Finish(eFinishType finishType) override;

  UseSkillParam GetParam(uint32_t uiActionIndex) const;
  static UseSkillParam ParamOfSkill(RowRef<SkillStaticData> skill, size_t actionCount);  // from the skill's table row
  List<Ref<Hero>> GetTarget(uint32_t uiActionIndex) const;
  uint32_t GetSkillId() const;
  std::string GetSkillName() const;
  bool IsCritical() const;
  bool IsUserCritical(uint32_t uiActionIndex) const;
  bool IsTargetCritical(uint32_t uiActionIndex, uint32_t uiHeroIndex) const;
  bool IsTargetEndurance(uint32_t uiActionIndex, uint32_t uiHeroIndex) const;
  bool IsArmorReduce(uint32_t uiActionIndex, uint32_t uiHeroIndex) const;
  bool IsInsight() const;
  bool IsOverMana() const;

  void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) override;
  void OnEffectEnd() override;
  List<Ref<Hero>> GetEffectTargets() const override;

  Ref<Protocol::UseActiveSkillNotify> m_Ntf;  // the opening, and from the group's end on the closing
  Ref<Hero> m_CurHero;                        // who uses the skill; in a counter-attack not the hero whose phase it is
  RowRef<SkillStaticData> m_SkillData;
  bool m_bComplete = false;
  bool isDead = false;  // the skill killed an opponent of the hero whose phase it is

 private:
  void StartGroup() override;
  void StartActions() override;
  void EndGroup() override;
  List<Ref<Protocol::AttributeChange>> DamageTo(uint32_t uiActionIndex, uint32_t uiHeroIndex) const;
};
