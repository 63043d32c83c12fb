/*
 * The manager fills a page of six portraits and, once a hero is chosen, changes to a second panel
 * with that hero's three difficulties. Portraits and difficulties both draw on the table of
 * endless battles, narrowed to one hero by DescentsOf. The count of free fights lives in the
 * manager and is read by each difficulty, so it must be set before they are filled. The fight
 * itself starts from a difficulty, through the shared preparation.
 */
#include "features/pve/daily/abyss_level_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/pve/daily/daily_mission_mgr.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/rules/common_rule_panel.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "foundation/rendering/material_effects.h"
#include "net/protocol/statistics.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

constexpr uint32_t kAbyssType = 0;  // among the endless battles
constexpr uint32_t kAbyssTicket = 600;
constexpr int32_t kAbyssHeroesAPage = 6;
constexpr size_t kAbyssDifficulties = 3;
constexpr float kMissingDrawingSize = 1024;

// The first row of each difficulty, in the order of the table.
List<RowRef<InfiniteInfoData>> DescentsOf(uint32_t hero) {
  List<RowRef<InfiniteInfoData>> rows;
  for (const InfiniteInfoData& row : InfiniteInfoStaticDataSingleton::Instance()->m_mapStaticData) {
    auto is_as_hard = [&](auto other) { return other->m_Difficulty == row.m_Difficulty; };
    // Hero 0, which stands for an empty place, gets no rows. If a hero has two easy rows and one
    // of another difficulty, the first easy one and the other are kept, so the result has two.
    if (hero != 0 && row.m_uiType == kAbyssType && row.m_uiHeroID == hero && std::ranges::none_of(rows, is_as_hard))
      rows.push_back(&row);
  }
  return rows;
}

Ref<Sprite> AbyssPortrait(const std::string& id) { return RequiredPicture("UI/AbyssHeroIcon/pic_abyss_" + id); }

}  // namespace

void AbyssHeroUnit::Init(uint32_t HeroID, uint32_t Sequence) {
  CurHeroID = HeroID;
  const auto rows = DescentsOf(HeroID);
  const auto easy = std::ranges::find_if(rows, [](auto row) { return row->m_Difficulty == InfiniteDifficulty::Easy; });
  // An easy row is what makes a hero open, even if rows of other difficulties exist. Only for an
  // open hero does it matter whether the player owns it.
  const bool is_open = easy != rows.end();
  CurState = !is_open                            ? AbyssHeroState::NoOpen
             : Player().GetHeroInfoByUID(HeroID) ? AbyssHeroState::Normal
                                                 : AbyssHeroState::Locked;
  SetText(HeroSequence, ToText(Sequence));
  SetText(HeroName, is_open ? (*easy)->m_sName : "????");
  SetPicture(AbyssHeroIcon, AbyssPortrait(is_open ? (*easy)->m_uiPictureID : "lost"));
  SetShown(HeroLockObj, CurState == AbyssHeroState::Locked);
}

void AbyssHeroUnit::OnClick() {
  if (CurState == AbyssHeroState::Normal) return AbyssLevelMgr::Instance()->OpenDetailPanel(CurHeroID);
  ShowHint(CurState == AbyssHeroState::Locked ? "SlevelNote1" : "ScriptText284");
}

void AbyssLevelUnit::Init(RowRef<InfiniteInfoData> row) {
  CurInfiniteInfoData = row;
  CurLevelId = row->m_uiLevelID;
  SetText(nameText, LanguageText(row->m_sLangID));
  ShowRewards(ItemList, RewardsOf(row->m_DropList));

  // A free fight hides the ticket price, so this has to run again whenever the count of free
  // fights changes. Init of the manager sees to that.
  const bool is_free = AbyssLevelMgr::Instance()->ResidueFreeCount > 0;
  ShowItemIcon(CurrencyIcon, is_free ? 0 : kAbyssTicket);
  SetText(BattleExpendTicket, Format("x{0}", row->m_uiNeedItemNum));
  SetShown(BattleExpendTicket, !is_free);
  SetShown(m_goBattleText2, is_free);

  // A row that names no existing predecessor is open from the start. The predecessor is found by
  // its row id, but whether it was won is asked by its level id.
  auto before = InfiniteInfoStaticDataSingleton::Instance()->GetStaticData(row->m_uiNeedID);
  const bool is_locked = before && !IsLevelWon(before->m_uiLevelID);
  SetShown(LockedBtn, is_locked);
  SetShown(fightButton, !is_locked);
  if (is_locked) SetText(LockedText, LanguageText("CakeChallengeUnlock", LanguageText(before->m_sLangID)));
}

void AbyssLevelUnit::OnClick() {
  if (!CurInfiniteInfoData) return;
  // Tickets matter only when no free fight is left. At a price of 2, a player with 1 ticket then
  // gets the hint, and with 2 goes on to the preparation.
  const bool has_tickets =
      Player().GetItemCount(CurInfiniteInfoData->m_uiNeedItem) >= CurInfiniteInfoData->m_uiNeedItemNum;
  if (AbyssLevelMgr::Instance()->ResidueFreeCount == 0 && !has_tickets) return ShowHint("SlevelNote2");
  PrepareFight({.level = CurLevelId});
}

void AbyssLevelCanvas::SelectPage(bool IsNext) { AbyssLevelMgr::Instance()->SelectPage(IsNext); }
void AbyssLevelCanvas::DestoryPanel() { AbyssLevelMgr::Instance()->Show(false); }
void AbyssLevelCanvas::RuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::ChallengeEvent5); }

void AbyssLevelCanvas::Back() {
  SetShown(AbyssDetailPanel, false);
  SetShown(AbyssMainPanel, true);
}

void AbyssLevelMgr::Awake() { SetInstance(this, false); }

void AbyssLevelMgr::Show(bool IsShow) {
  if (!IsShow) return rootCanvas.Close();
  // A screen that is already open is only brought forward, without being filled again. PageIndex
  // is not reset, so a reopened screen starts on the page last seen.
  if (!rootCanvas.Raise() && rootCanvas.Open(object())) Init();
}

void AbyssLevelMgr::Init() {
  AbyssLevelCanvas& screen = *rootCanvas.get();
  ResidueFreeCount = TriesLeft("Slevel", Protocol::Daily_Abyss_Num);
  SetText(screen.AbyssFreeCount, ToText(ResidueFreeCount));
  SetText(screen.AbyssTicketCount, Format("x{0}", Player().GetItemCount(kAbyssTicket)));
  ShowItemIcon(screen.AbyssTicketIcon, kAbyssTicket);

  const auto& heroes = InfiniteInfoStaticDataSingleton::Instance()->GetHeroIDList(kAbyssType);
  CutPage(int32_t(heroes.size()));
  FillCells(screen.AbyssHeroUnitList, kAbyssHeroesAPage, [&](AbyssHeroUnit& portrait, size_t i) {
    // All six places are filled on each page. With 8 heroes the second page covers positions 6 to
    // 11: the first two are heroes numbered 7 and 8, the other four get hero 0.
    const size_t position = size_t(PageIndex * kAbyssHeroesAPage) + i;
    portrait.Init(position < heroes.size() ? heroes[position] : 0, uint32_t(position) + 1);
  });
  SetShown(screen.LastArrow, PageIndex > 0);
  SetShown(screen.NextArrow, PageIndex + 1 < PageCount);
  // Difficulties that have not been filled yet have no row and are passed over. The others are
  // drawn again with the new count of free fights and the latest wins.
  for (auto& entry : screen.AbyssLevelUnitList)
    if (entry->CurInfiniteInfoData) entry->Init(entry->CurInfiniteInfoData);
}

// Rounds up, so 12 heroes make 2 pages, 13 make 3 and none make 0.
void AbyssLevelMgr::CutPage(int32_t Count) { PageCount = (Count + kAbyssHeroesAPage - 1) / kAbyssHeroesAPage; }

void AbyssLevelMgr::SelectPage(bool Next) {
  // With no pages the upper bound would be -1, below the lower one, which std::clamp does not
  // allow; hence the inner maximum. At either end a further step stays on the same page.
  PageIndex = std::clamp(PageIndex + (Next ? 1 : -1), 0, std::max(PageCount - 1, 0));
  Init();
}

void AbyssLevelMgr::OpenDetailPanel(uint32_t HeroID) {
  LoadImage(HeroID, 0, 0);
  const auto rows = DescentsOf(HeroID);
  // The panel reads rows 0 to 2, so a hero with fewer difficulties stays on the portraits.
  if (rows.size() < kAbyssDifficulties) return;
  SetShown(rootCanvas->AbyssDetailPanel, true);
  SetShown(rootCanvas->AbyssMainPanel, false);
  FillCells(rootCanvas->AbyssLevelUnitList, kAbyssDifficulties,
            [&](AbyssLevelUnit& entry, size_t i) { entry.Init(rows[i]); });
}

void AbyssLevelMgr::LoadImage(uint32_t heroID, uint32_t skinIndex, uint32_t drawingIndex) {
  Image* image = rootCanvas->drawingImage;
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByHeroInfo(
      heroID, skinIndex, drawingIndex, DrawingType::Profile);
  // The alpha is set in both cases, since the image is reused: a hero without a drawing hides it,
  // and the next one with a drawing must bring it back.
  image->SetAlpha(drawing ? 1 : 0);
  if (drawing) return SpriteMgr::UpdateDrawingTransform(image, rootCanvas->drawingSoftClip, *drawing);
  // The former hero's picture, size and position would otherwise remain on the image.
  image->SetSprite(nullptr);
  image->object()->SetSize({kMissingDrawingSize, kMissingDrawingSize});
  image->object()->SetLocalPosition({});
}

MEMBERS(AbyssHeroUnit, Component, AbyssHeroIcon, HeroSequence, HeroName, HeroLockObj, CurState, CurHeroID, Init,
        OnClick)
MEMBERS(AbyssLevelUnit, Component, nameText, ItemList, fightButton, LockedBtn, LockedText, CurrencyIcon,
        BattleExpendTicket, m_goBattleText2, CurLevelId, CurInfiniteInfoData, Init, OnClick)
MEMBERS(AbyssLevelCanvas, Component, AbyssMainPanel, AbyssDetailPanel, LastArrow, NextArrow, AbyssFreeCount,
        AbyssTicketCount, AbyssTicketIcon, AbyssHeroUnitList, AbyssLevelUnitList, drawingImage, drawingSoftClip,
        SelectPage, Back, DestoryPanel, RuleClick)
MEMBERS(AbyssLevelMgr, Component, rootCanvas, PageCount, PageIndex, ResidueFreeCount, Show, Init, CutPage, SelectPage,
        OpenDetailPanel, LoadImage, Awake)
