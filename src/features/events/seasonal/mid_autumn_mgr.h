// The seasonal event: its main screen, achievements and ranking. The rules are static.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/chapter_event.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct ActivityRankInfo;
struct RankPlayerInfo;
}  // namespace Protocol

class Image;
class MidAutumnAchieveCanvas;
class MidAutumnCanvas;
class MidRankCanvas;

// One reward band of the ranking: a single place with the player who holds it, or a range of places with their scores.
struct MidRankBase {
  RowRef<MidRankCfg> band;
  Ref<Protocol::RankPlayerInfo> player;  // null for a range
  uint32_t minScore = 0, maxScore = 0;
};

class MidAutumnMgr : public SingletonSmart<MidAutumnMgr> {
 public:
  void Show();
  void EnterStage(uint32_t levelId);  // opens on its chapter, scrolled to the stage after it
  void CloseCanvas();
  // These two open only inside the main screen.
  void ShowAchieveCanvas();
  void ShowRankCanvas();
  void CloseAchieveCanvas();
  void CloseRankCanvas();
  void ShowRank(const List<Ref<Protocol::ActivityRankInfo>>& entries);
  void GetAchiAfter();  // after a claim has been credited
  void RefreshHint();
  void UpdateCoin();
  int32_t m_Chapter() const;  // the main screen's; 0 when it is closed

  static uint32_t activityCoin();
  static uint32_t activityCoinTimes();  // purchases made
  static uint64_t nextRecoverTime();
  // Marks a won stage, and has the next opening announce the final chapter if this win opens it.
  static void CompleteStage(uint32_t levelId);
  static std::optional<List<RowRef<MidStageInfo>>> GetStageByChapterID(int32_t chapterId);
  static bool CheckHasReward(uint32_t achievementId);  // whether it is unclaimed
  static int32_t GetAchieveCompleteTimes(RowRef<AchievementData> achievement);
  static uint32_t GetAchieveTarget(RowRef<AchievementData> achievement);
  static bool CanGetReward(RowRef<AchievementData> achievement);
  static uint32_t GetCompleteAchieveSize(int32_t chapterId);  // the claimed ones among those that show
  static bool CheckHintByChapter(int32_t chapterId);
  static std::string ParsePath(std::string name);
  static void ShowPicture(Image* image, std::string name);

  void Awake() override;

  OwnedScreen<MidAutumnCanvas> rootCanvas{"MidAutumn", [this] { Redraw(); }};
  OwnedScreen<MidAutumnAchieveCanvas> m_AchieveCanvas{"MidAchieve", [this] { RedrawAchievements(); }};
  OwnedScreen<MidRankCanvas> m_RankCanvas{"MidRank"};
  List<MidRankBase> m_RankList;
  int32_t myIndex = -1;  // the row of m_RankList that holds the player's score

 private:
  void Redraw();
  void RedrawAchievements();
};
