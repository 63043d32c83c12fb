/*
 * The manager opens the panel in the slot it is given, takes up the grade remembered in
 * UILobbySingleton and fills one card for each level of that grade. Choosing another grade passes
 * through the same method, which changes the stored grade and list only after its checks. A card
 * keeps its level's row and from it starts the fight without a screen in between.
 */
#include "features/pve/college/college_level_select_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/match_requests.h"
#include "features/pve/level_progress.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "net/protocol/deck.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/items/reward_row.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr uint32_t kCollegeTeam = 0, kCollegePet = 1;

}  // namespace

void LevelAwardItem::Init(uint32_t num, bool isRceive, uint32_t itemId) {
  const bool is_fragment = ItemStaticDataSingleton::Instance()->GetItemType(itemId) == eItemType::HeroFragment;
  SetShown(m_goItemMask, !is_fragment);
  SetShown(m_goFragmentMask, is_fragment);
  itemShow->Init(itemId, std::to_string(num), "");
  SetShown(receiveTipObj, isRceive);
  object()->SetActive(true);
}

void CollegeLevelSelectUnit::UpdataData(RowRef<LevelStaticData> level, bool complete) {
  curLevelData = level;
  SetText(textName, level->m_strName);
  SetText(textContent, LanguageText(level->m_uiDescriptionId));
  // Of the amounts only the diamonds are kept, and they stand before the items. A set with
  // diamonds, one other currency and two items thus fills three cells, and a level already won
  // marks all of them as received.
  RewardList rewards = DropAmounts(level->m_uiFirstDropSet);
  std::erase_if(rewards, [](const ReceiveItemData& amount) { return amount.m_uId != kDiamondItem; });
  std::ranges::copy(DropItems(level->m_uiFirstDropSet), std::back_inserter(rewards));
  FillCells(awardItems, rewards.size(),
            [&](LevelAwardItem& cell, size_t i) { cell.Init(rewards[i].m_uCount, complete, rewards[i].m_uId); });
}

void CollegeLevelSelectUnit::OnEnterBattle() {
  // The id is copied, so the fight does not depend on what the card shows by the time this runs. A
  // player without a stored team joins with scroll set 0.
  LeaveForBattle([level = curLevelData->m_uiID] {
    RecordFight({.level = level, .type = Protocol::College});
    auto team = Player().GetTeamInfo(kCollegeTeam);
    // The server tells a college level by its id.
    MatchRequests::SendPVEJoinMatchReq(kCollegeTeam, team ? team->scrollSetIndex : 0, kCollegePet, level,
                                       Protocol::Normal_Pve, 0, 0);
  });
}

void CollegeLevelSelectCanvas::ShowSelectStarPanel() { CollegelevelSelectMgr::Instance()->ShowSelectStarPanel(); }

void CollegeLevelSelectCanvas::SelectStarlevel(int32_t grade) {
  CollegelevelSelectMgr::Instance()->SelectStarLevel(eCollegeLevelType(grade));
}

void CollegelevelSelectMgr::Awake() { SetInstance(this, false); }

void CollegelevelSelectMgr::Show(Object* slot) {
  // Without this, a remembered grade equal to the last one would make SelectStarLevel return
  // early, and the cards of the new screen would not be filled by it.
  if (!rootCanvas) curLevelType = eCollegeLevelType::None;  // a new screen shows no grade yet
  if (rootCanvas.Open(slot)) Init();
}

void CollegelevelSelectMgr::Init() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->rootObj, true);
  SelectStarLevel(UILobbySingleton::Instance()->ECollegeLevelType);
}

void CollegelevelSelectMgr::ShowSelectStarPanel() {
  // Grade 1 lights index 0. With no grade chosen the subtraction wraps round to the largest
  // size_t, an index that no light has.
  ShowOne(rootCanvas->starSelectedLights, size_t(curLevelType) - 1);
  SetShown(rootCanvas->starSelectPanel, true);
}

// The choice panel closes whatever the outcome. A grade without levels, or one whose first level
// asks for a higher player level, leaves the former grade, list and cards in place.
void CollegelevelSelectMgr::SelectStarLevel(eCollegeLevelType grade) {
  SetShown(rootCanvas->starSelectPanel, false);
  if (grade == curLevelType) return;
  const auto& levels = LevelStaticDataSingleton::Instance()->GetCollegeLevelList(grade);
  if (levels.empty()) return ShowHint("errortips10002");
  if (!CheckRoleLevel(levels.front()->m_uiOpenLv)) return;
  curLevelData = levels;
  curLevelType = UILobbySingleton::Instance()->ECollegeLevelType = grade;
  ShowOne(rootCanvas->starTextList, size_t(grade) - 1);
  InitLevelUnit();
}

void CollegelevelSelectMgr::InitLevelUnit() {
  // The wins are counted while the cards are filled, so the progress text has to come after: three
  // won of eight gives "3/8".
  size_t won = 0;
  FillCells(rootCanvas->levelUnitList, curLevelData.size(), [&](CollegeLevelSelectUnit& card, size_t i) {
    const bool is_won = IsLevelWon(curLevelData[i]->m_uiID);
    won += is_won;
    card.UpdataData(curLevelData[i], is_won);
  });
  SetText(rootCanvas->textCompleteProgress, Format("{0}/{1}", won, curLevelData.size()));
}

// Only the root object is hidden. The screen, its cards and the chosen grade stay, so the same
// grade needs no new filling when it is shown again.
void CollegelevelSelectMgr::CloseCollegePanel() {
  if (rootCanvas) SetShown(rootCanvas->rootObj, false);
}

MEMBERS(LevelAwardItem, Component, itemShow, receiveTipObj, m_goItemMask, m_goFragmentMask, Init)
MEMBERS(CollegeLevelSelectUnit, Component, textName, textContent, awardItems, curLevelData, UpdataData, OnEnterBattle)
MEMBERS(CollegeLevelSelectCanvas, Component, rootObj, starSelectPanel, starTextList, starSelectedLights, levelUnitList,
        textCompleteProgress, ShowSelectStarPanel, SelectStarlevel)
MEMBERS(CollegelevelSelectMgr, Component, rootCanvas, curLevelData, curLevelType, Show, Init, ShowSelectStarPanel,
        SelectStarLevel, InitLevelUnit, CloseCollegePanel, Awake)
