/*
 * Opens a result page for a finished battle. Init keeps the end notification, shows the panel and
 * plays the sound of the outcome, and hands over to one method by the type of match. The methods
 * for matches against players set what is special to them and meet in DealPvpAwards, which credits
 * the awards, lists them and starts the animation. Levels take their own way through InitPve.
 */
#include "battle/results/battle_result_item.h"

#include "account/account_data.h"
#include "account/gains.h"
#include "battle/results/canvas_battle_result.h"
#include "boot/audio/audio_helper.h"
#include "engine/slider.h"
#include "features/pvp/rank_info.h"
#include "foundation/debug_output.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/schema.h"
#include "net/protocol/statistics.h"
#include "tables/chapters.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// The map opens again on the chapter of the level.
void RememberChapter() {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  const auto level = LevelRow(lobby.CurLevelID);
  // Without a row for the level the lobby keeps its chapter and difficulty. If only the book's row
  // is missing, the chapter changes and the difficulty stays.
  if (!level) return;
  lobby.CurBookIndex = level->m_uiBookID;
  if (auto book = BookStaticDataSingleton::Instance()->GetStaticData(lobby.CurBookIndex))
    lobby.CurDifficultType = book->m_eType;
}

}  // namespace

// Gives 0 for a win, 1 for a loss and 2 for a draw, which is the order of `mBattleResultList`.
size_t OutcomeIndex(Protocol::MatchResult result) {
  return result == Protocol::Match_Win ? 0 : result == Protocol::Match_Draw ? 2 : 1;
}

void BattleResultItem::Init(Ref<Protocol::BattleEndNotify> Ntf) {
  // Stored before anything else, because the steps below and the methods they lead to read the
  // battle from `mNtf`.
  mNtf = std::move(Ntf);
  CanvasBattleResult::Instance()->curItem = this;
  ShowOne(mBattleResultList, OutcomeIndex(mNtf->result));
  AudioHelper::Instance()->PlayBattleResult(mNtf->result == Protocol::Match_Win);
  const auto match = Protocol::MatchType(mNtf->matchType);
  DebugOutput::Log("mMatchType = " + std::string(Protocol::NameOf(match)));
  switch (match) {
    case Protocol::PveMatch:
      // Done for a lost level as well, so the player returns to its chapter either way.
      RememberChapter();
      return InitPve(mNtf->result);
    case Protocol::LadderMatch:
      return InitPvPRank();
    case Protocol::FriendMatch:
      return InitPvPFriend();
    case Protocol::BrawlMatch:
      return InitPvPBrawl();
    case Protocol::ArenaMatch:
      return InitPvPArena();
    case Protocol::ChallengeMatch:
      return InitChallenge();
    case Protocol::BalanceMatch:
      return InitBalance();
    // A type without a case of its own gets the plain page with awards and no extra flag.
    default:
      return InitPvP();
  }
}

void BattleResultItem::InitPvP() { DealPvpAwards(); }
void BattleResultItem::InitPvPFriend() { DealPvpAwards(); }
void BattleResultItem::InitPvPBrawl() { DealPvpAwards(); }
void BattleResultItem::InitPvPArena() { DealPvpAwards(); }

void BattleResultItem::InitPvPRank() {
  // This flag, like those in InitChallenge and InitBalance, is set before DealPvpAwards, which
  // starts the animation before it returns; set afterwards, it would come too late for that start.
  needRank = true;
  // The score is read here, before DealPvpAwards credits anything.
  if (rankInfo) rankInfo->UpdateData(uint32_t(Player().GetDBStaticValue(Protocol::Season_Score)), 0, true, true);
  // The search follows UpdateData so that it sees the labels as the update left them. The first
  // active one becomes the text for the score; if none is active, `txtRankValue` keeps its value.
  auto shown = std::ranges::find_if(listObjRanks, [](auto& score) { return score->object()->IsActiveSelf(); });
  if (shown != listObjRanks.end()) txtRankValue = *shown;
  DealPvpAwards();
}

void BattleResultItem::InitChallenge() {
  needChallenge = true;
  DealPvpAwards();
}

void BattleResultItem::InitBalance() {
  needBalance = true;
  DealPvpAwards();
}

// Needs `mNtf`, so Init must have run.
void BattleResultItem::DealPvpAwards() {
  // Crediting doesn't depend on the listing below: an end without `pvpAward` still passes through
  // here and then shows no items.
  JustStoreAwards();
  if (const auto& award = mNtf->pvpAward) {
    // The gold is listed before the items, so it comes ahead of them in the cells.
    ListCurrency(kGoldItem, award->gold, false);
    ListItems(award->opItem, false);
  }
  // Comes last, so that the cells are filled when the animation starts.
  DoResultAnim();
}

// JustStoreAwards and DealWithPVEAwards have two overloads each; the signature beside the name
// picks the one without parameters.
MEMBERS(BattleResultItem, Component, mBattleResultList, mCapList, objConditionList, objAdviceList, m_ListTextChaDesc,
        objLvBar, objFloor, level, txtExp, exp, slider, up, objLvMax, dropObj, objFightAgain, objAdvice, listItemForAni,
        listItemForAdviceAni, mItemList, itemIndex, itemParent, objIconList, costLose, currentStamina, rankInfo,
        txtRankUp, txtRankDown, txtRankValue, listObjRanks, objRankPanel, m_NormalLost, m_NoConditionLost, mNtf,
        AwardList, mExpAll, needUiCondition, needDoLvBar, needRunLvBar, fightAgain, bFloor, needRank, needChallenge,
        needBalance, needGuildBattle, startExpValue, endExpValue, addExp, isLvlup, Init, InitPvP, InitPvPRank,
        InitPvPFriend, InitPvPBrawl, InitPvPArena, InitChallenge, InitBalance, DealPvpAwards, InitPve, InitNormalPve,
        InitFetter, InitMultipTeam, InitShenYuan, InitPveInifiniteEventNew, InitPveTowerEvent, InitPveGold,
        InitPveFragment, InitPveCollege, InitAct, InitGuildBattle, MidAutumnLost, ManMachineLost, MultipTeamLost,
        CheckNeedAdvice, InitExp, InitChallengeInfo, OnHero, OnSkill, OnPet, UpdateStamina, UpdateActivityStamina,
        (JustStoreAwards, void()), CheckAwardsHave, InitNormalPveAwards, (DealWithPVEAwards, void()), SetPveRewards,
        InitNewItem, BindItem, DoResultAnim, LevelUp, SetScoreAnim, AnimMoveX, AnimDoScale)
