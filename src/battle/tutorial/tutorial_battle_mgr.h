// The tutorial of the battle that is fought, if its level has one: a script that leads through it (battle_tutorial.h),
// or a panel that introduces one card.
#pragma once

#include "engine/math.h"
#include "foundation/singleton_smart.h"
#include "tables/tutorials.h"

class ScrollCardBase;
class Text;

class TutorialBattleScrollTip : public Component {
 public:
  void OnCloseClick();

  Live<Text> contentText;
  Live<ScrollCardBase> scrollCardBase;
};

class TutorialBattleMgr : public SingletonSmart<TutorialBattleMgr> {
 public:
  bool IsInTutorial() const;
  void CheckShowScrollTip();  // at each phase of the player's heroes until the panel is closed
  void CloseScrollTip();
  // A bubble at the world position, a box, or a story dialogue with `end` after it, as the table says for that tip.
  void ShowBattleTip(int tIndex, std::string tLang, Vector2 pos, std::function<void()> end);
  Vector2 GetTipPos(int index) const;
  void ResetTipParent(bool isReset);  // of curChild: the battle's action area, or back

  void DataAnalysisBattleEnter();
  void DataAnalysisBattleClear();
  void DataAnalysisBattlePass();

  void Awake() override;

  RowRef<TutorialBattleSataticData> curTbs;  // null in other battles
  Live<TutorialBattleScrollTip> scrollTipCanvas;
  Live<Object> systemBtnObj, logBtnObj;
  Live<Object> popupsObj;  // holds what lies over the battle until the player closes it
  List<Live<Object>> tipPosList;
  Live<Object> curChild;

 private:
  void MakeTips();
};
