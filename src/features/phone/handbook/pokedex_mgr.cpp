/*
 * Opens the handbook's menu, leads from it to the pages and switches the background music on the
 * way in and out. Each menu button calls Show on the manager of its page. The menu does not hide
 * itself on a press: the page calls ShowBtnMenus when it is ready to take its place, and again on
 * its exit.
 */
#include "features/phone/handbook/pokedex_mgr.h"

#include "boot/audio/audio_manager.h"
#include "features/phone/handbook/pokedex_heros.h"
#include "features/phone/handbook/pokedex_monsters.h"
#include "features/phone/handbook/pokedex_musics.h"
#include "features/phone/handbook/pokedex_photos.h"
#include "features/phone/handbook/pokedex_plots_back.h"
#include "features/phone/handbook/pokedex_words.h"
#include "ui/fill.h"

void CanvasPokedex::ShowBtnMenus(bool show) { SetShown(btnMenus, show); }

void PokedexEvent::OnClickHero() { PokedexHerosMgr::Instance()->Show(); }
void PokedexEvent::OnClickMonster() { PokedexMonstersMgr::Instance()->Show(); }
void PokedexEvent::OnClickMusic() {
  // The background music stops before the music page opens; the other buttons let it play on.
  AudioManager::Instance()->StopBackAudio();
  PokedexMusicMgr::Instance()->Show();
}
void PokedexEvent::OnClickPhotos() { PokedexPhotosMgr::Instance()->Show(); }
void PokedexEvent::OnClickPlotsBack() { PokedexPlotsBackMgr::Instance()->Show(); }
void PokedexEvent::OnClickLanguageManual() { PokedexWordsMgr::Instance()->Show(); }
void PokedexEvent::OnClickBack() { PokedexMgr::Instance()->DestroyCanvas(); }

void PokedexMgr::Awake() { SetInstance(this, false); }

void PokedexMgr::Show() {
  pokedexCanvas.Open(object());
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Codex");
}

void PokedexMgr::DestroyCanvas() {
  // A call without an open menu ends here, so it does not start the lobby's music.
  if (!pokedexCanvas) return;
  pokedexCanvas.Close();
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Lobby");
}

MEMBERS(CanvasPokedex, Component, btnMenus, ShowBtnMenus)
MEMBERS(PokedexEvent, Component, OnClickHero, OnClickMonster, OnClickMusic, OnClickPhotos, OnClickPlotsBack,
        OnClickLanguageManual, OnClickBack)
MEMBERS(PokedexMgr, Component, pokedexCanvas, Show, DestroyCanvas)
