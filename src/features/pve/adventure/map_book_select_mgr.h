// The adventure screen: a hub with a tile for each mode, and a slot for the chapter map or the college. The page is
// remembered by the lobby across a battle.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "ui/owned_screen.h"
#include "ui/ui_lobby_singleton.h"

class GameCommonUnit;

class AdvMXItem : public Component {
 public:
  void Init(RowRef<SortAdventureInfoData> row);
  void OnClickItem();

  Live<Image> img_bg;
  Live<Text> titleText, lockText;
  Live<Object> lockObj;
  int32_t index = 0;  // the page that it opens
  RowRef<SortAdventureInfoData> data;
  bool IfOpen = false;
};

class AdventrueCanvas : public Component {
 public:
  void InitUI();
  void GotoState(int32_t index);
  void BackToLastState();
  void OnTowerClick();

  Live<Object> m_ModelContent, PanelContent;
  Live<Button> btnBack;
  List<Live<AdvMXItem>> listAdvItems;
  Live<GameCommonUnit> gameCommonUnit;
};

class MapBookSelectMgr : public SingletonSmart<MapBookSelectMgr> {
 public:
  using eState = eMapBookSelectState;

  void LobbyInit();  // opens the screen if another page than the hub is remembered
  void Show();
  void Init();
  void SwitchState(eState state);
  void DestroyCanvas();

  void ShowModel();
  void ShowAdv();
  void ShowCollege();
  void ShowZhiXian();
  void ShowNewPage();

  // Notes the books that the level won last has opened, for the chapter map to announce.
  void UnlockNewAdvContent();
  void Awake() override;

  OwnedScreen<AdventrueCanvas> rootCancas{"Adventure", [this] { rootCancas->InitUI(); }};
  eState m_CurState = eState::Model;
  bool init = false;
  bool IsLobbyInit = false;  // the map opens on the book that was shown last
  bool IsUnlockNewBook = false;
  uint32_t unlockBookId = 0;
  bool UnlockBookTip = false;  // TempStr announces a hard book
  std::string TempStr;
};
