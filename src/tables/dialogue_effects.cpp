/*
 * Reads five independent tables of what dialogue lines refer to by text id, and looks rows up in
 * them. Each Load method fills one table through ReadNamedRows, which passes over rows with a
 * blank id and hands the others to an optional finishing step. That step fills the fields that
 * have no column of their own in the ROW lists. As no two loaders share a table, their order among
 * themselves doesn't matter.
 */
#include "tables/dialogue_effects.h"

#include "tables/columns.h"

ROW(DialogBGStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_strRes, "Res");
  COLUMN(m_eType, "Type");
  // These three have no column here because their cells may be empty; LoadBG fills them and takes
  // an empty cell as 0.
  MEMBER(m_fTime);
  MEMBER(m_fParam1);
  MEMBER(m_fParam2);
  COLUMN(m_strEffect, "Effect");
  COLUMN(m_strMat, "Mat");
}
ROW(DialogRoleStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_strPlayerIcon, "PlayerIcon");
  // LoadRole fills both drawing fields, so that a role without a drawing can leave the cells empty
  // and get 0.
  MEMBER(m_uiDrawingId);
  MEMBER(m_uiDrawingIndex);
  COLUMN(m_strItemIcon, "ItemIcon");
  COLUMN(m_strMat, "Mat");
  COLUMN(m_strFace, "Face", Optional);
}
ROW(DialogBGMStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_strRes, "Res");
}
ROW(DialogSoundStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_strRes, "Res");
}
ROW(DialogShakeStaticData) {
  COLUMN(m_strID, "ID");
  COLUMN(m_fTime, "Time");
  // One vector made of three cells, X, Y and Z, so no single column can fill it; LoadShake puts it
  // together.
  MEMBER(m_vStrength);
  COLUMN(m_fVibrato, "Vibrato");
  COLUMN(m_fRandomness, "Randomness");
}
TABLE(DialogEffectStaticDataSingleton, LoadBG, LoadRole, LoadBGM, LoadSound, LoadShake, GetBGStaticData,
      GetRoleStaticData, GetBGMStaticData, GetSoundStaticData, GetShakeStaticData, m_mapBGStaticData,
      m_mapRoleStaticData, m_mapBGMStaticData, m_mapSoundStaticData, m_mapShakeStaticData)

namespace {

// Rows without an id are left out unread.
template <class Rows, class Finish = std::nullptr_t>
void ReadNamedRows(const std::string& file, Rows& rows, Finish finish = nullptr) {
  // For a blank id the left side is already true, so add isn't called: no row is stored and finish
  // doesn't run. Checks placed in finish can therefore count on an id.
  ReadCells(file, [add = AddTo(rows, finish)](const Cells& cells) { return cells["ID"].Text().empty() || add(cells); });
}

// The test for empty text comes first so that Float is asked only about cells with something in
// them.
float FloatOrZero(const Cell& cell) { return cell.Text().empty() ? 0 : cell.Float(); }
uint32_t UnsignedOrZero(const Cell& cell) { return cell.Text().empty() ? 0 : cell.Unsigned(); }

}  // namespace

void DialogEffectStaticDataSingleton::Load() {
  LoadBG();
  LoadRole();
  LoadBGM();
  LoadSound();
  LoadShake();
}

void DialogEffectStaticDataSingleton::LoadBG() {
  ReadNamedRows("DialogBG", m_mapBGStaticData, [](DialogBGStaticData& row, const Cells& cells) {
    row.m_fParam1 = FloatOrZero(cells["Param1"]);
    row.m_fParam2 = FloatOrZero(cells["Param2"]);
    row.m_fTime = FloatOrZero(cells["Time"]);
  });
}

void DialogEffectStaticDataSingleton::LoadRole() {
  ReadNamedRows("DialogRole", m_mapRoleStaticData, [](DialogRoleStaticData& row, const Cells& cells) {
    row.m_uiDrawingId = UnsignedOrZero(cells["DrawingId"]);
    row.m_uiDrawingIndex = UnsignedOrZero(cells["DrawingIndex"]);
    // Has to follow the reading of m_uiDrawingId above, or it would refer to the default 0 in each
    // row.
    cells.Refer("HeroDrawingStaticData", row.m_uiDrawingId);
  });
}

void DialogEffectStaticDataSingleton::LoadBGM() { ReadNamedRows("DialogBGM", m_mapBGMStaticData); }

void DialogEffectStaticDataSingleton::LoadSound() { ReadNamedRows("DialogSound", m_mapSoundStaticData); }

void DialogEffectStaticDataSingleton::LoadShake() {
  ReadNamedRows("DialogShake", m_mapShakeStaticData, [](DialogShakeStaticData& row, const Cells& cells) {
    // Read without FloatOrZero, unlike the numbers of LoadBG, so an empty cell is not turned into
    // 0 here.
    row.m_vStrength = {cells["X"].Float(), cells["Y"].Float(), cells["Z"].Float()};
  });
}

// As with the other getters, an id that the table lacks gives a null reference, so test the result
// before using it.
RowRef<DialogBGStaticData> DialogEffectStaticDataSingleton::GetBGStaticData(const std::string& strName) const {
  return m_mapBGStaticData.Find(strName);
}
RowRef<DialogRoleStaticData> DialogEffectStaticDataSingleton::GetRoleStaticData(const std::string& strName) const {
  return m_mapRoleStaticData.Find(strName);
}
RowRef<DialogBGMStaticData> DialogEffectStaticDataSingleton::GetBGMStaticData(const std::string& strName) const {
  return m_mapBGMStaticData.Find(strName);
}
RowRef<DialogSoundStaticData> DialogEffectStaticDataSingleton::GetSoundStaticData(const std::string& strName) const {
  return m_mapSoundStaticData.Find(strName);
}
RowRef<DialogShakeStaticData> DialogEffectStaticDataSingleton::GetShakeStaticData(const std::string& strName) const {
  return m_mapShakeStaticData.Find(strName);
}
