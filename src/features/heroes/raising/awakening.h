// The tab of the hero details that awakens a hero: first a task, then items. One hero's awakening runs at a time.
#pragma once

#include "features/heroes/skills/skill_tab.h"

class Text;
class UI_ItemLobbyShowNew;

class CanvasHeroWakeup : public SkillTipsScreen {
 public:
  void OnSkillClick();
  void OnStartWakeUpClick();
  void OnGetMisComClick();  // ends either step

  Live<Text> txt_get;
  Live<Image> img_smallDrawing, img_skill;
  Live<Object> objBtnWakeUpStart;

  Live<Object> misTask;
  Live<Text> txt_misFriendship, txt_misLevel, txtDiamonds;
  Live<Object> img_gou, img_gou1;  // the ticks of those two lines
  Live<Object> objBtnWakeUpCom;

  Live<Object> misItem;
  List<Live<UI_ItemLobbyShowNew>> wakeItemList;
  Live<Object> objBtnWakeUPItem;

  Live<Object> misCom, objWakeSuc, tranEffect;
};

class HeroWakeUpMgr : public SingletonSmart<HeroWakeUpMgr> {
 public:
  void Show(HeroRecord dbh);
  void UpdateWakeUpPanel();  // does nothing while the tab is closed
  void TryWakeUp();
  void TryFinishMis();
  void ShowWakeUpCom(uint32_t awakenedId);  // celebrates, and asks for the awakened drawing in the lobby
  void DestroyCanvas();
  void Awake() override;

  void InitUI();
  void InitFirstStep(bool setGou);

  OwnedScreen<CanvasHeroWakeup> rootCanvas{"HeroWakeUp", [this] { UpdateWakeUpPanel(); }};
  uint32_t heroId = 0;

 private:
  bool ShowItems(bool with_counts);  // whether the player has them
};
