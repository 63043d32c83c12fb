/*
 * Turns the entries of a chapter's play list into texts. Each entry is parsed into a sequence of
 * lines or a choice of replies, and its row is looked up at once. LatestLine walks the list
 * against the replies that the account keeps, and LatestLineOf words the entry it stopped at.
 */
#include "features/phone/phone_script.h"

#include "engine/text.h"
#include "features/phone/phone_records.h"
#include "ui/fill.h"

namespace {

std::string LineOf(RowRef<PhoneSequenceStaticData> sequence, bool is_last) {
  if (!sequence || sequence->m_ListDialogIdList.empty()) return "";
  const auto& lines = sequence->m_ListDialogIdList;
  const auto line = PhoneTables().GetDialogData(is_last ? lines.back() : lines.front());
  return line ? line->m_strContent : "";
}

// Replies are matched by place: the second id in choices goes with the second reply. The text is
// the last line of the sequence that the reply leads to, or the reply itself if that sequence has
// no row.
std::string LatestLineOf(const PhoneEntry& entry, const List<uint32_t>& choices, const List<uint32_t>& replies) {
  if (!entry.choice) return LineOf(entry.sequence, true);
  if (entry.choice->m_iType == kPhoneOffer) return FirstText(*entry.choice);
  const size_t place = size_t(std::ranges::find(choices, entry.choice->m_uId) - choices.begin());
  const size_t reply = place < replies.size() ? replies[place] : entry.choice->m_ListTextList.size();
  if (reply >= entry.choice->m_ListTextList.size()) return "";
  const auto answer = PhoneTables().GetSequenceData(entry.choice->m_ListSequenceIdList[reply]);
  return answer ? LineOf(answer, true) : entry.choice->m_ListTextList[reply];
}

}  // namespace

const PhoneDialogStaticDataSingleton& PhoneTables() { return *PhoneDialogStaticDataSingleton::Instance(); }

PhoneEntry::PhoneEntry(const std::string& entry) {
  const bool is_choice = entry.starts_with('C');
  // The bool counts as 0 or 1, so "C12" is read from its second character and "12" from its first.
  // What can't be read becomes 0.
  const uint32_t id = ReadNumber<uint32_t>(std::string_view(entry).substr(is_choice)).value_or(0);
  if (is_choice)
    choice = PhoneTables().GetChoiceData(id);
  else
    sequence = PhoneTables().GetSequenceData(id);
}

std::string FirstText(const PhoneChoiceStaticData& choice) {
  return choice.m_ListTextList.empty() ? "" : choice.m_ListTextList.front();
}

std::string FirstLine(const PhoneEntry& entry) {
  return entry.choice ? FirstText(*entry.choice) : LineOf(entry.sequence, false);
}

std::string LatestLine(const PhoneChapterStaticData& chapter) {
  const List<uint32_t> replies = GetSelectSequenceList(chapter.m_uId);
  std::optional<PhoneEntry> latest;
  size_t choices = 0;
  for (const std::string& text : chapter.m_ListSequenceIdList) {
    PhoneEntry entry(text);
    // Choices count from 0, so with one reply kept the second choice is open. In 5, C1, 6, C2, 7
    // the walk then stops at C2 and the result is the last line of 6, or C2's own text if it is an
    // offer.
    const bool is_open = entry.choice && choices++ == replies.size();
    if (is_open && entry.choice->m_iType != kPhoneOffer) break;
    latest = std::move(entry);
    if (is_open) break;
  }
  return latest ? LatestLineOf(*latest, chapter.m_ListChoiceIdList, replies) : "";
}

void ShowReplies(const List<Live<Text>>& slots, const PhoneChoiceStaticData& choice) {
  for (size_t i = 0; i < slots.size(); ++i) {
    const bool is_there = i < choice.m_ListTextList.size();
    if (is_there) SetText(slots[i], choice.m_ListTextList[i]);
    SetShown(slots[i]->object()->parent(), is_there);
  }
}
