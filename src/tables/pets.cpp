/*
 * Loads pets, their levels and their talents, and answers questions about their skills. A skill's
 * level takes two steps: GetSkillOrder turns the skill's id into its place among the pet's four,
 * and GetSkillLevel uses that place to pick from the row for the pet's level. Talents are indexed
 * by their own skill, but GetSkillRate goes by the skill they improve, and by the talents in the
 * running battle. The groups and indexes refer to rows in the tables, so each is built only after
 * its table is complete.
 */
#include "tables/pets.h"

#include "net/protocol/match.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(PetInfo) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strPetIcon, "PetIcon");
  COLUMN(m_uiPlayerIcon, "PlayerIcon", Strict);
  COLUMN(m_uiJob, "Job", To("JobStaticData"));
  COLUMN(m_uiColor, "Color");
  COLUMN(m_uiSkill1, "Skill1", To("SkillStaticData"));
  COLUMN(m_uiSkill2, "Skill2", To("SkillStaticData"));
  COLUMN(m_uiSkill3, "Skill3", To("SkillStaticData"));
  COLUMN(m_uiSkill4, "Skill4", To("SkillStaticData"));
  MEMBER(m_ListSkill);
  COLUMN(m_Sound, "Sound", Strict);
  COLUMN(m_PetName, "PetName", Strict);
  COLUMN(m_PetDes, "PetDes", Strict | Lang);
  COLUMN(m_NickName, "NickName", Strict);
  COLUMN(m_HostName, "HostName", Strict);
  COLUMN(m_HostNameEn, "HostNameEn", Strict);
  COLUMN(m_UnlockDes, "UnlockDes", Strict | Lang);
  COLUMN(m_HostDes, "HostDes", Strict | Lang);
  COLUMN(m_NoteDes, "NoteDes", Strict | Lang);
}
TABLE(PetInfoStaticDataSingleton, GetSkillOrder, m_lpetList)

ROW(PetRankUpStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uPetId, "PetID", To("PetInfo"));
  COLUMN(m_uPetRank, "PetRank");
  COLUMN(m_uPetLv, "PetLevel");
  COLUMN(m_uItemSetId, "ItemSetID", To("ItemSetStaticData"));
  COLUMN(m_strPetNote, "Note");
  // Reads Skill1level to Skill4level, so the place in the list matches the pet's skill order.
  COLUMN(m_ListSkillLv, "Skill#level", Numbered(1, 4));
}
TABLE(PetRankUpStaticDataSingleton, GetSkillLevel)

ROW(TalentInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiSummonerID, "SummonerID", To("PetInfo"));
  COLUMN(m_talentID, "TalentID");
  COLUMN(m_uiSkillId, "Skillid", To("SkillStaticData"));
  COLUMN(m_uiTargetSkillId, "TargetSkillid", To("SkillStaticData"));
  COLUMN(m_uiTalentType, "TalentType");
  COLUMN(m_uiMaxLv, "MaxLv");
  MEMBER(limitList);
  COLUMN(listIncrease, "ProIncrease", RepeatLast(5));
}
ROW(TalentCost) {
  MEMBER(m_uiLimit);
  MEMBER(m_uiCost);
}
TABLE(TalentInfoStaticDataSingleton, GetStaticDataBySkillID, GetSkillTalentType, GetSkillRate)

void PetInfoStaticDataSingleton::Load() {
  ReadTable("PetInfo", m_mapStaticData, [](PetInfo& row, const Cells&) {
    // The order of the four matters: GetSkillOrder returns positions in this list, and the levels
    // in PetRankUpStaticData are laid out the same way.
    row.m_ListSkill = {row.m_uiSkill1, row.m_uiSkill2, row.m_uiSkill3, row.m_uiSkill4};
  });
  m_lpetList = ListOf(m_mapStaticData);
}

uint32_t PetInfoStaticDataSingleton::GetSkillOrder(uint32_t uiId, uint32_t uiSkillId) const {
  RowRef<PetInfo> pet = GetStaticData(uiId);
  if (!pet) return 0;
  auto skill = std::ranges::find(pet->m_ListSkill, uiSkillId);
  // Positions are given from 1 so that 0 can mean not found. With skills 11, 12, 13 and 14, asking
  // for 13 finds index 2 and returns 3.
  return skill == pet->m_ListSkill.end() ? 0 : uint32_t(skill - pet->m_ListSkill.begin()) + 1;
}

void PetRankUpStaticDataSingleton::Load() {
  ReadTable("PetRankUpInfo", m_rows);
  // Done in a second pass because the groups point into m_rows, which must no longer grow by then.
  for (const PetRankUpStaticData& row : m_rows) m_mapStaticData[row.m_uPetId].push_back(&row);
}

// Searches the pet's rows for the level; null if none has it.
RowRef<PetRankUpStaticData> PetRankUpStaticDataSingleton::GetStaticData(uint32_t petId, uint32_t petLv) const {
  for (RowRef<PetRankUpStaticData> row : GroupOf(m_mapStaticData, petId))
    if (row->m_uPetLv == petLv) return row;
  return nullptr;
}

uint32_t PetRankUpStaticDataSingleton::GetSkillLevel(uint32_t uiPetId, uint32_t uiPetLevel,
                                                     uint32_t uiSkillOrder) const {
  RowRef<PetRankUpStaticData> row = GetStaticData(uiPetId, uiPetLevel);
  // An order of 0, meaning the skill isn't the pet's, gives level 0, as does an unknown level.
  // Otherwise order 3 reads index 2.
  return row && uiSkillOrder ? row->m_ListSkillLv[uiSkillOrder - 1] : 0;
}

void TalentInfoStaticDataSingleton::Load() {
  ReadTable("TalentInfo", m_mapStaticData, [](TalentInfoStaticData& row, const Cells& cells) {
    // The highest level decides how many columns are read: with 3, Limit1 to Limit3 and Cost1 to
    // Cost3. Level 1 ends up at index 0.
    for (int level = 1; level <= int(row.m_uiMaxLv); ++level) {
      Cell limit = cells[NumberedName("Limit#", level)];
      // Two levels of a talent may not need the same player level. Only equality is tested, not
      // that the limits rise.
      if (std::ranges::find(row.limitList, limit.Unsigned(), &TalentCost::m_uiLimit) != row.limitList.end())
        limit.Fail("is the limit of an earlier level as well");
      row.limitList.push_back({limit.Unsigned(), cells[NumberedName("Cost#", level)].Unsigned()});
    }
  });
  for (const TalentInfoStaticData& row : m_mapStaticData) {
    m_mapList[row.m_uiSummonerID].push_back(&row);
    // Keeps the first row for a skill and ignores later ones, whereas the group by pet above takes
    // them all.
    m_mapStaticDataSkillID.try_emplace(row.m_uiSkillId, &row);
  }
}

RowRef<TalentInfoStaticData> TalentInfoStaticDataSingleton::GetStaticDataBySkillID(uint32_t uiId) const {
  return RowOf(m_mapStaticDataSkillID, uiId);
}

uint32_t TalentInfoStaticDataSingleton::GetSkillTalentType(uint32_t uiSkillId) const {
  RowRef<TalentInfoStaticData> row = GetStaticDataBySkillID(uiSkillId);
  return row ? row->m_uiTalentType : 0;
}

// The skill's level is accepted but has no influence on the result.
uint32_t TalentInfoStaticDataSingleton::GetSkillRate(bool bFriend, uint32_t uiSkillId, uint32_t) const {
  List<Ref<Protocol::ActorTalentInfo>> talents = GameFacts::Current().PetTalents(bFriend);
  for (const TalentInfoStaticData& row : m_mapStaticData) {
    if (row.m_uiTargetSkillId != uiSkillId) continue;
    // The first row that aims at the skill and whose talent the pet has decides; further matches
    // aren't added. A talent at level 3 gives the third entry of listIncrease. Without a match the
    // rate is 0.
    for (const Ref<Protocol::ActorTalentInfo>& talent : talents)
      if (talent->talentId == row.m_talentID) return row.listIncrease[size_t(talent->level) - 1];
  }
  return 0;
}

RowRef<PetInfo> PetRow(uint32_t id) { return PetInfoStaticDataSingleton::Instance()->GetStaticData(id); }
