// Skins, drawings and equipment of heroes.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/raising/equipment.h"
#include "features/heroes/skins/change_drawing.h"
#include "features/heroes/skins/skin_panel.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/hero.h"
#include "net/protocol/item.h"
#include "net/protocol/profile.h"
#include "tables/hero_drawings.h"

namespace HeroAppearanceAnswers {

void ChangeSkinRes(const Protocol::ChangeHeroSkinRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::HeroUpgradeError>();
  Gains().AddAsNew(answer.opHero).Apply();
}

// Taken as a Ref and not as a plain reference, since the capsule machine may be handed the notice
// to present later.
void HeroSkinUnlockNotify(Ref<Protocol::HeroSkinUnlockNotify> notice) {
  // The hero is updated at once, even if the machine delays the showing. Only the presentation
  // waits.
  Gains().Add(notice->updateHero).Apply();
  // Guards the access to the first hero below; with none listed there is nothing to present.
  if (!notice->updateHero || notice->updateHero->heroInfo.empty()) return;
  // The capsule machine presents the skin itself once its animation has ended.
  if (auto machine = EggRotatoMgr::Instance(); machine && machine->HoldSkin(notice)) return;
  if (auto result = GachaResultMgr::Instance())
    result->ShowSkinBySkinId(notice->updateHero->heroInfo[0], notice->skinId);
}

void ChangeDrawingRes(const Protocol::ChangeDrawingRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::EquipmentError>();
  auto set = HeroDrawingStaticDataSingleton::Instance()->GetStaticDataByDrawingSetID(answer.drawingSetId);
  // The hero is null for an unknown drawing set, for a choice that concerns the main screen, and
  // for a hero not held. In these cases no hero's index changes, but the steps below still run.
  if (auto hero = set && !answer.isMainUI ? OwnedHero(set->m_uiHeroID) : nullptr) {
    hero->drawingIndex = answer.drawingIndex;
    if (auto details = UI_DetailPanel::Instance()) details->UpdateCurrentPanelData();
  }
  // Replaced only if the answer carries it. The lobby is then refreshed from the player's current
  // data, new or old, so this has to come first.
  if (answer.sundryInfo) Player().sundryInfo = answer.sundryInfo;
  if (auto lobby = UI_LobbyEvent::Instance()) lobby->UpdateMainDrawing(Player().sundryInfo);
  if (auto chooser = ChangeDrawingMgr::Instance()) chooser->ChangeDrawingRes();
  if (auto skins = UI_SkinPanel::Instance()) skins->UpdateDrawingData();
}

void EquipEquipmentRes(const Protocol::EquipEquipmentRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(&UI_EquipmentPopUpPanel::Hide).Box<Protocol::EquipmentError>();
  // The equipment changes before the popup closes, and it changes also where no popup is open.
  Player().OperatorEquip(answer.opEquip);
  if (auto chooser = UI_EquipmentPopUpPanel::Instance()) chooser->Hide();
}

// The unlock notice keeps the waiting indicator, since it may come while the answer to some
// request is still awaited. The three answers end it.
const RouteTable<"HeroAppearanceAnswers"> kRoutes = {
    ROUTE(PID_CHANGE_HERO_SKIN_RES, Lobby, EndsWait, ChangeSkinRes),
    ROUTE(PID_HERO_SKIN_UNLOCK_NTF, Lobby, KeepsWait, HeroSkinUnlockNotify),
    ROUTE(PID_CHANGE_DRAWING_RES, Lobby, EndsWait, ChangeDrawingRes),
    ROUTE(PID_EQUIP_EQUIPMENT_RES, Lobby, EndsWait, EquipEquipmentRes),
};

}  // namespace HeroAppearanceAnswers
