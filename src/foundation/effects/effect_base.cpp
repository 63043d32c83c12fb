#include "foundation/effects/effect_base.h"

#include "engine/world.h"

float EffectBase::GetDeltaTime() const { return World::Current().clock.delta * play_speed_; }
float EffectBase::GetPlaySpeed() const { return play_speed_; }
void EffectBase::SetPlaySpeed(float speed) { play_speed_ = speed; }
void EffectBase::Start() { play_speed_ = 1; }
float EffectBase::GameSeconds(float seconds) const { return seconds / (play_speed_ > 0 ? play_speed_ : 0.01f); }

void EffectTimed::StartTween() { runned = 0; }
void EffectTimed::OnEnable() { StartTween(); }

void EffectTimed::Update() {
  float before = runned - delayTime;
  runned += GetDeltaTime();
  float now = runned - delayTime;
  if (now < 0) return;
  if (loop)
    Show(lifeTime > 0 ? std::fmod(now, lifeTime) / lifeTime : 1);
  else if (now <= lifeTime)
    Show(lifeTime > 0 ? now / lifeTime : 1);
  else if (before <= lifeTime)
    Show(1);
}

MEMBERS(EffectBase, Component, play_speed_, GetDeltaTime, GetPlaySpeed, SetPlaySpeed)
MEMBERS(EffectTimed, EffectBase, delayTime, lifeTime, loop, runned, StartTween)
