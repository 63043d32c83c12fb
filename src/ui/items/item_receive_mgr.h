// What the player was given rises over the screen, a row an item, one after another.
#pragma once

#include <deque>

#include "engine/canvas.h"
#include "ui/items/item_cell.h"
#include "ui/loading_canvas_mgr.h"

struct ReceiveItemData {
  uint32_t m_uId = 0, m_uCount = 0;
  bool m_bIsProfile = false;  // a head icon or frame
  bool m_bIsScroll = false;
};

class UI_ItemReceiveBase : public Component {
 public:
  void UpdateDate(const ReceiveItemData& data);
  void Update() override;

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Text> nameText, countText;
  Live<CanvasGroup> canvasGroup;
  float timer = 0;  // seconds since the row was fully visible
  bool hasSpawnNext = false;
  bool isStart = false;
};

class ItemReceiveCanvas : public Component {
 public:
  Live<Object> itemBase, itemContainer;
};

class UI_ItemReceiveMgr : public SingletonSmart<UI_ItemReceiveMgr> {
 public:
  void SetReceiveItem(uint32_t id, uint32_t num, bool isProfile = false);
  void SetReceiveItem(const List<ReceiveItemData>& listItemData);
  void SetReceiveItem(uint32_t diamondCount, uint32_t goldCount, uint32_t dustCount,
                      const Ref<Protocol::OperateItem>& oItem);
  void SetReceiveItem(const Ref<Protocol::OperateItem>& oItem);

  void SpawnNext();  // starts a row for the next entry, when there is room
  void OnItemShowEnd();
  void Awake() override;
  void Start() override;

  static constexpr float litTime = 7.0f / 15, unlitTime = 1.4f, waitTime = 0.1f, dieTime = 1.5f;
  static constexpr int spawnCount = 4;

  Live<ItemReceiveCanvas> rootCanvas;
  float itemSpace = 0;  // the height of a row
  int liveCount = 0;
  bool canSpawnNow = true;  // no row is due to start the next one
  std::deque<ReceiveItemData> listData;

 private:
  void Queue(std::initializer_list<ReceiveItemData> entries, const Ref<Protocol::OperateItem>& items);
  void DropFull();
};
