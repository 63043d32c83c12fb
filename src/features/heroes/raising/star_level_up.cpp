/*
 * Runs the star screen: the price of the next star, the skill it brings and the exchange of
 * universal fragments. LevelUpCanvas passes its clicks on to LevelUpPanel, which holds the hero's
 * id and works out a new StarPrice where it needs one. There are two ways to exchange. By hand,
 * the popup picks a count, the confirmation repeats it and the request is sent. Through the
 * message box, UseUniversalUpgrade is set as well, and UpdateUniversalFragmentPopup then carries
 * on into the level-up.
 */
#include "features/heroes/raising/star_level_up.h"

#include "account/account_data.h"
#include "battle/screen/cards/skill_card_base.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "features/item_sources/get_item_panel.h"
#include "features/shared/count_chooser.h"
#include "foundation/language_text.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

// The next star's price in fragments against what the player holds now.
struct StarPrice {
  explicit StarPrice(uint32_t heroId) : held(Player().GetHeroFragmentCount(heroId)) {
    const HeroStaticData& row = *HeroRow(heroId);
    auto next =
        HeroExpStaticDataSingleton::Instance()->GetLevelUpInfo(OwnedHero(heroId)->starLevel + 1, row.m_uiRarity);
    exists = bool(next);
    // Without a next star the price is 0 and nothing is missing, which looks like a price already
    // met; exists tells the two apart.
    needed = next ? next->exp : 0;
    // Compared first because the counts are unsigned: 30 held of 50 leaves 20 missing, 60 held of
    // 50 leaves 0.
    missing = needed > held ? needed - held : 0;
    universal_item = row.m_uiTradeItemID;
    universal = Player().GetItemCount(universal_item);
  }

  bool exists;
  uint32_t held, needed, missing;
  uint32_t universal_item, universal;
};

void ShowNamedItem(UI_ItemLobbyShowNew& cell, uint32_t itemId) {
  auto item = ItemRow(itemId);
  cell.Init(itemId, "", item ? item->m_strName : "");
}

LevelUpPanel& StarPanel() { return *LevelUpPanel::Instance(); }

}  // namespace

void LevelUpCanvas::Hide() { StarPanel().Hide(); }
void LevelUpCanvas::OnLevelUpButtonClick() { StarPanel().OnLevelUpButtonClick(false); }
void LevelUpCanvas::OnAddFragmentClick() { StarPanel().OnAddFragmentClick(); }
void LevelUpCanvas::ShowUniversalFragmentPopup() { StarPanel().ShowUniversalFragmentPopup(); }
void LevelUpCanvas::HideUniversalFragmentPopup() { SetShown(UniversalFragmentPanel, false); }
void LevelUpCanvas::ShowUniversalFragmentConfirm(bool IsShow) { SetShown(UniversalFragmentConfirmPanel, IsShow); }

void LevelUpCanvas::ChangeItemCount() {
  const uint32_t count = UniversalFragment_Chooser->count();
  for (auto& cell : {UniversalFragment_ItemLeft, UniversalFragment_ItemRight}) cell->ChangeCount(std::to_string(count));
  SetUsable(UniversalFragment_Button, count != 0);
}

// The popup is only hidden, and its chooser goes on holding the count that the confirmation and
// the request read.
void LevelUpCanvas::UniversalFragmentExchangeClick() {
  HideUniversalFragmentPopup();
  ShowUniversalFragmentConfirm(true);
  StarPanel().UpdateUniversalFragmentConfimPopup();
}

void LevelUpCanvas::UseUniversalFragmentFragment() {
  ShowUniversalFragmentConfirm(false);
  StarPanel().UseUniversalFragmentFragement();
}

void LevelUpPanel::Awake() { SetInstance(this, false); }

void LevelUpPanel::Show(HeroRecord dbh) {
  if (!dbh || !HeroRow(dbh->heroId)) return;
  heroId = dbh->heroId;
  // An exchange begun for another hero must not set off a level-up for this one.
  UseUniversalUpgrade = false;
  rootCanvas.Open(object());
  Refresh();
}

void LevelUpPanel::Hide() {
  UseUniversalUpgrade = false;
  rootCanvas.Close();
}

void LevelUpPanel::Refresh() {
  if (!rootCanvas) return;
  LevelUpCanvas& screen = *rootCanvas.get();
  const HeroStaticData& row = *HeroRow(heroId);
  const uint32_t stars = OwnedHero(heroId)->starLevel;
  SetPicture(screen.heroBigImage, HeroIconMgr::GetSprite_Small_Default(heroId));
  SetText(screen.heroName, row.m_strDisplayName);
  SetText(screen.heroTitle, row.m_strTitlename);
  ShowFirst(screen.skillUnlockStarSourceList, stars);
  ShowNextSkill(stars);

  const StarPrice price(heroId);
  screen.itemShow->Init(row.m_uiFragmentID, "", "", ItemLobbyShowType::Hero);
  SetText(screen.expText, price.exists ? Format("{0}/{1}", price.held, price.needed) : std::to_string(price.held));
  screen.expBar->SetMax(float(price.needed));
  screen.expBar->SetValue(float(price.held));
  // Universal fragments may fill the gap: with 20 missing, 20 of them are enough and 19 are not.
  // With nothing missing the button is usable even if there is no next star, and the press then
  // gives the hint.
  SetUsable(screen.levelUpBtn, price.universal >= price.missing);
  SetShown(screen.UniversalBtn, price.universal_item != 0);
  SetUsable(screen.UniversalBtn, price.missing > 0);
  // An open popup follows the new counts but keeps the player's choice.
  if (screen.UniversalFragmentPanel->IsActiveSelf()) ShowExchange(false);
}

void LevelUpPanel::ShowNextSkill(uint32_t stars) {
  constexpr uint32_t last_teaching_star = 5, rarity_with_tiers = 5;
  const HeroStaticData& row = *HeroRow(heroId);
  // Three stars ask for the skill of the fourth. From six on index 0 is asked for, and without a
  // skill the second page is shown.
  const uint32_t index = stars <= last_teaching_star ? row.GetSkillIndexByLevel(stars + 1) : 0;
  auto skill = HeroSkill(heroId, index);
  ShowOne(rootCanvas->nextStarPages, skill ? 0 : 1);
  if (!skill) return;
  auto learned = LearnedSkill(heroId, index);
  uint32_t tier = learned ? uint32_t(learned->skillLevel) : 1;
  // At this rarity a skill already learned is described one tier up, as long as that tier has a
  // text: learned at tier 1, it shows the text of tier 2.
  if (learned && row.m_uiRarity == rarity_with_tiers && !skill->GetDes(tier + 1).empty()) ++tier;
  rootCanvas->skillUnlockSource->Init(skill->m_uiID, 0, 0, 0, false);
  SetText(rootCanvas->skillUnlockName, skill->m_strDisplayName);
  SetText(rootCanvas->skillUnlockLevel, LanguageText("lv_text", 1));
  SetText(rootCanvas->skillUnlockDesc, skill->GetDes(tier));
}

void LevelUpPanel::OnLevelUpButtonClick(bool IsAutoPlay) {
  constexpr int exchange_box = 709, rare_exchange_box = 710;
  constexpr uint32_t rare_universal_item = 9998;
  // A press is ignored while the exchange from the box is under way, so that it cannot start a
  // second one; the automatic run comes through with the flag set.
  if (!rootCanvas || (!IsAutoPlay && UseUniversalUpgrade)) return;
  const StarPrice price(heroId);
  if (!price.exists || OwnedHero(heroId)->starLevel >= HeroStaticDataSingleton::Instance()->GetMaxStarLevel())
    return ShowHint("LevelMAXTips");
  if (price.missing == 0) return HeroRequests::HeroUpgradeReq(heroId);
  // Fragments are still short at this point, so a pending exchange counts as over and the button
  // answers presses again.
  UseUniversalUpgrade = false;
  if (price.universal < price.missing) return;
  // Price and hero are copied, so that the request matches the number in the box even if the panel
  // has moved on to another hero; the panel itself may be gone by then. The flag is set when this
  // callback runs, not when the box opens.
  auto exchange = [self = Live<LevelUpPanel>(this), price, hero = heroId] {
    if (!self) return;
    self->UseUniversalUpgrade = true;
    HeroRequests::UniversalFragmentReq(price.universal_item, price.missing, hero);
  };
  MessageBoxMgr::Instance()->Show(price.universal_item == rare_universal_item ? rare_exchange_box : exchange_box,
                                  exchange, nullptr, std::to_string(price.missing));
}

void LevelUpPanel::OnAddFragmentClick() {
  // Passes the whole price, not the gap: 50, even with 30 held.
  GetItemPanel::Instance()->ShowPanel(HeroRow(heroId)->m_uiFragmentID, StarPrice(heroId).needed);
}

void LevelUpPanel::ShowUniversalFragmentPopup() {
  if (const StarPrice price(heroId); price.universal == 0)
    return HintMgr::Instance()->ShowDebug(
        LanguageText(price.universal_item != 0 ? "StarUpNotEnoughItem" : "StarUpCanNotUseItem"));
  SetShown(rootCanvas->UniversalFragmentPanel, true);
  ShowExchange(true);
}

void LevelUpPanel::ShowExchange(bool isFirst) {
  LevelUpCanvas& screen = *rootCanvas.get();
  const StarPrice price(heroId);
  SetText(screen.UniversalFragment_expText, Format("<color=#FFC400FF>{0}</color>/{1}", price.held, price.needed));
  SetText(screen.UniversalFragment_HasUniversalText, std::to_string(price.universal));
  ShowNamedItem(*screen.UniversalFragment_ItemLeft, price.universal_item);
  ShowNamedItem(*screen.UniversalFragment_ItemRight, HeroRow(heroId)->m_uiFragmentID);
  // No more than the player holds and no more than the star needs: 12 held and 20 missing give 12,
  // which is also the count first offered.
  const uint32_t limit = std::min(price.universal, price.missing);
  CountChooser& chooser = *screen.UniversalFragment_Chooser;
  chooser.SetRange(1, limit, isFirst ? limit : chooser.count());
}

void LevelUpPanel::UpdateUniversalFragmentPopup() {
  Refresh();
  // Reads the counts anew, so that the exchanged fragments, once in the player's account, bring
  // the missing number to 0 and the level-up is requested.
  if (UseUniversalUpgrade) OnLevelUpButtonClick(true);
}

void LevelUpPanel::UpdateUniversalFragmentConfimPopup() {
  const HeroStaticData& row = *HeroRow(heroId);
  const std::string count = std::to_string(rootCanvas->UniversalFragment_Chooser->count());
  rootCanvas->UniversalFragmentConfirm_ItemLeft->Init(row.m_uiTradeItemID, count, "");
  rootCanvas->UniversalFragmentConfirm_ItemRight->Init(row.m_uiFragmentID, count, "");
  SetText(rootCanvas->UniversalFragmentConfirm_ConfirmText,
          LanguageText("ExchangeHeroItemSure", count, row.m_strDisplayName));
}

void LevelUpPanel::UseUniversalFragmentFragement() {
  // Leaves UseUniversalUpgrade alone: an exchange by hand does not itself lead on into a level-up.
  HeroRequests::UniversalFragmentReq(HeroRow(heroId)->m_uiTradeItemID, rootCanvas->UniversalFragment_Chooser->count(),
                                     heroId);
}

MEMBERS(LevelUpCanvas, Component, heroBigImage, heroName, heroTitle, skillUnlockStarSourceList, itemShow, expText,
        expBar, levelUpBtn, UniversalBtn, nextStarPages, skillUnlockSource, skillUnlockName, skillUnlockLevel,
        skillUnlockDesc, UniversalFragmentPanel, UniversalFragment_ItemLeft, UniversalFragment_ItemRight,
        UniversalFragment_expText, UniversalFragment_HasUniversalText, UniversalFragment_Chooser,
        UniversalFragment_Button, UniversalFragmentConfirmPanel, UniversalFragmentConfirm_ItemLeft,
        UniversalFragmentConfirm_ItemRight, UniversalFragmentConfirm_ConfirmText, Hide, OnLevelUpButtonClick,
        OnAddFragmentClick, ShowUniversalFragmentPopup, HideUniversalFragmentPopup, ChangeItemCount,
        UniversalFragmentExchangeClick, ShowUniversalFragmentConfirm, UseUniversalFragmentFragment)
MEMBERS(LevelUpPanel, Component, rootCanvas, heroId, UseUniversalUpgrade, Show, Hide, Refresh,
        UpdateUniversalFragmentPopup, OnLevelUpButtonClick, OnAddFragmentClick, ShowUniversalFragmentPopup,
        UpdateUniversalFragmentConfimPopup, UseUniversalFragmentFragement)
