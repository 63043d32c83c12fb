/*
 * Plays lists of timed steps through one state machine. ProcessStart shows the first start value
 * and sets Update going, which enters a step, advances it until its time is used up and moves the
 * index on; past the last step it loops or calls Finish. Subclasses supply the steps and write the
 * value to the object in Show. Show reads the entry at m_uiCurIndex, so that index must be in
 * range at each call. PosSequenceDotween leaves the movement within a step to a tween.
 */
#include "ui/motion/sequences.h"

#include "engine/canvas.h"
#include "engine/world.h"

void StepSequence::Halt() {
  m_bStart = m_bProcessingUnit = false;
  m_uiCurIndex = 0;
}

void StepSequence::StartAfter(float seconds) {
  Halt();
  if (StepCount() == 0) return;
  if (seconds > 0)
    Invoke(&StepSequence::ProcessStart, seconds);
  else
    ProcessStart();
}

void StepSequence::ProcessStart() {
  Halt();
  if (StepCount() == 0) return;
  m_bStart = true;
  Show(0);
}

void StepSequence::Update() {
  if (!m_bStart || StepCount() == 0) return;
  if (m_uiCurIndex >= StepCount()) {
    if (!m_bLoop) {
      // Cleared before Finish, so that a new run started by its callback isn't switched off again
      // here.
      m_bStart = false;
      return Finish();
    }
    m_uiCurIndex = 0;
  }
  if (m_bProcessingUnit)
    AdvanceStep();
  else
    EnterStep();
}

void StepSequence::EnterStep() {
  m_bProcessingUnit = true;
  m_fProcessingTime = 0;
  Show(0);
}

void StepSequence::AdvanceStep() {
  m_fProcessingTime += World::Current().clock.delta;
  // A step of zero seconds fails this test and goes straight to its end, without a division by
  // zero.
  if (m_fProcessingTime < StepSeconds()) return Show(m_fProcessingTime / StepSeconds());
  // Must come before LeaveStep, which moves the index to the next step or, after the last, past
  // the end of the list.
  Show(1);
  LeaveStep();
}

void StepSequence::LeaveStep() {
  m_bProcessingUnit = false;
  ++m_uiCurIndex;
}

void StepSequence::Finish() {}

bool PointSequence::BuildSteps() {
  if (m_ListTime.empty() || m_ListPos.size() != m_ListTime.size() + 1) return false;
  m_List.clear();
  // Times 1 and 2 with points A, B and C give two steps: A to B in 1 s, then B to C in 2 s.
  for (size_t i = 0; i < m_ListTime.size(); ++i) m_List.push_back({m_ListTime[i], m_ListPos[i], m_ListPos[i + 1]});
  return true;
}

Vector2 PointSequence::PointAt(float t) const {
  const PosSequenceUnit& step = m_List[m_uiCurIndex];
  return t < 1 ? Lerp(step.m_vStartPos, step.m_vEndPos, t) : step.m_vEndPos;
}
size_t PointSequence::StepCount() const { return m_List.size(); }
float PointSequence::StepSeconds() const { return m_List[m_uiCurIndex].m_fTime; }

void PosSequence::OnEnable() {
  Halt();
  // Comes before the check of the lists, so that a delay left from an earlier enabling can't start
  // the old steps when they don't match.
  CancelInvoke(&StepSequence::ProcessStart);
  if (!BuildSteps()) return;
  Show(0);
  StartAfter(m_fDelayTime);
}
void PosSequence::Show(float t) { object()->SetAnchoredPosition(PointAt(t)); }
void PosSequence::Finish() {
  // A copy, since the callback may put another in its place.
  if (OnFinishHandle finished = finishEvent) finished();
}

void PosSequenceDotween::OnEnable() {
  m_Tweener.Stop();  // otherwise the old tween's end would cut the new run's first step short
  BuildSteps();
  ProcessStart();
}
void PosSequenceDotween::Show(float t) { object()->SetLocalPosition(PointAt(t)); }
void PosSequenceDotween::EnterStep() {
  // The base puts the object on the step's start point, from which the tween then moves it.
  StepSequence::EnterStep();
  m_Tweener = Tween::Move(object(), PointAt(1), StepSeconds()).Ease(m_Ease).Owner(this).OnEnd([this] { LeaveStep(); });
}
void PosSequenceDotween::AdvanceStep() {}  // empty: the tween advances the steps

float NumberSequence::NumberAt(float t) const {
  const Vector3& step = m_List[m_uiCurIndex];
  return t < 1 ? Lerp(step.y, step.z, t) : step.z;
}
size_t NumberSequence::StepCount() const { return m_List.size(); }
float NumberSequence::StepSeconds() const { return m_List[m_uiCurIndex].x; }

void ScaleSequence::OnEnable() { ProcessStart(); }
void ScaleSequence::Show(float t) {
  Vector3 old = object()->LocalScale();
  float scale = NumberAt(t);
  object()->SetLocalScale({m_eType == eType::Y ? old.x : scale, m_eType == eType::X ? old.y : scale, 1});
}

void RotateSequence::OnEnable() { StartAfter(m_fDelayTime); }
void RotateSequence::Show(float t) { object()->SetLocalAngles({0, 0, NumberAt(t)}); }

void AlphaSequence::Awake() {
  if (!m_CanvasGroup) m_CanvasGroup = Get<CanvasGroup>();
  // A group that is already there keeps its own pointer settings.
  if (m_CanvasGroup) return;
  m_CanvasGroup = object()->Add<CanvasGroup>();
  m_CanvasGroup->m_interactable = m_CanvasGroup->m_blocksPointer = false;
}
void AlphaSequence::OnEnable() {
  CancelInvoke(&StepSequence::ProcessStart);
  StartAfter(m_fDelayTime);
}
void AlphaSequence::Show(float t) { m_CanvasGroup->m_alpha = NumberAt(t); }

MEMBERS(StepSequence, Component, m_bLoop, m_bStart, m_uiCurIndex, m_bProcessingUnit, m_fProcessingTime, ProcessStart,
        Update)
MEMBERS(PointSequence, StepSequence, m_ListPos, m_ListTime, m_List)
MEMBERS(PosSequence, PointSequence, m_fDelayTime, finishEvent, OnEnable)
MEMBERS(PosSequenceDotween, PointSequence, m_Ease, OnEnable)
MEMBERS(NumberSequence, StepSequence, m_List)
MEMBERS(ScaleSequence, NumberSequence, m_eType, OnEnable)
MEMBERS(RotateSequence, NumberSequence, m_fDelayTime, OnEnable)
MEMBERS(AlphaSequence, NumberSequence, m_fDelayTime, m_CanvasGroup, Awake, OnEnable)
