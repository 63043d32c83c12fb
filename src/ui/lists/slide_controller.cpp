/*
 * Moves a row of pages sideways in a viewport and keeps the one nearest the middle enlarged. Page
 * n, counted from 0, is centred when the content stands at x = -n * Pitch(), and positions are
 * derived from this. After a release Update passes each frame's movement to Align, which snaps
 * once it is slow. LateUpdate then measures again, follows the focus and lets LargeImage change
 * the target. Init must come first, since both updates return at once without a target.
 */
#include "ui/lists/slide_controller.h"

#include "engine/focus.h"
#include "engine/pointer.h"
#include "ui/fill.h"
#include "ui/pointer/event_trigger_listener.h"
#include "ui/ui_features.h"

namespace {

constexpr float kTapSeconds = 0.4f;

// A copy is called: a callback may set the carousel up anew.
template <class Callback, class... Arguments>
void Tell(Callback callback, Arguments... arguments) {
  if (callback) callback(arguments...);
}

void ScaleTo(Object* page, float scale, float seconds) {
  if (!page) return;
  Tween::StopAll(page);
  Tween::Scale(page, Vector3{scale, scale, 1}, seconds);
}

}  // namespace

SlideController::SlideController() {
  m_horizontal = true;
  m_vertical = false;
}

void SlideController::Awake() {
  ScrollView::Awake();
  if (m_content) selfLayout = m_content->Get<LineLayout>();
}

void SlideController::Init(List<Live<Object>> pages, int32_t tarIndex, float oriScale, float tarScale, float scaleTime,
                           Object* back, Action dragEndEvnet, PageAction dragEvnet, Action endDragEvent) {
  if (!selfLayout) Awake();  // below a screen that is still hidden
  if (tarIndex < 0 || tarIndex >= std::ssize(pages)) tarIndex = 0;
  // Read before the list is moved from, so the caller has to pass at least one page.
  target = pages[size_t(tarIndex)];
  SetEnabled(false);
  list = std::move(pages);
  this->oriScale = oriScale;
  this->tarScale = tarScale;
  this->scaleTime = scaleTime;
  this->dragEndEvnet = std::move(dragEndEvnet);
  this->dragEvnet = std::move(dragEvnet);
  this->endDragEvent = std::move(endDragEvent);
  for (auto& page : list) {
    float scale = page.get() == target.get() ? tarScale : oriScale;
    Tween::StopAll(page);
    page->SetLocalScale({scale, scale, 1});
  }
  if (back)
    EventTriggerListener::Get(back)->onClick = [self = Live<SlideController>(this)](Object* clicked) {
      if (self) self->ClickTabPage(clicked);
    };
  selfLayout->LayOut();
  CentrePages();
  JumpTo(tarIndex);
  SetEnabled(true);
  // Comes last, since the callback may call Init again.
  Tell(this->dragEvnet, target.get(), true);
}

// Never below 1, which keeps the divisions by it valid while no page has been measured.
float SlideController::Pitch() const { return std::max(image_width + (selfLayout ? selfLayout->Spacing() : 0), 1.0f); }
float SlideController::Scrolled() const { return std::max(-m_content->AnchoredPosition().x, 0.0f); }
int32_t SlideController::WithinPages(int32_t page) const { return std::max(std::min(page, int(list.size()) - 1), 0); }
// With a pitch of 300 and m_offset 5, a scroll of 594 gives 599 / 300 + 1 = 2 and one of 595 gives
// 3. Taken as an index from 0, the result therefore names the page after the current one.
int32_t SlideController::GetCurIndex() const { return int32_t(Scrolled() + m_offset) / int32_t(Pitch()) + 1; }

int32_t SlideController::TargetPage() const {
  return int32_t(std::ranges::find(list, target.get(), &Live<Object>::get) - list.begin());
}

// Leaves so much room at both ends that the first and the last page reach the middle, whatever the window.
void SlideController::CentrePages() {
  Padding padding = selfLayout->m_padding;
  float width = target->Size().x, room = std::max((Viewport()->Size().x - width) / 2, 0.0f);
  // LateUpdate calls this in each frame, and unchanged sizes give the same floats, so the layout
  // is redone only after a change. A viewport of 1000 and pages of 280 leave 360 at each end.
  if (width == image_width && room == padding.left && room == padding.right) return;
  image_width = width;
  padding.left = padding.right = room;
  selfLayout->SetPadding(padding);
  selfLayout->LayOut();
  if (!beginDrag && !m_sliding && !m_glide.IsRunning()) JumpTo(TargetPage());
}

void SlideController::JumpTo(int32_t page) {
  // Sets lastFramePs too, so that Update doesn't take the jump for movement.
  lastFramePs = -float(page) * Pitch();
  m_content->SetAnchoredPosition({lastFramePs, m_content->AnchoredPosition().y});
}

void SlideController::GlideTo(int32_t page, float seconds, Action arrived) {
  // Comes before the flags are set, because the stop handler of an earlier glide turns inertia on
  // and clears moving.
  Tween::StopAll(m_content);
  SetVelocity({});
  m_inertia = m_sliding = false;
  m_goal = page;
  auto rest = [this] {
    m_inertia = true;
    moving = false;
  };
  m_glide = Tween::MoveX(m_content, -float(page) * Pitch(), seconds, Tween::Space::Anchored);
  m_glide.Owner(this).OnStop(rest).OnEnd([this, rest, arrived] {
    rest();
    CheckAtEnded(float(GetCurIndex()));
    Tell(arrived);
  });
}

void SlideController::SnapTo(int32_t page) { GlideTo(WithinPages(page), scaleTime, endDragEvent); }

void SlideController::Update() {
  if (!target) return;
  float x = m_content->AnchoredPosition().x, moved = x - std::exchange(lastFramePs, x);
  // In the frame of the release a fling may not have moved yet.
  if (!moving && m_sliding) Align(moved != 0 ? moved : Velocity().x * World::Current().clock.unscaled_delta);
}

void SlideController::LateUpdate() {
  if (!target) return;
  CentrePages();
  FollowFocus();
  LargeImage();
  SetShown(m_toPrevious, TargetPage() > 0);
  SetShown(m_toNext, TargetPage() + 1 < int32_t(list.size()));
}

// The page that the keyboard has been led to comes to the middle.
void SlideController::FollowFocus() {
  Object* focused = Focus::IsShown() ? Focus::Selected() : nullptr;
  // Acts only when the focus changes, so the player can still drag away from the focused page.
  if (std::exchange(m_focused, focused).get() == focused || !focused) return;
  auto page = std::ranges::find_if(list, [&](auto& page) { return focused->IsBelow(page); });
  if (page != list.end()) SnapTo(int32_t(page - list.begin()));
}

void SlideController::Align(float off) {
  dit = off > 0 ? Dicrct::right : Dicrct::left;
  int32_t number = GetCurIndex();
  CheckAtEnded(float(number));
  if (IsDestroyed() || std::abs(off) > offset) return;
  // At a pitch of 300, pages of 280 and a scroll of 450, number is 2 and beyond is 150, more than
  // 140, so the goal is index 2. At a scroll of 430 beyond is 130, and index 1 is kept.
  float beyond = Scrolled() - float(number - 1) * Pitch();
  SnapTo(beyond > image_width / 2 ? number : number - 1);
}

void SlideController::LargeImage() {
  if (list.empty()) return;
  Live<Object> middle = list[size_t(WithinPages(int32_t(std::lround(Scrolled() / Pitch()))))];
  if (!middle || middle.get() == target.get()) return;
  Live<Object> before = std::exchange(target, middle);
  ScaleTo(before, oriScale, scaleTime);
  ScaleTo(middle, tarScale, scaleTime);
  if (before) Tell(dragEvnet, before.get(), false);
  if (middle) Tell(dragEvnet, middle.get(), true);
}

void SlideController::CheckAtEnded(float page_number) {
  if (page_number < float(list.size())) return;
  atEnded = true;
  Tell(dragEndEvnet);
}

void SlideController::ClickTabPage(Object*) {
  if (moving) return;
  SetVelocity({});
  int32_t number = GetCurIndex();
  CheckAtEnded(float(number));
  if (atEnded) UiFeatures::Current().CloseAdvertisement();
  if (IsDestroyed()) return;
  GlideTo(number, kTapSeconds, nullptr);
  // Set after GlideTo, whose stopping of an earlier glide would clear it. Until this glide ends or
  // is stopped, further clicks are ignored.
  moving = true;
}

void SlideController::TurnPage(int32_t by) {
  // Counts from the goal of a running glide, so quick presses add up: two of them from page 1 lead
  // to page 3.
  if (target && !beginDrag) SnapTo((m_glide.IsRunning() ? m_goal : TargetPage()) + by);
}

void SlideController::OnWheel(const PointerEvent& event) {
  float notches = event.wheel.x != 0 ? event.wheel.x : -event.wheel.y;
  if (notches != 0) TurnPage(notches > 0 ? 1 : -1);
}

void SlideController::OnBeginDrag(const PointerEvent& event) {
  m_glide.Stop();
  ScrollView::OnBeginDrag(event);
  beginDrag = true;
  m_sliding = false;
}

void SlideController::OnEndDrag(const PointerEvent& event) {
  ScrollView::OnEndDrag(event);
  m_sliding = true;
  beginDrag = false;
  Tell(endDragEvent);
}

// If the carousel was hidden during a glide, it snaps to a page when it shows again.
void SlideController::OnDisable() {
  ScrollView::OnDisable();
  m_glide.Stop();
  beginDrag = m_sliding = false;
  // TargetPage gives list.size() for a target that isn't in the list, hence the clamp.
  if (target && m_content) JumpTo(WithinPages(TargetPage()));
}

MEMBERS(SlideController, ScrollView, m_toPrevious, m_toNext, list, target, dit, selfLayout, lastFramePs, offset,
        m_offset, image_width, oriScale, tarScale, scaleTime, beginDrag, m_sliding, moving, atEnded, dragEvnet,
        dragEndEvnet, endDragEvent, Init, GetCurIndex, Align, LargeImage, CheckAtEnded, ClickTabPage, TurnPage, Awake,
        Update, LateUpdate, OnDisable, OnBeginDrag, OnEndDrag, OnWheel)
