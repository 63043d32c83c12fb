/*
 * Keeps one list of the traps of both sides and mirrors it into two displays, the models in the
 * field's slots and the units on the screen. CreateTrap, HideTrap and ClearTrap change only the
 * list, while their _Show counterparts change only the models. Those look the trap up in the list,
 * so it has to be there: create first and then show, but take the model away before removing the
 * trap. The units are refilled from the list in Start and by UpdateAllTrapUnit.
 */
#include "battle/logic/trap_static.h"

#include "battle/logic/battle_define.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/screen/cards/show_cards.h"
#include "tables/scrolls.h"

namespace {

// A number outside the slots changes nothing, so callers can pass a trap count without checking it
// first.
void ShowTrapSlot(bool bFriend, bool bShow, uint32_t uiSlot) {
  if (uiSlot >= 1 && uiSlot <= BattleDefine::cMaxTeamTrapCount)
    BattleLogicPos::Instance()->ShowTrap(bFriend, bShow, uiSlot);
}

}  // namespace

void TrapUnit::Init(uint32_t uiScrollId) { m_uiScrollId = uiScrollId; }
void TrapUnit::OnPointerDown(const PointerEvent&) {
  if (m_bFriend) ShowSelfTrapStatic::Instance()->Show(m_uiScrollId);
}
void TrapUnit::OnPointerUp(const PointerEvent&) {
  if (m_bFriend) ShowSelfTrapStatic::Instance()->Hide();
}

void TrapStatic::Awake() { SetInstance(this, false); }
void TrapStatic::Start() {
  UpdateTrapUnits(true);
  UpdateTrapUnits(false);
}

void TrapStatic::CreateTrap(bool bFriend, uint32_t uiIndex, uint32_t uiScrollId) {
  // An index is unique across both sides: an older trap that has it must go, or GetTrapByIndex
  // would keep finding that one.
  HideTrap(uiIndex);
  auto trap = New<Trap>();
  trap->m_bFriend = bFriend;
  trap->m_uiIndex = uiIndex;
  trap->m_uiScrollId = uiScrollId;
  m_mapTraps.push_back(trap);
}

void TrapStatic::HideTrap(uint32_t uiIndex) {
  std::erase_if(m_mapTraps, [uiIndex](const auto& trap) { return trap->m_uiIndex == uiIndex; });
}

void TrapStatic::ClearTrap(bool bFriend) {
  std::erase_if(m_mapTraps, [bFriend](const auto& trap) { return trap->m_bFriend == bFriend; });
}

void TrapStatic::CreateTrap_Show(uint32_t uiIndex) {
  // The new trap is already counted, so the count is its slot: with two laid before it, slot 3
  // lights up.
  if (const Ref<Trap> trap = GetTrapByIndex(uiIndex))
    ShowTrapSlot(trap->m_bFriend, true, GetTrapCount(trap->m_bFriend));
}

void TrapStatic::HideTrap_Show(uint32_t uiIndex, uint32_t uiSlot) {
  if (const Ref<Trap> trap = GetTrapByIndex(uiIndex)) ShowTrapSlot(trap->m_bFriend, false, uiSlot);
}

void TrapStatic::ClearTrap_Show(bool bFriend) {
  uint32_t slot = 0;
  for (const auto& trap : TrapsOf(bFriend)) HideTrap_Show(trap->m_uiIndex, ++slot);
}

void TrapStatic::TriggerTrap(uint32_t uiIndex, uint32_t uiScrollId) {
  const RowRef<ScrollStaticData> row = CardRow(uiScrollId);
  const Ref<Trap> trap = GetTrapByIndex(uiIndex);
  if (!row || !trap) return;
  // Clears the side's last filled slot, whatever the trap's place in the list: of three traps,
  // slot 3 goes dark and 1 and 2 stay. The trap itself remains listed until HideTrap.
  HideTrap_Show(uiIndex, GetTrapCount(trap->m_bFriend));
  BattleLogicVFX::Instance()->Play_Direct(row->m_strName, trap->m_bFriend, nullptr);
}

void TrapStatic::ReconnectCreateAllTrap() {
  for (bool bFriend : {true, false})
    for (uint32_t slot = 1; slot <= GetTrapCount(bFriend); ++slot) ShowTrapSlot(bFriend, true, slot);
  UpdateAllTrapUnit();
}

void TrapStatic::UpdateAllTrapUnit() {
  UpdateTrapUnits(true);
  // The pressed unit may be about to vanish or take another card.
  ShowSelfTrapStatic::Instance()->Hide();
  UpdateTrapUnits(false);
}

void TrapStatic::UpdateTrapUnits(bool bFriend) {
  const List<Ref<Trap>> traps = TrapsOf(bFriend);
  const auto& units = bFriend ? m_ListFriendTrapUnit : m_ListEnemyTrapUnit;
  for (size_t i = 0; i < units.size(); ++i) {
    // Units beyond the number of traps are switched off; traps beyond the number of units get
    // none.
    units[i]->object()->SetActive(i < traps.size());
    if (i < traps.size()) units[i]->Init(traps[i]->m_uiScrollId);
  }
}

Ref<Trap> TrapStatic::GetTrapByIndex(uint32_t uiIndex) const {
  for (const auto& trap : m_mapTraps)
    if (trap->m_uiIndex == uiIndex) return trap;
  return nullptr;
}

List<Ref<Trap>> TrapStatic::TrapsOf(bool bFriend) const {
  List<Ref<Trap>> traps = m_mapTraps;
  // Filters a copy, so m_mapTraps is untouched and the order of laying is kept.
  std::erase_if(traps, [bFriend](const auto& trap) { return trap->m_bFriend != bFriend; });
  return traps;
}

uint32_t TrapStatic::GetTrapCount(bool bFriend) const { return uint32_t(TrapsOf(bFriend).size()); }

bool TrapStatic::CheckExistSameTrap(uint32_t uiScrollId) const {
  const ScrollStaticDataSingleton& scrolls = *ScrollStaticDataSingleton::Instance();
  const RowRef<ScrollStaticData> asked = scrolls.GetStaticData(uiScrollId);
  const bool is_trap = asked && asked->m_eScrollType == eScrollType::Trap;
  return std::ranges::any_of(m_mapTraps, [&](const auto& trap) {
    const RowRef<ScrollStaticData> laid = scrolls.GetStaticData(trap->m_uiScrollId);
    // Equal card ids match even without a table row; different cards match if the asked one is a
    // trap and both share m_trapID.
    return trap->m_uiScrollId == uiScrollId || (is_trap && laid && laid->m_trapID == asked->m_trapID);
  });
}

MEMBERS(TrapUnit, Component, m_bFriend, m_uiScrollId, Init)
MEMBERS(TrapStatic, Component, m_ListFriendTrapUnit, m_ListEnemyTrapUnit, CreateTrap, HideTrap, ClearTrap,
        CreateTrap_Show, HideTrap_Show, ClearTrap_Show, TriggerTrap, ReconnectCreateAllTrap, UpdateAllTrapUnit,
        GetTrapCount, CheckExistSameTrap, GetTrapByIndex)
