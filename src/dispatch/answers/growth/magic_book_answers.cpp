// Magic books and their pages.
#include "dispatch/routes.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/heroes/detail/detail_panel.h"
#include "foundation/debug_output.h"
#include "net/protocol/item.h"

namespace MagicBookAnswers {
namespace {

// Hints at a refusal; else logs the line.
bool IsGranted(const Protocol::Message& answer, const char* line) {
  // One Refusal serves both the message and the result, so the two can't disagree.
  const Refusal refusal{answer};
  // Exactly one side runs: the hint with its code, or the log line. The text passed in therefore
  // never reaches the hint.
  refusal ? refusal.HintWithCode("error:") : DebugOutput::Log(line);
  return !refusal;
}

}  // namespace

// The handlers here share one pattern: IsGranted deals with a refusal, and the manager gets the
// answer only if it was granted. A refusal thus leaves the books untouched.
void LockMagicBook(const Protocol::LockUnlockMagicBookRes& answer) {
  if (IsGranted(answer, "魔法书解锁回调")) MagicBookMgr::Instance()->LockMagicBook(answer);
}

void EquipMagicBook(const Protocol::EquipMagicBookRes& answer) {
  if (!IsGranted(answer, "魔法书装备")) return;
  MagicBookMgr::Instance()->EquipMagicBook(answer);
  // Refreshed after the manager has taken the answer, so the panel can draw the new book.
  // Equipping is the one action here that also touches the hero's panel.
  if (auto details = UI_DetailPanel::Instance()) details->RefreshMagicBook();
}

void InsertBookPage(const Protocol::InsertBookPageRes& answer) {
  if (IsGranted(answer, "魔法书插入")) MagicBookMgr::Instance()->InsertBookPage(answer);
}

void LevelPageRes(const Protocol::MagicBookPageUpLvRes& answer) {
  if (IsGranted(answer, "魔法页升级")) MagicBookMgr::Instance()->LevelPageRes(answer);
}

void DecomposeMagicBook(const Protocol::DecomposeMagicBookRes& answer) {
  if (IsGranted(answer, "魔法炼金")) MagicBookMgr::Instance()->HandleDecomposeMagicBookRes(answer);
}

// Hands over only the list of items, whereas the other handlers pass the whole answer.
void DecomposeItem(const Protocol::DecomposeMagicItemRes& answer) {
  if (IsGranted(answer, "分解物品结果")) MagicBookMgr::Instance()->HandleDecomposeItem(answer.items);
}

// Each of these answers ends the waiting indicator, including a refused one, since the route and
// not the handler decides it.
const RouteTable<"MagicBookAnswers"> kRoutes = {
    ROUTE(PID_LOCK_UNLOCK_MAGIC_BOOK_RES, Lobby, EndsWait, LockMagicBook),
    ROUTE(PID_EQUIP_MAGIC_BOOK_RES, Lobby, EndsWait, EquipMagicBook),
    ROUTE(PID_INSERT_BOOKPAGE_RES, Lobby, EndsWait, InsertBookPage),
    ROUTE(PID_MAGIC_BOOK_PAGE_UP_LV_RES, Lobby, EndsWait, LevelPageRes),
    ROUTE(PID_DECOMPOSE_MAGIC_BOOK_RES, Lobby, EndsWait, DecomposeMagicBook),
    ROUTE(PID_DECOMPOSE_MAGIC_ITEM_RES, Lobby, EndsWait, DecomposeItem),
};

}  // namespace MagicBookAnswers
