// The promotions that greet a player once in each login, page by page. The day's sign-ins open after them.
#pragma once

#include "tables/notices.h"
#include "ui/owned_screen.h"

class Image;
class SlideController;
class Text;
class Toggle;

class AdvPage : public Component {
 public:
  void Show(const AdwareItem& promotion);

  Live<Text> actname_txt, acttime_txt;
  Live<Image> adv_img;
};

class AdvCanvas : public Component {
 public:
  void Preshow();
  void ChangeShowMore();  // once the last page is reached
  void OnCloseClick();

  List<Live<AdvPage>> target_lis;
  Live<Toggle> check_tgl;  // not again today
  Live<Text> more_txt;     // what a tap does
  Live<Object> blackbg_obj;
  Live<SlideController> controller;
};

class AdvMgr : public SingletonSmart<AdvMgr> {
 public:
  static List<RowRef<AdwareItem>> CheckHasShow();  // the promotions that run now, in their order
  static bool CheckIfShowCanvas();                 // false once the player has dismissed the screen for today
  static void SaveDataInfo();                      // dismisses it, by the device's clock

  void Show(bool bShow);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<AdvCanvas> advCanvas{"Adv"};
};
