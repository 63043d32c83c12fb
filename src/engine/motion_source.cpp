/*
 * Parses XML text into a tree of elements that know which of their attributes were taken, and
 * turns an element into a recipe that makes an entity from it as often as needed. Read copies
 * names and values out of the parser's document, so the tree outlives it. Recipe takes what
 * attributes are left, matches each to a field of the class and keeps the value as text, which
 * MakeEntity converts anew for each entity.
 */
#include "engine/motion_source.h"

#include <pugixml.hpp>

#include "engine/component.h"
#include "engine/field_text.h"
#include "engine/text.h"

SourceElement SourceElement::Read(std::string_view text, const std::string& file) {
  auto place = [&](ptrdiff_t offset) {
    // Lines count from 1: an offset behind two newlines gives "file:3".
    return file + ":" + std::to_string(1 + std::count(text.begin(), text.begin() + offset, '\n'));
  };
  pugi::xml_document document;
  auto result = document.load_buffer(text.data(), text.size());
  if (!result) throw Error(place(result.offset) + ": " + result.description());
  auto read = [&](auto& self, pugi::xml_node node) -> SourceElement {
    SourceElement element;
    element.m_kind = node.name();
    element.m_place = place(node.offset_debug());
    for (pugi::xml_attribute attribute : node.attributes())
      element.m_attributes.push_back({attribute.name(), attribute.value()});
    for (pugi::xml_node child : node.children())
      if (child.type() == pugi::node_element) element.m_children.push_back(self(self, child));
    return element;
  };
  return read(read, document.document_element());
}

std::optional<std::string> SourceElement::Take(std::string_view name) const {
  for (const Attribute& attribute : m_attributes)
    if (attribute.name == name) {
      attribute.taken = true;
      return attribute.value;
    }
  return {};
}

std::vector<std::pair<std::string, std::string>> SourceElement::TakeRest() const {
  std::vector<std::pair<std::string, std::string>> rest;
  // Marks while it collects, so a second call returns nothing and a later Finish passes.
  for (const Attribute& attribute : m_attributes)
    if (!std::exchange(attribute.taken, true)) rest.emplace_back(attribute.name, attribute.value);
  return rest;
}

void SourceElement::Finish() const {
  for (const Attribute& attribute : m_attributes)
    if (!attribute.taken) Fail(m_kind + " has no " + attribute.name);
}

void SourceElement::Fail(const std::string& what) const { throw Error(m_place + ": " + what); }

Recipe::Recipe(const SourceElement& element, const std::type_info& base) : m_class(FindClass(element.kind())) {
  if (!m_class || !m_class->Is(base)) element.Fail("nothing here is named " + element.kind());
  // The fields keep the order of the attributes and are written in it.
  for (auto& [name, value] : element.TakeRest()) {
    const MemberInfo* member = FindField(*m_class, name);
    if (!member) element.Fail(element.kind() + " has no field " + name);
    m_fields.emplace_back(member, value);
  }
  try {
    // Reference fields are skipped here for want of an object; a wrong path fails only in a later
    // Make.
    MakeEntity(nullptr);  // a trial, so that values that can't be read fail when the file is loaded
  } catch (const Error& error) {
    element.Fail(error.what());
  }
}

// The unique_ptr frees the half-filled entity when a field throws.
std::unique_ptr<Entity> Recipe::MakeEntity(Object* around) const {
  std::unique_ptr<Entity> made(m_class->Make());
  if (!made) throw Error(std::string(m_class->name()) + " can't be made by name");
  for (auto& [member, text] : m_fields) {
    // The offset counts from the start of the Entity, whatever class was made.
    void* field = reinterpret_cast<char*>(made.get()) + member->offset;
    const FieldType& type = *member->field;
    if (!type.accepts) {
      type.write(field, ReadFieldText(type, text));
    } else if (around) {
      // The path goes down from the owning object by child names, as in "panel/title".
      Object* object = text == "." ? around : around->FindChild(text);
      if (!object) throw Error("there is no " + text + " below " + around->name());
      Entity* fitting = FittingPart(type, *object);
      if (!fitting)
        throw Error("nothing in " + object->name() + " may stand in " + m_class->name() + "." + member->name);
      type.write(field, fitting);
    }
  }
  return made;
}
