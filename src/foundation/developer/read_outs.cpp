#include "foundation/developer/read_outs.h"

#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/style.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/text_cipher.h"

void ShowFPS::Update() {
  ++frames;
  double now = World::Current().clock.unscaled_time;
  if (now - lastInterval > updateInterval) {
    currFPS = float(frames / (now - lastInterval));
    frames = 0;
    lastInterval = now;
  }
  Get<Text>()->SetText(Format("FPS:{0:F2}", currFPS));
}

void ShowFPS2::Update() {
  ++mFrameCount;
  int64_t now = std::llround(World::Current().clock.unscaled_time * 1000);
  if (now - mLastFrameTime >= 1000) {
    mLastFps = mFrameCount * 1000 / (now - mLastFrameTime);
    mFrameCount = 0;
    mLastFrameTime = now;
  }
  auto text = Get<Text>();
  text->SetText("fps: " + std::to_string(mLastFps));
  text->SetColor(Style::ReadColor(mLastFps > 50 ? "green" : mLastFps > 40 ? "yellow" : "red"));
}

void LoadTestMgr::Awake() { SetInstance(this, false); }
void LoadTestMgr::Start() {
  SetInstance(this, false);
  Clear();
}
void LoadTestMgr::Clear() { m_Text->SetText(""); }
void LoadTestMgr::Add(std::string_view line) { m_Text->SetText(m_Text->text() + std::string(line) + "\n"); }
void LoadTestMgr::Show() { m_Content->SetActive(!m_Content->IsActiveSelf()); }

void StringHelperTest::Update() {
  if (m_strTest.empty()) return;
  const std::string line(52, '-'), text = std::exchange(m_strTest, {});
  std::string secret = StringHelper::Encrypt(text), bits = StringHelper::StringToBinary(secret);
  DebugOutput::Log(line);
  DebugOutput::Log("Start : " + text);
  DebugOutput::Log("Encrypt : " + secret);
  DebugOutput::Log("StringToBinary : " + bits);
  DebugOutput::Log("BinaryToString : " + StringHelper::BinaryToString(bits));
  DebugOutput::Log("Decrypt : " + StringHelper::Decrypt(secret));
  DebugOutput::Log(line);
}

MEMBERS(ShowFPS, Component, updateInterval, lastInterval, frames, currFPS)
MEMBERS(ShowFPS2, Component, mFrameCount, mLastFrameTime)
MEMBERS(ResetLevel, ReloadLevel)
MEMBERS(LoadTestMgr, Component, m_Content, m_Text, Clear, Add, Show)
MEMBERS(StringHelperTest, Component, m_strTest)
