/*
 * Animates a renderer by changing its material's tiling, offset or tint, or the scale of its
 * object. Most of the effects work out their state in Update from the world's clock and write it
 * through MaterialToChange. The scale effect instead leaves the timing to a tween that calls back
 * into it. Where only the offset changes, the tiling scale is read back from the material and
 * written again with it.
 */
#include "foundation/effects/mesh_effects.h"

#include "engine/world.h"

namespace {

float FrameTime() { return World::Current().clock.delta; }

// Without a renderer, returns an unused material, so that the effects need no check.
Material& MaterialToChange(const Component& effect) {
  auto renderer = effect.Get<Renderer>();
  if (renderer && renderer->material()) return *renderer->material();
  static Material unseen;
  return unseen;
}

void SetVisible(const Component& effect, bool visible) {
  if (auto renderer = effect.Get<Renderer>()) renderer->SetEnabled(visible);
}

}  // namespace

void MeshRendererFramePlay::OnEnable() {
  // Both counts are divisors, here and in ShowCell, so they must be at least 1.
  m_iXCount = std::max(m_iXCount, 1);
  m_iYCount = std::max(m_iYCount, 1);
  MaterialToChange(*this).SetTiling({{1.0f / float(m_iXCount), 1.0f / float(m_iYCount)}, {}});
  Hide();
  ShowCell(m_iStartIndex);
  // Drops a Show that still waits from an earlier enabling; it would end the new delay too soon.
  CancelInvoke();
  if (m_fDelayTime > 0)
    Invoke(&MeshRendererFramePlay::Show, m_fDelayTime);
  else
    Show();
}

void MeshRendererFramePlay::Show() {
  m_bShow = true;
  SetVisible(*this, true);
}
void MeshRendererFramePlay::Hide() {
  m_bShow = false;
  SetVisible(*this, false);
}

void MeshRendererFramePlay::Update() {
  if (!m_bShow) return;
  m_fCurTime += FrameTime();
  if (m_fCurTime < m_fPlayTime) return;
  int32_t next = (m_iCount + 1) % (m_iXCount * m_iYCount);
  // A loop goes back to the start index, not to cell 0. With 16 cells and a start at 4, it plays 4
  // to 15 and then 4 again. Without a loop, it plays 4 to 15, goes on with 0 to 3, and hides when
  // 4 comes up again.
  if (m_bLoop && next == 0) next = m_iStartIndex;
  if (!m_bLoop && next == m_iStartIndex)
    Hide();
  else
    ShowCell(next);
}

void MeshRendererFramePlay::ShowCell(int32_t cell) {
  m_iCount = cell;
  m_fCurTime = 0;
  // In a grid of 4 by 4, cell 5 is column 1, row 1. Offsets count rows from the bottom, so the row
  // becomes 2 and the offset 0.25, 0.5. In reverse the column is mirrored instead, which gives
  // 0.5, 0.25.
  int32_t column = cell % m_iXCount, row = cell / m_iXCount;
  if (m_bReverse)
    column = m_iXCount - 1 - column;
  else
    row = m_iYCount - 1 - row;
  Material& material = MaterialToChange(*this);
  material.SetTiling({material.tiling().scale, {float(column) / float(m_iXCount), float(row) / float(m_iYCount)}});
}

void MeshRendererSetColor::OnEnable() {
  m_fCurTime = 0;
  ShowColor();
}
void MeshRendererSetColor::Update() {
  m_fCurTime += FrameTime();
  if (m_bLoop && m_fCurTime >= m_fTime) m_fCurTime = 0;
  ShowColor();
}
void MeshRendererSetColor::ShowColor() {
  // A time of zero or less shows the end of the gradient at once and avoids the division.
  m_Color = Gradient.At(m_fTime > 0 ? m_fCurTime / m_fTime : 1);
  MaterialToChange(*this).Set("_TintColor", m_Color);
}

void MeshRendererSetScale::OnEnable() {
  // A tween from an earlier enabling would otherwise write the scale alongside the new one.
  m_Tweener.Stop();
  SetScale(m_fScaleStart);
  m_Tweener = Tween::Number(this, m_fScaleStart, m_fScaleEnd, m_fTime, [this](float scale) { SetScale(scale); });
  m_Tweener.Ease(m_Ease);
  if (m_bLoop) m_Tweener.Loops();
}
void MeshRendererSetScale::OnDisable() { m_Tweener.Stop(); }
void MeshRendererSetScale::SetScale(float value) {
  m_fScale = value;
  // Starts from the current scale, so that the axes that aren't chosen keep their size.
  Vector3 scale = object()->LocalScale();
  bool all = m_eScaleType == eScaleType::XYZ;
  if (all || m_eScaleType == eScaleType::X) scale.x = value;
  if (all || m_eScaleType == eScaleType::Y) scale.y = value;
  if (all || m_eScaleType == eScaleType::Z) scale.z = value;
  object()->SetLocalScale(scale);
}

void MeshRendererUVAnim::OnEnable() { MaterialToChange(*this).SetTiling({{m_fXTiling, m_fYTiling}, {0, 1}}); }
// An offset that passes 1 jumps to -1, and the other way round. The two lie whole textures apart,
// so on a repeating texture they look alike. The y speed is negated: a positive one lowers the
// offset.
void MeshRendererUVAnim::Update() {
  auto step = [](float& place, float speed) {
    place += speed * FrameTime();
    if (place > 1)
      place = -1;
    else if (place < -1)
      place = 1;
  };
  step(m_fX, m_fXSpeed);
  step(m_fY, -m_fYSpeed);
  Material& material = MaterialToChange(*this);
  material.SetTiling({material.tiling().scale, {m_fX, m_fY}});
}

void CT01_AnimationScrollTexture::Update() {
  Material& material = MaterialToChange(*this);
  // Taken from the clock and not summed up by frame, so objects with the same Speed stay in step
  // whenever they were enabled.
  material.SetTiling({material.tiling().scale, {0, -float(World::Current().clock.time * Speed)}});
}

void MirrorMaterial::Awake() { m_since = World::Current().clock.time; }
void MirrorMaterial::Update() {
  curTime = float(World::Current().clock.time - m_since);
  if (mirrorMat) mirrorMat->Set("_CurTime", curTime);
}

MEMBERS(MeshRendererFramePlay, Component, m_iXCount, m_iYCount, m_iStartIndex, m_fDelayTime, m_fPlayTime, m_bLoop,
        m_bReverse, m_fCurTime, m_iCount, m_bShow, Show, Hide)
MEMBERS(MeshRendererSetColor, Component, Gradient, m_fTime, m_bLoop, m_Color, m_fCurTime)
MEMBERS(MeshRendererSetScale, Component, m_eScaleType, m_fScaleStart, m_fScaleEnd, m_fTime, m_Ease, m_fScale, m_bLoop)
MEMBERS(MeshRendererUVAnim, Component, m_fXTiling, m_fYTiling, m_fXSpeed, m_fYSpeed, m_fX, m_fY)
MEMBERS(CT01_AnimationScrollTexture, Component, Speed)
MEMBERS(MirrorMaterial, Component, mirrorMat, curTime)
