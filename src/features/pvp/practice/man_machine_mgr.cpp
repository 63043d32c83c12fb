/*
 * Runs the practice screen: a drop-down of unlocked groups above a list of the stages in the
 * chosen one. A choice travels from the slider through ManMachineMgr to the canvas, which stores
 * the index, updates the drop-down and resizes the list. The list then has its cells filled
 * through SetData, which reads the stored index. Challenging a stage remembers the group in
 * UILobbySingleton before the fight is prepared.
 */
#include "features/pvp/practice/man_machine_mgr.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/shared/prepare_fight.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"
#include "ui/lists/scroll_list.h"
#include "ui/ui_lobby_singleton.h"

namespace {

const ManMachineStaticDataSingleton& Groups() { return *ManMachineStaticDataSingleton::Instance(); }

// The name comes without folder or extension: "practice_mode_poster" is loaded as
// "practice_mode_poster.png" from the practice folder.
Ref<Sprite> PracticePicture(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_ManMachine + name + ".png");
}

}  // namespace

void ManMachineSlider::InitWithText(const std::string& strIcon, int32_t index) {
  SetPicture(m_ChooseImage, PracticePicture(strIcon));
  m_Index = index;
}

// Stores the state and shows the mark in one step; SetChoose reads m_IsOn right after.
void ManMachineSlider::SetIsOn(bool on) { SetShown(m_mark, m_IsOn = on); }
void ManMachineSlider::HandleChoose() { ManMachineMgr::Instance()->SetChoose(m_Index); }

void ManMachineTitle::Init() {
  // Emptied because the rows below add themselves again; otherwise a second Init would list them
  // twice.
  m_ChooseSlider.clear();
  const auto groups = Groups().m_UnLockMachineLevel();
  FillRows<ManMachineSlider>(*m_ManMachineSliderTemplate, groups.size(), [&](ManMachineSlider& slider, size_t i) {
    // The position among the unlocked groups becomes the index that SetChoose compares.
    slider.InitWithText(groups[i]->m_ManMachineIcon, int32_t(i));
    m_ChooseSlider.push_back(&slider);
  });
}

void ManMachineTitle::SetChoose(int32_t index) {
  for (auto& slider : m_ChooseSlider) {
    slider->SetIsOn(slider->m_Index == index);
    // The header borrows the picture of the chosen slider, so Init must have filled the sliders
    // first. An index that matches none clears the marks and keeps the old picture.
    if (slider->m_IsOn) SetPicture(m_CurImage, slider->m_ChooseImage->sprite());
  }
  CloseChoose();
}

void ManMachineTitle::CloseChoose() { ShowChoose(false); }
// The same button opens and closes the drop-down.
void ManMachineTitle::HandleChoose() { ShowChoose(!m_ShowChoose); }

void ManMachineTitle::ShowChoose(bool show) {
  m_ShowChoose = show;
  SetShown(m_ShowChooseTip, show);
  SetShown(m_CloseImage, show);
  SetShown(m_OpenImage, !show);
}

void ManMachineStage::InitWithStage(RowRef<ManMachineStageCfg> stage) {
  m_StageCfg = stage;
  SetText(m_ManMachineStageName, LanguageText(stage->m_StageName));
  SetText(m_ManMachineBrief, LanguageText(stage->m_BriefName));
  m_HeadIcon->UpdateHeroData(stage->m_HeroIcon, stage->m_FrameIcon);
  // Shown once the stage's level has been completed.
  SetShown(m_BeatImage, HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, stage->m_LevelID));
}

void ManMachineStage::HandleChallange() {
  // Saved before the fight is prepared, while the canvas that holds the index is still open.
  UILobbySingleton::Instance()->m_ManchineIndex = ManMachineMgr::Instance()->m_RootCanvas->chooseIndex;
  PrepareFight({.level = m_StageCfg->m_LevelID});
}

void ManMachineCanvas::InitWithIndex(int32_t index) {
  // Set before SetChooseIndex gives the list its size, so that the cells can be filled when the
  // list asks for them.
  m_MachineStageList->SetCellCallBack([this](Object* cell, int32_t stage) { SetData(cell, stage); });
  SetPicture(m_BgImage, PracticePicture("practice_mode_poster"));
  m_MachineTitle->Init();
  SetChooseIndex(index);
}

void ManMachineCanvas::SetChooseIndex(int32_t index) {
  // Stored before the list is resized, because SetData looks up the group by it.
  chooseIndex = index;
  m_MachineTitle->SetChoose(index);
  const auto group = Groups().GetMachineLevel(index);
  // An unknown group gives an empty list.
  m_MachineStageList->SetSize(group ? uint32_t(group->m_ManMachineStages.size()) : 0);
}

void ManMachineCanvas::SetData(Object* cell, int32_t index) {
  const auto group = Groups().GetMachineLevel(chooseIndex);
  // The cast turns a negative index into a huge one, so this single comparison rejects both ends
  // of the range.
  if (group && size_t(index) < group->m_ManMachineStages.size())
    cell->Get<ManMachineStage>()->InitWithStage(group->m_ManMachineStages[size_t(index)]);
}

void ManMachineCanvas::HandleCloseBtn() { ManMachineMgr::Instance()->DestroyCanvas(); }

void ManMachineMgr::Awake() { SetInstance(this, false); }

void ManMachineMgr::Show() {
  // A screen that is already open keeps its chosen group.
  if (m_RootCanvas.Raise()) return;
  if (auto screen = m_RootCanvas.Open(object())) screen->InitWithIndex(0);
}

void ManMachineMgr::GoToLevel(int32_t index) { SetChoose(index); }

void ManMachineMgr::SetChoose(int32_t index) {
  // Without an open screen the choice is dropped; neither this nor GoToLevel opens one.
  if (m_RootCanvas) m_RootCanvas->SetChooseIndex(index);
}

void ManMachineMgr::DestroyCanvas() { m_RootCanvas.Close(); }

MEMBERS(ManMachineSlider, Component, m_ChooseImage, m_mark, m_IsOn, m_Index, InitWithText, HandleChoose)
MEMBERS(ManMachineTitle, Component, m_ShowChooseTip, m_ManMachineSliderTemplate, m_CurImage, m_CloseImage, m_OpenImage,
        m_ChooseSlider, m_ShowChoose, Init, SetChoose, CloseChoose, HandleChoose)
MEMBERS(ManMachineStage, Component, m_ManMachineStageName, m_ManMachineBrief, m_HeadIcon, m_BeatImage, m_StageCfg,
        HandleChallange, InitWithStage)
MEMBERS(ManMachineCanvas, Component, m_BgImage, m_MachineStageList, m_MachineTitle, chooseIndex, InitWithIndex,
        SetChooseIndex, SetData, HandleCloseBtn)
MEMBERS(ManMachineMgr, Component, m_RootCanvas, Show, GoToLevel, SetChoose, DestroyCanvas, Awake)
