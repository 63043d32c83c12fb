// Components that play a chain of steps on their object each time they are enabled. To play one again, switch it off,
// fill its lists and switch it on.
#pragma once

#include <functional>

#include "engine/component.h"
#include "engine/tween.h"

class CanvasGroup;

// The common base. A step shows its start value for one frame and ends in the frame that uses up its time; the next
// step, the loop or the end follows one frame later.
class StepSequence : public Component {
 public:
  void ProcessStart();  // from the first step, now
  void Update() override;

  bool m_bLoop = false;
  bool m_bStart = false;  // running
  uint32_t m_uiCurIndex = 0;
  bool m_bProcessingUnit = false;  // inside a step
  float m_fProcessingTime = 0;     // seconds spent in it

 protected:
  void Halt();
  void StartAfter(float seconds);
  void LeaveStep();

  virtual size_t StepCount() const = 0;
  virtual float StepSeconds() const = 0;  // of the current step
  virtual void Show(float t) = 0;         // the current step, from 0 to 1
  virtual void EnterStep();
  virtual void AdvanceStep();
  virtual void Finish();
};

// Steps from point to point: one point more than there are times.
class PointSequence : public StepSequence {
 public:
  struct PosSequenceUnit {
    float m_fTime = 0;
    Vector2 m_vStartPos, m_vEndPos;
  };

  List<Vector2> m_ListPos;
  List<float> m_ListTime;  // seconds
  List<PosSequenceUnit> m_List;

 protected:
  bool BuildSteps();  // returns false and changes nothing when the two lists don't match
  Vector2 PointAt(float t) const;
  size_t StepCount() const override;
  float StepSeconds() const override;
};
template <>
struct Convert<PointSequence::PosSequenceUnit> : ConvertNumbers<PointSequence::PosSequenceUnit, 5> {};

// Moves the anchored position evenly.
class PosSequence : public PointSequence {
 public:
  using OnFinishHandle = std::function<void()>;
  void OnEnable() override;

  float m_fDelayTime = 0;
  OnFinishHandle finishEvent;  // at the end of each run without a loop

 protected:
  void Show(float t) override;
  void Finish() override;
};

// Moves the local position with an ease. A step that has begun runs to its end, also when the component is disabled.
class PosSequenceDotween : public PointSequence {
 public:
  void OnEnable() override;

  Ease m_Ease = Ease::OutQuad;
  Tween m_Tweener;

 protected:
  void Show(float t) override;
  void EnterStep() override;
  void AdvanceStep() override;
};

// Steps of one number, which changes evenly.
class NumberSequence : public StepSequence {
 public:
  List<Vector3> m_List;  // each: seconds, from, to

 protected:
  float NumberAt(float t) const;
  size_t StepCount() const override;
  float StepSeconds() const override;
};

class ScaleSequence : public NumberSequence {
 public:
  enum class eType { X, Y, XY };
  void OnEnable() override;

  eType m_eType = eType::XY;

 protected:
  void Show(float t) override;
};

// Turns in the plane of the screen; degrees.
class RotateSequence : public NumberSequence {
 public:
  void OnEnable() override;

  float m_fDelayTime = 0;

 protected:
  void Show(float t) override;
};

// Fades a group. Where the object has none it gets one, which lets the pointer through.
class AlphaSequence : public NumberSequence {
 public:
  void Awake() override;
  void OnEnable() override;

  float m_fDelayTime = 0;
  Live<CanvasGroup> m_CanvasGroup;

 protected:
  void Show(float t) override;
};
