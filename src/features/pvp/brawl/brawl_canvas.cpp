/*
 * Draws the present brawl and passes the player's clicks on to the manager or the server.
 * InitMainPanel reads the brawl from BrawlMgr and turns its team and scroll types into the buttons
 * that fit them. The state of the first win comes from the account's statistics, through
 * ShowFirstWin. The battle button is checked in each frame against the clock, apart from the rest
 * of the drawing.
 */
#include "features/pvp/brawl/brawl_canvas.h"

#include <charconv>

#include "account/account_data.h"
#include "dispatch/requests/arena_requests.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/opening_hours.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"

namespace {

using Brawl = BrawlStaticData;
using eButton = BrawlCanvas::eSelectBtnType;

BrawlMgr& Mgr() { return *BrawlMgr::Instance(); }

// Maps the team rule to the one button that serves it. The official kinds have a separate button
// for groups, while the three kinds in which players form the team share EditorTeam. Other values
// give no button.
std::optional<eButton> TeamButton(Brawl::eTeamType team, bool is_group) {
  switch (team) {
    case Brawl::eTeamType::OfficialRandom:
      return is_group ? eButton::CheckGroup : eButton::CheckTeam;
    case Brawl::eTeamType::OfficialOptional:
      return is_group ? eButton::ChoiceGroup : eButton::ChoiceTeam;
    case Brawl::eTeamType::PersonalOptional:
    case Brawl::eTeamType::AllOptional:
    case Brawl::eTeamType::MutualElected:
      return eButton::EditorTeam;
    default:
      return std::nullopt;
  }
}

// OfficialAssign falls to the default: its cards come with the group, whose button TeamButton
// chooses.
std::optional<eButton> ScrollButton(Brawl::eScrollType scroll) {
  switch (scroll) {
    case Brawl::eScrollType::OfficialRandom:
      return eButton::CheckScroll;
    case Brawl::eScrollType::OfficialOptional:
      return eButton::ChoiceScroll;
    case Brawl::eScrollType::PersonalOptional:
    case Brawl::eScrollType::AllOptional:
      return eButton::EditorScroll;
    default:
      return std::nullopt;
  }
}

}  // namespace

void BrawlCanvas::InitMainPanel() {
  const auto brawl = Mgr().CurBrawlData();
  if (!brawl) return;
  SetShown(textDetailTime, brawl->m_bHaveDetailTime);
  // Hours and minutes are padded to two digits: 9, 5, 21 and 30 give 09:05~21:30.
  SetText(textDetailTime, Format("{0:D2}:{1:D2}~{2:D2}:{3:D2}", brawl->m_iStartHour, brawl->m_iStartMin,
                                 brawl->m_iEndHour, brawl->m_iEndMin));
  ShowFirstWin(Player().GetDBStaticValue(Protocol::Daily_BrawlAwardInfo));
  // Ids start at 1 and the list at 0, so brawl 3 shows the picture at index 2.
  ShowOne(nameImageList, size_t(brawl->m_uId) - 1);
  SetText(textModelDesc, LanguageText(brawl->m_strExtraInfo));
  ShowRuleButtons(brawl->m_eTeamType, brawl->m_eScrollType);
  SetHeadIcon(Mgr().OwnHeroes());
}

void BrawlCanvas::ShowRuleButtons(Brawl::eTeamType team, Brawl::eScrollType scroll) {
  const auto of_team = TeamButton(team, scroll == Brawl::eScrollType::OfficialAssign), of_scroll = ScrollButton(scroll);
  // An empty optional equals no button, so a rule without one shows nothing. With PersonalOptional
  // and OfficialRandom, indexes 3 (EditorTeam) and 4 (CheckScroll) are shown and the rest hidden.
  for (size_t i = 0; i < listSelectBtn.size(); ++i)
    SetShown(listSelectBtn[i], eButton(i) == of_team || eButton(i) == of_scroll);
}

// The places are turned by 45 degrees, so a portrait in one is turned back.
void BrawlCanvas::SetHeadIcon(const List<uint32_t>& listHeroId) {
  for (size_t i = 0; i < listHeadIcon.size(); ++i) {
    // Places beyond the list, and ids for which no portrait is found, both get the empty picture.
    const auto portrait = i < listHeroId.size() ? HeroIconMgr::GetSprite_Small_Default(listHeroId[i]) : nullptr;
    Object& place = *listHeadIcon[i]->object();
    SetPicture(listHeadIcon[i], portrait ? portrait : spriteInitHeadIcon);
    // Scale, angle and size are set in both cases because a place can change from empty to filled
    // and back. A portrait of 256 at half scale covers 128, and the empty picture covers 100.
    place.SetLocalScale(portrait ? Vector3{0.5f, 0.5f, 0.5f} : Vector3{1, 1, 1});
    place.SetLocalAngles({0, 0, portrait ? -315.0f : 0.0f});
    place.SetSize(portrait ? Vector2{256, 256} : Vector2{100, 100});
  }
}

// Before the win the button stays usable, so the player can look at the reward. Once it is
// claimed, the open panel is closed too.
void BrawlCanvas::ShowFirstWin(int32_t state) {
  SetUsable(btnFirstAward, state != kClaimed);
  SetShown(ObjFirstAwardGetTip, state == kClaimed);
  SetShown(ObjFirstAwardRedTip, state == kClaimable);
  SetShown(ObjFirstAwardLight, state == kClaimable);
  if (state == kClaimed) SetShown(objFirstAwardPanel, false);
}

// Runs in each frame so that the button follows the clock when the hours begin or end while the
// screen is open.
void BrawlCanvas::Update() { ResetBtnEnter(); }

void BrawlCanvas::ResetBtnEnter() {
  const auto brawl = Mgr().CurBrawlData();
  // A brawl without hours can be entered at any time; with no brawl at all the button is off.
  if (!brawl || !brawl->m_bHaveDetailTime) return SetUsable(btnEnterBattle, bool(brawl));
  SetUsable(btnEnterBattle, IsTimeIn(brawl->m_iStartHour, brawl->m_iStartMin, brawl->m_iEndHour, brawl->m_iEndMin,
                                     TimeMgr::Instance()->GetCurDateTime()));
}

void BrawlCanvas::OpenEditor(eEditorState state) { Mgr().EnterEditorCanvas(state); }
void BrawlCanvas::EnterBattle() { Mgr().EnterBattle(); }

// The panel opens in any state if the reward has a row, but its own button works only while the
// reward is claimable.
void BrawlCanvas::OnFirstWinClick() {
  const auto brawl = Mgr().CurBrawlData();
  const auto drop = brawl ? DropStaticDataSingleton::Instance()->GetStaticData(brawl->m_uFirstWinAward) : nullptr;
  if (!drop) return;
  ShowRewards(listAwardItemShow, RewardsOf(*drop));
  SetUsable(btnGetFirstAward, Player().GetDBStaticValue(Protocol::Daily_BrawlAwardInfo) == kClaimable);
  SetShown(objFirstAwardPanel, true);
}

void BrawlCanvas::OnGetFirstAwardReq() { ArenaRequests::FirstBrawlAwardReq(); }
void BrawlCanvas::OnBackClick() { UI_PVPPanelMgr::Instance()->OnBackClick(); }

void BrawlCanvas::TestFilterBySelectType() {
  // The first option of each list has the value 0 and stands for the enum's value 1.
  ShowRuleButtons(Brawl::eTeamType(dropDownTeamTest->Value() + 1), Brawl::eScrollType(dropDownScrollTest->Value() + 1));
}

void BrawlCanvas::TestFliterByBrawelData() {
  const std::string& typed = inputFieldTest->text();
  uint32_t id = 0;
  // Empty text, letters or a number too large for 32 bits change nothing. Only the start has to be
  // a number, so "12a" reads as 12.
  if (std::from_chars(typed.data(), typed.data() + typed.size(), id).ec != std::errc()) return;
  // Replaces the manager's own brawl, which affects the editor and the battle too, until
  // SetCurBrawlModel looks it up again. For an id without a row it becomes null, and InitMainPanel
  // leaves the screen as it was.
  Mgr().curBrawlData = BrawlStaticDataSingleton::Instance()->GetStaticData(id);
  InitMainPanel();
}

MEMBERS(BrawlCanvas, Component, textDetailTime, textModelDesc, btnFirstAward, btnGetFirstAward, btnEnterBattle,
        ObjFirstAwardRedTip, ObjFirstAwardLight, ObjFirstAwardGetTip, objFirstAwardPanel, listAwardItemShow,
        nameImageList, listHeadIcon, spriteInitHeadIcon, listSelectBtn, dropDownTeamTest, dropDownScrollTest,
        inputFieldTest, InitMainPanel, OpenEditor, EnterBattle, OnFirstWinClick, OnGetFirstAwardReq, OnBackClick,
        TestFilterBySelectType, TestFliterByBrawelData, SetHeadIcon, ResetBtnEnter)
