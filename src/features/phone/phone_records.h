// What the account keeps of the phone: the chats, calls and posts that the player has unlocked, the replies given in
// them, and the names that the player gave to heroes.
#pragma once

#include <cstdint>
#include <string>

#include "engine/list.h"

bool IsPhoneChapterUnlocked(uint32_t chapter);
void RecordPhoneChapterUnlock(uint32_t chapter);          // nothing for one that is unlocked already
List<uint32_t> PhoneReplies(uint32_t chapter);            // the index of each reply given in it, in order
void RecordPhoneReply(uint32_t chapter, uint32_t index);  // nothing for a locked one

std::string HeroNickName(uint32_t heroId);  // as the player typed it; empty for none
void RecordHeroNickName(uint32_t heroId, std::string name);
// What the phone calls a hero: the nickname, else the hero's own name. For display alone, as a Literal is.
std::string PhoneName(uint32_t heroId);
