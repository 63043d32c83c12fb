// The controls of team selection. UI_TeamSelectMgr fills them.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/toggle.h"

class TeamSelect_TeamInfo;
class UI_ScrollRightPopup;

class TeamSelectCanvas : public Component {
 public:
  void OnToggleClickClone(int32_t index);
  void EnterBattleClone();
  void GotoPackageScene();
  void GotoScrollMgr();
  void OnSelectRole();
  void OnCloseSelectRole();  // the pet chooser calls it as it closes
  void LeaveTeamSelect();

  void ShowEditorButtons(bool team, bool deck);
  void ShowDefaultPet();
  // One tab for each team of the player, with its name. Without a chosen one, all are locked.
  void ShowTabs(std::optional<int32_t> chosen);
  void SetStaticTeam();
  void SetMultipleTeamStatic();

  Live<TeamSelect_TeamInfo> m_TeamInfo;
  Live<Object> m_objTeamTogGroup;
  List<Live<Toggle>> m_ListToggle;
  List<Live<Text>> m_ListSelectedText, m_ListUnSelectedText;
  Live<Object> TeamSelectPanel;  // hidden under a hero's details and the friend wait
  Live<Button> m_BtnEnterBattle;
  Live<UI_ScrollRightPopup> scrollPop;
  Live<Object> m_BtnEnterPackage, m_BtnEnterScroll, m_BtnEnterScroll1;
  Live<Image> summonerImage, petImage, disabledPetImage;
  Live<Text> summonerName, petName, petLevel;
  Live<Button> changeSummonerBtn;
  Live<Object> staticTeamObject, staticScrollCardsPanel;  // shown where the level prescribes the team, the deck

 private:
  void NameTab(size_t index, std::string_view name);
};
