// Teams, decks, and the crafting of cards.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_details.h"
#include "features/heroes/look/hero_panel.h"
#include "features/team_select/team_select_mgr.h"
#include "features/team_select/team_select_scroll_mgr.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "net/protocol/deck.h"
#include "net/protocol/hero.h"
#include "tables/scrolls.h"
#include "ui/hint_mgr.h"

namespace DeckAnswers {

// Null while the editor is closed.
PackageTeamList* EditedTeams() {
  // The editor can exist without its canvas, so both are checked. The result is a borrowed pointer
  // into the canvas, and callers use it only within their own call.
  auto editor = PackageMgr::Instance();
  return editor && editor->packageCanvas ? editor->packageCanvas->teamList.get() : nullptr;
}

void OperatorTeam(Ref<Protocol::OperateTeamInfoRes> answer) {
  if (Refusal refusal{*answer}) {
    refusal.Box<Protocol::OperateTeamError>();
    // Only a lost answer is passed on to the team list; after a real refusal the box is all that
    // is shown there.
    if (auto teams = EditedTeams(); teams && refusal.IsLost()) teams->OnAnswerLost();
  } else {
    Player().TeamOperate(answer);
    if (auto teams = EditedTeams()) teams->FollowAccount();
  }
  // Runs after a refusal as well as a success.
  UI_TeamSelectMgr::Instance()->ShowTeam();
}

// The server moves the teams of a deleted deck to the first deck without telling.
void UpdateScrollSetUsed(uint32_t deleted) {
  // The account has to repeat the server's move itself. If deck 3 is deleted, teams that use decks
  // 3, 2 and 3 end up with 1, 2 and 1.
  for (auto& team : Player().Teams)
    if (team->scrollSetIndex == deleted) team->scrollSetIndex = 1;
}

void OperatorScrollSet(const Protocol::OperateScrollSetRes& answer) {
  if (Refusal refusal{answer}) {
    // Without the editor nobody can send this deck again.
    if (auto editor = UI_ScrollMgr::Instance(); editor && !editor->rootCanvas) editor->ForgetGroupHeroes();
    return refusal.IfLost(&UI_ScrollMgr::OnAnswerLost).Box<Protocol::OperateTeamError>();
  }
  const bool is_deleted = answer.opType == Protocol::Delete;
  Player().ScrollSetOperate(answer);
  // Must come after the account has changed the deck and before FollowAccount, or the team list
  // would copy the index of a deck that is gone.
  if (is_deleted) UpdateScrollSetUsed(answer.scrollSetIndex);
  if (auto teams = EditedTeams()) teams->FollowAccount();
  if (auto editor = UI_ScrollMgr::Instance()) {
    editor->OnScrollSetUpdated();
    // A deleted deck has no heroes left to check, so the remembered ones are dropped; any other
    // operation checks them against the deck that was changed.
    is_deleted ? editor->ForgetGroupHeroes() : editor->CheckUseHeros(answer.scrollSetIndex);
  }
  if (auto decks = TeamSelectScrollMgr::Instance()) decks->OnTitleClick();
}

// An id without a row gives an empty name, so the caller's hint still appears.
std::string CardName(uint32_t id) {
  auto card = CardRow(id);
  return card ? card->m_strDisplayName : "";
}

void CloseCardDetails() {
  if (auto details = UI_ScrollDetailsMgr::Instance()) details->DestroyCanvas();
}

void DisenchantScrollRes(const Protocol::DisenchantScrollRes& answer) {
  if (Refusal refusal{answer}) {
    // A lost answer has the details closed. Of the refusal codes only the one below gets a hint;
    // the others end here without any text.
    refusal.IfLost(CloseCardDetails);
    if (refusal.code == Protocol::Disenchant_Scroll_In_ScrollSet_Error)
      refusal.Hint("Protocol.DisenchantError.Disenchant_Scroll_In_ScrollSet_Errror");
    return;
  }
  Gains().Dust(answer.addDust).Add(answer.subScrolls).Apply();
  CloseCardDetails();
  // The card is named after the first deducted item. If the list is null or empty, the id in the
  // answer itself serves instead.
  const bool names_card = answer.subScrolls && !answer.subScrolls->items.empty();
  const uint32_t card = names_card ? answer.subScrolls->items[0]->itemId : answer.scrollId;
  ShowHint("Disenchantcard", CardName(card), answer.addDust);
}

void CloseSpareCards() {
  auto editor = UI_ScrollMgr::Instance();
  // The manager can be there without its canvas, and the panel is reached through the canvas.
  if (editor && editor->rootCanvas) editor->rootCanvas->scrollEvent->LoadDisenchantAllPanel(false);
}

void DisenchantExtraScrollRes(const Protocol::DisenchantExtraScrollRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(CloseSpareCards).Box<Protocol::HeroUpgradeError>();
  // The dust and the change of cards go into one Gains, and the account is up to date before the
  // panel closes.
  Gains().Dust(answer.addDust).Add(answer.opScroll).Apply();
  CloseSpareCards();
}

void ComposeScrollRes(const Protocol::ComposeScrollRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(CloseCardDetails).HintWithCode("ComposeScroll Error(temp)! ");
  // Costs and the new card are applied in one step, before anything on screen changes.
  Gains().PayDust(answer.subDust).PayGold(answer.subGold).Add(answer.subItems).Add(answer.addScroll).Apply();
  // Read before CloseCardDetails, so that closing the details can't affect the choice. It is false
  // when the details don't exist, and the card then enters no deck.
  const bool enters_deck = !UI_ScrollDetailsMgr::IsNull() && UI_ScrollDetailsMgr::Instance()->isCompoundByBtn;
  CloseCardDetails();
  // The card is already in the account here, so the editor adds one that the player owns.
  if (enters_deck) UI_ScrollMgr::Instance()->AddScroll(answer.scrollId);
  ShowHint("ComposeScrollSuccess", CardName(answer.scrollId));
}

void TeamDetailInfoRes(const Protocol::TeamDetailInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("SuggestTeam003");
  // The answer is only shown, never stored: the account stays as it is, and without the hero panel
  // the answer is dropped.
  if (auto popups = HeroPanel::Instance())
    popups->LoadLookTeamCanvas(answer.queryId, answer.heros, answer.scrolls, true);
}

const RouteTable<"DeckAnswers"> kRoutes = {
    ROUTE(PID_OPERATE_TEAMINFO_RES, Lobby, EndsWait, OperatorTeam),
    ROUTE(PID_OPERATE_SCROLLSET_RES, Lobby, EndsWait, OperatorScrollSet),
    ROUTE(PID_DISENCHANT_SCROLL_RES, Lobby, EndsWait, DisenchantScrollRes),
    ROUTE(PID_DISENCHANT_EXTRA_SCROLL_RES, Lobby, EndsWait, DisenchantExtraScrollRes),
    ROUTE(PID_COMPOSE_SCROLL_RES, Lobby, EndsWait, ComposeScrollRes),
    ROUTE(PID_TEAM_DETAILINFO_RES, Lobby, EndsWait, TeamDetailInfoRes),
};

}  // namespace DeckAnswers
