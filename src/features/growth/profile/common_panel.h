// Opens and closes the screens around a player's profile. Each loader opens its screen anew, or closes it with false.
#pragma once

#include "ui/owned_screen.h"

class Canvas;
class UI_ChangeNamePanel;
class UI_IconSelectPanel;
class UI_ProfilePanel;

class CommonPanel : public SingletonSmart<CommonPanel> {
 public:
  void LoadProfileCanvas(bool show);
  // Another player's card. `grade` is the rank score.
  void LoadOtherProfileCanvas(uint64_t roleId, std::string name, uint32_t iconId, uint32_t iconFrame, uint32_t lv,
                              uint32_t grade, std::string guildName, bool show);
  void LoadHeadIconCanvas(bool show);
  void LoadHeadFrameCanvas(bool show);
  void LoadChangeNameCanvas(bool show);
  void LoadFirstBuyCanvas(bool show);
  void LoadFirstRechargeCanvas(bool show);

  void DestroyProfileCanvas();
  void DestroyHeadIconCanvas();
  void DestroyHeadFrameCanvas();
  void DestroyFirstBuyCanvas();
  void DestroyFirstRechargeCanvas();
  void Awake() override;

  OwnedScreen<UI_ProfilePanel> mProfileCanvas{"Profile", [this] { Redraw(); }};
  OwnedScreen<UI_IconSelectPanel> mHeadIconCanvas{"HeadIcon", [this] { Redraw(); }},
      mHeadFrameCanvas{"HeadFrame", [this] { Redraw(); }};
  OwnedScreen<UI_ChangeNamePanel> mChangeNameCanvas{"ChangeName", [this] { Redraw(); }};
  OwnedScreen<Canvas> mFirstBuyCanvas{"FirstBuy"}, mFirstRechargeCanvas{"FirstRecharge"};

 private:
  void Redraw();  // whichever are open
};
