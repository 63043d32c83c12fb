// The way into a battle: keeps the battle information across the change of scene, knows the battle's mode and runs the
// preloads (sounds, models, animators, effects) one after the other.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
struct BattleInfoExNotify;
struct BattleMessage;
struct GameHeroInfo;
struct GameTeamInfo;
}  // namespace Protocol

class BattleLogicSingleton : public SingletonSmart<BattleLogicSingleton> {
 public:
  enum class ePreloadType { Normal, Infinite, Revive, Reconnect, UseScroll, Delay };

  void OnReceiveBattleInfo(Ref<Protocol::BattleMessage> msg);
  void GotoBattle();
  bool IsEntering() const;  // the information has come, and the change of scene hasn't begun
  Ref<Protocol::BattleInfoExNotify> GetBattleInfo() const;  // null before the first battle

  // The endless mode replaces a whole side.
  void OnReceiveInfiniteReviveInfo(Ref<Protocol::GameTeamInfo> ownTeam);
  void OnReceiveInfiniteEnemyInfo(Ref<Protocol::GameTeamInfo> enemyTeam);
  void ReplaceTeam(bool bFriend, Ref<Protocol::GameTeamInfo> team);  // without models or a preload

  void StartPreload(bool bCommon, bool bFriend, bool bEnemy, ePreloadType preloadType);
  void StartPreloadScroll(bool bFriend, uint32_t uiScrollId, std::string strAssetPath);
  bool IsPreloadFinish() const;
  // Each preloader reports its stage, which starts the next one.
  void CompletePreloadModel();
  void CompletePreloadAnimator();
  void CompletePreloadVFX();
  void CompletePreloadVFXScroll();
  void CompletePreload();

  void CheckBoss();
  bool IsBoss() const;
  bool IsPvE() const;
  bool IsChallenge() const;
  static uint32_t GetPieceId(const Protocol::GameHeroInfo& info);  // names a fighter's model and voices

  void Awake() override;

  Ref<Protocol::BattleMessage> m_BattleInfoMsg;
  bool m_bInfiniteMode = false, m_bTraining = false, m_bSchool = false, m_bBoss = false, m_bNpcTalk = false;

  bool m_bStartPreload = false;
  ePreloadType m_ePreloadType = ePreloadType::Normal;
  bool m_bPreloadCommon = false, m_bPreloadFriend = false, m_bPreloadEnemy = false;
  bool m_bPreloadFriend_InBattle = false;  // the side whose card's effect is being loaded
  uint32_t m_uiPreloadScrollId = 0;
  std::string m_strAssetPath;

  float m_fBattleTextDiff = 50;                                   // how far older floating texts move up for a new one
  float m_fShowTurnDuration = 0.6f, m_fShowSkillDuration = 0.4f;  // seconds

 private:
  void UsePreloaded();
};
