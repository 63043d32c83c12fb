// Reads the XML files of animators, state machines and timelines (content/ANIMATION.md). An unknown element or
// attribute is an error with file and line.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/object.h"
#include "engine/value.h"

class ClassInfo;
struct MemberInfo;

class SourceElement {
 public:
  static SourceElement Read(std::string_view text, const std::string& file);

  const std::string& kind() const { return m_kind; }
  const std::vector<SourceElement>& children() const { return m_children; }

  // Consumes an attribute; a missing one gives an empty result or the default. Consume all of them before Finish.
  std::optional<std::string> Take(std::string_view name) const;
  template <class T>
  T Take(std::string_view name, T otherwise) const {
    std::optional<std::string> text = Take(name);
    if (!text) return otherwise;
    try {
      return Convert<T>::From(Value(*text));
    } catch (const Error& error) {
      Fail(std::string(name) + ": " + error.what());
    }
  }
  std::vector<std::pair<std::string, std::string>> TakeRest() const;
  void Finish() const;  // fails when an attribute is left
  [[noreturn]] void Fail(const std::string& what) const;

 private:
  struct Attribute {
    std::string name, value;
    mutable bool taken = false;
  };
  std::string m_kind, m_place;
  std::vector<Attribute> m_attributes;
  std::vector<SourceElement> m_children;
};

// The description of an object of a listed class. The element is named after the class, its attributes after the
// fields, with or without m_. A reference field takes a path relative to the owning object, or "." for that object
// itself.
class Recipe {
 public:
  // Fails when the class is unknown, doesn't derive from `base`, or has no such field.
  Recipe(const SourceElement& element, const std::type_info& base);
  // Without an object, reference fields stay null.
  template <class T>
  std::unique_ptr<T> Make(Object* around) const {
    return std::unique_ptr<T>(static_cast<T*>(MakeEntity(around).release()));
  }

 private:
  std::unique_ptr<Entity> MakeEntity(Object* around) const;

  const ClassInfo* m_class;
  std::vector<std::pair<const MemberInfo*, std::string>> m_fields;
};
