// A guild's wishes, donations and bosses.
#include "account/gains.h"
#include "dispatch/answers/social/guild_refusal.h"
#include "dispatch/requests/guild_requests.h"
#include "dispatch/routes.h"
#include "features/guild/boss/guild_battle_canvas.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/wishes/guild_wish_panel.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/items/item_receive_mgr.h"

namespace GuildEventAnswers {

void GuildCheckSupplicationRes(const Protocol::GuildCheckSupplicationsRes& answer) {
  // Unlike the other handlers, this one doesn't look for a refusal and takes the list as it comes.
  OwnGuild().InitSupplicationList(answer.supplicationList);
}

void GuildCheckSupplicationRecordRes(const Protocol::GuildCheckSupplicationRecordRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box(kGuildErrorText);
  // Wishes received and donations made come in one answer and are replaced together.
  OwnGuild().InitSupplicationRecord(answer.recipientRecords, answer.donationRecords);
}

void CloseWishChoice() {
  // Hides only the choice panel and leaves the wish screen open. Without that screen there is
  // nothing to hide.
  if (auto wishes = OpenScreenOf<GuildWishPanel>()) SetShown(wishes->wishPublishPanel, false);
}

void GuildApplySupplicationRes(const Protocol::GuildApplySupplicationRes& answer) {
  // Box returns nothing, so the IfLost step has to stand before it. In the ordinary refusal the
  // choice isn't closed by this line.
  if (Refusal refusal{answer}) return refusal.IfLost(CloseWishChoice).Box(kGuildErrorText);
  GuildMgr::ResetWishRecordFlag();
  // From here on the player's own wish is the piece named in the answer, whatever was chosen on
  // the panel.
  OwnGuild().ResetMySupplicationInfo(answer.pieceId);
  CloseWishChoice();
  DataAnalysisHelper::GuildSupplicationCount();
}

// Sends both requests without waiting for the first. Their answers come in separately, through
// GuildCheckSupplicationRecordRes and GuildCheckSupplicationRes, and each replaces its own part of
// the data.
void AskForWishes() {
  GuildRequests::GuildCheckSupplicationRecordReq();
  GuildRequests::GuildCheckSupplicationReq();
}

void GuildDonatePieceRes(const Protocol::GuildDonatePieceRes& answer) {
  if (Refusal refusal{answer}) {
    refusal.Box<Protocol::DonatePieceError>();
    // A refusal may mean that the list on this side is out of date, so the wishes are fetched
    // again after the box.
    return AskForWishes();
  }
  Gains().Add(answer.opItem).Apply();
  // The item that was booked is preferred over the piece id. If opItem lists item 1201 and pieceId
  // is 7, the donation is entered under 1201; with opItem null or its list empty, it is entered
  // under 7. The emptiness check also guards the access to items[0].
  const bool names_item = answer.opItem && !answer.opItem->items.empty();
  OwnGuild().UpdateDonationList(answer.memberRoleId, names_item ? answer.opItem->items[0]->itemId : answer.pieceId,
                                answer.donateNum);
  DataAnalysisHelper::GuildDonatePeopleCount();
}

// Credited at once; the wish tab presents them when it is next entered.
void GuildDonatePieceNtf(const Protocol::GuildGetAllPieceNotify& news) {
  Gains().Add(news.opItem).Apply();
  AskForWishes();  // how far the wish has come, and who gave
  // Only newly created items are kept for the wish tab. Other kinds of change have been booked
  // above and need no presentation. The null check has to come first, as a notification may lack
  // opItem.
  if (!news.opItem || news.opItem->opType != Protocol::Create) return;
  for (const auto& item : news.opItem->items) OwnGuild().UpdateRecipientItem(*item);
}

void GuildBattleRankRes(const Protocol::GetGuildBattleRankRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("get_guild_battle_rank_res.error_no ");
  // The ranking goes straight to the open tab and isn't stored, so it is dropped if the player has
  // left the tab.
  if (auto tab = OpenScreenOf<GuildBattlePanel>()) tab->InitRank(answer.info);
}

void GuildOpenBossRes(const Protocol::OpenGuildBossRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("open_guild_boss_res.error_no ");
  // The price can be made up of diamonds, gold, dust and items. All of it is booked in one Apply
  // before the panel learns that the boss is open.
  Gains().PayDiamond(answer.sub_diamond).PayGold(answer.sub_gold).PayDust(answer.sub_dust).Add(answer.sub_item).Apply();
  if (auto bosses = GuildBattlePanel::Instance()) bosses->OnBossOpened();
}

void GuildBossAwardRes(const Protocol::GetGuildBossAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("get_guild_boss_award_res.error_no ");
  // The award is booked and shown even without a battle panel, which is only told afterwards.
  ShowReceived(Gains().Add(answer.op_item).Apply());
  if (auto bosses = GuildBattlePanel::Instance()) bosses->OnBossAwardTaken();
}

void GuildBossInfoRes(const Protocol::GetGuildBossInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("get_guild_boss_info_res.error_no ");
  // Asks for the panel's instance and not, as the ranking does, for the open screen.
  if (auto bosses = GuildBattlePanel::Instance()) bosses->InitBossInfo(answer.boss_info, answer.member_info);
}

void GuildUseHeroRes(const Protocol::GetGuildUseHeroRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("get_guild_use_hero_res.error_no ");
  if (auto bosses = GuildBattlePanel::Instance()) bosses->InitUsedHeroData(answer.use_hero);
}

// Only the notice of donated pieces keeps the wait, as it can come without having been asked for;
// the rest answer requests.
const RouteTable<"GuildEventAnswers"> kRoutes = {
    ROUTE(PID_GUILD_CHECK_SUPPLICATION_RES, Social, EndsWait, GuildCheckSupplicationRes),
    ROUTE(PID_GUILD_CHECK_SUPPLICATION_RECORD_RES, Social, EndsWait, GuildCheckSupplicationRecordRes),
    ROUTE(PID_GUILD_APPLY_SUPPLICATION_RES, Social, EndsWait, GuildApplySupplicationRes),
    ROUTE(PID_GUILD_DONATE_PIECE_RES, Social, EndsWait, GuildDonatePieceRes),
    ROUTE(PID_GUILD_GET_ALL_PIECE_NTF, Social, KeepsWait, GuildDonatePieceNtf),
    ROUTE(PID_GET_GUILD_BATTLE_RANK_RES, Social, EndsWait, GuildBattleRankRes),
    ROUTE(PID_OPEN_GUILD_BOSS_RES, Social, EndsWait, GuildOpenBossRes),
    ROUTE(PID_GET_GUILD_BOSS_AWARD_RES, Social, EndsWait, GuildBossAwardRes),
    ROUTE(PID_GET_GUILD_BOSS_INFO_RES, Social, EndsWait, GuildBossInfoRes),
    ROUTE(PID_GET_GUILD_USE_HERO_RES, Social, EndsWait, GuildUseHeroRes),
};

}  // namespace GuildEventAnswers
