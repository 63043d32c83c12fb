// The guild screen's boss tab: the bosses a page at a time, and the rankings of members and of guilds.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct GuildBattleRankInfo;
}

class Button;
class GameCommonUnit;
class GuildBattlePreviewPopup;
class Image;
class PlayerLine;
class Text;
class UI_ItemLobbyShowNew;

class GuildBattleBossItem : public Component {
 public:
  void Init(int32_t iBossId);
  void OnOpenClick();
  void OnStartClick();
  void OnPreviewClick();
  void OnGetAwardClick();

  Live<Text> nameText;
  Live<Image> drawingImage;
  Live<Button> openBtn, startBtn, getBtn;
  List<Live<Image>> progressImageList;  // by stage, like the texts
  List<Live<Text>> progressTextList;
  List<Live<Object>> bgObjList;
  int32_t curBossId = 0;
};

// Asks whether to pay for opening a boss.
class GuildBattleChallengePopup : public Component {
 public:
  void Show(int32_t iBossId);  // where it is free, opens it without asking
  void ShowPrice();
  void OpenChallenge();

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Image> costImage;
  Live<Text> costText;
  int32_t curBossId = 0;
  bool bCanChallenge = false;
};

class GuildBattleRankItem : public Component {
 public:
  void Init(const Protocol::GuildBattleRankInfo& info, int32_t iRankIndex);
  void OnAwardClick();

  Live<Text> nameText, scoreText;
  Live<Object> rankNumObj;
  List<Live<Object>> rankIconList;              // for the first places
  List<Live<Object>> bgObjList, awardIconList;  // for the first place, the next two, and all others
  List<Live<Image>> rankNumList;
  int32_t rank = 0;  // from 1
};

class GuildBattleCanvas : public Component {
 public:
  void ShowBossPage(int32_t page);
  void UpdateBossItem();
  void InitRank(const List<Ref<Protocol::GuildBattleRankInfo>>& rankInfos);
  void ShowRankAwardPopup(int32_t iRank);  // nothing for a rank without a reward

  void OnBackClick();
  void OnRankTogClick(bool bIsWorld);  // of guilds, or of members
  void OnLeftClick();
  void OnRightClick();

  void Start() override;
  void Update() override;
  void OnDestroy() override;

  void UpdateMyRank(int32_t iRank, int32_t iScore);  // from 0; -1 for none

  Live<GameCommonUnit> gameCommonUnit;
  Live<Text> leftTimeText, pageText;
  Live<Object> leftBtn, rightBtn;
  List<Live<GuildBattleBossItem>> boosItemList;  // one page
  Live<Object> rankItemObj, rankAwardPopup;
  Live<UI_ItemLobbyShowNew> rankAwardItem;
  // The player's own line.
  Live<PlayerLine> ownLine;
  Live<Text> scoreText;
  Live<Object> noRankTipObj, rankNumObj;
  List<Live<Image>> rankNumList;
  Live<GuildBattleChallengePopup> openChallengePopup;
  Live<GuildBattlePreviewPopup> previewPopup;
  int32_t curPageIndex = 0;
  int64_t lastLeftHour = -1;

 private:
  bool m_ranksGuilds = false;
};
