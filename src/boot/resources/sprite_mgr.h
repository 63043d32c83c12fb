// Pictures by their project path, and what screens share to show them.
#pragma once

#include "foundation/singleton_smart.h"

class AssetStore;
class Image;
class Material;
class SoftClip;
class Sprite;
struct DrawingSingleData;

class SpriteMgr : public SingletonSmart<SpriteMgr> {
 public:
  // Each returns null for a missing asset, and for one that isn't a picture.
  Ref<Sprite> LoadSpriteBundleOrLocal(const std::string& path);
  Ref<Sprite> TryLoadSpriteBundle(const std::string& path, const std::string& suffix);
  Ref<Sprite> LoadSpriteBundleOrLocalAnyType(const std::string& path);  // without extension
  Ref<Sprite> GetQualitySprite(int32_t quality);                        // 1 to 5
  Ref<Sprite> GetStarBaseSprite();
  Ref<Sprite> GetStarColorSprite();

  Ref<Material> GetGrayMaterial();  // shared
  Ref<Material> GetSplitAlphaMaterial();
  Ref<Material> GetSpriteAnimationMaterial();

  // Places a character's drawing within the image as the clip says; the clip may be null.
  static void UpdateDrawingTransform(Image* image, SoftClip* clip, const DrawingSingleData& drawing);
  static void UpdateDrawingTransformBySprite(Image* image, Ref<Sprite> sprite, const DrawingSingleData& drawing);
  // One digit an image; images without one are hidden.
  void ConvertRankNumToImage(int32_t number, const List<Live<Image>>& images);
  void ShowDigits(int32_t number, const List<Live<Image>>& images, const std::string& folder);  // 0.png to 9.png

  void Awake() override;
  void OnDestroy() override;

  Ref<Material> grayMaterial, splitAlphaMaterial, spriteAnimationMaterial;
  Ref<Sprite> starBaseSprite, starColorSprite;
};

// Icons of one family by their bare name.
class AtlasResMgr : public Singleton<AtlasResMgr> {
 public:
  Ref<Sprite> GetIconJob(const std::string& name);
  Ref<Sprite> GetIconItem(const std::string& name);
  Ref<Sprite> GetBuffIcon(const std::string& name);
  Ref<Sprite> GetScroll(const std::string& name);
  Ref<Sprite> GetStrengthenIcon(const std::string& name);
  Ref<Sprite> GetMillMineIcon(const std::string& name);
  Ref<Sprite> GetHeroSmallIcon(const std::string& name);
  Ref<Sprite> GetAtlasSprite(const std::string& name, const Ref<AssetStore>& atlas);
};

// The shared material for greyed-out graphics; null while there is no SpriteMgr.
Ref<Material> GrayMaterial();
