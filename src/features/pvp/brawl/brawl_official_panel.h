// The official rows of a brawl, to look at or to choose from: groups of heroes with their deck, teams, or decks.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/toggle.h"
#include "features/pvp/brawl/brawl_mgr.h"

class BrawlHeadIcon;
class BrawlScrollBtn;
class BrawlScrollShow;

class BrawlEditorOfficialPanel : public Component {
 public:
  void Show(eEditorState state, bool canEditor);
  void OnToggleClick(int32_t index);  // views a row
  void OnSelectClick();               // chooses the row in view
  void OnLastClick();
  void OnNextClick();

  const TeamHeroStaticData& CurTeamData() const;
  void UpdateScrollShow();
  void SetIntroduceInfo();

  Live<Text> textTitleName, textDesc, textPageNum;
  Live<Object> objAttributePanel;
  List<Live<Image>> listPrgAttribute;
  Live<Button> objSelectBtn;
  List<Live<Toggle>> listToggle;
  List<Live<Text>> listToggleName;
  List<Live<Object>> listToggleSelected;  // the mark of the chosen row
  Live<Object> objGroupPart, objTeamPart, objScrollPart;
  List<Live<BrawlHeadIcon>> listGroupHeadIcon, listTeamHeadIcon;
  List<Live<BrawlScrollBtn>> listGroupScroll;
  List<Live<BrawlScrollShow>> listScrollShow;  // a page of a deck
  Live<Object> objLastBtn, objNextBtn;
  int32_t scrollCurrentPage = 0;
  int32_t curToggleIndex = 0;     // the row in view
  int32_t curSelectedIndex = -1;  // the chosen one
  bool canEditorSelf = false;
  eEditorState curEditorState = eEditorState::None;
  List<BrawlMgr::OfficialRow> listCurTeamData;

 private:
  List<BrawlScrollInfo> SortedCards() const;
  void ShowChosen();
  void ShowHeroes(const List<Live<BrawlHeadIcon>>& cells, bool with_details);
};
