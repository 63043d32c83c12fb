/*
 * Answers whether levels, books, icons, skins and goods are open, and records level progress as
 * single flags. Each level query or change goes through Has or SetFlag, which look up the level's
 * table row and let PlaceOf turn row, kind and flag into one index. A level is locked by its
 * predecessor's completed flag, not by its own unlocked flag. Most calls work on the set they are
 * handed; the book check and the challenge calls without a set use the one in AccountData.
 */
#include "account/hero_unlock_helper.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "tables/chapters.h"
#include "tables/levels.h"

namespace {

// Each level owns a block of flags in its set.
constexpr int64_t cLevelBytes = 10;
// Offsets within a block: 0, 1 and 2. The second and third challenges follow at 3 and 4, reached
// by adding to kFirstChallenge.
enum LevelFlag { kUnlocked, kCompleted, kFirstChallenge };

enum class LevelKind { Story, Activity };

// Empty when the level's block lies outside the set.
std::optional<size_t> PlaceOf(const FlagSet& set, const LevelStaticData& level, LevelKind kind, int flag) {
  // Story indexes count from 0 and activity indexes from 1. Widening before the subtraction turns
  // an activity index of 0 into -1, which the next test rejects.
  int64_t block = kind == LevelKind::Story ? int64_t(level.m_uiUniqueIndex) : int64_t(level.m_EventUniqueIndex) - 1;
  // The division drops a partial block at the end: a set of 25 flags holds blocks 0 and 1 only.
  if (block < 0 || block >= int64_t(set.Length()) / cLevelBytes) return {};
  // Completed is 31 for story index 3, but 21 for activity index 3. The flag must be below ten to
  // stay in the level's own block.
  return size_t(block * cLevelBytes + flag);
}

// A null set answers true, just as a level without a row does; only a block outside the set or a
// clear flag gives false.
bool Has(const Ref<FlagSet>& set, uint32_t level_id, LevelKind kind, int flag) {
  RowRef<LevelStaticData> level = LevelRow(level_id);
  if (!set || !level) return true;
  std::optional<size_t> place = PlaceOf(*set, *level, kind, flag);
  return place && set->Get(*place);
}

// Does nothing when the set, the row or the block is missing.
void SetFlag(const Ref<FlagSet>& set, uint32_t level_id, LevelKind kind, int flag) {
  RowRef<LevelStaticData> level = LevelRow(level_id);
  if (!set || !level) return;
  if (std::optional<size_t> place = PlaceOf(*set, *level, kind, flag)) set->Set(*place);
}

// The flag is set first, so that listeners already find it in the set. They are told even if
// SetFlag had nowhere to store it.
void Complete(const Ref<FlagSet>& set, uint32_t level_id, LevelKind kind) {
  SetFlag(set, level_id, kind, kCompleted);
  AccountChanged().level_completed(level_id);
}

// The level itself needs a row, or it is locked. Its predecessor doesn't: an id without a row
// passes in Has, which opens the first level of a chain.
bool IsLocked(const Ref<FlagSet>& set, uint32_t level_id, LevelKind kind) {
  RowRef<LevelStaticData> level = LevelRow(level_id);
  return !level || !Has(set, level->m_uiPreLevel, kind, kCompleted);
}

const Ref<FlagSet>& OwnLevels() { return AccountData::Instance()->LevelUnlockInfo; }

}  // namespace

// Mirrors the bit within its byte and keeps the byte: 0 becomes 7, and 10 becomes 8 + 7 - 2 = 13.
// Converting twice gives the number back.
int32_t HeroUnlockHelper::EndianConvert(int32_t flag) { return flag / 8 * 8 + 7 - flag % 8; }

bool HeroUnlockHelper::IsLevelComplete(const Ref<FlagSet>& set, uint32_t level_id) {
  return Has(set, level_id, LevelKind::Story, kCompleted);
}
bool HeroUnlockHelper::IsLevelLocked(const Ref<FlagSet>& set, uint32_t level_id) {
  return IsLocked(set, level_id, LevelKind::Story);
}
void HeroUnlockHelper::UnlockLevel(const Ref<FlagSet>& set, int32_t level_id) {
  SetFlag(set, uint32_t(level_id), LevelKind::Story, kUnlocked);
}
void HeroUnlockHelper::CompleteLevel(const Ref<FlagSet>& set, int32_t level_id) {
  Complete(set, uint32_t(level_id), LevelKind::Story);
}

bool HeroUnlockHelper::IsActivityLevelComplete(const Ref<FlagSet>& set, uint32_t level_id) {
  return Has(set, level_id, LevelKind::Activity, kCompleted);
}
bool HeroUnlockHelper::IsActivityLevelLocked(const Ref<FlagSet>& set, int32_t level_id) {
  return IsLocked(set, uint32_t(level_id), LevelKind::Activity);
}
void HeroUnlockHelper::UnlockActivityLevel(const Ref<FlagSet>& set, int32_t level_id) {
  SetFlag(set, uint32_t(level_id), LevelKind::Activity, kUnlocked);
}
void HeroUnlockHelper::CompleteActivityLevel(const Ref<FlagSet>& set, int32_t level_id) {
  Complete(set, uint32_t(level_id), LevelKind::Activity);
}

bool HeroUnlockHelper::IsLevelCompleteChallenge1(const Ref<FlagSet>& set, int32_t level_id) {
  return Has(set, uint32_t(level_id), LevelKind::Story, kFirstChallenge);
}
bool HeroUnlockHelper::IsLevelCompleteChallenge2(const Ref<FlagSet>& set, int32_t level_id) {
  return Has(set, uint32_t(level_id), LevelKind::Story, kFirstChallenge + 1);
}
bool HeroUnlockHelper::IsLevelCompleteChallenge3(const Ref<FlagSet>& set, int32_t level_id) {
  return Has(set, uint32_t(level_id), LevelKind::Story, kFirstChallenge + 2);
}
// Challenge 0 reads the same flag as IsLevelCompleteChallenge1, and 2 the same as
// IsLevelCompleteChallenge3.
bool HeroUnlockHelper::IsLevelCompleteChallenge(int32_t level_id, int32_t challenge) {
  return Has(OwnLevels(), uint32_t(level_id), LevelKind::Story, kFirstChallenge + challenge);
}
// Unlike completing a level, setting a challenge flag tells no listeners.
void HeroUnlockHelper::CompleteLevelChallenge1(int32_t level_id) {
  SetFlag(OwnLevels(), uint32_t(level_id), LevelKind::Story, kFirstChallenge);
}
void HeroUnlockHelper::CompleteLevelChallenge2(int32_t level_id) {
  SetFlag(OwnLevels(), uint32_t(level_id), LevelKind::Story, kFirstChallenge + 1);
}
void HeroUnlockHelper::CompleteLevelChallenge3(int32_t level_id) {
  SetFlag(OwnLevels(), uint32_t(level_id), LevelKind::Story, kFirstChallenge + 2);
}

// A book opens with the level before its first one. An unknown book, one without levels, or one
// whose first level has no row counts as open.
bool HeroUnlockHelper::IsBookLocked(uint32_t book_id) {
  RowRef<BookStaticData> book = BookStaticDataSingleton::Instance()->GetStaticData(book_id);
  if (!book || book->m_uiLevelIDSet.empty()) return false;
  RowRef<LevelStaticData> first = LevelRow(book->m_uiLevelIDSet[0]);
  return first && !IsLevelComplete(OwnLevels(), first->m_uiPreLevel);
}

// Icon ids count from 1, so icon 1 is flag 0. A null set or an id outside it counts as not locked.
bool HeroUnlockHelper::IsProfileIconLock(const Ref<FlagSet>& set, int32_t icon_id) {
  return set && icon_id >= 1 && size_t(icon_id) <= set->Length() && !set->Get(size_t(icon_id - 1));
}
// Bit `index` of the mask stands for an owned skin: with skins = 8 only index 3 is open. The range
// test comes first because shifting 32 bits by 32 or more is undefined.
bool HeroUnlockHelper::IsSkinLocked(uint32_t skins, int32_t index) {
  return index < 0 || index >= 32 || !(skins >> index & 1);
}
// True while the flag is clear. Indexes count from 0 here, and a null set or an index beyond its
// end gives false.
bool HeroUnlockHelper::IsGoodsUnLock(const Ref<FlagSet>& set, uint32_t index) {
  return set && index < set->Length() && !set->Get(index);
}

MEMBERS(HeroUnlockHelper, void, EndianConvert, IsLevelComplete, IsLevelLocked, UnlockLevel, CompleteLevel,
        IsActivityLevelComplete, IsActivityLevelLocked, UnlockActivityLevel, CompleteActivityLevel,
        IsLevelCompleteChallenge1, IsLevelCompleteChallenge2, IsLevelCompleteChallenge3, IsLevelCompleteChallenge,
        CompleteLevelChallenge1, CompleteLevelChallenge2, CompleteLevelChallenge3, IsBookLocked, IsProfileIconLock,
        IsSkinLocked, IsGoodsUnLock)
