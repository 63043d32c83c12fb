/*
 * Loads the entries of the adventure hub and the daily hub, each into rows found by id. The daily
 * table also carries the picture behind its screen, in a row with id 0 that is kept apart from the
 * entries. Visibility, opening and order are only stored here; nothing in the lookups applies
 * them.
 */
#include "tables/battle_hubs.h"

#include "tables/columns.h"

ROW(SortAdventureInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(Note, "Note");
  COLUMN(Order, "Order");
  COLUMN(Type, "Type");
  COLUMN(m_IfShow, "IfShow");
  COLUMN(IfOpen, "IfOpen");
  COLUMN(UnlockSetID, "UnlockSetID", To("UnlockSetStaicData"));
  COLUMN(PicIcon, "PicIcon");
  COLUMN(PicName, "PicName");
  COLUMN(PicBg, "PicBg");
  MEMBER(m_ListVoice);
  MEMBER(m_ListLockVoice);
}
TABLE(SortAdventureInfoStaticDataSingleton, m_SortAdvInfoStaticData)

ROW(SortDailyInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(PicIcon, "PicIcon");
  COLUMN(Note, "Note");
  COLUMN(Order, "Order");
  COLUMN(Type, "Type");
  COLUMN(m_IfShow, "IfShow");
  COLUMN(IfOpen, "IfOpen");
  COLUMN(ExtraType, "ExtraType");
  COLUMN(UnlockSetID, "UnlockSetID", To("UnlockSetStaicData"));
  COLUMN(PicName, "PicName");
  COLUMN(PicTag, "PicTag");
  COLUMN(ExtraGameConfig, "ExtraGameConfig", To("GameConfigStaticData"));
  COLUMN(ExtraTimeStart, "ExtraTimeStart");
  COLUMN(ExtraTimeEnd, "ExtraTimeEnd");
  MEMBER(m_ListVoice);
  MEMBER(m_ListLockVoice);
}
TABLE(SortDailyInfoStaticSingleton, GetDailyBGImage, m_SortAdvInfoStaticData)

void SortAdventureInfoStaticDataSingleton::Load() { ReadTable("SortAdventureInfo", m_SortAdvInfoStaticData); }

RowRef<SortAdventureInfoData> SortAdventureInfoStaticDataSingleton::GetStaticData(uint32_t uiId) const {
  // Finds an entry whatever its m_IfShow and IfOpen say, so the caller has to look at them.
  return m_SortAdvInfoStaticData.Find(uiId);
}

void SortDailyInfoStaticSingleton::Load() {
  ReadCells("SortDailyInfo", [this](const Cells& cells) {
    // Ordinary rows go on to the entries. The row with id 0 must not, or code that walks the
    // entries would meet one that is only a background.
    if (cells["ID"].Unsigned() != 0) return AddTo(m_SortAdvInfoStaticData)(cells);
    // If several rows have id 0 the last one counts; with none the picture name stays empty.
    m_DailyBackGroundImage.PicIcon = cells["PicIcon"].Text();
    return true;
  });
}

RowRef<SortDailyInfoData> SortDailyInfoStaticSingleton::GetStaticData(uint32_t uiId) const {
  return m_SortAdvInfoStaticData.Find(uiId);
}

// Refers to the stored name itself, so a caller who keeps the reference sees what a later load
// writes there.
const std::string& SortDailyInfoStaticSingleton::GetDailyBGImage() const { return m_DailyBackGroundImage.PicIcon; }
