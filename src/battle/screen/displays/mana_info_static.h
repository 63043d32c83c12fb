// Both sides' mana as the player sees it. The local checks pay from these figures.
#pragma once

#include "engine/tween.h"
#include "foundation/singleton_smart.h"

class CanvasGroup;
class Text;

// One orb.
class ManaUnit : public Component {
 public:
  enum class eState { Show, Hide };

  void Show();
  void Hide();
  void Keep(bool bKeep);  // marks it as about to be spent

  eState m_eState = eState::Hide;
  Live<Object> m_NoMana, m_Mana, m_ShowVFX, m_KeepVFX, m_HideVFX;

 private:
  void SetState(eState state);
};

class ManaPanel : public Component {
 public:
  void SetCur(uint32_t uiCur);
  void SetPreConsume(uint32_t uiCur, uint32_t uiPreConsume);
  void Awake() override;

  List<Live<ManaUnit>> m_List;
  Live<Text> m_Count;
};

class ManaInfoStatic : public SingletonSmart<ManaInfoStatic> {
 public:
  // The reasons are those of RecoverMpNotify. A rise for any but the start of a turn plays an effect.
  static constexpr int32_t kTurnStart = 0, kOther = 1;

  uint32_t Current(bool bFriend) const;
  // These lead to the operations of that side, which scripts may replace.
  void Change(bool bFriend, uint32_t uiValue, int32_t reason);
  void Consume(bool bFriend, uint32_t uiConsumeMp);
  void Insight(bool bFriend, uint32_t uiInsightValue);

  void FriendChange(uint32_t uiValue, int32_t reason);
  void EnemyChange(uint32_t uiValue, int32_t reason);
  void FriendConsume(uint32_t uiConsumeMp);
  void EnemyConsume(uint32_t uiConsumeMp);
  void FriendInsight(uint32_t uiInsightValue);
  void EnemyInsight(uint32_t uiInsightValue);
  void FriendPreConsume(uint32_t uiPreConsumeMp);  // 0 clears the mark
  void FriendManaSync();
  void EnemyManaSync();

  void UpdateNextTurnMana(uint32_t uiTurn);
  void UpdateNextMana(uint32_t teamIndex, uint32_t value);
  void CommonRecoverManaExplosionFriend();
  void CommonRecoverManaExplosionEnemy();
  void Awake() override;

  Live<ManaPanel> m_FriendManaPanel;
  uint32_t m_uiFriendCur = 0, m_uiEnemyCur = 0;
  Live<Text> m_TextNextTurnMana;
  Live<CanvasGroup> m_NextTurnLine;
  Live<Object> m_CommonRecoverManaFriend, m_CommonRecoverManaEnemy;  // the orbs that fly
  Live<Object> m_CommonRecoverManaExplosionFriend, m_CommonRecoverManaExplosionEnemy;
  uint32_t myNextMana = 0, enermyMana = 0;  // where not 0, shown in place of the table's figure

 private:
  struct Flight {
    Live<Object> orb, burst;
    Vector2 start;
    Tween tween;
    void Burst();
  };

  void SetCurrent(bool bFriend, uint32_t uiValue, int32_t reason);
  void PlayRecover(bool bFriend);
  void ShowNextMana(const std::string& figure);

  Flight m_friendFlight, m_enemyFlight;
};
