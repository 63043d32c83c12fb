/*
 * Keeps two rows of heads in acting order: what is left of this turn, and a forecast of the next.
 * The strip holds both orders as lists of fighter indices; a change to them normally ends in
 * Refresh(), which sets the spacing and schedules RefreshDelayHandle() to give the units their
 * fighters and places. The units own the pictures and tweens, and reach back to the strip for
 * markers and move time. When the front advances by one living fighter, the heads slide through
 * Move() instead of being rebuilt.
 */
#include "battle/screen/displays/hero_action_order.h"

#include "battle/screen/battle_view.h"
#include "battle/screen/displays/turn_displays.h"
#include "engine/canvas.h"
#include "engine/layout.h"
#include "foundation/debug_output.h"
#include "ui/icons/icon_lookups.h"
#include "ui/motion/sequences.h"

namespace {

constexpr float kRebuildDelay = 0.1f;

HeroActionOrderStatic& Strip() { return *HeroActionOrderStatic::Instance(); }

// Works on a copy, so the strip's own list keeps the entries of fallen fighters and each use
// filters them anew.
List<uint32_t> LivingOf(List<uint32_t> order) {
  std::erase_if(order, [](uint32_t hero) { return !view::Logic().IsHeroValidByIndex(hero); });
  return order;
}

}  // namespace

void HeroActionOrderUnit::Awake() {
  SetShown(m_BattleFriendSelected, false);
  SetShown(m_BattleEnemySelected, false);
}

void HeroActionOrderUnit::InitCur(uint32_t uiHeroIndex, int32_t iOrder) {
  Init(Strip().m_CurListPosObj, uiHeroIndex, iOrder);
}

void HeroActionOrderUnit::InitNext(uint32_t uiHeroIndex, int32_t iOrder) {
  Init(Strip().m_NextListPosObj, uiHeroIndex, iOrder);
}

void HeroActionOrderUnit::Init(const List<Live<Object>>& markers, uint32_t uiHeroIndex, int32_t iOrder) {
  Ref<Hero> hero = size_t(iOrder) < markers.size() ? view::Logic().GetHeroByIndex(uiHeroIndex) : nullptr;
  // Has to be read before the lines below overwrite the active state and the index. A unit that
  // already shows this fighter at full alpha is just put on its marker; any other fades in from 0.
  bool stays = hero && object()->IsActiveSelf() && m_uiHeroIndex == uiHeroIndex && m_CanvasGroup->m_alpha == 1;
  object()->SetActive(bool(hero));
  m_uiHeroIndex = hero ? uiHeroIndex : kNoTarget;
  if (!hero) return;
  m_iOrder = iOrder;
  Replace(uiHeroIndex);
  SetShown(m_BGFriend, hero->IsFriend());
  SetShown(m_BGEnemy, hero->IsEnemy());
  ShowSelected(*hero, hero->m_bSelected);
  StandOn(*markers[size_t(iOrder)]);
  if (stays) return;
  m_CanvasGroup->m_alpha = 0;
  m_AlphaTweener = Tween::Fade(m_CanvasGroup.get(), 1, Strip().m_fMoveTime);
}

void HeroActionOrderUnit::InitIcon(bool bNpc, uint32_t uiHeroId, uint32_t uiSkinIndex) {
  SetPicture(m_HeroIcon, bNpc ? NpcIconMgr::GetSprite_Small_Default(uiHeroId)
                              : HeroIconMgr::GetSprite_Small_Skin(uiHeroId, uiSkinIndex));
}

void HeroActionOrderUnit::Replace(uint32_t uiHeroIndex) {
  Ref<Hero> hero = view::Logic().GetHeroByIndex(uiHeroIndex);
  if (!hero) return;
  m_uiHeroIndex = uiHeroIndex;
  InitIcon(hero->IsNpc(), hero->m_HeroAttr->heroId, hero->m_HeroAttr->currentSkin);
  SetText(m_TextSpeed, std::to_string(hero->GetSpeed()));
}

void HeroActionOrderUnit::ShowSelected(const Hero& hero, bool bSelected) {
  SetShown(m_BattleFriendSelected, bSelected && hero.IsFriend());
  SetShown(m_BattleEnemySelected, bSelected && hero.IsEnemy());
}

// The tweens stop first, or a running one would carry the head off the marker again.
void HeroActionOrderUnit::StandOn(const Object& marker) {
  ResetTweener();
  object()->SetPosition(marker.Position());
  object()->SetLocalScale(marker.LocalScale());
}

// Moves the head one place forward: the first fades out, the others slide to the marker before
// theirs. Orders 0, 1, 2 become -1, 0, 1. As a size_t, -1 is past any marker, so the next Move()
// switches the faded unit off.
void HeroActionOrderUnit::Move() {
  if (m_uiHeroIndex == kNoTarget || size_t(m_iOrder) >= Strip().m_CurListPosObj.size())
    return object()->SetActive(false);
  m_iOrder == 0 ? UnitHide() : UnitMove();
  --m_iOrder;
}

void HeroActionOrderUnit::UnitMove() {
  const auto& markers = Strip().m_CurListPosObj;
  if (m_iOrder < 1 || size_t(m_iOrder) >= markers.size()) return;
  // Snaps to the marker of its present order, where the previous slide was heading, so that a step
  // begun before that slide has ended still starts from the right place.
  StandOn(*markers[size_t(m_iOrder)]);
  const Object& next = *markers[size_t(m_iOrder) - 1];
  m_CanvasGroup->m_alpha = 1;
  m_MoveTweener = Tween::Move(object(), object()->parent()->ToLocal(next.Position()), Strip().m_fMoveTime);
  m_ScaleTweener = Tween::Scale(object(), next.LocalScale(), Strip().m_fMoveTime);
}

void HeroActionOrderUnit::UnitHide() {
  ResetTweener();
  m_AlphaTweener = Tween::Fade(m_CanvasGroup.get(), 0, Strip().m_fMoveTime);
}

void HeroActionOrderUnit::ResetTweener() {
  for (Tween* tween : {&m_MoveTweener, &m_ScaleTweener, &m_AlphaTweener}) tween->Stop();
}

// During the entrance the head is the last sibling, which draws it over its neighbours. Ending it
// restores the sibling index saved by the strip's Awake(), and full scale and alpha, since a
// sequence switched off midway could leave the head small or faint.
void HeroActionOrderUnit::PlayEntrance(bool bPlay) {
  m_BattleStartAlpha->SetEnabled(bPlay);
  m_BattleStartScale->SetEnabled(bPlay);
  if (bPlay) {
    object()->SetActive(true);
    return object()->SetAsLastSibling();
  }
  object()->SetSiblingIndex(m_InitSibling);
  m_BattleStartScale->object()->SetLocalScale({1, 1, 1});
  if (m_BattleStartAlpha->m_CanvasGroup) m_BattleStartAlpha->m_CanvasGroup->m_alpha = 1;
}

MEMBERS(HeroActionOrderUnit, Component, m_BGEnemy, m_BGFriend, m_HeroIcon, m_TextSpeed, m_CanvasGroup, m_uiHeroIndex,
        m_iOrder, m_BattleStartAlpha, m_BattleStartScale, m_BattleFriendSelected, m_BattleEnemySelected, InitCur,
        InitNext, InitIcon, Move, UnitMove, UnitHide, ResetTweener, Replace, ShowSelected)

void HeroActionOrderStatic::Awake() {
  SetInstance(this, false);
  for (auto& unit : m_CurListUnit) unit->m_InitSibling = unit->object()->SiblingIndex();
  HideUnits();
}

void HeroActionOrderStatic::HideUnits() {
  ShowFirst(m_CurListUnit, 0);
  ShowFirst(m_NextListUnit, 0);
}

void HeroActionOrderStatic::InitFirstTurnPriority(Protocol::TeamType team) { m_FirstTurnPriority = team; }

// Priority alternates from turn to turn. The team that was first in turn 1 has it in turns 1, 3
// and 5; in turn 2 the comparison is true == false for that team and false == false for the other,
// which then goes first.
bool HeroActionOrderStatic::IsTeamPriority(Protocol::TeamType team) const {
  bool odd_turn = TurnInfoStatic::Instance()->m_uiTurn % 2 == 1;
  return (team == m_FirstTurnPriority) == odd_turn;
}

// Higher speed goes first, then the team with priority, then the lower position. Two fighters
// equal in all three give false both ways, as the sort requires.
bool HeroActionOrderStatic::ActsBefore(const Hero& a, const Hero& b) const {
  if (a.GetSpeed() != b.GetSpeed()) return a.GetSpeed() > b.GetSpeed();
  if (a.m_TeamType != b.m_TeamType) return IsTeamPriority(a.m_TeamType);
  return a.GetPosition() < b.GetPosition();
}

void HeroActionOrderStatic::OnBattleStart(const List<uint32_t>& list) {
  m_iTurnHeroCount = int32_t(list.size());
  InitActionList(false, false, list, true);
  // Holds only until the rebuild that Refresh() has just scheduled, which shows the units again.
  HideUnits();
}

void HeroActionOrderStatic::OnBattleStartEffect(int32_t iCurIndex) {
  if (size_t(iCurIndex) >= m_CurListUnit.size()) return;
  if (IsInvoking(&HeroActionOrderStatic::RefreshDelayHandle)) RefreshDelayHandle();  // which makes the heads
  HeroActionOrderUnit& unit = *m_CurListUnit[size_t(iCurIndex)];
  if (unit.m_uiHeroIndex != kNoTarget) unit.PlayEntrance(true);
}

void HeroActionOrderStatic::OnTurnStart(bool bInverseOrder, const List<uint32_t>& list) {
  m_iTurnHeroCount = int32_t(list.size());
  InitActionList(true, bInverseOrder, list, true);
}

void HeroActionOrderStatic::OnActionList(bool bInverseOrder, const List<uint32_t>& list, bool isSort) {
  InitActionList(false, bInverseOrder, list, isSort);
}

void HeroActionOrderStatic::InitActionList(bool bNewTurn, bool bInverseOrder, const List<uint32_t>& list, bool isSort) {
  InitCurOrder(bNewTurn, bInverseOrder, list);
  SortNextOrder();
  // An unsorted list is taken exactly as given, which also drops the acting fighter that
  // InitCurOrder() may have put in front.
  if (!isSort) m_ListCurTurnOrder = list;
  Refresh();
}

void HeroActionOrderStatic::InitCurOrder(bool bNewTurn, bool bInverseOrder, const List<uint32_t>& list) {
  m_bInverseOrder = bInverseOrder;
  m_ListCurTurnOrder = list;
  // Within a turn the acting fighter goes ahead of those in the list: acting 3 with the list 5, 1
  // gives 3, 5, 1. At a new turn nobody is added.
  if (uint32_t acting = view::Logic().GetCurHeroIndex(); !bNewTurn && acting != kNoTarget)
    m_ListCurTurnOrder.insert(m_ListCurTurnOrder.begin(), acting);
  for (auto& unit : m_CurListUnit) unit->PlayEntrance(false);
}

void HeroActionOrderStatic::SortNextOrder() {
  List<Ref<Hero>> heroes;
  for (bool bFriend : {true, false})
    for (const Ref<Hero>& hero : view::Logic().Side(bFriend).FrontHeros())
      if (!hero->IsCrystal()) heroes.push_back(hero);
  std::ranges::stable_sort(heroes, [this](auto& a, auto& b) { return ActsBefore(*a, *b); });
  // Reverses the finished order, so the tie-breaks by team and position turn round along with the
  // speeds.
  if (m_bInverseOrder) std::ranges::reverse(heroes);
  m_ListNextTurnOrder.clear();
  for (const Ref<Hero>& hero : heroes) m_ListNextTurnOrder.push_back(hero->GetIndex());
}

void HeroActionOrderStatic::Refresh() {
  // Fighters may have joined since the turn began.
  size_t count = std::max({size_t(m_iTurnHeroCount), LivingOf(m_ListCurTurnOrder).size(), m_ListNextTurnOrder.size()});
  // Five or six fighters take m_fSpacing6, seven or more m_fSpacing8. The count from the start of
  // the turn is among the three compared, so deaths don't change the spacing in the middle of a
  // turn.
  for (auto& row : {m_CurHLG, m_NextHLG})
    row->SetSpacing(count <= 4 ? m_fSpacing4 : count <= 6 ? m_fSpacing6 : m_fSpacing8);
  ShowFirst(m_CurListPosObj, count + 1);
  ShowFirst(m_NextListPosObj, count + 1);
  // Each change replaces the pending rebuild, so that several in quick succession end in one.
  CancelInvoke(&HeroActionOrderStatic::RefreshDelayHandle);
  Invoke(&HeroActionOrderStatic::RefreshDelayHandle, kRebuildDelay);
}

void HeroActionOrderStatic::RefreshDelayHandle() {
  // The units copy the markers' positions, so this row has to be laid out with its new spacing
  // before they are filled.
  m_CurHLG->LayOut();
  auto fill = [](const auto& units, const List<uint32_t>& order, void (HeroActionOrderUnit::*init)(uint32_t, int32_t)) {
    List<uint32_t> living = LivingOf(order);
    // Units beyond the end of the order are given kNoTarget, so that none keeps a fighter from a
    // longer list.
    for (size_t i = 0; i < units.size(); ++i) (*units[i].*init)(i < living.size() ? living[i] : kNoTarget, int32_t(i));
  };
  fill(m_CurListUnit, m_ListCurTurnOrder, &HeroActionOrderUnit::InitCur);
  fill(m_NextListUnit, m_ListNextTurnOrder, &HeroActionOrderUnit::InitNext);
}

// The given fighter stays and becomes the first entry. An index that isn't in the list changes
// nothing.
void HeroActionOrderStatic::DropAllBefore(uint32_t uiHeroIndex) {
  auto place = std::ranges::find(m_ListCurTurnOrder, uiHeroIndex);
  if (place != m_ListCurTurnOrder.end()) m_ListCurTurnOrder.erase(m_ListCurTurnOrder.begin(), place);
}

void HeroActionOrderStatic::PhaseStartProcess(uint32_t uiPhaseStartHeroIndex) {
  List<uint32_t> living = LivingOf(m_ListCurTurnOrder);
  // The place is counted among the living. At 0 the fighter is already in front; at 1 the heads
  // slide; beyond that a rebuild is needed, as Move() goes only one place. With the order 4, 7, 2
  // and 7 dead, the phase of 2 gives place 1: entries 4 and 7 are dropped and the heads slide.
  auto place = size_t(std::ranges::find(living, uiPhaseStartHeroIndex) - living.begin());
  if (place == living.size()) return DebugOutput::LogError("PhaseStartProcess Error!");
  if (place == 0) return;
  DropAllBefore(uiPhaseStartHeroIndex);
  if (place > 1) return Refresh();
  for (auto& unit : m_CurListUnit) unit->Move();
}

// No entry is removed here; the rebuild passes over the dead fighter through LivingOf().
void HeroActionOrderStatic::DeadProcess(uint32_t) { Refresh(); }

// The newcomer inherits the other's place in this turn, whatever his speed; his own speed counts
// only in the forecast.
void HeroActionOrderStatic::ReplaceProcess(uint32_t uiDownHeroIndex, uint32_t uiUpHeroIndex) {
  auto place = std::ranges::find(m_ListCurTurnOrder, uiDownHeroIndex);
  if (place != m_ListCurTurnOrder.end()) *place = uiUpHeroIndex;
  SortNextOrder();
  Refresh();
}

// A fighter who joins is put last in this turn, while the next turn's order sorts him by speed.
void HeroActionOrderStatic::AddProcess(uint32_t uiUpHeroIndex, bool) {
  std::erase(m_ListCurTurnOrder, uiUpHeroIndex);  // a revived fighter's old entry
  m_ListCurTurnOrder.push_back(uiUpHeroIndex);
  SortNextOrder();
  Refresh();
}

void HeroActionOrderStatic::SpeedChangeProcess(uint32_t) {
  SortNextOrder();
  Refresh();
}

void HeroActionOrderStatic::OnReconnect() {
  DropAllBefore(view::Logic().GetCurHeroIndex());
  Refresh();
}

void HeroActionOrderStatic::OnHeroSelected(uint32_t uiHeroIndex, bool bSelected) {
  Ref<Hero> hero = view::Logic().GetHeroByIndex(uiHeroIndex);
  if (!hero) return;
  // Both rows are searched, since the same fighter can have a head in each.
  for (auto* units : {&m_CurListUnit, &m_NextListUnit})
    for (auto& unit : *units)
      if (unit->m_uiHeroIndex == uiHeroIndex) unit->ShowSelected(*hero, bSelected);
}

MEMBERS(HeroActionOrderStatic, Component, m_iTurnHeroCount, m_fSpacing8, m_fSpacing6, m_fSpacing4, m_CurHLG, m_NextHLG,
        m_CurListPosObj, m_NextListPosObj, m_CurListUnit, m_NextListUnit, m_fMoveTime, m_bInverseOrder,
        m_ListCurTurnOrder, m_ListNextTurnOrder, InitFirstTurnPriority, IsTeamPriority, OnBattleStart,
        OnBattleStartEffect, OnTurnStart, OnActionList, PhaseStartProcess, DeadProcess, ReplaceProcess, AddProcess,
        SpeedChangeProcess, OnReconnect, OnHeroSelected, InitActionList, SortNextOrder, Refresh, RefreshDelayHandle,
        InitCurOrder)
