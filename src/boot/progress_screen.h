// The bar at the lower edge while the program gets ready, with a text, a size and a button for another try. The first
// scene and the launcher have one each.
#pragma once

#include "engine/animator.h"
#include "engine/button.h"
#include "engine/graphic.h"

class ProgressScreen : public Component {
 public:
  void SetProgress(float percent, const std::string& tips, bool showTips);
  void ShowSize(const std::string& size);  // empty: none
  void ShowRetry(bool show);
  void SetTrigger(const std::string& trigger);

  Live<Image> fillImage;
  Live<Object> decoration;  // as wide as the part that is filled
  Live<Text> progressText, sizeText;
  Live<Button> wifiBtn;
  Live<Animator> animator;
  bool isShowWifi = false;  // the player has been asked whether to download
};
