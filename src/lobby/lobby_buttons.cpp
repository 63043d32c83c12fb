// Where the lobby's buttons lead. They check nothing: a UI_BtnLockSet on the button keeps a closed gate.
#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/login_requests.h"
#include "dispatch/requests/match_requests.h"
#include "features/activities/hints/event_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/cards/scroll_mgr.h"
#include "features/events/event_mgr.h"
#include "features/events/score_mgr.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/profile/common_panel.h"
#include "features/growth/role/role_mgr.h"
#include "features/guides/next_system_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "features/guild/guild_mgr.h"
#include "features/heroes/skins/change_drawing.h"
#include "features/mail/mail_box_mgr.h"
#include "features/phone/handbook/pokedex_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/pvp/practice/man_machine_mgr.h"
#include "features/shop/recharge/first_charge_mgr.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/shop/recharge/offers.h"
#include "features/shop/recharge/vip_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/tasks/novice_collection_mgr.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/teams/package_mgr.h"
#include "lobby/bill_board_panel.h"
#include "lobby/ui_lobby_event.h"
#include "tables/activities.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Opens the activity hub at the seasonal event and then enters the stage on top of it. Without a
// row for the event nothing opens, and ChcekPanel() shows the lobby instead if no other screen is
// up.
void ReopenEventStage(uint32_t level) {
  auto activity = ActivityRow(OperationActivityType::LimitActivity, kSeasonalEventType);
  if (!activity) return;
  OperationActivityMgr::Instance()->OpenByID(uint32_t(activity->id));
  MidAutumnMgr::Instance()->EnterStage(level);
}

// Leads back to the screen that was noted before the lobby was left. The panel value says which
// screen; UILobbySingleton holds the details some of them need, such as the level, the story point
// or the practice index. There is no default case, so a new value of the enum opens nothing until
// it gets a case here.
void Reopen(LobbyOpenPanel panel) {
  const UILobbySingleton& last = *UILobbySingleton::Instance();
  switch (panel) {
    using enum LobbyOpenPanel;
    case PACKAGE_PANEL:
      return PackageMgr::Instance()->Show();
    case SCROLL_PANEL:
      return UI_ScrollMgr::Instance()->Show(false);
    case SUMMONER_PANEL:
      return RoleMgr::Instance()->LoadRoleCanvas(true);
    case DAILY_PANEL:
      return DailyMissionMgr::Instance()->Show();
    case BOSS_PANEL:
      return DailyEventMgr::Instance()->Show();
    case PVP_PANEL:
      return UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None);
    // Goes through LobbyInit(), while the lobby's own button, OnAdvClick(), calls Show().
    case ADVENTURE_PANEL:
      return MapBookSelectMgr::Instance()->LobbyInit();
    // Shows the garden at once, while OnGardenClick() sends a request for the garden's data.
    case Garden_PANEL:
      return GardenMgr::Instance()->Show(true);
    case ACTION_PANEL:
      return ScoreMgr::Instance()->Show();
    case ACTIVITY_PANEL:
      return ReopenEventStage(last.CurLevelID);
    // The map selection is opened first and the side stories over it, as if the player had walked
    // there. AutoLoad() works on the canvas of BranchLineMgr, so it has to follow that manager's
    // Show().
    case BRANCH_PANEL:
      MapBookSelectMgr::Instance()->Show();
      BranchLineMgr::Instance()->Show();
      return BranchLineMgr::Instance()->rootCanvas->AutoLoad(last.StoryID, last.PointID);
    // Layered in the same way: the PvP hub, then the practice screen, then the level last played
    // there.
    case MANMACHINE_PANEL:
      UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None);
      ManMachineMgr::Instance()->Show();
      return ManMachineMgr::Instance()->GoToLevel(last.m_ManchineIndex);
    case GUILDBATTLE_PANEL:
      return GuildMgr::Instance()->Show(GuildMgr::eState::Battle);
    case MULTIPLETEAM:
      return MultipleTeamCtrl::Instance()->Show();
    case NONE:
      return;
  }
}

}  // namespace

// Finishes the lobby's start: reopens the noted screen, if there is one, and then sets up the
// hero's drawing. Start() calls it after the advert or the billboard has had its turn, since those
// decide whether the hero may speak.
void UI_LobbyEvent::ChcekPanel() {
  AccountData& player = *AccountData::Instance();
  if (player.lobbyOpenPanelEnum != LobbyOpenPanel::NONE) {
    RunGuarded("ChcekPanel", [&] { Reopen(player.lobbyOpenPanelEnum); });
    // Cleared only now, because the lambda above reads the value when it runs. If it stayed set,
    // the next Awake() would hide the lobby for a screen that has already been dealt with.
    player.lobbyOpenPanelEnum = LobbyOpenPanel::NONE;
    // If no screen has opened, none will bring the lobby back when it closes.
    if (LoadingCanvasMgr::Instance()->fullscreenOrder == 0) ShowLobby(true, true);
    CheckTeam();
    CheckFirst();
  }
  // Needed with or without a reopened screen: this starts the slide that ends in StartFloating(),
  // and until then the drawing takes no press.
  UpdateMainDrawing();
  // Comes last, as Start() and PopUpBillBoard() must have read the flag before it falls.
  player.isFirstLogin = false;
}

void UI_LobbyEvent::OnShopClick() { ShopMgr::Instance()->Show(true); }
void UI_LobbyEvent::OnShopSummonClick() { ShopSummonMgr::Instance()->Show(); }
void UI_LobbyEvent::OnScrollClick() { UI_ScrollMgr::Instance()->Show(false); }
void UI_LobbyEvent::OnPvpClick() { UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None); }
void UI_LobbyEvent::OnAdvClick() { MapBookSelectMgr::Instance()->Show(); }
// Only sends the request; the garden isn't shown from here.
void UI_LobbyEvent::OnGardenClick() { GardenMgr::Instance()->SendGardenInfoReq(); }
void UI_LobbyEvent::OnDailyClick() { DailyMissionMgr::Instance()->Show(); }
void UI_LobbyEvent::OnPackageClick() { PackageMgr::Instance()->Show(); }
void UI_LobbyEvent::OnPokedexClick() { PokedexMgr::Instance()->Show(); }
void UI_LobbyEvent::OnMaterialClick() { BagMgr::Instance()->Show(); }
void UI_LobbyEvent::OnSummonClick() { RoleMgr::Instance()->LoadRoleCanvas(true); }
void UI_LobbyEvent::OnMailBoxClick() { MailBoxMgr::Instance()->Show(true); }
void UI_LobbyEvent::OnStrengthenClick() { StrengthenMgr::Instance()->Show(true); }
void UI_LobbyEvent::OnNoviceCollectionClick() { NoviceCollectionMgr::Instance()->Show(); }
void UI_LobbyEvent::OnTaskClick() { TaskMgr::Instance()->ShowPanel(eTaskType::Daily); }
// The preview panel is a member of the lobby itself, not a manager reached through Instance().
void UI_LobbyEvent::OnForeshowClick() { nextSystemPanel->ShowPanel(); }
void UI_LobbyEvent::OnFirstRechargeClick() { FirstChargeMgr::Instance()->ShowPanel(); }
void UI_LobbyEvent::OnFirstBuyClick() { CommonPanel::Instance()->LoadFirstBuyCanvas(true); }
void UI_LobbyEvent::OnVipClick() { VipMgr::Instance()->Show(); }
// Drawings and backgrounds are chosen on one screen; the state passed here and in
// OnChangeBgClick() picks which.
void UI_LobbyEvent::OnChangeHeroDrawingClick() { ChangeDrawingMgr::Instance()->Show(ChangeDrawingMgr::eState::Hero); }
void UI_LobbyEvent::OnChangeBgClick() { ChangeDrawingMgr::Instance()->Show(ChangeDrawingMgr::eState::Bg); }
void UI_LobbyEvent::OnGuildClick() { GuildMgr::Instance()->Show(GuildMgr::eState::Info); }
void UI_LobbyEvent::OnPhoneClick() { PhoneMgr::Instance()->Show(true, ePhoneState::Hero); }
void UI_LobbyEvent::OnEventClick() { EventMgr::Instance()->Show(EventMgr::eState::Action, eEventActionType::None); }
// This manager may be absent, which UpdateRedDots() allows for too; a press then does nothing.
void UI_LobbyEvent::OnSevenDaytTaskClick() {
  if (auto days = SevenDayTaskMgr::Instance()) days->Show();
}
void UI_LobbyEvent::OnLevelRechargeBagClick() { LevelRechargeBagMgr::Instance()->Show(); }
void UI_LobbyEvent::OnTimeGiftClick() { TimeLimitGiftMgr::Instance()->Show(); }
void UI_LobbyEvent::OnPushGiftClick() { PushGiftMgr::Instance()->Show(); }
void UI_LobbyEvent::OnBillBoardClick() { BillBoardPanel::Instance()->Show(false); }
void UI_LobbyEvent::OnTestLevelClick() {}
void UI_LobbyEvent::OnGoldMateClick() {}

void UI_LobbyEvent::OnSignClick() { OperationActivityMgr::Instance()->ShowSignIn(); }

void UI_LobbyEvent::OnActivityClick() { OperationActivityMgr::Instance()->Show(OperationActivityType::None, false); }

// Opens the same screen as OnScrollClick(), but with m_AutoRem raised beforehand, so the flag is
// already set while the screen opens. It isn't lowered here.
void UI_LobbyEvent::OnRemClick() {
  m_AutoRem = true;
  OnScrollClick();
}

// The leaderboard opens when the answer to this request arrives.
void UI_LobbyEvent::OnLeadBoardClick() {
  // The wait below names its request by id, so the two lines have to be changed together.
  LoginRequests::SendLeadBoardReq(1);
  MessageSend::WaitForAnswer(Protocol::PID_LEADERBOARD_REQ);
}

// Asks at once to join a ChallengeMatch with fixed arguments, without a screen in between.
void UI_LobbyEvent::ChallengeTest() {
  MatchRequests::SendPVPJoinMatchReq(0, 1, Protocol::ChallengeMatch, false, "", 0, 0, 1, false);
}
