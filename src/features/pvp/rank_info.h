// The badge of a tier of the ranked ladder: its picture, its name and a score. Templates write it as <rankBadge>.
#pragma once

#include "engine/component.h"

class Image;
class Text;

class RankInfo : public Component {
 public:
  // The tier is the one with the number `uiGrade` or, for 0, the one that holds the score. There is one size of icon.
  void UpdateData(uint32_t uiScore, uint32_t uiGrade, bool showGradeIcon, bool isSmallGradeIcon);

  Live<Image> m_GradeImage, m_ImageName;
  List<Live<Text>> m_ListTextScore;  // by tier, each in its colour
  uint32_t curGrade = 0;
};
