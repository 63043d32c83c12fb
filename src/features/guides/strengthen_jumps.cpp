// Where the advice leads.
#include "account/account_data.h"
#include "dispatch/requests/friend_requests.h"
#include "engine/button.h"
#include "features/activities/hub/activity_mgr.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_mgr.h"
#include "features/friends/friend_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_state.h"
#include "features/gates/unlock_set_helper.h"
#include "features/growth/role/role_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "features/guild/guild_mgr.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/hub_tiles.h"
#include "features/pvp/arena/arena_canvas.h"
#include "features/pvp/arena/arena_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/teams/package_mgr.h"
#include "lobby/currency/power_panel.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// kPvpLevel guards the jumps to the ranking and to the arena; JumpToPvp opens the hub without
// asking for it.
constexpr uint32_t kPvpLevel = 10, kSmithyLevel = 11;
constexpr float kOpeningSeconds = 0.1f;  // until the opened screen can be steered

// The page is passed through a field of the lobby, not as an argument of Show, so it has to be
// written first.
void OpenAdventureAt(eMapBookSelectState page) {
  UILobbySingleton::Instance()->MapBookSelectState = page;
  MapBookSelectMgr::Instance()->Show();
}

// Both parameters are taken by value because the routine goes on after its caller has returned. A
// reference to the step would then point to something already destroyed.
Routine RunLater(float seconds, std::function<void()> step) {
  co_await Seconds{seconds};
  step();
}

}  // namespace

// Returns at once, and the step runs later. Whatever the step uses must therefore be looked up
// inside it, as the screen may have been closed in the meantime.
void StrengthenMgr::After(float seconds, std::function<void()> step) {
  StartRoutine(RunLater(seconds, std::move(step)));
}

// Several ids may share one target: 1, 11 and 14 all lead to the chapter map. Each case returns,
// so a new one must do so too or it would run into the next. The map book, friend and stamina
// jumps have no id here and need a direct call.
void StrengthenMgr::JumpToOther(uint32_t jumpId) {
  // clang-format off
  switch (jumpId) {
    case 1: case 11: case 14: return JumpToAdv();
    case 2: case 12: return JumpToTask();
    case 3: return JumpToSummon();
    case 4: return JumpToHeroCopy();
    case 5: return JumpToShop(eShopToggleType::Scroll);
    case 6: return JumpToScrollCompound();
    case 7: case 8: return JumpToTeamBuild();
    case 9: return JumpToPet();
    case 10: return JumpToBuyDiamond();
    case 13: return JumpToBuyGold();
    case 15: return JumpToDevil();
    case 16: return JumpToPvpArea();
    case 17: return JumpToHonorShop();
    case 18: return JumpToGuildWish();
    case 19: return JumpToPvpRank();
    case 20: return JumpToSchool();
    case 21: return JumpToTimeRewards();
    case 22: return JumpToBlackSmithShop();
    case 23: return JumpToPvp();
  }
  // clang-format on
}

void StrengthenMgr::JumpToMapBook() { OpenAdventureAt(eMapBookSelectState::Model); }
void StrengthenMgr::JumpToAdv() { OpenAdventureAt(eMapBookSelectState::Adv); }

void StrengthenMgr::JumpToSchool() {
  OpenAdventureAt(eMapBookSelectState::College);
  // The back button belongs to the screen that was just opened, so it is fetched after the delay,
  // and only if that screen still exists.
  After(kOpeningSeconds, [this] {
    if (auto& map = MapBookSelectMgr::Instance()->rootCancas) OnPveAddJumpBack(map->btnBack);
  });
}

void StrengthenMgr::JumpToDaily() { DailyMissionMgr::Instance()->Show(); }
void StrengthenMgr::JumpToHeroCopy() { JumpToDaily(); }

void StrengthenMgr::JumpToDevil() {
  // A feature without an opening level in the table counts as level 0.
  if (HasLevelWithTip(OpenLevelOf(uint32_t(BtnUnlockType::Daily_Devil)).value_or(0))) DailyEventMgr::Instance()->Show();
}

void StrengthenMgr::JumpToTask() { TaskMgr::Instance()->ShowPanel(eTaskType::Daily); }

void StrengthenMgr::JumpToTimeRewards() {
  ActivityMgr::Instance()->Show(ActivityMgr::eState::GetStamina);
  // The window is opened on one page and then moved to the time bonus as if its tab had been
  // clicked. Show has to come first, so that there is a window to switch.
  ActivityMgr::Instance()->OnToggleClick(ActivityMgr::eState::TimeBonus);
}

void StrengthenMgr::JumpToTeamBuild() { PackageMgr::Instance()->Show(); }

void StrengthenMgr::JumpToScrollCompound() {
  UI_ScrollMgr& cards = *UI_ScrollMgr::Instance();
  cards.Show(false);
  // The compound page is reached through the card screen's own click handler, which needs the
  // screen. If Show left none, the jump ends here.
  if (cards.rootCanvas) cards.rootCanvas->scrollEvent->OnCompoundClick();
}

void StrengthenMgr::JumpToPet() { RoleMgr::Instance()->LoadRoleCanvas(true); }
void StrengthenMgr::JumpToGarden() { GardenMgr::Instance()->Show(true); }

void StrengthenMgr::JumpToBlackSmithShop() {
  // From level 11 on, the smithy is opened directly through the item source panel. Below that the
  // jump still leads somewhere, namely to the garden.
  if (HasLevelWithTip(kSmithyLevel)) return GetItemPanel::Instance()->OnLiaoLiClick(kSmithy);
  JumpToGarden();
}

void StrengthenMgr::JumpToSummon() { ShopSummonMgr::Instance()->Show(); }

void StrengthenMgr::JumpToShop(eShopToggleType type) { ShopMgr::Instance()->ShowTab(type); }

void StrengthenMgr::JumpToHonorShop() {
  JumpToShop(eShopToggleType::None);
  // The page is picked in a second step, once the shop opened above has had its 0.1 seconds.
  After(kOpeningSeconds, [] { ShopMgr::Instance()->UpdateShopShow(eShopToggleType::Recharge, 0); });
}

void StrengthenMgr::JumpToBuyDiamond() { ShopMgr::Instance()->ShowRechargePanel(RechargePage::Diamond); }
void StrengthenMgr::JumpToBuyGold() { PowerPanel::Instance()->ShowGoldPanel(); }
void StrengthenMgr::JumpToBuyStamina() { PowerPanel::Instance()->ShowStaminaPanel(); }

void StrengthenMgr::JumpToPvp() { UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None); }

void StrengthenMgr::JumpToPvpRank() {
  // Checked before anything opens, so a player below level 10 stays on the present screen.
  if (!HasLevelWithTip(kPvpLevel)) return;
  UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::Rank);
  // The handler is attached late for the same reason as in JumpToSchool: the button is part of the
  // hub that is only now opening.
  After(kOpeningSeconds, [this] {
    if (auto& hub = UI_PVPPanelMgr::Instance()->rootCanvas) OnPvpAddJumpBack(hub->btnBack);
  });
}

void StrengthenMgr::JumpToPvpArea() {
  if (!HasLevelWithTip(kPvpLevel)) return;
  UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Arena);
  // Unlike the ranking, the arena has its own screen and attaches the back handler itself, so this
  // step needs nothing from the manager.
  After(kOpeningSeconds, [] {
    if (auto& arena = ArenaMgr::Instance()->rootCanvas) arena->OnAddJumpBack();
  });
}

void StrengthenMgr::JumpToFriend() {
  FriendRequests::FriendStateChangeReq(false);
  FriendMgr::Instance()->SwitchShowPanel(true);
}

void StrengthenMgr::JumpToGuild() { GuildMgr::Instance()->Show(GuildMgr::eState::Info); }

void StrengthenMgr::JumpToGuildWish() {
  JumpToGuild();
  // Must follow JumpToGuild, which opens the guild on its Info state; this call then moves it to
  // the wishes.
  GuildMgr::Instance()->SwitchMainState(GuildMgr::eState::Wish);  // without a guild, the list of guilds stays
}

// A null button is skipped. The handler is added to the button's click event and closes the PvP
// hub as a whole; OnPveAddJumpBack does the same for the map book.
void StrengthenMgr::OnPvpAddJumpBack(Button* button) {
  if (button) button->m_click.Add(this, [this] { OnClickJumpBack(); });
}

void StrengthenMgr::OnPveAddJumpBack(Button* button) {
  if (button) button->m_click.Add(this, [this] { OnClickPveJumpBack(); });
}

void StrengthenMgr::OnClickJumpBack() { UI_PVPPanelMgr::Instance()->DestroyCanvas(); }
void StrengthenMgr::OnClickPveJumpBack() { MapBookSelectMgr::Instance()->DestroyCanvas(); }
