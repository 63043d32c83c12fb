/*
 * Builds a tree of objects from the elements of a template, in two passes. Build goes down the
 * elements, makes objects and components and writes plain values into their fields at once.
 * References, event bindings and names are only queued in m_links and m_names, since what they
 * need may not exist yet. Connect then works through both queues on the finished tree. Errors are
 * collected with their place on the way, so one faulty attribute doesn't hide the next.
 */
#include "engine/template_builder.h"

#include "engine/event.h"
#include "engine/field_text.h"
#include "engine/prototype.h"
#include "engine/template_place.h"
#include "engine/text.h"

namespace {

// Runs a step and turns an exception into an entry of the error list, after which the caller goes
// on. In nested calls the innermost one records the error, with the most exact place.
template <class Action>
void Try(TemplateErrors& errors, const std::string& place, Action&& action) {
  try {
    action();
  } catch (const std::exception& error) {
    errors.Add(place, error.what());
  }
}

// Pieces are trimmed and empty ones dropped: "a; ;b" split at ";" gives "a" and "b".
std::vector<std::string> PartsOf(const std::string& text, std::string_view separator) {
  std::vector<std::string> pieces;
  for (auto& piece : Split(text, separator))
    if (std::string trimmed = Trim(piece); !trimmed.empty()) pieces.push_back(trimmed);
  return pieces;
}

std::string ClassNames(const Object& object) {
  std::string names;
  for (Component* component : object.components())
    names += (names.empty() ? "" : ", ") + std::string(ClassOf(*component)->name());
  return names.empty() ? "an object without components" : names;
}

// The offset counts from the start of the component, so the member must come from that component's
// own class. The result also identifies the field in m_filled.
void* Address(Component& component, const MemberInfo& member) {
  return reinterpret_cast<char*>(&component) + member.offset;
}

// The words of a text, and the choices of a dropdown.
bool IsForPlayers(const MemberInfo& member) {
  // The choice goes by field name alone: a field that is renamed, or a new one with another name,
  // isn't translated.
  return member.name == std::string_view("m_text") || member.name == std::string_view("m_options");
}

Value Translated(const Value& value, Template::Translation translate) {
  if (auto* text = value.Get<std::string>()) return translate(*text);
  Values list = value.ToList();
  // Lists are translated entry by entry, by recursion.
  for (Value& entry : list) entry = Translated(entry, translate);
  return list;
}

// True for a single reference and for a list of references.
bool IsReference(const FieldType& field) { return field.accepts || (field.element && field.element->accepts); }

// The nearest element of that name: below the object, then around it.
Object* FindNear(Object& object, std::string_view name) {
  // Each round tests the object itself, then everything below it, then moves to its parent. So the
  // closest surrounding match wins, and "." means the object itself even if others share its name.
  if (name == ".") return &object;
  for (Object* around = &object; around; around = around->parent()) {
    if (around->name() == name) return around;
    if (Object* found = around->FindBelow(name)) return found;
  }
  throw Error("there is no element named " + std::string(name));
}

// Parses the argument of a bound call: a number, a flag or a text.
Value ReadArgument(std::string text) {
  // The order decides the type: '3' in quotes stays a text, 3 becomes an integer and 3.5 a double.
  // The size check keeps a lone quote from counting as both ends.
  if (text.size() > 1 && text.front() == '\'' && text.back() == '\'') return text.substr(1, text.size() - 2);
  if (text == "true" || text == "false") return text == "true";
  if (auto number = ReadNumber<int64_t>(text)) return *number;
  if (auto number = ReadNumber<double>(text)) return *number;
  return text;
}

}  // namespace

Object* TemplateBuilder::Begin(const TemplateElement& element, Object* parent) {
  // The name falls back to the kind, and at the end of the method to "object".
  auto* name = element.Find("name");
  if (!name) name = element.Find("kind");
  if (element.kind == "include") {
    Object* included = nullptr;
    // If the include fails, the error is recorded and a plain object takes its place, so that the
    // element's other attributes and children are still checked.
    Try(m_errors, element.place, [&] {
      auto* path = element.Find("template");
      Ref<Template> found = path ? Template::Load(path->value) : nullptr;
      if (!found) throw Error("there is no template " + (path ? path->value : "without a path"));
      included = Prototype::Duplicate(found->original(), parent);
      if (element.Find("name")) included->SetName(name->value);
    });
    if (included) return included;
  }
  return Prototype::Make(name ? name->value : "object", parent);
}

Object* TemplateBuilder::Build(const TemplateElement& element, Object* parent) {
  Object* object = Begin(element, parent);
  // Components come before the attributes, because SetMember looks for fields in the components
  // that are there already.
  if (auto* classes = element.Find("class"))
    for (const std::string& name : PartsOf(classes->value, " "))
      Try(m_errors, classes->place, [&] { Prototype::Add(*object, name); });
  // An included object starts from the lengths it has, any other from filling its parent.
  TemplatePlace place(element.kind == "include" ? object->Lengths() : Vector2{Length::kFill, Length::kFill});
  for (const TemplateAttribute& attribute : element.attributes)
    Try(m_errors, attribute.place, [&] {
      // The first taker wins: placement, then the object, then its components. A component's field
      // that shares a name with one of the former needs the form "Class.field".
      if (!place.Take(attribute) && !SetObject(*object, attribute)) SetMember(*object, attribute);
    });
  // An include without placement of its own keeps that of its template.
  if (element.kind != "include" || place.IsSet()) place.Apply(*object);
  // Component children are added after this element's attributes were handled, so they take their
  // values from their own attributes.
  for (const TemplateElement& child : element.children)
    if (child.kind == "component")
      AddComponent(*object, child);
    else
      Build(child, object);
  return object;
}

void TemplateBuilder::AddComponent(Object& object, const TemplateElement& element) {
  auto* name = element.Find("class");
  // If the component can't be added, its attributes are skipped and one error is recorded;
  // otherwise each attribute can fail by itself.
  Try(m_errors, element.place, [&] {
    Component* component = Prototype::Add(object, name ? name->value : "");
    for (const TemplateAttribute& attribute : element.attributes)
      Try(m_errors, attribute.place, [&] {
        if (attribute.name == "class" || attribute.name == "kind") return;
        if (attribute.name == "enabled") return component->SetEnabled(Value(attribute.value).ToBool());
        const MemberInfo* member = FindField(*ClassOf(*component), attribute.name);
        if (!member) throw Error("there is no field " + attribute.name + " in " + name->value);
        SetField(object, *component, *member, attribute);
      });
  });
}

// What belongs to the object itself, whatever its components.
bool TemplateBuilder::SetObject(Object& object, const TemplateAttribute& attribute) {
  // Returns false for a name it doesn't know, which sends Build on to SetMember. Names are queued
  // in document order, parents before children; "field" may list several, each of which must find
  // its field.
  const std::string& name = attribute.name;
  Value value(attribute.value);
  if (name == "name")
    m_names.push_back({&object, attribute.value, attribute.place, false, attribute.must_fill});
  else if (name == "field")
    for (const std::string& field : PartsOf(attribute.value, " "))
      m_names.push_back({&object, field, attribute.place, true, true});
  else if (name == "active")
    Prototype::SetActive(object, value.ToBool());
  else if (name == "tag")
    object.SetTag(attribute.value);
  else if (name == "layer")
    object.SetLayer(int(value.ToInteger()));
  else
    return name == "kind" || name == "class" || name == "template";
  return true;
}

void TemplateBuilder::SetMember(Object& object, const TemplateAttribute& attribute) {
  // "A.b" gives the class "A" and the field "b"; without a dot the whole text is the field and any
  // component may have it.
  size_t dot = attribute.name.find('.');
  std::string of_class = dot == std::string::npos ? "" : attribute.name.substr(0, dot);
  std::string name = attribute.name.substr(dot == std::string::npos ? 0 : dot + 1);
  for (Component* component : object.components()) {
    // Climbs to the named class or ends at null, in which case the component is skipped.
    const ClassInfo* named = ClassOf(*component);  // it, or the base class that the attribute names
    while (named && !of_class.empty() && of_class != named->name()) named = named->base();
    if (!named) continue;
    // Needs the class name, as a bare "enabled" wouldn't tell which component is meant.
    if (name == "enabled" && !of_class.empty()) return component->SetEnabled(Value(attribute.value).ToBool());
    // Searched in the component's real class, so naming a base class reaches fields of the derived
    // one too. The first component that has the field gets the value.
    if (const MemberInfo* member = FindField(*ClassOf(*component), name))
      return SetField(object, *component, *member, attribute);
  }
  throw Error("there is no field " + attribute.name + " in " + ClassNames(object));
}

void TemplateBuilder::SetField(Object& object, Component& component, const MemberInfo& member,
                               const TemplateAttribute& attribute) {
  // A value of event_values from 0 up marks an event. Events and references wait for Connect;
  // everything else is parsed and written now.
  if (member.field->event_values >= 0 || IsReference(*member.field))
    return m_links.push_back({&object, &component, &member, attribute});
  Value value = ReadFieldText(*member.field, attribute.value);
  if (m_translate && IsForPlayers(member)) value = Translated(value, m_translate);
  member.field->write(Address(component, member), value);
}

void TemplateBuilder::Connect() {
  // Links go before names, because FillByName relies on the m_filled and m_referred that Refer
  // writes.
  for (const Link& link : m_links)
    Try(m_errors, link.attribute.place, [&] {
      if (link.member->field->event_values < 0) return Refer(link);
      for (const std::string& call : PartsOf(link.attribute.value, ";")) Bind(link, call);
    });
  for (const Name& name : m_names) Try(m_errors, name.place, [&] { FillByName(name); });
}

// Puts the object, or its component that may stand there, into a field; at the end of it where it is a list.
void TemplateBuilder::Fill(Component& component, const MemberInfo& member, Object& with) {
  const FieldType& field = *member.field;
  Entity* fitting = FittingPart(field, with);
  if (!fitting)
    throw Error("nothing in " + ClassNames(with) + " may stand in " + ClassOf(component)->name() + "." + member.name);
  void* address = Address(component, member);
  if (!field.element) return field.write(address, fitting);
  // A list is read, extended and written back as a whole, so entries keep the order in which they
  // were filled.
  Values list = field.read(address).ToList();
  list.emplace_back(fitting);
  field.write(address, list);
}

void TemplateBuilder::Refer(const Link& link) {
  // Marks the field as taken before any name is looked up, so FillByName can't put another element
  // into a single reference set here.
  m_filled.insert(Address(*link.component, *link.member));
  for (const std::string& name : PartsOf(link.attribute.value, " ")) {
    Object* part = FindNear(*link.object, name);
    m_referred.insert(part);
    Fill(*link.component, *link.member, *part);
  }
}

// An element fills the field of its name in the nearest class above that has one.
void TemplateBuilder::FillByName(const Name& name) {
  // An element named by "name" looks from its parent upwards; "field" also looks in the element's
  // own components.
  for (Object* above = name.own_fields ? name.object : name.object->parent(); above; above = above->parent())
    for (Component* component : above->components()) {
      const MemberInfo* member = ClassOf(*component)->Find(name.name);
      if (!member || !member->field || !IsReference(*member->field)) continue;
      // The insert marks the field in any case. A second element is an error for a single
      // reference but is appended to a list.
      if (!m_filled.insert(Address(*component, *member)).second && !member->field->element)
        throw Error(std::string(ClassOf(*component)->name()) + "." + name.name +
                    " is filled by another element already");
      return Fill(*component, *member, *name.object);
    }
  // A name without a field is usually fine. It is an error for "field", and for a name that must
  // fill one unless some attribute refers to the element.
  if (name.must_fill && (name.own_fields || !m_referred.contains(name.object)))
    throw Error("no class here or above has a field " + name.name);
}

// "Operation", "Operation(3)" or "element.Operation(text)".
void TemplateBuilder::Bind(const Link& link, std::string call) {
  BoundCall bound;
  bound.takes_new_value = true;
  // Brackets are cut off before the search for a dot, so that the dot in "Operation(1.5)" isn't
  // taken for the end of an element's name.
  if (size_t open = call.find('('); open != call.npos) {
    if (call.back() != ')') throw Error("a closing bracket is missing: " + call);
    bound.takes_new_value = false;
    // In "list.Select(3)" the bracket is at 11 and the size is 14, so one character from 12 is
    // taken: "3". Empty brackets give no argument, but still turn takes_new_value off.
    if (std::string text = Trim(call.substr(open + 1, call.size() - open - 2)); !text.empty())
      bound.arguments = {ReadArgument(text)};
    call.resize(open);
  }
  Object* start = link.object;
  // Split at the last dot: what stands before it is the name of the element.
  size_t dot = call.rfind('.');
  if (dot != call.npos) start = FindNear(*start, call.substr(0, dot));
  std::string operation = call.substr(dot == call.npos ? 0 : dot + 1);

  auto bind = [&](Entity& target) {
    const MemberInfo* member = ClassOf(target) ? ClassOf(target)->Find(operation) : nullptr;
    // False lets the search go on to the next candidate, whereas too many arguments end it with an
    // error.
    if (!member || !member->signature) return false;
    if (bound.arguments.size() > member->signature->arguments) throw Error(operation + " takes no value");
    if (bound.arguments.size() == member->signature->arguments) member->signature->check(bound.arguments);
    bound.target = &target;
    bound.operation = member;
    // The cast relies on Connect, which sends only event fields here.
    static_cast<EventBase*>(Address(*link.component, *link.member))->Bind(bound);
    return true;
  };
  // Without a dot the search climbs through the parents and asks components only. With one it
  // stays at the named element, where the object's own operations count too, after those of its
  // components.
  for (Object* object = start; object; object = dot == call.npos ? object->parent() : nullptr) {
    for (Component* component : object->components())
      if (bind(*component)) return;
    if (dot != call.npos && bind(*object)) return;
  }
  throw Error("no class here or above has an operation " + operation);
}
