/*
 * Shows long lists with a small pool of cells that are moved and refilled as the view scrolls.
 * SetSize measures a cell, sizes the container for all entries, grows the pool and has Recycle
 * assign entries to cells; scrolling calls Recycle again. m_entries runs parallel to cells and
 * holds each slot's entry, or -1 for none yet. LateUpdate follows changes of layout and keyboard
 * focus. Subclasses change the columns and the gap between them, and the rest of the arithmetic
 * goes by lines.
 */
#include "ui/lists/scroll_list.h"

#include "engine/focus.h"
#include "engine/layout.h"
#include "engine/slider.h"
#include "engine/template.h"
#include "foundation/debug_output.h"

namespace {

// One line waits on either side of the view, for the keyboard to go on to; another is for the two that are cut.
constexpr uint32_t kSpareLines = 3;
constexpr int32_t kMostFirstIndex = 99;

void PutAtCorner(Object& object, Vector2 position, Vector2 size) {
  object.SetRect(
      {.anchor_min = {0, 1}, .anchor_max = {0, 1}, .pivot = {0, 1}, .position = position, .size_delta = size});
  object.SetLengths(size);
}

// A bar and the gap beside it.
float RoomFor(const Scrollbar* bar, float Vector2::*across) { return bar ? bar->object()->Size().*across * 2 : 0; }

}  // namespace

void RecyclingList::Awake() { Init(); }

// Runs once, from Awake or from an earlier SetSize or MoveToIndex, whichever comes first.
void RecyclingList::Init() {
  if (m_Inited) return;
  if (!m_List_Container) m_List_Container = Object::Make("Container", object());
  if (!m_Content_Cell && m_List_Container->ChildCount() > 0) m_Content_Cell = m_List_Container->Child(0);
  if (!m_Content_Cell) throw Error("the list " + name() + " has no original of its cells");
  m_Content_Cell->SetActive(false);
  // The container is to hold pool cells alone, because Recycle uses their sibling index as their
  // place.
  if (m_Content_Cell->parent() == m_List_Container.get()) m_Content_Cell->SetParent(object());
  // Put sets the positions itself, and a layout group would move the cells again.
  if (auto group = m_List_Container->Get<LayoutGroup>()) group->SetEnabled(false);

  m_ScrollRect = object()->GetOrAdd<ScrollView>();
  m_ScrollRect->m_change.RemoveAll();
  m_ScrollRect->m_change.Add(this, [this](Vector2 position) { OnScrollContent(position); });
  m_ScrollRect->m_viewport = object();
  m_ScrollRect->m_content = m_List_Container;
  m_ScrollRect->m_vertical = m_vertical;
  m_ScrollRect->m_horizontal = !m_vertical;
  PutAtCorner(*m_List_Container, {}, {});
  m_Cell_Size = MeasureCell();
  m_Inited = true;
}

void RecyclingList::OnDestroy() {
  // The list is emptied before the cells are destroyed, so nothing finds a dying cell in it.
  for (Object* cell : std::exchange(cells, {})) Destroy(cell);
  m_entries.clear();
  m_SetCellCallBack = nullptr;
  m_ScrollChangedCallBack = nullptr;
}

void RecyclingList::SetCellCallBack(CellCallBack callback) { m_SetCellCallBack = std::move(callback); }
void RecyclingList::SetScrollChanged(ScrollCallBack callback) { m_ScrollChangedCallBack = std::move(callback); }

uint32_t RecyclingList::Columns() const { return 1; }
float RecyclingList::ColumnGap() const { return 0; }
// Rounds up, in 64 bits against overflow: 10 entries in 4 columns make 3 lines.
uint32_t RecyclingList::Lines() const { return uint32_t((uint64_t(m_DataSize) + Columns() - 1) / Columns()); }
// At least 1, since offsets are divided by it.
float RecyclingList::Pitch() const { return std::max(Along(m_Cell_Size) + float(m_Space), 1.0f); }

// The distance scrolled, positive both ways: the container moves up in a vertical list and left,
// to negative x, in a horizontal one.
float RecyclingList::Offset() const {
  Vector2 position = m_List_Container->AnchoredPosition();
  return m_vertical ? position.y : -position.x;
}

void RecyclingList::ScrollTo(float offset) {
  // Content of 1000 in a view of 300 stops at 700. Content shorter than the view gives a negative
  // limit, which becomes 0.
  offset = std::max(std::min(offset, Along(m_List_Container->Size()) - Along(object()->Size())), 0.0f);
  m_List_Container->SetAnchoredPosition(m_vertical ? Vector2{0, offset} : Vector2{-offset, 0});
  m_ScrollRect->SetVelocity({});
}

// A filling cell shares the view's width: 320 without a bar, with 3 columns and gaps of 10, gives
// (320 - 20) / 3 = 100. Width is settled first, because the preferred height depends on it.
Vector2 RecyclingList::MeasureCell() const {
  Object& original = *m_Content_Cell;
  Vector2 lengths = original.Lengths(), view = object()->Size(), size;
  float columns = float(Columns());
  if (lengths.x == Length::kFill || (m_vertical && lengths.x == Length::kAuto))
    size.x = (view.x - RoomFor(m_ScrollRect->m_verticalBar, &Vector2::x) - ColumnGap() * (columns - 1)) / columns;
  else
    size.x = Layout::Width(original).preferred;
  size.x = std::max(size.x, 0.0f);
  if (lengths.y == Length::kFill)
    size.y = std::max(view.y - RoomFor(m_ScrollRect->m_horizontalBar, &Vector2::y), 0.0f);
  else
    size.y = Layout::Height(original, size.x).preferred;
  return size;
}

void RecyclingList::SizeContainer() {
  // No space follows the last line: 3 lines with a pitch of 110 and a space of 10 take 320.
  float length = m_DataSize > 0 ? float(Lines()) * Pitch() - float(m_Space) : 0;
  float width = float(std::min(m_DataSize, Columns())) * (m_Cell_Size.x + ColumnGap());
  PutAtCorner(*m_List_Container, m_List_Container->AnchoredPosition(),
              m_vertical ? Vector2{width, length} : Vector2{length, m_DataSize > 0 ? m_Cell_Size.y : 0});

  // A row that is to fit its content is as high as its cells.
  if (m_vertical || object()->Lengths().y != Length::kFit || m_Content_Cell->Lengths().y == Length::kFill) return;
  object()->GetOrAdd<LayoutItem>()->m_minHeight = m_Cell_Size.y + RoomFor(m_ScrollRect->m_horizontalBar, &Vector2::y);
  object()->MarkChanged();
}

// A view of 300 with a pitch of 100 needs 3 + 3 = 6 lines. m_Max never shrinks here and surplus
// cells are kept; new slots start at -1, so that Recycle fills them.
void RecyclingList::GrowPool() {
  m_viewLength = Along(object()->Size());
  if (Along(m_Cell_Size) > 0)
    m_Max = std::max(m_Max, uint32_t(std::ceil(std::max(m_viewLength, 0.0f) / Pitch())) + kSpareLines);
  m_NowSize = uint32_t(std::min<uint64_t>(uint64_t(m_Max) * Columns(), m_DataSize));
  while (cells.size() < m_NowSize) {
    cells.push_back(Copy(*m_Content_Cell, m_List_Container));
    cells.back()->SetLocalScale({1, 1, 1});
  }
  m_entries.resize(cells.size(), -1);
}

void RecyclingList::SetSize(uint32_t size, CellCallBack callback) {
  SetCellCallBack(std::move(callback));
  SetSize(size);
}

void RecyclingList::SetSize(uint32_t size) {
  Init();
  World::Current().Get<Layout>().Now();  // a screen that has just opened finds its sizes
  m_DataSize = size;
  m_Cell_Size = MeasureCell();
  // The container and the pool must have their new sizes before ScrollTo, which clamps by the one,
  // and Recycle, which deals out the other.
  SizeContainer();
  GrowPool();
  ScrollTo(0);
  // Forgets all assignments, so that Recycle fills even a cell whose index stays the same.
  std::ranges::fill(m_entries, -1);
  Recycle();
}

void RecyclingList::Refill(uint32_t size, CellCallBack callback) {
  SetCellCallBack(std::move(callback));
  if (m_Inited && size == m_DataSize) return RefreshAll();
  // Saved because SetSize scrolls to the start; ScrollTo then clamps it to the new length.
  const float offset = m_Inited ? Offset() : 0;
  SetSize(size);
  ScrollTo(offset);
  Recycle();
}

// Keeps the same line at the start of the view.
void RecyclingList::FollowLayout() {
  Vector2 size = MeasureCell();
  if (size == m_Cell_Size && Along(object()->Size()) == m_viewLength) return;
  float line = Offset() / Pitch();
  m_Cell_Size = size;
  SizeContainer();
  GrowPool();
  ScrollTo(line * Pitch());
  // Recycle skips slots whose entry is unchanged, so those are placed here without a refill.
  for (size_t slot = 0; slot < cells.size(); ++slot)
    if (m_entries[slot] >= 0) Put(slot);
  Recycle();
}

void RecyclingList::LateUpdate() {
  if (!m_Inited) return;
  FollowLayout();
  RevealFocus();
}

// The keyboard reveals a control; here it is the whole cell around it.
void RecyclingList::RevealFocus() {
  Object* focused = Focus::IsShown() ? Focus::Selected() : nullptr;
  // Acts only when the focus has changed, so the player can scroll away from a focused cell. A
  // cell longer than the view isn't revealed.
  if (std::exchange(m_focused, focused).get() == focused || !focused || Along(m_Cell_Size) > m_viewLength) return;
  for (Object* cell : cells)
    if (focused->IsBelow(cell)) m_ScrollRect->Reveal(*cell);
}

// The cells hold a run of whole lines, and an entry always has the slot of its index modulo their number: a step
// moves only those that have left the run, and a jump of any length leaves no gap.
void RecyclingList::Recycle() {
  int64_t used = m_NowSize, first = 0;
  if (m_NowSize < m_DataSize) {
    int64_t last_start = Lines() - m_NowSize / Columns();
    // Starts one line before the view. With 100 entries, one column, 6 cells and a pitch of 100,
    // an offset of 520 gives 5 - 1 = 4: the run is 4 to 9, and entry 7 has slot 7 % 6 = 1. The
    // last start is 94.
    first = std::clamp<int64_t>(int64_t(Offset() / Pitch()) - 1, 0, last_start) * Columns();
  }
  std::vector<size_t> moved;
  for (int64_t place = 0; place < std::ssize(cells); ++place) {
    // Surplus cells get their own place as entry, which lies past the data, and so are switched
    // off below.
    int64_t entry = place < used ? first + place : place;
    size_t slot = size_t(place < used ? entry % used : place);
    // Tab goes by the order of the tree.
    if (cells[slot]->SiblingIndex() != size_t(place)) cells[slot]->SetSiblingIndex(size_t(place));
    int64_t before = std::exchange(m_entries[slot], entry);
    if (before == entry) continue;
    // A key must not use an entry that the player has never chosen.
    if (Object* selected = Focus::Selected(); before >= 0 && selected && selected->IsBelow(cells[slot]))
      Focus::Select(nullptr);
    Put(slot);
    moved.push_back(slot);
  }
  // Callbacks run only after every slot is assigned, so one that calls GetCellByIndex finds the
  // new run.
  for (size_t slot : moved) {
    if (IsDestroyed()) return;  // by a callback
    cells[slot]->SetActive(m_entries[slot] < m_DataSize);
    Fill(slot);
  }
}

void RecyclingList::Put(size_t slot) {
  float along = float(m_entries[slot] / Columns()) * Pitch();
  float across = float(m_entries[slot] % Columns()) * (m_Cell_Size.x + ColumnGap());
  PutAtCorner(*cells[slot], m_vertical ? Vector2{across, -along} : Vector2{along, 0}, m_Cell_Size);
}

void RecyclingList::Fill(size_t slot) {
  if (IsDestroyed() || !m_SetCellCallBack || m_entries[slot] >= m_DataSize) return;
  // Calls a copy, since the callback may replace m_SetCellCallBack or destroy the list while it
  // runs.
  RunGuarded("the filling of a cell",
             [&, fill = m_SetCellCallBack] { fill(cells[slot].get(), int32_t(m_entries[slot])); });
}

void RecyclingList::OnScrollContent(Vector2 position) {
  bool recycles = m_NowSize < m_DataSize;
  if (recycles) Recycle();
  // A vertical list whose entries all have cells doesn't report scrolling; a horizontal one does
  // in any case.
  if (ScrollCallBack tell = m_ScrollChangedCallBack; tell && (recycles || !m_vertical)) tell(position);
}

// Only entries in the current run have a cell; for others the result is null.
Object* RecyclingList::GetCellByIndex(int32_t index) const {
  auto entry = std::ranges::find(m_entries, index);
  return entry == m_entries.end() ? nullptr : cells[size_t(entry - m_entries.begin())].get();
}

// An entry without a cell needs nothing now, as Recycle fills it when it comes into the run.
void RecyclingList::RefreshCell(int32_t index) {
  auto entry = std::ranges::find(m_entries, index);
  if (entry != m_entries.end()) Fill(size_t(entry - m_entries.begin()));
}

void RecyclingList::RefreshAll() {
  for (size_t slot = 0; slot < cells.size(); ++slot) Fill(slot);
}

void RecyclingList::MoveToIndex(int32_t index) {
  Init();
  World::Current().Get<Layout>().Now();
  // Brings pitch and container up to date, which the target and its clamp depend on. Near the end,
  // the entry's line may not reach the start of the view.
  FollowLayout();
  ScrollTo(float(index / int32_t(Columns())) * Pitch());
  Recycle();
}

ScrollView* ScrollList::rect() const { return m_ScrollRect; }
uint32_t ScrollList::Columns() const { return std::max(X_Size, 1u); }
float ScrollList::ColumnGap() const { return float(m_SpaceX); }

int32_t XScrollList::GetFirstIndex() const {
  int32_t first = kMostFirstIndex;
  if (m_DataSize > 0) {
    // A cell is passed once its whole width is out of view: with a width of 100 and a pitch of
    // 110, an offset of 100 gives 0 and 101 gives 1. The result stops at 99, which is also what an
    // empty list gives.
    float passed = std::ceil((Offset() - m_Cell_Size.x) / Pitch());
    first = int32_t(std::clamp(passed, 0.0f, float(std::min<uint32_t>(m_DataSize - 1, kMostFirstIndex))));
  }
  DebugOutput::Log(std::to_string(first));
  return first;
}

MEMBERS(RecyclingList, Component, m_Content_Cell, m_List_Container, m_ScrollRect, m_Max, m_Space, m_NowSize, m_DataSize,
        cells, m_SetCellCallBack, m_ScrollChangedCallBack, m_Cell_Size, m_Inited, Init, SetCellCallBack,
        SetScrollChanged, (SetSize, void(uint32_t)), GetCellByIndex, RefreshCell, RefreshAll, MoveToIndex,
        OnScrollContent, Awake, LateUpdate, OnDestroy)
MEMBERS(ScrollList, RecyclingList, X_Size, m_SpaceX, rect)
MEMBERS(XScrollList, RecyclingList, GetFirstIndex)
