/*
 * Fills three tables from data files: battle effects by name, effects on hero models in the lobby,
 * and camera shakes. The ROW blocks tie fields to columns, while the fields given as MEMBER are
 * read by hand in ReadProjectile and ReadDirect. An effect's plain columns are read first, and its
 * type then decides which one of the three parameter blocks gets a value. Load has to run before
 * the lookups, which answer null when nothing matches.
 */
#include "tables/visual_effects.h"

#include "engine/log.h"
#include "tables/columns.h"

ROW(VFXStaticData) {
  COLUMN(m_strName, "Name");
  COLUMN(m_strRes, "Res");
  COLUMN(m_eType, "Type");
  COLUMN(m_strSound, "Sound");
}
ROW(ShowVFXParam) { COLUMN(m_ePosType, "ShowPosType"); }
ROW(ProjectileVFXParam) {
  MEMBER(m_vecBorn);
  COLUMN(m_fSpeed, "Speed");
  COLUMN(m_fAcceleration, "Acceleration");
  MEMBER(m_bKeepFloor);
  COLUMN(m_strDirect, "ProjectileDirect");
  MEMBER(m_bDestroyWhenHit);
}
ROW(DirectVFXParam) {
  COLUMN(m_ePosType, "EffectPosType");
  COLUMN(m_uiEffectCount, "EffectCount");
  MEMBER(m_fEffectDelay);
  MEMBER(m_fEffectInterval);
  MEMBER(m_fEffectKeepTime);
  MEMBER(m_ListRealHit);
  MEMBER(m_ListHitAnimatorIndex);
  MEMBER(m_strHit);
}
ROW(VFXBodyBindStaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_uiJobId, "JobID", To("JobStaticData"));
  COLUMN(m_skinType, "SkinIndex");
  // Reads Bone1 to Bone5. Entry i belongs with entry i of the effects below, so both need the same
  // range.
  COLUMN(m_ListBoneName, "Bone#", Numbered(1, 5));
  COLUMN(m_ListRes, "Effect#", Numbered(1, 5));
}
TABLE(VFXStaticDataSingleton, GetStaticDataByColor, GetStaticDataBodyBind, m_mapStaticDataBodyBind)

ROW(VFXLobbyShowData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_strNote, "Note", Strict);
  COLUMN(m_uiSkinIndex, "SkinIndex");
  COLUMN(m_strRes, "Res", Strict);
}
TABLE(VFXLobbyShowStaticDataSingleton, GetStaticDataBySkinIndex)

ROW(CameraShakeStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_fPositionX, "PositionX");
  COLUMN(m_fPositionY, "PositionY");
  COLUMN(m_fPositionZ, "PositionZ");
  COLUMN(m_fRotationX, "RotationX");
  COLUMN(m_fRotationY, "RotationY");
  COLUMN(m_fRotationZ, "RotationZ");
  COLUMN(m_fFadeIn, "FadeIn");
  COLUMN(m_fFadeOut, "FadeOut");
  COLUMN(m_fMagnitude, "Magnitude");
  COLUMN(m_fRoughness, "Roughness");
}
TABLE(CameraShakeStaticDataSingleton)

namespace {

ProjectileVFXParam ReadProjectile(const Cells& cells) {
  ProjectileVFXParam projectile;
  cells.Fill(projectile);
  // An empty cell leaves m_vecBorn as constructed, and members after the third are ignored.
  std::vector<float> born = cells["Born"].Floats(Keep::NoEmpties);
  if (born.size() == 1 || born.size() == 2) cells["Born"].Fail("has fewer than 3 members");
  if (!born.empty()) projectile.m_vecBorn = {born[0], born[1], born[2]};
  projectile.m_bKeepFloor = cells["KeepFloor"].Signed() > 0;
  projectile.m_bDestroyWhenHit = cells["DestroyWhenHit"].Signed() > 0;
  return projectile;
}

DirectVFXParam ReadDirect(const Cells& cells) {
  DirectVFXParam direct;
  cells.Fill(direct);
  // Without hits, the times and lists keep their defaults, whatever their cells hold.
  if (!direct.m_uiEffectCount) return direct;
  direct.m_fEffectDelay = cells["EffectDelay"].Float();
  direct.m_fEffectInterval = cells["EffectInterval"].Float();
  direct.m_fEffectKeepTime = cells["EffectKeepTime"].Float();
  // The numbers come unsigned, so the cast brings the sign back: a -1 held as 4294967295 counts as
  // false.
  for (uint32_t flag : cells["EffectRealHit"].Integers(Keep::NoEmpties))
    direct.m_ListRealHit.push_back(int32_t(flag) > 0);
  // Keeps the rule of at least one flag for each hit: 3 hits with the single flag 1 give true,
  // false, false. A longer list isn't cut.
  if (direct.m_ListRealHit.size() < direct.m_uiEffectCount) direct.m_ListRealHit.resize(direct.m_uiEffectCount);
  for (uint32_t index : cells["EffectHitAnimatorIndex"].Integers(Keep::NoEmpties))
    direct.m_ListHitAnimatorIndex.push_back(int32_t(index));
  direct.m_strHit = cells["EffectHit"].Text();
  return direct;
}

}  // namespace

// The order of the files decides between equal names, since LoadFile keeps the first: a row of
// VFXSkillInfo wins over one of VFXCommonInfo.
void VFXStaticDataSingleton::Load() {
  LoadFile("VFXSkillInfo");
  LoadFile("VFXScrollInfo");
  LoadFile("VFXCommonInfo");
  LoadBodyBindFile("VFXBodyBindInfo");
}

void VFXStaticDataSingleton::LoadFile(const std::string& file) {
  ReadCells(file, [&](const Cells& cells) {
    if (std::string name = cells["Name"].Text(); m_mapStaticData.Find(name)) {
      WriteLog(LogLevel::Error, file + " : " + name);
      return true;
    }
    // This step relies on m_eType having been read already. A row of type None ends up with no
    // parameter block.
    return AddTo(m_mapStaticData, [](VFXStaticData& row, const Cells& cells) {
      if (row.m_eType == VFXStaticData::eType::Show) cells.Fill(row.m_Show.emplace());
      if (row.m_eType == VFXStaticData::eType::Projectile) row.m_Projectile = ReadProjectile(cells);
      if (row.m_eType == VFXStaticData::eType::Direct) row.m_Direct = ReadDirect(cells);
    })(cells);
  });
}

void VFXStaticDataSingleton::LoadBodyBindFile(const std::string& file) { ReadTable(file, m_mapStaticDataBodyBind); }

// An exact match wins whatever the colour is. Otherwise colour 2 turns "Slash" into "Slash_G";
// colour 0 and numbers from 6 on have no ending and give null.
RowRef<VFXStaticData> VFXStaticDataSingleton::GetStaticDataByColor(const std::string& name, eColor color) const {
  if (RowRef<VFXStaticData> row = GetStaticData(name)) return row;
  constexpr const char* endings[] = {"", "_R", "_G", "_B", "_W", "_D"};
  if (size_t(color) < 1 || size_t(color) >= std::size(endings)) return nullptr;
  return GetStaticData(name + endings[size_t(color)]);
}

RowRef<VFXBodyBindStaticData> VFXStaticDataSingleton::GetStaticDataBodyBind(uint32_t jobId,
                                                                            const std::string& skinType) const {
  // A scan, because the rows are keyed by m_uiId and not by job and skin. The first match is
  // returned.
  for (const VFXBodyBindStaticData& row : m_mapStaticDataBodyBind)
    if (row.m_uiJobId == jobId && row.m_skinType == skinType) return &row;
  return nullptr;
}

void VFXLobbyShowStaticDataSingleton::Load() {
  ReadTable("VFXLobbyShow", m_mapStaticData);
  // Has to follow ReadTable, because the list refers to rows that the map holds.
  m_by_id = SortedBy(m_mapStaticData, &VFXLobbyShowData::m_uiID);
}

// Walks m_by_id, so that among several matches the order of the IDs decides and not the order of
// the map.
RowRef<VFXLobbyShowData> VFXLobbyShowStaticDataSingleton::GetStaticDataBySkinIndex(uint32_t skinIndex,
                                                                                   uint32_t heroId) const {
  for (RowRef<VFXLobbyShowData> row : m_by_id)
    if (row->m_uiSkinIndex == skinIndex && row->m_uiHeroID == heroId) return row;
  return nullptr;
}

void CameraShakeStaticDataSingleton::Load() { ReadTable("CameraShakeInfo", m_mapStaticData); }
