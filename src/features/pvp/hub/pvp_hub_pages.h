// Two pages of the hub: the fast match, and the modes that are open at times.
#pragma once

#include "engine/graphic.h"
#include "features/pvp/arena/arena_canvas.h"
#include "tables/timed_battles.h"

class PVPMatchCanvas : public Component {
 public:
  void OnFastMatchClick();
  void OnMoreModelClick();
  void OnRuleClick();
};

class PVPTimeLimitCanvas : public Component {
 public:
  void Init(ePVPTimetLimitType type);  // turns to the page of that type; None keeps the page
  void UpdateContent();
  void UpdateEnterBtn();
  bool CheckInOpen() const;
  void OnPageClick(bool isRight);
  void Enter(ePVPTimetLimitType type);  // refused when it has no page, as after its season
  void OnEnterClick();
  void OnRuleClick();
  void OnShopClick();

  Live<Text> timeText, ruleText;
  Live<Image> bgImage, enterImage;
  Live<Object> leftBtnObj, rightBtnObj;
  Live<ArenaConfirmPopup> arenaConfirmPopup;
  int32_t curPageNum = -1;  // until the pages are known
  bool isCheckDate = false;
  List<uint32_t> dataIdList;
  RowRef<PVPTimeLimitStaticData> curData;  // null while no mode has its season

 private:
  void ShowPage();
  void RefuseEntry();
};
