// Rows, columns and grids. They position their children; all other objects are positioned by their anchors. A length
// that isn't fixed follows the content. Only what has changed is laid out again.
#pragma once

#include <span>

#include "engine/component.h"
#include "engine/graphic.h"
#include "engine/rectangle.h"
#include "engine/world.h"

// An object's layout constraints, apart from its width and height.
class LayoutItem : public Component {
 public:
  void SetIgnored(bool ignored);

  float m_minWidth = 0, m_minHeight = 0;
  // 0: no limit; Length::kFill: the parent's size, for an object in a column or outside any group.
  float m_maxWidth = Length::kFill, m_maxHeight = 0;
  float m_share = 1;       // of the space that several objects fill
  bool m_ignored = false;  // skipped by its row, column or grid, and positioned by its anchors
};

struct Padding {
  float left = 0, top = 0, right = 0, bottom = 0;
};
template <>
struct Convert<Padding> {
  static Value To(const Padding& padding);
  static Padding From(const Value& value);  // one number, two (sides, top and bottom) or all four
};

class LayoutGroup : public Component {
 public:
  float Spacing() const { return m_spacing; }
  void SetSpacing(float spacing);
  void SetPadding(Padding padding);
  // Runs the pending layout now instead of at the end of the frame.
  void LayOut();
  void OnEnable() override;
  void OnDisable() override;

  using Children = std::span<Object* const>;
  virtual Wish WidthWish(Children children) const = 0;  // both without the padding
  virtual Wish HeightWish(Children children, float width) const = 0;
  virtual void Place(Children children, Vector2 size) const = 0;

  float m_spacing = 0;
  Padding m_padding;
  TextAlign m_align = TextAlign::Left;
  VerticalAlign m_verticalAlign = VerticalAlign::Top;
};

// One after another, from left to right or from top to bottom.
class LineLayout : public LayoutGroup {
 public:
  Wish WidthWish(Children children) const override;
  Wish HeightWish(Children children, float width) const override;
  void Place(Children children, Vector2 size) const override;

  bool m_vertical = false;

 private:
  std::vector<float> Widths(Children children, float width) const;
};

// Equal cells, line by line.
class GridLayout : public LayoutGroup {
 public:
  Wish WidthWish(Children children) const override;
  Wish HeightWish(Children children, float width) const override;
  void Place(Children children, Vector2 size) const override;

  int m_columns = 0;         // 0: as many as there is room for
  float m_cellWidth = 0;     // 0: the columns share the width
  float m_cellHeight = 0;    // 0: the highest content
  float m_lineSpacing = -1;  // below 0: the same as between the columns

 private:
  int Columns(Children children, float width) const;
  float CellWidth(float width, int columns) const;
  float CellHeight(Children children, float cell_width) const;
  float LineSpacing() const { return m_lineSpacing < 0 ? m_spacing : m_lineSpacing; }
};

class Layout : public System {
 public:
  void Run(Phase phase) override;
  int Order() const override;
  // Places everything that has changed.
  void Now();

  // An object's preferred size.
  static Wish Width(Object& object);
  static Wish Height(Object& object, float width);
  static float Share(Object& object);
  static float Most(Object& object, float LayoutItem::*limit);  // 0: no limit
  static bool MayOverflow(Object& object);                      // to the sides of its column
  // Positions a child of a group, relative to the upper left corner of its parent.
  static void Put(Object& child, Vector2 corner, Vector2 size);

  static bool IsIgnored(Object& object);

 private:
  static Rectangle& Learn(Object& object);  // caches the components that affect layout
  static LayoutGroup* GroupOf(Object& object);
  static bool IsFree(Object& object);
  static void FitFree(Object& object);
  static void Arrange(Object& object);
  static Wish Limited(Wish wish, float least, float most);

  Vector2 m_screen;
  float m_text_factor = 1;
};
