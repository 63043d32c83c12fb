/*
 * Reports a role that was called before anything was installed for it.
 */
#include "foundation/installable.h"

#include "engine/value.h"

void ThrowNotInstalled(const std::type_info& role) {
  throw Error("no " + TypeName(role) + " is installed; main() must call InstallRoles()");
}
