// A place in a ranking: a medal for the first three, digits for the others. Templates write it as <placeMark>.
#pragma once

#include "engine/graphic.h"

class RankPlace : public Component {
 public:
  void Show(uint32_t place);  // 0: none, and nothing is shown

  List<Live<Object>> firstThreeObjs;
  Live<Object> rankNumContainer;
  List<Live<Image>> rankNumImageList;
};
