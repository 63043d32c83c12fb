// The phone's screen: its tabs with what is new in each, and the places in which their managers open their screens. And
// the card by which the lobby announces a message or a call.
#pragma once

#include "engine/timeline.h"
#include "engine/toggle.h"
#include "features/phone/phone_marks.h"

class Image;
class PhoneIntimacyTip;
class Text;

class PhoneCanvas : public Component {
 public:
  void ShowCounts(const PhoneMarks& marks);
  void SelectTab(ePhoneState tab);
  void CloseTabs();

  void OnBackClick();
  void OnToggleClick(ePhoneState tab);

  Live<Text> heroMsgCountText, groupMsgCountText, callMsgCountText;  // each in its badge
  Live<Object> momentsMsgTip;
  List<Live<Toggle>> toggleList;
  Live<PhoneIntimacyTip> intimacyTip;
};

class PhonePopupCanvas : public Component {
 public:
  void OnNewChatClick();
  void OnNewCallClick();

  Live<Text> newChatContentText, newCallContentText;
  Live<Image> newCallHeroIconImage;
  Live<Object> newChatPopup, newCallPopup;
  Live<Timeline> chatDt, callDt;  // by which the cards enter
};
