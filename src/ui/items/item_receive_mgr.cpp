/*
 * Queues received rewards and shows each as a row that rises and fades. SetReceiveItem appends to
 * listData, and InitReceiveItem takes the front entry and starts it in a free or new row. From
 * then on the rows drive the queue: a row's Update calls InitReceiveItem once its wait is over,
 * and OnItemShowEnd when it is done. The manager's canSpawnNow and liveCount decide whether
 * another row may start. Entries that arrive before LoadScreen has set rootCanvas stay in the
 * queue.
 */
#include "ui/items/item_receive_mgr.h"

#include "engine/template.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "tables/items.h"
#include "ui/hint_mgr.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr int kAbove = 100;  // how far over the other screens

// Whether an entry gets a row. Of an item that the player can hold no more of, a hint tells instead.
bool Admit(const ReceiveItemData& entry) {
  // Books, pages, head icons and cards pass as soon as their own table has a name for them; the
  // limit on held items is not applied to them.
  if (SpecialRewardName(entry.m_uId, entry.m_bIsProfile, entry.m_bIsScroll)) return true;
  auto row = ItemRow(entry.m_uId);
  // A head icon or card that gets here has no row in its own table, so it is dropped even if an
  // ordinary item has the same id.
  if (!row || entry.m_bIsProfile || entry.m_bIsScroll) {
    DebugOutput::LogError("ItemStaticData is null :" + std::to_string(entry.m_uId));
    return false;
  }
  if (!row->IsMax()) return true;
  ShowHint("ClientLang_44", row->m_strName, row->m_MaxItemNum);
  return false;
}

}  // namespace

void ShowReceived(const Gains& gains) {
  if (!UI_ItemReceiveMgr::IsNull()) UI_ItemReceiveMgr::Instance()->SetReceiveItem(gains.Rewards());
}

void UI_ItemReceiveBase::UpdateDate(const ReceiveItemData& data) {
  const UI_ItemReceiveMgr& popup = *UI_ItemReceiveMgr::Instance();
  litTime = popup.LitTime();
  unlitTime = popup.UnlitTime();
  litDistance = popup.itemSpace;
  unlitDistance = 3 * popup.itemSpace;
  // Zero is the moment of full visibility. With the default times a row starts at -0.467, starts
  // the next one at 0.1 and ends after 1.5, so rows follow each other about 0.57 seconds apart and
  // last nearly 2 seconds.
  timer = -litTime;
  hasSpawnNext = false;
  isStart = true;
  Place(0, 0);
  auto row = ItemRow(data.m_uId);
  itemShow->Init(data.m_uId, data.m_uCount, row ? row->m_strName : "", data.m_bIsProfile, data.m_bIsScroll, false);
}

void UI_ItemReceiveBase::Place(float height, float alpha) {
  object()->SetAnchoredPosition({0, height});
  canvasGroup->m_alpha = alpha;
}

void UI_ItemReceiveBase::Update() {
  if (!isStart) return;
  UI_ItemReceiveMgr& popup = *UI_ItemReceiveMgr::Instance();
  timer += World::Current().clock.delta;
  // Both shares run from 0 to 1. With the default times and `timer` at 0.8, lit is 1 and unlit
  // 0.5, so the row stands 2.5 row heights up at half alpha.
  float lit = std::min((timer + litTime) / litTime, 1.0f),
        unlit = std::clamp((timer - waitTime) / unlitTime, 0.0f, 1.0f);
  Place(litDistance * lit + unlitDistance * unlit, lit - unlit);
  // Also when one long frame skips the whole of the fading: the next entry is never left waiting.
  if (timer >= waitTime && !std::exchange(hasSpawnNext, true)) popup.InitReceiveItem();
  if (timer <= dieTime) return;
  // The row must be stopped and inactive before OnItemShowEnd, which may pick this same row for
  // the next entry and start it again. Nothing may touch the row after that call.
  isStart = false;
  object()->SetActive(false);
  popup.OnItemShowEnd();
}

void ItemReceiveCanvas::Awake() { object()->SetActive(false); }

void UI_ItemReceiveMgr::Awake() { SetInstance(this, false); }

void UI_ItemReceiveMgr::Start() { StartRoutine(LoadScreen()); }

// The screen is kept for the whole run, so it is created only after the hot update, which may replace its template.
Routine UI_ItemReceiveMgr::LoadScreen() {
  co_await Until{[] { return AreResourcesUpToDate(); }};
  if (rootCanvas) co_return;
  LoadingCanvasMgr& loader = *LoadingCanvasMgr::Instance();
  Object* screen = loader.LoadingCanvas("ItemReceive", object());
  if (!screen) co_return;
  rootCanvas = screen->Get<ItemReceiveCanvas>();
  loader.SetAllCanvas(screen, screen->FirstBelow<Canvas>()->SortingOrder() + kAbove);
  // Has to be measured before the first row starts, because UpdateDate takes its distances from
  // it.
  itemSpace = rootCanvas->itemBase->Size().y;
  InitReceiveItem();  // shows items that arrived before the screen existed
}

void UI_ItemReceiveMgr::SetReceiveItem(const List<ReceiveItemData>& listItemData) {
  listData.insert(listData.end(), listItemData.begin(), listItemData.end());
  // When the flag is false, a row is still in its wait and will call InitReceiveItem itself, so
  // adding to the queue is enough.
  if (canSpawnNow) InitReceiveItem();
}

void UI_ItemReceiveMgr::SetReceiveItem(uint32_t id, uint32_t num, bool isProfile) {
  SetReceiveItem(List<ReceiveItemData>{ReceiveItemData(id, num, isProfile)});
}

void UI_ItemReceiveMgr::SetReceiveItem(uint32_t diamondCount, uint32_t goldCount, uint32_t dustCount,
                                       const Ref<Protocol::OperateItem>& oItem) {
  List<ReceiveItemData> entries{
      {Protocol::Type_Diamond, diamondCount}, {Protocol::Type_Gold, goldCount}, {Protocol::Type_Dust, dustCount}};
  // Only the three currencies are filtered by count; the items of `oItem` are added afterwards and
  // stay even with a count of 0.
  std::erase_if(entries, [](const ReceiveItemData& money) { return money.m_uCount == 0; });
  if (oItem)
    for (const auto& item : oItem->items) entries.emplace_back(*item).m_bIsScroll = oItem->isScroll;
  SetReceiveItem(entries);
}

void UI_ItemReceiveMgr::SetReceiveItem(const Ref<Protocol::OperateItem>& oItem) {
  if (oItem && oItem->opType == Protocol::OperateType::Create) SetReceiveItem(0, 0, 0, oItem);
}

void UI_ItemReceiveMgr::InitReceiveItem() {
  // Set before the early returns, so that with all places taken the next OnItemShowEnd finds the
  // flag true and starts the waiting entry.
  ResetCanSpawnFlag();
  if (!rootCanvas || liveCount >= spawnCount) return;
  // In reverse order, so that of several hints the oldest entry's is shown last and stays.
  for (size_t i = listData.size(); i-- > 0;)
    if (!Admit(listData[i])) listData.erase(listData.begin() + ptrdiff_t(i));
  // The whole queue is tested anew at each call, so an entry that was admitted earlier can still
  // be dropped before its turn.
  if (listData.empty()) return;
  ReceiveItemData entry = listData.front();
  listData.pop_front();
  ++liveCount;
  // Holds back further rows until this one has waited and calls InitReceiveItem again.
  canSpawnNow = false;
  rootCanvas->object()->SetActive(true);
  UI_ItemReceiveBase& row = FreeRow();
  row.object()->SetActive(true);
  row.UpdateDate(entry);
}

// A row is free once Update has made it inactive. A copy is made only when all rows are in use,
// and it joins listItem to be used again.
UI_ItemReceiveBase& UI_ItemReceiveMgr::FreeRow() {
  for (auto& row : listItem)
    if (!row->object()->IsActiveSelf()) return *row;
  return *listItem.emplace_back(Copy(*rootCanvas->itemBase, rootCanvas->itemContainer)->Get<UI_ItemReceiveBase>());
}

void UI_ItemReceiveMgr::ResetCanSpawnFlag() { canSpawnNow = true; }

void UI_ItemReceiveMgr::OnItemShowEnd() {
  // Counted down first, so that InitReceiveItem sees the free place. The canvas is tested last,
  // because that call may have started another row.
  --liveCount;
  if (canSpawnNow) InitReceiveItem();
  if (liveCount == 0) rootCanvas->object()->SetActive(false);
}

float UI_ItemReceiveMgr::LitTime() const { return litTime; }
float UI_ItemReceiveMgr::UnlitTime() const { return unlitTime; }

MEMBERS(UI_ItemReceiveBase, Component, itemShow, canvasGroup, timer, waitTime, dieTime, litTime, unlitTime, litDistance,
        unlitDistance, hasSpawnNext, isStart, UpdateDate, Update)
MEMBERS(ItemReceiveCanvas, Component, itemBase, itemContainer, Awake)
MEMBERS(UI_ItemReceiveMgr, Component, (SetReceiveItem, void(uint32_t, uint32_t, bool)), InitReceiveItem,
        ResetCanSpawnFlag, OnItemShowEnd, LitTime, UnlitTime, rootCanvas, itemSpace, litTime, unlitTime, liveCount,
        spawnCount, canSpawnNow, listItem)
