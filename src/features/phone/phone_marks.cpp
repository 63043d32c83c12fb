/*
 * Keeps the unread marks in the preferences and mirrors them in lists, which answer the lookups. A
 * chapter has a key of its own, and a tab has one for the hero, group or chapter that it marks;
 * that the key exists means new. For heroes and calls the value also tells whether a card has
 * announced it, 0 for not yet and 1 for done. InitNewChapterTip has to run first, as it replaces
 * the lists with what is stored.
 */
#include "features/phone/phone_marks.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "features/phone/phone_script.h"

namespace {

constexpr ePhoneState kTabs[] = {ePhoneState::Hero, ePhoneState::Group, ePhoneState::Moments, ePhoneState::Call};

std::string MarkKey(uint32_t chapter) { return Player().RoleInfo->name + "-PhoneNewMsgTip-" + std::to_string(chapter); }

std::string MarkKey(ePhoneState tab, uint32_t id) {
  // Indexed by the value of the enum, so the order must match ePhoneState. Hero 12 gets a key that
  // ends in Hero12, which can't clash with the bare number that ends a chapter's key.
  static constexpr const char* kNames[] = {"None", "Hero", "Group", "Moments", "Call"};
  return Player().RoleInfo->name + "-PhoneNewMsgTip-" + kNames[size_t(tab)] + std::to_string(id);
}

bool IsAnnounced(ePhoneState tab) { return tab == ePhoneState::Hero || tab == ePhoneState::Call; }

// What a tab marks for a chapter.
uint32_t IdIn(ePhoneState tab, const PhoneChapterStaticData& chapter) {
  if (tab == ePhoneState::Hero) return chapter.m_uHeroId;
  if (tab == ePhoneState::Group) return chapter.m_uGroupId;
  return chapter.m_uId;
}

bool Holds(const List<uint32_t>& ids, uint32_t id) { return std::ranges::find(ids, id) != ids.end(); }

}  // namespace

void PhoneMarks::InitNewChapterTip() {
  m_newChapters.clear();
  m_tabs = {};
  for (const PhoneChapterStaticData& chapter : PhoneTables().m_mapChapterData) {
    if (Preferences().Has(MarkKey(chapter.m_uId))) m_newChapters.push_back(chapter.m_uId);
    for (ePhoneState tab : kTabs) {
      const uint32_t id = IdIn(tab, chapter);
      const std::string key = MarkKey(tab, id);
      // Several chapters may share a hero or a group, whose id must be listed just once.
      if (!Preferences().Has(key) || Holds(Of(tab).ids, id)) continue;
      Of(tab).ids.push_back(id);
      if (IsAnnounced(tab) && Preferences().GetInt(key) == 0) Of(tab).to_announce.push_back(id);
    }
  }
}

void PhoneMarks::SetNew(ePhoneState tab, const PhoneChapterStaticData& chapter) {
  if (!CheckIsNewChapter(chapter.m_uId)) {
    Preferences().SetInt(MarkKey(chapter.m_uId), 0);
    m_newChapters.push_back(chapter.m_uId);
  }
  // Comes last because it may raise changed, and listeners should then find the chapter marked
  // already.
  SetNewChapterTip(tab, IdIn(tab, chapter), true);
}

void PhoneMarks::SetRead(ePhoneState tab, const PhoneChapterStaticData& chapter) {
  SetChapterRead(chapter.m_uId);
  RemoveNewChapterTip(tab, chapter);
}

bool PhoneMarks::CheckIsNewChapter(uint32_t chapterId) const { return Holds(m_newChapters, chapterId); }

void PhoneMarks::SetChapterRead(uint32_t chapterId) {
  Preferences().Delete(MarkKey(chapterId));
  std::erase(m_newChapters, chapterId);
}

const List<uint32_t>& PhoneMarks::NewIn(ePhoneState tab) const { return m_tabs[size_t(tab)].ids; }

bool PhoneMarks::HasNewChapterTip(ePhoneState tab, const PhoneChapterStaticData& chapter) const {
  return Holds(NewIn(tab), IdIn(tab, chapter));
}

void PhoneMarks::RemoveNewChapterTip(ePhoneState tab, const PhoneChapterStaticData& chapter) {
  SetNewChapterTip(tab, IdIn(tab, chapter), false);
}

void PhoneMarks::SetNewChapterTip(ePhoneState tab, uint32_t id, bool isAdd) {
  // Adding an id that is held or removing one that is absent ends here, so changed is raised only
  // when a mark really changes.
  if (tab == ePhoneState::None || isAdd == Holds(NewIn(tab), id)) return;
  if (isAdd) {
    Preferences().SetInt(MarkKey(tab, id), 0);
    Of(tab).ids.push_back(id);
    if (IsAnnounced(tab)) Of(tab).to_announce.push_back(id);
  } else {
    Preferences().Delete(MarkKey(tab, id));
    std::erase(Of(tab).ids, id);
    // An id left here would have its key written again by SetAllAnnounced, and the mark would be
    // back after the next start.
    std::erase(Of(tab).to_announce, id);
  }
  changed();
}

const List<uint32_t>& PhoneMarks::ToAnnounce(ePhoneState tab) const { return m_tabs[size_t(tab)].to_announce; }

void PhoneMarks::SetAllAnnounced() {
  for (ePhoneState tab : kTabs) {
    // The ids stay marked as new; the 1 just keeps InitNewChapterTip from queuing them for a card
    // again.
    for (uint32_t id : Of(tab).to_announce) Preferences().SetInt(MarkKey(tab, id), 1);
    Of(tab).to_announce.clear();
  }
}
