// The player's head icon and frame, and gift codes.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/growth/profile/common_panel.h"
#include "features/growth/profile/profile_panel.h"
#include "foundation/debug_output.h"
#include "net/protocol/activity.h"
#include "net/protocol/profile.h"
#include "tables/heroes.h"
#include "tables/names.h"
#include "ui/icons/head_icon.h"
#include "ui/items/item_receive_mgr.h"

namespace ProfileAnswers {

void OnProfileChangeIconRes(const Protocol::ChangeIconRes& answer) {
  if (Refusal refusal{answer}) {
    // A refusal is both logged with its code and shown in a box; neither the icon nor the frame
    // changes.
    DebugOutput::LogError("OnProfileChangeIconRes Error " + std::to_string(refusal.code));
    return refusal.IfLost(&CommonPanel::DestroyHeadIconCanvas)
        .IfLost(&CommonPanel::DestroyHeadFrameCanvas)
        .Box<Protocol::ChangeIconError>();
  }
  // The answer has one id for icons and frames alike. The type in the table row tells which of
  // them was changed.
  auto row = ProfileIconRow(answer.iconId);
  const bool is_icon = row && row->m_uiType == kProfileIconType;
  // The conditional picks the field itself, not its value, so the assignment writes to either the
  // icon or the frame. An unknown id writes to neither.
  if (row) (is_icon ? Player().RoleInfo->iconId : Player().RoleInfo->iconFrame) = answer.iconId;
  if (auto screens = CommonPanel::Instance())
    is_icon ? screens->LoadHeadIconCanvas(false) : screens->LoadHeadFrameCanvas(false);
  if (auto corner = UI_Profile::Instance()) corner->OnProfileChangeIconRes();
}

void CdkeyAwardRes(const Protocol::CdkeyAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("cdkeynote0{0}");
  // Kept in a variable and not applied yet, because a hero's fragment may still join it. One Apply
  // then yields the whole reward for the display.
  Gains gains = Gains().Add(answer.awardItems).Diamond(answer.addDiamond).Dust(answer.addDust).Gold(answer.addGold);
  // The server names a hero in this field.
  if (auto hero = HeroRow(uint32_t(answer.roleId))) gains.Preview(hero->m_uiFragmentID, 1);
  ShowReceived(gains.Apply());
}

const RouteTable<"ProfileAnswers"> kRoutes = {
    ROUTE(PID_CHANGE_ICON_RES, Lobby, EndsWait, OnProfileChangeIconRes),
    ROUTE(PID_CDKEY_AWARD_RES, Lobby, EndsWait, CdkeyAwardRes),
};

}  // namespace ProfileAnswers
