// How the floors below ui/ address the player. From ui/ upwards, call WaitingResMgr, HintMgr and MessageBoxMgr.
#pragma once

#include <functional>
#include <string>

#include "foundation/installable.h"

class Prompts : public Installable<Prompts> {
 public:
  using Action = std::function<void()>;

  virtual void ShowWaiting(float /*delay*/) {}
  virtual void HideWaiting() {}
  virtual void ShowHint(const std::string& /*text*/) {}
  // A row of the message box table.
  virtual void ShowBox(int32_t /*id*/, Action /*confirm*/, Action /*cancel*/) {}
  virtual void ShowError(const std::string& /*title*/, const std::string& /*content*/, Action /*confirm*/) {}
  // The box for a value of an error enumeration.
  virtual void ShowServerError(const std::string& /*enumeration*/, const std::string& /*value*/, Action /*confirm*/) {}
  // A box with two buttons.
  virtual void Ask(const std::string& /*title*/, const std::string& /*content*/, Action /*confirm*/,
                   Action /*cancel*/) {}
};
