#include "soak/press_watch.h"

#include "engine/canvas.h"
#include "engine/draw.h"
#include "engine/format.h"
#include "engine/input.h"
#include "engine/world.h"
#include "practice/scripted_player.h"
#include "soak/exceptions.h"
#include "ui/hint_mgr.h"

namespace {

constexpr int kMostExaminations = 3;                   // of one kind of control that fills the same screens
constexpr int kTile = 16;                              // pixels
constexpr float kLongestHint = 4, kLongestClock = 65;  // seconds

using Objects = std::unordered_set<const Object*>;
using Tiles = std::set<std::pair<int, int>>;

// The parts of the screen in which two pictures differ.
Tiles Changes(const Picture& a, const Picture& b) {
  Tiles changed;
  for (int y = 0; y < a.height; ++y)
    for (int x = 0; x < a.width; ++x)
      if (a.At(x, y) != b.At(x, y)) {
        changed.emplace(x / kTile, y / kTile);
        x |= kTile - 1;
      }
  return changed;
}

// A clock's other digits, or the next stretch of a motion.
bool IsNear(const std::pair<int, int>& tile, const Tiles& moving) {
  return std::ranges::any_of(moving, [&](const std::pair<int, int>& other) {
    return std::abs(tile.first - other.first) <= 3 && std::abs(tile.second - other.second) <= 1;
  });
}

// The screens on which these objects stand, each with its outermost canvas.
std::map<std::string, Canvas*> ScreensOf(const Objects& objects) {
  std::map<std::string, Canvas*> screens;
  const auto visit = [&](const auto& self, const Object& object, Canvas* canvas) -> void {
    if (!canvas) canvas = object.Get<Canvas>().get();
    if (canvas && objects.contains(&object)) screens.emplace(ScreenOf(object), canvas);
    for (const Object* child : object.children()) self(self, *child, canvas);
  };
  for (const Object* root : World::Current().roots()) visit(visit, *root, nullptr);
  return screens;
}

bool IsSeen(Canvas& canvas) {
  if (!canvas.IsActiveAndEnabled()) return false;
  const Picture with = TakePicture();
  canvas.SetEnabled(false);
  const Picture without = TakePicture();
  canvas.SetEnabled(true);
  return with.pixels != without.pixels;
}

}  // namespace

void PressWatch::Begin() {
  m_answered = false;
  m_writes.Begin();
}

bool PressWatch::Examine(const Choice& choice) {
  const Objects written = m_writes.End();
  if (m_answered || !choice.object) return false;
  std::string others;
  for (const auto& [screen, canvas] : ScreensOf(written))
    if (screen != ScreenOf(*choice.object) && !MayBeFilledUnseen(screen)) others += " " + screen;
  if (others.empty() || ++m_examined[choice.option.kind + others] > kMostExaminations) return false;

  const std::string steps = m_report.Steps();
  m_report.BeginStep(Format("{0}, since that wrote to{1}", choice.description, others));
  const std::set<std::string> screens = FilledUnseen(choice);
  const std::set<std::string> again = screens.empty() ? screens : FilledUnseen(choice);  // the first may be chance
  std::string names;
  for (const std::string& screen : screens)
    if (again.contains(screen)) names += " " + screen;
  if (!names.empty()) m_report.Add("a press is answered only where it can't be seen, on" + names, steps);
  return true;
}

// Presses it, and returns the hidden screens that this fills; none when the press is answered in sight.
std::set<std::string> PressWatch::FilledUnseen(const Choice& choice) {
  Input::MovePointer(choice.point);
  for (float waited = 0; waited < kLongestHint && FirstVisible<CanvasHint>(); waited += 0.1f) Pass(0.1f);

  // What moves and what is written without any press; the slowest are the lobby's banners.
  m_writes.Begin();
  Tiles moving;
  Picture before = TakePicture();
  for (float pause : {0.1f, 0.4f, 0.7f, 1.2f, 1.2f, 1.2f, 1.2f}) {
    Pass(pause);
    Picture next = TakePicture();
    moving.merge(Changes(before, next));
    before = std::move(next);
  }
  const Objects restless = m_writes.End();

  const std::optional<Vector2> point = choice.object ? PointToPress(*choice.object) : std::nullopt;
  if (!point) return {};
  Begin();
  Tap(*point);
  for (float pause : {0.5f, 0.5f, 0.5f, 0.5f}) {  // the ring around the pointer fades in a quarter of a second
    Pass(pause);
    const Tiles changed = Changes(before, TakePicture());
    if (m_answered || std::ranges::any_of(changed, [&](auto& tile) { return !IsNear(tile, moving); })) return {};
  }

  Objects filled = m_writes.End();
  for (const Object* object : restless) filled.erase(object);
  std::set<std::string> screens;
  for (const auto& [screen, canvas] : ScreensOf(filled))
    if (!MayBeFilledUnseen(screen) && !IsSeen(*canvas)) screens.insert(screen);
  if (screens.empty()) return {};

  // Some hidden screens follow a clock that strikes once a minute.
  m_writes.Begin();
  Pass(kLongestClock);
  for (const auto& [screen, canvas] : ScreensOf(m_writes.End())) screens.erase(screen);
  return screens;
}
