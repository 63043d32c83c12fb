// The lobby: who the player is, their hero, and a button for each feature. It exists while the scene "03-Lobby" is
// loaded; full screens hide it and bring it back refreshed. Its buttons are in lobby_buttons.cpp, its red dots in
// lobby_red_dots.cpp, its hero in lobby_hero.cpp.
#pragma once

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/tween.h"
#include "tables/table.h"
#include "ui/loading_canvas_mgr.h"

namespace Protocol {
struct SundryInfo;
}

class AlphaSequence;
class GameCommonUnit;
class NextSystemMgr;
class PosSequence;
class TutorialTipShow;
struct HeroTalkLangStaticData;

class UI_LobbyEvent : public SingletonSmart<UI_LobbyEvent> {
 public:
  void ShowLobby(bool show, bool check);
  bool IsRootShow() const;
  void ShowParticle(bool show);
  void RefreshName();
  void UpdatePlayerLvShow();
  void UpdateMainBg();
  void UpdateNextSystemShow();
  void SetAdventureEffect();
  void ShowLockHint(std::string id);
  bool CheckPopup(bool checkAdv, bool checkPop);  // whether a popup opened
  void ChcekPanel();                              // opens the screen that a battle's result asked for
  void CheckCommonTip();                          // suggests what to play
  void CloseCommonTip();
  void OnCreateHeroModelAsyncFinished();

  void Awake() override;
  void Start() override;
  void Update() override;
  void OnDestroy() override;
  void StartEnd();
  // Empty: places for scripts to put their own steps in.
  void AwakeStart(), InitAwake(), AwakeEnd(), StartStart(), StartTest(), CheckFirst(), ShowCommonTip();

  // Buttons; tutorials and links of other screens press them as well.
  void OnShopClick(), OnShopSummonClick(), OnScrollClick(), OnRemClick(), OnPvpClick(), OnAdvClick(), OnGardenClick(),
      OnDailyClick(), OnPackageClick(), OnPokedexClick(), OnLeadBoardClick(), OnMailBoxClick(), OnMaterialClick(),
      OnSummonClick(), OnStrengthenClick(), OnNoviceCollectionClick(), OnTaskClick(), OnForeshowClick(), OnSignClick(),
      OnActivityClick(), OnFirstRechargeClick(), OnFirstBuyClick(), OnVipClick(), OnGuildClick(),
      OnChangeHeroDrawingClick(), OnChangeBgClick(), OnPhoneClick(), OnEventClick(), OnSevenDaytTaskClick(),
      OnLevelRechargeBagClick(), OnTimeGiftClick(), OnPushGiftClick(), OnBillBoardClick(), OnTestLevelClick(),
      OnGoldMateClick(), ChallengeTest();

  // Red dots.
  void CheckTeam();
  void CheckPet();
  void CheckBagTip();
  void CheckMailTip();
  void CheckFriendTip();
  void CheckCommission();
  void UpdateGardenRedpoint();
  void CheckLevelGiftBag();

  // The hero.
  void UpdateMainDrawing();
  void UpdateMainDrawing(Ref<Protocol::SundryInfo> si2);  // after the player has chosen another hero, who then greets
  void LoadHeroTalkPreb(uint32_t sex);
  void PlayHeroTween();
  void UpdateHeroTalk();
  void OnDrawingClick();
  void PlayHeroTalkVoice(RowRef<HeroTalkLangStaticData> htls, std::string strContent);
  void CloseHeroTalk();
  void StopHeroTalkVoice();

  Live<Canvas> lobbyCanvas;
  Live<Object> mainRoot;  // what a full screen hides
  Live<ParticleList> particleList;
  Live<GameCommonUnit> gameCommonUnit;
  Live<Text> roleNameText, roleLvText, levelBagTimeText, timeGiftTimeText;
  Live<Image> roleExpFillImage, bgImage, nextSystemIconImage;
  Live<Object> objLvMax, testLevelContainer, tutorialMaskImage, Adventure, adventureEffect, VFXGameObj;
  Live<TutorialTipShow> tipShow;  // the suggestion
  Live<NextSystemMgr> nextSystemPanel;
  Live<Object> nextSystemBtn;  // hidden once everything is open
  bool m_AutoRem = false;      // the cards open on their recommended decks; their screen clears it

  Live<Object> shopHint, shopSummonHint, taskCompleteHint, activityHint, guildRemind, sevenDayTaskRemind,
      pushGiftRemind, pvpRemind, phoneHint, timeLimitGiftRemind, firstRechargeRemind, teamHeroHint, summonRemind,
      m_BagTipIcon, gardenRedpoint, commissionRemind, dailyLogonRemind, signHint, collectionHint;
  Live<Object> firstRechargeBtn, levelBagBtnObj, levelBagStaminaBtn, levelBagGoldBtn, objDailyLogon;

  Live<Image> heroImage;  // takes clicks only while it floats
  Live<Text> heroNameText, heroNameTextFemale, talkContentText;
  Live<Object> objMale, objFemale, heroTalkContainer;
  Live<CanvasGroup> changeBtnGroup;
  Live<PosSequence> heroImagePosSequence;
  Live<AlphaSequence> heroImageAlphaSequence;
  uint32_t curTalkHeroId = 0;
  bool isPlayHeroTalk = true;  // once the drawing has slid in
  Tween tweener;
  float waitLen = 5;  // seconds until the bubble closes
  std::string curVoiceStr;

 private:
  void UpdateRedDots();
  void UpdateFirstRecharge();
  void PopUpBillBoard();
  void StartFloating();
  void StopFloating();
  void Say(RowRef<HeroTalkLangStaticData> row, const std::string& line);

  std::string m_line;  // the last that the hero said
};
