// Those who fight for the computer.
#pragma once

#include "engine/math.h"
#include "foundation/hero_types.h"
#include "tables/table.h"

// What stands for the player on the other side.
struct NpcIconStaticData {
  uint32_t m_uiID = 0;
  std::string m_strResourceID, m_strHeadFrameID;
};

class NpcIconStaticDataSingleton : public Table<NpcIconStaticDataSingleton, &NpcIconStaticData::m_uiID> {
 public:
  void Load();
};

struct NpcStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName, m_strDisplayName;
  std::string m_strNoteName;  // the name that screens show
  uint32_t m_uiJob = 0;
  uint32_t m_uiGender = 0;
  eColor m_eColor{};
  uint32_t m_uiSubColor = 0;
  bool m_bBoss = false;
  bool m_bCrystal = false;  // doesn't count as a fighter
  float m_fEnterAnimTime = 0;
  std::string m_strEnterVFX;
  uint32_t m_uiHP = 0, m_uiTaunt = 0, m_uiCritical = 0, m_uiInsight = 0, m_uiResistance = 0, m_uiEndurance = 0;
  uint32_t m_uiSpeed = 0;
  uint32_t m_uiSkill1 = 0, m_uiSkill2 = 0, m_uiSkill3 = 0, m_uiSkill4 = 0, m_uiSkill5 = 0;
  uint32_t m_uiExSkill = 0, m_uiExCD = 0;
  uint32_t m_uiAttackCount = 0, m_uiExtraAttack = 0, m_uiExtraPower = 0, m_uiExtraCost = 0;
  uint32_t m_uiArmor = 0;
  uint32_t m_uiMRes = 0;
  bool m_bDark = false;
  uint32_t m_uiPieceId = 0;  // the hero that it looks like
  Vector3 m_vIconOffset;
  Vector2 m_vIconScale;
  float m_fIconRotate = 0;
  uint32_t m_uiDrawingId = 0;

  // What it says: a language id ("0" for nothing), how often in one battle (-1: no limit) and how likely, from 0 to 1.
  std::string m_strPlayerActionTalkId, m_strPlayerActionTalkSound;  // when the player acts
  int32_t m_iPlayerActionTalkCount = 0;
  float m_fPlayerActionTalkChance = 0;
  int32_t m_iSkillTalkSkillId = 0;
  std::string m_strSkillTalk_BeginId, m_strSkillTalk_BeginSound;  // when that skill starts
  int32_t m_iSkillTalk_BeginCount = 0;
  float m_fSkillTalk_BeginChance = 0;
  std::string m_strSkillTalk_EndId, m_strSkillTalk_EndSound;  // when it ends
  int32_t m_iSkillTalk_EndCount = 0;
  float m_fSkillTalk_EndChance = 0;

  float m_fMinBodyScale = 1, m_fMaxBodyScale = 1;  // its size is drawn from between them
};

class NpcStaticDataSingleton : public Table<NpcStaticDataSingleton, &NpcStaticData::m_uiID> {
 public:
  void Load();
};

RowRef<NpcStaticData> NpcRow(uint32_t id);  // null for an unknown id
