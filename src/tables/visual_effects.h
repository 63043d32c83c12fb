// What battles and hero models show and sound: effects by name, effects on a model's bones, in the lobby, and shakes of
// the camera.
#pragma once

#include "engine/math.h"
#include "foundation/hero_types.h"
#include "tables/table.h"

enum class ePosType {
  None,
  TargetSingle,
  TargetSingleAttach,
  TargetSingleHitPoint,
  TargetSingleHitPointAttach,
  UserSingle,
  FriendCenter = 103,
  EnemyCenter,
  Center,
};

struct ShowVFXParam {
  ePosType m_ePosType{};
};

struct ProjectileVFXParam {
  Vector3 m_vecBorn;
  float m_fSpeed = 1;
  float m_fAcceleration = 0;
  bool m_bKeepFloor = false;
  std::string m_strDirect;  // the effect that follows where it arrives
  bool m_bDestroyWhenHit = false;
};

// Hit i, from 0, comes after the delay and i intervals.
struct DirectVFXParam {
  ePosType m_ePosType{};
  uint32_t m_uiEffectCount = 0;  // of hits
  float m_fEffectDelay = 0;      // seconds
  float m_fEffectInterval = 0;
  float m_fEffectKeepTime = 0;
  List<bool> m_ListRealHit;  // one for each hit at least
  List<int32_t> m_ListHitAnimatorIndex;
  std::string m_strHit;
};

struct VFXStaticData {
  enum class eType { None, Show, Projectile, Direct };

  std::string m_strName;
  std::string m_strRes;  // empty or "0" for none, as with the sound
  eType m_eType{};
  std::string m_strSound;
  std::optional<ShowVFXParam> m_Show;  // the one that the type names
  std::optional<ProjectileVFXParam> m_Projectile;
  std::optional<DirectVFXParam> m_Direct;
};

struct VFXBodyBindStaticData {
  uint32_t m_uiId = 0;
  uint32_t m_uiJobId = 0;
  std::string m_skinType;
  List<std::string> m_ListBoneName;  // five bones, and what hangs on each
  List<std::string> m_ListRes;
};

class VFXStaticDataSingleton : public Table<VFXStaticDataSingleton, &VFXStaticData::m_strName> {
 public:
  void Load();
  void LoadFile(const std::string& file);
  void LoadBodyBindFile(const std::string& file);
  // The effect, or the one that has its name with the letter of the colour: "Slash_R".
  RowRef<VFXStaticData> GetStaticDataByColor(const std::string& name, eColor color) const;
  RowRef<VFXBodyBindStaticData> GetStaticDataBodyBind(uint32_t jobId, const std::string& skinType) const;

  Rows<&VFXBodyBindStaticData::m_uiId> m_mapStaticDataBodyBind;
};

struct VFXLobbyShowData {
  uint32_t m_uiID = 0;
  uint32_t m_uiHeroID = 0;
  std::string m_strNote;
  uint32_t m_uiSkinIndex = 0;
  std::string m_strRes;
};

class VFXLobbyShowStaticDataSingleton : public Table<VFXLobbyShowStaticDataSingleton, &VFXLobbyShowData::m_uiID> {
 public:
  void Load();
  RowRef<VFXLobbyShowData> GetStaticDataBySkinIndex(uint32_t skinIndex, uint32_t heroId) const;

  List<RowRef<VFXLobbyShowData>> m_by_id;
};

struct CameraShakeStaticData {
  uint32_t m_uiID = 0;
  float m_fPositionX = 0;
  float m_fPositionY = 0;
  float m_fPositionZ = 0;
  float m_fRotationX = 0;
  float m_fRotationY = 0;
  float m_fRotationZ = 0;
  float m_fFadeIn = 0;  // seconds
  float m_fFadeOut = 0;
  float m_fMagnitude = 0;
  float m_fRoughness = 0;
};

class CameraShakeStaticDataSingleton : public Table<CameraShakeStaticDataSingleton, &CameraShakeStaticData::m_uiID> {
 public:
  void Load();
};
