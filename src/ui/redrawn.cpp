/*
 * Gathers all changes of the account in one flag and calls m_redraw at most once a frame. m_redraw
 * must be set before the first change, since calling an empty function throws.
 */
#include "ui/redrawn.h"

#include "account/changes.h"

void Redrawn::Awake() {
  AccountChanges& changes = AccountChanged();
  // Accepts and ignores whatever the events pass, so that one handler serves them all.
  const auto mark = [this](auto...) { m_is_stale = true; };
  changes.amount.Add(this, mark);
  changes.statistic.Add(this, mark);
  for (Event<>* change : {&changes.items, &changes.collection, &changes.mails, &changes.renewed})
    change->Add(this, mark);
}

void Redrawn::LateUpdate() {
  // Cleared before the call, so that a change made during the redraw leads to another one.
  if (std::exchange(m_is_stale, false)) m_redraw();
}

void Redrawn::OnDisable() { m_is_stale = true; }

MEMBERS(Redrawn, Component)
