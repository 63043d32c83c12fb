// The lobby's banner: up to five pictures that take turns. A tap leads to what the picture advertises.
#pragma once

#include "engine/component.h"
#include "tables/notices.h"

class Image;

class BannerMgr : public Component {
 public:
  void RefreshBanner();
  void SetupTexture();
  void OnClick();

  void Start() override;
  void Update() override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

  Live<Image> bannerA, bannerB, bannerC;  // the present picture, the next and the last; side by side
  List<Live<Object>> toggleBGList, toggleList;
  float sleepTime = 3, playTime = 0.3f, playDragTime = 0.1f;  // between slides, of a slide, and of a swipe's
  float sleepTimer = 0, playTimer = 0;
  List<RowRef<BannerStaticData>> bsdList;
  size_t currentIndex = 0;
  bool inverse = false;  // the slide goes backwards
  bool onDrag = false;
  int32_t curTimes = 0;  // frames since the list was made

 private:
  void Place(float left);  // 1 at the beginning of a slide, 0 at its end

  Vector3 m_atA, m_atB, m_atC;
};
