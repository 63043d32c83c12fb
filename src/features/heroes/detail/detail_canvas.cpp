/*
 * Switches the hero detail screen between its tabs and passes the other buttons on to
 * UI_DetailPanel. A table holds how to open, close and find the screen of each tab; OnToggleClick
 * settles which tab is allowed and sets the toggles, then RefreshPanel closes the other tabs and
 * opens the chosen one for the current hero. The info tab has no screen of its own, so its table
 * entry does nothing and detailObject is shown instead. The title screen lies outside the table
 * and is opened and hidden separately.
 */
#include "features/heroes/detail/detail_canvas.h"

#include "battle/scene/models/model_stage.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/toggle.h"
#include "features/growth/magicbook/magic_book_canvas.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/detail/guide_panel.h"
#include "features/heroes/detail/story_tab.h"
#include "features/heroes/hero_presenter.h"
#include "features/heroes/hero_widgets.h"
#include "features/heroes/raising/awakening.h"
#include "features/heroes/raising/equipment.h"
#include "features/heroes/raising/rank_up.h"
#include "features/heroes/skills/skill_tab.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/shared/count_chooser.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/common.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

struct DetailTab {
  void (*open)(const HeroRecord& hero);
  void (*close)();
  Object* (*screen)();  // null while it is closed
};

// Fits any manager with Instance, Show taking a hero, DestroyCanvas and rootCanvas. The lambdas
// capture nothing, which lets them become plain function pointers.
template <class Manager>
constexpr DetailTab kTabOf = {
    [](const HeroRecord& hero) { Manager::Instance()->Show(hero); },
    [] { Manager::Instance()->DestroyCanvas(); },
    [] { return Manager::Instance()->rootCanvas ? Manager::Instance()->rootCanvas->object() : nullptr; },
};

// By UI_DetailCanvas::Tab.
const DetailTab kDetailTabs[] = {
    {[](const HeroRecord&) {}, [] {}, []() -> Object* { return nullptr; }},
    kTabOf<UI_DetailSkillPanel>,
    kTabOf<RankUpMgr>,
    kTabOf<UI_EquipmentPanel>,
    kTabOf<UI_SkinPanel>,
    kTabOf<HeroDetailMgr>,
    kTabOf<HeroWakeUpMgr>,
};

// The panel must exist; code that may run without it asks IsTheOpenScreen first.
UI_DetailPanel& Details() { return *UI_DetailPanel::Instance(); }
bool IsTitleScreenOpen() { return TitleConfigMgr::Instance()->rootCanvas.IsOpen(); }

}  // namespace

void UI_DetailCanvas::OnToggleClick(int32_t index) {
  if (index < 0 || index >= std::ssize(tgList)) return;
  // UpdateWakeUpTog stands first so that it runs on each call, whichever tab is asked for. Where
  // it returns false, awakening becomes info before currentToggle is stored, so paging on to such
  // a hero leaves the player on info.
  if (!Details().UpdateWakeUpTog() && index == kAwakening) index = kInfo;
  currentToggle = index;
  // Turned on ahead of the loop, which may turn off the old toggle before it gets to this one, so
  // at no point are all of them off.
  tgList[size_t(index)]->SetOn(true);
  for (size_t i = 0; i < tgList.size(); ++i) tgList[i]->SetOn(i == size_t(index));
  TitleConfigMgr::Instance()->HidePanel();
  RefreshPanel(index);
}

void UI_DetailCanvas::OnCurrentToggleClick() { OnToggleClick(currentToggle); }

void UI_DetailCanvas::RefreshPanel(int32_t index) {
  if (index < 0 || index >= std::ssize(kDetailTabs)) return;
  UI_DetailPanel& panel = Details();
  const DetailTab& chosen = kDetailTabs[index];
  for (const DetailTab& tab : kDetailTabs)
    if (&tab != &chosen) tab.close();
  panel.m_CurPanelType = index == kAwakening ? UI_DetailPanel::PanelType::WakeUp : UI_DetailPanel::PanelType::Normal;
  panel.UpdateArrows();
  panel.ShowModel(index == kSkins);
  SetShown(detailObject, index == kInfo);
  SetShown(banner, index != kStory);
  if (index == kAwakening) SetShown(redPointWakeUp, false);
  chosen.open(panel.currentDbh());
  // Read after opening, since the screen is null until then. OnDisable and OnEnable hide and show
  // this object along with the canvas; on the info tab it is null.
  panel.tempDisabledPanel = chosen.screen();
}

// Leaves currentToggle as it is, so OnCurrentToggleClick can bring the same tab back.
void UI_DetailCanvas::CloseAll() {
  for (const DetailTab& tab : kDetailTabs) tab.close();
  SetShown(detailObject, false);
}

// True hides the skin screen and false shows it. The object is null while that tab is closed.
void UI_DetailCanvas::HideDetailPanel(bool flag) { SetShown(kDetailTabs[kSkins].screen(), !flag); }

// Also false when the panel has no instance, which lets OnEnable and OnDisable return before they
// call Details().
bool UI_DetailCanvas::IsTheOpenScreen() const {
  auto panel = UI_DetailPanel::Instance();
  return panel && panel->rootCanvas.get() == this;
}

void UI_DetailCanvas::OnEnable() {
  if (!IsTheOpenScreen()) return;
  // Brings back what OnDisable hid, except the skin screen while the guide is open, because
  // OnGuideClick has hidden it on purpose.
  SetShown(Details().tempDisabledPanel, !(currentToggle == kSkins && GuidePanelMgr::Instance()->rootCanvas));
}

void UI_DetailCanvas::OnDisable() {
  if (IsTheOpenScreen()) SetShown(Details().tempDisabledPanel, false);
}

void UI_DetailCanvas::SetIntimacyImage(float fill, uint32_t level) {
  IntimacyImage->SetFill(fill);
  SetText(IntimacyDegree, Format("LV.{0}", level));
}

void UI_DetailCanvas::Page(bool isNext) {
  // Must be read first, as OnCurrentToggleClick hides the title screen. The hero is changed next,
  // so that both the tab and the titles opened again are for the new one.
  const bool shows_titles = IsTitleScreenOpen();
  Details().OnCutHeroClick(isNext);
  OnCurrentToggleClick();
  if (shows_titles) ShowHeroTitle();
}

void UI_DetailCanvas::OnPrevHeroClick() { Page(false); }
void UI_DetailCanvas::OnNextHeroClick() { Page(true); }
void UI_DetailCanvas::OnCloseClick() { Details().OnCloseClick(); }
void UI_DetailCanvas::OnLevelUpClick() { Details().OnLevelUpClick(); }
void UI_DetailCanvas::OnAddFragmentClick() { Details().OnAddFragmentClick(); }
void UI_DetailCanvas::OnShowHeroClick() { Details().PlayVideo(); }

void UI_DetailCanvas::OnGuideClick() {
  GuidePanelMgr::Instance()->Show(Details().currentDbh());
  // Depends on whether the guide really opened; if it didn't, the skin screen stays visible.
  HideDetailPanel(GuidePanelMgr::Instance()->rootCanvas.IsOpen());
}

void UI_DetailCanvas::ShowHeroTitle() {
  // Works as a switch: a second click hides the titles and returns to the tab that was open
  // before.
  if (IsTitleScreenOpen()) return OnCurrentToggleClick();
  CloseAll();
  // The story tab hides the banner, so it is shown again here in case the player comes from there.
  SetShown(banner, true);
  TitleConfigMgr::Instance()->ShowPanel(m_TitleRoot, Details().heroId);
}

void UI_DetailCanvas::OnDisEnchantClick() { Details().ShowDisEnchantPopup(); }
// Keeps the button unusable at a count of 0, so an empty choice can't be confirmed with it.
void UI_DetailCanvas::OnDisEnchantCountChange() { SetUsable(dDisEnchantBtn, dChooser->count() > 0); }
void UI_DetailCanvas::OnDisEnchantBtnClick() { Details().DisEnchantFragment(); }
void UI_DetailCanvas::HideDecompose() { SetShown(disEnchantPopup, false); }

MEMBERS(UI_DetailCanvas, Component, gameCommonUnit, banner, titleBtn, m_TitleRoot, m_MagicBook, prevHeroButton,
        nextHeroButton, m_VideoBtn, tgList, currentToggle, redPointStarUp, redPointRankUp, redPointSkillUp,
        redPointWakeUp, m_objWakingUp, avatarRenderObject, drawingObject, avatarObject, drawingImage, detailObject,
        careerText, familyText, positionText, m_HeroGradeText, starList, familyImages, hpText, speedText, maxHPText,
        maxSpeedText, prg0, prg1, prg2, prg3, flowerList, flowerTextList, IntimacyImage, IntimacyDegree,
        IntimacyDegreeTip, itemShow, fillImage, fragmentCountText, levelUpButton, disEnchantButton, disEnchantPopup,
        dFragmentItemShow, dResultItemShow, dHaveItemIcon, dHaveItemCount, dChooser, dDisEnchantBtn, OnToggleClick,
        OnCurrentToggleClick, RefreshPanel, CloseAll, HideDetailPanel, SetIntimacyImage, OnPrevHeroClick,
        OnNextHeroClick, OnCloseClick, OnLevelUpClick, OnAddFragmentClick, OnGuideClick, OnShowHeroClick, ShowHeroTitle,
        OnDisEnchantClick, OnDisEnchantCountChange, OnDisEnchantBtnClick, HideDecompose)
