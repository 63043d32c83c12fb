/*
 * Shows on the tabs how much is new in each, and closes the screens of all the tab managers
 * together. Clicks are not handled here but passed on to PhoneMgr.
 */
#include "features/phone/phone_canvas.h"

#include "features/phone/chat/phone_chat_mgr.h"
#include "features/phone/moments/phone_moments_mgr.h"
#include "features/phone/phone_call_mgr.h"
#include "features/phone/phone_info_mgr.h"
#include "features/phone/phone_intimacy_tip.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "ui/fill.h"

void PhoneCanvas::ShowCounts(const PhoneMarks& marks) {
  const auto show = [&](Text* text, ePhoneState tab) {
    const size_t count = marks.NewIn(tab).size();
    SetText(text, std::to_string(count));
    // The badge is the text's parent, so a count of zero hides number and background together.
    SetShown(text->object()->parent(), count > 0);
  };
  show(heroMsgCountText, ePhoneState::Hero);
  show(groupMsgCountText, ePhoneState::Group);
  show(callMsgCountText, ePhoneState::Call);
  SetShown(momentsMsgTip, !marks.NewIn(ePhoneState::Moments).empty());
}

void PhoneCanvas::SelectTab(ePhoneState tab) {
  // None has no toggle, and the list starts with the tab of value 1: value 2 selects
  // toggleList[1].
  if (tab != ePhoneState::None) toggleList[size_t(tab) - 1]->SetOn(true);
}

// The last one opened closes first.
void PhoneCanvas::CloseTabs() {
  // Goes through the manager's own Close rather than its canvas, so that a running call is hung up
  // first.
  PhoneCallMgr::Instance()->Close();
  PhoneMomentsMgr::Instance()->rootCanvas.Close();
  PhoneInfoMgr::Instance()->rootCanvas.Close();
  PhoneChatMgr::Instance()->Close();
  PhoneMsgMgr::Instance()->rootCanvas.Close();
}

void PhoneCanvas::OnBackClick() { PhoneMgr::Instance()->Show(false); }
void PhoneCanvas::OnToggleClick(ePhoneState tab) { PhoneMgr::Instance()->SwitchState(tab); }

// The flag tells the two cards apart: true for the chat, false for the call.
void PhonePopupCanvas::OnNewChatClick() { PhoneMgr::Instance()->OnNewMsgClick(true); }
void PhonePopupCanvas::OnNewCallClick() { PhoneMgr::Instance()->OnNewMsgClick(false); }

MEMBERS(PhoneCanvas, Component, heroMsgCountText, groupMsgCountText, callMsgCountText, momentsMsgTip, toggleList,
        intimacyTip, OnBackClick, OnToggleClick)
MEMBERS(PhonePopupCanvas, Component, newChatContentText, newCallContentText, newCallHeroIconImage, newChatPopup,
        newCallPopup, chatDt, callDt, OnNewChatClick, OnNewCallClick)
