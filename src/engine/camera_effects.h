// Camera shakes and full-screen image effects.
#pragma once

#include "engine/camera.h"

// Shakes the camera on its object; several shakes add up. Times are game time.
class CameraShaker : public Component {
 public:
  struct Shake {
    float magnitude = 1, roughness = 1;  // the amplitude, and the oscillations per second
    float fade_in = 0, fade_out = 1;     // seconds; the shake ends when the fade-out is over
    Vector3 position{1, 1, 1};           // the share that moves the camera along each axis, in units
    Vector3 rotation{1, 1, 1};           // the share that rotates it, in degrees
  };
  void Start(const Shake& shake);
  bool IsShaking() const { return !m_shakes.empty(); }
  const Shake& LastShake() const { return m_last; }
  void LateUpdate() override;
  void OnDisable() override;
  int Order() const override;

 private:
  struct Running {
    Shake shake;
    double since;
  };
  std::vector<Running> m_shakes;
  Shake m_last;
};

// A post-processing step for the camera on the same object.
class ImageEffect : public Component {
 public:
  virtual void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) = 0;
  // The painter does not run material passes; this is the one effect that it imitates.
  virtual bool Blurs() const;
  void LateUpdate() override;

 private:
  Ref<RenderTexture> m_source, m_destination;
};
bool IsBlurred(const Camera& camera);  // by an effect on its object

// Draws one texture over the whole of another through a pass of a material, or as it is.
struct Blit {
  const Texture& source;
  const RenderTexture& destination;
  const Material* material = nullptr;
  int pass = 0;
};
void Draw(const Blit& blit);
// Installs a listener for each such call (a renderer or a test) and returns the previous one.
using BlitListener = std::function<void(const Blit&)>;
BlitListener ReplaceBlitListener(BlitListener listener);
