/*
 * Draws the ranking from the activity tables and the state held by MidAutumnMgr. InitCanvas fills
 * one cell for each entry of m_RankList, then the player's own cell, then the notice with the end
 * of the ranking. The drawn texts are set once for each call, so a changed list needs another
 * InitCanvas. Both kinds of cell build places and scores with the same helpers, which keeps them
 * in one form.
 */
#include "features/events/seasonal/mid_rank_canvas.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/events/event_widgets.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/shared/player_line.h"
#include "foundation/language_text.h"
#include "net/protocol/mode.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

const MidAutumnActivityStaticDataSingleton& RankTables() { return *MidAutumnActivityStaticDataSingleton::Instance(); }

// A band from 3 to 3 gives "3", and one from 4 to 10 gives "4~10".
std::string PlacesOf(const MidRankCfg& band) {
  return band.m_MinRank == band.m_MaxRank ? std::to_string(band.m_MinRank)
                                          : Format("{0}~{1}", band.m_MinRank, band.m_MaxRank);
}

// The first two places have a colour each.
std::string ScoreLine(uint32_t score, uint32_t place = 0) {
  const std::string label = LanguageText("StaticScriptText298");
  // Place 0, the default, means that no single place is known; it gets the plain text, like the
  // third place and those after it.
  if (place != 1 && place != 2) return Format(RankTables().normalScoreText, label, score);
  return Format(RankTables().richScoreText, place == 1 ? RankTables().firstColor : RankTables().secondColor, label,
                score);
}

}  // namespace

void MidRankCell::SetData(const MidRankBase& row, bool is_own) {
  // A row without a player counts as place 0, so that neither special image shows, even for a band
  // that begins at 1.
  const uint32_t place = row.player ? row.band->m_MinRank : 0;
  SetText(m_Rank, PlacesOf(*row.band));
  SetShown(specialImageFirst, place == 1);
  SetShown(specialImageSecond, place == 2);
  SetShown(curPosition, is_own && !row.player);
  SetShown(m_Detail, bool(row.player));
  SetShown(m_Normal, !row.player);
  if (row.player) {
    player->Show(PlayerBrief(*row.player));
    SetText(scoreText, ScoreLine(row.player->score, place));
  } else {
    const std::string label = LanguageText("StaticScriptText298");
    SetText(m_MinScore, Format("{0}{1}", label, row.minScore));
    SetText(m_MaxScore, Format("{0}{1}", label, row.maxScore));
  }
  ShowRewards(items, RewardsOfSet(row.band->m_PackReward));
}

void MyRankCell::SetData() {
  player->Show(PlayerBrief::Own());
  // The score is the player's own count of the ranking item, not a figure from the list. It is
  // passed without a place and so stays uncoloured even for the first.
  SetText(myScore, ScoreLine(Player().GetItemCount(RankTables().rankItemID)));
  auto band = RankTables().GetRankIndex(MidAutumnMgr::Instance()->myIndex);
  SetText(m_Rank, band ? PlacesOf(*band) : LanguageText("RankingNoRank"));
  ShowRewards(items, band ? RewardsOfSet(band->m_PackReward) : RewardList());
}

void MidRankCanvas::InitCanvas() {
  const MidAutumnMgr& festival = *MidAutumnMgr::Instance();
  // myIndex is compared with the position in m_RankList, which counts from 0, and not with a
  // place.
  FillCells(cells, festival.m_RankList.size(),
            [&](MidRankCell& cell, size_t i) { cell.SetData(festival.m_RankList[i], int32_t(i) == festival.myIndex); });
  m_MyCell->SetData();
  const DateTime end = RankTables().rankEndTime();
  SetText(tipText, LanguageText("Event01LevelRankNotice", end.year(), end.month(), end.day(), end.Format("HH:mm")));
}

void MidRankCanvas::OnClose() { MidAutumnMgr::Instance()->CloseRankCanvas(); }

MEMBERS(MidRankCell, Component, m_Normal, m_Detail, m_Rank, m_MinScore, m_MaxScore, scoreText, curPosition,
        specialImageFirst, specialImageSecond, player, items, SetData)
MEMBERS(MyRankCell, Component, m_Rank, myScore, player, items, SetData)
MEMBERS(MidRankCanvas, Component, cells, m_MyCell, tipText, InitCanvas, OnClose)
