// Shows received items as rows that float up over the screen, one after another.
#pragma once

#include <deque>

#include "account/gains.h"
#include "engine/canvas.h"
#include "ui/items/profile_item_show.h"

// Shows the rewards of `gains` in the items-received popup; nothing if there are none.
void ShowReceived(const Gains& gains);

// Fades in while it rises by its own height, holds, and fades out while it rises by three more.
class UI_ItemReceiveBase : public Component {
 public:
  void UpdateDate(const ReceiveItemData& data);
  void Update() override;

  Live<ProfileItemShow> itemShow;
  Live<CanvasGroup> canvasGroup;
  float timer = 0;                        // seconds since the row was fully visible
  float waitTime = 0.1f, dieTime = 1.5f;  // both compared with `timer`
  float litTime = 0, unlitTime = 0, litDistance = 0, unlitDistance = 0;
  bool hasSpawnNext = false;
  bool isStart = false;

 private:
  void Place(float height, float alpha);
};

class ItemReceiveCanvas : public Component {
 public:
  void Awake() override;

  Live<Object> itemBase, itemContainer;
};

class UI_ItemReceiveMgr : public SingletonSmart<UI_ItemReceiveMgr> {
 public:
  void SetReceiveItem(uint32_t id, uint32_t num, bool isProfile = false);
  void SetReceiveItem(const List<ReceiveItemData>& listItemData);
  void SetReceiveItem(uint32_t diamondCount, uint32_t goldCount, uint32_t dustCount,
                      const Ref<Protocol::OperateItem>& oItem);
  void SetReceiveItem(const Ref<Protocol::OperateItem>& oItem);  // only created items, not spent ones

  void InitReceiveItem();  // starts a row for the next entry, when there is room
  void ResetCanSpawnFlag();
  void OnItemShowEnd();
  float LitTime() const;
  float UnlitTime() const;
  void Awake() override;
  void Start() override;

  Live<ItemReceiveCanvas> rootCanvas;
  float itemSpace = 0;  // the height of a row
  float litTime = 7.0f / 15, unlitTime = 1.4f;
  int liveCount = 0, spawnCount = 4;
  bool canSpawnNow = true;  // no row is due to start the next one
  List<Live<UI_ItemReceiveBase>> listItem;
  std::deque<ReceiveItemData> listData;

 private:
  Routine LoadScreen();
  UI_ItemReceiveBase& FreeRow();
};
