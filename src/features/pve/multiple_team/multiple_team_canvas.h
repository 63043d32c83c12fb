// The multiple-team event's screen and its widgets. All of them draw the chosen chapter from MultipleTeamModel.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "tables/coop_event.h"
#include "tables/levels.h"
#include "ui/items/reward_row.h"

namespace Protocol {
struct DBTeamInfo;
}

class GameCommonUnit;
class UI_HeroIconShow;

enum class eCenterItemState { Win, Progress, NotPass };

// A level on the chapter's track.
class CenterItem : public Component {
 public:
  void Init(int32_t datasIndex, int32_t total);  // `total` is the index of the chapter's last level

  void SetBgActive(int32_t i, int32_t total);
  void StateShow(eCenterItemState state);
  void SetMainImage(int32_t index);

  Live<Object> m_BgLeft, m_BgCenter, m_BgRight, m_BgRightLine;
  Live<Object> m_BgCenterLeft, m_BgCenterRigth;  // the lit track on either side
  Live<Object> m_WinImage, m_ProgressImage, m_NotImage, m_FrontIcon, m_AwardPreview;
  Live<Image> m_MainImage;
  eCenterItemState m_eCenterItemState = eCenterItemState::NotPass;
};

// A chapter's tab.
class DifCtlItem : public Component {
 public:
  void Init(int32_t index, const MultipleTeamInfoChapter& chapter);
  void OnClick();
  bool Check() const;  // whether the player may change to it; with a hint

  Live<Text> m_ChapterName;
  Live<Object> m_CheckMark;  // dims it while it isn't chosen
  int32_t m_CurrentIndex = 0;
};

// A team slot's tab.
class TeamToggleItem : public Component {
 public:
  void Init(int32_t datasIndex);
  void OnClick();

  Live<Text> m_TeamTextNumber;
  Live<Object> m_CheckMark;
  int32_t m_CurrentLevelIndex = 0;
};

// What clearing the whole chapter brings: the first time, and later.
class AwardShowPanel : public Component {
 public:
  void Init();
  void OnCloseButton();

  RewardCells m_TopItemList, m_BottomItemList;
};

class MultipleTeamCanvas : public Component {
 public:
  void Refresh();
  void ShowChapter();
  void ShowTeam(const Ref<Protocol::DBTeamInfo>& team);
  void ShowLevel(const LevelStaticData& level);
  void ShowStaminaPanel(bool isShow);

  void OnClickStartButton();
  void OnClickEditTeam();
  void OnClickResetButton();
  void OnClickAwardPreview();
  void OnClickRule();
  void OnClickCloseButton();
  void Update() override;

  void UpdateDropItem(const LevelStaticData& level);

  Live<Image> m_BgSprite;
  Live<GameCommonUnit> gameCommonUnit;
  List<Live<DifCtlItem>> difCtlItems;
  List<Live<CenterItem>> centerItems;
  List<Live<TeamToggleItem>> teamToggleItems;
  List<Live<UI_HeroIconShow>> heroIconShows;  // by position in the team
  Live<Object> m_UsedImg;
  Live<Text> m_LevelName, m_LevelInfo, m_DropName, m_StartButtonText;
  RewardCells m_DropItemList;
  Live<Image> m_StartButtonImage;
  Live<Button> m_ResetButton;
  Live<AwardShowPanel> m_AwardShowPanel;
  Live<Object> m_StaminaRecoverPanel;
  Live<Text> m_nextCoverTime, m_totalCoverTime;
  bool m_isUpdateTime = false;
};
