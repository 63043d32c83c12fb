#include "tables/load_sequence.h"

#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/patch.h"
#include "table_texts.h"
#include "tables/currencies.h"
#include "tables/references.h"

namespace {

// The tables of the project itself: every file loads, and what rows refer to is there.
TEST(TablesTest, EveryTableLoadsAndEveryReferenceLeadsSomewhere) {
  ReplaceLogHandler([](LogLevel, std::string_view, Object*) {});
  ReferenceCheck check;
  for (const auto& step : TableSteps())
    for (std::string_view table : step) EXPECT_EQ(ErrorOf([&] { LoadTable(table); }), "");
  for (const std::string& missing : check.Missing()) ADD_FAILURE() << missing;
  for (std::string_view table : MissingTables()) std::cout << "not built yet: " << table << "\n";
}

TEST(TablesTest, ScriptsReadRowsAndReplaceLookUps) {
  TableTexts texts{{"CurrencyInfo.json", R"([{"ID": 2, "ItemID": 30, "Note": "", "ResIcon": ""}])"}};
  LoadTable("CurrencyStaticDataSingleton");
  Pointer table = FindTable("CurrencyStaticDataSingleton");
  const ClassInfo& holder = *FindClass(*table.type);
  const MemberInfo& look_up = *holder.Find("GetStaticData");
  Values arguments = {2};
  Value row = look_up.signature->call(look_up.operation, table.address, arguments);
  const MemberInfo& item = *FindClass(*row.Get<Pointer>()->type)->Find("m_uiItemID");
  EXPECT_EQ(item.field->read(static_cast<char*>(row.Get<Pointer>()->address) + item.offset).ToInteger(), 30);

  auto& currencies = *CurrencyStaticDataSingleton::Instance();
  ReplaceOperation(holder, "GetStaticData", [](void*, const Values&) -> Value { return {}; });
  EXPECT_FALSE(currencies.GetStaticData(2));
  RestoreAllOperations();
  EXPECT_TRUE(currencies.GetStaticData(2));
}

}  // namespace
