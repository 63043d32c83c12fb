// Two offers of stamina or of gold, for a while after a level was reached.
#pragma once

#include "features/shared/countdown.h"
#include "tables/table.h"
#include "ui/owned_screen.h"

class Image;
class Text;
struct LevelRechargeBagStaticData;
struct RechargeStaticData;

class LevelRechargeItem : public Component {
 public:
  void Init(uint32_t itemId, uint32_t itemCount, uint32_t rechargeId, bool hasGet);
  void OnBuyClick();
  void BuyBagRes();

  Live<Text> countText, priceText;
  Live<Image> iconImage;
  Live<Object> buyBtn, hasGetTip;
  RowRef<RechargeStaticData> rsd;
};

class LevelRechargeBagCanvas : public Component {
 public:
  void DestroyCanvas();

  Live<Text> timeText;
  Live<LevelRechargeItem> rechargeItem1, rechargeItem2;
  Live<Object> staminaTitleObj, goldTitleObj;
};

class LevelRechargeBagMgr : public SingletonSmart<LevelRechargeBagMgr> {
 public:
  enum class eBag { None, Stamina, Gold };

  eBag CheckHaveBag();  // the bag on offer, whose countdown runs from then on
  // A button that leads to it, with a face for each kind.
  void ShowEntry(Object* button, Object* stamina_face, Object* gold_face);
  void Show();
  void Init();
  void BuyRechargeBagReq(RowRef<RechargeStaticData> rsd);
  void BuyRechargeBagRes(uint32_t rechargeId);  // one of the bag's offers was paid
  void StopUpdateTimeShow();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  OwnedScreen<LevelRechargeBagCanvas> rootCanvas{"LevelRechargeBag", [this] { Init(); }};
  RowRef<LevelRechargeBagStaticData> curData;  // on offer now
  Countdown countdown;

 private:
  RowRef<LevelRechargeBagStaticData> m_shown;  // the open screen's, also when its offers are bought and another follows
};
