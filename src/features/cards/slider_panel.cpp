/*
 * Remembers where a press began and turns the collection's page when the click ends more than
 * kLeastSwipe away horizontally.
 */
#include "features/cards/slider_panel.h"

#include "engine/pointer.h"
#include "features/cards/scroll_canvas.h"

constexpr float kLeastSwipe = 5;

void SliderPanel::OnPointerDown(const PointerEvent& event) {
  startPos = event.position;
  startDrag = true;
}

void SliderPanel::OnPointerClick(const PointerEvent& event) {
  // The exchange ends the press even when the swipe is too short. From x = 100, a release at 95
  // does nothing and one at 94 turns the page.
  if (std::exchange(startDrag, false) && std::abs(event.position.x - startPos.x) > kLeastSwipe)
    UI_ScrollMgr::Instance()->rootCanvas->scrollEvent->OnRightClick();
}

MEMBERS(SliderPanel, Component, startPos, startDrag, OnPointerDown, OnPointerClick)
