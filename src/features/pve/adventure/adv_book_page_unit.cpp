/*
 * Builds a book's page of level buttons and keeps their looks in step with the player's progress.
 * AdvBookPageUnit::Init makes the page the map's current one and blocks clicks; Update then makes
 * the buttons one by one, and HandOverButtons gives the finished list to the canvas. InitAfter
 * marks the newest level, restores the selection and lets clicks through again. A click on a
 * button goes back to AdvLevelSelectMgr, which holds the chosen level for the whole map. The page
 * and the manager share that state through the canvas, so the order of these steps matters.
 */
#include "features/pve/adventure/adv_book_page_unit.h"

#include "account/account_data.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/ui_lobby_singleton.h"

void AdvLevelSelectUnit::Init(uint32_t uiLevelId) {
  DebugOutput::Log(Format("AdvLevelSelectUnit.Init() uiLevelId={0}", uiLevelId));
  advBookPageUnit = AdvLevelSelectMgr::Instance()->CurAdvBookPageUnit;
  // A decoration leaves here with its level id and row unset, which is why ShowLightButton checks
  // levelData.
  if (levelType == LevelType::Special) return;
  m_uiLevelId = uiLevelId;
  levelData = LevelRow(uiLevelId);
  if (!levelData) return;
  const LevelStaticData& level = *levelData;

  object()->SetName(std::to_string(uiLevelId));
  SetText(m_TextName, level.m_strName);
  SetText(m_TextIndex, Format("{0}.", m_SiblingIndex + 1));
  if (level.m_uiPictureID != 0)
    SetPicture(m_levelMapIcon, RequiredPicture(Format("UI/LevelMapIcon/{0}", level.m_uiPictureID)));

  // These three come before the drawing below, which reads them. The role's level counts only for
  // a level that is reached, so a button is never locked in both ways.
  m_isNormalLocked = !IsLevelReached(uiLevelId);
  m_isLevelComplete = IsLevelWon(uiLevelId);
  m_isLevelLocked = !m_isNormalLocked && Player().RoleInfo->level < level.m_uiOpenLv;
  ShowPath();
  SwitchSelectLight(false);
  SetShown(m_LockObj, m_isNormalLocked);
  SetPressable(object(), !m_isNormalLocked);
  for (auto& look : buttonLooks) SetGrey(look, m_isNormalLocked);
  SetGrey(m_levelMapIcon, m_isNormalLocked);
  ShowOne(buttonLooks, level.m_uiIconType);
  InitGetHero();
  SetShown(LvLocked, m_isLevelLocked);
  SetText(LvLocked, LanguageText("WarningOpenLevel", level.m_uiOpenLv));
  ShowLevelStars(m_ListChallengeIcon, uiLevelId);
}

void AdvLevelSelectUnit::ShowPath() {
  // Level 3 takes entry 2, which Awake stretched from anchor 1 to anchor 2. The first level has no
  // path leading to it, and the test for <= 1 also catches a sequence of 0, for which the
  // subtraction wraps around.
  const size_t line = levelData->m_uiSequence - 1;
  if (levelData->m_uiSequence <= 1 || line >= advBookPageUnit->FullLineList.size()) return;
  FullLine = advBookPageUnit->FullLineList[line];
  DashedLine = advBookPageUnit->DashedLineList[line];
  BlueLine = advBookPageUnit->BlueLineList[line];
  SetShown(FullLine, !m_isNormalLocked);
  SetShown(DashedLine, m_isNormalLocked);
  // The blue line belongs to the newest level alone; ShowLightButton shows it again after Init.
  SetShown(BlueLine, false);
}

void AdvLevelSelectUnit::InitGetHero() {
  // The first win and later ones can give different heroes. Without a row for the hero the whole
  // display is hidden.
  auto hero = HeroRow(m_isLevelComplete ? levelData->m_uiGetHero : levelData->m_uiGetHeroFirst);
  SetShown(GetHeroImage, bool(hero));
  if (!hero) return;
  heroIcon->Init(hero->m_uiID, nullptr, HeroIconLook::Plain);
  SetText(HeroName, hero->m_strDisplayName);
  SetText(heroCaption, LanguageText("LevelHeroDropShow"));
}

void AdvLevelSelectUnit::OnClick() {
  if (!m_isNormalLocked) SetCurUnitSelected();
}

void AdvLevelSelectUnit::SetCurUnitSelected() {
  // OnClick has already turned away locked buttons, so this hint is for other callers.
  if (m_isNormalLocked) return ShowLevelLockedHint();
  if (m_isLevelLocked) return ShowHint("errortips10002");
  DebugOutput::Log(Format("AdvLevelSelectUnit.SetCurUnitSelected() m_uiLevelId={0}", m_uiLevelId));
  // The choice must be made before the panel opens, because the panel takes its level from the
  // manager when it starts.
  AdvLevelSelectMgr::Instance()->LevelUnitSelectedSwitch(m_uiLevelId, m_SiblingIndex);
  AdvLevelSelectMgr::Instance()->OpenLevelInfoPanel(true);
}

void AdvLevelSelectUnit::SwitchSelectLight(bool show) { SetShown(m_LightObj, show); }

void AdvLevelSelectUnit::ShowLightButton() {
  if (!levelData) return;
  SetShown(BlueLine, true);
  ShowOne(litLooks, levelData->m_uiIconType);
  // Showing none of the plain looks leaves the lit one alone on the button.
  ShowFirst(buttonLooks, 0);
}

// Hides the lit looks only. The plain look and the blue line are put right by Init, so a button
// that was lit needs Init as well.
void AdvLevelSelectUnit::HideLightButton() { ShowFirst(litLooks, 0); }
uint32_t AdvLevelSelectUnit::GetCurLevelId() const { return m_uiLevelId; }

void AdvBookPageUnit::Awake() {
  // The copies are appended behind the template's line, so the first copy becomes entry 1 and
  // joins anchors 0 and 1.
  for (List<Live<Object>>* lines : {&FullLineList, &DashedLineList, &BlueLineList})
    for (size_t i = 1; i < LevelUnitPosList.size(); ++i) {
      lines->push_back(Copy(*lines->front(), lines->front()->parent()));
      StretchLine(*lines->back(), LevelUnitPosList[i - 1]->AnchoredPosition(), LevelUnitPosList[i]->AnchoredPosition());
    }
}

void AdvBookPageUnit::Init(bool IsFirstInit) {
  DebugOutput::Log("AdvBookPageUnit.Init()");
  DebugOutput::Log(Format("AdvBookPageUnit.Init() BookPageIndex={0}", BookPageIndex));
  AdvLevelSelectMgr& map = *AdvLevelSelectMgr::Instance();
  map.CurAdvBookPageUnit = this;
  // The lobby's book must be set before the page is initialised, as Update takes the levels from
  // this index.
  BookPageIndex = UILobbySingleton::Instance()->CurBookIndex;
  // Until HandOverButtons fills it again the list is empty, so nothing can be selected by way of
  // the canvas while the page is being built.
  map.rootCanvas->m_ListLevelSelectUnit.clear();
  map.BookPageLoadAfter(IsFirstInit);
}

void AdvBookPageUnit::CreateLevel() { m_next = 0; }

// Not a routine, which would end for good when another screen hides the map.
void AdvBookPageUnit::Update() {
  // Empty means that there is nothing to build: before CreateLevel and after the last button.
  if (!m_next) return;
  const BookStaticData& book = *FindBook(BookPageIndex);
  // The stated number of levels and the length of the id list may differ; the smaller one keeps
  // the index inside the list.
  const size_t count = std::min<size_t>(book.m_uiLevelNum, book.m_uiLevelIDSet.size());
  const size_t index = (*m_next)++;
  if (index < std::min(count, LevelUnitPosList.size())) {
    // A level beyond the book's m_uiFinishLevel gets no button, but its turn still takes a frame
    // and its anchor stays empty.
    if (book.m_uiLevelIDSet[index] <= book.m_uiFinishLevel) CreateLevelUnit(index, book.m_uiLevelIDSet[index]);
    return;
  }
  // With 10 levels and 8 anchors, indexes 0 to 7 are handled above and index 8 arrives here, still
  // below 10, so the missing places are logged. With enough anchors the index equals count and
  // nothing is logged.
  if (index < count) DebugOutput::LogError(Format("{0} has no place for every level of book {1}", name(), book.m_uiID));
  // Without the reset the buttons would be handed over again in each later frame.
  m_next.reset();
  HandOverButtons();
}

void AdvBookPageUnit::CreateLevelUnit(size_t index, uint32_t level) {
  Object* button = Copy(*AdvLevelSelectMgr::Instance()->rootCanvas->AdvLeveSelectUnitBase, LevelUnitPosList[index]);
  button->SetActive(true);
  auto unit = button->Get<AdvLevelSelectUnit>();
  advLevelSelectUnit.push_back(unit);
  // Init shows the place plus one as the button's number, so the place must be set first.
  unit->m_SiblingIndex = int32_t(index);
  unit->Init(level);
}

void AdvBookPageUnit::LevelPageInit() {
  for (auto& unit : advLevelSelectUnit) unit->Init(unit->m_uiLevelId);
  HandOverButtons();
}

// Init puts out the lights of each button, so the marks of the newest and of the chosen level are
// set again after it. Unlike InitAfter, this leaves the chosen level and the sweep target as they
// are.
void AdvBookPageUnit::Redraw(uint32_t newest_level) {
  const auto chosen = AdvLevelSelectMgr::Instance()->rootCanvas->LastAdvLevelSelectUnit;
  for (auto& unit : advLevelSelectUnit) {
    unit->Init(unit->m_uiLevelId);
    unit->HideLightButton();
    if (unit->m_uiLevelId == newest_level) unit->ShowLightButton();
    unit->SwitchSelectLight(unit.get() == chosen.get());
  }
}

void AdvBookPageUnit::HandOverButtons() {
  AdvLevelSelectMgr::Instance()->rootCanvas->m_ListLevelSelectUnit = advLevelSelectUnit;
  AdvLevelSelectMgr::Instance()->InitAfter();
}

void AdvLevelSelectMgr::BookPageLoadAfter(bool IsFirstInit) {
  // Clicks stay blocked until InitAfter, which runs some frames later on a new page but within
  // this call on one that has its buttons.
  OpenClickMask(true);
  IsFirstInit ? CurAdvBookPageUnit->CreateLevel() : CurAdvBookPageUnit->LevelPageInit();
  ShowStars();
}

void AdvLevelSelectMgr::InitAfter() {
  AdvLevelSelectCanvas& map = *rootCanvas.get();
  for (auto& unit : map.m_ListLevelSelectUnit) {
    unit->HideLightButton();
    if (unit->m_uiLevelId == NewestLevel()) {
      // After IsOnceLight is set, the newest level is selected once, in place of the remembered
      // button. The flag is used up only when the page holds that level.
      if (std::exchange(IsOnceLight, false)) map.LastAdvLevelSelectUnit = unit;
      unit->ShowLightButton();
    }
    // Goes through the common switch so that the manager's level id and index follow the light.
    if (map.LastAdvLevelSelectUnit.get() == unit.get())
      LevelUnitSelectedSwitch(unit->m_uiLevelId, unit->m_SiblingIndex);
  }
  OpenClickMask(false);
  IsInitOver = true;
}

// Moves the light and the manager's current level to the button at this index. If no button has
// the index, the current level stays as it was, though the old light is already out.
void AdvLevelSelectMgr::LevelUnitSelectedSwitch(uint32_t id, int32_t index) {
  AdvLevelSelectCanvas& map = *rootCanvas.get();
  if (map.LastAdvLevelSelectUnit) map.LastAdvLevelSelectUnit->SwitchSelectLight(false);
  for (auto& unit : map.m_ListLevelSelectUnit) {
    if (!unit || unit->m_SiblingIndex != index) continue;
    m_CurLevelId = id;
    m_CurLevelIndex = index;
    unit->SwitchSelectLight(true);
    map.LastAdvLevelSelectUnit = unit;
  }
  // A sweep target belongs to one choice of level, so a caller that wants one must set it after
  // selecting.
  SetSweepTargetItem(0, 0);
}

void AdvLevelSelectMgr::UpdateSelectUnitByLevelID(uint32_t levelID) {
  for (auto& unit : rootCanvas->m_ListLevelSelectUnit)
    if (unit && unit->m_uiLevelId == levelID) unit->Init(levelID);
}

MEMBERS(AdvLevelSelectUnit, Component, advBookPageUnit, levelType, m_uiLevelId, levelData, m_SiblingIndex,
        m_isNormalLocked, m_isLevelLocked, m_isLevelComplete, m_TextIndex, m_TextName, LvLocked, m_LockObj, m_LightObj,
        buttonLooks, litLooks, m_levelMapIcon, m_ListChallengeIcon, FullLine, DashedLine, BlueLine, GetHeroImage,
        heroIcon, HeroName, heroCaption, Init, InitGetHero, OnClick, SetCurUnitSelected, SwitchSelectLight,
        ShowLightButton, HideLightButton, GetCurLevelId)
MEMBERS(AdvBookPageUnit, Component, BookPageIndex, advLevelSelectUnit, LevelUnitPosList, FullLineList, DashedLineList,
        BlueLineList, Init, CreateLevel, LevelPageInit, Awake, Update, CreateLevelUnit)
