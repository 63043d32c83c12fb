/*
 * Shows a puzzle whose pieces are earned by finishing missions and whose completion gives a card.
 * The panel keeps the latest state sent by the server, and the cells read it from there, so it
 * must be set before they are filled. LoadUI fills the missions before the pieces, because the
 * number of finished missions decides whether the next piece can be taken. Taps go out as
 * requests, and a reply replaces the state and redraws everything.
 */
#include "features/activities/rewards/scroll_jigsaw_panel.h"

#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/activity_requests.h"
#include "engine/format.h"
#include "engine/sprite.h"
#include "features/activities/activity_rules.h"
#include "features/cards/deck_rows.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/flag_set.h"
#include "foundation/language_text.h"
#include "net/protocol/activity.h"
#include "tables/daily_tasks.h"
#include "tables/special_events.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint32_t kCardAward = 1, kPieceAward = 2;
constexpr float kPulseSeconds = 0.8f;

// Doesn't check for a missing state; LoadUI does that before anything is drawn.
const Protocol::JigsawInfo& JigsawState() { return *ScrollJigsawPanel::Instance()->jigsawInfo; }
bool IsCardDue() { return JigsawState().pieceCnt == kJigsawPieces && JigsawState().cardAwardFlag == 0; }

RowRef<PuzzleEventInfoStaticData> ShownPuzzle() {
  return PuzzleEventInfoStaticDataSingleton::Instance()->GetStaticData(JigsawState().jigsawId);
}

std::string DottedDate(std::string_view text) {
  const std::optional<DateTime> date = DateTime::Read(text);
  return date ? Format("{0}.{1}.{2}", date->year(), date->month(), date->day()) : "";
}

}  // namespace

void JigsawItem::InitItem(PieceState state, int32_t num) {
  // Pieces count from 0, but the player sees them from 1.
  SetText(txtNo, std::to_string(num + 1));
  pieceState = state;
  SetShown(objLocked, state == PieceState::Lock);
  SetShown(objCanUnlocked, state == PieceState::CanUnlock);
  SetPressable(object(), state == PieceState::CanUnlock);
  if (state != PieceState::CanUnlock)
    StopAnim();
  else if (!mainSeq.IsRunning())
    DoScaleAnim();
}

void JigsawItem::DoScaleAnim() {
  SetShown(objFrame, true);
  // The frame starts at the size where the loop ends, 0.95, so a round of 1.6 seconds repeats
  // without a jump.
  objFrame->SetLocalScale({0.95f, 0.95f, 0.95f});
  mainSeq = Sequence(this)
                .Append(Tween::Scale(objFrame, 1.1f, kPulseSeconds).Ease(Ease::Linear))
                .Append(Tween::Scale(objFrame, 0.95f, kPulseSeconds).Ease(Ease::Linear))
                .Loops();
}

void JigsawItem::StopAnim() {
  mainSeq.Stop();
  SetShown(objFrame, false);
}

void JigsawItem::OnClickGetPiece() {
  if (pieceState != PieceState::CanUnlock) return;
  AudioHelper::Instance()->BtnConfirm();
  ScrollJigsawPanel::Instance()->SendJiaswaAwardReq();
}

void JigsawMission::InitItem(uint32_t taskId, int32_t index) {
  this->taskId = taskId;
  // The flag belongs to the mission's place in the list, not to its id: the third mission has flag
  // 2.
  gotAwards = IsFlagOn(New<FlagSet>(uint32_t(JigsawState().taskAwardFlag)), size_t(index));
  auto task = TaskStaticDataSingleton::Instance()->GetStaticData(taskId);
  // Settled before the early return below, so that a reused cell with an unknown task counts as
  // unfinished in InitMission.
  missionCom = task && StatisticCount(task->m_uiStatisId) >= task->m_uiBonusSession;
  if (!task) return SetShown(this, false);

  const uint32_t target = task->m_uiBonusSession;
  SetText(txtMission, LanguageText(task->m_sTaskNote, target));
  // Progress is capped at the target: 7 of 5 reads "5/5".
  SetText(txtProgress, Format("{0}/{1}", std::min(StatisticCount(task->m_uiStatisId), target), target));
  SetShown(item, !task->bonusDataList.empty());
  if (!task->bonusDataList.empty())
    item->Init(task->bonusDataList[0].m_uiBouns, std::to_string(task->bonusDataList[0].m_uiBounsNum), "");
  SetShown(objGotAward, gotAwards);
  SetShown(objHint, missionCom && !gotAwards);
  SetPressable(object(), missionCom && !gotAwards);
}

void JigsawMission::OnClickItem() {
  // SendJiaswaAwardReq calls this for missions in any state, so this test picks out those with a
  // reward to claim.
  if (!missionCom || gotAwards) return;
  ScrollJigsawPanel::Instance()->SendJigswaTaskAwardReq(taskId);
  AudioHelper::Instance()->BtnConfirm();
}

void ScrollJigsawCanvas::LoadUI() {
  // The state is tested first, because ShownPuzzle reads it.
  const bool is_known = ScrollJigsawPanel::Instance()->jigsawInfo && ShownPuzzle();
  SetShown(this, is_known);
  if (!is_known) return;
  InitLimitTime();
  InitMission();
  InitPiece();
}

void ScrollJigsawCanvas::InitLimitTime() {
  auto puzzle = ShownPuzzle();
  SetText(txtLimitTime, DottedDate(puzzle->m_StartTime) + "——" + DottedDate(puzzle->m_EndTime));
  InitHotUpdate(puzzle);
}

void ScrollJigsawCanvas::InitHotUpdate(RowRef<PuzzleEventInfoStaticData> data) {
  // An empty name leaves the picture as it is.
  for (auto [image, name] : {std::pair{img_bg.get(), data->m_Res}, {img_jigsaw.get(), data->m_Picture}})
    if (!name.empty()) SetPicture(image, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType("UI/Jigsaw/" + name));
}

void ScrollJigsawCanvas::InitMission() {
  const auto& tasks = JigsawState().taskIds;
  // Counted anew on each redraw. Missions whose reward was already claimed still count, as
  // missionCom doesn't depend on the claim.
  misFinshCount = 0;
  FillCells(listJigsawMission, tasks.size(), [&](JigsawMission& cell, size_t i) {
    cell.InitItem(tasks[i], int32_t(i));
    misFinshCount += cell.missionCom;
  });
}

void ScrollJigsawCanvas::InitPiece() {
  // The number of pieces owned is also the index of the next one. With 3 owned, pieces 0 to 2 are
  // unlocked, piece 3 can be taken if it is earned, and the rest stay locked. With all of them
  // owned, no piece is next.
  const size_t next = JigsawState().pieceCnt;
  const bool is_earned = misFinshCount >= int32_t(kMissionsForPiece) && JigsawState().pieceAwardFlag == 0;
  FillCells(listJigsawItem, kJigsawPieces, [&](JigsawItem& piece, size_t i) {
    const PieceState covered = i == next && is_earned ? PieceState::CanUnlock : PieceState::Lock;
    piece.InitItem(i < next ? PieceState::Unlocked : covered, int32_t(i));
    SetShown(piece.txt, i == next);
  });
  SetShown(cardHint, IsCardDue());
}

bool ScrollJigsawCanvas::CheckIfHavePuzzle() { return IsPuzzleRunning(); }

void ScrollJigsawCanvas::OnClickScrollCard() {
  // A card that is due is claimed first, and the reply then shows it through JiaswaAwardRes.
  // Otherwise it is just shown.
  if (IsCardDue()) return ActivityRequests::JigswaAwardReq(kCardAward);
  ShowCard();
}

void ScrollJigsawCanvas::ShowCard() {
  if (auto puzzle = ShownPuzzle()) curScrollPop->UpdateScroll(puzzle->m_CardID);
}

ScrollJigsawPanel::ScrollJigsawPanel() = default;
ScrollJigsawPanel::~ScrollJigsawPanel() = default;

void ScrollJigsawPanel::Show(Ref<Protocol::JigsawInfo> info) {
  // Opened before the state is set, since Redraw draws only on an open screen.
  rootCanvas.Open(object());
  Redraw(std::move(info));
}

void ScrollJigsawPanel::DestroyCanvas() { rootCanvas.Close(); }
void ScrollJigsawPanel::SendJigswaTaskAwardReq(uint32_t taskId) { ActivityRequests::JigswaTaskAwardReq(taskId); }

void ScrollJigsawPanel::SendJiaswaAwardReq() {
  // Claims the rewards of finished missions along with the piece. Hidden cells are skipped, as
  // they stand for no current mission.
  for (const auto& mission : rootCanvas->listJigsawMission)
    if (mission->object()->IsActiveSelf()) mission->OnClickItem();
  ActivityRequests::JigswaAwardReq(kPieceAward);
  // The state still has the count from before this request, hence the 1 added: if this piece is
  // the last, the card is claimed in the same go.
  if (jigsawInfo->pieceCnt + 1 == kJigsawPieces && jigsawInfo->cardAwardFlag == 0)
    ActivityRequests::JigswaAwardReq(kCardAward);
}

void ScrollJigsawPanel::Redraw(Ref<Protocol::JigsawInfo> info) {
  jigsawInfo = std::move(info);
  if (rootCanvas) rootCanvas->LoadUI();
}

void ScrollJigsawPanel::JiaswaAwardRes(Ref<Protocol::JigsawInfo> info) {
  Redraw(std::move(info));
  // The state may be null and the screen closed by now, so both are tested before the finished
  // puzzle's card is shown.
  if (rootCanvas && jigsawInfo && jigsawInfo->pieceCnt == kJigsawPieces) rootCanvas->ShowCard();
}

MEMBERS(JigsawItem, Component, txtNo, txt, objLocked, objCanUnlocked, objFrame, pieceState, InitItem, DoScaleAnim,
        StopAnim, OnClickGetPiece)
MEMBERS(JigsawMission, Component, txtMission, txtProgress, item, objGotAward, objHint, taskId, missionCom, gotAwards,
        InitItem, OnClickItem)
MEMBERS(ScrollJigsawCanvas, Component, listJigsawItem, listJigsawMission, txtLimitTime, img_bg, img_jigsaw, cardHint,
        curScrollPop, misFinshCount, LoadUI, InitLimitTime, InitHotUpdate, InitMission, InitPiece, CheckIfHavePuzzle,
        OnClickScrollCard, ShowCard)
MEMBERS(ScrollJigsawPanel, Component, rootCanvas, jigsawInfo, Show, DestroyCanvas, SendJigswaTaskAwardReq,
        SendJiaswaAwardReq, Redraw, JiaswaAwardRes)
