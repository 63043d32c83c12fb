// The title screen: the owned titles, and the chosen one with its buttons, for one hero.
#pragma once

#include "engine/component.h"
#include "tables/table.h"

class Button;
class Image;
class ScrollList;
class SkillCardTips;
class Text;
struct TitleDetailCfg;

class TitleDetailCell : public Component {
 public:
  void SetInfo(RowRef<TitleDetailCfg> detailCfg, uint32_t hero, bool isChosen);  // a null row: an empty cell
  void InitQuality(uint32_t quality);
  void HandleClick();

  uint32_t titleId = 0;
  Live<Object> m_ShowArea, m_ChooseImage, m_MyEquipObj, m_NoUseObj;
  Live<Image> m_Icon, m_Bg, m_SkillIcon, m_HeroIcon;
};

class TitleSystemCanvas : public Component {
 public:
  void RefreshHero(uint32_t hero);
  void SetChooseTitleId(uint32_t titleId);
  void RefreshTitleDetail(uint32_t titleId);
  void HandleEquip();
  void SendServerEquipTitle();
  void OnClickEquipOK();
  void OnClickEquipCancel();
  void HandleUnEquip();
  void HandleReset();
  void PointerClick();  // on the skill
  void Awake() override;

  List<RowRef<TitleDetailCfg>> m_Details;  // taken once, when the screen opens
  uint32_t m_Hero = 0, m_ChooseIds = 0, m_CurrentSkillId = 0;
  Live<ScrollList> m_TitleList;
  Live<Image> m_TitleImage, m_SkillImage;
  Live<Text> m_Quailty, m_EquipText, m_SkillText;
  List<Live<Object>> m_AttrObjs;  // both by TitleAttrNum
  List<Live<Text>> m_AttrTexts;
  Live<Button> m_EquipBtn;
  Live<Object> m_UnEquipBtn, m_SkillObj, m_NoTitle, m_Detail, SkillCardBG;
  Live<SkillCardTips> skillCardTips;
};
