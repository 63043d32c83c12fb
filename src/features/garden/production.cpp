/*
 * Draws the screens of four buildings from netInfo and the tables, and turns clicks into requests.
 * In the kitchen and the lodge, PreShow goes through the slots: a place below holeCnt shows its
 * work, a later one its lock. The fountain and the laboratory use only hole 0, and UpdataWorkInfo
 * both draws it and starts its work when idle. A finished countdown there leads back to PreShow,
 * which reads the state anew. Awake sets millid, by which names, rows and requests are found, so
 * it has to run before Init and PreShow.
 */
#include "features/garden/production.h"

#include "account/account_data.h"
#include "dispatch/requests/garden_requests.h"
#include "features/garden/garden_level_panel.h"
#include "features/garden/garden_slot.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/time_move.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/pointer/event_trigger_listener.h"

namespace {

// A work's own picture while a hero is at it, else the building's.
std::string PictureOf(const GardenEventData& building, const Protocol::MillHole& hole) {
  // hole.type names the row of the chosen work. A type without a row falls back to the building's
  // background, even with a hero in the hole.
  auto work = GardenChooseInfoStaticDataSingleton::Instance()->GetStaticData(hole.type);
  return hole.heroId != 0 && work ? work->m_Background : building.Background;
}

}  // namespace

// Buildings where heroes work.

void GardenItemSort::Init() {
  SetText(gardenitem_txt, LanguageText(MillWorkUI::_MillName[size_t(millid)]));
  PreShow(true);
}

void GardenItemSort::ShowHeld() { SetText(yezi, ToText(GardenPoints())); }

void GardenItemSort::PreShow(bool bShow) {
  object()->SetActive(bShow);
  if (!bShow) return;
  ShowHeld();
  // Only a building whose CanLVup is 1 has its panel filled; for the others it is just hidden.
  SetShown(levelPanel, info().CanLVup == 1);
  if (info().CanLVup == 1)
    levelPanel->Show(millid, [this](uint32_t level, bool is_top) {
      return GardenLevelPanel::Words{LanguageText(is_top ? "gardentext03" : "gardentext02", level),
                                     WorkTime(info(), level)};
    });
  for (size_t i = 0; i < items.size(); ++i) ShowSlot(*items[i], i);
}

// position counts from 0. The picture is set before the check of holeCnt, so a locked place has
// one too, but it returns before Init and gets no hole or work.
void GardenItemSort::ShowSlot(GardenSlot& slot, size_t position) {
  const auto mill = netInfo();
  const auto hole = HoleOf(*mill, position);
  SetPicture(slot.picture, MillResesLoad::GetMillIcon(PictureOf(info(), *hole)));
  if (position >= mill->holeCnt) return ShowLock(slot, position);
  slot.Init(millid, hole->index, hole->type, WorkTimeNow());
  SetText(slot.startText, GardenStartText(millid));
  // Here a hero in the hole is what marks work. The callback redraws the whole screen, with its
  // amounts and level panel, not just this slot.
  slot.ShowWork(StateOfWork(hole->heroId != 0, hole->endTime), *hole, [this] { PreShow(true); });
}

// Only the next place is for sale.
void GardenItemSort::ShowLock(GardenSlot& slot, size_t position) {
  // Both lists begin with the second place, so position 1 reads entry 0. With holeCnt 2, position
  // 2 is the next one and reads entry 1, while position 3 shows its level only to a player below
  // it.
  const uint32_t level = EntryAt(info().m_SlotLevel, position - 1);
  const bool is_reached = Player().RoleInfo->level >= level, is_next = position == netInfo()->holeCnt;
  const std::string needed = LanguageText("GardenLockLevel", level);
  // A place further on gets no click handler, whatever the level. The next one answers a click
  // with a hint below its level, and with the purchase from that level on.
  if (!is_next) return slot.ShowLock(is_reached ? "" : needed);
  if (!is_reached) return slot.ShowLock(needed, [this] { NoLevelClick(); });
  slot.ShowLock(LanguageText("GardenLockPoint", EntryAt(info().m_SlotPoint, position - 1)), [this] { UnLockSort(); });
}

void GardenItemSort::NoLevelClick() { ShowHint("SlotOpenLevel"); }

// Buildings that work by themselves.

void GardenItemSortNew::Init() {
  SetText(gardenitem_txt, LanguageText(MillWorkUI::_MillName[size_t(millid)]));
  SetPicture(itembg_img, MillResesLoad::GetMillIcon(info().Background));
  EventTriggerListener::Get(clickarea_obj)->onClick = [this](Object* area) { ClickWorkFinishHead(area); };
  PreShow(true);
}

// Showing an idle building is what starts its work, since UpdataWorkInfo may send the request.
// Hiding it returns before that.
void GardenItemSortNew::PreShow(bool bShow) {
  object()->SetActive(bShow);
  if (!bShow) return;
  ShowHeld();
  UpdataBuildingLevelInfo();
  UpdataWorkInfo();
}

void GardenItemSortNew::ShowHeld() {
  SetText(pointsText, ToText(GardenPoints()));
  SetText(dustText, ToText(Player().RoleInfo->dust));
  SetShown(dustObj, millid == Protocol::MillId_Dust);
}

void GardenItemSortNew::UpdataBuildingLevelInfo() {
  const char* made = millid == Protocol::MillId_Dust ? "gardentext12" : "gardentext11";
  auto work = GardenNoChooseStaticDataSingleton::Instance()->GetDataFromGardenId(millid);
  levelPanel->Show(millid, [&](uint32_t level, bool is_top) {
    GardenLevelPanel::Words words{LanguageText("gardentext02", level), WorkTime(info(), level)};
    if (is_top) return words;
    // Levels count from 1 and entries from 0, so level 3 reads entry 2; a pair of 10 and 20 reads
    // 10～20. The top level has returned already, without a yield.
    const GardenPair range = work ? EntryAt(work->lvcof, level - 1) : GardenPair();
    words.yield = Format("{0}～{1}", range.first, range.second);
    words.product = LanguageText(made);
    return words;
  });
}

void GardenItemSortNew::UpdataWorkInfo() {
  const auto hole = HoleOf(*netInfo(), 0);
  // No hero stands in this hole, so an end time other than 0 marks work instead.
  const WorkState state = StateOfWork(hole->endTime != 0, hole->endTime);
  SetShown(working_obj, state == WorkState::Working);
  SetShown(waiting_obj, state == WorkState::Complete);
  SetShown(dust_img, state == WorkState::Working && millid == Protocol::MillId_Dust);
  SetShown(garden_img, state == WorkState::Working && millid != Protocol::MillId_Dust);
  // Hero 0, hole 1, type 0. As long as the state stays Open, each redraw sends this again.
  if (state == WorkState::Open) GardenRequests::SendWorkReq(millid, 0, 1, 0);
  if (state == WorkState::Working)
    timenumb_txt->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(hole->endTime), TimeMove::Clock(),
                                                             [this] { PreShow(true); });
}

void GardenItemSortNew::ClickWorkFinishHead(Object*) {
  const auto hole = HoleOf(*netInfo(), 0);
  // The state is worked out at the click, so a click during the work sends nothing. Hole 0 of the
  // list is number 1 in the request.
  if (StateOfWork(hole->endTime != 0, hole->endTime) == WorkState::Complete) GardenRequests::SendCompleteReq(millid, 1);
}
void GardenItemSortNew::OnCollectClick() { ClickWorkFinishHead(clickarea_obj); }

void FountainMgr::Awake() {
  SetInstance(this, false);
  millid = Protocol::MillId_Point;
}
void LabMgr::Awake() {
  SetInstance(this, false);
  millid = Protocol::MillId_Dust;
}
void CookMgr::Awake() {
  SetInstance(this, false);
  millid = Protocol::MillId_Food;
}
void HuntMgr::Awake() {
  SetInstance(this, false);
  millid = Protocol::MillId_Hunt;
}

MEMBERS(GardenItemSort, GardenItemBase, gardenitem_txt, yezi, levelPanel, items, NoLevelClick)
MEMBERS(GardenItemSortNew, GardenItemBase, gardenitem_txt, pointsText, dustText, dustObj, itembg_img, levelPanel,
        clickarea_obj, working_obj, waiting_obj, timenumb_txt, dust_img, garden_img, OnCollectClick,
        UpdataBuildingLevelInfo, UpdataWorkInfo)
MEMBERS(FountainMgr, GardenItemSortNew, Awake)
MEMBERS(LabMgr, GardenItemSortNew, Awake)
MEMBERS(CookMgr, GardenItemSort, Awake)
MEMBERS(HuntMgr, GardenItemSort, Awake)
