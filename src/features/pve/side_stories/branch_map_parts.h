// What stands on a side story's map.
#pragma once

#include "engine/graphic.h"
#include "tables/side_stories.h"

// A destination, or the small point of one battle on a path.
class BranchPoint : public Component {
 public:
  // `is_goal`: the player is to go there next.
  void ShowDestination(RowRef<SideStoryLevelData> row, bool is_goal);
  void ShowBattle(RowRef<SideStoryLevelData> row, size_t index, Vector2 place);

  RowRef<SideStoryLevelData> point;
  int32_t levelIndex = -1;  // of a battle among the point's levels
  Live<Text> txt_levelName, txt_levelNum;
  Live<Image> img_bigLevel;
  Live<Object> obj_disab, obj_mask, obj_normal, obj_light, obj_mudidi;
  Live<Object> img_level_light;
};

// Two lines that meet in a corner: the first runs from the start, the second from the end.
class BranchPath : public Component {
 public:
  void Lay(Vector2 from, Vector2 to, LineType type);
  Vector2 PlaceAt(float share) const;      // of the whole way
  void Light(std::optional<float> share);  // up to there; nothing: all dark

  List<Live<Image>> line_light;  // each fills its line
  Live<Image> fillet;
  Color COLOR{1, 0.85f, 0.25f, 1};  // of a corner that was passed

 private:
  float FirstLength() const { return Length(m_corner - m_from); }
  float SecondLength() const { return Length(m_to - m_corner); }

  Vector2 m_from, m_corner, m_to;
};

// Keeps the map's edges from coming into view.
class Bounder : public Component {
 public:
  void LateUpdate() override;

  float leftBound = 0, rightBound = 0;
};

// A marker that bobs diagonally: up to the left (1) or right (2), down to the right (3) or left.
class SelectAnim : public Component {
 public:
  void Start() override;

  int32_t dirction = 1;
};

Vector2 PlaceOfDestination(const SideStoryLevelData& point);
