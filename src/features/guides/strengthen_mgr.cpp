/*
 * Runs the strengthen screen: it opens it, fills the player's head data and collection counts, and
 * switches between the advice tabs and the preview of locked features. Show opens the screen and
 * selects the first tab, and OnToggleClick then refills one shared list from the tables for the
 * tab chosen. Both kinds of tab use the same row template and the same empty text, so each has to
 * set that text itself. The fill methods read rootCanvas directly and need an open screen.
 */
#include "features/guides/strengthen_mgr.h"

#include "account/account_data.h"
#include "engine/rich_text.h"
#include "engine/scroll_view.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/feature_gates.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/pets.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"

namespace {

void ShowShare(Text* has, Text* total, size_t owned, size_t all) {
  SetText(has, std::to_string(owned));
  SetText(total, std::to_string(all));
}

}  // namespace

void StrengthenMgr::Awake() { SetInstance(this, false); }

void StrengthenMgr::Show(bool show) {
  if (!show) return DestroyCanvas();
  // If the screen is already open, Raise ends the call here, so the chosen tab and the list stay
  // as they were.
  if (rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  InitBaseInfo();
  rootCanvas->listTabToggle[0]->SetOn(true);
  // The list is filled by this direct call, so it does not depend on the toggle above reporting
  // its change.
  OnToggleClick(0);
  rootCanvas->gameCommonUnit->UpdateData();
}

void StrengthenMgr::DestroyCanvas() { rootCanvas.Close(); }

void StrengthenMgr::InitBaseInfo() {
  const StrengthenCanvas& screen = *rootCanvas;
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  screen.headIcon->UpdateData(role.iconId, role.iconFrame, false);
  SetText(screen.textPlayerName, Literal(role.name));
  SetText(screen.textPlayerLv, std::to_string(role.level));

  ShowShare(screen.textHeroHasCount, screen.textHeroTotalCount, Player().Heros.size(),
            HeroStaticDataSingleton::Instance()->countShow);
  const auto cards = ScrollStaticDataSingleton::Instance()->GetAllScrollsList();
  // Counts different cards, not copies: three copies of one card add 1 to the owned number.
  const auto is_owned = [](const auto& card) { return Player().GetScrollCount(card->scrollId) > 0; };
  ShowShare(screen.textScrollHasCount, screen.textScrollTotalCount, size_t(std::ranges::count_if(cards, is_owned)),
            cards.size());
  const auto& pets = PetInfoStaticDataSingleton::Instance()->m_mapStaticData;
  // Despite its name, a true result of GetActorLock counts the pet as owned here.
  const auto is_free = [](const PetInfo& pet) { return Player().GetActorLock(pet.m_uiID); };
  ShowShare(screen.textPetHasCount, screen.textPetTotalCount, size_t(std::ranges::count_if(pets, is_free)),
            pets.size());

  const List<std::string> names = StrengthenStaticDataSingleton::Instance()->GetTypeName();
  // Stops at the shorter of the names and the labels. listTabTextOn is read with the same index,
  // so it must be at least as long as listTabText.
  for (size_t tab = 0; tab < names.size() && tab < screen.listTabText.size(); ++tab) {
    SetText(screen.listTabText[tab], LanguageText(names[tab]));
    SetText(screen.listTabTextOn[tab], LanguageText(names[tab]));
  }
}

void StrengthenMgr::OnToggleClick(int32_t index) {
  const StrengthenCanvas& screen = *rootCanvas;
  // The preview has no entry in listTabToggle, so its index equals the list's size: with five
  // toggles, 0 to 4 are advice and 5 is the preview.
  if (size_t(index) == screen.listTabToggle.size()) return OnClickNextOpen();
  // Types of advice count from 1 and tabs from 0, so the first tab asks for type 1.
  const auto& advice = StrengthenStaticDataSingleton::Instance()->GetDataListByType(eStrengthenType(index + 1));
  FillRows<StrengthenItemBase>(*screen.strengthenItemBase, advice.size(),
                               [&](StrengthenItemBase& entry, size_t i) { entry.UpdateData(advice[i]); });
  // The preview may have left this text visible.
  SetShown(screen.emptyText, false);
  screen.strengthenItemContainer->SetVerticalPosition(1);
}

void StrengthenMgr::OnClickNextOpen() {
  const auto features = NextSystemStaticDataSingleton::Instance()->LockedOnes();
  FillRows<StrengthenItemBase>(*rootCanvas->strengthenItemBase, features.size(),
                               [&](StrengthenItemBase& entry, size_t i) { entry.UpdateOpenInfoData(features[i]); });
  // With nothing left to unlock, the list has no rows and this text takes their place.
  SetShown(rootCanvas->emptyText, features.empty());
}

MEMBERS(StrengthenMgr, Component, Show, DestroyCanvas, InitBaseInfo, OnToggleClick, OnClickNextOpen, JumpToOther,
        JumpToMapBook, JumpToAdv, JumpToSchool, JumpToDaily, JumpToHeroCopy, JumpToDevil, JumpToTask, JumpToTimeRewards,
        JumpToTeamBuild, JumpToScrollCompound, JumpToPet, JumpToGarden, JumpToBlackSmithShop, JumpToSummon, JumpToShop,
        JumpToHonorShop, JumpToBuyDiamond, JumpToBuyGold, JumpToBuyStamina, JumpToPvp, JumpToPvpRank, JumpToPvpArea,
        JumpToFriend, JumpToGuild, JumpToGuildWish, OnPvpAddJumpBack, OnPveAddJumpBack, OnClickJumpBack,
        OnClickPveJumpBack, rootCanvas)
