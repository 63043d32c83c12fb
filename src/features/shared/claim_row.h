// A goal in a list: what it asks, how far it is, its rewards, and a button to claim them. A feature derives its row
// from it and writes the template as <claimRow class="ItsRow" claim="OnGetAwardClick" go="OnJumpClick"/>.
//
//   ShowClaim({.title = name, .count = 3, .target = 5, .rewards = RewardsOf(*set)});
#pragma once

#include "engine/component.h"
#include "ui/items/reward_row.h"

class Button;
class Slider;
class Text;

struct Claim {
  std::string title, description;
  uint32_t count = 0, target = 0;  // a count above the target shows as the target
  bool is_claimed = false;
  RewardList rewards;
  bool can_go = false;  // until it is reached, the go button shows
};

class ClaimRow : public Component {
 public:
  // Shows one of three looks: not reached, claimable or claimed. It ends the flash.
  void ShowClaim(const Claim& claim);
  void ShowCompleteFx(bool show);

  bool greyUntilReached = false;                                    // the claim button waits in grey instead of hidden
  bool keepsProgress = false;                                       // the bar stays after the claim
  std::string openColor = "#FFFFFFFF", reachedColor = "#2D2827FF";  // of the figures on the bar

  Live<Text> titleText, descText, progressText;
  Live<Slider> progressSlider;
  Live<Button> getBtnObj;
  Live<Object> progressSliderObj, todoBtnObj, completeTipObj, completeFxObj;
  Live<Object> reachedFill;  // the light ground of dark figures
  Live<Object> effect;       // shown once there is any progress
  RewardCells awardItemList;
};
