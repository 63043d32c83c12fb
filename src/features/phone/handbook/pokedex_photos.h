// The pictures of the handbook, each unlocked by a level. A click shows one in full size.
#pragma once

#include "features/phone/handbook/handbook_page.h"

class Button;
class Image;
class Text;
struct HandBookPictureInfoStaticData;

class PokedexPhotoItem : public Component {
 public:
  void Init(const HandBookPictureInfoStaticData& data);
  void OnClick();

  Live<Image> imgSmall;
  Live<Text> txtTitle, txtLockTitle;
  Live<Object> objLock, objImg;
  Live<Button> button;
  uint32_t picId = 0;
  std::string bigImgAdd;  // the picture's file; empty while it is locked
  bool have = false;
};

class CanvasPokedexPhotos : public HandbookScreen {
 public:
  Routine MakeEntries();  // one a frame
  void LoadUI();          // all at once, without showing the count
  void LoadBigImg(const std::string& file);
  void ShowBigImg();
  void HideBigImg();
  void Awake() override;

  Live<Object> objPageTwo;  // the picture in full size
  Live<Object> objPictureItem;
  Live<Image> imgBig;
  Live<Text> txtHave;

 private:
  void AddEntry(const HandBookPictureInfoStaticData& data);

  Tally m_count;
};

class PokedexPhotosEvent : public Component {
 public:
  void OnClickBack();
  void OnClickBigImg();
};

class PokedexPhotosMgr : public HandbookPanelOf<PokedexPhotosMgr, CanvasPokedexPhotos, HandbookPage> {
 public:
  static constexpr const char* kScreen = "PokedexPhotos";

  void LoadBigImg(std::string file);

 protected:
  Routine Build() override;

 private:
  Routine OpenBigImg(std::string file);
};
