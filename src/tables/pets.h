// Pets: what they are, what each level of theirs costs and gives, and their talents.
#pragma once

#include "tables/table.h"

struct PetInfo {
  uint32_t m_uiID = 0;
  std::string m_strPetIcon;
  std::string m_uiPlayerIcon;  // the picture of the pet's host
  uint32_t m_uiJob = 0;
  uint32_t m_uiColor = 0;
  uint32_t m_uiSkill1 = 0;
  uint32_t m_uiSkill2 = 0;
  uint32_t m_uiSkill3 = 0;
  uint32_t m_uiSkill4 = 0;
  List<uint32_t> m_ListSkill;  // these four
  std::string m_Sound;
  std::string m_PetName;
  std::string m_PetDes;  // a language id, as are the other descriptions
  std::string m_NickName;
  std::string m_HostName;
  std::string m_HostNameEn;
  std::string m_UnlockDes;
  std::string m_HostDes;
  std::string m_NoteDes;
};

class PetInfoStaticDataSingleton : public Table<PetInfoStaticDataSingleton, &PetInfo::m_uiID> {
 public:
  void Load();
  uint32_t GetSkillOrder(uint32_t uiId, uint32_t uiSkillId) const;  // 1 to 4; 0 for a skill that isn't the pet's

  List<RowRef<PetInfo>> m_lpetList;
};

RowRef<PetInfo> PetRow(uint32_t id);  // null for an unknown id

struct PetRankUpStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uPetId = 0;
  uint32_t m_uPetRank = 0;
  uint32_t m_uPetLv = 0;
  std::string m_strPetNote;
  uint32_t m_uItemSetId = 0;     // what raising the pet from this level costs
  List<uint32_t> m_ListSkillLv;  // of the pet's four skills
};

class PetRankUpStaticDataSingleton : public Singleton<PetRankUpStaticDataSingleton> {
 public:
  void Load();
  RowRef<PetRankUpStaticData> GetStaticData(uint32_t petId, uint32_t petLv) const;
  // The order as GetSkillOrder gives it, 0 included; throws above 4.
  uint32_t GetSkillLevel(uint32_t uiPetId, uint32_t uiPetLevel, uint32_t uiSkillOrder) const;

  RowList<PetRankUpStaticData> m_rows;
  RowGroups<PetRankUpStaticData, uint32_t> m_mapStaticData;  // by pet
};

struct TalentCost {
  uint32_t m_uiLimit = 0;  // the player's level needed
  uint32_t m_uiCost = 0;   // talent points
};

struct TalentInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiSummonerID = 0;  // the pet
  uint32_t m_talentID = 0;
  uint32_t m_uiSkillId = 0;        // the talent's own skill
  uint32_t m_uiTargetSkillId = 0;  // the pet's skill that it lets trigger more often
  uint32_t m_uiTalentType = 0;
  uint32_t m_uiMaxLv = 0;
  List<TalentCost> limitList;   // of talent levels 1 to the highest
  List<uint32_t> listIncrease;  // of the trigger rate, at talent levels 1 to 5
};

class TalentInfoStaticDataSingleton : public Table<TalentInfoStaticDataSingleton, &TalentInfoStaticData::m_uiID> {
 public:
  void Load();
  // Both take the first row with that skill of its own.
  RowRef<TalentInfoStaticData> GetStaticDataBySkillID(uint32_t uiId) const;
  uint32_t GetSkillTalentType(uint32_t uiSkillId) const;  // 0 when no row has the skill
  // What the talents of a side's pet add to the trigger rate of its skill in the running battle.
  uint32_t GetSkillRate(bool bFriend, uint32_t uiSkillId, uint32_t uiSkillLevel) const;

  RowIndex<TalentInfoStaticData, uint32_t> m_mapStaticDataSkillID;
  RowGroups<TalentInfoStaticData, uint32_t> m_mapList;  // by pet
};
