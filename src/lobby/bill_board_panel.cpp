/*
 * Picks the announcements that are current, shows them as tabs, and remembers for each role which
 * were opened and whether the billboard may pop up. Show sets the screen up anew:
 * ChooseAnnouncements fills curInfoList, then ShowTabs or ShowDefault fills the canvas. The canvas
 * passes its clicks on to the panel, which holds the state. The marks that must outlast the screen
 * go to Preferences.
 */
#include "lobby/bill_board_panel.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "engine/scroll_view.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_advertisement_panel.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace {

std::string RoleId() { return std::to_string(AccountData::Instance()->RoleInfo->roleId); }
// The mark hangs on the order and the role, not on the text: order 3 for role 42 gives
// 3BillBoardID42, and a 1 stored there means opened.
std::string ReadKey(const Protocol::AnnounceInfo& info) {
  return std::to_string(info.order) + "BillBoardID" + RoleId();
}
std::string NoPopUpKey() { return RoleId() + "isPopBillBoard"; }
// The stored value is the reverse of the answer: 1 means that the player refused the pop-up.
bool IsPopUpWanted() { return Preferences().GetInt(NoPopUpKey()) == 0; }

}  // namespace

void BillBoardCanvas::SetTitle(size_t tab, std::string_view title) {
  SetText(textList[tab], title);
  SetText(textWhiteList[tab], title);
}

void BillBoardCanvas::OnTabClick(int index) { BillBoardPanel::Instance()->ShowContent(index); }
void BillBoardCanvas::OnToggleTipClick() { BillBoardPanel::Instance()->OnToggleTipClick(); }
void BillBoardCanvas::OnAdvertisementClick() {
  // Hide closes the screen that this component belongs to, so nothing after it uses a member.
  Hide();
  UI_AdvertisementPanel::Instance()->Show();
}
void BillBoardCanvas::Hide() { BillBoardPanel::Instance()->DestroyCanvas(); }

void BillBoardPanel::Awake() { SetInstance(this, false); }

bool BillBoardPanel::CheckShowBillBoardPanel() {
  isPopBillBoard = IsPopUpWanted();
  // The exchange runs only if the pop-up is wanted, so a role that refused it doesn't use up this
  // login's one chance.
  return isPopBillBoard && !std::exchange(UILobbySingleton::Instance()->IsThisLoginPopBillBoard, true);
}

void BillBoardPanel::Show(bool isAutoShow) {
  this->isAutoShow = isAutoShow;
  // ChooseAnnouncements only appends, so a second Show would otherwise double the tabs.
  curInfoList.clear();
  BillBoardCanvas* screen = rootCanvas.Open(object());
  if (!screen) return;
  for (size_t i = 0; i < screen->toggleList.size(); ++i) screen->toggleList[i]->SetOn(i == 0);
  isPopBillBoard = IsPopUpWanted();  // Show may run without a call of CheckShowBillBoardPanel before
  screen->toggleTip->SetOn(!isPopBillBoard);

  SetShown(screen->advertisementButton, !AccountData::advertisementInfoList.empty());
  ChooseAnnouncements();
  SetShown(screen->commonPanel, !curInfoList.empty());
  SetShown(screen->defaultPanel, curInfoList.empty());
  if (curInfoList.empty())
    ShowDefault();
  else
    ShowTabs();
}

void BillBoardPanel::ChooseAnnouncements() {
  // A copy, so that sorting leaves the account's list alone; entries of equal order keep their
  // sequence.
  auto sorted = AccountData::announceInfoList;
  std::ranges::stable_sort(sorted, {}, [](const auto& info) { return info->order; });
  defalutInfo = nullptr;
  const TimeMgr& clock = *TimeMgr::Instance();
  const DateTime now = clock.GetCurDateTime();
  for (const auto& info : sorted) {
    // The first entry of order 0 becomes the fallback whatever its times. The others must lie
    // strictly between start and end; a moment equal to either doesn't count.
    if (info->order == 0 && !defalutInfo)
      defalutInfo = info;
    else if (clock.ConvertStringTime(info->startTime) < now && now < clock.ConvertStringTime(info->endTime))
      curInfoList.push_back(info);
    else
      DebugOutput::Log(now.Format());
  }
}

void BillBoardPanel::ShowTabs() {
  ShowFirst(rootCanvas->toggleList, curInfoList.size());
  // Runs over the toggles, not the announcements: with 2 announcements and 5 toggles, dots 2 to 4
  // are hidden.
  for (size_t i = 0; i < rootCanvas->toggleList.size(); ++i) {
    bool is_used = i < curInfoList.size();
    if (is_used) rootCanvas->SetTitle(i, curInfoList[i]->tile);
    SetShown(rootCanvas->redPointList[i], is_used && Preferences().GetInt(ReadKey(*curInfoList[i])) == 0);
  }
  ShowContent(0);
}

void BillBoardPanel::ShowDefault() {
  ShowFirst(rootCanvas->toggleList, 1);
  ShowFirst(rootCanvas->redPointList, 0);
  rootCanvas->SetTitle(0, defalutInfo ? defalutInfo->tile : LanguageText("BillBoardEmptyTitle"));
  SetText(rootCanvas->defalutContentText, defalutInfo ? defalutInfo->content : LanguageText("BillBoardEmpty"));
}

void BillBoardPanel::ShowContent(int index) {
  // A negative index becomes a huge number and fails the range check below. So does a click while
  // the fallback is shown, since curInfoList is empty then.
  const auto tab = size_t(index);
  if (!rootCanvas || tab >= curInfoList.size() || tab >= rootCanvas->toggleList.size()) return;
  SetText(rootCanvas->contentText, Unescape(curInfoList[tab]->content));
  if (auto page = rootCanvas->commonPanel->Get<ScrollView>()) page->SetVerticalPosition(1);
  SetShown(rootCanvas->redPointList[tab], false);
  Preferences().SetInt(ReadKey(*curInfoList[tab]), 1);
}

void BillBoardPanel::OnToggleTipClick() {
  isPopBillBoard = !rootCanvas->toggleTip->IsOn();
  Preferences().SetInt(NoPopUpKey(), !isPopBillBoard);
  Preferences().SetText(RoleId() + "BillBoardTime", std::to_string(TimeMgr::Instance()->GetCurrentServerTime()));
}

void BillBoardPanel::DestroyCanvas() {
  // A second call ends here, so the hero's talk isn't updated again for a screen already closed.
  if (!rootCanvas) return;
  rootCanvas.Close();
  if (isAutoShow && !UI_LobbyEvent::IsNull()) UI_LobbyEvent::Instance()->UpdateHeroTalk();
}

MEMBERS(BillBoardCanvas, Component, toggleList, redPointList, effectList, textList, textWhiteList, commonPanel,
        defaultPanel, advertisementButton, contentText, defalutContentText, toggleTip, OnTabClick, OnToggleTipClick,
        OnAdvertisementClick, Hide)
MEMBERS(BillBoardPanel, Component, rootCanvas, isPopBillBoard, curInfoList, defalutInfo, isAutoShow,
        CheckShowBillBoardPanel, Show, ShowContent, OnToggleTipClick, DestroyCanvas)
