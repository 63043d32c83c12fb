// Long lists with a small pool of cells: a cell that scrolls out of view is reused at the other end for another entry.
//
//   m_list->SetSize(rows.size(), [this](Object* cell, int32_t index) { cell->Get<Row>()->Show(rows[index]); });
//
// All cells are as large as layout makes their original, and follow it when the window or the texts change their size.
// In templates they are <list> and <row-list>.
#pragma once

#include <functional>

#include "engine/list.h"
#include "engine/scroll_view.h"

// The base of both directions. A line is the group of cells that lie side by side, across the scroll direction.
class RecyclingList : public Component {
 public:
  using CellCallBack = std::function<void(Object* cell, int32_t index)>;
  using ScrollCallBack = std::function<void(Vector2 position)>;

  void Init();  // called automatically
  void SetCellCallBack(CellCallBack callback);
  void SetScrollChanged(ScrollCallBack callback);
  // Scrolls to the start and fills the first entries.
  void SetSize(uint32_t size);
  void SetSize(uint32_t size, CellCallBack callback);
  // For a redraw: stays where the player has scrolled to, as far as the list reaches.
  void Refill(uint32_t size, CellCallBack callback);

  // Only entries in the view and near it have a cell.
  Object* GetCellByIndex(int32_t index) const;
  void RefreshCell(int32_t index);
  void RefreshAll();
  // Brings the entry to the start of the view, as far as the list reaches. It has its cell afterwards.
  void MoveToIndex(int32_t index);
  void OnScrollContent(Vector2 position);

  void Awake() override;
  void LateUpdate() override;
  void OnDestroy() override;

  Live<Object> m_Content_Cell;    // the original; null: the first child of the container
  Live<Object> m_List_Container;  // created when null
  Live<ScrollView> m_ScrollRect;
  uint32_t m_Max = 15;   // lines in the pool; grows where they wouldn't fill the view
  uint32_t m_Space = 0;  // between the lines
  uint32_t m_NowSize = 0, m_DataSize = 0;
  List<Live<Object>> cells;
  CellCallBack m_SetCellCallBack;
  ScrollCallBack m_ScrollChangedCallBack;
  Vector2 m_Cell_Size;
  bool m_Inited = false;

 protected:
  explicit RecyclingList(bool vertical) : m_vertical(vertical) {}
  virtual uint32_t Columns() const;
  virtual float ColumnGap() const;

  float Along(Vector2 size) const { return m_vertical ? size.y : size.x; }
  float Pitch() const;   // from one line to the next
  float Offset() const;  // how far it is scrolled

 private:
  Vector2 MeasureCell() const;
  void FollowLayout();
  void SizeContainer();
  void GrowPool();
  uint32_t Lines() const;
  void ScrollTo(float offset);
  void Recycle();
  void Put(size_t slot);
  void Fill(size_t slot);
  void RevealFocus();

  bool m_vertical;
  List<int64_t> m_entries;  // by slot of the pool; below 0: none yet
  float m_viewLength = 0;
  Live<Object> m_focused;
};

// From top to bottom, in one column or several.
class ScrollList : public RecyclingList {
 public:
  ScrollList() : RecyclingList(true) {}
  ScrollView* rect() const;

  uint32_t X_Size = 1;  // columns
  uint32_t m_SpaceX = 0;

 private:
  uint32_t Columns() const override;
  float ColumnGap() const override;
};

// From left to right, in one row.
class XScrollList : public RecyclingList {
 public:
  XScrollList() : RecyclingList(false) {}
  int32_t GetFirstIndex() const;  // the first visible entry; at most 99, and 99 for an empty list
};
