// A cubic curve with a handle at each end, and the component with which developers try it out.
#pragma once

#include "engine/component.h"

class LineRenderer;

class Bezier : public Record {
 public:
  Bezier(Vector3 start, Vector3 start_handle, Vector3 end_handle, Vector3 end);
  Vector3 GetPointAtTime(float t);  // from 0 to 1

  Vector3 p0, p1, p2, p3;  // the handles p1 and p2 are measured from their ends

 private:
  Vector3 b0, b1, b2, b3;  // the points for which the factors hold
  Vector3 A, B, C;         // of t cubed, t squared and t
};

// Bends a line as two sliders say: content/Developer/Bezier.xml.
class MyBezier : public Component {
 public:
  void OnSlider0(float value);
  void OnSlider1(float value);
  void Start() override;
  void Update() override;

  Live<Object> Yellowline;
  Live<LineRenderer> YellowlineRenderer;
  Ref<Bezier> myBezier;
  float hSliderValue0 = 0, hSliderValue1 = 0;  // how far the handles reach upwards and across
};
