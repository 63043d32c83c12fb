/*
 * Fills the summon screen and passes its taps on to ShopSummonMgr, which holds the choice of tab
 * and pool. For a new choice the manager calls InitMainToggle, InitSubToggle and ShowPool in that
 * order: the second needs the tabs that the first has kept, and the third fills the one row that
 * fits the pool's kind. A refresh calls ShowPool alone. Update sets the red dots from the lists of
 * tabs and pools that the first two have kept.
 */
#include "features/shop/summon/shop_summon_canvas.h"

#include "account/account_data.h"
#include "engine/toggle.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/shop/summon/shop_summon_rules.h"
#include "features/shop/summon/skin_pool.h"
#include "features/shop/summon/stock_summon_show.h"
#include "features/shop/toggle_show.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

const LotteryStaticDataSingleton& Pools() { return *LotteryStaticDataSingleton::Instance(); }

// The level in the setting is enough by itself: with a setting of 20, a player of level 20 passes.
bool HasLevel(std::string_view setting) { return float(Player().RoleInfo->level) >= ConfigValue(setting); }

// Pools of events whose end is a number of days.
std::optional<DateTime> EndOf(const LotteryStaticData& pool) {
  // Only an end made of digits counts as a number of days, so "14" is converted from the pool's
  // opening time. An empty end, or one with any other character such as a dash, gives no value,
  // and the toggle gets no countdown.
  const std::string& end = pool.m_strEndTime;
  if (end.empty() || end.find_first_not_of("0123456789") != std::string::npos) return {};
  return TimeMgr::Instance()->ConvertLimitTimeByOpenTime(pool.m_strOpenTime, end);
}

}  // namespace

// None and Normal fall to the default and are offered at any time. OnToggleClick of the manager
// relies on this to stop looking for another tab when there is nothing to open.
bool ShopSummonCanvas::IsOffered(eLotteryToggleType tab) {
  switch (tab) {
    case eLotteryToggleType::Skin:
      return HasLevel("OpenSkinGacha") && !Pools().GetOpenLotterySkinData().empty();
    case eLotteryToggleType::Ex:
      return HasLevel("OpenEXshop") && Pools().GetExData();
    case eLotteryToggleType::Activity:
      return !Pools().GetStaticDataList(eLotteryType::SpecialActivity).empty() ||
             !Pools().GetStaticDataList(eLotteryType::Activity).empty();
    case eLotteryToggleType::Novice:
      return Pools().NoviceRemianTime() >= 1 && Pools().NoviceRemainLotteryTimes() > 0;
    default:
      return true;
  }
}

void ShopSummonCanvas::Awake() {
  currencyItem1->SetAddEvent([] { ShopSummonMgr::Instance()->AddNormalCurrency(); });
}

eLotteryToggleType ShopSummonCanvas::InitMainToggle(eLotteryToggleType wanted) {
  // The list is a copy, so tabs can be erased from it without touching the tables. What remains is
  // kept in m_tabs in the same order as the toggles, and InitSubToggle and Update find a toggle by
  // its index there.
  auto tabs = Pools().GetToggleListData();
  std::erase_if(tabs, [](auto tab) { return !IsOffered(tab->m_eType); });
  m_tabs.clear();
  for (auto& tab : tabs) m_tabs.push_back(tab->m_eType);
  FillCells(mainToggleShowList, tabs.size(), [&](ShopToggleShow& toggle, size_t i) {
    constexpr uint32_t is_new = 1;
    toggle.Init(LanguageText(tabs[i]->m_strName), [type = tabs[i]->m_eType] {
      // A choice of the tab that is already open is dropped here. InitSubToggle switches on the
      // toggle of the current tab, and that must not start the choice anew.
      if (type != ShopSummonMgr::Instance()->curMainTogType) ShopSummonMgr::Instance()->OnToggleClick(type, 0);
    });
    SetShown(toggle.tagTipObj, tabs[i]->m_uTag == is_new);
    if (tabs[i]->m_eType == eLotteryToggleType::Novice)
      toggle.ShowTimeLeft(Pools().NoviceEndTime(), &TimeMgr::ConvertOnlyLeftTime);
  });
  // A wanted tab that isn't in the list, such as one that has ended, gives way to the first. With
  // no tabs at all the wanted one is returned as it is, since there is no m_tabs[0] to read.
  return std::ranges::count(m_tabs, wanted) || m_tabs.empty() ? wanted : m_tabs[0];
}

// Needs at least one pool and a chosen index within the list, which OnToggleClick makes sure of
// before it calls. It also sets curMainTogType first, as the tab is read from there.
void ShopSummonCanvas::InitSubToggle(const List<Pool>& pools, size_t chosen) {
  m_pools = pools;
  const eLotteryToggleType tab = ShopSummonMgr::Instance()->curMainTogType;
  for (size_t i = 0; i < m_tabs.size(); ++i)
    if (m_tabs[i] == tab) mainToggleShowList[i]->toggle->SetOn(true);
  FillCells(subToggleShowList, pools.size(), [&](ShopToggleShow& toggle, size_t i) {
    // The tab and the index are captured by value, because the toggle keeps the function after
    // this call has ended.
    toggle.Init(LanguageText(pools[i]->m_strName), [tab, i] {
      if (int32_t(i) != ShopSummonMgr::Instance()->curSubTogIndex)
        ShopSummonMgr::Instance()->OnToggleClick(tab, int32_t(i));
    });
    if (auto end = EndOf(*pools[i])) toggle.ShowTimeLeft(*end, &TimeMgr::ConvertLimitLeftTime);
  });
  subToggleShowList[chosen]->toggle->SetOn(true);
  if (pools.size() == 1) SetShown(subToggleShowList[0].get(), false);  // there is nothing to choose
}

void ShopSummonCanvas::ShowPool(Pool pool) {
  const eLotteryType kind = pool->m_eLotteryType;
  gameCommonUnit->UpdateData();
  // The special pool's tickets come in a bag that is paid with the bought currency.
  using enum CommmonCurrencyState;
  using States = List<CommmonCurrencyState>;
  gameCommonUnit->FliterCurrencyDisplay(kind == eLotteryType::SpecialActivity ? States{Ticket, Diamond}
                                                                              : States{Diamond, Gold});
  currencyItem1->Init(pool->m_uCostItem, std::function<void()>());
  // Rows that take the pool itself are listed here by kind. The costume row stands apart below,
  // since it is filled from a different table.
  const std::pair<eLotteryType, UI_StockSummonShow*> rows[] = {
      {eLotteryType::Diamond, normalSummonStockShow.get()},
      {eLotteryType::Gold, baseSummonStockShow.get()},
      {eLotteryType::Activity, activitySummonStockShow.get()},
      {eLotteryType::SpecialActivity, specialActivitySummonStockShow.get()},
      {eLotteryType::Ex, exSummonStockShow.get()},
      {eLotteryType::NewPlayerActivity, newPlayerSummonShow.get()},
  };
  // The loop visits the rows that don't match too, so that the row of the pool shown before is
  // hidden.
  for (auto [its_kind, row] : rows) {
    SetShown(row, its_kind == kind);
    if (its_kind == kind) row->UpdateData(pool);
  }
  SetShown(SkinStockShow, kind == eLotteryType::Skin);
  // The id of a costume pool also finds its row in the table of costume pools. The result is
  // dereferenced at once, so that row must exist.
  if (kind == eLotteryType::Skin) SkinStockShow->InitSkin(*Pools().GetLotterySkinData(pool->m_uId));
}

void ShopSummonCanvas::Update() {
  for (size_t i = 0; i < m_tabs.size(); ++i)
    SetShown(mainToggleShowList[i]->redTipObj,
             m_tabs[i] == eLotteryToggleType::Normal && ShopSummonMgr::CheckHaveSummon());
  for (size_t i = 0; i < m_pools.size(); ++i) {
    const eLotteryType kind = m_pools[i]->m_eLotteryType;
    // None is ruled out first because CheckHaveFreeSummon takes it to mean either standing pool,
    // which would light the dot of a pool that has no free draw.
    SetShown(subToggleShowList[i]->redTipObj, kind != eLotteryType::None && ShopSummonMgr::CheckHaveFreeSummon(kind));
  }
}

void ShopSummonCanvas::OnCloseClick() { ShopSummonMgr::Instance()->DestoryCanvas(); }

MEMBERS(ShopSummonCanvas, Component, gameCommonUnit, currencyItem1, mainToggleShowList, subToggleShowList,
        normalSummonStockShow, baseSummonStockShow, activitySummonStockShow, specialActivitySummonStockShow,
        exSummonStockShow, newPlayerSummonShow, SkinStockShow, rulePanel, OnCloseClick, InitMainToggle, InitSubToggle)
