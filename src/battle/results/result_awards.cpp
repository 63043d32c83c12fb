// How a result page credits awards, and which of them its cells list.
#include "account/account_data.h"
#include "account/gains.h"
#include "account/hero_unlock_helper.h"
#include "battle/results/battle_result_item.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/items.h"
#include "ui/items/item_cell.h"

namespace {

// A copy with one entry for each item, in the order of their first entries.
Ref<Protocol::BattleAward> WithItemsSummed(const Protocol::BattleAward& award) {
  // Entries of 2, 1 and 3 for the items A, B and A become 5 of A and 1 of B. The copy is only for
  // listing: it leaves out experience and stamina, and the Gains used for merging is never
  // applied, so nothing is credited twice.
  auto summed = New<Protocol::BattleAward>();
  summed->gold = award.gold;
  summed->diamond = award.diamond;
  summed->addDust = award.addDust;
  summed->awardItems = New<Protocol::OperateItem>();
  for (const ReceiveItemData& reward : Gains().Add(award.awardItems).MergedRewards()) {
    auto entry = New<Protocol::DBItemInfo>();
    entry->itemId = reward.m_uId;
    entry->itemNum = reward.m_uCount;
    summed->awardItems->items.push_back(entry);
  }
  return summed;
}

}  // namespace

// An empty award stands in for a missing one, so callers can read its fields without a check of
// their own.
const Protocol::PveAward& BattleResultItem::Pve() const {
  static const Protocol::PveAward none;
  return mNtf->pveAward ? *mNtf->pveAward : none;
}

// Null when the battle brought neither award; the listing methods accept that.
Ref<Protocol::BattleAward> BattleResultItem::FirstOrRepeated() const {
  return Pve().firstAward ? Pve().firstAward : Pve().repeatedAward;
}

// Credits every award in the message, also those that the page doesn't show: the server has granted them all.
void BattleResultItem::JustStoreAwards() {
  const Protocol::PveAward& pve = Pve();
  if (pve.unlockPetId != 0 && !Player().GetFairyInfo(pve.unlockPetId)) Player().SetActorLock(pve.unlockPetId);
  for (const auto& award : {pve.firstAward, pve.repeatedAward, pve.challenge1Award, pve.challenge2Award,
                            pve.challenge3Award, pve.extraAward})
    JustStoreAwards(award);
  if (const auto& pvp = mNtf->pvpAward) Gains().Gold(pvp->gold).Add(pvp->opItem).Apply();
}

// Adds to mExpAll, from which InitExp later derives the new level, so crediting has to come before
// the page is filled. A second run for the same message would count everything twice.
void BattleResultItem::JustStoreAwards(const Ref<Protocol::BattleAward>& award) {
  if (!award) return;
  Gains().Add(award).Stamina(award->stamina).Apply();
  mExpAll += award->exp;
}

void BattleResultItem::FillCell(size_t cell, uint32_t item, uint32_t count, bool extraDrop) {
  // What doesn't fit into the grid is left out of the display only; crediting doesn't depend on
  // the cells.
  if (cell >= mItemList.size()) return;
  mItemList[cell]->Init(item, std::to_string(count), "", ItemLobbyShowType::Item, 0, extraDrop, 1);
  listItemForAni.push_back(mItemList[cell]->object());
}

void BattleResultItem::InitNewItem(const Ref<Protocol::OperateItem>& list, bool extraDrop) {
  // A null entry leaves its cell unfilled: with itemIndex 2 and the entries A, null, B, the cells
  // 2 and 4 are filled. Moving itemIndex on is left to ListItems.
  for (size_t i = 0; i < list->items.size(); ++i)
    if (const auto& entry = list->items[i]) FillCell(itemIndex + i, entry->itemId, entry->itemNum, extraDrop);
}

void BattleResultItem::ListCurrency(uint32_t item, uint32_t amount, bool extraDrop) {
  if (amount > 0) FillCell(itemIndex++, item, amount, extraDrop);
}

void BattleResultItem::ListItems(const Ref<Protocol::OperateItem>& items, bool extraDrop) {
  if (!items) return;
  InitNewItem(items, extraDrop);
  itemIndex += items->items.size();
}

// Starts at itemIndex, so several awards can be listed one after another without overwriting
// cells.
void BattleResultItem::CheckAwardsHave(bool extraDrop) {
  if (!AwardList) return;
  ListCurrency(kGoldItem, AwardList->gold, extraDrop);
  ListCurrency(kDiamondItem, AwardList->diamond, extraDrop);
  ListCurrency(kDustItem, AwardList->addDust, extraDrop);
  ListItems(AwardList->awardItems, extraDrop);
}

void BattleResultItem::InitNormalPveAwards() {
  if (!AwardList) needUiCondition = false;
  CheckAwardsHave(false);
}

// Used when both the first and the repeated award have come. Items are listed award by award,
// while currencies add up until the repeated award, which therefore has to be last. Gold of 100,
// 50 and 30 from the first, a challenge and the repeated award makes one cell of 180.
void BattleResultItem::DealWithPVEAwards() {
  const Protocol::PveAward& pve = Pve();
  AwardList = New<Protocol::BattleAward>();
  for (const auto& award : {pve.firstAward, pve.challenge1Award, pve.challenge2Award, pve.challenge3Award})
    DealWithPVEAwards(award, false);
  DealWithPVEAwards(pve.repeatedAward, true);
}

// A currency gets one cell, with its total, and only when the last award carries it.
void BattleResultItem::DealWithPVEAwards(const Ref<Protocol::BattleAward>& awards, bool addLastAwards) {
  if (!awards) return;
  auto merge = [&](uint32_t item, auto& total, uint32_t amount) {
    total = total + amount;
    if (addLastAwards && amount > 0) ListCurrency(item, total, false);
  };
  merge(kGoldItem, AwardList->gold, awards->gold);
  merge(kDiamondItem, AwardList->diamond, awards->diamond);
  merge(kDustItem, AwardList->addDust, awards->addDust);
  ListItems(awards->awardItems, false);
}

void BattleResultItem::ListFirstAndRepeated() {
  if (Pve().firstAward && Pve().repeatedAward) return DealWithPVEAwards();
  // A single award needs no summing and is listed as it came.
  AwardList = FirstOrRepeated();
  CheckAwardsHave(false);
}

// Must run before the level is marked as complete: it asks whether the level had been cleared before.
void BattleResultItem::SetPveRewards(bool useFirst) {
  // With `useFirst` the level's history isn't asked, and the first award is preferred even on a
  // level cleared before.
  const bool repeats = !useFirst && HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, Pve().levelId);
  // Only the repeated award is merged, so the same item from several entries takes one cell. If
  // the level was cleared but no repeated award came, the first is listed.
  AwardList = repeats && Pve().repeatedAward ? WithItemsSummed(*Pve().repeatedAward) : FirstOrRepeated();
  CheckAwardsHave(false);
}

void BattleResultItem::BindItem() {
  // The order of the children fixes the cell numbers. Until this has run there are no cells, and
  // FillCell would drop everything.
  mItemList.clear();
  for (Object* child : itemParent->children())
    if (UI_ItemLobbyShowNew* cell = child->Get<UI_ItemLobbyShowNew>()) mItemList.push_back(cell);
}
