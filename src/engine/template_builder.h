// Builds the dormant tree of a template from its elements.
#pragma once

#include <set>

#include "engine/members.h"
#include "engine/object.h"
#include "engine/template.h"
#include "engine/template_source.h"

class TemplateBuilder {
 public:
  TemplateBuilder(TemplateErrors& errors, Template::Translation translate) : m_errors(errors), m_translate(translate) {}
  Object* Build(const TemplateElement& element, Object* parent = nullptr);
  // Fills fields with elements and binds events, which needs the whole tree.
  void Connect();

 private:
  // An attribute that refers to other elements, and the field that it sets.
  struct Link {
    Object* object;
    Component* component;
    const MemberInfo* member;
    TemplateAttribute attribute;
  };
  struct Name {
    Object* object;
    std::string name, place;
    bool own_fields;  // those of the object itself count as well
    bool must_fill;
  };

  Object* Begin(const TemplateElement& element, Object* parent);
  Component* AddComponent(Object& object, const std::string& class_name);
  void AddComponent(Object& object, const TemplateElement& element);
  bool SetObject(Object& object, const TemplateAttribute& attribute);
  void SetMember(Object& object, const TemplateAttribute& attribute);
  void SetField(Object& object, Component& component, const MemberInfo& member, const TemplateAttribute& attribute);
  void FillByName(const Name& name);
  void Fill(Component& component, const MemberInfo& member, Object& with);
  void Refer(const Link& link);
  void Bind(const Link& link, std::string call);

  TemplateErrors& m_errors;
  Template::Translation m_translate;
  std::vector<Link> m_links;
  std::vector<Name> m_names;
  std::set<const void*> m_filled;      // fields
  std::set<const Object*> m_referred;  // elements that an attribute of another names
};
