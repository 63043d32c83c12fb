/*
 * Draws one place for each destination, either locked with the level it needs or with the state of
 * its work. Everything is read anew from the garden's state on each PreShow, which is also handed
 * to the slots as their callback. When work has begun, the places are redrawn and the hero
 * selection closes.
 */
#include "features/garden/exp_mgr.h"

#include "account/account_data.h"
#include "features/garden/garden_slot.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/select_hero_ui.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "ui/fill.h"

// The building's table row and state are looked up by millid, so it must be set before Init runs.
void ExpMgr::Awake() {
  SetInstance(this, false);
  millid = Protocol::MillId_Explore;
}

void ExpMgr::Init() {
  SetText(_PrejectName, LanguageText(MillWorkUI::_MillName[size_t(millid)]));
  PreShow(true);
}

void ExpMgr::PreShow(bool bShow) {
  object()->SetActive(bShow);
  for (size_t i = 0; bShow && i < items.size(); ++i) ShowSlot(*items[i], i);
  // The answer that would have closed it may have been lost.
  if (HoleOf(*netInfo(), selectUI->_Index - 1)->endTime != 0) selectUI->Btn_close();
}

// Only the hero selection shows things the player holds, so nothing is refreshed while it is
// closed.
void ExpMgr::ShowHeld() {
  if (selectUI->object()->IsActive()) selectUI->GetItemUI();
}

void ExpMgr::ShowSlot(GardenSlot& slot, size_t position) {
  // The first place needs no level and has no entry; position 2 reads entry 1.
  const uint32_t level = position == 0 ? 0 : EntryAt(info().m_SlotLevel, position - 1);
  if (Player().RoleInfo->level < level) {
    SetPicture(slot.picture, MillResesLoad::GetMillIcon(info().Background));
    return slot.ShowLock(LanguageText("ExpeditionNoLevel", level));
  }
  // Destinations are numbered from 1, so position 0 is row 1. Without a row the building's own
  // background stands in.
  const auto destination = GardenExploreInfoStaticDataSingleton::Instance()->GetStaticData(uint32_t(position) + 1);
  SetPicture(slot.picture, MillResesLoad::GetMillIcon(destination ? destination->m_Background : info().Background));
  const auto hole = HoleOf(*netInfo(), position);
  slot.Init(millid, hole->index, hole->type, WorkTimeNow());
  SetText(slot.startText, GardenStartText(millid));
  // An end time of 0 means that no work has begun in this hole.
  slot.ShowWork(StateOfWork(hole->endTime != 0, hole->endTime), *hole, [this] { PreShow(true); });
}

void ExpMgr::OnWorkRes() {
  PreShow(true);
  selectUI->Btn_close();
}

MEMBERS(ExpMgr, GardenItemBase, _PrejectName, items, Awake)
