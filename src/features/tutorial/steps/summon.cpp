// The steps about new heroes: two draws, and one who is put together from fragments.
#include "account/account_data.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "features/heroes/look/hero_simple_panel.h"
#include "features/shop/draws/gacha_hero_canvas.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/shop/summon/shop_summon_canvas.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/shop/summon/stock_summon_show.h"
#include "features/teams/package_team_list.h"
#include "features/tutorial/steps/team_editor.h"
#include "net/protocol/statistics.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;

constexpr int32_t kDrawsMade = 6;  // a step of the login funnel
constexpr uint32_t kBattleAfterDraws = 506;

void GoToBattleAfterDraws() { TutorialMgr::Instance()->GotoBattle(kBattleAfterDraws); }
void CloseReveal() { HeroShowPanel::Instance()->DestroyCanvas(); }
// The mask exists as long as the reveal's canvas does, so tips that use it stand after one that
// ends in Wait.
Object* RevealedHero() { return HeroShowPanel::Instance()->rootCanvas->closeClickMask; }

// The positions in this table matter: the two reveals are at 2 and 4, and
// TutorialShopSummon::OnReveal uses these numbers. A tip added before either of them means
// changing them there as well. Both draws end in Wait, and the event for the end of the hero's
// words brings the next tip.
const TutorialTips kShopSummon{
    "TutorialShopSummon",
    {{.at = InLobby("Btn_ShopSummon"),
      .click = [] { ShopSummonMgr::Instance()->Show(eLotteryToggleType::Normal, 0); },
      .then = Screen},
     {.at =
          [] {
            return ShopSummonMgr::Instance()->rootCanvas->normalSummonStockShow->object()->FindBelow("drawOnce").get();
          },
      .click = [] { ShopSummonMgr::Instance()->rootCanvas->normalSummonStockShow->OnSummonClick(true); },
      .then = Wait},
     {.at = RevealedHero, .click = CloseReveal, .form = Static},
     {.at =
          [] {
            const auto& again = GachaResultMgr::Instance()->rootCanvas->gachaAgainBtn;
            // As long as the button is disabled the tip has no place, and null says so.
            return again->IsEnabled() ? again->object() : nullptr;
          },
      .click = [] { GachaResultMgr::Instance()->rootCanvas->OnBuyTenClick(); },
      .then = Wait},
     {.at = RevealedHero, .click = GoToBattleAfterDraws, .then = Wait, .form = Static, .login_step = kDrawsMade}}};

constexpr uint32_t kComposedHero = 15;

// Composes a hero from the third place of the list, drags a free one into the second slot and
// saves the team. The list index 2 appears in both the place and the click and must stay the same
// in both, while kComposedHero is the id sent in the request.
const TutorialTips kSummonHero{
    "TutorialSummonHero",
    {kToTeamEditor,
     {.at = HeroInList(2), .click = [] { TeamEditorScreen().packageEvent->OnHeroIconClick(2); }, .then = Screen},
     {.at = PartOf(&HeroSimplePanel::rootCanvas, &HeroSimpleInfoPanel::summonBtn),
      .click = [] { HeroRequests::ComposeHeroReq(kComposedHero); },
      .then = Wait},
     {.at = RevealedHero,
      .click =
          [] {
            // The reveal may have been closed already by the time this tip is clicked, so it is
            // tested first.
            if (HeroShowPanel::Instance()->IsOpen()) CloseReveal();
          },
      .form = Static},
     {.at = TeamSlot(1), .form = Static, .drag_from = FirstFreeHero},
     {.at = TeamSlot(1),
      .click =
          [] {
            // The team is uploaded first and the marks for new heroes are cleared after it. The
            // tip then waits, and the UploadTeam event finishes the step.
            TeamEditorScreen().teamList->TryUploadCurTeamInfo();
            Player().localNewHeroList.clear();
          },
      .then = Wait,
      .reports = TutorialTip::Reports::OnClick}}};

}  // namespace

// The battle's victory ends it. A player who comes back goes on where he was.
class TutorialShopSummon : public TutorialFuncBase {
 public:
  void OnStart() override {
    // Two draws or more mean that the shop's part is done, so the battle is all that remains. With
    // none or one, the tips start from the lobby.
    if (DrawsMade() > 1) return GoToBattleAfterDraws();
    TutorialFuncBase::OnStart();
  }
  // Takes two events for itself. A reveal sets the position and the button that cuts the voice
  // short; the end of the words shows the tip and hides that button. Other events go to the base
  // class.
  void OnEvent(int index) override {
    constexpr int is_revealed = 0, has_spoken = 1;
    if (index == is_revealed) return OnReveal();
    if (index != has_spoken) return TutorialFuncBase::OnEvent(index);
    ShowTip(false, false, true);
    SetShown(closeGachaAudioBtn, false);
  }
  void CloseGachaAudio() {
    constexpr int has_spoken = 1;
    HeroShowPanel& reveal = *HeroShowPanel::Instance();
    // Does by hand what the reveal would have done in time: with its routines stopped, nobody else
    // would show the mask that closes it, and the tip needs that mask as its place. The event is
    // then raised as if the hero had finished speaking.
    reveal.StopAudio();
    reveal.StopRoutines();  // one of them would make it closable
    SetShown(reveal.rootCanvas->closeClickMask, true);
    OnEvent(has_spoken);
  }

  Live<Object> closeGachaAudioBtn;  // cuts the hero's words short

 protected:
  bool IsUnderWay() const override {
    return TutorialFuncBase::IsUnderWay() || HeroShowPanel::Instance()->IsOpen();  // some heroes speak for long
  }

 private:
  static int64_t DrawsMade() { return Player().GetDBStaticValue(Protocol::HeroGachaID1Count); }
  void OnReveal() {
    constexpr int first_hero = 2, second_hero = 4;
    // A player who left after one draw starts again at the first tip, and his next draw, made from
    // the tip at 1, is already the second. The count is then 2, so curIndex jumps to 4 and the
    // tips for another draw are passed over. After a first draw the count is 1 and the index
    // stays.
    if (DrawsMade() == 2) curIndex = second_hero;
    // The button is set on every reveal, so it is also hidden again when the index is neither of
    // the two.
    SetShown(closeGachaAudioBtn, curIndex == first_hero || curIndex == second_hero);
  }
};
MEMBERS(TutorialShopSummon, TutorialFuncBase, CloseGachaAudio, closeGachaAudioBtn)

// No step uses it. Its events tell that the hero was shown, that he was dropped into the team and that this was saved.
class TutorialSummonHero : public TutorialFuncBase {
 public:
  enum eState { HeroShow, DropHero, UploadTeam };

  // The reveal is followed by a dialogue, and the next tip waits for its end. A saved team
  // finishes the step and closes the team editor without asking the base class, which handles
  // DropHero and anything else.
  void OnEvent(int index) override {
    constexpr uint32_t story = 9011;
    switch (index) {
      case HeroShow:
        return DialogMgr::Instance()->Show(
            story,
            [self = Live<TutorialSummonHero>(this)] {
              // The step may be gone when the dialogue ends; then no tip is shown.
              if (self) self->ShowTip();
            },
            false);
      case UploadTeam:
        TutorialMgr::Instance()->StepFinished();
        return PackageMgr::Instance()->DestroyCanvas();
    }
    TutorialFuncBase::OnEvent(index);
  }
};
MEMBERS(TutorialSummonHero, TutorialFuncBase)
