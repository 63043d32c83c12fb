/*
 * Builds the protocol messages for locking, equipping, filling, strengthening and breaking down
 * magic books and their pages, and hands them to MessageSend::SendAndWait. The result of the send
 * is dropped, so a caller can't tell from these methods whether a request went out.
 */
#include "dispatch/requests/magic_book_requests.h"

#include "dispatch/message_send.h"
#include "foundation/debug_output.h"
#include "net/protocol/common.h"
#include "net/protocol/item.h"

void MagicBookRequests::LockMagicBook(int32_t globalID, bool isMagicBook, bool isLock) {
  auto request = New<Protocol::LockUnlockMagicBookReq>();
  request->unique_id = globalID;
  request->is_book = isMagicBook;
  request->is_lock = isLock;
  MessageSend::SendAndWait(Protocol::PID_LOCK_UNLOCK_MAGIC_BOOK_REQ, request);
}

// Taking a book off has no message of its own: heroID 0 is copied into heroId like any other
// value.
void MagicBookRequests::EquipMagicBook(uint32_t heroID, int32_t globalID) {
  auto request = New<Protocol::EquipMagicBookReq>();
  request->heroId = heroID;
  request->unique_id = globalID;
  MessageSend::SendAndWait(Protocol::PID_EQUIP_MAGIC_BOOK_REQ, request);
}

void MagicBookRequests::InsertBookPage(int32_t bookID, int32_t pageID, int32_t slot) {
  auto request = New<Protocol::InsertBookPageReq>();
  request->unique_id = bookID;
  request->page_id = pageID;
  request->slot = slot;
  MessageSend::SendAndWait(Protocol::PID_INSERT_BOOKPAGE_REQ, request);
}

// levelID travels as index, so the caller has to look up the new level's row first.
void MagicBookRequests::LevelUpPage(int32_t globalID, int32_t levelID) {
  auto request = New<Protocol::MagicBookPageUpLvReq>();
  request->unique_id = globalID;
  request->index = levelID;
  MessageSend::SendAndWait(Protocol::PID_MAGIC_BOOK_PAGE_UP_LV_REQ, request);
  DebugOutput::Log("发送强化");
}

void MagicBookRequests::DecomposeMagicBookReq(const List<Decomposed>& records, bool isBook) {
  auto request = New<Protocol::DecomposeMagicBookReq>();
  request->is_book = isBook;
  // Fills two lists that pair up by position. Records {7, 3} and {9, 5} become unique_id 7, 9 and
  // index 3, 5, so both pushes have to stay together. isBook covers the whole batch.
  for (const Decomposed& record : records) {
    request->unique_id.push_back(record.globalID);
    request->index.push_back(record.index);
  }
  MessageSend::SendAndWait(Protocol::PID_DECOMPOSE_MAGIC_BOOK_REQ, request);
}

void MagicBookRequests::DecomposeItemReq(const List<AlchemistItemNum>& itemNums) {
  auto request = New<Protocol::DecomposeMagicItemReq>();
  for (const AlchemistItemNum& pick : itemNums) {
    auto item = New<Protocol::DBItemInfo>();
    // The casts expect values of 0 or more, since -1 would turn into 4294967295. Entries with
    // equal ids are not merged.
    item->itemId = uint32_t(pick.id);
    item->itemNum = uint32_t(pick.num);
    request->items.push_back(item);
  }
  MessageSend::SendAndWait(Protocol::PID_DECOMPOSE_MAGIC_ITEM_REQ, request);
}

MEMBERS(MagicBookRequests, void, LockMagicBook, EquipMagicBook, InsertBookPage, LevelUpPage, DecomposeMagicBookReq,
        DecomposeItemReq)
