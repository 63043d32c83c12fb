// A carousel: equally wide pages side by side, which come to rest with one of them in the middle, enlarged. Its owner
// makes the pages below the content, a row, and then calls Init. In templates it is <carousel>.
#pragma once

#include <functional>

#include "engine/layout.h"
#include "engine/list.h"
#include "engine/scroll_view.h"
#include "engine/tween.h"

class SlideController : public ScrollView {
 public:
  enum class Dicrct { left, right };
  struct EventInfo {  // for owners
    bool finish = false;
  };
  using Action = std::function<void()>;
  using PageAction = std::function<void(Object* page, bool is_target)>;

  SlideController();

  // An index out of range selects the first page. A click on `back` advances by one page.
  void Init(List<Live<Object>> pages, int32_t tarIndex, float oriScale, float tarScale, float scaleTime,
            Object* back = nullptr, Action dragEndEvnet = nullptr, PageAction dragEvnet = nullptr,
            Action endDragEvent = nullptr);
  int32_t GetCurIndex() const;  // counts from 1
  void Align(float off);        // snaps to the nearest page when `off`, the movement in this frame, is small enough
  void LargeImage();
  void CheckAtEnded(float page_number);
  // Once the last page has been reached, this closes the adverts.
  void ClickTabPage(Object* back);
  void TurnPage(int32_t by);  // for arrows and the wheel; stays within the pages

  void Awake() override;
  void Update() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

  List<Live<Object>> list;
  Live<Object> target;                  // the enlarged page
  Live<Object> m_toPrevious, m_toNext;  // arrows, shown while there is such a page
  Dicrct dit = Dicrct::left;
  Live<LineLayout> selfLayout;
  float lastFramePs = 0;
  float offset = 0.5f;  // a fling that moves no further in a frame is slow
  float m_offset = 5;   // a page becomes current this far before it is centred
  float image_width = 0;
  float oriScale = 1, tarScale = 1, scaleTime = 0.5f;
  bool beginDrag = false;
  bool m_sliding = false;  // released, and not yet snapping
  bool moving = false;     // on its way after a click on the background
  bool atEnded = false;    // never reset
  PageAction dragEvnet;    // a page has become the target, or stopped being it
  Action dragEndEvnet;     // the last page is reached
  Action endDragEvent;     // a drag has ended, or a snap

 private:
  float Pitch() const;
  float Scrolled() const;  // from the first page's place; never below 0
  int32_t WithinPages(int32_t page) const;
  int32_t TargetPage() const;
  void CentrePages();
  void JumpTo(int32_t page);
  void GlideTo(int32_t page, float seconds, Action arrived);
  void SnapTo(int32_t page);
  void FollowFocus();

  Tween m_glide;
  int32_t m_goal = 0;  // of the glide
  Live<Object> m_focused;
};
