/*
 * Leads through the questions one at a time and reports to the server when the last is answered.
 * RefreshCanvas decides between the questions and the closing text, and may be repeated at will;
 * RefreshQuestions moves on by one with each call. OnToggleClick holds the chosen letter until
 * OnNextButtonClick files it and either turns to the next question or sends the request. The
 * canvas keeps the position and the answers.
 */
#include "features/activities/returning/questionnaire_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/returning_player_requests.h"
#include "engine/button.h"
#include "engine/toggle.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

constexpr size_t kAnsweredFlag = 7;

auto Questions() { return RebackInfoStaticDataSingleton::Instance()->GetQuestionInfos(); }

}  // namespace

void QuestionnaireCanvas::RefreshCanvas() {
  const auto questions = Questions();
  const bool is_answered = QuestionnaireMgr::CheckHasReward();
  SetShown(m_QuestionGroupObj, !is_answered && !questions.empty());
  SetShown(m_FinalTextObj, is_answered);
  // The reward is taken from the last question's row. A number below 1 leaves the amount blank.
  if (!questions.empty()) {
    const RebackQuestionnaireInfoStaticData& last = *questions.back();
    m_Reward->Init(last.m_uiItemID, last.m_ItemNum < 1 ? "" : Format("x{0}", last.m_ItemNum), "");
  }
}

void QuestionnaireCanvas::RefreshQuestions() {
  const auto questions = Questions();
  if (curQuestionIndex == questions.size()) return;
  // The index is raised after use, so from here on it is the number of the question on show,
  // counted from 1, and also how many answers there should be after Next.
  const RebackQuestionnaireInfoStaticData& question = *questions[curQuestionIndex++];
  const std::string* answers[] = {&question.m_strASub, &question.m_strBSub, &question.m_strCSub, &question.m_strDSub,
                                  &question.m_strESub};
  // The group has to allow having no choice while the toggles are cleared; afterwards it demands
  // one again.
  m_ToggleGroup->m_allowOff = true;
  for (size_t i = 0; i < m_Toggle.size() && i < std::size(answers); ++i) {
    m_Toggle[i]->SetOn(false);
    SetText(m_ToggleTextList[i], *answers[i]);
    SetShown(m_Toggle[i], !answers[i]->empty());
  }
  m_ToggleGroup->m_allowOff = false;
  SetText(m_QuestionText, FixedText("{0}.dshaijfhiuwcxzbhjvcxzhjSHFIUEWJHCXZGHJFHADSIHFJKajlskcbxjczhhzxjkcxjkchjkhsj?",
                                    curQuestionIndex));
  // Next stays off until a toggle is clicked, which keeps the previous question's letter from
  // being filed for this one.
  SetUsable(m_NextButton, false);
  if (curQuestionIndex == questions.size()) SetText(m_NextButtonText, LanguageText("ClientLang_116"));
}

void QuestionnaireCanvas::OnToggleClick(std::string letter) {
  m_strTempSelect = letter;
  SetUsable(m_NextButton, true);
}

// After a refusal the last answer is given again, in the place of the first one.
void QuestionnaireCanvas::OnNextButtonClick() {
  // On question 3 the list grows to three and the letter goes into the last place. Pressed again
  // on the final question, it keeps its length and the letter is replaced.
  m_listAnswers.resize(curQuestionIndex);
  m_listAnswers.back() = m_strTempSelect;
  if (curQuestionIndex != Questions().size()) return RefreshQuestions();
  for (const std::string& answer : m_listAnswers) DebugOutput::Log(answer);
  ReturningPlayerRequests::RebackQuestionnaireReq(int32_t(m_listAnswers.size()));
}

bool QuestionnaireMgr::CheckHasReward() { return IsFlagOn(Player().RebackQuestionnaireCompleteInfo, kAnsweredFlag); }
void QuestionnaireMgr::Awake() { SetInstance(this, false); }
void QuestionnaireMgr::DestroyCanvas() { rootCanvas.Close(); }

void QuestionnaireMgr::Show(Object* root) {
  // A screen that is merely raised must not be refreshed here, as RefreshQuestions would skip a
  // question.
  if (rootCanvas.Raise() || !rootCanvas.Open(root)) return;
  rootCanvas->RefreshCanvas();
  rootCanvas->RefreshQuestions();
}

void QuestionnaireMgr::RefreshCanvas() {
  if (rootCanvas) rootCanvas->RefreshCanvas();
}

MEMBERS(QuestionnaireCanvas, Component, m_QuestionGroupObj, m_FinalTextObj, m_ToggleTextList, m_Toggle, m_ToggleGroup,
        m_QuestionText, m_NextButtonText, m_Reward, m_NextButton, m_strTempSelect, m_listAnswers, curQuestionIndex,
        RefreshCanvas, RefreshQuestions, OnToggleClick, OnNextButtonClick)
MEMBERS(QuestionnaireMgr, Component, rootCanvas, CheckHasReward, Show, DestroyCanvas, RefreshCanvas)
