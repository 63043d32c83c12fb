/*
 * Fills two popups from a monthly entry and handles their buttons. The level popup remembers its
 * entry, so it can be redrawn without being given one and can start the fight from it; an entry
 * must therefore be set before the fight button is used. The completion popup keeps nothing and
 * draws what it is handed. Both close through the manager that owns their screens.
 */
#include "features/events/monthly/month_popups.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/events/event_widgets.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "features/pve/level_progress.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "tables/hero_drawings.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

void CanvasMonthLevel::RefreshDetail(RowRef<MonthMultiDetailCfg> detail) {
  // A redraw passes null and keeps the stored entry. The check after it covers a redraw that comes
  // before any entry was set.
  if (detail) m_Cfg = detail;
  if (!m_Cfg) return;
  // Without a level row the three texts stay as they were, while the rewards and pictures below
  // are still updated.
  if (auto level = LevelRow(m_Cfg->m_LevelId)) {
    SetText(m_TitleText, level->m_strName);
    SetText(m_CostStamineText, LanguageText("ClientLang_98", level->m_uiStamina));
    SetText(m_CurStamineText, Format("{0}/{1}", Player().RoleInfo->stamina, Player().maxStamina));
  }
  SetShown(firstWin, !MonthMultiMgr::IsComplete(m_Cfg));
  ShowRewards(items, RewardsOfSet(m_Cfg->m_GiftItemSet));
  ShowEventPicture(m_BgImage, "MonthMulitActivityPic", m_Cfg->m_Pic);
  ShowEventPicture(m_EnterImage, "MonthMulitActivityPic", m_Cfg->m_PicEnter);
}

void CanvasMonthLevel::HandleFight() {
  auto level = LevelRow(m_Cfg->m_LevelId);
  // The checks stop at the first failure, so stamina isn't looked at until the role level is high
  // enough.
  if (level && CheckRoleLevel(level->m_uiOpenLv) && CheckStamina(level->m_uiStamina))
    PrepareFight({.level = level->m_uiID});
}

void CanvasMonthLevel::HandleClose() { MonthMultiMgr::Instance()->DestroyLevelCanvas(); }

// Tied to Awake rather than to ShowTaskInfo, so filling the popup again doesn't replay the sound.
void CanvasMonthTaskComplete::Awake() { AudioHelper::Instance()->HeroLevelUp(); }

void CanvasMonthTaskComplete::ShowTaskInfo(RowRef<MonthMultiDetailCfg> detail) {
  ShowRewards(m_RewardList, RewardsOfSet(detail->m_GiftItemSet));
  SetText(m_StageText, LanguageText(detail->m_StageName));
  SetText(m_CompleteText, detail->m_DetailName);
  auto hero = Player().GetHeroInfoByUID(detail->m_HeroID);
  // Skin 0 stands in when the player has no record of the hero, so a profile can still be looked
  // up.
  auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByHeroInfo(
      detail->m_HeroID, hero ? uint32_t(hero->currentSkin) : 0, 0, DrawingType::Profile);
  // With no drawing the image is hidden, so that it doesn't show a picture that belongs to no hero
  // here.
  SetShown(m_HeroImage, bool(drawing));
  if (drawing) SpriteMgr::UpdateDrawingTransform(m_HeroImage, nullptr, *drawing);
}

void CanvasMonthTaskComplete::HandleClose() { MonthMultiMgr::Instance()->DestroyTaskCanvas(); }

MEMBERS(CanvasMonthLevel, Component, m_Cfg, m_BgImage, m_EnterImage, m_TitleText, m_CostStamineText, m_CurStamineText,
        firstWin, items, RefreshDetail, HandleFight, HandleClose)
MEMBERS(CanvasMonthTaskComplete, Component, m_StageText, m_CompleteText, m_HeroImage, m_RewardList, ShowTaskInfo,
        HandleClose)
