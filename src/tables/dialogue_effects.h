// What the lines of dialogues call by short ids: backgrounds, roles, music, sounds and shakes.
#pragma once

#include "engine/math.h"
#include "tables/table.h"

struct DialogBGStaticData {
  enum class eType { None, Scale, MoveRight, MoveLeft, FadeIn, FadeOut };

  std::string m_strID;
  std::string m_strRes;                // empty: no picture
  eType m_eType{};                     // how it moves
  float m_fTime = 0;                   // seconds
  float m_fParam1 = 0, m_fParam2 = 0;  // the scales from which and to which it moves
  std::string m_strEffect;
  std::string m_strMat;
};

struct DialogRoleStaticData {
  std::string m_strID;
  std::string m_strName;
  std::string m_strPlayerIcon;                       // in the player's place
  uint32_t m_uiDrawingId = 0, m_uiDrawingIndex = 0;  // on the left or right
  std::string m_strItemIcon;                         // in a place for items
  std::string m_strMat;
  std::string m_strFace;  // drawn over the drawing
};

struct DialogBGMStaticData {
  std::string m_strID;
  std::string m_strRes;
};

struct DialogSoundStaticData {
  std::string m_strID;
  std::string m_strRes;
};

struct DialogShakeStaticData {
  std::string m_strID;
  float m_fTime = 0;  // seconds; 0 or less: it doesn't shake
  Vector3 m_vStrength;
  float m_fVibrato = 0;
  float m_fRandomness = 0;
};

class DialogEffectStaticDataSingleton : public Singleton<DialogEffectStaticDataSingleton> {
 public:
  void Load();
  void LoadBG();
  void LoadRole();
  void LoadBGM();
  void LoadSound();
  void LoadShake();
  RowRef<DialogBGStaticData> GetBGStaticData(const std::string& strName) const;
  RowRef<DialogRoleStaticData> GetRoleStaticData(const std::string& strName) const;
  RowRef<DialogBGMStaticData> GetBGMStaticData(const std::string& strName) const;
  RowRef<DialogSoundStaticData> GetSoundStaticData(const std::string& strName) const;
  RowRef<DialogShakeStaticData> GetShakeStaticData(const std::string& strName) const;

  Rows<&DialogBGStaticData::m_strID> m_mapBGStaticData;
  Rows<&DialogRoleStaticData::m_strID> m_mapRoleStaticData;
  Rows<&DialogBGMStaticData::m_strID> m_mapBGMStaticData;
  Rows<&DialogSoundStaticData::m_strID> m_mapSoundStaticData;
  Rows<&DialogShakeStaticData::m_strID> m_mapShakeStaticData;
};
