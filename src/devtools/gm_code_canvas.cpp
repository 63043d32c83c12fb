/*
 * Runs the console's screen, which sends commands and offers shortcuts for tests. Start asks
 * GMCodeMgr to fill it, and that hands a table row to each GMCodeUnit; a click then turns the
 * row's template and the typed parameters into one command. Commands leave through GMCodeMgr,
 * which also holds and closes this screen. The speed switch mirrors the multiple in
 * TimeController, which other code can change as well.
 */
#include "devtools/gm_code_canvas.h"

#include "boot/loading/ui_loading_scene_singleton.h"
#include "boot/scripts/lua_script_mgr.h"
#include "boot/start_up.h"
#include "devtools/gm_battle_record_canvas.h"
#include "devtools/gm_code_mgr.h"
#include "devtools/gm_item_panel.h"
#include "engine/format.h"
#include "engine/text.h"
#include "features/shared/prepare_fight.h"
#include "features/situation.h"
#include "foundation/time_controller.h"
#include "tables/gm_codes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"

namespace {

constexpr size_t kMostParameters = 3;
constexpr int kEmptyFieldHint = 85;
constexpr float kTestSpeed = 3;

}  // namespace

void GMCodeUnit::Init(RowRef<GMCodeStaticData> row) {
  CurData = row;
  SetText(m_NoteText, row->m_sNote);
  if (row->m_uInputCount == 0) return;
  FillCells(m_InputfieldUnit, row->m_uInputCount, [&](TextField& field, size_t i) {
    // A row may name fewer parameters than it asks for; the remaining fields get an empty
    // placeholder.
    SetText(field.m_placeholder->Get<Text>(), i < row->m_sParameterList.size() ? row->m_sParameterList[i] : "");
  });
}

void GMCodeUnit::ButtonClick() {
  const size_t count = CurData->m_uInputCount;
  if (count == 0) return GMCodeMgr::SendGMCode(CurData->m_sContent);
  List<std::string> typed;
  for (size_t i = 0; i < count; ++i) typed.push_back(m_InputfieldUnit[i]->text());
  // Has to precede the padding below, whose empty strings would count as fields left blank.
  if (std::ranges::count(typed, "") > 0) return HintMgr::Instance()->ShowClientLangDebug(kEmptyFieldHint);
  if (count > kMostParameters) return GMCodeMgr::SendGMCode("");
  // Format is given three values whatever the row asks for: two typed ones, 7 and 20, become 7, 20
  // and an empty string.
  typed.resize(kMostParameters);
  GMCodeMgr::SendGMCode(Format(CurData->m_sContent, typed[0], typed[1], typed[2]));
}

void GMCodeCanvas::Awake() {
  CheckSpeed();
  m_LeavingGroup->m_interactable = !InBattle();
}

void GMCodeCanvas::Start() {
  // Init writes through rootCanvas, so GMCodeMgr must hold this screen by now.
  if (auto console = GMCodeMgr::Instance()) console->Init();
}

void GMCodeCanvas::Close() { GMCodeMgr::Instance()->Close(); }

void GMCodeCanvas::SendGMCode() {
  if (CommandInputField && !CommandInputField->text().empty()) GMCodeMgr::SendGMCode(CommandInputField->text());
}

void GMCodeCanvas::SendAllGM() { GMCodeMgr::Instance()->SendAllGM(); }

void GMCodeCanvas::CheckSpeed() {
  const auto& time = TimeController::Instance();
  if (!time) return;
  // Only a multiple above 1 shows as on: at 2 the next switch goes to 1, at 0.5 it goes to 3.
  TimeSpeedIsOn = time->m_fTimeScaleMultiple > 1;
  ShowSpeed();
}

void GMCodeCanvas::OnSwitch() {
  const auto& time = TimeController::Instance();
  if (!time) return;
  TimeSpeedIsOn = !TimeSpeedIsOn;
  time->SetMultiple(TimeSpeedIsOn ? kTestSpeed : 1);
  ShowSpeed();
}

void GMCodeCanvas::ShowSpeed() {
  SetShown(SelectedImage, !TimeSpeedIsOn);
  SetShown(targetImage, TimeSpeedIsOn);
}

void GMCodeCanvas::OpenTestScene(const char* scene) {
  UILoadingSceneSingleton::Instance()->GoToScene(scene, false);
  Close();
}

void GMCodeCanvas::OnClickCheckEffects() { OpenTestScene("VFXTest"); }
void GMCodeCanvas::OnClickCheckAnimators() { OpenTestScene("AnimatorTest"); }
void GMCodeCanvas::OnClickResetLua() { LuaScriptMgr::Instance()->LoadLua(); }
void GMCodeCanvas::OnClickReloadExcel() { StartUp::Instance()->Reload(); }

void GMCodeCanvas::TestLevel() {
  const auto level = ReadNumber<uint32_t>(TestLevelInputField->text());
  if (!level) return;
  EnterLevel(*level);
  Close();
}

void GMCodeCanvas::OnReplayBattleClick() {
  // The console closes only once a playback has begun, so a local record that doesn't start leaves
  // the page open. The callback captures nothing, and so doesn't depend on this screen's lifetime.
  m_RecordPanel->Init([] {
    GMCodeMgr::Instance()->Close();
    LoadingCanvasMgr::Instance()->DestoryAllCanvas();
  });
}

MEMBERS(GMCodeUnit, Component, m_NoteText, m_InputfieldUnit, CurData, Init, ButtonClick)
MEMBERS(GMCodeCanvas, Component, m_GMCodeCommonUnitList, m_GMCodeUnitList, m_GmItemPanel, m_RecordPanel, SelectedImage,
        targetImage, CurServerTime, CurServerID, CurServerName, CurIP, CurHotUpdate, HotUpdateObj, CommandInputField,
        TestLevelInputField, m_LeavingGroup, TimeSpeedIsOn, Close, SendGMCode, SendAllGM, CheckSpeed, OnSwitch,
        OnClickCheckEffects, OnClickCheckAnimators, OnClickResetLua, OnClickReloadExcel, TestLevel, OnReplayBattleClick)
