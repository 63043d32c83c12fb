// A small pool of the heroes' large drawings, by asset path.
#pragma once

#include "engine/list.h"
#include "foundation/singleton_smart.h"

class Image;
class SoftClip;
class Sprite;
struct DrawingSingleData;

class BattlePreloadHeroBigImg : public SingletonSmart<BattlePreloadHeroBigImg> {
 public:
  void StartPreload();  // for the fighters of the current battle
  void StartPreload(const List<std::string>& spriteUrlList);
  void CheckCachePool(const List<uint32_t>& heros);
  std::string GetImgAddress(uint32_t heroId) const;  // empty for a hero without a drawing
  void PreloadHeroBigImg(const std::string& address);
  // Null for what isn't pooled; the caller then loads it.
  Ref<Sprite> GetPoolSprite(const std::string& spriteUrl) const;
  Ref<Sprite> GetPoolSprite(uint32_t heroId) const;
  static void ResetRectTrans(Image* sourceImage, SoftClip* sourceClip, const DrawingSingleData& dsd);

  void Awake() override;
  void Start() override;

  using Entry = std::pair<std::string, Ref<Sprite>>;
  std::vector<Entry> spritesPool;  // oldest first
  std::string lastPoolKey;
  int32_t cacheCount = 8;
};
