/*
 * Takes an outline's width from its larger distance, ignoring signs.
 */
#include "engine/outline.h"

float Outline::Width() const { return std::max(std::abs(m_distance.x), std::abs(m_distance.y)); }

MEMBERS(Outline, Component, m_color, m_distance)
