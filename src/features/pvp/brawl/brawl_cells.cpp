/*
 * Shows the heroes and cards of the brawl's editor and turns clicks and drags into calls to the
 * player's own panel. A drag starts in a cell, but the moving picture belongs to the panel, and
 * the drop is reported by the cell beneath the pointer. While official rows are shown there is no
 * such panel, so drags do nothing and clicks only open a closer look. Heroes note their drag in
 * the cell itself, cards in a flag on the panel.
 */
#include "features/pvp/brawl/brawl_cells.h"

#include "boot/audio/audio_helper.h"
#include "features/heroes/hero_figures.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "features/teams/hero_dragging.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/scroll_card_base.h"
#include "ui/pointer/follow_pointer.h"

namespace {

// The closer look uses this number of stars, not the one in the cell.
constexpr uint32_t kLookedStars = 5;

// Null while official rows are shown.
BrawlEditorPersonalPanel* OwnPanel() { return BrawlEditorPersonalPanel::Instance().get(); }

}  // namespace

void BrawlHeadIcon::Init(const BrawlHeroInfo& hero, bool isDetial, bool showAtt, bool isItem) {
  this->isItem = isItem;
  SetShown(this, bool(HeroRow(hero.m_uId)));
  if (!HeroRow(hero.m_uId)) return;
  // A record made for this cell alone. Clicks and drags read it later, so it must match the hero
  // who is drawn.
  curDbh = New<Protocol::DBHeroInfo>();
  curDbh->heroId = hero.m_uId;
  curDbh->starLevel = hero.m_uStarLv;
  curDbh->rankLv = hero.m_uAttLv;
  // Heroes whom everybody may pick have no rank.
  const HeroIconLook without_rank = HeroIconLook::Skin | HeroIconLook::Star;
  m_HeroIconShow->Init(hero.m_uId, curDbh, hero.m_uAttLv != 0 ? HeroIconLook::Member : without_rank);
  SetShown(m_HeroIconShow, true);
  SetText(m_TextJob, HeroJobName(hero.m_uId));
  SetShown(m_TextJob, isDetial);
  const HeroFigures figures = FiguresOf(hero.m_uId, hero.m_uAttLv);
  SetText(m_TextHp, std::to_string(figures.life));
  SetText(m_TextSpeed, std::to_string(figures.speed));
  SetShown(objHeroAttribute, showAtt);
}

// The cell itself stays visible so that it can take a drop. The null record is what stops clicks
// and drags from an empty slot.
void BrawlHeadIcon::SetEmpty() {
  curDbh = nullptr;
  SetShown(this, true);
  SetShown(m_HeroIconShow, false);
  SetShown(objHeroAttribute, false);
}

void BrawlHeadIcon::SetUsing(bool flag) {
  isUsed = flag;
  m_HeroIconShow->SetUsing(flag);
}

// Besides the mask, this stops a candidate from being dragged. Slots of the team ignore it, so a
// hero can still be pulled out.
void BrawlHeadIcon::SetAllowed(bool allowed) {
  isVaild = allowed;
  SetShown(objInvaildMask, !allowed);
}

void BrawlHeadIcon::OnPointerClick(const PointerEvent& event) {
  if (isOnDragIcon) return OnDrop(event);  // a drag that ends where it began counts as a click
  if (!curDbh) return;
  const auto brawl = BrawlMgr::Instance()->CurBrawlData();
  // Where players bring their own heroes, the look shows the rank of the owned one: a cell with
  // rank 6 opens at 9 if the player's hero has 9. For heroes not owned, and under the other rules,
  // the cell's rank is used.
  const bool with_own_rank = brawl && (brawl->m_eTeamType == BrawlStaticData::eTeamType::PersonalOptional ||
                                       brawl->m_eTeamType == BrawlStaticData::eTeamType::MutualElected);
  const HeroRecord owned = with_own_rank ? OwnedHero(curDbh->heroId) : nullptr;
  HeroPanel::Instance()->LoadLookHeroCanvas(curDbh->heroId, (owned ? owned : curDbh)->rankLv, kLookedStars, 0);
  AudioHelper::Instance()->BtnConfirm();
}

void BrawlHeadIcon::OnBeginDrag(const PointerEvent&) {
  // Only candidates are held back by the used and allowed marks. Slots can be dragged whenever
  // they hold a hero, to swap or remove him.
  if (!OwnPanel() || !curDbh || (isItem && (isUsed || !isVaild))) return;
  OwnPanel()->heroDragIcon->Setup(curDbh, slotIndex != kNoSlot, slotIndex);
  isOnDragIcon = true;
}

void BrawlHeadIcon::OnDrag(const PointerEvent& event) {
  if (isOnDragIcon && OwnPanel()) OwnPanel()->heroDragIcon->Follow(event);
}

// The flag is cleared even if the panel has gone. A click that ends a drag must arrive before
// this, as OnPointerClick tells the two apart by the flag.
void BrawlHeadIcon::OnEndDrag(const PointerEvent&) {
  if (std::exchange(isOnDragIcon, false) && OwnPanel()) OwnPanel()->heroDragIcon->End();
}

void BrawlHeadIcon::OnDrop(const PointerEvent&) {
  // The index is that of the cell dropped on; a candidate passes kNoSlot.
  if (OwnPanel()) OwnPanel()->OnHeroDrop(slotIndex);
}

void BrawlScrollShow::Init(uint32_t scrollId, uint32_t num, uint32_t usedNum) {
  scrollBase->InitPlain(scrollId);
  SetShown(scrollBase, true);
  SetShown(objEmptyCard, false);
  const auto brawl = BrawlMgr::Instance()->CurBrawlData();
  const bool has_copies = brawl && brawl->m_eScrollSameType == BrawlStaticData::eSameType::Same;
  // Taking the smaller number keeps the unsigned subtraction from wrapping: 2 cards with 3 in use
  // leave 0.
  const uint32_t left = num - std::min(num, usedNum);
  // Without copies, one card in the deck is the limit. With num 3 and usedNum 1, two are left, but
  // the card is locked and can't be dragged; with copies allowed it still can if kMostCopies is
  // above 1.
  const bool is_at_limit = usedNum >= (has_copies ? kMostCopies : 1);
  canDrag = !is_at_limit && left != 0;
  SetText(textCount, std::to_string(left));
  // The badge around the number is hidden too, not just the text.
  SetShown(textCount->object()->parent(), has_copies && left != 0);
  SetShown(objLock, is_at_limit);
  // The limit goes before the shortage, so the two marks never show together.
  SetShown(objNotEnough, left == 0 && !is_at_limit);
}

void BrawlScrollShow::RestEmpty() {
  canDrag = false;
  SetShown(scrollBase, false);
  SetShown(objEmptyCard, true);
  SetShown(textCount->object()->parent(), false);
}

void BrawlScrollShow::SetAllowed(bool allowed) {
  isVaild = allowed;
  SetShown(objInvaildMask, !allowed);
}

void BrawlScrollShow::OnPointerClick(const PointerEvent&) {
  // An emptied cell may still hold the id of its last card, so what counts is whether the card is
  // visible.
  if (scrollBase->object()->IsActiveSelf())
    HeroPanel::Instance()->LoadLookScrollCanvas(scrollBase->GetScrollId(), true);
}

void BrawlScrollShow::OnBeginDrag(const PointerEvent&) {
  // The flag on the panel allows one dragged card at a time, whichever cell it came from.
  if (!OwnPanel() || OwnPanel()->onDragScroll || !canDrag || !isVaild) return;
  OwnPanel()->scrollDragCard->InitPlain(scrollBase->GetScrollId());
  OwnPanel()->onDragScroll = true;
}

void BrawlScrollShow::OnDrag(const PointerEvent& event) {
  if (OwnPanel() && OwnPanel()->onDragScroll) FollowPointer(*OwnPanel()->scrollDragCard->object(), event);
}

void BrawlScrollShow::OnEndDrag(const PointerEvent&) {
  if (OwnPanel() && std::exchange(OwnPanel()->onDragScroll, false)) SetShown(OwnPanel()->scrollDragCard, false);
}

// The flag makes the next click do nothing. Without it, looking at a card of the own deck would
// also take a copy out.
void BrawlScrollBtn::ShowCard() {
  onShowCard = true;
  HeroPanel::Instance()->LoadLookScrollCanvas(mScrollId, true);
}

void BrawlScrollBtn::OnPointerClick(const PointerEvent&) {
  if (std::exchange(onShowCard, false)) return;
  if (OwnPanel()) return OwnPanel()->RemoveScroll(mScrollId);
  HeroPanel::Instance()->LoadLookScrollCanvas(mScrollId, true);
  AudioHelper::Instance()->BtnConfirm();
}

// The card of this row doesn't matter: the panel knows which one is being dragged.
void BrawlScrollBtn::OnDrop(const PointerEvent&) {
  if (OwnPanel()) OwnPanel()->OnScrollDrop();
}

MEMBERS(BrawlHeadIcon, Component, m_HeroIconShow, m_TextHp, m_TextSpeed, m_TextJob, objHeroAttribute, objInvaildMask,
        curDbh, isVaild, isUsed, isItem, slotIndex, isOnDragIcon, Init, SetEmpty, SetUsing)
MEMBERS(BrawlScrollShow, Component, textCount, scrollBase, objEmptyCard, objLock, objNotEnough, objInvaildMask, canDrag,
        isVaild, Init, RestEmpty)
MEMBERS(BrawlScrollBtn, UI_ScrollButton)
