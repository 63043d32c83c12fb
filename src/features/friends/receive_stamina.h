// The window in which the stamina that friends have given is taken, up to a daily limit.
#pragma once

#include "ui/owned_screen.h"

class Button;
class PlayerLine;
class Text;

class ReceiveStaminaItem : public Component {
 public:
  void ReceiveClick();

  Live<PlayerLine> player;
  Live<Text> staminaNum;
};

class CanvasReceiveStamina : public Component {
 public:
  void GiveMax();  // takes as many gifts as the limit allows
  void Close();

  Live<Object> itemPrefab, emptyTip;
  Live<Text> countText;
  Live<Button> takeButton;
};

class ReceiveStaminaMgr : public SingletonSmart<ReceiveStaminaMgr> {
 public:
  void LoadReceiveStaminaCanvas(bool show);
  void Init();  // fills the window if it is open
  void TakeFriendStaminaRes(const List<uint64_t>& roleIds);
  static bool CheckHaveStamina();  // whether a gift waits and may still be taken today
  static int32_t totalMaxCount();

  void Awake() override;

  OwnedScreen<CanvasReceiveStamina> rootCanvas{"ReceiveStamina", [this] { Init(); }};
};
