// The small bobbing pictures that the table of tags places on a screen for some levels, dates and hours. Put it on an
// element that fills the screen: <object class="UI_TagSetUnit" eType="Garden"/>.
#pragma once

#include "engine/component.h"
#include "engine/date_time.h"
#include "tables/decks.h"

class Image;

class UI_TagSetUnit : public Component {
 public:
  void Apply();
  static bool CheckShow(const TagSetStaticData& data, uint32_t lv, DateTime curDt);
  void InitTagImage(const TagSetStaticData& data, size_t iIndex);
  Image* GetImg(size_t iIndex);
  // The table measures from the middle of the screen, an image from its anchor.
  static Vector2 GetAnchorPos(Vector2 v2Pos, float fAnchorX);
  static void SetAdapter(Object* go, float fAnchorX);
  void Start() override;
  void OnEnable() override;

  eTagSetType eType{};
  List<RowRef<TagSetStaticData>> dataList;
  List<Live<Image>> imgList;

 private:
  List<std::string> m_pictures;  // the name of each image's picture
};
