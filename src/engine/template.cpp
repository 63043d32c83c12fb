#include "engine/template.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/prototype.h"
#include "engine/template_builder.h"

Template::~Template() = default;

Ref<Template> Template::Load(std::string_view path) {
  static std::unordered_map<std::string, Ref<Template>> made;
  std::string file = std::filesystem::path(path).replace_extension(".xml");
  if (auto place = made.find(file); place != made.end()) return place->second;
  auto text = ReadFile(ContentFolder() + "/" + file);
  return made[file] = text ? Parse(*text, file) : nullptr;
}

Ref<Template> Template::Parse(std::string_view text, const std::string& file) {
  TemplateErrors errors;
  TemplateElement root = ReadTemplate(text, file, errors);
  auto made = Ref<Template>(new Template);
  made->m_name = std::filesystem::path(file).stem();
  TemplateBuilder builder(errors);
  made->m_original.reset(builder.Build(root));
  builder.Connect();
  errors.ThrowIfAny();
  return made;
}

Object* Template::Make(Object* parent) const { return Prototype::Copy(*m_original, parent, m_name + "(Clone)"); }

Object* Copy(const Object& original, Object* parent) {
  return Prototype::Copy(original, parent, original.name() + "(Clone)");
}
