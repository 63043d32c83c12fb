// The text form of templates: XML elements, in which pieces (content/pieces/) stand for what they are made of.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct TemplateAttribute {
  std::string name, value, place;  // place: "file:line"
};

struct TemplateElement {
  std::string kind;
  std::string place;
  std::vector<TemplateAttribute> attributes{};
  std::vector<TemplateElement> children{};

  const TemplateAttribute* Find(std::string_view name) const;
  // A class comes in addition to those there; everything else replaces what was there.
  void Set(const TemplateAttribute& attribute);
};

class TemplateErrors {
 public:
  void Add(const std::string& place, const std::string& what) { m_errors.emplace_back(place, what); }
  void ThrowIfAny();  // in the order of the lines

 private:
  std::vector<std::pair<std::string, std::string>> m_errors;
};

// Reads a template; only the kinds "object", "include" and "component" are left in it.
TemplateElement ReadTemplate(std::string_view text, const std::string& file, TemplateErrors& errors);
