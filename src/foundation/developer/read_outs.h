// What developers lay over a running scene: frame rates, a log of slow loads, a way to start over.
#pragma once

#include "foundation/scene_tools.h"

class Text;

// Writes the frame rate into the text on its object.
class ShowFPS : public Component {
 public:
  void Update() override;

  float updateInterval = 0.5f;  // seconds of real time
  double lastInterval = 0;
  int32_t frames = 0;
  float currFPS = 0;
};

// In whole frames, with a colour for how good it is.
class ShowFPS2 : public Component {
 public:
  void Update() override;

  int64_t mFrameCount = 0;
  int64_t mLastFrameTime = 0;  // milliseconds
  static inline int64_t mLastFps = 0;
};

class ResetLevel : public ReloadLevel {};

class LoadTestMgr : public SingletonSmart<LoadTestMgr> {
 public:
  void Clear();
  void Add(std::string_view line);
  void Show();  // or hide
  void Awake() override;
  void Start() override;

  Live<Object> m_Content;
  Live<Text> m_Text;
};

// Runs a text through the string cipher and back, and logs each step.
class StringHelperTest : public Component {
 public:
  void Update() override;
  std::string m_strTest = "Hello, 世界";
};
