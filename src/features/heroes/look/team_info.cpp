/*
 * Fills the popup with a leaderboard player's name, figures, heroes and cards, all passed in by
 * the caller. Init does the whole job and stores nothing but what the widgets show. Closing also
 * turns the balance mode's effects back on.
 */
#include "features/heroes/look/team_info.h"

#include "engine/rich_text.h"
#include "features/cards/deck_rows.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/team_select/team_slots.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"

void CanvasTeamInfo::Init(std::string_view name, uint32_t lv, uint32_t score, uint32_t rank, uint32_t headIconId,
                          uint32_t headFrameId, const List<uint32_t>& heroIdList,
                          const List<Ref<Protocol::DBScrollInfo>>& scrollInfoList) {
  SetText(nameText, Literal(name));
  SetText(lvText, LanguageText("friendtext09", lv));
  SetText(scoreText, std::to_string(score));
  headIcon->UpdateData(headIconId, headFrameId, false);
  // Places start at 1 and the list at 0, so rank 1 picks entry 0. Rank 0 wraps to the largest
  // size_t, which is no position in the list.
  ShowOne(rankObjList, size_t(rank) - 1);
  for (size_t i = 0; i < heroIconList.size(); ++i) {
    // The length is tested before the id is read. With three ids and five icons the last two are
    // hidden; an id without a table row hides its icon and leaves a gap.
    const bool has_hero = i < heroIdList.size() && HeroRow(heroIdList[i]);
    SetShown(heroIconList[i], has_hero);
    if (has_hero) heroIconList[i]->InitMax(heroIdList[i], HeroStaticDataSingleton::Instance()->GetMaxRankLevel());
  }
  FillCells(scrollBtnList, scrollInfoList.size(), [&](UI_ScrollButton& row, size_t i) {
    row.UpdateScroll(scrollInfoList[i]->scrollId, scrollInfoList[i]->scrollNum);
  });
}

void CanvasTeamInfo::OnCloseClick() {
  HeroPanel::Instance()->DestroyTeamHeroCanvas();
  if (auto balance = BalanceGameMgr::Instance()) balance->ShowEffects(true);
}

MEMBERS(CanvasTeamInfo, Component, nameText, lvText, scoreText, headIcon, rankObjList, heroIconList, scrollBtnList,
        OnCloseClick, Init)
