// The three kinds of running effect. Each is the component of a fresh object that carries the effect's visual as its
// child and destroys itself when its time is up.
#pragma once

#include "engine/component.h"
#include "tables/visual_effects.h"

class HeroModel;

class EffectLogic : public Component {
 public:
  void AutoDestroy();

  Live<Object> m_goVisual;
  float m_fLifeTime = 10;

 protected:
  // Looks the row up by name, then by name and the model's colour.
  static RowRef<VFXStaticData> FindRow(const std::string& name, const HeroModel* model);
  void Begin(const VFXStaticData& row, HeroModel* model);  // plays the sound and loads the visual
  // For placements 1 to 4. `turned` applies to effects that aren't attached to the model. False without a model.
  bool PlaceAt(HeroModel* model, ePosType type, bool turned);
  void PlaceAtCenter(ePosType type, bool bFriend);  // placements 103 to 105, as seen from that side
  void Turn();
  void HideVisual();
};

// A visual at or on a fighter, or at the centre of a side.
class ShowLogic : public EffectLogic {
 public:
  void Init(const std::string& strVFXName, HeroModel* hmTarget, Object* goTarget, float fLifeTime);

  Live<HeroModel> m_hmTarget;
  Live<Object> m_goTarget;

 private:
  void Place(ePosType type);
};

// A visual at the target that times the hits of the current action and reports each, and then its end.
class DirectLogic : public EffectLogic {
 public:
  void Init(const std::string& strVFXName, bool bFriend, HeroModel* hmFrom, HeroModel* hmTo, Vector3 posTarget);
  void OnEffect();
  void OnFinish();

  Live<HeroModel> m_hmFrom, m_hmTo;
  Vector3 m_posTarget;
  DirectVFXParam m_Direct;
  uint32_t m_uiHitIndex = 0;

 private:
  void Place(bool bFriend);
};

// A visual that flies to the target and starts a direct effect there.
class ProjectileLogic : public EffectLogic {
 public:
  void Init(const std::string& strVFXName, HeroModel* hmFrom, Vector3 posFrom, HeroModel* hmTo, Vector3 posTo);
  void OnArrive();
  void Update() override;

  Live<HeroModel> m_hmFrom, m_hmTo;
  Vector3 m_posTo;
  ProjectileVFXParam m_Projectile;
  float m_fSpeed = 0;
  bool m_bArrive = false;

 private:
  Vector3 Aim() const;
  Vector3 OnItsLevel(Vector3 point) const;
};
