/*
 * Passes milestones of the game to the attribution service and logs them. The reporting methods of
 * AdBrixMgr do nothing until Awake has set the instance; Awake also initialises the service and
 * listens for its deep links, and Start sends the settings. FCMMgr just logs what push messaging
 * delivers.
 */
#include "services/ad_brix_mgr.h"

#include "foundation/debug_output.h"
#include "services/outside_service.h"

namespace {

void Note(const std::string& what) { DebugOutput::Log("AdBrixMgr : " + what); }
void TellAttribution(const char* operation, const std::vector<std::string>& values = {}) {
  ServiceOf(Outside::Attribution).Call(operation, values);
}
// The note and the values are separate so that the log can say less than the service is told:
// Login sends the user name but logs only "Login".
void Report(const std::string& note, const char* operation, const std::vector<std::string>& values = {}) {
  if (AdBrixMgr::IsNull()) return;
  Note(note);
  TellAttribution(operation, values);
}

}  // namespace

void AdBrixMgr::Login(std::string strUserName) { Report("Login", "Login", {strUserName}); }
void AdBrixMgr::Logout() { Report("Logout", "Logout"); }
void AdBrixMgr::CreatePlayer() { Report("CreatePlayer", "Event", {"create_character_complete"}); }
// The first argument is unused. The value becomes part of the event's name, so "10" is reported as
// "purchase_10".
void AdBrixMgr::Purchase(std::string, std::string value) { Report("Purchase", "Event", {"purchase_" + value}); }
void AdBrixMgr::TutorialComplete() { Report("TutorialComplete", "Event", {"tutorial_complete"}); }
void AdBrixMgr::ReachLevel(uint32_t uiLevel) {
  if (IsNull()) return;
  Note("ReachLevel " + std::to_string(uiLevel));
  // Only odd levels from 5 up are reported: 5, 7, 9 and so on. Levels 3 and 6 are merely logged.
  if (uiLevel >= 5 && uiLevel % 2 == 1) TellAttribution("Event", {"level_" + std::to_string(uiLevel)});
}

void AdBrixMgr::HandleDidReceiveDeeplink(std::string link) { Note("HandleDidReceiveDeeplink " + link); }
void AdBrixMgr::HandleDidReceiveDeferredDeeplink(std::string link) { Note("HandleDidReceiveDeferredDeeplink " + link); }

void AdBrixMgr::Awake() {
  SetInstance(this, false);
  Note("Awake");
  TellAttribution("Init");
  // The service announces both kinds of link through one callback and tells them apart by name;
  // other announcements are ignored.
  ServiceOf(Outside::Attribution).m_told.Add(this, [this](std::string what, std::string link) {
    if (what == "Deeplink") HandleDidReceiveDeeplink(link);
    if (what == "DeferredDeeplink") HandleDidReceiveDeferredDeeplink(link);
  });
}
void AdBrixMgr::Start() {
  Note("Start");
  // Gives the service the name of the object that this component sits on.
  TellAttribution("SetReceiver", {object()->name()});
  TellAttribution("SetLogLevel", {"5"});  // errors only
  TellAttribution("SetEventCountInterval", {"30"});
  TellAttribution("SetTimeInterval", {"60"});
  TellAttribution("SetDeferredDeeplinks", {"true"});
}
void AdBrixMgr::OnDestroy() { Note("OnDestroy"); }

void FCMMgr::Init() {}
void FCMMgr::OnTokenReceived(std::string, std::string) {
  // The token is kept out of the log, as is the content of a message below.
  DebugOutput::Log(m_strTag + " Received a registration token");
}
void FCMMgr::OnMessageReceived(std::string sender, std::string) {
  DebugOutput::Log(m_strTag + " Received a new message from: " + sender);
}

MEMBERS(AdBrixMgr, Component, Login, CreatePlayer, Logout, Purchase, TutorialComplete, ReachLevel,
        HandleDidReceiveDeeplink, HandleDidReceiveDeferredDeeplink)
MEMBERS(FCMMgr, void, m_strTag, m_bInit, Init, OnTokenReceived, OnMessageReceived)
