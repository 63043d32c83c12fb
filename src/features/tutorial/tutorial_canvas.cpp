/*
 * Shows the words of a tip and the spot that takes its press, and passes calls of the canvas and
 * of a step's template on to the manager and the script. UpdateAutoShow or UpdateStaticShow sets
 * the words and lets the bubble grow; Place then keeps it beside a target as that moves.
 * TutorialSpot::Follow brings the spot over the target and reports whether there is one to be
 * seen. Spot and bubble work in the space of the layer, so boxes must be converted to it before
 * they are compared.
 */
#include "features/tutorial/tutorial_canvas.h"

#include "engine/pointer.h"
#include "engine/screen.h"
#include "engine/scroll_view.h"
#include "engine/tween.h"
#include "engine/world.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_script.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

namespace {

// The object that holds a bubble's text and frame, and the one that places it for a half of the window.
Object* BubbleOf(const Text& text) { return text.object()->parent(); }
Object* LayoutOf(const Text& text) { return BubbleOf(text)->parent(); }

}  // namespace

void TutorialTipShow::UpdateAutoShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  for (const auto& text : {topContentText, buttomContentText}) text->SetText(LanguageText(langKey));
  ChooseLayout(pos);
  // The test has to be the one in ChooseLayout, or the hidden bubble would be the one that grows.
  // A height of 0 belongs to the lower half.
  SetContentTransform(pos.y > 0 ? topContentText.get() : buttomContentText.get(), pos, isAutoRotate, isWordPos);
}

// Works with the upper text alone, so it also suits a bubble that has no lower one; UpdateAutoShow
// needs both.
void TutorialTipShow::UpdateStaticShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  topContentText->SetText(LanguageText(langKey));
  SetContentTransform(topContentText.get(), pos, isAutoRotate, isWordPos);
}

void TutorialTipShow::ChooseLayout(Vector2 pos) {
  SetShown(LayoutOf(*topContentText), pos.y > 0);
  SetShown(LayoutOf(*buttomContentText), pos.y <= 0);
}

// Turned about, the bubble reaches to the other side; the text is turned back, so that it can be read.
void TutorialTipShow::SetContentTransform(Text* text, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  constexpr float seconds = 0.2f;
  if (isAutoRotate) object()->SetLocalScale(flipVector = {pos.x > 0 ? 1.0f : -1.0f, 1, 1});
  // The text takes the scale of the whole: -1 times -1 gives 1 again. This also runs without a
  // turn, so that both agree with the scale left by an earlier tip.
  for (const auto& words : {topContentText, buttomContentText})
    if (words) words->object()->SetLocalScale(object()->LocalScale());
  if (isWordPos)
    object()->SetPosition(pos);
  else
    object()->SetAnchoredPosition(pos);
  // Place moves the layout by itself, so its old offset has to go before the new position counts.
  LayoutOf(*text)->SetAnchoredPosition({});
  // An empty size doesn't match a bubble that has one, so the next Place searches afresh instead
  // of favouring the former place.
  m_size = {};
  Object* bubble = BubbleOf(*text);
  // A growth still under way would otherwise go on along with the new one.
  Tween::StopAll(bubble);
  bubble->SetLocalScale({});
  Tween::Scale(bubble, 1, seconds).Ease(Ease::InOutBack);
}

void TutorialTipShow::Place(const Object& layer, const Box& target, const std::function<std::vector<Box>()>& spared) {
  constexpr float margin = 16;
  constexpr double seconds_between_checks = 0.5;  // fighters walk about
  const Text& text =
      buttomContentText && LayoutOf(*buttomContentText)->IsActiveSelf() ? *buttomContentText : *topContentText;
  const Vector2 size = BubbleOf(text)->Size();
  // Half the window in units of the layer, whose origin is taken as the window's middle. At scale
  // 1, a width of 1920 gives 960 - 16 = 944.
  const Vector2 half =
      Vector2(float(Screen::Width()), float(Screen::Height())) / layer.WorldScale().y / 2 - Vector2(margin, margin);
  const Box window{half * -1, half};
  // If the target, the window or the bubble's size has changed, the old place gets no advantage in
  // PlaceBeside.
  const bool has_place = target == m_target && window == m_window && size == m_size;
  const double now = World::Current().clock.unscaled_time;
  if (has_place && now < m_checked_at + seconds_between_checks) return;
  m_checked_at = now;
  m_target = target;
  m_window = window;
  m_size = size;
  // `spared` is called here and not earlier, so its boxes are gathered just when a search is due.
  m_place = PlaceBeside(target, size, window, spared(), has_place ? std::optional(m_place) : std::nullopt);
  LayoutOf(text)->SetPosition(layer.ToWorld(m_place));
}

bool TutorialSpot::Follow(const std::function<Object*()>& target) {
  Object* at = nullptr;
  try {
    at = target();
  } catch (const Error&) {  // its screen or its row isn't there yet
  }
  if (!at || !at->IsActive()) return false;
  // The list is scrolled to the target while the spot is still hidden. Once it shows, the player's
  // own scrolling is left alone.
  if (auto list = object()->IsActive() ? nullptr : at->FindAbove<ScrollView>().get()) list->Reveal(*at);
  followed = at;
  const Object& layer = *object()->parent();
  const Box box = VisibleBoxIn(layer, *at);
  object()->SetPosition(layer.ToWorld(box.Middle()));
  // The child gets the visible size, not the object's full one, so around a text just the words
  // take the press.
  object()->Child(0)->SetSize(box.Size());
  return true;
}

void TutorialSpot::Flash() {
  // Hidden first, so that a flash that is already showing is activated anew.
  for (bool shown : {false, true}) SetShown(flash, shown);
}

bool TutorialSpot::IsLeft() {
  const PointerEvent& pointer = World::Current().Get<PointerTracker>().event();
  const Object* place = object()->Child(0);
  // Held in one frame and not in the next means that the press has ended. If the pointer is
  // elsewhere by then, this frame answers true and the following one false again. A frame without
  // a call can miss the change.
  const bool was_held = std::exchange(m_isHeld, pointer.pressed.get() == place);
  return was_held && !m_isHeld && pointer.over.get() != place;
}

// The icon shows from the first press on.
void TutorialCanvas::OnCloseUnlockTip() {
  if (!unlockIconObj->IsActiveSelf()) StartRoutine(TutorialMgr::Instance()->AsynStartStep());
}

void TutorialCanvas::OnSkipClick() {
  constexpr int skip_box = 789;
  MessageBoxMgr::Instance()->Show(skip_box, [] { TutorialMgr::Instance()->SkipStep(); });
}

// May run twice, from the engine and from Run, which can't rely on the engine having been first;
// the check makes the second call do nothing. Without a script on the same object the error is
// logged, and Run, OnEvent and CloseAll do nothing.
void TutorialStep::Start() {
  if (tutorialFunc) return;
  tutorialFunc = Get<TutorialFuncBase>();
  if (!tutorialFunc) DebugOutput::LogError("TutorialFuncBase Not Found " + NameOf(stepEnum));
}

void TutorialStep::Run() {
  Start();
  if (tutorialFunc) tutorialFunc->OnStart();
}

void TutorialStep::OnEvent(int index) {
  if (tutorialFunc) tutorialFunc->OnEvent(index);
}

void TutorialStep::CloseAll() {
  if (tutorialFunc) tutorialFunc->CloseAll();
}

MEMBERS(TutorialTipShow, Component, UpdateAutoShow, UpdateStaticShow, topContentText, buttomContentText, selfRect,
        flipVector, SetContentTransform)
MEMBERS(TutorialSpot, Component, flash)
MEMBERS(TutorialCanvas, Component, OnCloseUnlockTip, OnSkipClick, stepContent, lobbyTipFxTra, LobbyNTipShow,
        LobbySTipShow, battleNTipShow, battleSTipShow, handTipTra, skipBtn, unlockTipObj, unlcokStartObj, unlockEndObj,
        unlockIconObj, unlockTitleImage, unlockDescText)
MEMBERS(TutorialStep, Component, Run, OnEvent, CloseAll, stepEnum, tutorialFunc)
