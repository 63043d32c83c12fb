/*
 * Builds materials from text and keeps their parameters, tilings, tags and keywords. Parse reads
 * the shader and queue from the root element, then turns each child element into a parameter
 * through Set. Parameters, tilings and tags share one pair of helpers that search a vector of
 * named entries, so a name occurs once in each.
 */
#include "engine/material.h"

#include "engine/assets.h"
#include "engine/motion_source.h"

namespace {

const AssetKind material_kind(typeid(Material), {".mat"},
                              [](std::string text, const std::string& path) { return Material::Parse(text, path); });

template <class T>
T* FindNamed(std::vector<std::pair<std::string, T>>& entries, std::string_view name) {
  // Compares views, so a lookup builds no string.
  auto place = std::ranges::find(entries, name, [](auto& entry) { return std::string_view(entry.first); });
  return place == entries.end() ? nullptr : &place->second;
}
template <class T>
const T* FindNamed(const std::vector<std::pair<std::string, T>>& entries, std::string_view name) {
  // The cast only lets both versions share one search, which changes nothing.
  return FindNamed(const_cast<std::vector<std::pair<std::string, T>>&>(entries), name);
}

template <class T>
void SetNamed(std::vector<std::pair<std::string, T>>& entries, std::string_view name, T value) {
  if (T* old = FindNamed(entries, name))
    *old = std::move(value);
  else
    entries.emplace_back(name, std::move(value));
}

}  // namespace

RenderTexture::RenderTexture(int width, int height, int samples) : samples(samples) {
  // Inherited members can't stand in the initializer list, so they are assigned here.
  this->width = width;
  this->height = height;
}

Ref<Material> Material::Load(std::string_view path) { return Content().Load<Material>(path); }

Ref<Material> Material::Parse(std::string_view text, const std::string& path) {
  auto material = New<Material>();
  SourceElement root = SourceElement::Read(text, path);
  material->m_shader = root.Take("shader").value_or("");
  // The present value serves as the default, so a file without a queue keeps 2000.
  material->m_queue = root.Take("queue", material->m_queue);
  root.Finish();
  for (const SourceElement& element : root.children()) {
    std::string name = element.Take("name").value_or("");
    if (element.kind() == "number")
      material->Set(name, element.Take("value", 0.0f));
    else if (element.kind() == "color")
      material->Set(name, element.Take("value", Color()));
    else
      element.Fail("a material has numbers and colours, no " + element.kind());
    element.Finish();
  }
  return material;
}

Material& Material::Global() {
  static Material shared;
  return shared;
}

// Replacing may change the type: after a colour is set over a number, Get<float> returns 0.
void Material::Set(std::string_view name, Value value) { SetNamed(m_values, name, std::move(value)); }
const Material::Value* Material::Find(std::string_view name) const { return FindNamed(m_values, name); }

// A texture without an entry is drawn whole, at scale {1, 1}.
Material::Tiling Material::tiling(std::string_view texture) const {
  const Tiling* tiling = FindNamed(m_tilings, texture);
  return tiling ? *tiling : Tiling();
}
void Material::SetTiling(Tiling tiling, std::string_view texture) { SetNamed(m_tilings, texture, tiling); }

void Material::SetKeyword(std::string_view keyword, bool on) {
  // Erasing first keeps a keyword from being listed twice when it is switched on again.
  std::erase(m_keywords, keyword);
  if (on) m_keywords.emplace_back(keyword);
}

void Material::SetTag(std::string_view name, std::string_view value) { SetNamed(m_tags, name, std::string(value)); }
// The view points into the stored string, so don't keep it past the next SetTag.
std::string_view Material::Tag(std::string_view name) const {
  const std::string* value = FindNamed(m_tags, name);
  return value ? std::string_view(*value) : std::string_view();
}
