/*
 * Runs the adventure hub and swaps the page that stands in its slot. The tiles and the back button
 * change pages through SwitchState, which records the page in UILobbySingleton before it touches
 * any screen, so a later Init can return to it. Back leads from a page to the hub, and from the
 * hub it closes the whole screen. Apart from this, Awake takes up the level won last and leaves
 * flags and a text about the books it opened.
 */
#include "features/pve/adventure/map_book_select_mgr.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/college/college_level_select_mgr.h"
#include "features/pve/hub_tiles.h"
#include "features/pve/level_progress.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/situation.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/chapters.h"
#include "tables/levels.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

void AdvMXItem::Init(RowRef<SortAdventureInfoData> row) {
  object()->SetActive(row->m_IfShow != 0);
  // A hidden tile stops here, so its data, IfOpen and index keep their former values.
  if (row->m_IfShow == 0) return;
  data = row;
  IfOpen = row->IfOpen != 0;
  index = int32_t(row->Type);
  // Without a required level on record the tile counts as needing level 0, so the level does not
  // lock it.
  const uint32_t needed = OpenLevelOf(row->UnlockSetID).value_or(0);
  const bool is_too_early = Player().RoleInfo->level < needed;
  const bool is_open = IfOpen && !is_too_early;
  SetText(titleText, row->Note);
  SetShown(lockObj, !is_open);
  // Only a missing level is explained: at level 15 with 20 needed, the text names 20. A tile that
  // its row switches off shows the lock with no text.
  SetText(lockText, is_too_early ? LanguageText("WarningOpenLevel", needed) : "");
  // A locked tile keeps the picture it already had.
  if (is_open) SetPicture(img_bg, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType("UI/pve/" + row->PicBg));
}

void AdvMXItem::OnClickItem() {
  const auto needed = OpenLevelOf(data->UnlockSetID);
  // The level is checked before IfOpen, so the hint below appears only to a player who has the
  // level for a tile that is switched off.
  if (!needed || !CheckRoleLevel(*needed)) return;
  if (!IfOpen) return ShowHint("HandbookNotOpen");
  MapBookSelectMgr::Instance()->rootCancas->GotoState(index);
}

void AdventrueCanvas::InitUI() {
  gameCommonUnit->UpdateData();
  FillHubTiles(listAdvItems, SortAdventureInfoStaticDataSingleton::Instance()->m_SortAdvInfoStaticData);
}

void AdventrueCanvas::GotoState(int32_t index) {
  // The number is the Type from the tile's table row and is cast unchecked, so the table's values
  // must agree with the enum.
  MapBookSelectMgr::Instance()->SwitchState(eMapBookSelectState(index));
}

void AdventrueCanvas::BackToLastState() {
  MapBookSelectMgr& adventure = *MapBookSelectMgr::Instance();
  // This is a reference, so an assignment to it changes the page that the lobby remembers.
  eMapBookSelectState& state = UILobbySingleton::Instance()->MapBookSelectState;
  switch (state) {
    using enum eMapBookSelectState;
    case Model:
    case ZhiXian:
      // Resets the remembered page as the screen closes; otherwise LobbyInit would open the
      // adventure again.
      state = Model;
      return adventure.DestroyCanvas();
    case Adv:
      adventure.SwitchState(Model);
      return LevelRechargeBagMgr::Instance()->StopUpdateTimeShow();
    case College:
    case Tower:
      return adventure.SwitchState(Model);
    case NewPage:
      return;
  }
}

void AdventrueCanvas::OnTowerClick() { TowerLevelMgr::Instance()->Show(); }

void MapBookSelectMgr::Awake() {
  SetInstance(this, false);
  UnlockNewAdvContent();
}

void MapBookSelectMgr::LobbyInit() {
  if (UILobbySingleton::Instance()->MapBookSelectState == eState::Model) return;
  // Must be set before Show, which can run Init and bring up the remembered page within the same
  // call.
  IsLobbyInit = true;
  Show();
}

void MapBookSelectMgr::Show() {
  if (rootCancas.Open(object())) Init();
}

void MapBookSelectMgr::Init() {
  PlayLobbyMusic();
  // The hub is filled before the page is chosen. The redraw callback of rootCancas calls InitUI
  // alone, so a redraw leaves the page as it is.
  rootCancas->InitUI();
  SwitchState(UILobbySingleton::Instance()->MapBookSelectState);
  init = true;
}

void MapBookSelectMgr::SwitchState(eState state) {
  m_CurState = UILobbySingleton::Instance()->MapBookSelectState = state;
  // Without a canvas the page is only remembered, and the next Init shows it.
  if (!rootCancas) return;
  switch (state) {
    case eState::Model:
      return ShowModel();
    case eState::Adv:
      return ShowAdv();
    case eState::College:
      return ShowCollege();
    case eState::ZhiXian:
      return ShowZhiXian();
    case eState::NewPage:
      return ShowNewPage();
    // The towers have no page in the slot; OnTowerClick opens them through their own manager.
    case eState::Tower:
      return;
  }
}

void MapBookSelectMgr::ShowModel() {
  SetShown(rootCancas->m_ModelContent, true);
  AdvLevelSelectMgr::Instance()->ClosePanel();
  CollegelevelSelectMgr::Instance()->CloseCollegePanel();
}

// The chapter map and the college share the PanelContent slot, so showing one puts the other away.
// ShowCollege mirrors this, and ShowModel puts both away.
void MapBookSelectMgr::ShowAdv() {
  SetShown(rootCancas->m_ModelContent, false);
  AdvLevelSelectMgr::Instance()->Show(rootCancas->PanelContent);
  CollegelevelSelectMgr::Instance()->CloseCollegePanel();
}

void MapBookSelectMgr::ShowCollege() {
  SetShown(rootCancas->m_ModelContent, false);
  AdvLevelSelectMgr::Instance()->ClosePanel();
  CollegelevelSelectMgr::Instance()->Show(rootCancas->PanelContent);
}

void MapBookSelectMgr::ShowZhiXian() {
  DebugOutput::Log("todo ShowZhiXian");
  BranchLineMgr::Instance()->Show();
}

void MapBookSelectMgr::ShowNewPage() { DebugOutput::Log("todo ShowNewPage"); }

void MapBookSelectMgr::DestroyCanvas() {
  // The loader counts the screens in the slot too.
  AdvLevelSelectMgr::Instance()->DestroyCanvas();
  CollegelevelSelectMgr::Instance()->rootCanvas.Close();
  // Goes last, because the slot that holds the other two screens belongs to this canvas.
  rootCancas.Close();
}

// Turns the level won last into news about opened books. A win can open a normal book, a hard one,
// both or neither, as each id is looked up on its own.
void MapBookSelectMgr::UnlockNewAdvContent() {
  uint32_t& won = UILobbySingleton::Instance()->CurCompleteLevelId;
  auto level = LevelRow(won);
  // An unknown level or an activity stage leaves the lobby's record untouched.
  if (!level || MidAutumnActivityStaticDataSingleton::Instance()->IsActivityStage(won)) return;
  // Clears the lobby's own value through the reference, so the same win is not handled again at
  // the next Awake.
  won = 0;
  const auto& books = *BookStaticDataSingleton::Instance();
  if (books.GetStaticData(level->m_uiUnlockBookId)) {
    IsUnlockNewBook = true;
    // During the forced tutorial the flag is still raised, but unlockBookId keeps its former
    // value.
    if (!InForcedTutorial()) unlockBookId = level->m_uiUnlockBookId;
  }
  if (auto hard = books.GetStaticData(level->m_uiUnlockElitelId)) {
    TempStr = LanguageText("EliteLevelText03", hard->m_uiChapter);
    UnlockBookTip = true;
    // Opens the hard book's first level in the player's data held here, unless it has been reached
    // already.
    if (!IsLevelReached(hard->m_uiStartLevel))
      HeroUnlockHelper::UnlockLevel(Player().LevelUnlockInfo, int32_t(hard->m_uiStartLevel));
  }
}

MEMBERS(AdvMXItem, Component, img_bg, titleText, lockText, lockObj, index, data, IfOpen, Init, OnClickItem)
MEMBERS(AdventrueCanvas, Component, m_ModelContent, PanelContent, btnBack, listAdvItems, gameCommonUnit, InitUI,
        GotoState, BackToLastState, OnTowerClick)
MEMBERS(MapBookSelectMgr, Component, rootCancas, m_CurState, init, IsLobbyInit, IsUnlockNewBook, unlockBookId,
        UnlockBookTip, TempStr, LobbyInit, Show, Init, SwitchState, DestroyCanvas, ShowModel, ShowAdv, ShowCollege,
        ShowZhiXian, ShowNewPage, UnlockNewAdvContent, Awake)
