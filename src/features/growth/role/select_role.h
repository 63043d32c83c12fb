// The window in which team selection lets the player choose the default pet among the unlocked ones.
#pragma once

#include "engine/component.h"

class Image;
class Text;
struct PetInfo;

class SelectRole : public Component {
 public:
  void Init(const PetInfo& p);
  void OnOk();

  uint32_t petid = 0;
  Live<Text> sumName, petName, petLV;
  Live<Image> sumIcon, petIcon;
  List<Live<Image>> skillList;
  List<Live<Object>> skillLockList;
  Live<Object> okBtn, battleBtn;  // makes it the default pet; tells that it is
};

class CanvasSelectRole : public Component {
 public:
  void InitData();
  void OnCloseSelectRole();

  List<Live<SelectRole>> roleList;
};
