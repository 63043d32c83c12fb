// What a row holds, told once: which column fills which field, and how. The list loads the file, checks it, and makes
// the row's fields known to scripts. It stands in the table's .cpp:
//
//   ROW(ItemStaticData) {
//     COLUMN(m_uiID, "ID");                                  // the first column is the key that others refer to
//     COLUMN(m_strName, "Name", Strict | Lang);
//     COLUMN(m_listLevel, "LevelID", NoZeros | To("LevelStaticData"));
//     COLUMN(m_listBonus, "Bonus#", Counts("Bonus#Num") | Numbered(1, 5) | UpToZero);
//     MEMBER(GetName);                                       // an operation, or a field that no column fills
//   }
//   TABLE(ItemStaticDataSingleton, GetSortedList)            // the holder, with what it has beside GetStaticData
//
// The field's type tells the conversion: whole number, enumeration, float, flag, text, date, vector, or a list of them.
#pragma once

#include "engine/math.h"
#include "engine/members.h"
#include "tables/cells.h"
#include "tables/table.h"

template <class Holder, auto kKey>
RowRef<typename Table<Holder, kKey>::Row> Table<Holder, kKey>::GetStaticData(Key key) const {
  return m_mapStaticData.Find(key);
}

enum class FlagRule : uint8_t { IsOne, TextIsOne, IsNotZero };

// How a column is read: policies joined with |.
struct How {
  Keep keep = Keep::All;
  uint8_t count = 0;
  FlagRule flag = FlagRule::IsOne;
  bool optional = false;
  bool strict = false;
  uint8_t first = 0;
  uint8_t last = 0;
  uint8_t currencies = 0;
  const char* counts = nullptr;
  const char* refers_to = nullptr;

  constexpr How operator|(const How& other) const {
    return {keep | other.keep,
            uint8_t(count | other.count),
            std::max(flag, other.flag),
            optional || other.optional,
            strict || other.strict,
            uint8_t(first | other.first),
            uint8_t(last | other.last),
            uint8_t(currencies | other.currencies),
            counts ? counts : other.counts,
            refers_to ? refers_to : other.refers_to};
  }
};

// The words that a ROW uses.
struct ColumnWords {
  static constexpr How Optional{.optional = true};  // absent or null: the field keeps its default
  static constexpr How Strict{.strict = true};      // only a JSON text will do
  static constexpr How TextFlag{.flag = FlagRule::TextIsOne};
  static constexpr How NotZero{.flag = FlagRule::IsNotZero};

  // Lists and numbered columns, see Keep.
  static constexpr How NoZeros{.keep = Keep::NoZeros};
  static constexpr How NoEmpties{.keep = Keep::NoEmpties};
  static constexpr How UpToZero{.keep = Keep::UpToZero};
  static constexpr How ZeroIsNone{.keep = Keep::ZeroIsNone};
  static constexpr How Elements{.keep = Keep::Elements};
  static constexpr How Decimals{.keep = Keep::Elements | Keep::Decimals};
  static constexpr How Exactly(uint8_t count) { return {.keep = Keep::Exactly, .count = count}; }
  static constexpr How RepeatLast(uint8_t count) { return {.keep = Keep::RepeatLast, .count = count}; }

  // The column is a family: "Note##" stands for "Note01" and those that follow. An optional one ends where one is
  // absent.
  static constexpr How Numbered(uint8_t first, uint8_t last) { return {.first = first, .last = last}; }
  // The column with the counts that go with a list of ids; a count is read only where its id counts.
  static constexpr How Counts(const char* column) { return {.counts = column}; }
  // So many of the first numbers of the family are ids of currencies; the field gets the currency's item.
  static constexpr How Currencies(uint8_t count) { return {.currencies = count}; }

  // The column holds keys of another table's rows, or 0, or an empty cell.
  static constexpr How To(const char* row) { return {.refers_to = row}; }
  static constexpr How Lang{.refers_to = "LangStaticData"};
  static constexpr How Statistic{.refers_to = "StatisticsType"};
};

enum class CellKind : uint8_t { Unsigned, Signed, Long, Float, Flag, Text, Date, Vector, Pair };

struct Column {
  CellKind kind = CellKind::Unsigned;
  How how;
  size_t offset = 0;
  size_t size = 0;
  // For lists: appends the values read.
  void (*append)(void* list, const void* values, size_t count) = nullptr;
  const FieldType* type = nullptr;
  size_t name = 0;  // the place of its first name in the names of the row
};

// A row class with its columns.
class RowInfo {
 public:
  RowInfo(const char* name, const std::type_info& type, void (*list)(RowInfo& info));
  ~RowInfo();
  static const RowInfo& Of(const std::type_info& row);

  void Add(const char* member, const char* name, Column column);
  void Add(const MemberInfo& member);
  void Fill(const Cells& cells, void* row) const;
  const char* name() const { return m_name; }
  const std::type_info& type() const { return m_type; }
  std::span<const Column> columns() const { return m_columns; }
  std::span<const ColumnName> names() const { return m_names; }

 private:
  // The cell of the column with that index; empty when an optional column is absent or null.
  inline std::optional<Cell> Get(const Cells& cells, size_t name, bool optional) const;
  void FillColumn(const Cells& cells, const Column& column, void* field) const;
  void FillList(const Cells& cells, const Column& column, const Cell& cell, void* list) const;
  void FillFamily(const Cells& cells, const Column& column, void* list) const;

  const char* m_name;
  const std::type_info& m_type;
  std::vector<Column> m_columns;
  std::vector<ColumnName> m_names;
  std::vector<MemberInfo> m_members;
  std::unique_ptr<ClassInfo> m_class;
};

namespace columns {

template <class T>
constexpr CellKind KindOf() {
  if (std::is_same_v<T, bool>) return CellKind::Flag;
  if (std::is_same_v<T, float>) return CellKind::Float;
  if (std::is_same_v<T, std::string>) return CellKind::Text;
  if (std::is_same_v<T, DateTime>) return CellKind::Date;
  if (std::is_same_v<T, Vector2> || std::is_same_v<T, Vector3>) return CellKind::Vector;
  if (std::is_class_v<T>) return CellKind::Pair;
  if (sizeof(T) == 8) return CellKind::Long;
  static_assert(std::is_class_v<T> || std::is_same_v<T, bool> || sizeof(T) >= 4, "numbers of tables have 32 bits");
  return std::is_enum_v<T> || std::is_signed_v<T> ? CellKind::Signed : CellKind::Unsigned;
}

template <class T>
struct Field {
  static constexpr CellKind kind = KindOf<T>();
  static constexpr std::nullptr_t append = nullptr;
};
template <class T>
struct Field<List<T>> {
  static constexpr CellKind kind = KindOf<T>();
  static void append(void* field, const void* values, size_t count) {
    auto& list = *static_cast<List<T>*>(field);
    list.reserve(list.size() + count);
    for (size_t i = 0; i < count; ++i) {
      if constexpr (kind == CellKind::Pair) {
        auto* pair = static_cast<const uint32_t*>(values) + 2 * i;
        list.push_back(T{pair[0], pair[1]});
      } else if constexpr (kind == CellKind::Text || kind == CellKind::Float) {
        list.push_back(static_cast<const T*>(values)[i]);
      } else {
        list.push_back(T(static_cast<const uint32_t*>(values)[i]));
      }
    }
  }
};

struct ScopeBase : ColumnWords {
  template <class T>
  void Add(const char* member, T& field, const char* name, const How& how = {}) {
    size_t offset = size_t(reinterpret_cast<char*>(&field) - address);
    info->Add(member, name, {Field<T>::kind, how, offset, sizeof(T), Field<T>::append, members::FieldTypeOf<T>()});
  }

  RowInfo* info = nullptr;
  char* address = nullptr;
};

template <class RowType>
struct Scope : ScopeBase {
  using Row = RowType;
  explicit Scope(RowInfo& row_info) {
    info = &row_info;
    address = reinterpret_cast<char*>(&row);
  }
  Row row;
};

}  // namespace columns

#define ROW(Row)                                                                                 \
  namespace {                                                                                    \
  struct Row##_columns : columns::Scope<Row> {                                                   \
    using Scope::Scope;                                                                          \
    void List();                                                                                 \
  };                                                                                             \
  const RowInfo Row##_row(#Row, typeid(Row), [](RowInfo& info) { Row##_columns(info).List(); }); \
  }                                                                                              \
  void Row##_columns::List()
#define COLUMN(member, ...) Add(#member, row.member, __VA_ARGS__)
#define MEMBER(member) info->Add(members::Describe(#member, &Row::member))

namespace columns {

enum class TableUse : uint8_t { Get, Load, LoadAfresh };

template <class Holder>
void* Use(TableUse use) {
  if (use == TableUse::LoadAfresh) {
    auto fresh = std::make_unique<Holder>();
    fresh->Load();  // when it fails, the one before it stays
    Holder::SetInstance(std::move(fresh), true);
  } else if (use == TableUse::Load) {
    Holder::Instance()->Load();
  }
  return Holder::Instance();
}

// What most holders have; a member without a name where this one hasn't.
template <class Holder>
MemberInfo LookUp() {
  if constexpr (requires { members::Describe("", &Holder::GetStaticData); })
    return members::Describe("GetStaticData", &Holder::GetStaticData);
  return {.name = ""};
}
template <class Holder>
MemberInfo RowsOf() {
  if constexpr (requires { members::Describe("", &Holder::m_mapStaticData); })
    return members::Describe("m_mapStaticData", &Holder::m_mapStaticData);
  return {.name = ""};
}

}  // namespace columns

// A holder as the load sequence and scripts know it.
struct TableInfo {
  TableInfo(const char* name, const std::type_info& type, void* (*use)(columns::TableUse),
            std::vector<MemberInfo> members);
  void* (*use)(columns::TableUse);
  std::vector<MemberInfo> members;
  ClassInfo info;
};

#define TABLE(Holder, ...)                                                                                   \
  static const TableInfo Holder##_info(#Holder, typeid(Holder), &columns::Use<Holder>,                       \
                                       {members::Describe("Load", &Holder::Load), columns::LookUp<Holder>(), \
                                        columns::RowsOf<Holder>(), MEMBERS_EACH(Holder, __VA_ARGS__)});
