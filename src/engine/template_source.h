// Parses a template's XML and expands the pieces (content/pieces/) in it.
#pragma once

#include <string>
#include <string_view>
#include <vector>

struct TemplateAttribute {
  std::string name, value, place;  // place: "file:line"
  bool must_fill = false;          // a name for which there has to be a field
};

struct TemplateElement {
  std::string kind;
  std::string place;
  std::vector<TemplateAttribute> attributes{};
  std::vector<TemplateElement> children{};

  const TemplateAttribute* Find(std::string_view name) const;
  // A `class` attribute is appended to an existing one; any other attribute overwrites.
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
