/*
 * Answers the guild screens' questions about prices, text lengths, banned words, cooldown and
 * activity days from the configuration tables, the player's data and the server's time. Nothing is
 * stored here, so each call reads the current values. Most checks end in HoldsOrHint, which shows
 * the hint and hands the result back, so callers need only stop.
 */
#include "features/guild/guild_rules.h"

#include "account/account_data.h"
#include "engine/random.h"
#include "engine/style.h"
#include "engine/text.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/item_label.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/guild.h"
#include "tables/items.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kTooFewDiamondsBox = 302;

bool HoldsOrHint(bool holds, std::string_view hint_id) {
  if (!holds) ShowHint(hint_id);
  return holds;
}

RowRef<GuildConfigStaticData> GuildSetting(std::string_view key) {
  return GuildConfigStaticDataSingleton::Instance()->GetStaticData(std::string(key));
}

// Both ends belong to the range, and characters are counted, not bytes: with a range of 2 to 12, a
// text of 2 characters passes and one of 13 fails. A missing or incomplete range lets every text
// through.
bool FitsRange(std::string_view text, std::string_view key) {
  const auto range = GuildSetting(key);
  if (!range || range->m_ListValue.size() < 2) return true;
  return range->m_ListValue[0] <= CountCharacters(text) && CountCharacters(text) <= range->m_ListValue[1];
}

}  // namespace

uint32_t GuildRules::Value(std::string_view key) {
  const auto setting = GuildSetting(key);
  return setting ? setting->m_uValue : 0;
}

int GuildRules::LongestText(std::string_view key) {
  const auto range = GuildSetting(key);
  return range && range->m_ListValue.size() > 1 ? int(range->m_ListValue[1]) : 0;
}

Price GuildRules::NamePrice() { return {kDiamondItem, Value("CreateGuildCost")}; }

void GuildRules::ShowNamePrice(Text* text, Image* icon) {
  const Price price = NamePrice();
  ShowItemLabel(price.item, icon, nullptr);
  SetText(text, std::to_string(price.amount));
  text->SetColor(Style::ReadColor(price.CanPay() ? "white" : "red"));
}

// The draw is 0 or 1, so the key ends in 1 or 2.
std::string GuildRules::DefaultNotice() { return LanguageText(Format("guilddefaultnotice{0}", RandomBelow(2) + 1)); }

bool GuildRules::CheckWords(std::string_view text) {
  return HoldsOrHint(!DirtyWordStaticDataSingleton::Instance()->CheckDirtyWord(text), "guildnote23");
}

// Returns false even if the player goes on to recharge, because the box is answered later; the
// purchase has to be started again.
bool GuildRules::CheckNamePrice() {
  if (NamePrice().CanPay()) return true;
  MessageBoxMgr::Instance()->Show(kTooFewDiamondsBox,
                                  [] { ShopMgr::Instance()->ShowRechargePanel(RechargePage::Diamond); });
  return false;
}

bool GuildRules::CheckNameLength(std::string_view name) {
  return HoldsOrHint(FitsRange(name, "GuildNameLimit"), "guildnote9");
}

bool GuildRules::CheckDescriptionLength(std::string_view description) {
  return HoldsOrHint(FitsRange(description, "GuildDesLimit"), "StaticScriptText347");
}

bool GuildRules::CheckJoinCooldown(std::string_view hint_id) {
  // Signed numbers keep a clock that lags behind the quitting time from wrapping to a huge wait
  // served; the difference is then negative and the check fails. With a cooldown of 3600, someone
  // who left 600 ago is refused.
  const int64_t away =
      int64_t(TimeMgr::Instance()->GetCurrentServerTime()) - Player().GetDBStaticValue(Protocol::QuitGuildTime);
  return HoldsOrHint(away >= Value("JoinGuildCD"), hint_id);
}

bool GuildRules::CheckInGuildActivity() {
  const auto days = GameConfigStaticDataSingleton::Instance()->GetStaticData("guildactivity");
  const std::string today = std::to_string(TimeMgr::Instance()->GetCurDateTime().DayOfWeek());
  // The hint belongs to the case that returns true, so the condition is negated on the way in and
  // the result on the way out. Without a configured list of days no day is blocked.
  return !HoldsOrHint(!days || !std::ranges::count(days->m_ValueList, today), "Guildactivity001");
}

MEMBERS(GuildRules, void, DefaultNotice, CheckWords, CheckNamePrice, CheckNameLength, CheckDescriptionLength,
        CheckJoinCooldown, CheckInGuildActivity)
