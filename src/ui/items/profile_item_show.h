// One reward of any kind: an item, a head icon or frame, a scroll card, a magic book or page. Templates write it as
// <reward>.
#pragma once

#include "ui/icons/head_icon.h"
#include "ui/items/item_cell.h"

class MagicBookItem;
class MagicPageItem;

// The name of a reward that isn't an ordinary item, from its own table; empty for an item or an unknown id.
std::optional<std::string> SpecialRewardName(uint32_t id, bool isProfile, bool isScroll);

class ProfileItemShow : public Component {
 public:
  // `count` and `name` are for ordinary items; all else comes singly and under its own name.
  void Init(uint32_t id, uint32_t count, std::string name, bool isProfile, bool isScroll, bool hasGet);
  void SetGetState(bool isGet);
  void OnPointerClick(const PointerEvent& event) override;

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<HeadIcon> headIconShow;
  Live<MagicBookItem> magicBookRoot;
  Live<MagicPageItem> magicPageRoot;
  Live<Object> scrollItemObj, getTipObj;
  Live<Text> profileCountText, profileNameText;
  uint32_t itemId = 0;
  bool isProfile = false;

 private:
  void ShowHead(uint32_t id);
};
