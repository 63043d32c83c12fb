// A turn of the capsule machine: the coins drop in, it works and shakes, its door opens, and a capsule rolls out and is
// shown large. Lengths are seconds and units, measured from the parts' places in the template.
#include "boot/audio/audio_manager.h"
#include "engine/draw_order.h"
#include "engine/graphic.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "ui/fill.h"

namespace {

const Vector3 kCoinStart{0, 1726, 0}, kCoinTilt{0, -49, 75}, kCoinEndTilt{0, -67.5f, 75};
constexpr float kCoinSeconds = 0.5f, kCoinDelay = 0.1f, kCoinSlot = -31.9f;
constexpr float kEggBehindDoor = 144.1f, kDoorOpen = 210;

void Play(const std::string& name) { AudioManager::Instance()->PlaySound("Audio/UI/" + name); }

// The four tweens run together for half a second. InQuart keeps the coin visible for most of the
// fall: halfway through only 0.5^4, about 6%, of the fade is done.
Tween DropCoin(Image* coin) {
  Object* object = coin->object();
  return Sequence(coin)
      .Append(Tween::MoveY(object, kCoinSlot, kCoinSeconds).OnStart([] { Play("UI_EggCoin"); }))
      .Join(Tween::Scale(object, 0.6f, kCoinSeconds))
      .Join(Tween::Rotate(object, kCoinEndTilt, kCoinSeconds))
      .Join(Tween::Fade(coin, 0, kCoinSeconds).Ease(Ease::InQuart));
}

// Undoes each property that DropCoin animates; otherwise the next turn would start with an
// invisible coin lying in the slot.
void PutBack(Image* coin) {
  coin->object()->SetLocalPosition(kCoinStart);
  coin->object()->SetLocalScale({1, 1, 1});
  coin->object()->SetLocalAngles(kCoinTilt);
  coin->SetAlpha(1);
}

void Place(Object* egg, Object* parent, Vector3 position, float scale) {
  egg->SetParent(parent);
  egg->SetLocalPosition(position);
  egg->SetLocalScale({scale, scale, 1});
}

}  // namespace

void EggActivityPanel::DoEggAnim(Object* egg, Object* objEffect, std::string strGachaSound, int32_t coins,
                                 bool showSkip) {
  resetEgg = egg;
  SetShown(egg, true);
  SetShown(m_BtnClickSkipAnim, showSkip);
  // A negative price drops no coins, and a price above the number of coin pictures drops just
  // those there are: 20 coins with 5 pictures drop 5.
  const size_t dropped = std::min(size_t(std::max(coins, 0)), m_ListTransCoin.size());

  Sequence turn(this);
  // Each pass puts 0.1 seconds in front of what is there and inserts its coin at 0, so the last of
  // the coins falls first. Three coins start at 0.2, 0.1 and 0 seconds.
  for (size_t i = 0; i < dropped; ++i) turn.WaitFirst(kCoinDelay).Insert(0, DropCoin(m_ListTransCoin[i]));
  turn.Call([] { Play("UI_EggWorking"); }).Wait(1.5f);
  // Shaking may leave an offset, so the machine is set back to its exact place.
  turn.Append(Tween::Shake(m_Machine, 1, {20, 20, 0}, 20, 90).OnEnd([this] { m_Machine->SetLocalPosition({}); }));
  turn.Append(Tween::MoveY(m_Door, kDoorOpen, 0.2f));

  turn.Append(Tween::Move(egg, {0, -45.6f, 0}, 0.3f).Ease(Ease::Linear));
  turn.Join(Tween::Scale(egg, {0.3f, 0.3f, 1}, 0.3f).OnEnd([this] {
    // The capsule sits under the mask, which would cut it off as it leaves the frame. The open
    // door is hidden in the same step because the mask no longer covers it.
    m_MaskDoor->SetEnabled(false);
    SetShown(m_Door, false);
  }));
  turn.Append(Tween::MoveY(egg, -15, 0.2f));
  turn.Append(Tween::MoveY(egg, -45.6f, 0.2f));
  turn.Append(Tween::MoveY(egg, -27.6f, 0.2f).OnEnd([this, egg] { egg->SetParent(m_EggJumpToTop, true); }));
  turn.Append(Tween::MoveY(egg, 0.01f, 0.3f));
  turn.Join(Tween::Scale(egg, {0.4f, 0.4f, 1}, 0.3f));

  // Captures by copy, because this runs long after DoEggAnim has returned. While the dark
  // background takes over, the mask, door and coins are put back for the next turn.
  turn.Call([=, this] {
    m_MaskDoor->SetEnabled(true);
    Place(egg, m_BgDark, {}, 1.5f);
    SetShown(objEffect, true);
    Play(strGachaSound);
    SetShown(m_BgDark, true);
    m_Door->SetLocalPosition({});
    SetShown(m_Door, true);
    for (size_t i = 0; i < dropped; ++i) PutBack(m_ListTransCoin[i]);
  });
  // AnimComplete hangs on this end; it clears m_bDoingAnim and shows the prize.
  turn.Wait(1).OnEnd([this] { AnimComplete(); });
  mainSeq = turn;
}

void EggActivityPanel::Skip_OnClick() { mainSeq.Finish(); }

void EggActivityPanel::ResetAnimUI() {
  // Null until a first turn has run. The capsule returns under the mask at the scale with which
  // the next turn's tweens expect it.
  if (resetEgg) Place(resetEgg, m_MaskDoor->object(), {0, kEggBehindDoor, 0}, 0.3f);
  if (resetEgg) resetEgg->SetSiblingIndex(0);  // behind the door
  SetShown(m_BgDark, false);
  SetShown(m_BtnClickSkipAnim, false);
  ShowFirst(EventGacha, 0);
  ShowFirst(eggs, 0);
}
