/*
 * Leads the player through one step, row by row, from a table found by name. ShowTip merely begins
 * a search: LateUpdate tries each frame to lay the current anchor on its target, and shows the
 * bubble through TutorialMgr once that works. A press, a drop or the loss of a static tip's target
 * closes the tip, which moves curIndex on. After a press, RunClick works on the row before
 * curIndex and decides whether the next tip comes at once or waits for OnEvent. When neither a
 * target nor anything under way is there for a while, the step is given up.
 */
#include "features/tutorial/tutorial_script.h"

#include "battle/logic/battle_logic_static.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "engine/template.h"
#include "engine/world.h"
#include "features/tutorial/drag_mask.h"
#include "features/tutorial/tutorial_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kPatience = 5;            // seconds
constexpr float kPatienceForBattle = 60;  // once the server has promised one

std::map<std::string, std::vector<TutorialTip>, std::less<>>& AllTips() {
  // Made on first use, so that tables defined at namespace scope in other files can register
  // themselves whatever the order in which those are initialized.
  static std::map<std::string, std::vector<TutorialTip>, std::less<>> tips;
  return tips;
}

TutorialMgr& Tutorials() { return *TutorialMgr::Instance(); }

// Whether it belongs to a question, or to a popup that was opened over a static tip.
bool IsOverTips(const Object& object) {
  auto canvas = object.FindAbove<Canvas>();
  return canvas && canvas->SortingOrder() > Tutorials().rootCanvas->Get<Canvas>()->SortingOrder();
}

}  // namespace

bool TutorialTip::OnlyExplains() const {
  // A leave on a static row doesn't count. A normal row with just a target and Then::Next gives
  // true; a click, a leave or Then::Screen makes it false.
  const bool leads_away = leave && form != Form::Static;
  return !click && !leads_away && !drag_from && (then == Then::Next || then == Then::Finish);
}

TutorialTips::TutorialTips(const char* name, std::vector<TutorialTip> tips) {
  AllTips().emplace(name, std::move(tips));
}

const std::vector<TutorialTip>* TutorialTips::Find(std::string_view name) {
  const auto found = AllTips().find(name);
  return found == AllTips().end() ? nullptr : &found->second;
}

void TutorialFuncBase::OnStart() {
  curIndex = 0;
  isWaitingBattle = false;
  // Fills an empty list with one anchor per row: three rows give three copies. On a later start
  // the size, 3, is not <= 0, so the loop ends at once and the same anchors serve again.
  for (size_t tip = 0; tip < TutorialTips::Find(steps)->size() && tipTranList.size() <= tip; ++tip)
    tipTranList.push_back(Copy(*tipOriginal, tipOriginal->parent()));
  ShowTip();
}

void TutorialFuncBase::OnEvent(int index) {
  if (m_isShown && Tip(curIndex).drag_from && index != TutorialMgr::kScreenOpened)
    return Invoke(&TutorialFuncBase::OnSpecialStepClick, 0);  // what was dropped takes its place after the event
  bool& is_waiting = index == TutorialMgr::kScreenOpened ? isWaitingLoading : m_isWaitingAnswer;
  // An event that nothing waits for is dropped, and the exchange lets a repeated one advance the
  // step just once.
  if (!std::exchange(is_waiting, false)) return;
  if (curIndex > 0 && Tip(curIndex - 1).reports == TutorialTip::Reports::OnAnswer)
    Tutorials().SendTutorialStepToServer(false);
  ShowTip();
}

void TutorialFuncBase::CloseAll() { SetShown(Anchor(), false); }

void TutorialFuncBase::OnStepClick() {
  CloseTip();
  Invoke(&TutorialFuncBase::RunClick, 0);
}

void TutorialFuncBase::OnSpecialStepClick() {
  CloseTip();
  ShowTip();
}

void TutorialFuncBase::RunClick() {
  using Then = TutorialTip::Then;
  // CloseTip has already moved on, so the clicked row lies one back. It lives in the static table,
  // so the reference holds even after StepFinished has ended this step.
  const TutorialTip& tip = Tip(curIndex - 1);
  // Both flags are set before the click, which may open its screen or get its answer at once; set
  // later, that event would be dropped.
  isWaitingLoading = tip.then == Then::Screen;
  m_isWaitingAnswer = tip.then == Then::Answer;
  if (tip.click) tip.click();
  if (tip.login_step != 0) DataAnalysisHelper::LoginStepEvent(tip.login_step);
  if (tip.reports == TutorialTip::Reports::OnClick) Tutorials().SendTutorialStepToServer(false);
  if (tip.then == Then::Next) ShowTip();
  if (tip.then != Then::Finish) return;
  Tutorials().StepFinished();
  if (tip.leave) tip.leave();
  Tutorials().RunStepInLobby();  // the player may have gone back there by himself
}

// With unless holding for rows 2 and 3, a call at 2 goes on to 4. The last row mustn't be passed
// over, as Tip throws beyond it.
void TutorialFuncBase::ShowTip() {
  while (Tip(curIndex).unless && Tip(curIndex).unless()) ++curIndex;
  const TutorialTip::Form form = Tip(curIndex).form;
  ShowTip(form != TutorialTip::Form::Static, false, form != TutorialTip::Form::Upright);
}

// It shows after the layout of this frame, which may be the first of the screen that it points at.
void TutorialFuncBase::ShowTip(bool isNormal, bool, bool isAutoRotate) {
  SetShown(Anchor(), false);
  SetShown(maskObj, isNormal || Tip(curIndex).drag_from);
  m_isSought = true;
  m_isShown = false;
  m_isNormal = isNormal;
  m_isAutoRotate = isAutoRotate;
}

void TutorialFuncBase::CloseTip() {
  m_isShown = m_isSought = false;
  SetShown(maskObj, false);
  SetShown(dragMask, false);
  Tutorials().CloseHandTip();
  Tutorials().CloseLobbyTip();
  SetShown(Anchor(), false);
  // Comes last, because Anchor goes by curIndex and the old anchor has to be hidden first.
  ++curIndex;
}

void TutorialFuncBase::InvokeShowTip(float fTime) { Invoke("ShowTip", fTime); }

void TutorialFuncBase::ShowHandTip(Vector2 startPos, Vector2 targetPos, bool isWordPos) {
  Tutorials().ShowHandTip(startPos, targetPos, isWordPos);
  InitHandTipFix(startPos);
  InitHandTipFix(targetPos);
}

void TutorialFuncBase::InitHandTipFix(Vector2 pos) {
  Object* mark = Copy(*Tutorials().rootCanvas->lobbyTipFxTra, object());
  // pos is in the script's space, so the mark is placed before it moves to the anchor. There it is
  // hidden with the anchor, and ShowDragWay can clear it away.
  mark->SetLocalPosition(pos);
  mark->SetParent(Anchor(), true);
  mark->SetActive(true);
}

void TutorialFuncBase::CloseHandTip() { Tutorials().CloseHandTip(); }

void TutorialFuncBase::GiveUp() {
  Tutorials().SetStepAside();
  Tutorials().RunStepInLobby();
}

bool TutorialFuncBase::HasToldAll() const {
  return m_isShown && !m_isNormal && Tip(curIndex).then == TutorialTip::Then::Finish &&
         Tip(curIndex).reports == TutorialTip::Reports::OnClick;
}

const TutorialTip& TutorialFuncBase::Tip(int index) const {
  const std::vector<TutorialTip>* tips = TutorialTips::Find(steps);
  if (!tips || index < 0 || size_t(index) >= tips->size()) throw OutOfRange(size_t(index), tips ? tips->size() : 0);
  return (*tips)[size_t(index)];
}

Object* TutorialFuncBase::Anchor() const {
  return curIndex >= 0 && size_t(curIndex) < tipTranList.size() ? tipTranList[size_t(curIndex)].get() : nullptr;
}

bool TutorialFuncBase::PointAt() {
  const TutorialTip& tip = Tip(curIndex);
  if (!Anchor()->Get<TutorialSpot>()->Follow(tip.at)) return false;
  if (tip.drag_from && !dragMask->LeaveOpen(tip.drag_from, *Anchor()->Child(0))) return false;
  if (!m_isShown) return true;
  const TutorialSpot& spot = *Anchor()->Get<TutorialSpot>();
  Tutorials().MoveTip(spot, [&] { return PlacesToSpare(spot); });
  if (tip.drag_from) ShowDragWay();
  return true;
}

// The words and pictures on the screen that the tip speaks of, and what is to be dragged.
std::vector<Box> TutorialFuncBase::PlacesToSpare(const TutorialSpot& spot) const {
  const Object& layer = *Tutorials().rootCanvas->object();
  const Object& screen = *spot.followed->FindAbove<Canvas>()->object();
  std::vector<Box> places = TextsBelow(screen, layer);
  for (const Box& picture : PicturesBelow(screen, layer)) places.push_back(picture);
  if (const auto& skip = Tutorials().rootCanvas->skipBtn; skip->IsActive())
    places.push_back(VisibleBoxIn(layer, *skip));
  if (Tip(curIndex).drag_from) places.push_back(VisibleBoxIn(layer, *dragMask->from->object()->Child(0)));
  return places;
}

void TutorialFuncBase::ShowDragWay() {
  const auto place_of = [this](const Object& spot) { return object()->ToLocal(spot.Position()).xy(); };
  const std::pair way{place_of(*dragMask->from->object()), place_of(*Anchor())};
  // While neither place moves, the hand goes on undisturbed; without this it would start over each
  // frame.
  if (way == std::exchange(m_dragWay, way)) return;
  // Child 0 frames the target and stays; of three children, 2 and then 1 are destroyed. Going
  // backwards keeps the remaining indices right.
  for (size_t mark = Anchor()->children().size(); --mark > 0;) Destroy(Anchor()->Child(mark));
  ShowHandTip(way.first, way.second, false);
}

bool TutorialFuncBase::IsUnderWay() const {
  return WaitingResMgr::Instance()->IsShow() || UILoadingSceneSingleton::Instance()->IsLoading() ||
         DialogMgr::Instance()->rootCanvas || !BattleLogicStatic::IsNull() ||
         Tutorials().rootCanvas->unlockTipObj->IsActive();
}

// A press that nothing takes goes on, or shows what is to be pressed. So does a drag that ends where nothing takes it.
void TutorialFuncBase::Update() {
  const PointerEvent& pointer = World::Current().Get<PointerTracker>().event();
  // True in the one frame in which a hold ends: the exchange gives the old value, and !m_holds
  // reads the new one. It stands before the returns so that m_holds is kept up without a tip too.
  const bool has_let_go = std::exchange(m_holds, pointer.pressed || pointer.dragged) && !m_holds;
  if (!m_isShown) return;
  const bool is_left = Anchor()->Get<TutorialSpot>()->IsLeft();
  if (pointer.over && IsOverTips(*pointer.over)) return;
  const bool drags = bool(Tip(curIndex).drag_from);
  if (!IsPressIdle() && !is_left && !(drags && has_let_go)) return;
  if (Tip(curIndex).OnlyExplains()) return OnStepClick();
  Anchor()->Get<TutorialSpot>()->Flash();
  if (drags) dragMask->from->Flash();
}

// The target of the current tip has appeared.
void TutorialFuncBase::ShowFoundTip() {
  m_isShown = true;
  SetShown(Anchor(), true);
  SetShown(maskObj, m_isNormal);
  if (Tip(curIndex).is_told)
    Tutorials().ShowLobbyTip(curIndex, Anchor(), m_isNormal, true, m_isAutoRotate);
  else
    Tutorials().ShowLobbyNormalTip(curIndex, Anchor()->Position().xy(), {}, true, m_isAutoRotate);
  const bool drags = bool(Tip(curIndex).drag_from);
  // For a drag the frame lets the pointer through, so that the drop can reach what lies below it.
  Anchor()->Child(0)->Get<Image>()->m_takesPointer = !drags;
  SetShown(dragMask, drags);
  // A press on the words goes on, and doesn't reach the screen below.
  Tutorials().rootCanvas->LobbySTipShow->topContentText->object()->parent()->Get<Image>()->m_takesPointer =
      Tip(curIndex).OnlyExplains();
  // Zeroed so that the next PointAt draws the way anew for this tip.
  m_dragWay = {};
}

void TutorialFuncBase::LateUpdate() {
  // With neither flag set curIndex may lie past the last row, where Tip would throw.
  const bool is_there = (m_isShown || m_isSought) && PointAt();
  if (is_there && std::exchange(m_isSought, false)) ShowFoundTip();
  // The player has done by himself what a static tip asks for, such as closing a result.
  const bool is_done = m_isShown && !is_there && !m_isNormal && !Tip(curIndex).drag_from;
  if (is_done) return OnStepClick();
  const bool has_begun = curIndex > 0 || m_isSought || isWaitingBattle;
  // Starts over at 0 as soon as the target is there or something is under way. At 0.02 seconds a
  // frame, the 5 seconds of patience take about 250 frames in a row.
  m_idle = is_there || !has_begun || IsUnderWay() ? 0 : m_idle + World::Current().clock.delta;
  if (m_isSought && m_idle > 1) SetShown(maskObj, false);  // the player has left its screen
  if (m_idle > (MessageHandler::Instance()->m_bWaitingBattleStart ? kPatienceForBattle : kPatience)) GiveUp();
}

MEMBERS(TutorialFuncBase, Component, OnStart, OnEvent, CloseAll, OnStepClick, OnSpecialStepClick, (ShowTip, void()),
        CloseTip, InvokeShowTip, CloseHandTip, steps, maskObj, dragMask, tipOriginal, tipTranList, curIndex,
        isWaitingLoading, ShowHandTip, InitHandTipFix)
