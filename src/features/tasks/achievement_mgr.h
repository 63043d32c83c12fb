// The screen of all achievements, in six tabs. AchievementPanel opens it; AchievementMgr is the screen itself.
#pragma once

#include "features/shared/claim_row.h"
#include "foundation/singleton_smart.h"
#include "tables/table.h"
#include "ui/owned_screen.h"

class GameCommonUnit;
class ScrollList;
class Sprite;

class AchievementItem : public ClaimRow {
 public:
  void BindItem(RowRef<AchievementData> data);
  void GetClick();
  void GoUI(int32_t jumpUI, uint32_t Id);
  static Ref<Sprite> LoadItem(uint32_t Id);  // an item's picture; null for item 0

  RowRef<AchievementData> dataRow;
};

class AchievementMgr : public SingletonSmart<AchievementMgr> {
 public:
  void Init();
  void OpenUI();
  void Hide();
  void SetTblList();
  void SortDic();
  void CateList();
  void BindTabName();
  void BindRed();
  // A tab goes by the name in its rows' column "Tab", which is also the language id of its label.
  bool CheckRed(std::string tab) const;
  void TabItemClick(std::string tab);
  void TabUpdate();
  void Redraw();
  void AwardRes(const Gains& gains);  // after a claim has been credited
  void Awake() override;

  Live<ScrollList> mContent;
  List<Live<Text>> tabList;       // each is named for its tab
  List<Live<Object>> tabRedList;  // and so is each of these
  Live<Object> OKPanel, emptyText;
  RewardCells awardList;
  Live<GameCommonUnit> mGameCommon;
  List<RowRef<AchievementData>> tblList;
  std::map<std::string, List<RowRef<AchievementData>>> tblDic;
  std::string lastTab;
};

class AchievementPanel : public SingletonSmart<AchievementPanel> {
 public:
  void LoadCanvas(bool show);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<AchievementMgr> mCanvas{"Achievement", [this] { mCanvas->Redraw(); }};
};
