// Requests that concern the player's friends.
#pragma once

struct FriendRequests {
  static void FriendStateChangeReq(bool isBusy);  // has no answer
};
