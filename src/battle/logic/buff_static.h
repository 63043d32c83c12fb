// Every buff of the battle, by the server's number of it, and which fighters carry it. What a buff does to a fighter
// is up to class Hero. With `bReconnect` there is no show, and no fighter reports back to a presenter.
#pragma once

#include <map>

#include "foundation/hero_types.h"
#include "foundation/singleton_smart.h"

struct Buff : Record {
  void AddAffectHeroIndex(uint32_t uiHeroIndex);
  void RemoveAffectHeroIndex(uint32_t uiHeroIndex);
  int32_t GetOwnerCount() const;

  uint32_t CreateHeroIndex = 0;
  uint32_t Index = 0;  // the server's number of this one
  uint32_t Id = 0;     // its table row
  int32_t Turn = 0;    // -1: unlimited
  uint32_t Stack = 0;
  int32_t Times = 0;
  int32_t ValueX = 0;  // replaces the amount of the table row unless it is 0
  List<uint32_t> ListAffectHeroIndex;
  List<Live<Object>> m_ListVFX;  // the loop effects on all its fighters
};

class BuffStatic : public SingletonSmart<BuffStatic> {
 public:
  void CreateBuff(bool bResistance, uint32_t uiCreateHeroIdnex, uint32_t uiIndex, uint32_t uiId, int32_t iTurn,
                  uint32_t uiStack, List<uint32_t> listAffectHeroIndex, int32_t iValueX, bool bReconnect,
                  int32_t times);
  void AddBuff(uint32_t uiIndex, uint32_t uiHeroIndex, bool bReconnect);
  void RemoveBuff(uint32_t uiIndex, uint32_t uiHeroIndex, bool bReconnect);  // the buff's record stays
  void DestroyBuff(uint32_t uiIndex, bool bReconnect);
  void DestroyAllBuff();
  void BuffNewTurn(uint32_t uiIndex, int32_t iTurn, uint32_t uiStackNum, int32_t times);

  Ref<Buff> GetBuffByIndex(uint32_t uiIndex) const;
  int32_t GetEnvBuff() const;  // the index of the environment's buff, or -1
  eColor GetEnvBuffColor() const;

  void Awake() override;

  std::map<uint32_t, Ref<Buff>> m_mapBuffs;
};
