/*
 * Fills the two players' panels and runs two notes about the enemy, one for thinking and one for
 * replacing. ProfileStatic prepares both panels on Awake, and its InitIcon later takes the
 * pictures from each side's team info; the panel's setters then write single figures as they
 * change. SetHerosCount goes further and turns the heroes left into losses on the level's score
 * board. The thinking note is worked out anew in each Update, while the replacing note stays as it
 * was last set.
 */
#include "battle/screen/displays/profile_static.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/format.h"
#include "foundation/folders.h"
#include "net/protocol/battle.h"
#include "tables/levels.h"
#include "tables/names.h"
#include "tables/npcs.h"
#include "ui/icons/icon_lookups.h"
#include "ui/ui_lobby_singleton.h"

namespace {

std::string ProfileResource(uint32_t id) {
  auto row = ProfileIconRow(id);
  return row ? row->m_strResourceID : "";
}

// An empty name gives no picture, rather than a path made of folder and extension alone.
Ref<Sprite> ProfileSprite(const std::string& resource) {
  return resource.empty() ? nullptr : LoadPicture(ProjectFolderDefine::m_strProfileIcon + resource + ".png");
}

}  // namespace

// Has to run before SetHerosCount and OnPetClick, which go by the side stored here.
void ProfilePanel::Init(bool bFriend) {
  m_bFriend = bFriend;
  for (auto& label : {m_ProfileName, m_ManaCount, m_ScrollCount, m_HerosCount}) SetText(label, "");
  m_ProfileName->m_rich = false;  // names may contain tags
  SetShown(m_PetIcon, false);
}

void ProfilePanel::InitIcon(uint32_t uiIconFrameId, uint32_t uiIconId, bool bSelf) {
  if (!m_ImageIcon || !m_ImageIconFrame) return;
  std::string frame = ProfileResource(uiIconFrameId), icon = ProfileResource(uiIconId);
  // In a PvE match the opponent's icon id is first looked up among the NPCs. A row found there
  // supplies both picture and frame, and the frame id passed in no longer counts; without a row
  // the profile pictures stay.
  if (!bSelf && UILobbySingleton::Instance()->CurMatchType == Protocol::PveMatch)
    if (auto npc = NpcIconStaticDataSingleton::Instance()->GetStaticData(uiIconId)) {
      icon = npc->m_strResourceID;
      frame = npc->m_strHeadFrameID;
    }
  SetPicture(m_ImageIcon, ProfileSprite(icon));
  SetPicture(m_ImageIconFrame, ProfileSprite(frame));
}

void ProfilePanel::InitPetIcon(uint32_t uiPetId) {
  BattleLogicSingleton& battle = *BattleLogicSingleton::Instance();
  if (!m_PetIcon || (!battle.IsPvE() && !battle.IsChallenge())) return;
  // A level without a row doesn't forbid the pet; only a row with the flag set does.
  if (auto level = LevelRow(UILobbySingleton::Instance()->CurLevelID); level && level->m_bNoPet) return;
  Ref<Sprite> icon = PetIconMgr::GetSprite_Small_Default(uiPetId);
  SetShown(m_PetIcon, bool(icon));
  SetPicture(m_PetIcon, icon);
}

void ProfilePanel::OnPetClick() { ShowPetSkillStatic::Instance()->Show(m_bFriend); }

void ProfilePanel::SetName(const std::string& strName) { SetText(m_ProfileName, strName); }

void ProfilePanel::SetMana(uint32_t uiCurMana) { SetText(m_ManaCount, std::to_string(uiCurMana)); }

void ProfilePanel::SetScrollCount(uint32_t uiScrollCount, uint32_t uiScrollBoxCount) {
  SetText(m_ScrollCount, Format("{0}/{1}", uiScrollCount, uiScrollBoxCount));
}

void ProfilePanel::SetHerosCount(uint32_t uiHerosCount) {
  SetText(m_HerosCount, std::to_string(uiHerosCount));
  Ref<Protocol::BattleInfoExNotify> info = BattleLogicSingleton::Instance()->GetBattleInfo();
  Ref<Protocol::GameTeamInfo> team = !info ? nullptr : m_bFriend ? info->ownTeam : info->enemyTeam;
  // Without team info the label has already been updated, and the score board keeps its last
  // value.
  if (!team) return;
  auto all = uint32_t(team->selfHeros.size());
  // The board takes losses, not survivors: 4 heroes with 3 left give 1. The min keeps a count
  // above the team's size from wrapping, and it gives 0 instead.
  uint32_t lost = all - std::min(all, uiHerosCount);
  BattlePreloadLevel& level = *BattlePreloadLevel::Instance();
  m_bFriend ? level.SetRightScore(lost) : level.SetLeftScore(lost);
}

MEMBERS(ProfilePanel, Component, m_bFriend, m_ProfileName, m_ManaCount, m_ScrollCount, m_HerosCount, m_ImageIconFrame,
        m_ImageIcon, m_PetIcon, Init, InitIcon, InitPetIcon, OnPetClick, SetName, SetMana, SetScrollCount,
        SetHerosCount)

void ProfileStatic::Awake() {
  SetInstance(this, false);
  for (bool bFriend : {true, false}) Panel(bFriend).Init(bFriend);
  SetShown(m_EnemyThinking, false);
  ShowEnemyReplacing(false);
}

ProfilePanel& ProfileStatic::Panel(bool bFriend) const {
  return bFriend ? *m_FriendProfilePanel : *m_EnemyProfilePanel;
}

void ProfileStatic::InitIcon() {
  for (bool bFriend : {true, false}) {
    const Protocol::GameTeamInfo& team = view::Logic().Side(bFriend).GetTeamInfo();
    // The side doubles as bSelf, so only the enemy's panel can get an NPC's picture. Missing
    // player info leaves the pictures untouched.
    if (team.playerInfo) Panel(bFriend).InitIcon(team.playerInfo->iconFrame, team.playerInfo->icon, bFriend);
    if (bFriend && team.petInfo) Panel(bFriend).InitPetIcon(team.petInfo->fariyId);
  }
}

void ProfileStatic::ShowEnemyReplacing(bool bShow) { SetShown(m_EnemyReplacing, bShow); }

void ProfileStatic::Update() {
  Ref<Hero> hero = view::CurHero();
  // Since this is asked anew in each Update, nobody has to switch the note off: it goes when the
  // phase passes on or the view stops being idle.
  SetShown(m_EnemyThinking, hero && hero->IsEnemy() && !hero->IsNpc() && view::IsIdle());
}

MEMBERS(ProfileStatic, Component, m_FriendProfilePanel, m_EnemyProfilePanel, m_EnemyThinking, m_EnemyReplacing,
        InitIcon, ShowEnemyReplacing, Panel)
