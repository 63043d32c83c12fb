/*
 * Turns the records of an answer into two separate lists: closures that change the player's state,
 * and rewards to display. Most methods fill both, payments and stamina only the first, previews
 * only the second. Compound records are broken down into calls of the simpler methods, so the
 * order of those calls decides both the order of the changes and the order of display. Nothing
 * reaches the player before Apply runs the closures.
 */
#include "account/gains.h"

#include "account/account_data.h"
#include "net/protocol/activity.h"
#include "net/protocol/shop.h"
#include "tables/heroes.h"
#include "tables/items.h"

ReceiveItemData::ReceiveItemData(uint32_t id, uint32_t count, bool isProfile)
    : m_uId(id), m_uCount(count), m_bIsProfile(isProfile) {}
ReceiveItemData::ReceiveItemData(Protocol::CurrencyType type, uint32_t count)
    : ReceiveItemData(ItemOfCurrency(type), count) {}
ReceiveItemData::ReceiveItemData(const Protocol::DBItemInfo& item) : ReceiveItemData(item.itemId, item.itemNum) {}

Gains& Gains::Diamond(int64_t amount) { return Currency(Protocol::Type_Diamond, amount); }
Gains& Gains::Gold(int64_t amount) { return Currency(Protocol::Type_Gold, amount); }
Gains& Gains::Dust(int64_t amount) { return Currency(Protocol::Type_Dust, amount); }

Gains& Gains::Currency(Protocol::CurrencyType type, int64_t amount) {
  // Also keeps a negative amount from the cast below, which would turn -1 into 4294967295.
  if (amount <= 0) return *this;
  // The closures copy their arguments and don't refer to this Gains, so they stay valid when it is
  // copied or moved.
  m_unapplied.push_back([=] { Player().ResOperate(type, uint32_t(amount), true); });
  // A currency without an item gives id 0. Preview drops it, but the change stays queued.
  return Preview(ItemOfCurrency(type), uint32_t(amount));
}

Gains& Gains::Icon(uint32_t id) {
  if (id == 0) return *this;
  m_unapplied.push_back([=] { Player().IconUnlock(id); });
  // Added directly, because Preview has no way to mark an entry as a profile icon.
  m_rewards.emplace_back(id, 1, true);
  return *this;
}

Gains& Gains::Stamina(int64_t amount) {
  if (amount <= 0) return *this;
  m_unapplied.push_back(
      [=] { Player().SetStamina(uint32_t(Player().RoleInfo->stamina + amount), Player().maxStamina); });
  return *this;
}

Gains& Gains::PayDiamond(int64_t amount) { return Pay(Protocol::Type_Diamond, amount); }
Gains& Gains::PayGold(int64_t amount) { return Pay(Protocol::Type_Gold, amount); }
Gains& Gains::PayDust(int64_t amount) { return Pay(Protocol::Type_Dust, amount); }
Gains& Gains::Pay(const Ref<Protocol::CurrencyItem>& price) { return price ? Pay(price->type, price->value) : *this; }

Gains& Gains::Pay(Protocol::CurrencyType type, int64_t amount) {
  if (amount > 0) m_unapplied.push_back([=] { Player().ResOperate(type, uint32_t(amount), false); });
  return *this;
}

Gains& Gains::Add(const Ref<Protocol::CurrencyItem>& currency) {
  return currency ? Currency(currency->type, currency->value) : *this;
}

Gains& Gains::Add(const List<Ref<Protocol::CurrencyItem>>& currencies) {
  for (const auto& currency : currencies) Add(currency);
  return *this;
}

Gains& Gains::Add(const Ref<Protocol::OperateItem>& items) {
  if (!items) return *this;
  // The whole record is passed on whatever its operation, while only created items are listed
  // below. The closure shares the record, so it must stay unchanged until Apply.
  m_unapplied.push_back([=] { Player().ItemOperate(items); });
  if (items->opType == Protocol::OperateType::Create)
    for (const auto& item : items->items) m_rewards.emplace_back(*item).m_bIsScroll = items->isScroll;
  return *this;
}

Gains& Gains::Add(const Ref<Protocol::OperateHero>& heroes) { return AddHeroes(heroes, false); }
Gains& Gains::AddAsNew(const Ref<Protocol::OperateHero>& heroes) { return AddHeroes(heroes, true); }

Gains& Gains::AddHeroes(const Ref<Protocol::OperateHero>& heroes, bool as_new) {
  if (!heroes) return *this;
  // Both ways apply the record; as_new only chooses which method of the player takes it. A hero
  // without a table row is still applied, just not listed.
  m_unapplied.push_back([=] { as_new ? Player().HeroOperateGacha(heroes) : Player().HeroOperate(heroes); });
  if (heroes->opType == Protocol::OperateType::Create)
    for (const auto& hero : heroes->heroInfo)
      if (auto row = HeroRow(hero->heroId)) Preview(row->m_uiFragmentID, 1);
  return *this;
}

Gains& Gains::Add(const Ref<Protocol::TreasureResult>& treasure) {
  if (!treasure) return *this;
  Add(treasure->addHeros).Add(treasure->addFragment).Add(treasure->addScroll);
  return Gold(treasure->addGold).Dust(treasure->addDust);
}

Gains& Gains::Add(const Ref<Protocol::BattleAward>& award) {
  if (!award) return *this;
  Gold(award->gold).Diamond(award->diamond).Dust(award->addDust);
  return Add(award->awardItems).AddAsNew(award->awardHero).Add(award->awardScroll);
}

Gains& Gains::Add(const Ref<Protocol::SignAward>& award) {
  if (!award) return *this;
  if (award->addDiamond != 0) return Diamond(award->addDiamond);
  if (award->addDust != 0) return Dust(award->addDust);
  if (award->addGold != 0) return Gold(award->addGold);
  // Reached only when all three amounts are 0. If the record has no items either, the null is
  // skipped and nothing is added.
  return award->addHeros ? Add(award->addHeros) : Add(award->addItems);
}

Gains& Gains::Preview(uint32_t item, uint32_t count) {
  if (item != 0 && count != 0) m_rewards.emplace_back(item, count);
  return *this;
}

Gains& Gains::Preview(const ItemSetStaticData& set) {
  Preview(kGoldItem, set.m_uiGold).Preview(kDiamondItem, set.m_uiDiamond).Preview(kDustItem, set.m_uiDust);
  for (const ItemData& item : set.m_lItemDataList) Preview(item.item_id, item.item_count);
  return *this;
}

Gains& Gains::Apply() {
  // The list is emptied before the first change runs, so a later Apply runs only what was added
  // since. The rewards stay, since they are still to be shown.
  for (const auto& change : std::exchange(m_unapplied, {})) change();
  return *this;
}

List<ReceiveItemData> Gains::MergedRewards() const {
  // Ids of items, cards and icons may coincide, so the flags belong to the key: item 7 and card 7
  // stay separate entries.
  auto key = [](const ReceiveItemData& entry) {
    return std::tuple(entry.m_uId, entry.m_bIsProfile, entry.m_bIsScroll);
  };
  List<ReceiveItemData> merged;
  for (const ReceiveItemData& reward : m_rewards) {
    auto same = std::ranges::find(merged, key(reward), key);
    if (same == merged.end())
      merged.push_back(reward);
    else
      same->m_uCount += reward.m_uCount;
  }
  return merged;
}
