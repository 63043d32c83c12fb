// Chooses the hero and the background of the lobby. A touched entry is previewed; the mark of the one in use moves once
// the server has confirmed.
#pragma once

#include "engine/graphic.h"
#include "ui/owned_screen.h"

class Button;
class Toggle;
struct BackgroundStaticData;
struct HeroDrawingStaticData;

// An entry of either list.
class ChangeDrawingItem : public Component {
 public:
  void InitHeroItem(uint32_t drawingId, uint32_t index);
  void InitBgItem(const BackgroundStaticData& row);
  bool IsInLobby() const;
  void SwitchUsed(bool isUse);
  void SwitchSelected(bool isSelect);
  void OnClick();

  Live<Text> nameText;
  Live<Image> iconImage;
  Live<Object> selectObj, useObj;
  Live<Object> m_LockObj, m_SourceParent;
  Live<Text> m_GetSourceText;
  uint32_t curDrawingSetId = 0, curHeroDrawingIndex = 0;  // of a hero's entry
  uint32_t curBgId = 0;                                   // of a background's
  bool isUesd = false, isSelectd = false;
};

class ChangeDrawingCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);  // the state's number
  void OnSetClick();
  void OnCloseClick();

  Live<Image> drawingImage, bgImage;
  Live<Object> heroItemScrollView, bgItemScrollView;
  Live<Object> heroItem, bgItem;  // the originals of the entries
  List<Live<Toggle>> toggleList;
  Live<Button> m_BtnSet;
};

class ChangeDrawingMgr : public SingletonSmart<ChangeDrawingMgr> {
 public:
  enum class eState { None, Hero, Bg };

  void Show(eState state);
  void DestoryCanvas();
  void SwitchState(eState state);
  void SetItemSelect(ChangeDrawingItem* entry);
  void SetDrawingToLobby();
  void ChangeDrawingRes();             // draws marks and locks anew; does nothing while the screen is closed
  static bool CheckLock(uint32_t id);  // true when the player owns that background
  void Awake() override;

  // Each adds one entry a frame.
  Routine SpawnHeroDrawingItem();
  Routine SpawnBgDrawingItem();
  void UpdateHeroDrawingShow(uint32_t setId, uint32_t index);
  void UpdateBgDrawingShow(uint32_t id);

  OwnedScreen<ChangeDrawingCanvas> rootCanvas{"ChangeDrawing", [this] { ChangeDrawingRes(); }};
  eState curState = eState::None;
  bool isHeroItemInit = false, isBgItemInit = false;  // the list has been begun
  bool b_IsBgItemInLock = false;                      // the background in the preview isn't owned
  Live<ChangeDrawingItem> curSelectHeroItem, curSelectBgItem;
  Live<Object> VFXGameObj;

 private:
  void UpdateSetButton();
};
