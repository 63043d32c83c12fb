/*
 * Feeds small made-up tables to the loaders for teams, jobs, pets and talents and checks how they
 * turn raw cells into lookups. Each test puts TableTexts in place, loads a locally made table
 * object and then queries it, so the texts have to be standing in by the time Load runs. The rows
 * hold duplicates, zeros and absent columns on purpose, because the expectations are mostly about
 * which row wins and what a failed lookup gives.
 */
#include <gtest/gtest.h>

#include "net/protocol/match.h"
#include "table_texts.h"
#include "tables/fake_facts.h"
#include "tables/jobs.h"
#include "tables/pets.h"
#include "tables/team_heroes.h"

namespace {

// Levels and ranks are packed and don't follow the hero's column. Hero2 is 0, so hero 13 from
// Hero3 is the second one present and takes Level2 = 5 and Rank2 = 0, giving {13, 0, 5}.
TEST(TeamsTest, LevelsGoWithTheHeroesThatAreThere) {
  // The RowsLike calls are arguments, so they read the project's own table before the constructor
  // swaps the source.
  TableTexts texts{{"TeamHeroInfo.json", RowsLike("TeamHeroInfo", {{{"ID", "1"},
                                                                    {"Hero1", "11"},
                                                                    {"Hero2", "0"},
                                                                    {"Hero3", "13"},
                                                                    {"Hero4", "0"},
                                                                    {"Level1", "3"},
                                                                    {"Level2", "5"},
                                                                    {"Rank1", "8"},
                                                                    {"Rank2", "0"},
                                                                    {"Level3", ""},
                                                                    {"ScrollA", "[501,502,501,501]"},
                                                                    {"ShowBar", "[0.8,0.5,0,0.9]"}},
                                                                   {{"ID", "2"},
                                                                    {"Hero1", "0"},
                                                                    {"Hero2", "0"},
                                                                    {"Hero3", "0"},
                                                                    {"Hero4", "0"},
                                                                    {"Level1", ""},
                                                                    {"Rank1", ""},
                                                                    {"ShowBar", "[0]"},
                                                                    {"ScrollA", "[]"}}})}};
  TeamHeroStaticDataSingleton teams;
  teams.Load();
  RowRef<TeamHeroStaticData> team = teams.GetStaticData(1);
  EXPECT_EQ(team->m_ListHero, (List<BrawlHeroInfo>{{11, 8, 3}, {13, 0, 5}}));
  // Repeated ids are counted: 501 stands three times in ScrollA and becomes one entry of 3, placed
  // by its first appearance.
  EXPECT_EQ(team->m_ListScroll, (List<BrawlScrollInfo>{{501, 3}, {502, 1}}));
  EXPECT_EQ(team->m_DicScroll.at(501)->m_uNum, 3);
  // The list ends at the first zero, so the 0.9 behind it is dropped. In row 2 the zero comes
  // first and leaves nothing.
  EXPECT_EQ(team->m_ListAttributeValue, (List<float>{0.8f, 0.5f}));
  EXPECT_TRUE(teams.GetStaticData(2)->m_ListAttributeValue.empty());
}

// Both class rows share class 3 and rarity 2, which shows what a duplicate does: the later row
// supplies the attributes, while the job keeps the name of the earlier one.
TEST(TeamsTest, ClassesAddTheirAttributesByRarity) {
  auto row = [](const char* name, const char* rarity, const char* attributes) {
    return ChangedCells{{"ClassID", "3"}, {"DisplayName", name}, {"Rarity", rarity}, {"ClassAttr", attributes}};
  };
  TableTexts texts{
      {"ClassattrInfo.json", RowsLike("ClassattrInfo", {row("\"First\"", "2", "[1,2,3,4,5,6]"),
                                                        row("\"Later\"", "2", "[120,999,5,6,7,88]")})},
      {"JobInfo.json", RowsLike("JobInfo", {{{"ID", "1"}, {"Race", "8"}, {"MonsterValue", "12"}, {"Color", "6"}},
                                            {{"ID", "2"}, {"Race", "9"}, {"Color", "5"}}})}};
  JobStaticDataSingleton jobs;
  jobs.Load();
  // HP is the first number of ClassAttr and speed the sixth, so the later row gives 120 and 88.
  EXPECT_EQ(jobs.GetRarityData(eHeroJob::Samurai, 2)->m_uiHP, 120);
  EXPECT_EQ(jobs.GetRarityData(eHeroJob::Samurai, 2)->m_uiSpeed, 88);
  EXPECT_EQ(jobs.GetJobName(eHeroJob::Samurai), "First");
  // A class without rows gives an empty result, but a class that has rows throws for a rarity it
  // lacks.
  EXPECT_FALSE(jobs.GetRarityData(eHeroJob::Knight, 2));
  EXPECT_ANY_THROW(jobs.GetRarityData(eHeroJob::Samurai, 3));

  RowRef<JobStaticData> human = jobs.GetStaticData(1), beast = jobs.GetStaticData(2);
  // The monster value 12 is padded to four digits behind "Var". Joining the strings checks three
  // results at once.
  EXPECT_EQ(human->m_sMonsterValue + human->GetRace() + human->GetColorName(), "Var0012Human8");
  EXPECT_EQ(beast->GetRace() + beast->GetColorName(), "Dark");
  EXPECT_FALSE(beast->IsHuman());
}

TEST(TeamsTest, PetSkillsGrowWithPetAndTalents) {
  // The id also serves as TalentType, so the two talents differ in type as well as in number and
  // increase.
  auto talent = [](const char* id, const char* number, const char* increase) {
    return ChangedCells{{"ID", id},         {"TalentID", number},      {"Skillid", "900"}, {"TargetSkillid", "701"},
                        {"TalentType", id}, {"ProIncrease", increase}, {"MaxLv", "2"}};
  };
  std::string talents = RowsLike("TalentInfo", {talent("1", "31", "[1]"), talent("2", "32", "[5, 10]")});
  TableTexts texts{
      {"PetInfo.json",
       RowsLike("PetInfo",
                {{{"ID", "1"}, {"Skill1", "701"}, {"Skill2", "702"}, {"Skill3", "703"}, {"Skill4", "701"}}})},
      {"PetRankUpInfo.json", RowsLike("PetRankUpInfo", {{{"PetID", "1"}, {"PetLevel", "5"}, {"Skill3level", "2"}},
                                                        {{"PetID", "1"}, {"PetLevel", "5"}, {"Skill3level", "9"}}})},
      {"TalentInfo.json", talents}};
  PetInfoStaticDataSingleton pets;
  pets.Load();
  // Skill 701 fills slots 1 and 4, and the lowest slot is the answer. Slots count from 1, which
  // leaves 0 for an unknown skill or pet.
  EXPECT_EQ(pets.GetSkillOrder(1, 701), 1);
  EXPECT_EQ(pets.GetSkillOrder(1, 703), 3);
  EXPECT_EQ(pets.GetSkillOrder(1, 999) + pets.GetSkillOrder(2, 701), 0);

  PetRankUpStaticDataSingleton ranks;
  ranks.Load();
  // Two rows share pet 1 and level 5. The first one counts, so the answer is 2 and not 9.
  EXPECT_EQ(ranks.GetSkillLevel(1, 5, 3), 2);
  // Slot 0, a level without a row and an unknown pet all give 0, so the 0 of a failed
  // GetSkillOrder can be passed on here. Slot 5 lies past the four skills and throws.
  EXPECT_EQ(ranks.GetSkillLevel(1, 5, 0) + ranks.GetSkillLevel(1, 6, 3) + ranks.GetSkillLevel(2, 5, 3), 0);
  EXPECT_ANY_THROW(ranks.GetSkillLevel(1, 5, 5));

  TalentInfoStaticDataSingleton table;
  table.Load();
  // Both talents carry skill 900, and the first row is the one found.
  EXPECT_EQ(table.GetStaticDataBySkillID(900)->m_uiID, 1);
  // A short list of increases is filled up to five entries with its last value: [5, 10] becomes 5,
  // 10, 10, 10, 10.
  EXPECT_EQ(table.GetStaticData(2)->listIncrease, (List<uint32_t>{5, 10, 10, 10, 10}));
  EXPECT_EQ(table.GetStaticData(2)->limitList.size(), 2);
  FakeFacts facts;
  facts.pet_talents = [](bool friendly) {
    auto held = New<Protocol::ActorTalentInfo>();
    held->talentId = friendly ? 32 : 33;
    held->level = 2;
    return List<Ref<Protocol::ActorTalentInfo>>{held};
  };
  // The friendly side holds talent 32 at level 2, whose second increase is 10. The other side
  // holds 33, which the table lacks, so its rate is 0.
  EXPECT_EQ(table.GetSkillRate(true, 701, 1), 10);
  EXPECT_EQ(table.GetSkillRate(false, 701, 1), 0);
}

}  // namespace
