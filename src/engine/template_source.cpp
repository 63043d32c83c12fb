/*
 * Reads a template's XML into a tree of elements and replaces those that name a piece with the
 * piece's body, filled in with the attributes and children of its user. XmlReader makes the tree,
 * and Expander rewrites it from the root down with pieces that are loaded once, at the first need.
 * Mistakes in the template are collected in the caller's TemplateErrors, so that one run can
 * report several, while mistakes in the piece files are thrown. Places travel along with the
 * attributes, so that a message can point to the line where a value was written.
 */
#include "engine/template_source.h"

#include <filesystem>
#include <map>
#include <pugixml.hpp>

#include "engine/files.h"
#include "engine/list.h"
#include "engine/template.h"
#include "engine/text.h"

namespace {

struct Piece {
  std::vector<TemplateAttribute> parameters;  // with their default values
  TemplateElement body;
};
using Pieces = std::map<std::string, Piece, std::less<>>;

// Reads XML and keeps the line of everything.
class XmlReader {
 public:
  XmlReader(std::string_view text, std::string file) : m_buffer(text), m_file(std::move(file)) {
    // This has to come before parsing, which works inside the buffer and overwrites parts of it.
    // The names that the parser hands out point into the same buffer, which is how Place finds
    // their lines.
    for (size_t i = 0; i < m_buffer.size(); ++i)
      if (m_buffer[i] == '\n') m_line_ends.push_back(m_buffer.data() + i);
    m_result = m_document.load_buffer_inplace(m_buffer.data(), m_buffer.size(), pugi::parse_default);
  }

  // Gives an empty object when parsing fails, so that the caller can go on and report the error
  // with the others.
  TemplateElement Root(TemplateErrors& errors) const {
    if (!m_result) errors.Add(Place(m_buffer.data() + m_result.offset), m_result.description());
    pugi::xml_node root = m_document.document_element();
    if (m_result && !root) errors.Add(m_file + ":1", "the file is empty");
    return m_result && root ? Element(root) : TemplateElement{"object", m_file + ":1"};
  }

 private:
  std::string Place(const char* position) const {
    auto line = std::ranges::lower_bound(m_line_ends, position) - m_line_ends.begin() + 1;
    return m_file + ":" + std::to_string(line);
  }

  TemplateElement Element(pugi::xml_node node) const {
    TemplateElement element{node.name(), Place(node.name())};
    for (pugi::xml_attribute attribute : node.attributes())
      element.attributes.push_back({attribute.name(), attribute.value(), Place(attribute.name())});
    std::string text;
    for (pugi::xml_node child : node.children())
      if (child.type() == pugi::node_element)
        element.children.push_back(Element(child));
      else if (child.type() == pugi::node_pcdata || child.type() == pugi::node_cdata)
        text += child.value();
    // Text around the children is joined and becomes a "text" attribute. It goes to the end of the
    // list, so Find prefers one that was written out.
    if (text = Trim(text); !text.empty()) element.attributes.push_back({"text", text, element.place});
    return element;
  }

  std::string m_buffer, m_file;
  std::vector<const char*> m_line_ends;
  pugi::xml_document m_document;
  pugi::xml_parse_result m_result;
};

Pieces ReadPieces() {
  Pieces pieces;
  TemplateErrors errors;
  std::error_code missing;
  // With the error code, a missing folder gives no entries instead of an exception.
  for (auto& entry : std::filesystem::directory_iterator(ContentFolder() + "/pieces", missing)) {
    if (entry.path().extension() != ".xml") continue;
    // A file that can't be read counts as empty text, which Root reports.
    TemplateElement root = XmlReader(ReadFile(entry.path()).value_or(""), entry.path().filename()).Root(errors);
    for (TemplateElement& piece : root.children) {
      auto* name = piece.Find("name");
      // Exactly one element is required because Expand puts one element in the place of one.
      if (piece.kind != "piece" || !name || piece.children.size() != 1) {
        errors.Add(piece.place, "a piece has a name and one element in it");
        continue;
      }
      Piece read{{}, piece.children[0]};
      for (auto& attribute : piece.attributes)
        if (attribute.name != "name") read.parameters.push_back(attribute);
      if (!pieces.emplace(name->value, std::move(read)).second)
        errors.Add(piece.place, "there are two pieces named " + name->value);
    }
  }
  errors.ThrowIfAny();
  return pieces;
}

const Pieces& AllPieces() {
  // If ReadPieces throws, the variable stays uninitialized and the next call reads the folder
  // again.
  static const Pieces pieces = ReadPieces();
  return pieces;
}

// "$title" stands for what the user of a piece has given.
std::string FillIn(std::string_view value, const std::vector<TemplateAttribute>& parameters) {
  std::string filled;
  while (!value.empty()) {
    size_t start = std::min(value.find('$'), value.size());
    filled += value.substr(0, start);
    value.remove_prefix(start);
    if (value.empty()) break;
    // A name goes on as long as letters and digits follow, so "$title-$x" holds two. With title =
    // "Hi" and no parameter x the result is "Hi-$x".
    size_t end = 1;
    while (end < value.size() && std::isalnum(static_cast<unsigned char>(value[end]))) ++end;
    auto named = std::ranges::find(parameters, value.substr(1, end - 1), &TemplateAttribute::name);
    // The value goes straight to the result and isn't searched again, so a '$' in it stays as it
    // is.
    filled += named == parameters.end() ? std::string(value.substr(0, end)) : named->value;
    value.remove_prefix(end);
  }
  return filled;
}

class Expander {
 public:
  explicit Expander(TemplateErrors& errors) : m_errors(errors) {}

  TemplateElement Expand(TemplateElement element) {
    // Keeps the kind as it was written, because expansion replaces element.kind. PutIn carries the
    // attribute over to the piece's body.
    if (!element.Find("name")) element.attributes.push_back({"kind", element.kind, element.place});
    auto is_plain = [](std::string_view kind) { return kind == "object" || kind == "component" || kind == "include"; };
    // The body of a piece may itself be the use of a piece, so this repeats until a plain kind
    // comes out. After 21 rounds it gives up and reports a loop.
    for (int depth = 0; !is_plain(element.kind); ++depth) {
      auto piece = AllPieces().find(element.kind);
      if (piece == AllPieces().end() || depth > 20) {
        m_errors.Add(element.place, (depth > 20 ? "a piece contains itself: " : "there is no element <") +
                                        element.kind + (depth > 20 ? "" : ">"));
        // Going on as an object lets the children be expanded as well, and their errors be found.
        element.kind = "object";
        break;
      }
      element = PutIn(piece->second, std::move(element));
    }
    // Children come last, when those from the body and those from the user are together in one
    // list.
    for (TemplateElement& child : element.children) child = Expand(std::move(child));
    return element;
  }

 private:
  TemplateElement PutIn(const Piece& piece, TemplateElement use) {
    std::vector<TemplateAttribute> parameters = piece.parameters, others;
    // An attribute named like a parameter replaces its default, together with the place; the
    // others are meant for the element that the piece becomes.
    for (auto& attribute : use.attributes) {
      auto named = std::ranges::find(parameters, attribute.name, &TemplateAttribute::name);
      if (named == parameters.end())
        others.push_back(attribute);
      else
        *named = attribute;
    }
    bool placed = false;
    TemplateElement made = FillIn(piece.body, parameters, use.children, placed);
    // A body without <children/> gets the user's children at the end of its outermost element.
    if (!placed) std::ranges::move(use.children, std::back_inserter(made.children));
    for (auto& attribute : others) made.Set(attribute);
    made.place = use.place;
    return made;
  }

  // Puts the parameters into a piece's body, and the children of its user where it says <children/>.
  TemplateElement FillIn(const TemplateElement& body, const std::vector<TemplateAttribute>& parameters,
                         std::vector<TemplateElement>& children, bool& placed) {
    TemplateElement made{body.kind, body.place};
    for (const TemplateAttribute& attribute : body.attributes) {
      // The parent's loop below has already judged the condition, so it isn't passed on.
      if (attribute.name == "if") continue;
      std::string value = ::FillIn(attribute.value, parameters);
      if (value.empty() && !attribute.value.empty()) continue;  // the parameter wasn't given
      auto given = parameters.end();
      // Matches when the value is one parameter and nothing else: "$title" does, "$title!"
      // doesn't. The attribute then takes the parameter's place, and must_fill unless the body's
      // element has a `field`.
      if (attribute.value.starts_with('$'))
        given = std::ranges::find(parameters, attribute.value.substr(1), &TemplateAttribute::name);
      const bool is_given = given != parameters.end();
      made.attributes.push_back(
          {attribute.name, value, is_given ? given->place : attribute.place, is_given && !body.Find("field")});
    }
    // A child whose condition comes out empty is left out with all that it contains. A condition
    // naming an unknown parameter keeps its "$" text and so counts as met.
    for (const TemplateElement& child : body.children)
      if (auto* condition = child.Find("if"); condition && ::FillIn(condition->value, parameters).empty()) {
        continue;
      } else if (child.kind == "children") {
        placed = true;
        std::ranges::move(children, std::back_inserter(made.children));
      } else {
        made.children.push_back(FillIn(child, parameters, children, placed));
      }
    return made;
  }

  TemplateErrors& m_errors;
};

}  // namespace

// The pointer leads into `attributes` and is good until that list changes.
const TemplateAttribute* TemplateElement::Find(std::string_view name) const {
  auto place = std::ranges::find(attributes, name, &TemplateAttribute::name);
  return place == attributes.end() ? nullptr : &*place;
}

void TemplateElement::Set(const TemplateAttribute& attribute) {
  // For a class the new value goes in front: setting "big" on "button" gives "big button".
  auto place = std::ranges::find(attributes, attribute.name, &TemplateAttribute::name);
  if (place == attributes.end())
    attributes.push_back(attribute);
  else if (attribute.name == "class")
    *place = {"class", attribute.value + " " + place->value, attribute.place};
  else
    *place = attribute;
}

void TemplateErrors::ThrowIfAny() {
  if (m_errors.empty()) return;
  // Compares the lines as numbers, so that 9 comes before 10. Errors on the same line keep the
  // order in which they were added.
  std::ranges::stable_sort(m_errors, {}, [](auto& error) {
    size_t colon = error.first.rfind(':');
    return std::pair(error.first.substr(0, colon), std::atoi(error.first.c_str() + colon + 1));
  });
  std::string text;
  for (auto& [place, what] : m_errors) text += (text.empty() ? "" : "\n") + place + ": " + what;
  throw TemplateError(text);
}

// Errors are left in `errors`, so the caller has to call ThrowIfAny before using the result.
TemplateElement ReadTemplate(std::string_view text, const std::string& file, TemplateErrors& errors) {
  return Expander(errors).Expand(XmlReader(text, file).Root(errors));
}
