// The growth fund: bought once with tickets, it pays diamonds at each of its levels.
#pragma once

#include "features/activities/activity_panel.h"
#include "features/shared/claim_row.h"

class Image;
struct FundItem;

class FoudItem : public ClaimRow {
 public:
  void Init(const FundItem& item, bool isGet, bool isBuy, int32_t index);
  void OnGetClick();

  int32_t index = 0;  // from 1
};

class StartServerWelfareCanvas : public Component {
 public:
  void Refill();
  void OnBuyClick();

  Live<Object> buyfund_btn;
  Live<Text> priceText, ticketText;
  Live<Object> levelBar;
  Live<Image> outline_tra;  // the filled part of the bar
  Live<Object> item_obj;    // the original of the rows
};

class StartServerWelfarePanel : public ActivityPanel<StartServerWelfarePanel> {
 public:
  static bool CheckIfCanClose();  // bought, and every step claimed
  static bool CheckIfHaveAward();

  void Show();  // or redraws it
  void DestroyCanvas();
  void OnGrowFundRes();

  OwnedScreen<StartServerWelfareCanvas> rootCanvas{"Fund", [this] { rootCanvas->Refill(); }};
};
