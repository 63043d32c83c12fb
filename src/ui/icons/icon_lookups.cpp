/*
 * Finds a picture in two steps: an id selects a table row, and a name from that row, joined with a
 * folder and an extension, selects the file. Heroes, skins and computer fighters meet in
 * GetSprite_Small, so they share one folder and one message for a missing file. Where nothing is
 * found the result is null; scrolls first fall back to a default banner.
 */
#include "ui/icons/icon_lookups.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/graphic.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "tables/hero_skins.h"
#include "tables/heroes.h"
#include "tables/npcs.h"
#include "tables/pets.h"
#include "tables/scrolls.h"
#include "tables/skills.h"

namespace {

Ref<Sprite> Picture(ProjectFolder folder, std::string_view name) { return LoadPicture(folder + name + ".png"); }

}  // namespace

Ref<Sprite> SkillIcon(uint32_t skillId) {
  auto skill = SkillRow(skillId);
  return skill ? Picture(ProjectFolderDefine::m_strSkillPng, skill->m_strIcon) : nullptr;
}

// The file may be a .png or a .jpg. The .jpg is tried only after the .png fails, so with both
// present the .png wins.
Ref<Sprite> ItemIcon(std::string_view name) {
  Ref<Sprite> icon = Picture(ProjectFolderDefine::m_strItem, name);
  return icon ? icon : LoadPicture(ProjectFolderDefine::m_strItem + name + ".jpg");
}

Ref<Sprite> HeroIconMgr::GetSprite_Small_Default(uint32_t heroId) {
  auto hero = HeroRow(heroId);
  return hero ? GetSprite_Small(hero->m_strName) : nullptr;
}

// Index 0 doesn't reach the skin table: its picture comes from the hero's own row. A missing row
// for another index is logged as an error, while the lookup by skin id returns null silently.
Ref<Sprite> HeroIconMgr::GetSprite_Small_Skin(uint32_t heroId, uint32_t skinIndex) {
  if (skinIndex == 0) return GetSprite_Small_Default(heroId);
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinInfo(heroId, skinIndex);
  if (skin) return GetSprite_Small(skin->m_strIconName);
  DebugOutput::LogError("HeroIconMgr GetSprite_Small_Skin null == skin");
  return nullptr;
}

Ref<Sprite> HeroIconMgr::GetSprite_Small_Skin(uint32_t skinId) {
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(skinId);
  return skin ? GetSprite_Small(skin->m_strIconName) : nullptr;
}

Ref<Sprite> HeroIconMgr::GetSprite_Small(std::string_view name) {
  Ref<Sprite> icon = Picture(ProjectFolderDefine::m_strHeroIconSmallPng, name);
  if (!icon) DebugOutput::Log("Missing HeroIcon Small Png : " + std::string(name));
  return icon;
}

// An unknown scroll and a scroll without a picture both end at the default banner, so null is left
// for when that file is missing too.
Ref<Sprite> HeroIconMgr::GetSprite_ScrollBanner(uint32_t scrollId) {
  auto scroll = CardRow(scrollId);
  Ref<Sprite> banner = scroll ? Picture(ProjectFolderDefine::m_strScrollBannerIconPng, scroll->m_strName) : nullptr;
  return banner ? banner : Picture(ProjectFolderDefine::m_strScrollBannerIconPng, "Default");
}

Ref<Sprite> NpcIconMgr::GetSprite_Small_Default(uint32_t npcId) {
  auto npc = NpcRow(npcId);
  if (npc) return HeroIconMgr::GetSprite_Small(npc->m_strDisplayName);
  DebugOutput::Log("NpcIconMgr GetSprite_Small_Default null == nsd uiHeroId = " + std::to_string(npcId));
  return nullptr;
}
void NpcIconMgr::Awake() { SetInstance(this, false); }

Ref<Sprite> PetIconMgr::GetSprite_Small_Default(uint32_t petId) {
  auto pet = PetRow(petId);
  if (!pet) return nullptr;
  Ref<Sprite> icon = Picture(ProjectFolderDefine::m_strPetHeadIcon, pet->m_strPetIcon);
  if (!icon)
    DebugOutput::Log("Missing PetIcon Png : " + (ProjectFolderDefine::m_strPetHeadIcon + pet->m_strPetIcon) + ".png");
  return icon;
}

// The signature picks one of the two GetSprite_Small_Skin overloads; a bare name would be
// ambiguous.
MEMBERS(HeroIconMgr, void, GetSprite_Small_Default, (GetSprite_Small_Skin, Ref<Sprite>(uint32_t, uint32_t)),
        GetSprite_Small, GetSprite_ScrollBanner)
MEMBERS(NpcIconMgr, Component, GetSprite_Small_Default)
MEMBERS(PetIconMgr, void, GetSprite_Small_Default)
