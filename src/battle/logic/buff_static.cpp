/*
 * Keeps the battle's buffs by index and puts them on the fighters who carry them. Each buff lists
 * its carriers by fighter index, and the fighter is looked up in BattleLogicStatic at each use, so
 * one who can't be found is skipped. CreateBuff stores a buff with its first carriers, AddBuff and
 * RemoveBuff change the carriers, and DestroyBuff takes it off them all and forgets it. With
 * bReconnect, putting on and taking off update the fighter's buffs but skip the calls that show
 * it.
 */
#include "battle/logic/buff_static.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/fighters/hero.h"
#include "foundation/debug_output.h"
#include "tables/buffs.h"

namespace {

Ref<Hero> Carrier(uint32_t uiHeroIndex) { return BattleLogicStatic::Instance()->GetHeroByIndex(uiHeroIndex); }
RowRef<BuffStaticData> RowOfBuff(const Buff& buff) {
  return BuffStaticDataSingleton::Instance()->GetStaticData(buff.Id);
}

void PutOn(const Buff& buff, uint32_t uiHeroIndex, bool bReconnect) {
  const Ref<Hero> hero = Carrier(uiHeroIndex);
  // A dead fighter doesn't get the buff, but his index stays in the buff's list and GetOwnerCount
  // includes him.
  if (!hero || hero->IsDead()) return;
  hero->AddBuff(buff.Index, buff.ValueX);
  if (bReconnect) return;
  hero->Addbuff_ShowStart(buff.Index);
  hero->Addbuff_ShowLoop(buff.Index);
  hero->RefreshBuffInfo();
  hero->OnAddBuff();
}

// The buff is removed from dead fighters too, or they would still have it when they are revived.
void TakeOff(const Buff& buff, uint32_t uiHeroIndex, bool bReconnect) {
  const Ref<Hero> hero = Carrier(uiHeroIndex);
  if (!hero) return;
  // When nothing is shown, the loop effect isn't hidden here either, which is why DestroyBuff
  // clears what is left in m_ListVFX.
  const bool shown = !bReconnect && !hero->IsDead();
  hero->RemoveBuff(buff.Index);
  if (!shown) return;
  hero->RemoveBuff_ShowEnd(buff.Index);
  hero->RemoveBuff_HideLoop(buff.Index);
  hero->RefreshBuffInfo();
  hero->OnRemoveBuff();
}

}  // namespace

void Buff::AddAffectHeroIndex(uint32_t uiHeroIndex) { ListAffectHeroIndex.push_back(uiHeroIndex); }
// Takes out one entry at most. AddAffectHeroIndex doesn't look for duplicates, so removing 3 from
// {3, 5, 3} leaves {5, 3}; an index that isn't listed changes nothing.
void Buff::RemoveAffectHeroIndex(uint32_t uiHeroIndex) {
  const auto place = std::ranges::find(ListAffectHeroIndex, uiHeroIndex);
  if (place != ListAffectHeroIndex.end()) ListAffectHeroIndex.erase(place);
}
int32_t Buff::GetOwnerCount() const { return int32_t(ListAffectHeroIndex.size()); }

void BuffStatic::Awake() { SetInstance(this, false); }

void BuffStatic::CreateBuff(bool bResistance, uint32_t uiCreateHeroIdnex, uint32_t uiIndex, uint32_t uiId,
                            int32_t iTurn, uint32_t uiStack, List<uint32_t> listAffectHeroIndex, int32_t iValueX,
                            bool bReconnect, int32_t times) {
  // A resisted buff is never stored. Its living targets show the resist text and nothing is kept
  // under uiIndex.
  if (bResistance) {
    for (uint32_t index : listAffectHeroIndex)
      if (Ref<Hero> hero = Carrier(index); hero && !hero->IsDead()) hero->Show(BattleTextType::Resist, 0);
    return;
  }
  auto buff = New<Buff>();
  buff->CreateHeroIndex = uiCreateHeroIdnex;
  buff->Index = uiIndex;
  buff->Id = uiId;
  buff->Turn = iTurn;
  buff->Stack = uiStack;
  buff->ValueX = iValueX;
  buff->Times = times;
  buff->ListAffectHeroIndex = listAffectHeroIndex;
  // Stored before it is put on, because the fighters are given only its index and GetBuffByIndex
  // must be able to find it.
  m_mapBuffs[uiIndex] = buff;
  for (uint32_t index : listAffectHeroIndex) PutOn(*buff, index, bReconnect);
}

void BuffStatic::AddBuff(uint32_t uiIndex, uint32_t uiHeroIndex, bool bReconnect) {
  const Ref<Buff> buff = GetBuffByIndex(uiIndex);
  if (!buff) return;
  buff->AddAffectHeroIndex(uiHeroIndex);
  PutOn(*buff, uiHeroIndex, bReconnect);
}

void BuffStatic::RemoveBuff(uint32_t uiIndex, uint32_t uiHeroIndex, bool bReconnect) {
  const Ref<Buff> buff = GetBuffByIndex(uiIndex);
  if (!buff) return;
  buff->RemoveAffectHeroIndex(uiHeroIndex);
  TakeOff(*buff, uiHeroIndex, bReconnect);
}

void BuffStatic::DestroyBuff(uint32_t uiIndex, bool bReconnect) {
  const Ref<Buff> buff = GetBuffByIndex(uiIndex);
  if (!buff) return;
  // TakeOff changes the fighter and not this list, so the loop can run over the list itself. The
  // buff leaves the map last and can be found by index until then.
  for (uint32_t index : buff->ListAffectHeroIndex) TakeOff(*buff, index, bReconnect);
  for (const auto& loop : buff->m_ListVFX) Destroy(loop.get());  // left over where only dead fighters had it
  m_mapBuffs.erase(uiIndex);
}

// DestroyBuff erases the entry it is given, so taking the first one each time empties the map
// without holding an iterator across the erase.
void BuffStatic::DestroyAllBuff() {
  while (!m_mapBuffs.empty()) DestroyBuff(m_mapBuffs.begin()->first, false);
}

void BuffStatic::BuffNewTurn(uint32_t uiIndex, int32_t iTurn, uint32_t uiStackNum, int32_t times) {
  const Ref<Buff> buff = GetBuffByIndex(uiIndex);
  const RowRef<BuffStaticData> row = buff ? RowOfBuff(*buff) : nullptr;
  // An unknown index and a buff without a table row both end here, with turn, stack and times
  // unchanged.
  if (!row) return;
  buff->Turn = iTurn;
  buff->Stack = uiStackNum;
  buff->Times = times;
  for (uint32_t index : buff->ListAffectHeroIndex)
    if (const Ref<Hero> hero = Carrier(index)) {
      hero->OnBuffHint(row);
      hero->RefreshBuffInfo();
    }
}

Ref<Buff> BuffStatic::GetBuffByIndex(uint32_t uiIndex) const {
  const Ref<Buff>* buff = Find(m_mapBuffs, uiIndex);
  return buff ? *buff : nullptr;
}

// Returns the buff's index in the battle and not its table id, or -1 if no stored buff is marked
// as environment in its row.
int32_t BuffStatic::GetEnvBuff() const {
  for (const auto& [index, buff] : m_mapBuffs)
    if (const auto row = RowOfBuff(*buff); row && row->m_IsEnviour) return int32_t(index);
  return -1;
}

// Searches in the same order as GetEnvBuff, so both speak of the same buff while the map is
// unchanged. A buff without a row is logged and passed over.
eColor BuffStatic::GetEnvBuffColor() const {
  for (const auto& [index, buff] : m_mapBuffs) {
    const auto row = RowOfBuff(*buff);
    if (!row) DebugOutput::LogError(" BuffInfo is null Id :" + std::to_string(buff->Id));
    if (row && row->m_IsEnviour) return eColor(row->m_Color);
  }
  return eColor::None;
}

MEMBERS(BuffStatic, Component, CreateBuff, AddBuff, RemoveBuff, DestroyBuff, DestroyAllBuff, BuffNewTurn, GetEnvBuff,
        GetEnvBuffColor, GetBuffByIndex)
MEMBERS(Buff, void, CreateHeroIndex, Index, Id, Turn, Stack, Times, ValueX, ListAffectHeroIndex, AddAffectHeroIndex,
        RemoveAffectHeroIndex, GetOwnerCount)
