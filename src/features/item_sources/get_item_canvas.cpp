/*
 * Draws the sources of an item and turns clicks on them into calls to GetItemPanel, which does the
 * navigation. A GetItemComp holds either a feature or a level, and its field main tells which. A
 * ScrollDropDown copies its template as its lists grow, keeps the copies for later items and shows
 * them while it is folded out. Refresh redraws only what InitDropDown has filled in.
 */
#include "features/item_sources/get_item_canvas.h"

#include "engine/template.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/fill.h"

namespace {

constexpr float kOpenInset = 10;  // below the last level of an open list

std::string SourceName(ComeOrigin source) { return LanguageText(Format("ComeFromLang{0}", int(source))); }

}  // namespace

void GetItemComp::InitNotCombat(ComeOrigin o) {
  comIndex = uint32_t(o);
  // Zero tells OnGoClick that comIndex holds a source and not a level's id.
  main = {};
  SetText(levelName, SourceName(o));
  ShowFirst(itemLobbyShowList, 0);
  // Sources from OnlyText onwards are only described, and get no button.
  ShowButton(o < ComeOrigin::OnlyText ? btnStarNotEnough.get() : nullptr);
}

void GetItemComp::Init(uint32_t levelID, ComeOrigin list) {
  comIndex = levelID;
  main = list;
  auto level = LevelRow(levelID);
  // The button, the drops and the name also cope with a missing level, and are cleared for it.
  // What follows the error needs the row.
  ShowButton(level ? ButtonFor(*level) : nullptr);
  ShowDrops(level ? level->m_uiDropSet : 0);
  SetText(levelName, level ? Format("{0}({1}-{2})", level->m_strName, level->m_uiChapter, level->m_uiSequence) : "");
  if (!level) return DebugOutput::LogError("An item is said to drop in the unknown level " + std::to_string(levelID));
  SetText(sweepCount, Format("({0}/{1})", SweepsLeft(*level), level->m_uiDailyCount));
  SetShown(sweepCount, level->m_uiDailyCount != 0);  // 0: no limit to tell
}

Object* GetItemComp::ButtonFor(const LevelStaticData& level) const {
  // Over the adventure screen the levels are only listed, without a button that leads to them.
  if (auto adventure = MapBookSelectMgr::Instance(); adventure && adventure->rootCancas) return nullptr;
  // Sweeping takes all the stars of a level. A level that is reached but has fewer gets the button
  // that goes there.
  if (!IsLevelReached(level.m_uiID)) return btnNotOpen;
  return LevelStars(level.m_uiID) == kStarsOfALevel ? btnSweep : btnStarNotEnough;
}

void GetItemComp::ShowButton(const Object* button) {
  for (auto& each : {btnSweep, btnStarNotEnough, btnNotOpen}) SetShown(each, each.get() == button);
}

void GetItemComp::ShowDrops(uint32_t drop_set) {
  auto drop = DropStaticDataSingleton::Instance()->GetStaticData(drop_set);
  // Drops beyond the cells are left out: seven drops in five cells show the first five. An unknown
  // set shows none.
  size_t count = drop ? std::min(drop->m_ListItemInfo.size(), itemLobbyShowList.size()) : 0;
  ShowFirst(itemLobbyShowList, count);
  for (size_t i = 0; i < count; ++i) itemLobbyShowList[i]->Init(drop->m_ListItemInfo[i].m_uId, "", "");
}

void GetItemComp::OnSweepClick() { GetItemPanel::Instance()->HandleMainTask(comIndex); }

void GetItemComp::OnGoClick() {
  // For a feature, comIndex is turned back into the source. For a level, its list is the source
  // and comIndex goes along as the level.
  if (main == ComeOrigin{})
    GetItemPanel::Instance()->Handle(ComeOrigin(comIndex), 0);
  else
    GetItemPanel::Instance()->Handle(main, comIndex);
}

void ScrollDropDown::Awake() {
  selfRect = object();
  glg = Get<LineLayout>();
  InisTemplates = {Template};
}

void ScrollDropDown::InitDropDown(List<uint32_t> levelIDs, ComeOrigin o) {
  using enum ComeOrigin;
  if (o == MainFirst || o == MainRepeat || o == MainHard) SetText(MainName_Text, SourceName(o));
  main = o;
  m_levelCount = levelIDs.size();
  // Awake put the template in as the first entry, so a list of four levels makes three copies. A
  // later list of two makes none and leaves the other two entries hidden.
  while (InisTemplates.size() < m_levelCount)
    InisTemplates.push_back(Copy(*Template->object(), selfRect)->Get<GetItemComp>());
  for (size_t i = 0; i < m_levelCount; ++i) InisTemplates[i]->Init(levelIDs[i], o);
  init = true;
  // Hides the entries but doesn't change the open flag, so the list must come in folded;
  // ShowLevels sees to that. The click below then unfolds a MainRepeat list, for which init has to
  // be set already.
  CloseDropDown();
  if (o == MainRepeat) ButtonClick();
}

void ScrollDropDown::Refresh() {
  // Fills the entries again from the ids they hold, without showing or hiding them. Entries past
  // m_levelCount belong to an earlier, longer list and are skipped.
  for (size_t i = 0; i < m_levelCount; ++i) InisTemplates[i]->Init(InisTemplates[i]->comIndex, main);
}

void ScrollDropDown::ButtonClick() {
  open = !open;
  SetShown(BgSub, open);
  if (!open)
    CloseDropDown();
  else if (init)
    OpenDropDown();
  GetItemPanel::Instance()->RefreshLayout();
}

void ScrollDropDown::OpenDropDown() { ShowEntries(m_levelCount, kOpenInset); }
void ScrollDropDown::CloseDropDown() { ShowEntries(0, 0); }

void ScrollDropDown::ShowEntries(size_t count, float inset) {
  ShowFirst(InisTemplates, count);
  // The padding is written back whole with only its bottom changed. A folded list gets 0 there.
  Padding padding = glg->m_padding;
  padding.bottom = inset;
  glg->SetPadding(padding);
}

void GetItemCanvas::OnShopClick() { GetItemPanel::Instance()->Handle(ComeOrigin::Shop, 0); }
void GetItemCanvas::OnChanllengeClick() { GetItemPanel::Instance()->GoToDailyEvents(); }
void GetItemCanvas::Hide() { GetItemPanel::Instance()->Hide(); }

MEMBERS(GetItemComp, Component, itemLobbyShowList, btnSweep, btnStarNotEnough, btnNotOpen, levelName, sweepCount,
        comIndex, main, InitNotCombat, Init, OnSweepClick, OnGoClick)
MEMBERS(ScrollDropDown, Component, Template, InisTemplates, MainName_Text, BgSub, selfRect, glg, open, init, main,
        InitDropDown, ButtonClick, OpenDropDown, CloseDropDown, Awake)
MEMBERS(GetItemCanvas, Component, itemTop, itemName, itemOwned, container, noSourceObj, itemCompBase, itemCompList,
        itemDrop, HardDropDown, OnShopClick, OnChanllengeClick, Hide)
