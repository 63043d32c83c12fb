// The pet screen: a pet's four skills, the panel that confirms its next level, and the result.
#pragma once

#include "foundation/singleton_smart.h"

class Button;
class GameCommonUnit;
class Image;
class Text;
class UI_ItemLobbyShowNew;
struct PetInfo;

class PetSkill : public Component {
 public:
  void UpdateData(uint32_t Id, uint32_t level);  // grey while it isn't learned
  void UpdateDataUI(uint32_t Id, uint32_t level, std::string_view targetColor = {});
  void SetUnlockCondition(size_t index);  // the slot, from 0

  uint32_t skillId = 0;
  bool isLearned = false;
  Live<Text> skillName, levelValue, des, unlockCondition;
  Live<Image> icon;
  Live<Object> top, topLock;  // shown while it is learned, and while it isn't
};

// What the next level brings and costs. The panel of an unlock step has no `curSkill`.
class PetStepPanel : public Component {
 public:
  void Fill(uint32_t petId);

  Live<PetSkill> curSkill, nextSkill;
  Live<Object> normalTipObj, specialTipObj;
  List<Live<UI_ItemLobbyShowNew>> itemShowList;
  Live<Text> costValueText;
  Live<Button> upBtn;
};

class CanvasPet : public SingletonSmart<CanvasPet> {
 public:
  void Show(const PetInfo& pet, uint32_t level);
  void PetUpRes(uint32_t levelBefore);
  void OnLevelUp();
  void Unlock();
  void UpgradePetReq();
  void Close();
  void Awake() override;

  Live<Text> petName;
  Live<Image> petImage, img_petSmall;
  List<Live<Text>> petClass;         // one for each grade
  List<Live<Object>> txtBtnContent;  // the step button's label for an ordinary step, and for an unlock step
  List<Live<PetSkill>> skillList;
  Live<Object> UpBtn, UpMaxBtn, redPoint, upSuccessPanel;
  Live<PetStepPanel> upPanel, unlockPanel;
  Live<PetSkill> CurSkill;
  Live<GameCommonUnit> gameCommonUnit;

 private:
  bool m_nextUnlocks = false;
};
