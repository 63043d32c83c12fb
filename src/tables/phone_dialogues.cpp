/*
 * Reads the phone's five tables, then arranges the chapters by hero, by group or by kind. Load
 * comes before any lookup: it fills the tables, hands each open chapter to File, which picks the
 * lists by type, and at last sorts some of those lists. ReadReplies and ReadPlayList complete
 * single rows during the reading, where a plain column isn't enough. The lists refer to rows of
 * m_mapChapterData, so these must stay in place while the lists are in use.
 */
#include "tables/phone_dialogues.h"

#include "tables/columns.h"

ROW(PhoneDialogStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uHeroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_strDisplayName, "DisplayName");
  COLUMN(m_strContent, "Content");
  COLUMN(m_strAudioRes, "AudioRes");
  COLUMN(m_fWaitTime, "Delay");
}
ROW(PhoneSequenceStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_ListDialogIdList, "Data", To("PhoneDialogStaticData"));
}
ROW(PhoneChoiceStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iType, "Type");
  COLUMN(m_uItemId, "ItemID", To("ItemStaticData"));
  COLUMN(m_uItemCount, "ItemNum");
  MEMBER(m_ListSequenceIdList);
  MEMBER(m_ListTextList);
}
ROW(PhoneGroupTalkStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_strDesc, "Des");
  COLUMN(m_ListHeroIdList, "Member", Elements | To("HeroStaticData"));
}
ROW(PhoneChapterStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_bIsOpen, "IsOpen");
  COLUMN(m_uHeroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uGroupId, "GroupID", To("PhoneGroupTalkStaticData"));
  COLUMN(m_uOrder, "Order");
  COLUMN(m_uType, "Type");
  COLUMN(m_uNeedLevel, "NeedLevel", To("LevelStaticData"));
  COLUMN(m_uNeedLove, "NeedLove");
  COLUMN(m_bIsCall, "IsCall");
  COLUMN(m_bIsMoments, "IsCircle");
  COLUMN(m_strTitle, "Title");
  COLUMN(m_strMomentsImage, "Image");
  COLUMN(m_ListNeedHero, "NeedHero", To("HeroStaticData"));
  COLUMN(m_ListChoiceIdList, "Choice", Elements | To("PhoneChoiceStaticData"));
  // No table is named here because the parts mix two of them; ReadPlayList names the right one for
  // each part.
  COLUMN(m_ListSequenceIdList, "Sequence");
  MEMBER(m_bCanChoice);
}
TABLE(PhoneDialogStaticDataSingleton, GetDialogData, GetSequenceData, GetChoiceData, GetGroupTalkData, GetChapterData,
      GetHeroChapterList, GetGroupChapterList, GetMomentsChapterList, GetCallChapterList, GetHeroFetterChapterList,
      m_mapChapterData, m_ListCallFetterChapterData, m_ListEventQuestionChapterData)

namespace {

using PhoneTables = PhoneDialogStaticDataSingleton;

void ReadReplies(PhoneChoiceStaticData& row, const Cells& cells) {
  for (int i = 1; i <= 3; ++i) {
    std::string text = cells[NumberedName("Text#", i)].Text();
    // A reply without text is left out together with its sequence, so one index fits both lists.
    // With only the first and third texts filled, index 1 holds the third reply and its sequence.
    if (text.empty()) continue;
    uint32_t sequence = cells[NumberedName("Sequence#", i)].Unsigned();
    cells.Refer("PhoneSequenceStaticData", sequence);
    row.m_ListTextList.push_back(text);
    row.m_ListSequenceIdList.push_back(sequence);
  }
}

void ReadPlayList(PhoneChapterStaticData& row, const Cells& cells) {
  // Has to come before the next line, which reads element 0.
  if (row.m_ListChoiceIdList.empty()) cells["Choice"].Fail("is empty: 0 stands for no choice");
  row.m_bCanChoice = row.m_ListChoiceIdList[0] != 0;
  for (const std::string& part : row.m_ListSequenceIdList) {
    bool is_choice = part.starts_with('C');
    // In substr, is_choice counts as 1 or 0 and so cuts off the C: "C12" refers to choice 12,
    // "3001" to sequence 3001.
    cells.Refer(is_choice ? "PhoneChoiceStaticData" : "PhoneSequenceStaticData", part.substr(is_choice));
  }
}

void SortByOrder(PhoneTables::Chapters& chapters) {
  // Stable, so chapters with equal order numbers keep the order in which they were filed.
  std::ranges::stable_sort(chapters, {}, [](RowRef<PhoneChapterStaticData> chapter) { return chapter->m_uOrder; });
}

}  // namespace

void PhoneDialogStaticDataSingleton::Load() {
  ReadTable("PhoneDialogInfo", m_mapDialogData);
  ReadTable("PhoneSequenceInfo", m_mapSequenceData);
  ReadTable("PhoneChoiceInfo", m_mapChoiceData, ReadReplies);
  ReadTable("GroupTalkInfo", m_mapGroupTalkData);
  // A chapter that isn't open is passed over before it is added, so GetChapterData doesn't find it
  // either. It returns true because false would end the reading at that row.
  ReadCells("PhoneChapterInfo", [add = AddTo(m_mapChapterData, ReadPlayList)](const Cells& cells) {
    return !cells["IsOpen"].Flag() || add(cells);
  });

  for (const PhoneChapterStaticData& chapter : m_mapChapterData) File(chapter);
  // Sorting waits until everything is filed, as the group lists take chapters of two types, Stroy
  // and Fetter.
  for (ChaptersByKey* lists :
       {&m_mapGroupChapterDataList, &m_mapHeroChapterDataList, &m_mapMomentsChapterDataList, &m_mapCallChapterDataList})
    for (auto& [key, chapters] : *lists) SortByOrder(chapters);
  SortByOrder(m_ListEventQuestionChapterData);
}

void PhoneDialogStaticDataSingleton::File(const PhoneChapterStaticData& chapter) {
  // The hero comes first: a chapter with both a hero and a group goes to the hero's list alone.
  // One with neither is not filed here, nor is a group's chapter when of_group is null.
  auto file_in_thread = [&](ChaptersByKey& of_hero, ChaptersByKey* of_group) {
    if (chapter.m_uHeroId)
      of_hero[chapter.m_uHeroId].push_back(&chapter);
    else if (chapter.m_uGroupId && of_group)
      (*of_group)[chapter.m_uGroupId].push_back(&chapter);
  };
  switch (chapter.m_uType) {
    case ePhoneChapterType::Stroy:
      if (chapter.m_bIsCall)
        m_mapCallChapterDataList[chapter.m_uHeroId].push_back(&chapter);
      else
        file_in_thread(m_mapHeroChapterDataList, &m_mapGroupChapterDataList);
      break;
    case ePhoneChapterType::Fetter:
      if (chapter.m_bIsCall)
        m_ListCallFetterChapterData.push_back(&chapter);
      else
        file_in_thread(m_mapHeroFetterDataList, &m_mapGroupChapterDataList);
      break;
    case ePhoneChapterType::Reply:
      // Keyed by hero, then by friendship; the inner map is ordered, so a walk through it meets
      // the lower thresholds first.
      m_mapReplyChpaterDataDic[chapter.m_uHeroId][chapter.m_uNeedLove].push_back(&chapter);
      break;
    case ePhoneChapterType::Moments:
      m_mapMomentsChapterDataList[chapter.m_uHeroId].push_back(&chapter);
      break;
    case ePhoneChapterType::EventPhone:
      m_ListCallFetterChapterData.push_back(&chapter);
      break;
    case ePhoneChapterType::EventQuestion:
      // Goes into a second list as well: the calls, or else the hero's chats. A chat with a group
      // but no hero stays in this list alone, since no group map is passed.
      m_ListEventQuestionChapterData.push_back(&chapter);
      if (chapter.m_bIsCall)
        m_ListCallFetterChapterData.push_back(&chapter);
      else
        file_in_thread(m_mapHeroFetterDataList, nullptr);
      break;
    // In no list, but GetChapterData still finds it by number.
    case ePhoneChapterType::System:
      break;
  }
}

RowRef<PhoneDialogStaticData> PhoneTables::GetDialogData(uint32_t id) const { return m_mapDialogData.Find(id); }
RowRef<PhoneSequenceStaticData> PhoneTables::GetSequenceData(uint32_t id) const { return m_mapSequenceData.Find(id); }
RowRef<PhoneChoiceStaticData> PhoneTables::GetChoiceData(uint32_t id) const { return m_mapChoiceData.Find(id); }
RowRef<PhoneGroupTalkStaticData> PhoneTables::GetGroupTalkData(uint32_t id) const {
  return m_mapGroupTalkData.Find(id);
}
RowRef<PhoneChapterStaticData> PhoneTables::GetChapterData(uint32_t id) const { return m_mapChapterData.Find(id); }

const PhoneTables::Chapters& PhoneTables::GetHeroChapterList(uint32_t heroId) const {
  return GroupOf(m_mapHeroChapterDataList, heroId);
}
const PhoneTables::Chapters& PhoneTables::GetGroupChapterList(uint32_t groupId) const {
  return GroupOf(m_mapGroupChapterDataList, groupId);
}
const PhoneTables::Chapters& PhoneTables::GetMomentsChapterList(uint32_t heroId) const {
  return GroupOf(m_mapMomentsChapterDataList, heroId);
}
const PhoneTables::Chapters& PhoneTables::GetCallChapterList(uint32_t heroId) const {
  return GroupOf(m_mapCallChapterDataList, heroId);
}
const PhoneTables::Chapters& PhoneTables::GetHeroFetterChapterList(uint32_t heroId) const {
  return GroupOf(m_mapHeroFetterDataList, heroId);
}
const PhoneTables::ChaptersByKey& PhoneTables::GetReplyChapterDic(uint32_t heroId) const {
  return GroupOf(m_mapReplyChpaterDataDic, heroId);
}
