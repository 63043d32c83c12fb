/*
 * Fills three announcement screens from activity rows and acts on their buttons. Each manager owns
 * one canvas; Fill sets the texts, dates, rewards and background they share, and a canvas with
 * buttons then sets those itself. The limited event and the notice open empty and need a second
 * call with an index, while the guild and ranked screen is loaded within Show. A click leads to an
 * item source, to an event's screen or to the guild or ranked screen.
 */
#include "features/activities/hub/notice_panels.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "features/activities/hints/reward_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/event_phone_mgr.h"
#include "features/events/question_answer_mgr.h"
#include "features/events/score_mgr.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/guild/guild_mgr.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/multiple_team/multiple_team_ctrl.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shop/recharge/accumulative_recharge_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/event_actions.h"
#include "tables/feature_gates.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"

namespace {

Ref<Sprite> NoticePicture(const std::string& name) {
  return SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strAdvActivity + name + ".png");
}

// False for the name "none", which leaves the image as it is.
bool ShowButtonPicture(Image& image, const std::string& name) {
  if (name == "none") return false;
  SetPicture(&image, NoticePicture(name));
  // Comes after the picture is set, because the natural size is that of the picture.
  image.SetNaturalSize();
  return true;
}

// Shows one form of a button or neither: a picture's name gives the pictured form, "none" gives
// the plain one, and shown as false hides both.
void ShowButtonPair(Image& pictured, Object& plain, const std::string& picture, bool shown) {
  // shown is tested first, so a hidden button loads no picture.
  const bool has_picture = shown && ShowButtonPicture(pictured, picture);
  SetShown(&pictured, has_picture);
  SetShown(&plain, shown && !has_picture);
}

void OpenEvent(int32_t event_type) {
  constexpr int32_t kOtherMultipleTeamType = 10;
  // Two event types lead to the team screen: 10 is turned into MultipleTeam here, and other
  // numbers are cast as they are. A type without a case opens nothing.
  switch (event_type == kOtherMultipleTeamType ? eEventActionType::MultipleTeam : eEventActionType(event_type)) {
    case eEventActionType::Question:
      return QuestionAnswerMgr::Instance()->Show();
    case eEventActionType::Phone:
      return EventPhoneMgr::Instance()->Show();
    case eEventActionType::Score:
      return ScoreMgr::Instance()->Show();
    case eEventActionType::MidAutumn:
      return MidAutumnMgr::Instance()->Show();
    case eEventActionType::AccumulateRecharge:
      return AccumulativeRechargeMgr::Instance()->Show();
    case eEventActionType::MultipleTeam:
      return MultipleTeamCtrl::Instance()->Show();
    default:
      return;
  }
}

}  // namespace

bool ActivityNotice::Fill(RowRef<OperationActivityCfg> row) {
  if (!row) return false;
  // Kept because the forward click reads its jumps and event type from it later.
  cfg = row;
  SetText(titleText, row->m_Name);
  SetText(activityTimeText, DateRangeOf(*row));
  // The string "0" means no text; the label is then emptied, so it can't keep the text of an
  // earlier row.
  SetText(advText, row->langShow == "0" ? "" : LanguageText(row->langShow));
  if (!showItems.empty()) ShowRewards(showItems, RewardsOf(List<uint32_t>(row->itemList.begin(), row->itemList.end())));
  SetPicture(activityBgImage, NoticePicture(row->m_Pic));
  return true;
}

void CanvasAdvActivity::LoadUI(int32_t index) {
  // Question is the one event whose row is accepted without must_run.
  const bool must_run = eEventActionType(index) != eEventActionType::Question;
  const OperationActivityStaticDataSingleton& table = *OperationActivityStaticDataSingleton::Instance();
  if (!Fill(table.GetOperationCfg(OperationActivityType::LimitActivity, index, must_run))) return;
  ShowButtonPair(*activityBtn1, *normalBtn1, cfg->m_BPic1, true);
  // A second button without a jump is hidden in both forms. The first is shown even when m_Jump1
  // is 0, because its click then opens the event's own screen.
  ShowButtonPair(*activityBtn2, *normalBtn2, cfg->m_BPic2, cfg->m_Jump2 != 0);
}

void CanvasAdvActivity::OnForwardClick(bool isJump1) {
  // Until SetAdvIndex has found a row there is nothing to act on, and the click is ignored.
  if (!cfg) return;
  // A jump other than 0 wins over the event type. With m_Jump1 at 7 the click goes to item source
  // 7; with 0 and event type 10 it falls through to OpenEvent and the team screen.
  if (const int32_t jump = isJump1 ? cfg->m_Jump1 : cfg->m_Jump2)
    return GetItemPanel::Instance()->Handle(ComeOrigin(jump), 0);
  DebugOutput::Log("EventType:" + std::to_string(cfg->m_EventType));
  OpenEvent(cfg->m_EventType);
}

void CanvasFamilyActivity::LoadUI() {
  if (!Fill(ActivityRow(OperationActivityType::FamilyActivity))) return;
  // The result can be ignored, as these buttons have no plain form to fall back on: for "none" the
  // image keeps the picture it has.
  ShowButtonPicture(*btnImage1, cfg->m_BPic1);
  ShowButtonPicture(*btnImage2, cfg->m_BPic2);
}

void CanvasFamilyActivity::OnForwardClick(int32_t index) {
  // Checked before the hub is closed, so that a player whose level is too low stays there and sees
  // the hint.
  if (!CheckOpenLv(int32_t(index == 0 ? BtnUnlockType::Guild : BtnUnlockType::Pvp_Rank))) return;
  OperationActivityMgr::Instance()->CloseCanvas();
  if (index == 0)
    GuildMgr::Instance()->Show(GuildMgr::eState::Info);
  else
    UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::Rank);
}

bool CanvasFamilyActivity::CheckOpenLv(int32_t type) {
  auto gate = UnlockSetStaticDataSingleton::Instance()->GetStaticData(type);
  // A type without a gate counts as open. A gate at level 20 refuses level 19 and admits level 20.
  if (!gate || Player().RoleInfo->level >= gate->m_uOpenLv) return true;
  ShowHint("WarningOpenLevel", gate->m_uOpenLv);
  return false;
}

void CanvasLimitedNotice::LoadUI(int32_t index) { Fill(ActivityRow(OperationActivityType::LimitedNotice, index)); }
// Goes through the manager, which owns the canvas and has to be the one to close it.
void CanvasLimitedNotice::OnCloseClick() { LimitedNoticeMgr::Instance()->DestroyCanvas(); }

void AdvActivityMgr::Show() { rootCanvas.Open(object()); }
void AdvActivityMgr::DestroyCanvas() { rootCanvas.Close(); }

void AdvActivityMgr::SetAdvIndex(int32_t index) {
  // An index given while no screen is open is dropped, not remembered, so Show has to come first.
  if (rootCanvas) rootCanvas->LoadUI(index);
}

void FamilyActivityMgr::DestroyCanvas() { rootCanvas.Close(); }

void FamilyActivityMgr::Show() {
  if (rootCanvas) return;
  rootCanvas.Open(object())->LoadUI();
  // Marks the panel as seen on its first opening only; SetClickState also recomputes the dot,
  // which later openings have no need of.
  if (FamilyHintMgr& hint = *FamilyHintMgr::Instance(); hint.isShow()) hint.SetClickState();
}

void LimitedNoticeMgr::DestroyCanvas() { rootCanvas.Close(); }

void LimitedNoticeMgr::Show() {
  if (rootCanvas) return;
  rootCanvas.Open(object());
  if (LimitedNoticeHintMgr& hint = *LimitedNoticeHintMgr::Instance(); hint.isShow()) hint.SetClickState();
}

void LimitedNoticeMgr::LoadPanel(int32_t index) {
  // As with SetAdvIndex, the screen must be open already or the index is lost.
  if (rootCanvas) rootCanvas->LoadUI(index);
}

MEMBERS(ActivityNotice, Component, cfg, titleText, activityTimeText, advText, activityBgImage, showItems)
MEMBERS(CanvasAdvActivity, ActivityNotice, activityBtn1, activityBtn2, normalBtn1, normalBtn2, LoadUI, OnForwardClick)
MEMBERS(CanvasFamilyActivity, ActivityNotice, btnImage1, btnImage2, LoadUI, OnForwardClick, CheckOpenLv)
MEMBERS(CanvasLimitedNotice, ActivityNotice, LoadUI, OnCloseClick)
MEMBERS(AdvActivityMgr, Component, rootCanvas, Show, SetAdvIndex, DestroyCanvas)
MEMBERS(FamilyActivityMgr, Component, rootCanvas, Show, DestroyCanvas)
MEMBERS(LimitedNoticeMgr, Component, rootCanvas, Show, LoadPanel, DestroyCanvas)
