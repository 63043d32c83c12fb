// The magic books of heroes: books with pages, what they grant, and what making them stronger costs.
#pragma once

#include "tables/table.h"

struct MagicBookCfg {
  uint32_t id = 0;
  std::string m_BookName;
  int32_t order = 0;
  int32_t m_GroupID = 0;  // of the pages that fit
  int32_t m_SkillID = 0;  // the attribute that it grants
  uint32_t m_ItemID = 0;
  int32_t m_Quality = 0;
  int32_t m_Slot = 0;  // open places for pages
  int32_t m_KnowledgeNum = 0;
  std::string prefabName = "Alice";
  std::string briefText = "ValkyrieSide0-2Talk1-3";  // a language id
};

struct MagicPageCfg {
  uint32_t id = 0;
  int32_t order = 0;
  int32_t itemID = 0;
  std::string m_PageName;
  int32_t m_Quality = 0;
  List<int32_t> m_RandomBuff, m_BuffRate;  // the attributes that it may get
  int32_t m_BaseBuff = 0;
  int32_t m_GroupID = 0;
  std::string bookName = "爱丽丝梦游";
  std::string briefText = "ValkyrieSide0-2Talk1-3";  // a language id
  std::string m_Icon = "icon_page_ailisi";
};

// What a page of that quality costs up to that level, and what taking it apart there gives back.
struct PageDecomposeLevelCfg {
  uint32_t id = 0;
  int32_t m_PageLv = 0;
  int32_t m_Quality = 0;
  int32_t m_CostCoin = 0;
  int32_t m_GainKnowledgeNum = 0;
  int32_t m_CostKnowledgeNum = 0;
};

enum class MagicBuffValueTypeEnum { Value, Percent };

// An attribute of a book or a page.
struct MagicPageBuffCfg {
  uint32_t m_BuffID = 0;
  std::string m_BuffName;
  int32_t m_BuffValue = 0;
  int32_t m_Rate = 0;  // more with each level
  int32_t m_BuffType = 0;
  MagicBuffValueTypeEnum m_ValueType{};
  std::string m_LangDetail;
  int32_t skillID = 0;  // the passive skill that it grants, or 0
  std::string skillPrefabName = "MagicBattleShow";
};

// What an item is worth in alchemy.
struct MagicItemCostCfg {
  int32_t id = 0;
  int32_t itemCost = 0;
};

// As items, books and pages have the ids of their rows moved into a range each.
struct MagicItem {
  static bool IsBook(uint32_t item);
  static bool IsPage(uint32_t item);
  static RowRef<MagicBookCfg> GetBookCfg(uint32_t item);
  static RowRef<MagicPageCfg> GetPageCfg(uint32_t item);
  static uint32_t ParseMagicBook(uint32_t row);  // the item's id
  static uint32_t ParseMagicPage(uint32_t row);
};

class MagicBookStaticDataSingleton : public Singleton<MagicBookStaticDataSingleton> {
 public:
  void Load();
  RowRef<MagicBookCfg> GetBookCfg(uint32_t id) const;
  RowRef<MagicPageCfg> GetPageCfg(uint32_t id) const;
  RowRef<PageDecomposeLevelCfg> GetCostByID(uint32_t id) const;
  RowRef<MagicPageBuffCfg> GetBuffCfg(uint32_t id) const;
  RowRef<PageDecomposeLevelCfg> GetCostByLevelAndQuality(int32_t level, int32_t quality) const;
  int32_t GetCostItemByQuality(int32_t itemID) const;  // 0: alchemy doesn't take it
  RowRef<MagicPageBuffCfg> GetBuffCfgBySkillID(int32_t skillID) const;
  bool MeetOpenCondition() const;

  Rows<&MagicBookCfg::id> m_MagicBook;
  Rows<&MagicPageCfg::id> m_MagicPage;
  Rows<&PageDecomposeLevelCfg::id> m_MagicCost;
  Rows<&MagicPageBuffCfg::m_BuffID> m_MagicBuff;
  Rows<&MagicItemCostCfg::id> m_ItemCostCfg;
};
