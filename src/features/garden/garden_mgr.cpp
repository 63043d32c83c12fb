/*
 * Opens, redraws and closes the garden's screen and the rooms that lie over it. Show asks the
 * server for the garden's state if the player's data lacks it, and OnStateCame calls Show again
 * once it arrives. ShowCanvas tests whether a building may be entered, then OpenBuilding loads its
 * room or shows the one already there. CurActiveMill names the open room, and OpenRoom turns it
 * into an object through kBuildings, so that later answers can redraw what the player is looking
 * at.
 */
#include "features/garden/garden_mgr.h"

#include "account/account_data.h"
#include "account/gains.h"
#include "battle/logic/battle_hooks.h"
#include "boot/audio/audio_helper.h"
#include "dispatch/requests/login_requests.h"
#include "engine/format.h"
#include "features/garden/baker_mgr.h"
#include "features/garden/black_smith_mgr.h"
#include "features/garden/check_mgr.h"
#include "features/garden/exp_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/mine_mgr.h"
#include "features/garden/production.h"
#include "features/garden/speed_message_ui.h"
#include "features/gates/unlock_set_helper.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "foundation/folders.h"
#include "net/protocol/garden.h"
#include "tables/game_config.h"
#include "tables/garden.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr int32_t kClosedHint = 78;
constexpr uint32_t kTrainingLevel = 12;

template <class Manager>
GardenRoom* Find() {
  return Manager::Instance();
}

// The manager is a function called at each use, not a stored pointer, because a room exists only
// from its first visit until the garden closes.
struct Building {
  Protocol::MillId id;
  const char* screen;
  GardenRoom* (*manager)();
  bool is_closed = false;  // to players, in this version
};

const Building kBuildings[] = {
    {kSmithy, "GardenSmith", Find<BlackSmithMgr>, true},
    {Protocol::MillId_Point, "GardenFountain", Find<FountainMgr>},
    {Protocol::MillId_Dust, "GardenLab", Find<LabMgr>},
    {Protocol::MillId_Food, "GardenCook", Find<CookMgr>, true},
    {Protocol::MillId_Hunt, "GardenHunt", Find<HuntMgr>, true},
    {Protocol::MillId_Mine, "GardenMine", Find<MineMgr>, true},
    {Protocol::MillId_Explore, "GardenExplore", Find<ExpMgr>},
    {Protocol::MillId_Bakery, "GardenBaker", Find<BakerMgr>},
    {kIdentifyRoom, "GardenCheck", Find<CheckMgr>},
};

// Null for ids without a room, such as kRoot and kTraining, so callers test the result.
const Building* FindBuilding(Protocol::MillId id) {
  auto found = std::ranges::find(kBuildings, id, &Building::id);
  return found == std::end(kBuildings) ? nullptr : found;
}

}  // namespace

void GardenMgr::Awake() { SetInstance(this, false); }

void GardenMgr::SendGardenInfoReq() {
  Show(true);
  // The smithy's job is kept apart from gardenInfo, so it is asked for separately, whether or not
  // the garden could open at once.
  if (!Player().equipItem) LoginRequests::SendSmithInfoReq();
}

void GardenMgr::Show(bool bShow) {
  if (!bShow) return DestroyCanvas();
  // Worked out afresh at each call: the call from OnStateCame finds the state present and clears
  // the flag, so later answers go to Redraw.
  m_isAwaited = !Player().gardenInfo;
  if (m_isAwaited) return LoginRequests::SendGardenInfoReq();
  gardenCanvas.Raise();
  if (GardenRoom* room = OpenRoom()) return room->OnBackClick();
  if (gardenCanvas) return gardenCanvas->PreShow();
  CurActiveMill = kRoot;
  gardenCanvas.Open(object());
}

void GardenMgr::DestroyCanvas() {
  gardenCanvas.Close();
  CurActiveMill = kRoot;
}
void GardenMgr::OnBackClick() { DestroyCanvas(); }
void GardenMgr::ShowRootCanvas(bool bShow) { SetShown(gardenCanvas->m_RootContainer, bShow); }

// The smithy takes its level from the game's settings and training from a constant, while the
// identify room needs none. Other ids read the garden table.
uint32_t GardenMgr::CheckMillLevel(Protocol::MillId millid) {
  if (millid == kSmithy) return uint32_t(ConfigValue("GardenWeaponOpenLv"));
  if (millid == kTraining) return kTrainingLevel;
  return millid == kIdentifyRoom ? 0 : uint32_t(GardenRow(millid).OpenLevel);
}

void GardenMgr::ShowCanvas(Protocol::MillId gardenId) {
  const Building* building = FindBuilding(gardenId);
  // Tested before the level, so a closed building gives this hint even to a player whose level is
  // too low.
  if (building && building->is_closed) return HintMgr::Instance()->ShowClientLangDebug(kClosedHint);
  if (!HasLevelWithTip(CheckMillLevel(gardenId))) return;
  // Training has no entry in kBuildings and leads to a fight instead of a room.
  if (gardenId == kTraining) return OnFightClick(BattleHooks::GardenTrainingLevel());
  OpenBuilding(gardenId);
}

// Tests neither level nor closure; ShowCanvas does that.
void GardenMgr::OpenBuilding(Protocol::MillId gardenId) {
  const Building* building = FindBuilding(gardenId);
  if (!building || !gardenCanvas) return;
  CurActiveMill = gardenId;
  // A room from an earlier visit is only shown again; Init runs just after the first load.
  if (GardenRoom* room = building->manager()) return room->PreShow(true);
  if (Object* screen = LoadingCanvasMgr::Instance()->LoadPrefeb(
          ProjectFolderDefine::M_strCanvasPre, Format("Canvas{0}", building->screen), gardenCanvas->m_MainContainer))
    screen->Get<GardenRoom>()->Init();
}

void GardenMgr::OnFightClick(uint32_t levelId) {
  if (LevelRow(levelId)) PrepareFight({.level = levelId});
}

List<std::string> GardenMgr::CheckOpenMill() {
  static constexpr const char* tiles[] = {"BtnHope",    "BtnLab",  "BtnCook",  "BtnHunt", "BtnMine",
                                          "BtnExplore", "BtnBake", "BtnCheck", "BtnWood"};
  List<std::string> open;
  // Table ids start at 1, so tiles[0], BtnHope, depends on row 1 and tiles[8], BtnWood, on row 9.
  for (uint32_t i = 0; i < std::size(tiles); ++i)
    if (GardenRow(i + 1).m_IsOpen == 1) open.push_back(tiles[i]);
  return open;
}

// Null at the root, with the garden closed, or before the room has been loaded.
GardenRoom* GardenMgr::OpenRoom() const {
  const Building* building = FindBuilding(CurActiveMill);
  return building && gardenCanvas ? building->manager() : nullptr;
}

void GardenMgr::Redraw() {
  if (!gardenCanvas) return;
  if (GardenRoom* room = OpenRoom()) return room->PreShow(true);
  gardenCanvas->PreShow();
}

void GardenMgr::OnStateCame() { m_isAwaited ? Show(true) : Redraw(); }
void GardenMgr::OnStateRefused() { m_isAwaited = false; }

void GardenMgr::ShowHeld() {
  gardenCanvas->UpdateCurreny();
  gardenCanvas->speedMessage->ShowHeld();
  if (GardenRoom* room = OpenRoom()) room->ShowHeld();
}

void GardenMgr::OnGardenStartRes(Protocol::MillId building) {
  // The cast gives null for no room and for a room that is not a GardenItemBase; those cases, and
  // an answer for another building, redraw the open screen.
  auto mill = CurActiveMill == building ? dynamic_cast<GardenItemBase*>(OpenRoom()) : nullptr;
  mill ? mill->OnWorkRes() : Redraw();
}

void GardenMgr::OnUpgradeRes(Protocol::MillId building, uint32_t level) {
  if (!gardenCanvas) return;
  if (Object* popup = LoadingCanvasMgr::Instance()->LoadPrefeb(ProjectFolderDefine::M_strCanvasGarden, "BuildingUp",
                                                               gardenCanvas->m_MainContainer))
    popup->Get<BuildLevelUI>()->Preshow(building, level);
}

// Lists items and dust. Gold and diamonds are credited without being shown.
void GardenMgr::HandleAwardRes(const Gains& gains) {
  // Adds up repeated items: counts 2 and 3 of one id show as a single 5.
  std::map<uint32_t, uint32_t> won;
  for (const ReceiveItemData& reward : gains.Rewards())
    if (reward.m_uId != kGoldItem && reward.m_uId != kDiamondItem) won[reward.m_uId] += reward.m_uCount;
  GachaResultMgr::Instance()->Show(won);
  AudioHelper::Instance()->LotteryEnd();
}

void GardenMgr::HideSpeedMessage() {
  if (gardenCanvas) gardenCanvas->speedMessage->Hide();
}

void GardenMgr::OnSpeedRefused() {
  if (!gardenCanvas) return;
  for (const auto& ticket : gardenCanvas->speedMessage->items) ticket->isUsed = false;
}

MEMBERS(GardenMgr, Component, gardenCanvas, CurActiveMill, SendGardenInfoReq, Show, DestroyCanvas, OnBackClick,
        ShowRootCanvas, ShowCanvas, OpenBuilding, OnFightClick, CheckMillLevel, CheckOpenMill, Redraw, OnGardenStartRes,
        OnUpgradeRes, HideSpeedMessage, Awake, HandleAwardRes)
