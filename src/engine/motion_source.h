// Reads the text files of animators, state machines and timelines (content/ANIMATION.md). They are XML; whatever nobody
// knows in them fails with file and line.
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

  // Reads an attribute; one that is missing gives nothing or the default. Each must be taken before Finish.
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

// Something of a listed class with its fields, as a file describes it. The element bears the name of the class, its
// attributes those of the fields, with or without m_. A field that refers to an object gets the one that the text
// names: a path below the object for which it is made, or that itself for ".".
class Recipe {
 public:
  // Fails when the class is unknown, doesn't stand below `base`, or has no such field.
  Recipe(const SourceElement& element, const std::type_info& base);
  // Without an object the references stay empty.
  template <class T>
  std::unique_ptr<T> Make(Object* around) const {
    return std::unique_ptr<T>(static_cast<T*>(MakeEntity(around).release()));
  }

 private:
  std::unique_ptr<Entity> MakeEntity(Object* around) const;

  const ClassInfo* m_class;
  std::vector<std::pair<const MemberInfo*, std::string>> m_fields;
};
