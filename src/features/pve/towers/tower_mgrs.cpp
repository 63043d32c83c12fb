/*
 * Runs the two tower screens, one entered with keys and one with floors that are cleared once, on
 * a shared base. Opening a screen builds the floor list, places the map and redraws; the map's
 * target entry then decides the selected floor, whose number and level the fight and sweep buttons
 * use. Floors are numbered from 1 in the tables and from 0 as positions on the map, so the count
 * of cleared floors is also the position of the next one.
 */
#include "features/pve/towers/tower_mgrs.h"

#include "account/account_data.h"
#include "engine/canvas.h"
#include "engine/sprite.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/chests.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/pve/towers/tower_drag_controller.h"
#include "features/pve/towers/tower_level_canvas.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/levels.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr uint32_t kStarChestType = 7, kFloorChestType = 4;  // of achievements
constexpr int64_t kTowerHour = 3600, kTowerDay = 24 * kTowerHour;

// A negative value is raised to 0 before the cast, which would otherwise make it a huge count.
uint32_t TowerStatistic(Protocol::StatisticsType type) {
  return uint32_t(std::max(Player().GetDBStaticValue(type), 0));
}
uint32_t FloorCount() { return uint32_t(ConfigValue("MaxFloorLimit")); }
RowRef<TowerInfoStateData> FindFloor(uint32_t floor) {
  return TowerInfoDataSingleton::Instance()->GetStaticData(floor);
}

}  // namespace

TowerMgr* OpenTower() {
  TowerMgr* in_front = nullptr;
  // Both towers can be open, and the canvas sorted higher counts as the one in front. On a tie the
  // timed tower wins, being looked at first.
  const auto order = [](TowerMgr& tower) { return tower.rootCanvas->object()->FirstBelow<Canvas>()->SortingOrder(); };
  for (TowerMgr* tower :
       std::initializer_list<TowerMgr*>{TimeLimitTowerLevelMgr::Instance().get(), TowerLevelMgr::Instance().get()})
    if (tower && tower->rootCanvas && (!in_front || order(*tower) > order(*in_front))) in_front = tower;
  return in_front;
}

uint32_t HighestTowerFloor() { return TowerStatistic(Protocol::MaxTowerFloor); }

bool CheckTowerKey() {
  if (TowerStatistic(Protocol::TowerKey) > 0) return true;
  ShowHint("shopnote09");
  return false;
}

// The hint passed in is for a floor that is already behind the player; a missing tower or a floor
// not yet reached shows the locked hint instead. The key tower passes once the floor is reached.
bool CheckTowerSweep(std::string_view hint_id) {
  const TowerMgr* tower = OpenTower();
  if (!tower) ShowLevelLockedHint();
  if (!tower || !tower->CheckFloorReached()) return false;
  if (tower->RepeatsFloors() || tower->GetCurLevelUnitIndex() >= HighestTowerFloor()) return true;
  ShowHint(hint_id);
  return false;
}

// Called from Awake, since Show needs the screen's name and the chests their type.
void TowerMgr::SetUp(const char* screen, uint32_t chest_type) {
  rootCanvas = OwnedScreen<TowerLevelCanvas>(screen);
  m_chestType = chest_type;
}

// A screen that Raise can bring up is left as it is; Init runs just for one newly opened.
void TowerMgr::Show() {
  if (!rootCanvas.Raise() && rootCanvas.Open(object())) Init();
}

// The new canvas has no background yet, so the remembered name is cleared, or InitLevelBg would
// skip an equal one. InitLevelUnit must come before JumpFloor, which places the entries it lists,
// and JumpFloor before Redraw, which selects the target.
void TowerMgr::Init() {
  BgName.clear();
  rootCanvas->tower = this;
  rootCanvas->TopGameCommonUnit->UpdateData();
  SetShown(rootCanvas->rootObj, true);
  InitLevelUnit();
  JumpFloor();
  Redraw();
}

// Where floors repeat, the player stays on the present one; otherwise the map moves to the next.
void TowerMgr::GoOn() {
  if (!RepeatsFloors()) JumpFloor();
}

void TowerMgr::Redraw() {
  for (size_t i = 0; i < FloorCount(); ++i) rootCanvas->floorCells[i]->UpdateDate(uint32_t(i), *this);
  // Selection reads the floor number from the target cell, so the cells have to be filled first.
  SelectTargetFloor();
  InitRefreshCountDown();
  InitRedPoint();
  if (rootCanvas->Star_ChestDetailPanel->IsActiveSelf()) InitChestDetail();
}

void TowerMgr::InitRefreshCountDown() {}

// Hides the contents but keeps the canvas and its selection, unlike DestroyCanvas.
void TowerMgr::CloseTowerPanel() {
  if (rootCanvas) SetShown(rootCanvas->rootObj, false);
}

void TowerMgr::DestroyCanvas() {
  // Drops the pending hourly refresh.
  CancelInvoke();
  rootCanvas.Close();
}

void TowerMgr::InitLevelUnit() {
  TowerLevelCanvas& screen = *rootCanvas.get();
  List<Live<TowerDragToggle>>& entries = screen.dragController->toggleList;
  entries.clear();
  for (Object* placeholder : screen.TowerUnitEmptyObj->children())
    entries.push_back(placeholder->Get<TowerDragToggle>());
  FillCells(screen.floorCells, FloorCount(), [&](TowerLevelUnit& cell, size_t i) {
    // The floors go in after the first UnitIndex placeholders, in order. With 4 placeholders,
    // UnitIndex 2 and 3 floors, the list is two placeholders, floors 1 to 3, two placeholders.
    // There must be at least UnitIndex placeholders.
    entries.insert(entries.begin() + screen.UnitIndex + int32_t(i), cell.Get<TowerDragToggle>());
  });
}

void TowerMgr::JumpFloor() {
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // After a return without a newly cleared floor the map goes back to the floor last played: id 8
  // is position 7. Otherwise it goes to the first floor not yet cleared.
  const bool is_back_without_progress = MapBookSelectMgr::Instance()->IsLobbyInit && lobby.CurTowerId != 0 &&
                                        lobby.LastMaxTowerFloor == HighestTowerFloor();
  const uint32_t position = is_back_without_progress ? lobby.CurTowerId - 1 : HighestTowerFloor();
  // With all of 50 floors cleared the position would be 50, so it is held at 49. The map's target
  // lies two entries past its start, which matches the default two placeholders and makes start
  // and floor position the same number.
  rootCanvas->dragController->Init(std::min(int32_t(position), int32_t(FloorCount()) - 1));
}

void TowerMgr::SelectTargetFloor() {
  // A placeholder has no floor cell, and then the selection stays as it was.
  if (auto cell = rootCanvas->dragController->targetToggle->Get<TowerLevelUnit>()) SelectLevel(cell->TowerLevelIndex);
}

void TowerMgr::SelectLevel(uint32_t LevelIndex) {
  auto floor = FindFloor(LevelIndex);
  CurLevelUnitIndex = LevelIndex;
  // A floor without a row is still selected, with level id 0, but the details on the screen are
  // not renewed.
  CurLevelUnitId = floor ? floor->m_uiLevelID : 0;
  SetShown(rootCanvas->LastBtn, LevelIndex > 1);
  SetShown(rootCanvas->NextBtn, LevelIndex < FloorCount());
  if (!floor) return;
  InitLevelBg(*floor);
  InitTowerTip();
  ShowFloorRules(*floor);
}

uint32_t TowerMgr::GetCurLevelUnitIndex() const { return CurLevelUnitIndex; }

void TowerMgr::InitLevelBg(const TowerInfoStateData& floor) {
  // Dragging selects floors in quick succession, and neighbours with the same picture needn't load
  // it again.
  if (floor.m_BackgroundRes == BgName) return;
  BgName = floor.m_BackgroundRes;
  SetPicture(rootCanvas->m_LevelBg, RequiredPicture("UI/TowerLevelImage/" + BgName));
}

void TowerMgr::InitTowerTip() {
  auto level = LevelRow(CurLevelUnitId);
  if (!level) return;
  SetText(rootCanvas->TextTipsTitle, LanguageText(level->m_strWinRequest1));
  SetText(rootCanvas->TextContent, LanguageText(level->m_strWinRequest2));
  SetText(rootCanvas->m_tFightStaminaText, Format("x{0}", level->m_uiStamina));
}

bool TowerMgr::CheckFloorReached() const {
  // Index 0 means that nothing is selected. With 5 floors cleared, floors 1 to 6 pass, the sixth
  // being the next to fight.
  if (CurLevelUnitIndex != 0 && CurLevelUnitIndex - 1 <= HighestTowerFloor()) return true;
  ShowLevelLockedHint();
  return false;
}

// Makes no check of keys, stamina or progress; the click handlers do that first.
void TowerMgr::FightFloor() {
  if (LevelRow(CurLevelUnitId))
    PrepareFight({.level = CurLevelUnitId, .type = Protocol::TowerEvent, .tower_floor = CurLevelUnitIndex});
}

void TowerMgr::PreviewSweep() {
  auto level = LevelRow(CurLevelUnitId);
  // Only hard levels have to have fights left.
  if (level && (level->m_uiDifficulty != 1 || CheckFightsLeft(*level)))
    SweepNewMgr::Instance()->ShowSweepPreviewPanel(CurLevelUnitId, false, 0, 0, true);
}

const List<RowRef<AchievementData>>& TowerMgr::Chests() const {
  return AchievementStaticDataSingleton::Instance()->GetAchievementTypeData(m_chestType);
}

bool TowerMgr::InitRedPoint() {
  const uint32_t progress = ChestProgress();
  // A chest lights the red point when its requirement is met and it hasn't been taken.
  const bool has_reward = std::ranges::any_of(
      Chests(), [&](auto chest) { return chest->m_uiRequest <= progress && !IsChestTaken(chest->m_uiID); });
  SetShown(rootCanvas->Chest_RedPoint, has_reward);
  return has_reward;
}

void TowerMgr::InitChestDetail() {
  const uint32_t progress = ChestProgress();
  SetText(rootCanvas->DetailPanelStarSum, ToText(progress));
  FillCells(rootCanvas->TowerChestDetailItemList, Chests().size(),
            [&](ChestRow& row, size_t i) { row.Init(Chests()[i], progress); });
}

// The key tower.

void TowerLevelMgr::Awake() {
  SetInstance(this, false);
  SetUp("PveTowerPanel", kStarChestType);
}

bool TowerLevelMgr::RepeatsFloors() const { return true; }

// Adds up the stars of all floors afresh on each call; a floor without a row adds none.
uint32_t TowerLevelMgr::ChestProgress() const {
  uint32_t stars = 0;
  for (uint32_t floor = 1; floor <= FloorCount(); ++floor)
    if (auto row = FindFloor(floor)) stars += uint32_t(LevelStars(row->m_uiLevelID));
  return stars;
}

void TowerLevelMgr::ShowFloorRules(const TowerInfoStateData& floor) {
  SetShown(rootCanvas->m_KeyCost, floor.m_uiID <= HighestTowerFloor());
  if (auto level = LevelRow(floor.m_uiLevelID)) rootCanvas->challengeLines->Show(*level);
}

void TowerLevelMgr::OnFightClick() {
  // The checks stop at the first that fails, so a floor out of reach doesn't also complain about
  // keys.
  if (CheckFloorReached() && CheckTowerKey()) FightFloor();
}

void TowerLevelMgr::OnSweepClick() {
  if (CheckFloorReached() && CheckTowerKey() && CheckAllStars(CurLevelUnitId)) PreviewSweep();
}

// The timed tower.

void TimeLimitTowerLevelMgr::Awake() {
  SetInstance(this, false);
  SetUp("TimeLimitPveTowerPanel", kFloorChestType);
}

bool TimeLimitTowerLevelMgr::RepeatsFloors() const { return false; }
uint32_t TimeLimitTowerLevelMgr::ChestProgress() const { return TowerStatistic(Protocol::TotalTowerWinNu); }

void TimeLimitTowerLevelMgr::ShowFloorRules(const TowerInfoStateData& floor) {
  InitSkillTips(floor);
  // Both are positions from 0, and a cleared floor, being below next, loses both buttons. With 5
  // cleared and a sweep maximum of 8, positions 5 to 7 offer a sweep, though 6 and 7 are grey.
  const uint32_t position = floor.m_uiID - 1, next = HighestTowerFloor();
  SetShown(rootCanvas->m_FightBtn, position >= next);
  SetShown(rootCanvas->m_SweepBtn, position >= next && position < TowerStatistic(Protocol::CurSweepTowerEventMax));
  // Grey, but still pressed for the hint.
  for (auto& button : {rootCanvas->m_FightBtn, rootCanvas->m_SweepBtn}) SetGrey(button->Get<Image>(), position > next);
}

// Skills without a row are left out, so the tips stay without gaps. Texts beyond the last tip are
// emptied, as the previous floor may have had more.
void TimeLimitTowerLevelMgr::InitSkillTips(const TowerInfoStateData& floor) {
  List<std::string> tips;
  for (uint32_t id : floor.m_uiBuff)
    if (auto skill = SkillRow(id)) tips.push_back(skill->m_strDes);
  ShowFirst(rootCanvas->m_BuffTipsBG, tips.size());
  for (size_t i = 0; i < rootCanvas->m_BuffTips.size(); ++i)
    SetText(rootCanvas->m_BuffTips[i], i < tips.size() ? tips[i] : "");
}

void TimeLimitTowerLevelMgr::OnFightClick() {
  if (!CheckFloorReached()) return;
  // A floor that is already cleared can't be fought again here.
  if (CurLevelUnitIndex <= HighestTowerFloor()) return ShowHint("ClientLang_96");
  if (auto level = LevelRow(CurLevelUnitId); level && Player().RoleInfo->stamina < level->m_uiStamina)
    return HintMgr::Instance()->ShowJointMatch(Protocol::JoinMatch_Not_Enough_Stamina_Error);
  FightFloor();
}

void TimeLimitTowerLevelMgr::OnSweepClick() {
  if (CheckTowerSweep("ClientLang_43")) PreviewSweep();
}

void TimeLimitTowerLevelMgr::InitRefreshCountDown() {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // Wednesday, day 3, adds (7 - 3) % 7 = 4 days, and Sunday adds none. The added seconds lead to
  // 23:59:59 of that Sunday.
  const DateTime end_of_sunday = now.Date().AddDays((7 - now.DayOfWeek()) % 7) + double(kTowerDay - 1);
  // On a Friday at 20:30:00 this leaves 2 days and 3:29:59. The hour is rounded up by adding one,
  // so the text gets 2 days and 4 hours.
  const int64_t left = std::abs(end_of_sunday - now), days = left / kTowerDay;
  SetText(rootCanvas->m_tRefreshCountDown, (days > 0 ? LanguageText("ScriptText028", days) : "") +
                                               LanguageText("ScriptText029", left % kTowerDay / kTowerHour + 1));
  // Redraw comes here too, so the earlier timer is dropped before a new one is set, or they would
  // pile up.
  CancelInvoke(&TimeLimitTowerLevelMgr::RefreshTower);
  // Waits until the next full hour: at 20:30:15 that is 3600 - 1800 - 15 = 1785 seconds.
  Invoke(&TimeLimitTowerLevelMgr::RefreshTower, float(kTowerHour - now.minute() * 60 - now.second()));
}

// The redraw sets the timer for the following hour, which keeps the countdown going while the
// screen is open.
void TimeLimitTowerLevelMgr::RefreshTower() {
  if (rootCanvas) Redraw();
}

MEMBERS(TowerMgr, Component, rootCanvas, CurLevelUnitIndex, CurLevelUnitId, BgName, Show, Init, GoOn, CloseTowerPanel,
        DestroyCanvas, InitLevelUnit, JumpFloor, SelectTargetFloor, SelectLevel, GetCurLevelUnitIndex, InitRedPoint,
        InitChestDetail, InitRefreshCountDown, InitLevelBg, InitTowerTip)
MEMBERS(TowerLevelMgr, TowerMgr, OnFightClick, OnSweepClick, Awake)
MEMBERS(TimeLimitTowerLevelMgr, TowerMgr, OnFightClick, OnSweepClick, RefreshTower, Awake, InitSkillTips)
