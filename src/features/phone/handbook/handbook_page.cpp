/*
 * Runs the life of a handbook screen: a manager opens it hidden, and a routine fills it and shows
 * it. A page takes the place of the menu, and its exit closes the screen and brings the menu back.
 * A detail screen takes the place of its page's list, and its exit merely hides it, so the next
 * entry is filled into the same screen. The helpers below count, step and scroll for the concrete
 * pages.
 */
#include "features/phone/handbook/handbook_page.h"

#include "engine/assets.h"
#include "engine/format.h"
#include "engine/routine_value.h"
#include "engine/scroll_view.h"
#include "features/phone/handbook/pokedex_mgr.h"
#include "foundation/device_info.h"
#include "ui/fill.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kSpinnerDelay = 2;
constexpr float kDetailDelay = 0.01f;

void ShowMenu(bool show) {
  if (auto handbook = PokedexMgr::Instance(); handbook && handbook->pokedexCanvas)
    handbook->pokedexCanvas->ShowBtnMenus(show);
}

}  // namespace

void HandbookScreen::Awake() { SetShown(objMain, false); }
void HandbookScreen::ShowUI() { SetShown(objMain, true); }

void HandbookScreen::HideUI(bool resetScroll) {
  SetShown(objMain, false);
  if (resetScroll) ScrollToTop(transScrContent);
}

void HandbookPanel::DestroyCanvas() {
  if (!Screen()) return;
  StopRoutines();
  CloseScreen();
}

// An open page is shown again as it stands; Build runs only after the screen has just been opened.
void HandbookPage::Show() {
  if (Screen()) return ShowPage();
  if (OpenScreen()) InitMain();
}

void HandbookPage::InitMain() {
  // A Build still under way is stopped first, so that two of them never fill the same screen.
  StopRoutines();
  StartRoutine(Build());
}

void HandbookPage::ShowPage() {
  Screen()->ShowUI();
  ShowMenu(false);
}

Routine HandbookPage::CorLoadBigImg() {
  co_await NextFrame{};
  ShowMenu(false);
}

void HandbookPage::Exit() {
  DestroyCanvas();
  ShowMenu(true);
}

void HandbookDetail::Load() {
  if (!OpenScreen()) return;
  StopRoutines();
  StartRoutine(Build());
}

// The cover is a local of the routine and goes with it, so presses stay blocked through all the
// waits. The list is hidden after Fill, and so stays in view until the entry is ready.
Routine HandbookDetail::Build() {
  WaitingCover cover;
  co_await Seconds{kDetailDelay};
  co_await NextFrame{};
  Fill();
  co_await NextFrame{};
  for (const auto& arrow : Screen()->pageArrows) SetShown(arrow, EntryCount() > 1);
  List().Screen()->HideUI(false);
  Screen()->ShowUI();
}

void HandbookDetail::Exit() {
  List().Screen()->ShowUI();
  Screen()->HideUI(false);
  ReleaseOnSmallDevice();
}

WaitingCover::WaitingCover() { WaitingResMgr::Instance()->Show(kSpinnerDelay); }
WaitingCover::~WaitingCover() {
  if (auto waiting = WaitingResMgr::Instance()) waiting->Hide();
}

void Tally::Add(bool is_unlocked) {
  ++all;
  if (is_unlocked) ++have;
}
Tally& Tally::operator+=(const Tally& other) {
  have += other.have;
  all += other.all;
  return *this;
}
std::string Tally::ToString() const { return Format("{0}/{1}", have, all); }

size_t StepAround(size_t index, int32_t step, size_t count) {
  // The count is added first so that a step of -1, which wraps as a size_t, comes out right: index
  // 0 of 5 gives 0 + 5 - 1 = 4, and index 4 with step 1 gives 10 % 5 = 0.
  return count == 0 ? 0 : (index + count + size_t(step)) % count;
}

void ScrollToTop(const Object* content) {
  if (content) content->FindAbove<ScrollView>()->SetVerticalPosition(1);
}

void ReleaseOnSmallDevice() {
  if (auto device = DeviceInfoGetter::Instance(); device && device->isLessThan1024MB) Content().UnloadUnused();
}

MEMBERS(HandbookScreen, Component, objMain, transScrContent, pageArrows, ShowUI, HideUI)
MEMBERS(HandbookPanel, Component, DestroyCanvas)
MEMBERS(HandbookPage, HandbookPanel, Show, InitMain, Exit, CorLoadBigImg)
MEMBERS(HandbookDetail, HandbookPanel, Exit)
