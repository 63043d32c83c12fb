/*
 * Each enabling stops the running tween, then grows from zero again.
 */
#include "ui/motion/pop_up_effect.h"

void PopUpEffect::OnEnable() {
  m_growth.Stop();
  object()->SetLocalScale({});
  m_growth = Tween::Scale(object(), 1, m_fDuration).Ease(Ease::OutBack);
}

MEMBERS(PopUpEffect, Component, m_fDuration, OnEnable)
