// Plays the named effects of a battle, and routes the hits and the end of a direct effect to the show that is running.
#pragma once

#include "foundation/singleton_smart.h"

class Hero;
class HeroModel;

class BattleLogicVFX : public SingletonSmart<BattleLogicVFX> {
 public:
  static constexpr float kShowSeconds = 5;  // the usual lifetime of a show effect

  // With a lifetime of 0 or less the effect stays until DestroyVFX. Models and goTarget may be null.
  Object* Play_Show(const std::string& strVFXName, HeroModel* hmTarget, Object* goTarget = nullptr,
                    float fLifeTime = kShowSeconds);
  // An effect without a table row of that kind is skipped and reports neither hits nor its end.
  void Play_Direct(const std::string& strVFXName, bool bFriend, HeroModel* hmFrom);
  void Play_Projectile(const std::string& strVFXName, HeroModel* hmFrom, Vector3 posFrom);
  void PlayBattleVFX_BattleStart(const Hero& hero);
  void DestroyVFX(Object* go);
  // Ends the projectiles and direct effects under way, so that none of them reports to a later show.
  void CancelReports();

  // The target of the action that is being shown: a model, or else a point.
  void GetDirectTarget(bool bFriend, Live<HeroModel>& hmTo, Vector3& posTo) const;
  void GetProjectileTarget(HeroModel* hmFrom, Live<HeroModel>& hmTo, Vector3& posTo) const;
  void OnBattleVFXEffected(bool bFake, int32_t iHitAnimatorIndex, const std::string& strHitVFXName, float fKeepTime);
  void OnBattleVFXComplete();
  // A new active copy of the visual under that asset path, or null.
  Object* LoadVFXRes(const std::string& strVFXName, HeroModel* heroModel);

  void Awake() override;

 private:
  template <class Logic>
  Logic& MakeReporter(const std::string& name);

  std::vector<Live<Object>> m_reporters;
};
