// The first two stages of a battle's preload: sounds, which load when they are played, and the models of both teams.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
struct GameHeroInfo;
struct GameTeamInfo;
}  // namespace Protocol

class HeroModel;

// A side's team in the battle information that is being loaded; null when there is none.
Ref<Protocol::GameTeamInfo> PreloadedTeam(bool bFriend);

class BattlePreloadSound : public SingletonSmart<BattlePreloadSound> {
 public:
  // None of these loads anything; they are there for scripts to replace.
  void StartPreload();
  void PreloadSkillStartAndHitSound();
  void PreloadSound(Ref<Protocol::GameHeroInfo> info, bool isEnermy);
  void PreloadVFXSound(const std::string& strEvent);

  void Awake() override;
};

class BattlePreloadModel : public SingletonSmart<BattlePreloadModel> {
 public:
  // Runs to its end within the call. A fighter whose rows are missing gets no model.
  void StartPreload(bool bFriend, bool bEnemy);
  bool IsPreloadFinish() const;
  void CreateHero(Ref<Protocol::GameHeroInfo> info, bool isEnemy);  // for one who joins during the battle

  // These log an error and return null for a model that wasn't made.
  Live<HeroModel> GetModel(bool bFriend, uint32_t index) const;
  Live<HeroModel> GetPetModel(bool bFriend) const;
  Live<HeroModel> GetFriendModel(uint32_t index) const;
  Live<HeroModel> GetEnemyModel(uint32_t index) const;
  Live<HeroModel> GetFriendPetModel() const;
  Live<HeroModel> GetEnemyPetModel() const;

  void Clear();
  void ClearFriendModels();
  void ClearEnemyModels();
  void DoBodyBindEffect(uint32_t uiJobId, HeroModel& hm);

  void Awake() override;

  struct SideModels {
    std::map<uint32_t, Live<HeroModel>> fighters;  // by heroIndex
    Live<HeroModel> pet;
  };
  const SideModels& Side(bool bFriend) const;

  bool m_bPreloadStart = false;
  int32_t m_iCurPreloadCount = 0, m_iTotalPreloadCount = 0;

 private:
  void PreloadModels(bool bFriend);
  void ClearModels(bool bFriend);
  void CountLoaded();

  SideModels m_sides[2];  // by bFriend
};
