// The cells of the wish tab.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct GuildSupplicationInfo;
}

class Image;
class PlayerLine;
class Text;
class UI_ItemLobbyShowNew;

// A member's wish.
class GuildWishItem : public Component {
 public:
  void Init(const Protocol::GuildSupplicationInfo& info);
  void OnGrantClick();  // gives one fragment, once the player has confirmed it

  Live<PlayerLine> player;
  List<Live<Object>> jobObjList;  // by GuildMemberType
  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Text> itemNameText, havaCountText, sliderPercentText;
  Live<Image> countSlider;
  Live<Object> grantBtn, noEnoughTip, enoughTip, hasGrantTip, maskObj;
  uint64_t roleId = 0;
  uint32_t itemId = 0;
};

// A fragment that can be wished for, with how far it has brought its hero towards the next star.
class GuildWishFragmentItem : public Component {
 public:
  void Init(uint32_t id);
  void OnClick();  // wishes for it, once the player has confirmed it

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Text> itemNameText, sliderPercentText;
  Live<Image> countSlider;
  List<Live<Object>> rarityObjList;
  uint32_t itemId = 0;
};

// A fragment that the player has given or received.
class GuildWishRecordItem : public Component {
 public:
  void InitBase(uint64_t roleId, uint64_t time, uint32_t itemId);

  Live<PlayerLine> player;
  Live<Text> timeText;
  Live<UI_ItemLobbyShowNew> itemShow;
};
