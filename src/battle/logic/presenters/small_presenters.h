// Shows of a single step: traps laid and cleared, the environment, fatigue, talk, shields, the endless mode's offers.
#pragma once

#include "battle/logic/presenters/presenter.h"

namespace Protocol {
struct BattleChatNotify;
}

class MsgProcess_NewTrapNtf : public PresenterOf<MsgProcess_NewTrapNtf, eMsgProcessState::NewTrapNtf> {
 public:
  void Process() override;
};

class MsgProcess_ClearTrapNtf : public PresenterOf<MsgProcess_ClearTrapNtf, eMsgProcessState::ClearTrapNtf> {
 public:
  void Process() override;
};

class MsgProcess_NewEnvNtf : public PresenterOf<MsgProcess_NewEnvNtf, eMsgProcessState::NewEnvNtf> {
 public:
  void Process() override;
};

class MsgProcess_FatigueNtf : public PresenterOf<MsgProcess_FatigueNtf, eMsgProcessState::FatigueNtf> {
 public:
  void Process() override;
  void Complete();
};

class MsgProcess_BattleTalkNtf : public PresenterOf<MsgProcess_BattleTalkNtf, eMsgProcessState::NpcTalkNtf> {
 public:
  void Process() override;
};

class MsgProcess_BattleProtectNtf : public PresenterOf<MsgProcess_BattleProtectNtf, eMsgProcessState::ProtectNtf> {
 public:
  void Process() override;
};

// No message starts it: a chat is shown as it arrives, through AddChat.
class MsgProcess_BattleChatNtf : public PresenterOf<MsgProcess_BattleChatNtf, eMsgProcessState::BattleChatNtf> {
 public:
  void Process() override;
  static void AddChat(const Protocol::BattleChatNotify& ntf);
};

// The panels of these two stay open after the show.
class MsgProcess_ReviveCountDownNtf
    : public PresenterOf<MsgProcess_ReviveCountDownNtf, eMsgProcessState::ReviveCountDownNtf> {
 public:
  void Process() override;
};

class MsgProcess_BuffSelectNtf : public PresenterOf<MsgProcess_BuffSelectNtf, eMsgProcessState::BuffSelectNtf> {
 public:
  void Process() override;
};
