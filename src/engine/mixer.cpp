#include "engine/mixer.h"

#include <pugixml.hpp>

#include "engine/assets.h"

namespace {

const AssetKind mixer_kind(typeid(Mixer), {".mixer"},
                           [](const std::string& text, const std::string&) { return New<Mixer>(text); });

void AddGroups(List<Ref<MixerGroup>>& groups, pugi::xml_node from, const Ref<MixerGroup>& parent) {
  for (pugi::xml_node node : from.children("group")) {
    auto group = New<MixerGroup>();
    group->name = node.attribute("name").value();
    group->parameter = node.attribute("parameter").value();
    group->decibels = node.attribute("decibels").as_float();
    group->parent = parent;
    groups.push_back(group);
    AddGroups(groups, node, group);
  }
}

}  // namespace

float MixerGroup::Loudness() const {
  float own = decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
  return parent ? own * parent->Loudness() : own;
}

Mixer::Mixer(std::string_view text) {
  pugi::xml_document document;
  pugi::xml_parse_result result = document.load_buffer(text.data(), text.size());
  if (!result) throw Error(std::string("no mixer: ") + result.description());
  AddGroups(m_groups, document.child("mixer"), nullptr);
  if (m_groups.empty()) throw Error("a mixer without groups");
}

List<Ref<MixerGroup>> Mixer::FindGroups(std::string_view name) const {
  List<Ref<MixerGroup>> found;
  for (const auto& group : m_groups)
    for (Ref<MixerGroup> above = group; above; above = above->parent)
      if (above->name == name) {
        found.push_back(group);
        break;
      }
  return found;
}

float Mixer::GetVolume(std::string_view parameter) const {
  for (const auto& group : m_groups)
    if (group->parameter == parameter) return group->decibels;
  return 0;
}

bool Mixer::SetVolume(std::string_view parameter, float decibels) {
  for (const auto& group : m_groups) {
    if (group->parameter != parameter) continue;
    group->decibels = decibels;
    return true;
  }
  return false;
}
