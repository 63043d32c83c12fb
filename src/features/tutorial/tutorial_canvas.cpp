#include "features/tutorial/tutorial_canvas.h"

#include "engine/screen.h"
#include "engine/scroll_view.h"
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

struct Area {
  Vector2 middle, size;  // in the object's own space
};

// A text may be much wider than its words.
Area VisiblePartOf(const Object& object) {
  Area area{(Vector2(0.5f, 0.5f) - object.rect().pivot) * object.Size(), object.Size()};
  const auto text = object.Get<Text>();
  const float unused = text ? std::max(area.size.x - text->PreferredSize(area.size.x).x, 0.0f) : 0;
  area.size.x -= unused;
  if (text && text->m_align != TextAlign::Center)
    area.middle.x += (text->m_align == TextAlign::Left ? -unused : unused) / 2;
  return area;
}

}  // namespace

void TutorialTipShow::UpdateAutoShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  for (const auto& text : {topContentText, buttomContentText}) text->SetText(LanguageText(langKey));
  ChooseLayout(pos);
  SetContentTransform(pos.y > 0 ? topContentText.get() : buttomContentText.get(), pos, isAutoRotate, isWordPos);
}

void TutorialTipShow::UpdateStaticShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  topContentText->SetText(LanguageText(langKey));
  SetContentTransform(topContentText.get(), pos, isAutoRotate, isWordPos);
}

void TutorialTipShow::ChooseLayout(Vector2 pos) {
  SetShown(LayoutOf(*topContentText), pos.y > 0);
  SetShown(LayoutOf(*buttomContentText), pos.y <= 0);
}

void TutorialTipShow::SetContentTransform(Text* text, Vector2 pos, bool isAutoRotate, bool isWordPos) {
  constexpr float seconds = 0.2f;
  m_turns = isAutoRotate;
  Turn(pos);
  if (isWordPos)
    object()->SetPosition(pos);
  else
    object()->SetAnchoredPosition(pos);
  Object* bubble = BubbleOf(*text);
  Tween::StopAll(bubble);
  bubble->SetLocalScale({});
  Tween::Scale(bubble, 1, seconds).Ease(Ease::InOutBack);
}

// Turned about, the bubble reaches to the other side; the text is turned back, so that it can be read.
void TutorialTipShow::Turn(Vector2 pos) {
  if (m_turns) object()->SetLocalScale(flipVector = {pos.x > 0 ? 1.0f : -1.0f, 1, 1});
  for (const auto& text : {topContentText, buttomContentText})
    if (text) text->object()->SetLocalScale(object()->LocalScale());
}

void TutorialTipShow::Place(Vector2 pos, float distance) {
  Turn(pos);
  object()->SetPosition(pos);
  const bool fills_window = distance * object()->WorldScale().y > float(Screen::Height()) / 4;
  m_distance = fills_window ? 0 : distance;
  if (!buttomContentText) return;
  LayoutOf(*topContentText)->SetAnchoredPosition({0, -m_distance});
  LayoutOf(*buttomContentText)->SetAnchoredPosition({0, m_distance});
  ChooseLayout(pos);
}

// A box stands in the middle of its place or, for something small, below or above it; and always within the window.
void TutorialTipShow::LateUpdate() {
  constexpr float gap = 24;
  if (buttomContentText) return;
  const float scale = object()->WorldScale().y;
  const Vector2 half = BubbleOf(*topContentText)->Size() * scale / 2;
  Vector2 place = object()->Position().xy();
  if (m_distance > 0) {
    const float away = (m_distance + gap) * scale + half.y;
    const bool fits_below = place.y - away - half.y > -float(Screen::Height()) / 2;
    place.y += fits_below ? -away : away;
  }
  const auto keep = [](float value, float limit) {
    return std::clamp(value, -std::max(limit, 0.0f), std::max(limit, 0.0f));
  };
  LayoutOf(*topContentText)
      ->SetPosition(Vector2{keep(place.x, float(Screen::Width()) / 2 - half.x),
                            keep(place.y, float(Screen::Height()) / 2 - half.y)});
}

bool TutorialSpot::Follow(const std::function<Object*()>& target) {
  Object* at = nullptr;
  try {
    at = target();
  } catch (const Error&) {  // its screen or its row isn't there yet
  }
  if (!at || !at->IsActive()) return false;
  if (auto list = object()->IsActive() ? nullptr : at->FindAbove<ScrollView>().get()) list->Reveal(*at);
  const auto [middle, size] = VisiblePartOf(*at);
  object()->SetPosition(at->ToWorld(middle));
  object()->Child(0)->SetSize(size * at->WorldScale().x / object()->WorldScale().x);
  return true;
}

// The icon shows from the first press on.
void TutorialCanvas::OnCloseUnlockTip() {
  if (!unlockIconObj->IsActiveSelf()) StartRoutine(TutorialMgr::Instance()->AsynStartStep());
}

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
MEMBERS(TutorialSpot, Component)
MEMBERS(TutorialCanvas, Component, OnCloseUnlockTip, OnSkipClick, stepContent, lobbyTipFxTra, LobbyNTipShow,
        LobbySTipShow, battleNTipShow, battleSTipShow, handTipTra, skipBtn, unlockTipObj, unlcokStartObj, unlockEndObj,
        unlockIconObj, unlockTitleImage, unlockDescText)
MEMBERS(TutorialStep, Component, Run, OnEvent, CloseAll, stepEnum, tutorialFunc)
