/*
 * Answers from the account and the tables which pets are owned, what their next level costs and
 * whether a level or talent can be raised now. CheckPetUp builds on NextPetStep, which builds on
 * OwnedPet, so a locked pet never counts as ready. The functions change nothing, and screens can
 * call them at each redraw.
 */
#include "features/growth/role/pet_rules.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/match.h"
#include "tables/pets.h"

namespace {

constexpr uint32_t kLevelsOfAGrade = 4, kGrades = 4;

}  // namespace

uint32_t DefaultPet() {
  const auto& pets = Player().RoleInfo->fairyInfo;
  return pets ? uint32_t(pets->defaultFairyId) : 0;
}

Ref<Protocol::FairyInfo> OwnedPet(uint32_t petId) {
  return Player().GetActorLock(petId) ? Player().GetFairyInfo(petId) : nullptr;
}

PetGrade::PetGrade(uint32_t level) {
  // Level 6 has 5 raises behind it, which gives index 1 and step 1. Level 16 gives index 3 and
  // step 3, and higher levels stay there.
  const uint32_t raises = std::clamp(level, 1u, kLevelsOfAGrade * kGrades) - 1;
  index = raises / kLevelsOfAGrade;
  step = raises % kLevelsOfAGrade;
}

std::string PetGrade::Text() const {
  return LanguageText(Format("rarity{0}tips", index + 1)) + std::to_string(step) + LanguageText("StaticScriptText520");
}

RowRef<PetRankUpStaticData> NextPetStep(uint32_t petId) {
  const auto& levels = *PetRankUpStaticDataSingleton::Instance();
  auto pet = OwnedPet(petId);
  // The price of a step stands in the row of the level it starts from. From 3 to 4 that is row 3,
  // but only if row 4 exists; the last row has no step.
  return pet && levels.GetStaticData(petId, pet->level + 1) ? levels.GetStaticData(petId, pet->level) : nullptr;
}

bool CheckPetUp(uint32_t petId) {
  auto step = NextPetStep(petId);
  return step && Player().CheckEnoughItemSet(step->m_uItemSetId);
}

RowRef<TalentInfoStaticData> TalentRow(uint32_t petId, uint32_t talentId) {
  // Rows are numbered through all pets, nine to each: talent 3 of pet 2 is row 12. Pet ids start
  // at 1, and 0 would wrap around.
  return TalentInfoStaticDataSingleton::Instance()->GetStaticData(kTalentsOfAPet * (petId - 1) + talentId);
}

uint32_t TalentLevel(uint32_t petId, uint32_t talentId) {
  if (auto pet = Player().GetFairyInfo(petId))
    for (const auto& talent : pet->talentInfos)
      if (talent->talentId == talentId) return talent->level;
  return 0;
}

TalentLack CheckLimit(const TalentCost& cost) {
  if (Player().GetItemCount(kTalentPointItem) < cost.m_uiCost) return TalentLack::Points;
  return Player().RoleInfo->level < cost.m_uiLimit ? TalentLack::RoleLevel : TalentLack::Nothing;
}

bool CheckTalentUp(uint32_t petId) {
  auto pet = OwnedPet(petId);
  if (!pet) return false;
  // A pet without any talent is only pointed to its first.
  const uint32_t last = pet->talentInfos.empty() ? 1 : kTalentsOfAPet;
  for (uint32_t number = 1; number <= last; ++number) {
    auto row = TalentRow(petId, number);
    if (!row) continue;
    // The table's own id of the talent is used here, since that is what the account's entries are
    // compared with.
    const uint32_t level = TalentLevel(petId, row->m_talentID);
    // Entry `level` is the cost of going from that level to the next, so a talent at level 2 needs
    // entry 2. A level equal to the size of the list is the highest.
    if (level < row->limitList.size() && CheckLimit(row->limitList[level]) == TalentLack::Nothing) return true;
  }
  return false;
}

Ref<Sprite> PetPicture(const PetInfo& pet) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strPetHeadIcon + pet.m_strPetIcon +
                                                        ".png");
}

Ref<Sprite> HostPicture(const ProjectFolder& folder, const PetInfo& pet) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(folder + pet.m_uiPlayerIcon + ".png");
}
