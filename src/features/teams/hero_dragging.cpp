/*
 * Carries out the dragging of heroes in the team editor. A list icon or a slot that starts a drag
 * loads the one shared UI_HeroDragIcon, which holds the hero and its origin. The slot under the
 * pointer reads that state in OnDrop and either takes the hero or trades with the source slot; a
 * drop on a PackageDropArea goes to the editor or to the brawl's panel. UpdateHero writes each
 * change to the working team as well, and OnDrop then refreshes the list's marks.
 */
#include "features/teams/hero_dragging.h"

#include "account/account_data.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_figures.h"
#include "features/pvp/brawl/brawl_cells.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "features/situation.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "tables/tutorials.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/pointer/follow_pointer.h"

namespace {

PackageMgr& TeamEditor() { return *PackageMgr::Instance(); }
UI_HeroDragIcon& DraggedHero() { return *TeamEditor().packageCanvas->heroDragIcon; }

bool IsEditing(PackageMgr::eEditType type) { return TeamEditor().packageCanvas && TeamEditor().editType == type; }

bool IsTeachingSlots() { return InTutorialStep(eTutorialStep::UpgradeHero); }
bool IsTeachingGrowth() { return InTutorialStep(eTutorialStep::StrengthenHero); }

}  // namespace

void UI_HeroDragIcon::Setup(Ref<Protocol::DBHeroInfo> hero, bool isSwitch, int32_t slotIndex) {
  dbHeroInfo = std::move(hero);
  this->isSwitch = isSwitch;
  this->slotIndex = slotIndex;
  isAction = true;
  // Without an open team editor the icon serves another one, such as the brawl's, and gets the
  // Member look, as it does in the Balance and Rank edits.
  const bool hides_dot = !TeamEditor().packageCanvas || IsEditing(PackageMgr::eEditType::Balance) ||
                         IsEditing(PackageMgr::eEditType::Rank);
  heroIconShow->Init(dbHeroInfo->heroId, dbHeroInfo, hides_dot ? HeroIconLook::Member : HeroIconLook::Slot);
}

void UI_HeroDragIcon::Clear() {
  isSwitch = isAction = false;
  dbHeroInfo = nullptr;
  slotIndex = -1;
}

void UI_HeroDragIcon::Follow(const PointerEvent& event) {
  if (isAction) FollowPointer(*object(), event);
}

void UI_HeroDragIcon::End() {
  Clear();
  SetShown(this, false);
}

Ref<Protocol::DBHeroInfo> UI_HeroDragIcon::GetHeroInfo() const { return dbHeroInfo; }
bool UI_HeroDragIcon::IsOnAction() const { return isAction; }

void PackageHeroIconSlot::UpdateHero(const Ref<Protocol::DBHeroInfo>& hero) {
  currentHeroId = hero ? hero->heroId : 0;
  // Id 0 stands for an empty slot in the working team too. The write comes before the early return
  // below, so that emptying a slot also reaches the team.
  TeamEditor().packageCanvas->teamList->SetHero(slotIndex, currentHeroId);
  SetShown(heroIcon, bool(hero));
  SetShown(dataPanel, bool(hero));
  SetShown(emptyObject, !hero);
  if (!hero) return;
  heroIcon->Init(currentHeroId, hero,
                 IsEditing(PackageMgr::eEditType::Balance) ? HeroIconLook::BalanceSlot : HeroIconLook::Slot);
  const HeroFigures figures = FiguresOf(currentHeroId, hero->rankLv);
  SetText(lifeText, std::to_string(figures.life));
  SetText(speedText, std::to_string(figures.speed));
}

void PackageHeroIconSlot::SwitchHero(int32_t source) {
  PackageHeroIconSlot& other = *TeamEditor().packageCanvas->heroIconSlotList[size_t(source)];
  // Kept because the first UpdateHero overwrites currentHeroId. If this slot holds hero 7 and the
  // source holds 12, this slot takes 12 and the source then gets 7.
  const uint32_t displaced = currentHeroId;
  UpdateHero(TeamEditor().ModeHero(other.currentHeroId));
  other.UpdateHero(TeamEditor().ModeHero(displaced));
}

int32_t PackageHeroIconSlot::GetSlotIndex() const { return slotIndex; }
uint32_t PackageHeroIconSlot::GetHeroId() const { return currentHeroId; }

void PackageHeroIconSlot::OnPointerClick(const PointerEvent&) {
  auto hero = TeamEditor().ModeHero(currentHeroId);
  // While the drag icon still holds a hero, a drag is under way, and a click that comes with it
  // must not open the details.
  if (!hero || IsTeachingGrowth() || DraggedHero().dbHeroInfo) return;
  if (TeamEditor().ShowsModeHeroes())
    LookAtHero(hero);
  else
    UI_DetailPanel::Instance()->Show(hero, TeamEditor().packageCanvas->ownedFilteredList);
}

void PackageHeroIconSlot::OnBeginDrag(const PointerEvent&) {
  TeamEditor().InitDragIcon(TeamEditor().ModeHero(currentHeroId), true, slotIndex);
}

void PackageHeroIconSlot::OnDrag(const PointerEvent& event) { DraggedHero().Follow(event); }
void PackageHeroIconSlot::OnEndDrag(const PointerEvent&) { DraggedHero().End(); }

void PackageHeroIconSlot::OnDrop(const PointerEvent&) {
  constexpr int32_t taught_slot = 2;
  UI_HeroDragIcon& drag = DraggedHero();
  if (drag.isAction) {
    // The tutorial is told before the slot changes. A drop on slot index 2 reports 2, a drop on
    // another slot reports 1.
    TellTutorial(eTutorialStep::UpgradeHero, slotIndex == taught_slot ? 2 : 1);
    TellTutorial(eTutorialStep::StrengthenHero, 1);
    // A hero from the list replaces whoever stood here. One from another slot trades places, and a
    // drop on the slot where the drag began changes nothing.
    if (!drag.isSwitch)
      UpdateHero(drag.dbHeroInfo);
    else if (drag.slotIndex != -1 && drag.slotIndex != slotIndex)
      SwitchHero(drag.slotIndex);
    // Clear has to follow UpdateHero, which reads the hero through a reference to this icon's own
    // field. It doesn't hide the icon; End does that when the drag finishes.
    drag.Clear();
  }
  TeamEditor().UpdateTeamUsedInfo();
}

void UI_HeroIconPackageEvent::SetUsing(bool flag) {
  isUsed = flag;
  heroIconShow->SetUsing(flag);
}

void UI_HeroIconPackageEvent::SetBan(bool flag) {
  isBan = flag;
  SetShown(objBan, flag);
}

void UI_HeroIconPackageEvent::SetUsedTeam(bool flag) {
  isUsedTeam = flag;
  SetShown(objUsedOtherTeam, flag);
}

void UI_HeroIconPackageEvent::OnPointerClick(const PointerEvent&) {
  if (isOnDragIcon || IsTeachingSlots()) return;
  if (TeamEditor().ShowsModeHeroes())
    LookAtHero(heroInfo);
  else
    TeamEditor().OnHeroIconClick(index);
}

void UI_HeroIconPackageEvent::OnBeginDrag(const PointerEvent&) {
  // A refused drag leaves isOnDragIcon false, so OnDrag and OnEndDrag pass it over. Testing isUsed
  // keeps a hero marked as in the team from being added again.
  if (isUsed || isBan || isUsedTeam || !heroInfo) return;
  TeamEditor().InitDragIcon(heroInfo, false, 0);
  isOnDragIcon = true;
}

void UI_HeroIconPackageEvent::OnDrag(const PointerEvent& event) {
  if (isOnDragIcon) DraggedHero().Follow(event);
}

void UI_HeroIconPackageEvent::OnEndDrag(const PointerEvent&) {
  // Reads and resets the flag in one step: End runs just for a drag that this icon started, and
  // later clicks are accepted again.
  if (std::exchange(isOnDragIcon, false)) DraggedHero().End();
}

void PackageDropArea::OnDrop(const PointerEvent&) {
  // An open team editor takes precedence. For the brawl's panel, kNoSlot says that the hero landed
  // on no slot.
  if (TeamEditor().packageCanvas) return TeamEditor().OnDropPanel();
  if (auto brawl = BrawlEditorPersonalPanel::Instance()) brawl->OnHeroDrop(BrawlHeadIcon::kNoSlot);
}

MEMBERS(UI_HeroDragIcon, Component, heroIconShow, dbHeroInfo, slotIndex, isSwitch, isAction, Setup, Clear, End,
        GetHeroInfo, IsOnAction)
MEMBERS(PackageHeroIconSlot, Component, currentHeroId, heroIcon, dataPanel, emptyObject, speedText, lifeText, slotIndex,
        UpdateHero, SwitchHero, GetSlotIndex, GetHeroId, OnPointerClick, OnBeginDrag, OnDrag, OnEndDrag, OnDrop)
MEMBERS(UI_HeroIconPackageEvent, Component, heroIconShow, index, heroInfo, isUsed, isBan, isUsedTeam, isDisabled,
        isOnDragIcon, objBan, objFree, objUsedOtherTeam, objNew, SetUsing, SetBan, SetUsedTeam, OnPointerClick,
        OnBeginDrag, OnDrag, OnEndDrag)
MEMBERS(PackageDropArea, Component, OnDrop)
