#include "foundation/effects/effect_timing.h"

void EffectDelay::OnEnable() {
  if (std::exchange(is_delayed, !is_delayed)) return;
  CancelInvoke();
  object()->SetActive(false);
  Invoke(&EffectDelay::Show, GameSeconds(delayTime));
}
void EffectDelay::Show() { object()->SetActive(true); }
void EffectDelay::ResetDelayed() { is_delayed = false; }

void EffectDelayedDeactive::OnEnable() {
  CancelInvoke();
  Invoke(&EffectDelayedDeactive::Hide, GameSeconds(delayTime));
}
void EffectDelayedDeactive::Hide() { object()->SetActive(false); }

void DelayTime::Start() {
  SetShown(false);
  Invoke(&DelayTime::Show, delayTime);
}
void DelayTime::Show() { SetShown(true); }
void DelayTime::SetShown(bool shown) {
  object()->SetActive(shown);
  for (Object* child : object()->children()) child->SetActive(shown);
}

void EffectPosSet::OnEnable() {
  is_start = true;
  cur_index = 0;
  cur_time = 0;
}
void EffectPosSet::Update() {
  is_start = is_start && size_t(cur_index) < PosTimeList.size();
  if (!is_start) return;
  cur_time += GetDeltaTime();
  const PosTime& key = PosTimeList[size_t(cur_index)];
  if (cur_time <= key.time) return;
  ++cur_index;
  if (UseLocalPos)
    object()->SetLocalPosition(key.vect);
  else
    object()->SetPosition(key.vect);
}

void PreEffect::Awake() {
  min_trans = object()->FindChild("min");
  Object* max_trans = object()->FindChild("max");
  if (min_trans) min_scale = min_trans->LocalScale();
  if (max_trans) max_scale = max_trans->LocalScale();
}
void PreEffect::StartEffect(float x, float y, float z, float time) {
  object()->SetLocalScale({x, y, z});
  if (time == 0) return;
  lerp_time = cur_time = time;
  is_started = true;
}
void PreEffect::Update() {
  if (!is_started || !min_trans) return;
  cur_time = std::max(cur_time - GetDeltaTime(), 0.0f);
  min_trans->SetLocalScale(Lerp(max_scale, min_scale, cur_time / lerp_time));
  is_started = cur_time > 0;
}

MEMBERS(EffectDelay, EffectBase, delayTime, is_delayed, Show, ResetDelayed)
MEMBERS(EffectDelayedDeactive, EffectBase, delayTime, Hide)
MEMBERS(DelayTime, Component, delayTime, Show)
MEMBERS(EffectPosSet, EffectBase, UseLocalPos, PosTimeList, is_start, cur_index, cur_time)
MEMBERS(PreEffect, EffectBase, StartEffect, min_trans, min_scale, max_scale, cur_time, lerp_time, is_started)
MEMBERS(EffectLife, Component, birth, normal, destroy, birth_time, destroy_time)
