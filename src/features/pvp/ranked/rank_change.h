// How a change of rank is shown: star by star, from grade to grade, and in the top grades by the place on the
// leaderboard. Only the sample on F1 in content/Developer/RankChange.xml plays it.
#pragma once

#include "engine/animator.h"
#include "engine/graphic.h"
#include "engine/routine.h"
#include "foundation/singleton_smart.h"

class Canvas;
class RankInfo;
class UI_ItemLobbyShowNew;

enum class RankAction { NoAction, NoActionDown, GetStar, LoseStar, GetGrade, LoseGrade };

struct RankStanding {
  uint32_t grade = 0, star = 0, rank = 0;  // the rank is the place on the leaderboard
};

struct RankEffectAction {
  RankAction rankAction{};
  uint32_t grade = 0, star = 0, numberID = 0, rank = 0;
  bool operator==(const RankEffectAction&) const = default;
};

List<RankEffectAction> RankSteps(RankStanding from, RankStanding to);

class RankStar : public Component {
 public:
  void Reset();
  void ShowBG();
  void HideBG();
  void ShowStar();
  void HideStar();
  void ShowAction();
  void BreakAction();

  Live<Object> starObj, starBGObj, starShowVFXObj, starBreakVFXObj;
  Live<Animator> starAnimator;
};

class RankCanvas : public Component {
 public:
  Live<Image> rankImage;
  Live<Animator> rankImageAnimator;
  Live<RankInfo> rankInfo;
  Live<Object> upVFXObj, downVFXObj, closeObj, noDwonTipObj, singleStarContainer, doubleStarContainer;
  List<Live<RankStar>> singleStarList, doubleStarList;  // for odd and even numbers of stars
};

class RankMgr : public SingletonSmart<RankMgr> {
 public:
  void Show(uint32_t sourceGrade, uint32_t sourceStar, uint32_t sourceRank, uint32_t targetGrade, uint32_t targetStar,
            uint32_t targetRank, bool isWin);
  void Close();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  Routine ShowAsync(List<RankEffectAction> steps);
  void UpdateText(const RankEffectAction& step);

  Live<Canvas> mCanvas;
  Live<RankCanvas> rootCanvas;
  float intervalTime = 0.5f;  // of a star
  bool isFinished = true;

 private:
  float ShowStep(const RankEffectAction& step, bool is_first);  // returns how long it lasts
};

class SeasonAwardUnit : public Component {
 public:
  void UpdataData(uint32_t grade);

  Live<UI_ItemLobbyShowNew> awardItem1, awardItem2;
  Live<Object> item2Obj;
};

// What every third grade pays at the end of a season. No screen opens it.
class SeasonAwardPanel : public Component {
 public:
  void ShowAwardPanel();

  List<Live<SeasonAwardUnit>> seasonAwardList;
  uint32_t startGrade = 1;
};
