// The main panel of the magic book screen: the books that the hero may wear, and the chosen one in detail.
#pragma once

#include "features/growth/magicbook/magic_book_canvas.h"

class Button;
class MagicBookDetailPanel;
class MagicBookItem;
class MagicBookUpdatePagePanel;
class MagicFilterPanel;
class XScrollList;

class MagicBookShowCell : public Component {
 public:
  void Refresh(const MagicBookInfo* book, bool isOn);  // null: an empty cell
  void OnClick();

  int32_t bookId = 0;
  Live<MagicBookItem> bookItem;
  Live<Object> haveCell, m_ChooseImage, m_IsEquipState, lockImage;
};

class MagicBookMainPanel : public MagicBookBasePanel {
 public:
  void Enter() override;
  void Leave() override;
  void Refresh() override;  // chooses the first book while none is chosen
  void RefreshSort();
  void RefreshBookDetail(int32_t bookId);
  void HandleUpdate();
  void HandleEquip();
  void HandleUnEquip();
  void HandleLockBook();
  void HandleUnLockBook();
  void HandleMoveLeft();
  void HandleMoveRight();
  void Awake() override;
  void Start() override;

  Live<XScrollList> m_BookScroll;
  Live<MagicFilterPanel> filterPanel;
  Live<Button> m_UploadBtn, m_UnUploadBtn, zhuangBeiBtn;  // wear, take off, pages
  Live<Button> moveLeftBtn, moveRightBtn;
  Live<Object> lockBtn, unLockBtn;  // shown while the book is locked, and while it isn't
  Live<Text> curBookName, qualityText;
  Live<MagicBookItem> mainBookItem;
  Live<MagicBookDetailPanel> m_ShowBookPanel;
  Live<MagicBookUpdatePagePanel> pagePanel;
  Live<Object> objRoot, mainBookRoot, noneTip;
  List<int32_t> infos;  // the books listed
  int32_t m_ChooseID = 0;

 private:
  void ShowChosen();
  void ShowArrows(float position);  // of the list, from 0 to 1
};
