// The steps about friends, the guild and the phone.
#include "engine/text_field.h"
#include "engine/timeline.h"
#include "engine/toggle.h"
#include "features/friends/friend_canvas.h"
#include "features/friends/friend_mgr.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/joining/guild_no_join_panel.h"
#include "features/phone/phone_canvas.h"
#include "features/phone/phone_mgr.h"
#include "features/tutorial/steps/targets.h"
#include "features/tutorial/tutorial_mgr.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

// Makes the click action for one tab. The number goes both to the tab's handler and to the list of
// toggles, so OpenFriendTab(2) calls OnLeftTabClick(2) and sets togList[2]. It must be a valid
// index, as a negative one would turn into a huge number in the cast.
auto OpenFriendTab(int tab) {
  return [tab] {
    FriendCanvas& friends = *FriendMgr::Instance()->rootCanvas;
    friends.friendEvent->OnLeftTabClick(tab);
    friends.togList[size_t(tab)]->SetOn(true);
  };
}

// The first tab is merely pointed at and has no click; the other two are opened by their tips.
const TutorialTips kFriend{
    "TutorialFriend",
    {{.at = InLobby("Btn_Friend"), .click = [] { FriendMgr::Instance()->SwitchShowPanel(true); }, .then = Screen},
     {.at = PartOf(&FriendMgr::rootCanvas, &FriendCanvas::togList, 0)},
     {.at = PartOf(&FriendMgr::rootCanvas, &FriendCanvas::togList, 1), .click = OpenFriendTab(1)},
     {.at = PartOf(&FriendMgr::rootCanvas, &FriendCanvas::togList, 2),
      .click = OpenFriendTab(2),
      .then = Finish,
      .reports = OnClick}}};

// The search for a guild, or for a member the first tab.
Object* GuildPlace() {
  // Which of the two places exists is told by the canvas of the panel for players without a guild:
  // if it is there, its search field is used, otherwise the member's screen must be.
  const auto& search = GuildNoJoinPanel::Instance()->rootCanvas;
  return search ? search->searchInputField->object() : GuildMgr::Instance()->rootCanvas->togList[0]->object();
}

// GuildPlace is handed over as a function and called later, since the choice between the screens
// can't be made until the guild button has been pressed.
const TutorialTips kGuild{
    "TutorialGuild",
    {{.at = InLobby("Btn_Guild"), .click = PressInLobby(&UI_LobbyEvent::OnGuildClick), .then = Screen},
     {.at = GuildPlace, .then = Finish, .form = Static, .reports = OnClick}}};

// Reads popupCanvas without a test, so OnStart checks that canvas before it calls this.
Object* NewCall() { return PhoneMgr::Instance()->popupCanvas->newCallPopup; }

// Two tips at the same place. The first ends in Wait, and TutorialPhone brings up the second
// itself.
const TutorialTips kPhone{
    "TutorialPhone",
    {{.at = NewCall, .then = Wait, .form = Static},
     {.at = NewCall, .click = [] { PhoneMgr::Instance()->OnNewMsgClick(false); }, .then = Finish, .reports = OnClick}}};

}  // namespace

// The first call: once its card has come in, it can be answered.
class TutorialPhone : public TutorialFuncBase {
 public:
  void OnStart() override {
    constexpr uint32_t first_call = 370;
    PhoneMgr& phone = *PhoneMgr::Instance();
    phone.CheckNewMsgPopup();  // the level that opened it may have come a moment ago
    const auto call = PhoneDialogStaticDataSingleton::Instance()->GetChapterData(first_call);
    if (!call || !phone.CheckChapterUnlock(ePhoneState::Call, call, false, 0)) return GiveUp();
    phone.ShowNewMsgPopup();
    // The order of the two tests matters, because NewCall goes through popupCanvas. With no card
    // to show, the step is reported and finished and the next one is run, so the player isn't held
    // up here.
    if (!phone.popupCanvas || !NewCall()->IsActive()) {  // it was announced before
      TutorialMgr::Instance()->SendTutorialStepToServer(false);
      TutorialMgr::Instance()->StepFinished();
      return TutorialMgr::Instance()->RunStep();
    }
    // The click on the first tip and the end of the animation can come in either order, and
    // whichever is later shows the second tip. If the click was first, curIndex is already 1 here;
    // if not, the flag is left for OnStepClick.
    phone.popupCanvas->callDt->m_end.Add(this, [this] {
      isAniFinish = true;
      if (curIndex == 1) ShowTip();
    });
    // Played after the handler has been added, so that its end can't be missed.
    phone.popupCanvas->callDt->Play();
    TutorialFuncBase::OnStart();
  }
  void OnStepClick() override {
    // Must be read before the base class handles the click, which moves curIndex on.
    const bool is_first = curIndex == 0;
    TutorialFuncBase::OnStepClick();
    if (is_first && isAniFinish) ShowTip();
  }

  // Set once the card's animation has ended; shared by its handler and OnStepClick.
  bool isAniFinish = false;
};
MEMBERS(TutorialPhone, TutorialFuncBase, isAniFinish)
