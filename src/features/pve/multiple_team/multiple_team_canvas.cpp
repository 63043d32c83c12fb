/*
 * Draws the multiple team screen from the shared TeamEvent() model and passes its buttons on to
 * MultipleTeamCtrl. ShowChapter, ShowTeam and ShowLevel each refill one part: the chapter tabs and
 * the path of levels, the chosen team, or the chosen level with its drops. They only read the
 * model, so it has to be up to date before they are called, with m_CurrentTeamInfo set. Clicks on
 * tabs hand an index to the controller. Update stands apart and keeps the stamina countdown
 * running while its panel is shown.
 */
#include "features/pve/multiple_team/multiple_team_canvas.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/rules/common_rule_panel.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/deck.h"
#include "tables/items.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/item_cell.h"

namespace {

constexpr float kOtherLevelScale = 0.8f;

Ref<Sprite> TeamEventPicture(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(MultipleTeamCtrl::ParsePath(name));
}

RewardList RewardsOfSet(int32_t id) {
  // ID 0 stands for no set. That and an ID without a row both give an empty list, so callers need
  // no special case.
  auto set = id != 0 ? ItemSetRow(uint32_t(id)) : nullptr;
  return set ? RewardsOf(*set) : RewardList();
}

}  // namespace

// total is the index of the last level, not the number of levels. With five levels, total is 4; if
// m_CurrentLevel is 2, nodes 0 and 1 are Win, node 2 is Progress, and nodes 3 and 4 are NotPass.
void CenterItem::Init(int32_t datasIndex, int32_t total) {
  using enum eCenterItemState;
  const int32_t won = TeamEvent().m_CurrentLevel;
  // Has to come before StateShow, which reads from m_BgLeft and m_BgRight whether this node is an
  // end of the path.
  SetBgActive(datasIndex, total);
  StateShow(won > datasIndex ? Win : won == datasIndex ? Progress : NotPass);
  SetShown(m_BgRightLine, won > datasIndex && won >= total);
  SetMainImage(datasIndex);
}

void CenterItem::SetBgActive(int32_t i, int32_t total) {
  // A lone level counts as the first and not as the last, so it shows no award preview.
  const bool is_first = i == 0, is_last = !is_first && i == total;
  SetShown(m_BgLeft, is_first);
  SetShown(m_BgCenter, !is_first && !is_last);
  SetShown(m_BgRight, is_last);
  SetShown(m_AwardPreview, is_last);
}

void CenterItem::StateShow(eCenterItemState state) {
  using enum eCenterItemState;
  m_eCenterItemState = state;
  SetShown(m_WinImage, state == Win);
  SetShown(m_ProgressImage, state == Progress);
  SetShown(m_FrontIcon, state == Progress);
  SetShown(m_NotImage, state == NotPass);
  // The joining pieces follow progress and leave out the ends of the path. With m_CurrentLevel at
  // 2 of five levels, node 0 shows only the right one, node 1 both, node 2 only the left one, and
  // nodes 3 and 4 neither.
  SetShown(m_BgCenterLeft, state != NotPass && !m_BgLeft->IsActiveSelf());
  SetShown(m_BgCenterRigth, state == Win && !m_BgRight->IsActiveSelf());
  const float scale = state == Progress ? 1 : kOtherLevelScale;
  m_MainImage->object()->SetLocalScale({scale, scale, 1});
}

void CenterItem::SetMainImage(int32_t index) {
  const MultipleTeamInfo& event = *TeamEvent().m_CurrentTeamInfo;
  const List<std::string> names = {event.LevelPic1, event.LevelPic2, event.LevelPic3, event.LevelPic4, event.LevelPic5};
  // An index past the five pictures uses the first one; the cast turns a negative index into a
  // huge number, which ends the same way.
  SetPicture(m_MainImage, TeamEventPicture(names[size_t(index) < names.size() ? index : 0]));
}

void DifCtlItem::Init(int32_t index, const MultipleTeamInfoChapter& chapter) {
  m_CurrentIndex = index;
  SetText(m_ChapterName, LanguageText(chapter.ChapterName));
  SetShown(m_CheckMark, index != TeamEvent().m_CurrentChater);
}

void DifCtlItem::OnClick() {
  if (Check()) MultipleTeamCtrl::Instance()->DifCtlItemOnToggleValue(m_CurrentIndex);
}

bool DifCtlItem::Check() const {
  const MultipleTeamModel& model = TeamEvent();
  // The chapter that is already chosen is refused without a hint here, as there is nothing to
  // switch to.
  if (!MultipleTeamCtrl::CheckChapterStarted(m_CurrentIndex) || m_CurrentIndex == model.m_CurrentChater) return false;
  // A chapter can be chosen once the model has level info for it; until then the hint gives its
  // start time.
  if (model.GetUsedLevelInfo(m_CurrentIndex)) return true;
  ShowHint("MutiChapterUnlock01", model.GetChapter(m_CurrentIndex)->StartTime);
  return false;
}

void TeamToggleItem::Init(int32_t datasIndex) {
  m_CurrentLevelIndex = datasIndex;
  // Shown from 1, while the index that a click passes on counts from 0.
  SetText(m_TeamTextNumber, ToText(datasIndex + 1));
  SetShown(m_CheckMark, datasIndex == TeamEvent().m_CurrentTeamIndex);
}

void TeamToggleItem::OnClick() {
  MultipleTeamCtrl::Instance()->TeamToggleItemonValueChanged(TeamEvent().m_CurrentChater, m_CurrentLevelIndex);
}

void AwardShowPanel::Init() {
  const MultipleTeamInfoChapter* chapter = TeamEvent().GetChapter(TeamEvent().m_CurrentChater);
  ShowRewards(m_TopItemList, RewardsOfSet(chapter ? chapter->AllClearItemSetFirst : 0));
  ShowRewards(m_BottomItemList, RewardsOfSet(chapter ? chapter->AllClearItemSetRepeat : 0));
}

void AwardShowPanel::OnCloseButton() { object()->SetActive(false); }

void MultipleTeamCanvas::Refresh() {
  gameCommonUnit->SetIndexVisible(2, false);
  gameCommonUnit->UpdateData();
  SetPicture(m_BgSprite, TeamEventPicture(TeamEvent().m_CurrentTeamInfo->BgName));
}

void MultipleTeamCanvas::ShowChapter() {
  const MultipleTeamModel& model = TeamEvent();
  const auto& chapters = model.m_CurrentTeamInfo->Chapter;
  const size_t levels = model.GetLevels(model.m_CurrentChater).size();
  FillCells(difCtlItems, chapters.size(), [&](DifCtlItem& tab, size_t i) { tab.Init(int32_t(i), chapters[i]); });
  // The last index goes in as total, so five levels give 4.
  FillCells(centerItems, levels, [&](CenterItem& node, size_t i) { node.Init(int32_t(i), int32_t(levels) - 1); });
  // At 0 no level of the run is won yet, so there is nothing to reset.
  SetUsable(m_ResetButton, model.m_CurrentLevel != 0);
}

// A null team, a team shorter than the icon list and a hero ID of 0 each leave the icon hidden.
// Heroes beyond the number of icons aren't shown.
void MultipleTeamCanvas::ShowTeam(const Ref<Protocol::DBTeamInfo>& team) {
  const MultipleTeamModel& model = TeamEvent();
  FillCells(teamToggleItems, model.GetLevels(model.m_CurrentChater).size(),
            [](TeamToggleItem& tab, size_t i) { tab.Init(int32_t(i)); });
  SetShown(m_UsedImg, model.m_CurrentTeamIsUsed);
  for (size_t i = 0; i < heroIconShows.size(); ++i) {
    const uint32_t hero = team && i < team->heros.size() ? team->heros[i] : 0;
    SetShown(heroIconShows[i], hero != 0);
    if (hero == 0) continue;
    heroIconShows[i]->Init(hero, model.GetMultipleTeamDbh(hero), HeroIconLook::Member);
    // The flag belongs to the whole team, so the shown icons are all marked alike.
    heroIconShows[i]->SetMultipleTeamUsed(model.m_CurrentTeamIsUsed);
  }
}

void MultipleTeamCanvas::ShowLevel(const LevelStaticData& level) {
  auto passive = SkillRow(level.m_uiLevelPassive);
  SetText(m_LevelName, level.m_strName);
  SetText(m_LevelInfo, passive ? passive->m_strDes : LanguageText("MutiPassiveShow"));
  // The event's stamina is an item, so the button carries that item's icon beside the level's
  // cost.
  ShowItemIcon(m_StartButtonImage, TeamEvent().m_CurrentTeamInfo->StaminaID);
  SetText(m_StartButtonText, LanguageText("MutiShow01", level.m_uiStamina));
  UpdateDropItem(level);
}

void MultipleTeamCanvas::UpdateDropItem(const LevelStaticData& level) {
  const bool is_won = TeamEvent().CheckLevelUnlock(level.m_uiID);
  const uint32_t drop = NextDropOf(level);
  SetText(m_DropName, LanguageText(is_won ? "MutiLevelDropShow" : "MutiLevelFirstDropShow"));
  // A drop of 0 means the level has none and isn't logged; only an ID without a row is.
  if (drop != 0 && !DropStaticDataSingleton::Instance()->GetStaticData(drop))
    DebugOutput::LogError(Format("dropData is null data.m_uiDropSet :{0}", level.m_uiDropSet));
  ShowRewards(m_DropItemList, DropItems(drop));
}

void MultipleTeamCanvas::ShowStaminaPanel(bool isShow) {
  // Also switches the countdown: Update writes no times while this is false.
  m_isUpdateTime = isShow;
  SetShown(m_StaminaRecoverPanel, isShow);
}

void MultipleTeamCanvas::Update() {
  auto record = TeamEvent().GetMultipleTeamPVEInfo();
  auto event = TeamEvent().m_CurrentTeamInfo;
  if (!m_isUpdateTime || !event) return;
  const TimeMgr& clock = *TimeMgr::Instance();
  // Stamina above the maximum counts as none missing, and so does a player without a record.
  const int64_t missing = record ? std::max(event->MaxNum - Player().curMultipleTeamStamina, 0) : 0;
  const int64_t passed = record ? int64_t(clock.GetCurrentServerTime()) - record->stamina_time : 0;
  auto until = [&](int64_t points) {
    // With RecoverTime 600, 3 points missing and 200 passed, the next point is due in 600 - 200 =
    // 400 and the last in 1800 - 200 = 1600. The max holds an overdue time at 0, where the
    // unsigned cast would otherwise wrap.
    return clock.ConvertHHMMSS(points > 0 ? uint64_t(std::max<int64_t>(points * event->RecoverTime - passed, 0)) : 0);
  };
  // Takes one point at most, so full stamina shows a time of 0 here as well.
  SetText(m_nextCoverTime, until(std::min<int64_t>(missing, 1)));
  SetText(m_totalCoverTime, until(missing));
}

void MultipleTeamCanvas::OnClickStartButton() { MultipleTeamCtrl::Instance()->StartButton(); }
void MultipleTeamCanvas::OnClickEditTeam() { MultipleTeamCtrl::Instance()->EditTeam(); }
void MultipleTeamCanvas::OnClickResetButton() { MultipleTeamCtrl::Instance()->ResetButton(); }
void MultipleTeamCanvas::OnClickCloseButton() { MultipleTeamCtrl::Instance()->CloseCanvas(); }

void MultipleTeamCanvas::OnClickAwardPreview() {
  SetShown(m_AwardShowPanel, true);
  m_AwardShowPanel->Init();
}

void MultipleTeamCanvas::OnClickRule() {
  UI_CommonRulePanel::Instance()->Show(eRuleNoteModule(TeamEvent().m_CurrentTeamInfo->RuleID));
}

MEMBERS(CenterItem, Component, m_BgLeft, m_BgCenter, m_BgRight, m_BgRightLine, m_BgCenterLeft, m_BgCenterRigth,
        m_WinImage, m_ProgressImage, m_NotImage, m_FrontIcon, m_AwardPreview, m_MainImage, m_eCenterItemState, Init,
        SetBgActive, StateShow, SetMainImage)
MEMBERS(DifCtlItem, Component, m_ChapterName, m_CheckMark, m_CurrentIndex, OnClick, Check, Init)
MEMBERS(TeamToggleItem, Component, m_TeamTextNumber, m_CheckMark, m_CurrentLevelIndex, Init, OnClick)
MEMBERS(AwardShowPanel, Component, m_TopItemList, m_BottomItemList, Init, OnCloseButton)
MEMBERS(MultipleTeamCanvas, Component, m_BgSprite, gameCommonUnit, difCtlItems, centerItems, teamToggleItems,
        heroIconShows, m_UsedImg, m_LevelName, m_LevelInfo, m_DropName, m_StartButtonText, m_DropItemList,
        m_StartButtonImage, m_ResetButton, m_AwardShowPanel, m_StaminaRecoverPanel, m_nextCoverTime, m_totalCoverTime,
        m_isUpdateTime, Refresh, ShowChapter, ShowTeam, ShowStaminaPanel, OnClickStartButton, OnClickEditTeam,
        OnClickResetButton, OnClickAwardPreview, OnClickRule, OnClickCloseButton, Update, UpdateDropItem)
