/*
 * Parses a table's JSON text and hands its rows, one at a time, to a callback. One Cells object
 * serves every row and its entries point into the text, so a callback must copy what it wants to
 * keep. While a ManyTablesLoad lives, the parser is kept for the next table.
 */
#include <simdjson.h>

#include "tables/cells.h"
#include "tables/text_source.h"

namespace {

using namespace simdjson;

// The parser's raw text of a value includes the blanks behind it.
std::string_view Json(ondemand::value value) {
  // For an array or object the token covers just the opening bracket, so the whole value is read
  // instead.
  std::string_view json = value.raw_json_token();
  if (json.starts_with('['))
    json = value.get_array().value().raw_json();
  else if (json.starts_with('{'))
    json = value.get_object().value().raw_json();
  while (uint8_t(json.back()) <= ' ') json.remove_suffix(1);
  return json;
}

int g_loads = 0;
std::unique_ptr<ondemand::parser> g_spare_parser;

// Reading a row may load another table; that load finds no spare parser and creates its own.
struct LentParser {
  ~LentParser() {
    if (g_loads) g_spare_parser = std::move(parser);
  }
  std::unique_ptr<ondemand::parser> parser =
      g_spare_parser ? std::move(g_spare_parser) : std::make_unique<ondemand::parser>();
};

}  // namespace

ManyTablesLoad::ManyTablesLoad() { ++g_loads; }

ManyTablesLoad::~ManyTablesLoad() {
  if (--g_loads == 0) g_spare_parser.reset();
}

void ReadCells(const std::string& file, const std::function<bool(const Cells&)>& each) {
  std::string path = "StaticData/" + file + ".json";
  std::optional<std::string> text = ReadTableText(path);
  if (!text) throw TableError(path + " isn't there");
  ReadCellsOf(path, std::move(*text), each);
}

void ReadCellsOf(const std::string& name, std::string text, const std::function<bool(const Cells&)>& each) {
  if (text.starts_with("\xEF\xBB\xBF")) text.erase(0, 3);
  // The parser may read beyond the end of the text. The room is reserved before data() is taken,
  // as moving the buffer later would leave m_start dangling.
  text.reserve(text.size() + SIMDJSON_PADDING);

  Cells cells;
  cells.m_file = &name;
  cells.m_text = &text;
  cells.m_start = text.data();
  try {
    LentParser lent;
    ondemand::document document = lent.parser->iterate(text);
    size_t backslash = text.find('\\');  // the next one
    for (ondemand::object row : document.get_array()) {
      cells.m_entries.clear();
      for (ondemand::field field : row) cells.m_entries.push_back({field.key().raw(), Json(field.value())});
      if (!cells.m_entries.empty()) {
        cells.m_start = cells.m_entries[0].name;
        size_t end = size_t(cells.m_entries.back().json.end() - text.data());
        // With the next backslash at 500, a row ending at 300 has no escapes and one ending at 600
        // has. Searching on from the row's end avoids rescanning the text; npos exceeds any end.
        cells.m_escapes = backslash < end;
        if (cells.m_escapes) backslash = text.find('\\', end);
      }
      if (!each(cells)) return;
    }
    // At the end of the text current_location gives an error, so success means that something is
    // left.
    if (!document.current_location().error()) cells.Fail("something follows the end of the table");
  } catch (const simdjson_error& error) {
    cells.Fail(std::string("this or the next row is no JSON: ") + error.what());
  }
}
