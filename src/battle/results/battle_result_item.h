// One page of the result screen. It credits the battle's awards, fills itself and plays one animation, after which the
// player may leave. A page has only the parts that its kind of battle needs; the others are null and are skipped.
#pragma once

#include "battle/results/fought_level.h"
#include "engine/component.h"
#include "engine/tween.h"

namespace Protocol {
enum MatchResult : int32_t;
struct BattleAward;
struct OperateItem;
struct PveAward;
}  // namespace Protocol

class Image;
class RankInfo;
class Slider;
class Text;
class UI_ItemLobbyShowNew;

class BattleResultItem : public Component {
 public:
  void Init(Ref<Protocol::BattleEndNotify> Ntf);

  // Matches against players.
  void InitPvP();
  void InitPvPRank();
  void InitPvPFriend();
  void InitPvPBrawl();
  void InitPvPArena();
  void InitChallenge();
  void InitBalance();
  void DealPvpAwards();

  // Levels (result_levels.cpp). InitPve runs one of the variants below it, then the animation.
  void InitPve(Protocol::MatchResult mr);
  void InitNormalPve(bool need);  // whether the level's challenges are shown
  void InitFetter();
  void InitMultipTeam();
  void InitShenYuan();
  void InitPveInifiniteEventNew();
  void InitPveTowerEvent();
  void InitPveGold();
  void InitPveFragment();
  void InitPveCollege();
  void InitAct();
  void InitGuildBattle();
  void MidAutumnLost();
  void ManMachineLost();
  void MultipTeamLost();
  void CheckNeedAdvice();
  void InitExp();
  void InitChallengeInfo(uint32_t uiLevelId);
  void OnHero();
  void OnSkill();
  void OnPet();
  // Both refresh what the player holds of the currency that the page shows.
  void UpdateStamina();
  void UpdateActivityStamina();

  // Awards (result_awards.cpp). Only JustStoreAwards credits; the others decide what the cells list.
  void JustStoreAwards();
  void JustStoreAwards(const Ref<Protocol::BattleAward>& award);
  void CheckAwardsHave(bool extraDrop);  // lists AwardList
  void InitNormalPveAwards();
  void DealWithPVEAwards();  // lists the first, the challenge and the repeated awards as one
  void DealWithPVEAwards(const Ref<Protocol::BattleAward>& awards, bool addLastAwards);
  void SetPveRewards(bool useFirst);
  // Fills the cells from itemIndex on, and doesn't change itemIndex.
  void InitNewItem(const Ref<Protocol::OperateItem>& list, bool extraDrop);
  void BindItem();

  // The animation (result_animation.cpp).
  void DoResultAnim();
  void SetScoreAnim(int64_t oldScore, int64_t newScore, int64_t doScore, float frame, Sequence& mainSeq);
  Tween AnimMoveX(Object* objMove, float startPosx, float endPosx, float duraction, bool visible);
  Tween AnimDoScale(Object* objScale, float fScale, float duraction);
  void LevelUp();

  List<Live<Object>> mBattleResultList;  // win, lose, draw
  List<Live<Object>> mCapList, objConditionList;
  List<Live<Text>> objAdviceList, m_ListTextChaDesc;
  Live<Object> objLvBar, objFloor;
  Live<Text> level, txtExp, exp;
  Live<Slider> slider;
  Live<Object> up, objLvMax;
  Live<Object> dropObj, objFightAgain, objAdvice;
  List<Live<Object>> listItemForAni, listItemForAdviceAni;
  List<Live<UI_ItemLobbyShowNew>> mItemList;
  size_t itemIndex = 0;  // the next free cell; may lie beyond the last
  Live<Object> itemParent;
  List<Live<Image>> objIconList;  // icons of the entry currency: beside the cost and beside the amount held
  Live<Text> costLose, currentStamina;
  Live<RankInfo> rankInfo;
  Live<Text> txtRankUp, txtRankDown, txtRankValue;
  List<Live<Text>> listObjRanks;
  Live<Object> objRankPanel;
  Live<Object> m_NormalLost, m_NoConditionLost;

  Ref<Protocol::BattleEndNotify> mNtf;
  Ref<Protocol::BattleAward> AwardList;
  uint32_t mExpAll = 0;  // of all awards that were credited
  bool needUiCondition = false, needDoLvBar = false, needRunLvBar = false, fightAgain = false, bFloor = false;
  bool needRank = false, needChallenge = false, needBalance = false, needGuildBattle = false;
  float startExpValue = 0, endExpValue = 0, addExp = 0;
  bool isLvlup = false;

 private:
  const Protocol::PveAward& Pve() const;  // an empty one when the end carries none
  Ref<Protocol::BattleAward> FirstOrRepeated() const;
  void FillCell(size_t cell, uint32_t item, uint32_t count, bool extraDrop);
  void ListCurrency(uint32_t item, uint32_t amount, bool extraDrop);
  void ListItems(const Ref<Protocol::OperateItem>& items, bool extraDrop);
  void ListFirstAndRepeated();

  void StoryWon();
  void StoryLost();
  void InfiniteWon();
  void InfiniteLost();
  void TowerLost();
  void OfferFightAgain();
  void ShowEntryCost();
  void ShowHeld(const EntryCurrency& currency);
  void OfferWhileHeld(const EntryCurrency& currency);

  Sequence SlideIn(Object* part, float overshoot, float x, int frames);
  Sequence OutcomeAnim();
  Sequence ConditionAnim(size_t row);
  Sequence ExpAnim();
  Tween FillBar(float from, float to);
  void AppendScore(Sequence& main);
  void AppendRewards(Sequence& main);
  void AppendAdvice(Sequence& main);
  void OnAnimEnd();

  EntryCurrency m_shownCurrency;
};

// The place of an outcome in lists of win, lose and draw. An unknown one counts as a loss.
size_t OutcomeIndex(Protocol::MatchResult result);
