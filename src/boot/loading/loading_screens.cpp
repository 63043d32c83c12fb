/*
 * Fills the loading screens with the bar's progress, a picture or the two sides of a battle, and
 * changing tips. The battle's data come from BattleLoader, the names of pictures from the static
 * tables, and the pictures themselves from SpriteMgr. A full bar is also a signal: it brings up
 * either the text about waiting for the other player or the closing animation, depending on the
 * type of match.
 */
#include "boot/loading/loading_screens.h"

#include "boot/loading/battle_loader.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/log.h"
#include "engine/random.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "tables/backgrounds.h"
#include "tables/names.h"
#include "tables/npcs.h"
#include "tables/pets.h"

namespace {

using Folder = ProjectFolderDefine;
using Protocol::GamePlayerInfo;

// Whether another player has to get ready as well.
bool IsPvP() {
  using enum Protocol::MatchType;
  // A type that isn't listed here counts as one without waiting, so its full bar plays "Fall".
  Protocol::MatchType match = BattleLoader::Current().MatchType();
  return match == NormalMatch || match == LadderMatch || match == FriendMatch || match == BrawlMatch ||
         match == ArenaMatch;
}

Ref<Sprite> LoadSprite(const std::string& path) { return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path); }

// An unknown id gives an empty name, which ShowIcon takes as a sign to leave the picture alone.
std::string ProfileIcon(uint32_t id) {
  RowRef<ProfileIconStaticData> row = ProfileIconRow(id);
  return row ? row->m_strResourceID : "";
}

// Keeps the current picture when the new one is missing.
void ShowIcon(Image& image, const std::string& resource) {
  // Without this check an empty name would ask for a file called just ".png" in the icon folder.
  if (resource.empty()) return;
  if (Ref<Sprite> sprite = LoadSprite(Folder::m_strProfileIcon + resource + ".png")) image.SetSprite(sprite);
}

void ShowRank(const Live<Component>& rank, const GamePlayerInfo& player, bool show) {
  rank->object()->SetActive(show);
  Value arguments[] = {player.pvpGrade, player.pvpRank, true, true};
  // Called by name, as only the base type Component is known here. The data are passed even when
  // the rank is hidden.
  Call(*rank, "UpdateData", arguments);
}

}  // namespace

void UI_PvPHeroUnit::Init(uint32_t petId, bool) {
  // Without a row for this pet the image isn't touched and keeps what it had.
  if (RowRef<PetInfo> pet = PetRow(petId))
    m_ImageIcon->SetSprite(LoadSprite(Folder::m_strSummonerDrawing + pet->m_uiPlayerIcon + ".png"));
}

void PVPLoadingCanvas::Show(bool showRank) {
  Ref<Protocol::BattleInfoExNotify> battle = BattleLoader::Current().BattleInfo();
  // Before the first battle there is nothing to fill in, and the screen stays as its template made
  // it.
  if (!battle) return;
  const GamePlayerInfo& own = *battle->ownTeam->playerInfo;
  const GamePlayerInfo& enemy = *battle->enemyTeam->playerInfo;
  // A summoner of 0 means that none is set, and that side's unit isn't initialised.
  if (own.summoner) m_Friend->Init(own.summoner, true);
  if (enemy.summoner) m_Enemy->Init(enemy.summoner, false);
  m_FriendName->SetText(Literal(own.name));
  m_EnemyName->SetText(Literal(enemy.name));
  Value head[] = {own.icon, own.iconFrame, false};
  Call(*m_FriendHeadIcon, "UpdateData", head);
  // Stays null unless the match is against the computer and the icon's id has a row in the NPC
  // table. In both other cases the icon and frame are looked up as a player's.
  RowRef<NpcIconStaticData> computer;
  if (BattleLoader::Current().MatchType() == Protocol::PveMatch)
    computer = NpcIconStaticDataSingleton::Instance()->GetStaticData(enemy.icon);
  ShowIcon(*m_EnemyIcon, computer ? computer->m_strResourceID : ProfileIcon(enemy.icon));
  ShowIcon(*m_EnemyIcomFrame, computer ? computer->m_strHeadFrameID : ProfileIcon(enemy.iconFrame));
  ShowRank(m_FriendRankInfo, own, showRank);
  ShowRank(m_EnemyRankInfo, enemy, showRank);
}

void CanvasLoading::SetProgress(float progress) {
  constexpr float width = 1500;
  if (!m_ImageFill || !m_TextPercent) return;
  m_ImageFill->SetFill(progress);
  // Only the width follows the progress: at 0.5 it is 750, the text reads "50.00%", and the height
  // stays as it was.
  m_RectMeiYu->SetSize({progress * width, m_RectMeiYu->Size().y});
  m_TextPercent->SetText(Format("{0:F2}%", progress * 100));
  // Every call with 1 or more gets past this line, so a repeated full bar sets the trigger or
  // shows the text again. The text stays until LoadingMgr::Hide.
  if (progress < 1) return;
  if (IsPvP())
    m_TextWaitOtherPlayer->object()->SetActive(true);
  else
    m_Animator->SetTrigger("Fall");
}

void CanvasLoading::ShowBackground() {
  Object* picture = m_PvEBg->FindBelow("ImageBg");
  std::string name = RandomLoadBgStaticDataSingleton::Instance()->GetRandomBackground();
  Ref<Sprite> sprite = LoadSprite(Folder::m_strPvELoading + name + ".jpg");
  // With no sprite only the picture is switched off; the background around it is still shown
  // below.
  picture->SetActive(sprite != nullptr);
  picture->Get<Image>()->SetSprite(sprite);
  m_PvEBg->SetActive(true);
}

void CanvasLoading::ShowBar(bool show) { m_PercentBg->SetActive(show); }

void SwitchTips::OnEnable() { ShowNext(); }

void SwitchTips::Update() {
  // Counts scaled time, unlike the bar in LoadingMgr::LoadNormal, so tips stand still while the
  // game's time does.
  m_fSwitchDuration -= World::Current().clock.delta;
  if (m_fSwitchDuration < 0) ShowNext();
}

void SwitchTips::ShowNext() {
  m_TextTips->SetText("");
  const LoadingInfoStaticDataSingleton& tips = *LoadingInfoStaticDataSingleton::Instance();
  // Returns without restarting the countdown. Once that is below 0, Update tries again in each
  // frame, and the first tip appears as soon as the table has any.
  if (tips.m_ListContent.empty()) return;
  // The index is drawn from 0 to size - 1, without regard to the last one, so the same tip can
  // come twice in a row.
  m_TextTips->SetText(LanguageText(tips.GetContent(RandomBelow(uint32_t(tips.m_ListContent.size())))));
  m_fSwitchDuration = m_fSwitchMaxDuration;
}

MEMBERS(UI_PvPHeroUnit, Component, m_ImageIcon, Init)
MEMBERS(PVPLoadingCanvas, Component, m_PvPBg, m_FriendName, m_EnemyName, m_FriendHeadIcon, m_EnemyIcon,
        m_EnemyIcomFrame, m_FriendRankInfo, m_EnemyRankInfo, m_Friend, m_Enemy, m_LoadingAnimator, Show)
MEMBERS(CanvasLoading, Component, m_PvEBg, m_PercentBg, m_ImageFill, m_TextPercent, m_TextWaitOtherPlayer, m_Animator,
        m_RectMeiYu, pvpRootCanvas, SetProgress, ShowBackground, ShowBar)
MEMBERS(SwitchTips, Component, m_TextTips, m_fSwitchMaxDuration, m_fSwitchDuration, OnEnable, Update)
