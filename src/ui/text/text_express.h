// A text with items' pictures in it, each named by a tag:
// <quad name=Sword size=30 width=1 x=0 y=-2 />, x and y moving all pictures of the text by those of the last tag.
#pragma once

#include "engine/graphic.h"

class TextExpress : public Text {
 public:
  void UpdateQuadImage();
  void LateUpdate() override;

  List<Live<Image>> m_ImagesPool;     // kept for the next text
  List<int32_t> m_ImagesVertexIndex;  // of each tag: 4 times the 16-bit units before it
  float Offx = 0, Offy = 0;

 protected:
  virtual Ref<Sprite> IconOf(std::string_view name) const;

 private:
  Image& PooledImage(size_t number);
  void PlaceImages();

  // What the pictures were last placed for.
  std::string m_placedText;
  Vector2 m_placedSize{-1, -1};
  float m_placedLetters = 0;
};
