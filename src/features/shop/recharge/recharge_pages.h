// The four pages of recharging. The shop's recharge tab and the recharge screen both include them, with the template
// _Prefabs/UI/Shop/RechargePages.xml.
#pragma once

#include "engine/component.h"

class BuyDiamondData;
class RechargeRewardData;
class Text;

enum class RechargePage { ReplaceCoin, Diamond, Reward, Welfare };

class RechargePages : public Component {
 public:
  void Show(RechargePage page);  // hides the others and fills it anew

  List<Live<Object>> pages;
  List<Live<BuyDiamondData>> coinItemList, dimondItemList;
  Live<Text> PayDiamond, RechargeCountDown;
  List<Live<RechargeRewardData>> DataList;
  Live<Text> totalDiamond;
  List<Live<RechargeRewardData>> RebateLists;

 private:
  void ShowReward();
  void ShowWelfare();
};
