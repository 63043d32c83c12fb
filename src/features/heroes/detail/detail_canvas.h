// The parts of the hero details, and the bar of tabs: each tab but the first is a screen of its own, laid over this
// one.
#pragma once

#include "engine/graphic.h"

class Button;
class CountChooser;
class GameCommonUnit;
class MagicBookBtnPanel;
class ModelStage;
class Toggle;
class UI_ItemLobbyShowNew;
class UI_JumpTitleCanvas;

class UI_DetailCanvas : public Component {
 public:
  enum Tab { kInfo, kSkills, kRank, kEquipment, kSkins, kStory, kAwakening };

  void OnToggleClick(int32_t index);
  void OnCurrentToggleClick();
  void RefreshPanel(int32_t index);  // closes the other tabs and fills that one
  void CloseAll();
  void HideDetailPanel(bool flag);  // the skin tab, while the guide is open
  void SetIntimacyImage(float fill, uint32_t level);

  void OnPrevHeroClick();
  void OnNextHeroClick();
  void OnCloseClick();
  void OnLevelUpClick();
  void OnAddFragmentClick();
  void OnGuideClick();
  void OnShowHeroClick();  // the video
  void ShowHeroTitle();
  void OnDisEnchantClick();
  void OnDisEnchantCountChange();
  void OnDisEnchantBtnClick();
  void HideDecompose();
  // The open tab comes and goes with this screen when another full screen covers it.
  void OnEnable() override;
  void OnDisable() override;

  Live<GameCommonUnit> gameCommonUnit;
  Live<UI_JumpTitleCanvas> banner;  // serves every tab but the story
  Live<Object> titleBtn, m_TitleRoot;
  Live<MagicBookBtnPanel> m_MagicBook;
  Live<Object> prevHeroButton, nextHeroButton, m_VideoBtn;
  List<Live<Toggle>> tgList;
  int32_t currentToggle = kInfo;
  Live<Object> redPointStarUp, redPointRankUp, redPointSkillUp, redPointWakeUp, m_objWakingUp;

  Live<Object> avatarRenderObject, drawingObject;  // one of them shows
  Live<ModelStage> avatarObject;
  Live<Image> drawingImage;

  Live<Object> detailObject;  // the first tab, with the following parts
  Live<Text> careerText, familyText, positionText, m_HeroGradeText;
  List<Live<Object>> starList, familyImages;
  Live<Text> hpText, speedText, maxHPText, maxSpeedText;
  Live<Image> prg0, prg1, prg2, prg3;
  List<Live<Object>> flowerList;  // the hero's traits
  List<Live<Text>> flowerTextList;
  Live<Image> IntimacyImage;
  Live<Text> IntimacyDegree, IntimacyDegreeTip;
  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Image> fillImage;
  Live<Text> fragmentCountText;
  Live<Button> levelUpButton, disEnchantButton;

  Live<Object> disEnchantPopup;
  Live<UI_ItemLobbyShowNew> dFragmentItemShow, dResultItemShow;
  Live<Image> dHaveItemIcon;
  Live<Text> dHaveItemCount;
  Live<CountChooser> dChooser;
  Live<Button> dDisEnchantBtn;

 private:
  void Page(bool isNext);
  bool IsTheOpenScreen() const;
};

// Turns the model on the stage while the pointer drags over it.
class DragArea : public Component {
 public:
  void OnDrag(const PointerEvent& event) override;

  Live<ModelStage> stage;
  float moveParameter = 1;  // degrees for each pixel
};

// Beside a ModelStage: gives it a picture of 1920 by 1080, smoothed if the settings ask for that.
class HeroSkinAntiAliasingSetting : public Component {
 public:
  void Awake() override;
};
