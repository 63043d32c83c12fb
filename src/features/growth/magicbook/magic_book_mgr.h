// The player's magic books and their pages, and the owner of their screen. Books and pages go by their unique ids.
#pragma once

#include "features/growth/magicbook/magic_model.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DecomposeMagicBookRes;
struct EquipMagicBookRes;
struct InsertBookPageRes;
struct LockUnlockMagicBookRes;
struct MagicBookPageUpLvRes;
struct OperateItem;
struct OperateMagicBook;
struct OperateMagicBookPage;
}  // namespace Protocol

class MagicBookCanvas;

enum class MagicBookPanelEnum { MainPanel, StrengthPanel, AlchemistPanel, UpdatePagePanel };

// How a list is sorted. `key` is the place of a name in the list's sort control; `isDown` puts smaller values first.
struct MagicOrder {
  int32_t key = 0;
  bool isDown = true;
};

class MagicBookMgr : public SingletonSmart<MagicBookMgr> {
 public:
  void InitBookInfo(const List<Ref<Protocol::MagicBookInfo>>& books);
  void InitPageInfo(const List<Ref<Protocol::MagicBookPageInfo>>& pages);

  // Null for what isn't owned.
  Ref<MagicBookInfo> GetBookInfoByGlobalID(int32_t id) const;
  Ref<MagicPageInfo> GetPageInfoByGlobalID(int32_t id) const;
  Ref<MagicBookInfo> GetCurBook(uint32_t heroId) const;  // the one that the hero wears
  Ref<MagicBookInfo> curBook() const;                    // the one that the screen works on
  static int32_t GetCurKnowledge();

  // Sorted lists (magic_book_lists.cpp). Those of the alchemist have what can be decomposed first.
  static List<std::string> bookFilterNames();
  static List<std::string> pageFilterNames();
  static List<std::string> itemFilterNames();
  MagicBooks GetBookInfoByHeroID(uint32_t heroId, MagicOrder order) const;  // the hero's own, then unworn ones
  MagicPages GetPageInfoByBookByID(int32_t bookId, bool includeSelf,
                                   MagicOrder order) const;  // the pages that fit the book
  MagicPages GetPageInfo(MagicOrder order) const;            // the same for the screen's book, with its own pages
  MagicPages GetAllPage(MagicOrder order) const;
  MagicBooks GetCanAlchemistBook(MagicOrder order) const;
  MagicPages GetCanAlchemistPage(MagicOrder order) const;
  static List<uint32_t> GetCanAlchemistItems(MagicOrder order);
  static bool ShowPageRedPoint(const MagicPageInfo& page);  // the page's next level can be paid
  bool ShowMainRedPoint(MagicBookPanelEnum panel, uint32_t heroId, int32_t bookId) const;

  void Show(uint32_t heroId);
  void CloseCanvas();

  // Each applies what the server has told, and redraws the screen.
  void LockMagicBook(const Protocol::LockUnlockMagicBookRes& answer);
  void EquipMagicBook(const Protocol::EquipMagicBookRes& answer);
  void InsertBookPage(const Protocol::InsertBookPageRes& answer);
  void LevelPageRes(const Protocol::MagicBookPageUpLvRes& answer);
  void HandleDecomposeMagicBookRes(const Protocol::DecomposeMagicBookRes& answer);
  void HandleDecomposeItem(const Ref<Protocol::OperateItem>& items);
  void HandleBookNtf(const Protocol::OperateMagicBook& change);
  void HandlePageNtf(const Protocol::OperateMagicBookPage& change);
  void Awake() override;

  MagicBooks ownBook;
  MagicPages ownPage;
  OwnedScreen<MagicBookCanvas> rootCanvas{"MagicBook", [this] { RedrawScreen(); }};

 private:
  void RemoveBook(int32_t id);
  void RemovePage(int32_t id);
  void Redraw();  // after a change of books or pages
  void RedrawScreen();
};
