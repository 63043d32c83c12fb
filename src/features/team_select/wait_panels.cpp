/*
 * Shows the wait for a match, with a clock for an ordinary one and the friend's name for a
 * challenge. Each panel is a singleton that owns its screen through rootCanvas, opens it in Show
 * and closes it in DestroyCanvas, also on a reset. Cancelling sends the request and hides the
 * button but leaves the screen open.
 */
#include "features/team_select/wait_panels.h"

#include "dispatch/requests/match_requests.h"
#include "engine/format.h"
#include "engine/rich_text.h"
#include "engine/state_machine.h"
#include "engine/world.h"
#include "features/friends/friend_data.h"
#include "net/protocol/social.h"
#include "ui/fill.h"

// Until this delay has run, Update returns early and the clock's text isn't touched.
void UI_PvPWaitingCanvas::Awake() { Invoke(&UI_PvPWaitingCanvas::SetTimingFlag, 0.3f); }

void UI_PvPWaitingCanvas::SetTimingFlag() { isStartTiming = true; }

void UI_PvPWaitingCanvas::Update() {
  if (!isStartTiming) return;
  // Fractions of a second are dropped: a wait of 125.8 seconds becomes 125 and shows as 02:05.
  const auto waited = int64_t(World::Current().clock.time - UI_PvPWaitingPanel::Instance()->startTime);
  SetText(waitTime, Format("{0:D2}:{1:D2}", waited / 60, waited % 60));
}

void UI_PvPWaitingCanvas::Cancel() {
  MatchRequests::SendCancelMatchReq();
  // Hiding the button keeps the player from sending the request again with it.
  SetShown(cancelButton, false);
}

void UI_PvPWaitingPanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void UI_PvPWaitingPanel::Show() { rootCanvas.Open(object()); }
void UI_PvPWaitingPanel::ResetTimer() { startTime = World::Current().clock.time; }
void UI_PvPWaitingPanel::DestroyCanvas() { rootCanvas.Close(); }

void UI_PvPWaitingPanel::OnMatchedOpponent() {
  // A match can be announced while no waiting screen is open; the event is then dropped.
  if (rootCanvas) rootCanvas->fsm->SendEvent("Match");
}

void UI_PvPFriendWaitingCanvas::Cancel() { UI_PvPFriendWaitingPanel::Instance()->CancelWait(); }

void UI_PvPFriendWaitingPanel::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void UI_PvPFriendWaitingPanel::Show() {
  if (auto screen = rootCanvas.Open(object())) SetText(screen->playerName, Literal(ChallengedFriendName()));
}

void UI_PvPFriendWaitingPanel::DestroyCanvas() { rootCanvas.Close(); }

void UI_PvPFriendWaitingPanel::CancelWait() {
  MatchRequests::SendCancelMatchReq();
  if (rootCanvas) SetShown(rootCanvas->cancelButton, false);
}

std::string ChallengedFriendName() {
  auto other = Friends().challengeFriendInfo;
  return other ? std::string(other->name) : "";
}

MEMBERS(UI_PvPWaitingCanvas, Component, cancelButton, waitTime, fsm, isStartTiming, SetTimingFlag, Cancel)
MEMBERS(UI_PvPWaitingPanel, Component, rootCanvas, startTime, Show, ResetTimer, DestroyCanvas, OnMatchedOpponent)
MEMBERS(UI_PvPFriendWaitingCanvas, Component, cancelButton, playerName, Cancel)
MEMBERS(UI_PvPFriendWaitingPanel, Component, rootCanvas, Show, DestroyCanvas, CancelWait)
