/*
 * Defines the default here, where Material is a complete type.
 */
#include "foundation/game_context.h"

#include "engine/material.h"

Ref<Material> GameContext::GrayMaterial() { return nullptr; }
