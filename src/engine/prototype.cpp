/*
 * Builds dormant object trees by writing the private fields directly, and copies trees either into
 * dormant ones or into the running scene. Both kinds of copy share CopyTree, which gets two
 * callbacks: one makes an object, the other adds a component. It first creates the whole tree and
 * records each original with its copy, and only then copies the components' fields, so that
 * references within the tree can lead to the copies.
 */
#include "engine/prototype.h"

#include "engine/rectangle.h"
#include "engine/world.h"

namespace {

// Maps each original object or component to its copy.
class Pairs : public Counterparts {
 public:
  // What lies outside the copied tree has no counterpart, so a reference to it stays as it is.
  Entity* Of(Entity* original) const override {
    auto place = m_pairs.find(original);
    return place == m_pairs.end() ? original : place->second;
  }
  void Add(const Entity* original, Entity* copy) { m_pairs.emplace(original, copy); }

 private:
  std::unordered_map<const Entity*, Entity*> m_pairs;
};

// Goes from the component's own class up through its bases, as inherited fields are listed with
// the base. Members without a field entry have no data to copy.
void CopyFields(const Component& original, Component& copy, const Counterparts& counterparts) {
  for (const ClassInfo* info = ClassOf(original); info; info = info->base())
    for (const MemberInfo& member : info->members())
      if (member.field)
        member.field->copy(reinterpret_cast<char*>(&copy) + member.offset,
                           reinterpret_cast<const char*>(&original) + member.offset, counterparts);
}

}  // namespace

Object* Prototype::Make(std::string_view name, Object* parent) {
  auto* object = new Object(name);
  object->m_changed = true;  // already marked as changed, so that it isn't reported to the World
  object->m_parent = parent;
  if (parent) parent->m_children.push_back(object);
  return object;
}

Component* Prototype::Add(Object& object, std::string_view class_name) {
  Component* component = Object::MakeComponent(class_name);
  object.m_components.push_back(component);
  component->m_object = &object;
  return component;
}

// Writes the flag and nothing else, so no hook runs.
void Prototype::SetActive(Object& object, bool active) { object.m_active_self = active; }

template <class NewObject, class NewComponent>
Object* Prototype::CopyTree(const Object& original, Object* parent, NewObject make, NewComponent add) {
  Pairs pairs;
  std::vector<std::pair<const Component*, Component*>> components;
  auto copy_tree = [&](auto& self, const Object& original, Object* parent) -> Object* {
    Object* copy = make(original.m_name, parent);
    pairs.Add(&original, copy);
    copy->m_tag = original.m_tag;
    copy->m_layer = original.m_layer;
    copy->m_active_self = original.m_active_self;
    copy->m_position = original.m_position;
    copy->m_rotation = original.m_rotation;
    copy->m_scale = original.m_scale;
    if (original.m_rectangle) {
      copy->m_rectangle = std::make_unique<Rectangle>();
      // Only the settings are taken over. The cached sizes and the pointers to group, item and
      // graphic belong to the original's layout, so the copy begins with the defaults.
      copy->m_rectangle->place = original.m_rectangle->place;
      copy->m_rectangle->lengths = original.m_rectangle->lengths;
    }
    for (const Component* component : original.m_components) {
      const ClassInfo* info = ClassOf(*component);
      // A component without a ClassInfo is made by its C++ type name; CopyFields then finds no
      // fields to copy for it.
      Component* made = add(*copy, info ? info->name() : TypeName(typeid(*component)));
      made->m_enabled = component->m_enabled;
      pairs.Add(component, made);
      components.emplace_back(component, made);
    }
    for (const Object* child : original.m_children) self(self, *child, copy);
    return copy;
  };
  Object* copy = copy_tree(copy_tree, original, parent);
  // This has to wait until the tree is complete: a component of the root may refer to a child that
  // is created last.
  for (auto [component, made] : components) CopyFields(*component, *made, pairs);
  return copy;
}

Object* Prototype::Duplicate(const Object& original, Object* parent) { return CopyTree(original, parent, Make, Add); }

Object* Prototype::Copy(const Object& original, Object* parent, std::string_view root_name) {
  Object* root = nullptr;
  auto make = [&](std::string_view name, Object* parent) {
    // `root` is still null for the first object only, so that one gets the new name and its
    // descendants keep theirs.
    auto* object = new Object(root ? name : root_name);
    object->m_parent = parent;
    object->Siblings().push_back(object);
    if (!root) {
      root = object;
      // Held before the first component is added, not just when the copy is finished.
      root->m_held = true;
    }
    object->MarkWithParent();
    return object;
  };
  try {
    CopyTree(original, parent, make, [](Object& object, std::string_view name) { return object.AddNamed(name); });
  } catch (...) {
    // If a class can't be made or a field can't be copied, the part that already stands in the
    // scene is removed before the caller sees the error.
    Destroy(root);
    throw;
  }
  return root;
}

// Covers the whole tree below the root. Each component in it needs a ClassInfo, and flags set
// earlier are overwritten in both directions.
void Prototype::KeepAsleep(Object& root) {
  for (Component* component : root.m_components) component->m_asleep = !ClassOf(*component)->IsOfPlatform();
  for (Object* child : root.m_children) KeepAsleep(*child);
}
