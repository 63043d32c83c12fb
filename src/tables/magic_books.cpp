/*
 * Reads five tables on magic books and answers lookups in them, by id through the index or by
 * other fields with a linear scan. MagicItem translates between item ids and row ids: it checks
 * the range, subtracts its start and asks the singleton, so Load has to run first. Rows refer to
 * each other by id, and a caller follows such an id with another lookup.
 */
#include "tables/magic_books.h"

#include "tables/columns.h"
#include "tables/feature_gates.h"

ROW(MagicBookCfg) {
  COLUMN(id, "ID");
  COLUMN(m_BookName, "Name");
  COLUMN(order, "Order");
  COLUMN(m_GroupID, "GroupID");
  // Despite its name this is the id of a MagicPageBuffCfg row; the skill itself is named by that
  // row's skillID.
  COLUMN(m_SkillID, "Skill", To("MagicPageBuffCfg"));
  COLUMN(m_ItemID, "Item", To("ItemStaticData"));
  COLUMN(m_Quality, "Rarity");
  COLUMN(m_Slot, "Slot");
  COLUMN(m_KnowledgeNum, "ChangeExp");
  MEMBER(prefabName);
  MEMBER(briefText);
}
ROW(MagicPageCfg) {
  COLUMN(id, "ID");
  COLUMN(order, "Order");
  COLUMN(itemID, "Item", To("ItemStaticData"));
  COLUMN(m_PageName, "Name");
  COLUMN(m_Quality, "Rarity");
  COLUMN(m_RandomBuff, "RanBuff", Elements | To("MagicPageBuffCfg"));
  COLUMN(m_BuffRate, "RanBuff", Elements);
  COLUMN(m_BaseBuff, "BaseBuff", To("MagicPageBuffCfg"));
  COLUMN(m_GroupID, "EqGroupID");
  MEMBER(bookName);
  MEMBER(briefText);
  MEMBER(m_Icon);
}
ROW(PageDecomposeLevelCfg) {
  COLUMN(id, "ID");
  COLUMN(m_PageLv, "PageLv");
  COLUMN(m_Quality, "Rarity");
  COLUMN(m_CostCoin, "Gold");
  COLUMN(m_GainKnowledgeNum, "ChangeExp");
  COLUMN(m_CostKnowledgeNum, "Exp");
}
ROW(MagicPageBuffCfg) {
  COLUMN(m_BuffID, "ID");
  COLUMN(m_BuffName, "Name");
  COLUMN(m_BuffValue, "Base");
  COLUMN(m_Rate, "Rate");
  COLUMN(m_BuffType, "BuffType");
  COLUMN(m_ValueType, "ValueType");
  COLUMN(m_LangDetail, "Lang", Lang);
  COLUMN(skillID, "SkillId", To("SkillStaticData"));
  MEMBER(skillPrefabName);
}
ROW(MagicItemCostCfg) {
  // The key is the item's own id, which lets GetCostItemByQuality find an item's worth directly.
  COLUMN(id, "ID", To("ItemStaticData"));
  COLUMN(itemCost, "ChangeExp");
}
TABLE(MagicBookStaticDataSingleton, GetBookCfg, GetPageCfg, GetCostByID, GetBuffCfg, GetCostByLevelAndQuality,
      GetCostItemByQuality, GetBuffCfgBySkillID, MeetOpenCondition, m_MagicBook, m_MagicPage, m_MagicCost, m_MagicBuff,
      m_ItemCostCfg)

namespace {

constexpr uint32_t kFirstBookItem = 100000, kFirstPageItem = 200000, kMagicItemRange = 100000;

}  // namespace

// The unsigned subtraction tests both bounds at once: 100005 gives 5 and passes, 99999 wraps round
// to 4294967295 and fails, and 200000 gives 100000, the first value that is too large.
bool MagicItem::IsBook(uint32_t item) { return item - kFirstBookItem < kMagicItemRange; }
bool MagicItem::IsPage(uint32_t item) { return item - kFirstPageItem < kMagicItemRange; }
// Rows have to stay below 100000, as nothing is checked here: book row 100000 would give 200000,
// which IsPage claims.
uint32_t MagicItem::ParseMagicBook(uint32_t row) { return kFirstBookItem + row; }
uint32_t MagicItem::ParseMagicPage(uint32_t row) { return kFirstPageItem + row; }

// Item 100012 is book row 12. An id outside the range of books gives null without a lookup.
RowRef<MagicBookCfg> MagicItem::GetBookCfg(uint32_t item) {
  return IsBook(item) ? MagicBookStaticDataSingleton::Instance()->GetBookCfg(item - kFirstBookItem) : nullptr;
}

RowRef<MagicPageCfg> MagicItem::GetPageCfg(uint32_t item) {
  return IsPage(item) ? MagicBookStaticDataSingleton::Instance()->GetPageCfg(item - kFirstPageItem) : nullptr;
}

void MagicBookStaticDataSingleton::Load() {
  ReadTable("Magicbookinfo", m_MagicBook);
  ReadTable("MagicbookPage", m_MagicPage);
  ReadTable("MagicbookValue", m_MagicCost);
  ReadTable("MagicbookBuff", m_MagicBuff);
  ReadTable("MaitemValue", m_ItemCostCfg);
}

RowRef<MagicBookCfg> MagicBookStaticDataSingleton::GetBookCfg(uint32_t id) const { return m_MagicBook.Find(id); }

RowRef<MagicPageCfg> MagicBookStaticDataSingleton::GetPageCfg(uint32_t id) const { return m_MagicPage.Find(id); }

RowRef<PageDecomposeLevelCfg> MagicBookStaticDataSingleton::GetCostByID(uint32_t id) const {
  return m_MagicCost.Find(id);
}

RowRef<MagicPageBuffCfg> MagicBookStaticDataSingleton::GetBuffCfg(uint32_t id) const { return m_MagicBuff.Find(id); }

// The table is indexed by id, so this walks it and returns the first row that matches both values
// exactly; there is no fallback to a nearby level.
RowRef<PageDecomposeLevelCfg> MagicBookStaticDataSingleton::GetCostByLevelAndQuality(int32_t level,
                                                                                     int32_t quality) const {
  for (const PageDecomposeLevelCfg& row : m_MagicCost)
    if (row.m_PageLv == level && row.m_Quality == quality) return &row;
  return nullptr;
}

// Looks up by item id, not by quality.
int32_t MagicBookStaticDataSingleton::GetCostItemByQuality(int32_t itemID) const {
  RowRef<MagicItemCostCfg> item = m_ItemCostCfg.Find(itemID);
  return item ? item->itemCost : 0;
}

// Rows that grant no skill hold 0, so asking for 0 gives the first of those and not null.
RowRef<MagicPageBuffCfg> MagicBookStaticDataSingleton::GetBuffCfgBySkillID(int32_t skillID) const {
  for (const MagicPageBuffCfg& row : m_MagicBuff)
    if (row.skillID == skillID) return &row;
  return nullptr;
}

bool MagicBookStaticDataSingleton::MeetOpenCondition() const {
  return UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType(36));
}
