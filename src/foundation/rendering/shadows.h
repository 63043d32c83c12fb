// Shadows of models, and pictures thrown onto them. They tell the shaders where light and camera stand.
#pragma once

#include "engine/camera.h"
#include "engine/renderer.h"
#include "foundation/singleton_smart.h"

// A flat shadow on the ground below a model.
class PlaneShadow : public Component {
 public:
  void Init(Object* light);
  void Update() override;

  Ref<Material> planeShadowMatSource;
  List<Live<SkinnedMeshRenderer>> buildShadowRendererList;
  bool isInited = false;
  Live<Object> targetObject, currentLightObject;
};

// The camera that looks from the light and writes how far it sees.
class ShadowMgr : public SingletonSmart<ShadowMgr> {
 public:
  void Awake() override;
  void Update() override;

  Ref<RenderTexture> shadowRenderTexture;
  Live<Camera> lightCamera;
  std::string depthMapShader;
  float cPower = 0;
};

class ShadowReceiver : public Component {
 public:
  void Start() override;
  void LateUpdate() override;

  Live<Renderer> currentRender;
  Live<Camera> _lightCamera;
};

// Throws the pictures of a texture, one after another, from a camera onto a renderer.
class ProjectionUV : public Component {
 public:
  void Start() override;
  void Update() override;

  Live<Renderer> obj_renderer;
  Live<Camera> obj_camera;
  int32_t frameCount = 0;
  float frameInterval = 0;
  float frameTimer = -1;
  int32_t currentFrame = 0;
};
