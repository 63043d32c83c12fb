// What the foundation needs to know about the game that it runs in.
#pragma once

#include <string>
#include <string_view>

#include "engine/date_time.h"
#include "engine/ref.h"
#include "foundation/installable.h"

class Canvas;
class Material;

class GameContext : public Installable<GameContext> {
 public:
  virtual std::string LanguageText(std::string_view /*id*/) { return {}; }
  virtual DateTime PlayerCreated() { return {}; }  // in server time
  virtual void SendTimeRequest() {}
  virtual bool HasNotch(std::string_view /*device_model*/) { return false; }
  virtual bool HasScreenStack() { return false; }
  virtual const Canvas* DialogueCanvas() { return {}; }  // null while no story dialogue is open
  virtual Ref<Material> GrayMaterial();
};
