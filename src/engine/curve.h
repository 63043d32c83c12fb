// Easing functions, and curves and gradients defined by keys.
#pragma once

#include <string_view>
#include <vector>

#include "engine/math.h"
#include "engine/value.h"

// In starts slowly, Out ends slowly, InOut both.
enum class Ease {
  Linear,
  InSine,
  OutSine,
  InOutSine,
  InQuad,
  OutQuad,
  InOutQuad,
  InCubic,
  OutCubic,
  InOutCubic,
  InQuart,
  OutQuart,
  InOutQuart,
  InQuint,
  OutQuint,
  InOutQuint,
  InExpo,
  OutExpo,
  InOutExpo,
  InCirc,
  OutCirc,
  InOutCirc,
  InBack,
  OutBack,
  InOutBack,
  InElastic,
  OutElastic,
  InOutElastic,
  InBounce,
  OutBounce,
  InOutBounce,
};

// The eased progress at the normalized time `t`, both from 0 to 1; Back and Elastic overshoot.
float Eased(Ease ease, float t);

// A line through keys; before the first and after the last it holds their value. As text: "0 0, 0.5 1.2, 1 1", each key
// its time and its value. Two more numbers give a key its slopes before and after; without them the line is smooth.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0, slope_in = 0, slope_out = 0;
  };
  Curve() = default;
  explicit Curve(std::vector<Key> keys) : m_keys(std::move(keys)) {}
  static Curve Read(std::string_view text);

  float At(float time) const;  // 0 without keys
  bool IsEmpty() const { return m_keys.empty(); }
  float Length() const { return m_keys.empty() ? 0 : m_keys.back().time; }

 private:
  std::vector<Key> m_keys;
};

// Colours at points between 0 and 1. As text: "0 white, 1 #ff000000".
class Gradient {
 public:
  struct Key {
    float time = 0;
    Color color;
  };
  Gradient() = default;
  explicit Gradient(std::vector<Key> keys) : m_keys(std::move(keys)) {}
  static Gradient Read(std::string_view text);

  Color At(float time) const;  // white without keys

 private:
  std::vector<Key> m_keys;
};

// Templates and scripts write both as text.
template <class T, T (*kRead)(std::string_view)>
struct ConvertReadable {
  static constexpr bool kPointsAtValue = true;
  static Value To(const T& value) { return Pointer{const_cast<T*>(&value), &typeid(T)}; }
  static T From(const Value& value) {
    if (auto* pointer = value.Get<Pointer>(); pointer && *pointer->type == typeid(T))
      return *static_cast<const T*>(pointer->address);
    return kRead(value.ToText());
  }
};
template <>
struct Convert<Curve> : ConvertReadable<Curve, &Curve::Read> {};
template <>
struct Convert<Gradient> : ConvertReadable<Gradient, &Gradient::Read> {};
