#include "wiring.h"

#include "battle/battle_loading.h"

namespace {

// They are never destroyed, since objects may still call them while the program exits.
template <class... Implementations>
void InstallForGood() {
  static const std::tuple installed{new Implementations...};
  (std::get<Implementations*>(installed)->Install(), ...);
}

}  // namespace

void InstallRoles() { InstallForGood<BattleLoading>(); }
