/*
 * Checks how table files become rows, using one sample row that has a column for each policy.
 * RowWith writes the plain row with one cell changed, Load reads a file of such rows into a new
 * SampleHolder and returns the error text, and Read expects no error and returns row 1. The tests
 * go through the values, the cutting of lists, the wording of mistakes, the independence of rows
 * from blanks and earlier rows, and the lookup by key. The fixture loads a currency table first,
 * because one column translates currencies.
 */
#include "tables/columns.h"

#include <gtest/gtest.h>

#include "table_texts.h"
#include "tables/currencies.h"
#include "tables/load_sequence.h"

namespace {

// A column with counts fills both members: the id from its own cell and the count from the
// matching count cell.
struct Bonus {
  uint32_t id = 0;
  uint32_t count = 0;
  bool operator==(const Bonus&) const = default;
};

enum class Colour { Red = 1, Blue = 3 };

// Every kind of column in one row; each case changes one cell.
struct SampleRow {
  uint32_t id = 0;
  int32_t number = 0;
  Colour colour{};
  float ratio = 0;
  bool flag = false, text_flag = false, not_zero = false;
  std::string text, strict;
  DateTime date;
  Vector2 place;
  // The plain row has no such cell, so the 7 that is read back proves that an optional column
  // leaves the initial value alone.
  int32_t absent = 7;
  List<uint32_t> all, no_zeros, no_empties, neither, exactly, repeated, lone, elements, decimals, up_to_zero;
  List<std::string> pieces, texts;
  List<Bonus> bonuses, family;
  List<std::string> notes;
  List<uint32_t> open_family;
  // Compares all fields, so a column added later takes part in the whole-row comparisons below by
  // itself.
  bool operator==(const SampleRow&) const = default;
};

}  // namespace

ROW(SampleRow) {
  COLUMN(id, "ID");
  COLUMN(number, "Number");
  COLUMN(colour, "Colour");
  COLUMN(ratio, "Ratio");
  COLUMN(flag, "Flag");
  COLUMN(text_flag, "TextFlag", TextFlag);
  COLUMN(not_zero, "NotZero", NotZero);
  COLUMN(text, "Text");
  COLUMN(strict, "Strict", Strict);
  COLUMN(date, "Date");
  COLUMN(place, "Place");
  COLUMN(absent, "Absent", Optional);
  COLUMN(all, "All");
  COLUMN(no_zeros, "NoZeros", NoZeros);
  COLUMN(no_empties, "NoEmpties", NoEmpties);
  COLUMN(neither, "Neither", NoZeros | NoEmpties);
  COLUMN(exactly, "Exactly", Exactly(3));
  // Brings the list to exactly three members: [7] becomes 7, 7, 7 and [1, 2, 3, 4] loses its last.
  COLUMN(repeated, "Repeated", RepeatLast(3));
  // Only a single 0 means an empty list; [0, 0] keeps both.
  COLUMN(lone, "Lone", ZeroIsNone);
  // Takes a real list only, not a quoted "1,2", and lets it be empty.
  COLUMN(elements, "Elements", Elements);
  COLUMN(decimals, "Decimals", Decimals);
  // Ends at the first 0 and drops what follows: [4, 0, 5] gives 4.
  COLUMN(up_to_zero, "UpToZero", UpToZero);
  // Without a policy the pieces keep their quotes, while Elements, used for the next column, takes
  // them off.
  COLUMN(pieces, "Pieces");
  COLUMN(texts, "Texts", Elements);
  // Ids and counts belong together by position, and a zero id goes along with its count: [8, 0, 9]
  // with [1, 2, 3] gives 8 once and 9 three times. The list of counts must not be shorter than
  // that of the ids.
  COLUMN(bonuses, "Bonuses", Counts("BonusCounts") | NoZeros);
  // The # stands for the numbers 1 to 3. The first item is a currency, so its 2 becomes item 30
  // with the count 100. Item2 is 0 and ends the family, which is why the plain row needs neither
  // Item2Num nor Item3.
  COLUMN(family, "Item#", Counts("Item#Num") | Numbered(1, 3) | Currencies(1) | UpToZero);
  // Two signs give a number of two digits, as in Note01. A text "0" is dropped as a zero, but the
  // family doesn't end there: a missing Note03 is a mistake.
  COLUMN(notes, "Note##", Numbered(1, 3) | NoZeros);
  // Being optional, the family may stop before 9: Rate3 is missing and the result is 10, 0, with
  // the zero kept.
  COLUMN(open_family, "Rate#", Numbered(1, 9) | Optional);
}

namespace {

struct SampleHolder : Table<SampleHolder, &SampleRow::id> {
  void Load() { ReadTable("Sample", m_mapStaticData); }
};

using CellTexts = std::vector<std::pair<std::string, std::string>>;

// The cell "Absent" is left out on purpose, and ID has to stay first, since one test changes the
// first 1 it finds.
const CellTexts kPlain = {{"ID", "1"},
                          {"Number", "-5"},
                          {"Colour", "3"},
                          {"Ratio", "1.5"},
                          {"Flag", "1"},
                          {"TextFlag", "\"1\""},
                          {"NotZero", "2"},
                          {"Text", "12"},
                          {"Strict", "\"a \\\"b\\\" \\u00e9\""},
                          {"Date", "\"2024/3/5 9:07:30\""},
                          {"Place", "[1.5, -2]"},
                          {"All", "[0, 4]"},
                          {"NoZeros", "[0, 4]"},
                          {"NoEmpties", "[0, 4]"},
                          {"Neither", "[0, 4]"},
                          {"Exactly", "[1, 2, 3]"},
                          {"Repeated", "[1, 2]"},
                          {"Lone", "[0, 4]"},
                          {"Elements", "[0, 4]"},
                          {"Decimals", "[0, 4]"},
                          {"UpToZero", "[4, 0, 5]"},
                          {"Pieces", "[1, \"b,c\"]"},
                          {"Texts", "[1, \"b,c\"]"},
                          {"Bonuses", "[8, 0, 9]"},
                          {"BonusCounts", "[1, 2, 3]"},
                          {"Item1", "2"},
                          {"Item1Num", "100"},
                          {"Item2", "0"},
                          {"Note01", "\"a\""},
                          {"Note02", "\"0\""},
                          {"Note03", "\"c\""},
                          {"Rate1", "10"},
                          {"Rate2", "0"}};

// The plain row with one cell changed; without one when the value is empty.
std::string RowWith(const std::string& column = {}, const std::string& value = {}) {
  std::string text;
  for (const auto& [name, cell] : kPlain) {
    // The column must be one of the plain cells or "Absent"; another name leaves the row as it
    // was.
    const std::string& written = name == column ? value : cell;
    if (!written.empty()) text += (text.empty() ? "" : ", ") + ("\"" + name + "\": " + written);
  }
  // The plain cells don't include this one, so it is added at the end and needs a value that isn't
  // empty.
  if (column == "Absent") text += ", \"Absent\": " + value;
  return "{" + text + "}";
}

struct ColumnsTest : testing::Test {
  ColumnsTest() {
    // Currency 2 stands for item 30, which the family of items relies on. The text is gone after
    // the constructor, but the loaded table remains for the tests.
    TableTexts texts{{"CurrencyInfo.json", R"([{"ID": 2, "ItemID": 30, "Note": "", "ResIcon": ""}])"}};
    LoadTable("CurrencyStaticDataSingleton");
  }
  // Returns the text of the error, or an empty one if the file was read. Each call makes a new
  // holder, so rows of an earlier load can't mix with the new ones.
  static std::string Load(const std::string& file) {
    TableTexts texts{{"Sample.json", file}};
    return ErrorOf([] { SampleHolder::CreateInstance()->Load(); });
  }
  static SampleRow Read(const std::string& column = {}, const std::string& value = {}) {
    EXPECT_EQ(Load("[" + RowWith(column, value) + "]"), "") << column << " " << value;
    RowRef<SampleRow> row = SampleHolder::Instance()->GetStaticData(1);
    // A missing row gives a default one, so the caller's comparison fails visibly instead of the
    // read throwing. The changed row must keep the ID 1 to be found.
    return row ? *row : SampleRow();
  }
};

TEST_F(ColumnsTest, ReadsEveryKindOfColumn) {
  SampleRow row = Read();
  EXPECT_EQ(row.number, -5);
  EXPECT_EQ(row.colour, Colour::Blue);
  EXPECT_EQ(row.ratio, 1.5f);
  EXPECT_TRUE(row.flag && row.text_flag && row.not_zero);
  EXPECT_EQ(row.text, "12");
  EXPECT_EQ(row.strict, "a \"b\" é");
  EXPECT_EQ(row.date, DateTime(2024, 3, 5, 9, 7, 30));
  EXPECT_EQ(row.place.x, 1.5f);
  EXPECT_EQ(row.place.y, -2);
  EXPECT_EQ(row.absent, 7);
  EXPECT_EQ(row.family, (List<Bonus>{{30, 100}}));
  EXPECT_EQ(row.notes, (List<std::string>{"a", "c"}));
  EXPECT_EQ(row.open_family, (List<uint32_t>{10, 0}));
  EXPECT_EQ(row.bonuses, (List<Bonus>{{8, 1}, {9, 3}}));
  EXPECT_EQ(row.pieces, (List<std::string>{"1", "\"b,c\""}));
  EXPECT_EQ(row.texts, (List<std::string>{"1", "b,c"}));
}

TEST_F(ColumnsTest, CutsListsByTheirPolicy) {
  using Numbers = List<uint32_t>;
  struct Case {
    const char* column;
    // A pointer to the member lets one loop compare a different field for each case.
    Numbers SampleRow::*field;
    const char* cell;
    Numbers expected;
  };
  // Text in quotes is cut at its commas: "1,,0," has the pieces 1, nothing, 0 and nothing.
  // NoEmpties leaves 1 and 0, and together with NoZeros only 1 remains. In Elements a -1 wraps
  // round to 4294967295.
  const Case cases[] = {
      {"All", &SampleRow::all, "[0, 4]", {0, 4}},
      {"All", &SampleRow::all, "\"3,4\"", {3, 4}},
      {"All", &SampleRow::all, "5", {5}},
      {"NoZeros", &SampleRow::no_zeros, "[0, 4, 0]", {4}},
      {"NoZeros", &SampleRow::no_zeros, "[0]", {}},
      {"NoEmpties", &SampleRow::no_empties, "[]", {}},
      {"NoEmpties", &SampleRow::no_empties, "\"1,,0,\"", {1, 0}},
      {"Neither", &SampleRow::neither, "\"1,,0,\"", {1}},
      {"Exactly", &SampleRow::exactly, "[1, 0, 3]", {1, 0, 3}},
      {"Repeated", &SampleRow::repeated, "[7]", {7, 7, 7}},
      {"Repeated", &SampleRow::repeated, "[1, 2, 3, 4]", {1, 2, 3}},
      {"Lone", &SampleRow::lone, "[0]", {}},
      {"Lone", &SampleRow::lone, "[0, 0]", {0, 0}},
      {"Elements", &SampleRow::elements, "[]", {}},
      {"Elements", &SampleRow::elements, "[0]", {0}},
      {"Elements", &SampleRow::elements, "[ 1,\n  4000000000 , -1]", {1, 4000000000, 4294967295}},
      {"Decimals", &SampleRow::decimals, "[1, \"23\"]", {1, 23}},
      {"UpToZero", &SampleRow::up_to_zero, "[4, 0, 5]", {4}},
  };
  for (const Case& c : cases) EXPECT_EQ(Read(c.column, c.cell).*c.field, c.expected) << c.column << " " << c.cell;
}

TEST_F(ColumnsTest, NamesFileLineColumnAndValueOfAMistake) {
  // Each case holds the changed cell and the message it must bring. The limits depend on the
  // field: 4294967295 is too large for the signed number, 4294967296 for the unsigned elements.
  const std::pair<std::pair<const char*, const char*>, const char*> cases[] = {
      {{"Number", "\"5\""}, "column \"Number\": \"5\" is no whole number"},
      {{"Number", "1.5"}, "column \"Number\": 1.5 is no whole number"},
      {{"Number", "4294967295"}, "column \"Number\": 4294967295 is too large"},
      {{"Number", "null"}, "column \"Number\": null is no whole number"},
      {{"Number", ""}, "column \"Number\" is missing"},
      {{"Ratio", "\"x\""}, "column \"Ratio\": \"x\" is no number"},
      {{"Strict", "5"}, "column \"Strict\": 5 is no text"},
      {{"Date", "\"soon\""}, "column \"Date\": \"soon\" is no date"},
      {{"All", "[]"}, "column \"All\": [] lacks a whole number"},
      {{"All", "[1, \"2\"]"}, "column \"All\": [1, \"2\"] holds something that is no whole number"},
      {{"Exactly", "[1, 2]"}, "column \"Exactly\": [1, 2] has 2 members, not 3"},
      {{"Exactly", "[1, 2, 3, 4]"}, "column \"Exactly\": [1, 2, 3, 4] has 4 members, not 3"},
      {{"Elements", "\"1,2\""}, "column \"Elements\": \"1,2\" is no list"},
      {{"Elements", "[1, 4294967296]"}, "column \"Elements\": [1, 4294967296] holds a number that is too large"},
      {{"Decimals", "[-1]"}, "column \"Decimals\": [-1] holds a negative number"},
      {{"Text", "Gold"}, "column \"Text\": Gold lacks its quotes"},
      {{"BonusCounts", "[1]"}, "column \"BonusCounts\": [1] has fewer members than \"Bonuses\""},
      {{"Item1", "3"}, "column \"Item1\": 3 is no currency"},
      {{"Note03", ""}, "column \"Note03\" is missing"},
  };
  for (const auto& [change, message] : cases)
    EXPECT_EQ(Load("[\n" + RowWith("ID", "5") + ",\n" + RowWith(change.first, change.second) + "]"),
              std::string("StaticData/Sample.json, line 3: ") + message);
  EXPECT_EQ(Load("[" + RowWith() + ",\n" + RowWith() + "]"),
            "StaticData/Sample.json, line 2: an earlier row has the key 1");
  // A null in an optional column is as good as a missing cell.
  EXPECT_EQ(Load("[" + RowWith("Absent", "null") + "]"), "");
  // For files whose outline is broken only the failure counts, not its wording.
  for (const char* broken : {"", "{}", "[{\"ID\": 1]", "[{}", "[] []", "[5]"}) EXPECT_NE(Load(broken), "") << broken;
}

// As an editor lays a file out: the last cell of a row is followed by a line break.
TEST_F(ColumnsTest, BlanksBehindACellAreNoPartOfIt) {
  const SampleRow plain = Read();
  // The blanks go behind one cell at a time, and the whole row must come out as before.
  for (const auto& [column, value] : kPlain) EXPECT_EQ(Read(column, value + " \r\n\t"), plain) << column;
}

// Later rows are read by where their columns stood before.
TEST_F(ColumnsTest, ARowIsReadAlikeWhateverStoodBeforeIt) {
  ManyTablesLoad load;
  const CellTexts changes = {{"Strict", "\"plain\""}, {"Strict", "\"a\\nb\""}, {"Number", "-2147483648"},
                             {"Flag", "2"},           {"Flag", "0"},           {"TextFlag", "1"},
                             {"Text", "\"\""},        {"Absent", "3"}};
  std::string before = RowWith("Strict", "\"\"");
  // The first 1 in the text is the ID, so this row gets the key 2 and doesn't collide with the row
  // under test.
  before.replace(before.find('1'), 1, "2");
  for (const auto& [column, value] : changes) {
    const SampleRow alone = Read(column, value);
    // The three rows put in front shift the cells in different ways: by a shorter text, not at
    // all, and by an additional cell at the start. substr(1) drops the brace that the new
    // beginning already has.
    for (const std::string& first : {before, RowWith("ID", "2"), "{\"Note\": 0, " + before.substr(1)}) {
      ASSERT_EQ(Load("[" + first + ",\n" + RowWith(column, value) + "]"), "");
      EXPECT_EQ(*SampleHolder::Instance()->GetStaticData(1), alone) << column << " " << value;
    }
  }
}

TEST_F(ColumnsTest, AFailedLoadIsFollowedByAGoodOneWithoutDoubledRows) {
  // The quoted ID of the second row is the mistake. The first row has been read by then and stays
  // in the holder.
  EXPECT_NE(Load("[" + RowWith() + ",\n" + RowWith("ID", "\"2\"") + "]"), "");
  const SampleHolder* failed = SampleHolder::Instance();
  EXPECT_EQ(failed->m_mapStaticData.size(), 1);
  // This reference is held across the next load, which makes a new holder; the plain pointer above
  // isn't used after it.
  RowRef<SampleRow> kept = failed->GetStaticData(1);

  EXPECT_EQ(Load("[" + RowWith() + ",\n" + RowWith("ID", "2") + "]"), "");
  EXPECT_EQ(SampleHolder::Instance()->m_mapStaticData.size(), 2);
  EXPECT_EQ(kept->text, "12");  // what others still hold stays readable
}

TEST_F(ColumnsTest, RowsStandInFileOrderAndAreFoundByKey) {
  std::string file;
  // Keys run from 3000 down to 3 in steps of 3, so file order is the reverse of key order, and
  // there are gaps such as 4 to look for.
  for (int id = 1000; id > 0; --id) file += (file.empty() ? "[" : ",\n") + RowWith("ID", std::to_string(id * 3));
  ASSERT_EQ(Load(file + "]"), "");
  const SampleHolder& holder = *SampleHolder::Instance();
  uint32_t expected = 3000;
  for (const SampleRow& row : holder.m_mapStaticData) {
    EXPECT_EQ(row.id, expected);
    // Looking up a key must give the very row that the walk meets, not an equal copy.
    EXPECT_EQ(holder.GetStaticData(expected).get(), &row);
    expected -= 3;
  }
  // Only after all 1000 rows has the expected key come down to 0.
  EXPECT_EQ(expected, 0);
  EXPECT_EQ(SortedBy(holder.m_mapStaticData, &SampleRow::id)[0]->id, 3);

  // Asking for an unknown key gives an empty reference that may be tested; using it throws, and At
  // throws at once with a message that names key and type.
  EXPECT_FALSE(holder.GetStaticData(4));
  EXPECT_THROW(holder.GetStaticData(4)->text.size(), RowMissing);
  EXPECT_EQ(ErrorOf([&] { holder.m_mapStaticData.At(4); }), "there is no row 4 of (anonymous namespace)::SampleRow");
  // An empty list is a valid file and gives a table without rows, not one that still has the
  // earlier ones.
  EXPECT_EQ(Load("[]"), "");
  EXPECT_FALSE(SampleHolder::Instance()->GetStaticData(3));
}

}  // namespace
