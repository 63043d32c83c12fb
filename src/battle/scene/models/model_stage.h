// Shows one model in a screen. Put it beside a RawImage, give that a size, and call Show:
//
//   <object name="stage" class="RawImage ModelStage" width="600" height="700"/>
//   stage->ShowHero(hero->heroId, hero->currentSkin);
//
// The model stands far from everything else, before a camera of its own that draws into the image. What lies behind the
// image shows through.
#pragma once

#include "engine/component.h"

class HeroModel;
struct HeroModelCreateData;

class ModelStage : public Component {
 public:
  // Each replaces the model shown so far, and leaves the stage empty where a row is missing.
  void ShowHero(uint32_t heroId, uint32_t skinIndex);  // with the skin's lobby effect
  void ShowNpc(uint32_t npcId);
  void ShowPet(uint32_t petId);
  void Show(const HeroModelCreateData& request);
  void Clear();
  // Plays one of the model's controllers ("Skill_01", "Enter", "Win", ...), and then its idle one again.
  void Play(const std::string& controller);
  void PlayIdle();
  const Live<HeroModel>& model() const { return m_model; }
  Object& Floor();  // what the model stands on; a screen that makes its own models may put them here

  void OnEnable() override;
  void OnDisable() override;
  void OnDestroy() override;

  float m_viewHeight = 2.9f;  // units of the world from the image's lower edge to its upper one; a hero is 2 high
  bool m_facesLeft = false;

 private:
  Live<Object> m_set;  // camera and floor
  Live<Object> m_floor;
  Live<HeroModel> m_model;
};
