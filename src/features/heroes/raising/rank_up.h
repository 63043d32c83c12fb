// The tab of the hero details that raises the rank, and with it life and speed; and the screen of the result.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class Button;
class Text;
class UI_ItemLobbyShowNew;

class RankUpCanvas : public Component {
 public:
  void OnRankUpClick();

  Live<Text> lvText, nextLVText;
  // Life, then speed: now, after the step, and the increase.
  List<Live<Text>> baseAttributeList, addAttributeList, addAttributeListGreen;
  List<Live<UI_ItemLobbyShowNew>> itemList;
  Live<Text> goldText;
  Live<Button> upgradeButton;
  Live<Object> btnOKObj, btnMaxObj;
  List<Live<Object>> maxDisabledObj;  // what the highest rank hides
};

class RankUpMgr : public SingletonSmart<RankUpMgr> {
 public:
  void Show(HeroRecord dbh);
  void UpdateCurrentPanel();  // does nothing while the tab is closed
  void OnRankUpButtonClick();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<RankUpCanvas> rootCanvas{"JumpRankupPanel", [this] { UpdateCurrentPanel(); }};
  uint32_t heroId = 0;
};

class RankUpResultCanvas : public Component {
 public:
  void Hide();
  void Awake() override;

  Live<Text> targetLevel;
  Live<Text> targetHP, targetSpeed;            // where the step left it as it was
  Live<Text> targetGreenHP, targetGreenSpeed;  // where it rose
};

class RankUpResultMgr : public SingletonSmart<RankUpResultMgr> {
 public:
  void Show(HeroRecord hero);  // with his new rank
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<RankUpResultCanvas> rootCanvas{"RankUpResult"};
};
