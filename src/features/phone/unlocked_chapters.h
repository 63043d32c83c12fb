// Which of the phone's chats, calls and posts the player has unlocked.
#pragma once

#include <cstdint>

bool IsPhoneChapterUnlocked(uint32_t chapter);
void RecordPhoneChapterUnlock(uint32_t chapter);  // nothing for one that is unlocked already
