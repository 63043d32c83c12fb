/*
 * Shows one hero in detail under two tabs, profile and voices, one of which is visible at a time.
 * Show keeps the id and starts the shared loading, which calls Fill after a short delay; Fill
 * looks up the handbook's row and hands it to the screen. The arrows change nothing here
 * themselves: they ask the manager of the hero list, which picks the neighbour and calls Show
 * again.
 */
#include "features/phone/handbook/pokedex_hero_detials.h"

#include "boot/audio/audio_manager.h"
#include "engine/graphic.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "features/heroes/hero_audio_base.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/handbook/pokedex_heros.h"
#include "foundation/language_text.h"
#include "net/protocol/common.h"
#include "tables/handbook.h"
#include "tables/hero_drawings.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

// The hero must have a table row and be owned, as the row and the player's record are read without
// a test. The list keeps to this: it ignores a press on a hero that is not owned, and the arrows
// step through the owned ones.
void CanvasPokedexHeroDetials::LoadMainUI(uint32_t uiHeroId, const HandBookHeroInfoStaticData& data) {
  const HeroStaticData& hero = *HeroRow(uiHeroId);
  ShowHeroDrawing(imgHeroDraw, nullptr, uiHeroId, 0, 0, DrawingType::Profile);
  SetPicture(imgSmall, HeroIconMgr::GetSprite_Small_Default(uiHeroId));
  // Colour and rarity count from 1 but the marks from 0, so a rarity of 3 shows the mark at index
  // 2.
  ShowOne(listObjSmallRarity, size_t(hero.m_eColor) - 1);
  ShowOne(listObjRarity, hero.m_uiRarity - 1);
  SetText(txtName, hero.m_strDisplayName);
  SetText(txtNick, hero.m_strTitlename);
  SetText(txtCVName, data.m_cv);
  SetText(txtHeroStory, LanguageText(data.m_text));
  const HeroRecord record = OwnedHero(uiHeroId);
  ShowHeroVoices(*objVoiceItem, uiHeroId, uint32_t(record->friendship), uint32_t(record->starLevel));
  // Comes last, so that stepping on from the voices of one hero starts the next one at the top of
  // his profile.
  ResetHeroUI();
}

void CanvasPokedexHeroDetials::ResetHeroUI() {
  ScrollToTop(transStoryParent);
  // The tab is switched on by hand because this also runs when a hero is loaded, without a press
  // on the tab.
  listTogReset.front()->SetOn(true);
  SetShown(objVoicePanel, false);
  SetShown(objHeroPanel, true);
}

void CanvasPokedexHeroDetials::ResetHeroVoices() {
  ScrollToTop(transVoiceParent);
  SetShown(objHeroPanel, false);
  SetShown(objVoicePanel, true);
}

void CanvasPokedexHeroDetials::OnDisable() {
  if (auto audio = AudioManager::Instance()) audio->StopAll();
}

void PokedexHeroDetialsEvent::OnClickRoleInfo() { PokedexHeroDetialsMgr::Instance()->rootCanvas->ResetHeroUI(); }
void PokedexHeroDetialsEvent::OnClickVoiceList() { PokedexHeroDetialsMgr::Instance()->rootCanvas->ResetHeroVoices(); }
void PokedexHeroDetialsEvent::OnClickRightBtn() { PokedexHerosMgr::Instance()->GetHeroChange(1); }
void PokedexHeroDetialsEvent::OnClickLeftBtn() { PokedexHerosMgr::Instance()->GetHeroChange(-1); }
void PokedexHeroDetialsEvent::OnClickBack() { PokedexHeroDetialsMgr::Instance()->Exit(); }

void PokedexHeroDetialsMgr::Show(uint32_t uiHeroId) {
  // Set before Load, because Fill reads it some frames later. Load also stops a fill still
  // waiting, so after several quick presses the last hero is the one shown.
  heroId = uiHeroId;
  Load();
  ReleaseOnSmallDevice();
}

void PokedexHeroDetialsMgr::Fill() {
  rootCanvas->LoadMainUI(heroId, *HandBookHeroInfoStaticDataSingleton::Instance()->GetStaticData(heroId));
}

HandbookPanel& PokedexHeroDetialsMgr::List() const { return *PokedexHerosMgr::Instance(); }
size_t PokedexHeroDetialsMgr::EntryCount() const { return PokedexHerosMgr::Instance()->listSortHeroIds.size(); }

void PokedexHeroDetialsMgr::Exit() {
  // The base class hides objMain and leaves the screen open, so a voice still playing has to be
  // stopped here.
  AudioManager::Instance()->StopAll();
  HandbookDetail::Exit();
}

void PokedexHeroVoiceItem::InitItem(std::string_view voice, std::string_view condition, bool isLock) {
  // Writes just the text that will be seen: the condition of a locked line, or the voice of an
  // unlocked one.
  SetText(isLock ? txtCondition : txtVoice, isLock ? condition : voice);
  SetShown(objIslock, isLock);
  SetShown(objUnlock, !isLock);
}

MEMBERS(CanvasPokedexHeroDetials, HandbookScreen, objHeroPanel, objVoicePanel, listTogReset, imgHeroDraw, imgSmall,
        listObjRarity, listObjSmallRarity, txtName, txtNick, txtCVName, txtHeroStory, transStoryParent,
        transVoiceParent, objVoiceItem, ResetHeroUI, ResetHeroVoices, LoadMainUI)
MEMBERS(PokedexHeroDetialsEvent, Component, OnClickRoleInfo, OnClickVoiceList, OnClickRightBtn, OnClickLeftBtn,
        OnClickBack)
MEMBERS(PokedexHeroDetialsMgr, HandbookDetail, rootCanvas, heroId, Show)
MEMBERS(PokedexHeroVoiceItem, Component, txtVoice, txtCondition, objIslock, objUnlock, InitItem)
