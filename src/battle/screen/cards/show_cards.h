// Panels that show one scroll card or skill for a moment: what was played, discarded or set off.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

class CanvasGroup;
class ScrollCardBase;
class SkillCardUseInfo;

// Shows a card for a second, then lets the presenter go on.
class TimedCardPanel : public Component {
 public:
  void Show(bool bShow);
  void Awake() override;

  Live<Object> m_Container;
  Live<ScrollCardBase> m_ScrollCardBase;
};

class ShowEnemyUseScrollStatic : public SingletonSmart<ShowEnemyUseScrollStatic, TimedCardPanel> {
 public:
  void BeginShow();
  void ShowInReplay();  // stays until it is hidden
  void Complete();
  void Awake() override;
};

class ShowEnemyDiscardScrollStatic : public SingletonSmart<ShowEnemyDiscardScrollStatic, TimedCardPanel> {
 public:
  void BeginShow();
  void Complete();
  void Awake() override;
};

// Shows a card at its table cost. A state machine on the same object gets the event "Show" and plays the rest.
class CardPanel : public Component {
 public:
  void Show(uint32_t uiScrollId);
  void Hide();
  void Awake() override;

  Live<ScrollCardBase> m_ScrollCardBase;
  bool m_bMask = true;  // marks cards of rarity 3
};

class ShowEnemyTrapStatic : public SingletonSmart<ShowEnemyTrapStatic, CardPanel> {
 public:
  void Awake() override;
};

class ShowFriendTrapStatic : public SingletonSmart<ShowFriendTrapStatic, CardPanel> {
 public:
  void Awake() override;
};

class ShowSelfTrapStatic : public SingletonSmart<ShowSelfTrapStatic, CardPanel> {
 public:
  void Awake() override;
};

class ShowEnvStatic : public SingletonSmart<ShowEnvStatic, CardPanel> {
 public:
  void Awake() override;
};

// The skill that the acting hero or a pet uses. It fades by itself, and makes way for the player's hand.
class ShowSkillCardStatic : public SingletonSmart<ShowSkillCardStatic> {
 public:
  enum class eShowType { Hero, Pet };

  void Show(bool bFriend, eShowType showType, uint32_t uiSkillId);
  void Awake() override;
  void Update() override;

  Live<CanvasGroup> m_ContentCG;
  Live<SkillCardUseInfo> m_SkillCardUseInfo;
  Live<Object> m_FriendMark, m_EnemyMark;
};
