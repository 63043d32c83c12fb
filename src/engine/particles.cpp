#include "engine/particles.h"

#include "engine/world.h"

void ParticleSystem::OnEnable() {
  if (m_playOnEnable) m_started_at = World::Current().clock.time;
}
void ParticleSystem::OnDisable() { m_started_at = -1; }

void ParticleSystem::Play() {
  for (ParticleSystem* effect : object()->AllBelow<ParticleSystem>(false))
    if (effect->IsActiveAndEnabled()) effect->m_started_at = World::Current().clock.time;
}

void ParticleSystem::Stop() {
  for (ParticleSystem* effect : object()->AllBelow<ParticleSystem>()) effect->m_started_at = -1;
}

bool ParticleSystem::IsPlaying() const {
  return m_started_at >= 0 && (m_loop || World::Current().clock.time < m_started_at + m_length);
}

float ParticleSystem::PlayTime() const { return IsPlaying() ? float(World::Current().clock.time - m_started_at) : 0; }

MEMBERS(ParticleSystem, Component, Play, Stop, IsPlaying, m_length, m_loop, m_playOnEnable, m_startSize, m_startColor)
MEMBERS(ParticleRenderer, Renderer, m_lengthScale, m_velocityScale)
