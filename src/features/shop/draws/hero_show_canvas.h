// The screen of HeroShowPanel, and the panel on which the hero enters.
#pragma once

#include "engine/graphic.h"
#include "engine/routine.h"

namespace Protocol {
struct DBHeroInfo;
}

class UI_HeroIconShow;
class VideoPlayer;
struct HeroStaticData;

// One panel for all rarities: each has a colour, a mark and an entrance of its own.
class HeroShowBase : public Component {
 public:
  void Show(const HeroStaticData& hero, uint32_t stars);

  Routine DoAnimation(uint32_t rarity);
  void DoCalcStar();

  Live<Image> HeroDrawing;
  Live<Text> m_tHeroName, m_tCVName;
  List<Live<Object>> m_goHeroStarList;
  Live<Object> m_goEffect;
  Live<Text> m_goRarityIcon;
  // What slides in: the left and the right block, then four stripes. Each fills its anchor when it has arrived.
  List<Live<Image>> m_sliding;
};

class HeroShowCanvas : public Component {
 public:
  void OnOKClick();
  void OnSkipClick();
  void OnScoreClick();
  void OnSnapShotClick();

  Routine SnapShotAsync();

  Live<HeroShowBase> heroShow;
  Live<Object> m_tf_BGEffect, m_tf_TopEffect;  // of the video opening
  Live<Image> rarityBG;
  Live<Object> closeClickMask, skipBtnObj, scoreBtnObj, shareBtnObj;
  Live<VideoPlayer> m_MediaPlayerCtrl;  // shown while the video plays
  float deltaTime = 2;                  // seconds of the video
  bool screenLocked = false;            // a snapshot is being taken

 private:
  bool IsVideoShown() const;
};

// A hero in a list of draws.
class HeroGachaShow : public Component {
 public:
  void UpdateData(Ref<Protocol::DBHeroInfo> hero);

  Live<Text> countText;
  Live<Object> levelUpObject;
  Live<UI_HeroIconShow> heroIcon;
};
