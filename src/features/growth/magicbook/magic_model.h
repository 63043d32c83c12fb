// The client's copy of an owned magic book and of an owned page, and the sums of what they grant.
#pragma once

#include <array>

#include "engine/ref.h"
#include "tables/magic_books.h"

namespace Protocol {
struct BookPageAttrs;
struct MagicBookInfo;
struct MagicBookPageInfo;
}  // namespace Protocol

// One attribute or skill, summed.
struct MagicAttrInfo {
  RowRef<MagicPageBuffCfg> cfg() const;
  // "+12%" or "+12", with `more` added to the value; a skill has its name in the place of the plus.
  std::string ValueText(double more = 0) const;

  int32_t attrID = 0;    // the row of the buff
  int32_t attrType = 0;  // 0 for a skill
  double value = 0;
  bool isAttr = false;
};

// Both lists are in the order of first appearance.
struct MagicSums {
  void Add(uint32_t buffId, double value);  // ignores a buff without a row

  List<MagicAttrInfo> sumAttrs, sumSkills;
};

struct MagicPageInfo : Record {
  void InitWithServer(const Protocol::MagicBookPageInfo& info);
  RowRef<MagicPageCfg> cfg() const;
  // The row for the page's quality at that level; null above the highest.
  RowRef<PageDecomposeLevelCfg> LevelCfg(int32_t level) const;
  MagicSums Sums() const;

  uint32_t m_PageID = 0;
  int32_t m_GlobalID = 0;
  int32_t m_BelongBook = 0;  // a unique id, or 0
  int32_t pageLevel = 1;
  bool m_IsLock = false;
  Ref<Protocol::BookPageAttrs> attrs;
};

struct MagicBookInfo : Record {
  void InitWithServer(const Protocol::MagicBookInfo& info);  // slots that it doesn't list stay as they are
  RowRef<MagicBookCfg> cfg() const;
  MagicSums Sums() const;  // its base attribute, then its pages

  uint32_t m_BookID = 0;
  int32_t m_GlobalID = 0;
  int32_t m_BelongHero = 0;
  bool m_IsLock = false;
  std::array<int32_t, 6> m_Slots{};  // the unique ids of its pages; 0: empty
};

using MagicBooks = List<Ref<MagicBookInfo>>;
using MagicPages = List<Ref<MagicPageInfo>>;
