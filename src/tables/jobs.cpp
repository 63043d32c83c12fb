/*
 * Turns two sheets into the job table. JobInfo fills one row for each job, while ClassattrInfo
 * fills two maps keyed by class: its display name, and its attributes at each rarity. Lookups by
 * job id go to the rows; GetRarityData and GetJobName go to the maps and take the class, which a
 * row holds as m_eHeroJob.
 */
#include "tables/jobs.h"

#include "tables/columns.h"

ROW(JobStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strPrefab, "Prefab", Strict);
  COLUMN(m_eHeroJob, "ClassID");
  COLUMN(m_uiType, "Type");
  COLUMN(m_eColor, "Color");
  COLUMN(m_uiRace, "Race");
  COLUMN(m_uiSex, "Sex");
  COLUMN(m_uiHP, "HP");
  COLUMN(m_uiSpeed, "Speed");
  COLUMN(m_uiCritical, "Critical");
  COLUMN(m_uiInsight, "Insight");
  COLUMN(m_uiEndurance, "Endurance");
  MEMBER(m_sMonsterValue);
  COLUMN(m_eRole, "Role");
  COLUMN(m_fHudHeight, "HudHeight");
  COLUMN(m_fBodyRadius, "BodyRadius");
  COLUMN(m_fBodyScale, "BodyScale");
  COLUMN(m_fHeadScale, "HeadScale");
  MEMBER(GetColorName);
  MEMBER(GetSex);
  MEMBER(GetRace);
  MEMBER(IsHuman);
}
ROW(JobAttr) {
  MEMBER(m_uiHP);
  MEMBER(m_uiSpeed);
  MEMBER(m_uiCritical);
  MEMBER(m_uiInsight);
  MEMBER(m_uiEndurance);
}
TABLE(JobStaticDataSingleton, GetRarityData, GetJobName)

std::string JobStaticData::GetColorName() const {
  // Indexed by the number of eColor, so the order must follow that enum. A negative number would
  // become a huge size_t and fail the range test below, as one past the end does.
  constexpr const char* names[] = {"", "Red", "Green", "Blue", "White", "Dark"};
  return size_t(m_eColor) < std::size(names) ? names[size_t(m_eColor)] : "";
}

std::string JobStaticData::GetSex() const { return m_uiSex == 1 ? "Male" : m_uiSex == 2 ? "Female" : ""; }

std::string JobStaticData::GetRace() const {
  // Race 0 passes IsHuman, so it needs a test of its own. Race 1 gives Human, 3 gives Human3, and
  // 9 or more gives an empty string.
  if (m_uiRace == 0 || !IsHuman()) return "";
  return m_uiRace == 1 ? "Human" : "Human" + std::to_string(m_uiRace);
}

bool JobStaticData::IsHuman() const { return m_uiRace < 9; }

void JobStaticDataSingleton::Load() {
  ReadTable("JobInfo", m_mapStaticData, [](JobStaticData& row, const Cells& cells) {
    // The zeros are a fixed prefix, not padding: 3 gives Var003, but 12 gives Var0012.
    row.m_sMonsterValue = "Var00" + std::to_string(cells["MonsterValue"].Unsigned());
  });
  ReadCells("ClassattrInfo", [this](const Cells& cells) {
    eHeroJob job = eHeroJob(cells["ClassID"].Signed());
    // A class can have a row for each rarity. The first one names it, and try_emplace leaves that
    // name alone afterwards.
    m_mapStaticClassName.try_emplace(job, cells["DisplayName"].Text());
    // The order in the cell isn't that of JobAttr: speed comes last, at index 5, so all six
    // numbers must be there.
    std::vector<uint32_t> values = cells["ClassAttr"].Integers(Keep::Exactly, 6);
    m_mapStaticClassData[job].jaDict[cells["Rarity"].Unsigned()] = {.m_uiHP = values[0],
                                                                    .m_uiSpeed = values[5],
                                                                    .m_uiCritical = values[2],
                                                                    .m_uiInsight = values[3],
                                                                    .m_uiEndurance = values[4]};
    return true;
  });
}

RowRef<JobAttr> JobStaticDataSingleton::GetRarityData(eHeroJob heroJob, uint32_t rarity) const {
  const ClassAttr* attributes = Find(m_mapStaticClassData, heroJob);
  return attributes ? &At(attributes->jaDict, rarity) : nullptr;
}

std::string JobStaticDataSingleton::GetJobName(eHeroJob heroJob) const {
  const std::string* name = Find(m_mapStaticClassName, heroJob);
  return name ? *name : std::string();
}

RowRef<JobStaticData> JobRow(uint32_t id) { return JobStaticDataSingleton::Instance()->GetStaticData(id); }
