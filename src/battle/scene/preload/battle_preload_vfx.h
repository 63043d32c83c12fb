// The last stage of a battle's preload: one inactive instance of each effect that the battle will need, to be copied
// when it plays. Effects are keyed by the path of their visual, without extension.
#pragma once

#include "engine/list.h"
#include "foundation/hero_types.h"
#include "foundation/singleton_smart.h"

namespace Protocol {
struct GameHeroInfo;
}

std::string ColorSuffix(eColor color);                          // "_R" for red; empty for no colour
std::string EnterEffectOf(const Protocol::GameHeroInfo& info);  // empty for a fighter without a row

class BattlePreloadVFX : public SingletonSmart<BattlePreloadVFX> {
 public:
  enum class ePreloadVFXType { Common, Friend, Enemy, Scroll };
  struct Pool {
    List<std::string> paths;  // to load
    std::map<std::string, Live<Object>> instances;
  };

  void StartPreload(bool bCommon, bool bFriend, bool bEnemy);
  bool IsPreloadFinish() const;
  void StartPreloadScroll(bool bFriend, uint32_t uiScrollId);
  // Both give a new active object, or null: a copy of the cached instance, and one from the asset.
  Object* GetPreloadVFX(const std::string& strPath) const;
  Object* GetResouresLoadVFX(const std::string& strPath) const;

  void PreloadCommonVFX();
  void PreloadSkillVFX(bool bFriend);
  void PreloadEnterVFX(bool bFriend);
  void AddPreloadPathVFX(ePreloadVFXType type, const std::string& strVFXName);
  void AddPreloadAnimatorVFX(ePreloadVFXType type, const std::string& strVFXName, const std::string& strAnimatorPath);
  void AddPreloadVFX(ePreloadVFXType type, const std::string& strPath, Object* go);
  Routine StartLoadVFXAsync();
  void StartLoadVFXScroll();
  void StartLoadVFXCommon();

  void Clear();  // all but the common ones
  void ClearFriend();
  void ClearEnemy();
  void ClearScroll();
  void ClearCommon();

  void Awake() override;

  bool m_bPreloadStart = false;

 private:
  Pool& At(ePreloadVFXType type);
  Object* Load(ePreloadVFXType type, const std::string& path);
  void AddWithFollowUp(ePreloadVFXType type, const std::string& name, const std::string& animatorPath);
  void ClearPool(ePreloadVFXType type);

  std::array<Pool, 4> m_pools;
};
