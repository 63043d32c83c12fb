// Tells the hands which fighter the pointer is over, by the pick boxes on the models.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

class BoxCollider;
enum class eActionTargetType;

bool AimsAtOne(eActionTargetType type);  // the player picks one fighter
// Whether the fighter is among those whom the acting hero can aim at that way, taunts and invisibility aside.
bool Reaches(eActionTargetType type, const Hero& hero);

class HeroDetailInfoStatic : public SingletonSmart<HeroDetailInfoStatic> {
 public:
  uint32_t GetTargetIndex(eActionTargetType targetType) const;  // kNoTarget for types that pick nobody
  void SetTargetIndex(uint32_t uiTargetIndex);
  void AdjustBoxColliderBySkill(uint32_t uiSkillId);
  void AdjustBoxColliderByScroll(uint32_t uiScrollId);
  // Switches the other side's boxes off, and widens the outermost ones of this side.
  void AdjustBoxCollider(bool bFriend);
  void RecoverBoxCollider();
  void Awake() override;

  uint32_t m_uiTargetIndex = kNoTarget;

 private:
  void AdjustFor(eActionTargetType type);
};

// On the object of a fighter's model that carries the box. A tap opens the fighter's skills.
class HeroDetailPickInfoUnit : public Component {
 public:
  void Init(bool bFriend, uint32_t uiPos, uint32_t uiHeroIndex, BoxCollider* box);
  void Recover();
  void FriendScaleRight();
  void FriendScaleLeft();
  void EnemyScaleLeft();
  void EnemyScaleRight();
  void ScaleBoth();

  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;
  void OnPointerClick(const PointerEvent& event) override;

  bool m_bFriend = false;
  uint32_t m_uiPos = kNoTarget, m_uiHeroIndex = kNoTarget;
  Live<BoxCollider> m_Box;
  float m_fDefaultBoxCenterX = 0, m_fDefaultBoxSizeX = 0;

 private:
  void Widen(float center, float more);
};

// A zone that stands for front position 0 of its side.
class HeroTargetPickInfoUnit : public Component {
 public:
  void Enable(bool bEnable);
  void Start() override;
  void OnPointerEnter(const PointerEvent& event) override;
  void OnPointerExit(const PointerEvent& event) override;

  Live<BoxCollider> m_Box;
  bool m_bSlotEnter = false;
};

// Picking by zones instead of models. The screen keeps it switched off; scripts may use it.
class HeroTargetPickInfoStatic : public SingletonSmart<HeroTargetPickInfoStatic> {
 public:
  void Enable(bool bFriendEnable, bool bEnemyEnable);
  uint32_t GetTargetHeroIndex(eActionTargetType targetType) const;
  void Awake() override;
  void Start() override;

  Live<HeroTargetPickInfoUnit> m_EnemyUp, m_FriendUp;
};
