/*
 * Shows the mine's offers and lets the player send heroes, refresh the offers or go to the shop.
 * PreShow(true) draws the room from the mine's state: it gives each MineOffer its index, kind and
 * time and has it draw itself. Clicks on an offer come back to MineMgr with the offer's object,
 * from which SelectHeroC finds the index again. A finished timer calls PreShow(true), so the whole
 * room is drawn anew.
 */
#include "features/garden/mine_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/garden_requests.h"
#include "features/garden/garden_level_panel.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/time_move.h"
#include "features/shop/shop_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/garden.h"
#include "net/protocol/statistics.h"
#include "tables/garden.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/icon_lookups.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int32_t kRefreshBox = 646;
constexpr int32_t kShownAtTheLimit = 100;

const GardenMineRefreshStaticDataSingleton& Prices() { return *GardenMineRefreshStaticDataSingleton::Instance(); }
int32_t RefreshesToday() { return Player().GetDBStaticValue(Protocol::DailyMillMineRefresh); }

// Finished work counts too, for as long as its hole still names a hero.
ptrdiff_t BusyWorkers(const Protocol::MillItem& mine) {
  return std::ranges::count_if(mine.holes, [](const auto& hole) { return hole->heroId != 0; });
}

}  // namespace

void MineOffer::Show(const Protocol::MillHole& hole) {
  auto work = GardenChooseInfoStaticDataSingleton::Instance()->GetStaticData(hole.type);
  SetPicture(Bg, work ? AtlasResMgr::Instance()->GetMillMineIcon(work->m_Background) : nullptr);
  const WorkState state = StateOfWork(hole.heroId != 0, hole.endTime);
  SetShown(GardenMineWait, state == WorkState::Open);
  SetShown(GardenMineInPro, state == WorkState::Working);
  SetShown(GardenMineFinish, state == WorkState::Complete);
  SetShown(WordInfo, state == WorkState::Working);
  SetShown(Finish, state == WorkState::Complete);
  if (state != WorkState::Working) return;
  SetPicture(heroHead, HeroIconMgr::GetSprite_Small_Default(hole.heroId));
  EndTime->object()->GetOrAdd<TimeMove>()->StartTimer(SecondsUntil(hole.endTime), TimeMove::Clock(),
                                                      [] { MineMgr::Instance()->PreShow(true); });
}

void MineOffer::OnChooseClick() { MineMgr::Instance()->SelectHeroC(object()); }
void MineOffer::OnSpeedUpClick() { MineMgr::Instance()->WorkAccelerClick(object()); }
void MineOffer::OnCollectClick() { MineMgr::Instance()->ClickWorkFinishHead(object()); }

void MineMgr::Awake() {
  SetInstance(this, false);
  // PreShow hands this to the level panel and the offers, so it must be set before Init draws.
  millid = Protocol::MillId_Mine;
}

void MineMgr::Init() {
  SetPicture(LeftBg, MillResesLoad::GetMillIcon(info().Background));
  PreShow(true);
}

// The table has one row for each refresh of the day: with 5 rows, 4 done leave one more and 5 done
// leave none.
bool MineMgr::CanRefresh() const { return RefreshesToday() < int32_t(Prices().m_mapStaticData.size()); }
// Rows count from 1, so with 2 done today the price is that of row 3.
int32_t MineMgr::RefreshPrice() const { return Prices().GetStaticData(uint32_t(RefreshesToday()) + 1); }

void MineMgr::ShowHeld() {
  SetText(_Diamond, ToText(Player().RoleInfo->diamond));
  SetText(_Yezi, ToText(GardenPoints()));
  // At the limit no next row is looked up; a fixed number is shown in its place.
  SetText(_RefshText, LanguageText("gardentext04", CanRefresh() ? RefreshPrice() : kShownAtTheLimit));
}

void MineMgr::PreShow(bool bShow) {
  object()->SetActive(bShow);
  if (!bShow) return;
  levelPanel->Show(millid, [this](uint32_t level, bool is_top) {
    return GardenLevelPanel::Words{LanguageText(is_top ? "gardentext03" : "gardentext02", level),
                                   WorkTime(info(), level)};
  });
  ShowHeld();
  const auto mine = netInfo();
  for (size_t i = 0; i < holes.size(); ++i) {
    SetShown(holes[i], i < mine->holes.size());
    if (i >= mine->holes.size()) continue;
    const auto hole = HoleOf(*mine, i);
    holes[i]->Init(millid, hole->index, hole->type, WorkTimeNow());
    holes[i]->Show(*hole);
  }
  // holeCnt limits the heroes at work, while holes lists the offers, so the two can differ.
  SetText(_CurvsAll, Format("{0}/{1}", BusyWorkers(*mine), mine->holeCnt));
}

void MineMgr::SelectHeroC(Object* obj) {
  const auto mine = netInfo();
  // Indexes start at 1 and positions at 0: index 3 reads position 2. A taken offer ignores the
  // click.
  if (HoleOf(*mine, obj->FindAbove<WorkUnit>()->m_uiIndex - 1)->heroId != 0) return;
  if (BusyWorkers(*mine) >= ptrdiff_t(mine->holeCnt)) return ShowHint("MineSlotMax");
  WorkStartClick(obj);
}

void MineMgr::OnRefreshClick() {
  const int32_t price = RefreshPrice();
  if (Player().RoleInfo->diamond < price) return ShowRecharge();
  if (!CanRefresh()) return ShowHint("MineRefreshMax");
  // Nothing is sent from here directly: the box gets the request as its first callback, and the
  // price as text.
  MessageBoxMgr::Instance()->Show(
      kRefreshBox, [] { GardenRequests::SendRefreshReq(Protocol::MillId_Mine); }, nullptr, std::to_string(price));
}

void MineMgr::ShowRecharge() { ShopMgr::Instance()->ShowRechargePanel(RechargePage::Diamond); }

MEMBERS(MineOffer, WorkUnit, Bg, heroHead, EndTime, WordInfo, Finish, GardenMineWait, GardenMineInPro, GardenMineFinish,
        OnChooseClick, OnSpeedUpClick, OnCollectClick)
MEMBERS(MineMgr, GardenItemBase, holes, levelPanel, LeftBg, _Diamond, _Yezi, _CurvsAll, _RefshText, SelectHeroC,
        OnRefreshClick, ShowRecharge, Awake)
