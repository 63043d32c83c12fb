// The two panels of the magic book screen that show a grid of pages: one puts them into a book, one raises their level.
#pragma once

#include "features/growth/magicbook/magic_book_canvas.h"

class Button;
class MagicBookDetailPanel;
class MagicFilterPanel;
class MagicPageItem;
class MagicSumRows;
class ScrollList;

class MagicPageShowCell : public Component {
 public:
  void Refresh(const MagicPageInfo* page, bool isOn);  // null: an empty cell
  void OnClick();

  int32_t pageID = 0;
  Live<MagicPageItem> item;
  Live<Object> haveItem, isEquipObj, isLockImage, m_ChooseImage;
};

// A sorted grid of pages, of which one is chosen and shown with its picture, name, quality and lock buttons.
class MagicPageGridPanel : public MagicBookBasePanel {
 public:
  void Refresh() override;  // chooses the first page while none is chosen
  void RefreshSort();
  void HandleToggleChoose(int32_t globalID);
  void ChoosePage(int32_t globalID);  // and scrolls to it
  void HandleLockPage();
  void HandleUnLockPage();
  void Awake() override;

  Live<ScrollList> m_BookScroll;
  Live<MagicFilterPanel> filterPanel;
  Live<MagicPageItem> showItem;
  Live<Text> pageName, pageRarity;
  Live<Object> m_LockBtn, m_UnLockBtn;  // shown while the page is locked, and while it isn't
  Live<Object> showInfo, noneMsg;       // shown with a page, and without one
  List<int32_t> pages;
  int32_t m_ChooseID = 0;

 protected:
  virtual MagicPages ListPages(MagicOrder order) const = 0;
  virtual void ShowDetail(const MagicPageInfo* page) = 0;  // null when the grid is empty
  Ref<MagicPageInfo> ChosenPage() const;
};

class MagicBookUpdatePagePanel : public MagicPageGridPanel {
 public:
  void Enter() override;
  void ChooseSlot(int32_t index);
  void HandleEquipIndex();  // replaces the page of the chosen slot without asking
  void HanleUnEquip();
  void HandleStrength();

  void ShowDetail(const MagicPageInfo* page) override;

  Live<MagicBookDetailPanel> m_ShowBookPanel;
  Live<Text> bookName, bookQuality;
  Live<Button> equipBtn, unEquipBtn, strengthBtn;
  int32_t chooseSlot = 0;

 private:
  MagicPages ListPages(MagicOrder order) const override;
};

class MagicBookStrengthPanel : public MagicPageGridPanel {
 public:
  void HandleStrength();
  void DoStrength();  // when the effect has played

  Live<MagicSumRows> sumPanels;
  Live<Text> m_CostCoinLabel, m_CostKnowledgeLabel;
  Live<Object> costObj, maxObj, playEffect;
  Live<Button> strengthBtn;

 private:
  MagicPages ListPages(MagicOrder order) const override;
  void ShowDetail(const MagicPageInfo* page) override;

  int32_t m_pressedPage = 0;
};
