// One side of a battle: its fighters by position, its pet and how many cards it has. BattleLogicStatic holds two.
#pragma once

#include <map>

#include "engine/list.h"
#include "engine/live.h"
#include "engine/ref.h"

namespace Protocol {
enum TeamType : int32_t;
struct GameHeroInfo;
struct GameTeamInfo;
}  // namespace Protocol

class Hero;
class Object;
class Pet;

class BattleSide {
 public:
  explicit BattleSide(bool bFriend);
  bool IsFriend() const { return m_bFriend; }
  Protocol::TeamType GetTeamType() const;
  Protocol::GameTeamInfo& GetTeamInfo() const;  // its part of the battle information

  // Building the side from its record. InitBattleInfo does the other four in their order.
  void InitBattleInfo();
  void InitBattleHeros();
  void InitBattlePet();
  void InitBattleHeroModel();
  void InitBattlePetHeroModel();
  Ref<Hero> CreateHero(Ref<Protocol::GameHeroInfo> info);  // without a model
  void RemoveHeros();                                      // with models and pet
  void ResetVFX();
  void ResetLookAt();

  // By rising position. These are copies, so a loop over them may change the side.
  List<Ref<Hero>> FrontHeros() const;
  List<Ref<Hero>> BackHeros() const;
  List<Ref<Hero>> AllHeros() const;
  List<Ref<Hero>> LivingFrontHeros() const;
  Ref<Hero> GetHeroByPos(uint32_t uiHeroPosition) const;

  // Living fighters; crystals in the front row don't count.
  int32_t GetFrontCount() const;
  int32_t GetBackCount() const;
  int32_t GetCurCount() const;

  uint32_t GetPetId() const;  // 0 without a pet
  uint32_t GetPetLevel() const;
  std::string GetHostNameEn() const;

  // Marks all front fighters alike, or the one with that index as told and the others the opposite way.
  void HeroSelect(bool bAll, uint32_t uiHeroIndex, bool bSelected);

  // The marks under the acting fighter and under a selected one; null for a position without one.
  Object* GetActionVFX() const;
  Object* GetSelectedVFX(uint32_t uiHeroPosition) const;

  // These also update the side's profile panel.
  void AddScrollCount(int32_t change);  // stays within a hand's limits
  void ShowScrollCount() const;
  void ShowHerosCount() const;

  std::map<int32_t, Ref<Hero>> m_FrontHeros;  // positions 0 to 3; a fighter leaves it when his death has been shown
  std::map<int32_t, Ref<Hero>> m_BackHeros;   // all higher positions
  Ref<Pet> m_Pet;
  uint32_t m_uiScroll = 0, m_uiScrollBox = 0;  // cards in the hand and in the pool

 private:
  const List<Live<Object>>& SelectedMarks() const;

  bool m_bFriend;
};
