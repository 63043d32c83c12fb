// What the phone in the game plays: chats with heroes and groups, their posts and calls. A chapter is a series of
// sequences and choices, a sequence a series of lines.
#pragma once

#include <map>

#include "tables/phone.h"
#include "tables/table.h"

struct PhoneDialogStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uHeroId = 0;  // who speaks; 0 is the player
  std::string m_strDisplayName, m_strContent, m_strAudioRes;
  float m_fWaitTime = 0;  // seconds of typing before it shows
};

struct PhoneChoiceStaticData {
  uint32_t m_uId = 0;
  int32_t m_iType = 0;  // 2: it stands in the hero's message; else the player replies with it
  uint32_t m_uItemId = 0, m_uItemCount = 0;
  // Up to three replies, with the sequence that follows each, or 0.
  List<uint32_t> m_ListSequenceIdList;
  List<std::string> m_ListTextList;
};

struct PhoneGroupTalkStaticData {
  uint32_t m_uId = 0;
  std::string m_strName, m_strDesc;
  List<uint32_t> m_ListHeroIdList;
};

enum class ePhoneChapterType { Stroy = 1, Fetter, System, Reply, Moments, EventPhone, EventQuestion };

struct PhoneChapterStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uHeroId = 0, m_uGroupId = 0;  // whose thread holds it; 0 for the one that doesn't
  uint32_t m_uOrder = 0;
  ePhoneChapterType m_uType{};
  uint32_t m_uNeedLevel = 0;  // the battle to be cleared first, or 0
  uint32_t m_uNeedLove = 0;   // the hero's friendship needed, in points, or 0
  bool m_bIsCall = false;
  bool m_bIsMoments = false;
  bool m_bCanChoice = false;
  bool m_bIsOpen = false;
  std::string m_strTitle, m_strMomentsImage;
  List<uint32_t> m_ListNeedHero;
  List<uint32_t> m_ListChoiceIdList;       // [0] for none
  List<std::string> m_ListSequenceIdList;  // what it plays: "3001" is a sequence, "C12" a choice
};

// Chapters that aren't open are in none of its lists.
class PhoneDialogStaticDataSingleton : public Singleton<PhoneDialogStaticDataSingleton> {
 public:
  using Chapters = List<RowRef<PhoneChapterStaticData>>;
  using ChaptersByKey = std::map<uint32_t, Chapters>;

  void Load();
  RowRef<PhoneDialogStaticData> GetDialogData(uint32_t id) const;
  RowRef<PhoneSequenceStaticData> GetSequenceData(uint32_t id) const;
  RowRef<PhoneChoiceStaticData> GetChoiceData(uint32_t id) const;
  RowRef<PhoneGroupTalkStaticData> GetGroupTalkData(uint32_t id) const;
  RowRef<PhoneChapterStaticData> GetChapterData(uint32_t id) const;

  // An empty list when there are none.
  const Chapters& GetHeroChapterList(uint32_t heroId) const;
  const Chapters& GetGroupChapterList(uint32_t groupId) const;
  const Chapters& GetMomentsChapterList(uint32_t heroId) const;
  const Chapters& GetCallChapterList(uint32_t heroId) const;
  const Chapters& GetHeroFetterChapterList(uint32_t heroId) const;
  const ChaptersByKey& GetReplyChapterDic(uint32_t heroId) const;  // by the friendship needed

  Rows<&PhoneDialogStaticData::m_uId> m_mapDialogData;
  Rows<&PhoneSequenceStaticData::m_uId> m_mapSequenceData;
  Rows<&PhoneChoiceStaticData::m_uId> m_mapChoiceData;
  Rows<&PhoneGroupTalkStaticData::m_uId> m_mapGroupTalkData;
  Rows<&PhoneChapterStaticData::m_uId> m_mapChapterData;

  // In the order of their numbers.
  ChaptersByKey m_mapHeroChapterDataList, m_mapGroupChapterDataList, m_mapMomentsChapterDataList,
      m_mapCallChapterDataList;
  Chapters m_ListEventQuestionChapterData;
  // In file order.
  ChaptersByKey m_mapHeroFetterDataList;
  std::unordered_map<uint32_t, ChaptersByKey> m_mapReplyChpaterDataDic;
  Chapters m_ListCallFetterChapterData;

 private:
  void File(const PhoneChapterStaticData& chapter);
};
