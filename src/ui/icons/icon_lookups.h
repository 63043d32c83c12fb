// The small pictures of heroes, their skins, computer fighters, pets, scrolls and items, by id. Each returns null when
// there is none.
#pragma once

#include "engine/sprite.h"
#include "foundation/singleton_smart.h"

Ref<Sprite> ItemIcon(std::string_view name);
Ref<Sprite> SkillIcon(uint32_t skillId);

class HeroIconMgr {
 public:
  static Ref<Sprite> GetSprite_Small_Default(uint32_t heroId);
  static Ref<Sprite> GetSprite_Small_Skin(uint32_t heroId, uint32_t skinIndex);  // index 0: the default one
  static Ref<Sprite> GetSprite_Small_Skin(uint32_t skinId);
  static Ref<Sprite> GetSprite_Small(std::string_view name);
  static Ref<Sprite> GetSprite_ScrollBanner(uint32_t scrollId);
};

class NpcIconMgr : public SingletonSmart<NpcIconMgr> {
 public:
  static Ref<Sprite> GetSprite_Small_Default(uint32_t npcId);
  void Awake() override;
};

class PetIconMgr {
 public:
  static Ref<Sprite> GetSprite_Small_Default(uint32_t petId);
};
