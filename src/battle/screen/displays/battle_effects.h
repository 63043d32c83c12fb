// Short shows over the whole battle: its start, a line of news, the blur of a hit.
#pragma once

#include "foundation/singleton_smart.h"

class AlphaSequence;
class CanvasGroup;
class Text;
class UI_HeroIconShow;

class BattleEffectStatic : public SingletonSmart<BattleEffectStatic> {
 public:
  void BattleStart();
  void CompleteBattleStart();
  void Awake() override;

  Live<Object> m_BattleStartEffect;
};

class BattleHintStatic : public SingletonSmart<BattleHintStatic> {
 public:
  void Show(const std::string& strDes);
  void Awake() override;

  Live<CanvasGroup> m_ContentCG;
  Live<AlphaSequence> m_AlphaSeq;
  Live<Text> m_Text;
};

// Centres the radial blur on the targets of a hit. Distances are negative; Up is position 0, Down any other.
class RadialBlurMaskHelper : public SingletonSmart<RadialBlurMaskHelper> {
 public:
  void ShowFriendUp(float fDist);
  void ShowFriendDown(float fDist);
  void ShowFriendGroup(float fDist);
  void ShowEnemyUp(float fDist);
  void ShowEnemyDown(float fDist);
  void ShowEnemyGroup(float fDist);
  void SetDist(float fDist);
  void AutoHide();
  void Hide();
  void Awake() override;
  void Update() override;

  float m_fDuration = 0.15f;
  float m_fDist = 0, m_fDistSpeed = 0;
  bool m_bStart = false;

 private:
  void ShowAt(Vector2 center, float fDist);
};

// A count from 1 to 9 beside the acting hero's head. For scripts: the battle itself doesn't drive it.
class SigmaInfoStatic : public SingletonSmart<SigmaInfoStatic> {
 public:
  void Show(bool bFriendCurHero, uint32_t uiTurn);
  void ShowTurn(uint32_t uiTurn);
  void HideAllNumObj();
  void ShowHeroIcon();
  void Awake() override;
  void Start() override;

  Live<Object> m_SigmaPanel;
  List<Live<Object>> m_ListNumObj;
  Live<UI_HeroIconShow> m_CurHeroIcon;
};
