// What is new in the phone. The marks are kept on this device under the player's name, so they outlive the program.
#pragma once

#include <array>

#include "engine/event.h"
#include "engine/list.h"
#include "tables/rows.h"

struct PhoneChapterStaticData;

// The tabs of the phone. The names of the values are a part of the keys.
enum class ePhoneState { None, Hero, Group, Moments, Call };

class PhoneMarks {
 public:
  void InitNewChapterTip();

  // Marks the chapter as unread, and for the tab what it stands for there: its hero, its group, or itself.
  void SetNew(ePhoneState tab, const PhoneChapterStaticData& chapter);
  void SetRead(ePhoneState tab, const PhoneChapterStaticData& chapter);

  bool CheckIsNewChapter(uint32_t chapterId) const;
  void SetChapterRead(uint32_t chapterId);

  const List<uint32_t>& NewIn(ePhoneState tab) const;
  bool HasNewChapterTip(ePhoneState tab, const PhoneChapterStaticData& chapter) const;
  void SetNewChapterTip(ePhoneState tab, uint32_t id, bool isAdd);
  void RemoveNewChapterTip(ePhoneState tab, const PhoneChapterStaticData& chapter);

  // The heroes or calls that are new and not yet announced.
  const List<uint32_t>& ToAnnounce(ePhoneState tab) const;
  void SetAllAnnounced();

  Event<> changed;  // what the tabs mark

 private:
  struct Tab {
    List<uint32_t> ids, to_announce;
  };
  Tab& Of(ePhoneState tab) { return m_tabs[size_t(tab)]; }

  List<uint32_t> m_newChapters;
  std::array<Tab, 5> m_tabs;
};
