// The third stage of a battle's preload: the animator controllers of all models, cached for each side across battles.
// A controller's path is its model's asset folder and a name such as "/Animator/Idle", without extension.
#pragma once

#include "engine/list.h"
#include "foundation/singleton_smart.h"

class AnimatorController;

class BattlePreloadAnimator : public SingletonSmart<BattlePreloadAnimator> {
 public:
  using Controllers = std::map<std::string, Ref<AnimatorController>>;

  void StartPreload(bool bFriend, bool bEnemy);
  bool IsPreloadFinish() const;
  // A copy for one fighter, from the cache or loaded at once; null when there is neither the asset nor a stand-in.
  Ref<AnimatorController> GetRunAC(bool bFriend, const std::string& strPath);
  const Controllers& Cached(bool bFriend) const;

  void AddPath(bool bFriend, const std::string& strAssetPath, bool bAll);
  void AddPetPath(bool bFriend, const std::string& strAssetPath);
  void AddFixedPath(bool bFriend, const std::string& strAssetPath, const std::string& strACName);
  void AddSkillPath(bool bFriend, const std::string& strAssetPath, uint32_t uiSkillId);
  Routine StartLoadAC();
  void LoadAC(bool bFriend, const std::string& strPath);
  bool CheckLoadAC(bool bFriend, const std::string& strPath) const;  // true when it isn't cached
  void AddAC(bool bFriend, const std::string& strPath, Ref<AnimatorController> controller);
  Routine StartLoadACAsync();
  Routine LoadACAsync(bool bFriend, std::string strPath);
  void Clear();  // keeps the caches
  void ClearFriend();
  void ClearEnemy();

  void Awake() override;

  bool m_bPreloadStart = false;

 private:
  struct Side {
    List<std::string> paths;  // of the current run
    Controllers cache;
  };
  void CollectPaths(bool bFriend);
  void EndRun();

  Side m_sides[2];  // by bFriend
};
