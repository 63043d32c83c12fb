// Keeps long grids in scroll views cheap: what lies out of sight is switched off.
#pragma once

#include "engine/component.h"

class GridLayout;
class ScrollView;

// On each entry. Its first child is what can be seen of it.
class ScrollViewItem : public Component {
 public:
  void SetItemState(bool shown);

  bool ItemState = true;
  int32_t subindex = 0;  // its place in the grid
};

class ScrollViewMamage : public Component {
 public:
  void Update() override;

  Live<ScrollView> scroRect;
  Live<Object> Prefab_item;  // as high as every entry
  Live<GridLayout> group;
  List<Live<ScrollViewItem>> itemList;
};
