// Lets the player jump to any open chapter of the difficulty: the books stand in groups under their rulers, three
// groups at a time.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "tables/chapters.h"

class CityInit : public Component {
 public:
  void Init(RowRef<BookStaticData> BookData);
  void OnClickInitCity();

  uint32_t CurBookId = 0;
  Live<Object> m_ImageLock;
  Live<Text> m_TextBookName;
  Live<Button> m_BtnBook;
};

class AdvBookGroup : public Component {
 public:
  using Books = List<RowRef<BookStaticData>>;

  void Init(const Books& BookList);
  static bool CheckBookGroupIsOpen(const Books& BookList);

  Live<Image> HeroImage, HeroImageBg;
  Live<Text> HeroName;
  List<Live<CityInit>> CityList;
};

class BookSelectPanel : public Component {
 public:
  void InitAllCity();
  void ShowBooks();                                  // leaves the row where it is
  void OnBookSelectPageArrowsClick(bool direction);  // true: towards later chapters
  void Hide();

  List<Live<AdvBookGroup>> m_ListBookGroup;
  Live<Object> LastBookSelectPageAllows, NextBookSelectPageAllows;
  bool StartMove = false;
  float speed = 5;
  int32_t BlockCount = 0;
  float BlockWide = 0, BlockSpacing = 0;
  int32_t LeftMoveCount = 0, RightMoveCount = 0;  // groups out of sight

 private:
  Routine MoveRow();
  void ShowArrows();
};
