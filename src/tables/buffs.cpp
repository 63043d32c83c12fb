/*
 * Loads what buffs do and how the battle screen shows them, as two separate tables. The buff load
 * also gathers a list of distinct icons and an index from group and position to buff id. A buff
 * finds its display row by two numbers, its state and its colour, so both tables must be loaded
 * before GetBuffBaseByStatic can match anything.
 */
#include "tables/buffs.h"

#include "engine/style.h"
#include "engine/text.h"
#include "tables/columns.h"

ROW(BuffStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strRefName, "RefName", Strict);
  COLUMN(m_eStateType, "StateType");
  COLUMN(m_iHp, "HP");
  COLUMN(m_iCritical, "Critical");
  COLUMN(m_iInsight, "Insight");
  COLUMN(m_iSpeed, "Speed");
  COLUMN(m_iExtraAttack, "ExtraAttack");
  COLUMN(m_iExtraPower, "ExtraPower");
  COLUMN(m_iExtraMagic, "MPower");
  COLUMN(m_iExtraCost, "ExtraCost");
  COLUMN(m_iArmor, "Armor");
  COLUMN(m_iArmorMaxUp, "ArmorMaxUp");
  COLUMN(m_iValue, "Value");
  COLUMN(m_uiTurn, "Turn");
  COLUMN(m_Color, "Color");
  COLUMN(m_bBuff, "IsBufforDebuff");
  COLUMN(m_strIcon, "Icon", Strict);
  MEMBER(m_bShowIcon);
  COLUMN(m_strDes, "Des", Strict);
  COLUMN(m_uiGroupID, "GroupID");
  COLUMN(m_uiGroupIndex, "GroupIndex");
  COLUMN(m_IsEnviour, "BuffType", TextFlag);
}
TABLE(BuffStaticDataSingleton, GetBuffDataById, GetBuffGroupData, m_ListIcon)

ROW(BuffShowBase) {
  COLUMN(id, "ID");
  COLUMN(m_Icon, "Icon");
  COLUMN(m_ShowPlus, "ShowPlus");
  COLUMN(m_ShowLimit, "ShowLimit");
  COLUMN(m_ShowText, "ShowText");
  MEMBER(m_TextColor);
  MEMBER(m_LessTextColor);
  COLUMN(m_Twinkle, "Twinkle");
  COLUMN(m_AttrType, "AttrRead");
  COLUMN(m_NormalBrief, "NormalBrief", Lang);
  COLUMN(m_LessBrief, "LessBrief", Lang);
  COLUMN(m_ShowTimes, "ShowTimes");
  COLUMN(m_Color, "Color");
  COLUMN(m_ShowStrip, "ShowStrip");
  COLUMN(m_BuffShowDes, "BuffDes", Lang);
  COLUMN(buffTextTime, "BuffDesDelay");
  COLUMN(valueType, "ValueType");
}
TABLE(BuffShowStaticDataSingleton, GetShowList, GetBuffByTypeAndColor, GetBuffBaseByStatic, ParseColor, m_ShowBuffList)

namespace {

// Ignores case and surrounding blanks, so " True " counts as true. A bare JSON true without quotes
// fails, as StrictText takes only quoted text.
bool ReadBoolean(const Cell& cell) {
  std::string text = LowerCase(Trim(cell.StrictText()));
  if (text != "true" && text != "false") cell.Fail("is neither true nor false");
  return text == "true";
}

// Digits after the sixth are dropped: "FF8000CC" is read as "#FF8000".
Color ColorOf(const std::string& digits) { return Style::ReadColor("#" + digits.substr(0, 6)); }

Color ReadColor(const Cell& cell) {
  try {
    // An error thrown in here knows nothing of the column, so it is replaced by one that names the
    // cell.
    return ColorOf(cell.Text());
  } catch (const Error&) {
    cell.Fail("is no colour of six digits");
  }
}

}  // namespace

void BuffStaticDataSingleton::Load() {
  ReadTable("BuffInfo", m_mapStaticData,
            [](BuffStaticData& row, const Cells& cells) { row.m_bShowIcon = ReadBoolean(cells["ShowIcon"]); });
  for (const BuffStaticData& row : m_mapStaticData) {
    // Each icon is listed once, at its first use; buffs without an icon add nothing.
    if (!row.m_strIcon.empty() && std::ranges::find(m_ListIcon, row.m_strIcon) == m_ListIcon.end())
      m_ListIcon.push_back(row.m_strIcon);
    // Group 0 means no group. If two buffs share group and index, the one met first stays, because
    // try_emplace leaves an existing entry alone.
    if (row.m_uiGroupID) m_mapGroupStaticData[row.m_uiGroupID].try_emplace(row.m_uiGroupIndex, row.m_uiID);
  }
}

RowRef<BuffStaticData> BuffStaticDataSingleton::GetBuffDataById(uint32_t id) const { return GetStaticData(id); }

const BuffGroup* BuffStaticDataSingleton::GetBuffGroupData(uint32_t groupId) const {
  return Find(m_mapGroupStaticData, groupId);
}

void BuffShowStaticDataSingleton::Load() {
  ReadTable("BuffShow", m_rows, [](BuffShowBase& row, const Cells& cells) {
    row.m_TextColor = ReadColor(cells["TextColor"]);
    row.m_LessTextColor = ReadColor(cells["LessTextColor"]);
  });
  m_ShowBuffList = ListOf(m_rows);
}

const List<RowRef<BuffShowBase>>& BuffShowStaticDataSingleton::GetShowList() const { return m_ShowBuffList; }

// Searches from the front, so the first row wins where several share type and colour. Null if none
// fits.
RowRef<BuffShowBase> BuffShowStaticDataSingleton::GetBuffByTypeAndColor(int32_t type, int32_t color) const {
  for (RowRef<BuffShowBase> row : m_ShowBuffList)
    if (int32_t(row->m_AttrType) == type && row->m_Color == color) return row;
  return nullptr;
}

RowRef<BuffShowBase> BuffShowStaticDataSingleton::GetBuffBaseByStatic(RowRef<BuffStaticData> buff) const {
  // Only the numbers must agree, not the names of the two enums: a buff in eStateType::Taunt,
  // number 9, gets the row whose m_AttrType is 9, which BuffShowAttr calls Confine. The buff must
  // not be null.
  return GetBuffByTypeAndColor(int32_t(buff->m_eStateType), buff->m_Color);
}

Color BuffShowStaticDataSingleton::ParseColor(const std::string& text) const { return ColorOf(text); }
