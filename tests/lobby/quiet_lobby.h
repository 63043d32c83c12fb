// The lobby with nothing left that would cover a screen by itself: no lessons, first words, greetings or new messages.
#pragma once

#include "engine/preferences.h"
#include "features/phone/phone_mgr.h"
#include "playing.h"

struct QuietLobby : Playing {
  void SetUp() override {
    ASSERT_TRUE(EnterLobby());
    SkipLessons();
    Preferences().SetInt("IsDialog", 1);                  // the capsule machine's first words
    PhoneMgr::Instance()->Show(true, ePhoneState::Hero);  // reads the new messages, whose card would cover the lobby
    PhoneMgr::Instance()->Show(false);
    world.Run(6);  // until the login's greetings are gone
  }
};
