#include "boot/resources/sprite_components.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/sprite.h"

void AutoLoadSprite::Start() {
  if (!path.empty()) Get<Image>()->SetSprite(SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path));
}

void SplitAlpha::Awake() {
  sourceImage = Get<Image>();
  sourceImage->SetEnabled(false);
}

void SplitAlpha::Show() {
  Ref<Material> material = SpriteMgr::Instance()->GetSplitAlphaMaterial();
  material->Set("_MainTex", texRGB);
  material->Set("_AlphaTex", texAlpha);
  sourceImage->SetMaterial(material);
  sourceImage->SetEnabled(true);
}

MEMBERS(AutoLoadSprite, Component, path, Start)
MEMBERS(SplitAlpha, Component, sourceImage, texRGB, texAlpha, Show, Awake)
