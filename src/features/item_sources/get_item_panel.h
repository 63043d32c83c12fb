// Shows where an item is found and navigates there, from any scene. Activities and the tutorial use the same routes,
// which item_sources.cpp lists. Starting a route cancels the one in progress.
#pragma once

#include "foundation/lobby_types.h"
#include "ui/owned_screen.h"

namespace Protocol {
enum MillId : int32_t;
}

class GetItemCanvas;
enum class BtnUnlockType;
enum class eMapBookSelectState;
struct ItemStaticData;

class GetItemPanel : public SingletonSmart<GetItemPanel> {
 public:
  void ShowPanel(uint32_t itemID, uint32_t itemNeed);
  void UpdateCurrentPanel();  // keeps the lists folded as they are
  void RefreshLayout();
  void Hide();

  void Handle(ComeOrigin o, uint32_t levelID);
  void HandleMainTask(uint32_t levelID);  // to sweep that level for the panel's item
  void GoToDailyEvents();
  void GotoMap(eMapBookSelectState s);
  bool CheckOpen(BtnUnlockType eType);  // shows a hint when it is closed
  void OnLiaoLiClick(Protocol::MillId mid);

  void Awake() override;

  OwnedScreen<GetItemCanvas> rootCanvas{"GetItemPanel", [this] { UpdateCurrentPanel(); }};
  uint32_t curItemID = 0;
  uint32_t curItemNeed = 0;  // 0: no particular number

 private:
  void ShowSources(const ItemStaticData& item);
};
