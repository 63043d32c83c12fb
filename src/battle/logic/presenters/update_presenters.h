// Changes to hands, mana, hit points and skills that come outside a group.
#pragma once

#include "battle/logic/action.h"
#include "battle/logic/presenters/presenter.h"

// Process either finishes at once or leaves the presenter open until CompleteAcquire is called,
// depending on whether a card really came into the hand.
class MsgProcess_GetScrollNtf : public PresenterOf<MsgProcess_GetScrollNtf, eMsgProcessState::GetScrollNtf> {
 public:
  void Process() override;
  void StartAcquire();
  void CompleteAcquire();
  void Finish() override;

  // Kept as a member because StartAcquire takes no argument and still needs isTurnStart.
  Ref<Protocol::GetCardNotify> m_Ntf;
};

class MsgProcess_UpdateScrollInfoNtf
    : public PresenterOf<MsgProcess_UpdateScrollInfoNtf, eMsgProcessState::UpdateScrollInfoNtf> {
 public:
  void Process() override;
};

class MsgProcess_UpdateCardNumNtf
    : public PresenterOf<MsgProcess_UpdateCardNumNtf, eMsgProcessState::UpdateCardNumNtf> {
 public:
  void Process() override;
};

class MsgProcess_RecoverManaNtf : public PresenterOf<MsgProcess_RecoverManaNtf, eMsgProcessState::RecoverManaNtf> {
 public:
  void Process() override;
};

class MsgProcess_RecoverHpNtf : public PresenterOf<MsgProcess_RecoverHpNtf, eMsgProcessState::RecoverHpNtf> {
 public:
  void Process() override;
  void CompleteAttrChange();
  // Points into this presenter, so it must not be held longer than the presenter lives.
  CachedChange* GetCurAttrChange() override;

  // Built anew by each Process; before that it holds no change that CompleteAttrChange could read.
  CachedChange m_CurAttrChange;
};

class MsgProcess_UpdatePassNtf : public PresenterOf<MsgProcess_UpdatePassNtf, eMsgProcessState::UpdatePassNtf> {
 public:
  void Process() override;
  // Makes the change without BeginShow or Finish, for live play and reconnect alike.
  static void Apply(const Protocol::AddPassiveSkllNtf& ntf);
};

class MsgProcess_ChangeSkillNtf : public PresenterOf<MsgProcess_ChangeSkillNtf, eMsgProcessState::ChangeSkillNtf> {
 public:
  void Process() override;
  static void Apply(const Protocol::ChangeSkillNtf& ntf);
};
