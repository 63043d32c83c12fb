/*
 * Fills the panel of one summon pool and hands its buttons on to the summon manager. UpdateData
 * stores the table row that the buttons and the countdown read later, so it must run before a
 * button is used; it then writes the texts, the hero and the limits. Update works out again and
 * again whether the next draw is free and leaves the answer in m_bCanFree, which OnSummonClick
 * passes on. The row's lottery type decides which derived row it is cast to, and with that where
 * hero, picture and rule come from.
 */
#include "features/shop/summon/stock_summon_show.h"

#include "account/account_data.h"
#include "boot/load_resource_mgr.h"
#include "engine/text.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shared/countdown.h"
#include "features/shop/shop_picture.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/item_label.h"
#include "net/protocol/shop.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint32_t kManyDraws = 10;

bool HasFreeDraws(eLotteryType type) { return type == eLotteryType::Diamond || type == eLotteryType::Gold; }
// A pool of another type has one kind of draw, at the price of its row.
bool SellsSingleDraws(eLotteryType type) { return HasFreeDraws(type) || type == eLotteryType::Activity; }

void ShowWords(Text* part, std::string_view words) {
  // Hiding the part for empty words lets a row leave out its title, note or time.
  SetShown(part, !words.empty());
  SetText(part, words);
}

std::string Left(uint32_t limit, uint32_t used) {
  // The subtraction is unsigned, so the use is capped at the limit first: limit 10 with 12 used
  // gives 0 and doesn't wrap round to a huge number.
  return LanguageText("shopnote21", limit - std::min(limit, used), limit);
}

}  // namespace

void UI_StockSummonShow::UpdateData(RowRef<LotteryStaticData> pool) {
  data = pool;
  // The cast holds for this one type alone; for the others step stays null and the general columns
  // are read instead.
  const auto* step = pool->m_eLotteryType == eLotteryType::NewPlayerActivity
                         ? static_cast<const LotteryNewPlayerStaticData*>(pool.get())
                         : nullptr;
  SetPicture(iconImage, ShopPicture(step ? step->pic : pool->m_strEventRes));
  ShowWords(titleText, LanguageText(pool->m_strEventTitle.empty() ? pool->m_strName : pool->m_strEventTitle));
  ShowWords(descText, LanguageText(step ? step->m_strButtonLang : pool->m_strEventNote));
  ShowWords(timeText, LanguageText(pool->m_strEventTime));
  for (auto& icon : costIconImage) ShowItemLabel(pool->m_uCostItem, icon, nullptr);
  SetText(costText, Format("x{0}", pool->m_uCostNum));
  ShowHero();
  // This comes after the general texts because it replaces the title and the time that were just
  // written.
  if (pool->m_eLotteryType == eLotteryType::Ex) ShowGuest(static_cast<const LotteryExStaticData&>(*pool));
  ShowLimits();
  Update();
}

void UI_StockSummonShow::ShowLimits() {
  const auto counters = Player().GetLotteryStInfo(data->m_uLotteryType);
  const uint32_t without = counters ? counters->noSSTimes : 0;
  // With m_uExDropNum 50 and noSSTimes 20 this shows 30, and from 50 on it stays at 0. A player
  // without counters for this pool sees the full number.
  SetText(leftCountText, std::to_string(data->m_uExDropNum - std::min(data->m_uExDropNum, without)));
  const bool has_total = data->m_eLotteryType == eLotteryType::SpecialActivity;
  const uint32_t limit = has_total ? data->m_uTotalLimit : data->m_uDailyLimit;
  const auto used = Player().GetDBStaticValue(has_total ? data->m_eTotalLimitStatis : data->m_eDailyLimitStatis);
  // A limit of 0 means that there is none, so no count is shown.
  SetShown(dailyLeftCountText, LoadResourceMgr::Instance()->m_bGachaLimitShow && limit != 0);
  SetText(dailyLeftCountText, Left(limit, uint32_t(used)));
}

uint32_t UI_StockSummonShow::HeroOfPool() const {
  return data->m_eLotteryType == eLotteryType::Ex ? static_cast<const LotteryExStaticData&>(*data).m_uHeroId
                                                  : data->m_uEventHeroId;
}

void UI_StockSummonShow::ShowHero() {
  auto row = HeroRow(HeroOfPool());
  SetShown(heroObj, bool(row));
  SetText(heroNameText, row ? row->m_strDisplayName : "");
  SetText(cvNameText, row ? CutCharacters(row->m_sCV, 2) : "");
}

void UI_StockSummonShow::ShowGuest(const LotteryExStaticData& pool) {
  constexpr int64_t day = 86400;
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  ShowWords(titleText, HeroName(pool.m_uHeroId));
  // The days that have passed are taken from the length of the stay: with m_iLastDay 7 and a start
  // 172800 seconds ago, 7 - 2 leaves 5.
  ShowWords(timeText, LanguageText("ExHeroDays", pool.m_iLastDay - (now - pool.m_strTime) / day));
  RewardList prizes;
  // The row is found by today's date written as text, so the format must match the table's key.
  // Without a row the list of prizes is empty.
  if (auto today = LotteryStaticDataSingleton::Instance()->GetExHeroData(now.Format("yyyy-MM-dd")))
    for (uint32_t item : today->m_ListItemId) prizes.emplace_back(item, today->m_uItemNum);
  ShowRewards(itemList, prizes);
}

void UI_StockSummonShow::Update() {
  // The component may be updated before UpdateData has given it a row.
  if (!data || !HasFreeDraws(data->m_eLotteryType)) return;
  // The end time is asked for anew on each call, so the tips follow as soon as NextFreeTime
  // changes.
  Countdown left{.isUpdateTime = true, .endTime = ShopSummonMgr::NextFreeTime(data->m_eLotteryType)};
  m_bCanFree = !left.HasTimeLeft();
  left.Tick({leftTimeText.get()});
  SetShown(freeTipObj, m_bCanFree);
  SetShown(costTipObj, !m_bCanFree);
  SetShown(leftTimeTipObj, !m_bCanFree);
}

void UI_StockSummonShow::OnSummonClick(bool isSingleDraw) {
  const bool is_novice = data->m_eLotteryType == eLotteryType::NewPlayerActivity;
  // A newcomer's pool whose time has run out gives a hint, and no draw is asked for.
  if (is_novice && LotteryStaticDataSingleton::Instance()->NoviceRemianTime() < 1)
    return ShowHint("Protocol.GuildInviteError.GuildInvite_Auth_Not_Fit");
  // In Diamond, Gold and Activity pools the button sets the amount, 1 or 10. In other pools it is
  // the row's m_uCostNum, whichever button was pressed.
  const uint32_t cost = !SellsSingleDraws(data->m_eLotteryType) ? data->m_uCostNum : isSingleDraw ? 1 : kManyDraws;
  // Ten draws at once are never passed on as free, even while a free draw is waiting.
  ShopSummonMgr::Instance()->OnSummonClick(cost, is_novice, isSingleDraw && m_bCanFree);
}

void UI_StockSummonShow::OnRuleClick() {
  const bool is_novice = data->m_eLotteryType == eLotteryType::NewPlayerActivity;
  ShopSummonMgr::Instance()->ShowRulePanel(
      is_novice ? uint32_t(static_cast<const LotteryNewPlayerStaticData&>(*data).m_RuleID) : data->m_uLotteryType);
}

void UI_StockSummonShow::OnHeroInfoClick() {
  // The hero is shown with these fixed values and not with those of the player's own copy.
  constexpr uint32_t rank = 1, stars = 3, skin = 0;
  HeroPanel::Instance()->LoadLookHeroCanvas(HeroOfPool(), rank, stars, skin);
}

MEMBERS(UI_StockSummonShow, Component, data, m_bCanFree, iconImage, titleText, descText, timeText, heroObj,
        heroNameText, cvNameText, costIconImage, costText, freeTipObj, costTipObj, leftTimeTipObj, leftTimeText,
        leftCountText, dailyLeftCountText, itemList, UpdateData, OnSummonClick, OnRuleClick, OnHeroInfoClick)
