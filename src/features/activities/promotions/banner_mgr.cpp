/*
 * Keeps a short list of the banners that may be shown now and slides through it with three
 * pictures. Update drives everything: it rebuilds the list from time to time, waits out
 * sleepTimer, then lets playTimer run down while Place moves the pictures. At the end of a slide
 * currentIndex changes, the pictures are loaded anew and all three jump back to their resting
 * places. A drag only cuts the wait short and may turn the direction; a click goes to Follow with
 * the present banner.
 */
#include "features/activities/promotions/banner_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/action_panel.h"
#include "features/events/event_mgr.h"
#include "features/events/score_mgr.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "foundation/folders.h"
#include "foundation/time_mgr.h"
#include "tables/event_actions.h"
#include "ui/fill.h"

namespace {

constexpr size_t kMostBanners = 5;
constexpr int32_t kFramesOfList = 60;
constexpr float kSwipeBack = 100;  // pixels to the right in one movement

// "0" is no limit; an unreadable date is never reached.
bool IsWithin(const std::string& start, const std::string& end) {
  // Both ends belong to the window, and both are compared with the same moment.
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  const auto holds = [](const std::string& text, auto compare) {
    const std::optional<DateTime> date = DateTime::Read(text);
    return text == "0" || (date && compare(*date));
  };
  return holds(start, [&](DateTime date) { return date <= now; }) &&
         holds(end, [&](DateTime date) { return now <= date; });
}

bool IsWithinHours(const std::string& start, const std::string& end) {
  // The format ends in a space, so that the hour can be appended: "2024-05-01 " and "18:00:00"
  // make one readable date. Both hours fall on the same day, so the start has to be the earlier
  // one.
  const std::string today = TimeMgr::Instance()->GetCurDateTime().Format("yyyy-MM-dd ");
  return IsWithin(start == "0" ? start : today + start, end == "0" ? end : today + end);
}

bool IsShown(const BannerStaticData& banner) {
  if (Player().RoleInfo->level < banner.m_uDisplayLv || !IsWithin(banner.m_sStartTime, banner.m_sEndTime)) return false;
  if (!IsWithinHours(banner.m_StartClockTime, banner.m_EndClockTime)) return false;
  auto hub = OperationActivityMgr::Instance();
  return banner.activityID == 0 || (hub && hub->IsRunningActivity(banner.activityID));
}

void ShowHubTab(OperationActivityType type) { OperationActivityMgr::Instance()->Show(type, false); }

void ShowShop(const BannerStaticData& banner) {
  // The meaning of the second tag depends on the first: for Exchange it is a kind of shop,
  // otherwise a number within the tab.
  const auto tab = eShopToggleType(banner.m_uiLeftTagID);
  if (tab == eShopToggleType::Exchange) return ShopMgr::Instance()->ShowExchangeShop(eShopType(banner.m_uiUpTagID));
  ShopMgr::Instance()->ShowTab(tab, int32_t(banner.m_uiUpTagID));
}

void ShowPhoneEvent() {
  EventMgr::Instance()->Show(EventMgr::eState::Action, eEventActionType::Phone);
  ActionPanel::Instance()->OnActionClick(eEventActionType::Phone);
}

// In the banners' table the numbers of ComeOrigin don't mean what its names say.
void Follow(const BannerStaticData& banner) {
  // Only 24, 40 and 41 read the banner's tags; the other cases have a fixed goal. A number without
  // a case does nothing when tapped.
  switch (int32_t(banner.m_ComeOrigin)) {
    case 1:
      return UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Arena);
    case 2:
      return UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::TimeLimit_Brawl);
    case 4:
      return ShopSummonMgr::Instance()->Show();
    case 6:
      return ShowHubTab(OperationActivityType::ScrollJigsaw);
    case 7:
      return ShowHubTab(OperationActivityType::StartServerWelfare);
    case 8:
      return EventMgr::Instance()->Show(EventMgr::eState::Action, eEventActionType::None);
    case 9:
      return ScoreMgr::Instance()->Show();
    case 10:
      return ShowPhoneEvent();
    case 11:
      return ShopMgr::Instance()->ShowTab(eShopToggleType::Exchange, 2);
    case 24:
      return ShopSummonMgr::Instance()->Show(eLotteryToggleType(banner.m_uiLeftTagID), int32_t(banner.m_uiUpTagID));
    case 40:
      return OperationActivityMgr::Instance()->OpenByID(banner.m_uiLeftTagID);
    case 41:
      return ShowShop(banner);
    default:
      return;
  }
}

}  // namespace

void BannerMgr::Start() {
  // The resting places are read before anything moves, because Place computes every position from
  // them.
  m_atA = bannerA->object()->LocalPosition();
  m_atB = bannerB->object()->LocalPosition();
  m_atC = bannerC->object()->LocalPosition();
  sleepTimer = sleepTime;
  playTimer = playTime;
  RefreshBanner();
  SetupTexture();
}

void BannerMgr::RefreshBanner() {
  bsdList = BannerStaticDataSingleton::Instance()->GetBannerList();
  std::erase_if(bsdList, [](RowRef<BannerStaticData> banner) { return !IsShown(*banner); });
  // Keeps the first five in the table's order; a shorter list stays as it is.
  bsdList.resize(std::min(bsdList.size(), kMostBanners));
  ShowFirst(toggleBGList, bsdList.size());
}

void BannerMgr::SetupTexture() {
  const size_t count = bsdList.size();
  if (count == 0) return;
  const auto show = [&](Image* slot, size_t index) {
    // The remainder wraps the index round. The previous picture is asked for as count - 1 further
    // on, since an unsigned 0 - 1 would overflow: with three banners at index 0, bannerC gets
    // picture 2.
    SetPicture(slot, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strBannerPng +
                                                                    bsdList[index % count]->m_sTextureName + ".png"));
  };
  show(bannerA, currentIndex);
  show(bannerB, currentIndex + 1);
  show(bannerC, currentIndex + count - 1);
  ShowOne(toggleList, currentIndex);
}

void BannerMgr::Update() {
  // The list is rebuilt when curTimes has passed 60, and on every frame while it is empty, so a
  // banner that begins later is picked up.
  if (!bsdList.empty() && curTimes <= kFramesOfList) {
    ++curTimes;
  } else {
    curTimes = 0;
    RefreshBanner();
    SetupTexture();
  }
  const size_t count = bsdList.size();
  if (count < 2) return Place(1);  // one may have ended in the middle of a slide
  const float delta = World::Current().clock.delta;
  if (sleepTimer > 0) return void(sleepTimer -= delta);
  playTimer -= delta;
  if (playTimer < 0) {
    sleepTimer = sleepTime;
    playTimer = playTime;
    // The exchange reads inverse and clears it, so a swipe back holds for one slide. Going back
    // adds count - 1: with five banners, index 0 leads to 4.
    currentIndex = (currentIndex + (std::exchange(inverse, false) ? count - 1 : 1)) % count;
    SetupTexture();
    // The new pictures and the resting places are set in the same frame, so the picture that has
    // just slid in stays where it is, now in bannerA.
    return Place(1);
  }
  Place(playTimer / (onDrag ? playDragTime : playTime));
}

void BannerMgr::Place(float left) {
  // The quotient can exceed 1, as when a drag begins early in an ordinary slide: 0.3 / 0.1 is 3.
  left = std::clamp(left, 0.0f, 1.0f);
  // The mirror image of B's place about A's: with A at 0 and B at 600, the present picture leaves
  // towards -600. Forwards, A goes there while B takes its place; backwards, A goes to B's place
  // while C comes in. At 1 all three rest, whatever the direction.
  const Vector3 away{2 * m_atA.x - m_atB.x, m_atA.y, m_atA.z};
  bannerA->object()->SetLocalPosition(Lerp(inverse ? m_atB : away, m_atA, left));
  bannerB->object()->SetLocalPosition(inverse ? m_atB : Lerp(m_atA, m_atB, left));
  bannerC->object()->SetLocalPosition(inverse ? Lerp(m_atA, m_atC, left) : m_atC);
}

void BannerMgr::OnBeginDrag(const PointerEvent&) { onDrag = true; }
void BannerMgr::OnEndDrag(const PointerEvent&) { onDrag = false; }

void BannerMgr::OnDrag(const PointerEvent& event) {
  // Only a drag during the wait counts. Setting sleepTimer below zero starts the slide and makes
  // the following events of the same drag return here.
  if (sleepTimer <= 0) return;
  sleepTimer = -1;
  playTimer = playDragTime;
  // A smaller movement leaves inverse alone, so the slide goes forwards.
  if (std::abs(event.movement.x) > kSwipeBack) inverse = event.movement.x > 0;
}

void BannerMgr::OnClick() {
  // The list can have shrunk below currentIndex, or be empty, since the index was set.
  if (!onDrag && currentIndex < bsdList.size()) Follow(*bsdList[currentIndex]);
}

MEMBERS(BannerMgr, Component, bannerA, bannerB, bannerC, toggleBGList, toggleList, sleepTime, playTime, playDragTime,
        currentIndex, inverse, onDrag, RefreshBanner, SetupTexture, OnClick)
