// The guild screen's wish tab: the members' wishes for hero fragments, the player's own, and what was given.
#pragma once

#include "ui/owned_screen.h"

class GuildWishFragmentItem;
class Text;
class Toggle;

class GuildWishCanvas : public Component {
 public:
  void Redraw();

  void OnPublishClick();
  void OnLastClick();
  void OnNextClick();
  void OnRecordClick();
  void OnToggleClick(int index);  // 1: received, 2: given
  void OnRuleClick();

  Live<Object> publishRedTip, recordRedTip, wishItem, noWishTip;
  Live<Text> rarityCText, rarityBText, rarityAText, raritySText;

  Live<Object> wishPublishPanel, lastBtn, nextBtn;
  List<Live<GuildWishFragmentItem>> fragmentItemList;
  Live<Text> pageNumText;
  List<uint32_t> fragmentDataList;  // the items that can be wished for
  int32_t curPage = 0;

  Live<Object> wishRecordPanel, recordItem, noRecordTip, togTitle1Obj, togTitle2Obj;
  List<Live<Toggle>> recordTogList;

 private:
  void ShowFragmentPage(int32_t page);
};

class GuildWishPanel : public SingletonSmart<GuildWishPanel> {
 public:
  void Show(bool show);  // hiding keeps the screen; showing presents the fragments received meanwhile
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GuildWishCanvas> rootCanvas{"GuildWish"};
};
