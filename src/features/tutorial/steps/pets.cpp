// The steps about pets. Each begins in the lobby and ends by closing the pets' screen.
#include "engine/button.h"
#include "engine/toggle.h"
#include "features/growth/role/pet_canvas.h"
#include "features/growth/role/pet_mgr.h"
#include "features/growth/role/role_canvas.h"
#include "features/growth/role/role_mgr.h"
#include "features/growth/role/talent_canvas.h"
#include "features/growth/role/talent_mgr.h"
#include "features/tutorial/steps/targets.h"
#include "ui/fill.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Form;
using enum TutorialTip::Reports;

// Counted from zero, so 1 is the second icon. The tip's place and its click both use it and thus
// can't drift apart.
constexpr size_t kSecondPet = 1;

// Given as the leave action of the last tip in all three tables, so the screen goes away however
// far its inner panels were opened before.
void LeavePets() { RoleMgr::Instance()->LoadRoleCanvas(false); }

// The shared way in. It goes on with Screen because the tips after it read RoleMgr's canvas.
const TutorialTip kToPets{
    .at = InLobby("Btn_Summon"), .click = PressInLobby(&UI_LobbyEvent::OnSummonClick), .then = Screen};

// Picks the second pet, asks for it through the unlock panel and ends on its icon. The toggle is
// set to on and not flipped, so a pet that is already chosen stays chosen.
const TutorialTips kPetUnlock{
    "TutorialPetUnlock",
    {kToPets,
     {.at = PartOf(&RoleMgr::rootCanvas, &CanvasRole::iconList, kSecondPet),
      .click = [] { RoleMgr::Instance()->rootCanvas->iconList[kSecondPet]->toggle->SetOn(true); }},
     {.at = PartOf(&RoleMgr::rootCanvas, &CanvasRole::unlockPanel),
      .click = [] { RoleMgr::Instance()->rootCanvas->OperateDefaultPetReq(); }},
     {.at = PartOf(&RoleMgr::rootCanvas, &CanvasRole::petIcon), .then = Finish, .leave = LeavePets}}};

// Passes from RoleMgr's canvas to PetMgr's, which is why the tip on petBtn waits for a screen. The
// request for the upgrade goes on with Answer, as the tip after it points into the panel that
// shows the success.
const TutorialTips kPetUpgrade{
    "TutorialPetUpgrade",
    {kToPets,
     {.at = PartOf(&RoleMgr::rootCanvas, &CanvasRole::petBtn),
      .click = [] { RoleMgr::Instance()->rootCanvas->OnPet(); },
      .then = Screen},
     {.at = PartOf(&PetMgr::rootCanvas, &CanvasPet::UpBtn),
      .click = [] { PetMgr::Instance()->rootCanvas->OnLevelUp(); }},
     {.at =
          [] {
            const CanvasPet& screen = *PetMgr::Instance()->rootCanvas;
            // Either panel may be up, and both have an upBtn, so one tip serves both cases. When
            // upPanel is inactive, unlockPanel is taken without a test of its own.
            const auto& panel = screen.upPanel->object()->IsActive() ? screen.upPanel : screen.unlockPanel;
            return panel->upBtn->object();
          },
      .click = [] { PetMgr::Instance()->UpgradePetReq(); },
      .then = Answer,
      .reports = OnClick},
     {.at = [] { return PetMgr::Instance()->rootCanvas->upSuccessPanel->FirstBelow<Button>()->object(); },
      .click =
          [] {
            // Closes from the inside out: first the success panel, then the pet's own canvas. The
            // role canvas beneath is left to LeavePets.
            SetShown(PetMgr::Instance()->rootCanvas->upSuccessPanel, false);
            PetMgr::Instance()->LoadPetCanvas(0, false);
          },
      .then = Finish,
      .form = Static,
      .leave = LeavePets}}};

// The same pattern as the upgrade, on TalentMgr's canvas: open, confirm in a popup, wait for the
// answer, close the result. Two of its buttons are found by their names in the layout, talentBtn
// and confirmTalent, so those names have to be kept.
const TutorialTips kPetTalent{
    "TutorialPetTalent",
    {kToPets,
     {.at = [] { return RoleMgr::Instance()->rootCanvas->object()->FindBelow("talentBtn").get(); },
      .click = [] { RoleMgr::Instance()->rootCanvas->OnTalentClick(); },
      .then = Screen},
     {.at = PartOf(&TalentMgr::rootCanvas, &CanvasTalent::btnLvup),
      .click = [] { TalentMgr::Instance()->rootCanvas->OnClickBtnTalentLvUp(); }},
     {.at = [] { return TalentMgr::Instance()->rootCanvas->object()->FindBelow("confirmTalent").get(); },
      .click = [] { TalentMgr::Instance()->rootCanvas->talentLvlupPopup->ClickOk(); },
      .then = Answer,
      .reports = OnClick},
     {.at = [] { return TalentMgr::Instance()->rootCanvas->objLvupRes->FirstBelow<Button>()->object(); },
      .click =
          [] {
            SetShown(TalentMgr::Instance()->rootCanvas->objLvupRes, false);
            // The talent screen is left through the role canvas's back action, not through
            // TalentMgr. The result panel is hidden before that.
            RoleMgr::Instance()->rootCanvas->OnBackClick();
          },
      .then = Finish,
      .form = Static,
      .leave = LeavePets}}};

}  // namespace
