// The hub's page of the ladder: the player's tier with its rule, and the match, while the ladder is open. The look
// changes with the week.
#pragma once

#include "engine/button.h"
#include "engine/canvas.h"
#include "engine/date_time.h"
#include "engine/graphic.h"
#include "tables/ranked_battles.h"

class BalanceFreeHeroItem;
class GameCommonUnit;
class RankInfo;
class ScrollCardBase;

class PVPRankCanvas : public Component {
 public:
  enum class PVPRankType { FreeScroll, Normal, BanHeroOrScroll };

  void Init();
  void PanelInit();
  void UpdatePlayerInfo();
  void CheckCanRank();
  // From 1. Weeks begin on Sunday, and the first one may be short.
  static int32_t GetWeekOfYear(DateTime date);
  void JudgeCurRankType(int32_t theme);
  void SelectBtnLock(bool locked);
  static Ref<Sprite> GetSprite_Bg(const std::string& name);
  void BanDetailPanelInit(const List<uint32_t>& BanHeros, const List<uint32_t>& BanScrolls);
  void RankShopInit();
  void OnRankMatckClick();
  void OnLeadBoardClick();
  void OnRuleClick();
  void OnBackClick();
  void Awake() override;
  void Update() override;

  Live<Text> TextMatchTime1, TextMatchTime2;
  Live<RankInfo> curRankInfo;
  Live<Image> ImageBg, ImageBtn, ImageBtnLocked, m_imgChampionImage;
  Live<GameCommonUnit> m_GameCommonUnit;
  Live<Object> m_goBanDetailButton, m_goBanHeroBlock, m_goBanScrollBlock;
  Live<Text> m_tHonorPoint, m_tHonorPointMax, m_tchampionPoint, m_tchampionPointMax, m_tSpecialRule;
  List<Color> m_Color;  // by the number of the theme's picture
  List<Live<ScrollCardBase>> m_listScrollCard;
  List<Live<BalanceFreeHeroItem>> m_listFreeHeroItem;
  Live<Canvas> m_BanPanel, m_SpecialShop;

  int32_t CurBgType = 1;  // the theme
  bool isLock = true;
  Color m_curColor{0, 0, 0, 1};
  PVPRankType m_ePVPRankType = PVPRankType::Normal;
  List<uint32_t> rankMatchTime1, rankMatchTime2;                             // the first hour and the one that ends it
  List<uint32_t> m_uiListBanHeros, m_uiListBanScrolls, m_uiListFreeScrolls;  // of the week, as far as the tier has them

 private:
  void ShowCounter(Text* count, Text* limit, uint32_t statistic, uint32_t most);
  void ReadRule(const RankStaticData& tier);

  bool m_hasLook = false;
  Ref<Sprite> m_open, m_pressed;  // the match button's looks
};
