/*
 * Builds the daily hub from table rows and routes each tile to its mode. Show opens the canvas,
 * fills the tiles and then enters the mode remembered in the lobby; a tile click passes the checks
 * in OnClickItem and reaches the same GotoState. Two modes open straight from the manager, while
 * the others go through the canvas's own click methods. The lines about tries and dates depend on
 * the row's extra type, and timeLimit ties what a tile shows to what a click allows.
 */
#include "features/pve/daily/daily_mission_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/pve/claw/doll_mgr.h"
#include "features/pve/daily/abyss_level_mgr.h"
#include "features/pve/daily/cake_dessert_level_mgr.h"
#include "features/pve/daily/daily_difficulty_panel.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/hub_tiles.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/towers/tower_mgrs.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Returns whether there is such a picture.
bool ShowHubPicture(Image* image, const std::string& name) {
  // An empty name skips the load; the image is hidden then, just as when the load finds nothing.
  Ref<Sprite> picture =
      name.empty() ? nullptr : SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType("UI/pve/" + name);
  SetShown(image, bool(picture));
  SetPicture(image, picture);
  return bool(picture);
}

void ShowTileLine(Text* line, std::string_view text) {
  // The parent is switched, so whatever surrounds the text goes with it; it must not hold anything
  // that should stay visible.
  SetShown(line->object()->parent(), !text.empty());
  SetText(line, text);
}

}  // namespace

uint32_t TriesLeft(std::string_view config_key, uint32_t statistic) {
  // The floor of 0 keeps the bounds of the clamp in order. With 3 allowed, 1 used leaves 2, and 5
  // used gives -2, which becomes 0.
  const int32_t allowed = std::max(int32_t(ConfigValue(config_key)), 0);
  return uint32_t(std::clamp(allowed - Player().GetDBStaticValue(statistic), 0, allowed));
}

void DailyMisiionItem::Init(RowRef<SortDailyInfoData> row) {
  object()->SetActive(row->m_IfShow != 0);
  if (row->m_IfShow == 0) return;
  data = row;
  const bool is_open = row->IfOpen != 0;
  const uint32_t needed = OpenLevelOf(row->UnlockSetID).value_or(0);
  ShowHubPicture(img_icon, row->PicIcon);
  ShowHubPicture(img_tag, row->PicTag);
  // A closed mode asks for no title picture and gets no title text either; an open one falls back
  // to Note when the picture is missing.
  const bool has_word = ShowHubPicture(img_word, is_open ? row->PicName : "");
  ShowTileLine(titleText, is_open && !has_word ? row->Note : "");
  ShowTileLine(txt_lockTime, is_open && Player().RoleInfo->level < needed ? LanguageText("OpenText001", needed) : "");
  SetShown(img_lock, !is_open);
  ShowExtraLine();
  // Has to follow ShowExtraLine, which works out timeLimit.
  SetGrey(img_icon, !is_open || timeLimit);
}

void DailyMisiionItem::ShowExtraLine() {
  const auto extra = DailyExtraType(data->ExtraType);
  const auto mode = DailyType(data->Type);
  const std::string& key = data->ExtraGameConfig;
  const bool has_limit = bool(GameConfigStaticDataSingleton::Instance()->GetStaticData(key));
  // Both texts start empty and both lines are written at the end, so a refilled tile loses what
  // its former row showed.
  std::string tries, dates;
  timeLimit = false;
  if (extra == DailyExtraType::times && mode == DailyType::gold && has_limit) {
    const uint32_t left = TriesLeft(key, Protocol::Daily_Gold_ChallengeTime);
    timeLimit = left == 0;
    tries = LanguageText("DailyChallenge08", left, uint32_t(ConfigValue(key)));
  } else if (extra == DailyExtraType::otherAwards && mode == DailyType::jiban && has_limit) {
    // Running out here doesn't set timeLimit, so the mode can still be entered; only the gold
    // challenge is stopped that way.
    tries = LanguageText("CakeChallengeExtraNum", TriesLeft(key, Protocol::Daily_Fetter_Event_Count),
                         uint32_t(ConfigValue(key)));
  } else if (extra == DailyExtraType::startTime) {
    // Only month and day are shown. The dates aren't compared with the clock, so they don't stop a
    // click.
    const DateTime start = TimeMgr::Instance()->ConvertStringTime(data->ExtraTimeStart);
    const DateTime end = TimeMgr::Instance()->ConvertStringTime(data->ExtraTimeEnd);
    dates = LanguageText("SortDailyExtraTime", start.month(), start.day(), end.month(), end.day());
  }
  ShowTileLine(txt_times, tries);
  ShowTileLine(txt_limitTime, dates);
}

void DailyMisiionItem::OnClickItem() {
  const auto needed = OpenLevelOf(data->UnlockSetID);
  // Without an unlock row the click ends silently.
  if (!needed) return;
  if (timeLimit) return ShowHint("StaticScriptText197");
  if (CheckRoleLevel(*needed)) DailyMissionMgr::Instance()->GotoState(DailyType(data->Type));
}

void DailyMissionCanvas::InitUIItems() {
  const auto& table = *SortDailyInfoStaticSingleton::Instance();
  ShowHubPicture(m_imgDailyBGImage, table.GetDailyBGImage());
  FillHubTiles(dailyMisItems, table.m_SortAdvInfoStaticData);
}

void DailyMissionCanvas::OnGoldClick() {
  if (cdGoldObj->IsActiveSelf()) return ShowHint("DailyChallenge19");
  if (countGoldText->text().find('0') != std::string::npos) return ShowHint("DailyChallenge18");
  DailyDifficultyPanel::Instance()->Show(true);
}

void DailyMissionCanvas::OnFragmentClick() {
  LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
  // An existing DollMgr is brought to the front; the screen is loaded only when there is none, so
  // a second one isn't made.
  DollMgr::IsNull() ? void(screens.LoadingCanvas("ClipDollGame", nullptr))
                    : screens.Raise(*DollMgr::Instance()->object());
}

void DailyMissionCanvas::OnCackClick() { CakeDessertLevelMgr::Instance()->Show(true); }
void DailyMissionCanvas::OnDailyEventClick() { DailyEventMgr::Instance()->Show(); }
void DailyMissionCanvas::Hide() { DailyMissionMgr::Instance()->DestroyCanvas(); }

void DailyMissionMgr::Awake() { SetInstance(this, false); }
void DailyMissionMgr::DestroyCanvas() { rootCanvas.Close(); }

void DailyMissionMgr::Show() {
  if (!rootCanvas.Open(object())) return;
  rootCanvas->gameCommonUnit->UpdateData();
  PlayLobbyMusic();
  rootCanvas->InitUIItems();
  // The exchange clears the remembered mode, so it is entered once and the next Show stays on the
  // hub.
  GotoState(std::exchange(UILobbySingleton::Instance()->dailyType, DailyType::none));
}

void DailyMissionMgr::GotoState(DailyType type) {
  if (type == DailyType::silianta) return ShowTower();
  if (type == DailyType::shenyuan) return ShowShenYuan();
  // The two modes above need no hub canvas; those below call its methods and are dropped while it
  // is closed.
  if (!rootCanvas) return;
  if (type == DailyType::gold) return rootCanvas->OnGoldClick();
  if (type == DailyType::wawaji) return rootCanvas->OnFragmentClick();
  if (type == DailyType::mowang) return rootCanvas->OnDailyEventClick();
  if (type == DailyType::jiban) return rootCanvas->OnCackClick();
}

void DailyMissionMgr::ShowTower() { TimeLimitTowerLevelMgr::Instance()->Show(); }

void DailyMissionMgr::ShowShenYuan() {
  DebugOutput::Log("todo show shenyuan");
  AbyssLevelMgr::Instance()->Show(true);
}

MEMBERS(DailyMisiionItem, Component, img_icon, img_word, img_tag, titleText, img_lock, txt_lockTime, txt_times,
        txt_limitTime, data, timeLimit, Init, OnClickItem)
MEMBERS(DailyMissionCanvas, Component, m_imgDailyBGImage, gameCommonUnit, dailyMisItems, countGoldText, cdGoldObj,
        InitUIItems, OnGoldClick, OnFragmentClick, OnCackClick, OnDailyEventClick, Hide)
MEMBERS(DailyMissionMgr, Component, rootCanvas, Show, GotoState, ShowTower, ShowShenYuan, DestroyCanvas, Awake)
