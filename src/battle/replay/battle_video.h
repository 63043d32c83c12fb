// The lobby's list of selected replays, one page for each kind of battle.
#pragma once

#include "tables/rows.h"
#include "ui/owned_screen.h"

class Button;
class HeadIcon;
class Image;
class Text;
class UI_HeroIconShow;
struct ReplayPlayer;
struct VideoInfoData;
struct VideoSheetData;

// One of an entry's two players.
class BattleVideoSide : public Component {
 public:
  void Show(const ReplayPlayer& player, const std::string& rankText);

  Live<HeadIcon> m_HeadIcon;
  Live<Text> m_RankText, m_PlayerNameText;
  Live<Image> m_GradeImage;
  List<Live<UI_HeroIconShow>> m_listHeroes;
};

class BattleVideoItem : public Component {
 public:
  void Init(RowRef<VideoInfoData> data);
  void OnPlayBtnClick();

  Live<BattleVideoSide> m_Blue, m_Red;  // left and right
  RowRef<VideoInfoData> m_VideoInfoData;
};

class BattleVideoCanvas : public Component {
 public:
  void TurnPage(int32_t step);
  void ShowPage();
  void OnRuleClick();
  void OnExitClick();
  void Start() override;

  Live<Object> m_GameModeSelectLeftBtn, m_GameModeSelectRightBtn, m_RuleButton;
  Live<Object> m_BattleVideoItem;  // the original of the entries
  Live<Text> m_CurrentGameModeText;
  int32_t m_CurrentPage = 1, m_TotalPages = 0;  // from 1
  List<RowRef<VideoSheetData>> m_listvideoSheetDatas;
};

// Shows the lobby's button where the remote switch "ShowBattleVideo" is 1.
class BattleVideoMgr : public SingletonSmart<BattleVideoMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void Awake() override;
  void Start() override;

  OwnedScreen<BattleVideoCanvas> m_RootCanvas{"BattleVideo"};
  Live<Button> m_BattleVideoBtn;
};
