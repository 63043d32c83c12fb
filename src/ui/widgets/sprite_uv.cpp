#include "ui/widgets/sprite_uv.h"

#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/world.h"

void SpriteUV::OnEnable() { timer = timeInterval; }

void SpriteUV::Update() {
  if (timer <= 0) return;
  timer -= World::Current().clock.delta;
  float share = curve.At(std::clamp(1 - timer / timeInterval, 0.0f, 1.0f));
  Material& material = OwnMaterial();
  material.Set("_VOffset", startVert + share * vertDir);
  material.Set("_UOffset", startHori + share * horiDir);
  if (timer <= 0) object()->SetActive(false);
}

// Copies the material: it may be shared, like the gray one, and other images would slide as well.
Material& SpriteUV::OwnMaterial() {
  const Ref<Material>& given = spriteImage->material();
  if (!given || given != m_own) {
    m_own = given ? New<Material>(*given) : New<Material>();
    spriteImage->SetMaterial(m_own);
  }
  return *m_own;
}

MEMBERS(SpriteUV, Component, spriteImage, timeInterval, timer, curve, vertDir, horiDir, startVert, startHori, OnEnable,
        Update)
