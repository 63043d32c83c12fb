/*
 * Judges from a hero's friendship points and claim bits which bond awards are open, and shows them
 * in a panel with a popup for claiming. The panel fills one row for each level; a row's button
 * passes its level back up to the panel, which opens the popup and sends the request. The claim
 * stays pending until EndClaim is called with the outcome, which rebuilds the rows from the hero's
 * record. That record must therefore be up to date before EndClaim runs.
 */
#include "features/phone/chat/bond_awards.h"

#include "dispatch/requests/phone_requests.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/chat/phone_chat_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/hero.h"
#include "tables/hero_drawings.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint32_t kBondPoints = 308;

const auto& Awards() { return FriendshipStaticDataSingleton::Instance()->m_FetterDataList; }

}  // namespace

eBondAward BondAwardState(const Protocol::DBHeroInfo& hero, const FriendshipStaticData& level) {
  // Each claimed level sets the bit numbered by its ID: with friendshipAwardInfo 8 (binary 1000),
  // level 3 is finished and level 2 is not. The test against 32 comes first because shifting a
  // 32-bit value that far is undefined.
  if (level.m_uiID < 32 && (uint32_t(hero.friendshipAwardInfo) >> level.m_uiID & 1)) return eBondAward::Finish;
  return hero.friendship >= level.m_uiExpSet ? eBondAward::Complete : eBondAward::None;
}

bool CheckHeroFetterAward(uint32_t heroId) {
  const HeroRecord hero = OwnedHero(heroId);
  // A hero the player doesn't own yields false before the record is dereferenced.
  return hero && std::ranges::any_of(Awards(),
                                     [&](auto level) { return BondAwardState(*hero, *level) == eBondAward::Complete; });
}

void PhoneFetterAwardItem::Init(RowRef<FriendshipStaticData> data, eBondAward state) {
  curData = data;
  const auto points = ItemRow(kBondPoints);
  SetText(descText, LanguageText("StaticScriptText809", data->m_uiID));
  SetText(itemCountText, Format("x{0}", data->m_uiFetterPoint));
  SetPicture(itemIconImage, points ? ItemIcon(points->m_strIcon) : nullptr);
  SetShown(getBtn, state != eBondAward::Finish);
  SetUsable(getBtn, state == eBondAward::Complete);
  SetShown(hasGetTip, state == eBondAward::Finish);
}

void PhoneFetterAwardItem::OnGetAwardClick() {
  // The row holds no pointer to its panel, so it has to sit below a PhoneFetterPanel in the
  // hierarchy.
  object()->FindAbove<PhoneFetterPanel>()->ShowFetterAwardPopup(*curData);
}

void PhoneFetterPanel::ShowFetterAwardPanel(uint32_t heroId) {
  curHeroId = heroId;
  ShowHeroDrawing(fetterHeroDrawingImage, nullptr, heroId, 0, 0, DrawingType::Profile);
  const auto hero = HeroRow(heroId);
  SetText(fetterNameText, hero ? Format("{0}  {1}", hero->m_strTitlename, hero->m_strDisplayName) : "");
  UpdateFetterAwardItemShow();
  SetShown(this, true);
}

void PhoneFetterPanel::UpdateFetterAwardItemShow() {
  const HeroRecord hero = OwnedHero(curHeroId);
  if (!hero) return;
  // Taken by value, so that sorting leaves the shared table in its own order.
  auto levels = Awards();
  std::ranges::stable_sort(levels, {}, [&](auto level) {
    // Indexed by eBondAward: None goes to place 1, Complete to 0, Finish to 2. Awards to be
    // claimed thus come first, then those not reached, then the claimed ones, and by level ID
    // within each group.
    static constexpr int kPlaces[] = {1, 0, 2};  // of the states
    return std::pair(kPlaces[size_t(BondAwardState(*hero, *level))], level->m_uiID);
  });
  FillRows<PhoneFetterAwardItem>(*fetterAwardItem, levels.size(), [&](PhoneFetterAwardItem& row, size_t i) {
    row.Init(levels[i], BondAwardState(*hero, *levels[i]));
  });
}

void PhoneFetterPanel::ShowFetterAwardPopup(const FriendshipStaticData& data) {
  fetterAwardId = data.m_uiID;
  fetterAwardPopupItem->Init(kBondPoints, std::to_string(data.m_uiFetterPoint), "");
  SetShown(fetterAwardGetBtn, true);
  SetShown(fetterAwardPopup, true);
}

void PhoneFetterPanel::GetFetterAwardReq() {
  // Hidden until EndClaim shows it again, so one claim can't be sent twice while the answer is
  // awaited.
  SetShown(fetterAwardGetBtn, false);
  PhoneRequests::PhoneFetterAwardReq(curHeroId, fetterAwardId);
}

void PhoneFetterPanel::EndClaim(bool isTaken) {
  // A refusal keeps the popup as it is: open for another try, or closed if the player has closed
  // it meanwhile.
  SetShown(fetterAwardPopup, !isTaken && fetterAwardPopup->IsActiveSelf());
  SetShown(fetterAwardGetBtn, true);
  UpdateFetterAwardItemShow();
}

MEMBERS(PhoneFetterAwardItem, Component, descText, itemCountText, itemIconImage, getBtn, hasGetTip, curData,
        OnGetAwardClick, Init)
MEMBERS(PhoneFetterPanel, Component, fetterNameText, fetterHeroDrawingImage, fetterAwardItem, fetterAwardPopup,
        fetterAwardGetBtn, fetterAwardPopupItem, fetterAwardId, ShowFetterAwardPanel, UpdateFetterAwardItemShow,
        GetFetterAwardReq, ShowFetterAwardPopup)
