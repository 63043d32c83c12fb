/*
 * Fills the challenge screen and its two panels from stored account data, the season tables and
 * the server's answers. ChallengeBattleMgr calls the canvas's Show methods, and these read the
 * season, the rank and the last seen record time back from it, so the manager must have set them
 * first. One row type, ChallengePlayerItem, serves opponents, records and ranking places, each
 * through its own Init method. The ranking panel opens when the server's answer reaches Init,
 * while the record panel opens at once from what is stored.
 */
#include "features/pvp/challenge/challenge_battle_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/challenge_requests.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_mgr.h"
#include "features/pvp/shared/kept_team.h"
#include "features/pvp/shared/rank_place.h"
#include "features/rules/common_rule_panel.h"
#include "features/shop/shop_mgr.h"
#include "features/teams/package_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/challenge.h"
#include "tables/items.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/item_cell.h"

namespace {

ChallengeBattleMgr& Challenges() { return *ChallengeBattleMgr::Instance(); }

const ChallengeTimeStaticData& Season() { return ChallengeBattleStaticDataSingleton::Instance()->GetTimeData(); }

// What the player has left for his defence.
const Protocol::ChallengeBaseInfo& Defence() {
  // Stands in while the account has no challenge data, and is static so that the returned
  // reference stays valid after the call.
  static const Protocol::ChallengeBaseInfo none;
  const auto& own = Player().RoleInfo->challenge_info;
  return own && own->baseinfo ? *own->baseinfo : none;
}

// Both times are unsigned, so the clock is capped at the target before subtracting: with a target
// of 100, a clock at 70 gives 30, and one at 130 gives 0 instead of wrapping to a huge number.
uint64_t SecondsToRefresh() {
  const uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  return Defence().nextRefreshListTime - std::min(now, Defence().nextRefreshListTime);
}

}  // namespace

void ChallengePlayerItem::ShowPlayer(const Protocol::ChallengePlayer& who) {
  player->Show(PlayerBrief(who));
  SetText(scoreText, std::to_string(who.challengescore));
}

// Keeps the place for OnChallengeClick, which passes it to the manager as the target of the
// attack.
void ChallengePlayerItem::InitChallenge(const Protocol::ChallengeRankInfo& opponent, uint32_t bonus, uint32_t place) {
  challengepos = place;
  ShowPlayer(*opponent.playerinfo);
  SetText(bonusScoreText, std::to_string(bonus));
  SetText(rankText, LanguageText("ChallengeBattleRankShow", opponent.rank));
}

// A score of 0 marks a lost defence, any other a defence that held. Newness is a strict
// comparison, so a record exactly as old as lastSeen no longer counts as new.
void ChallengePlayerItem::InitRecord(const Protocol::ChallengeRecord& record, uint64_t lastSeen) {
  ShowPlayer(*record.challengeplayerinfo);
  SetText(challengeTimeText, TimeMgr::Instance()->ConvertToDateTime(record.challengeTime).Format("MM-dd HH:mm"));
  const bool was_held = record.getScore != 0;
  SetText(bonusScoreText, std::to_string(record.getScore));
  SetShown(bonusScoreText->object()->parent(), was_held);
  SetShown(successTipObj, was_held);
  SetShown(loseTipObj, !was_held);
  SetShown(newTipObj, lastSeen < record.challengeTime);
}

// A row whose item set is not found gets an empty reward list. The two objects are alternatives,
// one for a single place and one for a range.
void ChallengePlayerItem::ShowAward(const ChallengeRankStaticData& row, bool is_range) {
  const auto set = ItemSetRow(row.m_uAwardItemSetId);
  ShowRewards(bonusItemList, set ? RewardsOf(*set) : RewardList());
  SetShown(detailRankObj, !is_range);
  SetShown(rangeRankObj, is_range);
}

// The 0 is written first, so a place that nobody holds keeps it while its player line is hidden.
// The entry's rank goes before the row's, because the player's own place may lie inside a range:
// place 57 in a row for 51 to 100 shows as 57, not 100.
void ChallengePlayerItem::InitRank(const ChallengeRankStaticData& row, const Ref<Protocol::ChallengeRankInfo>& entry) {
  ShowAward(row, false);
  SetText(scoreText, "0");
  if (entry) ShowPlayer(*entry->playerinfo);
  SetShown(player, bool(entry));
  place->Show(entry ? entry->rank : row.m_uMaxRank);
}

// The scores come from the caller, as the row knows only its places: m_uMinRank 11 and m_uMaxRank
// 50 give the text 11~50.
void ChallengePlayerItem::InitRankRange(const ChallengeRankStaticData& row, uint32_t lowest, uint32_t highest) {
  ShowAward(row, true);
  SetText(rankRangeText, Format("{0}~{1}", row.m_uMinRank, row.m_uMaxRank));
  SetText(maxScoreText, std::to_string(lowest));
  SetText(minScoreText, std::to_string(highest));
}

void ChallengePlayerItem::OnChallengeClick() { Challenges().Attack(challengepos); }

void ChallengeRankPanel::Show() { ChallengeRequests::ChallengeBattleRankReq(); }

void ChallengeRankPanel::Init(const ChallengeBattleMgr::Opponents& ranking) {
  const DateTime end = Season().m_dtEndTime;
  SetText(awardTipText, LanguageText("Event01LevelRankNotice", end.year(), end.month(), end.day(),
                                     Format("{0:D2}:{1:D2}", end.hour(), end.minute())));
  // Null when nobody in the list has the rank; InitRank accepts that, and score_at turns it into
  // 0.
  auto at = [&](uint32_t rank) {
    const auto entry = std::ranges::find(ranking, rank, [](const auto& known) { return known->rank; });
    return entry == ranking.end() ? nullptr : *entry;
  };
  auto score_at = [&](uint32_t rank) { return at(rank) ? at(rank)->playerinfo->challengescore : 0; };
  const auto rows = ListOf(ChallengeBattleStaticDataSingleton::Instance()->m_ListChallengeRankStaticData);
  // The table decides the number of rows, not the list. A range needs only its two ends: for 11 to
  // 50 both places are looked up, and with just 30 players ranked the score for 50 is 0.
  FillRows<ChallengePlayerItem>(*playerItem, rows.size(), [&](ChallengePlayerItem& item, size_t i) {
    if (rows[i]->m_bIsRange)
      item.InitRankRange(*rows[i], score_at(rows[i]->m_uMaxRank), score_at(rows[i]->m_uMinRank));
    else
      item.InitRank(*rows[i], at(rows[i]->m_uMaxRank));
  });

  const PlayerBrief own = PlayerBrief::Own();
  // The own row is built from account data instead of being searched for, so it also works for a
  // player whom the list leaves out. If the table has no row for the rank, myChallengeInfo keeps
  // what it showed.
  auto entry = New<Protocol::ChallengeRankInfo>();
  entry->rank = Challenges().MyRanking();
  entry->playerinfo = New<Protocol::ChallengePlayer>();
  entry->playerinfo->roleId = own.roleId;
  entry->playerinfo->challengeName = own.name;
  entry->playerinfo->level = own.level;
  entry->playerinfo->iconId = own.iconId;
  entry->playerinfo->iconFrame = own.iconFrame;
  entry->playerinfo->challengescore = Player().challengeRankScore;
  if (const auto row = ChallengeBattleStaticDataSingleton::Instance()->GetRankData(entry->rank))
    myChallengeInfo->InitRank(*row, entry);
  SetShown(this, true);
}

// The order matters: the rows compare with lastRcordTime before RememberRecords raises it to the
// newest record, otherwise none would be marked as new. UpdateRecordTip comes after that, so it
// finds nothing unseen and hides the red dot.
void ChallengeRecordPanel::Show() {
  const auto& stored = Player().RoleInfo->challenge_info;
  const size_t count = stored ? stored->challengeRecords.size() : 0;
  FillRows<ChallengePlayerItem>(*playerItem, count, [&](ChallengePlayerItem& item, size_t i) {
    item.InitRecord(*stored->challengeRecords[i], Challenges().lastRcordTime);
  });
  SetShown(noTipObj, count == 0);
  Challenges().RememberRecords();
  Challenges().UpdateRecordTip();
  SetShown(this, true);
}

// Reads the manager's season row. While that is null, the rule text and the award currency are
// left as they are.
void ChallengeBattleCanvas::ShowSeason() {
  const DateTime start = Season().m_dtStartTime, end = Season().m_dtEndTime;
  SetText(specialRuleTitleText,
          LanguageText("ChallengeBattleSpecialShow", start.month(), start.day(), end.month(), end.day()));
  const auto season = Challenges().CurInfoData();
  const auto rule = season ? SkillRow(season->m_uSpecialRuleSkillId) : nullptr;
  if (rule) SetText(specialRuleText, rule->GetDes(1));
  gameCommonUnit->UpdateData();
  if (season) awardCurrencyItem->Init(season->m_uWinItemId, std::function<void(int32_t)>());
  SetShown(awardCurrencyItem->addBtnObj, false);
  SetShown(challengePlayerContainer, false);  // until the server has told who is offered
}

// A ranking of 0 means no place, and rankText then keeps its text. The container that ShowSeason
// hid is shown again here.
void ChallengeBattleCanvas::ShowOwnPlace() {
  if (Challenges().MyRanking() != 0) SetText(rankText, std::to_string(Challenges().MyRanking()));
  SetText(scoreText, std::to_string(Player().challengeRankScore));
  SetShown(challengePlayerContainer, true);
}

// Points go by position in the list: with three values in the table, a fourth opponent shows 0.
// Places start at 1, so the opponent at index 0 reaches Attack as 1.
void ChallengeBattleCanvas::ShowOpponents(const ChallengeBattleMgr::Opponents& opponents) {
  const auto season = Challenges().CurInfoData();
  const List<uint32_t> points = season ? season->m_ListChallengeWinPoint : List<uint32_t>();
  ShowEach(challengePlayerList, opponents, [&](auto& line, const auto& opponent, size_t i) {
    line.InitChallenge(*opponent, i < points.size() ? points[i] : 0, uint32_t(i + 1));
  });
}

void ChallengeBattleCanvas::ShowWaitForRefresh() {
  const uint64_t seconds = SecondsToRefresh();
  SetUsable(refreshBtn, seconds == 0);
  SetShown(refreshTimeText, seconds != 0);
  if (seconds != 0)
    SetText(refreshTimeText, LanguageText("ChallengeBattleRefreshTime", TimeMgr::Instance()->ConvertHHMMSS(seconds)));
}

// The countdown runs only while the button is disabled. Once ShowWaitForRefresh enables it at 0
// seconds the updates stop, and a later refresh time shows only after the manager calls
// ShowWaitForRefresh again.
void ChallengeBattleCanvas::Update() {
  if (!refreshBtn->IsInteractable()) ShowWaitForRefresh();
}

void ChallengeBattleCanvas::ShowDefenceTeam() { ShowTeam(heroIconList, Defence().selectedHeros); }

void ChallengeBattleCanvas::ShowDefenceDeck() {
  ShowDeck(*scrollSetBtn, LanguageText("ClientLang_45"), Defence().selectedScrolls);
}

// Closing goes through the manager, which also takes the hub back to its main page.
void ChallengeBattleCanvas::OnBackClick() { Challenges().DestoryCanvas(); }

void ChallengeBattleCanvas::OnRuleClick() {
  if (const auto season = Challenges().CurInfoData())
    UI_CommonRulePanel::Instance()->Show(eRuleNoteModule(season->m_uRuleNoteId));
}

void ChallengeBattleCanvas::OnShopClick() { ShopMgr::Instance()->ShowExchangeShop(eShopType::Honour); }
void ChallengeBattleCanvas::OnRankClick() { rankPanel->Show(); }
void ChallengeBattleCanvas::OnRecordClick() { recordPanel->Show(); }
void ChallengeBattleCanvas::OnRefreshClick() { ChallengeRequests::ChallengeBattleRefreshReq(); }
void ChallengeBattleCanvas::OnEditTeamClick() {
  PackageMgr::Instance()->ShowEditModel(PackageMgr::eEditType::Challenge);
}
void ChallengeBattleCanvas::OnEditScrollClick() {
  UI_ScrollMgr::Instance()->ShowEditModel(UI_ScrollMgr::eScrollEditType::Challenge, false);
}

MEMBERS(ChallengePlayerItem, Component, player, scoreText, rankText, challengeTimeText, bonusScoreText, maxScoreText,
        minScoreText, rankRangeText, successTipObj, loseTipObj, newTipObj, detailRankObj, rangeRankObj, place,
        bonusItemList, challengepos, OnChallengeClick, InitChallenge, InitRecord, InitRank)
MEMBERS(ChallengeRankPanel, Component, awardTipText, playerItem, myChallengeInfo, Show, Init)
MEMBERS(ChallengeRecordPanel, Component, playerItem, noTipObj, Show)
MEMBERS(ChallengeBattleCanvas, Component, scoreText, rankText, specialRuleTitleText, specialRuleText, refreshTimeText,
        refreshBtn, recordRedTip, challengePlayerContainer, gameCommonUnit, awardCurrencyItem, scrollSetBtn,
        heroIconList, challengePlayerList, recordPanel, rankPanel, OnBackClick, OnRuleClick, OnShopClick, OnRankClick,
        OnRecordClick, OnRefreshClick, OnEditTeamClick, OnEditScrollClick)
