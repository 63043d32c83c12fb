// The visible components of the interface: texts and pictures. Change them through the setters, which mark the object
// for layout when the value differs.
#pragma once

#include "engine/component.h"

class Material;
class Sprite;
class Texture;
struct TextRun;

class Graphic : public Component {
 public:
  const Color& color() const { return m_color; }
  void SetColor(Color color);
  void SetAlpha(float alpha);
  const Ref<Material>& material() const { return m_material; }
  void SetMaterial(Ref<Material> material);

  // The preferred size of the content at that width (0: unlimited); zero when it has no preference.
  virtual Vector2 PreferredSize(float width) const;

  bool m_takesPointer = true;
  Color m_color;
  Ref<Material> m_material;
};

enum class TextAlign { Left, Center, Right };
enum class VerticalAlign { Top, Middle, Bottom };

class Text : public Graphic {
 public:
  const std::string& text() const { return m_text; }
  void SetText(std::string_view text);
  float size() const { return m_size; }
  void SetSize(float size);
  Vector2 PreferredSize(float width) const override;
  // The input for Fonts::Arrange: tags parsed, sizes multiplied by Style::TextFactor().
  List<TextRun> Runs() const;

  std::string m_text;
  float m_size = 32;  // in units of the reference resolution; shown times Style::TextFactor()
  TextAlign m_align = TextAlign::Left;
  VerticalAlign m_verticalAlign = VerticalAlign::Middle;
  bool m_rich = true;   // parses tags; see Literal in rich_text.h for words from outside
  bool m_wraps = true;  // over the width of the rectangle
  bool m_bold = false;
  Color m_outline{0, 0, 0, 0};

 protected:
  virtual std::string Markup() const;  // the string in which tags are parsed
};

// A picture, or without a sprite a plain area in its colour.
class Image : public Graphic {
 public:
  const Ref<Sprite>& sprite() const { return m_sprite; }
  void SetSprite(Ref<Sprite> sprite);
  void SetNaturalSize();  // the sprite's own
  // Whether it is drawn as a placeholder: it has neither a sprite nor a colour of its own, and is more than a line.
  bool LacksPicture() const;
  float fill() const { return m_fill; }
  void SetFill(float fill);
  Vector2 PreferredSize(float width) const override;  // the sprite's own size

  Ref<Sprite> m_sprite;
  float m_fill = 1;             // the share that is drawn, from the left edge
  bool m_fillVertical = false;  // from the bottom instead
  bool m_fillFromEnd = false;   // from the opposite edge: the right, or the top
  bool m_keepsAspect = false;
  float m_radius = 0;  // of round corners
  float m_border = 0;  // width of the frame, inside the rectangle
  Color m_borderColor;
  float m_shadow = 0;  // how far a shadow reaches beyond the rectangle
};

// A texture as it is: what a camera draws or a film shows.
class RawImage : public Graphic {
 public:
  const Ref<Texture>& texture() const { return m_texture; }
  void SetTexture(Ref<Texture> texture);
  Vector2 PreferredSize(float width) const override;  // the texture's own size

  Ref<Texture> m_texture;
};
