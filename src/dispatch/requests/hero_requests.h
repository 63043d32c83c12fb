// Requests about the player's heroes. All but ConfigHeroSkillReq show the waiting indicator.
#pragma once

#include <cstdint>

namespace Protocol {
struct SkillData;
}

struct HeroRequests {
  static void ConfigHeroSkillReq(uint32_t heroId, const Protocol::SkillData& skillData);  // puts a skill into a slot
  static void HeroUpgradeReq(uint32_t heroId);                                            // the next star
  static void UpgradeHeroRankReq(uint32_t heroID);
  static void HeroSkillUpgradeReq(uint32_t heroId, uint32_t skillIndex);
  static void ComposeHeroReq(uint32_t heroID);
  static void DisEnchantFragmentReq(uint32_t fId, uint32_t num);  // fId is the fragments' item
  static void UniversalFragmentReq(uint32_t ItemID, uint32_t ItemNum, uint32_t heroId);
  static void StartHeroAwakenTaskReq(uint32_t heroid);
  static void HeroAwakenEndReq(uint32_t heroid);  // ends the step that the hero is at

  static void ChangeSkinReq(uint32_t heroId, uint32_t skinIndex);
  // Sends nothing for a skin without drawings.
  static void ChangeDrawingReq(uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex, bool isMainUI);
  // Takes the current piece off and puts the target on; 0 stands for none.
  static void EquipEquipmentReq(uint32_t heroId, uint32_t currentUniqueId, uint32_t targetUniqueId);
};
