/*
 * Breaks a change of rank into single moves and plays them one after another. RankSteps builds the
 * list, Show opens the canvas and starts ShowAsync, and for each step ShowAsync clears the stars,
 * waits a frame and lets ShowStep draw the step and say how long it lasts. When the routine sets
 * isFinished, the next Update closes the canvas and reports to the battle's end. The award panel
 * at the end of the file stands apart from this and just fills its cells from a table.
 */
#include "features/pvp/ranked/rank_change.h"

#include "battle/logic/presenters/battle_end.h"
#include "engine/canvas.h"
#include "engine/input.h"
#include "engine/routine_value.h"
#include "features/pvp/rank_info.h"
#include "tables/items.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr uint32_t kTopGrade = 22;  // it has no stars
constexpr float kStillSeconds = 1, kEndSeconds = 2;

RowRef<RankStaticData> Grade(uint32_t grade) { return RankStaticDataSingleton::Instance()->GetStaticData(grade); }

uint32_t StarsOf(uint32_t grade) {
  auto row = Grade(grade);
  return row ? row->m_uiStar : 0;
}

// Counts the standings passed, both ends included. A grade with n stars has n + 1 of them, from 0
// to n. From grade 2 with 1 of 3 stars to grade 3 with 2 stars that is 3 - 1 + 2 + 2 = 6: three in
// grade 2 (1, 2, 3) and three in grade 3 (0, 1, 2). The way down passes the same ones, so the two
// ends are sorted first.
uint32_t StepCount(const RankStanding& from, const RankStanding& to, bool by_stars) {
  auto distance = [](uint32_t a, uint32_t b) { return std::max(a, b) - std::min(a, b); };
  if (from.grade == to.grade) return 1 + (by_stars ? distance(from.star, to.star) : distance(from.rank, to.rank));
  const RankStanding &lower = from.grade < to.grade ? from : to, &upper = from.grade < to.grade ? to : from;
  uint32_t count = StarsOf(lower.grade) - lower.star + upper.star + 2;
  for (uint32_t grade = lower.grade + 1; grade < upper.grade; ++grade) count += StarsOf(grade) + 1;
  return count;
}

// The action is read from the standing just reached. On the way up, 0 stars mean that a grade was
// just entered; on the way down, a full row means that the grade above was just lost. The first
// step is where the player began and has no move.
RankAction ActionOf(bool up, bool is_first, uint32_t star, uint32_t stars) {
  using enum RankAction;
  if (is_first) return up ? NoAction : NoActionDown;
  if (up) return star == 0 ? GetGrade : GetStar;
  return star == stars ? LoseGrade : LoseStar;
}

}  // namespace

List<RankEffectAction> RankSteps(RankStanding from, RankStanding to) {
  // Stars left over in the top grade are dropped, or they would be counted as moves.
  for (RankStanding* standing : {&from, &to})
    if (standing->grade == kTopGrade) standing->star = 0;
  auto step = [](RankAction action, const RankStanding& at) {
    auto row = Grade(at.grade);
    return RankEffectAction{action, at.grade, at.star, row ? row->m_uiNumberId : 0, at.rank};
  };
  const bool same_grade = from.grade == to.grade;
  if (same_grade && from.star == to.star && from.rank == to.rank) return {step(RankAction::NoAction, from)};

  // A smaller place on the leaderboard is better, so going from 5 to 3 is a rise.
  const bool up = same_grade ? from.star < to.star || from.rank > to.rank : from.grade < to.grade;
  // Within one grade the stars decide if they moved in this direction; otherwise the steps follow
  // the place.
  const bool by_stars = !same_grade || (up ? from.star < to.star : from.star > to.star);
  List<RankEffectAction> steps;
  RankStanding at = from;
  // Each round writes down the present standing and then moves on, so the first entry is the start
  // itself and the count ends the loop.
  for (uint32_t count = StepCount(from, to, by_stars); steps.size() < count;) {
    steps.push_back(step(ActionOf(up, steps.empty(), at.star, StarsOf(at.grade)), at));
    if (!by_stars) {
      // Places 5 to 3 give the steps 5, 4, 3.
      at.rank += up ? -1 : 1;
    } else if (up && at.star < StarsOf(at.grade)) {
      ++at.star;
    } else if (up) {
      ++at.grade;
      // A full row and the next grade's empty row are two separate steps, as StepCount reckons.
      at.star = 0;
      if (at.grade == kTopGrade && std::exchange(at.rank, to.rank) == to.rank) break;
    } else if (at.star > 0) {
      --at.star;
    } else {
      // Falling from 0 stars lands on the full row of the grade below, and the next step takes the
      // first star from it.
      at.star = StarsOf(--at.grade);
    }
    if (by_stars && !up && at.grade == kTopGrade) at.rank = to.rank;
  }
  return steps;
}

// The trigger goes out before the star is hidden, and just to a star that is active. The star's
// own object ends up hidden too, which is why ShowBG and ShowStar switch it on again.
void RankStar::Reset() {
  if (object()->IsActive()) starAnimator->SetTrigger("Reset");
  for (auto& part : {starObj, starBGObj, starShowVFXObj, starBreakVFXObj}) SetShown(part, false);
  SetShown(this, false);
}

void RankStar::ShowBG() {
  SetShown(this, true);
  SetShown(starBGObj, true);
}

void RankStar::HideBG() { SetShown(starBGObj, false); }

void RankStar::ShowStar() {
  SetShown(this, true);
  SetShown(starObj, true);
}

// Hides the star alone; its object stays on, so that the empty background can still be seen.
void RankStar::HideStar() { SetShown(starObj, false); }

void RankStar::ShowAction() {
  starAnimator->SetTrigger("Show");
  SetShown(starShowVFXObj, true);
}

void RankStar::BreakAction() {
  starAnimator->SetTrigger("Break");
  SetShown(starBreakVFXObj, true);
}

void RankMgr::Awake() {
  SetInstance(this, false);
  if (mCanvas && !LoadingCanvasMgr::IsNull()) mCanvas->m_camera = LoadingCanvasMgr::Instance()->renderCamera;
}

void RankMgr::Show(uint32_t sourceGrade, uint32_t sourceStar, uint32_t sourceRank, uint32_t targetGrade,
                   uint32_t targetStar, uint32_t targetRank, bool) {
  if (!rootCanvas) return;
  // Cleared before the canvas appears, since Update closes an open canvas as soon as this is true.
  // The picture stays hidden until UpdateText has filled it.
  isFinished = false;
  SetShown(rootCanvas->rankImage, false);
  SetShown(rootCanvas.get(), true);
  StartRoutine(ShowAsync(RankSteps({sourceGrade, sourceStar, sourceRank}, {targetGrade, targetStar, targetRank})));
}

void RankMgr::Close() { SetShown(rootCanvas.get(), false); }
void RankMgr::DestroyCanvas() { Destroy(rootCanvas->object()); }

void RankMgr::Update() {
  if (Input::IsPressed(Key::F1)) Show(2, 1, 5, 3, 2, 2, true);
  if (!isFinished || !rootCanvas || !rootCanvas->object()->IsActive()) return;
  Close();
  // Cleared so that one show is reported once.
  isFinished = false;
  if (auto end = MsgProcess_BattleEndNtf::Instance()) end->CompleteRankShow();
}

// The list is taken by value because the routine goes on using it long after Show has returned.
Routine RankMgr::ShowAsync(List<RankEffectAction> steps) {
  for (auto& part : {rootCanvas->upVFXObj, rootCanvas->downVFXObj, rootCanvas->noDwonTipObj}) SetShown(part, false);
  for (size_t i = 0; i < steps.size(); ++i) {
    // An odd number of stars uses one row of objects and an even number the other; 0 counts as
    // even.
    const bool is_odd = StarsOf(steps[i].grade) % 2 == 1;
    SetShown(rootCanvas->singleStarContainer, is_odd);
    SetShown(rootCanvas->doubleStarContainer, !is_odd);
    for (auto& star : is_odd ? rootCanvas->singleStarList : rootCanvas->doubleStarList) star->Reset();
    // The reset stars get a frame of their own before ShowStep sets new triggers.
    co_await EndOfFrame{};
    co_await Seconds{ShowStep(steps[i], i == 0)};
  }
  co_await Seconds{kEndSeconds};
  isFinished = true;
}

float RankMgr::ShowStep(const RankEffectAction& step, bool is_first) {
  using enum RankAction;
  // The first slot used depends on the number of stars: 2 or 3 stars begin at slot 1, 4 or 5 at
  // slot 0. `held` is the slot just after the last star the player has.
  const uint32_t stars = StarsOf(step.grade), start = stars / 2 % 2, held = start + step.star;
  auto& row = stars % 2 == 1 ? rootCanvas->singleStarList : rootCanvas->doubleStarList;
  const RankAction action = step.rankAction;
  // A lost star is still drawn so that it can break. With 1 of 3 stars left, start is 1, held is 2
  // and lit is 3: slots 1 and 2 are lit, and slot 2 breaks. A lost grade shows its full row, a new
  // one an empty row.
  const uint32_t lit = action == GetGrade ? 0 : action == LoseGrade ? start + stars : held + (action == LoseStar);
  // Slots before `start` are not touched, so they rely on the Reset in ShowAsync to be hidden.
  for (size_t slot = start; slot < row.size(); ++slot) {
    slot < start + stars ? row[slot]->ShowBG() : row[slot]->HideBG();
    slot < lit ? row[slot]->ShowStar() : row[slot]->HideStar();
  }
  UpdateText(step);

  const bool rests = action == NoAction || action == NoActionDown;
  if (action == GetGrade || (action == NoAction && is_first)) rootCanvas->rankImageAnimator->SetTrigger("Show");
  if (action == LoseGrade || (action == NoActionDown && is_first)) rootCanvas->rankImageAnimator->SetTrigger("Hide");
  if (!rests) SetShown(action == LoseStar ? rootCanvas->downVFXObj : rootCanvas->upVFXObj, true);
  // The newest star is the one just before `held`. The bounds matter when the layout has fewer
  // slots than the grade has stars.
  if (action == GetStar && held > start && held <= row.size()) row[held - 1]->ShowAction();
  if (action == LoseStar && held < row.size()) row[held]->BreakAction();
  return rests ? kStillSeconds : intervalTime;
}

void RankMgr::UpdateText(const RankEffectAction& step) {
  SetShown(rootCanvas->rankImage, true);
  const auto grade = Grade(step.grade);
  if (!grade) return;
  // The score is 0 here; the badge finds its tier by the rank it is given.
  rootCanvas->rankInfo->UpdateData(0, grade->m_uiRank, true, true);
  if (step.rankAction == RankAction::LoseStar || step.rankAction == RankAction::LoseGrade)
    SetShown(rootCanvas->noDwonTipObj, grade->m_uiLose == 0);
}

void SeasonAwardUnit::UpdataData(uint32_t grade) {
  const auto award = RankAwardDataSingleton::Instance()->GetStaticData(grade);
  if (!award) return;
  awardItem1->Init(kDiamondItem, std::to_string(award->m_uiDiamondNum), "");
  // Hidden when the award has diamonds alone, since the cell may still show the item of an earlier
  // grade. Of several items the first is shown.
  SetShown(item2Obj, !award->m_ListItemData.empty());
  if (award->m_ListItemData.empty()) return;
  const ItemData& item = award->m_ListItemData[0];
  awardItem2->Init(item.item_id, std::to_string(item.item_count), "");
}

void SeasonAwardPanel::ShowAwardPanel() {
  // With a start of 1 the cells show the grades 1, 4, 7 and so on.
  for (size_t i = 0; i < seasonAwardList.size(); ++i) seasonAwardList[i]->UpdataData(startGrade + 3 * uint32_t(i));
  object()->SetActive(true);
}

MEMBERS(RankStar, Component, starObj, starBGObj, starShowVFXObj, starBreakVFXObj, starAnimator, Reset, ShowBG, HideBG,
        ShowStar, HideStar, ShowAction, BreakAction)
MEMBERS(RankCanvas, Component, rankImage, rankImageAnimator, rankInfo, upVFXObj, downVFXObj, closeObj, noDwonTipObj,
        singleStarContainer, doubleStarContainer, singleStarList, doubleStarList)
MEMBERS(RankMgr, Component, mCanvas, rootCanvas, intervalTime, isFinished, Show, Close, DestroyCanvas, ShowAsync,
        UpdateText)
MEMBERS(SeasonAwardUnit, Component, awardItem1, awardItem2, item2Obj, UpdataData)
MEMBERS(SeasonAwardPanel, Component, seasonAwardList, startGrade, ShowAwardPanel)
