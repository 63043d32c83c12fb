/*
 * On every frame Update works out the week's theme and the open hours from the clock, while
 * JudgeCurRankType and SelectBtnLock return early as long as nothing changed. The season score
 * picks the player's tier, the tier's flags pick the kind of rule, and ReadRule copies the week's
 * bans or free scrolls into the three lists that go out with the match request. Colours and
 * pictures depend on CurBgType, so a new theme runs PanelInit again.
 */
#include "features/pvp/ranked/pvp_rank_canvas.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/sprite.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/pvp/rank_info.h"
#include "features/pvp/ranked/pvp_special_shop.h"
#include "features/pvp/shared/rule_cells.h"
#include "features/rules/common_rule_panel.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/opening_hours.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"

namespace {

constexpr int32_t kThemeCycle = 12;

DateTime Now() { return TimeMgr::Instance()->GetCurDateTime(); }

RowRef<RankThemeInfoStaticData> Theme(int32_t id) {
  return RankThemeInfoStaticDataSingleton::Instance()->GetStaticData(uint32_t(id));
}

// The list needs a first and an end hour: {10, 12} reads "10:00~12:00", and a shorter list gives
// an empty text.
std::string HoursText(const List<uint32_t>& hours) {
  return hours.size() < 2 ? "" : Format("{0}:00~{1}:00", hours[0], hours[1]);
}

}  // namespace

void PVPRankCanvas::Awake() {
  if (auto hours = RankMatchTimeStaticDataSingleton::Instance()->GetRankMatchTime()) {
    rankMatchTime1 = hours->m_OpenHour1;
    rankMatchTime2 = hours->m_OpenHour2;
  }
  SetText(TextMatchTime1, HoursText(rankMatchTime1));
  SetText(TextMatchTime2, HoursText(rankMatchTime2));
}

// The check comes first because it may load another week's pictures, and the button is then
// painted with the new ones. Without a pressed picture the button keeps the one JudgeCurRankType
// gave it.
void PVPRankCanvas::Update() {
  CheckCanRank();
  const bool is_touched = ImageBtn->Get<Button>()->Look() != ControlLook::Normal;
  if (m_pressed) SetPicture(ImageBtn, is_touched ? m_pressed : m_open);
}

// Grade 0 makes the badge look its tier up by the score.
void PVPRankCanvas::Init() {
  curRankInfo->UpdateData(uint32_t(Player().GetDBStaticValue(Protocol::Season_Score)), 0, true, true);
  PanelInit();
}

// The last two characters of the background's name are its number: a name ending in "03" gives
// place 2, so m_Color[2] and "ChampionPoint_3". The colour has to be set before UpdatePlayerInfo,
// because ShowCounter paints with it.
void PVPRankCanvas::PanelInit() {
  if (auto theme = Theme(CurBgType); theme && theme->m_uiBackground.size() >= 2) {
    const std::string number = theme->m_uiBackground.substr(theme->m_uiBackground.size() - 2);
    const size_t place = size_t(std::atoi(number.c_str())) - 1;
    if (place < m_Color.size()) m_curColor = m_Color[place];
    SetPicture(m_imgChampionImage, GetSprite_Bg("ChampionPoint_" + std::to_string(place + 1)));
  }
  m_GameCommonUnit->UpdateData();
  UpdatePlayerInfo();
}

Ref<Sprite> PVPRankCanvas::GetSprite_Bg(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal("UI/PVPRankImage/" + name + ".png");
}

// The limit takes the theme's colour as its fill, the count takes it as its outline, so both
// depend on m_curColor being up to date.
void PVPRankCanvas::ShowCounter(Text* count, Text* limit, uint32_t statistic, uint32_t most) {
  SetText(limit, Format("/{0}", most));
  SetText(count, std::to_string(Player().GetDBStaticValue(statistic)));
  limit->SetColor(m_curColor);
  count->m_outline = m_curColor;
}

void PVPRankCanvas::UpdatePlayerInfo() {
  const auto tier = RankStaticDataSingleton::Instance()->GetStaticDataByScore(
      uint32_t(Player().GetDBStaticValue(Protocol::Season_Score)));
  if (!tier) return;
  using enum PVPRankType;
  const bool has_bans = tier->m_bBanHero || tier->m_bBanScroll;
  // Free scrolls win over bans when a tier has both. The type must be stored before ReadRule runs,
  // which branches on it.
  m_ePVPRankType = tier->m_bFreeScroll ? FreeScroll : has_bans ? BanHeroOrScroll : Normal;
  SetShown(m_goBanDetailButton, m_ePVPRankType == BanHeroOrScroll);
  SetShown(m_tchampionPoint, m_ePVPRankType == BanHeroOrScroll);
  ShowCounter(m_tHonorPoint, m_tHonorPointMax, Protocol::WeekHounourPoint, uint32_t(ConfigValue("HonourPointLimit")));
  SetShown(m_imgChampionImage, tier->m_bChampionPoint);
  if (auto gift = RankGiftInfoStaticDataSingleton::Instance()->GetStaticData(1); gift && tier->m_bChampionPoint)
    ShowCounter(m_tchampionPoint, m_tchampionPointMax, Protocol::Week_Ranked_Item_Count, gift->m_uiWeeklyItemMax);
  SetText(m_tSpecialRule, LanguageText(tier->m_strRankLang));
  ReadRule(*tier);
}

void PVPRankCanvas::ReadRule(const RankStaticData& tier) {
  // All three lists are emptied first, so a tier or a week without a rule sends empty lists and
  // not those of an earlier rule.
  m_uiListBanHeros.clear();
  m_uiListBanScrolls.clear();
  m_uiListFreeScrolls.clear();
  const auto rule = RankRuleStaticDataSingleton::Instance()->GetRankRuleStaticDataByTime(Now());
  if (rule && m_ePVPRankType == PVPRankType::FreeScroll) m_uiListFreeScrolls = rule->m_uiListFreeScroll;
  // The ban panel is redrawn just for tiers with bans; for the others its button is hidden
  // already.
  if (!rule || m_ePVPRankType != PVPRankType::BanHeroOrScroll) return;
  if (tier.m_bBanHero) m_uiListBanHeros = rule->m_uiListBanHero;
  if (tier.m_bBanScroll) m_uiListBanScrolls = rule->m_uiListBanScroll;
  BanDetailPanelInit(m_uiListBanHeros, m_uiListBanScrolls);
}

void PVPRankCanvas::BanDetailPanelInit(const List<uint32_t>& BanHeros, const List<uint32_t>& BanScrolls) {
  SetShown(m_goBanHeroBlock, !BanHeros.empty());
  SetShown(m_goBanScrollBlock, !BanScrolls.empty());
  ShowRuleHeroes(m_listFreeHeroItem, BanHeros);
  ShowRuleCards(m_listScrollCard, BanScrolls);
}

// The days of the first week that fall before 1 January are added, so that weeks turn over on
// Sunday. If 1 January is a Wednesday, 3 days lie before it: 4 January gives (3 + 4 - 1) / 7 + 1 =
// 1, and 5 January gives 7 / 7 + 1 = 2.
int32_t PVPRankCanvas::GetWeekOfYear(DateTime date) {
  const int32_t days_before = DateTime(date.year(), 1, 1).DayOfWeek();
  return (days_before + date.DayOfYear() - 1) / 7 + 1;
}

void PVPRankCanvas::CheckCanRank() {
  const DateTime now = Now();
  // Week 14 gives theme 14 % 12 = 2. A remainder of 0, as in week 24, is raised to 1.
  JudgeCurRankType(std::max(GetWeekOfYear(now) % kThemeCycle, 1));
  SelectBtnLock(!IsHourIn(rankMatchTime1, now.hour()) && !IsHourIn(rankMatchTime2, now.hour()));
}

void PVPRankCanvas::JudgeCurRankType(int32_t theme) {
  // The exchange lets the first call through even if the theme equals the starting value of
  // CurBgType; without it, a session that begins in theme 1 would load no pictures.
  if (std::exchange(m_hasLook, true) && theme == CurBgType) return;
  // Stored before PanelInit, which looks its theme up by this field. It is stored even if the row
  // is missing, so the lookup isn't repeated on each frame.
  CurBgType = theme;
  auto look = Theme(theme);
  if (!look) return;
  m_open = GetSprite_Bg(look->m_uiUnlock);
  m_pressed = GetSprite_Bg(look->m_uiLock + "_pressed");
  SetPicture(ImageBg, GetSprite_Bg(look->m_uiBackground));
  SetPicture(ImageBtn, m_open);
  SetPicture(ImageBtnLocked, GetSprite_Bg(look->m_uiLock));
  PanelInit();
}

void PVPRankCanvas::SelectBtnLock(bool locked) {
  // isLock starts as true, so while the ladder is closed from the start nothing is touched here
  // and the buttons stay as the layout has them.
  if (locked == isLock) return;
  isLock = locked;
  SetShown(ImageBtn, !locked);
  SetShown(ImageBtnLocked, locked);
}

void PVPRankCanvas::RankShopInit() {
  if (auto shop = PVPSpecialShopPanel::Instance()) shop->Init();
}

void PVPRankCanvas::OnRankMatckClick() {
  UpdatePlayerInfo();  // a new week's rule may hold by now
  UI_PVPPanelMgr::Instance()->SendMatchMsg(Protocol::LadderMatch, 0, m_uiListFreeScrolls, m_uiListBanHeros,
                                           m_uiListBanScrolls);
}

void PVPRankCanvas::OnLeadBoardClick() { UI_LobbyEvent::Instance()->OnLeadBoardClick(); }
void PVPRankCanvas::OnRuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::PVP_Rank); }
void PVPRankCanvas::OnBackClick() { UI_PVPPanelMgr::Instance()->OnBackClick(); }

MEMBERS(PVPRankCanvas, Component, TextMatchTime1, TextMatchTime2, curRankInfo, ImageBg, ImageBtn, ImageBtnLocked,
        m_imgChampionImage, m_GameCommonUnit, m_goBanDetailButton, m_goBanHeroBlock, m_goBanScrollBlock, m_tHonorPoint,
        m_tHonorPointMax, m_tchampionPoint, m_tchampionPointMax, m_tSpecialRule, m_Color, m_listScrollCard,
        m_listFreeHeroItem, m_BanPanel, m_SpecialShop, CurBgType, isLock, m_curColor, m_ePVPRankType, rankMatchTime1,
        rankMatchTime2, m_uiListBanHeros, m_uiListBanScrolls, m_uiListFreeScrolls, Init, PanelInit, UpdatePlayerInfo,
        CheckCanRank, GetWeekOfYear, JudgeCurRankType, SelectBtnLock, GetSprite_Bg, RankShopInit, OnRankMatckClick,
        OnLeadBoardClick, OnRuleClick, OnBackClick, BanDetailPanelInit)
