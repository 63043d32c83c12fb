// The arena, the brawl and the chests of matches between players.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/pvp/arena/arena_mgr.h"
#include "features/pvp/brawl/brawl_mgr.h"
#include "features/pvp/chests/pvp_bonus_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/deck.h"
#include "net/protocol/item.h"
#include "net/protocol/mode.h"
#include "services/data_analysis_helper.h"
#include "ui/items/item_receive_mgr.h"

namespace ArenaAnswers {

// Applies the answers about arena runs, brawl teams and match chests to the stored account, then
// passes them on to the screen concerned. Handlers whose packet can be refused check that first,
// so a refusal credits nothing. Rewards and costs go through one Gains chain that ends in Apply,
// and the same Gains can then feed the list of received items. The current run is shared state in
// Player().RoleInfo->arenaInfo: entering advances its step, while picking and cancelling replace
// it. Managers are tested for null, because an answer may come when its screen is gone; account
// changes don't depend on them.
constexpr uint32_t kNotStarted = 1, kSelectsHero = 2;  // steps of a run

void EnterArenaRes(const Protocol::EnterArenaRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("ScriptText018");
  // A run at another step is left alone, so this answer can't throw a run that is further on back
  // to choosing a hero.
  if (auto& run = Player().RoleInfo->arenaInfo; run && run->step == kNotStarted) run->step = kSelectsHero;
  Gains().PayDiamond(answer.diamond).Add(answer.costItems).Apply();
}

void SelectArenaHeroNotify(const Protocol::SelectArenaHeroSetNotify& offer) {
  if (auto arena = ArenaMgr::Instance()) arena->UpdateHero(offer.heroSets);
}

void SelectArenaScrollNotify(const Protocol::SelectArenaScrollSetNotify& offer) {
  if (auto arena = ArenaMgr::Instance()) arena->UpdateScroll(offer.scrollSets);
}

void SelectArenaRes(const Protocol::SelectArenaRes& answer) {
  const auto arena = ArenaMgr::Instance();
  if (Refusal refusal{answer}) {
    // The screen hears of the refusal too, since it has to end the pick; the stored run stays as
    // it was.
    if (arena) arena->EndPick();
    return refusal.HintWithCode(LanguageText("ScriptText019"));
  }
  Player().RoleInfo->arenaInfo = answer.updateInfo;
  if (arena) arena->UpdateUI(answer.updateInfo);
}

void CancelArenaRes(const Protocol::CancelArenaRes& answer) {
  // An accepted answer without updateInfo stops here as well. Otherwise the last step would
  // overwrite the stored run with null.
  if (Refusal{answer} || !answer.updateInfo) return;
  if (auto arena = ArenaMgr::Instance()) arena->CancelRes();  // counts the wins of the run that is still stored
  Gains().Add(answer.awardItems).Gold(answer.gold).Diamond(answer.diamond).Dust(answer.dust).Apply();
  Player().RoleInfo->arenaInfo = answer.updateInfo;
}

void EditorTeamRes(const Protocol::EditBrawlTeamRes& answer) {
  // Kept in a variable because both outcomes reach the brawl screen: false after a refusal, true
  // once the team is saved.
  const Refusal refusal{answer};
  if (refusal) refusal.HintWithCode(LanguageText("ScriptText022"));
  if (auto brawl = BrawlMgr::Instance()) brawl->OnSaveAnswered(!refusal);
}

void GetFirstBrawlWinRes(const Protocol::FirstBrawlAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode(LanguageText("ScriptText025"));
  // The award may be absent. Then nothing is credited or listed, but the first win is still
  // reported below.
  if (const auto& award = answer.award) {
    Gains gains = Gains().Diamond(award->diamond).Gold(award->gold).Dust(award->addDust).Add(award->awardItems);
    ShowReceived(gains.AddAsNew(award->awardHero).Add(award->awardScroll).Apply());
  }
  DataAnalysisHelper::BrawlFirstWin();
}

void GetPVPAwardRes(const Protocol::PvpAwardRes& answer) {
  const auto chests = UI_PVPBonusMgr::Instance();
  if (Refusal refusal{answer}) {
    if (chests) chests->Redraw();
    return refusal.Box<Protocol::PvpAwardError>();
  }
  // Credited before the chest screen is told, and kept so that the same gains can be listed last.
  const Gains gains = Gains().Currency(answer.awardType, answer.awardValue).Add(answer.awardItems).Apply();
  if (chests) chests->GetPVPAwardRes(answer.pvpId);
  ShowReceived(gains);
}

const RouteTable<"ArenaAnswers"> kRoutes = {
    ROUTE(PID_ENTER_ARENA_RES, Lobby, EndsWait, EnterArenaRes),
    ROUTE(PID_SELECT_ARENA_HERO_NTF, Lobby, EndsWait, SelectArenaHeroNotify),
    ROUTE(PID_SELECT_ARENA_SCROLL_NTF, Lobby, EndsWait, SelectArenaScrollNotify),
    ROUTE(PID_SELECT_ARENA_RES, Lobby, EndsWait, SelectArenaRes),
    ROUTE(PID_CANCEL_ARENA_RES, Lobby, EndsWait, CancelArenaRes),
    ROUTE(PID_EDIT_TEAM_RES, Lobby, EndsWait, EditorTeamRes),
    ROUTE(PID_PVP_AWARD_RES, Lobby, EndsWait, GetPVPAwardRes),
    ROUTE(PID_FIRST_BRAWL_AWARD_RES, Lobby, EndsWait, GetFirstBrawlWinRes),
};

}  // namespace ArenaAnswers
