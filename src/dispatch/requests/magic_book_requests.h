// Requests about magic books and their pages, which go by their unique ids.
#pragma once

#include "engine/list.h"

struct AlchemistItemNum {
  int32_t id = 0, num = 0;
};

struct MagicBookRequests {
  struct Decomposed {
    int32_t globalID = 0;
    uint32_t index = 0;  // a book's row, or the row of a page's level and quality
  };

  static void LockMagicBook(int32_t globalID, bool isMagicBook, bool isLock);
  static void EquipMagicBook(uint32_t heroID, int32_t globalID);             // hero 0 takes it off
  static void InsertBookPage(int32_t bookID, int32_t pageID, int32_t slot);  // page 0 empties the slot
  static void LevelUpPage(int32_t globalID, int32_t levelID);                // with the row of the new level
  static void DecomposeMagicBookReq(const List<Decomposed>& records, bool isBook);
  static void DecomposeItemReq(const List<AlchemistItemNum>& itemNums);
};
