/*
 * Loads the battle tables from short texts written in the tests and checks what the holders make
 * of them: defaults for cells left out, lookups by second keys, groups, and the answer for what
 * isn't there. TableTexts puts a text in place of a table file and has to exist before Load is
 * called, while RowsLike builds whole rows from the few cells that matter to a test. A holder is
 * loaded first and asked afterwards; only the mana test also asks before loading.
 */
#include <gtest/gtest.h>

#include "log_catcher.h"
#include "net/protocol/common.h"
#include "table_texts.h"
#include "tables/battle_tuning.h"
#include "tables/buffs.h"
#include "tables/decks.h"
#include "tables/scrolls.h"
#include "tables/skills.h"
#include "tables/visual_effects.h"

namespace {

TEST(BattleTablesTest, SkillsFillWhatTheirFileLeavesOut) {
  // The texts are needed only during Load, so they may go when this returns; the holder keeps its
  // rows.
  auto load = [](const ChangedCells& first, const ChangedCells& second) {
    TableTexts texts{{"SkillInfo.json", RowsLike("SkillInfo", {first, second})}};
    auto skills = std::make_unique<SkillStaticDataSingleton>();
    skills->Load();
    return skills;
  };
  auto skills = load({{"ID", "1"},
                      {"Name", "\"Cut\""},
                      {"VFXName", "null"},
                      {"ActionType", "33"},
                      {"Animator", "[]"},
                      {"SpecialType", "2"},
                      {"SpecialTypeValue", "[1,2]"},
                      {"DamageTips", "[3]"}},
                     {{"ID", "2"},
                      {"Name", "\"Wait\""},
                      {"VFXName", ""},
                      {"ActionType", "32"},
                      {"Animator", "[4,7]"},
                      {"SpecialType", "0"},
                      {"DamageTips", "[10002,-5,2,0,9]"},
                      {"IsEscape", "1"}});
  RowRef<SkillStaticData> cut = skills->GetStaticData(1), wait = skills->GetStaticData("Wait");
  // A null and an empty VFXName both fall back on the Name of the skill.
  EXPECT_EQ(cut->m_strVFXName, "Cut");
  EXPECT_EQ(wait->m_strVFXName, "Wait");
  EXPECT_EQ(cut->m_eActionType, eActionType::Skill);
  EXPECT_EQ(wait->m_eActionType, eActionType::Defend);
  EXPECT_EQ(cut->m_eDamageTipsType, eDamageTipsType::None);
  EXPECT_EQ(wait->m_eDamageTipsType, eDamageTipsType::TargetHpLessEqual);
  EXPECT_EQ(wait->m_iDamageTipsParam1, -5);
  EXPECT_EQ(skills->GetAnimatorCount(1), 0);
  EXPECT_EQ(skills->GetAnimatorIndex(2, 1), 7);
  // An index behind the end of [4,7] and a skill without a row both give 0 instead of failing.
  EXPECT_EQ(skills->GetAnimatorIndex(2, 2) + skills->GetAnimatorIndex(3, 0), 0);
  EXPECT_TRUE(skills->IsEscapeSkill(2) && !skills->IsEscapeSkill(1) && !skills->IsEscapeSkill(3));

  // No critical value comes from level 0, from level 7, from the unknown skill 3 or from skill 2,
  // whose SpecialType is 0.
  for (auto [skill, level] : {std::pair(1u, 0u), {1u, 7u}, {3u, 1u}, {2u, 1u}})
    EXPECT_EQ(skills->GetSkillInfo(skill, level).uiCritical, 0u) << skill;
  // Level 6 gets 2, the last member of [1,2]. SpecialType 2 puts it into the critical value and
  // leaves insight at 0.
  EXPECT_EQ(skills->GetSkillInfo(1, 6).uiCritical, 2u);
  EXPECT_EQ(skills->GetSkillInfo(1, 6).uiInsight, 0u);

  // The rows differ in ID but share the Name that RowsLike gives them. Skills are also found by
  // name, so the second one is refused.
  EXPECT_NE(ErrorOf([&] { load({{"ID", "1"}}, {{"ID", "2"}}); }).find("has the key"), std::string::npos);
  EXPECT_NE(ErrorOf([&] { load({{"StateType", "[]"}}, {}); }).find("StateType"), std::string::npos);
}

TEST(BattleTablesTest, BuffsStandInGroupsAndFindTheirDisplay) {
  auto buff = [](const char* id, const char* group, const char* index, const char* kind, const char* place) {
    return ChangedCells{
        {"ID", id}, {"GroupID", group}, {"GroupIndex", index}, {"IsBufforDebuff", kind}, {"BuffType", place}};
  };
  TableTexts texts{
      {"BuffInfo.json", RowsLike("BuffInfo", {buff("1", "0", "1", "1", "\"1\""), buff("2", "4", "1", "2", "1"),
                                              buff("3", "4", "1", "3", "2"), buff("4", "4", "2", "1", "0")})},
      {"BuffShow.json",
       RowsLike("BuffShow", {{{"ID", "1"}, {"AttrRead", "5"}, {"Color", "2"}},
                             {{"ID", "2"}, {"AttrRead", "5"}, {"Color", "1"}, {"TextColor", "\"ff8000aa\""}},
                             {{"ID", "3"}, {"AttrRead", "5"}, {"Color", "1"}}})}};
  BuffStaticDataSingleton buffs;
  buffs.Load();
  // The group maps GroupIndex to buff ID. Buffs 2 and 3 both claim index 1 and the earlier row
  // wins, so 3 is missing from the group.
  EXPECT_EQ(*buffs.GetBuffGroupData(4), (BuffGroup{{1, 2}, {2, 4}}));
  // GroupID 0 means that a buff belongs to no group, so there is none to find under 0.
  EXPECT_FALSE(buffs.GetBuffGroupData(0));
  // BuffType is read alike with quotes, as for buff 1, and without, as for buff 2.
  EXPECT_TRUE(buffs.GetStaticData(1)->m_IsEnviour && buffs.GetStaticData(2)->m_IsEnviour);
  EXPECT_FALSE(buffs.GetStaticData(3)->m_IsEnviour || buffs.GetStaticData(3)->m_bBuff);

  BuffShowStaticDataSingleton shows;
  shows.Load();
  // Rows 2 and 3 have the same type and colour; the first in the file is found.
  EXPECT_EQ(shows.GetBuffByTypeAndColor(5, 1)->id, 2);
  EXPECT_FALSE(shows.GetBuffByTypeAndColor(5, 3));
  // The colour comes from the first six digits: ff, 80 and 00 give 1, 128/255 and 0. The last two,
  // aa, are ignored and alpha stays 1.
  EXPECT_EQ(shows.GetBuffByTypeAndColor(5, 1)->m_TextColor, (Color{1, 128 / 255.f, 0, 1}));
  // A leading #, too few digits and letters that are no hex digits are each refused.
  for (const char* bad : {"#FF8000", "FF80", "FF80xx"}) EXPECT_ANY_THROW(shows.ParseColor(bad)) << bad;
}

// The battle screen knows the states up to 35 by itself.
TEST(BattleTablesTest, FightersShowEveryLaterState) {
  // No texts are put in place here, so it is the game's own tables that are checked.
  BuffStaticDataSingleton buffs;
  buffs.Load();
  BuffShowStaticDataSingleton shows;
  shows.Load();
  for (const BuffStaticData& buff : buffs.m_mapStaticData)
    EXPECT_TRUE(int32_t(buff.m_eStateType) <= 35 || shows.GetBuffBaseByStatic(&buff))
        << buff.m_strName << " has no row in BuffShow.json";
}

TEST(BattleTablesTest, EffectsAreFoundByNameAndColour) {
  // The shared end of two rows, with the closing brace included; each row adds its own beginning
  // and name.
  const std::string show = R"("Res": "0", "Type": 1, "Sound": "0", "ShowPosType": 2})";
  TableTexts texts{{"VFXSkillInfo.json", R"([{"Name": "A", )" + show + R"(, {"Name": "B_R", )" + show + "]"},
                   {"VFXScrollInfo.json",
                    R"([{"Name": "Still", "Res": "0", "Type": 3, "Sound": "0", "EffectPosType": 1, "EffectCount": 0},
           {"Name": "Thrice", "Res": "0", "Type": 3, "Sound": "0", "EffectPosType": 1, "EffectCount": 3, "EffectDelay": "0.5",
            "EffectInterval": 1, "EffectKeepTime": 0, "EffectRealHit": [1,-1], "EffectHitAnimatorIndex": [], "EffectHit": ""},
           {"Name": "Arrow", "Res": "0", "Type": 2, "Sound": "0", "Born": [], "Speed": 1, "Acceleration": 0, "KeepFloor": 2,
            "ProjectileDirect": "Still", "DestroyWhenHit": -1}])"},
                   {"VFXCommonInfo.json", R"([{"Name": "A", "Res": "late", "Type": 9, "Sound": "0"}])"},
                   {"VFXBodyBindInfo.json", "[]"}};
  LogCatcher log;
  VFXStaticDataSingleton effects;
  effects.Load();
  // The second A is logged and doesn't replace the first, whose Res of 0 is found below instead of
  // "late".
  EXPECT_EQ(log.Take(), "error VFXCommonInfo : A\n");
  EXPECT_EQ(effects.GetStaticDataByColor("A", eColor::Dark)->m_strRes, "0");
  // A colour is looked for as a suffix, so red finds B_R. Without such a row the plain name
  // serves, as for the dark A; B has neither for green or none.
  EXPECT_EQ(effects.GetStaticDataByColor("B", eColor::Red)->m_strName, "B_R");
  EXPECT_FALSE(effects.GetStaticDataByColor("B", eColor::Green) || effects.GetStaticDataByColor("B", eColor::None));
  EXPECT_EQ(effects.GetStaticData("Still")->m_Direct->m_uiEffectCount, 0);
  // The list is brought to EffectCount, here 3: 1 is true, -1 is false and the member that isn't
  // given is false too.
  EXPECT_EQ(effects.GetStaticData("Thrice")->m_Direct->m_ListRealHit, (List<bool>{true, false, false}));
  const ProjectileVFXParam& arrow = *effects.GetStaticData("Arrow")->m_Projectile;
  // KeepFloor 2 counts as set and DestroyWhenHit -1 as not set; an empty Born gives the zero
  // vector.
  EXPECT_TRUE(arrow.m_bKeepFloor && !arrow.m_bDestroyWhenHit && arrow.m_vecBorn == Vector3());
}

TEST(BattleTablesTest, ManaStaysWhatItWasInTheLastTurnOfTheTable) {
  ManaAddStaticDataSingleton mana;
  // Asking before Load is allowed and gives 0, as does turn 1 below, which the table skips.
  EXPECT_EQ(mana.GetManaCount(3), 0);
  TableTexts texts{{"ManaAddInfo.json", R"([{"Turn": 0, "AddMana": 3, "AddManaInfinite": 4},
                                            {"Turn": 2, "AddMana": 5, "AddManaInfinite": 6},
                                            {"Turn": 3, "AddMana": 7, "AddManaInfinite": 8}])"}};
  mana.Load();
  EXPECT_EQ(mana.GetManaCount(2), 5);
  // Turn 3 gets the 5 of turn 2, not the 7 of its own row, and turn 99 likewise gets 6 and not 8.
  EXPECT_EQ(mana.GetManaCount(3), 5);
  EXPECT_EQ(mana.GetManaCountInfinite(99), 6);
  EXPECT_EQ(mana.GetManaCount(1), 0);
}

TEST(BattleTablesTest, TheCollectionStandsInItsOrder) {
  auto card = [](const char* id, const char* order, const char* gain) {
    return ChangedCells{{"ID", id}, {"Order", order}, {"GainType", gain}};
  };
  TableTexts texts{
      {"ScrollInfo.json", RowsLike("ScrollInfo", {card("9", "3", "1"), card("8", "1", "1"), card("7", "2", "99"),
                                                  card("6", "3", "1"), card("5", "5", "1"), card("4", "0", "1")})}};
  ScrollStaticDataSingleton cards;
  cards.Load();
  List<uint32_t> ids;
  for (const Ref<Protocol::DBScrollInfo>& card : cards.GetAllScrollsList()) ids.push_back(card->scrollId);
  // Order 1 gives card 8 and order 3 card 9. Card 7 is out by its GainType, card 6 because order 3
  // is taken, card 4 by its order 0 and card 5, which stands behind the gap at order 4.
  EXPECT_EQ(ids, (List<uint32_t>{8, 9}));
}

TEST(BattleTablesTest, CoursesAreFoundByAchievement) {
  auto load = [](const char* second) {
    TableTexts texts{{"DeckCourseInfo.json",
                      RowsLike("DeckCourseInfo", {{{"ID", "1"}, {"CourseID", "4"}, {"AchievementID", "12"}},
                                                  {{"ID", "2"}, {"CourseID", "4"}, {"AchievementID", second}}})}};
    auto courses = std::make_unique<DeckCourseStaticDataSingleton>();
    courses->Load();
    return courses;
  };
  auto courses = load("15");
  EXPECT_EQ(courses->GetStaticDataByAchievementID(15)->m_uiID, 2);
  EXPECT_FALSE(courses->GetStaticDataByAchievementID(1));
  // Courses may share a CourseID and then form one list, but an AchievementID must be unique, or
  // the load fails as below.
  EXPECT_EQ(courses->GetDeckCourseListByGroupID(4).size(), 2);
  EXPECT_NE(ErrorOf([&] { load("12"); }).find("has the key 12"), std::string::npos);
}

}  // namespace
