/*
 * Passes the battle's events on to the features beside it, so that the callers needn't know their
 * classes. Log calls break a Hero down into team, table id and NPC flag for BattleHistoryMgr.
 * Endless calls create a panel first and then hand it the message that it shows, except in a
 * replay. The result screen is used through its instance, so LoadResultScreen belongs before
 * ShowResultScreen.
 */
#include "battle/logic/battle_hooks.h"

#include "battle/endless/infinite_battle_logic.h"
#include "battle/history/battle_history_mgr.h"
#include "battle/replay/battle_record_mgr.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/canvas_battle_result.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/team_select/wait_panels.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"

namespace {

BattleHistoryMgr& EventLog() { return *BattleHistoryMgr::Instance(); }
InfiniteBattleLogicStatic& EndlessPanels() { return *InfiniteBattleLogicStatic::Instance(); }

// The log names heroes by table id, not by their index in the battle.
uint32_t HeroIdOf(const Hero& hero) { return hero.m_HeroAttr->heroId; }

void OpenEndlessPanel(InfinitePanelType panel, Ref<Protocol::BattleMessage> msg, const char* event, bool bReconnect) {
  if (BattleHooks::IsReplay()) return;  // the viewer has nothing to decide, and must not pay
  // A reconnect may find the panel from before the break still open. It is destroyed, so that a
  // fresh one takes the new message, and BuffShow is brought back ahead of it.
  if (bReconnect) {
    EndlessPanels().CreatePanel(InfinitePanelType::BuffShow);
    EndlessPanels().DestoryPanel(panel);
  }
  EndlessPanels().CreatePanel(panel);
  // Comes after CreatePanel, because the event is meant for the panel just made.
  EndlessPanels().OnMessageCall(panel, msg, event);
}

}  // namespace

bool BattleHooks::IsReplay() { return BattleRecordMgr::IsReplay(); }
void BattleHooks::EndReplay() { BattleRecordMgr::Instance()->EndReplay(); }

void BattleHooks::LoadResultScreen() { BattleResultMgr::Instance()->LoadCanvas(); }
void BattleHooks::ShowResultScreen(Ref<Protocol::BattleEndNotify> ntf) {
  CanvasBattleResult::Instance()->BattleResultNtf(std::move(ntf));
}

void BattleHooks::OnMatchedOpponent() {
  if (auto panel = UI_PvPWaitingPanel::Instance()) panel->OnMatchedOpponent();
}
void BattleHooks::CloseMatchWait() {
  // Either kind of wait may be open, so each panel is tested on its own.
  if (auto panel = UI_PvPWaitingPanel::Instance()) panel->DestroyCanvas();
  if (auto panel = UI_PvPFriendWaitingPanel::Instance()) panel->DestroyCanvas();
}
uint32_t BattleHooks::GardenTrainingLevel() { return 9990; }

void BattleHooks::ShowTitleEffect(const Hero& hero) {
  TitleConfigMgr::TriggerBattleEvent(hero.m_HeroModel, *hero.m_HeroAttr);
}

void BattleHooks::TurnStart(uint32_t roundCount) { EventLog().TurnStart(roundCount); }
void BattleHooks::PhaseStart(const Hero& hero) { EventLog().PhaseStart(hero.m_TeamType, HeroIdOf(hero), hero.IsNpc()); }
void BattleHooks::Wait() { EventLog().Wait(); }
void BattleHooks::Replace(const Hero& up) { EventLog().Replace(up.m_TeamType, HeroIdOf(up), up.IsNpc()); }
void BattleHooks::BeginUseSkill(uint32_t skillId) { EventLog().BeginUseSkill(skillId); }
void BattleHooks::BeginUseScroll(uint32_t cardId) { EventLog().BeginUseScroll(cardId); }
void BattleHooks::BeginTriggerSkill(const Hero& hero, uint32_t skillId) {
  EventLog().BeginTriggerSkill(hero.m_TeamType, HeroIdOf(hero), skillId, hero.IsNpc());
}
void BattleHooks::BeginPetTriggerSkill(Protocol::TeamType team, uint32_t petId, uint32_t skillId) {
  EventLog().BeginPetTriggerSkill(team, petId, skillId);
}
void BattleHooks::EndPetTriggerSkill() { EventLog().EndPetTriggerSkill(); }
void BattleHooks::BeginTriggerTrap(uint32_t trapId) { EventLog().BeginTriggerTrap(trapId); }
void BattleHooks::RecoverMana(Protocol::TeamType team, int32_t change) { EventLog().RecoverMana(team, change); }

void BattleHooks::ShowReviveCountDown(Ref<Protocol::BattleMessage> msg, bool bReconnect) {
  OpenEndlessPanel(InfinitePanelType::CountDown, std::move(msg), "CountDown", bReconnect);
}
void BattleHooks::CloseReviveCountDown() { EndlessPanels().DestoryPanel(InfinitePanelType::CountDown); }
void BattleHooks::OnReviveRefused() {
  // A refusal is dropped where the endless mode has no instance. Otherwise the countdown gets it
  // as a plain event, without a message.
  if (auto panels = InfiniteBattleLogicStatic::Instance()) panels->OnEventCall(InfinitePanelType::CountDown, "Refused");
}
void BattleHooks::CloseEndlessPanels() { EndlessPanels().DestoryAllPanels(); }

void BattleHooks::ShowBuffChoice(Ref<Protocol::BattleMessage> msg, bool bReconnect) {
  OpenEndlessPanel(InfinitePanelType::BuffSelect, std::move(msg), "ShowRandomBuffList", bReconnect);
  // After a reconnect OpenEndlessPanel has created BuffShow already, and in a replay it opened
  // nothing, so both cases are left out here.
  if (!bReconnect && !IsReplay()) EndlessPanels().CreatePanel(InfinitePanelType::BuffShow);
}

void BattleHooks::OnBuffChosen(uint32_t index) {
  // The choice is closed before the buff is stored; the next choice gets a new panel from
  // ShowBuffChoice.
  EndlessPanels().DestoryPanel(InfinitePanelType::BuffSelect);
  InfiniteBattleStaticData::Instance()->AddMemoryBuff(index);
}
