/*
 * Runs the lobby's main screen from its creation to its end. Awake() subscribes to account changes
 * and hides the lobby if another screen is to open over it; Start() then fills the display and
 * decides whether an advert, a tutorial step, the billboard or an earlier screen comes first.
 * Later, ShowLobby() hides and shows the whole, refreshing it on each return. The flag
 * isPlayHeroTalk links these steps: Start() sets it, an advert or billboard lowers it, and the
 * hero's slide uses it up.
 */
#include "lobby/ui_lobby_event.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "boot/audio/audio_manager.h"
#include "boot/loading/loading_mgr.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/friend_requests.h"
#include "engine/input.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "features/activities/promotions/adv_mgr.h"
#include "features/guides/next_system_mgr.h"
#include "features/notices/notice_receiver.h"
#include "features/situation.h"
#include "features/tutorial/tutorial_canvas.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/time_mgr.h"
#include "lobby/bill_board_panel.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/lobby_background.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/statistics.h"
#include "services/third_mgr.h"
#include "tables/feature_gates.h"
#include "tables/game_config.h"
#include "tables/hero_talk.h"
#include "tables/player_levels.h"
#include "tables/timed_battles.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/motion/sequences.h"

namespace {

// With 8 stamina Suggestion() settles on the second text; with 7 it goes on to the brawls.
constexpr uint32_t kStaminaForBattle = 8;

uint32_t Level() { return Player().RoleInfo->level; }

// Null if the place or the effect is missing.
Object* MakeEffect(const char* name, Object* place) {
  return place ? LoadingCanvasMgr::Instance()->LoadPrefeb("VFX/Prefabs/UI/", name, place) : nullptr;
}

// Open while today's count is below the limit and the waiting time is over. With a limit of 3, two
// attempts leave it open and three close it; a next time equal to now still counts as waiting.
bool IsChallengeOpen(Protocol::StatisticsType today, const char* limit, Protocol::StatisticsType next_time) {
  return float(Player().GetDBStaticValue(today)) < ConfigValue(limit) &&
         uint32_t(Player().GetDBStaticValue(next_time)) < TimeMgr::Instance()->GetCurrentServerTime();
}

// Only the closing time is compared, so a season that is already running counts as well.
bool IsBrawlToCome() {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  return std::ranges::any_of(BrawlStaticDataSingleton::Instance()->m_ListStaticData, [now](auto& season) {
    return DateTime(season->m_iCloseYear, season->m_iCloseMonth, season->m_iCloseDay, season->m_iCloseHour) > now;
  });
}

// The id of its text, and where it stands.
std::pair<const char*, Vector2> Suggestion() {
  using namespace Protocol;
  // The first match wins, so an open challenge hides the later suggestions even when there is
  // stamina to spend. The fragment challenge is considered only once its feature is unlocked.
  if (IsChallengeOpen(Daily_Gold_ChallengeTime, "GoldChallengeLimit", NextGoldChallengeTime) ||
      (UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Daily_Fragment) &&
       IsChallengeOpen(Daily_Fragment_ChallengeTime, "HeroChallengeLimit", NextFragmentChallengeTime)))
    return {"GameModeTips1", {551, 28}};
  if (Player().RoleInfo->stamina >= kStaminaForBattle) return {"GameModeTips2", {-551, 28}};
  return {IsBrawlToCome() ? "GameModeTips3" : "GameModeTips4", {0, 28}};
}

}  // namespace

void UI_LobbyEvent::Awake() {
  AwakeStart();
  InitAwake();
  lobbyCanvas->m_camera = LoadingCanvasMgr::Instance()->renderCamera;
  SetInstance(this, false);
  // Each of the narrow signals refreshes just what depends on it, while `renewed` refreshes the
  // name, the level, the marks and the first-charge button together.
  AccountChanged().name.Add(this, [this] { RefreshName(); });
  AccountChanged().level.Add(this, [this] {
    UpdatePlayerLvShow();
    SetAdventureEffect();
  });
  AccountChanged().items.Add(this, [this] { CheckBagTip(); });
  AccountChanged().renewed.Add(this, [this] {
    RefreshName();
    UpdatePlayerLvShow();
    UpdateRedDots();
    UpdateFirstRecharge();
    ThirdMgr::Instance()->Init_IAP();  // tells again of the orders whose receipt was lost with the line
  });
  AccountChanged().statistic.Add(this, [this](uint32_t type) {
    if (type == Protocol::BackGround) UpdateMainBg();
    // The range test relies on the level bags' types standing together in the enum; a type placed
    // between these two would lead here as well.
    if (type >= Protocol::LevelBagType1ID && type <= Protocol::LevelBagType2BuyInfo) CheckLevelGiftBag();
  });
  // The lobby stays hidden, since the screen from before the battle will open over it.
  if (!InForcedTutorial() && Player().lobbyOpenPanelEnum != LobbyOpenPanel::NONE) ShowLobby(false, true);
  RefreshName();
  UpdateFirstRecharge();
  AwakeEnd();
}

// Fills the display first and then lets one thing come to the front: an advert, else the
// tutorial's step, else the billboard and the noted screen. Each path sets up the hero's drawing
// and clears isFirstLogin, the advert's and the last one through ChcekPanel().
void UI_LobbyEvent::Start() {
  StartStart();
  if (!MessageHandler::IsNull()) MessageHandler::Instance()->SetState(MessageHandler::eState::Lobby);
  if (!BGMManager::IsNull()) BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
  lobbyCanvas->m_sortingLayer = "Stage_BG_02";
  gameCommonUnit->UpdateData();
  UpdatePlayerLvShow();
  SetShown(testLevelContainer, false);
  // The argument is false while the lobby is in view; ShowLobby(false) and OnDestroy() send true.
  FriendRequests::FriendStateChangeReq(false);
  UpdateRedDots();
  // Asked again every second from now on, while the other marks wait for a refresh or a signal.
  Invoke(&UI_LobbyEvent::CheckCommission, 0, 1);
  // Has to come before CheckPopup() and PopUpBillBoard(), which lower the flag when they put
  // something in front of the hero.
  isPlayHeroTalk = Player().isFirstLogin;
  UpdateMainBg();
  // The speech bubble stays hidden until the hero has something to say.
  CloseHeroTalk();
  SetAdventureEffect();

  // An advert takes the place of the tutorial's step and the billboard. The early return also
  // passes over StartEnd(), which is why the purchases are set up here.
  if (CheckPopup(true, true)) {
    ChcekPanel();
    return ThirdMgr::Instance()->Init_IAP();  // the advert may lead to a purchase
  }
  // A noted screen isn't reopened during a forced tutorial, so the drawing and the flag, otherwise
  // left to ChcekPanel(), are handled here.
  if (InForcedTutorial()) {
    TutorialMgr::Instance()->RunStep();
    UpdateMainDrawing();
    Player().isFirstLogin = false;
  } else {
    // The billboard goes first, because ChcekPanel() clears isFirstLogin, which it asks for.
    PopUpBillBoard();
    ChcekPanel();
  }
  StartTest();
  StartEnd();
}

void UI_LobbyEvent::StartEnd() {
  // The level in the setting still gets the effect: with 10, a player at level 10 sees it and one
  // at 11 doesn't.
  if (ConfigValue("GuidedEffects") >= float(Level()))
    MakeEffect("GuidedEffects", object()->FindChild("Main/MainMenu/Grid/Btn_Adevnture"));
  ThirdMgr::Instance()->Init_IAP();
}

// For developers: F2 shows the loading screen for as long as it is held.
void UI_LobbyEvent::Update() {
  if (!Input::IsPressed(Key::F2)) return;
  // The lambda captures nothing because it is gone while its routine still waits; a captured value
  // would dangle.
  StartRoutine([]() -> Routine {
    LoadingMgr::Instance()->ShowPvE();
    co_await Until{[] { return !Input::IsHeld(Key::F2); }};
    LoadingMgr::Instance()->Hide();
  }());
}

// The managers may already be gone when the lobby goes, and without a connection there is no one
// to tell. The voice is stopped either way.
void UI_LobbyEvent::OnDestroy() {
  const bool is_signed_in = !ClientSocketMgr::IsNull() && ClientSocketMgr::Instance()->m_ClientSocket;
  if (is_signed_in && !MessageSend::IsNull()) FriendRequests::FriendStateChangeReq(true);
  StopHeroTalkVoice();
}

// Empty steps at fixed places: AwakeStart() opens Awake() and AwakeEnd() closes it, and
// StartStart() opens Start(). StartTest() isn't reached when an advert has been shown.
void UI_LobbyEvent::AwakeStart() {}
void UI_LobbyEvent::InitAwake() {}
void UI_LobbyEvent::AwakeEnd() {}
void UI_LobbyEvent::StartStart() {}
void UI_LobbyEvent::StartTest() {}
void UI_LobbyEvent::CheckFirst() {}
void UI_LobbyEvent::ShowCommonTip() {}
void UI_LobbyEvent::OnCreateHeroModelAsyncFinished() { DebugOutput::Log("OnCreateHeroModelAsyncFinished"); }

// Returns true only if it has opened an advert. The daily logon's objects are hidden in any case.
bool UI_LobbyEvent::CheckPopup(bool checkAdv, bool checkPop) {
  SetShown(objDailyLogon, false);
  SetShown(dailyLogonRemind, false);
  // The player must be above the level in the setting, so with 5 adverts begin at 6. IsAdvShow
  // then keeps a second one from opening.
  if (!checkPop || !checkAdv || Level() <= uint32_t(ConfigValue("AdwareOpenLv")) || Player().IsAdvShow) return false;
  if (AdvMgr::CheckHasShow().empty() || !AdvMgr::CheckIfShowCanvas()) return false;
  AdvMgr::Instance()->Show(true);
  Player().IsAdvShow = true;
  isPlayHeroTalk = false;
  return true;
}

// The lobby's hero greets after the billboard is closed, not now.
void UI_LobbyEvent::PopUpBillBoard() {
  // The cheap conditions come first; the panel's own check is asked only on a first login with
  // something to announce.
  if (!Player().isFirstLogin || AccountData::announceInfoList.empty()) return;
  if (!BillBoardPanel::Instance()->CheckShowBillBoardPanel()) return;
  BillBoardPanel::Instance()->Show(true);
  isPlayHeroTalk = false;
}

// Hides the lobby under another screen or brings it back. On return, what may have changed
// meanwhile is refreshed, and a forced tutorial goes on with its step.
void UI_LobbyEvent::ShowLobby(bool show, bool check) {
  mainRoot->SetActive(show);
  FriendRequests::FriendStateChangeReq(!show);
  UpdateFirstRecharge();
  if (!show) {
    // A pending CloseHeroTalk() means that a line is still on show. The voice is stopped before
    // the bubble closes, since closing forgets the voice's name.
    if (IsInvoking(&UI_LobbyEvent::CloseHeroTalk)) {
      StopHeroTalkVoice();
      CloseHeroTalk();
    }
    heroImage->m_takesPointer = false;
    return;
  }
  UpdatePlayerLvShow();
  UpdateRedDots();
  // With the first argument false no advert can open from here, whatever `check` says; this just
  // hides the daily logon's objects.
  CheckPopup(false, check);
  if (InForcedTutorial()) TutorialMgr::Instance()->RunStep();
  // While the drawing still slides in, it takes no press until StartFloating().
  heroImage->m_takesPointer = tweener.IsRunning();
  CheckFirst();
  if (!LoadingCanvasMgr::IsNull()) LoadingCanvasMgr::Instance()->ResetOrder();
}

bool UI_LobbyEvent::IsRootShow() const { return mainRoot && mainRoot->IsActiveSelf(); }
void UI_LobbyEvent::ShowParticle(bool show) { particleList->ShowParticles(show); }
void UI_LobbyEvent::ShowLockHint(std::string id) { ShowHint(id); }

// The notice receiver keeps the player's name too, so a rename has to reach it as well.
void UI_LobbyEvent::RefreshName() {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  roleNameText->SetText(role.name);
  if (!NoticeReceiver::IsNull()) NoticeReceiver::Instance()->SetPlayerName(role.name);
}

// At the highest level a label takes the place of the experience bar.
void UI_LobbyEvent::UpdatePlayerLvShow() {
  roleLvText->SetText(std::to_string(Level()));
  UpdateNextSystemShow();
  if (PlayerExpInfoStaticDataSingleton::IsNull()) return;
  const bool is_highest = Level() >= uint32_t(ConfigValue("MaxLevel"));
  SetShown(objLvMax, is_highest);
  SetShown(roleExpFillImage, !is_highest);
  auto row = PlayerExpInfoStaticDataSingleton::Instance()->GetStaticData(Level());
  // A missing row or a need of 0 leaves the bar's fill as it was and avoids a division by zero.
  // Otherwise 150 of 600 fills a quarter.
  if (row && row->m_uiExp) roleExpFillImage->SetFill(float(Player().RoleInfo->experience) / float(row->m_uiExp));
}

// VFXGameObj holds the current effect between calls, so that the next background can replace it.
void UI_LobbyEvent::UpdateMainBg() { ShowLobbyBackground(*bgImage, LobbyBackgroundId(), VFXGameObj); }

void UI_LobbyEvent::UpdateNextSystemShow() {
  const NextSystemStaticDataSingleton& table = *NextSystemStaticDataSingleton::Instance();
  // From the table's highest level on there is nothing left to announce, and the button is hidden.
  const auto next = Level() < table.MaxLv() ? table.GetStaticData() : nullptr;
  SetShown(nextSystemBtn, next != nullptr);
  if (next) SetPicture(nextSystemIconImage, AtlasResMgr::Instance()->GetStrengthenIcon(next->m_strIcon));
}

// Runs at the start and on each change of level, but makes the effects once only. The second
// depends on the first; if the first couldn't be made, the next call tries again.
void UI_LobbyEvent::SetAdventureEffect() {
  if (!adventureEffect) {
    adventureEffect = MakeEffect("NEW_MaoXian", Adventure);
    if (adventureEffect) MakeEffect("NEW_TuiJian", object()->FindChild("Main/LeftMenu/Rem"));
  }
  SetShown(adventureEffect, true);
}

// The suggestion is worked out on each call, so it follows the player's current stamina and
// attempts.
void UI_LobbyEvent::CheckCommonTip() {
  auto [text, place] = Suggestion();
  SetShown(tipShow, true);
  tipShow->UpdateAutoShow(text, place, false, false);
}

void UI_LobbyEvent::CloseCommonTip() {
  // A check that is still pending would bring the tip back.
  CancelInvoke(&UI_LobbyEvent::CheckCommonTip);
  SetShown(tipShow, false);
}

// Only the UpdateMainDrawing() without arguments is listed, so its signature is given to tell it
// from the overload that takes a new choice.
MEMBERS(UI_LobbyEvent, Component, ShowLobby, IsRootShow, ShowParticle, RefreshName, UpdatePlayerLvShow, UpdateMainBg,
        UpdateNextSystemShow, SetAdventureEffect, ShowLockHint, CheckPopup, ChcekPanel, CheckCommonTip, CloseCommonTip,
        OnCreateHeroModelAsyncFinished, StartEnd, AwakeStart, InitAwake, AwakeEnd, StartStart, StartTest, CheckFirst,
        ShowCommonTip, OnShopClick, OnShopSummonClick, OnScrollClick, OnRemClick, OnPvpClick, OnAdvClick, OnGardenClick,
        OnDailyClick, OnPackageClick, OnPokedexClick, OnLeadBoardClick, OnMailBoxClick, OnMaterialClick, OnSummonClick,
        OnStrengthenClick, OnNoviceCollectionClick, OnTaskClick, OnForeshowClick, OnSignClick, OnActivityClick,
        OnFirstRechargeClick, OnFirstBuyClick, OnVipClick, OnGuildClick, OnChangeHeroDrawingClick, OnChangeBgClick,
        OnPhoneClick, OnEventClick, OnSevenDaytTaskClick, OnLevelRechargeBagClick, OnTimeGiftClick, OnPushGiftClick,
        OnBillBoardClick, OnTestLevelClick, OnGoldMateClick, ChallengeTest, CheckTeam, CheckPet, CheckBagTip,
        CheckMailTip, CheckFriendTip, CheckCommission, UpdateGardenRedpoint, CheckLevelGiftBag,
        (UpdateMainDrawing, void()), LoadHeroTalkPreb, PlayHeroTween, UpdateHeroTalk, OnDrawingClick, PlayHeroTalkVoice,
        CloseHeroTalk, StopHeroTalkVoice, lobbyCanvas, mainRoot, particleList, gameCommonUnit, roleNameText, roleLvText,
        levelBagTimeText, timeGiftTimeText, roleExpFillImage, bgImage, nextSystemIconImage, objLvMax,
        testLevelContainer, tutorialMaskImage, Adventure, adventureEffect, VFXGameObj, tipShow, nextSystemPanel,
        nextSystemBtn, m_AutoRem, shopHint, shopSummonHint, taskCompleteHint, activityHint, guildRemind,
        sevenDayTaskRemind, pushGiftRemind, pvpRemind, phoneHint, timeLimitGiftRemind, firstRechargeRemind,
        teamHeroHint, summonRemind, m_BagTipIcon, gardenRedpoint, commissionRemind, dailyLogonRemind, signHint,
        collectionHint, firstRechargeBtn, levelBagBtnObj, levelBagStaminaBtn, levelBagGoldBtn, objDailyLogon, heroImage,
        heroNameText, heroNameTextFemale, talkContentText, objMale, objFemale, heroTalkContainer, changeBtnGroup,
        heroImagePosSequence, heroImageAlphaSequence, curTalkHeroId, isPlayHeroTalk, waitLen, curVoiceStr)
