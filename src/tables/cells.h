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
};
constexpr Keep operator|(Keep a, Keep b) { return Keep(uint16_t(a) | uint16_t(b)); }
constexpr bool operator&(Keep a, Keep b) { return uint16_t(a) & uint16_t(b); }

class Cells;

class Cell {
 public:
  Cell(const Cells& row, std::string_view column, std::string_view json)
      : m_row(&row), m_column(column), m_json(json) {}

  std::string_view column() const { return m_column; }
  std::string_view json() const { return m_json; }  // as it stands in the file
  bool IsNull() const { return m_json == "null"; }

  int64_t Integer() const;    // a JSON whole number
  uint32_t Unsigned() const;  // a negative one keeps its bits
  int32_t Signed() const;
  bool Flag() const { return Integer() == 1; }
  std::string Text() const;        // any cell in its text form
  std::string StrictText() const;  // a JSON text
  float Float() const;             // a number, or a text that writes one
  DateTime Date() const;

  // A list is an array, or a text of pieces parted by commas. `count` belongs to Exactly and RepeatLast.
  std::vector<uint32_t> Integers(Keep keep = Keep::All, size_t count = 0) const;
  std::vector<float> Floats(Keep keep = Keep::All, size_t count = 0) const;
  std::vector<std::string> Texts(Keep keep = Keep::All, size_t count = 0) const;

  [[noreturn]] void Fail(std::string_view what) const;

 private:
  const Cells* m_row;
  std::string_view m_column;
  std::string_view m_json;
};

class Cells {
 public:
  bool Has(std::string_view column) const { return Find(column); }
  Cell operator[](std::string_view column) const;  // throws when the row lacks it

  // Reads the columns that ROW lists for the class.
  template <class Row>
  void Fill(Row& row) const {
    Fill(typeid(Row), &row);
  }

  // "StaticData/ItemInfo.json, line 12": where the row begins.
  std::string Place() const { return Place(m_start); }
  [[noreturn]] void Fail(std::string_view what) const { Fail(m_start, what); }

 private:
  friend class Cell;
  friend class RowInfo;
  friend void ReadCells(const std::string&, const std::function<bool(const Cells&)>&);
  struct Entry {
    const char* name;  // ends at its closing quote
    std::string_view json;
    bool Is(std::string_view column) const {
      return std::memcmp(name, column.data(), column.size()) == 0 && name[column.size()] == '"';
    }
  };
  const Entry* Find(std::string_view column) const;
  void Fill(const std::type_info& type, void* row) const;
  std::string Place(const char* place) const;
  [[noreturn]] void Fail(const char* place, std::string_view what) const;

  const std::string* m_file = nullptr;
  const std::string* m_text = nullptr;
  const char* m_start = nullptr;
  std::vector<Entry> m_entries;
  // Where each name of the row's class stood last time: files hardly ever change the order from row to row.
  mutable std::vector<uint32_t> m_places;
};

// Hands over the rows of "StaticData/<file>.json" in order, until one answers false.
void ReadCells(const std::string& file, const std::function<bool(const Cells&)>& each);

// "Item#Num" and 3 make "Item3Num", "Note##" and 3 make "Note03".
std::string NumberedName(std::string_view pattern, int number);

// Reads a file into the rows of a holder. `finish` sees each row with its cells before it gets its place under its key,
// and may change it.
template <class Rows, class Finish = std::nullptr_t>
void ReadTable(const std::string& file, Rows& rows, Finish finish = nullptr) {
  ReadCells(file, [&](const Cells& cells) {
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
  });
}
