// Screens, rows and effects as text files under content/ (content/README.md tells how to write one). A file is read
// once; what it describes is kept as a sleeping tree of objects and copied.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/error.h"
#include "engine/object.h"
#include "engine/ref.h"

// All that is wrong with a template, a line each: "file:line: what".
struct TemplateError : Error {
  using Error::Error;
};

class Template : public Record {
 public:
  // The template that the code asks for by an asset path. Nothing when there is none or it has faults, which are
  // logged.
  static Ref<Template> Load(std::string_view path);
  // Throws a TemplateError when it has faults.
  static Ref<Template> Parse(std::string_view text, const std::string& file);
  ~Template() override;

  const std::string& name() const { return m_name; }
  const Object& original() const { return *m_original; }
  // A copy under a parent, named after the template with "(Clone)". It wakes when it is whole.
  Object* Make(Object* parent = nullptr) const;
  // A copy to look at: of its components only the platform's own wake, so that it needs nothing around it.
  Object* MakeAsleep(Object* parent = nullptr) const;

 private:
  Template() = default;

  std::string m_name;
  std::unique_ptr<Object> m_original;
};

// A copy of a living object with all below it, own active flag included: a screen keeps its row as an inactive
// original. References within the tree lead to the copy's own parts; listeners added by code stay behind.
Object* Copy(const Object& original, Object* parent);
