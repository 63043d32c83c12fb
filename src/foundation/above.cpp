#include "foundation/above.h"

#include "engine/material.h"

Above& FloorsAbove() {
  static Above above;
  return above;
}
