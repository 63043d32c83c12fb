/*
 * Turns server records into the client's books and pages and adds up what they grant. The records
 * hold ids and state and look their table row up when asked, so cfg() can be null. A page feeds
 * its attributes through MagicSums::Add; a book starts with its own buff and then asks
 * MagicBookMgr for the page in each slot, so the manager must exist by then.
 */
#include "features/growth/magicbook/magic_model.h"

#include "engine/format.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "foundation/debug_output.h"
#include "net/protocol/role.h"

namespace {

const MagicBookStaticDataSingleton& MagicTables() { return *MagicBookStaticDataSingleton::Instance(); }

void AddPageTo(MagicSums& sums, const MagicPageInfo& page) {
  if (!page.attrs) return;
  for (const auto& attribute : page.attrs->attrArray) sums.Add(attribute->effectId, int32_t(attribute->value));
}

}  // namespace

RowRef<MagicPageBuffCfg> MagicAttrInfo::cfg() const { return MagicTables().GetBuffCfg(uint32_t(attrID)); }

std::string MagicAttrInfo::ValueText(double more) const {
  // The tables use the two types the other way round than their names suggest.
  const char* unit = cfg()->m_ValueType == MagicBuffValueTypeEnum::Value ? "%" : "";
  // The row is taken as present, which holds for sums made by MagicSums::Add, since it drops buffs
  // without one. For an attribute, a value of 12 with 3 more reads +15 or +15%.
  return Format("{0}{1}{2}", isAttr ? "+" : cfg()->m_BuffName + ":", value + more, unit);
}

void MagicSums::Add(uint32_t buffId, double value) {
  auto buff = MagicTables().GetBuffCfg(buffId);
  if (!buff) return;
  const bool is_attribute = buff->skillID == 0;
  List<MagicAttrInfo>& sums = is_attribute ? sumAttrs : sumSkills;
  // Equal buff ids merge, so 5 and 7 for one buff give a single 12, while two buffs of one type
  // stay apart.
  auto sum = std::ranges::find(sums, int32_t(buffId), &MagicAttrInfo::attrID);
  if (sum == sums.end())
    sums.push_back({int32_t(buffId), is_attribute ? buff->m_BuffType : 0, value, is_attribute});
  else
    sum->value += value;
}

void MagicPageInfo::InitWithServer(const Protocol::MagicBookPageInfo& info) {
  m_PageID = info.page_id;
  m_GlobalID = int32_t(info.unique_id);
  m_IsLock = info.lock;
  pageLevel = info.lv;
  attrs = info.attr;
  m_BelongBook = info.equip_book_id;
}

RowRef<MagicPageCfg> MagicPageInfo::cfg() const { return MagicTables().GetPageCfg(m_PageID); }

RowRef<PageDecomposeLevelCfg> MagicPageInfo::LevelCfg(int32_t level) const {
  // The quality comes from the page's row, so a page without one has no level rows either.
  return cfg() ? MagicTables().GetCostByLevelAndQuality(level, cfg()->m_Quality) : nullptr;
}

MagicSums MagicPageInfo::Sums() const {
  MagicSums sums;
  AddPageTo(sums, *this);
  return sums;
}

void MagicBookInfo::InitWithServer(const Protocol::MagicBookInfo& info) {
  m_BelongHero = int32_t(info.equip_hero_Id);
  m_BookID = info.book_id;
  m_GlobalID = int32_t(info.unique_id);
  m_IsLock = info.lock;
  // A slot keeps its page until the server lists it, so emptying one takes an entry with page id
  // 0. Indexes from 6 up are ignored.
  if (!info.page_id) return;
  for (const auto& slot : info.page_id->page_conf)
    if (slot->index < m_Slots.size()) m_Slots[slot->index] = slot->page_id;
}

RowRef<MagicBookCfg> MagicBookInfo::cfg() const { return MagicTables().GetBookCfg(m_BookID); }

MagicSums MagicBookInfo::Sums() const {
  MagicSums sums;
  if (auto book = cfg()) {
    // m_SkillID is looked up as a buff id. If its row is missing, that is logged and the pages
    // still count.
    if (auto base = MagicTables().GetBuffCfg(uint32_t(book->m_SkillID)))
      sums.Add(base->m_BuffID, base->m_BuffValue);
    else
      DebugOutput::LogError("不存在的技能ID：请检查MagicBookInfo,技能ID:" + std::to_string(book->m_SkillID));
  }
  for (int32_t id : m_Slots)
    if (auto page = id ? MagicBookMgr::Instance()->GetPageInfoByGlobalID(id) : nullptr) AddPageTo(sums, *page);
  return sums;
}
