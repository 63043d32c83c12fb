/*
 * Shows the rule's free and banned heroes and banned cards, the player's own team and points, and
 * the ranked players, and passes clicks to BalanceGameMgr, the editors or the rule panel. The team
 * is read from RoleInfo through OwnSelection at each update, so after a change UpdateHeroShow and
 * UpdateScrollShow must run for the screen to follow. Start asks for the leaderboard, and each
 * BalancePlayerItem keeps its player and rank so that a click can open that team. Opening an
 * editor or the rules also turns the effects off.
 */
#include "features/pvp/balance/balance_game_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/login_requests.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_mgr.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/pvp/shared/kept_team.h"
#include "features/pvp/shared/rank_place.h"
#include "features/pvp/shared/rule_cells.h"
#include "features/rules/common_rule_panel.h"
#include "features/tasks/task_mgr.h"
#include "features/teams/package_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/mode.h"
#include "net/protocol/statistics.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/scroll_card_base.h"

namespace {

constexpr uint32_t kBalanceBoard = 2;

BalanceGameMgr& Balance() { return *BalanceGameMgr::Instance(); }

const Protocol::BalanceMatchInfo& OwnSelection() {
  // The static empty selection outlives the call, so the returned reference stays valid and
  // callers can loop over it without a null check.
  static const Protocol::BalanceMatchInfo none;
  const auto& own = Player().RoleInfo->balance_match_info;
  return own ? *own : none;
}

std::string OpenTimes() {
  const auto info = BalanceBattleInfoStaticDataSingleton::Instance()->GetStaticData();
  auto window = [](const std::string& start, const std::string& end) {
    const TimeMgr& time = *TimeMgr::Instance();
    return Format("{0:HH:mm}-{1:HH:mm}", time.ConvertStringTime(start), time.ConvertStringTime(end));
  };
  std::string text = LanguageText("ClientLang_60") + window(info->m_StartTime1, info->m_EndTime1);
  // A start or end of "0" marks the second window as unused. With both set, the times after the
  // label read like 12:00-14:00/18:00-20:00.
  if (info->m_StartTime2 != "0" && info->m_EndTime2 != "0") text += "/" + window(info->m_StartTime2, info->m_EndTime2);
  return text;
}

}  // namespace

void BalancePlayerItem::Init(Ref<Protocol::RankPlayerInfo> player, uint32_t rank) {
  rankInfo = std::move(player);
  this->rank = rank;
  place->Show(rank);
  line->Show(PlayerBrief(*rankInfo));
  SetText(txtScore, std::to_string(rankInfo->score));
}

void BalancePlayerItem::ClickItem() {
  const auto& team = rankInfo->match_info;
  // Only a full team can be looked at: one card short of kDeckSize, or no hero at all, gives the
  // hint instead.
  if (!team || std::ssize(team->selectScrolls) < kDeckSize || team->selectHeros.empty()) return ShowHint("Balance004");
  Balance().ShowTeamInfoPanel(*rankInfo, rank);
}

void CanvasBalanceGame::Start() {
  for (ParticleSystem* effect : object()->AllBelow<ParticleSystem>()) particleList->AddParticle(effect);
  LoginRequests::SendLeadBoardReq(kBalanceBoard);
}

void CanvasBalanceGame::ShowRule(const BalanceBattleRuleStaticData& rule) {
  ShowRuleHeroes(baseFreeHero, rule.listFreeHero);
  ShowRuleHeroes(baseBanHero, rule.lisBanHero);
  ShowRuleCards(baseCard, rule.listBanScroll);
  // Only the two bans have a text for an empty list; an empty list of free heroes gets none.
  SetShown(txtBanHeroNull, rule.lisBanHero.empty());
  SetShown(txtBanScrollNull, rule.listBanScroll.empty());
  SetText(txtOpenTime, OpenTimes());
  gcu->UpdateData();
}

void CanvasBalanceGame::UpdateHeroShow() {
  const List<uint32_t>& heroes = OwnSelection().selectHeros;
  // Goes over the icons, not the heroes, so that left-over icons are hidden: with 2 heroes and 3
  // icons the third goes. An id without a hero row hides its icon too.
  for (size_t i = 0; i < heroIconList.size(); ++i) {
    const auto hero = i < heroes.size() ? HeroRow(heroes[i]) : nullptr;
    SetShown(heroIconList[i], bool(hero));
    if (hero) heroIconList[i]->InitBalanceHead(hero->m_uiID, hero->m_uiJobIndex, Balance().CheckBanHero(hero->m_uiID));
  }
}

void CanvasBalanceGame::UpdateScrollShow() {
  const List<uint32_t>& cards = OwnSelection().selectScrolls;
  // One banned card in the deck is enough to show the mark.
  SetShown(objBanScrollSet, std::ranges::any_of(cards, [](uint32_t card) { return Balance().CheckBanScroll(card); }));
  ShowDeck(*scrollSet, LanguageText("ClientLang_61"), cards, Player().GetTitleSSD(0));
}

void CanvasBalanceGame::UpdateAwardsPoint() {
  SetText(txtScore, std::to_string(Player().GetDBStaticValue(Protocol::Balance_Point)));
  const auto& awards = BalanceBattlePointAwardStaticDataSingleton::Instance()->m_HeroInfoStaticData;
  // One award that passes CheckAwards is enough to show the mark.
  SetShown(objAwardsPoint,
           std::ranges::any_of(awards, [](const auto& award) { return BalanceGameMgr::CheckAwards(award.m_uiID); }));
}

// The slot must be below the number of chosen heroes; UpdateHeroShow keeps to this by hiding the
// icons past it.
void CanvasBalanceGame::LookTeamHero(int32_t slot) { OpenHero(OwnSelection().selectHeros[size_t(slot)]); }
void CanvasBalanceGame::ClickScoreShop() { Balance().GotoScoreShop(); }
void CanvasBalanceGame::ClickAwards() { Balance().ShowScorePanel(); }

void CanvasBalanceGame::ClickEditTeam() {
  PackageMgr::Instance()->ShowEditModel(PackageMgr::eEditType::Balance);
  Balance().ShowEffects(false);
}

void CanvasBalanceGame::ClickEditScroll() {
  if (!TaskMgr::Instance()->IsScrollPanelUnlocked()) {
    // The editor stays closed while it is locked, whether or not there is a text to say why.
    const std::string reason = LanguageText("ScrollLocked");
    if (!reason.empty()) HintMgr::Instance()->ShowDebug(reason);
    return;
  }
  UI_ScrollMgr::Instance()->ShowEditModel(UI_ScrollMgr::eScrollEditType::Balance, false);
  Balance().ShowEffects(false);
}

void CanvasBalanceGame::ClickStart() { Balance().StartGame(); }
void CanvasBalanceGame::ClickExit() { Balance().DestroyCanvas(); }

void CanvasBalanceGame::ClickRule() {
  // The mode's own table row decides which rule text opens.
  UI_CommonRulePanel::Instance()->Show(
      eRuleNoteModule(BalanceBattleInfoStaticDataSingleton::Instance()->GetStaticData()->m_RuleID));
  Balance().ShowEffects(false);
}

MEMBERS(BalancePlayerItem, Component, line, place, txtScore, rankInfo, rank, ClickItem, Init)
MEMBERS(CanvasBalanceGame, Component, baseFreeHero, baseBanHero, baseCard, heroIconList, listPlayerItem, gcu, scrollSet,
        objBanScrollSet, objAwardsPoint, txtScore, txtOpenTime, txtBanHeroNull, txtBanScrollNull, particleList,
        LookTeamHero, ClickScoreShop, ClickAwards, ClickEditTeam, ClickEditScroll, ClickStart, ClickExit, ClickRule,
        UpdateHeroShow, UpdateScrollShow, UpdateAwardsPoint)
