// The routes to where items are found. They run as routines of the manager, since the screen closes on the way.
#include "account/account_data.h"
#include "battle/results/canvas_battle_result.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "engine/world.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/cards/scroll_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/growth/role/role_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "features/item_sources/get_item_panel.h"
#include "features/phone/handbook/pokedex_mgr.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/tasks/task_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/garden.h"
#include "tables/chapters.h"
#include "tables/feature_gates.h"
#include "tables/levels.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr double kPatience = 30;     // seconds for which a scene or a screen is awaited
constexpr float kBonusDelay = 0.3f;  // until the hub of player battles can show a bonus

GetItemPanel& Panel() { return *GetItemPanel::Instance(); }
MapBookSelectMgr& Map() { return *MapBookSelectMgr::Instance(); }
AdvLevelSelectMgr& Levels() { return *AdvLevelSelectMgr::Instance(); }

bool IsInScene(std::string_view name) { return UILoadingSceneSingleton::Instance()->m_strCurScene == name; }
bool IsInLobby() { return IsInScene("03-Lobby"); }
// The null test comes first, since Levels() dereferences the instance.
bool AreLevelsReady() { return !AdvLevelSelectMgr::IsNull() && Levels().IsInitOver; }
bool IsGardenOpen() { return GardenMgr::Instance() && GardenMgr::Instance()->gardenCanvas; }

// Gives up after a while, and at the login: ask again afterwards.
Routine Await(bool (*is_there)()) {
  // Unscaled time keeps the limit at 30 real seconds even while the game's time is slowed or
  // stopped. If the condition holds at the start, no frame is spent waiting.
  const Clock& clock = World::Current().clock;
  const double end = clock.unscaled_time + kPatience;
  while (!is_there() && clock.unscaled_time < end && !IsInScene("01-Login")) co_await NextFrame{};
}

// Leaves a battle only through its result screen. From anywhere else it just waits for the lobby
// to come, and in the lobby it ends at once.
Routine ReturnToLobby() {
  if (auto result = CanvasBattleResult::Instance()) result->LeaveBattle();
  co_await Await(IsInLobby);
}

// Levels.

struct LevelPlace {
  // A level's book and its place in the book's list, counted from 0.
  RowRef<BookStaticData> book;
  int32_t index = 0;
};

// Empty for a level that isn't in the book that `book_of` names.
std::optional<LevelPlace> FindPlace(uint32_t level_id, uint32_t LevelStaticData::*book_of, uint32_t offset = 0) {
  auto level = LevelRow(level_id);
  // The member pointer picks the column that holds the book's id, and the offset is added to it.
  // Chapter 3 thus leads to book 3, or to 3 + kHardBookOffset for a hard level.
  auto book = level ? BookStaticDataSingleton::Instance()->GetStaticData((*level).*book_of + offset) : nullptr;
  if (!book) return std::nullopt;
  const auto& ids = book->m_uiLevelIDSet;
  auto place = std::ranges::find(ids, level_id);
  if (place == ids.end()) return std::nullopt;
  // In a book with the levels 101, 102 and 103, level 102 gets index 1.
  return LevelPlace{book, int32_t(place - ids.begin())};
}

// Opens the map on the level's book, and the level's detail once the page has its buttons.
Routine OpenLevel(uint32_t level, std::optional<LevelPlace> place, uint32_t item = 0, uint32_t need = 0) {
  // Without a place the route ends before it has changed the lobby's state or opened the map.
  if (!place) co_return;
  // The book and both flags are set before GotoMap, so that the map finds them when it opens.
  UILobbySingleton::Instance()->CurBookIndex = place->book->m_uiID;
  Map().IsUnlockNewBook = false;
  Map().IsLobbyInit = true;
  Panel().GotoMap(eMapBookSelectState::Adv);
  co_await Await(AreLevelsReady);
  // The wait may also have ended by its time limit or at the login, and then there is no page to
  // select on.
  if (!AreLevelsReady()) co_return;
  Levels().LevelUnitSelectedSwitch(level, place->index);
  // The plain routes leave both values at 0 and so set no target; only GoSweeping passes an item
  // and a number.
  Levels().SetSweepTargetItem(item, need);  // a selection clears it
  Levels().OpenLevelInfoPanel(false);
  Levels().OpenLevelInfoPanel(true);
}

// This isn't a coroutine itself: it looks up the place at once and returns OpenLevel's routine,
// which keeps its own copy of the place while it waits.
Routine GoToNormalLevel(uint32_t level) { return OpenLevel(level, FindPlace(level, &LevelStaticData::m_uiChapter)); }

// Hard levels carry the same chapter number as the normal ones, but are listed in a book of their
// own, which the offset reaches.
Routine GoToHardLevel(uint32_t level) {
  return OpenLevel(level, FindPlace(level, &LevelStaticData::m_uiChapter, kHardBookOffset));
}

// The book comes from m_uiBookID here, so no offset is needed. The panel stays open on the way and
// is hidden at the end, even if the lobby wasn't reached.
Routine GoSweeping(uint32_t level, uint32_t item, uint32_t need) {
  co_await ReturnToLobby();
  if (IsInLobby()) co_await OpenLevel(level, FindPlace(level, &LevelStaticData::m_uiBookID), item, need);
  Panel().Hide();
}

// What opens a source. Only those of levels look at the level.

using Opening = std::function<void(uint32_t level)>;

// The level's routine is started on the panel apart from GoTo, which doesn't wait for it. The next
// route's StopRoutines ends it too.
Opening AtLevel(Routine (*go)(uint32_t level)) {
  return [=](uint32_t level) { Panel().StartRoutine(go(level)); };
}

Opening MapPage(eMapBookSelectState page) {
  return [=](uint32_t) { Panel().GotoMap(page); };
}

// Show comes first, so that the mode is chosen on a screen that has been opened.
Opening DailyMode(DailyType mode) {
  return [=](uint32_t) {
    DailyMissionMgr::Instance()->Show();
    DailyMissionMgr::Instance()->GotoState(mode);
  };
}

Opening HubTab(OperationActivityType type) {
  return [=](uint32_t) { OperationActivityMgr::Instance()->Show(type, false); };
}

Opening Building(Protocol::MillId building) {
  return [=](uint32_t) { Panel().OnLiaoLiClick(building); };
}

Opening ShopTab(eShopToggleType tab, int32_t sub_tab) {
  return [=](uint32_t) { ShopMgr::Instance()->ShowTab(tab, sub_tab); };
}

Opening Exchange(eShopType shop) {
  return [=](uint32_t) { ShopMgr::Instance()->ShowExchangeShop(shop); };
}

void OpenShop(uint32_t) { ShopMgr::Instance()->Show(true); }

Opening PvpHub(ePvpPanelState state) {
  return [=](uint32_t) { UI_PVPPanelMgr::Instance()->Show(state); };
}

Routine ClickInPvpHub(void (PVPCanvas::*button)()) {
  co_await Seconds{kBonusDelay};
  // The hub may have been closed during the delay, so its canvas is tested before its handler is
  // called as if the button were clicked.
  if (auto& hub = UI_PVPPanelMgr::Instance()->rootCanvas) (*hub.get().*button)();
}

Opening PvpBonus(void (PVPCanvas::*button)()) {
  return [=](uint32_t) {
    UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None);
    Panel().StartRoutine(ClickInPvpHub(button));
  };
}

// The manager is looked up when the source is opened and not when the table is built.
Opening Jump(void (StrengthenMgr::*jump)()) {
  return [=](uint32_t) { (*StrengthenMgr::Instance().*jump)(); };
}

void OpenAchievements(uint32_t) { TaskMgr::Instance()->ShowPanel(eTaskType::Achi); }

void OpenSideStories(uint32_t) {
  BranchLineMgr::Instance()->Show();
  // AutoLoad is called on the canvas, so Show has to come before it.
  BranchLineMgr::Instance()->rootCanvas->AutoLoad(1, 0);
}

// One row of the table: sources that share an opening, and the gate to pass first. Without a gate
// the source opens unchecked, which is how ShopFirst differs from Shop.
struct Way {
  std::vector<ComeOrigin> sources;
  std::optional<BtnUnlockType> gate;
  Opening open;
};

// A source that isn't here leads nowhere.
const std::vector<Way>& Ways() {
  using enum ComeOrigin;
  using Gate = BtnUnlockType;
  // Built on the first call and kept. The openings capture only plain values, so they stay valid
  // when scenes change. Name a source in one row only, because GoTo doesn't stop at the first
  // match and would open both.
  static const std::vector<Way> ways = {
      {{MainFirst, MainRepeat}, Gate::Adv_Main, AtLevel(GoToNormalLevel)},
      {{MainHard}, Gate::Adv_Main, AtLevel(GoToHardLevel)},
      {{MainThreeStar}, Gate::Adv_Main, MapPage(eMapBookSelectState::Adv)},
      {{SchoolFirstWin}, Gate::Adv_College, MapPage(eMapBookSelectState::College)},
      {{BranchLine}, Gate::Adventure, OpenSideStories},

      {{TrialTower}, Gate::Adv_Tower, DailyMode(DailyType::silianta)},
      {{GoldChallage}, Gate::Daily_Gold, DailyMode(DailyType::gold)},
      {{FragmentChallage}, Gate::Daily_Fragment, DailyMode(DailyType::wawaji)},
      {{HundredKing}, Gate::Daily_Devil, DailyMode(DailyType::mowang)},
      {{AbysmModel}, Gate::Daily, DailyMode(DailyType::shenyuan)},
      {{DessertChallage}, Gate::Daily, DailyMode(DailyType::jiban)},

      {{DailyTask, Liveness}, Gate::Task, Jump(&StrengthenMgr::JumpToTask)},
      {{Achievement}, Gate::Task, OpenAchievements},
      {{DailySign}, Gate::Sign, HubTab(OperationActivityType::DailySign)},
      {{PhysicalClaim}, Gate::Weal, HubTab(OperationActivityType::GetStamina)},
      {{TimeRewards}, Gate::Weal, Jump(&StrengthenMgr::JumpToTimeRewards)},
      {{Egg}, {}, [](uint32_t) { EggRotatoMgr::Instance()->Show(); }},

      {{Garden}, Gate::Garden, Jump(&StrengthenMgr::JumpToGarden)},
      {{GardenHope}, Gate::Garden, Building(Protocol::MillId_Point)},
      {{GardenCook}, Gate::Garden, Building(Protocol::MillId_Food)},
      {{GardenLab}, Gate::Garden, Building(Protocol::MillId_Dust)},
      {{GardenHunt}, Gate::Garden, Building(Protocol::MillId_Hunt)},
      {{GardenSmith}, Gate::Garden, Building(Protocol::MillId{0})},

      {{MatchVictory, Victories, SeasonRewards}, {}, PvpHub(ePvpPanelState::None)},
      {{MeleeFirstWin, Arena}, Gate::Pvp_TimeLimit, PvpHub(ePvpPanelState::TimeLimit_Model)},
      {{PvpRank}, Gate::Pvp_Rank, PvpHub(ePvpPanelState::Rank)},
      {{PVPDaily}, {}, PvpBonus(&PVPCanvas::OnDailyBonusClick)},
      {{PVPWeekly}, {}, PvpBonus(&PVPCanvas::OnWeeklyBonusClick)},

      {{SummonHeros}, {}, Jump(&StrengthenMgr::JumpToSummon)},
      {{Shop}, Gate::Shop, OpenShop},
      {{ShopFirst}, {}, OpenShop},
      {{CardHolder}, Gate::Shop, ShopTab(eShopToggleType::Scroll, 2)},
      {{ShopGift}, Gate::Shop, ShopTab(eShopToggleType::Gift, 0)},
      {{ItemShop}, Gate::Shop, Exchange(eShopType::Material)},
      {{HonorStore}, Gate::Shop, Exchange(eShopType::Honour)},
      {{CoupleShop}, Gate::Shop, Exchange(eShopType::Fetter)},
      {{SparkShop}, Gate::Shop, Exchange(eShopType::Spark)},
      {{AwakenShop}, Gate::Shop, Exchange(eShopType::Awaken)},
      {{MarketShop}, Gate::Shop, Exchange(eShopType::Market)},

      {{Guild, Trade}, Gate::Guild, Jump(&StrengthenMgr::JumpToGuild)},
      {{Hero}, Gate::Team, Jump(&StrengthenMgr::JumpToTeamBuild)},
      {{Scroll}, Gate::Scroll, [](uint32_t) { UI_ScrollMgr::Instance()->Show(false); }},
      {{Role}, Gate::Summor, [](uint32_t) { SummonerPanel::Instance()->LoadRoleCanvas1(true); }},
      {{Handbook}, Gate::Pokedex, [](uint32_t) { PokedexMgr::Instance()->Show(); }},
      {{Rank}, Gate::LeadBoard, [](uint32_t) { UI_LobbyEvent::Instance()->OnLeadBoardClick(); }},
      {{TradeRank}, Gate::LeadBoard, [](uint32_t) { LeadBoardMgr::Instance()->Show(true, LeadBoardMgr::kGuilds); }},
  };
  return ways;
}

Routine GoTo(ComeOrigin source, uint32_t level) {
  co_await ReturnToLobby();
  if (!IsInLobby()) co_return;
  // For MainHard and a level, the second row matches, Adv_Main is checked, and GoToHardLevel
  // starts with that level. The gate is asked only after the source has matched, so no hint
  // appears for other rows.
  for (const Way& way : Ways())
    if (std::ranges::count(way.sources, source) && (!way.gate || Panel().CheckOpen(*way.gate))) way.open(level);
}

Routine OpenDailyEvents() {
  co_await ReturnToLobby();
  if (IsInLobby()) StrengthenMgr::Instance()->JumpToDevil();
}

// The building can be shown only on the garden's canvas, so the routine opens the garden and waits
// for it. If the canvas doesn't come in time, no building is shown.
Routine GoToBuilding(Protocol::MillId building) {
  GardenMgr::Instance()->Show(true);
  co_await Await(IsGardenOpen);
  if (IsGardenOpen()) GardenMgr::Instance()->ShowCanvas(building);
}

}  // namespace

void GetItemPanel::Handle(ComeOrigin o, uint32_t levelID) {
  Hide();
  // The old routines are stopped before the new one starts; the other way round the new one would
  // be ended as well.
  StopRoutines();
  StartRoutine(GoTo(o, levelID));
}

void GetItemPanel::HandleMainTask(uint32_t levelID) {
  StopRoutines();
  const uint32_t held = AccountData::Instance()->GetItemCount(curItemID);
  // Passes on what is still missing: a need of 10 with 4 held gives 6. The comparison keeps the
  // unsigned difference from wrapping below zero, so enough held, or no need, gives 0. The number
  // is fixed here, before the journey.
  StartRoutine(GoSweeping(levelID, curItemID, curItemNeed > held ? curItemNeed - held : 0));
}

void GetItemPanel::GoToDailyEvents() {
  Hide();
  StopRoutines();
  StartRoutine(OpenDailyEvents());
}

void GetItemPanel::GotoMap(eMapBookSelectState s) {
  // The state is written before Show, so that the map opens on the wanted page.
  UILobbySingleton::Instance()->MapBookSelectState = s;
  Map().Show();
}

// Doesn't stop the other routines, unlike the entry points above: the garden sources call it from
// within GoTo, which is itself one of the panel's routines.
void GetItemPanel::OnLiaoLiClick(Protocol::MillId mid) { StartRoutine(GoToBuilding(mid)); }
