// The tab of the hero details with the hero's skins in a carousel. Buttons, drawings and the model follow the skin in
// the middle. For an awakened hero two toggles change between the skins and the awakened look.
#pragma once

#include "engine/event.h"
#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class SlideController;
class Text;
class Toggle;
class UI_HeroSkinIcon;

// A carousel of <skinIcon>s, which puts the skin in its middle on the model of the hero details.
class SkinIconListContainer : public Component {
 public:
  void UpdateData(HeroRecord hero);  // all his skins, open or not
  // By their indices; the first always counts as owned. Without a position the carousel stays where it is.
  void ShowSkins(const Protocol::DBHeroInfo& hero, const List<uint32_t>& skins, std::optional<int32_t> position);

  void OnDrag(Object* page, bool isShow);

  List<Live<UI_HeroSkinIcon>> heroSkinList;
  Live<SlideController> slideController;
  uint32_t centredSkin = 0;
  Event<> m_centred;  // another skin has come to the middle
};

class UI_SkinCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);
  void OnToggleLockedClick();
  void OnOpenDetailClick(bool flag);
  void OnSetDesktopClick();
  void OnSkinCentred();

  Live<Object> SkinIconObj;  // all but the full drawing
  Live<SkinIconListContainer> skinRow;
  List<Live<Toggle>> drawingTogglesList;  // the skins, the awakened look
  Live<Image> smallDrawing;
  Live<Text> curSkinName;
  Live<Object> objSetDrawing, objSetted;

  Live<Object> drawingObj;
  Live<Image> drawingImage;
  Live<Text> DesignerName, ArtistName;
};

class UI_SkinPanel : public SingletonSmart<UI_SkinPanel> {
 public:
  void Show(HeroRecord dbh);
  void DestroyCanvas();
  // For answers; these do nothing while the tab is closed, and leave the carousel where it is.
  void UpdateSkinData();
  void UpdateDrawingData();
  void LoadImage(uint32_t heroID, uint32_t skinIndex, uint32_t drawingIndex);  // the full drawing

  void OnToggleClick(int32_t index);
  void ToggleLockedClick();
  void ShowDrawImage(bool flag);
  void ShowBigDrawWakeUp(bool flag);
  void OnSetDesktopClick();  // wears the skin, and puts its drawing into the lobby
  void Awake() override;

  void UpdateSetBtn();

  OwnedScreen<UI_SkinCanvas> rootCanvas{"JumpSkinPanel", [this] { UpdateSkinData(); }};
  uint32_t heroId = 0;
  uint32_t curSkinIndex = 0;  // in the middle
  bool choseWakeUp = false;   // the carousel holds the awakened look alone

 private:
  void FillRow(bool isReset);
};
