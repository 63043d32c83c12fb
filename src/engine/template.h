// Screens, rows and effects as XML files under content/ (see content/README.md). A file is parsed once into a dormant
// tree of objects, which is then copied.
#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/error.h"
#include "engine/object.h"
#include "engine/ref.h"

// All errors of a template, one a line: "file:line: what".
struct TemplateError : Error {
  using Error::Error;
};

class Template : public Record {
 public:
  // The template at an asset path. Null when it is missing or has errors, which are logged.
  static Ref<Template> Load(std::string_view path);
  // Throws a TemplateError when it has faults.
  static Ref<Template> Parse(std::string_view text, const std::string& file);
  // Translates what players read in the templates that are parsed from now on; null leaves it as written.
  using Translation = std::string (*)(const std::string& text);
  static void SetTranslation(Translation translate);
  ~Template() override;

  const std::string& name() const { return m_name; }
  const Object& original() const { return *m_original; }
  // A copy under a parent, named after the template with "(Clone)". Its hooks run once the whole tree is built.
  Object* Make(Object* parent = nullptr) const;
  // A copy for previews: only the engine's own components run their hooks, so it needs no managers.
  Object* MakeAsleep(Object* parent = nullptr) const;

 private:
  Template() = default;

  std::string m_name;
  std::unique_ptr<Object> m_original;
};

// A deep copy of a live object, including its own active flag: a screen keeps its row as an inactive original.
// References within the tree are redirected to the copy; listeners added by code are not copied.
Object* Copy(const Object& original, Object* parent);
