/*
 * Reads curves and events into a clip and plays the curves on live objects. A track names its
 * value as text; Start looks that name up in kValues and binds the curve to the entity that
 * TargetOf picks. Show moves the bound values to a given time and can be called repeatedly; Reset
 * takes the clip's share out again and drops the bindings. The player doesn't fire events: Raise
 * does that when its caller decides.
 */
#include "engine/clip.h"

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/log.h"
#include "engine/motion_source.h"
#include "engine/renderer.h"

struct ClipValue {
  const char* name;
  const MotionValue& value;
  int first, count;  // of its numbers
  bool adds;
};

namespace {

const MotionValue kActive = {
    1, [](const Entity& target, float* numbers) { *numbers = static_cast<const Object&>(target).IsActiveSelf(); },
    [](Entity& target, const float* numbers) { static_cast<Object&>(target).SetActive(*numbers >= 0.5f); }};

constinit const MotionValue kSceneAlpha = {
    1, [](const Entity& target, float* numbers) { *numbers = static_cast<const SortingGroup&>(target).m_alpha; },
    [](Entity& target, const float* numbers) { static_cast<SortingGroup&>(target).m_alpha = *numbers; }};

// Rows with the same name are tried from the top, and the first whose target exists wins. For
// alpha that is a CanvasGroup, then a SortingGroup, then a Graphic, where it is the fourth number
// of the colour.
const ClipValue kValues[] = {
    {"x", MotionValue::kPosition, 0, 1, true},    {"y", MotionValue::kPosition, 1, 1, true},
    {"z", MotionValue::kPosition, 2, 1, true},    {"angle", MotionValue::kAngles, 2, 1, true},
    {"angleX", MotionValue::kAngles, 0, 1, true}, {"angleY", MotionValue::kAngles, 1, 1, true},
    {"scale", MotionValue::kScale, 0, 3, false},  {"scaleX", MotionValue::kScale, 0, 1, false},
    {"scaleY", MotionValue::kScale, 1, 1, false}, {"alpha", MotionValue::kGroupAlpha, 0, 1, false},
    {"alpha", kSceneAlpha, 0, 1, false},          {"alpha", MotionValue::kColor, 3, 1, false},
    {"fill", MotionValue::kFill, 0, 1, false},    {"active", kActive, 0, 1, false},
};

// Compares addresses, so a row must refer to the shared MotionValue itself, not to a copy. Null
// means that the object lacks the component, and sends Start on to the next row.
Entity* TargetOf(const MotionValue& value, Object& object) {
  if (&value == &MotionValue::kGroupAlpha) return object.Get<CanvasGroup>();
  if (&value == &kSceneAlpha) return object.Get<SortingGroup>();
  if (&value == &MotionValue::kColor) return object.Get<Graphic>();
  if (&value == &MotionValue::kFill) return object.Get<Image>();
  return &object;
}

}  // namespace

bool Clip::Read(const SourceElement& element) {
  if (element.kind() == "event") {
    Event event{element.Take("at", 0.0f), element.Take("call").value_or(""), element.Take("text").value_or("")};
    if (event.operation.empty()) element.Fail("an event wants to know what to call");
    element.Finish();
    length = std::max(length, event.time);
    // An event goes behind those of the same time, so equal times keep the order of reading.
    events.insert(std::ranges::upper_bound(events, event.time, {}, &Event::time), std::move(event));
    return true;
  }
  if (element.kind() != "curve") return false;
  std::string object = element.Take("of").value_or("");
  for (const ClipValue& value : kValues)
    if (Curve curve = element.Take(value.name, Curve()); !curve.IsEmpty()) {
      length = std::max(length, curve.Length());
      // Three rows are called alpha and could each yield the same curve. Comparing with the last
      // track is enough to keep one, because those rows are adjacent.
      if (tracks.empty() || tracks.back().object != object || tracks.back().value != value.name)
        tracks.push_back({object, value.name, std::move(curve)});
    }
  element.Finish();
  return true;
}

void Raise(Object& object, const Clip::Event& event) {
  bool heard = false;
  // Goes through a copy of the list, since a called operation may add or destroy components; an
  // empty handle is skipped.
  for (Live<Component> component :
       std::vector<Live<Component>>(object.components().begin(), object.components().end())) {
    const ClassInfo* info = component ? ClassOf(*component) : nullptr;
    const MemberInfo* member = info ? info->Find(event.operation) : nullptr;
    if (!member || !member->signature) continue;
    heard = true;
    Guard(std::string(info->name()) + "." + event.operation, [&] {
      const Value text(event.text);
      Call(*component, event.operation, std::span(&text, member->signature->arguments > 0 ? 1 : 0));
    });
  }
  if (!heard)
    WriteLog(LogLevel::Warning, "nobody on " + object.name() + " hears the event " + event.operation, &object);
}

void ClipPlayer::Start(Object& object, Ref<Clip> clip) {
  // Has to come before the clip is replaced: the old bindings point into the old clip's tracks.
  Reset();
  m_clip = std::move(clip);
  for (const Clip::Track& track : m_clip->tracks) {
    Object* part = track.object.empty() ? &object : object.FindChild(track.object);
    for (const ClipValue& value : kValues) {
      Entity* target = part && track.value == value.name ? TargetOf(value.value, *part) : nullptr;
      if (!target) continue;
      m_bound.push_back({&track.curve, &value, target});
      value.value.read(*target, m_bound.back().before);
      break;
    }
  }
}

void ClipPlayer::Show(float time) {
  for (Bound& bound : m_bound) {
    if (!bound.target) continue;
    const ClipValue& value = *bound.value;
    float now = bound.curve->At(time), numbers[4];
    value.value.read(*bound.target, numbers);
    // An offset adds only the change since the last call: if the curve gave 4 then and gives 10
    // now, 6 is added, and motion from elsewhere survives. Numbers outside the range are written
    // back as read.
    for (int i = value.first; i < value.first + value.count; ++i)
      numbers[i] = value.adds ? numbers[i] + now - bound.added : now;
    bound.added = now;
    value.value.write(*bound.target, numbers);
  }
}

void ClipPlayer::Reset() {
  for (Bound& bound : m_bound) {
    if (!bound.target) continue;
    const ClipValue& value = *bound.value;
    float numbers[4];
    value.value.read(*bound.target, numbers);
    for (int i = value.first; i < value.first + value.count; ++i)
      numbers[i] = value.adds ? numbers[i] - bound.added : bound.before[i];
    value.value.write(*bound.target, numbers);
  }
  m_bound.clear();
}
