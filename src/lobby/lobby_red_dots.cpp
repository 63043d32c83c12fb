// What tells the player that something waits behind a button of the lobby.
#include "account/account_data.h"
#include "account/math_helper.h"
#include "features/activities/hints/timed_hints.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/role/pet_rules.h"
#include "features/guild/guild_mgr.h"
#include "features/mail/mail_box_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/shop/recharge/offers.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "lobby/game_friend_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/garden.h"
#include "net/protocol/item.h"
#include "net/protocol/match.h"
#include "net/protocol/statistics.h"
#include "tables/feature_gates.h"
#include "tables/garden.h"
#include "tables/pets.h"
#include "ui/fill.h"

namespace {

// Below this level CheckPet() looks at no pet and hides the mark.
constexpr uint32_t kPetLevel = 13;

// True if the building's upgrade or one of its slots is done. An end time equal to now counts as
// done, and 0 marks a slot with nothing running, which would otherwise pass as long finished.
// Buildings without a row, or above the player's level, are left out.
bool HasFinished(const Protocol::MillItem& building, uint32_t now) {
  auto row = GardenInfoStaticDataSingleton::Instance()->GetStaticData(building.millId);
  if (!row || int32_t(Player().RoleInfo->level) < row->OpenLevel) return false;
  return (building.isUp && now >= building.upEndTime) ||
         std::ranges::any_of(building.holes, [now](auto& slot) { return slot->endTime != 0 && now >= slot->endTime; });
}

}  // namespace

// Works out the marks afresh from the current data; it runs at the start, whenever the lobby is
// shown again and when the account is renewed. Some helpers return no answer and are called for
// their effect alone. The commission's mark isn't among them, as Start() has CheckCommission()
// repeated for it.
void UI_LobbyEvent::UpdateRedDots() {
  SetShown(shopHint, ShopMgr::CheckHaveShopEvent());
  SetShown(shopSummonHint, ShopSummonMgr::CheckHaveSummon());
  SetShown(taskCompleteHint, TaskMgr::Instance()->CheckHasTaskComplete());
  SetShown(collectionHint, TaskMgr::Instance()->CheckHaveNewCollection());
  BaseHitFunc::SetLobbyActivityHint();
  ScrollJigsawHintMgr::Instance()->CheckIfHavePuzzle();
  SetShown(guildRemind, GuildMgr::CheckHaveGuildEvent());
  // The manager may be absent, which counts as nothing to do.
  SetShown(sevenDayTaskRemind, !SevenDayTaskMgr::IsNull() && SevenDayTaskMgr::Instance()->CheckHasTaskComplete());
  SetShown(pushGiftRemind, PushGiftMgr::Instance()->CheckHaveGift());
  SetShown(pvpRemind, UI_PVPPanelMgr::CheckTipEvent());
  PhoneMgr::Instance()->CheckNewMsgPopup();
  SetShown(phoneHint, PhoneMgr::Instance()->CheckHasPhoneTip());
  SetShown(timeLimitGiftRemind, TimeLimitGiftMgr::Instance()->CheckHaveGift());
  // The garden's data may not have arrived yet; its mark then stays as it is.
  if (Player().gardenInfo) UpdateGardenRedpoint();
  CheckTeam();
  CheckPet();
  CheckBagTip();
  CheckMailTip();
  CheckFriendTip();
  CheckLevelGiftBag();
}

// The two conditions are independent: a player who has paid but whose award isn't yet noted as 1
// sees both the button and its mark. Once it is 1 the button goes.
void UI_LobbyEvent::UpdateFirstRecharge() {
  SetShown(firstRechargeBtn, Player().GetDBStaticValue(Protocol::FirstChargeAward) != 1);
  SetShown(firstRechargeRemind, Player().GetDBStaticValue(Protocol::TotalRecharge) != 0);
}

void UI_LobbyEvent::CheckTeam() { SetShown(teamHeroHint, Player().HasTeamEditRedPoint()); }
void UI_LobbyEvent::CheckCommission() { SetShown(commissionRemind, Player().GetCommissionFinish()); }
void UI_LobbyEvent::CheckBagTip() { SetShown(m_BagTipIcon, BagMgr::CheckGift()); }
void UI_LobbyEvent::CheckMailTip() { MailBoxMgr::CheckMaillTip(); }

// The chat bar owns this mark and may not exist when the lobby asks.
void UI_LobbyEvent::CheckFriendTip() {
  if (!GameFriendMgr::IsNull()) GameFriendMgr::Instance()->CheckFriendTip();
}

// One pet that can be raised, by level or by talent, is enough. After the first hit the loop goes
// on, but the two checks are no longer called.
void UI_LobbyEvent::CheckPet() {
  bool can_raise = false;
  if (Player().RoleInfo->level >= kPetLevel)
    for (const PetInfo& pet : PetInfoStaticDataSingleton::Instance()->m_mapStaticData)
      can_raise = can_raise || CheckPetUp(pet.m_uiID) || CheckTalentUp(pet.m_uiID);
  SetShown(summonRemind, can_raise);
}

// While the garden is still locked the mark isn't touched. Otherwise a finished building or a
// finished identification lights it, and data that is missing on either side counts as nothing
// finished.
void UI_LobbyEvent::UpdateGardenRedpoint() {
  if (!UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Garden)) return;
  const uint32_t now = MathHelper::GetNowTime();
  const auto& garden = Player().gardenInfo;
  const auto& identified = Player().RoleInfo->identifyInfoEx;
  const bool is_made = garden && std::ranges::any_of(garden->items, [now](auto& it) { return HasFinished(*it, now); });
  const bool is_identified =
      identified && std::ranges::any_of(identified->identifyItems, [now](auto& item) { return item->endTime <= now; });
  SetShown(gardenRedpoint, is_made || is_identified);
}

// The manager decides what to show and gets the lobby's three objects for it. Besides
// UpdateRedDots(), a change in the level bags' statistics leads here.
void UI_LobbyEvent::CheckLevelGiftBag() {
  LevelRechargeBagMgr::Instance()->ShowEntry(levelBagBtnObj, levelBagStaminaBtn, levelBagGoldBtn);
}
