// A plain picture of what stands beside the interface. Models are shown as figures with their names, effects as rings
// that spread; where they stand and how large they are is true to the camera.
#pragma once

#include "engine/painter.h"

class Camera;
class ParticleSystem;

// Draws what the camera sees into a rectangle that isn't turned.
void DrawScene(Painter& painter, const Camera& camera, const Placement& into);

// What stands for a particle effect that is playing.
void DrawRings(Painter& painter, const ParticleSystem& effect, Vector2 center, float radius);
