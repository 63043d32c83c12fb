// The anchor points of the battle scene, and the positions that follow from them. The player's side stands at negative
// x; the enemy's anchors are mirrored along x.
#pragma once

#include "battle/scene/fighters/fighter_types.h"
#include "engine/list.h"
#include "foundation/singleton_smart.h"

class EntityStateMgr;
class Hero;
class RenderTexture;

// The anchors of one side.
class SideAnchors : public Component {
 public:
  Object* GetBorn(uint32_t position) const;    // null for a position without one
  Object* GetLookAt(uint32_t position) const;  // likewise
  void SortTrap();

  List<Live<Object>> m_ListBorn, m_ListLookAt;  // by position
  Live<Object> m_Group, m_Pet;
  Live<Object> m_TrapContainer;
  List<Live<Object>> m_TrapParent;  // two
  List<Live<EntityStateMgr>> m_Trap;
};

class BattleLogicPos : public SingletonSmart<BattleLogicPos> {
 public:
  SideAnchors& Side(bool bFriend) const;
  Vector3 GetHeroCenter(bool bFriend) const;  // the mean of the front fighters, or the group anchor
  Vector3 GetGroupPos(bool bFriend) const;

  Vector3 GetFriendHeroCenter() const;
  Vector3 GetEnemyHeroCenter() const;
  Vector3 GetFriendGroupPos() const;
  Vector3 GetEnemyGroupPos() const;
  Object* GetFriendPet() const;
  Object* GetEnemyPet() const;
  Object* GetFriendBorn(uint32_t uiHeroPosition) const;
  Object* GetEnemyBorn(uint32_t uiHeroPosition) const;
  uint32_t GetFriendBornCount() const;
  uint32_t GetEnemyBornCount() const;
  float GetFloorWorldY() const;

  // Where a fighter runs to before it strikes, and where it stays while it strikes.
  Vector3 GetMoveTargetPos(const Hero& fromHero, eMeleeMoveType type, const List<Ref<Hero>>& toHero) const;
  Vector3 GetStayMoveTargetPos(const Hero& fromHero, eMeleeMoveType type, const List<Ref<Hero>>& toHero) const;

  void InitHeroBorn(Hero& hero);
  void InitHeroBornLookAt(const Hero& hero);
  void ResetHeroLookAt(const Hero& hero);

  void ShowTrap(bool bFriend, bool bShow, uint32_t uiTrap);  // trap 1 or 2
  void HideAllTrap();
  void SortFriendTrap();
  void SortEnemyTrap();

  void Awake() override;

  Live<Object> m_LevelRoot, m_LevelSkillStartPos;
  Live<SideAnchors> m_Friend, m_Enemy;
  Ref<RenderTexture> m_HeroCloseUpRenderTexture;
  float m_fHeroCloseUpCameraDis = 1;
  Vector3 m_v3Excursion;

 private:
  std::optional<Vector3> TargetPoint(const Hero& from, const List<Ref<Hero>>& targets) const;
};
