/*
 * Defines how tweens and clips get at the values of scene objects: each constant holds a count of
 * numbers and a pair of functions that copy them out of a target or into it. The functions cast
 * the target statically, so the caller must pair a constant with a target of the right class;
 * nothing checks it. The array passed must hold at least `count` numbers.
 */
#include "engine/motion_value.h"

#include "engine/canvas.h"
#include "engine/graphic.h"

namespace {

// A pair of operations of an object as a value of three numbers.
template <Vector3 (Object::*kRead)() const, void (Object::*kWrite)(Vector3)>
constexpr MotionValue OfObject() {
  // The operations are template arguments, so the lambdas capture nothing and convert to plain
  // function pointers.
  return {3,
          [](const Entity& target, float* numbers) {
            Vector3 value = (static_cast<const Object&>(target).*kRead)();
            numbers[0] = value.x, numbers[1] = value.y, numbers[2] = value.z;
          },
          [](Entity& target, const float* numbers) {
            (static_cast<Object&>(target).*kWrite)({numbers[0], numbers[1], numbers[2]});
          }};
}

}  // namespace

// constinit fills these before any dynamic initializer runs, so static objects in other files may
// use them.
constinit const MotionValue MotionValue::kPosition = OfObject<&Object::LocalPosition, &Object::SetLocalPosition>();
constinit const MotionValue MotionValue::kWorldPosition = OfObject<&Object::Position, &Object::SetPosition>();
constinit const MotionValue MotionValue::kScale = OfObject<&Object::LocalScale, &Object::SetLocalScale>();
// Written angles become a quaternion, so others may be read back for the same rotation: 370
// degrees turn an object as 10 do.
constinit const MotionValue MotionValue::kAngles = OfObject<&Object::LocalAngles, &Object::SetLocalAngles>();
// Both directions throw for an object without a rectangle.
constinit const MotionValue MotionValue::kAnchoredPosition = {
    2,
    [](const Entity& target, float* numbers) {
      Vector2 position = static_cast<const Object&>(target).AnchoredPosition();
      numbers[0] = position.x, numbers[1] = position.y;
    },
    [](Entity& target, const float* numbers) {
      static_cast<Object&>(target).SetAnchoredPosition({numbers[0], numbers[1]});
    }};

constinit const MotionValue MotionValue::kColor = {
    4,
    [](const Entity& target, float* numbers) {
      const Color& color = static_cast<const Graphic&>(target).color();
      numbers[0] = color.r, numbers[1] = color.g, numbers[2] = color.b, numbers[3] = color.a;
    },
    [](Entity& target, const float* numbers) {
      static_cast<Graphic&>(target).SetColor({numbers[0], numbers[1], numbers[2], numbers[3]});
    }};
// Sets the field directly; no setter runs.
constinit const MotionValue MotionValue::kGroupAlpha = {
    1, [](const Entity& target, float* numbers) { *numbers = static_cast<const CanvasGroup&>(target).m_alpha; },
    [](Entity& target, const float* numbers) { static_cast<CanvasGroup&>(target).m_alpha = *numbers; }};
constinit const MotionValue MotionValue::kFill = {
    1, [](const Entity& target, float* numbers) { *numbers = static_cast<const Image&>(target).fill(); },
    [](Entity& target, const float* numbers) { static_cast<Image&>(target).SetFill(*numbers); }};
