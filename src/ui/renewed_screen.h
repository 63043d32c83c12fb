// A screen that is needed before the hot update has finished: until then each use reloads it, and once more afterwards,
// so that the player sees the updated template. Only one instance exists at a time.
#pragma once

#include "ui/owned_screen.h"

template <class Screen>
class RenewedScreen : public OwnedScreen<Screen> {
 public:
  using OwnedScreen<Screen>::OwnedScreen;

  Found<Screen> Renew(Object* parent) {
    bool is_final = AreResourcesUpToDate();
    if (!is_final || !m_is_final) this->Close();
    m_is_final = is_final;
    return this->Open(parent);
  }

 private:
  bool m_is_final = false;
};

template <class Screen>
struct Convert<RenewedScreen<Screen>> : Convert<OwnedScreen<Screen>> {
  static RenewedScreen<Screen> From(const Value&) { throw CannotConvert(typeid(RenewedScreen<Screen>)); }
};
