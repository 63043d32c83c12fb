// Every item that the player can hold, what actions cost, and what battles and disenchanting pay out.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

namespace Protocol {
enum CurrencyType : int32_t;
}

// Money counts as items too.
inline constexpr uint32_t kGoldItem = 30, kDiamondItem = 31, kDustItem = 32, kStaminaItem = 91;
uint32_t ItemOfCurrency(Protocol::CurrencyType type);  // 0 for what isn't gold, diamonds or dust

enum class eItemType {
  None,
  Material,
  HeroFragment,
  Consume,
  Intimacy,
  universal,
  skin,
  MagicBook,
  BookPage,
  SelectAwardGift,
  Scroll = 11,
  TreasureBox,
  Background,
  HeadIconAndFrame,
  Title
};
enum class eItemGroupType { None, Fragment, Material, SkillItem, LiaoLiItem };
enum class eItemSheetType { Other, Fragment, Material, Gift, Equipment, Book };

struct ItemStaticData {
  bool IsMax() const;  // the player holds as many as may be held
  bool HasLevelDrop() const;
  bool IsCanUse() const;

  uint32_t m_uiID = 0;
  std::string m_strName;
  eItemType m_eItemType{};
  eItemGroupType m_eItemGroup{};
  eItemSheetType m_eItemSheet{};
  uint32_t m_uiPile = 0;
  uint32_t IdentifyD = 0, IdentifyTime = 0, IdentifyCost = 0;
  uint32_t m_uiPrice = 0;
  uint32_t m_uiSkinID = 0;
  std::string m_strIcon, m_strDes;
  uint32_t m_uiIsInShop = 0, m_uiIsInTavern = 0;
  uint32_t m_uiHeroId = 0;
  uint32_t m_uiGiftID = 0;
  int32_t m_iRarity = 0;
  std::string m_uiEffect, m_uiFirstEffect;  // names of effects on the item's cell; empty for none
  List<uint32_t> m_LevelIDList;
  List<int32_t> m_ComeFrom;
  List<uint32_t> m_HardLevelIDList;
  bool m_bAlwaysDrop = false;
  bool m_bCanTrade = false;
  uint32_t m_uAddIntimacyValue = 0;
  uint32_t m_uiLvLimit = 0;
  uint32_t m_uiKey = 0, m_uiKeyNum = 0;
  uint32_t m_uiParameter1 = 0;
  uint32_t m_MaxItemNum = 0;  // 0: no limit
};

class ItemStaticDataSingleton : public Table<ItemStaticDataSingleton, &ItemStaticData::m_uiID> {
 public:
  void Load();
  eItemType GetItemType(uint32_t id) const;
  List<RowRef<ItemStaticData>> GetItemList() const;  // in file order

  List<uint32_t> m_ListIntimacyItem;  // what the phone offers as gifts, in file order
};

RowRef<ItemStaticData> ItemRow(uint32_t id);  // null for an unknown id

struct ItemSetStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  uint32_t m_uiGold = 0, m_uiDiamond = 0, m_uiDust = 0;
  List<ItemData> m_lItemDataList;
};

class ItemSetStaticDataSingleton : public Table<ItemSetStaticDataSingleton, &ItemSetStaticData::m_uiID> {
 public:
  void Load();
  RowRef<ItemSetStaticData> GetStaticData(uint32_t id) const;  // logs an id that it lacks
  bool MeetCondition(uint32_t id) const;                       // whether the player can pay it now
};

RowRef<ItemSetStaticData> ItemSetRow(uint32_t id);  // null, with a line in the log, for an unknown id

struct DropItemInfo {
  uint32_t m_uId = 0, m_uRate = 0, m_uNum = 0;
  bool operator==(const DropItemInfo&) const = default;
};

struct DropStaticData {
  uint32_t m_uiId = 0;
  uint32_t m_uiDiamondNum = 0, m_uiGoldNum = 0, m_uiDustNum = 0, m_uiExp = 0;
  List<DropItemInfo> m_ListItemInfo;  // one for each item
};

class DropStaticDataSingleton : public Table<DropStaticDataSingleton, &DropStaticData::m_uiId> {
 public:
  void Load();
};

struct DisEnchantData {
  uint32_t m_uiHeroID = 0;  // 0: the row stands for a rarity
  uint32_t m_uiRarity = 0;
  uint32_t m_uiDust = 0, m_uiFragment = 0;
};

class DisEnchantDataSingleton : public Singleton<DisEnchantDataSingleton> {
 public:
  void Load();
  RowRef<DisEnchantData> GetStaticData(uint32_t rarity) const;
  // A hero's own row, else that of the rarity.
  RowRef<DisEnchantData> GetStaticData(uint32_t hero, uint32_t rarity) const;

  Rows<&DisEnchantData::m_uiRarity> m_mapStaticData;
  Rows<&DisEnchantData::m_uiHeroID> m_mapHeroIDStaticData;
};

struct ActiveBonusStaticData {
  uint32_t m_uId = 0;
  int32_t m_iIndex = 0;  // the award's bit at the server, counted from 1
  uint32_t m_uPointLimit = 0;
  List<BonusData> m_ListBonusData;
};

class ActiveBonusStaticDataSingleton : public Table<ActiveBonusStaticDataSingleton, &ActiveBonusStaticData::m_uId> {
 public:
  void Load();
};

struct BonusSetInfo {
  uint32_t m_uiID = 0;
  uint32_t m_uiBonus = 0, m_uiBonusType = 0, m_uiBonusNum = 0, m_uiBonusRate = 0;
};

struct BonusSetInfoStaticData {
  uint32_t m_uiID = 0;
  List<BonusSetInfo> m_ItemDataList;  // always four
};

class BonusSetInfoStaticDataSingleton : public Table<BonusSetInfoStaticDataSingleton, &BonusSetInfoStaticData::m_uiID> {
 public:
  void Load();
};

struct CardShopInfo {
  uint32_t m_uiID = 0;
  uint32_t m_uiRefresh = 0;  // which refresh of the day
  uint32_t m_uiDiamond = 0;
};

class CardShopStaticDataSingleton : public Table<CardShopStaticDataSingleton, &CardShopInfo::m_uiRefresh> {
 public:
  void Load();
  uint32_t GetMaxRefreshCount() const;

  uint32_t maxRefreshCount = 0;
};
