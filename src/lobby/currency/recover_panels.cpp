/*
 * Runs the countdown of the recovery popups. A panel opens its screen and gives it its Read
 * function and a way to close; the screen then calls Read again at every count, so a change of the
 * amount shows while the popup is open. Begin has to come before the close button is used, since
 * it sets the function that the button calls.
 */
#include "lobby/currency/recover_panels.h"

#include "account/account_data.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/game_config.h"
#include "tables/mid_autumn.h"
#include "ui/fill.h"

namespace {

constexpr int64_t kSecondsForStamina = 300;

void ShowDuration(Text* part, const std::string& text_id, uint64_t seconds) {
  const std::string duration = TimeMgr::Instance()->ConvertHHMMSS(seconds);
  SetText(part, text_id.empty() ? duration : LanguageText(text_id, duration));
}

}  // namespace

void RecoverCanvas::Begin(std::function<Recovery()> recovery, std::function<void()> close) {
  m_recovery = std::move(recovery);
  m_close = std::move(close);
  // Decided once, at the opening: when the next point is already due, Update stays idle, and Count
  // works with an empty Recovery that gives zero for both times.
  isUpdateTime = TimeMgr::Instance()->GetCurrentServerTime() < m_recovery().next_time;
  Count();
}

void RecoverCanvas::Update() {
  if (isUpdateTime) Count();
}

void RecoverCanvas::Count() {
  const Recovery recovery = isUpdateTime ? m_recovery() : Recovery();
  const uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  // The next point has its own countdown, so it is left out here. With 97 of 100 held, 2 more
  // follow it; at 300 seconds each and 120 seconds to the next, the total is 120 + 600 = 720. A
  // full or overfull amount gives 0 instead of a negative number.
  const int64_t after_the_next = std::max<int64_t>(recovery.most - recovery.held - 1, 0);
  // The smaller of the two is subtracted because the times are unsigned: a moment already past
  // would otherwise wrap to a huge duration.
  uNextDiffTime = recovery.next_time - std::min(now, recovery.next_time);
  uTotalDiffTime = uNextDiffTime + uint64_t(after_the_next * recovery.seconds_each);
  ShowDuration(m_nextStaminaTime, nextTextId, uNextDiffTime);
  ShowDuration(m_totalStaminaTime, totalTextId, uTotalDiffTime);
}

void RecoverCanvas::OnCloseClick() { m_close(); }

template <class Panel>
void RecoverPanel<Panel>::Awake() {
  Panel::SetInstance(static_cast<Panel*>(this), false);
}

template <class Panel>
void RecoverPanel<Panel>::Show(bool show) {
  if (!show) return DestoryCanvas();
  if (auto screen = rootCanvas.Open(this->object())) screen->Begin(Panel::Read, [this] { Show(false); });
}

template <class Panel>
void RecoverPanel<Panel>::DestoryCanvas() {
  rootCanvas.Close();
}

// The template's methods are defined in this source file, so a new panel needs its own line here
// to link.
template class RecoverPanel<StaminaRecoverPanel>;
template class RecoverPanel<TowerRecoverPanel>;
template class RecoverPanel<ActivityCoinRecoverPanel>;

Recovery StaminaRecoverPanel::Read() {
  const AccountData& player = *AccountData::Instance();
  return {StaminaMgr::Instance()->NextStaminaTime(), player.RoleInfo->stamina, player.maxStamina, kSecondsForStamina};
}

Recovery TowerRecoverPanel::Read() {
  const AccountData& player = *AccountData::Instance();
  return {uint32_t(player.GetDBStaticValue(Protocol::NextTowerKeyTime)), player.GetDBStaticValue(Protocol::TowerKey),
          int64_t(ConfigValue("MaxKeyNum")), int64_t(ConfigValue("KeyRecoverTime"))};
}

Recovery ActivityCoinRecoverPanel::Read() {
  const AccountData& player = *AccountData::Instance();
  const auto& event = *MidAutumnActivityStaticDataSingleton::Instance();
  return {player.nextActivityTime, player.curActivityCoin, event.maxNum, event.recoverTime};
}

MEMBERS(RecoverCanvas, Component, m_nextStaminaTime, m_totalStaminaTime, nextTextId, totalTextId, isUpdateTime,
        uNextDiffTime, uTotalDiffTime, OnCloseClick)
MEMBERS(StaminaRecoverPanel, Component, rootCanvas, Show, DestoryCanvas)
MEMBERS(TowerRecoverPanel, Component, rootCanvas, Show, DestoryCanvas)
MEMBERS(ActivityCoinRecoverPanel, Component, rootCanvas, Show, DestoryCanvas)
