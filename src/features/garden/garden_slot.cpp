/*
 * Draws one work place of a building as free, at work, done or locked, and hands its clicks to the
 * GardenItemBase above it. ShowWork and ShowLock both hide the parts of the other states, so a
 * slot can go from any state to any other. Each click passes the slot's own object along.
 */
#include "features/garden/garden_slot.h"

#include "features/garden/garden_item_base.h"
#include "features/garden/time_move.h"
#include "features/heroes/hero_lookups.h"
#include "net/protocol/garden.h"
#include "ui/fill.h"

void GardenSlot::ShowWork(WorkState state, const Protocol::MillHole& hole, std::function<void()> redraw) {
  SetShown(Lock, false);
  SetShown(Hope, state == WorkState::Open);
  SetShown(Hoping, state == WorkState::Working);
  SetShown(Finish, state == WorkState::Complete);
  SetShown(finHero, state != WorkState::Open);
  if (state == WorkState::Open) return;
  ShowHeroDoll(finHero, hole.heroId);
  // The time text keeps one TimeMove that each draw reuses, so redrawing does not pile up timers.
  if (state == WorkState::Working)
    timeText->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(hole.endTime), TimeMove::Clock(), redraw);
}

void GardenSlot::ShowLock(std::string_view text, std::function<void()> click) {
  for (const auto& part : {Hope, Hoping, Finish}) SetShown(part, false);
  SetShown(finHero, false);
  SetShown(Lock, true);
  SetText(lockText, text);
  // Must read click before the move below takes its content; without an action the lock cannot be
  // pressed.
  SetPressable(Lock, bool(click));
  m_lockClick = std::move(click);
}

void GardenSlot::OnStartClick() { object()->FindAbove<GardenItemBase>()->WorkStartClick(object()); }
void GardenSlot::OnSpeedUpClick() { object()->FindAbove<GardenItemBase>()->WorkAccelerClick(object()); }
void GardenSlot::OnCollectClick() { object()->FindAbove<GardenItemBase>()->ClickWorkFinishHead(object()); }
void GardenSlot::OnLockClick() {
  if (m_lockClick) m_lockClick();
}

MEMBERS(GardenSlot, WorkUnit, picture, finHero, timeText, startText, lockText, Hope, Hoping, Finish, Lock, OnStartClick,
        OnSpeedUpClick, OnCollectClick, OnLockClick)
