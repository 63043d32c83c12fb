// Cards that are played, set off as a trap, or discarded.
#pragma once

#include "battle/logic/presenters/group_presenter.h"
#include "tables/scrolls.h"

namespace Protocol {
struct DiscardNotify;
struct TrapTriggeredNotify;
struct UseCardNotify;
}  // namespace Protocol

struct UseScrollParam;

// Shows a played card: display or hand, payment, then the hero's animation and its hits. Enemy and
// own cards part in StartGroup and meet again in StartConsume.
class MsgProcess_UseScrollNtf
    : public PresenterOf<MsgProcess_UseScrollNtf, eMsgProcessState::UseScrollNtf, GroupPresenter> {
 public:
  void StartShowCard();
  void ShowCard(float fTime);
  void CompleteShowCard();
  void StartUsedCard();
  void CompleteUsedCard();
  void StartConsume();
  void CompleteConsume();
  void StartUseScroll();
  void CompleteAttrChange(uint32_t uiActionIndex, bool bFakeHit, int32_t iHitAnimatorIndex,
                          const std::string& strHitVFXName);
  void CompleteAll();

  UseScrollParam GetParam(uint32_t uiActionIndex) const;
  List<Ref<Hero>> GetTarget(uint32_t uiActionIndex) const;
  uint32_t GetScrollId() const;
  uint32_t GetScrollManaCost() const;
  std::string GetScrollName() const;

  void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) override;
  void OnEffectEnd() override;
  List<Ref<Hero>> GetEffectTargets() const override;

  // Replaced in EndGroup by the record of the closing message.
  Ref<Protocol::UseCardNotify> m_Ntf;
  // The hero who was current when the group started, or null.
  Ref<Hero> m_CurHero;
  // Null when the card has no row; hits are then not applied and GetParam returns a default.
  RowRef<ScrollStaticData> m_ScrollData;
  // Set when CompleteAll finds the action step open; cleared at the start of a group.
  bool m_bComplete = false;

 private:
  void StartGroup() override;
  void StartActions() override;
  void EndGroup() override;
};

// Shows a trap that goes off: its card, then its effect, whose reports come straight to this
// presenter. The trap leaves the field when the actions end, normally or by force.
class MsgProcess_TriggerTrapNtf
    : public PresenterOf<MsgProcess_TriggerTrapNtf, eMsgProcessState::TriggerTrapNtf, GroupPresenter> {
 public:
  void StartShowCard();
  void CompleteShowCard();
  void StartTriggerTrap();
  void CompleteAttrChange(uint32_t uiActionIndex, int32_t iHitAnimatorIndex);
  void CompleteAll();

  UseScrollParam GetParam(uint32_t uiActionIndex) const;
  List<Ref<Hero>> GetTarget(uint32_t uiActionIndex) const;
  uint32_t GetScrollId() const;

  void OnEffectHit(bool bFakeHit, int32_t iHitAnimatorIndex, const std::string& strHitVFXName) override;
  void OnEffectEnd() override;
  List<Ref<Hero>> GetEffectTargets() const override;

  Ref<Protocol::TrapTriggeredNotify> m_Ntf;
  Ref<Hero> m_TriggerHero;

 private:
  void StartGroup() override;
  void StartActions() override;
  void Settle() override;
  // False if the trap isn't on the field.
  bool RemoveTrap();
};

// Shows a discard: an own card first leaves the hand, an enemy's only lowers a count. The display
// of the card and the attribute changes follow for both.
class MsgProcess_DiscardScrollNtf
    : public PresenterOf<MsgProcess_DiscardScrollNtf, eMsgProcessState::DiscardScrollNtf, GroupPresenter> {
 public:
  void StartDiscard();
  void CompleteDiscard();
  void CompleteShowCard();
  void CompleteAllAttrChange();
  using GroupPresenter::Finish;
  // Overriding this one overload would hide the Finish without arguments; the using declaration
  // above keeps it callable.
  void Finish(eFinishType finishType) override;

  uint32_t GetScrollId() const;

  Ref<Protocol::DiscardNotify> m_Ntf;

 private:
  void StartGroup() override;
  void StartActions() override;
  void Settle() override;
  // Changes the model and the hand; must run once for a discarded card.
  void RemoveFromHand();
};
