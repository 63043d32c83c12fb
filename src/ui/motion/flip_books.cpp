/*
 * Advances pictures in several ways. ImageSequenece steps its index from a timer set in Start, and
 * UVBlink steps its own from Update; both wrap to zero. ImageShow instead derives its index from
 * the time passed since it was enabled, so a slow frame can skip an image. SpriteAnimation only
 * hands its numbers to a material in Awake and does nothing per frame.
 */
#include "ui/motion/flip_books.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/renderer.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "ui/fill.h"

namespace {

constexpr float kPictureSeconds = 0.05f;

}  // namespace

void ImageSequenece::Start() {
  if (!curImage) curImage = Get<Image>();
  spriteList = textureList;
  Invoke(&ImageSequenece::ChangeTexture, kPictureSeconds, kPictureSeconds);
}

void ImageSequenece::ChangeTexture() {
  if (spriteList.empty()) return;
  SetPicture(curImage, spriteList[curIndex]);
  if (++curIndex >= spriteList.size()) curIndex = 0;
}

void SpriteAnimation::Awake() {
  image = object()->GetOrAdd<Image>();
  Ref<Material> material = SpriteMgr::Instance()->GetSpriteAnimationMaterial();
  material->Set("_Row", row);
  material->Set("_Col", col);
  material->Set("_FrameCount", sumFrameCount);
  material->Set("_Speed", speed);
  image->SetMaterial(material);
}

void SpriteAnimation::Start() {
  if (!imagePath.empty()) image->SetSprite(SpriteMgr::Instance()->LoadSpriteBundleOrLocal(imagePath));
}

void ImageShow::Show(uint32_t index) {
  if (!m_ListImage.empty()) ShowOne(m_ListImage, std::min<size_t>(index, m_ListImage.size() - 1));
}

void ImageShow::OnEnable() {
  // Without a positive time per image the last one shows at once, and Update returns before it
  // would divide by that time.
  m_bStart = m_fDiffTime > 0;
  m_fStartTime = World::Current().clock.time;
  Show(m_bStart ? 0 : uint32_t(m_ListImage.size()));
}

void ImageShow::Update() {
  if (!m_bStart) return;
  // With three images of 0.5 s each, 1.2 s gives 2.4 and so index 2; at 1.5 s the value reaches 3
  // and the run stops.
  double passed = (World::Current().clock.time - m_fStartTime) / m_fDiffTime;
  m_bStart = passed < double(m_ListImage.size());
  Show(m_bStart ? uint32_t(std::max(passed, 0.0)) : uint32_t(m_ListImage.size()));
}

void UVBlink::Start() {
  auto renderer = Get<Renderer>();
  mat = renderer ? renderer->material() : nullptr;
  if (mat) mat->Set("_TexFrameCount", texCount);
}

void UVBlink::Update() {
  if (!mat) return;
  timer -= World::Current().clock.delta;
  // The timer begins at zero, so the first Update already flips, from index 0 to 1 when there are
  // three pictures.
  if (timer <= 0) {
    timer = timeInterval;
    if (++currentTexIndex >= texCount) currentTexIndex = 0;
    mat->Set("_CurTex", currentTexIndex);
  }
  mat->Set("_Alpha1", acurve.At(timeInterval > 0 ? (timeInterval - timer) / timeInterval : 0));
}

MEMBERS(ImageSequenece, Component, curImage, textureList, spriteList, curIndex, ChangeTexture, Start)
MEMBERS(SpriteAnimation, Component, image, imagePath, row, col, sumFrameCount, speed, Awake, Start)
MEMBERS(ImageShow, Component, m_ListImage, m_fDiffTime, m_bStart, m_fStartTime, Show, OnEnable, Update)
MEMBERS(UVBlink, Component, acurve, timeInterval, texCount, currentTexIndex, timer, mat, Start, Update)
