/*
 * Computes particles straight from their number and the game clock. Starting an effect only stores
 * the clock's time and stopping it stores -1; At turns the time since then into an age and derives
 * place, size, angle and alpha from it. Variation comes from Scatter, a hash of the particle's
 * seed, so asking twice at one time gives the same answer.
 */
#include "engine/particles.h"

#include "engine/sprite.h"
#include "engine/world.h"

namespace {

// From -1 to 1, and always the same for the same numbers.
float Scatter(uint32_t particle, uint32_t aspect) {
  // Eight aspects fit before two particles share a number; the 1 keeps particle 0 with aspect 0
  // from hashing to plain 0.
  uint32_t bits = (particle * 8 + aspect + 1) * 0x9E3779B1u;
  bits = (bits ^ bits >> 15) * 0x85EBCA6Bu;
  return float((bits ^ bits >> 13) & 0xFFFF) / 0x8000 - 1;
}

}  // namespace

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

std::optional<Particle> ParticleSystem::At(int number) const {
  const float place_in_line = float(number) / float(m_count);
  // A loop spreads the births over one lifetime, so that the stream has no gaps: with 4 particles
  // living 2 seconds, number 3 starts at 1.5.
  float age = PlayTime() - m_delay - place_in_line * (m_loop ? m_lifetime : m_emitSeconds);
  if (!IsPlaying() || age < 0 || m_lifetime <= 0 || (!m_loop && age > m_lifetime)) return {};
  // Taken before the age is wrapped, so that each life in a loop scatters anew: number 1 of 4 in
  // its third life gets 1 + 4 * 2 = 9.
  const uint32_t seed = uint32_t(number) + uint32_t(m_count) * (m_loop ? uint32_t(age / m_lifetime) : 0);
  if (m_loop) age = std::fmod(age, m_lifetime);
  const float done = age / m_lifetime, eased = done * (2 - done), vary = m_count > 1 ? 0.3f : 0;

  // Directions are spaced by the golden ratio, which leaves no gaps however few there are.
  const float share = m_count > 1 ? float(std::fmod(double(seed) * std::numbers::phi, 1.0)) - 0.5f : 0;
  const float heading = m_direction + m_spread * share, turn = heading * std::numbers::pi_v<float> / 180;
  const float reach = m_radius + m_speed * (1 + vary * Scatter(seed, 0)) * age;
  Vector2 place = m_area * Vector2{Scatter(seed, 1), Scatter(seed, 2)} / 2;
  place += Vector2{std::cos(turn) * reach, std::sin(turn) * reach - m_gravity * age * age / 2};
  if (m_shape) place += object()->ToLocal(m_shape->Position()).xy();

  const float spin = m_spin * age * (m_count > 1 ? Scatter(seed, 3) : 1);
  // Fades are shares of the life: with m_fadeOut at 0.4, a particle 80% through has 0.2 / 0.4 =
  // 0.5 alpha.
  const float rising = m_fadeIn > 0 ? done / m_fadeIn : 1, falling = m_fadeOut > 0 ? (1 - done) / m_fadeOut : 1;
  return Particle{place, m_startSize * (1 + vary * Scatter(seed, 4)) * Lerp(1, m_growth, eased),
                  m_angle + spin + (m_aligned ? heading : 0), std::min({rising, falling, 1.0f})};
}

MEMBERS(ParticleSystem, Component, Play, Stop, IsPlaying, m_length, m_loop, m_playOnEnable, m_startSize, m_startColor,
        m_sprite, m_count, m_delay, m_emitSeconds, m_lifetime, m_area, m_radius, m_direction, m_spread, m_speed,
        m_gravity, m_growth, m_stretch, m_angle, m_spin, m_aligned, m_fadeIn, m_fadeOut, m_sortingOrder, m_shape)
MEMBERS(ParticleRenderer, Renderer, m_lengthScale, m_velocityScale)
