// Jobs: the class, base attributes and model of a hero, pet or enemy; and what a class adds at each rarity.
#pragma once

#include "foundation/hero_types.h"
#include "tables/table.h"

struct JobStaticData {
  std::string GetColorName() const;  // "Red"; names the folder of the model, as do the next two
  std::string GetSex() const;
  std::string GetRace() const;
  bool IsHuman() const;

  uint32_t m_uiID = 0;
  std::string m_strName;
  std::string m_strDisplayName;
  std::string m_strPrefab;
  eHeroJob m_eHeroJob{};
  uint32_t m_uiType = 0;
  eColor m_eColor{};
  uint32_t m_uiRace = 0;
  uint32_t m_uiSex = 0;
  uint32_t m_uiHP = 0;
  uint32_t m_uiSpeed = 0;
  uint32_t m_uiCritical = 0;
  uint32_t m_uiInsight = 0;
  uint32_t m_uiEndurance = 0;
  std::string m_sMonsterValue;  // "Var003"; stands for the race in the model's path of those that aren't human
  ePosition m_eRole{};
  float m_fHudHeight = 0;
  float m_fBodyRadius = 0;
  float m_fBodyScale = 0;
  float m_fHeadScale = 0;
};

struct JobAttr {
  uint32_t m_uiHP = 0;
  uint32_t m_uiSpeed = 0;
  uint32_t m_uiCritical = 0;
  uint32_t m_uiInsight = 0;
  uint32_t m_uiEndurance = 0;
};

struct ClassAttr {
  std::unordered_map<uint32_t, JobAttr> jaDict;  // by rarity
};

class JobStaticDataSingleton : public Table<JobStaticDataSingleton, &JobStaticData::m_uiID> {
 public:
  void Load();
  // Null for a class without attributes; throws for a rarity that the class lacks.
  RowRef<JobAttr> GetRarityData(eHeroJob heroJob, uint32_t rarity) const;
  std::string GetJobName(eHeroJob heroJob) const;  // empty for an unknown class

  std::unordered_map<eHeroJob, ClassAttr> m_mapStaticClassData;
  std::unordered_map<eHeroJob, std::string> m_mapStaticClassName;
};

RowRef<JobStaticData> JobRow(uint32_t id);  // null for an unknown id
