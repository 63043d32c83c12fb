// What a pool can give: a page of its heroes, and a page of its rules. A pool of costumes has rules alone.
#pragma once

#include "engine/graphic.h"

class Toggle;
class UI_HeroIconShow;
struct LotteryNoteStaticData;
struct LotterySkinStaticData;

class ShopSummonRuleHero : public Component {
 public:
  void Init(uint32_t heroId, bool isPro);

  Live<UI_HeroIconShow> heroIcon;
  Live<Object> proUpTip;  // he comes more often
};

class ShopSummonRulePanel : public Component {
 public:
  void ShowPanel(uint32_t id);  // nothing for an id without rules
  void ShowSkinProbability(uint32_t LotterySkinID);
  void ShowPage(int32_t page);  // 0: the heroes, 1: the rules
  void TurnPage(int32_t by);    // of the heroes
  void BackPanel();

  void UpdateHeroItems();

  List<Live<Toggle>> toggleList;  // the two pages
  Live<Object> m_goHerosPanel, m_goRuleDetailPanel;
  List<Live<ShopSummonRuleHero>> heroItemList;  // as many as a page holds
  Live<Object> lastBtnObj, nextBtnObj;
  Live<Text> pageText;
  Live<Image> tipImage;
  Live<Text> m_tItemRuleDetail;
  int32_t curPage = 0;

 private:
  List<uint32_t> m_heroes, m_favoured;
};
