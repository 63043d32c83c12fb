/*
 * Switches objects, sets materials and starts moves when a timeline reaches its clips. The objects
 * are held by Live references that may be null by then, so they are tested before use. The move
 * clip finds its aim through a component beside the timeline, which also starts that timeline.
 */
#include "foundation/timeline_clips.h"

#include "engine/renderer.h"
#include "engine/tween.h"

void ActivateGameObjectClip::OnStart(Timeline&) {
  if (target) target->SetActive(targetState);
}
void ActivateGameObjectClip::OnStop(Timeline&) {
  if (target) target->SetActive(PostClipState);
}

void SetMaterialClip::OnStart(Timeline&) {
  if (auto renderer = target ? target->Get<Renderer>() : nullptr) renderer->SetMaterial(material);
}

void DotweenMoveAsset::OnStart(Timeline& timeline) {
  auto aim = timeline.Get<SetTimelineDotweenMoveTarget>();
  // The target's position is read once, as the clip starts.
  if (aim && aim->myTarget) Tween::Move(timeline.object(), aim->myTarget->Position(), m_seconds, Tween::Space::World);
}

void SetTimelineDotweenMoveTarget::Start() { Play(); }
void SetTimelineDotweenMoveTarget::Play() {
  if (auto timeline = Get<Timeline>()) timeline->Play();
}

MEMBERS(ActivateGameObjectClip, TimelineClip, target, targetState, PostClipState)
MEMBERS(SetMaterialClip, TimelineClip, target, material)
MEMBERS(DotweenMoveAsset, TimelineClip)
MEMBERS(SetTimelineDotweenMoveTarget, Component, myTarget, Play)
