// Opens the multiple-team event's screen and carries out what its buttons and the server's answers ask.
#pragma once

#include "tables/levels.h"
#include "ui/owned_screen.h"

class MultipleTeamCanvas;

class MultipleTeamCtrl : public Singleton<MultipleTeamCtrl> {
 public:
  void Show();  // nothing opens while no event runs
  void CloseCanvas();
  static std::string ParsePath(const std::string& path);  // of one of the event's pictures

  void DifCtlItemOnToggleValue(int32_t index);                        // chooses a chapter, and its first team
  void TeamToggleItemonValueChanged(int32_t index1, int32_t index2);  // chapter, team
  void UpdateLevelInfo(RowRef<LevelStaticData> data);
  static bool CheckChapterStarted(int32_t index);  // with a hint

  void StartButton();
  bool CheckStart();
  void EditTeam();
  void ResetButton();
  void ResetSuccess();

  void ShowStaminaPanel(bool isShow);
  void BuyMultipleTeamStamina();

  void FirstEnter();

  OwnedScreen<MultipleTeamCanvas> rootCanvas{"MultipleTeam", [this] { Redraw(); }};

 private:
  void Redraw();
};
