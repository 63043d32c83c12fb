// The parts of the scroll screen, and what its controls do. Its left side shows the grid of cards or the suggested
// groups, its right side the list of decks or the rows of one.
#pragma once

#include "engine/graphic.h"
#include "engine/text_field.h"
#include "engine/toggle.h"
#include "features/cards/scroll_mgr.h"

class ScrollCardBase;
class TutorialVideo;
class UI_ScrollButton;
class UI_ScrollCardGroupPanel;
class UI_ScrollDisenchantAllPanel;
class UI_ScrollEvent;
class UI_ScrollRightPopup;
class UI_ScrollSetButton;
class UI_ScrollShow;

class UI_ScrollCanvas : public Component {
 public:
  void ShowCardBack();  // the popup of a held row has closed

  Live<UI_ScrollEvent> scrollEvent;
  List<Live<UI_ScrollSetButton>> _scrollSetButtonList;
  List<Live<Object>> deleteButtons;
  List<Live<UI_ScrollButton>> _scrollButtonList;  // the rows that show
  List<Live<UI_ScrollShow>> _scrollShowList;      // the cells of a page
  Live<ScrollCardBase> dragCard;
  Live<Object> scrollBtnBase;
  Live<Text> scrollPageText, scrollCountText, scrollCardPanelText, dustCount;
  Live<Object> noCardsText, emptyDeckText;
  Live<UI_ScrollRightPopup> scrollPop;
  Live<Object> objBackBtn, objGroupPanel;
  eScrollTabType scrollTabType = eScrollTabType::Have;
  Live<TutorialVideo> tutorialVideo;
};

class UI_ScrollEvent : public Component {
 public:
  void ShowMainButtons();  // the list of decks
  // The rows of the working copy, or with `isLocal` false of the deck at that position.
  void ShowScrollSetButtons(bool isLocal, int32_t index);
  void SwitchCradShow(bool showSingle);
  void ShowTab();
  void Refresh();
  void ClosePanels();
  void LoadDisenchantAllPanel(bool show);

  void OnBackClick();  // asks before it drops unsaved cards
  void OnScrollSetClick(int32_t index);
  void OnScrollSetSaveClick();
  void OnScrollSetCreateClick();
  void OnCheckGroupClick();
  void OnFilterClick();
  void OnLeftClick();
  void OnRightClick();
  void OnCompoundClick();  // all cards, and back
  void OnToggleHaveClick(eScrollTabType value);
  void OnTitleClick();
  void OnChangeNameClick();
  void OnChangeNamePanelMaskClick();
  void OnInputFinished();
  void OnRemoveSetByLocal();
  void OnRemoveSetByIndex(int32_t index);  // from 1
  void OnDisenchantAllScrollClick();
  void OnDisenchantCurrentScrollClick();  // every extra copy, without asking
  void OnTutorialVedioBtnClick();

  Live<Object> leftButton, rightButton, createButton;
  List<Live<Toggle>> tabToggles;            // from Have
  Live<Text> toogleTopTxt1, toogleTopTxt2;  // the second for the tab All
  Live<Object> scrollBtnListPanel, scrollBtnPanelCardContent, scrollBtnChangeNamePanel;
  Live<TextField> changeNameField;
  Live<Object> scrollSetListPanel, commonPanel, scrollCardSinglePanel;
  Live<Object> objCheckGroupBtn, objDecomposeBtn, objVideoBtn;
  OwnedScreen<UI_ScrollCardGroupPanel> scrollGroupPanel{"ScrollGroup"};
  OwnedScreen<UI_ScrollDisenchantAllPanel> disenchantAllPanel{"ScrollDisenchantAll", [this] { RedrawExtras(); }};
  eScrollTabType lastTabType = eScrollTabType::Have;  // of the other tabs than All
  bool isShowSingle = true;

 private:
  void ShowDeckSide(bool rows);
  void RedrawExtras();
};

// Where a dragged card is dropped into the deck.
class UI_ScrollDragPanel : public Component {
 public:
  void OnDrop(const PointerEvent& event) override;
};
