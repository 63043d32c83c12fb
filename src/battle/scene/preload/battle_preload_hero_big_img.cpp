/*
 * Keeps recently needed hero drawings loaded, in a list ordered by age. StartPreload picks the
 * fighters of both teams, CheckCachePool turns their ids into addresses, and the second
 * StartPreload loads what is new and then evicts old entries. GetPoolSprite only looks drawings up
 * and never loads one.
 */
#include "battle/scene/preload/battle_preload_hero_big_img.h"

#include "account/account_data.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "foundation/device_info.h"
#include "foundation/folders.h"
#include "foundation/rendering/material_effects.h"
#include "net/protocol/database.h"
#include "net/protocol/match.h"
#include "tables/hero_drawings.h"
#include "tables/jobs.h"

void BattlePreloadHeroBigImg::Awake() { SetInstance(this, false); }

void BattlePreloadHeroBigImg::Start() {
  // Short of memory, the device gets a capacity of one picture.
  if (auto& device = DeviceInfoGetter::Instance(); device && device->isLessThan1024MB) cacheCount = 1;
}

void BattlePreloadHeroBigImg::StartPreload() {
  List<uint32_t> heros;
  for (bool side : {true, false})
    if (auto team = PreloadedTeam(side))
      for (const auto& info : team->selfHeros) {
        auto job = JobRow(info->job);
        // An NPC counts only if its job exists and is human; a player's hero always does.
        if (!info->isNpc || (job && job->IsHuman())) heros.push_back(BattleLogicSingleton::GetPieceId(*info));
      }
  CheckCachePool(heros);
}

void BattlePreloadHeroBigImg::CheckCachePool(const List<uint32_t>& heros) {
  List<std::string> addresses;
  for (uint32_t hero : heros)
    if (std::string address = GetImgAddress(hero); !address.empty()) addresses.push_back(std::move(address));
  StartPreload(addresses);
}

// Evicts one old picture for each one added beyond the capacity, and at least one.
void BattlePreloadHeroBigImg::StartPreload(const List<std::string>& spriteUrlList) {
  // With a capacity of 8, a pool of 7 and three new pictures, the first fills the pool and the
  // other two each ask for an eviction. The pool grows to 10 and falls back to 8 if two old
  // entries can go.
  int32_t evictions = 0;
  for (const std::string& address : spriteUrlList) {
    if (std::ranges::count(spritesPool, address, &Entry::first) > 0) continue;
    if (int32_t(spritesPool.size()) >= cacheCount) ++evictions;
    PreloadHeroBigImg(address);
  }
  // Even a run that adds nothing drops one entry that isn't in the list, if there is one.
  evictions = std::max(evictions, 1);
  for (auto entry = spritesPool.begin(); entry != spritesPool.end() && evictions > 0;) {
    // Pictures of the current list are never evicted, so the pool stays above its capacity when
    // the list alone exceeds it.
    const bool stale = std::ranges::count(spriteUrlList, entry->first) == 0;
    entry = stale ? spritesPool.erase(entry) : std::next(entry);
    evictions -= stale;
  }
}

std::string BattlePreloadHeroBigImg::GetImgAddress(uint32_t heroId) const {
  auto own = AccountData::Instance()->GetHeroInfoByUID(heroId);
  // A hero the account doesn't own is looked up with skin 0.
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByHeroInfo(
      heroId, own ? own->currentSkin : 0, 0, DrawingType::Result);
  return drawing ? ProjectFolderDefine::m_strDrawing + drawing->m_sFileName + ".png" : "";
}

// Doesn't check for duplicates; the caller has to. A picture that failed to load is pooled as null
// and isn't tried again while its entry lasts.
void BattlePreloadHeroBigImg::PreloadHeroBigImg(const std::string& address) {
  spritesPool.emplace_back(address, LoadPicture(address));
  if (int32_t(spritesPool.size()) == cacheCount) lastPoolKey = address;
}

Ref<Sprite> BattlePreloadHeroBigImg::GetPoolSprite(const std::string& spriteUrl) const {
  auto entry = std::ranges::find(spritesPool, spriteUrl, &Entry::first);
  return entry == spritesPool.end() ? nullptr : entry->second;
}

// The address depends on the current skin, so after a change of skin the drawing preloaded for the
// old one is no longer found.
Ref<Sprite> BattlePreloadHeroBigImg::GetPoolSprite(uint32_t heroId) const {
  return GetPoolSprite(GetImgAddress(heroId));
}

void BattlePreloadHeroBigImg::ResetRectTrans(Image* sourceImage, SoftClip* sourceClip, const DrawingSingleData& dsd) {
  Object& picture = *sourceImage->object();
  picture.SetSize({dsd.m_fWidth, dsd.m_fHeight});
  // Mirrors by a negative x scale: a scale of 1.5 becomes -1.5 across and stays 1.5 upwards.
  picture.SetLocalScale({dsd.m_bFlip ? -dsd.m_fScale : dsd.m_fScale, dsd.m_fScale, 1});
  picture.SetLocalPosition({dsd.m_fOffsetX, dsd.m_fOffsetY, 0});
  picture.SetLocalAngles({0, 0, dsd.m_fRotationZ});
  if (sourceClip) sourceClip->UpdateSoftClipX(dsd.m_fSoftClipX);
}

// An overloaded name needs its signature here to tell which version is meant.
MEMBERS(BattlePreloadHeroBigImg, Component, lastPoolKey, cacheCount, (StartPreload, void()), CheckCachePool,
        GetImgAddress, PreloadHeroBigImg, ResetRectTrans, (GetPoolSprite, Ref<Sprite>(const std::string&) const))
