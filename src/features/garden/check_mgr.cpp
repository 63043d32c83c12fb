/*
 * Draws the identify room from the role's queue and turns clicks into requests; nothing here
 * changes the queue. A slot's state is not stored but worked out on each redraw from its index,
 * the number of owned places and the times of its entry. PreShow draws the slots before the bag's
 * things, and this order is needed: choosing a thing writes its preview into the next free slot,
 * which SetWorkState would wipe out. When a running slot's countdown ends, it calls PreShow again,
 * which shows it as finished.
 */
#include "features/garden/check_mgr.h"

#include "account/account_data.h"
#include "account/math_helper.h"
#include "dispatch/requests/garden_requests.h"
#include "features/garden/garden_state.h"
#include "features/garden/time_move.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "net/protocol/item.h"
#include "tables/game_config.h"
#include "tables/garden.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kPriceRow = 8;  // of the garden's buildings
constexpr int32_t kSlotBox = 707, kSpeedBox = 708;
constexpr int64_t kTolerance = 1;  // seconds by which something may begin or end early

// The prices begin with place 1, so place 3 reads entry 2.
uint32_t PriceOfPlace(uint32_t index) { return EntryAt(GardenRow(kPriceRow).m_SlotPoint, index - 1); }
// An entry that starts in 1 second counts as started already.
bool HasStarted(const Protocol::IdentifyItem& entry) { return SecondsUntil(entry.startTime) <= kTolerance; }
// Strict where HasStarted is not: with 1 second left the entry still runs, at 0 it is finished.
bool IsFinished(const Protocol::IdentifyItem& entry) { return SecondsUntil(entry.endTime) < kTolerance; }

// While it waits it costs its whole minutes, then every minute begun.
int64_t PriceOfFinishing(const Protocol::IdentifyItem& entry) {
  // A waiting entry of 90 seconds costs 90 / 60 = 1 minute. A running one with 61 seconds left
  // costs (61 + 59) / 60 = 2, with 60 left 1, and with none left 0.
  const int64_t minutes = SecondsUntil(entry.startTime) > 0 ? int64_t(entry.endTime - entry.startTime) / 60
                                                            : (SecondsUntil(entry.endTime) + 59) / 60;
  return int64_t(ConfigValue("GardenSpeedUpPerMinG")) * minutes;
}

}  // namespace

// The queue.

void CheckSlot::Show(State state, std::string_view time, uint32_t thing) {
  // Relies on the order in which the states are declared: from Free on the place is owned, from
  // Queued on something lies in it. A new state has to be put where both comparisons stay true.
  const bool is_owned = state >= State::Free, has_thing = state >= State::Queued;
  const bool is_under_way = state == State::Queued || state == State::Running;
  SetShown(back_unlock, is_owned);
  SetShown(backg_lock, !is_owned);
  SetShown(grey, !is_owned);
  SetShown(item, has_thing);
  SetPressable(item, state == State::Finished);
  SetShown(yiwen, state == State::Free);
  SetShown(GardenIdRoomWait, state == State::Free);
  SetShown(GardenIdRoomInPro, state == State::Running);
  SetShown(waitck, state == State::Queued);
  SetShown(GardenIdRoomFinish, state == State::Finished);
  SetShown(Accelerate, is_under_way);
  SetShown(timeIcon, is_under_way);
  SetShown(dicIcon, state == State::ForSale);
  // Slots are reused for each redraw, so a countdown from the previous state must end before the
  // new text is set. For the same reason CountDown has to be called after Show.
  Time->object()->GetOrAdd<TimeMove>()->Stop();
  SetText(Time, time);
  // The thing is looked up only in states that have one; without a row the icon gets a null
  // picture.
  auto row = has_thing ? ItemRow(thing) : nullptr;
  SetPicture(icon, row ? ItemIcon(row->m_strIcon) : nullptr);
}

// Redraws the whole room and not just this slot, since the next entry in the queue may start as
// this one ends. As PreShow also runs SetItem, the choice goes back to the first thing.
void CheckSlot::CountDown(int64_t seconds) {
  Time->object()->GetOrAdd<TimeMove>()->StartTimer(seconds, TimeMove::Clock(),
                                                   [] { CheckMgr::Instance()->PreShow(true); });
}

// Changes only the clock icon and the text; the slot stays Free, and the next Show takes the
// preview away. A thing without a row hides the icon and leaves the text alone.
void CheckSlot::Preview(uint32_t thing) {
  auto row = ItemRow(thing);
  SetShown(timeIcon, row != nullptr);
  if (row) SetText(Time, MathHelper::GetFormatTime(int32_t(row->IdentifyTime)));
}

// The times are tested again at the click, so a slot without an entry or with an unfinished one
// sends nothing.
void CheckSlot::FinishCheck() {
  const auto entry = EntryAt(CheckMgr::Queue()->identifyItems, index);
  if (entry && IsFinished(*entry)) GardenRequests::SendCheckAwardReq(index);
}

// The price is worked out once, as the box opens. The same number is shown to the player and
// compared with the gold on confirming, even if a minute has passed in between.
void CheckSlot::AccClick() {
  const auto entry = EntryAt(CheckMgr::Queue()->identifyItems, index);
  if (!entry) return;
  const int64_t price = PriceOfFinishing(*entry);
  DebugOutput::Log(Format("speed need diamond : {0}", price));
  // Copies the index and the price, because the box calls this after AccClick has returned.
  auto finish = [index = index, price] {
    if (Player().RoleInfo->gold < price) return ShowHint("shoptitle03");
    GardenRequests::SendCheckSpeedReq(index);
  };
  MessageBoxMgr::Instance()->Show(kSpeedBox, finish, nullptr, std::to_string(price));
}

// Both conditions are tested on confirming, not before the box opens. Places are bought in order:
// with maxSlot 3 only index 3 passes. The request names no place, so this comparison is what ties
// the purchase to the slot that was clicked.
void CheckSlot::OpenSlot_Onclick() {
  auto buy = [index = index] {
    if (index != CheckMgr::Queue()->maxSlot) return ShowHint("GardenIdentifyOpenSlot1");
    if (GardenPoints() < PriceOfPlace(index)) return ShowHint("GardenNoPoint");
    GardenRequests::SendCheckSlotReq();
  };
  MessageBoxMgr::Instance()->Show(kSlotBox, buy, nullptr, std::to_string(PriceOfPlace(index)));
}

// The things of the bag.

void CheckItem::Show(const Protocol::DBItemInfo& held, bool is_chosen) {
  id = held.itemId;
  // One of them may be in the garden record's own identification, which is older than the queue.
  const auto& garden = Player().gardenInfo;
  // Used as a number below: of 5 held with one away, the cell shows 4.
  const bool is_one_away = garden && garden->identifyInfo && garden->identifyInfo->identifyId == id;
  cell->Init(id, ToText(held.itemNum - is_one_away), "");
  SetShown(mark, is_chosen);
}

void CheckItem::ClickItem() { CheckMgr::Instance()->ChooseItem(id); }

// The room.

void CheckMgr::Awake() { SetInstance(this, false); }

// Spares callers a null test. The substitute is a new object that does not belong to the role, so
// a change to it would be lost.
Ref<Protocol::IdentifyInfoEx> CheckMgr::Queue() {
  const auto& queue = Player().RoleInfo->identifyInfoEx;
  return queue ? queue : New<Protocol::IdentifyInfoEx>();
}

void CheckMgr::Init() { PreShow(true); }

void CheckMgr::PreShow(bool isOpen) {
  object()->SetActive(isOpen);
  if (!isOpen) return;
  SetWorkState();
  SetItem();
}

// The place is compared with maxSlot before its entry is looked at. With maxSlot 2 and one entry,
// slot 0 goes by its times, slot 1 is Free, slot 2 ForSale and the rest Locked. A queued slot
// shows the entry's whole length, a running one what is left of it.
void CheckMgr::SetWorkState() {
  using enum CheckSlot::State;
  const auto queue = Queue();
  for (uint32_t i = 0; i < _items.size(); ++i) {
    CheckSlot& slot = *_items[i];
    // The slot's click handlers find their entry and price by this index.
    slot.index = i;
    const auto entry = EntryAt(queue->identifyItems, i);
    if (i > queue->maxSlot)
      slot.Show(Locked, LanguageText("GardenIdentifyOpenSlot1"));
    else if (i == queue->maxSlot)
      slot.Show(ForSale, LanguageText("GardenIdentifyOpenSlot2", PriceOfPlace(i)));
    else if (!entry)
      slot.Show(Free, LanguageText("GardenIdentifyNotChoose"));
    else if (!HasStarted(*entry))
      slot.Show(Queued, MathHelper::GetFormatTime(int32_t(entry->endTime - entry->startTime)), entry->identifyId);
    else if (IsFinished(*entry))
      slot.Show(Finished, LanguageText("GardenComplete"), entry->identifyId);
    else
      slot.Show(Running, "", entry->identifyId), slot.CountDown(SecondsUntil(entry->endTime));
  }
}

// Forgets the choice, so that ShowHeld falls back to the first thing; calling ShowHeld alone keeps
// it.
void CheckMgr::SetItem() {
  CurItemId = 0;
  ShowHeld();
}

// The thing that was chosen stays so while the player has it.
void CheckMgr::ShowHeld() {
  List<Ref<Protocol::DBItemInfo>> things;
  for (const auto& held : Player().Items)
    if (auto row = ItemRow(held->itemId); row && row->IdentifyD != 0) things.push_back(held);
  if (std::ranges::none_of(things, [this](const auto& held) { return held->itemId == CurItemId; }))
    CurItemId = things.empty() ? 0 : things.front()->itemId;
  FillCells(_ItemInfo, things.size(),
            [&](CheckItem& cell, size_t i) { cell.Show(*things[i], things[i]->itemId == CurItemId); });
  // The marks are drawn even when the queue is full, but then the button is hidden and ChooseItem
  // below does nothing.
  const auto queue = Queue();
  const bool has_room = queue->identifyItems.size() < queue->maxSlot;
  SetShown(_NoCheckTex, things.empty());
  SetShown(_CheckBtn, !things.empty() && has_room);
  if (!things.empty()) ChooseItem(CurItemId);
}

// Entries fill the slots from the front, so with 2 entries the preview goes into slot 2. Clicks
// are ignored when no owned place is free or when the screen has no slot for it.
void CheckMgr::ChooseItem(uint32_t item) {
  const auto queue = Queue();
  const size_t next = queue->identifyItems.size();
  if (next >= queue->maxSlot || next >= _items.size()) return;
  CurItemId = item;
  for (const auto& cell : _ItemInfo) SetShown(cell->mark, cell->id == item);
  _items[next]->Preview(item);
}

// Tests for room again, as the queue may have filled since the button was drawn.
void CheckMgr::ClickCheck() {
  const auto queue = Queue();
  if (queue->identifyItems.size() < queue->maxSlot) GardenRequests::SendCheckReq(CurItemId);
}

MEMBERS(CheckSlot, Component, index, back_unlock, backg_lock, item, yiwen, grey, icon, GardenIdRoomInPro,
        GardenIdRoomWait, GardenIdRoomFinish, waitck, Accelerate, timeIcon, dicIcon, Time, FinishCheck, AccClick,
        OpenSlot_Onclick)
MEMBERS(CheckItem, Component, id, cell, mark, ClickItem)
MEMBERS(CheckMgr, GardenRoom, CurItemId, _items, _ItemInfo, _CheckBtn, _NoCheckTex, SetWorkState, SetItem, ChooseItem,
        ClickCheck, Awake)
