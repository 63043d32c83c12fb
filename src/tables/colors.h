// The named colours of texts and their outlines.
#pragma once

#include "tables/table.h"

struct ColorStaticData {
  std::string m_ID;               // the name that text widgets carry
  std::string m_Color;            // six or eight hexadecimal digits
  std::string m_OutlineDistance;  // two numbers parted by a comma
  std::string m_OutlineColor;
};

class ColorStaticDataSingleton : public Table<ColorStaticDataSingleton, &ColorStaticData::m_ID> {
 public:
  void Load();
  // Without its file the table stays empty.
  void LoadColorInfo();
  RowRef<ColorStaticData> GetColorData(std::string_view strId) const;
};
