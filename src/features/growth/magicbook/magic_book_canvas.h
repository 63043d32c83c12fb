// The magic book screen of one hero: three tabs, each with a panel that is loaded when it is entered. The page panel
// has no tab and comes with the main panel.
#pragma once

#include "features/growth/magicbook/magic_book_mgr.h"

class CanvasGroup;
class GameCommonUnit;
class Text;
class Toggle;

class MagicBookBasePanel : public Component {
 public:
  virtual void Enter();
  virtual void Leave();
  virtual void Refresh();  // draws it anew from the books and pages
  virtual void Redraw();   // the same, and keeps whatever the player has chosen
};

// A tab of the screen.
class MagicBookCell : public Component {
 public:
  void OnToggleValue(bool on);

  MagicBookPanelEnum m_EnterPage{};
  Live<Toggle> pageToggle;
  Live<CanvasGroup> group;
};

class MagicBookCanvas : public Component {
 public:
  void Refresh(uint32_t heroId);  // and enters the main panel
  void RefreshKnowledge();
  void RefreshCurPanel();
  void EnterPanel(MagicBookPanelEnum panel);
  void ChoosePanel(MagicBookPanelEnum panel);  // through its tab
  MagicBookBasePanel* GetPanel(MagicBookPanelEnum panel) const;
  void HandleKnowledge();
  void HandleCloseBtn();

  void LoadCanvas(MagicBookPanelEnum panel);

  List<Live<MagicBookCell>> bookCells;
  Live<Text> m_KnowledgeNum;
  Live<GameCommonUnit> m_Items;
  Live<Object> root;  // of the panels
  MagicBookPanelEnum m_CurrentPanel{}, m_LastPanel{};
  uint32_t m_HeroID = 0;
  int32_t curBook = 0;

 private:
  std::array<Live<MagicBookBasePanel>, 4> panels;
};

// The part of the hero screen that shows the hero's book and opens the magic books.
class MagicBookBtnPanel : public Component {
 public:
  void SetCurrentBook(uint32_t heroId);
  void HandleUnEquipBtn();
  void HandleEquipBtn();
  void ShowDetail();

  Live<Text> m_ShowCurMagic;
  Live<Object> m_HaveBook, redHint;

 private:
  uint32_t m_hero = 0;
};
