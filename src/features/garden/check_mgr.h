// The identify room: things whose content nobody knows wait in a queue until it is found out. The queue is a part of
// the role, and changes only with the server's notification.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_room.h"

namespace Protocol {
struct DBItemInfo;
struct IdentifyInfoEx;
}  // namespace Protocol

class UI_ItemLobbyShowNew;

// A place in the queue.
class CheckSlot : public Component {
 public:
  enum class State { Locked, ForSale, Free, Queued, Running, Finished };

  void Show(State state, std::string_view time, uint32_t thing = 0);
  void CountDown(int64_t seconds);
  void Preview(uint32_t thing);  // in a free place, how long that would take
  void FinishCheck();
  void AccClick();
  void OpenSlot_Onclick();

  uint32_t index = 0;                    // from 0
  Live<Object> back_unlock, backg_lock;  // the grounds of owned and of other places
  Live<Object> item, yiwen, grey;        // what lies in it: a thing, nothing, or a lock
  Live<Image> icon;
  Live<Object> GardenIdRoomInPro, GardenIdRoomWait, GardenIdRoomFinish, waitck;
  Live<Object> Accelerate, timeIcon, dicIcon;
  Live<Text> Time;
};

// A thing of the bag that can be identified.
class CheckItem : public Component {
 public:
  void Show(const Protocol::DBItemInfo& held, bool is_chosen);
  void ClickItem();

  uint32_t id = 0;
  Live<UI_ItemLobbyShowNew> cell;
  Live<Object> mark;
};

class CheckMgr : public SingletonSmart<CheckMgr, GardenRoom> {
 public:
  void Init() override;
  void PreShow(bool isOpen) override;
  void ShowHeld() override;
  void SetWorkState();
  void SetItem();
  void ChooseItem(uint32_t item);
  void ClickCheck();
  void Awake() override;

  static Ref<Protocol::IdentifyInfoEx> Queue();  // an empty one where the role has none

  uint32_t CurItemId = 0;  // what is identified next
  List<Live<CheckSlot>> _items;
  List<Live<CheckItem>> _ItemInfo;
  Live<Object> _CheckBtn, _NoCheckTex;
};
