// Small things that several event screens do alike.
#pragma once

#include "ui/items/reward_row.h"

class Image;

RewardList RewardsOfSet(uint32_t item_set);  // empty for a set without a row
// From "UI/" + folder + "/" + name, of any type. A name that the tables leave out ("" or "0") shows nothing.
void ShowEventPicture(Image* image, std::string_view folder, const std::string& name);
// Plays a dialogue the first time that this role asks for it under that key on this device.
void PlayIntroOnce(const std::string& key, uint32_t dialogue);
