// Objects of the lobby's scene without a behaviour of their own, for scripts to find.
#pragma once

#include "engine/camera.h"
#include "foundation/singleton_smart.h"

class CameraMgr : public SingletonSmart<CameraMgr> {
 public:
  void Awake() override;

  Live<Camera> mainCamera;
};

class PrefabMgr : public SingletonSmart<PrefabMgr> {};  // doesn't register itself
