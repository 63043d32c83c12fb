// The read-only views that HeroPanel opens: a hero as some mode fields him, a card, and an arena set of both.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

namespace Protocol {
struct ArenaHeroSet;
}

class ScrollCardBase;
class ScrollCardTips;
class SkillInfoLobby;
class Text;
class UI_HeroIconShow;

class CanvasLookHero : public Component {
 public:
  void Init(uint32_t Id, uint32_t rankLv, uint32_t starLv, uint32_t skinId);  // `skinId` is the skin's index
  void OnCloseClick();

  // The editor of the multiple-team event shows only the skills that the hero will have there.
  bool CheckLimit(uint32_t index) const;
  bool CheckHeroSuper() const;

  Live<UI_HeroIconShow> heroIcon;
  Live<Text> careerName, curHPText, curSpeedText;
  List<Live<SkillInfoLobby>> SkillDetailList;  // by skill index
  Live<SkillInfoLobby> wakeUpSkillData;
  uint32_t mHeroId = 0;
};

class CanvasLookScroll : public Component {
 public:
  void Init(uint32_t scrollID);
  void OnCloseClick();

  Live<ScrollCardBase> ScrollCard;
  Live<ScrollCardTips> ScrollTips;
  Live<Object> FlashObject;
  uint32_t curScrollID = 0;
};

class CanvasArenaPackage : public Component {
 public:
  void Init(const Protocol::ArenaHeroSet& set);
  void SelectClick();
  void CloseClick();

  Live<CanvasLookHero> mLookHero;
  List<Live<CanvasLookScroll>> mLookScrollList;
  List<Live<Object>> mOrderList;  // by the set's position in the offer
  uint32_t index = 0;
};
