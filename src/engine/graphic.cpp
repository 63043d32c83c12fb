/*
 * Holds what texts and pictures show and tells the layout how large they would like to be. Setters
 * whose value can change that size compare first and call MarkChanged only on a difference.
 * Colour, alpha, material and fill are stored without marking, since no PreferredSize here depends
 * on them. A text is measured from the list that Runs builds, so the text factor and the tags are
 * already applied when its size is found.
 */
#include "engine/graphic.h"

#include "engine/material.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "engine/style.h"

namespace {

float Brightness(Color color) { return 0.3f * color.r + 0.6f * color.g + 0.1f * color.b; }

// A colour tag may be too dark for the background: in a text with a light base colour, dark words are lightened.
void KeepReadable(List<TextRun>& runs, Color beside) {
  constexpr float kEnough = 0.55f;
  if (Brightness(beside) < kEnough) return;
  for (TextRun& run : runs) {
    if (!run.color) continue;
    const float brightness = Brightness(*run.color);
    // Blends just far enough towards white to reach the threshold: a brightness of 0.25 gives
    // (0.55 - 0.25) / (1 - 0.25) = 0.4, and 0.25 + 0.4 * 0.75 = 0.55. The divisor can't become 0,
    // because only values below 0.55 get here.
    if (brightness < kEnough)
      run.color = Lerp(*run.color, Color{1, 1, 1, 1}, (kEnough - brightness) / (1 - brightness));
  }
}

}  // namespace

void Graphic::SetColor(Color color) { m_color = color; }
void Graphic::SetAlpha(float alpha) { m_color.a = alpha; }
void Graphic::SetMaterial(Ref<Material> material) { m_material = std::move(material); }
Vector2 Graphic::PreferredSize(float) const { return {}; }

void Text::SetText(std::string_view text) {
  if (m_text == text) return;
  m_text = text;
  object()->MarkChanged();
}

void Text::SetSize(float size) {
  if (m_size == size) return;
  m_size = size;
  object()->MarkChanged();
}

List<TextRun> Text::Runs() const {
  TextRun plain{"", m_size * Style::TextFactor(), m_bold};
  if (m_rich) {
    List<TextRun> runs = ReadRichText(Markup(), plain, Style::TextFactor());
    // A visible outline with a brightness of 0.5 or more switches the lightening off, as dark
    // words stand out against it.
    if (m_outline.a == 0 || Brightness(m_outline) < 0.5f) KeepReadable(runs, m_color);
    return runs;
  }
  plain.text = WithoutLiteralMarks(m_text);
  return {plain};
}

std::string Text::Markup() const { return m_text; }

Vector2 Text::PreferredSize(float width) const { return Fonts::Arrange(Runs(), m_wraps ? width : 0)->size; }

void Image::SetFill(float fill) { m_fill = std::clamp(fill, 0.0f, 1.0f); }
Vector2 Image::PreferredSize(float) const { return m_sprite ? m_sprite->size() : Vector2(); }

void Image::SetSprite(Ref<Sprite> sprite) {
  if (m_sprite == sprite) return;
  m_sprite = std::move(sprite);
  object()->MarkChanged();
}

bool Image::LacksPicture() const {
  constexpr float kThickestLine = 12;
  Vector2 size = object()->Size();
  // White at any alpha counts as having no colour; the slightest tint ends that. A white area of
  // 300 x 12 still passes as a line, one of 300 x 13 doesn't.
  return !m_sprite && m_color.a > 0 && m_color == Color{1, 1, 1, m_color.a} && std::min(size.x, size.y) > kThickestLine;
}

void Image::SetNaturalSize() {
  if (m_sprite) object()->SetSize(m_sprite->size());
}

void RawImage::SetTexture(Ref<Texture> texture) {
  if (m_texture == texture) return;
  m_texture = std::move(texture);
  object()->MarkChanged();
}

Vector2 RawImage::PreferredSize(float) const {
  return m_texture ? Vector2{float(m_texture->width), float(m_texture->height)} : Vector2();
}

MEMBERS(Graphic, Component, m_color, m_takesPointer, m_material, SetColor, SetAlpha, SetMaterial)
MEMBERS(Text, Graphic, m_text, m_size, m_align, m_verticalAlign, m_rich, m_wraps, m_bold, m_outline, text, SetText,
        size, SetSize)
MEMBERS(Image, Graphic, m_sprite, m_fill, m_fillVertical, m_fillFromEnd, m_keepsAspect, m_radius, m_border,
        m_borderColor, m_shadow, fill, SetFill, sprite, SetSprite, SetNaturalSize)
MEMBERS(RawImage, Graphic, m_texture, texture, SetTexture)
