// The daily quiz: five right answers in a row earn the day's reward.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/quiz.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class Text;

// The marker of a question.
class QuestionItem : public Component {
 public:
  void Init(bool isSelect, bool showTip, bool isRight);

  Live<Object> normalObj, selectObj, rightTip, wrongTip;
};

class QuestionAnswerCavas : public Component {
 public:
  void OnBackClick();
  void OnStartClick();
  void OnAnswerClick(int32_t index);
  void OnResultConfirmClick(bool isRight);
  void OnGetAwardClick();

  RewardCells awardItemList;
  Live<Object> startContainer, startBtn, getAwardBtn, hasGetTip;
  Live<Object> answerContainer;
  Live<Text> descText, questionIndexText;
  List<Live<Text>> answerTextList;
  Live<Object> resultPopup, resultRightContent, resultRightSuccessTip, resultRightContinueTip, resultWrongContent;
  List<Live<QuestionItem>> questionItemList;
};

class QuestionAnswerMgr : public SingletonSmart<QuestionAnswerMgr> {
 public:
  void Show();  // nothing when no set of questions is left
  void DestroyCanvas();
  void Init();
  void ShowStartPage();  // with the button that the progress allows; nothing while the screen is closed
  void ShowQuestionContanier();
  void ShowNextQuestion();
  void SelectAnswer(int32_t index);
  void ConfirmResult(bool isSucces);
  void GetAward();
  void GetAwardRes();  // after the claim has been credited
  void Awake() override;

  OwnedScreen<QuestionAnswerCavas> rootCanvas{"EventQuestionAnswer"};
  RowRef<QuestionSetStaticData> curSetData;
  List<RowRef<QuestionStaticData>> questionDataLiat;
  int32_t curQuestionIndex = 0;  // how many were answered right in a row
  int32_t curRightAnswer = 0;    // the slot that holds it

 private:
  void ShowMarkers(bool is_asking);
};
