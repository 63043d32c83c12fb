// The shop of the ladder, a panel of its page. Each good has its price, a lowest tier, and a limit for each day or in
// all.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "foundation/singleton_smart.h"
#include "tables/paid_offers.h"
#include "tables/ranked_battles.h"

class GameCommonUnit;
class PVPSpecialShopPanel;
class UI_ItemLobbyShowNew;
struct Price;

class PVPSpecialShopUnit : public Component {
 public:
  enum class m_eLimitState { None, GradeInsufficient, DailyCountInsufficient, CountInsufficient };

  void Init(RowRef<RankShopStaticData> RankShopData, RowRef<RankStaticData> CurRank, PVPSpecialShopPanel* pvpPanel);
  void OnPointerClick(const PointerEvent& event) override;
  void Buy();
  Price PriceOf() const;

  Live<Text> m_tPayLimitHint, m_tPayText;
  Live<UI_ItemLobbyShowNew> m_ItemLobbyShow;
  Live<Image> m_imgPayIcon;
  Live<PVPSpecialShopPanel> m_pvpPanel;
  RowRef<RankShopStaticData> m_curRankShopStaticData;
  RowRef<RankStaticData> m_CurRankStaticData;  // the buyer's tier
  m_eLimitState m_eCurLimitState{};
  bool m_bNotCharge = false;                  // sold out for this player
  bool m_bNeedItemCountinsufficient = false;  // he can't pay it

 private:
  void ShowLimit();
};

class PVPSpecialShopPanel : public SingletonSmart<PVPSpecialShopPanel> {
 public:
  void Init();  // draws everything anew
  void LoadRankGrade(uint32_t Grade);
  void Choose(PVPSpecialShopUnit& unit);
  void OnBuyClick();
  void Awake() override;

  Live<Image> m_imgRankGrade;
  Live<Text> m_tRefreshTime;
  List<Live<PVPSpecialShopUnit>> m_RankCommodityUnitList;
  Live<GameCommonUnit> m_CommonUnit;

  // The chosen good.
  Live<Object> m_goConfirmTip;
  Live<UI_ItemLobbyShowNew> m_ItemLobbyShowNew;
  Live<Text> m_tDetails, m_tHasCount, m_tNeedItemCount;
  Live<Image> m_imgNeedItemIcon;
  Live<Button> m_btnBuyButton;

 private:
  Live<PVPSpecialShopUnit> m_chosen;
};
