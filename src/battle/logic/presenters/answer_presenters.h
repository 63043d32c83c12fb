// The server's answers to what the player did. An accepted skill, wait or replacement closes the own phase.
#pragma once

#include "battle/logic/presenters/presenter.h"

namespace Protocol {
struct ChangeSubsutituteRes;
}

class MsgProcess_WaitRes : public PresenterOf<MsgProcess_WaitRes, eMsgProcessState::WaitRes> {
 public:
  void Process() override;
};

class MsgProcess_UseSkillRes : public PresenterOf<MsgProcess_UseSkillRes, eMsgProcessState::UseSkillRes> {
 public:
  void Process() override;
};

// Only for an answer that had to wait behind a draw or a discard.
class MsgProcess_UseScrollRes : public PresenterOf<MsgProcess_UseScrollRes, eMsgProcessState::UseScrollRes> {
 public:
  void Process() override;
};

class MsgProcess_ReplaceRes : public PresenterOf<MsgProcess_ReplaceRes, eMsgProcessState::ReplaceRes> {
 public:
  void Process() override;
  void StartShow();
  void CompleteShow();

  Ref<Protocol::ChangeSubsutituteRes> m_Res;
};
