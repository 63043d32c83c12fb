/*
 * Owns the screens around the profile and is the one place that opens and closes them. Each loader
 * goes through Reload, which closes the old screen before it opens a new one, and then fills the
 * new screen if it needs that. Redraw refreshes the profile, icon, frame and name screens that are
 * open.
 */
#include "features/growth/profile/common_panel.h"

#include "engine/canvas.h"
#include "features/growth/profile/change_name_panel.h"
#include "features/growth/profile/icon_select_panel.h"
#include "features/growth/profile/profile_panel.h"

namespace {

// Closes the screen and, with `show`, returns a new one.
template <class Screen>
Screen* Reload(OwnedScreen<Screen>& screen, Object* parent, bool show) {
  // Closing comes first, so each holder has one screen at most and a reopened screen starts
  // without its old state.
  screen.Close();
  // Null tells the loaders that there is nothing to fill.
  return show ? screen.Open(parent).get() : nullptr;
}

}  // namespace

void CommonPanel::Awake() { SetInstance(this, false); }

// Handed to four of the screens as their callback; the two purchase screens have none and aren't
// redrawn here.
void CommonPanel::Redraw() {
  if (mProfileCanvas) mProfileCanvas->Refresh();
  for (auto* icons : {&mHeadIconCanvas, &mHeadFrameCanvas})
    if (*icons) (*icons)->Refresh();
  if (mChangeNameCanvas) mChangeNameCanvas->Refresh();
}

void CommonPanel::LoadProfileCanvas(bool show) {
  if (auto card = Reload(mProfileCanvas, object(), show)) card->Init(true);
}

void CommonPanel::LoadOtherProfileCanvas(uint64_t roleId, std::string name, uint32_t iconId, uint32_t iconFrame,
                                         uint32_t lv, uint32_t grade, std::string guildName, bool show) {
  // The player's own card uses the same holder, so opening either card replaces the other. With
  // false the remaining arguments go unused.
  if (auto card = Reload(mProfileCanvas, object(), show))
    card->InitOtherInfo(roleId, std::move(name), iconId, iconFrame, lv, grade, std::move(guildName));
}

void CommonPanel::LoadHeadIconCanvas(bool show) {
  if (auto screen = Reload(mHeadIconCanvas, object(), show)) screen->Init();
}

void CommonPanel::LoadHeadFrameCanvas(bool show) {
  if (auto screen = Reload(mHeadFrameCanvas, object(), show)) screen->InitFrame();
}

// The result can be dropped, as this dialog fills itself in its Start.
void CommonPanel::LoadChangeNameCanvas(bool show) { Reload(mChangeNameCanvas, object(), show); }
void CommonPanel::LoadFirstBuyCanvas(bool show) { Reload(mFirstBuyCanvas, object(), show); }
void CommonPanel::LoadFirstRechargeCanvas(bool show) { Reload(mFirstRechargeCanvas, object(), show); }

void CommonPanel::DestroyProfileCanvas() { mProfileCanvas.Close(); }
void CommonPanel::DestroyHeadIconCanvas() { mHeadIconCanvas.Close(); }
void CommonPanel::DestroyHeadFrameCanvas() { mHeadFrameCanvas.Close(); }
void CommonPanel::DestroyFirstBuyCanvas() { mFirstBuyCanvas.Close(); }
void CommonPanel::DestroyFirstRechargeCanvas() { mFirstRechargeCanvas.Close(); }

MEMBERS(CommonPanel, Component, LoadProfileCanvas, LoadOtherProfileCanvas, LoadHeadIconCanvas, LoadHeadFrameCanvas,
        LoadChangeNameCanvas, LoadFirstBuyCanvas, LoadFirstRechargeCanvas, DestroyProfileCanvas, DestroyHeadIconCanvas,
        DestroyHeadFrameCanvas, DestroyFirstBuyCanvas, DestroyFirstRechargeCanvas, Awake, mProfileCanvas,
        mHeadIconCanvas, mHeadFrameCanvas, mChangeNameCanvas, mFirstBuyCanvas, mFirstRechargeCanvas)
