/*
 * Turns a Claim into the look of one row. ShowClaim derives a few flags from count, target and
 * is_claimed and sets the parts from them on each call, so a row reused for another goal keeps no
 * look of the last one.
 */
#include "features/shared/claim_row.h"

#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/slider.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

void ClaimRow::ShowClaim(const Claim& claim) {
  // The cap lets equality mean reached: 7 of 5 becomes 5/5.
  const uint32_t shown = std::min(claim.count, claim.target);
  const bool is_reached = shown == claim.target, is_open = !claim.is_claimed;
  SetText(titleText, claim.title);
  SetText(descText, claim.description);
  SetShown(descText, !claim.description.empty());
  ShowRewards(awardItemList, claim.rewards);

  SetShown(progressSliderObj, is_open || keepsProgress);
  // A target of 0 counts as reached, which keeps 0/0 out of the division.
  progressSlider->SetValue(is_reached ? 1 : float(shown) / float(claim.target));
  SetText(progressText,
          Format("<color={0}>{1}/{2}</color>", is_reached ? reachedColor : openColor, shown, claim.target));
  const bool is_dark = is_reached && reachedColor != openColor;
  SetShown(reachedFill, is_dark);
  progressText->m_outline = is_dark ? Color{1, 1, 1, 1} : Color{0, 0, 0, 1};
  SetShown(effect, shown != 0);

  const bool shows_go = is_open && !is_reached && claim.can_go;
  // The go button displaces the claim button: at 3 of 5 with can_go, even greyUntilReached doesn't
  // show the grey one.
  SetShown(todoBtnObj, shows_go);
  SetShown(getBtnObj, is_open && !shows_go && (is_reached || greyUntilReached));
  SetUsable(getBtnObj, is_reached);
  SetShown(completeTipObj, claim.is_claimed);
  ShowCompleteFx(false);
}

void ClaimRow::ShowCompleteFx(bool show) { SetShown(completeFxObj, show); }

MEMBERS(ClaimRow, Component, greyUntilReached, keepsProgress, openColor, reachedColor, titleText, descText,
        progressText, progressSlider, getBtnObj, progressSliderObj, todoBtnObj, completeTipObj, completeFxObj,
        reachedFill, effect, awardItemList, ShowCompleteFx)
