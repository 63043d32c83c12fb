// What the account keeps of the phone: the chats, calls and posts that the player has unlocked, the replies given in
// them, and the names that the player gave to heroes.
#pragma once

#include <cstdint>
#include <string>

#include "engine/list.h"
#include "engine/ref.h"

class Sprite;

bool IsPhoneChapterUnlocked(uint32_t chapter);
List<uint32_t> GetSelectSequenceList(uint32_t chapter);  // the index of each reply given in it, in order
// Records a reply in an unlocked chapter or, with kPhoneUnlocked for its index, that the chapter is unlocked.
inline constexpr uint32_t kPhoneUnlocked = 6;
void UpdateAccountChapterData(uint32_t chapterId, uint32_t sequenceIndex);

std::string GetHeroNickName(uint32_t heroId);  // as the player typed it; empty for none
void UpdateHeroNickName(uint32_t heroId, std::string name);

// Whom the phone shows: a hero by nickname, else by name; 0 stands for the player. The name is for display alone, as a
// Literal is.
std::string PhoneName(uint32_t heroId);
Ref<Sprite> PhonePicture(uint32_t heroId);
