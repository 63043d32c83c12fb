/*
 * Applies the changes that arrive in protocol records to the account held in memory. The operate
 * methods take a record with an operation type and add, replace or remove entries in the matching
 * list; smaller setters change one field or flag. Many of them then tell AccountChanged, after the
 * change, so that listeners read the new state. Parts of RoleInfo that may be lacking are made on
 * the first write, while without RoleInfo itself such a change is dropped.
 */
#include "account/account_data.h"
#include "account/changes.h"
#include "account/game_event.h"
#include "foundation/debug_output.h"
#include "net/protocol/activity.h"
#include "net/protocol/challenge.h"
#include "net/protocol/deck.h"
#include "net/protocol/garden.h"
#include "net/protocol/match.h"
#include "net/protocol/task.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/player_levels.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

using Protocol::OperateType;
using Category = SkillStaticData::eSkillCategory;

// The place of the first record whose field has the value, or the end.
template <class T, class Field, class Key>
auto PlaceOfFirst(List<Ref<T>>& list, Field T::*field, Key key) {
  // The key is converted to the field's type before the comparison. The list must hold no empty
  // Ref, since each one is followed.
  return std::ranges::find_if(list, [&](const Ref<T>& record) { return (*record).*field == Field(key); });
}

template <class T, class Field, class Key>
void RemoveFirstWith(List<Ref<T>>& list, Field T::*field, Key key) {
  if (auto place = PlaceOfFirst(list, field, key); place != list.end()) list.erase(place);
}

void RemoveFirst(List<uint32_t>& list, uint32_t value) {
  if (auto place = std::ranges::find(list, value); place != list.end()) list.erase(place);
}

// A record that the role may lack; made where it is first written to.
template <class T>
T& Made(Ref<T>& record) {
  if (!record) record = New<T>();
  return *record;
}

// The range is checked on number, but flag is what gets set. Book 7 sets flag 6, and since number
// 0 is turned away, bookId - 1 can't wrap around.
void SetFlag(const Ref<FlagSet>& flags, uint32_t number, uint32_t flag) {
  if (flags && number > 0 && number < flags->Length()) flags->Set(flag);
}

// Rows are ordered by a column of their table; those without a row come last, and equal ones go by their ids.
template <class T, class Order>
void SortByTable(List<Ref<T>>& list, Order order) {
  // The order gives a pair of column and id, so the id decides between equal columns. A missing
  // row gives UINT32_MAX and so goes to the end.
  std::ranges::stable_sort(list, {}, [&](const Ref<T>& record) { return order(*record); });
}

}  // namespace

void AccountData::ItemOperate(const Ref<Protocol::OperateItem>& op) {
  if (!op) return;
  if (op->opType == OperateType::Update)
    DebugOutput::LogError(op->isScroll ? "ScrollOperate Update !!!" : "ItemOperate Update !!!");
  // The rows carry amounts to add or take away, not new totals.
  for (const auto& row : op->items) {
    if (op->opType == OperateType::Create) op->isScroll ? GainScroll(*row) : AddItem(*row);
    if (op->opType == OperateType::Delete) op->isScroll ? LoseScroll(*row) : RemoveItem(*row);
  }
  if (!op->isScroll) {
    // The lists are rebuilt before the amounts are announced, so a listener finds both up to date.
    // An item that has just run out is announced too.
    UpdateSubLists();
    for (const auto& row : op->items)
      AccountChanged().amount(CommonCurrencyType::Item, row->itemId, GetItemCount(row->itemId));
  } else {
    AccountChanged().collection();
  }
  // Comes last, when the account already holds the result.
  GameEvent::Instance()->ItemNotify(*op);
}

void AccountData::GainScroll(const Protocol::DBItemInfo& row) {
  scrollNewIndexList.push_back(row.itemId);
  auto held = PlaceOfFirst(Scrolls, &Protocol::DBScrollInfo::scrollId, row.itemId);
  // A larger number doesn't change the order, which goes by cost and id, so this path needs no
  // sorting.
  if (held != Scrolls.end()) {
    (*held)->scrollNum += row.itemNum;
    return;
  }
  auto scroll = New<Protocol::DBScrollInfo>();
  scroll->scrollId = row.itemId;
  scroll->scrollNum = row.itemNum;
  AddScroll(scroll);
  SortScrolls();
}

// The number stops at 0: of 2 held and 3 to lose, 2 are taken and the record goes. A scroll that
// isn't held is passed over.
void AccountData::LoseScroll(const Protocol::DBItemInfo& row) {
  auto held = PlaceOfFirst(Scrolls, &Protocol::DBScrollInfo::scrollId, row.itemId);
  if (held == Scrolls.end()) return;
  (*held)->scrollNum -= std::min((*held)->scrollNum, row.itemNum);
  if ((*held)->scrollNum == 0) Scrolls.erase(held);
}

void AccountData::AddItem(const Protocol::DBItemInfo& row) {
  Ref<Protocol::DBItemInfo> held = GetItem(row.itemId);
  if (!held) {
    held = New<Protocol::DBItemInfo>();
    held->itemId = row.itemId;
    Items.push_back(held);
  }
  // Added first and limited afterwards, because the count below has to include the gain. With a
  // maximum of 99, 95 held and 10 gained make 105, which becomes 99. A maximum of 0 means no
  // limit.
  held->itemNum += row.itemNum;
  auto table = ItemRow(row.itemId);
  if (table && table->m_MaxItemNum != 0 && GetItemIncludeMoneyCount(row.itemId) >= table->m_MaxItemNum)
    held->itemNum = table->m_MaxItemNum;
}

void AccountData::RemoveItem(const Protocol::DBItemInfo& row) {
  auto held = PlaceOfFirst(Items, &Protocol::DBItemInfo::itemId, row.itemId);
  if (held == Items.end()) return DebugOutput::LogError("Remove Item Error " + std::to_string(row.itemId));
  (*held)->itemNum -= std::min((*held)->itemNum, row.itemNum);
  // An item leaves the list when its number reaches 0, so a count of nothing is shown by absence.
  if ((*held)->itemNum == 0) Items.erase(held);
}

// Splits Items by type into items, for materials and hero fragments, and Consumes. Both hold Refs
// to the same records as Items, so they must be rebuilt when a record comes or goes. Other types
// stand in Items alone.
void AccountData::UpdateSubLists() {
  items.clear();
  Consumes.clear();
  for (const auto& item : Items) switch (ItemStaticDataSingleton::Instance()->GetItemType(item->itemId)) {
      case eItemType::Material:
      case eItemType::HeroFragment:
        items.push_back(item);
        break;
      case eItemType::Consume:
        Consumes.push_back(item);
        break;
      default:
        break;
    }
  AccountChanged().items();
}

void AccountData::ResOperate(Protocol::CurrencyType type, uint32_t value, bool isAdd) {
  if (!RoleInfo) return;
  // Picks the field to change, and any other type leaves the account as it is. The value is
  // widened to 64 bits before its sign is turned, since an unsigned one can't be negative: 500
  // gold less 200 announces 300.
  int64_t* amount = type == Protocol::Type_Diamond  ? &RoleInfo->diamond
                    : type == Protocol::Type_Gold   ? &RoleInfo->gold
                    : type == Protocol::Type_Dust   ? &RoleInfo->dust
                    : type == Protocol::Type_Ticket ? &RoleInfo->ticket
                                                    : nullptr;
  if (!amount) return;
  *amount += isAdd ? int64_t(value) : -int64_t(value);
  AccountChanged().amount(CommonCurrencyType::Currency, uint32_t(type), *amount);
}

// Each entry is announced by itself, so listeners may hear of the first while the others are still
// to come.
void AccountData::CurrencyOperate(const Records<Protocol::CurrencyItem>& list, bool isAdd) {
  for (const auto& entry : list) ResOperate(entry->type, entry->value, isAdd);
}

void AccountData::SetStamina(uint32_t value, uint32_t) {
  if (!RoleInfo) return;
  // The value is the new total, not a gain.
  RoleInfo->stamina = value;
  AccountChanged().amount(CommonCurrencyType::Stamina, 0, value);
}

void AccountData::UpdataMaxStamina() {
  if (!RoleInfo) return;
  const PlayerExpStaticDataSingleton& levels = *PlayerExpStaticDataSingleton::Instance();
  // A level beyond the table's last row uses that row. If no row is found, the old maximum stays.
  if (auto level = levels.GetStaticData(std::min(uint32_t(RoleInfo->level), levels.maxLevel)))
    maxStamina = level->m_uiStamina;
  // The stamina itself hasn't changed, but this is how listeners learn of the new maximum.
  AccountChanged().amount(CommonCurrencyType::Stamina, 0, RoleInfo->stamina);
}

void AccountData::HeroOperate(const Ref<Protocol::OperateHero>& op) {
  if (!op) return;
  for (const auto& hero : op->heroInfo) {
    if (op->opType == OperateType::Update) UpdateHero(hero);
    // A hero that is held already is replaced, never held twice.
    if (op->opType == OperateType::Create && !UpdateHeroInfo(hero->heroId, hero)) AddHero(hero);
  }
  // An update puts the hero into his old place with the same id, so only new ones call for
  // sorting.
  if (op->opType == OperateType::Create) SortHero();
  AccountChanged().collection();
}

// Differs from HeroOperate in that each created hero also enters localNewHeroList, even one that
// was held already and is merely replaced. That case is logged.
void AccountData::HeroOperateGacha(const Ref<Protocol::OperateHero>& op) {
  if (!op) return;
  for (const auto& hero : op->heroInfo) {
    if (op->opType == OperateType::Update) UpdateHero(hero);
    if (op->opType != OperateType::Create) continue;
    bool replaced = UpdateHeroInfo(hero->heroId, hero);
    if (replaced) DebugOutput::Log("HeroOperateGacha Create Error " + std::to_string(hero->heroId));
    localNewHeroList.push_back(hero->heroId);
    if (!replaced) AddHero(hero);
  }
  SortHero();
  AccountChanged().collection();
}

void AccountData::AddHero(Ref<Protocol::DBHeroInfo> hero) { Heros.push_back(std::move(hero)); }
void AccountData::UpdateHero(Ref<Protocol::DBHeroInfo> hero) { UpdateHeroInfo(hero->heroId, hero); }
// Puts the new record in the place of the old one rather than copying its fields. Whoever still
// holds the old Ref keeps the old values. Returns false when the hero isn't held, which tells the
// callers to add him.
bool AccountData::UpdateHeroInfo(uint32_t id, Ref<Protocol::DBHeroInfo> hero) {
  auto held = PlaceOfFirst(Heros, &Protocol::DBHeroInfo::heroId, id);
  if (held == Heros.end()) return false;
  *held = std::move(hero);
  return true;
}

void AccountData::SortHero() {
  SortByTable(Heros, [](const Protocol::DBHeroInfo& hero) {
    auto row = HeroRow(hero.heroId);
    return std::pair(row ? row->m_uiOrder : UINT32_MAX, hero.heroId);
  });
}

// Proposes skills for the empty slots 3, 4 and 5 and hands them to the listeners. Without the
// hero, his skill data or his table row it does nothing.
void AccountData::AutoFillHeroSkillSlots(uint32_t heroId) {
  Ref<Protocol::DBHeroInfo> hero = GetHeroInfoByUID(heroId);
  auto row = HeroRow(heroId);
  if (!hero || !hero->skillData || !row) return;
  // A copy, so that filling the slots leaves the held record alone.
  auto skills = New<Protocol::SkillData>(*hero->skillData);
  auto fill = [&](uint32_t& slot, Category category) {
    // Index 0 marks an empty slot. A slot that the player has filled is left as it is.
    if (slot != 0) return false;
    for (const auto& entry : skills->skills) {
      uint32_t index = entry->skillIndex;
      auto skill = SkillRow(row->GetSkillIdByIndex(index));
      if (!skill || skill->m_eSkillCategory != category) continue;
      // Slots 1 and 2 take active skills as well, so theirs are skipped. With 1 and 3 in those
      // slots and the active skills 1, 2 and 3 at hand, slot 4 gets 2.
      if (category == Category::ActiveSkill && (index == skills->slot1SkillIndex || index == skills->slot2SkillIndex))
        continue;
      slot = index;
      return true;
    }
    return false;
  };
  // All three calls must run, which |= ensures; || would stop at the first slot that was filled.
  bool filled = fill(skills->slot3SkillIndex, Category::DefensiveSkill);
  filled |= fill(skills->slot4SkillIndex, Category::ActiveSkill);
  filled |= fill(skills->slot5SkillIndex, Category::PassiveSkill);
  // The held record changes with the server's answer.
  if (filled) AccountChanged().skills_filled(heroId, skills);
}

void AccountData::UpdateHeroSkillData(uint32_t heroId, Ref<Protocol::SkillData> skills) {
  // A hero who isn't held is passed over, but the change is announced all the same.
  if (auto hero = GetHeroInfoByUID(heroId)) hero->skillData = std::move(skills);
  AccountChanged().collection();
}
void AccountData::UpdateHeroFriendShip(uint32_t heroId, uint32_t value) {
  if (auto hero = GetHeroInfoByUID(heroId)) hero->friendship = value;
  AccountChanged().collection();
}

void AccountData::TeamOperate(const Ref<Protocol::OperateTeamInfoRes>& op) {
  if (!op) return;
  if (op->opType == OperateType::Create && op->teamInfo) AddTeam(op->teamInfo);
  if (op->opType == OperateType::Update && op->teamInfo) UpdataTeam(op->teamInfo, op->teamIndex);
  // Teams are known by their place, so the ones behind move up: after team 1 is deleted, team 2
  // answers to index 1. An index beyond the end is ignored.
  if (op->opType == OperateType::Delete && op->teamIndex < Teams.size()) Teams.erase(Teams.begin() + op->teamIndex);
  AccountChanged().collection();
}
void AccountData::AddTeam(Ref<Protocol::DBTeamInfo> team) { Teams.push_back(std::move(team)); }
void AccountData::UpdataTeam(Ref<Protocol::DBTeamInfo> team, uint32_t index) {
  if (index < Teams.size()) Teams[index] = std::move(team);
}

// Unlike teams, scroll sets are found by their id, so a deletion doesn't change how the others are
// addressed. The list is made here if the account has none yet.
void AccountData::ScrollSetOperate(const Protocol::OperateScrollSetRes& op) {
  auto& sets = Made(scrollset).scrollsets;
  if (op.opType == OperateType::Create && op.scrollSet) sets.push_back(op.scrollSet);
  if (op.opType == OperateType::Delete) DeleteScrollSet(op.scrollSetIndex);
  if (op.opType == OperateType::Update && op.scrollSet)
    for (auto& set : sets)
      if (set->id == op.scrollSetIndex) set = op.scrollSet;
  AccountChanged().collection();
}
void AccountData::DeleteScrollSet(uint32_t id) {
  if (scrollset) RemoveFirstWith(scrollset->scrollsets, &Protocol::DBScrollSetInfo::id, id);
}

void AccountData::AddScroll(Ref<Protocol::DBScrollInfo> scroll) { Scrolls.push_back(std::move(scroll)); }
void AccountData::SortScrolls() {
  // Cheaper scrolls come first: cost 2 with id 7, then cost 2 with id 9, then cost 3 with id 1.
  SortByTable(Scrolls, [](const Protocol::DBScrollInfo& scroll) {
    auto row = CardRow(scroll.scrollId);
    return std::pair(row ? row->m_uiMPCost : UINT32_MAX, scroll.scrollId);
  });
}
void AccountData::RemoveScrollNew(uint32_t id) { RemoveFirst(scrollNewIndexList, id); }

void AccountData::UpdateEquipmentList(Records<Protocol::EquipInfo> list) { equipments = std::move(list); }
void AccountData::AddEquipment(Ref<Protocol::EquipInfo> equipment) {
  if (std::ranges::find(equipments, equipment) == equipments.end()) equipments.push_back(std::move(equipment));
  AccountChanged().collection();
}
void AccountData::OperatorEquip(const Ref<Protocol::OperateEquip>& op) {
  if (!op) return;
  // Replaces pieces that are held, matched by uniqueId. One that isn't held is not added.
  for (const auto& changed : op->equipments)
    for (auto& held : equipments)
      if (held->uniqueId == changed->uniqueId) held = changed;
  AccountChanged().collection();
}
void AccountData::RemoveEquipment(uint64_t uniqueId) {
  auto held = std::ranges::find_if(equipments, [&](auto& equipment) { return equipment->uniqueId == uniqueId; });
  if (held != equipments.end()) equipments.erase(held);
  AccountChanged().collection();
}

void AccountData::UpdateLevelBattleInfo(Ref<Protocol::LevelBattleInfo> info) {
  if (!RoleInfo) return;
  auto& infos = Made(RoleInfo->dailyBattleInfo).infos;
  // For a level that is already listed only the two counts are taken over, and its record stays.
  // Otherwise the given record itself joins the list. It must not be empty, as it is read at once.
  auto held = PlaceOfFirst(infos, &Protocol::LevelBattleInfo::levelId, info->levelId);
  if (held == infos.end()) return infos.push_back(std::move(info));
  (*held)->battleCount = info->battleCount;
  (*held)->resetCount = info->resetCount;
}
// Empties the list but keeps the record around it.
void AccountData::ClealDailyBattleInfo() {
  if (RoleInfo && RoleInfo->dailyBattleInfo) RoleInfo->dailyBattleInfo->infos.clear();
}
void AccountData::RemoveTask(uint32_t taskId) {
  if (dailyTaskInfos) RemoveFirst(dailyTaskInfos->ids, taskId);
}
void AccountData::UpdateTaskPointFlag() {}

void AccountData::IconUnlock(uint32_t iconId) { SetFlag(IconUnlockInfo, iconId, iconId); }
void AccountData::BookUnlock(uint32_t bookId) { SetFlag(BookUnlockInfo, bookId, bookId - 1); }
void AccountData::UniqueGoodsLock(uint32_t index) { SetFlag(UniqueGoodsUnlockInfo, index, index); }
// Here index 0 is a valid flag, unlike in SetFlag, which turns it away.
void AccountData::SetAchiInfo(uint32_t index) {
  if (AchiInfo && index < AchiInfo->Length()) AchiInfo->Set(index);
}
void AccountData::SetActivityInfo(uint32_t index) {
  if (ActivityInfo && index < ActivityInfo->Length()) ActivityInfo->Set(index);
}
void AccountData::SetActorLock(uint32_t petId) {
  // RoleInfo is checked before the flag is set, so that the flag isn't set without the matching
  // entry in the fairy list.
  if (!ActorInfo || petId == 0 || petId >= ActorInfo->Length() || !RoleInfo) return;
  ActorInfo->Set(petId);
  auto pet = New<Protocol::FairyInfo>();
  pet->fariyId = petId;
  pet->level = 1;
  Made(RoleInfo->fairyInfo).fairyInfos.push_back(pet);
}

void AccountData::SetCommissionInfo(const Records<Protocol::CommissionItem>& items) {
  if (RoleInfo) Made(RoleInfo->commissionInfo).items = items;
}
// Moments go to the front, so the latest comes first, while chapters are added at the end in the
// order of their arrival.
void AccountData::SetPhoneDialogInfo(bool isMoments, Ref<Protocol::DialogChapterInfo> chapter) {
  if (!RoleInfo) return;
  Protocol::DialogInfo& phone = Made(RoleInfo->dialogInfo);
  if (isMoments)
    phone.friendCircles.insert(phone.friendCircles.begin(), std::move(chapter));
  else
    phone.chapters.push_back(std::move(chapter));
}
void AccountData::SetPhoneHeroNickName(Ref<Protocol::HeroNickNameInfo> name) {
  if (RoleInfo) Made(RoleInfo->dialogInfo).heroNickNames.push_back(std::move(name));
}
// Two levels may be lacking, so the outer record is made before the one inside it. The new list
// replaces the former selection as a whole.
void AccountData::SetChallengeBattleTeam(const List<uint32_t>& heros) {
  if (RoleInfo) Made(Made(RoleInfo->challenge_info).baseinfo).selectedHeros = heros;
}
void AccountData::SetChallengeBattleScroll(const List<uint32_t>& scrolls) {
  if (RoleInfo) Made(Made(RoleInfo->challenge_info).baseinfo).selectedScrolls = scrolls;
}
void AccountData::SetChallengeBattleRecord(const Records<Protocol::ChallengeRecord>& records) {
  if (RoleInfo) Made(RoleInfo->challenge_info).challengeRecords = records;
}
