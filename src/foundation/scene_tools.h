// Small components and helpers that scenes share.
#pragma once

#include "engine/component.h"
#include "foundation/singleton_smart.h"

class GameObjectFind : public Component {
 public:
  // The parent itself or its first descendant with that name, depth first, inactive ones included; or null.
  static Object* FindHideChildGameObject(Object* parent, std::string_view name);
};

// Numbers that are given out once.
class GUIDMgr : public SingletonSmart<GUIDMgr> {
 public:
  uint32_t GenerateGUID();
  void Awake() override;

  uint32_t _guidGenerator = 10000;
};

class NeverSleep : public Component {  // neither does the screen
 public:
  void Start() override;
};

class DontDestroy : public Component {  // outlives scene changes
 public:
  void Awake() override;
};

class ClearCache : public Component {  // lets go of assets that nobody uses
 public:
  void Awake() override;
};

class ReloadLevel : public Component {
 public:
  void Execute();
};

class SelfRotate : public Component {
 public:
  void Update() override;
  float xRotate = 0, yRotate = 0, zRotate = 0;  // degrees a second
};

class GameObjectTracer : public Component {};

// Lines up the active children along x and puts the camera before their middle.
class AdjustHeroPos : public Component {
 public:
  void Update() override;
  float m_fUnitWidth = 3;
};

class GameTools {
 public:
  // Puts a picture, as JPEG, into the player's pictures; it takes the place of the last one.
  static void SavePhoto(const std::vector<uint8_t>& bytes);
};

class PhoneHelper {
 public:
  static void HandleInternetAccess();
  static bool IsAccessOK_Photo();
};
