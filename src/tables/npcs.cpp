/*
 * Loads the fighters of the computer's side and the icons that stand for their player. Most fields
 * of a fighter come straight from one column each. The limits on its talk and the range of its
 * size come in columns that hold two numbers, which Load takes apart once the plain columns of the
 * row are filled. NpcRow is the short way to a loaded row.
 */
#include "tables/npcs.h"

#include "tables/columns.h"

ROW(NpcIconStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strResourceID, "ResourceID", Strict);
  COLUMN(m_strHeadFrameID, "ResourceFrameID", Strict);
}
TABLE(NpcIconStaticDataSingleton)

ROW(NpcStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name", Strict);
  COLUMN(m_strDisplayName, "DisplayName", Strict);
  COLUMN(m_strNoteName, "NoteName", Strict);
  COLUMN(m_uiJob, "Job", To("JobStaticData"));
  COLUMN(m_uiGender, "Sex");
  COLUMN(m_eColor, "Color");
  COLUMN(m_uiSubColor, "SubColor");
  COLUMN(m_bBoss, "IsBoss");
  COLUMN(m_bCrystal, "IsCrystal");
  COLUMN(m_fEnterAnimTime, "EnterAnimTime");
  COLUMN(m_strEnterVFX, "EnterVFX");
  COLUMN(m_uiHP, "HP");
  COLUMN(m_uiTaunt, "Taunt");
  COLUMN(m_uiCritical, "Critical");
  COLUMN(m_uiInsight, "Insight");
  COLUMN(m_uiResistance, "Resistance");
  COLUMN(m_uiEndurance, "Endurance");
  COLUMN(m_uiSpeed, "Speed");
  COLUMN(m_uiSkill1, "Skill1", To("SkillStaticData"));
  COLUMN(m_uiSkill2, "Skill2", To("SkillStaticData"));
  COLUMN(m_uiSkill3, "Skill3", To("SkillStaticData"));
  COLUMN(m_uiSkill4, "Skill4", To("SkillStaticData"));
  COLUMN(m_uiSkill5, "Skill5", To("SkillStaticData"));
  COLUMN(m_uiExSkill, "ExSkill", To("SkillStaticData"));
  COLUMN(m_uiExCD, "ExCD");
  COLUMN(m_uiAttackCount, "AttackCount");
  COLUMN(m_uiExtraAttack, "ExtraAttack");
  COLUMN(m_uiExtraPower, "ExtraPower");
  COLUMN(m_uiExtraCost, "ExtraCost");
  COLUMN(m_uiArmor, "Armor");
  COLUMN(m_uiMRes, "MRes");
  COLUMN(m_bDark, "IsDark");
  // Refers to a hero, not to an item, whatever the column's name suggests.
  COLUMN(m_uiPieceId, "PieceID", To("HeroStaticData"));
  COLUMN(m_vIconOffset, "Offset", Optional);
  COLUMN(m_vIconScale, "Scale", Optional);
  COLUMN(m_strPlayerActionTalkId, "PlayerActionTalkId", Lang);
  COLUMN(m_strPlayerActionTalkSound, "PlayerActionTalkSound", Optional);
  COLUMN(m_iSkillTalkSkillId, "SkillTalkSkillId", To("SkillStaticData"));
  COLUMN(m_strSkillTalk_BeginId, "SkillTalkBeginId", Lang);
  COLUMN(m_strSkillTalk_BeginSound, "SkillTalkBeginSound", Optional);
  COLUMN(m_strSkillTalk_EndId, "SkillTalkEndId", Lang);
  COLUMN(m_strSkillTalk_EndSound, "SkillTalkEndSound", Optional);
  COLUMN(m_fIconRotate, "Rotate");
  COLUMN(m_uiDrawingId, "DrawingID", To("HeroDrawingStaticData"));
  // These eight fields have no column of their own. Load fills them in pairs from the four columns
  // named at its end, so a new pair needs both its MEMBER lines and a read_pair call.
  MEMBER(m_iPlayerActionTalkCount);
  MEMBER(m_fPlayerActionTalkChance);
  MEMBER(m_iSkillTalk_BeginCount);
  MEMBER(m_fSkillTalk_BeginChance);
  MEMBER(m_iSkillTalk_EndCount);
  MEMBER(m_fSkillTalk_EndChance);
  MEMBER(m_fMinBodyScale);
  MEMBER(m_fMaxBodyScale);
}
TABLE(NpcStaticDataSingleton)

void NpcIconStaticDataSingleton::Load() { ReadTable("NPCIconInfo", m_mapStaticData); }

void NpcStaticDataSingleton::Load() {
  ReadTable("NPCInfo", m_mapStaticData, [](NpcStaticData& row, const Cells& cells) {
    // Splits one cell into two fields. The first may be a whole number (a talk count) or a float
    // (the smallest body scale), hence the deduced type.
    auto read_pair = [&](const char* column, auto& first, float& second) {
      // A missing column or null cell leaves the defaults: a count and chance of 0 for talk, a
      // scale of 1 to 1 for the body.
      if (!cells.Has(column) || cells[column].IsNull()) return;
      // Both indexes below rely on getting exactly two numbers.
      std::vector<float> pair = cells[column].Floats(Keep::Exactly, 2);
      first = std::decay_t<decltype(first)>(pair[0]);
      second = pair[1];
      // The cast cuts off a fraction, so comparing back reveals it: 2.5 becomes 2 and is refused,
      // while 2 and -1, which means no limit, pass. For a float field the cast changes nothing, so
      // a scale of 0.9 passes too.
      if (float(first) != pair[0]) cells[column].Fail("begins with no whole number");
    };
    read_pair("PlayerActionTalkInfo", row.m_iPlayerActionTalkCount, row.m_fPlayerActionTalkChance);
    read_pair("SkillTalkBeginInfo", row.m_iSkillTalk_BeginCount, row.m_fSkillTalk_BeginChance);
    read_pair("SkillTalkEndInfo", row.m_iSkillTalk_EndCount, row.m_fSkillTalk_EndChance);
    read_pair("RandomBodyScale", row.m_fMinBodyScale, row.m_fMaxBodyScale);
  });
}

RowRef<NpcStaticData> NpcRow(uint32_t id) { return NpcStaticDataSingleton::Instance()->GetStaticData(id); }
