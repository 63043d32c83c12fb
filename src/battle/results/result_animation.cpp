// The parts of a result page slide and pop in one after another. Times are in frames of 1/30 s; places are local x.
#include "account/account_data.h"
#include "battle/logic/presenters/battle_end.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "engine/slider.h"
#include "features/guild/guild_data.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/statistics.h"
#include "ui/fill.h"

namespace {

constexpr float kResultFrame = 1.0f / 30;
// Parts come from the right, run 65.3 past kPanelX to kOvershootX and settle back.
constexpr float kOutsideX = 1800, kOvershootX = 370.5f, kPanelX = 435.8f, kAdviceX = 433.56f, kFightAgainX = 482.9f;
constexpr float kFightAgainBelowAdviceY = -397.36f;
// Filled cells after the tenth get no step in the animation.
constexpr size_t kMostCellsShown = 10;

}  // namespace

// The part jumps to its start when the tween is made, not when its turn comes, so parts waiting in
// a sequence already stand outside the window. Only x changes; height and depth are kept.
Tween BattleResultItem::AnimMoveX(Object* objMove, float startPosx, float endPosx, float duraction, bool visible) {
  Vector3 place = objMove->LocalPosition();
  place.x = startPosx;
  objMove->SetLocalPosition(place);
  objMove->SetActive(visible);
  return Tween::MoveX(objMove, endPosx, duraction);
}

Tween BattleResultItem::AnimDoScale(Object* objScale, float fScale, float duraction) {
  return Tween::Scale(objScale, fScale, duraction);
}

// From outside the window to `overshoot` in so many frames, and from there to `x` in two more.
Sequence BattleResultItem::SlideIn(Object* part, float overshoot, float x, int frames) {
  Sequence slide(this);
  // An empty sequence lets callers append a part that their page doesn't have.
  if (!part) return slide;
  slide.Append(AnimMoveX(part, kOutsideX, overshoot, float(frames) * kResultFrame, true));
  // With kOvershootX, kPanelX and 4 frames the slide takes 4 + 2 = 6 frames, or 0.2 s. Equal
  // places skip the settling.
  if (x != overshoot) slide.Append(Tween::MoveX(part, x, 2 * kResultFrame));
  return slide;
}

// Lays out the whole timeline at once from the flags and lists that the fill methods have left, so
// it has to run after them. Appended parts follow one another, while the condition rows are joined
// to the outcome picture and space themselves by their own waits.
void BattleResultItem::DoResultAnim() {
  Object* hero = CanvasBattleResult::Instance()->objHeroBg;
  Sequence main(this);
  main.Append(AnimMoveX(hero, -kOutsideX, 100, 4 * kResultFrame, true)).Append(Tween::MoveX(hero, 0, 2 * kResultFrame));
  main.Append(OutcomeAnim());
  for (size_t row = 0; needUiCondition && row < mCapList.size(); ++row)
    if (!m_ListTextChaDesc[row]->text().empty()) main.Join(ConditionAnim(row));
  if (needDoLvBar && objLvBar) main.Append(ExpAnim());
  if (bFloor) main.Append(SlideIn(objFloor, kPanelX, kPanelX, 6));
  if (objRankPanel) AppendScore(main);
  if (!listItemForAni.empty()) AppendRewards(main);
  if (!listItemForAdviceAni.empty()) AppendAdvice(main);
  // With advice on the page AppendAdvice brings the button along, and CheckNeedAdvice leaves
  // fightAgain unset, so the button slides in once.
  if (fightAgain) main.Append(SlideIn(objFightAgain, kFightAgainX, kFightAgainX, 6));
  main.OnEnd([this] { OnAnimEnd(); });
}

Sequence BattleResultItem::OutcomeAnim() {
  Live<Object> picture = CanvasBattleResult::Instance()->mResultImageList[OutcomeIndex(mNtf->result)];
  // The picture takes double size while it still waits to be shown. It then shrinks to half and
  // springs back to full size: 3 + 5 + 2 = 10 frames in all.
  picture->SetLocalScale({2, 2, 2});
  Sequence stamp(this);
  stamp.Wait(0.1f).Call([picture] { SetShown(picture, true); });
  return stamp.Append(AnimDoScale(picture, 0.5f, 5 * kResultFrame)).Append(AnimDoScale(picture, 1, 2 * kResultFrame));
}

Sequence BattleResultItem::ConditionAnim(size_t row) {
  Sequence slide(this);
  // Row 0 starts at frame 13, row 1 at 17 and row 2 at 21, so the first comes after the 10 frames
  // of the outcome picture.
  slide.Wait(float(13 + 4 * row) * kResultFrame).Append(SlideIn(objConditionList[row], kOvershootX, kPanelX, 3));
  // InitChallengeInfo has switched the mark on for a completed challenge. Its state is read while
  // the timeline is built, so it must be set by then.
  if (Object* mark = mCapList[row]; mark->IsActiveSelf())
    slide.Append(AnimDoScale(mark, 1.5f, 4 * kResultFrame)).Append(AnimDoScale(mark, 1, 2 * kResultFrame));
  return slide;
}

Tween BattleResultItem::FillBar(float from, float to) {
  return Tween::Number(this, from, to, 6 * kResultFrame, [this](float share) { slider->SetValue(share); });
}

// Plays back what InitExp has worked out. After a level-up the bar fills to its end, drops to 0
// and rises to endExpValue. Several levels gained at once still make a single fill, since the role
// already holds the final level.
Sequence BattleResultItem::ExpAnim() {
  Sequence bar = SlideIn(objLvBar, kPanelX, kPanelX, 6);
  bar.Call([this] { SetShown(slider, true); });
  if (!needRunLvBar) return bar.Wait(kResultFrame).Call([this] { SetShown(objLvMax, true); });
  if (addExp > 0 && isLvlup) {
    bar.Append(FillBar(startExpValue, 1)).Call([this] {
      SetText(level, std::to_string(Player().RoleInfo->level));
      slider->SetValue(0);
      LevelUp();
      CanvasBattleResult::Instance()->ShowLevelUp();
    });
    bar.Append(FillBar(0, endExpValue));
  } else if (addExp > 0) {
    bar.Append(FillBar(startExpValue, endExpValue)).Call([this] { SetShown(exp, true); });
  }
  return bar.Call([this] { SetShown(txtExp, true); });
}

void BattleResultItem::LevelUp() {
  SetShown(up, true);
  SetShown(exp, true);
}

// The flags are tested in order and the first one set decides. The player's scores already contain
// the change, so 1200 after a gain of 25 counts from 1175. The boss damage doesn't contain it yet
// and counts upward from the stored value.
void BattleResultItem::AppendScore(Sequence& main) {
  auto count_up_to = [&](Protocol::StatisticsType score, int64_t change) {
    const int64_t now = Player().GetDBStaticValue(score);
    SetScoreAnim(now - change, now, change, kResultFrame, main);
  };
  if (needRank) {
    const int64_t now = Player().GetDBStaticValue(Protocol::Season_Score);
    auto end = MsgProcess_BattleEndNtf::Instance();
    // Without the end message the change is 0 and the number stands still.
    count_up_to(Protocol::Season_Score, end ? now - end->m_uiRankBefore : 0);
  } else if (needChallenge) {
    count_up_to(Protocol::Challenge_Battle_Score, mNtf->challengescore);
  } else if (needBalance) {
    DebugOutput::Log("doScore = " + std::to_string(mNtf->challengescore));
    count_up_to(Protocol::Balance_Point, mNtf->challengescore);
  } else if (needGuildBattle) {
    const int64_t before = OwnGuild().curBattleBossDamage;
    SetScoreAnim(before, before + mNtf->damage_hp, mNtf->damage_hp, kResultFrame, main);
  }
}

void BattleResultItem::SetScoreAnim(int64_t oldScore, int64_t newScore, int64_t doScore, float frame,
                                    Sequence& mainSeq) {
  SetText(txtRankValue, std::to_string(oldScore));
  // A change of 0 uses the same text as a loss. A loss brings its own minus sign.
  Text* change = doScore >= 1 ? txtRankUp : txtRankDown;
  SetText(change, std::to_string(doScore));
  SetShown(change, true);
  mainSeq.Append(AnimDoScale(objRankPanel, 1, frame)).Call([this] { SetShown(objRankPanel, true); });
  // Interpolates from 0 to 1 instead of tweening the score itself: a float can't hold every score.
  auto show = [=, this](float share) {
    // From 1175 to 1200, half way gives 1175 + floor(12.5) = 1187. A share of 1 lands exactly on
    // newScore.
    SetText(txtRankValue, std::to_string(oldScore + int64_t(std::floor(double(newScore - oldScore) * share))));
  };
  mainSeq.Append(Tween::Number(this, 0, 1, 0.5f, show).Ease(Ease::Linear));
}

void BattleResultItem::AppendRewards(Sequence& main) {
  main.Append(SlideIn(dropObj, kOvershootX, kPanelX, 4));
  // Each cell takes 2 frames, so a full ten need 20 after the panel has arrived.
  for (size_t i = 0; i < std::min(listItemForAni.size(), kMostCellsShown); ++i) {
    Live<Object> cell = listItemForAni[i];
    main.Append(AnimDoScale(cell, 1, 2 * kResultFrame)).Call([cell] { SetShown(cell, true); });
  }
}

void BattleResultItem::AppendAdvice(Sequence& main) {
  // The height set here lasts through the slide, because SlideIn changes only x.
  objFightAgain->SetLocalPosition({kOutsideX, kFightAgainBelowAdviceY, 0});
  for (const auto& line : listItemForAdviceAni) SetShown(line, true);
  main.Append(SlideIn(objAdvice, kAdviceX, kAdviceX, 4)).Append(SlideIn(objFightAgain, kFightAgainX, kFightAgainX, 6));
}

// The click area appears only when all parts are in place. The flags are cleared so that they
// don't carry over into the next result on this page.
void BattleResultItem::OnAnimEnd() {
  SetShown(CanvasBattleResult::Instance()->mScreenClick, true);
  needUiCondition = needDoLvBar = needRunLvBar = fightAgain = bFloor = false;
  needRank = needChallenge = needBalance = needGuildBattle = false;
}
