// Parts that the screens of several modes show of a level.
#pragma once

#include "engine/graphic.h"
#include "tables/levels.h"

// A level's three challenges, each marked when it is met: the piece <challenges>.
class ChallengeLines : public Component {
 public:
  void Show(const LevelStaticData& level);

  List<Live<Object>> m_ListLine;
  List<Live<Text>> m_ListTextChaDesc, m_ListTextChaDescWhite;  // as met, and as open
  List<Live<Object>> m_ListChaGetTip;
};

void ShowLevelStars(const List<Live<Object>>& stars, uint32_t level);
// Hides the image for item 0 and for an item without a row.
void ShowItemIcon(Image* image, uint32_t item);
void SetGrey(Graphic* graphic, bool grey);
// Turns and stretches a line whose pivot is its left end.
void StretchLine(Object& line, Vector2 from, Vector2 to);
// The path has no extension. A picture that is missing is logged as an error.
Ref<Sprite> RequiredPicture(const std::string& path);
