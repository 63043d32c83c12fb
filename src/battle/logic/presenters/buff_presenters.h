// Buffs that come, spread, count down and go.
#pragma once

#include "battle/logic/presenters/presenter.h"

// Ends its show when each living fighter whom the message concerns has reported back.
class BuffPresenter : public Presenter {
 public:
  void Complete(uint32_t uiHeroIndex);
  void OnAddBuff(uint32_t uiHeroIndex) override;
  void OnRemoveBuff(uint32_t uiHeroIndex) override;
  void Finish() override;

  List<uint32_t> m_ListAffectHeroIndex;  // who hasn't reported yet

 protected:
  void Expect(const List<uint32_t>& heroIndices);
  void FinishUnlessWaiting();
};

class MsgProcess_BuffCreateNtf
    : public PresenterOf<MsgProcess_BuffCreateNtf, eMsgProcessState::BuffCreateNtf, BuffPresenter> {
 public:
  void Process() override;
};

class MsgProcess_BuffAddNtf : public PresenterOf<MsgProcess_BuffAddNtf, eMsgProcessState::BuffAddNtf, BuffPresenter> {
 public:
  void Process() override;
};

class MsgProcess_BuffRemoveNtf
    : public PresenterOf<MsgProcess_BuffRemoveNtf, eMsgProcessState::BuffRemoveNtf, BuffPresenter> {
 public:
  void Process() override;
};

class MsgProcess_BuffDestroyNtf
    : public PresenterOf<MsgProcess_BuffDestroyNtf, eMsgProcessState::BuffDestroyNtf, BuffPresenter> {
 public:
  void Process() override;
};

class MsgProcess_BuffUpdateTurnNtf
    : public PresenterOf<MsgProcess_BuffUpdateTurnNtf, eMsgProcessState::BuffUpdateTurnNtf> {
 public:
  void Process() override;
};
