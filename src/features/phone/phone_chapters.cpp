// Which chapters of the phone unlock, and when.
#include <set>

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/phone_requests.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/bond_awards.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_script.h"

namespace {

using Chapter = PhoneMgr::Chapter;
using Chapters = PhoneMgr::Chapters;

// Level 0 means that no level is required.
bool IsLevelCleared(uint32_t level) {
  return level == 0 || HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, level);
}

// A chat without choices counts as answered. Otherwise there must be as many recorded answers as
// choices: two answers to three choices still hold back the next chat.
bool IsAnswered(Chapter chat) {
  return !chat->m_bCanChoice || GetSelectSequenceList(chat->m_uId).size() == chat->m_ListChoiceIdList.size();
}

}  // namespace

// Returns true as soon as the conditions are met, without waiting for the server: the request is
// sent, the chapter is marked as new, and the caller counts it as unlocked. One that is already
// unlocked is not marked again. Without isNeedLove, loveLv is ignored.
bool PhoneMgr::CheckChapterUnlock(ePhoneState state, Chapter pcs, bool isNeedLove, uint32_t loveLv) {
  if (IsPhoneChapterUnlocked(pcs->m_uId)) return true;
  if (!IsLevelCleared(pcs->m_uNeedLevel) || (isNeedLove && loveLv < pcs->m_uNeedLove)) return false;
  AskForUnlock(pcs->m_uId);
  marks.SetNew(state, *pcs);
  return true;
}

// Moves count, the number of chats open from the start of the list, forward. With a count of 2,
// the chat at index 1 must be answered and no longer new before the one at index 2 is tried.
// may_unlock is tested last because it can send a request and set a mark.
template <class MayUnlock>
void PhoneMgr::UnlockInTurn(const Chapters& chats, uint32_t& count, MayUnlock may_unlock) {
  const auto is_done = [this](Chapter chat) { return IsAnswered(chat) && !marks.CheckIsNewChapter(chat->m_uId); };
  while (count < chats.size() && (count == 0 || is_done(chats[count - 1])) && may_unlock(chats[count])) ++count;
}

void PhoneMgr::AskForUnlock(uint32_t chapterId) {
  // The updates may run again before the server's answer is recorded; the list keeps them from
  // sending the same request twice.
  if (std::ranges::find(m_asked, chapterId) != m_asked.end()) return;
  m_asked.push_back(chapterId);
  PhoneRequests::UnlockPhoneChapterReq(chapterId);
}

// The refusal names no chapter, so all are forgotten, and the next update asks again for those
// still locked.
void PhoneMgr::OnUnlockRefused() { m_asked.clear(); }

void PhoneMgr::UpdateHeroChapterData() {
  // A set, so that a hero found in both tables is updated once.
  std::set<uint32_t> heroes;
  for (const auto* lists : {&PhoneTables().m_mapHeroChapterDataList, &PhoneTables().m_mapHeroFetterDataList})
    for (const auto& [hero, chapters] : *lists) heroes.insert(hero);
  for (uint32_t hero : heroes) {
    UpdateSingleHeroChapterData(hero);
    InitHeroFetterChpaterData(hero);
  }
}

void PhoneMgr::UpdateGroupChapterData() {
  for (const auto& [group, chapters] : PhoneTables().m_mapGroupChapterDataList) UpdateSingleGroupChapterData(group);
}

void PhoneMgr::UpdateMomentsChapterData() {
  for (const auto& [hero, chapters] : PhoneTables().m_mapMomentsChapterDataList) UpdateSingleMomentsChapterData(hero);
}

void PhoneMgr::UpdateCallChapterData() {
  for (const auto& [hero, chapters] : PhoneTables().m_mapCallChapterDataList) UpdateSingleCallChapterData(hero);
}

void PhoneMgr::UpdateSingleHeroChapterData(uint32_t heroId) {
  const HeroRecord hero = OwnedHero(heroId);
  const Chapters& chats = PhoneTables().GetHeroChapterList(heroId);
  if (!hero || chats.empty()) return;
  uint32_t& count = m_mapHeroChapterUnlockCount[heroId];
  // Read before UnlockInTurn moves count. If all chats were already open, say 5 of 5, the award is
  // not checked here again.
  const bool had_next = count < chats.size();
  UnlockInTurn(chats, count,
               [&](Chapter chat) { return CheckChapterUnlock(ePhoneState::Hero, chat, true, hero->friendship); });
  if (count > 0 && had_next && CheckHeroFetterAward(heroId)) marks.SetNewChapterTip(ePhoneState::Hero, heroId, true);
}

void PhoneMgr::UpdateSingleGroupChapterData(uint32_t groupId) {
  const Chapters& chats = PhoneTables().GetGroupChapterList(groupId);
  // Needs every listed hero to be owned, but no friendship, hence the false and 0. An empty list
  // is met at once.
  UnlockInTurn(chats, m_mapGroupChapterUnlockCount[groupId], [this](Chapter chat) {
    const bool has_all = std::ranges::all_of(chat->m_ListNeedHero, [](uint32_t hero) { return bool(OwnedHero(hero)); });
    return has_all && CheckChapterUnlock(ePhoneState::Group, chat, false, 0);
  });
}

void PhoneMgr::UpdateSingleCallChapterData(uint32_t heroId) {
  const HeroRecord hero = OwnedHero(heroId);
  const Chapters& calls = PhoneTables().GetCallChapterList(heroId);
  if (!hero || calls.empty()) return;
  // Calls don't wait for the one before to be answered, so several can unlock in one go. The first
  // that may not unlock still stops those behind it.
  uint32_t& count = m_mapCallChapterUnlockCount[heroId];
  while (count < calls.size() && CheckChapterUnlock(ePhoneState::Call, calls[count], true, hero->friendship)) ++count;
}

// Hero 0 stands for the player, whose own posts are only offered.
void PhoneMgr::UpdateSingleMomentsChapterData(uint32_t heroId) {
  const HeroRecord hero = OwnedHero(heroId);
  if (heroId != 0 && !hero) return;
  // Each post is tested by itself, without a count, so a locked one doesn't hold back those after
  // it.
  for (Chapter post : PhoneTables().GetMomentsChapterList(heroId)) {
    if (IsPhoneChapterUnlocked(post->m_uId) || !IsLevelCleared(post->m_uNeedLevel)) continue;
    if (hero && hero->friendship < post->m_uNeedLove) continue;
    // An own post is not requested here but when the player picks it in the popup of the feed.
    if (hero) AskForUnlock(post->m_uId);
    marks.SetNew(ePhoneState::Moments, *post);
  }
}

PhoneMgr::Chapters PhoneMgr::PostsToPublish() const {
  // A copy of the table's list, so that posts can be removed from it.
  Chapters posts = PhoneTables().GetMomentsChapterList(0);
  std::erase_if(
      posts, [](Chapter post) { return IsPhoneChapterUnlocked(post->m_uId) || !IsLevelCleared(post->m_uNeedLevel); });
  return posts;
}

void PhoneMgr::UpdateSingleChapterData(uint32_t id) {
  const Chapter chapter = PhoneTables().GetChapterData(id);
  if (!chapter) return;
  if (chapter->m_uHeroId == 0) return UpdateSingleGroupChapterData(chapter->m_uGroupId);
  // A hero's chapter can belong to any of three lists, so all of them are updated.
  UpdateSingleHeroChapterData(chapter->m_uHeroId);
  UpdateSingleCallChapterData(chapter->m_uHeroId);
  UpdateSingleMomentsChapterData(chapter->m_uHeroId);
}

// Once; from then on each one that unlocks is added.
void PhoneMgr::InitHeroFetterChpaterData(uint32_t heroId) {
  // try_emplace leaves an existing count alone, which keeps the additions made by
  // UpdateHeroFetterChpaterData.
  const auto [count, is_new] = m_mapHeroFetterUnlockCount.try_emplace(heroId);
  if (!is_new) return;
  const Chapters& chapters = PhoneTables().GetHeroFetterChapterList(heroId);
  count->second =
      uint32_t(std::ranges::count_if(chapters, [](Chapter chapter) { return IsPhoneChapterUnlocked(chapter->m_uId); }));
  if (count->second > 0 && CheckHeroFetterAward(heroId)) marks.SetNewChapterTip(ePhoneState::Hero, heroId, true);
}

void PhoneMgr::UpdateHeroFetterChpaterData(Chapter pcs) {
  // Calls stay out of the count, which the info page adds to the hero's number of unlocked chats.
  if (pcs->m_bIsCall) return marks.SetNew(ePhoneState::Call, *pcs);
  ++m_mapHeroFetterUnlockCount[pcs->m_uHeroId];
  marks.SetNew(ePhoneState::Hero, *pcs);
}
