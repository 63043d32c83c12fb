/*
 * Clears the alpha of a small picture under the pointer and reports when enough of it is gone. A
 * press sets the start of a stroke, Update feeds the pointer's position to OnMouseMove while it is
 * held, and the release adds the last piece. Start has to make the picture before Reset or Draw
 * can use it.
 */
#include "features/activities/wishes/ui_eraser_texture.h"

#include "engine/camera.h"
#include "engine/graphic.h"
#include "engine/input.h"
#include "engine/pixel_texture.h"
#include "engine/pointer.h"
#include "engine/sprite.h"

namespace {

constexpr int kStampsOfStroke = 10;
constexpr float kShareToErase = 0.6f;

}  // namespace

UIEraserTexture::UIEraserTexture() = default;
UIEraserTexture::~UIEraserTexture() = default;

void UIEraserTexture::Start() {
  texRender = New<PixelTexture>(cover);
  image->SetTexture(texRender);
  Reset();
}

void UIEraserTexture::Reset() {
  totalErased = 0;
  for (int x = 0; x < texRender->width; ++x)
    for (int y = 0; y < texRender->height; ++y) texRender->SetAlpha(x, y, 255);
}

void UIEraserTexture::Update() {
  if (isMove) OnMouseMove(Input::PointerPosition());
}

void UIEraserTexture::OnPointerDown(const PointerEvent& event) {
  m_camera = event.camera;
  // From screen to local units, then to points of the picture: at a rate of 11, a local 55 becomes
  // point 5.
  start = ConvertSceneToUI(event.position) / rate;
  isMove = true;
  // Reset leaves isfirst alone, so the card is reported once, even if it is covered again.
  if (std::exchange(isfirst, false) && onSelectOneItem) onSelectOneItem(curIndex);
}

void UIEraserTexture::OnPointerUp(const PointerEvent& event) {
  isMove = false;
  OnMouseMove(event.position);
  start = {};
}

void UIEraserTexture::OnDrag(const PointerEvent&) {}

Vector2 UIEraserTexture::ConvertSceneToUI(Vector2 posi) const {
  return ScreenToLocal(*object(), posi, m_camera).value_or(Vector2());
}

// Ten stamps to the right and upwards of the stroke's middle, whichever way it goes.
void UIEraserTexture::OnMouseMove(Vector2 position) {
  const Vector2 end = ConvertSceneToUI(position) / rate;
  if (start == Vector2()) return Draw(end);
  const Vector2 way{std::abs(end.x - start.x), std::abs(end.y - start.y)};
  // Steps are whole points: a way of 25 gives steps of 2, one below 10 gives 0 along that axis.
  const Vector2 step{std::trunc(way.x / kStampsOfStroke), std::trunc(way.y / kStampsOfStroke)};
  const Vector2 first = (start + end) / 2 - way;
  for (int i = 0; i < kStampsOfStroke; ++i) Draw(first + step * float(i));
  start = end;
}

void UIEraserTexture::Draw(Vector2 corner) {
  const int left = int(corner.x), right = int(corner.x + float(brushScale));
  const int bottom = int(corner.y), top = int(corner.y + float(brushScale));
  for (int x = left; x < right; ++x)
    for (int y = bottom; y < top; ++y) {
      if (!texRender->Has(x, y)) return;
      // Points that are already clear don't count again, so overlapping stamps can't inflate the
      // share.
      if (texRender->Alpha(x, y) != 255) continue;
      texRender->SetAlpha(x, y, 0);
      ++totalErased;
    }
  // The share must be exceeded: in a picture of 10 by 10 points, 60 aren't enough and 61 are.
  if (float(totalErased) / float(texRender->width * texRender->height) <= kShareToErase) return;
  if (onEraseComplete) onEraseComplete();
  image->SetEnabled(false);
}

MEMBERS(UIEraserTexture, Component, image, cover, brushScale, rate, curIndex, totalErased, Reset, ConvertSceneToUI,
        OnMouseMove, Draw)
