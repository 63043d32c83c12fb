// What an answer gives and takes, collected in order, then applied to the player's state and listed for display:
//
//   Gains gains = Gains().PayDiamond(answer.costDiamond).Add(answer.currencys).Add(answer.items).Apply();
//   ShowReceived(gains);  // ui/items/item_receive_mgr.h
//
// Null records and amounts of 0 are skipped, so fields can be passed as they arrive.
#pragma once

#include "engine/list.h"
#include "engine/ref.h"
#include "net/protocol/common.h"

namespace Protocol {
struct SignAward;
struct TreasureResult;
}  // namespace Protocol

struct ItemSetStaticData;

// One reward as a cell shows it. Currencies appear as their items.
struct ReceiveItemData {
  ReceiveItemData() = default;
  ReceiveItemData(uint32_t id, uint32_t count, bool isProfile = false);
  ReceiveItemData(Protocol::CurrencyType type, uint32_t count);  // item 0 for what isn't gold, diamonds or dust
  explicit ReceiveItemData(const Protocol::DBItemInfo& item);
  bool operator==(const ReceiveItemData&) const = default;

  uint32_t m_uId = 0, m_uCount = 0;
  bool m_bIsProfile = false;  // a head icon or frame
  bool m_bIsScroll = false;
};

class Gains {
 public:
  Gains& Diamond(int64_t amount);
  Gains& Gold(int64_t amount);
  Gains& Dust(int64_t amount);
  Gains& Currency(Protocol::CurrencyType type, int64_t amount);
  Gains& Icon(uint32_t id);  // unlocks a head icon or frame
  // Raises the role's stamina and is not listed. Rarely right: most stamina arrives in its own notification.
  Gains& Stamina(int64_t amount);

  Gains& PayDiamond(int64_t amount);
  Gains& PayGold(int64_t amount);
  Gains& PayDust(int64_t amount);
  Gains& Pay(Protocol::CurrencyType type, int64_t amount);
  Gains& Pay(const Ref<Protocol::CurrencyItem>& price);

  Gains& Add(const Ref<Protocol::CurrencyItem>& currency);
  Gains& Add(const List<Ref<Protocol::CurrencyItem>>& currencies);
  Gains& Add(const Ref<Protocol::OperateItem>& items);  // items or cards; the record tells whether gained or spent
  // Heroes gained or changed. A gained hero is listed as one of its fragments.
  Gains& Add(const Ref<Protocol::OperateHero>& heroes);
  Gains& AddAsNew(const Ref<Protocol::OperateHero>& heroes);  // and gained heroes are marked as new
  // These two add everything but stamina and experience. The heroes of a battle award are marked as new.
  Gains& Add(const Ref<Protocol::TreasureResult>& treasure);
  Gains& Add(const Ref<Protocol::BattleAward>& award);
  // Adds only the first kind of award that the record has, in the order diamonds, dust, gold, heroes, items.
  Gains& Add(const Ref<Protocol::SignAward>& award);

  // Previews are listed and never applied. A set lists gold, diamonds, dust, then its items.
  Gains& Preview(uint32_t item, uint32_t count);
  Gains& Preview(const ItemSetStaticData& set);

  // Changes the player's state by whatever was added since the last call, so nothing is credited twice.
  Gains& Apply();

  // What was gained, in the order added. Costs are left out, and so are tickets, which have no item.
  const List<ReceiveItemData>& Rewards() const { return m_rewards; }
  List<ReceiveItemData> MergedRewards() const;  // one entry for each reward, with the sum of its counts

 private:
  Gains& AddHeroes(const Ref<Protocol::OperateHero>& heroes, bool as_new);

  std::vector<std::function<void()>> m_unapplied;
  List<ReceiveItemData> m_rewards;
};
