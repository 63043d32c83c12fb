/*
 * Walks a tree of objects and collects the reference fields, single or list, that are still empty.
 */
#include "engine/empty_fields.h"

#include "engine/component.h"

std::set<std::string> EmptyFields(const Object& tree) {
  std::set<std::string> empty;
  for (Component* component : tree.components())
    for (const ClassInfo* info = ClassOf(*component); info && !info->IsOfPlatform(); info = info->base())
      for (const MemberInfo& member : info->members()) {
        const FieldType* field = member.field;
        // A field that accepts elements is a reference; one whose element does is a list of them.
        if (!field || !(field->accepts || (field->element && field->element->accepts))) continue;
        Value value = field->read(reinterpret_cast<const char*>(component) + member.offset);
        // An inherited field is reported under the class that declares it.
        if (value.IsNothing() || (field->element && value.ToList().empty()))
          empty.insert(std::string(info->name()) + "." + member.name);
      }
  for (Object* child : tree.children()) empty.merge(EmptyFields(*child));
  return empty;
}
