// What the player's pets are and what can be raised on them, for the pet screens and the lobby's red dot.
#pragma once

#include "engine/ref.h"
#include "tables/table.h"

namespace Protocol {
struct FairyInfo;
}

class Sprite;
struct PetInfo;
struct PetRankUpStaticData;
struct ProjectFolder;
struct TalentCost;
struct TalentInfoStaticData;

inline constexpr uint32_t kTalentPointItem = 76, kTalentsOfAPet = 9;

uint32_t DefaultPet();
Ref<Protocol::FairyInfo> OwnedPet(uint32_t petId);  // null while it is locked

// Four levels make a grade. Level 0 counts as level 1.
struct PetGrade {
  explicit PetGrade(uint32_t level);
  std::string Text() const;

  size_t index = 0;  // 0 to 3
  uint32_t step = 0;
};

// The row that prices the pet's next level; null for a locked pet and at the highest level.
RowRef<PetRankUpStaticData> NextPetStep(uint32_t petId);
bool CheckPetUp(uint32_t petId);

RowRef<TalentInfoStaticData> TalentRow(uint32_t petId, uint32_t talentId);
uint32_t TalentLevel(uint32_t petId, uint32_t talentId);  // 0: not learned
enum class TalentLack { Nothing, RoleLevel, Points };     // Points also when both are lacking
TalentLack CheckLimit(const TalentCost& cost);
bool CheckTalentUp(uint32_t petId);

Ref<Sprite> PetPicture(const PetInfo& pet);
Ref<Sprite> HostPicture(const ProjectFolder& folder, const PetInfo& pet);
