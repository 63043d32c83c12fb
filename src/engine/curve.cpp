/*
 * Evaluates easing functions, curves and gradients, and reads the latter two from text. Both
 * readers split the text into keys, turn the parts into numbers or colours and insist on ascending
 * times, because the At methods find their segment by binary search. Curve::Read also fills in the
 * slopes that the text leaves out, so that At needs nothing but the two keys around a time.
 */
#include "engine/curve.h"

#include "engine/style.h"
#include "engine/text.h"

namespace {

constexpr float kPi = std::numbers::pi_v<float>;

// Four parabolas of equal steepness, each reaching 1 where it meets the next; the last one ends at
// 1 for t = 1.
float OutBounce(float t) {
  constexpr float steep = 7.5625f, width = 2.75f;
  if (t < 1 / width) return steep * t * t;
  if (t < 2 / width) return steep * (t - 1.5f / width) * (t - 1.5f / width) + 0.75f;
  if (t < 2.5f / width) return steep * (t - 2.25f / width) * (t - 2.25f / width) + 0.9375f;
  return steep * (t - 2.625f / width) * (t - 2.625f / width) + 0.984375f;
}

// The slow starts; slow ends and those with both are made of them. In the order of Ease.
constexpr float (*kStarts[])(float t) = {
    [](float t) { return 1 - std::cos(t * kPi / 2); },
    [](float t) { return t * t; },
    [](float t) { return t * t * t; },
    [](float t) { return t * t * t * t; },
    [](float t) { return t * t * t * t * t; },
    [](float t) { return t <= 0 ? 0 : std::exp2(10 * (t - 1)); },
    [](float t) { return 1 - std::sqrt(std::max(1 - t * t, 0.0f)); },
    [](float t) { return t * t * (2.70158f * t - 1.70158f); },
    [](float t) { return t <= 0 || t >= 1 ? t : -std::exp2(10 * (t - 1)) * std::sin((t - 1.075f) * 2 * kPi / 0.3f); },
    [](float t) { return 1 - OutBounce(1 - t); },
};

// Splits the text into its entries, without empty ones.
std::vector<std::string> Keys(std::string_view text) {
  std::vector<std::string> keys;
  for (const std::string& key : Split(text, ","))
    if (std::string trimmed = Trim(key); !trimmed.empty()) keys.push_back(std::move(trimmed));
  return keys;
}

float KeyNumber(std::string_view text) {
  if (auto number = ReadNumber<float>(text)) return *number;
  throw Error("no number in a key: " + std::string(text));
}

template <class Key>
void CheckOrder(const std::vector<Key>& keys) {
  if (!std::ranges::is_sorted(keys, {}, &Key::time)) throw Error("the keys of a curve must follow in time");
}

}  // namespace

// After Linear, the eases come in threes of In, Out and InOut, so the enum and kStarts must keep
// the same order. OutQuad is 5, which gives number 4: row 1 (t * t) and remainder 1, the mirrored
// form. At t = 0.5 that is 1 - 0.25 = 0.75.
float Eased(Ease ease, float t) {
  if (ease == Ease::Linear) return t;
  size_t number = size_t(ease) - 1;
  auto in = kStarts[number / 3];
  if (number % 3 == 0) return in(t);
  if (number % 3 == 1) return 1 - in(1 - t);
  return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2;
}

Curve Curve::Read(std::string_view text) {
  std::vector<Key> keys;
  std::vector<bool> sloped;
  for (const std::string& part : Keys(text)) {
    List<std::string> numbers = Split(part, " ");
    std::erase(numbers, "");
    if (numbers.size() != 2 && numbers.size() != 4) throw Error("a key wants a time and a value: " + part);
    keys.push_back({KeyNumber(numbers[0]), KeyNumber(numbers[1])});
    sloped.push_back(numbers.size() == 4);
    if (sloped.back()) keys.back().slope_in = KeyNumber(numbers[2]), keys.back().slope_out = KeyNumber(numbers[3]);
  }
  CheckOrder(keys);
  for (size_t i = 0; i < keys.size(); ++i) {
    if (sloped[i]) continue;
    // Two keys may share a time to make a jump; their slope counts as 0 instead of dividing by
    // zero.
    auto slope_after = [&](size_t key) {
      float time = keys[key + 1].time - keys[key].time;
      return time > 0 ? (keys[key + 1].value - keys[key].value) / time : 0;
    };
    // A single key has no neighbour to take a slope from.
    if (keys.size() == 1) break;
    // An end key uses its only segment for both sides and so gets exactly that slope. In between
    // it is the harmonic mean, which leans to the flatter side: slopes 1 and 3 give 2 * 3 / 4 =
    // 1.5. In "0 0, 0.5 1.2, 1 1" the middle key has 2.4 and -0.4, and gets 0.
    float before = slope_after(i > 0 ? i - 1 : 0), after = slope_after(i + 1 < keys.size() ? i : i - 1);
    // The slope is 0 where the values turn, so that the curve never overshoots its keys.
    keys[i].slope_in = keys[i].slope_out = before * after > 0 ? 2 * before * after / (before + after) : 0;
  }
  return Curve(std::move(keys));
}

float Curve::At(float time) const {
  if (m_keys.empty()) return 0;
  // Finds the first key strictly later than the time, so b is later than a and the length is never
  // 0. Where keys share a time, the last of them applies.
  auto after = std::ranges::upper_bound(m_keys, time, {}, &Key::time);
  if (after == m_keys.begin()) return after->value;
  if (after == m_keys.end()) return m_keys.back().value;
  const Key &a = *(after - 1), &b = *after;
  float length = b.time - a.time, t = (time - a.time) / length, rest = 1 - t;
  // A cubic Hermite segment. Slopes are per unit of time, hence the factor length. With both
  // slopes 0, the middle gives the average of the two values.
  return (1 + 2 * t) * rest * rest * a.value + t * rest * rest * length * a.slope_out + t * t * (3 - 2 * t) * b.value -
         t * t * rest * length * b.slope_in;
}

Gradient Gradient::Read(std::string_view text) {
  std::vector<Key> keys;
  for (const std::string& part : Keys(text)) {
    // Only the first blank separates, so the colour's text may contain blanks itself.
    size_t blank = std::min(part.find(' '), part.size());
    keys.push_back({KeyNumber(part.substr(0, blank)), Style::ReadColor(Trim(part.substr(blank)))});
  }
  CheckOrder(keys);
  return Gradient(std::move(keys));
}

Color Gradient::At(float time) const {
  if (m_keys.empty()) return {};
  auto after = std::ranges::upper_bound(m_keys, time, {}, &Key::time);
  if (after == m_keys.begin()) return after->color;
  if (after == m_keys.end()) return m_keys.back().color;
  const Key &a = *(after - 1), &b = *after;
  return Lerp(a.color, b.color, (time - a.time) / (b.time - a.time));
}
