/*
 * Checks the project's own tables as a whole: that they load in the order of TableSteps, that
 * references, prices, sources and chapters fit together, and that the texts the code asks for
 * exist. Tables are loaded by name with LoadTable and then read through their Instance. Tests that
 * compare tables load all of them first. The last three tests cover the class descriptions through
 * which scripts read rows and replace look-ups.
 */
#include "tables/load_sequence.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

#include "engine/log.h"
#include "engine/object.h"
#include "engine/patch.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "net/protocol/schema.h"
#include "table_texts.h"
#include "tables/chapters.h"
#include "tables/currencies.h"
#include "tables/item_data.h"
#include "tables/items.h"
#include "tables/language.h"
#include "tables/levels.h"
#include "tables/player_levels.h"
#include "tables/references.h"
#include "tables/shop.h"
#include "tables/sign_ins.h"
#include "tables/skills.h"
#include "tables/summons.h"

namespace {

// The tables of the project itself: every file loads, and what rows refer to is there.
TEST(TablesTest, EveryTableLoadsAndEveryReferenceLeadsSomewhere) {
  // Drops everything that is logged, so loading the whole set doesn't bury the failures.
  ReplaceLogHandler([](LogLevel, std::string_view, Object*) {});
  // This must exist before the first table loads, since it gathers the references met on the way.
  ReferenceCheck check;
  for (const auto& step : TableSteps())
    for (std::string_view table : step) EXPECT_EQ(ErrorOf([&] { LoadTable(table); }), "");
  // The login answer loads these.
  World world;
  // The tables below are loaded after the login has set the clock, so the test sets one first,
  // given as the time since 1970. The world has to stand before an object can be made in it.
  Object::Make("time")->Add<TimeMgr>()->SyncTimeRes(uint64_t(DateTime(2031, 1, 1) - DateTime(1970, 1, 1)), 0);
  for (std::string_view table : {"SevenDayTaskStaticDataSingleton", "MidAutumnActivityStaticDataSingleton"})
    EXPECT_EQ(ErrorOf([&] { LoadTable(table); }), "");
  // Asked after the last load, because a row may refer to a table that loads later. Each missing
  // reference is reported by itself, so one run shows them all.
  for (const std::string& missing : check.Missing()) ADD_FAILURE() << missing;
}

TEST(TablesTest, EveryTableIsLoadedByAStep) {
  const auto tables = AllTables();
  std::set<std::string_view> unloaded(tables.begin(), tables.end());
  for (const auto& step : TableSteps())
    for (std::string_view table : step) unloaded.erase(table);
  // Erasing must succeed, so this list can't go stale: a name that has entered a step or no longer
  // exists fails here.
  for (const char* table : {"SevenDayTaskStaticDataSingleton", "MidAutumnActivityStaticDataSingleton",  // by the login
                            "HeroModelStaticDataSingleton", "ExploreStaticDataSingleton"})  // unused, kept for scripts
    EXPECT_TRUE(unloaded.erase(table)) << table;
  for (std::string_view table : unloaded) ADD_FAILURE() << table << " is missing in kSteps (load_sequence.cpp)";
}

// Without one, players read the language id.
TEST(TablesTest, EveryRefusalHasItsText) {
  LangStaticDataSingleton texts;
  texts.LoadLangInfoProtocolError();
  for (const Protocol::EnumerationInfo* errors : Protocol::AllEnumerations()) {
    // Just the enumerations whose names end in "Error" need texts.
    if (!std::string_view(errors->name).ends_with("Error")) continue;
    for (const auto& [number, name] : std::span(errors->values, errors->count)) {
      // A text's id joins the names of the enumeration and its value with a dot.
      const std::string id = std::string(errors->name) + "." + name;
      // The value 0 needs no text.
      EXPECT_TRUE(number == 0 || texts.GetStaticData(id)) << id << " is missing in LangInfoProtocolError.json";
    }
  }
}

// An item has its limit, and stamina fills up by itself only to what the player's level allows.
TEST(TablesTest, NoPriceExceedsWhatCanBeHeld) {
  for (auto table : {"ItemStaticDataSingleton", "ItemSetStaticDataSingleton", "ShopStaticDataSingleton",
                     "PlayerExpStaticDataSingleton", "LevelStaticDataSingleton"})
    LoadTable(table);
  const auto check = [](const std::string& what, uint32_t id, uint32_t count) {
    const uint32_t limit = ItemRow(id)->m_MaxItemNum;
    // A limit of 0 means that there is none.
    EXPECT_TRUE(limit == 0 || count <= limit) << what << " asks for " << count << " of item " << id;
  };
  for (const ItemSetStaticData& set : ItemSetStaticDataSingleton::Instance()->m_mapStaticData)
    for (const ItemData& item : set.m_lItemDataList) check(set.m_strName, item.item_id, item.item_count);
  for (const ShopStaticData& good : ShopStaticDataSingleton::Instance()->m_mapStaticData)
    if (good.m_uiCurrencyItem != 0) check(good.m_strNote, good.m_uiCurrencyItem, good.m_uiPrice2);
  for (const LevelStaticData& level : LevelStaticDataSingleton::Instance()->m_mapStaticData) {
    // The lowest player level that may enter decides, since it has the least stamina to spend. An
    // opening level of 0 is looked up as 1.
    const uint32_t opens_at = std::max(level.m_uiOpenLv, 1u);
    EXPECT_LE(level.m_uiStamina, PlayerExpStaticDataSingleton::Instance()->GetStaticData(opens_at)->m_uiStamina)
        << "level " << level.m_uiID;
  }
}

TEST(TablesTest, ASkillThatCanBeRaisedForMoneyGrows) {
  LoadTable("SkillStaticDataSingleton");
  for (const SkillStaticData& skill : SkillStaticDataSingleton::Instance()->m_mapStaticData)
    if (std::ranges::any_of(skill.m_LevelupCostList, [](uint32_t cost) { return cost != 0; })) {
      EXPECT_NE(skill.m_eSpecialType, SkillStaticData::eSpecialType::None) << skill.m_strName;
    }
}

TEST(TablesTest, WhatAnExchangeShopSellsNamesItAsASource) {
  for (auto table : {"ItemStaticDataSingleton", "ShopStaticDataSingleton"}) LoadTable(table);
  constexpr uint32_t kProfileIcon = 13;  // whose number is none of an item
  // Pairs a shop with the source its goods must name. Shops that aren't listed here are not
  // checked.
  const std::map<eShopType, ComeOrigin> sources = {
      {eShopType::Material, ComeOrigin::ItemShop}, {eShopType::Honour, ComeOrigin::HonorStore},
      {eShopType::Fetter, ComeOrigin::CoupleShop}, {eShopType::Spark, ComeOrigin::SparkShop},
      {eShopType::Awaken, ComeOrigin::AwakenShop}, {eShopType::Market, ComeOrigin::MarketShop}};
  for (const ShopStaticData& good : ShopStaticDataSingleton::Instance()->m_mapStaticData)
    if (const ComeOrigin* source = Find(sources, good.m_eShopType); source && good.m_uiPurchaseType != kProfileIcon) {
      EXPECT_TRUE(std::ranges::count(ItemRow(good.m_uResultId)->m_ComeFrom, int32_t(*source))) << good.m_strNote;
    }
}

// The map of a chapter takes the ids from its first level to its last as its levels, and hides any above them.
TEST(TablesTest, TheLevelsOfAChapterFollowOneAnother) {
  LoadTable("BookStaticDataSingleton");
  for (const BookStaticData& chapter : BookStaticDataSingleton::Instance()->m_mapStaticData) {
    List<uint32_t> levels;
    // Both ends belong to the chapter: a start of 5 and a finish of 7 give 5, 6 and 7. The stored
    // list must hold the same ids in the same order.
    for (uint32_t id = chapter.m_uiStartLevel; id <= chapter.m_uiFinishLevel; ++id) levels.push_back(id);
    EXPECT_EQ(chapter.m_uiLevelIDSet, levels) << chapter.m_strName;
    EXPECT_EQ(chapter.m_uiLevelNum, levels.size()) << chapter.m_strName;
  }
}

TEST(TablesTest, EveryDayOfEveryMonthHasAReward) {
  LoadTable("SignMonthStaticDataSingleton");
  LoadTable("SignRegularStaticDataSingleton");
  // Rewards are read by position, so day 1 is element 0. Groups count from one as well, hence the
  // two subtractions below.
  const auto days = ListOf(SignRegularStaticDataSingleton::Instance()->m_mapStaticData);
  for (int month = 1; month <= 12; ++month) {
    const int32_t group = SignMonthStaticDataSingleton::Instance()->GetStaticData(month)->m_iGroup;
    // The day before the first of the next month gives the length. 2028 is a leap year, so 29
    // February is checked too. December asks for month 13, which DateTime has to carry into
    // January.
    const int length = DateTime(2028, month + 1, 1).AddDays(-1).day();
    for (int day = 1; day <= length; ++day)
      EXPECT_NE(days[size_t(day - 1)]->m_ListSignGroup[size_t(group - 1)].m_eBonusType, eSignBonusType::None)
          << month << "/" << day;
  }
}

// Language ids stand in the code as plain texts, so a search finds them: those of the numbered families anywhere,
// others where they are handed to a look-up.
TEST(TablesTest, EveryTextThatTheCodeAsksForIsThere) {
  LoadTable("LangStaticDataSingleton");
  // The first group catches an id handed to a look-up as a whole literal: a comma or bracket must
  // follow, so one that is joined with more text doesn't match. The second catches the numbered
  // families in any quoted place, and the third a bare number.
  const std::regex asked(R"re((?:GetContent|LanguageText|LanguageOf|ShowHint)\("(\w+)"[,)])re"
                         R"re(|"((?:ClientLang_|(?:Static)?ScriptText)\d+[a-g]?)")re"
                         R"re(|ShowClientLangDebug\((\d+)\))re");
  // The path is relative, so the test has to run in the directory that holds src. Headers are not
  // searched.
  for (const auto& file : std::filesystem::recursive_directory_iterator("src")) {
    if (file.path().extension() != ".cpp") continue;
    std::ifstream stream(file.path());
    std::string text(std::istreambuf_iterator<char>(stream), {});
    for (std::sregex_iterator match(text.begin(), text.end(), asked), end; match != end; ++match) {
      // One of the three groups has matched. The third holds just digits, so
      // ShowClientLangDebug(12) asks for ClientLang_12.
      std::string id = (*match)[1].matched   ? (*match)[1]
                       : (*match)[2].matched ? (*match)[2]
                                             : "ClientLang_" + (*match)[3].str();
      EXPECT_TRUE(LangStaticDataSingleton::Instance()->GetStaticData(id)) << file.path() << " asks for " << id;
    }
  }
}

TEST(TablesTest, ScriptsReadRowsAndReplaceLookUps) {
  TableTexts texts{{"CurrencyInfo.json", R"([{"ID": 2, "ItemID": 30, "Note": "", "ResIcon": ""}])"}};
  LoadTable("CurrencyStaticDataSingleton");
  Pointer table = FindTable("CurrencyStaticDataSingleton");
  const ClassInfo& holder = *FindClass(*table.type);
  const MemberInfo& look_up = *holder.Find("GetStaticData");
  Values arguments = {2};
  // Calls the look-up as a script would, by name and with untyped arguments, without C++ knowing
  // the table's class.
  Value row = look_up.signature->call(look_up.operation, table.address, arguments);
  const MemberInfo& item = *FindClass(*row.Get<Pointer>()->type)->Find("m_uiItemID");
  // The offset counts bytes from the start of the row, hence the cast to char* before adding it.
  EXPECT_EQ(item.field->read(static_cast<char*>(row.Get<Pointer>()->address) + item.offset).ToInteger(), 30);

  auto& currencies = *CurrencyStaticDataSingleton::Instance();
  // The replacement must reach C++ callers too, which the direct call below shows: currency 2 is
  // there but isn't found.
  ReplaceOperation(holder, "GetStaticData", [](void*, const Values&) -> Value { return {}; });
  EXPECT_FALSE(currencies.GetStaticData(2));
  // Without this, look-ups in later tests of the same process would stay replaced.
  RestoreAllOperations();
  EXPECT_TRUE(currencies.GetStaticData(2));
}

TEST(TablesTest, ScriptsReadTheKindOfEveryPool) {
  // The list holds pointers because a type_info can't be copied.
  for (auto* pool : {&typeid(LotteryExStaticData), &typeid(LotteryNewPlayerStaticData), &typeid(LotterySkinStaticData)})
    EXPECT_TRUE(FindClass(*pool)->Find("m_eLotteryType")) << pool->name();
}

TEST(TablesTest, ScriptsReadTheMembersOfPricesAndRewards) {
  // The first half guards the second: a class without a description gives null and fails the test
  // instead of crashing it. Members are found by their exact spelling.
  EXPECT_TRUE(FindClass(typeid(ItemData)) && FindClass(typeid(ItemData))->Find("item_count"));
  EXPECT_TRUE(FindClass(typeid(BonusData)) && FindClass(typeid(BonusData))->Find("m_uiBounsNum"));
}

}  // namespace
