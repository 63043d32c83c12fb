// The card of a hero whom the player doesn't own: what he can do, and the fragments that summon him.
#pragma once

#include "features/heroes/skills/skill_tab.h"

class Button;
class SkillCardBase;
class Slider;
class Text;
class UI_ItemLobbyShowNew;
class UI_JumpTitleCanvas;

class HeroSimpleInfoPanel : public SkillTipsScreen {
 public:
  void ShowHeroInfo(const HeroStaticData& hsd);
  void OnSkillClick(int32_t index);  // from 0
  void OnAddFragmentClick();
  void OnLevelsClick();  // opens the levels that drop the fragments
  void OnCombineClick();
  void OnCloseClick();

  Live<UI_JumpTitleCanvas> banner;
  Live<Image> drawingImage;
  Live<Text> careerName, curHP, curSpeed, maxHP, maxSpeed;
  Live<Text> attributeText0, attributeText1, attributeText2;
  List<Live<SkillCardBase>> skillIconList;
  Live<UI_ItemLobbyShowNew> itemLobbyShowNew;
  Live<Slider> fragmentSlider;
  Live<Text> sliderCount;
  Live<Button> summonBtn;
  uint32_t heroId = 0;

 private:
  uint32_t FragmentsNeeded() const;
};

class HeroSimplePanel : public SingletonSmart<HeroSimplePanel> {
 public:
  void LoadCanvas(RowRef<HeroStaticData> hsd, bool show);
  void Refresh();  // after the fragments have changed; does nothing while the card is closed
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<HeroSimpleInfoPanel> rootCanvas{"HeroSimple", [this] { Refresh(); }};
};
