// Shows the loading screens and loads scenes behind them.
#pragma once

#include "foundation/singleton_smart.h"

class CanvasLoading;

class LoadingMgr : public SingletonSmart<LoadingMgr> {
 public:
  void ShowPvE();
  void ShowPvP(bool showRank);  // both sides of the battle that comes
  void Hide();

  void SetProgress(float progress);  // from 0 to 1
  // The steps in which a battle gets ready, each from 0 to 1.
  void PreloadModelSetProgress(float progress);
  void PreloadAnimatorSetProgress(float progress);
  void PreloadVFXSetProgress(float progress);

  // Loads the scene that is wanted next, after `delay` seconds.
  void EndShowAsync(float delay);

  void Awake() override;

  Live<CanvasLoading> rootCanvas;  // made on first use
  float m_fLoadingSpeed = 2;       // whole bars a second, at most

 private:
  CanvasLoading& Screen();
  Routine Load(float delay);
  Routine LoadNormal(std::string scene);
  Routine LoadBattle(std::string scene);
};
