/*
 * Shrinks the picture to a quarter of its width and height, blurs it in four rounds and draws the
 * result to the destination.
 */
#include "ui/motion/vague_tool.h"

namespace {

enum Pass { kShrink, kUpwards, kAcross };
constexpr int kShrunkBy = 4, kRounds = 4;

}  // namespace

bool VagueTool::Blurs() const { return isBegin && modelMaterial; }

void VagueTool::OnRenderImage(const Ref<RenderTexture>& source, const Ref<RenderTexture>& destination) {
  if (!Blurs()) return Draw({*source, *destination});
  source->smooth = true;
  Ref<RenderTexture> current = source;
  auto draw = [&](Pass pass) {
    // Each pass gets a new texture, so none reads the one it writes. The size comes from the
    // source: 1920 by 1080 stays 480 by 270 throughout.
    auto next = New<RenderTexture>(source->width / kShrunkBy, source->height / kShrunkBy);
    Draw({*current, *next, modelMaterial.get(), pass});
    current = next;
  };
  modelMaterial->Set("_DownSampleValue", 1.0f / kShrunkBy);
  draw(kShrink);
  for (int round = 0; round < kRounds; ++round) {
    // Gives 0.25, 1.25, 2.25 and 3.25 over the four rounds.
    modelMaterial->Set("_DownSampleValue", float(round) + 1.0f / kShrunkBy);
    draw(kUpwards);
    draw(kAcross);
  }
  Draw({*current, *destination});
}

MEMBERS(VagueTool, Component, isBegin, modelMaterial)
