// The bubbles, voices and the hand of the tutorials.
#include "battle/screen/hand/operation_static.h"
#include "boot/audio/audio_manager.h"
#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/routine_value.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/folders.h"
#include "ui/fill.h"

// Keys go by tip index, so tip 2 takes the third; an index outside the list gives an empty key.
// Needs curTutorialData to be set.
std::string TutorialMgr::LangOf(int index) const {
  const List<std::string>& texts = curTutorialData->m_ListLangKey;
  return index >= 0 && size_t(index) < texts.size() ? texts[size_t(index)] : "";
}

void TutorialMgr::ShowLobbyTip(int index, Object* anchor, bool isNormal, bool, bool isAutoRotate) {
  const Vector2 place = anchor->Position().xy();
  if (isNormal) {
    ShowLobbyNormalTip(index, place, anchor->Child(0)->Position().xy(), true, isAutoRotate);
  } else {
    Show(true);
    // The screen stays usable, and the popups that it opens lie over the tip.
    LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
    const int framed = anchor->Get<TutorialSpot>()->followed->FindAbove<Canvas>()->SortingOrder();
    // Replaces the height that Show has just given. With OrderAboveAll at 20 and the target's
    // canvas at 30 the layer gets 31; with the target at 10 it gets 20.
    screens.SetAllCanvas(rootCanvas->object(), std::max(screens.OrderAboveAll(), framed + 1));
    const std::string text = LangOf(index);
    SetShown(rootCanvas->LobbySTipShow, true);
    rootCanvas->LobbySTipShow->UpdateStaticShow(text, place, isAutoRotate, true);
    PlayVoice(text);
  }
  SendTutorialStepIndexToServer();
}

// Switches both bubbles, so that one of the two shows at a time. Unlike the overload with an
// anchor, it plays no voice and reports nothing.
void TutorialMgr::ShowLobbyTip(int index, Vector2 pos, bool isNormal, bool isWordPos, bool isAutoRotate) {
  Show(true);
  TutorialCanvas& layer = *rootCanvas;
  SetShown(layer.LobbyNTipShow, isNormal);
  SetShown(layer.LobbySTipShow, !isNormal);
  if (isNormal)
    layer.LobbyNTipShow->UpdateAutoShow(LangOf(index), pos, isAutoRotate, isWordPos);
  else
    layer.LobbySTipShow->UpdateStaticShow(LangOf(index), pos, isAutoRotate, isWordPos);
}

void TutorialMgr::ShowLobbyNormalTip(int index, Vector2 handPos, Vector2 fxPos, bool isWordPos, bool isAutoRotate) {
  Show(true);
  const std::string text = LangOf(index);
  SetShown(rootCanvas->LobbyNTipShow, true);
  rootCanvas->LobbyNTipShow->UpdateAutoShow(text, handPos, isAutoRotate, isWordPos);
  SetShown(rootCanvas->lobbyTipFxTra, true);
  rootCanvas->lobbyTipFxTra->SetPosition(fxPos);
  PlayVoice(text);
}

void TutorialMgr::MoveTip(const TutorialSpot& spot, const std::function<std::vector<Box>()>& others) {
  const TutorialCanvas& layer = *rootCanvas;
  const Box framed = VisibleBoxIn(*layer.object(), *spot.object()->Child(0));
  for (const auto& bubble : {layer.LobbyNTipShow, layer.LobbySTipShow, layer.battleNTipShow, layer.battleSTipShow}) {
    if (!bubble->object()->IsActive()) continue;
    // A bubble can't stand beside something inside itself, so then there is no frame to keep clear
    // of.
    const bool is_framed = spot.followed && spot.followed->IsBelow(bubble->object());
    bubble->Place(*layer.object(), is_framed ? Box{} : framed, others);
  }
  // Follows a moving target, and also replaces the zero position with which ShowFoundTip opens a
  // tip that isn't reported.
  layer.lobbyTipFxTra->SetPosition(spot.object()->Child(0)->Position());
}

void TutorialMgr::CloseLobbyTip() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->LobbyNTipShow, false);
  SetShown(rootCanvas->LobbySTipShow, false);
  SetShown(rootCanvas->lobbyTipFxTra, false);
  // CloseAllTip comes this way too, so RunStep clears an old banner before RunStepAsync puts up a
  // new one.
  SetShown(rootCanvas->unlockTipObj, false);
  StopVoice();
}

void TutorialMgr::ShowBattleTip(std::string langKey, Vector2 pos, bool isAutoRotate) {
  ShowBattleNormalTip(std::move(langKey), pos, isAutoRotate);
}

void TutorialMgr::ShowBattleNormalTip(std::string langKey, Vector2 pos, bool isAutoRotate) {
  Show(true);
  SetShown(rootCanvas->battleNTipShow, true);
  rootCanvas->battleNTipShow->UpdateAutoShow(langKey, pos, isAutoRotate, true);
  // langKey is moved away here, so the bubble has to be filled first.
  PlayVoice(std::move(langKey));
}

void TutorialMgr::ShowBattleStaticTip(std::string langKey) {
  Show(true);
  SetShown(rootCanvas->battleSTipShow, true);
  rootCanvas->battleSTipShow->UpdateStaticShow(langKey, {}, false, true);
  PlayVoice(std::move(langKey));
}

void TutorialMgr::CloseBattleTip() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->battleNTipShow, false);
  SetShown(rootCanvas->battleSTipShow, false);
  StopVoice();
}

void TutorialMgr::ResetBattleTipParent(bool isReset) {
  // initScale doubles as the mark that the bubble is away. From zero, a call with true stores a
  // scale of, say, 1, 1, 1 and moves the bubble; a second such call changes nothing; false puts
  // the scale back and clears the mark.
  const bool is_away = initScale != Vector3();
  if (!rootCanvas || is_away == isReset || OperationStatic::IsNull()) return;
  Object& bubble = *rootCanvas->battleNTipShow->object();
  // Read before SetParent, which may change the local scale; it is set again afterwards.
  if (isReset) initScale = bubble.LocalScale();
  bubble.SetParent(isReset ? OperationStatic::Instance()->object() : rootCanvas->object());
  if (isReset) bubble.SetSiblingIndex(0);
  bubble.SetLocalScale(isReset ? initScale : std::exchange(initScale, {}));
}

void TutorialMgr::ShowHandTip(Vector2 startPos, Vector2 endPos, bool isWordPos) {
  constexpr float speed = 500;
  Show(true);
  Object& hand = *rootCanvas->handTipTra;
  // An earlier move would go on pulling the hand away from its new start.
  twe.Stop();
  if (isWordPos)
    hand.SetPosition(startPos);
  else
    hand.SetAnchoredPosition(startPos);
  handStart = hand.Position().xy();
  handEnd = hand.parent()->ToWorld(endPos).xy();
  // A way of 1500 units takes 3 seconds, while one of 200 would take 0.4 and is held to 1. endPos
  // is in the space of the hand's parent, whatever isWordPos says of the start.
  const float seconds = std::max(1.0f, Length(endPos - hand.LocalPosition().xy()) / speed);
  twe = Tween::Move(&hand, endPos, seconds).Ease(Ease::InOutQuart).Loops();
  SetShown(&hand, true);
}

void TutorialMgr::CloseHandTip() {
  // The hand's own flag counts, so its tween is stopped even while the layer is hidden.
  if (!rootCanvas || !rootCanvas->handTipTra->IsActiveSelf()) return;
  twe.Stop();
  SetShown(rootCanvas->handTipTra, false);
}

std::string TutorialMgr::VoicePath() const { return ProjectFolderDefine::Audio_Voice_Tutorial + curVoiceStr; }

void TutorialMgr::StopVoice() {
  // curVoiceStr is kept, so GetCurVoiceLength still asks for the same voice after the stop.
  if (!curVoiceStr.empty()) AudioManager::Instance()->Stop(VoicePath());
}

void TutorialMgr::PlayVoice(std::string keyStr) {
  // Goes first, since VoicePath is built from curVoiceStr and would name the new voice after the
  // next line.
  StopVoice();
  curVoiceStr = Format("Voice_Tutorial_{0}", keyStr);
  AudioManager::Instance()->PlaySound(VoicePath());
}

float TutorialMgr::GetCurVoiceLength() const {
  constexpr float length_of_a_missing_one = 10;
  const Live<Sound> voice = AudioManager::Instance()->Get(VoicePath());
  // A voice that isn't there, or that gives no length, counts as 10 seconds, so the result is
  // above zero in either case.
  return voice && voice->Time() > 0 ? voice->Time() : length_of_a_missing_one;
}

MEMBERS(TutorialMgr, Component, CheckInTutorial, CheckInForceTutorial, (CheckStep, bool(eTutorialStep) const),
        CheckSpecialStep, InitTutorialData, UpdateCurStepData, StepFinished, SendTutorialStepToServer,
        SendTutorialStepIndexToServer, CheckShowSkipBtn, SkipStep, GotoBattle, Show, RunStep, InitCurrentStep,
        StartCurrentStep, StepEvent, CloseAllTip, CloseAllTutorial, CloseSkipTip, ShowLobbyNormalTip, CloseLobbyTip,
        ShowBattleTip, ShowBattleNormalTip, ShowBattleStaticTip, CloseBattleTip, ResetBattleTipParent, ShowHandTip,
        CloseHandTip, PlayVoice, GetCurVoiceLength, rootCanvas, currentStep, curTutorialData, curTutorialStep,
        curSpecialStep, isOnNormalTutorial, isInitialTutorial, stepIndex, stepInterval, testTutorialStep, skipTutorial,
        curVoiceStr, initScale, AsynStartStep, (ShowLobbyTip, void(int, Object*, bool, bool, bool)))
