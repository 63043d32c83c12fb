// A team's heroes with their figures, as team selection and the screens of matches show them.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct DBHeroInfo;
}

class Image;
class Text;
class UI_HeroIconShow;

// Templates write it as <teamSlot>.
class UI_TeamSelectHeroIcon : public Component {
 public:
  void Init(Ref<Protocol::DBHeroInfo> dbh);
  void InitMax(uint32_t Id, uint32_t lv);  // with five stars, at that rank level
  void OnLookClick();
  void OnPointerClick(const PointerEvent& event) override;

  Live<UI_HeroIconShow> m_HeroIconShow;
  Live<Text> m_TextHp, m_TextSpeed, m_TextJobName;
  Live<Image> m_JobIcon;
  List<Live<Image>> m_ColorIconList;  // from Red
  Ref<Protocol::DBHeroInfo> m_heroInfo;
  bool canClick = true;
  Live<Object> m_goBanMask;

 private:
  void ShowHero();
};

class TeamSelect_TeamInfo : public Component {
 public:
  // A saved team, which becomes the lobby's current one. One that lacks its deck isn't shown.
  void Init(uint32_t uiTeamIndex);
  void MulitpleTeamInit();
  void InitStaticInfo(const List<Ref<Protocol::DBHeroInfo>>& dbhList);  // locked

  List<Live<UI_TeamSelectHeroIcon>> m_ListTeamSelectHeroIcon;
  List<Live<Object>> m_HeroInfoContainer;

 private:
  void ShowHeroes(const List<Ref<Protocol::DBHeroInfo>>& heroes, bool locked);  // null for an empty slot
};
