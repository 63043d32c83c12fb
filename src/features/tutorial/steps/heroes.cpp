// The steps that raise heroes. Each begins in the team editor, and ends by leaving it or in a battle.
#include "engine/button.h"
#include "engine/pointer.h"
#include "engine/toggle.h"
#include "engine/video_player.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/raising/rank_up.h"
#include "features/heroes/raising/star_level_up.h"
#include "features/heroes/raising/star_result.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/heroes/skills/skill_level_up.h"
#include "features/heroes/skills/skill_tab.h"
#include "features/item_sources/get_item_canvas.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_mgr.h"
#include "features/teams/package_team_list.h"
#include "features/tutorial/steps/team_editor.h"
#include "features/tutorial/tutorial_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

// Steps of the login funnel.
constexpr int32_t kTeamIsFull = 10, kStarExplained = 11, kSkillRaised = 14, kRankRaised = 16;

// The hero that kStrengthenHero has the player drag from the last slot to the second; the tip is
// skipped if another hero, or none, stands there.
constexpr uint32_t kMovedHero = 1;
// Used both to find the row that the tip points at and to open the level, so the two agree.
constexpr uint32_t kLevelWithMaterial = 509;

// Valid only while the details are open, since it reads through their canvas.
UI_DetailCanvas& Details() { return *UI_DetailPanel::Instance()->rootCanvas; }

// Sets the toggle and then calls its handler directly, in place of a real press. The caller
// chooses what follows: the skills tab passes Screen, the rank tab Next.
TutorialTip ToDetailTab(UI_DetailCanvas::Tab tab, TutorialTip::Then then) {
  return {.at = PartOf(&UI_DetailPanel::rootCanvas, &UI_DetailCanvas::tgList, size_t(tab)),
          .click =
              [tab] {
                Details().tgList[size_t(tab)]->SetOn(true);
                Details().OnToggleClick(tab);
              },
          .then = then};
}
const TutorialTip kCloseDetails{.at = [] { return Details().object()->FindBelow("closeDetails").get(); },
                                .click = [] { UI_DetailPanel::Instance()->OnCloseClick(); }};
// OnExitClick also uploads the team, so heroes moved during the step are sent on the way out.
const TutorialTip kLeaveTeamEditor{.at = [] { return TeamEditorScreen().object()->FindBelow("exitButton").get(); },
                                   .then = Finish,
                                   .leave = [] { TeamEditorScreen().packageEvent->OnExitClick(); }};

// For TutorialTip::unless: the slot has its hero, or no hero is free, as for a player who has skipped the draws.
auto NeedsNoHero(size_t slot) {
  // Slots count from 0, so 3 is the last one. A filled slot settles it before a free hero is
  // looked for.
  return [slot] { return TeamEditorScreen().heroIconSlotList[slot]->GetHeroId() != 0 || !FirstFreeHero(); };
}
void PressFirstSlot() { TeamEditorScreen().heroIconSlotList[0]->OnPointerClick({}); }

// The button that closes a result.
template <class Manager>
auto CloserOf() {
  // The manager's type depends on the template parameter, hence the word template before
  // FirstBelow.
  return [] { return Manager::Instance()->rootCanvas->object()->template FirstBelow<Button>(false)->object(); };
}

// Looked up anew on each call, as boxes come and go; the result tests false while none is open.
Found<MessageBoxUnit> OpenBox() { return MessageBoxMgr::Instance()->object()->FirstBelow<MessageBoxUnit>(); }

}  // namespace

// Shows the lesson about teams, has the team completed, and raises the star of its first hero.
class TutorialUpgradeHero : public TutorialFuncBase {
 public:
  // The base class handles the click first, and CheckTeam then judges by the curIndex it leaves
  // behind.
  void OnSpecialStepClick() override {
    TutorialFuncBase::OnSpecialStepClick();
    CheckTeam();
  }
  void CloseAll() override {
    TutorialFuncBase::CloseAll();
    // The video belongs to the editor, so closing the tips doesn't stop it. The step can also be
    // closed after the editor is gone, hence the test.
    if (PackageMgr::Instance()->packageCanvas) TeamEditorScreen().packageEvent->StopTutorialVedio();
  }

  // The tips lie below message boxes, but this one is a part of the step.
  void OfferVideo() {
    constexpr int below_tips = 50;
    // PackageMgr::Open may have offered the video already, and then its box is used instead of
    // asking for a second one.
    if (!OpenBox()) TeamEditorScreen().packageEvent->OnTutorialVedioBtnClick();
    LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
    // Moves the box to 50 above the loading canvas, which puts it under the tips: with that canvas
    // at 200, the box gets 250.
    screens.SetAllCanvas(OpenBox()->object(), screens.GetCanvasOrder() + below_tips);
  }
  void PlayVideo() {
    SetShown(maskObj, true);
    VideoPlayer& video = *TeamEditorScreen().mediaPlayerCtrl;
    // Both listeners are added before the box is confirmed, since the confirmation starts the
    // video and its events must not be missed.
    video.m_ready.Add(this, [this] { ShowCloseVideoBtn(); });
    video.m_end.Add(this, [this] { EndVideo(); });
    if (auto box = OpenBox()) box->OnOKClick();
  }
  // The player can skip only once the video is ready, as this is called by m_ready.
  void ShowCloseVideoBtn() { SetShown(skipBtn, true); }
  void SkipVedio() {
    // Stops the video first, then takes the same way on as a video that has played to its end.
    TeamEditorScreen().packageEvent->StopTutorialVedio();
    EndVideo();
  }

  Live<Object> skipBtn;

 protected:
  bool IsUnderWay() const override {
    const auto& editor = PackageMgr::Instance()->packageCanvas;
    // During the video the tip merely waits, so the player is asked too; otherwise the step could
    // count as over while the video is still running.
    return TutorialFuncBase::IsUnderWay() || (editor && editor->mediaPlayerCtrl->IsPlaying());
  }

 private:
  void EndVideo() {
    SetShown(skipBtn, false);
    VideoPlayer& video = *TeamEditorScreen().mediaPlayerCtrl;
    // The player stays with the editor and can show the video again later, which must not call
    // back into this step.
    video.m_ready.RemoveOf(this);
    video.m_end.RemoveOf(this);
    ShowTip();
    // The drag tips may both be passed over, because the slots are filled or no hero is free. Then
    // no drag leads to CheckTeam, and this call does.
    CheckTeam();
  }
  void CheckTeam() {
    // A position in kUpgradeHero: the editor is 0, the video's box 1, the two drags 2 and 3, and
    // the press on the first slot 4. It has to be adapted when a tip is added or removed before
    // that one.
    constexpr int team_is_full = 4;
    if (curIndex != team_is_full) return;
    // Sent before the hero is raised, so the account has the completed team even if the player
    // stops during the later tips.
    TeamEditorScreen().teamList->TryUploadCurTeamInfo();
    DataAnalysisHelper::LoginStepEvent(kTeamIsFull);
  }
};
MEMBERS(TutorialUpgradeHero, TutorialFuncBase, SkipVedio, skipBtn)

namespace {

// The order of the first five tips is relied on by CheckTeam. The last slot is filled before the
// third, and each of these tips is left out by NeedsNoHero when there is nothing to drag.
const TutorialTips kUpgradeHero{
    "TutorialUpgradeHero",
    {{.at = kToTeamEditor.at,
      .click =
          [] {
            kToTeamEditor.click();
            // Comes after the click that opens the editor, since OfferVideo reaches the box
            // through the editor's screen.
            Running<TutorialUpgradeHero>().OfferVideo();
          }},
     {.at = [] { return OpenBox()->m_GoConfirm.get(); },
      .click = [] { Running<TutorialUpgradeHero>().PlayVideo(); },
      .then = Wait},
     {.at = TeamSlot(3), .form = Static, .drag_from = FirstFreeHero, .unless = NeedsNoHero(3)},
     {.at = TeamSlot(2), .form = Static, .drag_from = FirstFreeHero, .unless = NeedsNoHero(2)},
     {.at = TeamSlot(0), .click = PressFirstSlot, .then = Screen},
     {.at = PartOf(&UI_DetailPanel::rootCanvas, &UI_DetailCanvas::levelUpButton),
      .click = [] { Details().OnLevelUpClick(); },
      .then = Screen},
     {.at = PartOf(&LevelUpPanel::rootCanvas, &LevelUpCanvas::expText), .form = Upright, .login_step = kStarExplained},
     {.at = PartOf(&LevelUpPanel::rootCanvas, &LevelUpCanvas::nextStarPages, 0), .form = Upright},
     {.at = PartOf(&LevelUpPanel::rootCanvas, &LevelUpCanvas::levelUpBtn),
      .click = [] { LevelUpPanel::Instance()->OnLevelUpButtonClick(false); },
      .then = Answer,
      .reports = OnClick},
     {.at = CloserOf<LevelUpEffectMgr>(),
      .click = [] { LevelUpEffectMgr::Instance()->DestroyCanvas(); },
      .form = Static},
     kCloseDetails,
     kLeaveTeamEditor}};

// Takes the second hero of the list, as positions count from 0, and the first skill in use.
// Nothing here closes the details or the editor; the last tip starts the next step from where the
// player is.
const TutorialTips kUpgradeSkill{
    "TutorialUpgradeSkill",
    {kToTeamEditor,
     {.at = HeroInList(1), .click = [] { TeamEditorScreen().packageEvent->OnHeroIconClick(1); }, .then = Screen},
     ToDetailTab(UI_DetailCanvas::kSkills, Screen),
     {.at = [] { return UI_DetailSkillPanel::Instance()->rootCanvas->skillInfoUsingList[0]->levelUpBtn->object(); },
      .click = [] { UI_DetailSkillPanel::Instance()->rootCanvas->skillInfoUsingList[0]->OnlevelUpClick(); }},
     {.at = PartOf(&SkillLevelUpMgr::rootCanvas, &SkillLevelUpCanvas::okButton),
      .click = [] { SkillLevelUpMgr::Instance()->OnConfirmClick(); },
      .then = Answer,
      .reports = OnClick},
     {.at = PartOf(&SkillLevelUpEffectMgr::rootCanvas, &SkillLevelUpEffectCanvas::skillTargetDescText),
      .then = Finish,
      .form = Static,
      .leave = [] {
        // The effect is closed before RunStep, so that it doesn't cover what the next step points
        // at.
        SkillLevelUpEffectMgr::Instance()->DestroyCanvas();
        TutorialMgr::Instance()->RunStep();
        DataAnalysisHelper::LoginStepEvent(kSkillRaised);
      }}}};

// Lets kGetItem begin in the middle: with the details already open, its first two tips are skipped
// and it starts at the rank tab.
bool AreDetailsOpen() { return UI_DetailPanel::Instance()->rootCanvas.IsOpen(); }

// Prefers the active row of the wanted level and falls back to the whole list, so the tip has a
// place even if that row isn't shown. The tip's click doesn't depend on the row, as it passes the
// level itself.
Object* SourceOfMaterial() {
  const ScrollDropDown& levels = *GetItemPanel::Instance()->rootCanvas->itemDrop;
  for (const auto& level : levels.InisTemplates)
    if (level->comIndex == kLevelWithMaterial && level->object()->IsActive()) return level->object();
  return levels.object();
}

// The battle's victory ends it.
const TutorialTips kGetItem{
    "TutorialGetItem",
    {{.at = kToTeamEditor.at, .click = kToTeamEditor.click, .unless = AreDetailsOpen},
     {.at = TeamSlot(0), .click = PressFirstSlot, .then = Screen, .unless = AreDetailsOpen},
     ToDetailTab(UI_DetailCanvas::kRank, Next),
     {.at = PartOf(&RankUpMgr::rootCanvas, &RankUpCanvas::itemList, 0),
      .click =
          [] {  // of a cell that holds enough, a press would only show the item
            // The first material's id and the amount needed are handed on, so the panel opens for
            // the same item that the tip points at.
            const UI_ItemLobbyShowNew& material = *RankUpMgr::Instance()->rootCanvas->itemList[0];
            GetItemPanel::Instance()->ShowPanel(material.m_uiItemId, material.curItemNeed);
          },
      .then = Screen},
     {.at = SourceOfMaterial,
      .click = [] { GetItemPanel::Instance()->Handle(ComeOrigin::MainRepeat, kLevelWithMaterial); },
      .then = Screen},
     kToFight,
     {.at = kEnterBattle.at, .click = kEnterBattle.click, .then = Wait}}};

// The drag goes from the last slot to the second and is skipped unless kMovedHero stands in the
// last. The hero to raise is then taken from the list at position 1, not from the slot. Leaving
// the editor at the end uploads the changed order.
const TutorialTips kStrengthenHero{
    "TutorialStrengthenHero",
    {kToTeamEditor,
     {.at = TeamSlot(1),
      .form = Static,
      .drag_from = TeamSlot(3),
      .unless = [] { return TeamEditorScreen().heroIconSlotList[3]->GetHeroId() != kMovedHero; }},
     {.at = HeroInList(1), .click = [] { TeamEditorScreen().heroIconList[1]->OnPointerClick({}); }, .then = Screen},
     ToDetailTab(UI_DetailCanvas::kRank, Next),
     {.at = PartOf(&RankUpMgr::rootCanvas, &RankUpCanvas::upgradeButton),
      .click = [] { RankUpMgr::Instance()->OnRankUpButtonClick(); },
      .then = Answer,
      .reports = OnClick,
      .login_step = kRankRaised},
     {.at = CloserOf<RankUpResultMgr>(), .click = [] { RankUpResultMgr::Instance()->DestroyCanvas(); }, .form = Static},
     kCloseDetails,
     kLeaveTeamEditor}};

}  // namespace
