// The hero details: one of the player's heroes, with the tabs that raise and dress him. detail_panel.cpp opens, pages
// and closes the screen, detail_info.cpp fills the first tab and the disenchant popup, detail_stage.cpp the drawing,
// the model and the video.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class UI_DetailCanvas;

class UI_DetailPanel : public SingletonSmart<UI_DetailPanel> {
 public:
  enum class PanelType { Normal, WakeUp };  // WakeUp pages only between heroes who can awaken

  // The arrows page through `ownedList`.
  void Show(HeroRecord dbh, List<HeroRecord> ownedList);
  void OnCloseClick();
  void DestroyCanvas();
  HeroRecord currentDbh() const;  // the player's present record of the hero shown

  // These do nothing while the screen is closed.
  void UpdateCurrentPanelData();
  void UpdateRedPoints();
  void CheckShowWakeUpPoint();
  void RefreshMagicBook();
  void UpdateDisEnchantPopup(bool isFirst);
  void UpdateModel(uint32_t skinIndex);  // previews a skin; the awakened look keeps the model that is there

  // The rest needs the open screen.
  void OnCutHeroClick(bool isNext);
  void UpdateArrows();
  bool UpdateWakeUpTog();     // whether the hero can awaken
  void ShowModel(bool flag);  // or the drawing
  void OnLevelUpClick();
  void OnAddFragmentClick();
  void ShowIntimacyTip();
  void ShowDisEnchantPopup();
  void DisEnchantFragment();
  void PlayVideo();
  void Awake() override;

  void UpdatePanelData();

  OwnedScreen<UI_DetailCanvas> rootCanvas{"JumpPanel", [this] { UpdateCurrentPanelData(); }};
  PanelType m_CurPanelType = PanelType::Normal;
  uint32_t heroId = 0;
  List<uint32_t> ownedHerosList;
  uint32_t currentSkillIndex = 0;  // of the last request to raise a skill
  uint32_t TargetNeedCount = 0;    // fragments that the next star still lacks
  uint32_t currentModelSkinIndex = 0;
  Live<Object> tempDisabledPanel;  // the open tab's screen; the video hides it, and the reveal shows it again

 private:
  uint32_t Neighbour(bool isNext) const;  // 0 for none
  void ShowIdentity(const Protocol::DBHeroInfo& hero, const HeroStaticData& row);
  void ShowFragments(const Protocol::DBHeroInfo& hero, const HeroStaticData& row);
  void ShowStage(const Protocol::DBHeroInfo& hero, const HeroStaticData& row);
  void PutOnStage(uint32_t skinIndex);
};
