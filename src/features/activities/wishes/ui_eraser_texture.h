// A cover that is rubbed away with the pointer. Its picture is small: one point of it covers `rate` units. The object's
// pivot is its lower left corner.
#pragma once

#include <functional>

#include "engine/component.h"

class Camera;
class PixelTexture;
class RawImage;
class Sprite;

class UIEraserTexture : public Component {
 public:
  UIEraserTexture();
  ~UIEraserTexture() override;

  void Reset();  // covers all again
  Vector2 ConvertSceneToUI(Vector2 posi) const;
  void OnMouseMove(Vector2 position);
  void Draw(Vector2 corner);  // one stamp

  void Start() override;
  void Update() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;  // keeps the drag from whatever lies around it; Update follows it

  Live<RawImage> image;
  Ref<Sprite> cover;
  int32_t brushScale = 5;  // the side of a stamp, in points
  float rate = 11;
  int32_t curIndex = 0;                          // the card's number
  std::function<void(int32_t)> onSelectOneItem;  // the first touch
  std::function<void()> onEraseComplete;         // enough is rubbed away; perhaps more than once
  int32_t totalErased = 0;

 private:
  Ref<PixelTexture> texRender;
  Live<Camera> m_camera;  // the camera of the press
  Vector2 start;          // of the present stroke, in points; the corner itself means none
  bool isMove = false, isfirst = true;
};
