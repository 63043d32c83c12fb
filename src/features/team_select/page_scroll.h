// A row of team views, one at a time, turned by a swipe. A state machine moves the strip: it gets the vector "Target"
// and the event "Move".
#pragma once

#include "engine/toggle.h"

class StateMachine;
class TeamSelect_TeamInfo;

class PageScroll : public Component {
 public:
  void Init(List<Live<Toggle>> toggles, List<Live<Object>> pages);
  void SetCurIndex(int32_t index);
  int32_t GetCurIndex() const;
  void Prev();
  void Next();
  void Keep();
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

  List<Live<TeamSelect_TeamInfo>> m_ListTeamInfo;
  List<Live<Toggle>> m_ListToggle;
  List<Live<Object>> m_ListPage;
  int32_t m_iCurIndex = 0;
  Live<Object> m_ContainerRectTR;  // the strip
  Live<StateMachine> m_Fsm;
  float m_FastTurnPercent = 0.05f;  // of the width: a shorter swipe snaps back
  Vector2 m_vStartPos;

 private:
  Vector3 StripPosition(int32_t page) const;
  Vector2 LocalPoint(const PointerEvent& event) const;
};
