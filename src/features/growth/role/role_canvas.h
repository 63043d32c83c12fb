// The summoner's screen. The talent page lies over its right part, and then the pet icons steer that page.
#pragma once

#include "foundation/singleton_smart.h"

class Button;
class GameCommonUnit;
class Image;
class Text;
class Toggle;
struct PetInfo;

// Shows the one of its texts that belongs to the grade of a pet's level.
void ShowPetGrade(const List<Live<Text>>& petClass, uint32_t level);

class RoleItem : public Component {
 public:
  void Init(const PetInfo& p);
  void OnClick();

  uint32_t Id = 0;
  Live<Image> petIcon;
  Live<Text> title;
  Live<Object> lockIcon;
  Live<Toggle> toggle;
};

class CanvasRole : public SingletonSmart<CanvasRole> {
 public:
  void Show(const PetInfo& pet);
  void OnPet();
  void OnPetClick();
  void OnTalentClick();
  void OperateDefaultPetReq();
  void OnBackClick();
  void Awake() override;

  List<Live<RoleItem>> iconList;
  Live<Text> Name, nickName, peculiarity, txtFrom, petName, petDes, unlocDes, txtTalentNum;
  Live<Image> petIcon, roleImage;
  List<Live<Text>> petClass;        // one for each grade
  List<Live<Object>> listTxtToWar;  // the button that makes it the default pet; the mark that it is
  Live<Object> lockPanel, unlockPanel, objPetLvl, objTalentBg, redPoint, talentRedPoint;
  Live<Button> petBtn;
  Live<GameCommonUnit> gameCommonUnit;
};

// Shows one of several areas, for tabs that call OnClick with their index.
class TabSelect : public Component {
 public:
  void OnClick(int index);

  List<Live<Toggle>> tabList;
  List<Live<Object>> panelList;
};
