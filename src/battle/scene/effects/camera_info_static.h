// The cameras of a battle. The default one frames up to eight anchors (slots 0 to 3 the player's positions, 4 to 7 the
// enemy's); a special one follows a single fighter.
#pragma once

#include "engine/list.h"
#include "foundation/singleton_smart.h"

class CameraShaker;
class Hero;
class TargetGroup;
class VirtualCamera;
struct UseSkillParam;

// A virtual camera with the group that it frames.
class BattleVCUnit : public Component {
 public:
  void Switch(const List<int32_t>& listHeroIndex, const List<int32_t>& listTargetIndex);
  void ShowHero(const List<int32_t>& listHeroIndex);
  void ShowTarget(const List<int32_t>& listTargetIndex);

  Live<Object> m_Container;
  Live<VirtualCamera> m_VC;
  Live<TargetGroup> m_VCTargetGroup;
  List<Live<Object>> m_ListHeroTransform, m_ListTargetTransform;
};

class CameraInfoStatic : public SingletonSmart<CameraInfoStatic> {
 public:
  static constexpr float kCloseUpFraming = 0.8f;

  void InitAllLookAt();
  void InitFriendTeamLookAt();
  void InitEnemyTeamLookAt();
  void RemoveAllLookAt();
  void AddLookAt(const Hero* hero);  // null is ignored
  void RemoveLookAt(const Hero* hero);
  void InitDefaultInfo(int32_t iIndex, Object* tf, float fRadius);
  void SetGroupFramingSize(float fValue);
  void ShowLevelDefault();
  void ShowSpecialVC(bool bShow, const Hero* hero);

  void StartSkillCameraShake(uint32_t uiShakeType, uint32_t uiPower);
  void StartScrollCameraShake(uint32_t uiId);
  void StartSkillRadialBlur(const UseSkillParam& param, uint32_t uiPower);
  void StartScrollRadialBlur(const UseSkillParam& param, uint32_t uiPower);
  void ControlBeautify();

  void Awake() override;
  void Start() override;

  Live<BattleVCUnit> m_Default;
  Live<Object> m_SpecialContainer;
  Live<Object> m_Special;  // the model that the special camera showed last
  Live<VirtualCamera> m_SpecialVC;
  Live<Object> m_Beautify;
  Live<CameraShaker> m_Shake;

 private:
  void Frame(const Hero& hero, int32_t slot);
  void InitTeamLookAt(bool bFriend);
};

// A developer's panel for trying out a shake (Developer/CameraShakeTest.xml).
class CameraShakeTest : public Component {
 public:
  void Shake();

  float m_fMagn = 1, m_fRough = 1, m_fFadeIn = 0.1f, m_fFadeOut = 2;
  Vector3 m_Pos{0.25f, 0.25f, 0.25f}, m_Rot{1, 1, 1};
};
