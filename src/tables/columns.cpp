/*
 * Turns the cells of a table row into the fields of a row object, guided by the columns that its
 * ROW lists. Each RowInfo registers itself under its type when constructed, and Of finds it again.
 * Fill then goes through the columns: plain values are written directly by FillPlain, and whatever
 * it refuses goes to FillColumn, which chooses between a numbered family, a list in one cell and a
 * single field. Fields are known only by offset and kind, so both must agree with the real member.
 */
#include "tables/columns.h"

#include <typeindex>

#include "engine/text.h"
#include "tables/currencies.h"
#include "tables/references.h"

namespace {

// The map is a local static, built on first use, because RowInfo objects of several .cpp files
// register during static initialization, whose order between files is not fixed.
std::unordered_map<std::type_index, const RowInfo*>& AllRows() {
  static std::unordered_map<std::type_index, const RowInfo*> rows;
  return rows;
}

// The currency table must be loaded before rows that use Currencies. 0 means no currency and
// passes through as 0.
uint32_t ItemOfCurrency(const Cell& cell) {
  if (cell.Unsigned() == 0) return 0;
  if (RowRef<CurrencyStaticData> currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(cell.Unsigned()))
    return currency->m_uiItemID;
  cell.Fail("is no currency");
}

template <class T>
void Put(void* field, T value) {
  // Copies bytes without knowing the field's type, so T must be as wide as the field. Signed
  // numbers and enumerations may go through uint32_t, as they have 32 bits too.
  std::memcpy(field, &value, sizeof value);
}

// A small whole number, a flag or a text without escapes. False for all else, mistakes included.
bool FillPlain(const Column& column, std::string_view json, bool escapes, void* field) {
  if (column.append) return false;
  if (column.kind == CellKind::Unsigned || column.kind == CellKind::Signed) {
    int64_t number = 0;
    // Nine digits reach at most 999999999, which fits both signed and unsigned 32 bits, so no
    // overflow check is needed. Longer numbers go the long way.
    if (json.size() > 9 || !ReadDigits(json, number)) return false;
    Put(field, uint32_t(number));
    return true;
  }
  if (column.kind == CellKind::Flag && (json == "0" || json == "1")) {
    Put(field, json == "1");
    return true;
  }
  if (column.kind != CellKind::Text || json[0] != '"' || escapes) return false;
  auto* text = static_cast<std::string*>(field);
  // Cuts off the quotes: a cell of five characters, "Red" with its quotes, gives three. The copy
  // is made before the old text is destroyed, so a failing allocation leaves the field intact.
  std::string read(json.data() + 1, json.size() - 2);
  std::destroy_at(text);  // then constructed in place, which is cheaper than an assignment
  std::construct_at(text, std::move(read));
  return true;
}

void FillField(const Column& column, const Cell& cell, void* field) {
  switch (column.kind) {
    case CellKind::Unsigned:
      return Put(field, cell.Unsigned());
    case CellKind::Signed:
      return Put(field, cell.Signed());
    case CellKind::Float:
      return Put(field, cell.Float());
    case CellKind::Text:
      *static_cast<std::string*>(field) = column.how.strict ? cell.StrictText() : cell.Text();
      return;
    case CellKind::Date:
      return Put(field, cell.Date());
    case CellKind::Flag:
      return Put(field, column.how.flag == FlagRule::TextIsOne   ? cell.Text() == "1"
                        : column.how.flag == FlagRule::IsNotZero ? cell.Integer() != 0
                                                                 : cell.Flag());
    case CellKind::Vector: {
      std::vector<float> parts = cell.Floats();
      // A Vector2 takes exactly two numbers. A Vector3 takes two or three, and with two its last
      // part keeps the value it had.
      if (parts.size() < 2 || parts.size() * sizeof(float) > column.size) cell.Fail("is no place");
      std::memcpy(field, parts.data(), parts.size() * sizeof(float));
      return;
    }
    case CellKind::Long:
      if (std::optional<int64_t> number = ReadNumber<int64_t>(cell.Text())) return Put(field, *number);
      cell.Fail("is no whole number");
    case CellKind::Pair:
      break;  // occurs only as the element of a list
  }
}

}  // namespace

RowInfo::RowInfo(const char* name, const std::type_info& type, void (*list)(RowInfo& info))
    : m_name(name), m_type(type) {
  // The list must run first, since it fills m_members, from which the ClassInfo is then made.
  list(*this);
  m_class = std::make_unique<ClassInfo>(name, type, nullptr, nullptr, m_members);
  AllRows()[type] = this;
}

const RowInfo& RowInfo::Of(const std::type_info& row) {
  const RowInfo* const* info = ::Find(AllRows(), std::type_index(row));
  if (!info) throw Error("no ROW lists the columns of " + TypeName(row));
  return **info;
}

RowInfo::~RowInfo() = default;

void RowInfo::Add(const MemberInfo& member) { m_members.push_back(member); }

void RowInfo::Add(const char* member, const char* name, Column column) {
  Add({.name = member, .field = column.type, .offset = column.offset});
  // Remembers where the column's names begin. Ids and counts alternate from there: "Bonus#" with
  // "Bonus#Num" and Numbered(1, 2) gives Bonus1, Bonus1Num, Bonus2, Bonus2Num. Without Numbered,
  // first and last are both 0 and the loop runs once.
  column.name = m_names.size();
  for (int number = column.how.first; number <= column.how.last; ++number) {
    m_names.emplace_back(NumberedName(name, number));
    if (column.how.counts) m_names.emplace_back(NumberedName(column.how.counts, number));
  }
  m_columns.push_back(column);
}

inline std::optional<Cell> RowInfo::Get(const Cells& cells, size_t name, bool optional) const {
  const ColumnName& column = m_names[name];
  const Cells::Entry* entry = cells.Find(column, cells.m_places[name]);
  if (!entry && !optional) cells.Fail("column \"" + column + "\" is missing");
  // Null counts as absent only in an optional column. Elsewhere it is passed on as a cell, and the
  // conversion has to judge it.
  if (!entry || (optional && entry->json == "null")) return {};
  return Cell(cells, column, entry->json);
}

// Nearly every cell stands where it stood in the row before and is plain. Those take this short way.
void RowInfo::Fill(const Cells& cells, void* row) const {
  const std::span<const Cells::Entry> entries = cells.m_entries;
  const ColumnName* names = m_names.data();
  const uint32_t* places = cells.m_places.data();
  for (const Column& column : m_columns) {
    void* field = static_cast<char*>(row) + column.offset;
    // The remembered place is only a hint, as a row may leave out or reorder cells. It is used
    // only if it lies within this row and the entry there bears the column's name.
    size_t place = places[column.name];
    bool is_there = place < entries.size() && entries[place].Is(names[column.name]);
    if (!is_there || !FillPlain(column, entries[place].json, cells.m_escapes, field)) FillColumn(cells, column, field);
  }
  // Runs after the loop, so that the check sees the row with all its columns filled.
  if (ReferenceCheck* check = ReferenceCheck::Current()) check->See(*this, cells, row);
}

void RowInfo::FillColumn(const Cells& cells, const Column& column, void* field) const {
  // A last number of 0 means that the column is no family.
  if (column.how.last) return FillFamily(cells, column, field);
  std::optional<Cell> cell = Get(cells, column.name, column.how.optional);
  if (!cell) return;
  if (column.append)
    FillList(cells, column, *cell, field);
  else
    FillField(column, *cell, field);
}

void RowInfo::FillList(const Cells& cells, const Column& column, const Cell& cell, void* list) const {
  const How& how = column.how;
  auto append = [&](const auto& values) { column.append(list, values.data(), values.size()); };
  switch (column.kind) {
    case CellKind::Text:
      return append(cell.Texts(how.keep, how.count));
    case CellKind::Float:
      return append(cell.Floats(how.keep, how.count));
    case CellKind::Pair: {
      // Zeros are not dropped while reading, because ids and counts belong together by index. The
      // loop drops them in pairs: ids 5,0,7 with counts 1,9,3 give 5 with 1 and 7 with 3 under
      // NoZeros, and only 5 with 1 under UpToZero. Surplus counts are ignored, but a missing one
      // is an error.
      std::vector<uint32_t> ids = cell.Integers(how.keep & Keep::Elements ? Keep::Elements : Keep::All);
      Cell count_cell = *Get(cells, column.name + 1, false);
      std::vector<uint32_t> counts = count_cell.Integers(how.keep & Keep::Elements ? Keep::Elements : Keep::All);
      for (size_t i = 0; i < ids.size(); ++i) {
        if (ids[i] == 0 && how.keep & Keep::UpToZero) break;
        if (ids[i] == 0 && how.keep & Keep::NoZeros) continue;
        if (i >= counts.size()) count_cell.Fail("has fewer members than \"" + m_names[column.name] + "\"");
        uint32_t pair[] = {ids[i], counts[i]};
        column.append(list, pair, 1);
      }
      return;
    }
    default:
      // The buffer belongs to the cells and serves list after list, so its numbers are copied into
      // the field straight away.
      cell.Integers(cells.m_numbers, how.keep, how.count);
      return append(cells.m_numbers);
  }
}

void RowInfo::FillFamily(const Cells& cells, const Column& column, void* list) const {
  const How& how = column.how;
  size_t step = how.counts ? 2 : 1;
  for (int i = 0; i <= how.last - how.first; ++i) {
    size_t name = column.name + i * step;
    std::optional<Cell> cell = Get(cells, name, how.optional);
    // Only an optional family gets here without a cell, since Get fails for a required one.
    // Members after the gap are not read.
    if (!cell) break;
    bool zero = cell->Text() == "0";
    if (zero && how.keep & Keep::UpToZero) break;
    if (zero && how.keep & Keep::NoZeros) continue;
    if (column.kind == CellKind::Text) {
      std::string text = how.strict ? cell->StrictText() : cell->Text();
      if (!text.empty() || !(how.keep & Keep::NoEmpties)) column.append(list, &text, 1);
    } else if (column.kind == CellKind::Float) {
      float number = cell->Float();
      column.append(list, &number, 1);
    } else {
      // One buffer serves both kinds of list: a list of pairs takes both numbers, a list of plain
      // numbers only the first.
      uint32_t pair[] = {cell->Unsigned(), 0};
      // The place in the family decides, not the number of values kept: with Currencies(2), a zero
      // skipped at the first place still uses up one of the two.
      if (i < how.currencies) pair[0] = ItemOfCurrency(*cell);
      if (how.counts) pair[1] = Get(cells, name + 1, false)->Unsigned();
      column.append(list, pair, 1);
    }
  }
}
