/*
 * Loads the lobby backgrounds, the pictures for loading screens and the language ids of the
 * loading texts. The three tables are independent of each other; the last is a plain list
 * addressed by position instead of by id.
 */
#include "tables/backgrounds.h"

#include "engine/random.h"
#include "foundation/debug_output.h"
#include "tables/columns.h"
#include "tables/text_source.h"

ROW(BackgroundStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strImageName, "Image");
  COLUMN(m_strNameKey, "Name", Lang);
  COLUMN(m_strFxName, "Effect");
  COLUMN(m_strComeFromShow, "ComeFromShow");
  COLUMN(m_InitGet, "InitGet");
}
TABLE(BackgroundStaticDataSingleton)

void BackgroundStaticDataSingleton::Load() { ReadTable("BackgroundInfo", m_mapStaticData); }

ROW(BackgroudStaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_bgName, "Image");
}
TABLE(RandomLoadBgStaticDataSingleton, GetRandomBackground)

void RandomLoadBgStaticDataSingleton::Load() {
  // A missing table is only logged. The rows then stay empty, and GetRandomBackground answers with
  // an empty name.
  if (ReadTableText("StaticData/LoadingBGInfo.json"))
    ReadTable("LoadingBGInfo", m_mapStaticData);
  else
    DebugOutput::Log("RandomLoadBgStaticDataSingleton Load null == s");
}

std::string RandomLoadBgStaticDataSingleton::GetRandomBackground() const {
  // Has to come before the draw, which needs at least one row to choose from.
  if (m_mapStaticData.empty()) return {};
  const BackgroudStaticData& row = m_mapStaticData[RandomBelow(uint32_t(m_mapStaticData.size()))];
  // Logs the id of the chosen row, which need not equal the position drawn.
  DebugOutput::Log("ranValue:" + std::to_string(row.m_uiId));
  return row.m_bgName;
}

TABLE(LoadingInfoStaticDataSingleton, GetContent, m_ListContent)

void LoadingInfoStaticDataSingleton::Load() {
  ReadCells("LoadingInfo", [&](const Cells& cells) {
    m_ListContent.push_back(cells["Test"].StrictText());
    // Uses the entry just added, so it must follow the push_back.
    cells.Refer("LangStaticData", m_ListContent.back());
    return true;
  });
}

std::string LoadingInfoStaticDataSingleton::GetContent(uint32_t uiIndex) const {
  return uiIndex < m_ListContent.size() ? m_ListContent[uiIndex] : std::string();
}
