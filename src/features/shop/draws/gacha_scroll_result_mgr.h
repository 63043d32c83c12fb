// The result of a draw of cards. They lie face down; the player turns them one by one, and can look at each more
// closely.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct OperateItem;
}

class ScrollCardBase;
class StateMachine;

// One card on the table.
class GachaCard : public Component {
 public:
  void Lay(uint32_t scroll);  // face down
  void Turn();
  bool IsTurned() const;

  Live<Object> back;
  Live<ScrollCardBase> scb;
  List<Live<Object>> effects;  // a glow for the rarities from 2 on
};

class GachaScrollCanvas : public Component {
 public:
  void OnCardClick(int32_t index);  // turns it, and then enlarges it
  void OnSubPanelClick();
  void OnCloseClick();
  void Update() override;
  bool IsBusy() const;  // a card has just been turned

  List<Live<GachaCard>> scrollCardShowList;  // of five
  Live<GachaCard> singleCardShow;
  List<Live<Object>> randomFiveDrawBgList;
  Live<Object> singleDrawBg;
  Live<StateMachine> rootFSM;
  Live<Object> subPanelRoot;
  Live<ScrollCardBase> scrollSubCard;
  float cardAnimationTime = 1.5f, cardAnimationTimer = 0;
};

class GachaScrollResultMgr : public SingletonSmart<GachaScrollResultMgr> {
 public:
  void Show(Ref<Protocol::OperateItem> cards);  // one or five; it needs at least one
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GachaScrollCanvas> rootCanvas{"GachaScroll"};
};
