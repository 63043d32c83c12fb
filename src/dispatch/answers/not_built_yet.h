// Scaffolding: the handler of a route whose feature is not built. Delete this file with its last use.
#pragma once

#include "dispatch/routes.h"
#include "engine/log.h"

inline void NotBuiltYet(Protocol::PacketId id) {
  LogFeaturePending("the answer to " + std::string(Protocol::NameOf(id)), __func__);
}
