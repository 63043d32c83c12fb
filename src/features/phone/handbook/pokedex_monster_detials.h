// One monster of the handbook, and where it is found.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Image;
class Text;
struct HandBookMonsterInfoStaticData;

class CanvasPokedexMonsterDetials : public HandbookScreen {
 public:
  void LoadUI(const HandBookMonsterInfoStaticData& data, bool isOther);

  Live<Image> imgIcon, imgSmall;
  List<Live<Object>> listObjColors;
  Live<Text> txtName, txtContent, txtLevel;
  List<Live<Text>> txtFind;  // before the level's name; instead of it, for a monster of no chapter
};

class PokedexMonsterDetialsEvent : public Component {
 public:
  void OnClickRightBtn();
  void OnClickLeftBtn();
  void OnClickBack();
};

class PokedexMonsterDetialsMgr
    : public HandbookPanelOf<PokedexMonsterDetialsMgr, CanvasPokedexMonsterDetials, HandbookDetail> {
 public:
  static constexpr const char* kScreen = "PokedexMonsterDetials";

  void Show(uint32_t uiMonsterUid, bool other);

  uint32_t monsterUid = 0;
  bool selOther = false;

 protected:
  void Fill() override;
  HandbookPanel& List() const override;
  size_t EntryCount() const override;
};
