// What a chapter's play list says. An entry that names no row, or a row without lines, gives an empty text.
#pragma once

#include "engine/live.h"
#include "tables/phone_dialogues.h"

class Text;

constexpr int32_t kPhoneOffer = 2;  // the type of a choice that is no reply but an item in the hero's message

const PhoneDialogStaticDataSingleton& PhoneTables();

struct PhoneEntry {
  explicit PhoneEntry(const std::string& entry);

  RowRef<PhoneSequenceStaticData> sequence;
  RowRef<PhoneChoiceStaticData> choice;
};

std::string FirstText(const PhoneChoiceStaticData& choice);
std::string FirstLine(const PhoneEntry& entry);
// The newest line of a chat, as far as the player has answered it.
std::string LatestLine(const PhoneChapterStaticData& chapter);

// Offers the replies in the slots, whose texts stand each in a button; the buttons that are left over are hidden.
void ShowReplies(const List<Live<Text>>& slots, const PhoneChoiceStaticData& choice);
