/*
 * Paints a frame in two passes. Collect walks the object tree, handing alpha, clip, camera and
 * control state down by value, and files what is to be drawn into one sheet for each canvas that
 * sorts on its own. DrawWorld then sorts the sheets and plays them back over the background and
 * the main camera's scene. The sheets hold bare pointers to components, so the tree has to stay as
 * it is until the playback ends. TakePicture runs the same drawing on a software renderer that
 * writes into a Picture's pixels.
 */
#include "engine/draw.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/axes.h"
#include "engine/camera_effects.h"
#include "engine/draw_looks.h"
#include "engine/draw_order.h"
#include "engine/draw_scene.h"
#include "engine/focus.h"
#include "engine/screen.h"
#include "engine/slider.h"
#include "engine/style.h"
#include "engine/toggle.h"
#include "engine/world.h"

namespace {

// Factor on the alpha of a control that is off. It multiplies down the tree: one within another
// shows at 0.4 * 0.4 = 0.16.
constexpr float kOutOfUse = 0.4f;

// Empty for a point behind the camera.
std::optional<DrawnPlace> PlaceOf(const Object& object, const Axes& axes, const Camera* camera, float alpha) {
  Vector2 size = object.Size();
  // The origin lies at the pivot: with a pivot of (0, 0) and a size of 100 by 40, the middle is 50
  // along x and 20 along y from it.
  Vector3 middle = axes.origin + axes.Along((Vector2{0.5f, 0.5f} - object.rect().pivot) * size);
  Vector2 center, right = axes.x.xy(), up = axes.y.xy();
  if (camera) {
    // A rectangle seen at an angle is drawn as the upright one that comes nearest.
    Vector3 seen = camera->ToScreen(middle);
    if (seen.z <= 0 && camera->m_perspective) return {};
    center = seen.xy();
    // A step of one unit along each axis is projected too; its length in pixels is the scale at
    // this depth.
    right = camera->ToScreen(middle + axes.x).xy() - center;
    up = camera->ToScreen(middle + axes.y).xy() - center;
  } else {
    center = Screen::ToScreen(middle.xy());
  }
  DrawnPlace drawn{.scale = {Length(right), Length(up)}, .alpha = alpha};
  Placement& place = drawn.place;
  place.center = {center.x, float(Screen::Height()) - center.y};
  place.size = size * drawn.scale;
  // A negative cross product means that the axes are flipped. The flag keeps the flip and the x
  // axis loses it, so that the angle holds the turn alone.
  place.mirrored = right.x * up.y < right.y * up.x;
  if (place.mirrored) right = right * -1;
  // Placements have y downwards, hence the minus: an x axis pointing straight up, (0, 1), gives
  // -90.
  if (right.y != 0 || right.x < 0) place.angle = std::atan2(-right.y, right.x) * 180 / std::numbers::pi_v<float>;
  return drawn;
}

struct Drawn {
  const Component* component;
  const ClassLook* look;
  DrawnPlace place;
  ClipArea clip;
};

// What one canvas draws in one go.
struct Sheet {
  DrawOrder order;
  const Camera* camera;
  std::vector<Drawn> content{};
};

// What an object inherits from its ancestors.
struct Surroundings {
  Axes axes;
  float alpha = 1;
  ClipArea clip;
  int sheet = -1;  // none yet: only what stands below a canvas is drawn
  const Camera* camera = nullptr;
  ControlLook look = ControlLook::Normal;
  const Object* focused = nullptr;  // which the player has chosen by keys
};

void Collect(const Object& object, Surroundings around, std::vector<Sheet>& sheets) {
  if (!object.IsActive()) return;
  around.axes = around.axes.Of(object);
  const Control* control = nullptr;
  // Gathered before anything is drawn, since a group, control or canvas affects the object's other
  // components wherever it stands in the list.
  for (const Component* component : object.components()) {
    const ClassLook& look = LookOf(*component);
    if (!component->IsEnabled()) continue;
    if (look.is_group) {
      auto& group = static_cast<const CanvasGroup&>(*component);
      // Ignoring the parents also drops the dimming by controls further up.
      around.alpha = group.m_alpha * (group.m_ignoreParentGroups ? 1 : around.alpha);
    } else if (look.is_control) {
      control = static_cast<const Control*>(component);
      // A slider without a handle only shows a value and is never out of use.
      auto* slider = dynamic_cast<const Slider*>(component);
      if (control->Look() == ControlLook::Off && !(slider && !slider->m_handle)) around.alpha *= kOutOfUse;
    } else if (look.is_canvas) {
      auto& canvas = static_cast<const Canvas&>(*component);
      if (around.sheet < 0) around.camera = canvas.m_camera;
      // A nested canvas without sorting of its own keeps filling the sheet above it.
      if (around.sheet >= 0 && !canvas.m_overrideSorting) continue;
      // An index, since the vector may move its sheets as it grows.
      around.sheet = int(sheets.size());
      sheets.push_back({OrderOf(canvas), around.camera});
    }
  }
  if (around.clip.IsEmpty()) return;
  std::optional<Drawn> frame;
  if (around.sheet >= 0 && object.HasRect()) {
    std::optional<DrawnPlace> place = PlaceOf(object, around.axes, around.camera, around.alpha);
    // Behind the camera the object's whole subtree is left out.
    if (!place) return;
    if (&object == around.focused) frame = {object.components()[0], &FocusLook(), *place, around.clip};
    place->control = control;
    place->look = control ? control->Look() : around.look;
    // The row of a toggle has no colour of its own: the box in it shows the state.
    around.look = dynamic_cast<const Toggle*>(control) ? place->look : ControlLook::Normal;
    ClipArea inner = around.clip;
    for (const Component* component : object.components()) {
      const ClassLook& look = LookOf(*component);
      if (!component->IsEnabled()) continue;
      if (look.draw && around.alpha > 0)
        sheets[size_t(around.sheet)].content.push_back({component, &look, *place, around.clip});
      // Kept apart until the loop ends: a mask clips what is below the object, not the object's
      // own components.
      if (look.clips) inner = inner.And(ClipArea::Of(place->place));
    }
    around.clip = inner;
  }
  for (const Object* child : object.children()) Collect(*child, around, sheets);
  // After the children, so that the frame lies over them.
  if (frame) sheets[size_t(around.sheet)].content.push_back(*frame);
}

// A camera's blur comes after the last thing that it sees; the canvases that follow stay sharp.
void EndView(Painter& painter, const Camera* camera, const Placement& screen, std::span<const Sheet> following) {
  if (!camera || !IsBlurred(*camera) || std::ranges::count(following, camera, &Sheet::camera) > 0) return;
  painter.SetClip({});
  painter.Blur(screen);
}

// The surface borrows the pixels: the picture must outlive it, and its vector must not be resized
// meanwhile. Freeing the surface leaves them alone.
SDL_Surface* Wrap(Picture& picture) {
  return SDL_CreateRGBSurfaceWithFormatFrom(picture.pixels.data(), picture.width, picture.height, 32, picture.width * 4,
                                            SDL_PIXELFORMAT_XRGB8888);
}

}  // namespace

void DrawWorld(Painter& painter) {
  Placement screen = Placement::At({}, {float(Screen::Width()), float(Screen::Height())});
  painter.Box(screen, Style::ReadColor("background"));
  const Camera* camera = Camera::Main();
  if (camera) DrawScene(painter, *camera, screen);
  std::vector<Sheet> sheets;
  const Surroundings around{.focused = Focus::IsShown() ? Focus::Selected() : nullptr};
  for (const Object* root : World::Current().roots()) Collect(*root, around, sheets);
  // Stable: among canvases of equal order the later one in the tree lies on top.
  std::ranges::stable_sort(sheets, {}, &Sheet::order);
  EndView(painter, camera, screen, sheets);
  for (auto sheet = sheets.begin(); sheet != sheets.end(); ++sheet) {
    for (const Drawn& drawn : sheet->content) {
      painter.SetClip(drawn.clip);
      Guard("drawing", [&] { drawn.look->draw(painter, *drawn.component, drawn.place); });
    }
    // After the last canvas nothing follows, so a blur that is still due comes here.
    EndView(painter, sheet->camera, screen, {sheet + 1, sheets.end()});
  }
}

Picture TakePicture() {
  Picture picture{Screen::Width(), Screen::Height(), {}};
  // Sized before Wrap takes the address of the pixels.
  picture.pixels.resize(size_t(picture.width * picture.height));
  SDL_Surface* surface = Wrap(picture);
  SDL_Renderer* renderer = surface ? SDL_CreateSoftwareRenderer(surface) : nullptr;
  if (!renderer) throw Error(std::string("no picture can be drawn: ") + SDL_GetError());
  {
    // In a block of its own, so that the painter is gone before its renderer is destroyed.
    Painter painter(renderer);
    DrawWorld(painter);
    painter.Finish();
  }
  SDL_DestroyRenderer(renderer);
  SDL_FreeSurface(surface);
  return picture;
}

void SavePicture(const std::string& file) { SavePicture(TakePicture(), file); }

void SavePicture(Picture picture, const std::string& file) {
  SDL_Surface* surface = Wrap(picture);
  int failure = IMG_SavePNG(surface, file.c_str());
  // Freed ahead of the throw, which would otherwise leak it.
  SDL_FreeSurface(surface);
  if (failure) throw Error(file + " can't be written: " + SDL_GetError());
}
