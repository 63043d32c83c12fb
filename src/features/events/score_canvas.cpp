/*
 * Draws the score event: its levels, its ranking and the rewards for points and places. Init picks
 * the running event and stores it in the canvas, and the level and award rows read it back from
 * there to tell whether fighting or claiming is still allowed. Rows check again when clicked,
 * because time may have run out since they were drawn. Fights, sweeps and claims are handed on to
 * other managers. The ranking is filled separately, from a list of players passed in.
 */
#include "features/events/score_canvas.h"

#include "account/account_data.h"
#include "engine/graphic.h"
#include "features/events/event_widgets.h"
#include "features/events/score_mgr.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/player_line.h"
#include "features/shared/prepare_fight.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/mode.h"
#include "net/protocol/statistics.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

// Dereferences the manager's canvas directly, so it may be called only while the score screen is
// open.
CanvasScore& ScoreScreen() { return *ScoreMgr::Instance()->_canvas.operator->(); }

// Sorted by Index, an order that the award panel builds on when it moves claimed rewards to the
// end.
List<RowRef<PointEventPointItem>> PointRewards() {
  return SortedBy(PointEventPointAwardInfoStaticDataSingleton::Instance()->m_mapStaticData,
                  &PointEventPointItem::Index);
}

bool IsPointRewardClaimed(uint32_t index) {
  // Rewards count from 1 and flags from 0, so reward 3 is flag 2. An index of 0 would wrap round.
  return IsFlagOn(New<FlagSet>(uint32_t(Player().GetDBStaticValue(Protocol::ScoreActAwardInfo))), index - 1);
}

// True means that battles are still on; when they are over, the hint has already been shown and
// the caller just stops.
bool AreBattlesOnWithTip() {
  const bool is_over = ScoreScreen().IsBattleEnd();
  if (is_over) ShowHint("PointEventOverTime");
  return !is_over;
}

}  // namespace

void ScoreLevelRow::Show(uint32_t level) {
  levelId = level;
  // The row is dereferenced unchecked, so the level must exist in the table. SetLevelInfo removes
  // the others first.
  const LevelStaticData& row = *LevelRow(level);
  SetText(title_txt, row.m_strName);
  SetText(rest_txt, LanguageText("PointEventCount", FightsLeft(row), row.m_uiDailyCount));
  // The two buttons exclude each other: a level must be won once before it can be swept, and after
  // that the challenge button gives way.
  SetShown(sweep_btn, IsLevelWon(level));
  SetShown(challage_btn, !IsLevelWon(level));
}

void ScoreLevelRow::SweepClick() {
  if (AreBattlesOnWithTip() && IsLevelWon(levelId))
    SweepNewMgr::Instance()->ShowSweepPreviewPanel(levelId, false, 0, 0, true);
}

void ScoreLevelRow::ChallClick() {
  if (AreBattlesOnWithTip()) PrepareFight({.level = levelId, .type = Protocol::ActEvent});
}

void ScoreRankSlot::Show(size_t place, const Ref<Protocol::RankPlayerInfo>& holder) {
  SetText(place_txt, std::to_string(place));
  // A null holder is a free place: the player line is hidden, the placeholder appears and the
  // score is blank.
  SetShown(player, bool(holder));
  SetShown(nobody_txt, !holder);
  SetText(nobody_txt, LanguageText("PointEventRankingNone"));
  SetText(score_txt, holder ? std::to_string(holder->score) : "");
  if (holder) player->Show(PlayerBrief(*holder));
}

void ScoreAwardRow::ClickAward() {
  // Once the award period has ended the click is dropped without a hint, while a reward already
  // claimed does get one. If the time can't be read, a default DateTime is compared instead.
  if (DateTime::Read(ScoreScreen()._data->AwardEndTime).value_or(DateTime()) < TimeMgr::Instance()->GetCurDateTime())
    return;
  if (IsPointRewardClaimed(awardIndex)) return ShowHint("ScriptText063");
  ScoreMgr::Instance()->SendGetAwardReq(awardIndex);
}

// Both tabs are filled here, so SwitchState has nothing to load and just changes which one is
// visible.
void AwardUI::Preshow() {
  object()->SetActive(true);
  SetRankAward();
  SetScoreAward();
}

void AwardUI::SwitchState(Toggle_award tab) {
  SetShown(_score_parent, tab == Toggle_award::score);
  SetShown(_rank_parent, tab == Toggle_award::rank);
}

void AwardUI::SetRankAward() {
  const auto places =
      SortedBy(PointEventRankAwardInfoStaticDataSingleton::Instance()->m_mapStaticData, &PointEventRankItem::Rank);
  FillCells(_rank_items, places.size(), [&](ScoreRankAwardRow& row, size_t i) {
    SetText(row.place_txt, std::to_string(places[i]->Rank));
    ShowRewards(row.items, RewardsOfSet(places[i]->ItemSetID));
  });
}

void AwardUI::SetScoreAward() {
  auto rewards = PointRewards();
  // Puts unclaimed rewards first and, being stable, keeps the Index order within both parts: with
  // 1 and 3 claimed out of four, the rows run 2, 4, 1, 3.
  std::ranges::stable_partition(rewards, [](auto reward) { return !IsPointRewardClaimed(reward->Index); });
  FillCells(_score_items, rewards.size(), [&](ScoreAwardRow& row, size_t i) {
    const PointEventPointItem& reward = *rewards[i];
    // After the reordering a row's position no longer tells its reward, so the row keeps the index
    // that ClickAward will send.
    row.awardIndex = reward.Index;
    row.ShowClaim({.title = LanguageText("PointEventAwardPoint", reward.Point),
                   .count = Player().GetItemCount(CanvasScore::scoreid),
                   .target = reward.Point,
                   .is_claimed = IsPointRewardClaimed(reward.Index),
                   .rewards = RewardsOfSet(reward.ItemSetID)});
  });
}

void CanvasScore::Init() {
  // If no event is running, the previous _data is kept. Everything below dereferences it, so it
  // must have been set by then.
  if (auto running = PointEventInfoStaticDataSingleton::Instance()->GetEffectActivityData()) _data = running;
  SetText(time_txt, LanguageText("AdwareNote01", _data->OpemTime, _data->EventEndTime));
  SetText(hint_txt, LanguageText("PointEventRuleOutside"));
  if (!_data->BgName.empty()) ShowEventPicture(bg_img, "Score", _data->BgName);
  SetLevelInfo();
  SetRedPoint();
  gameCommonUnit->UpdateData();
  InitFinish = true;
}

void CanvasScore::SetLevelInfo() {
  // A copy, so that dropping ids without a level row leaves the event's own list whole. Levels 1,
  // 2 and 9 with no row for 9 give two rows.
  List<uint32_t> levels = _data->LevelID;
  std::erase_if(levels, [](uint32_t level) { return !LevelRow(level); });
  FillCells(lists, levels.size(), [&](ScoreLevelRow& row, size_t i) { row.Show(levels[i]); });
}

// Unlike the claim buttons, the dot goes by the statistic.
void CanvasScore::SetRedPoint() {
  SetShown(redpoint_obj, std::ranges::any_of(PointRewards(), [](auto reward) {
             return !IsPointRewardClaimed(reward->Index) && StatisticCount(Protocol::ActScore) >= reward->Point;
           }));
}

void CanvasScore::SetRankInfo(const List<Ref<Protocol::RankPlayerInfo>>& players) {
  // The number of slots is fixed by slotCount: with 5 slots and 3 players, the last two get null
  // and show as free, and players beyond the slots are left out.
  FillCells(rands_lis, size_t(slotCount),
            [&](ScoreRankSlot& slot, size_t i) { slot.Show(i + 1, i < players.size() ? players[i] : nullptr); });
  SetText(own_score_txt, std::to_string(Player().GetItemCount(scoreid)));
}

bool CanvasScore::IsBattleEnd() const {
  const std::optional<DateTime> end = DateTime::Read(_data->EventEndTime);
  // The end moment itself still counts as open. An end time that can't be read gives false, so
  // battles then stay on.
  return end && TimeMgr::Instance()->GetCurDateTime() > *end;
}

void CanvasScore::PopHint() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Score); }
void CanvasScore::OnAwardClick() { award_panel->Preshow(); }
void CanvasScore::OnBackClick() { ScoreMgr::Instance()->Destroy(); }

MEMBERS(ScoreLevelRow, Component, levelId, title_txt, rest_txt, sweep_btn, challage_btn, Show, SweepClick, ChallClick)
MEMBERS(ScoreRankSlot, Component, player, place_txt, score_txt, nobody_txt)
MEMBERS(ScoreAwardRow, ClaimRow, awardIndex, ClickAward)
MEMBERS(ScoreRankAwardRow, Component, place_txt, items)
MEMBERS(AwardUI, Component, _rank_parent, _score_parent, _score_items, _rank_items, Preshow, SwitchState, SetRankAward,
        SetScoreAward)
MEMBERS(CanvasScore, Component, lists, rands_lis, slotCount, time_txt, hint_txt, own_score_txt, bg_img, redpoint_obj,
        award_panel, gameCommonUnit, _data, InitFinish, Init, SetLevelInfo, SetRedPoint, SetRankInfo, IsBattleEnd,
        PopHint, OnAwardClick, OnBackClick)
