// A world for components that templates set up, stepped in eighths of a second, which add up without rounding.
#pragma once

#include <gtest/gtest.h>

#include "engine/template.h"
#include "engine/world.h"
#include "log_catcher.h"

struct Staged : testing::Test {
  static constexpr float kFrame = 0.125f;

  void TearDown() override { EXPECT_EQ(log.Take(), ""); }

  Object* Make(std::string_view text) { return object = Template::Parse(text, "Staged.xml")->Make(); }
  template <class T>
  T* Make(std::string_view text) {
    return Make(text)->FirstBelow<T>();
  }
  void Step(int frames = 1) {
    for (int i = 0; i < frames; ++i) world.Step(kFrame);
  }
  void ShowAgain() {
    object->SetActive(false);
    object->SetActive(true);
  }
  // What is read after each of so many frames, with blanks between.
  std::string Follow(int frames, const std::function<double()>& read) {
    std::ostringstream seen;
    for (int i = 0; i < frames; ++i) {
      Step();
      seen << (i ? " " : "") << std::round(read() * 100) / 100 + 0.0;
    }
    return seen.str();
  }
  // From -180 to 180.
  static float Signed(float angle) { return std::remainder(angle, 360.0f); }

  LogCatcher log;
  World world;
  Live<Object> object;
};
