// When layout runs, for whom, and how wishes are passed up and sizes down.
#include "engine/canvas.h"
#include "engine/layout.h"
#include "engine/screen.h"
#include "engine/style.h"

namespace {

using Children = std::vector<Object*>;

// HasRect has to be tested first, since IsIgnored reaches through the child's rectangle. The order
// of the children is kept, and a group places them in that order.
Children PlacedBy(const LayoutGroup& group) {
  Children children;
  for (Object* child : group.object()->children())
    if (child->HasRect() && child->IsActiveSelf() && !Layout::IsIgnored(*child)) children.push_back(child);
  return children;
}

// Of the lengths, just these two let FitFree overwrite a side of size_delta; any other leaves that
// side as it is.
bool FollowsContent(float length) { return length == Length::kAuto || length == Length::kFit; }

// Counts the parents, so a root has depth 0. Now uses it as the index into its levels.
int Depth(const Object* object) {
  int depth = 0;
  while ((object = object->parent())) ++depth;
  return depth;
}

// What text can be squeezed to before it is no longer worth reading.
float NarrowestText(const Text& text, float preferred) {
  // At size 20, wrapping text that prefers 300 can shrink to 80, while one that prefers 50 stays
  // at 50.
  return text.m_wraps ? std::min(preferred, text.m_size * 4) : preferred;
}

}  // namespace

// The object must have a rectangle, which is dereferenced unchecked. The three lookups run once
// and may each leave null, so callers test the pointers.
Rectangle& Layout::Learn(Object& object) {
  Rectangle& rectangle = *object.m_rectangle;
  if (rectangle.parts_known) return rectangle;
  rectangle.parts_known = true;
  rectangle.group = object.Get<LayoutGroup>();
  rectangle.item = object.Get<LayoutItem>();
  rectangle.graphic = object.Get<Graphic>();
  return rectangle;
}

bool Layout::IsIgnored(Object& object) {
  LayoutItem* item = Learn(object).item;
  return item && item->m_ignored;
}

// A disabled group counts as none: its children are then free, and the object's own wish falls
// back to its graphic.
LayoutGroup* Layout::GroupOf(Object& object) {
  LayoutGroup* group = object.m_rectangle ? Learn(object).group : nullptr;
  return group && group->IsEnabled() ? group : nullptr;
}

// Free means that no group sets the size: a root, a child of an object without an enabled group,
// or an ignored child.
bool Layout::IsFree(Object& object) { return !object.m_parent || !GroupOf(*object.m_parent) || IsIgnored(object); }

float Layout::Share(Object& object) {
  LayoutItem* item = Learn(object).item;
  return item ? item->m_share : 1;
}

// The member pointer picks the limit, so one function serves both directions. A negative limit
// becomes 0, which means no limit.
float Layout::Most(Object& object, float LayoutItem::*limit) {
  LayoutItem* item = Learn(object).item;
  return item ? std::max(0.0f, item->*limit) : 0;
}

bool Layout::MayOverflow(Object& object) {
  LayoutItem* item = Learn(object).item;
  return item && item->m_maxWidth == 0;
}

// The maximum is applied last and wins over the minimum: a wish of {20, 40} with least 50 and most
// 30 becomes {50, 50}, then {30, 30}.
Wish Layout::Limited(Wish wish, float least, float most) {
  wish.least = std::max(wish.least, least);
  wish.preferred = std::max(wish.preferred, wish.least);
  if (most > 0) wish = {std::min(wish.least, most), std::min(wish.preferred, most)};
  return wish;
}

// A fixed length comes before the group, and the group before the graphic; an object with none of
// these wishes for 0. The result is kept until Now clears width_known.
Wish Layout::Width(Object& object) {
  Rectangle& rectangle = Learn(object);
  if (rectangle.width_known) return rectangle.width;
  Wish wish;
  if (float length = rectangle.lengths.x; length >= 0) {
    wish = {length, length};
  } else if (LayoutGroup* group = GroupOf(object)) {
    float padding = group->m_padding.left + group->m_padding.right;
    wish = group->WidthWish(PlacedBy(*group));
    wish = {wish.least + padding, wish.preferred + padding};
  } else if (rectangle.graphic) {
    wish.preferred = rectangle.graphic->PreferredSize(0).x;
    auto* text = dynamic_cast<Text*>(rectangle.graphic);
    wish.least = text ? NarrowestText(*text, wish.preferred) : wish.preferred;
  }
  // The limits hold for a fixed length too: a width of 100 with a minimum of 120 gives 120.
  if (LayoutItem* item = rectangle.item) wish = Limited(wish, item->m_minWidth, item->m_maxWidth);
  rectangle.width = wish;
  rectangle.width_known = true;
  return wish;
}

// The height depends on the width, for instance where text wraps, so the cache holds the answer
// for one width and a different width replaces it.
Wish Layout::Height(Object& object, float width) {
  Rectangle& rectangle = Learn(object);
  if (rectangle.height_for == width) return rectangle.height;
  Wish wish;
  if (float length = rectangle.lengths.y; length >= 0) {
    wish = {length, length};
  } else if (LayoutGroup* group = GroupOf(object)) {
    const Padding& padding = group->m_padding;
    wish = group->HeightWish(PlacedBy(*group), std::max(0.0f, width - padding.left - padding.right));
    wish = {wish.least + padding.top + padding.bottom, wish.preferred + padding.top + padding.bottom};
  } else if (rectangle.graphic) {
    wish.least = wish.preferred = rectangle.graphic->PreferredSize(width).y;
  }
  if (LayoutItem* item = rectangle.item) wish = Limited(wish, item->m_minHeight, item->m_maxHeight);
  rectangle.height = wish;
  rectangle.height_for = width;
  return wish;
}

// Corners count downwards from the parent's top, while positions count upwards and refer to the
// pivot. With corner {10, 20}, size {100, 40} and pivot {0.5, 0.5}, the position is {60, -40}.
void Layout::Put(Object& child, Vector2 corner, Vector2 size) {
  RectPlace& place = child.m_rectangle->place;
  place.anchor_min = place.anchor_max = {0, 1};
  place.size_delta = size;
  place.position = {corner.x + place.pivot.x * size.x, -corner.y - (1 - place.pivot.y) * size.y};
}

// Sizes an object outside any group by its content, unless its width or height is set.
void Layout::FitFree(Object& object) {
  Rectangle& rectangle = Learn(object);
  RectPlace& place = rectangle.place;
  if (!GroupOf(object) && !rectangle.graphic) return;
  // The width is settled before the height, because the height is then asked for at the object's
  // new width.
  if (FollowsContent(rectangle.lengths.x)) {
    float width = Width(object).preferred;
    // Without a LayoutItem the parent's width is the limit; the height below is limited only when
    // an item asks for it.
    bool limited = !rectangle.item || rectangle.item->m_maxWidth == Length::kFill;
    if (limited && object.m_parent && object.m_parent->HasRect()) width = std::min(width, object.m_parent->Size().x);
    // A wish of 0 leaves the present size alone.
    if (width > 0) place.size_delta.x = width;
  }
  if (FollowsContent(rectangle.lengths.y)) {
    float height = Height(object, object.Size().x).preferred;
    if (rectangle.item && rectangle.item->m_maxHeight == Length::kFill && object.m_parent)
      height = std::min(height, object.m_parent->Size().y);
    if (height > 0) place.size_delta.y = height;
  }
}

// Works downwards: the group gives its children their sizes before the loop visits them. A child
// that is neither due nor resized is not entered, which keeps unchanged branches out of the work.
void Layout::Arrange(Object& object) {
  Rectangle& rectangle = Learn(object);
  rectangle.due = false;
  // Remembered so that a later pass can tell whether the size has been changed since.
  rectangle.arranged = object.Size();
  LayoutGroup* group = GroupOf(object);
  if (group) {
    const Padding& padding = group->m_padding;
    Vector2 inner = rectangle.arranged - Vector2{padding.left + padding.right, padding.top + padding.bottom};
    group->Place(PlacedBy(*group), {std::max(0.0f, inner.x), std::max(0.0f, inner.y)});
  }
  for (Object* child : object.m_children) {
    if (!child->HasRect()) continue;
    // These children get no size from a group, so they are fitted here, before their size is
    // compared.
    if (!group || IsIgnored(*child)) FitFree(*child);
    if (child->m_rectangle->due || child->Size() != child->m_rectangle->arranged) Arrange(*child);
  }
}

void Layout::Run(Phase phase) {
  // What late updates and the end of the frame have changed is placed before it is drawn.
  if (phase == Phase::Layout || phase == Phase::End) Now();
}

int Layout::Order() const { return 100; }

void Layout::Now() {
  Vector2 screen{float(Screen::Width()), float(Screen::Height())};
  // The exchange stores the new size and compares the old one, so the scalers run only when the
  // screen has changed.
  if (std::exchange(m_screen, screen) != screen)
    for (Object* root : World::Current().roots())
      for (CanvasScaler* scaler : root->AllBelow<CanvasScaler>()) scaler->Fit();
  if (std::exchange(m_text_factor, Style::TextFactor()) != Style::TextFactor())
    for (Object* root : World::Current().roots())
      for (Text* text : root->AllBelow<Text>()) text->object()->MarkChanged();

  std::vector<Children> levels;  // by depth
  // The due flag doubles as the mark for being queued, so an object enters the levels once.
  // Arrange clears it.
  auto add = [&](Object& object, size_t depth) {
    if (!object.HasRect() || std::exchange(object.m_rectangle->due, true)) return;
    if (levels.size() <= depth) levels.resize(depth + 1);
    levels[depth].push_back(&object);
  };
  for (auto& object : World::Current().TakeChangedObjects())
    if (object) add(*object, size_t(Depth(object)));

  // Wishes from the bottom up, as far as they change something.
  for (size_t depth = levels.size(); depth-- > 0;)
    for (size_t i = 0; i < levels[depth].size(); ++i) {
      Object& object = *levels[depth][i];
      Rectangle& rectangle = *object.m_rectangle;
      // Both caches are dropped before the wishes are asked for again, or the old answers would
      // come back. Deeper levels have been through this already, so a group adds up fresh wishes
      // of its changed children.
      bool known = std::exchange(rectangle.width_known, false);
      float width = std::exchange(rectangle.height_for, -1);
      // No group depends on a free object's wish, so the climb ends here. A root is free as well,
      // which keeps depth - 1 below from going under zero.
      if (IsFree(object)) continue;
      // Clearing the flags left the old values in place for this comparison. If a label's
      // preferred width goes from 80 to 95, its parent is queued too; if both wishes stay equal
      // and its size is untouched, the parent is left out.
      Wish old_width = rectangle.width, old_height = rectangle.height;
      // A size that was set on a child of a group is passed to the group, which lays the child out again.
      if (!known || object.Size() != rectangle.arranged || Width(object) != old_width ||
          (width >= 0 && Height(object, width) != old_height))
        add(*object.m_parent, depth - 1);
    }
  // Sizes from the top down.
  for (Children& level : levels)
    for (Object* object : level) {
      // An Arrange that began higher up may have dealt with this object already.
      if (!object->m_rectangle->due) continue;
      // Fitting comes first, since Arrange records the size and hands it to the group.
      if (IsFree(*object)) FitFree(*object);
      Arrange(*object);
    }
}
