// Tells where an item is found and leads there, from whatever scene. Activities and the tutorial send the player the
// same ways, which item_sources.cpp lists. A new way ends the one that is still being gone.
#pragma once

#include "foundation/lobby_types.h"
#include "net/protocol/forward.h"
#include "ui/owned_screen.h"

class GetItemCanvas;
enum class BtnUnlockType;
enum class eMapBookSelectState;
struct ItemStaticData;

class GetItemPanel : public SingletonSmart<GetItemPanel> {
 public:
  void ShowPanel(uint32_t itemID, uint32_t itemNeed);
  void UpdateCurrentPanel();
  void RefreshLayout();
  void Hide();

  void Handle(ComeOrigin o, uint32_t levelID);
  void HandleMainTask(uint32_t levelID);  // to sweep that level for the panel's item
  bool GotoMap(eMapBookSelectState s);    // false where there is no map, which a hint tells
  bool CheckOpen(BtnUnlockType eType);    // a hint tells why not
  void OnLiaoLiClick(Protocol::MillId mid);

  void Awake() override;

  OwnedScreen<GetItemCanvas> rootCanvas{"GetItemPanel"};
  uint32_t curItemID = 0;
  uint32_t curItemNeed = 0;  // 0: no certain number

 private:
  void ShowSources(const ItemStaticData& item);
};
