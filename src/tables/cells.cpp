/*
 * Turns the raw JSON of table cells into C++ values. Cells finds a column and hands out a Cell,
 * which only holds views into the file's text, so text and row must outlive it. The list readers
 * share ReadList, which cuts and filters while a callback converts each piece. Errors pass through
 * Cell::Fail, which adds column and value, to Cells::Fail, which adds file and line and throws.
 */
#include "tables/cells.h"

#include "engine/text.h"
#include "tables/columns.h"

namespace {

// Bytes are compared unsigned; as signed chars, those of UTF-8 letters would be negative and count
// as blanks.
std::string_view TrimBlanks(std::string_view text) {
  while (!text.empty() && uint8_t(text.front()) <= ' ') text.remove_prefix(1);
  while (!text.empty() && uint8_t(text.back()) <= ' ') text.remove_suffix(1);
  return text;
}

std::string TextForm(std::string_view json) {
  // Null becomes an empty text, while numbers, true and false keep their spelling.
  if (!json.starts_with('"')) return json == "null" ? std::string() : std::string(json);
  json = json.substr(1, json.size() - 2);
  return json.find('\\') == std::string_view::npos ? std::string(json) : Unescape(json);
}

// The usual list: an array of small whole numbers that aren't negative. False for all else.
bool ReadPlainList(std::string_view json, std::vector<uint32_t>& list) {
  if (json[0] != '[') return false;
  // No end check is needed, since the closing bracket stops both loops.
  for (const char* next = json.data() + 1;; ++next) {  // ends with the closing bracket
    if (*next == ' ') ++next;
    const char* first = next;
    uint32_t number = 0;
    while (uint8_t(*next - '0') <= 9) number = number * 10 + uint32_t(*next++ - '0');
    // Nine digits fit into 32 bits; longer numbers are left to the slower reader. False may come
    // after some members were already added, so the caller has to clear the list.
    if (next == first || next - first > 9) return false;
    list.push_back(number);
    if (*next != ',') return *next == ']';
  }
}

// Cuts at every comma outside quotes, until the callback answers false.
template <class Each>
void ForEachPiece(std::string_view text, Each each) {
  bool quoted = false;
  size_t start = 0;
  for (size_t i = 0; i <= text.size(); ++i) {
    // The end counts as a comma, so an empty text gives one empty piece, and "3,4," gives a third,
    // empty one.
    if (i == text.size() || (text[i] == ',' && !quoted)) {
      if (!each(text.substr(start, i - start))) return;
      start = i + 1;
    } else if (text[i] == '\\') {
      // Skips the escaped character, so that \" doesn't open or close a quoted part.
      ++i;
    } else if (text[i] == '"') {
      quoted = !quoted;
    }
  }
}

// For texts only a plain "0" is zero; "00" and the empty text aren't.
bool IsZero(const std::string& value) { return value == "0"; }
bool IsZero(auto value) { return value == 0; }

template <class T, class Read>
void ReadList(const Cell& cell, Keep keep, size_t count, std::vector<T>& list, Read read) {
  std::string_view text = cell.json();
  bool is_array = text.starts_with('[');
  if (text.starts_with('{') || cell.IsNull() || (keep & Keep::Elements && !is_array)) cell.Fail("is no list");
  // A number without brackets is a list of one.
  if (is_array || text.starts_with('"')) text = text.substr(1, text.size() - 2);
  // An empty array would otherwise be cut into one empty piece and not into none.
  if (keep & Keep::Elements && TrimBlanks(text).empty()) return;

  ForEachPiece(text, [&](std::string_view piece) {
    if (is_array) piece = TrimBlanks(piece);
    if (piece.empty() && keep & Keep::NoEmpties) return true;
    T value = read(piece);
    // Must come before the push, so that the zero itself stays out. "5,7,0,9" gives 5, 7 with
    // UpToZero, but 5, 7, 9 with NoZeros.
    if (IsZero(value) && keep & Keep::UpToZero) return false;
    if (!IsZero(value) || !(keep & Keep::NoZeros)) list.push_back(std::move(value));
    return true;
  });
  if (keep & Keep::ZeroIsNone && list.size() == 1 && IsZero(list[0])) list.clear();
  // Counts what the filters above have left, not what the cell holds.
  if (keep & Keep::Exactly && list.size() != count)
    cell.Fail("has " + std::to_string(list.size()) + " members, not " + std::to_string(count));
  // "3,4" with a count of 4 becomes 3, 4, 4, 4. A longer list is cut to the count, and an empty
  // one is filled with default values.
  if (keep & Keep::RepeatLast) list.resize(count, list.empty() ? T() : T(list.back()));
}

}  // namespace

std::string Cell::Text() const {
  // The parser doesn't validate values that nobody reads, so missing quotes are detected here.
  bool is_word = uint8_t(m_json[0]) >= 0x80 || std::isalpha(uint8_t(m_json[0]));
  if (is_word && m_json != "null" && m_json != "true" && m_json != "false") Fail("lacks its quotes");
  return TextForm(m_json);
}

std::string Cell::StrictText() const {
  if (!m_json.starts_with('"')) Fail("is no text");
  return TextForm(m_json);
}

float Cell::Float() const {
  float plain = 0;
  // The quick way counts only if it uses up the whole cell. A number in quotes fails here and is
  // tried again below without them.
  if (auto [end, error] = std::from_chars(m_json.begin(), m_json.end(), plain);
      end == m_json.end() && error == std::errc())
    return plain;
  if (std::optional<float> number = ReadNumber<float>(m_json.starts_with('"') ? TextForm(m_json) : m_json))
    return *number;
  Fail("is no number");
}

DateTime Cell::Date() const {
  if (std::optional<DateTime> date = DateTime::Read(Text())) return *date;
  Fail("is no date");
}

void Cell::Integers(std::vector<uint32_t>& to, Keep keep, size_t count) const {
  to.clear();
  // The quick reader knows nothing of zeros or counts. The other words don't hinder it, because a
  // list that it accepts has no empty pieces, quotes or signs.
  bool keeps_all = !(keep & (Keep::NoZeros | Keep::UpToZero | Keep::ZeroIsNone | Keep::Exactly | Keep::RepeatLast));
  if (keeps_all && ReadPlainList(m_json, to)) return;
  // Drops what the quick reader added before it gave up.
  to.clear();
  ReadList(*this, keep, count, to, [&](std::string_view piece) {
    int64_t number = 0;
    if (keep & Keep::Decimals && piece.starts_with('"')) piece = piece.substr(1, piece.size() - 2);
    if (!ReadDigits(TrimBlanks(piece), number))
      Fail(piece.empty() ? "lacks a whole number" : "holds something that is no whole number");
    if (keep & Keep::Decimals && number < 0) Fail("holds a negative number");
    if (number < INT32_MIN || number > UINT32_MAX) Fail("holds a number that is too large");
    // Negative numbers keep their bits: -1 is stored as 4294967295.
    return uint32_t(number);
  });
}

std::vector<float> Cell::Floats(Keep keep, size_t count) const {
  std::vector<float> list;
  ReadList(*this, keep, count, list, [&](std::string_view piece) {
    std::optional<float> number = ReadNumber<float>(keep & Keep::Elements ? TextForm(piece) : piece);
    if (!number) Fail(piece.empty() ? "lacks a number" : "holds something that is no number");
    return *number;
  });
  return list;
}

std::vector<std::string> Cell::Texts(Keep keep, size_t count) const {
  std::vector<std::string> list;
  ReadList(*this, keep, count, list,
           [&](std::string_view piece) { return keep & Keep::Elements ? TextForm(piece) : std::string(piece); });
  return list;
}

void Cell::Fail(std::string_view what) const {
  constexpr size_t kShown = 60;
  std::string value(m_json.substr(0, kShown));
  if (m_json.size() > kShown) value += "...";
  // The view still points into the file's text, and from that position the line number is found.
  m_row->Fail(m_json.data(), "column \"" + std::string(m_column) + "\": " + value + " " + std::string(what));
}

const Cells::Entry* Cells::Find(std::string_view column) const {
  for (const Entry& entry : m_entries)
    if (entry.Is(column)) return &entry;
  return nullptr;
}

bool Cells::Has(std::string_view column) const {
  const Entry* entry = Find(column);
  return entry && entry->json != "null";
}

Cell Cells::operator[](std::string_view column) const {
  if (const Entry* entry = Find(column)) return {*this, column, entry->json};
  Fail("column \"" + std::string(column) + "\" is missing");
}

void Cells::Fill(const std::type_info& type, void* row) const {
  // The remembered places belong to the names of one class, so another class has to start afresh.
  if (!m_info || m_info->type() != type) {
    m_info = &RowInfo::Of(type);
    m_places.assign(m_info->names().size(), 0);
  }
  m_info->Fill(*this, row);
}

std::string Cells::Place(const char* place) const {
  const char* text = m_text->data();
  // Counts the line breaks from the start of the file, a cost that is paid only when a place is
  // asked for. `place` must point into m_text.
  return *m_file + ", line " + std::to_string(1 + std::count(text, place, '\n'));
}

void Cells::Fail(const char* place, std::string_view what) const {
  throw TableError(Place(place) + ": " + std::string(what));
}

std::string NumberedName(std::string_view pattern, int number) {
  size_t first = pattern.find('#');
  if (first == std::string_view::npos) return std::string(pattern);
  // Where the pattern ends with its hashes, the search finds nothing, and the size stands in as
  // the end.
  size_t end = std::min(pattern.find_first_not_of('#', first), pattern.size());
  std::string digits = std::to_string(number);
  // The hashes set a least width: "Note##" with 123 makes "Note123".
  if (digits.size() < end - first) digits.insert(0, end - first - digits.size(), '0');
  return std::string(pattern.substr(0, first)) + digits + std::string(pattern.substr(end));
}
