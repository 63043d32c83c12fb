// The screen on which every battle ends. It shows a hero and hands the end to the page for that kind of battle; from
// here the player leaves for the lobby or fights again.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
enum PveType : int32_t;
struct BattleAward;
struct BattleEndNotify;
}  // namespace Protocol

class BattleResultItem;
class Image;

class CanvasBattleResult : public SingletonSmart<CanvasBattleResult> {
 public:
  enum Page { kStory, kCommon, kRanked, kTower, kChallenge, kFetter, kAbyss, kGuildBoss };

  static BattleResultItem* ShownPage();  // null while no result shows

  void BattleResultNtf(Ref<Protocol::BattleEndNotify> ntf);
  void BattleResult();
  void InitIcon1();
  std::string GetImgAddress(uint32_t heroId) const;  // empty for a hero without a drawing
  void HandleLevelUnlockInfo();                      // marks a won level and its challenges; may run repeatedly

  void LeaveBattle();
  void OnReplayClick();  // fights the same level again

  void ShowLevelUp();
  void CloseLevelUp();

  // For scripts.
  void PlayerExp();
  void ChangeLayer(Object* trans, int layer);
  void SweepLevel(Ref<Protocol::BattleAward> ba, Protocol::PveType pt);
  void CloseSweep();

  void Awake() override;

  List<Live<BattleResultItem>> battleResulType;  // by Page
  Live<BattleResultItem> curItem;
  Live<Object> mLevelUpPanel, mRankPanel;
  List<Live<Object>> mResultImageList;  // win, lose, draw
  Live<Object> mRoot;
  Live<Image> mIcon;
  Live<Object> objHeroBg, mScreenClick;
  Protocol::PveType mPveMatchType{};
  Ref<Protocol::BattleEndNotify> mNtf;
  int32_t index = 0;  // the match type less 1, or the number of match types plus the PvE type

 private:
  void Classify();
  void ShowDrawing(uint32_t heroId);
  void HideContent();
};
