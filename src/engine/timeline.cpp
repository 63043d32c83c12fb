/*
 * Reads timelines from text and plays them frame by frame. Parse offers each element to the clip
 * of curves and events first and keeps the others as recipes for actions. Play makes a fresh Run
 * from these; Step then advances its time, shows the curves, calls the actions, raises the events
 * and finally stops and raises m_end. Callbacks may stop or restart the timeline, so Step holds
 * its own reference to the run and leaves once m_run is another.
 */
#include "engine/timeline.h"

#include "engine/assets.h"
#include "engine/stepper.h"

namespace {

const AssetKind timeline_kind(typeid(TimelineAsset), {".timeline"}, [](std::string text, const std::string& path) {
  return TimelineAsset::Parse(text, path);
});

using Timelines = Stepper<Timeline, 10>;

}  // namespace

void TimelineClip::OnStart(Timeline&) {}
void TimelineClip::OnUpdate(Timeline&, float) {}
void TimelineClip::OnEnd(Timeline&) {}
void TimelineClip::OnStop(Timeline&) {}

Ref<TimelineAsset> TimelineAsset::Load(std::string_view path) { return Content().Load<TimelineAsset>(path); }

Ref<TimelineAsset> TimelineAsset::Parse(std::string_view text, const std::string& path) {
  auto asset = New<TimelineAsset>();
  SourceElement root = SourceElement::Read(text, path);
  float length = 0;
  for (const SourceElement& element : root.children()) {
    if (asset->clip->Read(element)) continue;
    asset->clips.emplace_back(element, typeid(TimelineClip));
    // Made without an object, just to learn when it ends: an action at 2 that takes 3 seconds
    // needs a length of at least 5.
    auto clip = asset->clips.back().Make<TimelineClip>(nullptr);
    length = std::max(length, clip->m_at + clip->m_seconds);
  }
  asset->clip->length = root.Take("seconds", std::max(length, asset->clip->length));
  root.Finish();
  return asset;
}

// Each Play makes a new one, so comparing pointers tells Step whether it was stopped or restarted
// meanwhile.
struct Timeline::Run {
  struct Playing {
    std::unique_ptr<TimelineClip> clip;
    bool started = false, ended = false;
  };
  Ref<TimelineAsset> asset;
  std::vector<Playing> clips;
  double time = 0;
  // The next event to raise. Step halts at the first one that lies ahead, so events must be sorted
  // by time.
  size_t event = 0;
  uint64_t started_in_frame = 0;
};

Timeline::Timeline() = default;
Timeline::~Timeline() = default;

float Timeline::Length() const { return m_asset ? m_asset->clip->length : 0; }
float Timeline::Time() const { return m_run ? float(m_run->time) : 0; }

void Timeline::OnEnable() {
  World::Current().Get<Timelines>().Add(this);
  if (m_playOnEnable) Play();
}

void Timeline::OnDisable() {
  World::Current().Get<Timelines>().Remove(this);
  Stop();
}

void Timeline::Play() {
  Stop();
  if (!IsActiveAndEnabled()) return;
  m_player.Reset();
  m_run = std::make_shared<Run>();
  m_run->asset = m_asset;
  m_run->started_in_frame = World::Current().clock.frame;
  // The run exists all the same, with length 0, so the next Step ends it and raises m_end.
  if (!m_asset) return;
  for (const Recipe& recipe : m_asset->clips)
    Guard("a timeline", [&] { m_run->clips.push_back({recipe.Make<TimelineClip>(object())}); });
  m_player.Start(*object(), m_asset->clip);
  m_player.Show(0);
}

void Timeline::Stop() {
  // Cleared before the callbacks, so that an OnStop that calls Stop again finds nothing to do.
  // Actions that never started are told too.
  std::shared_ptr<Run> run = std::exchange(m_run, nullptr);
  if (!run) return;
  for (Run::Playing& playing : run->clips) Guard("a timeline's clip", [&] { playing.clip->OnStop(*this); });
}

void Timeline::Step() {
  std::shared_ptr<Run> run = m_run;
  const Clock& clock = World::Current().clock;
  // Play has already shown time 0 in this frame.
  if (!run || run->started_in_frame == clock.frame) return;
  run->time = std::min(run->time + clock.delta, double(Length()));
  m_player.Show(float(run->time));
  for (Run::Playing& playing : run->clips) {
    TimelineClip& clip = *playing.clip;
    if (run->time < clip.m_at || playing.ended) continue;
    if (!std::exchange(playing.started, true)) Guard("a timeline's clip", [&] { clip.OnStart(*this); });
    // An action at 2 that takes 4 seconds is at 0.25 when the time is 3. One without a duration
    // starts, updates and ends in a single frame.
    float part = clip.m_seconds > 0 ? std::min(float(run->time - clip.m_at) / clip.m_seconds, 1.0f) : 1;
    Guard("a timeline's clip", [&] { clip.OnUpdate(*this, part); });
    if (part >= 1) Guard("a timeline's clip", [&] { clip.OnEnd(*this); });
    playing.ended = part >= 1;
    if (run != m_run) return;
  }
  if (run->asset)
    for (auto& events = run->asset->clip->events; run->event < events.size() && events[run->event].time <= run->time;) {
      Raise(*object(), events[run->event++]);
      if (run != m_run) return;
    }
  if (run->time < Length() - 1e-6) return;
  // Before m_end, so that its handlers see the timeline stopped and may play it again.
  Stop();
  m_end();
}

MEMBERS(TimelineClip, void, m_at, m_seconds)
MEMBERS(Timeline, Component, m_asset, m_playOnEnable, m_end, Play, Stop, IsPlaying, Length)
