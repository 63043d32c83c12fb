#include "ui/items/item_receive_mgr.h"

#include "engine/format.h"
#include "engine/world.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "tables/items.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr int kAbove = 100;  // how far over the other screens

}  // namespace

void UI_ItemReceiveBase::UpdateDate(const ReceiveItemData& data) {
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(data.m_uId);
  itemShow->Init(data.m_uId, "", "");
  nameText->SetText(row ? row->m_strName : "");
  countText->SetText("x" + std::to_string(data.m_uCount));
  timer = -UI_ItemReceiveMgr::litTime;
  hasSpawnNext = false;
  isStart = true;
}

void UI_ItemReceiveBase::Update() {
  using Mgr = UI_ItemReceiveMgr;
  if (!isStart) return;
  timer += World::Current().clock.delta;
  float space = Mgr::Instance()->itemSpace;
  if (timer <= 0) {
    float part = (timer + Mgr::litTime) / Mgr::litTime;
    canvasGroup->m_alpha = part;
    object()->SetAnchoredPosition({0, space * part});
    return;
  }
  if (timer < Mgr::waitTime) return;
  // Also when one long frame skips the whole of it: the next entry is never left waiting.
  if (!std::exchange(hasSpawnNext, true)) Mgr::Instance()->SpawnNext();
  float part = (timer - Mgr::waitTime) / Mgr::unlitTime;
  canvasGroup->m_alpha = std::max(0.0f, 1 - part);
  object()->SetAnchoredPosition({0, space * (1 + 3 * part)});
  if (timer <= Mgr::dieTime) return;
  isStart = false;
  object()->SetActive(false);
  Mgr::Instance()->OnItemShowEnd();
}

void UI_ItemReceiveMgr::Awake() { SetInstance(this, false); }

void UI_ItemReceiveMgr::Start() {
  if (rootCanvas) return;
  Object* screen = LoadingCanvasMgr::Instance()->LoadingCanvas("ItemReceive", object());
  if (!screen) return;
  rootCanvas = screen->Get<ItemReceiveCanvas>();
  LoadingCanvasMgr::Instance()->SetAllCanvas(screen, screen->FirstBelow<Canvas>()->SortingOrder() + kAbove);
  itemSpace = rootCanvas->itemBase->Size().y;
  screen->SetActive(!listData.empty());
  SpawnNext();
}

void UI_ItemReceiveMgr::Queue(std::initializer_list<ReceiveItemData> entries, const Ref<Protocol::OperateItem>& items) {
  size_t before = listData.size();
  for (const ReceiveItemData& entry : entries)
    if (entry.m_uCount) listData.push_back(entry);
  if (items)
    for (const auto& item : items->items) listData.push_back({item->itemId, item->itemNum, false, items->isScroll});
  if (listData.size() == before) return;
  if (rootCanvas) rootCanvas->object()->SetActive(true);
  if (canSpawnNow) SpawnNext();
}

void UI_ItemReceiveMgr::SetReceiveItem(uint32_t id, uint32_t num, bool isProfile) {
  Queue({{id, num, isProfile}}, nullptr);
}
void UI_ItemReceiveMgr::SetReceiveItem(const List<ReceiveItemData>& listItemData) {
  for (const ReceiveItemData& entry : listItemData) Queue({entry}, nullptr);
}
void UI_ItemReceiveMgr::SetReceiveItem(uint32_t diamondCount, uint32_t goldCount, uint32_t dustCount,
                                       const Ref<Protocol::OperateItem>& oItem) {
  Queue({{kDiamondItem, diamondCount}, {kGoldItem, goldCount}, {kDustItem, dustCount}}, oItem);
}
void UI_ItemReceiveMgr::SetReceiveItem(const Ref<Protocol::OperateItem>& oItem) {
  if (oItem && oItem->opType == Protocol::OperateType::Create) Queue({}, oItem);
}

// Items that the player can hold no more of are named in a hint; unknown ones are dropped, so that the others still
// show.
void UI_ItemReceiveMgr::DropFull() {
  std::erase_if(listData, [](const ReceiveItemData& entry) {
    auto row = ItemStaticDataSingleton::Instance()->GetStaticData(entry.m_uId);
    if (!row) {
      DebugOutput::LogError("ItemStaticData is null :" + std::to_string(entry.m_uId));
      return true;
    }
    if (!row->IsMax()) return false;
    HintMgr::Instance()->ShowDebug(Format(LanguageText("ClientLang_44"), row->m_strName, row->m_MaxItemNum));
    return true;
  });
}

void UI_ItemReceiveMgr::SpawnNext() {
  canSpawnNow = true;
  if (!rootCanvas || liveCount >= spawnCount) return;
  DropFull();
  if (listData.empty()) return;
  for (size_t i = 0; i < spawnCount; ++i) {
    Object* row = RowObject(*rootCanvas->itemBase, i);
    if (row->IsActiveSelf()) continue;
    row->SetActive(true);
    row->Get<UI_ItemReceiveBase>()->UpdateDate(listData.front());
    listData.pop_front();
    ++liveCount;
    canSpawnNow = false;
    return;
  }
}

void UI_ItemReceiveMgr::OnItemShowEnd() {
  --liveCount;
  if (canSpawnNow) SpawnNext();
  if (liveCount == 0 && listData.empty()) rootCanvas->object()->SetActive(false);
}

MEMBERS(UI_ItemReceiveBase, Component, itemShow, nameText, countText, canvasGroup)
MEMBERS(ItemReceiveCanvas, Component, itemBase, itemContainer)
MEMBERS(UI_ItemReceiveMgr, Component, (SetReceiveItem, void(uint32_t, uint32_t, bool)), rootCanvas, liveCount)
