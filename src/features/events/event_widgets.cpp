/*
 * Helpers that event screens share for looking up rewards, showing pictures by name and playing an
 * introduction once per role.
 */
#include "features/events/event_widgets.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/preferences.h"
#include "engine/sprite.h"
#include "tables/items.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"

RewardList RewardsOfSet(uint32_t item_set) {
  auto set = ItemSetRow(item_set);
  return set ? RewardsOf(*set) : RewardList();
}

void ShowEventPicture(Image* image, std::string_view folder, const std::string& name) {
  // Still sets the picture, so that a reused cell doesn't keep its previous one.
  if (name.empty() || name == "0") return SetPicture(image, nullptr);
  SetPicture(image, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(Format("UI/{0}/{1}", folder, name)));
}

void PlayIntroOnce(const std::string& key, uint32_t dialogue) {
  const std::string of_role = std::to_string(Player().RoleInfo->roleId) + key;
  if (Preferences().Has(of_role)) return;
  // Stored before the dialogue starts, so an introduction that is broken off counts as played.
  // Role 12 with key "EventPhoneFlag" is stored as "12EventPhoneFlag".
  Preferences().SetInt(of_role, 1);
  DialogMgr::Instance()->Show(dialogue, nullptr, false);
}
