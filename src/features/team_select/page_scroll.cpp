/*
 * Turns a strip of equally wide pages and keeps one toggle per page in step with it. Init must
 * come first, as it stores the lists and sizes the strip. A pointer press records the start point,
 * and the release becomes Prev, Next or Keep, which all end in SetCurIndex.
 */
#include "features/team_select/page_scroll.h"

#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/state_machine.h"
#include "features/team_select/team_slots.h"
#include "foundation/debug_output.h"

void PageScroll::Init(List<Live<Toggle>> toggles, List<Live<Object>> pages) {
  m_ListToggle = std::move(toggles);
  m_ListPage = std::move(pages);
  if (m_ListToggle.size() != m_ListTeamInfo.size() || m_ListPage.size() != m_ListTeamInfo.size())
    return DebugOutput::LogError("PageScroll Error!");
  const Vector2 size = object()->Size();
  m_ContainerRectTR->SetSize({size.x * float(m_ListPage.size()), size.y});
  m_ContainerRectTR->SetLocalPosition(StripPosition(0));
  SetCurIndex(0);
}

// Offsets run symmetrically around zero: with three pages of width 100, pages 0, 1 and 2 give 100,
// 0 and -100.
Vector3 PageScroll::StripPosition(int32_t page) const {
  Vector3 position = m_ContainerRectTR->LocalPosition();
  position.x = object()->Size().x * (float(m_ListPage.size()) * 0.5f - 0.5f - float(page));
  return position;
}

// The index isn't checked here; Prev and Next keep it within the pages.
void PageScroll::SetCurIndex(int32_t index) {
  m_iCurIndex = index;
  for (size_t i = 0; i < m_ListToggle.size(); ++i)
    if (m_ListToggle[i]) m_ListToggle[i]->SetOn(int32_t(i) == index);
  if (!m_Fsm) return;
  // The target must be set before the event that starts the move.
  m_Fsm->Set("Target", StripPosition(index));
  m_Fsm->SendEvent("Move");
}

int32_t PageScroll::GetCurIndex() const { return m_iCurIndex; }

void PageScroll::Prev() {
  if (m_iCurIndex > 0) SetCurIndex(m_iCurIndex - 1);
}

void PageScroll::Next() {
  if (m_iCurIndex + 1 < int32_t(m_ListPage.size())) SetCurIndex(m_iCurIndex + 1);
}

void PageScroll::Keep() { SetCurIndex(m_iCurIndex); }

Vector2 PageScroll::LocalPoint(const PointerEvent& event) const {
  const Vector2 point = Screen::ToWorld(event.position);
  return object()->ToLocal({point.x, point.y, 0}).xy();
}

void PageScroll::OnPointerDown(const PointerEvent& event) { m_vStartPos = LocalPoint(event); }

void PageScroll::OnPointerUp(const PointerEvent& event) {
  // As a fraction of the width: at 1000 wide and a limit of 0.05, +60 gives 0.06 and turns back,
  // -60 turns on, 30 snaps back.
  const float swipe = (LocalPoint(event).x - m_vStartPos.x) / object()->Size().x;
  if (swipe > m_FastTurnPercent)
    Prev();
  else if (swipe < -m_FastTurnPercent)
    Next();
  else
    Keep();
}

MEMBERS(PageScroll, Component, m_ListTeamInfo, m_ListToggle, m_ListPage, m_iCurIndex, m_ContainerRectTR, m_Fsm,
        m_FastTurnPercent, Init, SetCurIndex, GetCurIndex, Prev, Next, Keep)
