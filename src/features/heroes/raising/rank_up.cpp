/*
 * Fills the rank tab and the screen that follows a rise, both from the figures of two neighbouring
 * ranks of one hero. RankUpMgr keeps just the hero's id and looks up his record at each update, so
 * UpdateCurrentPanel can be run again when rank, items or gold have changed. A press on the button
 * sends a request and changes nothing here. The result screen is given the record with the new
 * rank and takes the old figures from the rank below.
 */
#include "features/heroes/raising/rank_up.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "dispatch/requests/hero_requests.h"
#include "engine/button.h"
#include "features/heroes/hero_figures.h"
#include "features/shared/cost_row.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

namespace {

std::string LargeRankText(uint32_t rank) { return LanguageText("lv_text", Format("<size=65>{0}</size>", rank)); }

// Null beyond the table.
RowRef<ItemSetStaticData> RankCost(const HeroStaticData& hero, uint32_t rank) {
  // Ranks count from 1, so the size itself is still a valid rank: with 10 entries rank 10 has a
  // row and 11 gives null.
  if (rank > hero.heroLevelAtrrList.size()) return nullptr;
  return ItemSetStaticDataSingleton::Instance()->m_mapStaticData.Find(hero.GetAttrByLevel(rank).m_uiItemSetIndex);
}

void ShowRankStep(RankUpCanvas& screen, size_t line, uint32_t now, uint32_t next) {
  SetText(screen.baseAttributeList[line], std::to_string(now));
  SetText(screen.addAttributeList[line], std::to_string(next));
  // Widened to a signed type before subtracting, so that a figure that falls from 100 to 90 reads
  // -10 and does not wrap around.
  SetText(screen.addAttributeListGreen[line], std::to_string(int64_t(next) - now));
  SetShown(screen.addAttributeListGreen[line]->object()->parent(), next != now);
}

// Exactly one of the two texts is visible afterwards, and just that one is filled; the hidden one
// keeps its old content.
void ShowRankResult(Text* unchanged, Text* raised, uint32_t before, uint32_t now) {
  SetShown(unchanged, now == before);
  SetShown(raised, now != before);
  SetText(now == before ? unchanged : raised, std::to_string(now));
}

}  // namespace

void RankUpCanvas::OnRankUpClick() { RankUpMgr::Instance()->OnRankUpButtonClick(); }

void RankUpMgr::Awake() { SetInstance(this, false); }
void RankUpMgr::OnRankUpButtonClick() { HeroRequests::UpgradeHeroRankReq(heroId); }
void RankUpMgr::DestroyCanvas() { rootCanvas.Close(); }

void RankUpMgr::Show(HeroRecord dbh) {
  // Set before the screen opens, since the refresh handed to rootCanvas reads it.
  heroId = dbh->heroId;
  rootCanvas.Open(object());
  UpdateCurrentPanel();
}

void RankUpMgr::UpdateCurrentPanel() {
  if (!rootCanvas) return;
  RankUpCanvas& screen = *rootCanvas.get();
  const uint32_t rank = OwnedHero(heroId)->rankLv;
  const bool is_highest = rank >= HeroStaticDataSingleton::Instance()->GetMaxRankLevel();
  SetText(screen.lvText, LargeRankText(rank));
  SetText(screen.nextLVText, LargeRankText(rank + 1));
  const HeroFigures now = FiguresOf(heroId, rank), next = FiguresOf(heroId, rank + 1);
  ShowRankStep(screen, 0, now.life, next.life);
  ShowRankStep(screen, 1, now.speed, next.speed);
  SetShown(screen.btnOKObj, !is_highest);
  SetShown(screen.btnMaxObj, is_highest);
  for (auto& part : screen.maxDisabledObj) SetShown(part, !is_highest);

  auto cost = is_highest ? nullptr : RankCost(*HeroRow(heroId), rank + 1);
  const List<ItemData> items = cost ? cost->m_lItemDataList : List<ItemData>();
  // Both calls run before their answers are combined, so that a lack of items does not leave the
  // gold text unfilled.
  const bool has_items = ShowCosts(screen.itemList, items);
  const bool has_gold = ShowGoldCost(screen.goldText, cost ? cost->m_uiGold : 0);
  // At the highest rank there is no price, and the button stays unusable whatever the two calls
  // answered for an empty cost.
  SetUsable(screen.upgradeButton, cost && has_items && has_gold);
  for (size_t i = 0; i < items.size(); ++i)
    if (Player().GetItemCount(items[i].item_id) < items[i].item_count)
      screen.itemList[i]->SetTargetItemNeed(items[i].item_count);
}

void RankUpResultCanvas::Hide() { RankUpResultMgr::Instance()->DestroyCanvas(); }

void RankUpResultCanvas::Awake() {
  if (auto audio = AudioHelper::Instance()) audio->HeroLevelUp();
}

void RankUpResultMgr::Awake() { SetInstance(this, false); }

void RankUpResultMgr::Show(HeroRecord hero) {
  if (!rootCanvas.Open(object())) return;
  const uint32_t rank = hero->rankLv;
  const HeroFigures before = FiguresOf(hero->heroId, rank - 1), now = FiguresOf(hero->heroId, rank);
  SetText(rootCanvas->targetLevel, LanguageText("PowerUpLevel", rank));
  ShowRankResult(rootCanvas->targetHP, rootCanvas->targetGreenHP, before.life, now.life);
  ShowRankResult(rootCanvas->targetSpeed, rootCanvas->targetGreenSpeed, before.speed, now.speed);
}

void RankUpResultMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(RankUpCanvas, Component, lvText, nextLVText, baseAttributeList, addAttributeList, addAttributeListGreen,
        itemList, goldText, upgradeButton, btnOKObj, btnMaxObj, maxDisabledObj, OnRankUpClick)
MEMBERS(RankUpMgr, Component, rootCanvas, heroId, Show, UpdateCurrentPanel, OnRankUpButtonClick, DestroyCanvas)
MEMBERS(RankUpResultCanvas, Component, targetLevel, targetHP, targetSpeed, targetGreenHP, targetGreenSpeed, Hide)
MEMBERS(RankUpResultMgr, Component, rootCanvas, Show, DestroyCanvas)
