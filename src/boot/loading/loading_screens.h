// What the player sees while a scene loads: a bar with a tip, before a picture or before both sides of a battle.
#pragma once

#include "engine/animator.h"
#include "engine/graphic.h"

class UI_PvPHeroUnit : public Component {
 public:
  void Init(uint32_t petId, bool isFriend);  // an unknown pet shows nothing
  Live<Image> m_ImageIcon;
};

class PVPLoadingCanvas : public Component {
 public:
  void Show(bool showRank);

  Live<Object> m_PvPBg;
  Live<Text> m_FriendName, m_EnemyName;
  Live<Component> m_FriendHeadIcon;  // a HeadIcon, which stands above and is called by name
  Live<Image> m_EnemyIcon, m_EnemyIcomFrame;
  Live<Component> m_FriendRankInfo, m_EnemyRankInfo;  // each a RankInfo
  Live<UI_PvPHeroUnit> m_Friend, m_Enemy;
  Live<Animator> m_LoadingAnimator;
};

class CanvasLoading : public Component {
 public:
  void SetProgress(float progress);
  void ShowBackground();  // any of the pictures
  void ShowBar(bool show);

  Live<Object> m_PvEBg, m_PercentBg;
  Live<Image> m_ImageFill;
  Live<Text> m_TextPercent, m_TextWaitOtherPlayer;
  Live<Animator> m_Animator;
  Live<Object> m_RectMeiYu;  // as wide as the part that is filled
  Live<PVPLoadingCanvas> pvpRootCanvas;
};

// Shows one tip after another.
class SwitchTips : public Component {
 public:
  void OnEnable() override;
  void Update() override;

  Live<Text> m_TextTips;
  float m_fSwitchMaxDuration = 2, m_fSwitchDuration = 2;  // in seconds: of each, and what is left

 private:
  void ShowNext();
};
