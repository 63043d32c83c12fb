// The talent page, which draws the pet and the talent that TalentMgr has chosen.
#pragma once

#include "foundation/singleton_smart.h"

class Button;
class Image;
class Text;
class Toggle;
struct TalentInfoStaticData;

// One entry of the talent list. Switching it on makes its talent the chosen one in TalentMgr.
class TalentItem : public Component {
 public:
  void Init(const TalentInfoStaticData& talent, bool isUnLock, bool isCanLock);  // learned; within reach
  void OnClick();

  uint32_t index = 0;  // the talent's number
  Live<Text> txt_name;
  Live<Image> img_icon;
  // img_lock marks a talent not yet learned, img_dark one out of reach. A talent that could be
  // learned now shows the lock without the dark.
  Live<Object> img_lock, img_dark;
  Live<Toggle> toggle;
};

// A talent at one level.
class TalentPopupItem : public Component {
 public:
  void LoadTalentDetail(const TalentInfoStaticData& talent, uint32_t lv, std::string_view color);

  Live<Text> txt_talentName, txt_talentContent, txt_talentLv;
  Live<Image> img_icon;
};

// Asks before a talent is learned or raised, with a separate layout for each case.
class TalentLvlupPopup : public Component {
 public:
  void ShowTalentWin();
  void ClickOk();
  void CloseWin();

  void ShowTalentLvlup(const TalentInfoStaticData& talent, uint32_t level);
  void ShowTalentUnLock(const TalentInfoStaticData& talent);

  Live<Text> txt_title, txt_btnContent;
  Live<Object> objLvlUp, objUnlock;
  // The first two hold the present and the next level side by side; unLockItem shows level 1 of an
  // unlearned talent.
  Live<TalentPopupItem> lvlupItem1, lvlupItem2, unLockItem;
};

class CanvasTalent : public SingletonSmart<CanvasTalent> {
 public:
  void UpdateTalentPoint();
  void InitTalentToggles();
  void UpdateTalentInfoUI();
  void ShowResult(const TalentInfoStaticData& talent, uint32_t level);
  void OnClickBtnTalentLvUp();
  void OnClickAddBtn();
  void Awake() override;

  List<Live<TalentItem>> listTalentItems;
  Live<Text> txt_petPoint, txt_nickName, txt_summonerName, txt_talentName, txt_talentLvl, txt_talentContent;
  Live<Text> txt_btnState, txt_lvupNeed, txt_lvupCondition;
  Live<Image> img_talentIcon;
  Live<Button> btnLvup;
  // objCanLvlup shows whenever a next level exists, even if something stands in the way;
  // objCannotLvlup then appears along with it.
  Live<Object> objCanLvlup, objCannotLvlup, objAlreadyMaxLvl, objLvupRes, objLvupResImg, objUnlockResImg;
  Live<TalentLvlupPopup> talentLvlupPopup;
  Live<TalentPopupItem> lvlUpItem;

 private:
  // `level` is the talent's present level, so the price shown is that of the level after it.
  void ShowRequirement(const TalentInfoStaticData& talent, uint32_t level);
};
