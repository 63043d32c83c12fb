// The popup about one guild boss: who it is, and what the damage dealt to it earns.
#pragma once

#include "engine/component.h"

class HeadIcon;
class Image;
class SkillInfoLobby;
class Text;
class Toggle;
class UI_ItemLobbyShowNew;
struct GuildBossAwardStaticData;
struct GuildBossStaticData;

void ShowBoss(const GuildBossStaticData& stage, Text* name, Image* drawing);

// One tier of the rewards. Its range of damage is written with pictures in the tier's colour.
class GuildBattleAwardItem : public Component {
 public:
  void Init(size_t iIndex, const GuildBossAwardStaticData& data, bool is_reached);

  List<Live<Image>> scoreImageList;  // the first one has the size of a full digit
  List<Live<Object>> bgObjList;      // by colour
  List<Live<UI_ItemLobbyShowNew>> itemShowList;
  Live<Object> lightContent;  // marks the tier that the player has reached, like the head
  Live<HeadIcon> headIcon;
  float scoreImageScaleValue = 0.62f;  // of the digits after a number's first
};

class GuildBattlePreviewPopup : public Component {
 public:
  void Show(int32_t iBossId);
  void OnToggleClick(bool bShowInfo);

  void InitInfo();
  void InitAward();

  List<Live<Toggle>> toggleList;  // the boss, the rewards
  Live<Object> infoTabObj, awardTabObj;
  Live<Text> nameText, descText, damageValueText;
  Live<Image> iconImage, drawingImage;
  List<Live<Object>> iconBgList;  // by the monster's colour
  List<Live<SkillInfoLobby>> skillInfoList;
  Live<Object> awardItem;
  int32_t curBossId = 0;
};
