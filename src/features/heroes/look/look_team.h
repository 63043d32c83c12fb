// Another player's team and deck, held against what the player owns. A deck that he owns whole can be copied.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

class Image;
class Text;
class Toggle;
class UI_HeroIconShow;
struct SuggestedGroup;

class CanvasLookTeam : public Component {
 public:
  void Show(uint64_t roleId, List<uint32_t> heroIds, List<uint32_t> scrollIds);
  void Refill();  // what the player owns of it
  void LookHero(int32_t position);
  void ApplyScroll();
  void OnCloseClick();

  void UpdateScroll(const SuggestedGroup& group);
  void UpdateTeam(const SuggestedGroup& group);

  Live<Text> titleText, descText, heroCountText, scrollCountText;
  List<Live<UI_HeroIconShow>> heroIconList;
  Live<Object> scrollShowObj;           // the original of the cards
  List<Live<Image>> colorProImageList;  // by colour, from None
  List<Live<Text>> colorCountTextList;
  Live<Object> useScrollBtnObj;
  Live<Toggle> useHeroTog;
  bool isToScrollLimit = false;  // the player can use every card of the deck
  List<uint32_t> heroIdList, scrollIdList;
};
