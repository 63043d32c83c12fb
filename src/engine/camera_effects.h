// What happens to the picture of a camera: shakes, and effects that are drawn over the whole of it.
#pragma once

#include "engine/camera.h"

// Shakes the camera on its object; several shakes add up. Times are game time.
class CameraShaker : public Component {
 public:
  struct Shake {
    float magnitude = 1, roughness = 1;  // how far, and how many turns a second
    float fade_in = 0, fade_out = 1;     // seconds; it ends with them
    Vector3 position{1, 1, 1};           // how much of it moves the camera along each axis, in units
    Vector3 rotation{1, 1, 1};           // and turns it, in degrees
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

// Gets each picture of the camera on its object and hands on what is to be shown.
class ImageEffect : public Component {
 public:
  virtual void OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) = 0;
  // The painter runs no passes of materials. Of all that they may do it shows this one thing, in its own way.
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
// Whoever can draw, or a test, is told of each; gives back the listener that was there.
using BlitListener = std::function<void(const Blit&)>;
BlitListener ReplaceBlitListener(BlitListener listener);
