/*
 * Lets the player choose a hero drawing and a background for the lobby, with a preview before
 * anything is set. SwitchState shows one of the two lists and starts the routine that fills it on
 * the first visit. Entries report their clicks to ChangeDrawingMgr, which keeps one selection for
 * each list and updates the preview and the set button. SetDrawingToLobby only sends a request;
 * ChangeDrawingRes later moves the marks according to the account's data.
 */
#include "features/heroes/skins/change_drawing.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/hero_requests.h"
#include "dispatch/requests/profile_requests.h"
#include "engine/button.h"
#include "engine/material.h"
#include "engine/routine_value.h"
#include "engine/toggle.h"
#include "features/heroes/hero_lookups.h"
#include "foundation/language_text.h"
#include "lobby/lobby_background.h"
#include "net/protocol/statistics.h"
#include "tables/backgrounds.h"
#include "tables/hero_drawings.h"
#include "tables/hero_talk.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"

namespace {

RowRef<HeroDrawingStaticData> DrawingSet(uint32_t id) {
  return HeroDrawingStaticDataSingleton::Instance()->GetStaticDataByDrawingSetID(id);
}

// Of each owned hero, the drawing of the skin that he wears, and the second one once intimacy has opened it.
List<const DrawingData*> ChoosableDrawings() {
  // The pointers lead into the table's own lists, so the table must outlast the routine that walks
  // them over several frames.
  List<const DrawingData*> drawings;
  for (const HeroDrawingStaticData& set : HeroDrawingStaticDataSingleton::Instance()->m_mapStaticDataSetID) {
    auto hero = OwnedHero(set.m_uiHeroID);
    if (!hero || hero->currentSkin != set.m_uiSkinID) continue;
    auto level = Intimacy(hero->friendship).reached;
    const size_t opened = level && level->m_uiUnLockSpPic != 0 ? 2 : 1;
    // The smaller number wins, so a set with a single drawing gives one even after intimacy has
    // opened the second.
    for (size_t i = 0; i < std::min(opened, set.m_lDrawingDataList.size()); ++i)
      drawings.push_back(&set.m_lDrawingDataList[i]);
  }
  return drawings;
}

ChangeDrawingItem& NewDrawingEntry(Object& original, size_t index) {
  Object* row = RowObject(original, index);
  row->SetActive(true);
  return *row->Get<ChangeDrawingItem>();
}

// The entry in use is selected until the player selects another.
void MarkNewEntry(ChangeDrawingItem& entry, Live<ChangeDrawingItem>& selected) {
  // SwitchUsed has to run first, because it sets isUesd, which the next line reads. The test of
  // selected protects a choice made while the list is still filling: the entry in use then gets
  // its mark but not the selection.
  entry.SwitchUsed(entry.IsInLobby());
  entry.SwitchSelected(entry.isUesd && !selected);
  if (entry.isSelectd) selected = &entry;
}

}  // namespace

// The id must name an existing set, since the row is dereferenced untested. curBgId stays 0, which
// is how the manager tells a hero's entry from a background's.
void ChangeDrawingItem::InitHeroItem(uint32_t drawingId, uint32_t index) {
  curDrawingSetId = drawingId;
  curHeroDrawingIndex = index;
  const HeroDrawingStaticData& set = *DrawingSet(drawingId);
  SetText(nameText, HeroName(set.m_uiHeroID) + (index == 1 ? LanguageText("DrawingBroken") : ""));
  SetPicture(iconImage, HeroIconMgr::GetSprite_Small_Skin(set.m_uiHeroID, set.m_uiSkinID));
}

// ChangeDrawingRes calls this again on existing entries, so each sign of the lock is set or
// cleared and not just added: a background gained meanwhile loses its gray.
void ChangeDrawingItem::InitBgItem(const BackgroundStaticData& row) {
  curBgId = row.m_uId;
  const bool is_locked = !ChangeDrawingMgr::CheckLock(curBgId);
  SetText(nameText, LanguageText(row.m_strNameKey));
  SetPicture(iconImage, BackgroundPicture(row));
  iconImage->SetMaterial(is_locked ? GrayMaterial() : nullptr);
  SetShown(m_LockObj, is_locked);
  SetShown(m_SourceParent, is_locked);
  // A "0" in the table means that there is no source to name, and it mustn't appear as text.
  SetText(m_GetSourceText, row.m_strComeFromShow == "0" ? "" : row.m_strComeFromShow);
}

bool ChangeDrawingItem::IsInLobby() const {
  if (curBgId != 0) return curBgId == LobbyBackgroundId();
  const auto& lobby = Player().sundryInfo;
  // Set and index are both compared, because one set can offer two drawings.
  return lobby && lobby->drawingId == curDrawingSetId && lobby->drawingIndex == curHeroDrawingIndex;
}

// Field and mark change together here. The set button depends on isUesd, so showing useObj
// directly would leave the two out of step.
void ChangeDrawingItem::SwitchUsed(bool isUse) { SetShown(useObj, isUesd = isUse); }
void ChangeDrawingItem::SwitchSelected(bool isSelect) { SetShown(selectObj, isSelectd = isSelect); }

void ChangeDrawingItem::OnClick() {
  if (isSelectd) return;
  AudioHelper::Instance()->BtnConfirm();
  ChangeDrawingMgr::Instance()->SetItemSelect(this);
}

void ChangeDrawingCanvas::OnToggleClick(int32_t index) {
  ChangeDrawingMgr::Instance()->SwitchState(ChangeDrawingMgr::eState(index));
}
void ChangeDrawingCanvas::OnSetClick() { ChangeDrawingMgr::Instance()->SetDrawingToLobby(); }
void ChangeDrawingCanvas::OnCloseClick() { ChangeDrawingMgr::Instance()->DestoryCanvas(); }

void ChangeDrawingMgr::Awake() { SetInstance(this, false); }

bool ChangeDrawingMgr::CheckLock(uint32_t id) {
  // Each background owns one bit, at id - 1: a value of 18 has bits 1 and 4 set, so ids 2 and 5
  // are owned. The remainder keeps the shift below 32, since a longer one is undefined for this
  // type.
  return uint32_t(Player().GetDBStaticValue(Protocol::BackGroundId1)) >> (id - 1) % 32 & 1;
}

void ChangeDrawingMgr::Show(eState state) {
  DestoryCanvas();  // also forgets the lists of a screen that was closed from outside
  if (!rootCanvas.Open(object())) return;
  if (const auto& lobby = Player().sundryInfo) UpdateHeroDrawingShow(lobby->drawingId, lobby->drawingIndex);
  // This comes before SwitchState, whichever list opens, because it sets b_IsBgItemInLock, which
  // UpdateSetButton reads at the end of the switch.
  UpdateBgDrawingShow(LobbyBackgroundId());
  SwitchState(state);
}

void ChangeDrawingMgr::DestoryCanvas() {
  StopRoutines();
  // Without this reset, showing the same state again would look like no change to SwitchState, and
  // the new screen would stay unfilled.
  curState = eState::None;
  isHeroItemInit = isBgItemInit = false;
  rootCanvas.Close();
}

void ChangeDrawingMgr::SwitchState(eState state) {
  // The new state is stored before the toggle is switched on, so if the toggle reports back
  // through OnToggleClick, the repeated call ends here.
  if (std::exchange(curState, state) == state || state == eState::None) return;
  // None has no toggle, hence the shift by one: Hero is 1 and uses toggle 0, Bg is 2 and uses
  // toggle 1.
  rootCanvas->toggleList[size_t(state) - 1]->SetOn(true);
  SetShown(rootCanvas->heroItemScrollView, state == eState::Hero);
  SetShown(rootCanvas->bgItemScrollView, state == eState::Bg);
  // The flag is set when the routine starts and not when it ends, so going back and forth during
  // the filling doesn't start a second one.
  if (state == eState::Hero && !std::exchange(isHeroItemInit, true)) StartRoutine(SpawnHeroDrawingItem());
  if (state == eState::Bg && !std::exchange(isBgItemInit, true)) StartRoutine(SpawnBgDrawingItem());
  UpdateSetButton();
}

Routine ChangeDrawingMgr::SpawnHeroDrawingItem() {
  const List<const DrawingData*> drawings = ChoosableDrawings();
  // The screen can close during a wait, so it is tested again before the next entry is made.
  for (size_t i = 0; i < drawings.size() && rootCanvas; ++i) {
    ChangeDrawingItem& entry = NewDrawingEntry(*rootCanvas->heroItem, i);
    // The bool becomes the entry's index: 1 for a file name containing "Break", otherwise 0. That
    // index later picks a place in the set's list, so the table must keep such a drawing second.
    entry.InitHeroItem(drawings[i]->m_uiId, drawings[i]->m_sFileName.find("Break") != std::string::npos);
    MarkNewEntry(entry, curSelectHeroItem);
    co_await NextFrame{};
  }
}

Routine ChangeDrawingMgr::SpawnBgDrawingItem() {
  const auto backgrounds = ListOf(BackgroundStaticDataSingleton::Instance()->m_mapStaticData);
  for (size_t i = 0; i < backgrounds.size() && rootCanvas; ++i) {
    ChangeDrawingItem& entry = NewDrawingEntry(*rootCanvas->bgItem, i);
    entry.InitBgItem(*backgrounds[i]);
    MarkNewEntry(entry, curSelectBgItem);
    co_await NextFrame{};
  }
}

void ChangeDrawingMgr::UpdateHeroDrawingShow(uint32_t setId, uint32_t index) {
  // An unknown set or an index past its drawings leaves the preview as it was.
  auto set = DrawingSet(setId);
  if (set && index < set->m_lDrawingDataList.size())
    ShowHeroDrawing(rootCanvas->drawingImage, nullptr, set->m_uiHeroID, set->m_uiSkinID, index, DrawingType::HomePage);
}

void ChangeDrawingMgr::UpdateBgDrawingShow(uint32_t id) {
  // The lock always describes the background in the preview, so UpdateSetButton has to run after
  // this method.
  b_IsBgItemInLock = !CheckLock(id);
  ShowLobbyBackground(*rootCanvas->bgImage, id, VFXGameObj);
}

void ChangeDrawingMgr::UpdateSetButton() {
  const bool is_hero = curState == eState::Hero;
  const auto& entry = is_hero ? curSelectHeroItem : curSelectBgItem;
  // An unowned background can be selected and previewed but not set. Heroes skip the lock, as
  // ChoosableDrawings lists only what is already open.
  SetUsable(rootCanvas->m_BtnSet, entry && !entry->isUesd && (is_hero || !b_IsBgItemInLock));
}

void ChangeDrawingMgr::SetItemSelect(ChangeDrawingItem* entry) {
  const bool is_hero = entry->curBgId == 0;
  // Only the earlier entry of the same list loses its mark, so a hero and a background can stay
  // selected side by side.
  if (auto last = std::exchange(is_hero ? curSelectHeroItem : curSelectBgItem, entry)) last->SwitchSelected(false);
  entry->SwitchSelected(true);
  if (is_hero)
    UpdateHeroDrawingShow(entry->curDrawingSetId, entry->curHeroDrawingIndex);
  else
    UpdateBgDrawingShow(entry->curBgId);
  UpdateSetButton();
}

void ChangeDrawingMgr::SetDrawingToLobby() {
  const auto& entry = curState == eState::Hero ? curSelectHeroItem : curSelectBgItem;
  if (!entry || entry->isUesd) return;
  if (entry->curBgId != 0) return ProfileRequests::ChangeTutorialStageReq(Protocol::BackGroundType, entry->curBgId);
  const HeroDrawingStaticData& set = *DrawingSet(entry->curDrawingSetId);
  HeroRequests::ChangeDrawingReq(set.m_uiHeroID, set.m_uiSkinID, entry->curHeroDrawingIndex, true);
}

void ChangeDrawingMgr::ChangeDrawingRes() {
  if (!rootCanvas) return;
  for (ChangeDrawingItem* entry : rootCanvas->object()->AllBelow<ChangeDrawingItem>()) {
    // Background entries are filled anew because their lock may have changed. A hero's entry
    // carries id 0, so this relies on no background using that id.
    if (auto row = BackgroundStaticDataSingleton::Instance()->GetStaticData(entry->curBgId)) entry->InitBgItem(*row);
    entry->SwitchUsed(entry->IsInLobby());
  }
  // If the selected background has just been gained, the lock must be read again before the button
  // is updated, or it would stay unusable.
  if (curSelectBgItem) b_IsBgItemInLock = !CheckLock(curSelectBgItem->curBgId);
  UpdateSetButton();
}

MEMBERS(ChangeDrawingItem, Component, nameText, iconImage, selectObj, useObj, m_LockObj, m_SourceParent,
        m_GetSourceText, curDrawingSetId, curHeroDrawingIndex, curBgId, isUesd, isSelectd, InitHeroItem, InitBgItem,
        IsInLobby, SwitchUsed, SwitchSelected, OnClick)
MEMBERS(ChangeDrawingCanvas, Component, drawingImage, bgImage, heroItemScrollView, bgItemScrollView, heroItem, bgItem,
        toggleList, m_BtnSet, OnToggleClick, OnSetClick, OnCloseClick)
MEMBERS(ChangeDrawingMgr, Component, rootCanvas, curState, isHeroItemInit, isBgItemInit, b_IsBgItemInLock,
        curSelectHeroItem, curSelectBgItem, VFXGameObj, Show, DestoryCanvas, SwitchState, SetItemSelect,
        SetDrawingToLobby, ChangeDrawingRes, CheckLock, SpawnHeroDrawingItem, SpawnBgDrawingItem, UpdateHeroDrawingShow,
        UpdateBgDrawingShow)
