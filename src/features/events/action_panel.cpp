/*
 * Runs a carousel of event cards and starts the feature behind the front one. Opening the panel
 * makes the cards and seats them on anchors; after that two shared values hold the position:
 * actionStartIndex, the first moving card, and linearInterpolationT, the share of the way to the
 * next anchor. Drags and the wheel change the share through Drag, and MoveToAnchor runs it out to
 * a whole anchor after release. When the share crosses an end, the start index changes first, then
 * the cards' anchors, and only then are the cards placed.
 */
#include "features/events/action_panel.h"

#include "boot/audio/audio_helper.h"
#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "engine/routine_value.h"
#include "engine/template.h"
#include "engine/world.h"
#include "features/events/event_mgr.h"
#include "features/events/event_phone_mgr.h"
#include "features/events/event_widgets.h"
#include "features/events/question_answer_mgr.h"
#include "features/events/score_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "tables/quiz.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

// The day on the quiz card when GetSetData returns no set.
constexpr uint32_t kDayAfterTheQuiz = 7;
constexpr float kUnveiled = 0.01f;

int32_t DrawOrder(const ActionDragToggle& card) { return int32_t(card.object()->SiblingIndex()); }

// Clamps to the parent's children, so a caller can pass INT32_MAX for the very front.
void SetDrawOrder(ActionDragToggle& card, int32_t order) {
  card.object()->SetSiblingIndex(size_t(std::clamp(order, 0, int32_t(card.object()->parent()->ChildCount()) - 1)));
}

}  // namespace

void ActionDragImage::OnBeginDrag(const PointerEvent&) {
  // A settling move that still ran would change the same share as the drag.
  ActionPanel::Instance()->StopMoveToAnchor();
  isDraging = true;
}

void ActionDragImage::OnDrag(const PointerEvent& event) {
  ActionPanel& carousel = *ActionPanel::Instance();
  carousel.Drag(-event.movement.x * carousel.imageSensitivity);
}

void ActionDragImage::OnEndDrag(const PointerEvent&) {
  ActionPanel::Instance()->StartMoveToAnchor();
  isDraging = false;
}

// Plays a whole drag in one call. From rest, a wheel.y above 0 makes the share 0.6, which then
// runs up to 1; one below 0 makes it -0.6, which Drag turns into 0.4 on the previous anchors and
// which then runs down to 0. Both end one step further, unless the carousel is at that end.
void ActionDragImage::OnWheel(const PointerEvent& event) {
  constexpr float past_the_middle = 0.6f;  // of the way to the next card, to which it then settles
  if (event.wheel.y == 0) return;
  OnBeginDrag(event);
  ActionPanel::Instance()->Drag(std::copysign(past_the_middle, -event.wheel.y));
  OnEndDrag(event);
}

void ActionDragToggle::InitUI(RowRef<EventActionStaticData> eas, bool open) {
  curData = eas;
  isOpen = open;
  const bool is_quiz = eas->m_eType == eEventActionType::Question, is_action = eas->m_eType != eEventActionType::None;
  auto set = is_quiz ? QuestionSetStaticDataSingleton::Instance()->GetSetData() : nullptr;
  SetShown(text->object()->parent(), is_quiz);
  SetText(text, std::to_string(set ? set->m_uDay : kDayAfterTheQuiz));
  SetText(titleText, LanguageText("EventAction_" + eas->m_strImageRes));
  ShowEventPicture(image, "Event", eas->m_strImageRes);
  SetShown(tipMask, is_action);
  SetShown(processTip, is_action && open);
  SetShown(completeTip, is_action && !open);
}

void ActionDragToggle::InitAnchor(ActionDragAnchor* anchor) {
  currentAnchor = anchor;
  // The same anchor twice with a share of 0 puts the card exactly on it.
  ActionPanel::LinearInterpolation(this, anchor, anchor, 0);
  SetDrawOrder(*this, anchor->silbingIndex);
}

void ActionDragToggle::OnClick() {
  ActionPanel& carousel = *ActionPanel::Instance();
  if (carousel.targetToggle != this || isDraging) return;
  // The placeholder counts as open too, so its type is tested as well and it gets the hint.
  if (isOpen && curData->m_eType != eEventActionType::None)
    carousel.OnActionClick(curData->m_eType);
  else
    ShowHint("errortips10008");
  AudioHelper::Instance()->BtnConfirm();
}

void ActionPanel::Awake() { SetInstance(this, false); }

void ActionPanel::Show(eEventActionType actionType) {
  if (rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  InitAnchorToggle(1);
  OnActionClick(actionType);
}

void ActionPanel::DestroyCanvas() {
  // The routine works on the canvas's cards, so it has to stop before they go.
  StopMoveToAnchor();
  rootCanvas.Close();
}

void ActionPanel::OnActionClick(eEventActionType type) {
  if (type == eEventActionType::Question) QuestionAnswerMgr::Instance()->Show();
  if (type == eEventActionType::Phone) EventPhoneMgr::Instance()->Show();
  if (type == eEventActionType::Score) ScoreMgr::Instance()->Show();
}

// Seats card i on anchor i - CurIndex, clamped to the row. With CurIndex 1 and five anchors, cards
// 0 and 1 share anchor 0, card 2 is the target on anchor 1, and cards from 5 on wait on anchor 4.
// It appends to toggleList, so it needs a canvas that was just opened.
void ActionPanel::InitAnchorToggle(int32_t CurIndex) {
  const auto& anchors = rootCanvas->anchorList;
  const size_t last = anchors.size() - 1;
  for (size_t i = 0; i <= last; ++i) {
    // The outer anchors are their own neighbours, so a step past the row stays in place instead of
    // meeting null.
    anchors[i]->prevAnchor = anchors[i == 0 ? 0 : i - 1];
    anchors[i]->nextAnchor = anchors[std::min(i + 1, last)];
  }
  auto& cards = rootCanvas->toggleList;
  for (auto row : EventActionStaticDataSingleton::Instance()->GetDataList()) {
    const bool is_open = EventMgr::CheckSingleActionOpen(row->m_eType);
    if (!is_open && !row->m_bIsOverDisplay) continue;
    cards.push_back(Copy(*rootCanvas->toggleObj, rootCanvas->toggleContent)->Get<ActionDragToggle>());
    SetShown(cards.back(), true);
    cards.back()->InitUI(row, is_open);
  }
  for (size_t i = 0; i < cards.size(); ++i)
    cards[i]->InitAnchor(anchors[size_t(std::clamp(int32_t(i) - CurIndex, 0, int32_t(last)))]);
  // With too few cards there is no target: no card reacts to a tap and the dates stay hidden.
  targetToggle = size_t(CurIndex + 1) < cards.size() ? cards[size_t(CurIndex + 1)] : nullptr;
  actionStartIndex = CurIndex;
  linearInterpolationT = 0;
  SetOpenTimeShow();
}

bool ActionPanel::IsAtEnd() const {
  // Signed, because fewer cards than anchors make the bound negative. Seven cards and five anchors
  // give 3, so start index 4 is the end.
  return int32_t(rootCanvas->toggleList.size()) - int32_t(rootCanvas->anchorList.size()) + 1 < actionStartIndex;
}

// Hands the cards on without a jump: at start index 1 and share 0.1, an offset of 0.3 gives -0.2,
// which becomes 0.8 at start index 2 with the cards on their previous anchors. One call hands on
// at most once, so an offset should stay below 1.
void ActionPanel::Drag(float offset) {
  float& t = linearInterpolationT;
  t -= offset;
  const bool passes_the_last = offset > 0 && t <= 0 && IsAtEnd(),
             passes_the_first = offset < 0 && actionStartIndex == 0;
  if (passes_the_last || passes_the_first) {
    t = 0;
  } else if (offset > 0 && t <= 0) {
    t += 1;
    ChangeTargetAnchors(true, ++actionStartIndex);
  } else if (offset < 0 && t > 1) {
    t -= 1;
    ChangeTargetAnchors(false, --actionStartIndex);
  }
  LinearInterpolationToggles();
  DebugOutput::Log(Format("linearInterpolationT: {0} actionStartIndex: {1}", t, actionStartIndex));
}

// The caller has already changed actionStartIndex; startIndex is the new value.
void ActionPanel::ChangeTargetAnchors(bool isPrev, int32_t startIndex) {
  isPrev ? Advance(startIndex) : GoBack(startIndex);
}

// The cards step to their previous anchors.
void ActionPanel::Advance(int32_t start) {
  const auto& cards = rootCanvas->toggleList;
  const auto count = int32_t(cards.size()), anchors = int32_t(rootCanvas->anchorList.size());
  for (int32_t i = start; i < count; ++i) {
    ActionDragToggle& card = *cards[size_t(i)];
    const bool moves = i < start + anchors - 1;
    if (moves) card.currentAnchor = card.currentAnchor->prevAnchor;
    if (moves && i == start + 1) SetTarget(i);
    // The new first card goes just above the one it joins on anchor 0, the target in front of
    // everything, and the rest take their anchor's order.
    SetDrawOrder(card, moves && i == start       ? DrawOrder(*cards[size_t(i - 1)]) + 1
                       : moves && i == start + 1 ? INT32_MAX
                                                 : card.currentAnchor->silbingIndex);
  }
}

// The cards step to their next anchors.
void ActionPanel::GoBack(int32_t start) {
  const auto& cards = rootCanvas->toggleList;
  const auto count = int32_t(cards.size()), anchors = int32_t(rootCanvas->anchorList.size());
  int32_t target_order = 0;
  for (int32_t i = 0; i < count; ++i) {
    ActionDragToggle& card = *cards[size_t(i)];
    if (i <= start) {
      // The cards up to start are piled on anchor 0, so each has to be drawn above the one before
      // it.
      if (i > 0 && DrawOrder(*cards[size_t(i - 1)]) >= DrawOrder(card)) SetDrawOrder(card, DrawOrder(card) + 1);
    } else if (i >= start + anchors) {
      SetDrawOrder(card, card.currentAnchor->silbingIndex);
    } else {
      card.currentAnchor = card.currentAnchor->nextAnchor;
      // Raised by start to leave room for the pile below. The target comes first in this branch,
      // so target_order is known when the others are compared with it. With start 1, five cards
      // and anchor orders 4 and 3, both come to 4; the target keeps it and its neighbour drops to
      // 3.
      const int32_t order = std::min(card.currentAnchor->silbingIndex + start, count - 1);
      if (i == start + 1) SetTarget(i), target_order = order;
      SetDrawOrder(card, i != start + 1 && order >= target_order ? order - 1 : order);
    }
  }
}

void ActionPanel::SetTarget(int32_t index) {
  targetToggle = rootCanvas->toggleList[size_t(index)];
  DebugOutput::Log(Format("Target Toggle Changed: {0}", index));
}

void ActionPanel::LinearInterpolationToggles() {
  const int32_t end = actionStartIndex + int32_t(rootCanvas->anchorList.size()) - 1;
  int32_t i = 0;
  for (auto& card : rootCanvas->toggleList) {
    // The pile before the start index and the cards on the last anchor get a share of 0 and rest.
    const bool moves = actionStartIndex <= i && i < end;
    LinearInterpolation(card, card->currentAnchor, card->currentAnchor->nextAnchor, moves ? linearInterpolationT : 0);
    ++i;
  }
  SetOpenTimeShow();
}

void ActionPanel::LinearInterpolation(ActionDragToggle* adt, ActionDragAnchor* anchorA, ActionDragAnchor* anchorB,
                                      float t) {
  auto between = [share = std::clamp(t, 0.0f, 1.0f)](auto from, auto to) { return from + (to - from) * share; };
  const Object &a = *anchorA->object(), &b = *anchorB->object();
  Object& card = *adt->object();
  card.SetAnchoredPosition(between(a.AnchoredPosition(), b.AnchoredPosition()));
  card.SetLocalAngles(between(a.LocalAngles(), b.LocalAngles()));
  card.SetSize(between(a.rect().size_delta, b.rect().size_delta));
  card.SetLocalScale(between(a.LocalScale(), b.LocalScale()));
  if (adt->canvasGroup) adt->canvasGroup->m_alpha = between(anchorA->alphaValue, anchorB->alphaValue);
}

void ActionPanel::SetOpenTimeShow() {
  const bool is_shown = targetToggle && targetToggle->curData->m_bShowEventTime && targetToggle->canvasGroup &&
                        targetToggle->canvasGroup->m_alpha < kUnveiled;
  SetShown(rootCanvas->openTimeText, is_shown);
  if (!is_shown) return;
  const DateTime start = TimeMgr::Instance()->ConvertStringTime(targetToggle->curData->m_strStartTime);
  const DateTime end = TimeMgr::Instance()->ConvertStringTime(targetToggle->curData->m_strEndTime);
  SetText(rootCanvas->openTimeText, LanguageText("EventNote06", start.month(), start.day(), end.month(), end.day()));
}

void ActionPanel::StartMoveToAnchor() {
  StopMoveToAnchor();
  if (rootCanvas) StartRoutine(MoveToAnchor());
}

void ActionPanel::StopMoveToAnchor() { StopRoutines(); }

// To the nearer anchors, at one step a second.
Routine ActionPanel::MoveToAnchor() {
  float& t = linearInterpolationT;
  // Decided once, before the share moves: 0.6 rises to 1 and 0.4 falls to 0, each in 0.4 seconds.
  const bool goes_back = t > 0.5f;
  while (rootCanvas && t > 0) {
    const float step = World::Current().clock.delta;
    t = std::max(0.0f, goes_back ? t + step : t - step);
    if (goes_back && (t >= 1 || actionStartIndex == 0)) {
      // A share of 1 on these anchors is the same place as 0 on the next ones. At start index 0 no
      // card can come back, so the share just drops to 0.
      t = 0;
      if (actionStartIndex > 0) ChangeTargetAnchors(false, --actionStartIndex);
    }
    LinearInterpolationToggles();
    co_await NextFrame{};
  }
}

MEMBERS(ActionDragAnchor, Component, alphaValue, nextAnchor, prevAnchor, silbingIndex)
MEMBERS(ActionDragImage, Component, isDraging)
MEMBERS(ActionDragToggle, ActionDragImage, currentAnchor, canvasGroup, image, titleText, text, processTip, completeTip,
        tipMask, curData, isOpen, InitUI, InitAnchor, OnClick)
MEMBERS(ActionCanvas, Component, openTimeText, toggleContent, toggleObj, anchorList, toggleList)
MEMBERS(ActionPanel, Component, rootCanvas, imageSensitivity, targetToggle, actionStartIndex, linearInterpolationT,
        Show, DestroyCanvas, OnActionClick, InitAnchorToggle, Drag, ChangeTargetAnchors, LinearInterpolationToggles,
        LinearInterpolation, SetOpenTimeShow, StartMoveToAnchor, StopMoveToAnchor, MoveToAnchor)
