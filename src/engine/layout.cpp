/*
 * Calculates how a group arranges its children in a row, a column or a grid. A group tells its
 * wish for the width, then for the height at a given width, and Place finally puts the children.
 * Measuring and placing go through the same helpers, Widths for lines and Columns, CellWidth and
 * CellHeight for grids, so that both come to the same sizes. Sizes here are those inside the
 * padding; Place adds only its left and top. Changes just mark the object, while LayOut asks the
 * layout system to work at once.
 */
#include "engine/layout.h"

#include <numeric>

#include "engine/style.h"

namespace {

// What one of several neighbours asks for.
struct Claim {
  Wish wish;
  float share = 0;  // of what the others leave; 0: wants no more than its wish
  float most = 0;   // 0: no limit
};

// Gives each its length so that together they take up `space`, as far as their wishes allow.
std::vector<float> Divide(std::span<const Claim> claims, float space) {
  float least = 0, wanted = 0, shares = 0;
  for (const Claim& claim : claims) {
    least += claim.wish.least;
    // Who takes a share of the rest is counted with its least only, so it doesn't squeeze the
    // others for the sake of its preferred length.
    wanted += claim.share > 0 ? claim.wish.least : claim.wish.preferred;
    shares += claim.share;
  }
  // -1 marks a length that isn't settled yet.
  std::vector<float> lengths(claims.size(), -1);
  // How far the others get from their least (0) to their preferred length (1). Two claims from 50
  // to 150 in a space of 200 give (200 - 100) / (300 - 100) = 0.5, so 100 each. If even the least
  // don't fit, it is 0 and they overflow. The 1e-3 avoids a division by zero where nothing can
  // shrink.
  float squeeze = wanted > space ? std::max(0.0f, space - least) / std::max(wanted - least, 1e-3f) : 1;
  for (size_t i = 0; i < claims.size(); ++i)
    if (claims[i].share <= 0) {
      lengths[i] = Lerp(claims[i].wish.least, claims[i].wish.preferred, squeeze);
      space -= lengths[i];
    }
  // Whose share lies beyond its limits takes the limit, and the others divide the rest.
  for (bool again = true; again;) {
    // Settling one claim changes the rest for all others, hence another round. With a space of 300
    // and two equal shares, the first limited to 100, both would get 150; the first takes 100, and
    // the second then gets 200. Each further round needs a newly settled claim, so the loop ends.
    again = false;
    for (size_t i = 0; i < claims.size(); ++i) {
      float length = space * claims[i].share / shares, least = claims[i].wish.least, most = claims[i].most;
      // Settled claims are tested first, which matters once no shares are left: `length` is then
      // the result of a division by zero and must not be used.
      if (lengths[i] >= 0 || (length >= least && (most <= 0 || length <= most))) continue;
      lengths[i] = length < least ? least : most;
      space -= lengths[i];
      shares -= claims[i].share;
      again = true;
    }
  }
  for (size_t i = 0; i < claims.size(); ++i)
    if (lengths[i] < 0) lengths[i] = std::max(0.0f, space * claims[i].share / shares);
  return lengths;
}

// Without the test, count - 1 would wrap around to a huge number for an empty group. Four children
// with a spacing of 10 have gaps of 30.
float Gaps(size_t count, float spacing) { return count > 0 ? spacing * float(count - 1) : 0; }

void AddUp(Wish& sum, Wish wish) {
  sum.least += wish.least;
  sum.preferred += wish.preferred;
}

void KeepLarger(Wish& largest, Wish wish) {
  largest.least = std::max(largest.least, wish.least);
  largest.preferred = std::max(largest.preferred, wish.preferred);
}

// Relies on the order of the enum values: 0, 0.5 and 1 are the part of the free space that goes
// before the content.
float Fraction(TextAlign align) { return float(align) / 2; }
float Fraction(VerticalAlign align) { return float(align) / 2; }

// How wide a child of a column gets.
float WidthInColumn(Object& child, float width) {
  float wanted = child.Lengths().x, most = Layout::Most(child, &LayoutItem::m_maxWidth);
  // A child with a width of its own keeps it, cut to the column unless it may overflow. One that
  // fills or is automatic takes the whole column up to its m_maxWidth.
  if (wanted != Length::kFill && wanted != Length::kAuto) {
    float preferred = Layout::Width(child).preferred;
    return Layout::MayOverflow(child) ? preferred : std::min(preferred, width);
  }
  return most > 0 ? std::min(width, most) : width;
}

}  // namespace

void LayoutItem::SetIgnored(bool ignored) {
  if (m_ignored == ignored) return;
  m_ignored = ignored;
  object()->MarkChanged();
  // The parent has to be arranged anew as well, because the siblings move up or make room.
  if (Object* parent = object()->parent()) parent->MarkChanged();
}

Value Convert<Padding>::To(const Padding& padding) {
  return Values{padding.left, padding.top, padding.right, padding.bottom};
}

Padding Convert<Padding>::From(const Value& value) {
  float numbers[4];
  // Tries one number, then two, then four; only the last failure reaches the caller. One stands
  // for all sides, two for horizontal and vertical: 10 and 20 give left 10, top 20, right 10,
  // bottom 20. Four are left, top, right and bottom.
  for (size_t count : {1, 2, 4}) try {
      value.ToNumbers(numbers, count);
      float top = count > 1 ? numbers[1] : numbers[0];
      return count == 4 ? Padding{numbers[0], top, numbers[2], numbers[3]} : Padding{numbers[0], top, numbers[0], top};
    } catch (const CannotConvert&) {
      if (count == 4) throw;
    }
  return {};
}

void LayoutGroup::SetSpacing(float spacing) {
  if (m_spacing == spacing) return;
  m_spacing = spacing;
  object()->MarkChanged();
}

void LayoutGroup::SetPadding(Padding padding) {
  m_padding = padding;
  object()->MarkChanged();
}

void LayoutGroup::LayOut() { World::Current().Get<Layout>().Now(); }

void LayoutGroup::OnEnable() {
  World::Current().Get<Layout>();  // creates the layout system
  object()->MarkChanged();
}

void LayoutGroup::OnDisable() { object()->MarkChanged(); }

std::vector<float> LineLayout::Widths(Children children, float width) const {
  std::vector<float> widths;
  // In a column the children don't compete for the width, so each is measured for itself.
  if (m_vertical) {
    for (Object* child : children) widths.push_back(WidthInColumn(*child, width));
    return widths;
  }
  std::vector<Claim> claims;
  for (Object* child : children)
    claims.push_back({Layout::Width(*child), child->Lengths().x == Length::kFill ? Layout::Share(*child) : 0,
                      Layout::Most(*child, &LayoutItem::m_maxWidth)});
  // The gaps are taken off first: three children in 320 with a spacing of 10 divide 300.
  return Divide(claims, width - Gaps(children.size(), m_spacing));
}

Wish LineLayout::WidthWish(Children children) const {
  Wish wish;
  for (Object* child : children)
    m_vertical ? KeepLarger(wish, Layout::Width(*child)) : AddUp(wish, Layout::Width(*child));
  float gaps = m_vertical ? 0 : Gaps(children.size(), m_spacing);
  return {wish.least + gaps, wish.preferred + gaps};
}

Wish LineLayout::HeightWish(Children children, float width) const {
  // The widths come first because a height can depend on them, as with a text that wraps.
  std::vector<float> widths = Widths(children, width);
  Wish wish;
  for (size_t i = 0; i < children.size(); ++i) {
    Wish height = Layout::Height(*children[i], widths[i]);
    m_vertical ? AddUp(wish, height) : KeepLarger(wish, height);
  }
  float gaps = m_vertical ? Gaps(children.size(), m_spacing) : 0;
  return {wish.least + gaps, wish.preferred + gaps};
}

void LineLayout::Place(Children children, Vector2 size) const {
  std::vector<float> widths = Widths(children, size.x), heights;
  std::vector<Claim> claims;
  for (size_t i = 0; i < children.size(); ++i) {
    Wish height = Layout::Height(*children[i], widths[i]);
    // Along a column, filling means a share of the rest; across a row it means the full height.
    bool fills = children[i]->Lengths().y == Length::kFill;
    if (m_vertical)
      claims.push_back(
          {height, fills ? Layout::Share(*children[i]) : 0, Layout::Most(*children[i], &LayoutItem::m_maxHeight)});
    else
      heights.push_back(fills ? size.y : std::min(height.preferred, size.y));
  }
  if (m_vertical) heights = Divide(claims, size.y - Gaps(children.size(), m_spacing));

  auto& lengths = m_vertical ? heights : widths;
  float used = Gaps(children.size(), m_spacing) + std::accumulate(lengths.begin(), lengths.end(), 0.0f);
  // Only what is left over is distributed: 140 used of 200 starts at 30 when centred. If the
  // children overflow, the value is negative, and centred ones stick out equally at both ends.
  float along = m_vertical ? Fraction(m_verticalAlign) * (size.y - used) : Fraction(m_align) * (size.x - used);
  for (size_t i = 0; i < children.size(); ++i) {
    Vector2 corner = m_vertical ? Vector2{Fraction(m_align) * (size.x - widths[i]), along}
                                : Vector2{along, Fraction(m_verticalAlign) * (size.y - heights[i])};
    Layout::Put(*children[i], corner + Vector2{m_padding.left, m_padding.top}, {widths[i], heights[i]});
    along += lengths[i] + m_spacing;
  }
}

int GridLayout::Columns(Children children, float width) const {
  if (m_columns > 0) return m_columns;
  // With neither a number of columns nor a cell width, all children stand in one line. The result
  // is at least 1 even for an empty group, since the callers divide by it.
  if (m_cellWidth <= 0) return std::max(1, int(children.size()));
  // One spacing is added because the last column has none after it: a width of 320 with cells of
  // 100 and a spacing of 10 gives 330.01 / 110, so 3. The 0.01 keeps a column that just fits from
  // being lost to rounding.
  return std::max(1, int((width + m_spacing + 0.01f) / (m_cellWidth + m_spacing)));
}

float GridLayout::CellWidth(float width, int columns) const {
  if (m_cellWidth > 0) return m_cellWidth;
  return std::max(0.0f, (width - Gaps(size_t(columns), m_spacing)) / float(columns));
}

float GridLayout::CellHeight(Children children, float cell_width) const {
  if (m_cellHeight > 0) return m_cellHeight;
  float height = 0;
  // The tallest child sets the height of every cell, measured at the width of the cell.
  for (Object* child : children) height = std::max(height, Layout::Height(*child, cell_width).preferred);
  return height;
}

Wish GridLayout::WidthWish(Children children) const {
  float cell = m_cellWidth;
  if (cell <= 0)
    for (Object* child : children) cell = std::max(cell, Layout::Width(*child).preferred);
  // Without a fixed number of columns, the preferred width has all children side by side.
  size_t columns = m_columns > 0 ? size_t(m_columns) : children.size();
  float whole = cell * float(columns) + Gaps(columns, m_spacing);
  // Fixed columns of fixed width can't shrink, so the least is the whole. Otherwise it is a single
  // cell, or 0 if the cell width is open.
  return {m_columns > 0 && m_cellWidth > 0 ? whole : m_cellWidth, whole};
}

Wish GridLayout::HeightWish(Children children, float width) const {
  int columns = Columns(children, width);
  // Rounds up: 7 children in 3 columns need (7 + 2) / 3 = 3 lines.
  size_t lines = (children.size() + size_t(columns) - 1) / size_t(columns);
  float height = float(lines) * CellHeight(children, CellWidth(width, columns)) + Gaps(lines, LineSpacing());
  return {height, height};
}

void GridLayout::Place(Children children, Vector2 size) const {
  int columns = Columns(children, size.x);
  Vector2 cell{CellWidth(size.x, columns), 0};
  // Has to follow the width, on which the children's heights depend.
  cell.y = CellHeight(children, cell.x);
  // Counts full lines, so a shorter last line starts at the same left edge as those above it.
  float used = float(columns) * cell.x + Gaps(size_t(columns), m_spacing);
  Vector2 start{m_padding.left + Fraction(m_align) * (size.x - used), m_padding.top};
  for (size_t i = 0; i < children.size(); ++i) {
    Vector2 place{float(int(i) % columns), float(int(i) / columns)};
    Layout::Put(*children[i], start + place * Vector2{cell.x + m_spacing, cell.y + LineSpacing()}, cell);
  }
}

MEMBERS(LayoutItem, Component, m_minWidth, m_minHeight, m_maxWidth, m_maxHeight, m_share, m_ignored, SetIgnored)
MEMBERS(LayoutGroup, Component, m_spacing, m_padding, m_align, m_verticalAlign, Spacing, SetSpacing, SetPadding, LayOut)
MEMBERS(LineLayout, LayoutGroup, m_vertical)
MEMBERS(GridLayout, LayoutGroup, m_columns, m_cellWidth, m_cellHeight, m_lineSpacing)
