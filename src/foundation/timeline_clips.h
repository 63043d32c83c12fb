// What timelines of the game do to objects at their times.
#pragma once

#include "engine/material.h"
#include "engine/timeline.h"

// Switches an object as the clip starts, and once more as the timeline stops.
class ActivateGameObjectClip : public TimelineClip {
 public:
  void OnStart(Timeline& timeline) override;
  void OnStop(Timeline& timeline) override;

  Live<Object> target;
  bool targetState = false, PostClipState = false;
};

class SetMaterialClip : public TimelineClip {
 public:
  void OnStart(Timeline& timeline) override;

  Live<Object> target;
  Ref<Material> material;
};

// Moves the timeline's own object, in the time of the clip, to the target that stands beside the timeline.
class DotweenMoveAsset : public TimelineClip {
 public:
  void OnStart(Timeline& timeline) override;
};

class SetTimelineDotweenMoveTarget : public Component {
 public:
  void Start() override;
  void Play();

  Live<Object> myTarget;
};
