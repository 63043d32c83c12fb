// The seasonal event that is played chapter by chapter, as it runs now: its settings, chapters, prices of stamina,
// achievements and ranking rewards.
#pragma once

#include "tables/chapter_event.h"

class Cells;

enum class StageActivityType { MidAutumn, Halloween };

// What a further purchase of stamina costs, and brings.
struct BuyMidLimit {
  uint32_t diamon = 0;
  int32_t id = 0;
  uint32_t num = 0;
};

class MidAutumnActivityStaticDataSingleton : public Singleton<MidAutumnActivityStaticDataSingleton> {
 public:
  void Load();       // once; it needs the server's clock
  void LoadForce();  // again, when another event begins
  void LoadAutumnBase();
  void LoadCost();
  void LoadAchieve();
  void LoadRank();
  MidStageInfo Parse(RowRef<LevelStaticData> data) const;

  List<RowRef<MidChapterInfo>> GetChapterInfo() const;
  RowRef<MidChapterInfo> GetChapterByID(int32_t chapterID) const;
  bool IsChapterComplete(int32_t chapterID) const;
  bool IsFirstComplete(uint32_t uid) const;  // whether to clear the level would be the first time
  bool isFinallyLock() const;                // whether the last chapter is open
  bool IsActivityStage(uint32_t level) const;

  RowRef<BuyMidLimit> GetLimit(int32_t index) const;  // from 0; the last one serves all further ones
  RowRef<MidRankCfg> GetRankCfg(uint32_t rank) const;
  RowRef<MidRankCfg> GetRankIndex(int32_t index) const;
  bool IsPersonRank(int32_t index) const;  // whether the reward is for a single place
  DateTime rankEndTime() const;

  RowRef<AchievementData> GetStaticData(uint32_t uiId) const;
  // One of each group: the first whose reward waits to be taken, or the last.
  List<RowRef<AchievementData>> GetMidAutumnAchieve(int32_t chapterID) const;

  uint32_t m_TalkID = 0;  // the dialogue at the first visit
  bool m_Init = false;
  // Lines of the ranking: label and points; colour, label and points for the first two places.
  std::string normalScoreText = "{0} <size=56>{1}</size>";
  std::string richScoreText = "<color=\"{0}\">{1} <size=56>{2}</size></color>";
  std::string firstColor = "#FF8929FF", secondColor = "#FFBA24FF";
  uint32_t ruleID = 9;
  std::string chapterBtnPic, chapterBtnPicOn;      // the tab of the last chapter
  std::string chapterExBtnPic, chapterExBtnPicOn;  // and of the others
  bool isShowRank = true;
  std::string m_BgName;
  Rows<&MidChapterInfo::m_ChapterID> chapters;
  uint32_t costID = 0;  // the item that is the event's stamina
  int32_t recoverTime = 0;
  uint32_t maxNum = 0, maxBuy = 0;
  RowList<BuyMidLimit> diamonCosts;
  Rows<&AchievementData::m_uiID> m_mapStaticData;
  RowList<MidRankCfg> m_Ranks;
  std::string rankStart, rankEnd;
  uint32_t rankItemID = 0;  // the item that is the event's points
  StageActivityType curActivityType{};
  bool showCoin = false, showDiamon = false;
  List<uint32_t> exItemDown, exItemUp;

 private:
  void ReadSettings(const Cells& row);
  void ReadChapters(const Cells& row);
};
