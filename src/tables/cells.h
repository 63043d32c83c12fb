// One row of a table file as it is written there, cell by cell. A cell read as what it isn't throws, and the message
// names file, line, column and value.
#pragma once

#include <cstdint>
#include <cstring>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/date_time.h"
#include "engine/list.h"

struct TableError : Error {
  using Error::Error;
};

// How a list cell is cut into its members, and which of them count. The same words serve numbered columns.
enum class Keep : uint16_t {
  All = 0,          // an empty list is an error, since its one piece is no number
  NoZeros = 1,      // zeros are left out
  NoEmpties = 2,    // empty pieces are left out, so a list may be empty
  UpToZero = 4,     // the first zero ends it
  ZeroIsNone = 8,   // a lone zero stands for an empty list
  Elements = 16,    // only a JSON array will do; it may be empty, and texts in it lose their quotes
  Exactly = 32,     // as many as told, no more and no less
  RepeatLast = 64,  // as many as told, the last one repeated where there are fewer
  Decimals = 128,   // whole numbers may stand in quotes, and none is negative
};
constexpr Keep operator|(Keep a, Keep b) { return Keep(uint16_t(a) | uint16_t(b)); }
constexpr bool operator&(Keep a, Keep b) { return uint16_t(a) & uint16_t(b); }

// Reads a plain whole number of up to 18 digits.
inline bool ReadDigits(std::string_view text, int64_t& number) {
  bool negative = text.starts_with('-');
  if (negative) text.remove_prefix(1);
  if (text.empty() || text.size() > 18) return false;
  for (char digit : text) {
    if (uint8_t(digit - '0') > 9) return false;
    number = number * 10 + (digit - '0');
  }
  if (negative) number = -number;
  return true;
}

class Cells;

class Cell {
 public:
  Cell(const Cells& row, std::string_view column, std::string_view json)
      : m_row(&row), m_column(column), m_json(json) {}

  std::string_view column() const { return m_column; }
  std::string_view json() const { return m_json; }  // as it stands in the file
  bool IsNull() const { return m_json == "null"; }

  int64_t Integer() const {  // a JSON whole number
    int64_t number = 0;
    if (!ReadDigits(m_json, number)) Fail("is no whole number");
    return number;
  }
  uint32_t Unsigned() const {  // a negative one keeps its bits
    int64_t number = Integer();
    if (number < INT32_MIN || number > UINT32_MAX) Fail("is too large");
    return uint32_t(number);
  }
  int32_t Signed() const {
    int64_t number = Integer();
    if (number < INT32_MIN || number > INT32_MAX) Fail("is too large");
    return int32_t(number);
  }
  bool Flag() const { return Integer() == 1; }
  std::string Text() const;        // any cell in its text form
  std::string StrictText() const;  // a JSON text
  float Float() const;             // a number, or a text that writes one
  DateTime Date() const;

  // A list is an array, or a text of pieces parted by commas. `count` belongs to Exactly and RepeatLast.
  void Integers(std::vector<uint32_t>& to, Keep keep, size_t count) const;
  std::vector<uint32_t> Integers(Keep keep = Keep::All, size_t count = 0) const {
    std::vector<uint32_t> list;
    Integers(list, keep, count);
    return list;
  }
  std::vector<float> Floats(Keep keep = Keep::All, size_t count = 0) const;
  std::vector<std::string> Texts(Keep keep = Keep::All, size_t count = 0) const;

  [[noreturn]] void Fail(std::string_view what) const;

 private:
  const Cells* m_row;
  std::string_view m_column;
  std::string_view m_json;
};

class RowInfo;

// The name of a column that is looked for in every row: its first eight bytes, closing quote included, settle most
// comparisons at once.
struct ColumnName : std::string {
  explicit ColumnName(std::string name) : std::string(std::move(name)) {
    std::string written = *this + '"';
    size_t length = std::min<size_t>(written.size(), 8);
    std::memcpy(&start, written.data(), length);
    std::memset(&mask, 0xFF, length);
  }
  uint64_t start = 0, mask = 0;
};

class Cells {
 public:
  bool Has(std::string_view column) const;         // a null cell counts as absent
  Cell operator[](std::string_view column) const;  // throws when the row lacks it

  // Fills the row from the columns that ROW lists for its class.
  template <class Row>
  void Fill(Row& row) const {
    Fill(typeid(Row), &row);
  }

  // "StaticData/ItemInfo.json, line 12": where the row begins.
  std::string Place() const { return Place(m_start); }
  [[noreturn]] void Fail(std::string_view what) const { Fail(m_start, what); }
  // For the check of references, where no column says it: this row names one of another table.
  void Refer(const char* row, uint32_t key) const;
  void Refer(const char* row, const std::string& key) const;

 private:
  friend class Cell;
  friend class RowInfo;
  friend void ReadCellsOf(const std::string&, std::string, const std::function<bool(const Cells&)>&);
  struct Entry {
    const char* name;  // ends at its closing quote
    std::string_view json;
    bool Is(std::string_view column) const {
      return std::memcmp(name, column.data(), column.size()) == 0 && name[column.size()] == '"';
    }
    bool Is(const ColumnName& column) const {
      uint64_t start;  // the text has more than eight bytes of room behind it
      std::memcpy(&start, name, sizeof start);
      return (start & column.mask) == column.start && (column.size() < 8 || Is(std::string_view(column)));
    }
  };
  const Entry* Find(std::string_view column) const;
  // Looks first where the column stood in the row before: files hardly ever change their order.
  const Entry* Find(const ColumnName& column, uint32_t& place) const {
    if (place < m_entries.size() && m_entries[place].Is(column)) return &m_entries[place];
    const Entry* entry = Find(std::string_view(column));
    if (entry) place = uint32_t(entry - m_entries.data());
    return entry;
  }
  void Fill(const std::type_info& type, void* row) const;
  std::string Place(const char* place) const;
  [[noreturn]] void Fail(const char* place, std::string_view what) const;

  const std::string* m_file = nullptr;
  const std::string* m_text = nullptr;
  const char* m_start = nullptr;
  std::vector<Entry> m_entries;
  bool m_escapes = false;  // whether a backslash stands in the row
  // The class filled last, and where each of its names stood.
  mutable const RowInfo* m_info = nullptr;
  mutable std::vector<uint32_t> m_places;
  mutable std::vector<uint32_t> m_numbers;  // of the list cell that is being read
};

// Hands over the rows of "StaticData/<file>.json" in order, until one answers false.
void ReadCells(const std::string& file, const std::function<bool(const Cells&)>& each);
// The same for a text that is no file of its own; `name` stands in its error messages.
void ReadCellsOf(const std::string& name, std::string text, const std::function<bool(const Cells&)>& each);

// "Item#Num" and 3 make "Item3Num", "Note##" and 3 make "Note03".
std::string NumberedName(std::string_view pattern, int number);

// For `finish`: no two rows may share this key either. What the index holds for it is filled in after the load.
template <class Index, class Key>
void ClaimKey(Index& index, const Key& key, const Cells& cells) {
  if (index.try_emplace(key).second) return;
  if constexpr (requires { std::to_string(key); })
    cells.Fail("an earlier row has the key " + std::to_string(key));
  else
    cells.Fail("an earlier row has the key " + std::string(key));
}

// What ReadTable does with each row.
template <class Rows, class Finish = std::nullptr_t>
auto AddTo(Rows& rows, Finish finish = nullptr) {
  return [&rows, finish](const Cells& cells) {
    auto& row = rows.Add();
    try {
      cells.Fill(row);
      if constexpr (!std::is_null_pointer_v<Finish>) finish(row, cells);
      if constexpr (requires { rows.IndexLast(); })
        if (!rows.IndexLast()) cells.Fail("an earlier row has the key " + rows.LastKey());
    } catch (...) {
      rows.DropLast();
      throw;
    }
    return true;
  };
}

// Reads a file into the rows of a holder. `finish` sees each row with its cells before it gets its place under its key,
// and may change it.
template <class Rows, class Finish = std::nullptr_t>
void ReadTable(const std::string& file, Rows& rows, Finish finish = nullptr) {
  ReadCells(file, AddTo(rows, finish));
}
