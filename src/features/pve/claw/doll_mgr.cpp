/*
 * One button drives the whole game: the first press pays and starts the belt, the next sends the
 * claw down, and the countdown does so if no press comes. The claw's routine then looks for a doll
 * within reach, reports the result to the server and clears the belt. The game starts without
 * waiting for the payment's answer, so a refusal has to break it off. The flags start and cliping
 * keep the two presses apart and let the claw go down once a game.
 */
#include "features/pve/claw/doll_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "dispatch/requests/pve_requests.h"
#include "engine/format.h"
#include "engine/particles.h"
#include "engine/random.h"
#include "engine/routine_value.h"
#include "engine/tween.h"
#include "features/pve/claw/doll.h"
#include "features/pve/hub_tiles.h"
#include "features/shop/draws/gacha_result_mgr.h"
#include "foundation/language_text.h"
#include "services/data_analysis_helper.h"
#include "tables/daily_modes.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/redrawn.h"

namespace {

constexpr uint32_t kGameCoin = 307;
constexpr uint32_t kPayStep = 1, kPrizeStep = 2;
constexpr int32_t kGameSeconds = 30, kAlertSeconds = 10;
constexpr float kClawStep = 10;   // a frame, whatever the frame rate
constexpr float kClawReach = 50;  // beyond a doll's edge

}  // namespace

void DollMgr::Awake() {
  SetInstance(this, false);
  m_MachinePostion = Machine_Anim->object()->AnchoredPosition();
}

void DollMgr::Start() {
  object()->Add<Redrawn>()->m_redraw = [this] { ShowState(); };
  ShowState();
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_WaWa");
}

void DollMgr::DestroyCanvas() {
  PlayLobbyMusic();
  LoadingCanvasMgr::Instance()->DestroyCanvas(object(), true);
}

void DollMgr::ShowState() {
  SetText(OwnNumber_txt, ToText(Player().GetItemCount(kGameCoin)));
  SetShown(greenCircle_obj, start);
  SetShown(redCircle_obj, !start);
  SetShown(Back_Btn, !start);
  Belt_Anim->SetBool("Start", start);
}

void DollMgr::ClipDoll() {
  AudioHelper::Instance()->doll1();
  if (start) {
    // EndGame does not stop the countdown. Left running, it would outlast the game and send the
    // claw down over an empty belt.
    m_countDown.Stop();
    return Grab();
  }
  if (Player().GetItemCount(kGameCoin) == 0) return ShowHint("GameCoinNotEnough");
  StartGame();
}

void DollMgr::StartGame() {
  PveRequests::SendClipDollReq(kPayStep, 0);
  DataAnalysisHelper::StartFragment();
  // The flag stays up until the server answers, so that OnRefused can tell a refused payment from
  // a refusal that comes later.
  start = m_awaitsPayment = true;
  ShowState();
  AudioHelper::Instance()->doll3();
  DollContain_Tra->StopCreate();
  DollContain_Tra->CreateDolls(true);
  m_countDown = StartRoutine(CountDown(kGameSeconds));
}

// Creation stops before the dolls are destroyed, or the routine would go on putting new ones on
// the belt. The claw is put back too, since a game may be broken off while it is on its way.
void DollMgr::EndGame() {
  DollContain_Tra->StopCreate();
  RemoveAllObj();
  start = cliping = false;
  Machine_Anim->object()->SetAnchoredPosition(m_MachinePostion);
  ShowState();
  AudioHelper::Instance()->doll3Stop();
  SetText(CountDown_txt, "00");
}

void DollMgr::RemoveAllObj() {
  for (auto& doll : std::exchange(_dolls, {}))
    if (doll) Destroy(doll->object());
}

uint32_t DollMgr::SetRandomAward() {
  const List<uint32_t> heroes = ClipDollAwardDataSingleton::Instance()->GetRandomIDArr();
  return heroes.empty() ? 0 : heroes[RandomBelow(uint32_t(heroes.size()))];
}

// Zero is shown for a second as well, so a count from 30 takes 31 seconds before the claw goes
// down.
Routine DollMgr::CountDown(int32_t seconds) {
  for (; seconds >= 0; --seconds) {
    SetText(CountDown_txt, Format("{0:D2}", seconds));
    if (seconds <= kAlertSeconds) AudioHelper::Instance()->doll4();
    co_await Seconds{1};
  }
  Grab();
}

void DollMgr::Grab() {
  if (!std::exchange(cliping, true)) StartRoutine(MoveMac());
}

Vector2 DollMgr::PlaceOf(const Object& part) const { return object()->ToLocal(part.Position()).xy(); }

Routine DollMgr::MoveMac() {
  // The depth is measured before the claw moves, because its tip moves with it. The same value
  // then serves both ways, negative for down.
  const float depth = PlaceOf(*Source_Tra).y - PlaceOf(*Target_Tra).y;
  AudioHelper::Instance()->doll2();
  co_await MoveClaw(-depth);
  const Live<Doll> caught = Catch();
  Machine_Anim->Play("machine");
  co_await Seconds{1};
  co_await MoveClaw(depth);
  Machine_Anim->object()->SetAnchoredPosition(m_MachinePostion);
  Machine_Anim->Play("machine_back");
  if (caught) {
    // The caught doll grows from nothing within the second that is waited for below.
    Tween::Scale(caught->object(), 0, 1).From();
    co_await Seconds{1};
    GetItem_Ptcl->Play();
  }
  // The hero is read before EndGame destroys the doll, which is still in the list while it hangs
  // on the claw.
  Send_ClipDollReq(caught ? caught->heroID : 0);
  EndGame();
}

// The claw moves in whole steps and may pass the distance: 255 takes 26 steps and covers 260. The
// way back has as many steps, and MoveMac then sets the exact resting place.
Routine DollMgr::MoveClaw(float by) {
  Object& claw = *Machine_Anim->object();
  for (float moved = 0; moved < std::abs(by); moved += kClawStep) {
    claw.SetAnchoredPosition(claw.AnchoredPosition() + Vector2{0, std::copysign(kClawStep, by)});
    co_await NextFrame{};
  }
}

Doll* DollMgr::Catch() {
  const float claw = PlaceOf(*Target_Tra).x;
  for (auto& doll : _dolls) {
    // Only the horizontal distance counts. A doll 100 wide is caught up to 50 + 50 = 100 from its
    // middle, and if several are in reach, the one that came first onto the belt is taken.
    if (std::abs(PlaceOf(*doll->object()).x - claw) > doll->object()->Size().x / 2 + kClawReach) continue;
    doll->HangOn(*Target_Tra);
    return doll;
  }
  return nullptr;
}

void DollMgr::Send_ClipDollReq(uint32_t hero) {
  auto prize = ClipDollAwardDataSingleton::Instance()->GetStaticData(hero);
  // A miss is reported too, with item 0. A hero without a row in the prize table counts as a miss.
  PveRequests::SendClipDollReq(kPrizeStep, prize ? prize->ItemID : 0);
  if (prize) return;
  DataAnalysisHelper::FailFragment();
  ShowHint("ClawMissed");
}

void DollMgr::OnClipDollRes(const Ref<Protocol::OperateItem>& prize) {
  m_awaitsPayment = false;
  ShowState();
  if (!prize) return;
  GachaResultMgr::Instance()->Show(prize->items);
  AudioHelper::Instance()->LotteryEnd();
}

// The game's routines have ended, and without them the way back would never show again.
void DollMgr::OnDisable() {
  if (start && !IsDestroyed()) EndGame();
}

void DollMgr::OnRefused() {
  // With the payment already answered, a refusal leaves the game as it is. Otherwise the routines
  // must stop before the game ends, or the claw would finish its way and still ask for a prize.
  if (!std::exchange(m_awaitsPayment, false)) return;
  StopRoutines();
  EndGame();
}

MEMBERS(DollMgr, Component, _dolls, start, cliping, Machine_Anim, Belt_Anim, DollContain_Tra, Target_Tra, Source_Tra,
        OwnNumber_txt, CountDown_txt, GetItem_Ptcl, greenCircle_obj, redCircle_obj, Back_Btn, ClipDoll, OnRefused,
        SetRandomAward, RemoveAllObj, DestroyCanvas, Awake, Start, OnClipDollRes, CountDown, MoveMac, Send_ClipDollReq)
