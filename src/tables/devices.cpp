/*
 * Answers two questions about a device model: which side margin its screen needs, and whether it
 * is on the graphic list. The margins come from a table file, the list from text that the caller
 * passes in, so both Load methods must run before the look-ups find anything.
 */
#include "tables/devices.h"

#include "foundation/debug_output.h"
#include "tables/columns.h"

ROW(AdaptorPhoneCfg) {
  COLUMN(deviceInfo, "DeviceModel", Strict);
  COLUMN(id, "ID");
  COLUMN(m_XOffset, "Interval");
}
TABLE(AdaptorPhoneStaticDataSingleton, GetPhoneCfg, phoneCfg)

void AdaptorPhoneStaticDataSingleton::Load() { ReadTable("iPhoneAdaptation", phoneCfg); }

// The key is deviceInfo, not the numeric id.
RowRef<AdaptorPhoneCfg> AdaptorPhoneStaticDataSingleton::GetPhoneCfg(std::string_view phone) const {
  return phoneCfg.Find(phone);
}

ROW(GraphicQualityStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strDeviceModel, "DeviceModel", Strict);
}
MEMBERS(GraphicQualityStaticDataSingleton, void, Load, GetStaticData, IsInGraphicList, m_mapStaticData, m_lDeviceList)

void GraphicQualityStaticDataSingleton::Load(const std::string& s) {
  m_mapStaticData.clear();
  // Empty text is not parsed; m_mapStaticData stays empty after the clear above.
  if (s.empty()) return;
  ReadCellsOf("the graphic device list", s, AddTo(m_mapStaticData));
  for (const GraphicQualityStaticData& row : m_mapStaticData) {
    m_lDeviceList.push_back(row.m_strDeviceModel);
    DebugOutput::Log("Graphic Info : " + std::to_string(row.m_uiID));
  }
}

// A linear search that compares whole strings, case included.
bool GraphicQualityStaticDataSingleton::IsInGraphicList(std::string_view deviceModel) const {
  return std::ranges::find(m_lDeviceList, deviceModel) != m_lDeviceList.end();
}
