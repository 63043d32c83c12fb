/*
 * Feeds the materials behind effects that cover the whole picture. RadialBlur shows its mask and
 * passes on where and how strongly to blur, while BloomCustom runs the camera's picture through
 * several draws by way of two small textures. RadialBlur and ShaderMgr make themselves the shared
 * instance in Awake, so others can reach them only after that.
 */
#include "foundation/rendering/screen_effects.h"

void RadialBlur::Awake() {
  SetInstance(this, false);
  ShowMask(true);
  ShowMask(false);
}
void RadialBlur::Start() {
  // How far along the ray from the centre the shader looks, in pairs to both sides.
  material->Set("samples", std::vector{-0.08f, -0.05f, -0.03f, -0.02f, -0.01f, 0.01f, 0.02f, 0.03f, 0.05f, 0.08f});
}
void RadialBlur::ShowMask(bool flag) { radialMaskObject->SetActive(flag); }
void RadialBlur::SetParameter(float center_x, float center_y, float strength, float dist) {
  material->Set("_Center", Color{center_x, center_y, 1, 1});
  material->Set("fSampleStrength", strength);
  SetParameterDist(dist);
}
void RadialBlur::SetParameterDist(float dist) { material->Set("fSampleDist", dist); }

void BloomCustom::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
  // Without a material the picture is passed on unchanged.
  if (!bloomMaterial) return Draw({*source, *destination});
  enum Pass { kBrightParts, kBlur, kTogether };
  // Shifting halves both sides downSample times: 1920 by 1080 with 2 becomes 480 by 270.
  auto small = [&] { return New<RenderTexture>(source->width >> downSample, source->height >> downSample); };
  Ref<RenderTexture> first = small(), second = small();
  Draw({*source, *first});
  bloomMaterial->Set("_colorThreshold", colorThreshold);
  // From here the two small textures take turns, as a draw reads one while it fills the other. The
  // bright parts land in second, the blur with an offset in y in first, and the blur in x in
  // second again.
  Draw({*first, *second, bloomMaterial.get(), kBrightParts});
  bloomMaterial->Set("_offsets", Color{0, float(samplerScale), 0, 0});
  Draw({*second, *first, bloomMaterial.get(), kBlur});
  bloomMaterial->Set("_offsets", Color{float(samplerScale), 0, 0, 0});
  Draw({*first, *second, bloomMaterial.get(), kBlur});
  // second now holds the finished blur, which the last draw joins with the source in its full
  // size.
  bloomMaterial->Set("_BlurTex", Ref<Texture>(second));
  bloomMaterial->Set("_bloomColor", Color());
  bloomMaterial->Set("_bloomFactor", bloomFactor);
  Draw({*source, *destination, bloomMaterial.get(), kTogether});
}

void ShaderMgr::Awake() { SetInstance(this, false); }
// With a copy, callers can set values without changing bloomMat or each other's material.
Ref<Material> ShaderMgr::GetBloomMaterial() const { return New<Material>(*bloomMat); }

MEMBERS(RadialBlur, Component, radialMaskObject, material, ShowMask, SetParameter, SetParameterDist)
MEMBERS(BloomCustom, Component, downSample, samplerScale, colorThreshold, bloomMaterial, bloomFactor)
MEMBERS(ShaderMgr, Component, bloomMat, GetBloomMaterial)
