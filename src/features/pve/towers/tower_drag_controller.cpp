/*
 * Moves a window over a long list of entries by blending them between fixed anchors. Pointer input
 * reaches the controller as steps; the start index and the fraction t together give the window's
 * position, start minus t, and both change when t passes 0 or 1. After release a routine first
 * coasts on the saved speed and then settles on whole anchors. Init must run first, once both
 * lists are filled, because it links the anchors and gives each entry its place.
 */
#include "features/pve/towers/tower_drag_controller.h"

#include "engine/pointer.h"
#include "engine/routine_value.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "tables/game_config.h"

namespace {

constexpr int32_t kTargetPlace = 2;  // of the target anchor among the anchors

}  // namespace

TowerDragController& TowerDragImage::Controller() const { return *object()->FindAbove<TowerDragController>(); }

// Clearing the speed matters as well as stopping the routine: a press released without dragging
// would otherwise coast on at the old speed.
void TowerDragImage::OnPointerDown(const PointerEvent&) {
  Controller().StopMove();
  Controller().SpeedSetZero();
}

void TowerDragImage::OnPointerUp(const PointerEvent&) { Controller().StartMove(); }
// A drag may also begin on a reward, which takes the press and the release itself.
void TowerDragImage::OnBeginDrag(const PointerEvent& event) { OnPointerDown(event); }
void TowerDragImage::OnEndDrag(const PointerEvent& event) { OnPointerUp(event); }

void TowerDragImage::OnDrag(const PointerEvent& event) {
  // Dividing by the world scale turns the movement into the map's own units. At a sensitivity of
  // 0.003, 100 units make a step of 0.3.
  Controller().Drag(event.movement.y / object()->WorldScale().y * Controller().imageSensitivity);
}

void TowerDragImage::OnWheel(const PointerEvent& event) {
  // From rest, +0.6 moves the start on by one and leaves t at 0.4, which settles back to 0; -0.6
  // gives t = 0.6, which goes on to 1. Either way one notch is one floor.
  constexpr float past_the_middle = 0.6f;  // of the way to the next floor, to which it then settles
  if (event.wheel.y == 0) return;
  OnPointerDown(event);
  Controller().Drag(std::copysign(past_the_middle, event.wheel.y));
  // Drag has saved 0.6 as the speed, and the release would coast on it past several floors.
  Controller().SpeedSetZero();
  OnPointerUp(event);
}

void TowerDragToggle::Init(int32_t place, TowerDragAnchor* anchor) {
  index = place;
  currentAnchor = anchor;
  // Blending an anchor with itself puts the entry exactly on it.
  LinearInterpolation(*anchor, *anchor, 0);
}

void TowerDragToggle::LinearInterpolation(const TowerDragAnchor& from, const TowerDragAnchor& to, float t) {
  t = std::clamp(t, 0.0f, 1.0f);
  const Object &a = *from.object(), &b = *to.object();
  object()->SetAnchoredPosition(Lerp(a.AnchoredPosition(), b.AnchoredPosition(), t));
  object()->SetLocalRotation(Lerp(a.LocalRotation(), b.LocalRotation(), t));
  object()->SetSize(Lerp(a.Size(), b.Size(), t));
  object()->SetLocalScale(Lerp(a.LocalScale(), b.LocalScale(), t));
  object()->GetOrAdd<CanvasGroup>()->m_alpha = Lerp(from.alphaValue, to.alphaValue, t);
}

void TowerDragController::Init(int32_t start) {
  // JumpLevel can ask for a negative start, which becomes the first entry.
  actionStartIndex = start = std::max(start, 0);
  linearInterpolationT = SaveSpeed = 0;
  const int32_t last = int32_t(anchorList.size()) - 1;
  for (int32_t i = 0; i <= last; ++i) {
    // The end anchors link to themselves, so entries beyond the window can step without leaving
    // them.
    anchorList[i]->prevAnchor = anchorList[std::max(i - 1, 0)];
    anchorList[i]->nextAnchor = anchorList[std::min(i + 1, last)];
  }
  // Entries before the window wait on the first anchor, those after it on the last. The list must
  // reach at least two entries past the start, or there is no target.
  for (int32_t i = 0; i < int32_t(toggleList.size()); ++i)
    toggleList[i]->Init(i, anchorList[std::clamp(i - start, 0, last)]);
  targetToggle = toggleList[start + kTargetPlace];
  ShowEntries(targetToggle->index - 6, targetToggle->index + 6);
}

void TowerDragController::ShowEntries(int32_t first, int32_t last) {
  for (auto& entry : toggleList) entry->object()->SetActive(first <= entry->index && entry->index <= last);
}

// With 25 entries and 5 anchors this holds from start 22, where the last entry, 24, is on the
// target place. The window may thus reach beyond the list.
bool TowerDragController::IsAtEnd() const {
  return actionStartIndex > int32_t(toggleList.size()) - int32_t(anchorList.size()) + 1;
}

// Saves the step as the coasting speed, then moves t against it. With t = 0.2 a step of 0.5 gives
// -0.3, so the start goes up by one and t becomes 0.7. A call passes one entry at most.
void TowerDragController::Drag(float step) {
  float& t = linearInterpolationT;
  SaveSpeed = step;
  t -= step;
  if (step > 0 && t <= 0) {
    if (IsAtEnd()) {
      t = 0;
    } else {
      t += 1;
      ChangeTargetAnchors(true);
    }
  } else if (step <= 0 && actionStartIndex == 0) {
    t = 0;
  } else if (step <= 0 && t > 1) {
    t -= 1;
    ChangeTargetAnchors(false);
  }
  LinearInterpolationToggles();
}

// Moves the window by one entry, and with it each entry in it to the neighbouring anchor.
void TowerDragController::ChangeTargetAnchors(bool isPrev) {
  actionStartIndex += isPrev ? 1 : -1;
  // With 5 anchors and the start going from 4 to 5, entries 5 to 8 step back, while 9 already
  // waits on the last anchor. Going back from 5 to 4, entries 5 to 8 step forward and 4 already
  // stands on the first.
  const int32_t first = actionStartIndex + (isPrev ? 0 : 1), end = first + int32_t(anchorList.size()) - 1;
  const TowerDragToggle* before = targetToggle;
  for (int32_t i = first; i < std::min(end, int32_t(toggleList.size())); ++i) {
    TowerDragToggle& entry = *toggleList[i];
    entry.currentAnchor = isPrev ? entry.currentAnchor->prevAnchor : entry.currentAnchor->nextAnchor;
    if (entry.currentAnchor.get() == targetAnchor.get()) targetToggle = &entry;
  }
  // Listeners hear of a change only when another entry has come to the target anchor.
  if (targetToggle.get() == before) return;
  DebugOutput::Log(Format("Target Toggle Changed: {0}", targetToggle->index));
  targetChanged();
  ShowEntries(targetToggle->index - 2, targetToggle->index + 4);
}

void TowerDragController::LinearInterpolationToggles() {
  for (auto& entry : toggleList) {
    const int32_t place = entry->index - actionStartIndex;
    // The last anchor leads nowhere further, so its entry rests, as do those outside the window.
    const bool is_moving = place >= 0 && place < int32_t(anchorList.size()) - 1;
    entry->LinearInterpolation(*entry->currentAnchor, *entry->currentAnchor->nextAnchor,
                               is_moving ? linearInterpolationT : 0);
  }
}

void TowerDragController::SpeedSetZero() { SaveSpeed = 0; }
void TowerDragController::StopMove() { MoveToggle.Stop(); }

// A release and the end of a drag may both call this; stopping first leaves one routine running.
void TowerDragController::StartMove() {
  StopMove();
  MoveToggle = StartRoutine(MoveToAnchor());
}

Routine TowerDragController::MoveToAnchor() {
  while (std::abs(SaveSpeed) > EndDragMoveSpeed) {
    // Drag saves the reduced speed, so the loop runs down: 0.01 gives steps of 0.007, 0.004 and
    // 0.001, then ends.
    Drag(SaveSpeed - std::copysign(EndDragMoveSpeed, SaveSpeed));
    co_await NextFrame{};
  }
  float& t = linearInterpolationT;
  // Past halfway it finishes the way, unless the window is at the first entry and has nothing
  // earlier to bring in. The direction is fixed before the loop and isn't weighed again.
  const bool goes_on = t > 0.5f && actionStartIndex > 0;
  while (goes_on ? t < 1 : t > 0) {
    // A whole way between anchors would take one second.
    t += (goes_on ? 1 : -1) * World::Current().clock.delta;
    LinearInterpolationToggles();
    co_await NextFrame{};
  }
  t = 0;
  // Arriving at t = 1 is the same place as t = 0 with the start one lower, so the anchors change
  // hands before the final blend.
  if (goes_on) ChangeTargetAnchors(false);
  LinearInterpolationToggles();
}

// The routine is stopped first, or it would go on shifting the window that Init has just placed.
// From start 4, ten back gives -6, which Init raises to 0. Init doesn't raise targetChanged
// itself.
void TowerDragController::JumpLevel(bool IsDown) {
  StopMove();
  Init(std::min(actionStartIndex + (IsDown ? JumpFloor : -JumpFloor), int32_t(ConfigValue("MaxFloorLimit")) - 1));
  targetChanged();
}

MEMBERS(TowerDragAnchor, Component, alphaValue, nextAnchor, prevAnchor)
MEMBERS(TowerDragImage, Component)
MEMBERS(TowerDragToggle, Component, index, currentAnchor, Init, LinearInterpolation)
MEMBERS(TowerDragController, Component, anchorList, toggleList, targetAnchor, targetToggle, targetChanged,
        actionStartIndex, linearInterpolationT, imageSensitivity, EndDragMoveSpeed, JumpFloor, SaveSpeed, Init, Drag,
        JumpLevel, SpeedSetZero, StartMove, StopMove, ChangeTargetAnchors, LinearInterpolationToggles, MoveToAnchor)
