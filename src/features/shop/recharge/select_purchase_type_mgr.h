// The choice between two payment services, for goods that are paid with a bill of the game server.
#pragma once

#include "tables/table.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

struct RechargeStaticData;

class SelectPurchaseTypeCanvas : public Component {
 public:
  void OnAClick();
  void OnWClick();
  void Hide();
  void HideAll();  // and the offer that led here

  Live<Object> m_goAliPayBtn, m_goWeChatPayBtn;
  // One of these shows: the choice, or what was paid for.
  Live<Object> paySelectPanel, okPanel, itemPanel;
  Live<Text> nameText, okDiamondText;
  RewardCells itemList;
};

class SelectPurchaseTypeMgr : public SingletonSmart<SelectPurchaseTypeMgr> {
 public:
  void ShowPanel(RowRef<RechargeStaticData> rsd);
  void OnAClick();
  void OnWClick();
  void ShowPaid(uint32_t rechargeId, const RewardList& rewards);  // something was paid for, this or another
  void ShowResult(uint32_t addDiamond);
  void ShowItemResult(const RewardList& items);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<SelectPurchaseTypeCanvas> rootCanvas{"SelectPurchaseType"};
  RowRef<RechargeStaticData> currentRSD;  // what is being paid for, or was last
};
