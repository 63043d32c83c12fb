// The traps of both sides, shown as models in the field's slots and as units on the screen.
#pragma once

#include "foundation/singleton_smart.h"

class Hero;

struct Trap : Record {
  bool m_bFriend = false;
  uint32_t m_uiIndex = 0, m_uiScrollId = 0;
};

// While an own unit is pressed, its card is shown.
class TrapUnit : public Component {
 public:
  void Init(uint32_t uiScrollId);
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;

  bool m_bFriend = false;
  uint32_t m_uiScrollId = 0;
};

class TrapStatic : public SingletonSmart<TrapStatic> {
 public:
  void CreateTrap(bool bFriend, uint32_t uiIndex, uint32_t uiScrollId);
  void HideTrap(uint32_t uiIndex);
  void ClearTrap(bool bFriend);

  // The field's slots are numbered from 1; a side with n traps shows the first n.
  void CreateTrap_Show(uint32_t uiIndex);
  void HideTrap_Show(uint32_t uiIndex, uint32_t uiSlot);
  void ClearTrap_Show(bool bFriend);
  void TriggerTrap(uint32_t uiIndex, uint32_t uiScrollId);
  void ReconnectCreateAllTrap();
  void UpdateAllTrapUnit();

  Ref<Trap> GetTrapByIndex(uint32_t uiIndex) const;
  uint32_t GetTrapCount(bool bFriend) const;
  bool CheckExistSameTrap(uint32_t uiScrollId) const;  // on either side

  void Awake() override;
  void Start() override;

  List<Ref<Trap>> m_mapTraps;  // in the order in which they were laid
  List<Live<TrapUnit>> m_ListFriendTrapUnit, m_ListEnemyTrapUnit;

 private:
  List<Ref<Trap>> TrapsOf(bool bFriend) const;
  void UpdateTrapUnits(bool bFriend);
};
