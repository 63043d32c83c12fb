/*
 * Chooses the promotions that this player may see now, shows them as pages, and leads on to a
 * sign-in or the lobby when the screen closes. AdvMgr owns the screen and calls Preshow on each
 * fresh opening, which filters the table and gives every remaining row a page. Closing runs
 * through DestroyCanvas, which may store the day of dismissal before LeadOn picks the next screen.
 * CheckIfShowCanvas reads that stored day back; Show doesn't ask it, so a caller has to.
 */
#include "features/activities/promotions/adv_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/preferences.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "engine/toggle.h"
#include "features/activities/activity_rules.h"
#include "features/activities/hints/reward_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/shop/recharge/recharge_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/lists/slide_controller.h"

namespace {

constexpr uint32_t kForNewCustomers = 1;  // a functionId

std::string DismissedKey() { return Format("{0}adv", Player().RoleInfo->roleId); }
bool HasWindow(const AdwareItem& promotion) { return promotion.startTime != "0" && promotion.endTime != "0"; }

// A "0" at either end means no window at all, and such a promotion runs without its activityID
// being looked at. With a window, a nonzero activityID must also be running in the hub; while
// there is no hub, it counts as not running.
bool IsRunning(const AdwareItem& promotion) {
  if (!HasWindow(promotion)) return true;
  if (!IsNowBetween(promotion.startTime, promotion.endTime)) return false;
  auto hub = OperationActivityMgr::Instance();
  return promotion.activityID == 0 || (hub && hub->IsRunningActivity(promotion.activityID));
}

// The day's sign-ins, as long as they wait; then the lobby greets.
void LeadOn() {
  OperationActivityMgr& hub = *OperationActivityMgr::Instance();
  if (DailySignHintMgr::Instance()->canSignToday) return hub.Show(OperationActivityType::SevenWelfare, true);
  if (Player().canSignToday) return hub.Show(OperationActivityType::DailySign, false);
  UI_LobbyEvent::Instance()->ShowLobby(true, true);
}

}  // namespace

void AdvPage::Show(const AdwareItem& promotion) {
  const auto day = [](const std::string& date) { return Split(date, " ")[0]; };
  SetText(actname_txt, promotion.name);
  SetText(acttime_txt,
          HasWindow(promotion) ? LanguageText("AdwareNote01", day(promotion.startTime), day(promotion.endTime)) : "");
  SetPicture(adv_img, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(ProjectFolderDefine::m_strAdvtiment +
                                                                            promotion.adwareRes));
}

void AdvCanvas::Preshow() {
  const auto promotions = AdvMgr::CheckHasShow();
  FillCells(target_lis, promotions.size(), [&](AdvPage& page, size_t i) { page.Show(*promotions[i]); });
  List<Live<Object>> pages;
  for (const auto& page : target_lis) pages.push_back(page->object());
  controller->Init(pages, 0, 1, 1.2f, 0.5f, blackbg_obj, [this] { ChangeShowMore(); });
  // A single page is the last one from the start, so the hint is set without waiting for the
  // controller.
  if (pages.size() == 1) ChangeShowMore();
}

void AdvCanvas::ChangeShowMore() { SetText(more_txt, LanguageText("TapToClose")); }

void AdvCanvas::OnCloseClick() { AdvMgr::Instance()->Show(false); }

List<RowRef<AdwareItem>> AdvMgr::CheckHasShow() {
  auto promotions = AdwareInfoStaticDataSingleton::Instance()->SortedList();
  std::erase_if(promotions, [](RowRef<AdwareItem> promotion) {
    return Player().RoleInfo->level < promotion->displayLv || !IsRunning(*promotion) ||
           (promotion->functionId == kForNewCustomers && RechargeMgr::IsRecharged());
  });
  return promotions;
}

bool AdvMgr::CheckIfShowCanvas() {
  const std::string dismissed = Preferences().GetText(DismissedKey());
  DebugOutput::Log("value:" + dismissed);
  // Text that can't be read as a date counts as no dismissal. Only the dates are compared:
  // dismissed at 23:50, the screen may greet again at 00:10.
  const std::optional<DateTime> day = DateTime::Read(dismissed);
  return !day || day->Date() != TimeMgr::Instance()->GetLocalDateTime().Date();
}

void AdvMgr::SaveDataInfo() {
  Preferences().SetText(DismissedKey(), TimeMgr::Instance()->GetLocalDateTime().Format());
  Preferences().Save();
}

void AdvMgr::Awake() { SetInstance(this, false); }

void AdvMgr::Show(bool bShow) {
  if (!bShow) return DestroyCanvas();
  // Preshow runs only for a newly opened screen; one that could be raised keeps its pages.
  if (!advCanvas.Raise() && advCanvas.Open(object())) advCanvas->Preshow();
}

void AdvMgr::DestroyCanvas() {
  if (!advCanvas) return;
  // The toggle belongs to the screen, so it is read before Close. The check above keeps LeadOn
  // from running when no screen was open.
  if (advCanvas->check_tgl->IsOn()) SaveDataInfo();
  advCanvas.Close();
  LeadOn();
}

MEMBERS(AdvPage, Component, actname_txt, acttime_txt, adv_img)
MEMBERS(AdvCanvas, Component, target_lis, check_tgl, more_txt, blackbg_obj, controller, Preshow, ChangeShowMore,
        OnCloseClick)
MEMBERS(AdvMgr, Component, advCanvas, CheckIfShowCanvas, SaveDataInfo, Show, DestroyCanvas, CheckHasShow)
