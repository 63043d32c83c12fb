/*
 * Fills the hero slots of a team and handles the clicks on them. TeamSelect_TeamInfo gathers the
 * hero records from a saved team, from the event's present team or from a list handed in;
 * ShowHeroes then deals one record to each slot and hides the slots left over. A slot keeps its
 * record in m_heroInfo, which its click handlers read later. Loading either kind of team also sets
 * the lobby's CurTeamIndex, while a handed-in list leaves it alone and is shown locked.
 */
#include "features/team_select/team_slots.h"

#include "account/account_data.h"
#include "engine/sprite.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_figures.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/teams/mode_rules.h"
#include "foundation/debug_output.h"
#include "net/protocol/deck.h"
#include "tables/game_config.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/ui_lobby_singleton.h"

constexpr uint32_t kShownStars = 5;

void UI_TeamSelectHeroIcon::ShowHero() {
  // Looked up on first use and then kept. Init and ShowHeroes read m_HeroIconShow without a lookup
  // of their own, so ShowHero has to run before they do.
  if (!m_HeroIconShow) m_HeroIconShow = object()->FirstBelow<UI_HeroIconShow>();
  m_HeroIconShow->Init(m_heroInfo->heroId, m_heroInfo, HeroIconLook::Member);
  const HeroFigures figures = FiguresOf(m_heroInfo->heroId, m_heroInfo->rankLv);
  SetText(m_TextHp, std::to_string(figures.life));
  SetText(m_TextSpeed, std::to_string(figures.speed));
  SetText(m_TextJobName, HeroJobName(m_heroInfo->heroId));
}

void UI_TeamSelectHeroIcon::Init(Ref<Protocol::DBHeroInfo> dbh) {
  m_heroInfo = std::move(dbh);
  ShowHero();
  SetShown(m_goBanMask, UI_TeamSelectMgr::Instance()->CheckBanHero(m_heroInfo->heroId));
  auto hero = HeroRow(m_heroInfo->heroId);
  auto job = hero ? JobRow(hero->m_uiJobIndex) : nullptr;
  if (!job) return;
  if (Image* icon = m_HeroIconShow->m_ImageJobIcon) SetPicture(m_JobIcon, icon->sprite());
  // Colours count from 1 and the list from 0: a colour of 1 picks entry 0, a colour of 3 picks
  // entry 2.
  ShowOne(m_ColorIconList, size_t(hero->m_eColor) - 1);
}

void UI_TeamSelectHeroIcon::InitMax(uint32_t Id, uint32_t lv) {
  m_heroInfo = New<Protocol::DBHeroInfo>();
  m_heroInfo->heroId = Id;
  m_heroInfo->rankLv = lv;
  m_heroInfo->starLevel = kShownStars;
  // A hero without an awaken config keeps the default skin. A missing ArenaSkin row ends the
  // method before ShowHero, so the slot keeps its earlier picture although m_heroInfo is already
  // the new one.
  if (HeroSuperStaticDataSingleton::Instance()->ExistAwakenConfig(Id)) {
    auto skin = GameConfigStaticDataSingleton::Instance()->GetStaticData("ArenaSkin");
    if (!skin) return DebugOutput::LogError("Arenamgr UpdateUI ArenaSkin null == gcsd ");
    m_heroInfo->currentSkin = uint32_t(skin->m_fValue);
  }
  ShowHero();
}

void UI_TeamSelectHeroIcon::OnLookClick() {
  if (m_heroInfo) HeroPanel::Instance()->LoadLookHeroCanvas(m_heroInfo->heroId, m_heroInfo->rankLv, kShownStars, 0);
}

void UI_TeamSelectHeroIcon::OnPointerClick(const PointerEvent&) {
  if (!canClick || !m_heroInfo) return;
  if (EventTeams::IsBeingEntered()) return LookAtHero(EventTeams::Hero(m_heroInfo->heroId));
  UI_DetailPanel& details = *UI_DetailPanel::Instance();
  details.Show(m_heroInfo, Player().Heros);
  // The selection panel is hidden once the detail canvas exists; otherwise the player would be
  // left with neither.
  if (!details.rootCanvas) return;
  if (auto& screen = UI_TeamSelectMgr::Instance()->rootCanvas) SetShown(screen->TeamSelectPanel, false);
}

void TeamSelect_TeamInfo::Init(uint32_t uiTeamIndex) {
  auto team = Player().GetTeamInfo(int32_t(uiTeamIndex));
  // These checks come before the first change, so a refused team leaves both the slots and
  // CurTeamIndex as they were.
  if (!team || !Player().GetScrollSetInfo(team->scrollSetIndex) || team->heros.size() > m_ListTeamSelectHeroIcon.size())
    return;
  UILobbySingleton::Instance()->CurTeamIndex = uiTeamIndex;
  List<Ref<Protocol::DBHeroInfo>> heroes;
  // A hero's position in the team is its slot. An id for which no hero is found adds a null, which
  // holds its place and keeps the later heroes in their own slots.
  for (uint32_t id : team->heros) heroes.push_back(Player().GetHeroInfoByUID(id));
  ShowHeroes(heroes, false);
}

void TeamSelect_TeamInfo::MulitpleTeamInit() {
  auto team = EventTeams::CurrentTeam();
  if (!team || team->heros.size() > m_ListTeamSelectHeroIcon.size()) return;
  UILobbySingleton::Instance()->CurTeamIndex = 0;
  List<Ref<Protocol::DBHeroInfo>> heroes;
  for (uint32_t id : team->heros)
    heroes.push_back(EventTeams::LendsHero(id) ? EventTeams::Hero(id) : Player().GetHeroInfoByUID(id));
  ShowHeroes(heroes, false);
}

void TeamSelect_TeamInfo::InitStaticInfo(const List<Ref<Protocol::DBHeroInfo>>& dbhList) { ShowHeroes(dbhList, true); }

void TeamSelect_TeamInfo::ShowHeroes(const List<Ref<Protocol::DBHeroInfo>>& heroes, bool locked) {
  for (size_t i = 0; i < m_ListTeamSelectHeroIcon.size(); ++i) {
    UI_TeamSelectHeroIcon& slot = *m_ListTeamSelectHeroIcon[i];
    // With five slots and the heroes A, null and C, slots 0 and 2 are filled and slots 1, 3 and 4
    // are hidden.
    const bool is_filled = i < heroes.size() && heroes[i];
    SetShown(&slot, is_filled);
    SetShown(m_HeroInfoContainer[i], is_filled);
    if (!is_filled) continue;
    slot.Init(heroes[i]);
    slot.canClick = !locked;
    slot.m_HeroIconShow->SetBattleLock(locked);
  }
}

MEMBERS(UI_TeamSelectHeroIcon, Component, m_HeroIconShow, m_TextHp, m_TextSpeed, m_TextJobName, m_JobIcon,
        m_ColorIconList, m_heroInfo, canClick, m_goBanMask, Init, InitMax, OnLookClick, OnPointerClick)
MEMBERS(TeamSelect_TeamInfo, Component, m_ListTeamSelectHeroIcon, m_HeroInfoContainer, Init, MulitpleTeamInit,
        InitStaticInfo)
