// The machinery behind templates: dormant object trees outside any scene, in which no hook runs, and copies of trees.
#pragma once

#include <string_view>

#include "engine/object.h"

class Prototype {
 public:
  static Object* Make(std::string_view name, Object* parent);
  static Component* Add(Object& object, std::string_view class_name);  // throws when no component class bears the name
  static void SetActive(Object& object, bool active);

  // A copy that is dormant as well.
  static Object* Duplicate(const Object& original, Object* parent);
  // A copy in the running scene, with a new name. It is held (see World::Hold): the caller must release it.
  static Object* Copy(const Object& original, Object* parent, std::string_view name);
  // Only the engine's own components will run their hooks in it.
  static void KeepAsleep(Object& root);

 private:
  template <class NewObject, class NewComponent>
  static Object* CopyTree(const Object& original, Object* parent, NewObject make, NewComponent add);
};
