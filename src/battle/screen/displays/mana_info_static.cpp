/*
 * Holds a mana figure for each of the two sides and pushes it to the screen. Change, Consume and
 * Insight all lead to SetCurrent, which stores the new figure, syncs that side's displays and, for
 * a rise outside the start of a turn, sends an orb flying that bursts on arrival. The friend's
 * figure also drives a panel of ManaUnits that fill, empty or carry the mark of a coming cost,
 * while the enemy's goes out as a number only. The figure for the next turn takes its own path
 * through ShowNextMana and leaves the current ones untouched.
 */
#include "battle/screen/displays/mana_info_static.h"

#include "battle/logic/battle_define.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/displays/profile_static.h"
#include "engine/canvas.h"
#include "tables/battle_tuning.h"

namespace {

constexpr float kOrbFlightSeconds = 0.5f;

// The sum is done in signed 64 bits, so a cost above the mana at hand goes below zero and is
// clamped instead of wrapping: 3 mana and a change of -5 give -2, hence 0.
uint32_t Sum(uint32_t mana, int64_t change) {
  return uint32_t(std::clamp<int64_t>(mana + change, 0, BattleDefine::cMaxManaCount));
}

}  // namespace

void ManaUnit::Show() { SetState(eState::Show); }

void ManaUnit::Hide() { SetState(eState::Hide); }

void ManaUnit::SetState(eState state) {
  bool full = state == eState::Show;
  SetShown(m_NoMana, !full);
  SetShown(m_Mana, full);
  // Setting a state also drops the mark of a coming cost, even if the state stays the same. After
  // SetCur the marks have to be asked for again.
  Keep(false);
  SetShown(full ? m_HideVFX : m_ShowVFX, false);
  // The effect plays only on a real change of state. SetCur can therefore set all units on each
  // call, and just those that filled or emptied animate.
  if (std::exchange(m_eState, state) != state) view::Restart(full ? m_ShowVFX : m_HideVFX);
}

void ManaUnit::Keep(bool bKeep) { SetShown(m_KeepVFX, bKeep); }

MEMBERS(ManaUnit, Component, m_eState, m_NoMana, m_Mana, m_ShowVFX, m_KeepVFX, m_HideVFX, Show, Hide, Keep)

void ManaPanel::Awake() { SetCur(0); }

void ManaPanel::SetCur(uint32_t uiCur) {
  // A figure above the number of units fills them all, and the label still shows the full figure.
  for (size_t i = 0; i < m_List.size(); ++i) i < uiCur ? m_List[i]->Show() : m_List[i]->Hide();
  SetText(m_Count, std::to_string(uiCur));
}

void ManaPanel::SetPreConsume(uint32_t uiCur, uint32_t uiPreConsume) {
  // Marks the last filled units. With 5 mana and a cost of 2, units 3 and 4 pass, since 3 + 2 >=
  // 5; a cost of 0 marks none, and a cost above the mana marks all filled ones. Adding the cost to
  // the index avoids an unsigned subtraction that could wrap.
  for (size_t i = 0; i < m_List.size(); ++i) m_List[i]->Keep(i < uiCur && i + uiPreConsume >= uiCur);
}

MEMBERS(ManaPanel, Component, m_List, m_Count, SetCur, SetPreConsume)

void ManaInfoStatic::Awake() {
  SetInstance(this, false);
  ShowNextMana("");
  m_friendFlight = {m_CommonRecoverManaFriend, m_CommonRecoverManaExplosionFriend};
  m_enemyFlight = {m_CommonRecoverManaEnemy, m_CommonRecoverManaExplosionEnemy};
  for (Flight* flight : {&m_friendFlight, &m_enemyFlight}) {
    // The resting place is taken here, before a first flight moves the orb, because PlayRecover
    // puts the orb back on it for each new flight.
    flight->start = flight->orb->AnchoredPosition();
    flight->orb->SetActive(false);
    flight->burst->SetActive(false);
  }
}

uint32_t ManaInfoStatic::Current(bool bFriend) const { return bFriend ? m_uiFriendCur : m_uiEnemyCur; }

void ManaInfoStatic::SetCurrent(bool bFriend, uint32_t uiValue, int32_t reason) {
  // The new figure has to be stored before the sync, which reads the member; the old one is kept
  // to tell a rise from a fall.
  uint32_t before = std::exchange(bFriend ? m_uiFriendCur : m_uiEnemyCur, uiValue);
  bFriend ? FriendManaSync() : EnemyManaSync();
  if (reason != kTurnStart && uiValue > before) PlayRecover(bFriend);
}

void ManaInfoStatic::Change(bool bFriend, uint32_t uiValue, int32_t reason) {
  bFriend ? FriendChange(uiValue, reason) : EnemyChange(uiValue, reason);
}
void ManaInfoStatic::Consume(bool bFriend, uint32_t uiConsumeMp) {
  bFriend ? FriendConsume(uiConsumeMp) : EnemyConsume(uiConsumeMp);
}
void ManaInfoStatic::Insight(bool bFriend, uint32_t uiInsightValue) {
  bFriend ? FriendInsight(uiInsightValue) : EnemyInsight(uiInsightValue);
}

void ManaInfoStatic::FriendChange(uint32_t uiValue, int32_t reason) { SetCurrent(true, uiValue, reason); }
void ManaInfoStatic::EnemyChange(uint32_t uiValue, int32_t reason) { SetCurrent(false, uiValue, reason); }
void ManaInfoStatic::FriendConsume(uint32_t uiConsumeMp) {
  SetCurrent(true, Sum(m_uiFriendCur, -int64_t(uiConsumeMp)), kOther);
}
void ManaInfoStatic::EnemyConsume(uint32_t uiConsumeMp) {
  SetCurrent(false, Sum(m_uiEnemyCur, -int64_t(uiConsumeMp)), kOther);
}
void ManaInfoStatic::FriendInsight(uint32_t uiInsightValue) {
  // An insight at the cap leaves the figure as it was, so no orb flies for it.
  FriendChange(Sum(m_uiFriendCur, uiInsightValue), kOther);
}
void ManaInfoStatic::EnemyInsight(uint32_t uiInsightValue) { EnemyChange(Sum(m_uiEnemyCur, uiInsightValue), kOther); }

void ManaInfoStatic::FriendManaSync() {
  if (!m_FriendManaPanel) return;
  ProfileStatic::Instance()->Panel(true).SetMana(m_uiFriendCur);
  m_FriendManaPanel->SetCur(m_uiFriendCur);
}

void ManaInfoStatic::EnemyManaSync() { ProfileStatic::Instance()->Panel(false).SetMana(m_uiEnemyCur); }

void ManaInfoStatic::FriendPreConsume(uint32_t uiPreConsumeMp) {
  if (m_FriendManaPanel) m_FriendManaPanel->SetPreConsume(m_uiFriendCur, uiPreConsumeMp);
}

// A rise during a flight starts over: the running tween is stopped and the orb set back before the
// new tween is made. The target is given in world space, so orb and burst needn't share a parent.
void ManaInfoStatic::PlayRecover(bool bFriend) {
  Flight& flight = bFriend ? m_friendFlight : m_enemyFlight;
  flight.tween.Stop();
  flight.orb->SetAnchoredPosition(flight.start);
  flight.tween =
      Tween::Move(flight.orb, flight.burst->Position(), kOrbFlightSeconds, Tween::Space::World).Ease(Ease::InOutSine);
  view::Restart(flight.orb);
  // The burst has no link to the tween; it is timed with the same constant, so the two must change
  // together.
  Invoke(bFriend ? &ManaInfoStatic::CommonRecoverManaExplosionFriend : &ManaInfoStatic::CommonRecoverManaExplosionEnemy,
         kOrbFlightSeconds);
}

void ManaInfoStatic::Flight::Burst() {
  orb->SetActive(false);
  view::Restart(burst);
}

void ManaInfoStatic::CommonRecoverManaExplosionFriend() { m_friendFlight.Burst(); }

void ManaInfoStatic::CommonRecoverManaExplosionEnemy() { m_enemyFlight.Burst(); }

void ManaInfoStatic::ShowNextMana(const std::string& figure) {
  SetText(m_TextNextTurnMana, figure);
  // Only the alpha changes here; the line's object stays active.
  if (m_NextTurnLine) m_NextTurnLine->m_alpha = figure.empty() ? 0 : 1;
}

void ManaInfoStatic::UpdateNextTurnMana(uint32_t uiTurn) {
  auto& table = *ManaAddStaticDataSingleton::Instance();
  uint32_t mana = BattleLogicSingleton::Instance()->m_bInfiniteMode ? table.GetManaCountInfinite(uiTurn)
                                                                    : table.GetManaCount(uiTurn);
  Ref<Hero> hero = view::CurHero();
  // The side of the current fighter picks the fixed figure. With no current fighter the table's
  // figure is shown.
  uint32_t fixed = !hero ? 0 : hero->IsFriend() ? myNextMana : enermyMana;
  ShowNextMana(std::to_string(fixed != 0 ? fixed : mana));
}

void ManaInfoStatic::UpdateNextMana(uint32_t teamIndex, uint32_t value) {
  if (view::Logic().IsFriendTeam(teamIndex)) ShowNextMana(std::to_string(value));
}

MEMBERS(ManaInfoStatic, Component, m_FriendManaPanel, m_uiFriendCur, m_uiEnemyCur, m_TextNextTurnMana, m_NextTurnLine,
        m_CommonRecoverManaFriend, m_CommonRecoverManaEnemy, m_CommonRecoverManaExplosionFriend,
        m_CommonRecoverManaExplosionEnemy, myNextMana, enermyMana, FriendChange, EnemyChange, FriendConsume,
        EnemyConsume, FriendInsight, EnemyInsight, FriendPreConsume, FriendManaSync, EnemyManaSync, UpdateNextTurnMana,
        UpdateNextMana, CommonRecoverManaExplosionFriend, CommonRecoverManaExplosionEnemy, Consume, Insight)
