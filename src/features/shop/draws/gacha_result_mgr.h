// Shows what the player has just received: a draw with its hero reveals, a list of items, or one unlocked thing. It
// credits nothing: apply the answer first.
#pragma once

#include <map>

#include "account/gains.h"
#include "engine/routine.h"
#include "tables/summons.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
struct DBItemInfo;
struct TreasureResult;
}  // namespace Protocol

class GachaHeroCanvas;

class GachaResultMgr : public SingletonSmart<GachaResultMgr> {
 public:
  // A draw of that pool, which can be repeated. `special` offers a single confirm button instead.
  void Show(Ref<Protocol::TreasureResult> result, RowRef<LotteryStaticData> pool, bool special);
  // The same without "draw again" and without the draw's music; what an item gives has the type None.
  void Show(Ref<Protocol::TreasureResult> result, eLotteryType type, bool special);

  // Plain lists of items; the screen has ten cells.
  void Show(const List<ReceiveItemData>& items);  // such as Gains::MergedRewards(); cards and head icons are left out
  void Show(const List<Ref<Protocol::DBItemInfo>>& items);
  void Show(const std::map<uint32_t, uint32_t>& items);
  void Show(uint32_t diamond, uint32_t gold, uint32_t dust, const List<Ref<Protocol::DBItemInfo>>& items);

  void ShowHeadIcon(std::string path, std::string description);
  void ShowHeadFrame(std::string path, std::string description);
  void ShowBackground(std::string path, std::string description);
  void ShowSkin(Ref<Protocol::DBHeroInfo> hero, uint32_t itemId);
  void ShowSkinBySkinId(Ref<Protocol::DBHeroInfo> hero, uint32_t skinId);
  void ShowScroll(uint32_t scrollId);

  void OnDrawRefused();  // "draw again" works once more
  void Hide();           // restores the lobby's music after a draw
  void Exit();
  void DestroyCanvas();
  bool IsOpen() const;
  void Awake() override;

  Routine ShowAsync(Ref<Protocol::TreasureResult> result, eLotteryType type);

  OwnedScreen<GachaHeroCanvas> rootCanvas{"GachaResult"};
  eLotteryType curLotteryType = eLotteryType::None;
  Ref<Protocol::TreasureResult> curTreasureResult;
  bool skipHeroShow = false;  // set by the reveal's skip button
  uint32_t curCostNum = 0;    // cost items that "draw again" needs

 private:
  void ShowTreasure(Ref<Protocol::TreasureResult> result, eLotteryType type, bool is_draw, bool special);
  Routine RevealHeroes(Ref<Protocol::TreasureResult> result, eLotteryType type);
};
