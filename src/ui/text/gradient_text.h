// Texts whose letters change their colour from top to bottom.
#pragma once

#include "engine/text_mesh.h"

// Over the height of the whole text.
class GradientText : public TextMeshEffect {
 public:
  void ModifyMesh(TextMesh& mesh) const override;

  Color topColor, bottomColor{0, 0, 0, 1};
};

// Within each line.
class Gradient3Text : public TextMeshEffect {
 public:
  void ModifyMesh(TextMesh& mesh) const override;
  // In steps of 1/255: the product of two parts divided by 256, rounded down.
  static Color Multiply(Color a, Color b);

  Color colorTop, colorCenter{0.5f, 0.5f, 0.5f, 1}, colorBottom{0, 0, 0, 1};
  bool MultiplyTextColor = false;
};

// Over the height of the whole text, with the middle colours close together.
class Gradient4Text : public TextMeshEffect {
 public:
  void ModifyMesh(TextMesh& mesh) const override;

  Color topColor, topDownColor{1, 0, 0, 1}, bottomUpColor{0, 1, 0, 1}, bottomColor{0, 0, 0, 1};
};
