/*
 * Keeps the tree of objects with their components and transforms, and tells the World what
 * changed. World transforms aren't stored but computed through the parents at each call, while the
 * active state is stored and has to be updated when a flag or the parent changes. Changes of
 * structure or size put an object on the World's list of changed objects. Destroy takes a target
 * out of the tree and queues it there; the destructor later frees an object with all that is below
 * it.
 */
#include "engine/object.h"

#include "engine/rectangle.h"
#include "engine/world.h"

namespace {

// Where the anchors' point for the pivot lies, measured from the parent's pivot.
Vector2 AnchorPoint(const RectPlace& rect, const Object* parent) {
  if (!parent || !parent->HasRect()) return {};
  // With both anchors at 1, a parent 200 wide and its pivot at 0.5, x is (1 - 0.5) * 200 = 100.
  // Between separate anchors the own pivot picks the point.
  Vector2 anchor = rect.anchor_min + (rect.anchor_max - rect.anchor_min) * rect.pivot;
  return (anchor - parent->rect().pivot) * parent->Size();
}

Vector3 Divide(Vector3 a, Vector3 b) {
  // An axis scaled to 0 can't be undone; 0 keeps infinities out of the transforms.
  auto part = [](float a, float b) { return b == 0 ? 0 : a / b; };
  return {part(a.x, b.x), part(a.y, b.y), part(a.z, b.z)};
}

Object* ChildAt(const Object& parent, std::string_view path) {
  size_t slash = path.find('/');
  for (Object* child : parent.children())
    if (child->name() == path.substr(0, slash)) {
      if (slash == path.npos) return child;
      // Siblings may share a name: when the rest of the path isn't below the first match, the
      // search goes on with the next.
      if (Object* found = ChildAt(*child, path.substr(slash + 1))) return found;
    }
  return nullptr;
}

// Depth first, so a match deep below the first child comes before the second child itself.
Object* FirstNamed(const Object& parent, std::string_view name) {
  for (Object* child : parent.children()) {
    if (child->name() == name) return child;
    if (Object* found = FirstNamed(*child, name)) return found;
  }
  return nullptr;
}

}  // namespace

Object* Object::Make(std::string_view name, Object* parent) {
  auto* object = new Object(name);
  // Must precede Siblings, which chooses the list by m_parent.
  object->m_parent = parent;
  object->Siblings().push_back(object);
  // Set directly, since a new object has no components to refresh. Below a held parent it starts
  // inactive.
  object->m_active = !parent || (parent->m_active && !parent->m_held);
  object->MarkWithParent();
  return object;
}

Object::Object(std::string_view name) : m_name(name) {}

// Frees the whole subtree but doesn't take the object out of its siblings; Destroy does that
// beforehand through Detach.
Object::~Object() {
  for (Component* component : m_components) delete component;
  for (Object* child : m_children) delete child;
}

void Object::SetActive(bool active) {
  if (m_active_self == active) return;
  m_active_self = active;
  UpdateActive();
  MarkWithParent();
}

void Object::UpdateActive() {
  Object* self = this;
  UpdateActive({&self, 1});
}

// Sets all flags first and gathers the affected components, so that each of them is refreshed when
// the whole subtree already has its new state.
void Object::UpdateActive(std::span<Object* const> objects) {
  std::vector<Component*> on, off;
  auto update = [&](auto& self, Object& object) -> void {
    bool above = object.m_parent ? object.m_parent->m_active : true;
    bool active = above && object.m_active_self && !object.m_held && !object.IsDestroyed();
    // Descendants depend on this state, so where it stays the same the walk ends. Switching off a
    // parent leaves the subtree of an already inactive child alone.
    if (active == object.m_active) return;
    object.m_active = active;
    auto& changed = active ? on : off;
    changed.insert(changed.end(), object.m_components.begin(), object.m_components.end());
    for (Object* child : object.m_children) self(self, *child);
  };
  for (Object* object : objects) update(update, *object);
  for (Component* component : off) World::Current().StopRoutinesOf(component);
  // Those switched off are put before those switched on.
  off.insert(off.end(), on.begin(), on.end());
  World::Refresh(std::move(off));
}

std::vector<Object*>& Object::Siblings() const { return m_parent ? m_parent->m_children : World::Current().m_roots; }

// Leaves m_parent as it was; SetParent replaces it right after.
void Object::Detach() {
  std::erase(Siblings(), this);
  if (m_parent) m_parent->MarkChanged();
}

Object* Object::Child(size_t index) const {
  if (index >= m_children.size()) throw OutOfRange(index, m_children.size());
  return m_children[index];
}

void Object::SetParent(Object* parent, bool keep_world) {
  if (parent == m_parent) return;
  // IsBelow counts the object itself, so this also refuses an object as its own parent.
  if (parent && (parent->IsBelow(this) || parent->IsDestroyed()))
    throw Error("an object can't stand below itself or below what is destroyed");
  // Read before the move, because they are computed through the old parent.
  Vector3 position = Position(), scale = WorldScale();
  Quaternion rotation = Rotation();
  Detach();
  m_parent = parent;
  Siblings().push_back(this);
  // Only roots are kept across scenes.
  if (parent) m_kept = false;
  if (keep_world) {
    SetPosition(position);
    SetRotation(rotation);
    // A world scale of 3 below a parent of scale 2 becomes 1.5. WorldScale multiplies axis by axis
    // without regard to rotation, so below turned parents with uneven scales the shape is kept
    // only roughly.
    SetLocalScale(parent ? Divide(scale, parent->WorldScale()) : scale);
  }
  UpdateActive();
  // Detach has marked the old parent; this marks the object and the new one.
  MarkWithParent();
}

size_t Object::SiblingIndex() const {
  auto& siblings = Siblings();
  return size_t(std::ranges::find(siblings, this) - siblings.begin());
}

// The index counts without the object itself: in A B C, moving A to 1 gives B A C. Too large an
// index means the end, which SetAsLastSibling relies on.
void Object::SetSiblingIndex(size_t index) {
  auto& siblings = Siblings();
  std::erase(siblings, this);
  siblings.insert(siblings.begin() + ptrdiff_t(std::min(index, siblings.size())), this);
  if (m_parent) m_parent->MarkChanged();
}

void Object::SetAsLastSibling() { SetSiblingIndex(Siblings().size()); }

bool Object::IsBelow(const Object* other) const {
  for (const Object* object = this; object; object = object->m_parent)
    if (object == other) return true;
  return false;
}

Found<Object> Object::FindChild(std::string_view path) const { return {ChildAt(*this, path), this, path}; }

Found<Object> Object::FindBelow(std::string_view name) const { return {FirstNamed(*this, name), this, name}; }

std::string Object::Path() const { return m_parent ? m_parent->Path() + "/" + m_name : m_name; }

// With an empty name the message names the wanted type instead. `searched` must be an Object or
// null, as it is cast without a check.
void ThrowNotFound(const std::type_info& wanted_pointer, std::string_view name, const Entity* searched) {
  std::string wanted = name.empty() ? PointeeName(wanted_pointer) : "object named " + std::string(name);
  throw NothingThere("found no " + wanted + (searched ? " at " + static_cast<const Object*>(searched)->Path() : ""));
}

void Object::DestroyChildren() {
  // Goes over a copy, since Destroy takes each child out of m_children.
  for (Object* child : std::vector(m_children)) Destroy(child);
}

Component* Object::AddNamed(std::string_view class_name) {
  return AddComponent(std::unique_ptr<Component>(MakeComponent(class_name)));
}

Component* Object::MakeComponent(std::string_view class_name) {
  const ClassInfo* info = FindClass(class_name);
  // Owned until the cast succeeds, so an entity of a class that is no component is freed when this
  // throws.
  std::unique_ptr<Entity> made(info ? info->Make() : nullptr);
  auto* component = dynamic_cast<Component*>(made.get());
  if (!component) throw Error("no component class is named " + std::string(class_name));
  made.release();
  return component;
}

Component* Object::AddComponent(std::unique_ptr<Component> owned) {
  if (IsDestroyed()) ThrowNull(typeid(Object*));
  Component* component = owned.release();
  m_components.push_back(component);
  // What is known of the components is out of date once the list changes; Destroy resets it too.
  if (m_rectangle) m_rectangle->parts_known = false;
  component->m_object = this;
  component->m_number = ++World::Current().m_numbers;
  component->m_order = component->Order();
  MarkChanged();
  // Comes last, when the component has its object, number and order.
  component->Refresh();
  return component;
}

Vector3 Object::LocalPosition() const {
  if (!m_rectangle) return m_position;
  const RectPlace& rect = m_rectangle->place;
  // With the anchor point at 100 and a position of -20, x is 80. The anchors don't affect z, which
  // is kept in m_position.
  return Vector3(AnchorPoint(rect, m_parent) + rect.position, m_position.z);
}

void Object::SetLocalPosition(Vector3 position) {
  m_position = position;
  // The reverse of LocalPosition: a local x of 80 with the anchor point at 100 stores -20.
  if (m_rectangle) m_rectangle->place.position = position.xy() - AnchorPoint(m_rectangle->place, m_parent);
}

void Object::SetLocalRotation(Quaternion rotation) { m_rotation = rotation; }
void Object::SetLocalScale(Vector3 scale) { m_scale = scale; }

Vector3 Object::ToWorld(Vector3 local) const {
  // Scales, then turns, then shifts, and hands the result up to the parent. ToLocal undoes these
  // steps in the opposite order, from the root down.
  Vector3 point = LocalPosition() + m_rotation * (m_scale * local);
  return m_parent ? m_parent->ToWorld(point) : point;
}

Vector3 Object::ToLocal(Vector3 world) const {
  Vector3 point = m_parent ? m_parent->ToLocal(world) : world;
  return Divide(m_rotation.Inverse() * (point - LocalPosition()), m_scale);
}

Matrix Object::LocalToWorld() const {
  // The columns are the images of the three unit vectors, without the shift, and the shift itself.
  Vector3 origin = ToWorld({});
  Vector3 x = ToWorld({1, 0, 0}) - origin, y = ToWorld({0, 1, 0}) - origin, z = ToWorld({0, 0, 1}) - origin;
  return {{{x.x, y.x, z.x, origin.x}, {x.y, y.y, z.y, origin.y}, {x.z, y.z, z.z, origin.z}, {0, 0, 0, 1}}};
}

Vector3 Object::Position() const { return ToWorld({}); }
void Object::SetPosition(Vector3 position) { SetLocalPosition(m_parent ? m_parent->ToLocal(position) : position); }
Quaternion Object::Rotation() const { return m_parent ? m_parent->Rotation() * m_rotation : m_rotation; }
void Object::SetRotation(Quaternion rotation) {
  // Rotation multiplies the parent's by the own one, so the parent's inverse goes on the left.
  SetLocalRotation(m_parent ? m_parent->Rotation().Inverse() * rotation : rotation);
}
Vector3 Object::WorldScale() const { return m_parent ? m_parent->WorldScale() * m_scale : m_scale; }

const RectPlace& Object::rect() const {
  if (!m_rectangle) throw Error(m_name + " has no rectangle");
  return m_rectangle->place;
}

void Object::SetRect(const RectPlace& rect) {
  bool fresh = !m_rectangle;
  if (fresh) m_rectangle = std::make_unique<Rectangle>();
  RectPlace old = std::exchange(m_rectangle->place, rect);
  Vector2& lengths = m_rectangle->lengths;
  // Separate anchors stretch the object with its parent. Otherwise the size becomes a fixed length
  // only if it is new, has changed or was stretched before; else a special length such as kFit
  // survives, for example when only the pivot changes.
  if (rect.anchor_min.x != rect.anchor_max.x)
    lengths.x = Length::kFill;
  else if (fresh || old.size_delta.x != rect.size_delta.x || old.anchor_min.x != old.anchor_max.x)
    lengths.x = rect.size_delta.x;
  if (rect.anchor_min.y != rect.anchor_max.y)
    lengths.y = Length::kFill;
  else if (fresh || old.size_delta.y != rect.size_delta.y || old.anchor_min.y != old.anchor_max.y)
    lengths.y = rect.size_delta.y;
  old.position = rect.position;  // a change of position alone needs no new layout of the children
  if (fresh || old != rect) MarkChanged();
}

void Object::SetAnchoredPosition(Vector2 position) {
  if (!m_rectangle) throw Error(m_name + " has no rectangle");
  m_rectangle->place.position = position;
}

Vector2 Object::Size() const {
  if (!m_rectangle) return {};
  const RectPlace& rect = m_rectangle->place;
  // On a stretched axis the parent's size counts: anchors at 0 and 1, a parent of 200 and a
  // size_delta of -20 give 180. The recursion ends at the first object that isn't stretched or has
  // no parent.
  if (rect.anchor_min == rect.anchor_max || !m_parent) return rect.size_delta;
  return rect.size_delta + (rect.anchor_max - rect.anchor_min) * m_parent->Size();
}

void Object::SetSize(Vector2 size) {
  RectPlace changed = rect();
  // What the anchors span stays the same, so the difference suffices: from 180 to 150 turns a
  // size_delta of -20 into -50.
  changed.size_delta += size - Size();
  SetRect(changed);
  // SetRect leaves a special length alone when the size stays the same; asking for a size fixes it
  // even then.
  if (changed.anchor_min.x == changed.anchor_max.x) m_rectangle->lengths.x = changed.size_delta.x;
  if (changed.anchor_min.y == changed.anchor_max.y) m_rectangle->lengths.y = changed.size_delta.y;
}

Vector2 Object::Lengths() const { return m_rectangle ? m_rectangle->lengths : Vector2(); }

void Object::SetLengths(Vector2 lengths) {
  if (!m_rectangle) m_rectangle = std::make_unique<Rectangle>();
  if (lengths == m_rectangle->lengths) return;
  m_rectangle->lengths = lengths;
  // The special lengths are negative and leave size_delta as it is.
  if (lengths.x >= 0) m_rectangle->place.size_delta.x = lengths.x;
  if (lengths.y >= 0) m_rectangle->place.size_delta.y = lengths.y;
  MarkChanged();
}

void Object::KeepAcrossScenes() {
  // Does nothing for a root. The flag is set after it, when the object surely has no parent.
  SetParent(nullptr, true);
  m_kept = true;
}

void Object::MarkChanged() {
  // The flag keeps an object from being listed twice.
  if (m_changed) return;
  m_changed = true;
  World::Current().m_changed.push_back(this);
}

void Object::MarkWithParent() {
  MarkChanged();
  if (m_parent) m_parent->MarkChanged();
}

void Destroy(Object* object) {
  if (!object || object->IsDestroyed()) return;
  World& world = World::Current();
  // Before the marking, so that no search from the parent finds the object any more.
  object->Detach();
  auto mark = [&](auto& self, Object& object) -> void {
    object.MarkDestroyed();
    for (Component* component : object.m_components) {
      world.m_updates.Remove(component);
      world.m_late_updates.Remove(component);
      component->MarkDestroyed();
    }
    // The children stay in their parents' lists, where the destructor frees them. Only the top
    // object is queued, or they would be freed twice.
    for (Object* child : object.m_children) self(self, *child);
  };
  mark(mark, *object);
  world.m_destroyed_objects.push_back(object);
}

void Destroy(Component* component) {
  if (!component || component->IsDestroyed()) return;
  World& world = World::Current();
  // Out of the list, so that the object's destructor doesn't free it as well.
  std::erase(component->m_object->m_components, component);
  if (component->m_object->m_rectangle) component->m_object->m_rectangle->parts_known = false;
  world.m_updates.Remove(component);
  world.m_late_updates.Remove(component);
  component->MarkDestroyed();
  world.m_destroyed_components.push_back(component);
}

MEMBERS(Object, void, name, SetName, tag, SetTag, layer, SetLayer, IsActiveSelf, IsActive, SetActive, parent, SetParent,
        ChildCount, Child, SiblingIndex, SetSiblingIndex, SetAsLastSibling, FindChild, FindBelow, DestroyChildren,
        LocalPosition, SetLocalPosition, LocalAngles, SetLocalAngles, LocalScale, SetLocalScale, Position, SetPosition,
        AnchoredPosition, SetAnchoredPosition, Size, SetSize, AddNamed)
