// The scene: a tree of named objects that carry components. Everything runs on the game thread, in a World.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/found.h"
#include "engine/math.h"

class Component;
class World;
struct Rectangle;

// A dynamic_cast whose result is cached for each class, by the address of its virtual table.
template <class T>
T* CastTo(Component* component) {
  if constexpr (std::is_base_of_v<Component, T>) {
    struct Answer {
      const void* table;
      bool is_one;
    };
    static Answer answers[64];
    const void* table = *reinterpret_cast<const void* const*>(component);
    Answer& answer = answers[reinterpret_cast<uintptr_t>(table) / 32 % 64];
    if (answer.table != table) answer = {table, dynamic_cast<T*>(component) != nullptr};
    return answer.is_one ? static_cast<T*>(component) : nullptr;
  } else {
    return dynamic_cast<T*>(component);
  }
}

// The place of an interface object within its parent's rectangle.
struct RectPlace {
  Vector2 anchor_min{0.5f, 0.5f}, anchor_max{0.5f, 0.5f};  // fractions of the parent's size
  Vector2 pivot{0.5f, 0.5f};                               // fraction of the own size
  Vector2 position;                                        // of the pivot, measured from the anchors
  Vector2 size_delta{100, 100};                            // the size beyond what the anchors span
  bool operator==(const RectPlace&) const = default;
};

// Special values for the width or height of an interface object.
struct Length {
  static constexpr float kAuto = -1;  // fills the width of a column; else kFit
  static constexpr float kFit = -2;   // as long as the content
  static constexpr float kFill = -3;  // as long as the parent allows
};

class Object final : public Entity {
 public:
  // A new active object, as the parent's last child; with a null parent, a root of the scene.
  static Object* Make(std::string_view name, Object* parent = nullptr);
  ~Object() override;

  const std::string& name() const { return m_name; }
  void SetName(std::string_view name) { m_name = name; }
  std::string Path() const;  // the names from the root down to this object: "Canvas/page/title"
  const std::string& tag() const { return m_tag; }
  void SetTag(std::string_view tag) { m_tag = tag; }
  int layer() const { return m_layer; }
  void SetLayer(int layer) { m_layer = layer; }

  // The object's own flag; and whether it and all its ancestors are active.
  bool IsActiveSelf() const { return m_active_self; }
  bool IsActive() const { return m_active; }
  void SetActive(bool active);

  Object* parent() const { return m_parent; }
  // Keeps the local transform or, with keep_world, the world transform. A null parent makes it a root.
  void SetParent(Object* parent, bool keep_world = false);
  std::span<Object* const> children() const { return m_children; }
  size_t ChildCount() const { return m_children.size(); }
  Object* Child(size_t index) const;
  size_t SiblingIndex() const;
  void SetSiblingIndex(size_t index);
  void SetAsLastSibling();
  bool IsBelow(const Object* other) const;  // whether it is `other` or a descendant of it

  Found<Object> FindChild(std::string_view path) const;  // a direct child by name, or "A/B/C"
  Found<Object> FindBelow(std::string_view name) const;  // among all descendants, depth first, inactive ones too
  void DestroyChildren();

  // Components.
  template <class T>
  T* Add() {
    return static_cast<T*>(AddComponent(std::make_unique<T>()));
  }
  Component* AddNamed(std::string_view class_name);  // throws when no such component class is listed
  template <class T>
  Found<T> Get() const {
    for (Component* component : m_components)
      if (T* wanted = CastTo<T>(component)) return {wanted, this};
    return {nullptr, this};
  }
  template <class T>
  T* GetOrAdd() {
    T* component = Get<T>();
    return component ? component : Add<T>();
  }
  template <class T>
  Found<T> FindAbove() const {  // on this object or the nearest ancestor
    for (const Object* object = this; object; object = object->m_parent)
      if (T* component = object->Get<T>()) return {component, this};
    return {nullptr, this};
  }
  template <class T>
  Found<T> FirstBelow(bool with_inactive = true) const {  // on this object or a descendant, depth first
    std::vector<T*> found;
    Collect(found, with_inactive, true);
    return {found.empty() ? nullptr : found[0], this};
  }
  template <class T>
  std::vector<T*> AllBelow(bool with_inactive = true) const {
    std::vector<T*> found;
    Collect(found, with_inactive, false);
    return found;
  }
  std::span<Component* const> components() const { return m_components; }

  // The transform. An object with a rectangle is positioned by its anchors; its local position follows from them.
  Vector3 LocalPosition() const;
  void SetLocalPosition(Vector3 position);
  Quaternion LocalRotation() const { return m_rotation; }
  void SetLocalRotation(Quaternion rotation);
  Vector3 LocalAngles() const { return m_rotation.Angles(); }
  void SetLocalAngles(Vector3 degrees) { SetLocalRotation(Quaternion::FromAngles(degrees)); }
  Vector3 LocalScale() const { return m_scale; }
  void SetLocalScale(Vector3 scale);
  Vector3 Position() const;
  void SetPosition(Vector3 position);
  Quaternion Rotation() const;
  void SetRotation(Quaternion rotation);
  Vector3 WorldScale() const;
  Vector3 ToWorld(Vector3 local) const;
  Vector3 ToLocal(Vector3 world) const;
  Matrix LocalToWorld() const;

  bool HasRect() const { return m_rectangle != nullptr; }
  const RectPlace& rect() const;  // throws for an object without one
  // A size that is changed here becomes fixed: it no longer follows the content.
  void SetRect(const RectPlace& rect);
  Vector2 AnchoredPosition() const { return rect().position; }
  void SetAnchoredPosition(Vector2 position);
  Vector2 Size() const;  // zero without a rectangle
  // Changes size_delta so that the object gets this size within its parent as that is now.
  void SetSize(Vector2 size);
  // The width and height that layout uses: numbers, or the special values of Length.
  Vector2 Lengths() const;
  void SetLengths(Vector2 lengths);

  // Survives scene changes. Only roots can; a child is taken out of its parent.
  void KeepAcrossScenes();

  // Call after a change that may affect layout (see World::TakeChangedObjects).
  void MarkChanged();

 private:
  friend class World;
  friend class Component;
  friend class Layout;
  friend class Prototype;
  friend void Destroy(Object*);
  friend void Destroy(Component*);

  explicit Object(std::string_view name);
  Component* AddComponent(std::unique_ptr<Component> component);
  static Component* MakeComponent(std::string_view class_name);
  template <class T>
  void Collect(std::vector<T*>& found, bool with_inactive, bool first_only) const {
    if (!with_inactive && !m_active) return;
    for (Component* component : m_components)
      if (T* wanted = CastTo<T>(component)) {
        found.push_back(wanted);
        if (first_only) return;
      }
    for (Object* child : m_children) {
      child->Collect(found, with_inactive, first_only);
      if (first_only && !found.empty()) return;
    }
  }
  std::vector<Object*>& Siblings() const;
  void Detach();
  void MarkWithParent();
  void UpdateActive();
  static void UpdateActive(std::span<Object* const> objects);

  std::string m_name, m_tag;
  Object* m_parent = nullptr;
  std::vector<Object*> m_children;
  std::vector<Component*> m_components;
  Vector3 m_position, m_scale{1, 1, 1};
  Quaternion m_rotation;
  std::unique_ptr<Rectangle> m_rectangle;
  int m_layer = 0;
  bool m_active_self = true;
  bool m_active = false;
  bool m_held = false;  // under construction: no hook runs on it or its descendants yet
  bool m_kept = false;
  bool m_changed = false;
};

// The target reads as destroyed at once; its hooks run and its memory is freed at the end of the frame. Null and
// already destroyed targets are ignored.
void Destroy(Object* object);
void Destroy(Component* component);
