// Bond awards: certain levels of intimacy give bond points, once for each hero. A panel of the chat lists and claims
// them.
#pragma once

#include "engine/button.h"
#include "tables/hero_talk.h"

namespace Protocol {
struct DBHeroInfo;
}

class Image;
class UI_ItemLobbyShowNew;

enum class eBondAward { None, Complete, Finish };  // not reached, to be claimed, claimed

eBondAward BondAwardState(const Protocol::DBHeroInfo& hero, const FriendshipStaticData& level);
bool CheckHeroFetterAward(uint32_t heroId);  // whether one can be claimed

class PhoneFetterAwardItem : public Component {
 public:
  void Init(RowRef<FriendshipStaticData> data, eBondAward state);
  void OnGetAwardClick();

  Live<Text> descText, itemCountText;
  Live<Image> itemIconImage;
  Live<Button> getBtn;
  Live<Object> hasGetTip;
  RowRef<FriendshipStaticData> curData;
};

class PhoneFetterPanel : public Component {
 public:
  void ShowFetterAwardPanel(uint32_t heroId);
  void UpdateFetterAwardItemShow();
  void ShowFetterAwardPopup(const FriendshipStaticData& data);
  void GetFetterAwardReq();
  void EndClaim(bool isTaken);  // a refused one can be tried again

  Live<Text> fetterNameText;
  Live<Image> fetterHeroDrawingImage;
  Live<Object> fetterAwardItem, fetterAwardPopup, fetterAwardGetBtn;
  Live<UI_ItemLobbyShowNew> fetterAwardPopupItem;
  uint32_t fetterAwardId = 0;  // the level whose award is being claimed
  uint32_t curHeroId = 0;
};
