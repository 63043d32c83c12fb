/*
 * Holds what the server has told of the guild's bosses and steers the boss tab by it. Show opens
 * the screen and sends two requests, and their answers replace the lists that the getters search.
 * OpenChallenge, StartChallenge and GetBossAward first store the boss in curBossId, because
 * OnBossOpened and OnBossAwardTaken get no id and change the entry of that boss. A fight goes on
 * from here to the team selection, with the boss and the team noted in the lobby.
 */
#include "features/guild/boss/guild_battle_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "features/guild/boss/guild_battle_canvas.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/time_mgr.h"
#include "net/protocol/deck.h"
#include "tables/guild_battles.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

const GuildBattleStaticDataSingleton& BossTables() { return *GuildBattleStaticDataSingleton::Instance(); }

GuildBattlePanel::Boss FindBoss(const List<GuildBattlePanel::Boss>& list, int32_t id) {
  for (const auto& boss : list)
    if (boss->boss_id == id) return boss;
  return nullptr;
}

// Appends an entry that has just its id set if the list has none, so the caller can write to it at
// once.
Protocol::GuildBossInfo& BossEntry(List<GuildBattlePanel::Boss>& list, int32_t id) {
  if (const auto boss = FindBoss(list, id)) return *boss;
  list.push_back(New<Protocol::GuildBossInfo>());
  list.back()->boss_id = id;
  return *list.back();
}

}  // namespace

void GuildBattlePanel::Awake() { SetInstance(this, false); }

void GuildBattlePanel::Show(bool show) {
  if (!show) return rootCanvas.Close();
  // This comes before Open, so outside the period the screen isn't created. GuildMgr has already
  // noted the previous tab by the time it calls Show, so going back from in here works.
  const auto period = BossTables().BattleConfigStaticData();
  if (!period || !TimeMgr::Instance()->CheckInTime(period->m_dtStartTime, period->m_dtEndTime)) {
    ShowHint("GuideError001");
    return GuildMgr::Instance()->BackToLastState();
  }
  if (!rootCanvas.Open(GuildMgr::Instance()->rootCanvas->panelRoot)) return;
  rootCanvas->OnRankTogClick(false);
  GuildRequests::GuildBossInfoReq();
  GuildRequests::GuildUseHeroReq();
}

void GuildBattlePanel::InitBossInfo(const Ref<Protocol::GuildBossInfos>& bossInfos,
                                    const Ref<Protocol::GuildBossInfos>& damageInfo) {
  // The list is replaced, not merged, so a boss missing from the new answer counts as unopened
  // again.
  bossInfoList = bossInfos ? bossInfos->boss_info : List<Boss>();
  damageInfoList = damageInfo ? damageInfo->boss_info : List<Boss>();
  // The answer may come when the screen is closed; the lists are kept and just the drawing is left
  // out.
  if (rootCanvas) rootCanvas->ShowBossPage(0);
}

void GuildBattlePanel::InitUsedHeroData(const Ref<Protocol::GuildUseHeroInfo>& useInfo) {
  usedHeroIdList = useInfo ? useInfo->hero_id : List<uint32_t>();
}

void GuildBattlePanel::OnBossOpened() {
  // The opened boss starts with the full hit points of its first stage, entered here without
  // asking the server again. From then on GetBossInfo finds it.
  if (const auto unhurt = BossTables().GetInitialBossData(curBossId))
    BossEntry(bossInfoList, curBossId).cur_hp = unhurt->m_iMaxHp;
  if (rootCanvas) rootCanvas->UpdateBossItem();
}

void GuildBattlePanel::OnBossAwardTaken() {
  BossEntry(damageInfoList, curBossId).is_receive = true;
  if (rootCanvas) rootCanvas->UpdateBossItem();
}

GuildBattlePanel::Boss GuildBattlePanel::GetBossInfo(int32_t iBossId) const { return FindBoss(bossInfoList, iBossId); }
GuildBattlePanel::Boss GuildBattlePanel::GetDamageInfo(int32_t iBossId) const {
  return FindBoss(damageInfoList, iBossId);
}

int32_t GuildBattlePanel::DamageTo(int32_t iBossId) const {
  const Boss own = GetDamageInfo(iBossId);
  return own ? own->cur_hp : 0;
}

// The remaining hit points pick the row, so a boss may change its stage while it is being fought.
// An unopened boss has no hit points yet and gets its first stage.
RowRef<GuildBossStaticData> GuildBattlePanel::StageOf(int32_t iBossId) const {
  const Boss boss = GetBossInfo(iBossId);
  return boss ? BossTables().GetBossData(iBossId, boss->cur_hp) : BossTables().GetInitialBossData(iBossId);
}

bool GuildBattlePanel::CheckIsUsedHero(uint32_t uHeroId) const {
  return std::ranges::count(usedHeroIdList, uHeroId) > 0;
}

// Needs the period's row, which Show has checked before it opens the screen.
int64_t GuildBattlePanel::GetLeftTimeSpan() {
  return std::max<int64_t>(0,
                           BossTables().BattleConfigStaticData()->m_dtEndTime - TimeMgr::Instance()->GetCurDateTime());
}

// The division drops the hour that has begun. With 2 closing hours, 7200 seconds left give 2 and
// still allow a challenge, while 7199 give 1 and don't.
bool GuildBattlePanel::CheckInChallengeTime() {
  return GetLeftTimeSpan() / 3600 >= BossTables().BattleConfigStaticData()->m_iAdvanceCloseHour;
}

bool GuildBattlePanel::MayOpenBosses() {
  const Protocol::GuildMemberType role = OwnGuild().myMemberType;
  return role == Protocol::GuildMember_Chief ||
         (role == Protocol::GuildMember_Elder && BossTables().BattleConfigStaticData()->m_bElderCanOpen);
}

void GuildBattlePanel::OpenChallenge(int32_t iBossid) {
  curBossId = iBossid;
  rootCanvas->openChallengePopup->Show(iBossid);
}

void GuildBattlePanel::ShowOpeningPrice() { rootCanvas->openChallengePopup->ShowPrice(); }

void GuildBattlePanel::StartChallenge(int32_t iBossid) {
  curBossId = iBossid;
  const int32_t team_index = BossTables().GuildBattleTeamIndex();
  // Heroes who have already fought leave an empty place, 0, and the others keep theirs: with hero
  // 12 used, 12, 7, 30 becomes 0, 7, 30.
  if (const auto team = Player().GetTeamInfo(team_index))
    std::ranges::replace_if(
        team->heros, [this](uint32_t hero) { return CheckIsUsedHero(hero); }, 0u);
  // Taken before the fight, while the entry still holds the old damage.
  OwnGuild().curBattleBossDamage = DamageTo(iBossid);
  RecordFight({.level = StageOf(iBossid)->m_uLevelId, .type = Protocol::GuildBatlle});
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // Both are set before the selection opens, so that they are in place when it does.
  lobby.CurGuildBossId = iBossid;
  lobby.CurTeamIndex = uint32_t(team_index);
  UI_TeamSelectMgr::Instance()->Show(true, true, true, false, UI_TeamSelectMgr::eEditorType::GuildBattle);
}

void GuildBattlePanel::GetBossAward(int32_t iBossid) {
  curBossId = iBossid;
  GuildRequests::GuildBossAwardReq(iBossid);
}

MEMBERS(GuildBattlePanel, Component, rootCanvas, curBossId, bossInfoList, damageInfoList, usedHeroIdList, Show,
        OnBossOpened, OnBossAwardTaken, GetBossInfo, GetDamageInfo, CheckIsUsedHero, GetLeftTimeSpan,
        CheckInChallengeTime, MayOpenBosses, OpenChallenge, StartChallenge, GetBossAward, InitBossInfo,
        InitUsedHeroData)
