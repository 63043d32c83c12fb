/*
 * Opens and closes the result screen and holds back what must wait for its end. A level and
 * experience that arrive while there is no UI_LobbyEvent are kept in `peun` and written to the
 * account by ApplyExp, at the latest when the screen is closed. It also keeps the last battle
 * while a join is pending, so that a refusal can still lead the player back from it.
 */
#include "battle/results/battle_result_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "battle/results/way_back.h"
#include "boot/audio/audio_helper.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/profile.h"

void BattleResultMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] {
    // Forgotten on a reset, so a refusal that arrives later finds no battle to return from.
    m_lastBattle = nullptr;
    DestroyCanvas();
  });
}

void BattleResultMgr::LoadCanvas() { m_screen.Open(tranParent); }

void BattleResultMgr::Redraw() {
  if (auto page = CanvasBattleResult::ShownPage()) page->UpdateStamina();
}

void BattleResultMgr::DestroyCanvas() {
  if (auto sounds = AudioHelper::Instance()) sounds->StopBattleResult();
  ApplyExp();
  m_screen.Close();
}

void BattleResultMgr::ExpUpdateNotify(Ref<Protocol::PlayerExpUpdateNotify> pe) {
  peun = std::move(pe);
  isLevelUp = peun->isLevelUp;
  m_expUnapplied = UI_LobbyEvent::IsNull();
  // Pet points are credited at once, whether or not the experience has to wait.
  Player().ItemOperate(peun->addPetPoints);
}

bool BattleResultMgr::HasUnappliedExp() const { return m_expUnapplied; }

void BattleResultMgr::ApplyExp() {
  // The exchange clears the mark, so a second call does nothing. It is cleared even when there is
  // no `RoleInfo` to write to.
  if (!std::exchange(m_expUnapplied, false) || !Player().RoleInfo) return;
  Player().RoleInfo->level = peun->currentLevel;
  Player().RoleInfo->experience = peun->currentExp;
  // Follows the new level, so that the update can take it into account.
  Player().UpdataMaxStamina();
  if (isLevelUp) AccountChanged().level();
}

void BattleResultMgr::AwaitJoin(Ref<Protocol::BattleEndNotify> lastBattle) { m_lastBattle = std::move(lastBattle); }

void BattleResultMgr::OnJoinRefused() {
  // The battle is taken out before AfterBattle runs, so a second refusal does nothing.
  if (Ref<Protocol::BattleEndNotify> battle = std::exchange(m_lastBattle, nullptr)) WayBack::AfterBattle(*battle);
}

MEMBERS(BattleResultMgr, Component, tranParent, peun, isLevelUp, LoadCanvas, DestroyCanvas, ExpUpdateNotify, ApplyExp,
        OnJoinRefused)
