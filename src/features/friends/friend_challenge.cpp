/*
 * Runs the challenge window for both sides with one countdown. Challenge and ReceiveChallenge both
 * lead to Begin, which opens the window, shows the panel for that side and starts the timer.
 * Update then counts down until a button or the end of the time closes the window. A button sends
 * its message first and closes afterwards; closing alone sends nothing.
 */
#include "features/friends/friend_challenge.h"

#include "boot/loading/loading_mgr.h"
#include "dispatch/requests/match_requests.h"
#include "engine/rich_text.h"
#include "engine/slider.h"
#include "engine/world.h"
#include "features/friends/friend_data.h"
#include "foundation/language_text.h"
#include "ui/fill.h"

namespace {

constexpr float kChallengeSeconds = 20;

}  // namespace

void CanvasFriendChallenge::OnChallengeOKClick() {
  MatchRequests::FriendMatchFeedbackReq(true);
  OnCloseClick();
}

void CanvasFriendChallenge::OnChallengeCancelClick() {
  MatchRequests::FriendMatchFeedbackReq(false);
  OnCloseClick();
}

void CanvasFriendChallenge::OnCancelMatchClick() {
  MatchRequests::SendCancelFriendMatchReq();
  OnCloseClick();
}

void CanvasFriendChallenge::OnCloseClick() { FriendChallengeMgr::Instance()->LoadFriendChallengeCanvas(false); }

void FriendChallengeMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyFriendChallengeCanvas(); });
}

void FriendChallengeMgr::Challenge() {
  // Without a challenged friend the id is 0. Begin leaves the name empty for an id that is not in
  // the friend list.
  const FriendData::Friend other = Friends().challengeFriendInfo;
  Begin(false, other ? other->roleId : 0);
}

void FriendChallengeMgr::ReceiveChallenge(uint64_t roleId) { Begin(true, roleId); }

void FriendChallengeMgr::Begin(bool is_asked, uint64_t roleId) {
  LoadFriendChallengeCanvas(true);
  // If the window did not open, the timer is left alone and nothing below may touch its members.
  if (!rootCanvas) return;
  const FriendData::Friend other = Friends().GetFriendInfo(roleId);
  SetShown(rootCanvas->waitPanel, !is_asked);
  SetShown(rootCanvas->challengePanel, is_asked);
  SetText(is_asked ? rootCanvas->receiveChallengeText : rootCanvas->challengeText, other ? Literal(other->name) : "");
  // Must come before ShowTimeLeft, which reads it. A new challenge starts again at the full time,
  // even if the window was already open.
  waitTimer = kChallengeSeconds;
  ShowTimeLeft();
}

void FriendChallengeMgr::LoadFriendChallengeCanvas(bool show) {
  if (!show) return DestroyFriendChallengeCanvas();
  rootCanvas.Open(object());
  LoadingMgr::Instance()->Hide();
}

void FriendChallengeMgr::DestroyFriendChallengeCanvas() {
  // A timer of 0 also keeps Update idle until the next Begin.
  waitTimer = 0;
  rootCanvas.Close();
}

void FriendChallengeMgr::Update() {
  if (waitTimer <= 0 || !rootCanvas) return;
  // Drawn before the frame's time is taken off, so the display never gets a negative value: the
  // frame that uses up the time closes the window instead.
  ShowTimeLeft();
  waitTimer -= World::Current().clock.delta;
  if (waitTimer <= 0) DestroyFriendChallengeCanvas();
}

void FriendChallengeMgr::ShowTimeLeft() {
  // With 5 of 20 seconds left the slider stands at 0.25. The text drops the fraction, so 4.9 shows
  // as 4 and the last second as 0.
  rootCanvas->challengeProgressSilder->SetValue(waitTimer / kChallengeSeconds);
  SetText(rootCanvas->challengeTimeText, LanguageText("friendtext03", int32_t(waitTimer)));
}

MEMBERS(CanvasFriendChallenge, Component, waitPanel, challengePanel, challengeText, receiveChallengeText,
        challengeTimeText, challengeProgressSilder, OnChallengeOKClick, OnChallengeCancelClick, OnCancelMatchClick,
        OnCloseClick)
MEMBERS(FriendChallengeMgr, Component, rootCanvas, waitTimer, Challenge, ReceiveChallenge, LoadFriendChallengeCanvas,
        DestroyFriendChallengeCanvas)
