/*
 * Evaluates a cubic curve as a polynomial in t. The component builds a new curve from its two
 * slider values in each Update and samples it into the line.
 */
#include "ui/motion/bezier.h"

#include "engine/renderer.h"

namespace {

constexpr size_t kLinePoints = 100;

}  // namespace

Bezier::Bezier(Vector3 start, Vector3 start_handle, Vector3 end_handle, Vector3 end)
    : p0(start), p1(start_handle), p2(end_handle), p3(end) {}

Vector3 Bezier::GetPointAtTime(float t) {
  // Works the factors out again only after a point has changed. As p1 is an offset from p0, C is
  // simply p1 * 3; at t = 1 the sum is p3.
  if (std::tie(b0, b1, b2, b3) != std::tie(p0, p1, p2, p3)) {
    C = p1 * 3;
    B = ((p3 + p2) - (p0 + p1)) * 3 - C;
    A = p3 - p0 - C - B;
    std::tie(b0, b1, b2, b3) = std::tie(p0, p1, p2, p3);
  }
  return ((A * t + B) * t + C) * t + p0;
}

void MyBezier::OnSlider0(float value) { hSliderValue0 = value; }
void MyBezier::OnSlider1(float value) { hSliderValue1 = value; }

void MyBezier::Start() {
  YellowlineRenderer = Yellowline->Get<LineRenderer>();
  YellowlineRenderer->m_points.resize(kLinePoints);
}

void MyBezier::Update() {
  Vector3 handle(hSliderValue1, hSliderValue0, 0);
  myBezier = New<Bezier>(Vector3(), handle, handle, Vector3(0, 5, 0));
  // Samples t from 0.01 to 1, so the start point itself is left out.
  for (size_t i = 1; i <= kLinePoints; ++i)
    YellowlineRenderer->m_points[i - 1] = myBezier->GetPointAtTime(float(i) / kLinePoints);
}

MEMBERS(Bezier, void, p0, p1, p2, p3, GetPointAtTime)
MEMBERS(MyBezier, Component, Yellowline, YellowlineRenderer, myBezier, hSliderValue0, hSliderValue1, OnSlider0,
        OnSlider1, Start, Update)
