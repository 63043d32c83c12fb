// Cut scenes of a fixed length: curves, named events and actions at given times, and an end event. content/ANIMATION.md
// describes the file.
#pragma once

#include "engine/clip.h"
#include "engine/component.h"
#include "engine/event.h"
#include "engine/motion_source.h"

class Timeline;

// An action that starts at a given time within a timeline. Listed classes derived from it can be named in the file.
class TimelineClip : public Entity {
 public:
  virtual void OnStart(Timeline& timeline);
  virtual void OnUpdate(Timeline& timeline, float part);  // each frame while it runs, from 0 to 1
  virtual void OnEnd(Timeline& timeline);                 // when its own time is up
  virtual void OnStop(Timeline& timeline);                // when the whole timeline has ended or is stopped

  float m_at = 0, m_seconds = 0;
};

class TimelineAsset : public Record {
 public:
  static Ref<TimelineAsset> Load(std::string_view path);  // null when the file is missing
  static Ref<TimelineAsset> Parse(std::string_view text, const std::string& path);

  Ref<Clip> clip = New<Clip>();  // curves and events; its length is that of the whole
  std::vector<Recipe> clips;
};

// Plays a timeline on its object and that object's descendants.
class Timeline : public Component {
 public:
  Timeline();
  ~Timeline() override;

  void Play();  // from the start, also while it runs
  void Stop();  // everything stays as it is
  bool IsPlaying() const { return m_run != nullptr; }
  float Length() const;  // 0 without an asset
  float Time() const;

  void OnEnable() override;
  void OnDisable() override;
  void Step();  // called each frame

  Ref<TimelineAsset> m_asset;
  bool m_playOnEnable = true;
  Event<> m_end;  // when its time is up; without an asset, in the frame after Play

 private:
  struct Run;

  std::shared_ptr<Run> m_run;
  ClipPlayer m_player;  // outlives a run: what it moved stays until the next one
};
