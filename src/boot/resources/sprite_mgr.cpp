#include "boot/resources/sprite_mgr.h"

#include "boot/launcher_host.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/sprite.h"
#include "foundation/folders.h"
#include "foundation/rendering/material_effects.h"
#include "tables/hero_drawings.h"

namespace {

using Folder = ProjectFolderDefine;

constexpr const char* kQualities[] = {"pic_C.png", "pic_B.png", "pic_A.png", "pic_S.png", "pic_ex.png"};

Ref<Sprite> AnyType(const std::string& path) { return SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(path); }

}  // namespace

void SpriteMgr::Awake() {
  SetInstance(this, false);
  LauncherHost::Current().UseSpritesInTexts(
      [](const std::string& path) { return Instance()->LoadSpriteBundleOrLocal(path); });
}

void SpriteMgr::OnDestroy() { LauncherHost::Current().UseSpritesInTexts(nullptr); }

Ref<Sprite> SpriteMgr::LoadSpriteBundleOrLocal(const std::string& path) { return LoadAsset<Sprite>(path); }

Ref<Sprite> SpriteMgr::TryLoadSpriteBundle(const std::string& path, const std::string& suffix) {
  return LoadSpriteBundleOrLocal(path + suffix);
}

Ref<Sprite> SpriteMgr::LoadSpriteBundleOrLocalAnyType(const std::string& path) {
  return LoadSpriteBundleOrLocal(path + (BundleResMgr::Instance()->Exist(path + ".png") ? ".png" : ".jpg"));
}

Ref<Sprite> SpriteMgr::GetQualitySprite(int32_t quality) {
  if (quality < 1 || quality > int32_t(std::size(kQualities))) return nullptr;
  return LoadSpriteBundleOrLocal(Folder::m_QualityIcon + kQualities[quality - 1]);
}

Ref<Sprite> SpriteMgr::GetStarBaseSprite() { return starBaseSprite; }
Ref<Sprite> SpriteMgr::GetStarColorSprite() { return starColorSprite; }

Ref<Material> SpriteMgr::GetGrayMaterial() { return grayMaterial; }
Ref<Material> GrayMaterial() { return SpriteMgr::IsNull() ? nullptr : SpriteMgr::Instance()->GetGrayMaterial(); }
Ref<Material> SpriteMgr::GetSplitAlphaMaterial() { return New<Material>(*splitAlphaMaterial); }
Ref<Material> SpriteMgr::GetSpriteAnimationMaterial() { return New<Material>(*spriteAnimationMaterial); }

void SpriteMgr::UpdateDrawingTransform(Image* image, SoftClip* clip, const DrawingSingleData& drawing) {
  Ref<Sprite> sprite = Instance()->LoadSpriteBundleOrLocal(Folder::m_strDrawing + drawing.m_sFileName + ".png");
  UpdateDrawingTransformBySprite(image, sprite, drawing);
  if (clip) clip->UpdateSoftClipX(drawing.m_fSoftClipX);
}

void SpriteMgr::UpdateDrawingTransformBySprite(Image* image, Ref<Sprite> sprite, const DrawingSingleData& drawing) {
  image->SetSprite(std::move(sprite));
  Object& place = *image->object();
  place.SetSize({drawing.m_fWidth, drawing.m_fHeight});
  place.SetLocalScale({drawing.m_bFlip ? -drawing.m_fScale : drawing.m_fScale, drawing.m_fScale, 1});
  place.SetLocalPosition({drawing.m_fOffsetX, drawing.m_fOffsetY, 0});
  place.SetLocalAngles({0, 0, drawing.m_fRotationZ});
}

void SpriteMgr::ConvertRankNumToImage(int32_t number, const List<Live<Image>>& images) {
  ShowDigits(number, images, Folder::m_strRankNumGrayPng);
}

void SpriteMgr::ShowDigits(int32_t number, const List<Live<Image>>& images, const std::string& folder) {
  std::string digits = std::to_string(number);
  for (size_t i = 0; i < images.size(); ++i) {
    Ref<Sprite> sprite;
    if (i < digits.size()) sprite = LoadSpriteBundleOrLocal(folder + digits.substr(i, 1) + ".png");
    if (sprite) images[i]->SetSprite(sprite);
    images[i]->object()->SetActive(sprite != nullptr);
  }
}

Ref<Sprite> AtlasResMgr::GetIconJob(const std::string& name) { return AnyType(Folder::m_strJobIcon + name); }
Ref<Sprite> AtlasResMgr::GetIconItem(const std::string& name) { return AnyType(Folder::m_strItem + name); }
Ref<Sprite> AtlasResMgr::GetBuffIcon(const std::string& name) { return AnyType(Folder::m_strAbyssBuff + name); }
Ref<Sprite> AtlasResMgr::GetScroll(const std::string& name) { return AnyType(Folder::m_strScrollCardIcon + name); }
Ref<Sprite> AtlasResMgr::GetStrengthenIcon(const std::string& name) {
  return AnyType(Folder::m_strStrengthIcon + name);
}
Ref<Sprite> AtlasResMgr::GetMillMineIcon(const std::string& name) { return AnyType(Folder::m_strMillMineIcon + name); }
Ref<Sprite> AtlasResMgr::GetHeroSmallIcon(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(Folder::m_strHeroIconSmallPng + name + ".png");
}
Ref<Sprite> AtlasResMgr::GetAtlasSprite(const std::string& name, const Ref<AssetStore>& atlas) {
  return atlas->Load<Sprite>(name);
}

MEMBERS(SpriteMgr, Component, grayMaterial, splitAlphaMaterial, spriteAnimationMaterial, starBaseSprite,
        starColorSprite, LoadSpriteBundleOrLocal, TryLoadSpriteBundle, LoadSpriteBundleOrLocalAnyType, GetQualitySprite,
        GetStarBaseSprite, GetStarColorSprite, GetGrayMaterial, GetSplitAlphaMaterial, GetSpriteAnimationMaterial,
        UpdateDrawingTransform, UpdateDrawingTransformBySprite, ConvertRankNumToImage, Awake, OnDestroy)
MEMBERS(AtlasResMgr, void, GetIconJob, GetIconItem, GetBuffIcon, GetScroll, GetStrengthenIcon, GetMillMineIcon,
        GetHeroSmallIcon, GetAtlasSprite)
