/*
 * Turns template files into dormant object trees and makes live copies of them. Parse reads the
 * elements, lets a TemplateBuilder build and connect the tree, and keeps the result as the
 * original. Make and MakeAsleep copy that original, and Copy does the same for an object that is
 * live already. In all three the copy is complete before it is handed to World::Release.
 */
#include "engine/template.h"

#include <filesystem>

#include "engine/assets.h"
#include "engine/prototype.h"
#include "engine/template_builder.h"
#include "engine/world.h"

namespace {

const AssetKind template_kind(typeid(Template), {".xml"},
                              [](std::string bytes, const std::string& path) { return Template::Parse(bytes, path); });

Template::Translation translation = nullptr;

}  // namespace

Template::~Template() = default;

Ref<Template> Template::Load(std::string_view path) { return Content().Load<Template>(path); }

void Template::SetTranslation(Translation translate) { translation = translate; }

Ref<Template> Template::Parse(std::string_view text, const std::string& file) {
  static int depth = 0;
  struct Deeper {
    Deeper() { ++depth; }
    ~Deeper() { --depth; }
  } deeper;
  // An include loads its template while the outer one is being built, so Parse can nest; the 21st
  // level throws. `deeper` counts down again on every way out.
  if (depth > 20) throw TemplateError(file + ": the template contains itself");
  TemplateErrors errors;
  TemplateElement root = ReadTemplate(text, file, errors);
  auto made = Ref<Template>(new Template);
  made->m_name = std::filesystem::path(file).stem();
  TemplateBuilder builder(errors, translation);
  made->m_original.reset(builder.Build(root));
  // References may point to elements further down, so they are connected after the whole tree is
  // built. Errors are thrown last, to report them together.
  builder.Connect();
  errors.ThrowIfAny();
  return made;
}

Object* Template::Make(Object* parent) const {
  Object* made = Prototype::Copy(*m_original, parent, m_name + "(Clone)");
  World::Current().Release(*made);
  return made;
}

Object* Template::MakeAsleep(Object* parent) const {
  Object* made = Prototype::Copy(*m_original, parent, m_name + "(Clone)");
  // This has to come before Release, while the copy hasn't been released yet.
  Prototype::KeepAsleep(*made);
  World::Current().Release(*made);
  return made;
}

Object* Copy(const Object& original, Object* parent) {
  Object* copy = Prototype::Copy(original, parent, original.name() + "(Clone)");
  World::Current().Release(*copy);
  return copy;
}
