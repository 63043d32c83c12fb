// The hub of all modes in which players meet. Its states are its own pages (the fast match, the ladder, the timed
// modes) and the modes that have screens of their own; those close through OnBackClick, which leads back to their page.
//
//   UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::Rank);
#pragma once

#include "engine/button.h"
#include "features/pvp/hub/pvp_hub_pages.h"
#include "net/protocol/match.h"
#include "ui/owned_screen.h"
#include "ui/ui_lobby_singleton.h"

class GameCommonUnit;
class PVPRankCanvas;
class UI_BtnLockSet;

class PVPCanvas : public Component {
 public:
  void ShowModleSelect();
  void OnMatchModelClick();
  void OnRankModelClick();
  void OnChallengeModelClick();
  void OnTimeLimitModelClick();
  void OnBackClick();
  void OnDailyBonusClick();
  void OnWeeklyBonusClick();
  void OnFastMatchClick();
  void OnGoGloryStoryClick();
  void HandleManMachineClick();
  void OnMatchMachineClick();

  Live<Object> rootContent, modelPart, matchPart, rankPart, timeLimitPart;  // the pages are loaded into these
  Live<GameCommonUnit> gameCommonUnit;
  Live<Button> btnBack, btnChallenge, m_ManchineBtn;
  Live<Canvas> buttomInfoCanvas;
  Live<Text> textChallengeOpenTime;
  Live<Object> objChallengeLock, objChallengeFx;
  Live<UI_BtnLockSet> btnChallengeLockSet;
  Live<Object> dailyTipObj, weeklyTipObj, dailyLightObj, weeklyLightObj;  // a chest of that kind can be claimed
};

class UI_PVPPanelMgr : public SingletonSmart<UI_PVPPanelMgr> {
 public:
  using eState = ePvpPanelState;

  void Show(eState state);  // None is the page that was left last
  static bool CheckStateOpen(eState state);
  void Init(eState state);
  void SwitchState(eState state);
  void SetCurState(eState state);  // remembered across a battle
  void OnBackClick();
  void DestroyCanvas();
  void SetCanvasShow(bool show);
  void LoadTimeLimitCanvas(ePVPTimetLimitType type);
  void eRank();
  void FliterGCMCurrency();
  // Records the match and opens team selection. The lists are those of a ranked match.
  void SendMatchMsg(Protocol::MatchType type, uint32_t levelId, List<uint32_t> freeScrollList = {},
                    List<uint32_t> banHeroList = {}, List<uint32_t> listBanScroll = {});
  void UpdateChallengeBtnState(uint64_t sTime, uint64_t eTime, uint32_t bId);  // in seconds of the server's clock
  static bool CheckTipEvent();
  void Awake() override;

  OwnedScreen<PVPCanvas> rootCanvas{"PVP", [this] { Redraw(); }};
  OwnedScreen<PVPMatchCanvas> matchCanvas{"PVPMatch"};
  OwnedScreen<PVPRankCanvas> rankCanvas{"PVPRank", [this] { RedrawRank(); }};
  OwnedScreen<PVPTimeLimitCanvas> timeLimitCanvas{"PVPTimeLimit", [this] { RedrawTimeLimit(); }};
  eState curState = eState::None;

 private:
  void ShowPages(eState state);
  void AskForChallengePeriod();
  void Redraw();
  void RedrawRank();
  void RedrawTimeLimit();
};
