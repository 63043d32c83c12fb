/*
 * Turns the attributes that place an element into a rectangle or a plain position on an Object.
 * Take records one attribute at a time and Apply then works everything out together, so the order
 * of attributes matters only where two of them write the same value, as at="fill" and width do.
 * Settings for a layout wait as closures, since the LayoutItem that they write to may not exist
 * before Apply.
 */
#include "engine/template_place.h"

#include "engine/prototype.h"
#include "engine/text.h"

namespace {

float ReadLength(const std::string& text) {
  if (text == "fill") return Length::kFill;
  if (text == "fit") return Length::kFit;
  if (text == "auto") return Length::kAuto;
  return float(Value(text).ToNumber());
}

// One number for a turn in the plane or the same scale in all directions, or three.
Vector3 ReadTurn(const std::string& text) {
  if (auto angle = ReadNumber<float>(text)) return {0, 0, *angle};
  return Convert<Vector3>::From(Value(text));
}
Vector3 ReadScale(const std::string& text) {
  if (auto scale = ReadNumber<float>(text)) return {*scale, *scale, *scale};
  return Convert<Vector3>::From(Value(text));
}

// One direction of a rectangle. Width and height follow the same arithmetic, so Apply solves x and
// y separately and joins the halves.
struct Axis {
  float anchor_min, anchor_max, pivot, size_delta, position;
};

Axis PlaceAxis(float length, float at, float low_margin, float high_margin) {
  // The anchors span the parent, so the size is relative to it: margins of 10 and 30 make it 40
  // smaller and move the middle by (10 - 30) / 2 = -10, towards the low side.
  if (length == Length::kFill) return {0, 1, 0.5f, -low_margin - high_margin, (low_margin - high_margin) / 2};
  // Anchor and pivot both lie at `at`, which also weighs the margins: at 0 the low one counts, at
  // 1 the high one, and at 0.5 margins of 10 and 30 give 5 - 15 = -10.
  return {at, at, at, std::max(length, 0.0f), low_margin * (1 - at) - high_margin * at};
}

}  // namespace

// Returns false for an unknown name, which leaves the attribute to the caller.
bool TemplatePlace::Take(const TemplateAttribute& attribute) {
  const std::string &name = attribute.name, &text = attribute.value;
  if (name == "width")
    m_lengths.x = ReadLength(text);
  else if (name == "height")
    m_lengths.y = ReadLength(text);
  else if (name == "at")
    TakeAt(text);
  else if (name == "x")
    m_position.x = float(Value(text).ToNumber());
  else if (name == "y")
    m_position.y = float(Value(text).ToNumber());
  else if (name == "z")
    m_position.z = float(Value(text).ToNumber());
  else if (name == "margin")
    m_margin = Convert<Padding>::From(Value(text));
  else if (name == "pivot")
    m_pivot = Convert<Vector2>::From(Value(text));
  else if (name == "rotation")
    m_angles = ReadTurn(text);
  else if (name == "scale")
    m_scale = ReadScale(text);
  else if (name == "rect")
    m_has_rect = Value(text).ToBool();
  else if (name == "anchors") {
    // The Quaternion merely carries four numbers here: the lower corner's x and y, then the upper
    // corner's.
    Quaternion numbers = Convert<Quaternion>::From(Value(text));
    m_anchors = {{numbers.x, numbers.y}, {numbers.z, numbers.w}};
  } else
    return TakeForLayout(name, text);
  // Attributes for the layout have returned above, so they don't make IsSet true.
  m_is_set = true;
  return true;
}

void TemplatePlace::TakeAt(const std::string& words) {
  // Starting from the middle lets one word set one direction: "left" gives {0, 0.5} and "top-left"
  // gives {0, 1}.
  m_at = {0.5f, 0.5f};
  for (const std::string& word : Split(Replace(words, "-", " "), " "))
    if (word == "left" || word == "right")
      m_at.x = word == "left" ? 0 : 1;
    else if (word == "bottom" || word == "top")
      m_at.y = word == "bottom" ? 0 : 1;
    else if (word == "fill")
      m_lengths = {Length::kFill, Length::kFill};
    else if (word != "center")
      throw Error("no place is named " + word);
}

bool TemplatePlace::TakeForLayout(const std::string& name, const std::string& text) {
  static const std::pair<const char*, float LayoutItem::*> lengths[] = {{"minWidth", &LayoutItem::m_minWidth},
                                                                        {"minHeight", &LayoutItem::m_minHeight},
                                                                        {"maxWidth", &LayoutItem::m_maxWidth},
                                                                        {"maxHeight", &LayoutItem::m_maxHeight},
                                                                        {"share", &LayoutItem::m_share}};
  for (auto [known, field] : lengths)
    if (name == known) {
      // The text is read now, so the closure holds a finished number and nothing that refers to
      // the attribute.
      m_for_layout.push_back([field = field, length = ReadLength(text)](LayoutItem& item) { item.*field = length; });
      return true;
    }
  if (name != "free") return false;
  m_for_layout.push_back([free = Value(text).ToBool()](LayoutItem& item) { item.m_ignored = free; });
  return true;
}

void TemplatePlace::Apply(Object& object) const {
  if (m_has_rect) {
    Axis x = PlaceAxis(m_lengths.x, m_at.x, m_margin.left, m_margin.right);
    Axis y = PlaceAxis(m_lengths.y, m_at.y, m_margin.bottom, m_margin.top);
    RectPlace place{{x.anchor_min, y.anchor_min},
                    {x.anchor_max, y.anchor_max},
                    {x.pivot, y.pivot},
                    Vector2{x.position, y.position} + m_position.xy(),
                    {x.size_delta, y.size_delta}};
    // Given anchors or a given pivot replace the computed ones last; position and size still come
    // from `at`, the lengths and the margins.
    if (m_anchors) std::tie(place.anchor_min, place.anchor_max) = *m_anchors;
    if (m_pivot) place.pivot = *m_pivot;
    object.SetRect(place);
    object.SetLengths(m_lengths);
    // Reads x and y back after SetRect, so that this changes nothing but z.
    object.SetLocalPosition({object.LocalPosition().xy(), m_position.z});
  } else {
    object.SetLocalPosition(m_position);
  }
  object.SetLocalAngles(m_angles);
  object.SetLocalScale(m_scale);
  // Returning here keeps elements without layout attributes from getting a LayoutItem.
  if (m_for_layout.empty()) return;
  auto item = object.Get<LayoutItem>();
  if (!item) item = static_cast<LayoutItem*>(Prototype::Add(object, "LayoutItem"));
  for (auto& set : m_for_layout) set(*item);
}
