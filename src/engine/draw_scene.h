// Draws what stands beside the interface: flat pictures that face the camera, particles and lines. Things are drawn by
// their sorting order, then from far to near; what stands below a SortingGroup counts as one thing, in tree order.
#pragma once

#include "engine/painter.h"

class Camera;
class ParticleSystem;

// Draws what the camera sees into a rectangle that isn't turned; the view's height fills it.
void DrawScene(Painter& painter, const Camera& camera, const Placement& into);

// `unit` is where a square of one unit around the effect's origin is seen.
void DrawParticles(Painter& painter, const ParticleSystem& effect, const Placement& unit, float alpha = 1);
