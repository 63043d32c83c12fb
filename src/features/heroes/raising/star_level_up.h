// Raising a hero's star with his fragments. Universal fragments can be exchanged for them one for one: by hand, or
// through a box when the button is pressed with too few.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class Button;
class CountChooser;
class SkillCardBase;
class Slider;
class Text;
class UI_ItemLobbyShowNew;

class LevelUpCanvas : public Component {
 public:
  void Hide();
  void OnLevelUpButtonClick();
  void OnAddFragmentClick();
  void ShowUniversalFragmentPopup();
  void HideUniversalFragmentPopup();
  void ChangeItemCount();
  void UniversalFragmentExchangeClick();
  void ShowUniversalFragmentConfirm(bool IsShow);
  void UseUniversalFragmentFragment();

  Live<Image> heroBigImage;
  Live<Text> heroName, heroTitle;
  List<Live<Object>> skillUnlockStarSourceList;
  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Text> expText;
  Live<Slider> expBar;
  Live<Button> levelUpBtn, UniversalBtn;

  List<Live<Object>> nextStarPages;  // the skill that the next star teaches, or a note from six stars on
  Live<SkillCardBase> skillUnlockSource;
  Live<Text> skillUnlockName, skillUnlockLevel, skillUnlockDesc;

  Live<Object> UniversalFragmentPanel;
  Live<UI_ItemLobbyShowNew> UniversalFragment_ItemLeft, UniversalFragment_ItemRight;
  Live<Text> UniversalFragment_expText, UniversalFragment_HasUniversalText;
  Live<CountChooser> UniversalFragment_Chooser;
  Live<Button> UniversalFragment_Button;

  Live<Object> UniversalFragmentConfirmPanel;
  Live<UI_ItemLobbyShowNew> UniversalFragmentConfirm_ItemLeft, UniversalFragmentConfirm_ItemRight;
  Live<Text> UniversalFragmentConfirm_ConfirmText;
};

class LevelUpPanel : public SingletonSmart<LevelUpPanel> {
 public:
  void Show(HeroRecord dbh);
  void Hide();
  // These two do nothing while the screen is closed. The second also goes on into the level-up after an exchange that
  // the box began.
  void Refresh();
  void UpdateUniversalFragmentPopup();

  void OnLevelUpButtonClick(bool IsAutoPlay);
  void OnAddFragmentClick();
  void ShowUniversalFragmentPopup();
  void UpdateUniversalFragmentConfimPopup();
  void UseUniversalFragmentFragement();
  void Awake() override;

  OwnedScreen<LevelUpCanvas> rootCanvas{"HeroLevelUp", [this] { Refresh(); }};
  uint32_t heroId = 0;
  bool UseUniversalUpgrade = false;  // the exchange that the box began is under way

 private:
  void ShowNextSkill(uint32_t stars);
  void ShowExchange(bool isFirst);  // or keep the count that the player has chosen
};
