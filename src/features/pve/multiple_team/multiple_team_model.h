// The multiple-team event: each level of a chapter is fought by another team, and a hero who has won there is spent
// until the chapter starts over. The model holds the running event and what the player has chosen on its screen; the
// server's record stands in the role.
#pragma once

#include "tables/coop_event.h"
#include "tables/levels.h"

namespace Protocol {
struct DBHeroInfo;
struct DBTeamInfo;
struct MultipleTeamPVEInfo;
struct UsedLevelInfo;
}  // namespace Protocol

// Chapters and team slots count from 0; the server counts chapters from 1.
class MultipleTeamModel : public Singleton<MultipleTeamModel> {
 public:
  void Init();                                    // looks the event up anew
  RowRef<MultipleTeamInfo> GetCurrentTeamInfo();  // null while no event runs
  const MultipleTeamInfoChapter* GetChapter(int32_t chater) const;
  List<RowRef<LevelStaticData>> GetLevels(int32_t chater) const;

  // Asks the server to start each cleared chapter over.
  void UpdateMultipleTeamPVEInfo(Ref<Protocol::MultipleTeamPVEInfo> info);
  void UpdateMultipleTeamPVEInfoStamina(int32_t cur_stamina, int64_t stamina_time);
  // Each of these is null where the record has no such part.
  Ref<Protocol::MultipleTeamPVEInfo> GetMultipleTeamPVEInfo() const;
  Ref<Protocol::UsedLevelInfo> GetUsedLevelInfo(int32_t chater) const;
  Ref<Protocol::UsedLevelInfo> GetCurrentUsedLevelInfo() const;
  Ref<Protocol::DBTeamInfo> GetDBTeamInfo(int32_t chaterIndex, int32_t teamIndex) const;
  Ref<Protocol::DBTeamInfo> GetCurrentDBTeamInfo(int32_t index) const;
  int32_t GetServerCurrentChater() const;

  void ChooseChapter(int32_t chater);             // and its next level
  bool CheckLevelUnlock(uint32_t levelId) const;  // it was won once

  // In the chosen chapter.
  bool IsSpent(uint32_t heroId) const;
  bool CheckUsedHero(uint32_t heroId) const;  // spent, or in another team than the chosen one
  bool CheckFreeHero(uint32_t heroId) const;  // lent to a player who doesn't own it
  Ref<Protocol::DBHeroInfo> GetMultipleTeamDbh(uint32_t heroId) const;

  void UpdateCurrentData();

  RowRef<MultipleTeamInfo> m_CurrentTeamInfo;
  int32_t m_CurrentChater = 0;
  int32_t m_CurrentLevel = 0;  // how many of its levels are won
  int32_t m_CurrentTeamIndex = 0;
  RowRef<LevelStaticData> m_LevelStaticData;  // what the start button enters
  bool m_CurrentTeamIsUsed = false;

 private:
  RowRef<MultipleTeamFreeHero> LentHeroes() const;
};

inline MultipleTeamModel& TeamEvent() { return *MultipleTeamModel::Instance(); }
