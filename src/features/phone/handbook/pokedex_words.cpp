/*
 * Fills and switches the glossary, which has a tab for battle terms and one for world texts, each
 * with tabs of its own. Build runs Fill once before the page shows: battle terms are copied from
 * templates, while world texts go into fields that the screen already has. The buttons of
 * PokedexWordsEvent end in the Reset methods of the canvas. Those compare the wanted tab with
 * stateMain, stateBatChild or stateWorldChild and return at once if it already shows, so these
 * three have to match what is on the screen.
 */
#include "features/phone/handbook/pokedex_words.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "foundation/folders.h"
#include "tables/handbook.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kAbnormalStates = 1;  // the only type with pictures

}  // namespace

void BattleStateItem::InitItem(std::string_view title, std::string_view content) {
  SetText(txtTitle, title);
  SetText(txtContent, content);
}

void BattleStateItem::InitItem(std::string_view title, std::string_view content, const std::string& icon) {
  InitItem(title, content);
  // An entry copied from the template without a picture has nothing to load.
  if (!imgIcon) return;
  SetPicture(imgIcon, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_buffer + icon + ".png"));
}

void CanvasPokedexWords::Fill() {
  // -1 matches no tab, so the ResetBatUI below runs in full even if the battle tab was showing.
  stateMain = stateBatChild = stateWorldChild = -1;
  // Removes the entries of an earlier fill, which would otherwise be listed twice.
  for (auto& terms : transBatItemParent) terms->DestroyChildren();
  for (auto row : HandbookBattleInfoStaticDataSingleton::Instance()->GetStaticList()) AddTerm(*row);
  const auto& texts = HandbookWorldInfoStaticDataSingleton::Instance()->GetStaticList();
  // Bounded by the shorter list: with 5 rows and 4 fields the last row is left out, and with 3
  // rows the fourth field keeps its text.
  for (size_t i = 0; i < std::min(texts.size(), objListWorldChildText.size()); ++i)
    SetText(objListWorldChildText[i], texts[i]->m_Text);
  ResetBatUI();
}

void CanvasPokedexWords::AddTerm(const HandbookBattleInfoStaticData& row) {
  // Types count from 1: type 2 goes to the parent at index 1. A type of 0 wraps to a huge number,
  // which the next line rejects like other types without a tab.
  const size_t tab = row.m_Type - 1;
  if (tab >= transBatItemParent.size()) return;
  // The icon name "none" marks a term without a picture, which then uses the plain template.
  const bool has_picture = row.m_Type == kAbnormalStates && row.m_IconName != "none";
  Object* entry = Copy(has_picture ? *objBaseBatStateItem : *objBaseBatKeysItem, transBatItemParent[tab]);
  entry->SetActive(true);
  if (has_picture)
    entry->Get<BattleStateItem>()->InitItem(row.m_Title, row.m_Text, row.m_IconName);
  else
    entry->Get<BattleStateItem>()->InitItem(row.m_Title, row.m_Text);
}

void CanvasPokedexWords::ResetBatUI() {
  if (stateMain == 0) return;
  toggleBatReset.front()->SetOn(true);
  // Returning from the world tab begins with the first tab again, whichever was open before.
  ResetBatChild(0);
  SetShown(objBattle, true);
  SetShown(objWorld, false);
  stateMain = 0;
}

void CanvasPokedexWords::ResetWorldUI() {
  if (stateMain == 1) return;
  toggleWorldReset.front()->SetOn(true);
  ResetWorldChild(0);
  SetShown(objWorld, true);
  SetShown(objBattle, false);
  stateMain = 1;
}

void CanvasPokedexWords::ResetBatChild(int32_t index) {
  // exchange stores the new index and returns the former one, so the test and the update are one
  // step.
  if (std::exchange(stateBatChild, index) == index) return;
  ShowOne(objListBatChild, size_t(index));
  ShowOne(txtListBatTitle, size_t(index));
  // The lists of all tabs are scrolled, including the hidden ones.
  for (auto& terms : transBatItemParent) ScrollToTop(terms);
}

void CanvasPokedexWords::ResetWorldChild(int32_t index) {
  if (std::exchange(stateWorldChild, index) == index) return;
  // The three lists run parallel: the same index picks the text, the title and the page of one
  // tab.
  ShowOne(objListWorldChildText, size_t(index));
  ShowOne(txtListOutLookTitle, size_t(index));
  ShowOne(objListWorldChild, size_t(index));
  for (auto& page : objListWorldChildText) ScrollToTop(page->object());
}

void CanvasPokedexWords::ShowUI() {
  toggleMainReset.front()->SetOn(true);
  HandbookScreen::ShowUI();
}

void CanvasPokedexWords::HideUI(bool resetScroll) {
  ResetBatUI();
  // Cleared after ResetBatUI, which sets them. With -1 in all three, the next call of each Reset
  // method does its full work again.
  stateMain = stateBatChild = stateWorldChild = -1;
  HandbookScreen::HideUI(resetScroll);
}

void PokedexWordsEvent::OnClickBattleBtn() { PokedexWordsMgr::Instance()->rootCanvas->ResetBatUI(); }
void PokedexWordsEvent::OnClickWorldBtn() { PokedexWordsMgr::Instance()->rootCanvas->ResetWorldUI(); }
// The numbers here and below are positions in the lists of the canvas, so they have to follow the
// order of those lists.
void PokedexWordsEvent::OnClickAbnormal() { PokedexWordsMgr::Instance()->rootCanvas->ResetBatChild(0); }
void PokedexWordsEvent::OnClickKeyWord() { PokedexWordsMgr::Instance()->rootCanvas->ResetBatChild(1); }
void PokedexWordsEvent::OnClickShadowWorld() { PokedexWordsMgr::Instance()->rootCanvas->ResetWorldChild(0); }
void PokedexWordsEvent::OnClickCrown() { PokedexWordsMgr::Instance()->rootCanvas->ResetWorldChild(1); }
void PokedexWordsEvent::OnClickSummoner() { PokedexWordsMgr::Instance()->rootCanvas->ResetWorldChild(2); }
void PokedexWordsEvent::OnClickMonster() { PokedexWordsMgr::Instance()->rootCanvas->ResetWorldChild(3); }
void PokedexWordsEvent::OnClickBackBtn() { PokedexWordsMgr::Instance()->Exit(); }

void PokedexWordsMgr::Show() {
  if (OpenScreen()) InitMain();
}

Routine PokedexWordsMgr::Build() {
  // Lives in the routine, and so lasts over its waits until the page is shown.
  WaitingCover cover;
  co_await NextFrame{};
  rootCanvas->Fill();
  co_await NextFrame{};
  ShowPage();
}

MEMBERS(BattleStateItem, Component, txtTitle, txtContent, imgIcon,
        (InitItem, void(std::string_view, std::string_view, const std::string&)))
MEMBERS(CanvasPokedexWords, HandbookScreen, toggleMainReset, stateMain, stateBatChild, stateWorldChild, objBattle,
        toggleBatReset, objListBatChild, txtListBatTitle, transBatItemParent, objBaseBatStateItem, objBaseBatKeysItem,
        objWorld, toggleWorldReset, objListWorldChild, txtListOutLookTitle, objListWorldChildText, Fill, ResetBatUI,
        ResetWorldUI, ResetBatChild, ResetWorldChild)
MEMBERS(PokedexWordsEvent, Component, OnClickBattleBtn, OnClickWorldBtn, OnClickAbnormal, OnClickKeyWord,
        OnClickShadowWorld, OnClickCrown, OnClickSummoner, OnClickMonster, OnClickBackBtn)
MEMBERS(PokedexWordsMgr, HandbookPage, rootCanvas)
