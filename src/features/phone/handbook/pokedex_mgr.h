// The handbook: what the player has met, heard and seen. Its screen is a menu of pages; their managers stand on it and
// go with it.
#pragma once

#include "ui/owned_screen.h"

class CanvasPokedex : public Component {
 public:
  void ShowBtnMenus(bool show);  // hidden while a page is open

  Live<Object> btnMenus;
};

class PokedexEvent : public Component {
 public:
  void OnClickHero();
  void OnClickMonster();
  void OnClickMusic();
  void OnClickPhotos();
  void OnClickPlotsBack();
  void OnClickLanguageManual();
  void OnClickBack();
};

class PokedexMgr : public SingletonSmart<PokedexMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<CanvasPokedex> pokedexCanvas{"Pokedex"};
};
