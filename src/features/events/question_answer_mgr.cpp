/*
 * Runs a quiz in which a single counter serves as the number of right answers so far and as the
 * index of the next question. The canvas passes its clicks on to the manager, which holds the
 * state. Opening loads the day's questions and the saved counter, and the start page then offers
 * to play or to claim. Each answer opens a result popup, and confirming it moves the counter: up
 * after a right answer, back to 0 after a wrong one. Closing saves the counter on the player for
 * the next opening.
 */
#include "features/events/question_answer_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "dispatch/requests/event_requests.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/graphic.h"
#include "engine/random.h"
#include "features/phone/phone_records.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/phone_dialogues.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

// Serves as the length of a run, the mark of a finished one and the least number of questions
// needed to start.
constexpr int32_t kQuestionsASet = 5;

// Swaps each answer with a random one among all but the last.
List<std::string> ShuffledAnswers(List<std::string> answers) {
  // The size check keeps RandomBelow from being asked for a range of 0 with a single answer, or a
  // wrapped one with none.
  for (size_t i = 0; answers.size() > 1 && i < answers.size(); ++i)
    std::swap(answers[i], answers[RandomBelow(uint32_t(answers.size()) - 1)]);
  return answers;
}

}  // namespace

// When showTip is false both tips are hidden, whatever isRight says.
void QuestionItem::Init(bool isSelect, bool showTip, bool isRight) {
  SetShown(selectObj, isSelect);
  SetShown(normalObj, !isSelect);
  SetShown(rightTip, showTip && isRight);
  SetShown(wrongTip, showTip && !isRight);
}

void QuestionAnswerCavas::OnBackClick() { QuestionAnswerMgr::Instance()->DestroyCanvas(); }
void QuestionAnswerCavas::OnStartClick() { QuestionAnswerMgr::Instance()->ShowQuestionContanier(); }
void QuestionAnswerCavas::OnAnswerClick(int32_t index) { QuestionAnswerMgr::Instance()->SelectAnswer(index); }
void QuestionAnswerCavas::OnResultConfirmClick(bool isRight) { QuestionAnswerMgr::Instance()->ConfirmResult(isRight); }
void QuestionAnswerCavas::OnGetAwardClick() { QuestionAnswerMgr::Instance()->GetAward(); }

void QuestionAnswerMgr::Awake() { SetInstance(this, false); }

void QuestionAnswerMgr::Show() {
  auto set = QuestionSetStaticDataSingleton::Instance()->GetSetData();
  // A screen that is already open is raised without Init, which would replace the current counter
  // with the one saved at the last close.
  if (!set || rootCanvas.Raise()) return;
  curSetData = set;
  if (rootCanvas.Open(object())) Init();
}

void QuestionAnswerMgr::DestroyCanvas() {
  // Saved before the close and just when a canvas is open, so that a second call can't overwrite
  // the player's value with a stale counter.
  if (rootCanvas) Player().eventQuestionIndex = curQuestionIndex;
  rootCanvas.Close();
}

void QuestionAnswerMgr::Init() {
  ShowRewards(rootCanvas->awardItemList, RewardsOf(curSetData->m_ListItemData));
  questionDataLiat = QuestionStaticDataSingleton::Instance()->GetDataList(curSetData->m_uDay);
  // The questions and the counter must both be in place before ShowStartPage, which picks its
  // buttons from them.
  curQuestionIndex = Player().eventQuestionIndex;
  ShowStartPage();
}

void QuestionAnswerMgr::ShowStartPage() {
  if (!rootCanvas) return;
  const bool may_play = Player().canAnswerToday, is_done = curQuestionIndex >= kQuestionsASet;
  SetShown(rootCanvas->startContainer, true);
  SetShown(rootCanvas->answerContainer, false);
  // ShowNextQuestion indexes the list without a check, so the start button needs a full set of
  // questions. With fewer and no finished run, a player who may still play sees neither button nor
  // the tip.
  SetShown(rootCanvas->startBtn, may_play && !is_done && questionDataLiat.size() >= size_t(kQuestionsASet));
  SetShown(rootCanvas->getAwardBtn, may_play && is_done);
  SetShown(rootCanvas->hasGetTip, !may_play);
  ShowMarkers(false);
}

void QuestionAnswerMgr::ShowMarkers(bool is_asking) {
  int32_t question = 0;
  for (auto& marker : rootCanvas->questionItemList) {
    // With the counter at 2, markers 0 and 1 show the right tip and, while asking, marker 2 is
    // selected. Passing true for isRight is enough, since a wrong answer resets the counter and
    // leaves no wrong marker behind.
    marker->Init(is_asking && question == curQuestionIndex, question < curQuestionIndex, true);
    ++question;
  }
}

void QuestionAnswerMgr::ShowQuestionContanier() {
  // A finished run starts over, which keeps the index below the length of a set.
  if (curQuestionIndex >= kQuestionsASet) curQuestionIndex = 0;
  ShowNextQuestion();
  SetShown(rootCanvas->answerContainer, true);
  SetShown(rootCanvas->startContainer, false);
}

void QuestionAnswerMgr::ShowNextQuestion() {
  ShowMarkers(true);
  const QuestionStaticData& question = *questionDataLiat[size_t(curQuestionIndex)];
  SetText(rootCanvas->questionIndexText, std::to_string(curQuestionIndex + 1));
  SetText(rootCanvas->descText, LanguageText(question.m_strTitle));
  // The shuffle works on a copy, so the table's first answer still identifies the right one when
  // curRightAnswer is looked for below.
  const List<std::string> answers = ShuffledAnswers(question.m_ListAnswer);
  // Stops at the shorter list, so neither the answers nor the text slots are read past their end.
  for (size_t slot = 0; slot < std::min(answers.size(), rootCanvas->answerTextList.size()); ++slot) {
    SetText(rootCanvas->answerTextList[slot], LanguageText(answers[slot]));
    if (answers[slot] == question.m_ListAnswer.front()) curRightAnswer = int32_t(slot);
    DebugOutput::Log("answer key : " + answers[slot]);
  }
}

void QuestionAnswerMgr::SelectAnswer(int32_t index) {
  // The counter is still that of the question being answered, so the last one has 4. It changes in
  // ConfirmResult, once the popup is dismissed.
  const bool is_right = index == curRightAnswer, is_last = curQuestionIndex == kQuestionsASet - 1;
  AudioManager::Instance()->PlaySound(is_right ? "Audio/UI/UI_Correct" : "Audio/UI/UI_Error");
  SetShown(rootCanvas->resultRightContent, is_right);
  SetShown(rootCanvas->resultRightSuccessTip, is_last);
  SetShown(rootCanvas->resultRightContinueTip, !is_last);
  SetShown(rootCanvas->resultWrongContent, !is_right);
  SetShown(rootCanvas->resultPopup, true);
}

void QuestionAnswerMgr::ConfirmResult(bool isSucces) {
  SetShown(rootCanvas->resultPopup, false);
  curQuestionIndex = isSucces ? curQuestionIndex + 1 : 0;
  // A fifth right answer takes the counter from 4 to 5 and returns to the start page, where the
  // award button now appears. A wrong one goes straight on to the first question.
  curQuestionIndex >= kQuestionsASet ? ShowStartPage() : ShowNextQuestion();
}

void QuestionAnswerMgr::GetAward() {
  // Hidden before the request goes out, so the same button can't be tapped again while the answer
  // is pending.
  SetShown(rootCanvas->getAwardBtn, false);
  EventRequests::QuestionAwardReq(curSetData->m_uId);
}

void QuestionAnswerMgr::GetAwardRes() {
  // Reset before the page is drawn, or it would still see a finished run. If the screen has been
  // closed the drawing is skipped, but the chapter step below still runs.
  curQuestionIndex = 0;
  ShowStartPage();
  // The return ends the loop at the first locked chapter, so one claim unlocks at most one, in the
  // list's order. With none locked, nothing is sent.
  for (auto chapter : PhoneDialogStaticDataSingleton::Instance()->m_ListEventQuestionChapterData)
    if (!IsPhoneChapterUnlocked(chapter->m_uId)) return PhoneRequests::UnlockPhoneChapterReq(chapter->m_uId);
}

MEMBERS(QuestionItem, Component, normalObj, selectObj, rightTip, wrongTip, Init)
MEMBERS(QuestionAnswerCavas, Component, awardItemList, startContainer, startBtn, getAwardBtn, hasGetTip,
        answerContainer, descText, questionIndexText, answerTextList, resultPopup, resultRightContent,
        resultRightSuccessTip, resultRightContinueTip, resultWrongContent, questionItemList, OnBackClick, OnStartClick,
        OnAnswerClick, OnResultConfirmClick, OnGetAwardClick)
MEMBERS(QuestionAnswerMgr, Component, rootCanvas, curSetData, questionDataLiat, curQuestionIndex, curRightAnswer, Show,
        DestroyCanvas, Init, ShowStartPage, ShowQuestionContanier, ShowNextQuestion, SelectAnswer, ConfirmResult,
        GetAward, GetAwardRes)
