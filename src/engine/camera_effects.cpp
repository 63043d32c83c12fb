/*
 * Sums the running shakes into the camera's m_shift and m_turn, and hands image effects a pair of
 * textures as large as the view. Both work in LateUpdate on the Camera of their own object and do
 * nothing without one. Draw passes blits to one shared listener, and drops them while none is
 * installed.
 */
#include "engine/camera_effects.h"

#include "engine/world.h"

namespace {

BlitListener& Listener() {
  static BlitListener listener;
  return listener;
}

// Runs smoothly about zero and never quite the same way; each axis has a number of its own.
float Wave(double time, int axis) {
  double turn = time * 2 * std::numbers::pi + axis * 1.7;
  // The amplitudes 1 and 0.6 add up to at most 1.6, so the result stays within -1 and 1.
  return float(std::sin(turn) + std::sin(turn * 1.618 + axis) * 0.6) / 1.6f;
}

Vector3 Waves(double time, int first) { return {Wave(time, first), Wave(time, first + 1), Wave(time, first + 2)}; }

}  // namespace

void CameraShaker::Start(const Shake& shake) {
  m_last = shake;
  m_shakes.push_back({shake, World::Current().clock.time});
}

int CameraShaker::Order() const { return 60; }

void CameraShaker::LateUpdate() {
  Camera* camera = Get<Camera>();
  if (m_shakes.empty() || !camera) return;
  // Starts from zero in each frame because the shakes are added below; this also clears the
  // offsets in the frame in which the last shake ends.
  camera->m_shift = camera->m_turn = {};
  double now = World::Current().clock.time;
  std::erase_if(m_shakes, [&](const Running& running) {
    const Shake& shake = running.shake;
    float time = float(now - running.since), left = shake.fade_in + shake.fade_out - time;
    if (left <= 0) return true;
    // With magnitude 2, fade_in 0.5 and fade_out 1, the strength is 1 after 0.25 seconds, 2 after
    // 0.5 and 1 again after 1. A fade of zero length never gets to its division.
    float strength = shake.magnitude * (time < shake.fade_in ? time / shake.fade_in : left / shake.fade_out);
    camera->m_shift += Waves(time * shake.roughness, 0) * shake.position * strength;
    camera->m_turn += Waves(time * shake.roughness, 3) * shake.rotation * strength;
    return false;
  });
}

void CameraShaker::OnDisable() {
  m_shakes.clear();
  if (Camera* camera = Get<Camera>()) camera->m_shift = camera->m_turn = {};
}

void ImageEffect::LateUpdate() {
  Camera* camera = Get<Camera>();
  if (!camera) return;
  Vector2 size = camera->ViewSize();
  if (!m_source || m_source->width != int(size.x) || m_source->height != int(size.y)) {
    m_source = New<RenderTexture>(int(size.x), int(size.y));
    m_destination = New<RenderTexture>(int(size.x), int(size.y));
  }
  OnRenderImage(m_source, m_destination);
}

bool ImageEffect::Blurs() const { return false; }

bool IsBlurred(const Camera& camera) {
  return std::ranges::any_of(camera.object()->components(), [](Component* component) {
    auto* effect = CastTo<ImageEffect>(component);
    return effect && effect->IsActiveAndEnabled() && effect->Blurs();
  });
}

void Draw(const Blit& blit) {
  if (Listener()) Listener()(blit);
}

BlitListener ReplaceBlitListener(BlitListener listener) { return std::exchange(Listener(), std::move(listener)); }

MEMBERS(CameraShaker, Component, IsShaking)
