// The arena's screens: the payment, the draft with its offers, the battles, and the end of a run.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "net/protocol/mode.h"
#include "ui/items/reward_row.h"

class ScrollCardBase;
class UI_ScrollButton;
class UI_TeamSelectHeroIcon;

// On the hub's page of timed modes.
class ArenaConfirmPopup : public Component {
 public:
  void Show();
  void ShowPrices();
  void OnConfirmClick(uint32_t type);  // a payment of ArenaRequests

  Live<Text> diamondText, ticketText;
};

// A hero with three cards, or two cards.
class ArenaHeroSetItem : public Component {
 public:
  void BindSelectHero(Ref<Protocol::ArenaHeroSet> set);
  void BindSelectScroll(Ref<Protocol::ArenaScrollSet> set);
  void SelectClick();
  void ItemClick();  // shows what the hero and his cards can do

  Live<UI_TeamSelectHeroIcon> hero;
  Live<Button> selectBtn;
  List<Live<ScrollCardBase>> scrollCardList;
  List<Live<Object>> orderList;    // by the set's place in the offer
  Ref<Protocol::ArenaHeroSet> hs;  // one of these two
  Ref<Protocol::ArenaScrollSet> ss;
};

class CanvasArena : public Component {
 public:
  void ShowRun(const Protocol::ArenaInfo& run);
  void ShowResult(uint32_t wins);
  void ShowOffer(const List<Ref<Protocol::ArenaHeroSet>>& offer);
  void ShowOffer(const List<Ref<Protocol::ArenaScrollSet>>& offer);
  void AllowPicks(bool allowed);

  void OnBattleClick();
  void OnCancelClick();
  void OnCloseClick();
  void OnBackClick();
  void OnClickJumpBack();
  void OnAddJumpBack();  // the back button leaves the hub too

  List<Live<Object>> stepList;  // the drafts of heroes and cards, each with its offer, and the battle
  Live<Object> mainSelectTitle, mainBattleTitle;
  List<Live<UI_TeamSelectHeroIcon>> heroSelectedList;
  List<Live<Object>> heroNoSelectList, heroSelectingList;
  List<Live<UI_ScrollButton>> scrollSelectedList;
  List<Live<Image>> scrollNoSelectList;  // a place for each card that is still missing
  Live<Text> srollCountText;
  List<Live<ArenaHeroSetItem>> heroSetSelectingList, scrollSetSelectingList;
  RewardCells curAwardList, nextAwardList, resultAwardList;
  Live<Object> nextAward;
  List<Live<Object>> winTipList, loseTipList, resultWinTitleList;
  Live<Button> startBtn, btnBack;
  Live<Object> resultPanel;

 private:
  void ShowDraft(size_t heroes);
  void ShowBattles(const List<Protocol::MatchResult>& results);
};
