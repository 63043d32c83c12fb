#include "features/tutorial/tutorial_canvas.h"

#include "engine/screen.h"
#include "engine/tween.h"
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

void TutorialTipShow::ChooseLayout(bool is_upper) {
  SetShown(LayoutOf(*topContentText), is_upper);
  SetShown(LayoutOf(*buttomContentText), !is_upper);
}

void TutorialTipShow::UpdateAutoShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  const bool is_upper = pos.y > 0;
  ChooseLayout(is_upper);
  Text* text = is_upper ? topContentText.get() : buttomContentText.get();
  text->SetText(LanguageText(langKey));
  SetContentTransform(text, pos, isAutoRotate, isWordPos);
}

void TutorialTipShow::UpdateStaticShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  topContentText->SetText(LanguageText(langKey));
  SetContentTransform(topContentText.get(), pos, isAutoRotate, isWordPos);
}

void TutorialTipShow::SetContentTransform(Text* text, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  constexpr float seconds = 0.2f;
  if (isAutoRotate) {
    flipVector = {pos.x > 0 ? 1.0f : -1.0f, 1, 1};
    object()->SetLocalScale(flipVector);
  }
  text->object()->SetLocalScale(object()->LocalScale());
  if (isWordPos)
    object()->SetPosition(pos);
  else
    object()->SetAnchoredPosition(pos);
  Object* bubble = BubbleOf(*text);
  Tween::StopAll(bubble);
  bubble->SetLocalScale({});
  Tween::Scale(bubble, 1, seconds).Ease(Ease::InOutBack);
}

void TutorialTipShow::Place(Vector2 world_position, float distance) {
  object()->SetPosition(world_position);
  const bool fills_window = distance * object()->WorldScale().y > float(Screen::Height()) / 4;
  if (fills_window) distance = 0;
  LayoutOf(*topContentText)->SetAnchoredPosition({0, -distance});
  if (buttomContentText) LayoutOf(*buttomContentText)->SetAnchoredPosition({0, distance});
}

// A box for a fixed place is centred on it, which may be near an edge of the window.
void TutorialTipShow::LateUpdate() {
  if (buttomContentText) return;
  const Object& box = *BubbleOf(*topContentText);
  const Vector2 size = box.Size() * std::abs(object()->WorldScale().x);
  const Vector2 room = (Vector2(float(Screen::Width()), float(Screen::Height())) - size) / 2;
  const Vector3 place = object()->Position();
  const auto keep = [](float value, float limit) {
    return std::clamp(value, -std::max(limit, 0.0f), std::max(limit, 0.0f));
  };
  object()->SetPosition({keep(place.x, room.x), keep(place.y, room.y), place.z});
}

void TutorialCanvas::OnCloseUnlockTip() { StartRoutine(TutorialMgr::Instance()->AsynStartStep()); }

void TutorialCanvas::OnSkipClick() {
  constexpr int skip_box = 789;
  MessageBoxMgr::Instance()->Show(skip_box, [] { TutorialMgr::Instance()->SkipStep(); });
}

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
        flipVector)
MEMBERS(TutorialCanvas, Component, OnCloseUnlockTip, OnSkipClick, stepContent, lobbyTipFxTra, LobbyNTipShow,
        LobbySTipShow, battleNTipShow, battleSTipShow, handTipTra, skipBtn, unlockTipObj, unlcokStartObj, unlockEndObj,
        unlockIconObj, unlockTitleImage, unlockDescText)
MEMBERS(TutorialStep, Component, Run, OnEvent, CloseAll, stepEnum, tutorialFunc)
