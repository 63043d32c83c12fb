// How templates make objects: trees outside every scene, in which nothing wakes, and copies of trees.
#pragma once

#include <string_view>

#include "engine/object.h"

class Prototype {
 public:
  static Object* Make(std::string_view name, Object* parent);
  static Component* Add(Object& object, std::string_view class_name);  // throws when no component class bears the name
  static void SetActive(Object& object, bool active);

  // A copy that stays outside as well.
  static Object* Duplicate(const Object& original, Object* parent);
  // A copy in the running scene, under a name of its own. It is held: whoever made it releases it.
  static Object* Copy(const Object& original, Object* parent, std::string_view name);
  // What doesn't belong to the platform never wakes in it.
  static void KeepAsleep(Object& root);

 private:
  template <class NewObject, class NewComponent>
  static Object* CopyTree(const Object& original, Object* parent, NewObject make, NewComponent add);
};
