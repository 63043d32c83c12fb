// Badges that heroes wear: who may, and what they give.
#pragma once

#include "tables/table.h"

struct TitleDetailCfg {
  // Whether a hero may wear a title with these conditions.
  static bool IsCanEquip(uint32_t heroID, uint32_t equipType, const List<uint32_t>& equipID, uint32_t equipAwaken);

  uint32_t m_Id = 0;
  uint32_t m_Quality = 0;
  std::string m_TitleName;  // pictures
  std::string m_TitleIcon;
  // What of a hero decides: 1 colour, 2 class, 3 gender, 4 rarity, 5 the hero itself; 0 nothing.
  uint32_t m_EquipType = 0;
  List<uint32_t> m_EquipIDs;     // the values that may wear it
  uint32_t m_EquipAwaken = 0;    // not 0: only awakened heroes
  std::string m_EquipCondition;  // the same as a text
  uint32_t m_SkillId = 0;
  uint32_t m_Hp = 0;
  uint32_t m_Speed = 0;
  uint32_t m_Bao = 0;           // critical
  uint32_t m_Dong = 0;          // insight
  uint32_t m_ResetItemSet = 0;  // what another try at its values costs
  std::string m_EnterPrefab;    // the effect when the hero enters a battle, "0" for none
};

class TitleNameSystemStaticDataSingleton : public Table<TitleNameSystemStaticDataSingleton, &TitleDetailCfg::m_Id> {
 public:
  void Load();
  RowRef<TitleDetailCfg> GetDetailCfg(uint32_t id) const;
  List<RowRef<TitleDetailCfg>> GetDetailLists() const;
};
