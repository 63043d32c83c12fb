// Gift bags as all their sellers show them: the shop's rows, the purchase panel, and the offers of the lobby.
#pragma once

#include "engine/component.h"
#include "features/shared/price.h"
#include "tables/gift_bags.h"

class Sprite;
class UI_ItemLobbyShowNew;

// How often something may be bought, for ever or within a day or week.
struct BuyLimit {
  // The first limit that the bag has: of the day, of the week, in all. One of 0 is none.
  static BuyLimit Of(const RechargeGiftbagInfoStaticData& bag);
  // `purchases` is the statistic that counts them.
  static BuyLimit Daily(uint32_t most, uint32_t purchases);
  static BuyLimit Weekly(uint32_t most, uint32_t purchases);
  static BuyLimit Total(uint32_t most, uint32_t purchases);

  bool IsReached() const;
  std::string Text() const;  // "2 of 3 left"; empty without a limit

  const char* text = "";  // a language id
  uint32_t most = 0;
  int64_t bought = 0;
};

// Whether the player has its level and its time has come and not passed.
bool IsOnSale(const RechargeGiftbagInfoStaticData& bag);
std::string TimeLeftOf(const RechargeGiftbagInfoStaticData& bag);  // in days and hours; empty if it is years
Price PriceOf(const RechargeGiftbagInfoStaticData& bag);           // in tickets; nothing for a free one
std::string NameOf(const RechargeGiftbagInfoStaticData& bag);
Ref<Sprite> PictureOf(const RechargeGiftbagInfoStaticData& bag);

// One thing in a bag. Templates write it as <gift name="itemShowList"/>.
class UI_ItemGiftShow : public Component {
 public:
  void UpdateData(uint32_t itemId, uint32_t itemNum, bool isSend);

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Object> sendTipObj;  // marks an extra on top of what is bought
};

// With `marks_extras`, all goods but the first are shown as extras.
void ShowGoods(const List<Live<UI_ItemGiftShow>>& cells, const RechargeGiftbagInfoStaticData& bag, bool marks_extras);
