// One book's page of the chapter map, and its level buttons.
#pragma once

#include "engine/graphic.h"
#include "tables/levels.h"

class AdvBookPageUnit;
class UI_HeroIconShow;

class AdvLevelSelectUnit : public Component {
 public:
  enum class LevelType { Normal, Special };  // a special one is decoration

  void Init(uint32_t uiLevelId);
  void InitGetHero();
  void OnClick();
  void SetCurUnitSelected();
  void SwitchSelectLight(bool show);
  void ShowLightButton();  // marks it as the newest level
  void HideLightButton();
  uint32_t GetCurLevelId() const;

  Live<AdvBookPageUnit> advBookPageUnit;
  LevelType levelType = LevelType::Normal;
  uint32_t m_uiLevelId = 0;
  RowRef<LevelStaticData> levelData;
  int32_t m_SiblingIndex = 0;    // its place in the book
  bool m_isNormalLocked = true;  // the level before it isn't won
  bool m_isLevelLocked = false;  // reached, but the role's level is too low
  bool m_isLevelComplete = false;

  Live<Text> m_TextIndex, m_TextName, LvLocked;
  Live<Object> m_LockObj, m_LightObj;
  List<Live<Image>> buttonLooks, litLooks;  // by icon type: blue, yellow, red
  Live<Image> m_levelMapIcon;
  List<Live<Object>> m_ListChallengeIcon;
  Live<Object> FullLine, DashedLine, BlueLine;  // the page's, from the level before
  Live<Object> GetHeroImage;
  Live<UI_HeroIconShow> heroIcon;
  Live<Text> HeroName, heroCaption;

 private:
  void ShowPath();
};

class AdvBookPageUnit : public Component {
 public:
  void Init(bool IsFirstInit);
  void CreateLevel();    // from now on makes one button a frame
  void LevelPageInit();  // fills those that it has
  void Redraw(uint32_t newest_level);
  void Awake() override;
  void Update() override;

  void CreateLevelUnit(size_t index, uint32_t level);

  uint32_t BookPageIndex = 0;
  List<Live<AdvLevelSelectUnit>> advLevelSelectUnit;
  List<Live<Object>> LevelUnitPosList;
  // Entry i leads to anchor i. The template holds the first, which stays hidden, as the original of the others.
  List<Live<Object>> FullLineList, DashedLineList, BlueLineList;

 private:
  void HandOverButtons();

  std::optional<size_t> m_next;  // the level whose button is made next
};
