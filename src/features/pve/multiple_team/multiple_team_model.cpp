/*
 * Joins the running event's tables with the server's record in the role to tell which level comes
 * next and which heroes may still fight. Init finds the event, passes the stored record through
 * the same update as a new one, and then chooses a chapter; the queries rely on that choice.
 * Lookups that find nothing give null or an empty list, and callers build on this. Indices turn
 * into the server's numbers by adding 1.
 */
#include "features/pve/multiple_team/multiple_team_model.h"

#include "account/account_data.h"
#include "dispatch/requests/pve_requests.h"
#include "features/pve/level_progress.h"
#include "net/protocol/deck.h"
#include "tables/hero_growth.h"

// The event comes first because chapters and levels are looked up through it. A chapter choice
// that the event doesn't have falls back to 0: index 4 in an event of three chapters, for example.
void MultipleTeamModel::Init() {
  m_CurrentTeamInfo = Event02Level_StaticDataSingleton::Instance()->GetCurrentActivity();
  UpdateMultipleTeamPVEInfo(GetMultipleTeamPVEInfo());
  ChooseChapter(GetChapter(m_CurrentChater) ? m_CurrentChater : 0);
}

RowRef<MultipleTeamInfo> MultipleTeamModel::GetCurrentTeamInfo() {
  // A found event is kept without asking again; Init is what replaces it.
  if (!m_CurrentTeamInfo) m_CurrentTeamInfo = Event02Level_StaticDataSingleton::Instance()->GetCurrentActivity();
  return m_CurrentTeamInfo;
}

const MultipleTeamInfoChapter* MultipleTeamModel::GetChapter(int32_t chater) const {
  // The cast turns a negative index into a huge one, so this one comparison refuses both ends.
  if (!m_CurrentTeamInfo || size_t(chater) >= m_CurrentTeamInfo->Chapter.size()) return nullptr;
  return &m_CurrentTeamInfo->Chapter[chater];
}

List<RowRef<LevelStaticData>> MultipleTeamModel::GetLevels(int32_t chater) const {
  const MultipleTeamInfoChapter* chapter = GetChapter(chater);
  if (!chapter) return {};
  return LevelStaticDataSingleton::Instance()->GetMultipleTeamStaticData(uint32_t(chapter->LevelChapter));
}

// Needs the role to be loaded, unless info is null, which changes nothing. The stamina is read
// before the move empties info, and UpdateCurrentData comes last because it reads the record back
// from the role.
void MultipleTeamModel::UpdateMultipleTeamPVEInfo(Ref<Protocol::MultipleTeamPVEInfo> info) {
  if (!info) return;
  Player().curMultipleTeamStamina = info->cur_stamina;
  Player().RoleInfo->multiple_team_info = std::move(info);
  UpdateCurrentData();
}

void MultipleTeamModel::UpdateCurrentData() {
  for (const auto& chapter : GetMultipleTeamPVEInfo()->used_level_info) {
    const auto count = int32_t(GetLevels(chapter->chapter_id - 1).size());
    // With 3 levels, progress 3 means all of them are won, and the reset goes out. Without the
    // test for count, a chapter whose levels aren't found would be reset too, as 0 >= 0 holds.
    if (count > 0 && chapter->curr_level_index >= count) PveRequests::ResetMultipleTeamLevel(chapter->chapter_id);
  }
  if (auto chosen = GetCurrentUsedLevelInfo()) m_CurrentLevel = chosen->curr_level_index;
}

void MultipleTeamModel::UpdateMultipleTeamPVEInfoStamina(int32_t cur_stamina, int64_t stamina_time) {
  auto record = GetMultipleTeamPVEInfo();
  if (!record) return;
  record->cur_stamina = cur_stamina;
  record->stamina_time = stamina_time;
}

// The index is stored first because the progress lookup reads it. Progress can equal the number of
// levels: 3 wins out of 3 are clamped to index 2, the last level, while m_CurrentLevel stays 3. A
// chapter without levels leaves a null row.
void MultipleTeamModel::ChooseChapter(int32_t chater) {
  m_CurrentChater = chater;
  auto progress = GetCurrentUsedLevelInfo();
  m_CurrentLevel = progress ? progress->curr_level_index : 0;
  const auto levels = GetLevels(chater);
  m_LevelStaticData = levels.empty() ? nullptr : levels[std::clamp(m_CurrentLevel, 0, int32_t(levels.size()) - 1)];
}

Ref<Protocol::MultipleTeamPVEInfo> MultipleTeamModel::GetMultipleTeamPVEInfo() const {
  return Player().RoleInfo ? Player().RoleInfo->multiple_team_info : nullptr;
}

Ref<Protocol::UsedLevelInfo> MultipleTeamModel::GetUsedLevelInfo(int32_t chater) const {
  if (auto record = GetMultipleTeamPVEInfo())
    for (const auto& chapter : record->used_level_info)
      if (chapter->chapter_id == chater + 1) return chapter;
  return nullptr;
}

Ref<Protocol::UsedLevelInfo> MultipleTeamModel::GetCurrentUsedLevelInfo() const {
  return GetUsedLevelInfo(m_CurrentChater);
}

// Null also past the last slot, which is what ends the loop in CheckUsedHero.
Ref<Protocol::DBTeamInfo> MultipleTeamModel::GetDBTeamInfo(int32_t chaterIndex, int32_t teamIndex) const {
  auto chapter = GetUsedLevelInfo(chaterIndex);
  return chapter && size_t(teamIndex) < chapter->teams.size() ? chapter->teams[teamIndex] : nullptr;
}

Ref<Protocol::DBTeamInfo> MultipleTeamModel::GetCurrentDBTeamInfo(int32_t index) const {
  return GetDBTeamInfo(m_CurrentChater, index);
}

int32_t MultipleTeamModel::GetServerCurrentChater() const { return m_CurrentChater + 1; }
bool MultipleTeamModel::CheckLevelUnlock(uint32_t levelId) const { return IsLevelWon(levelId); }

// Id 0 stands for no hero and is never spent.
bool MultipleTeamModel::IsSpent(uint32_t heroId) const {
  auto chapter = GetCurrentUsedLevelInfo();
  return heroId != 0 && chapter && std::ranges::count(chapter->used_hero_id, int32_t(heroId)) > 0;
}

// Walks the slots up to the first one without a team. A hero in slot 1 is taken while slot 0 is
// chosen, but not while slot 1 itself is, unless the hero is spent.
bool MultipleTeamModel::CheckUsedHero(uint32_t heroId) const {
  for (int32_t slot = 0; auto team = GetCurrentDBTeamInfo(slot); ++slot)
    if (slot != m_CurrentTeamIndex && heroId != 0 && std::ranges::count(team->heros, heroId) > 0) return true;
  return IsSpent(heroId);
}

RowRef<MultipleTeamFreeHero> MultipleTeamModel::LentHeroes() const {
  return Event02Level_StaticDataSingleton::Instance()->GetMultipleTeamFreeHero(GetServerCurrentChater());
}

bool MultipleTeamModel::CheckFreeHero(uint32_t heroId) const {
  auto lent = LentHeroes();
  return lent && std::ranges::count(lent->FreeHero, heroId) > 0 && !Player().GetHeroInfoByUID(heroId);
}

// The player's own hero goes before a lent one. Otherwise each call builds a new record with the
// level, stars and awakening that the chapter's row sets for all its lent heroes. It doesn't test
// whether this hero is lent; CheckFreeHero does.
Ref<Protocol::DBHeroInfo> MultipleTeamModel::GetMultipleTeamDbh(uint32_t heroId) const {
  if (auto owned = Player().GetHeroInfoByUID(heroId)) return owned;
  auto lent = LentHeroes();
  if (!lent) return nullptr;
  auto hero = New<Protocol::DBHeroInfo>();
  hero->heroId = heroId;
  hero->rankLv = uint32_t(lent->Level);
  hero->starLevel = uint32_t(lent->Star);
  hero->awakenInfo = uint32_t(lent->IfAwaken);
  const auto& awakenings = *HeroSuperStaticDataSingleton::Instance();
  if (awakenings.ExistAwakenConfig(heroId)) hero->currentSkin = awakenings.superIndex;
  return hero;
}

MEMBERS(MultipleTeamModel, void, m_CurrentTeamInfo, m_CurrentChater, m_CurrentLevel, m_CurrentTeamIndex,
        m_LevelStaticData, m_CurrentTeamIsUsed, Init, GetCurrentTeamInfo, UpdateMultipleTeamPVEInfo,
        UpdateMultipleTeamPVEInfoStamina, GetMultipleTeamPVEInfo, GetUsedLevelInfo, GetCurrentUsedLevelInfo,
        GetDBTeamInfo, GetCurrentDBTeamInfo, GetServerCurrentChater, ChooseChapter, CheckLevelUnlock, IsSpent,
        CheckUsedHero, CheckFreeHero, GetMultipleTeamDbh, UpdateCurrentData)
