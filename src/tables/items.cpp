/*
 * Loads the items and the tables that give them out or ask for them: item sets, drops, bonuses,
 * dust for heroes and card shop refreshes. Most tables fill from their columns alone, and a
 * callback steps in where cells must be merged, checked by type or collected into a side list.
 * Other tables name items by id, and the free functions at the end fetch rows for other code.
 * IsMax and MeetCondition compare the loaded rows with the current player at the moment of the
 * call, so their answers change while the tables stay the same.
 */
#include "tables/items.h"

#include "engine/text.h"
#include "foundation/debug_output.h"
#include "net/protocol/common.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

namespace {

// A LevelID list that holds this number alone sets m_bAlwaysDrop, and the number is then not
// looked up as a level.
constexpr uint32_t kDropsEverywhere = 999999;

// Turns the word null in an effect cell into an empty string, so that code can test for an effect
// with empty().
std::string WithoutNull(std::string text) { return text == "null" ? std::string() : text; }

}  // namespace

ROW(ItemStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_eItemType, "Type");
  COLUMN(m_eItemGroup, "Group");
  COLUMN(m_eItemSheet, "Sheet");
  COLUMN(m_uiPile, "Pile");
  COLUMN(IdentifyTime, "IdentifyTime");
  COLUMN(IdentifyCost, "IdentifyCost");
  COLUMN(m_uiPrice, "Price");
  COLUMN(m_uiSkinID, "SkinID");
  COLUMN(m_strIcon, "Icon", Strict);
  COLUMN(m_strDes, "Des", Strict);
  COLUMN(m_uiIsInShop, "IsInShop");
  COLUMN(m_uiIsInTavern, "IsInTavern");
  COLUMN(m_uiHeroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_iRarity, "Rarity");
  COLUMN(m_uiEffect, "Effect", Strict);
  COLUMN(m_uiFirstEffect, "FirstEffect", Strict);
  COLUMN(m_LevelIDList, "LevelID", NoZeros);
  COLUMN(m_ComeFrom, "ComeFrom");
  COLUMN(m_HardLevelIDList, "HardLevelID", NoZeros | To("LevelStaticData"));
  COLUMN(m_bCanTrade, "CanTrade");
  COLUMN(m_uAddIntimacyValue, "AddLove");
  COLUMN(m_uiLvLimit, "LV");
  COLUMN(m_uiKey, "Key", To("ItemStaticData"));
  COLUMN(m_uiKeyNum, "KeyNum");
  COLUMN(m_uiParameter1, "Parameter1");
  COLUMN(m_MaxItemNum, "MaxNumber");
  MEMBER(IdentifyD);
  MEMBER(m_uiGiftID);
  MEMBER(m_bAlwaysDrop);
  MEMBER(IsMax);
  MEMBER(HasLevelDrop);
  MEMBER(IsCanUse);
}
TABLE(ItemStaticDataSingleton, GetItemType, GetItemList, m_ListIntimacyItem)

ROW(ItemSetStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_lItemDataList, "Item#", Counts("Item#Num") | Numbered(1, 5) | UpToZero | To("ItemStaticData"));
  COLUMN(m_uiGold, "Gold");
  COLUMN(m_uiDiamond, "Diamond");
  COLUMN(m_uiDust, "Dust");
}
TABLE(ItemSetStaticDataSingleton, MeetCondition)

ROW(DropStaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_uiDiamondNum, "Diamond");
  COLUMN(m_uiGoldNum, "Gold");
  COLUMN(m_uiDustNum, "Dust");
  COLUMN(m_uiExp, "Exp");
  MEMBER(m_ListItemInfo);
}
MEMBERS(DropItemInfo, void, m_uId, m_uRate, m_uNum)
TABLE(DropStaticDataSingleton)

ROW(DisEnchantData) {
  COLUMN(m_uiHeroID, "HeroID", To("HeroStaticData"));
  COLUMN(m_uiRarity, "Rarity");
  COLUMN(m_uiDust, "Dust");
  COLUMN(m_uiFragment, "Fragment");
}
// GetStaticData has two overloads, so each is listed with its signature; the bare name would be
// ambiguous.
TABLE(DisEnchantDataSingleton, (GetStaticData, RowRef<DisEnchantData>(uint32_t) const),
      (GetStaticData, RowRef<DisEnchantData>(uint32_t, uint32_t) const), m_mapStaticData, m_mapHeroIDStaticData)

ROW(ActiveBonusStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iIndex, "AwardIndex");
  COLUMN(m_uPointLimit, "PointLimit");
  COLUMN(m_ListBonusData, "Bonus#",
         Counts("Bonus#num") | Numbered(1, 3) | NoZeros | Currencies(2) | To("ItemStaticData"));
}
TABLE(ActiveBonusStaticDataSingleton)

ROW(BonusSetInfoStaticData) {
  COLUMN(m_uiID, "ID");
  MEMBER(m_ItemDataList);
}
MEMBERS(BonusSetInfo, void, m_uiID, m_uiBonus, m_uiBonusType, m_uiBonusNum, m_uiBonusRate)
TABLE(BonusSetInfoStaticDataSingleton)

ROW(CardShopInfo) {
  COLUMN(m_uiRefresh, "Refresh");
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiDiamond, "Diamond");
}
TABLE(CardShopStaticDataSingleton, GetMaxRefreshCount)

bool ItemStaticData::IsMax() const {
  // A maximum of 0 means no limit. With a maximum of 99, owning 98 gives false and 99 gives true.
  return m_MaxItemNum != 0 && GameFacts::Current().ItemOrMoneyCount(m_uiID) >= m_MaxItemNum;
}
// An item that drops everywhere counts as well, because its list still holds the one special
// number.
bool ItemStaticData::HasLevelDrop() const { return !m_LevelIDList.empty(); }
bool ItemStaticData::IsCanUse() const {
  // The sheet decides first, whatever the type; only items on other sheets depend on the types
  // below.
  if (m_eItemSheet == eItemSheetType::Gift || m_eItemSheet == eItemSheetType::Book) return true;
  switch (m_eItemType) {
    case eItemType::skin:
    case eItemType::Scroll:
    case eItemType::Background:
    case eItemType::HeadIconAndFrame:
    case eItemType::Title:
      return true;
    default:
      return false;
  }
}

void ItemStaticDataSingleton::Load() {
  ReadTable("ItemInfo", m_mapStaticData, [this](ItemStaticData& row, const Cells& cells) {
    // Both cells are read as text and converted here, so that a failure can quote the column and
    // the text it found.
    for (auto [field, column] : {std::pair(&row.IdentifyD, "IdentifyID"), {&row.m_uiGiftID, "GiftID"}}) {
      std::string text = cells[column].StrictText();
      auto number = ReadNumber<uint32_t>(text);
      // Fail must not return, because the next statement reads the number without another test.
      if (!number) cells.Fail(std::string(column) + " \"" + text + "\" is no whole number");
      *field = *number;
    }
    row.m_uiEffect = WithoutNull(std::move(row.m_uiEffect));
    row.m_uiFirstEffect = WithoutNull(std::move(row.m_uiFirstEffect));
    // The whole list is compared, not just its first entry. 999999 alone gives true; 999999
    // together with 101 gives false, and both are then looked up as levels below.
    row.m_bAlwaysDrop = row.m_LevelIDList == List<uint32_t>{kDropsEverywhere};
    // What the id refers to depends on the item's type, so these checks cannot stand in the column
    // list. SkinID names a scroll for one type and a skin for another, and a background is named
    // by Parameter1.
    if (row.m_eItemType == eItemType::Scroll) cells.Refer("ScrollStaticData", row.m_uiSkinID);
    if (row.m_eItemType == eItemType::skin) cells.Refer("SkinData", row.m_uiSkinID);
    if (row.m_eItemType == eItemType::Background) cells.Refer("BackgroundStaticData", row.m_uiParameter1);
    if (!row.m_bAlwaysDrop)
      for (uint32_t level : row.m_LevelIDList) cells.Refer("LevelStaticData", level);
    // IsSpecialIntimacy is read only for intimacy items, since && stops at any other type. The ids
    // are collected in the order of the table.
    if (row.m_eItemType == eItemType::Intimacy && cells["IsSpecialIntimacy"].Integer() == 0)
      m_ListIntimacyItem.push_back(row.m_uiID);
  });
}

eItemType ItemStaticDataSingleton::GetItemType(uint32_t id) const {
  auto row = m_mapStaticData.Find(id);
  // An unknown id gives None, so callers need no null test.
  return row ? row->m_eItemType : eItemType::None;
}

List<RowRef<ItemStaticData>> ItemStaticDataSingleton::GetItemList() const { return ListOf(m_mapStaticData); }

void ItemSetStaticDataSingleton::Load() { ReadTable("ItemSetInfo", m_mapStaticData); }

RowRef<ItemSetStaticData> ItemSetStaticDataSingleton::GetStaticData(uint32_t id) const {
  auto row = m_mapStaticData.Find(id);
  // The error is only logged. Null still goes back to the caller, who has to test for it.
  if (!row) DebugOutput::LogError("The current ID ( " + std::to_string(id) + ") is null in ItemSetInfo .");
  return row;
}

// Tests whether the player can pay for a set, without taking anything. The first shortage ends the
// test.
bool ItemSetStaticDataSingleton::MeetCondition(uint32_t id) const {
  auto row = GetStaticData(id);
  // An unknown set asks for nothing and counts as met; GetStaticData has already logged it.
  if (!row) return true;
  GameFacts& player = GameFacts::Current();
  // A price of 0 skips the count altogether. Owning exactly the price is enough: 50 against 50
  // passes, 49 does not.
  if (row->m_uiDiamond && player.ItemOrMoneyCount(kDiamondItem) < row->m_uiDiamond) {
    DebugOutput::Log("却钻石");
    return false;
  }
  if (row->m_uiDust && player.ItemOrMoneyCount(kDustItem) < row->m_uiDust) {
    DebugOutput::Log("却福");
    return false;
  }
  if (row->m_uiGold && player.ItemOrMoneyCount(kGoldItem) < row->m_uiGold) return false;
  // The currencies above are asked through ItemOrMoneyCount, the listed items through ItemCount.
  for (const ItemData& item : row->m_lItemDataList)
    if (player.ItemCount(item.item_id) < item.item_count) {
      DebugOutput::Log("却福:" + std::to_string(item.item_id));
      return false;
    }
  return true;
}

void DropStaticDataSingleton::Load() {
  ReadTable("DropInfo", m_mapStaticData, [](DropStaticData& row, const Cells& cells) {
    for (int n = 1; n <= 10; ++n) {
      std::string item = "Item" + std::to_string(n);
      uint32_t id = cells[item].Unsigned();
      // An id of 0 ends the list, while a count of 0 skips just its own slot. If Item2 has a count
      // of 0, Item3 is still read; if Item2 itself is 0, Item3 is never looked at.
      if (id == 0) break;
      uint32_t count = cells[item + "NumMax"].Unsigned(), rate = cells["Rate" + std::to_string(n)].Unsigned();
      if (count == 0) continue;
      cells.Refer("ItemStaticData", id);
      // An item named in several slots becomes one entry. Counts of 2 and 3 add up to 5, and the
      // rate of the first slot stays.
      auto same = std::ranges::find(row.m_ListItemInfo, id, &DropItemInfo::m_uId);
      if (same != row.m_ListItemInfo.end())
        same->m_uNum += count;
      else
        row.m_ListItemInfo.push_back({id, rate, count});
    }
  });
}

void DisEnchantDataSingleton::Load() {
  ReadCells("DisEnchantInfo", [this](const Cells& cells) {
    // One lambda serves both maps, one looked up by rarity and the other by hero; auto& lets it
    // take either.
    auto add = [&](auto& rows) {
      // The row is filled before it is indexed, because its key comes from the cells. A key that
      // is already taken fails the row.
      cells.Fill(rows.Add());
      if (!rows.IndexLast()) cells.Fail("an earlier row has the key " + rows.LastKey());
    };
    // Rows with HeroID 0 hold for a rarity in general, the others for one hero.
    if (cells["HeroID"].Integer() != 0)
      add(m_mapHeroIDStaticData);
    else
      add(m_mapStaticData);
    return true;
  });
}
RowRef<DisEnchantData> DisEnchantDataSingleton::GetStaticData(uint32_t rarity) const {
  return m_mapStaticData.Find(rarity);
}
RowRef<DisEnchantData> DisEnchantDataSingleton::GetStaticData(uint32_t hero, uint32_t rarity) const {
  auto own = m_mapHeroIDStaticData.Find(hero);
  // A hero's own row wins, and the rarity is then ignored. Otherwise the general row of the rarity
  // answers, or null if there is none.
  return own ? own : GetStaticData(rarity);
}

void ActiveBonusStaticDataSingleton::Load() { ReadTable("TaskBonusInfo", m_mapStaticData); }

void BonusSetInfoStaticDataSingleton::Load() {
  ReadTable("BonusSetInfo", m_mapStaticData, [](BonusSetInfoStaticData& row, const Cells& cells) {
    // All four slots are kept, even those with zeros, so Bonus3 is always at position 2.
    for (int n = 1; n <= 4; ++n) {
      std::string bonus = "Bonus" + std::to_string(n);
      row.m_ItemDataList.push_back({.m_uiBonus = cells[bonus].Unsigned(),
                                    .m_uiBonusType = cells[bonus + "Type"].Unsigned(),
                                    .m_uiBonusNum = cells[bonus + "Num"].Unsigned(),
                                    .m_uiBonusRate = cells[bonus + "Rate"].Unsigned()});
    }
  });
}

void CardShopStaticDataSingleton::Load() {
  // The largest Refresh is gathered while reading, so the rows may come in any order.
  ReadTable("CardShopInfo", m_mapStaticData,
            [this](CardShopInfo& row, const Cells&) { maxRefreshCount = std::max(maxRefreshCount, row.m_uiRefresh); });
}

// One more than the largest Refresh: rows numbered 0 to 5 give 6, which is then also their number.
uint32_t CardShopStaticDataSingleton::GetMaxRefreshCount() const { return maxRefreshCount + 1; }

RowRef<ItemSetStaticData> ItemSetRow(uint32_t id) { return ItemSetStaticDataSingleton::Instance()->GetStaticData(id); }
RowRef<ItemStaticData> ItemRow(uint32_t id) { return ItemStaticDataSingleton::Instance()->GetStaticData(id); }

// Lets money be counted and listed like an item. A currency without an item gives 0, the same
// value that ends a drop list, so callers can treat it as none.
uint32_t ItemOfCurrency(Protocol::CurrencyType type) {
  switch (type) {
    case Protocol::Type_Gold:
      return kGoldItem;
    case Protocol::Type_Diamond:
      return kDiamondItem;
    case Protocol::Type_Dust:
      return kDustItem;
    default:
      return 0;
  }
}
