// The questions to a returning player, one after another, with a reward at the end. The server learns only how many
// were answered.
#pragma once

#include "tables/returning_players.h"
#include "ui/owned_screen.h"

class Button;
class Text;
class Toggle;
class ToggleGroup;
class UI_ItemLobbyShowNew;

class QuestionnaireCanvas : public Component {
 public:
  void RefreshCanvas();     // the questions, or that they are answered
  void RefreshQuestions();  // turns to the next one
  void OnToggleClick(std::string letter);
  void OnNextButtonClick();

  Live<Object> m_QuestionGroupObj, m_FinalTextObj;
  List<Live<Text>> m_ToggleTextList;
  List<Live<Toggle>> m_Toggle;
  Live<ToggleGroup> m_ToggleGroup;
  Live<Text> m_QuestionText, m_NextButtonText;
  Live<UI_ItemLobbyShowNew> m_Reward;
  Live<Button> m_NextButton;
  std::string m_strTempSelect;  // "A" to "E"
  List<std::string> m_listAnswers;
  size_t curQuestionIndex = 0;  // from 1
};

class QuestionnaireMgr : public SingletonSmart<QuestionnaireMgr> {
 public:
  static bool CheckHasReward();  // whether it was claimed

  void Show(Object* root);
  void DestroyCanvas();
  void RefreshCanvas();
  void Awake() override;

  OwnedScreen<QuestionnaireCanvas> rootCanvas{"Questionnaire", [this] { RefreshCanvas(); }};
};
