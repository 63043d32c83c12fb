// The parts of the hero details, and the bar of tabs: each tab but the first is a screen of its own, laid over this
// one.
#pragma once

#include "engine/graphic.h"

class Button;
class CountChooser;
class GameCommonUnit;
class HeroPresenter;
class MagicBookBtnPanel;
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
  Live<HeroPresenter> avatarObject;
  Live<Image> drawingImage;
  uint32_t modelHero = 0;  // whose model is there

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
