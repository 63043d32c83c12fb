// The seasonal event's main screen: the stages of a chapter, and the event's items.
#pragma once

#include "engine/component.h"
#include "tables/chapter_event.h"
#include "ui/items/reward_row.h"

class Button;
class GameCommonUnit;
class Image;
class MidChapterTabs;
class ScrollView;
class Text;

// An item with the player's count of it.
class ActivityItemShow : public Component {
 public:
  void InitWithItem(uint32_t itemID);
  void UpdatePanel();

  uint32_t m_ItemID = 0;
  Live<Image> icon;
  Live<Text> numText;
};

// A strip of the event's items, which follows the bag.
class ActivityShowPanel : public Component {
 public:
  void UpdateItems();
  void Awake() override;

  List<Live<ActivityItemShow>> shows;
  int32_t m_Type = 0;  // 0: the lower strip's items; else the upper one's
};

class MidAutumnStage : public Component {
 public:
  void InitWithCfg(RowRef<MidStageInfo> stage);
  void HandleGoBattle();
  void HandleRepeatBtn();  // sweeps

  RowRef<MidStageInfo> m_StageInfo;
  Live<Text> m_StageName, m_CostText;
  Live<Image> m_CostIcon;
  Live<Button> m_FightBtn;
  Live<Object> m_RepeatBtn, m_FirstImage, m_RepeatImage, newImage;
  RewardCells m_ItemShowList;

 private:
  bool IsLocked() const;
};

class MidAutumnCanvas : public Component {
 public:
  void Refresh();
  void Redraw();
  void RefreshEgg();  // the score and both strips
  void RefreshChapterList();
  void RefreshStageList();
  void RefreshHint();
  void UpdateCoin();
  void SetCurrentChapter(RowRef<MidChapterInfo> chapter);
  void ChooseChapterID(int32_t chapterID);
  void ChangeToNextStage(uint32_t levelID);
  void ChangeToStage(MidAutumnStage* cell);
  void ShowStages(bool show);  // they make room for the achievements

  void HandleCloseBtn();
  void HandleRuleBtn();
  void HandleRankBtn();
  void HandleAchieveBtn();
  void HandleShopBtn();

  Live<Image> m_BgSprite, m_ChapterImage, scoreImage;
  Live<Text> m_MeetLevelText, completeText, scoreText;
  Live<MidChapterTabs> chapterTabs;
  List<Live<MidAutumnStage>> m_Stages;
  Live<ScrollView> rect;
  Live<GameCommonUnit> gameCommonUnit;
  Live<Object> m_AchieveRoot;  // holds the achievements and the ranking
  Live<Object> stageRoot, achieveHint, rankBtn;
  List<Live<Object>> showPanels;  // decorations, by StageActivityType
  Live<ActivityShowPanel> upPanel, downPanel;
  int32_t m_Chapter = 1;
};
