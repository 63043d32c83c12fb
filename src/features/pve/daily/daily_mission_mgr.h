// The daily hub: a tile for each daily mode, with its lock and what is left of it today.
#pragma once

#include "engine/graphic.h"
#include "tables/battle_hubs.h"
#include "ui/owned_screen.h"

class GameCommonUnit;

// Of the number that a configuration key allows a day, what a statistic has not used yet.
uint32_t TriesLeft(std::string_view config_key, uint32_t statistic);

class DailyMisiionItem : public Component {
 public:
  void Init(RowRef<SortDailyInfoData> row);
  void OnClickItem();

  Live<Image> img_icon, img_word, img_tag;
  Live<Text> titleText;  // stands in for a missing picture of the title
  Live<Object> img_lock;
  Live<Text> txt_lockTime, txt_times, txt_limitTime;  // each is shown with its parent
  RowRef<SortDailyInfoData> data;
  bool timeLimit = false;  // no tries are left today

 private:
  void ShowExtraLine();
};

class DailyMissionCanvas : public Component {
 public:
  void InitUIItems();
  void OnGoldClick();
  void OnFragmentClick();
  void OnCackClick();
  void OnDailyEventClick();
  void Hide();

  Live<Image> m_imgDailyBGImage;
  Live<GameCommonUnit> gameCommonUnit;
  List<Live<DailyMisiionItem>> dailyMisItems;
  // Never written: a template or a script closes the gold challenge with them.
  Live<Text> countGoldText;
  Live<Object> cdGoldObj;
};

class DailyMissionMgr : public SingletonSmart<DailyMissionMgr> {
 public:
  void Show();  // and goes on into the mode that the lobby remembers, if any
  void GotoState(DailyType type);
  void ShowTower();
  void ShowShenYuan();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<DailyMissionCanvas> rootCanvas{"DailyMission", [this] { rootCanvas->InitUIItems(); }};
};
