/*
 * Fills the popup about one boss, which has a tab for the boss and one for the rewards. Show
 * stores the id, and OnToggleClick then fills the chosen tab, so each change of tab reads the
 * stage or the damage from GuildBattlePanel afresh. Ranges of damage are turned into a list of
 * pictures first, and the reward row then lays these out in its cells.
 */
#include "features/guild/boss/guild_battle_preview.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/toggle.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "foundation/folders.h"
#include "tables/guild_battles.h"
#include "tables/npcs.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/items/reward_row.h"

namespace {

// Indexed by the tier's place in the list, like the backgrounds; the last colour also serves the
// tiers after it.
constexpr const char* kScoreColorSuffix[] = {"_yellow", "_purple", "_red", "_gray"};

struct LabelPicture {
  Ref<Sprite> sprite;
  bool is_small;
};

// "5000 between 9999" or "5000 more", without the pictures that are missing.
List<LabelPicture> RangeLabel(const GuildBossAwardStaticData& tier, const char* suffix) {
  List<LabelPicture> label;
  // The name and the suffix make up the file's name: "5" with "_red" loads "5_red.png".
  auto add = [&](const std::string& name, bool is_small) {
    auto sprite =
        SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strRangNumPng + name + suffix + ".png");
    if (sprite) label.push_back({sprite, is_small});
  };
  // The first digit is full size and the rest are small, so 5000 gives a large 5 and three small
  // zeros.
  auto add_number = [&](int32_t number) {
    const std::string digits = std::to_string(number);
    for (size_t i = 0; i < digits.size(); ++i) add(digits.substr(i, 1), i > 0);
  };
  add_number(tier.m_iRankMin);
  // INT32_MAX marks a tier without an upper end, so its number isn't written: 5000 up to INT32_MAX
  // becomes four digits and "more", five pictures in all.
  add(tier.m_iRankMax == INT32_MAX ? "more" : "between", false);
  if (tier.m_iRankMax != INT32_MAX) add_number(tier.m_iRankMax);
  return label;
}

// In display order; a monster may have fewer than five.
List<RowRef<SkillStaticData>> SkillsOfBoss(const NpcStaticData& monster) {
  List<RowRef<SkillStaticData>> skills;
  for (uint32_t id :
       {monster.m_uiSkill1, monster.m_uiSkill2, monster.m_uiSkill3, monster.m_uiSkill4, monster.m_uiSkill5})
    if (const auto skill = SkillRow(id)) skills.push_back(skill);
  // Skills with an equal order stay in the order of the monster's row, since the sort is stable.
  std::ranges::stable_sort(skills, {}, [](const auto& skill) { return skill->m_uiUIOrder; });
  return skills;
}

}  // namespace

void ShowBoss(const GuildBossStaticData& stage, Text* name, Image* drawing) {
  // Without a monster's row the name is left blank, but the drawing still loads, as its file is
  // named by the stage.
  const auto monster = NpcRow(stage.m_uNpcId);
  SetText(name, monster ? monster->m_strNoteName : "");
  SetPicture(drawing, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strMonsterDrawing +
                                                                     stage.m_strDrawing + ".png"));
}

void GuildBattleAwardItem::Init(size_t iIndex, const GuildBossAwardStaticData& data, bool is_reached) {
  // Tiers 0 to 3 have colours of their own, and tier 5 gets index 3 like the fourth.
  const size_t color = std::min(iIndex, std::size(kScoreColorSuffix) - 1);
  ShowOne(bgObjList, color);
  ShowRewards(itemShowList, RewardsOf(data.m_listGift));
  const List<LabelPicture> label = RangeLabel(data, kScoreColorSuffix[color]);
  // Measured on the first picture, which the loop below never resizes. Filling the row again
  // therefore starts from the same size and doesn't shrink the digits further. The list must have
  // at least one picture.
  const Vector2 full_size = scoreImageList.front()->object()->Lengths();
  FillCells(scoreImageList, label.size(), [&](Image& image, size_t i) {
    SetPicture(&image, label[i].sprite);
    // The full size is set too, because a cell may have held a small digit in an earlier label. At
    // a scale of 0.62 a width of 50 becomes 31.
    if (i > 0) image.object()->SetLengths(full_size * (label[i].is_small ? scoreImageScaleValue : 1));
  });
  SetShown(lightContent, is_reached);
  SetShown(headIcon, is_reached);
  headIcon->UpdateData(Player().RoleInfo->iconId, Player().RoleInfo->iconFrame, false);
}

void GuildBattlePreviewPopup::Show(int32_t iBossId) {
  curBossId = iBossId;
  SetShown(this, true);
  toggleList[0]->SetOn(true);
  // Called here and not left to the toggle, so the new boss is drawn even if the first tab was
  // already on.
  OnToggleClick(true);
}

void GuildBattlePreviewPopup::OnToggleClick(bool bShowInfo) {
  SetShown(infoTabObj, bShowInfo);
  SetShown(awardTabObj, !bShowInfo);
  if (bShowInfo)
    InitInfo();
  else
    InitAward();
}

void GuildBattlePreviewPopup::InitInfo() {
  // Both the stage and its monster must have a row here, as they are used without a check.
  const GuildBossStaticData& stage = *GuildBattlePanel::Instance()->StageOf(curBossId);
  ShowBoss(stage, nameText, drawingImage);
  SetText(descText, stage.m_strNote);
  const NpcStaticData& monster = *NpcRow(stage.m_uNpcId);
  SetPicture(iconImage, HeroIconMgr::GetSprite_Small(monster.m_strDisplayName));
  // Colours count from 1 and the backgrounds from 0, so colour 3 shows the background at index 2.
  ShowOne(iconBgList, size_t(monster.m_eColor) - 1);
  const auto skills = SkillsOfBoss(monster);
  FillCells(skillInfoList, skills.size(), [&](SkillInfoLobby& cell, size_t i) { cell.Init(skills[i], 1, 1); });
}

void GuildBattlePreviewPopup::InitAward() {
  const int32_t damage = GuildBattlePanel::Instance()->DamageTo(curBossId);
  SetText(damageValueText, std::to_string(damage));
  const auto& tiers = GuildBattleStaticDataSingleton::Instance()->GetBossAwardDataList(curBossId);
  // Both ends of a range belong to it, and the first match counts. With tiers 0 to 4999 and 5000
  // to 9999, a damage of 7000 marks row 1. If no tier fits, the index equals the number of rows
  // and none is marked.
  const auto reached = std::ranges::find_if(
      tiers, [&](const auto& tier) { return tier->m_iRankMin <= damage && damage <= tier->m_iRankMax; });
  FillRows<GuildBattleAwardItem>(*awardItem, tiers.size(), [&](GuildBattleAwardItem& row, size_t i) {
    row.Init(i, *tiers[i], i == size_t(reached - tiers.begin()));
  });
}

MEMBERS(GuildBattleAwardItem, Component, scoreImageList, bgObjList, itemShowList, lightContent, headIcon,
        scoreImageScaleValue, Init)
MEMBERS(GuildBattlePreviewPopup, Component, toggleList, infoTabObj, awardTabObj, nameText, descText, damageValueText,
        iconImage, drawingImage, iconBgList, skillInfoList, awardItem, curBossId, Show, OnToggleClick, InitInfo,
        InitAward)
