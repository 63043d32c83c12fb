/*
 * Fills the replay list's pages and starts the chosen replay. BattleVideoMgr opens the canvas from
 * the lobby's button, the canvas picks the sheet for the current page, and each of that sheet's
 * videos becomes a BattleVideoItem with two BattleVideoSide halves. An item takes its players
 * either from the replay's key or from the table's columns, and both ways end in
 * BattleVideoSide::Show. Pressing play hands the row's path to BattleRecordMgr, which downloads
 * and plays it.
 */
#include "battle/replay/battle_video.h"

#include "battle/replay/battle_record_mgr.h"
#include "battle/replay/replay_key.h"
#include "boot/load_resource_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/prepare_fight.h"
#include "foundation/folders.h"
#include "tables/battle_videos.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/lists/pager.h"

namespace {

constexpr int32_t kPlayersInTheKey = 1;  // a row's type

List<HeroInfo> HeroesOf(const List<uint32_t>& ids, const List<uint32_t>& stars, const List<uint32_t>& levels) {
  List<HeroInfo> heroes;
  // The ids decide the length, and missing stars or levels become 0: with three ids and two stars,
  // the third hero gets 0 stars. Surplus stars and levels are ignored.
  for (size_t i = 0; i < ids.size(); ++i)
    heroes.push_back({ids[i], i < stars.size() ? stars[i] : 0, i < levels.size() ? levels[i] : 0});
  return heroes;
}

void ShowKeyPlayer(BattleVideoSide& side, ReplayPlayer player) {
  // Rank and grade start at 1 on the screen, so a player with 0 for both gets the badge
  // Rank001.png and the text "1". The player is a copy, which leaves the caller's data alone.
  if (player.rank == 0) player.rank = 1;
  side.Show(player, std::to_string(std::max(player.grade, 1u)));
}

}  // namespace

void BattleVideoSide::Show(const ReplayPlayer& player, const std::string& rankText) {
  m_HeadIcon->UpdateData(player.icon, player.iconFrame, false);
  SetText(m_PlayerNameText, Literal(player.name));
  SetText(m_RankText, rankText);
  // The two zeros are fixed and not padding: rank 7 gives Rank007.png, rank 10 gives Rank0010.png.
  // Picture files have to be named accordingly.
  const std::string badge =
      ProjectFolderDefine::m_strRankIconBigPng + ("Rank00" + std::to_string(player.rank)) + ".png";
  SetPicture(m_GradeImage, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(badge));
  ShowEach(m_listHeroes, player.heroes, [](auto& icon, const HeroInfo& hero, size_t) {
    icon.Init(hero.m_HeroID, hero.m_HeroStarLevel, hero.m_HeroGradeLevel);
  });
}

void BattleVideoItem::Init(RowRef<VideoInfoData> data) {
  m_VideoInfoData = data;
  const VideoInfoData& row = *data;
  // A key that yields no players falls through to the table's columns, as does a row of another
  // type.
  if (const auto players = row.m_Type == kPlayersInTheKey ? ReplayKey::PlayersOf(row.m_strVideoPath) : std::nullopt) {
    ShowKeyPlayer(*m_Blue, (*players)[0]);
    return ShowKeyPlayer(*m_Red, (*players)[1]);
  }
  // The grade is left at 0 because Show doesn't read it; the rank text comes straight from the
  // table.
  m_Blue->Show({row.m_strPlayerName1, int32_t(row.m_uiRankID1), 0, row.m_HeadIcon1, row.m_HeadFrame1,
                HeroesOf(row.m_listHeroIDs1, row.m_listHeroIDStars1, row.m_listHeroLevels1)},
               row.m_strRankPoint1);
  m_Red->Show({row.m_strPlayerName2, int32_t(row.m_uiRankID2), 0, row.m_HeadIcon2, row.m_HeadFrame2,
               HeroesOf(row.m_listHeroIDs2, row.m_listHeroIDStars2, row.m_listHeroLevels2)},
              row.m_strRankPoint2);
}

void BattleVideoItem::OnPlayBtnClick() {
  // The lambda owns a copy of the path, so it needs neither this entry nor its row when it runs.
  LeaveForBattle([path = m_VideoInfoData->m_strVideoPath] { BattleRecordMgr::Instance()->PlayStored(path); });
}

void BattleVideoCanvas::Start() {
  m_listvideoSheetDatas = VideoSheetStaticSingleton::Instance()->VideoSheetDatas();
  m_TotalPages = int32_t(m_listvideoSheetDatas.size());
  m_CurrentPage = 1;
  ShowPage();
}

void BattleVideoCanvas::TurnPage(int32_t step) {
  // The lower bound is applied last, so the page stays 1 even without sheets: min(1 + 1, 0) is 0,
  // and max makes it 1. On page 3 of 3, a step forward gives min(4, 3) and stays at 3.
  m_CurrentPage = std::max(std::min(m_CurrentPage + step, m_TotalPages), 1);
  ShowPage();
}

void BattleVideoCanvas::ShowPage() {
  // The pager is given a position counted from 0, while m_CurrentPage counts from 1.
  ShowPager(m_CurrentPage - 1, m_TotalPages, m_GameModeSelectLeftBtn, m_GameModeSelectRightBtn, nullptr);
  SetShown(m_RuleButton, m_TotalPages > 0);
  // Without sheets there is no element to read below, although m_CurrentPage is 1.
  if (m_TotalPages == 0) return SetText(m_CurrentGameModeText, "");
  const VideoSheetData& page = *m_listvideoSheetDatas[size_t(m_CurrentPage - 1)];
  SetText(m_CurrentGameModeText, page.m_strSheetName);
  // The sheet's id doubles as the game type by which the videos are chosen.
  const auto& videos = VideoInfoStaticDataSingleton::Instance()->GetVideoInfoDatasByGameType(int32_t(page.m_uiID));
  FillRows<BattleVideoItem>(*m_BattleVideoItem, videos.size(),
                            [&](BattleVideoItem& entry, size_t i) { entry.Init(videos[i]); });
}

void BattleVideoCanvas::OnRuleClick() {
  // The same guard as in ShowPage: with no sheets, index 0 would be out of range.
  if (m_TotalPages == 0) return;
  UI_CommonRulePanel::Instance()->Show(m_listvideoSheetDatas[size_t(m_CurrentPage - 1)]->m_eRuleNoteModule);
}

void BattleVideoCanvas::OnExitClick() { BattleVideoMgr::Instance()->DestroyCanvas(); }

void BattleVideoMgr::Awake() { SetInstance(this, false); }

void BattleVideoMgr::Start() {
  constexpr char kSwitch[] = "ShowBattleVideo";
  const auto& launcher = LoadResourceMgr::Instance();
  m_BattleVideoBtn->m_click.Add(this, [this] { Show(); });
  // The button stays hidden if there is no launcher, the key is missing or its value is anything
  // but 1.
  SetShown(m_BattleVideoBtn, launcher && launcher->ContainsKey(kSwitch) && launcher->GetIntKey(kSwitch) == 1);
}

void BattleVideoMgr::Show() { m_RootCanvas.Open(object()->parent()); }  // beside the lobby, which it hides
void BattleVideoMgr::DestroyCanvas() { m_RootCanvas.Close(); }

MEMBERS(BattleVideoSide, Component, m_HeadIcon, m_RankText, m_PlayerNameText, m_GradeImage, m_listHeroes)
MEMBERS(BattleVideoItem, Component, m_Blue, m_Red, m_VideoInfoData, Init, OnPlayBtnClick)
MEMBERS(BattleVideoCanvas, Component, m_GameModeSelectLeftBtn, m_GameModeSelectRightBtn, m_RuleButton,
        m_BattleVideoItem, m_CurrentGameModeText, m_CurrentPage, m_TotalPages, m_listvideoSheetDatas, TurnPage,
        ShowPage, OnRuleClick, OnExitClick)
MEMBERS(BattleVideoMgr, Component, m_RootCanvas, m_BattleVideoBtn, Show, DestroyCanvas)
