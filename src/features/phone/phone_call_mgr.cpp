/*
 * Plays a call as a queue of entries in sequenceIdList, each either a sequence of lines or a
 * choice. ShowNextDialog drives it: one call shows one line, or stops at a choice until
 * SelectInputText puts the chosen answer into the queue and goes on. When the queue runs out,
 * CloseCallPanel reports the open choices to the server. The call's state is reset in HangUp,
 * which the other ways of ending a call use too.
 */
#include "features/phone/phone_call_mgr.h"

#include "boot/audio/audio_manager.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/text.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_script.h"
#include "foundation/folders.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"
#include "ui/text/typing_text.h"

namespace {

constexpr Color kSpoken{86 / 255.0f, 86 / 255.0f, 86 / 255.0f}, kWaiting{151 / 255.0f, 151 / 255.0f, 151 / 255.0f};
constexpr float kSecondsPerCharacter = 0.1f, kTypingSpeed = 4;  // times as fast as it is spoken

}  // namespace

void PhoneCallCanvas::OnCloseCallClick() { PhoneCallMgr::Instance()->CloseCallPanel(); }
void PhoneCallCanvas::OnNextDialogClick() { PhoneCallMgr::Instance()->ShowNextDialog(); }
void PhoneCallCanvas::OnSelectInputClick(uint32_t index) { PhoneCallMgr::Instance()->SelectInputText(index); }

void PhoneCallMgr::Awake() { SetInstance(this, false); }
void PhoneCallMgr::OnDestroy() { StopCallVoice(); }

// Opening and hiding both end a running call through HangUp, so its open choices are not reported
// as they are in CloseCallPanel.
void PhoneCallMgr::Show(bool show) {
  HangUp();
  if (!show) return SetShown(rootCanvas.get(), false);
  if (!rootCanvas.Open(object())) return;
  SetShown(rootCanvas->callPanel, false);
  SetShown(rootCanvas.get(), true);
}

void PhoneCallMgr::Close() {
  // Comes before the canvas is closed, because HangUp still works on the canvas's objects.
  HangUp();
  rootCanvas.Close();
}

void PhoneCallMgr::ShowCallPanel(Chapter pcs, bool isEvent) {
  if (!rootCanvas) return;
  if (!pcs) return BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);  // silenced by the ringing
  HangUp();
  curChapterData = pcs;
  isEventPhone = isEvent;
  // Has to follow HangUp, which starts the lobby music again if it ended an earlier call.
  AudioManager::Instance()->StopBackAudio();
  PhoneMgr::Instance()->marks.SetRead(PhoneMgr::Instance()->curState, *pcs);
  SetText(rootCanvas->nameText, PhoneName(pcs->m_uHeroId));
  // One picture serves the whole call, since ShowLine shows this icon only beside lines of hero 0.
  SetPicture(rootCanvas->headIconImage, PhonePicture(0));
  const auto& drawings = *HeroDrawingStaticDataSingleton::Instance();
  if (drawings.GetDrawingSingleDataByHeroInfo(pcs->m_uHeroId, 0, 0, DrawingType::HomePage))
    ShowHeroDrawing(rootCanvas->heroDrawingImage, nullptr, pcs->m_uHeroId, 0, 0, DrawingType::HomePage);

  // A copy, because answers are inserted into it during the call. If the last choice carries an
  // item id, the last entry is taken off: of three entries, the first two are played.
  sequenceIdList = pcs->m_ListSequenceIdList;
  const auto last = PhoneTables().GetChoiceData(pcs->m_ListChoiceIdList.back());
  if (last && last->m_uItemId != 0 && !sequenceIdList.empty()) sequenceIdList.pop_back();
  SetShown(rootCanvas->callPanel, true);
  ShowNextDialog();
}

void PhoneCallMgr::ShowNextDialog() {
  // While a choice is on offer, only SelectInputText can go on, as it clears curChoiceData first.
  if (!curChapterData || curChoiceData) return;
  if (!rootCanvas->contntRollingControl->IsFull()) return rootCanvas->contntRollingControl->ShowFull();
  StopCallVoice();
  // Loops until there is something to show or the queue is used up. The index moves on before the
  // lookup, so a line without a table row is skipped, and an entry that is neither choice nor
  // sequence leads straight to the next one.
  for (;;) {
    while (curSequenceData && curDialogIndex < curSequenceData->m_ListDialogIdList.size())
      if (const auto line = PhoneTables().GetDialogData(curSequenceData->m_ListDialogIdList[curDialogIndex++]))
        return ShowLine(*line);
    if (curSequenceIndex >= sequenceIdList.size()) return CloseCallPanel();
    const PhoneEntry entry(sequenceIdList[curSequenceIndex++]);
    if (entry.choice) return ShowChoice(*entry.choice);
    curSequenceData = entry.sequence;
    curDialogIndex = 0;
  }
}

void PhoneCallMgr::ShowChoice(const PhoneChoiceStaticData& choice) {
  curChoiceData = &choice;
  ShowReplies(rootCanvas->inputTextList, choice);
  rootCanvas->contentText->SetColor(kWaiting);
  SetShown(rootCanvas->inputPopup, true);
}

void PhoneCallMgr::ShowLine(const PhoneDialogStaticData& line) {
  // Counts at least one character, so that an empty line still gets a time and a speed above zero.
  const float characters = float(std::max<size_t>(CountCharacters(line.m_strContent), 1));
  float seconds = characters * kSecondsPerCharacter;
  if (!line.m_strAudioRes.empty()) {
    curVoiceKey = "Audio/Voice/Phone/Event/" + line.m_strAudioRes;
    AudioManager::Instance()->PlaySound(curVoiceKey);
    const auto voice = AudioManager::Instance()->Get(curVoiceKey);
    // The voice's length replaces the estimate only if it is playing and longer than zero, since
    // the speed below is divided by it.
    if (voice && voice->IsPlaying() && voice->Time() > 0) seconds = voice->Time();
  }
  // For 20 characters without a voice, seconds is 2 and the speed 4 * 20 / 2 = 40; a voice of 4
  // seconds lowers it to 20.
  rootCanvas->contntRollingControl->SetText(line.m_strContent, 0, kTypingSpeed * characters / seconds);
  rootCanvas->contentText->SetColor(kSpoken);
  SetShown(rootCanvas->headIconObj, line.m_uHeroId == 0);
}

void PhoneCallMgr::SelectInputText(uint32_t index) {
  // Takes the choice away at once, so a second click finds null and does nothing.
  const auto choice = std::exchange(curChoiceData, nullptr);
  if (!choice) return;
  const uint32_t answer = index < choice->m_ListSequenceIdList.size() ? choice->m_ListSequenceIdList[index] : 0;
  // curSequenceIndex already points behind the choice. With the choice at index 1 of three entries
  // it is 2, so the answer is played next and the former third entry after it.
  if (answer != 0) sequenceIdList.insert(sequenceIdList.begin() + ptrdiff_t(curSequenceIndex), std::to_string(answer));
  SetShown(rootCanvas->inputPopup, false);
  ShowNextDialog();
}

void PhoneCallMgr::CloseCallPanel() {
  // Copied before HangUp clears it, as the requests below still need the chapter.
  const Chapter call = curChapterData;
  if (!call) return;
  const bool closes_phone = isEventPhone;
  HangUp();
  // The recorded answers are taken to cover the first choices in order. With three choices and one
  // answer on record, those at index 1 and 2 are sent with reply 0; an id of 0 is passed over.
  const size_t answered = GetSelectSequenceList(call->m_uId).size();
  for (size_t i = answered; i < call->m_ListChoiceIdList.size(); ++i)
    if (call->m_ListChoiceIdList[i] != 0)
      PhoneRequests::SelectPhoneChoiceReq(call->m_uId, call->m_ListChoiceIdList[i], 0);
  if (closes_phone) PhoneMgr::Instance()->Show(false);
}

// Whichever way the call ends.
void PhoneCallMgr::HangUp() {
  // Without a call nothing below runs, so this may be called repeatedly and before the canvas has
  // been opened.
  if (!std::exchange(curChapterData, nullptr)) return;
  curSequenceIndex = curDialogIndex = 0;
  curSequenceData = nullptr;
  curChoiceData = nullptr;
  StopCallVoice();
  SetShown(rootCanvas->inputPopup, false);
  SetShown(rootCanvas->callPanel, false);
  // Completes a line that is still being typed. Otherwise the first ShowNextDialog of the next
  // call would only finish the old line instead of starting the new one.
  rootCanvas->contntRollingControl->ShowFull();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
}

void PhoneCallMgr::StopCallVoice() { AudioManager::StopLast(curVoiceKey); }

MEMBERS(PhoneCallCanvas, Component, nameText, contentText, headIconImage, heroDrawingImage, contntRollingControl,
        headIconObj, callPanel, inputPopup, inputTextList, OnCloseCallClick, OnNextDialogClick, OnSelectInputClick)
MEMBERS(PhoneCallMgr, Component, rootCanvas, Show, ShowCallPanel, ShowNextDialog, SelectInputText, CloseCallPanel,
        StopCallVoice)
