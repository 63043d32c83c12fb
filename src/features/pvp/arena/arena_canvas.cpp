/*
 * Draws the arena's payment popup, draft, battles and result, and turns clicks into calls on
 * ArenaMgr or requests. The run isn't kept here: ShowRun redraws from the ArenaInfo it is given,
 * so it can be called after each change. A confirmed payment goes to ArenaMgr::Show, which opens
 * the canvas; offers then fill the cells, and a click on one goes to ArenaMgr::Pick. Once wins or
 * defeats reach their limit, drawing the battles itself asks for the run to end, and ShowResult
 * shows what was won.
 */
#include "features/pvp/arena/arena_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/arena_requests.h"
#include "features/cards/deck_rows.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pvp/arena/arena_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/pvp/shared/kept_team.h"
#include "features/team_select/team_slots.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "services/data_analysis_helper.h"
#include "tables/arena_battles.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"
#include "ui/message_box_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

ArenaMgr& Arena() { return *ArenaMgr::Instance(); }

// The rank level of all heroes in the arena; 0 without the setting.
uint32_t ArenaLevel(std::string_view asked_by) {
  const auto level = GameConfigStaticDataSingleton::Instance()->GetStaticData("ArenaLevel");
  if (!level) DebugOutput::LogError(std::string(asked_by) + " ArenaLevel null == gcsd ");
  return level ? uint32_t(level->m_fValue) : 0;
}

RewardList AwardFor(uint32_t wins) {
  // The rows are keyed by the number of wins. A count without a row gives an empty list, so
  // ShowBattles can ask for wins + 1 unchecked.
  const auto award = ArenaAwardInfoStaticDataSingleton::Instance()->GetStaticData(wins);
  return award ? RewardsOf(award->m_AwardList) : RewardList();
}

void ShowPrice(Text* text, uint32_t price, int64_t held) {
  SetText(text, std::to_string(price));
  // Red means too little: with a price of 100, holding 99 is red and holding exactly 100 is white.
  text->SetColor(held < price ? Color{1, 0, 0, 1} : Color{1, 1, 1, 1});
}

}  // namespace

void ArenaConfirmPopup::Show() {
  // OnConfirmClick reads this same row without a check, so the popup must stay closed when there
  // is none.
  if (!ArenaOpenInfoStaticDataSingleton::Instance()->GetStaticData()) return;
  ShowPrices();
  SetShown(this, true);
}

void ArenaConfirmPopup::ShowPrices() {
  const auto prices = ArenaOpenInfoStaticDataSingleton::Instance()->GetStaticData();
  if (!prices) return;
  ShowPrice(diamondText, prices->m_uiNeedDiamond, Player().RoleInfo->diamond);
  ShowPrice(ticketText, prices->m_uiNeedItemNum, Player().GetItemCount(prices->m_uiNeedItemId));
}

void ArenaConfirmPopup::OnConfirmClick(uint32_t type) {
  const auto prices = ArenaOpenInfoStaticDataSingleton::Instance()->GetStaticData();
  // Any type but kWithDiamonds is checked as a ticket payment. If the player has too little, the
  // popup stays open and the arena isn't entered.
  if (type == ArenaRequests::kWithDiamonds) {
    if (Player().RoleInfo->diamond < prices->m_uiNeedDiamond)
      return HintMgr::Instance()->ShowResNotEnough(Protocol::Type_Diamond, 0);
  } else if (Player().GetItemCount(prices->m_uiNeedItemId) < prices->m_uiNeedItemNum) {
    return ShowHint("ArenaTicketNotEnough");
  }
  SetShown(this, false);
  Arena().Show(type);
  DataAnalysisHelper::ArenaEnterType(type);
}

void ArenaHeroSetItem::BindSelectHero(Ref<Protocol::ArenaHeroSet> set) {
  hs = std::move(set);
  // SelectClick and ItemClick tell the kind of set by which pointer is filled, so the other one
  // must be cleared when a cell is used again.
  ss = nullptr;
  ShowOne(orderList, hs->index);
  const uint32_t level = ArenaLevel("ArenaHeroSetItem BindSelectHero");
  if (level == 0) return;
  hero->InitMax(hs->heroId, level);
  const uint32_t cards[] = {hs->scroll1, hs->scroll2, hs->scroll3};
  for (size_t i = 0; i < std::min(scrollCardList.size(), std::size(cards)); ++i) scrollCardList[i]->InitPlain(cards[i]);
}

void ArenaHeroSetItem::BindSelectScroll(Ref<Protocol::ArenaScrollSet> set) {
  ss = std::move(set);
  hs = nullptr;
  ShowOne(orderList, ss->index);
  // Needs at least two card cells, while BindSelectHero stops at the end of a shorter list.
  scrollCardList[0]->InitPlain(ss->scroll1);
  scrollCardList[1]->InitPlain(ss->scroll2);
}

void ArenaHeroSetItem::SelectClick() {
  if (hs || ss) Arena().Pick(hs ? hs->index : ss->index, hs ? ArenaMgr::kHeroSet : ArenaMgr::kScrollSet);
}

void ArenaHeroSetItem::ItemClick() {
  if (hs) HeroPanel::Instance()->LoadArenaPackageCanvas(hs, true);
}

void CanvasArena::ShowRun(const Protocol::ArenaInfo& run) {
  // A step below ArenaSelectHero, as in a run that hasn't begun, is shown as the hero draft.
  // Without the max the unsigned subtraction below would wrap to a huge index.
  const uint32_t step = std::max<uint32_t>(run.step, Protocol::ArenaSelectHero);
  ShowOne(stepList, step - Protocol::ArenaSelectHero);
  const uint32_t level = ArenaLevel("Arenamgr UpdateUI");
  if (level == 0) return;
  ShowEach(heroSelectedList, run.selectedHeros, [&](auto& cell, uint32_t hero, size_t) { cell.InitMax(hero, level); });

  const size_t cards = run.selectedScrolls.size();
  ShowCards(scrollSelectedList, run.selectedScrolls);
  // One blank for each missing card: 3 short of kDeckSize gives 3 blanks. The min keeps a larger
  // count from wrapping the unsigned difference.
  FillCells(scrollNoSelectList, size_t(kDeckSize) - std::min(cards, size_t(kDeckSize)), [](Image&, size_t) {});
  SetText(srollCountText, Format("<color=#{0}>{1}</color>/{2}", int32_t(cards) == kDeckSize ? "98DA44FF" : "FDDC00FF",
                                 cards, kDeckSize));

  // Relies on the order of the protocol's steps: ArenaBattle and whatever follows it count as
  // fighting. ShowDraft then gets the full size of heroNoSelectList, which hides all the blank
  // hero places.
  const bool fights = step >= Protocol::ArenaBattle;
  SetShown(mainSelectTitle, !fights);
  SetShown(mainBattleTitle, fights);
  ShowDraft(fights ? heroNoSelectList.size() : run.selectedHeros.size());
  if (fights) ShowBattles(run.results);
}

void CanvasArena::ShowDraft(size_t heroes) {
  // With two heroes chosen, places 0 and 1 lose their blank, the later ones keep it, and index 2
  // is marked as the one being picked.
  for (size_t i = 0; i < heroNoSelectList.size(); ++i) SetShown(heroNoSelectList[i], i >= heroes);
  ShowOne(heroSelectingList, heroes);
}

void CanvasArena::ShowBattles(const List<Protocol::MatchResult>& results) {
  // Whatever isn't a win is a defeat: a win, a draw and a loss give 1 win and 2 defeats.
  const uint32_t wins = ArenaMgr::GetWinCount(results), defeats = uint32_t(results.size()) - wins;
  ShowRewards(curAwardList, AwardFor(wins));
  SetShown(nextAward, wins < ArenaMgr::kMostWins);
  ShowRewards(nextAwardList, AwardFor(wins + 1));
  ShowOne(winTipList, wins);
  ShowFirst(loseTipList, defeats);
  SetShown(startBtn, true);
  // The request for giving up also closes a finished run, here at the fifth win or the third
  // defeat.
  if (wins >= ArenaMgr::kMostWins || defeats >= ArenaMgr::kMostDefeats) ArenaRequests::CancelArenaReq();
}

void CanvasArena::ShowResult(uint32_t wins) {
  SetShown(startBtn, false);
  ShowRewards(resultAwardList, AwardFor(wins), {.names = true});
  ShowOne(resultWinTitleList, wins);
  SetShown(resultPanel, true);
}

void CanvasArena::ShowOffer(const List<Ref<Protocol::ArenaHeroSet>>& offer) {
  FillCells(heroSetSelectingList, offer.size(),
            [&](ArenaHeroSetItem& cell, size_t i) { cell.BindSelectHero(offer[i]); });
}

void CanvasArena::ShowOffer(const List<Ref<Protocol::ArenaScrollSet>>& offer) {
  FillCells(scrollSetSelectingList, offer.size(),
            [&](ArenaHeroSetItem& cell, size_t i) { cell.BindSelectScroll(offer[i]); });
}

void CanvasArena::AllowPicks(bool allowed) {
  for (const auto* cells : {&heroSetSelectingList, &scrollSetSelectingList})
    for (const auto& cell : *cells) SetUsable(cell->selectBtn, allowed);
}

void CanvasArena::OnBattleClick() { Arena().StartMatch(); }

void CanvasArena::OnCancelClick() {
  constexpr int give_up_box = 643;
  // The request is only the box's callback, so the click alone doesn't give up the run.
  MessageBoxMgr::Instance()->Show(give_up_box, [] { ArenaRequests::CancelArenaReq(); });
}

void CanvasArena::OnCloseClick() { Arena().DestroyCanvas(); }

void CanvasArena::OnBackClick() {
  // Set before DestroyCanvas, because that ends in the hub's OnBackClick, which then runs with the
  // state already at Main. OnCloseClick leaves the state as it is.
  UILobbySingleton::Instance()->EPvpPanelState = ePvpPanelState::Main;
  Arena().DestroyCanvas();
}

void CanvasArena::OnClickJumpBack() { UI_PVPPanelMgr::Instance()->DestroyCanvas(); }

void CanvasArena::OnAddJumpBack() {
  btnBack->m_click.Add(this, [this] { OnClickJumpBack(); });
}

MEMBERS(ArenaConfirmPopup, Component, diamondText, ticketText, Show, OnConfirmClick)
MEMBERS(ArenaHeroSetItem, Component, hero, selectBtn, scrollCardList, orderList, SelectClick, ItemClick, BindSelectHero,
        BindSelectScroll)
MEMBERS(CanvasArena, Component, stepList, mainSelectTitle, mainBattleTitle, heroSelectedList, heroNoSelectList,
        heroSelectingList, scrollSelectedList, scrollNoSelectList, srollCountText, heroSetSelectingList,
        scrollSetSelectingList, curAwardList, nextAwardList, resultAwardList, nextAward, winTipList, loseTipList,
        resultWinTitleList, startBtn, btnBack, resultPanel, OnBattleClick, OnCancelClick, OnCloseClick, OnBackClick,
        OnClickJumpBack, OnAddJumpBack)
