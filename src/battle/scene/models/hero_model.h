// The component on the root of every hero, monster and pet model: its anchor points, and the looks that a battle gives
// it. A model faces along its x axis.
#pragma once

#include "engine/component.h"
#include "engine/list.h"
#include "foundation/hero_types.h"

class Renderer;

// Keeps the head bone at its scale, whatever the animation does.
class AdjustHeadScale : public Component {
 public:
  void LateUpdate() override;

  float m_fValue = 1;
};

class HeroModel : public Component {
 public:
  static constexpr uint32_t kPetIndex = 0xFFFFFFFF;
  static constexpr float c_fSelectedPower = 1.5f, c_fUnSelectedPower = 1;

  void ShowScanline(bool flag);
  void Freeze(bool flag);
  void OnSelected(bool bSelected);
  void SetTransparent(bool flag, float fadeTime);
  // Multiplies the model by `main` and lays `mask` over it, as strongly as its alpha.
  void SetTint(Color main, Color mask);
  void CopyMat();
  Object* HitPoint() const;  // the model itself where it has none
  bool IsHero() const;
  bool IsPet() const;

  void Start() override;
  void Update() override;

  uint32_t guid = 0;
  std::string m_strAssetPath;  // its controllers lie below this folder
  std::string m_skinType = "default";
  Live<Object> bindObject, jobSource, bodyMeshObject, bodyVFXPoint, projectTile_Point, hitPoint, lookAt, rootMovePoint;
  Live<Object> rootCamera, hand_LPoint, hand_RPoint, leg_LPoint, leg_RPoint, head_Point;
  Live<AdjustHeadScale> m_ahs;
  eColor heroColor{};
  float m_fBodyRadius = 0.8f;
  List<Live<Renderer>> rendererList;
  bool needScanLine = false;
  bool needTransparent = false;
  float transparentFadeTime = 0, transparentFadeTimer = 0;
  bool transparentUpdate = false;
  bool m_bSelected = false;
  uint32_t m_HeroIndex = kPetIndex;
  bool m_bFriend = true;
  List<Live<Object>> m_ListBindVFX;  // hidden while the model is invisible
  float m_fBodyScale = 1, m_fHeadScale = 1;
  Color freezeColor{0, 184 / 255.0f, 1, 163 / 255.0f};
  Color defaultColor{1, 1, 1, 0};

 private:
  template <class Change>
  void ChangeMaterials(Change change);
  void SetBlending(bool blending);
  void SetAlpha(float alpha, bool drawn);
};
