// Fighters who come onto the field after the opening: reserves, latecomers, the revived, and the endless mode's teams.
#pragma once

#include "battle/logic/presenters/presenter.h"

namespace Protocol {
enum TeamType : int32_t;
struct ChangeSubsituteNotify;
struct DelayEntryChangeSubNtf;
struct GameHeroInfo;
struct NewInfiniteLevelNotify;
struct UseReviveCoinRes;
}  // namespace Protocol

class MsgProcess_ReplaceNtf : public PresenterOf<MsgProcess_ReplaceNtf, eMsgProcessState::ReplaceNtf> {
 public:
  void Process() override;
  void StartLeave();
  void CompleteLeave() override;
  void StartEnter();
  void CompleteEnter();
  void OnHeroPrepared(uint32_t uiHeroIndex) override;
  bool IsReplacing() const;

  Ref<Protocol::ChangeSubsituteNotify> m_Ntf;
  Ref<Hero> m_UpHero, m_DownHero;
  int32_t m_iDownHeroPos = 0, m_iUpHeroPos = 0;
  bool m_bReplacing = false;

 private:
  void Settle() override;
};

// Clears m_bBattleStart, which pauses queue and watchdog, until the entering fighters stand or 10 seconds are over.
class EntryPresenter : public Presenter {
 public:
  void OnHeroPrepared(uint32_t uiHeroIndex) override;
  void CompleteHeroPrepares();

 protected:
  void HoldBattle();
  void Enter(const List<Ref<Hero>>& heros);
  virtual void OnAllEntered();

 private:
  void Settle() override;

  List<uint32_t> m_entering;
};

class MsgProcess_InfiniteLevelNtf
    : public PresenterOf<MsgProcess_InfiniteLevelNtf, eMsgProcessState::InfiniteLevelNtf, EntryPresenter> {
 public:
  void Process() override;
  void StartHeroPrepares();  // once the new enemies are loaded

  Ref<Protocol::NewInfiniteLevelNotify> m_Ntf;

 private:
  void OnAllEntered() override;
};

class MsgProcess_ReviveNtf : public PresenterOf<MsgProcess_ReviveNtf, eMsgProcessState::ReviveNtf, EntryPresenter> {
 public:
  void Process() override;
  void StartHeroPrepares();  // once the own team is loaded
  void OnUseReviveCoinRes(const Protocol::UseReviveCoinRes& res);

 private:
  void OnAllEntered() override;
};

class MsgProcess_BattleDelayHero
    : public PresenterOf<MsgProcess_BattleDelayHero, eMsgProcessState::DelayHeroNtf, EntryPresenter> {
 public:
  void Process() override;
  void HandleDelay();
  void Relive();
  static Protocol::TeamType GetTeamType(bool isSame);

  // Both add a fighter, still without a model, to the battle and its turn order. Revive may return null.
  static Ref<Hero> Join(Ref<Protocol::GameHeroInfo> info, bool bFriend);
  static Ref<Hero> Revive(Ref<Protocol::GameHeroInfo> info);

  Ref<Protocol::DelayEntryChangeSubNtf> m_Ntf;
};

// No message starts this presenter. Scripts may, with a hero's index.
class MsgProcess_ReliveHeroNtf
    : public PresenterOf<MsgProcess_ReliveHeroNtf, eMsgProcessState::SingleReliveNtf, EntryPresenter> {
 public:
  void Process() override;

  uint32_t m_uiHeroIndex = 0xFFFFFFFF;
};
