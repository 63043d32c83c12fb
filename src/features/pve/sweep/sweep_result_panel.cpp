/*
 * Takes a player through sweeping a level: a preview of the drops, the request, then the awards
 * played back as a column of bars. The canvas hands its clicks to the panel singleton, whose level
 * row, sweep type and left count feed the price shown and the checks before a request.
 * ShowSweepPreviewPanel and ShowSweepRewardPanel are the two ways in, and both load the canvas
 * before they touch its parts. Sending a request locks sweeping; AllowSweep or the end of the
 * playback unlocks it.
 */
#include "features/pve/sweep/sweep_result_panel.h"

#include "account/account_data.h"
#include "battle/results/fought_level.h"
#include "boot/audio/audio_helper.h"
#include "dispatch/requests/pve_requests.h"
#include "engine/scroll_view.h"
#include "engine/toggle.h"
#include "engine/world.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/towers/tower_mgrs.h"
#include "foundation/language_text.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/match.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

// Also the index of the first bar that no longer fits: bars 0 to 2 fill the frame, and PlayBack
// starts to scroll at bar 3.
constexpr size_t kBarsInTallFrame = 3;
constexpr float kBarPitch = 229;
// The tolerance ends ScrollTo, since a damped movement only creeps towards its target.
constexpr float kBarScrollSmoothing = 0.15f, kBarScrollTolerance = 1.5f;

// A hard level with a daily count of 0 has no limit, so OnBtnSweepClick treats it like an ordinary
// one and neither counter is shown for it.
bool IsHardAndLimited(const LevelStaticData& level) { return level.m_uiDifficulty == 1 && level.m_uiDailyCount != 0; }

}  // namespace

void SweepResultCanvas::Hide() { SweepResultPanel::Instance()->DestroyCanvas(); }
void SweepResultCanvas::ResetCancelClick() { Hide(); }
void SweepResultCanvas::ResetOKClick() { SweepResultPanel::Instance()->OnBtnSweepResetClick(); }
// The button is passed along so that the panel can hide it during the sweep and find it again
// afterwards.
void SweepResultCanvas::StartSweepClick() { SweepResultPanel::Instance()->OnBtnSweepClick(sweepButton); }
// The entry currency carries a pointer to the PowerPanel method that sells it, so one button
// serves stamina and the event coin. A level must be selected, because its row is dereferenced.
void SweepResultCanvas::AddStaminaClick() {
  (*PowerPanel::Instance().*EntryCurrency::Of(*SweepResultPanel::Instance()->m_CurSweepLvData).showPurchase)();
}
void SweepResultCanvas::WatchToggleIsOn() { SweepResultPanel::Instance()->WatchToggleIsOn(); }

void SweepResultPanel::Awake() { SetInstance(this, false); }
void SweepResultPanel::LoadCanvas() { rootCanvas.Open(object()); }

// The playback is stopped before the canvas that it writes to goes away. With the level row
// cleared, the count, price and stamina updates return at once. The sweep lock is left alone here;
// the next preview lifts it.
void SweepResultPanel::DestroyCanvas() {
  showResultAsyn.Stop();
  m_bIsLastSweepMuti = false;
  m_CurSweepLvData = nullptr;
  rootCanvas.Close();
}

// An unknown level changes nothing. Otherwise the sweep type is stored first, because the counts
// and the choice between stamina and key parts depend on it, and a playback still running is
// stopped so that it can't write into the preview.
void SweepResultPanel::ShowSweepPreviewPanel(uint32_t levelId, bool needChallage, Sweeptype sweepType) {
  auto level = LevelRow(levelId);
  if (!level) return;
  CurSweepType = sweepType;
  this->needChallage = needChallage;
  showResultAsyn.Stop();
  LoadCanvas();
  AllowSweep();
  UpdateBaseSweepInfo(levelId, false);
  ShowFace(false);
  // A level without a drop row has nothing to preview, so the canvas just opened is closed again.
  if (!rootCanvas->dropPreview->Show(*level)) return DestroyCanvas();
  SetShown(rootCanvas->m_SweepPanel, true);
  UpdateSweepStaminaShow();
}

void SweepResultPanel::ShowFace(bool awards) {
  SetShown(rootCanvas->m_ObjSweepPreviewContainer, !awards);
  SetShown(rootCanvas->m_ObjSweepRewardContainer, awards);
  SetText(rootCanvas->m_TextSweepTitle, LanguageText(awards ? "WarningSweepResult" : "WarningSweepAward"));
}

// The row is set before UpdateSweepCount, which does nothing without one. Both frames keep their
// width and become 229 high for a single bar or 3 * 229 = 687 for a batch.
void SweepResultPanel::UpdateBaseSweepInfo(uint32_t levelId, bool showBigFrame) {
  m_uiCurSweepLvId = levelId;
  m_CurSweepLvData = LevelRow(levelId);
  UpdateSweepCount();
  m_bIsLastSweepMuti = showBigFrame;
  for (auto& frame : {rootCanvas->m_RectSweepBaseInfoContainer, rootCanvas->m_RectSweepRewardScroll})
    frame->SetLengths({frame->Lengths().x, kBarPitch * float(showBigFrame ? kBarsInTallFrame : 1)});
}

// Given to rootCanvas as its callback. It renews the numbers and leaves the shown face and a
// running playback as they are.
void SweepResultPanel::Redraw() {
  UpdateSweepCount();
  UpdateSweepStaminaShow();
}

void SweepResultPanel::UpdateSweepCount() {
  if (!rootCanvas || !m_CurSweepLvData) return;
  SweepResultCanvas& screen = *rootCanvas.get();
  const LevelStaticData& level = *m_CurSweepLvData;
  const bool is_level = CurSweepType == Sweeptype::Normal, takes_keys = CurSweepType == Sweeptype::Tower;
  // Tower sweeps go one at a time, so there the batch toggle makes no difference to the count.
  m_uiSweepLeftCount = is_level ? SweepsLeft(level) : 1;
  SetText(screen.m_TextSweepCount, ToText(m_uiSweepLeftCount));
  SetText(screen.HardCountText, ToText(FightsLeft(level)));
  SetShown(screen.normalCountObj, is_level && level.m_uiDifficulty == 0);
  SetShown(screen.hardCountObj, is_level && IsHardAndLimited(level));
  for (auto& part : {screen.StaminaTipObj, screen.StaminaBottomObj}) SetShown(part, !takes_keys);
  for (auto& part : {screen.TowerKeyTipObj, screen.TowerKeyBottomObj}) SetShown(part, takes_keys);
  // The price depends on the count just changed, so it is worked out again.
  WatchToggleIsOn();
}

// Hard levels are swept singly, so their toggle is forced off. Elsewhere the toggle multiplies the
// price: at 6 stamina with 5 sweeps left it reads "-30" when on and "-6" when off.
void SweepResultPanel::WatchToggleIsOn() {
  if (!rootCanvas || !m_CurSweepLvData) return;
  if (m_CurSweepLvData->m_uiDifficulty == 1) rootCanvas->m_ToggleBatch->SetOn(false);
  const uint32_t count = rootCanvas->m_ToggleBatch->IsOn() ? m_uiSweepLeftCount : 1;
  SetText(rootCanvas->m_TextSweepStaminaExpend, Format("-{0}", m_CurSweepLvData->m_uiStamina * count));
}

void SweepResultPanel::UpdateSweepStaminaShow() {
  if (!rootCanvas || !m_CurSweepLvData) return;
  // The seasonal event's stages cost its coin.
  const EntryCurrency entry = EntryCurrency::Of(*m_CurSweepLvData);
  // The upper bound has to come from the same currency as the amount held: the player's own
  // maximum for stamina, the event table's for the coin.
  const uint32_t most =
      entry.item == kStaminaItem ? Player().maxStamina : MidAutumnActivityStaticDataSingleton::Instance()->maxNum;
  SetText(rootCanvas->m_TextSweepStamina, Format("{0}/{1}", entry.held(), most));
  for (auto& icon : rootCanvas->entryIcons) ShowItemIcon(icon, entry.item);
  SetText(rootCanvas->m_TextSweepTowerKey,
          Format("{0}/{1}", Player().GetDBStaticValue(Protocol::TowerKey), uint32_t(ConfigValue("MaxKeyNum"))));
}

void SweepResultPanel::OnBtnSweepClick(Object* button) {
  // The lock swallows further clicks until the answer to the first has been dealt with.
  if (!isCanSweep || (needChallage && !CheckAllStars(m_uiCurSweepLvId))) return;
  const LevelStaticData& level = *m_CurSweepLvData;
  if (IsHardAndLimited(level)) {
    // Limited hard levels go out one sweep per request, and the button stays visible; the lock
    // alone holds back a second click.
    if (!CheckFightsLeft(level) || !CheckBatch(1)) return;
    PveRequests::SweepLevelReq(m_uiCurSweepLvId, 1);
  } else {
    // With no sweeps left the click turns into an offer to buy a reset.
    if (m_uiSweepLeftCount == 0) return ShowSweepResetPanel(m_uiCurSweepLvId);
    const uint32_t count = rootCanvas->m_ToggleBatch->IsOn() ? m_uiSweepLeftCount : 1;
    if (!CheckBatch(count)) return;
    PveRequests::SweepLevelReq(m_uiCurSweepLvId, count);
    // Remembered so that AllowSweep or the end of PlayBack can show the same button again.
    SweepObj = button;
    SetShown(SweepObj, false);
  }
  // Reached only once a request has gone out. The early returns above leave sweeping unlocked, so
  // the player can try again.
  isCanSweep = false;
}

// The key tower is paid in keys and skips the currency check. The timed tower must first pass its
// floor check and then pay like an ordinary level. For 5 sweeps at 6 stamina the player must hold
// 30; with less, the purchase window opens instead.
bool SweepResultPanel::CheckBatch(uint32_t count) {
  if (CurSweepType == Sweeptype::Tower) return CheckTowerKey();
  if (CurSweepType == Sweeptype::TimeLimitTower && !CheckTowerSweep("ClientLang_43")) return false;
  if (EntryCurrency::Of(*m_CurSweepLvData).held() >= count * m_CurSweepLvData->m_uiStamina) return true;
  rootCanvas->AddStaminaClick();
  return false;
}

void SweepResultPanel::AllowSweep() {
  isCanSweep = true;
  SetShown(SweepObj, true);
}

// No price means that no reset is to be had. The flag records the outcome of the offer, and
// OnBtnSweepResetClick sends nothing unless it is set.
void SweepResultPanel::ShowSweepResetPanel(uint32_t) {
  const auto price = NextEventResetPrice(m_uiCurSweepLvId);
  if (!price)
    m_bSweepCanReset = false;
  else if (CheckDiamonds(*price))
    m_bSweepCanReset = OfferEventCountReset(*m_CurSweepLvData);
}

void SweepResultPanel::OnBtnSweepResetClick() {
  // Price and diamonds are looked up again at the moment of confirming, as either may have changed
  // since the offer. The box closes whether or not a request was sent.
  const auto price = m_bSweepCanReset ? NextEventResetPrice(m_uiCurSweepLvId) : std::nullopt;
  if (price && CheckDiamonds(*price)) PveRequests::ResetLevelDailyCountReq(m_uiCurSweepLvId);
  SetShown(rootCanvas->m_ObjSweepResetContainer, false);
}

void SweepResultPanel::ShowSweepRewardPanel(uint32_t levelId, uint32_t sweepCount, const SweepAwards& listAwards) {
  LoadCanvas();
  SweepResultCanvas& screen = *rootCanvas.get();
  ShowFace(true);
  UpdateBaseSweepInfo(levelId, sweepCount > 1);
  screen.m_ScrollRectReward->SetEnabled(sweepCount > 1);
  // One hidden bar per award; PlayBack fills and reveals them in turn.
  FillCells(screen.m_ListRewardBar, listAwards.size(), [](AdvSweepRewardBar& bar, size_t) { SetShown(&bar, false); });
  // An earlier batch may have left the content scrolled up.
  screen.m_TraSweepRewardContent->SetAnchoredPosition({screen.m_TraSweepRewardContent->AnchoredPosition().x, 0});
  SetShown(screen.m_RectSweepBaseInfoContainer, !m_CurSweepLvData || !IsDailyDungeon(*m_CurSweepLvData));
  // Two playbacks at once would share m_iCurResultIndex and the same bars.
  showResultAsyn.Stop();
  showResultAsyn = StartRoutine(PlayBack(listAwards));
}

void SweepResultPanel::ShowEffect() {
  SetShown(rootCanvas->m_ObjFxResult, true);
  AudioHelper::Instance()->Sweep();
}

// A reset of all screens may close the panel during any wait.
Routine SweepResultPanel::PlayBack(SweepAwards awards) {
  // The awards come by value, so the list outlives the caller's reference across the waits. A
  // single sweep starts with the effect and then reveals its bar; a batch reveals its bars first
  // and ends with the effect.
  const bool is_single = awards.size() == 1;
  if (is_single) {
    ShowEffect();
    co_await Seconds{0.15f};
  }
  for (m_iCurResultIndex = 0; rootCanvas && m_iCurResultIndex < awards.size(); ++m_iCurResultIndex) {
    const size_t index = m_iCurResultIndex;
    const Live<AdvSweepRewardBar> bar = rootCanvas->m_ListRewardBar[index];
    bar->Init(awards[index], !is_single, int32_t(index) + 1);
    co_await NextFrame{};
    SetShown(bar, true);
    if (is_single) {
      co_await Seconds{1.05f};
      if (rootCanvas) SetShown(rootCanvas->m_ObjFxResult, false);
    }
    co_await NextFrame{};
    // Bar 3 scrolls to 229 * (3 + 1 - 3) = 229 and bar 4 to 458, which puts the new bar at the
    // bottom of the frame. Earlier bars fit as they are and just get a pause.
    if (index >= kBarsInTallFrame)
      co_await ScrollTo({0, kBarPitch * float(index + 1 - kBarsInTallFrame)});
    else
      co_await Seconds{0.5f};
  }
  if (!is_single && rootCanvas) {
    ShowEffect();
    co_await Seconds{1.2f};
    if (rootCanvas) SetShown(rootCanvas->m_ObjFxResult, false);
  }
  // Also reached when the canvas has gone during the loop, so the lock doesn't outlast it. The
  // timed tower's button stays hidden until AllowSweep.
  isCanSweep = true;
  SetShown(SweepObj, CurSweepType != Sweeptype::TimeLimitTower);
}

// Starts one bar short of the target, where the previous scroll was heading, rather than at the
// content's present place. The speed is declared outside the loop because SmoothDamp carries it
// from frame to frame.
Routine SweepResultPanel::ScrollTo(Vector2 target) {
  const Vector3 targetMovePos{target.x, target.y, 0};
  Vector3 place = targetMovePos - Vector3{0, kBarPitch, 0}, refMoveSpeed;
  while (rootCanvas && Length(targetMovePos - place) > kBarScrollTolerance) {
    place = SmoothDamp(place, targetMovePos, refMoveSpeed, kBarScrollSmoothing, World::Current().clock.delta);
    rootCanvas->m_TraSweepRewardContent->SetAnchoredPosition(place.xy());
    co_await NextFrame{};
  }
}

MEMBERS(SweepResultCanvas, Component, m_SweepPanel, m_ObjSweepPreviewContainer, m_ObjSweepRewardContainer,
        m_ObjSweepResetContainer, dropPreview, m_TextSweepTitle, m_TextSweepStamina, m_TextSweepStaminaExpend,
        m_TextSweepCount, m_TextSweepTowerKey, m_ToggleBatch, sweepButton, normalCountObj, hardCountObj, HardCountText,
        StaminaTipObj, StaminaBottomObj, entryIcons, TowerKeyTipObj, TowerKeyBottomObj, m_RectSweepBaseInfoContainer,
        m_RectSweepRewardScroll, m_ScrollRectReward, m_TraSweepRewardContent, m_ObjFxResult, m_ListRewardBar, Hide,
        ResetCancelClick, ResetOKClick, StartSweepClick, AddStaminaClick, WatchToggleIsOn)
MEMBERS(SweepResultPanel, Component, rootCanvas, CurSweepType, m_uiCurSweepLvId, m_CurSweepLvData, m_uiSweepLeftCount,
        needChallage, isCanSweep, m_bIsLastSweepMuti, m_bSweepCanReset, SweepObj, ShowSweepPreviewPanel,
        ShowSweepRewardPanel, LoadCanvas, DestroyCanvas, OnBtnSweepClick, AllowSweep, ShowSweepResetPanel,
        OnBtnSweepResetClick, UpdateSweepStaminaShow, UpdateSweepCount, UpdateBaseSweepInfo, WatchToggleIsOn, Awake)
