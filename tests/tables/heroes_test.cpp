/*
 * Checks how the tables about heroes turn rows into look-ups: skills and levels, filter buttons,
 * skins, drawings, experience and hints. A test puts its rows in place with TableTexts, loads a
 * table object of its own and asks it for known and unknown keys. Much of it pins down where
 * counting starts and how a miss is told: some look-ups answer with an empty reference, an empty
 * list or 0, others throw.
 */
#include "tables/heroes.h"

#include <gtest/gtest.h>

#include "table_texts.h"
#include "tables/game_config.h"
#include "tables/hero_drawings.h"
#include "tables/hero_growth.h"
#include "tables/hero_skins.h"

namespace {

TEST(HeroesTest, SkillsAndLevelsCountFromOne) {
  // The two lists share no number, so a result shows which of them was read: level 3 is 3 in the
  // first and 13 in the second.
  const char* common = "[1,2,3,4,5,6,7,8,9,10]";
  const char* highest = "[11,12,13,14,15,16,17,18,19,20]";
  TableTexts texts{{"HeroInfo.json", RowsLike("HeroInfo", {{{"ID", "1"},
                                                            {"Rarity", "4"},
                                                            {"RankUp", common},
                                                            {"RankUpXueyuan", highest},
                                                            {"Skill", "[101,102,101]"},
                                                            {"HP", "7"},
                                                            {"Level13Attr", "[50,9,113]"},
                                                            {"Destroyable", "0"},
                                                            {"TradeItem", ""},
                                                            {"IsTop", "\"1\""}},
                                                           {{"ID", "2"},
                                                            {"Rarity", "5"},
                                                            {"RankUp", common},
                                                            {"RankUpXueyuan", highest},
                                                            {"Destroyable", "1"},
                                                            {"IsShow", "0"}},
                                                           {{"ID", "3"}, {"Destroyable", "1"}, {"IsShow", "2"}}})},
                   {"GameConfigInfo.json", "[]"}};
  HeroStaticDataSingleton heroes;
  heroes.Load();
  // Heroes 2 and 3 are both Destroyable, and the first of them is the answer even though its
  // IsShow is 0.
  EXPECT_EQ(heroes.GetRealHeroData()->m_uiID, 2);
  EXPECT_EQ(heroes.GetHeroList(), (List<uint32_t>{1, 2, 3}));
  EXPECT_EQ(heroes.countShow, 2);

  RowRef<HeroStaticData> hero = heroes.GetStaticData(1);
  EXPECT_EQ(hero->GetSkillIndexByLevel(3), 3);
  // Hero 2 has rarity 5 and reads RankUpXueyuan, while hero 1 with rarity 4 reads RankUp.
  EXPECT_EQ(heroes.GetStaticData(2)->GetSkillIndexByLevel(3), 13);
  // The lists hold ten entries, so levels 1 to 10 are valid. Both neighbours must throw, since 0
  // would otherwise become index -1.
  EXPECT_ANY_THROW(hero->GetSkillIndexByLevel(0));
  EXPECT_ANY_THROW(hero->GetSkillIndexByLevel(11));
  // Level 1 takes its values from the row's own cells and has no item set, hence the 0 below.
  // Level 13 reads Level13Attr, whose third number is the set.
  EXPECT_EQ(hero->GetAttrByLevel(1).m_uiHP, 7);
  EXPECT_EQ(hero->GetAttrByLevel(1).m_uiItemSetIndex, 0);
  EXPECT_EQ(hero->GetAttrByLevel(13).m_uiItemSetIndex, 113);
  EXPECT_ANY_THROW(hero->GetAttrByLevel(14));
  EXPECT_EQ(hero->GetSkillIdByIndex(2), 102);
  // Places count from one, so 0 is free to mean that there is no such skill. The same holds for
  // the index of an unknown id.
  EXPECT_EQ(hero->GetSkillIdByIndex(0), 0);
  EXPECT_EQ(hero->GetSkillIdByIndex(4), 0);
  // Skill 101 stands in places 1 and 3, and the first one counts.
  EXPECT_EQ(hero->GetSkillIndexById(101), 1);
  EXPECT_EQ(hero->GetSkillIndexById(9), 0);
  EXPECT_EQ(hero->m_uiTradeItemID, 0);
  // The cell holds the text "1" instead of a number and still has to read as true.
  EXPECT_TRUE(hero->m_bCutSceneUIIsTop);
}

TEST(HeroesTest, OnlyOpenFilterButtonsShow) {
  TableTexts texts{{"HeroCommom.json", RowsLike("HeroCommom", {{{"ID", "1"}, {"Type", "1"}, {"IsOpen", "0"}},
                                                               {{"ID", "2"}, {"Type", "1"}, {"IsOpen", "2"}},
                                                               {{"ID", "3"}, {"Type", "2"}, {"IsOpen", "-1"}}})}};
  HeroFilterStaticDataSingleton filters;
  filters.Load();
  // This is an ASSERT because the next line reads element 0. Of the IsOpen values 0, 2 and -1,
  // just the positive one shows its button.
  ASSERT_EQ(filters.GetDataList(eHeroFilterType::Color).size(), 1);
  EXPECT_EQ(filters.GetDataList(eHeroFilterType::Color)[0]->m_uId, 2);
  EXPECT_TRUE(filters.GetDataList(eHeroFilterType::Rarity).empty());
}

TEST(HeroesTest, EveryHeroHasADefaultSkin) {
  TableTexts texts{
      {"SkinInfo.json", RowsLike("SkinInfo", {{{"SkinID", "70"}, {"HeroID", "7"}, {"SkinIndex", "0"}, {"ShopID", "3"}},
                                              {{"SkinID", "72"}, {"HeroID", "7"}, {"SkinIndex", "2"}, {"IfOpen", "0"}},
                                              {{"SkinID", "51"}, {"HeroID", "5"}, {"SkinIndex", "1"}}})}};
  HeroSkinStaticDataSingleton skins;
  skins.Load();
  // Hero 7 has two rows, and the default skin makes three.
  EXPECT_EQ(skins.GetHeroSkinData(7)->skinDataList.size(), 3);
  // Skin 72 isn't open, which leaves the default and skin 70. The full list is asked for again
  // afterwards, because filtering must not shrink the stored one.
  EXPECT_EQ(skins.GetHeroOpenSkinData(7).skinDataList.size(), 2);
  EXPECT_EQ(skins.GetHeroSkinData(7)->skinDataList.size(), 3);
  // The default takes index 0 even though skin 70 has SkinIndex 0 in its row. Skin 70 can still be
  // found by its shop id.
  EXPECT_EQ(skins.GetSkinInfo(7, 0)->m_skinID, 0);
  EXPECT_EQ(skins.GetSkinInfo(7, 2)->m_skinID, 72);
  EXPECT_EQ(skins.GetSkinDataByShopId(3)->m_skinID, 70);
  // Default skins share the id 0, so this look-up can't tell heroes apart. It gives the one of
  // hero 7, whose rows come first in the file.
  EXPECT_EQ(skins.GetSkinDataBySkinId(0)->m_uiHeroID, 7);
  EXPECT_FALSE(skins.GetSkinDataBySkinId(9));

  // Hero 9 has no row at all. A default is made up for index 0 and nothing for the others, and the
  // count below shows that this adds no row to the table.
  EXPECT_FALSE(skins.GetSkinInfo(9, 1));
  EXPECT_EQ(skins.GetSkinInfo(9, 0)->m_strSkinName, "Default");
  EXPECT_EQ(skins.m_mapStaticData.size(), 3);
}

TEST(HeroesTest, DrawingsLieInTheirPlaces) {
  // The first row stays the same and the second varies, so a failing load is due to the second row
  // alone.
  auto rows = [](const ChangedCells& second) {
    return RowsLike("DrawingInfo", {{{"ID", "1"},
                                     {"HeroID", "12"},
                                     {"Skin", "0"},
                                     {"Count", "1"},
                                     {"TransformQ", "[300,400]"},
                                     {"TransformProfile1", "[700,1024,1,0,1,-50,20,0.5]"}},
                                    second});
  };
  std::string good = rows({{"ID", "2"}, {"HeroID", "12"}, {"Skin", "31"}, {"Count", "0"}});
  std::string twice = rows({{"ID", "2"}, {"HeroID", "12"}, {"Skin", "0"}});
  std::string seven = rows({{"ID", "2"}, {"HeroID", "13"}, {"TransformGacha1", "[1,2,3,4,5,6,7]"}});

  TableTexts texts{{"DrawingInfo.json", good}};
  HeroDrawingStaticDataSingleton drawings;
  drawings.Load();
  // Places count from 0 here, while the columns count from 1: place 0 of Profile reads
  // TransformProfile1. Its eight numbers start with the width and end with the soft clip.
  RowRef<DrawingSingleData> place = drawings.GetDrawingSingleDataByHeroInfo(12, 0, 0, DrawingType::Profile);
  EXPECT_EQ(place->m_fWidth, 700);
  EXPECT_TRUE(place->m_bFlip);
  EXPECT_EQ(place->m_fOffsetX, -50);
  EXPECT_EQ(place->m_fSoftClipX, 0.5f);
  // This transform is kept as text, without the brackets of the list.
  EXPECT_EQ(drawings.GetStaticData(12, 0)->m_fTransformQ, "300,400");
  EXPECT_EQ(drawings.GetStaticData(12, 31)->m_uiId, 2);
  // Count limits the places. Drawing 1 has one, so place 1 is empty, and drawing 2 has none, so
  // even place 0 is.
  EXPECT_FALSE(drawings.GetDrawingSingleDataByDrawingSetID(1, 1, DrawingType::Profile));
  EXPECT_FALSE(drawings.GetDrawingSingleDataByDrawingSetID(2, 0, DrawingType::Profile));
  // Count is the end of the enumeration and not a kind of drawing, so it throws instead of giving
  // an empty reference.
  EXPECT_ANY_THROW(drawings.GetDrawingSingleDataByDrawingSetID(1, 0, DrawingType::Count));

  // A second row for the same hero and skin is refused under the key "12_0", and so is a transform
  // of seven numbers. Comparing just this part leaves the rest of the message free to change.
  for (auto& [text, error] : {std::pair(twice, "12_0"), std::pair(seven, "7 members")}) {
    // These texts take the place of the good ones, which are still in scope.
    TableTexts bad{{"DrawingInfo.json", text}};
    HeroDrawingStaticDataSingleton again;
    EXPECT_NE(ErrorOf([&] { again.Load(); }).find(error), std::string::npos) << error;
  }
}

TEST(HeroesTest, StarLevelsAndHintsInTheirOrder) {
  TableTexts texts{
      {"HeroExpInfo.json", RowsLike("HeroExpInfo", {{{"level", "7"}, {"Rarity3Exp", "70"}}, {{"level", "2"}}})},
      {"BeStrongerInfo.json", RowsLike("BeStrongerInfo", {{{"Id", "1"}, {"Type", "3"}, {"TypeName", "\"c\""}},
                                                          {{"Id", "2"}, {"Type", "1"}, {"TypeName", "\"a\""}},
                                                          {{"Id", "3"}, {"Type", "3"}, {"TypeName", "\"x\""}}})}};
  HeroExpStaticDataSingleton stars;
  stars.Load();
  // This is the highest level and not the number of rows, which is 2.
  EXPECT_EQ(stars.GetMaxStarLevel(), 7);
  EXPECT_EQ(stars.GetLevelUpInfo(7, 3)->exp, 70);
  // A level without a row gives an empty reference, while a rarity without a column, such as 6,
  // throws.
  EXPECT_FALSE(stars.GetLevelUpInfo(1, 3));
  EXPECT_ANY_THROW(stars.GetLevelUpInfo(7, 6));

  StrengthenStaticDataSingleton hints;
  hints.Load();
  // Names are ordered by type, so "a" of type 1 precedes "c" of type 3 although its row comes
  // later. A type keeps its first name, which drops "x".
  EXPECT_EQ(hints.GetTypeName(), (List<std::string>{"a", "c"}));
  EXPECT_TRUE(hints.GetDataListByType(eStrengthenType::Hero).empty());
}

}  // namespace
