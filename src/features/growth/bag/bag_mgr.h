// The bag: the player's items and equipment by tabs, and the use of an item. The server decides what a use brings.
#pragma once

#include "account/gains.h"
#include "ui/owned_screen.h"

class BagCanvas;

enum class eItemFilterType { All, Fragment, Material, Gift, Equipment, Other, Book = 7 };

class BagMgr : public SingletonSmart<BagMgr> {
 public:
  void Show();
  void Hide();
  void OnToggleClick(eItemFilterType filter);
  void RefreshCurrentToggle();
  // Only the bag's own cells open the use panel.
  bool CanShowUsePanel(const Object& cell) const;
  void ShowUsePanel(uint32_t itemId, uint32_t itemCount);
  void OnUseClick(uint32_t count);

  // Called when an answer has been applied. With the bag closed they show nothing.
  void UseItemRes();
  void OpenGiftPackageRes(const Ref<Protocol::TreasureResult>& result);
  static void GetItemRes(const Ref<Protocol::OperateItem>& operateItem);

  static bool CheckGift();  // the red dot: a gift can be opened
  void Awake() override;

  OwnedScreen<BagCanvas> rootCanvas{"Bag", [this] { RefreshCurrentToggle(); }};
  eItemFilterType curFilterType{};
  List<ReceiveItemData> curItemList;  // one entry for each stack
  uint32_t curUseItemId = 0;

 private:
  void RefreshUsePanel();

  uint32_t m_used_stack = 0;  // the size of the stack that the use panel was opened for
};
