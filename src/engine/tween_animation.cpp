/*
 * Runs one tween built from the component's fields: enabling can start it, disabling stops it
 * where it stands, and one handle is kept, so PlayBackwards reverses what the last Play began.
 */
#include "engine/tween_animation.h"

#include "engine/canvas.h"

void TweenAnimation::OnEnable() {
  if (m_playOnEnable) Play();
}
void TweenAnimation::OnDisable() { m_tween.Stop(); }

void TweenAnimation::Play() {
  // Otherwise the old tween and the new one would both write to the object.
  m_tween.Stop();
  if (m_what == What::Move) m_tween = Tween::Move(object(), m_to, m_seconds);
  if (m_what == What::Scale) m_tween = Tween::Scale(object(), m_to, m_seconds);
  if (m_what == What::Rotate) m_tween = Tween::Rotate(object(), m_to, m_seconds);
  if (m_what == What::Fade) m_tween = Tween::Fade(object()->GetOrAdd<CanvasGroup>(), m_to.x, m_seconds);
  m_tween.Ease(m_ease).Delay(m_delay).Loops(m_loops, m_swing);
  if (m_relative) m_tween.Relative();
}

void TweenAnimation::PlayBackwards() { m_tween.PlayBackwards(); }

MEMBERS(TweenAnimation, Component, Play, PlayBackwards, m_what, m_to, m_seconds, m_delay, m_ease, m_loops, m_swing,
        m_relative, m_playOnEnable)
