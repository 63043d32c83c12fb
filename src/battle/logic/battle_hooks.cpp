#include "battle/logic/battle_hooks.h"

#include "battle/replay/battle_record_mgr.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/canvas_battle_result.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "features/feature.h"
#include "features/team_select/wait_panels.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"

namespace {

Feature EventLog() { return Feature("BattleHistoryMgr"); }
Feature EndlessPanels() { return Feature("InfiniteBattleLogicStatic"); }

uint32_t HeroIdOf(const Hero& hero) { return hero.m_HeroAttr->heroId; }

void OpenEndlessPanel(const char* panel, Ref<Protocol::BattleMessage> msg, const char* event, bool bReconnect) {
  if (bReconnect) {
    EndlessPanels().Call("CreatePanel", "BuffShow");
    EndlessPanels().Call("DestoryPanel", panel);
  }
  EndlessPanels().Call("CreatePanel", panel);
  EndlessPanels().Call("OnMessageCall", panel, msg, event);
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
  if (auto panel = UI_PvPWaitingPanel::Instance()) panel->DestroyCanvas();
  if (auto panel = UI_PvPFriendWaitingPanel::Instance()) panel->DestroyCanvas();
}
uint32_t BattleHooks::GardenTrainingLevel() { return 9990; }

void BattleHooks::TriggerTitleEvent(TitleEvent event, const Hero& hero) {
  Feature("TitleConfigMgr").Call("TriggerBattleEvent", hero.m_HeroModel, hero.m_HeroAttr, event, 0);
}

void BattleHooks::TurnStart(uint32_t roundCount) { EventLog().Call("TurnStart", roundCount); }
void BattleHooks::PhaseStart(const Hero& hero) {
  EventLog().Call("PhaseStart", hero.m_TeamType, HeroIdOf(hero), hero.IsNpc());
}
void BattleHooks::Wait(const Hero& hero) { EventLog().Call("Wait", hero.m_TeamType, HeroIdOf(hero)); }
void BattleHooks::Replace(const Hero& down, const Hero& up) {
  EventLog().Call("Replace", up.m_TeamType, HeroIdOf(down), HeroIdOf(up), up.IsNpc());
}
void BattleHooks::BeginUseSkill(uint32_t skillId) { EventLog().Call("BeginUseSkill", skillId); }
void BattleHooks::BeginUseScroll(uint32_t cardId) { EventLog().Call("BeginUseScroll", cardId); }
void BattleHooks::BeginTriggerSkill(const Hero& hero, uint32_t skillId) {
  EventLog().Call("BeginTriggerSkill", hero.m_TeamType, HeroIdOf(hero), skillId, hero.IsNpc());
}
void BattleHooks::BeginPetTriggerSkill(Protocol::TeamType team, uint32_t petId, uint32_t skillId) {
  EventLog().Call("BeginPetTriggerSkill", team, petId, skillId);
}
void BattleHooks::EndPetTriggerSkill() { EventLog().Call("EndPetTriggerSkill"); }
void BattleHooks::BeginTriggerTrap(Protocol::TeamType owner, const Hero& victim, uint32_t trapId) {
  EventLog().Call("BeginTriggerTrap", owner, HeroIdOf(victim), trapId);
}
void BattleHooks::RecoverMana(Protocol::TeamType team, int32_t change) { EventLog().Call("RecoverMana", team, change); }

void BattleHooks::ShowReviveCountDown(Ref<Protocol::BattleMessage> msg, bool bReconnect) {
  OpenEndlessPanel("CountDown", std::move(msg), "CountDown", bReconnect);
}
void BattleHooks::CloseReviveCountDown() { EndlessPanels().Call("DestoryPanel", "CountDown"); }

void BattleHooks::ShowBuffChoice(Ref<Protocol::BattleMessage> msg, bool bReconnect) {
  OpenEndlessPanel("BuffSelect", std::move(msg), "ShowRandomBuffList", bReconnect);
  if (!bReconnect) EndlessPanels().Call("CreatePanel", "BuffShow");
}

void BattleHooks::OnBuffChosen(uint32_t index) {
  if (!EndlessPanels()) return;
  EndlessPanels().Call("DestoryPanel", "BuffSelect");
  Feature("InfiniteBattleStaticData").Call("AddMemoryBuff", index);
}
