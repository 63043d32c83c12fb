// The steps that lead into a mode of play when it opens, and the way into the newest level for beginners.
#include "engine/pointer.h"
#include "features/cards/deck_rows.h"
#include "features/pve/adventure/adv_book_page_unit.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/claw/doll_mgr.h"
#include "features/pve/college/college_level_select_mgr.h"
#include "features/pve/daily/abyss_level_mgr.h"
#include "features/pve/daily/cake_dessert_level_mgr.h"
#include "features/pve/daily/daily_difficulty_panel.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/side_stories/branch_level_detail.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/side_stories/branch_map_parts.h"
#include "features/pve/towers/tower_drag_controller.h"
#include "features/pve/towers/tower_level_canvas.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/pvp/balance/balance_game_canvas.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "features/pvp/rank_info.h"
#include "features/pvp/ranked/pvp_rank_canvas.h"
#include "features/pvp/shared/rule_cells.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/tutorial/steps/targets.h"
#include "services/ad_brix_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/pointer/event_trigger_listener.h"

namespace {

// The hubs' tiles, and the pages behind them.

auto AdventureTile(eMapBookSelectState page) {
  // The search sits inside the returned lambda, so nothing is looked up while the tables below are
  // built at program start, when the adventure screen doesn't exist yet. The page is captured by
  // value and outlives the call to this function.
  return [page]() -> Object* {
    // A tile counts only if it has data and its index, read as a page, is the one asked for.
    // Without a match the tip gets null for its place.
    for (const auto& tile : MapBookSelectMgr::Instance()->rootCancas->listAdvItems)
      if (tile->data && eMapBookSelectState(tile->index) == page) return tile->object();
    return nullptr;
  };
}
// Makes the action that belongs to AdventureTile. It switches the manager's page itself instead of
// pressing the tile, so a table must give both functions the same page, or the tip would point at
// one tile and open another.
auto OpenAdventure(eMapBookSelectState page) {
  return [page] { MapBookSelectMgr::Instance()->SwitchState(page); };
}

// Works like AdventureTile, but the mode is read from the tile's data and not from its index. The
// test for data therefore has to stand first: the second half of the condition reads through that
// pointer.
auto DailyTile(DailyType mode) {
  return [mode]() -> Object* {
    for (const auto& tile : DailyMissionMgr::Instance()->rootCanvas->dailyMisItems)
      if (tile->data && DailyType(tile->data->Type) == mode) return tile->object();
    return nullptr;
  };
}
// The counterpart of DailyTile, and to be given the same mode. It goes straight to the manager, so
// it works without the tile's own click handler.
auto OpenDaily(DailyType mode) {
  return [mode] { DailyMissionMgr::Instance()->GotoState(mode); };
}

// Finds a part of the hub by the name it has in the layout, so a part renamed there is no longer
// found, and the compiler can't tell. The lambda keeps the bare pointer and no copy of the text:
// pass a string literal, as the tables do, or something else that lives as long as they do.
auto InPvpHub(const char* name) {
  return [name] { return UI_PVPPanelMgr::Instance()->rootCanvas->object()->FindBelow(name).get(); };
}
auto OpenPvp(ePvpPanelState page) {
  return [page] { UI_PVPPanelMgr::Instance()->SwitchState(page); };
}

// Takes a pointer to a member, so one function serves texts and buttons alike, and ObjectOf turns
// whichever part it is into its object. OnTower(&TowerLevelCanvas::TextContent), for example,
// reads TextContent from the canvas that is loaded when the tip asks. The canvas is dereferenced
// at once, so such a tip has to come after the one that opens the tower.
template <class Part>
auto OnTower(Live<Part> TowerLevelCanvas::*part) {
  return [part] { return ObjectOf((*TimeLimitTowerLevelMgr::Instance()->rootCanvas).*part); };
}

// Runs the click handler of a part that has no method to call directly. The pointer event is a
// default one, so the handler gets no real position or pressed object from it.
void Press(Object* listener) { EventTriggerListener::Get(listener)->OnPointerClick({}); }

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

// The first tip of the three adventure tables below, kept in one place so that they enter the same
// way.
const TutorialTip kToAdventure{.at = InLobby("Btn_Adevnture"),
                               .click =
                                   [] {
                                     // An earlier battle may have chosen a page.
                                     UILobbySingleton::Instance()->MapBookSelectState = eMapBookSelectState::Model;
                                     // Has to follow the line above, since the lobby's click is
                                     // what leads to the screen, and the page must be chosen by
                                     // then. The next tip looks for a tile among the hub's own,
                                     // which it could miss if an old page came up instead.
                                     UI_LobbyEvent::Instance()->OnAdvClick();
                                   },
                               .then = Screen};
// The first tip of the six tables for daily challenges. Unlike the ways into the adventure and the
// battles with players, it sets no page before the click.
const TutorialTip kToDaily{
    .at = InLobby("Btn_Daily"), .click = PressInLobby(&UI_LobbyEvent::OnDailyClick), .then = Screen};
// The first tip of the three tables that start in the hub for battles with players. Like
// kToAdventure it resets the remembered page before the click, because the tips after it look for
// parts of the main page.
const TutorialTip kToPvp{.at = InLobby("Btn_Pvp"),
                         .click =
                             [] {
                               // An earlier visit may have ended on one of its pages.
                               UILobbySingleton::Instance()->EPvpPanelState = ePvpPanelState::Main;
                               UI_LobbyEvent::Instance()->OnPvpClick();
                             },
                         .then = Screen};

// The adventure.

const TutorialTips kCollege{
    "TutorialCollege",
    {kToAdventure,
     {.at = AdventureTile(eMapBookSelectState::College),
      .click = OpenAdventure(eMapBookSelectState::College),
      .then = Screen},
     {.at = PartOf(&CollegelevelSelectMgr::rootCanvas, &CollegeLevelSelectCanvas::levelUnitList, 0),
      .then = Finish,
      .form = Static,
      .reports = OnClick,
      .leave = [] { AdBrixMgr::TutorialComplete(); }}}};

// Goes through three screens: the adventure hub, the list of stories and the map of one story. The
// tips that open one go on with Screen, since the next tip reads a canvas that the click has yet
// to bring. Of the three on the map, the middle one has no click of its own: the first level is
// merely pointed out between the press on the first big point and the one on the star award.
const TutorialTips kBranchLine{
    "TutorialBranchLine",
    {kToAdventure,
     {.at = AdventureTile(eMapBookSelectState::ZhiXian),
      .click = OpenAdventure(eMapBookSelectState::ZhiXian),
      .then = Screen,
      .form = Upright},
     {.at = PartOf(&BranchLineMgr::rootCanvas, &BranchLinePanel::cells, 0),
      .click =
          [] {
            // The handler is given the image of cell 0, the same cell the tip points at. Change
            // both indexes together, or the player would be shown one story and taken to another.
            BranchLinePanel& stories = *BranchLineMgr::Instance()->rootCanvas;
            stories.go_Onclick(stories.cells[0]->img_image);
          },
      .then = Screen},
     {.at = PartOf(&BranchLineMgr::levelCanvas, &BranchLevelPanel::bigPoints, 0),
      .click = [] { Press(BranchLineMgr::Instance()->levelCanvas->bigPoints[0]->object()); }},
     {.at = PartOf(&BranchLineMgr::levelCanvas, &BranchLevelPanel::levelItem, 0)},
     {.at = PartOf(&BranchLineMgr::levelCanvas, &BranchLevelPanel::btn_starAward),
      .click = [] { Press(BranchLineMgr::Instance()->levelCanvas->btn_starAward); },
      .then = Finish,
      .reports = OnClick}}};

// Leads from the hub to the level that the canvas holds as its last one and then into battle. No
// tip written out here carries Finish: the end is left to kToFight and kEnterBattle, which are
// shared, so a change to either of them reaches this table too.
const TutorialTips kPve{
    "TutorialPVE",
    {kToAdventure,
     {.at = AdventureTile(eMapBookSelectState::Adv), .click = OpenAdventure(eMapBookSelectState::Adv), .then = Screen},
     {.at = PartOf(&AdvLevelSelectMgr::rootCanvas, &AdvLevelSelectCanvas::LastAdvLevelSelectUnit),
      .click = [] { AdvLevelSelectMgr::Instance()->rootCanvas->LastAdvLevelSelectUnit->OnClick(); },
      .is_told = false},
     kToFight,
     kEnterBattle}};

// The daily challenges.

const TutorialTips kGoldCopy{"TutorialGoldCopy",
                             {kToDaily,
                              {.at = DailyTile(DailyType::gold), .click = OpenDaily(DailyType::gold), .then = Screen},
                              {.at = PartOf(&DailyDifficultyPanel::rootCanvas, &DailyDifficultyCanvas::dataList, 0),
                               .then = Finish,
                               .reports = OnClick}}};

// The last tip takes its button from below the manager's own object, by name, and not from a
// member of a canvas as the neighbouring tables do. If clip_btn is renamed in the layout, the tip
// loses its place.
const TutorialTips kHeroCopy{
    "TutorialHeroCopy",
    {kToDaily,
     {.at = DailyTile(DailyType::wawaji), .click = OpenDaily(DailyType::wawaji), .then = Screen, .form = Upright},
     {.at = [] { return DollMgr::Instance()->object()->FindBelow("clip_btn").get(); },
      .then = Finish,
      .reports = OnClick}}};

// Ends at the first entry of the event list. That tip has no click action here, so the table
// itself starts no event.
const TutorialTips kDevil{"TutorialDevil",
                          {kToDaily,
                           {.at = DailyTile(DailyType::mowang), .click = OpenDaily(DailyType::mowang), .then = Screen},
                           {.at = PartOf(&DailyEventMgr::rootCanvas, &DailyEventCanvas::mainEventItemList, 0),
                            .then = Finish,
                            .form = Static,
                            .reports = OnClick}}};

// Eight tips, six of them on the tower's own screen. The four after the arrow button explain the
// title, the text, the countdown and the chest, and have no action. The chest is reached through
// its red point, whose parent is the object wanted. The last tip calls the manager's OnFightClick,
// so finishing this table also starts what the button would.
const TutorialTips kTower{
    "TutorialTower",
    {kToDaily,
     {.at = DailyTile(DailyType::silianta), .click = OpenDaily(DailyType::silianta), .then = Screen},
     {.at =
          [] {
            // Read anew whenever the tip asks for its place, because which of the two buttons is
            // active depends on the state of the screen at that moment.
            const TowerLevelCanvas& tower = *TimeLimitTowerLevelMgr::Instance()->rootCanvas;
            // With LastBtn active the tip points there, otherwise at NextBtn, whose own state
            // isn't tested. LastBtn therefore wins when both can be seen.
            return (tower.LastBtn->IsActive() ? tower.LastBtn : tower.NextBtn).get();
          },
      .form = Static,
      .reports = OnClick},  // its "Fight" can be pressed from here on
     {.at = OnTower(&TowerLevelCanvas::TextTipsTitle)},
     {.at = OnTower(&TowerLevelCanvas::TextContent)},
     {.at = OnTower(&TowerLevelCanvas::m_tRefreshCountDown)},
     {.at = [] { return TimeLimitTowerLevelMgr::Instance()->rootCanvas->Chest_RedPoint->parent(); }},
     {.at = OnTower(&TowerLevelCanvas::m_FightBtn),
      .click = [] { TimeLimitTowerLevelMgr::Instance()->OnFightClick(); },
      .then = Finish,
      .reports = OnClick}}};

// After the screen has opened, its three tips explain the first hero, the free tries and the
// tickets. None has a click action, so going through them spends neither a try nor a ticket by the
// table's doing.
const TutorialTips kAbyss{
    "TutorialAbyss",
    {kToDaily,
     {.at = DailyTile(DailyType::shenyuan), .click = OpenDaily(DailyType::shenyuan), .then = Screen},
     {.at = PartOf(&AbyssLevelMgr::rootCanvas, &AbyssLevelCanvas::AbyssHeroUnitList, 0)},
     {.at = PartOf(&AbyssLevelMgr::rootCanvas, &AbyssLevelCanvas::AbyssFreeCount)},
     {.at = PartOf(&AbyssLevelMgr::rootCanvas, &AbyssLevelCanvas::AbyssTicketCount),
      .then = Finish,
      .reports = OnClick}}};

// The first unit is used twice: as a whole in the third tip, and for its battle button in the
// last. Both take index 0, so the button belongs to the unit just explained. The button is only
// pointed at, for the tip gives no click action.
const TutorialTips kDessert{
    "TutorialDessert",
    {kToDaily,
     {.at = DailyTile(DailyType::jiban), .click = OpenDaily(DailyType::jiban), .then = Screen, .form = Upright},
     {.at = PartOf(&CakeDessertLevelMgr::rootCanvas, &CakeDessertLevelCanvas::m_lCakeDessertUnitList, 0)},
     {.at = PartOf(&CakeDessertLevelMgr::rootCanvas, &CakeDessertLevelCanvas::m_tExtraAwardCountText)},
     {.at = [] { return CakeDessertLevelMgr::Instance()->rootCanvas->m_lCakeDessertUnitList[0]->m_bBattleBtn.get(); },
      .then = Finish,
      .reports = OnClick}}};

// Battles with other players.

const TutorialTips kNormalPvp{"TutorialNormalPvp",
                              {kToPvp,
                               {.at = InPvpHub("Tile_Match")},
                               {.at = InPvpHub("Tile_Rank"), .form = Upright},
                               {.at = InPvpHub("Tile_TimeLimit")},
                               {.at = InPvpHub("Btn_DailyBonus")},
                               {.at = InPvpHub("m_ManchineBtn"), .then = Finish, .form = Static, .reports = OnClick}}};

// The last tip wants the box around the match time and has no member for it, so it climbs two
// parents up from the text. Another level of nesting in the layout would make it point at the
// wrong object.
const TutorialTips kRank{
    "TutorialRank",
    {kToPvp,
     {.at = InPvpHub("Tile_Rank"), .click = OpenPvp(ePvpPanelState::Rank), .then = Screen},
     {.at = PartOf(&UI_PVPPanelMgr::rankCanvas, &PVPRankCanvas::curRankInfo)},
     {.at = [] { return UI_PVPPanelMgr::Instance()->rankCanvas->TextMatchTime1->object()->parent()->parent(); },
      .then = Finish,
      .reports = OnClick}}};

// It ends with the third tip, unless a template makes that one lead on into the balanced battles.
const TutorialTips kTimeLimitGame{
    "TutorialTimeLimitGame",
    {kToPvp,
     {.at = InPvpHub("Tile_TimeLimit"), .click = OpenPvp(ePvpPanelState::TimeLimit_Model), .then = Screen},
     {.at = PartOf(&UI_PVPPanelMgr::timeLimitCanvas, &PVPTimeLimitCanvas::ruleText),
      .then = Finish,
      .form = Static,
      .reports = OnClick},
     {.at = PartOf(&UI_PVPPanelMgr::timeLimitCanvas, &PVPTimeLimitCanvas::enterImage),
      .click = OpenPvp(ePvpPanelState::TimeLimit_Balance),
      .then = Screen},
     {.at = PartOf(&BalanceGameMgr::rootCanvas, &CanvasBalanceGame::txtOpenTime)},
     {.at = PartOf(&BalanceGameMgr::rootCanvas, &CanvasBalanceGame::baseFreeHero, 0), .form = Upright},
     {.at = [] { return BalanceGameMgr::Instance()->rootCanvas->heroIconList[0]->object()->parent(); }},
     {.at = PartOf(&BalanceGameMgr::rootCanvas, &CanvasBalanceGame::scrollSet)},
     {.at = PartOf(&BalanceGameMgr::rootCanvas, &CanvasBalanceGame::txtScore), .then = Finish, .reports = OnClick}}};

// Stays on one canvas after the lobby's button. The fourth tip switches the ranking to guilds
// without waiting for a screen, as worldPage and SocietyPage both belong to that canvas. It must
// stay ahead of the last tip, which points at a guild's row.
const TutorialTips kLeadBoard{
    "TutorialLeadBoard",
    {{.at = InLobby("Btn_LeadBoard"), .click = PressInLobby(&UI_LobbyEvent::OnLeadBoardClick), .then = Screen},
     {.at = [] { return LeadBoardMgr::Instance()->rootCanvas->worldPage->FirstBelow<LeadBoardData>(false)->object(); }},
     {.at = PartOf(&LeadBoardMgr::rootCanvas, &LeadBoardCanvas::ownLine)},
     {.at = PartOf(&LeadBoardMgr::rootCanvas, &LeadBoardCanvas::rankTabs, 1),
      .click = [] { LeadBoardMgr::Instance()->SelectRankType(LeadBoardMgr::kGuilds); }},
     {.at =
          [] {
            // Rows have no members of their own, so the first one is found by its type. The guild
            // page holds LeadGuildInfoItem where the players' page holds LeadBoardData, and the
            // type asked for must fit the page.
            return LeadBoardMgr::Instance()->rootCanvas->SocietyPage->FirstBelow<LeadGuildInfoItem>(false)->object();
          },
      .then = Finish,
      .reports = OnClick}}};

}  // namespace
