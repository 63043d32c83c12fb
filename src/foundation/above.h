// What the foundation asks of the floors above it. Each floor hands its part in as the program starts:
//
//   static const bool handed_in = HandIn(FloorsAbove().text, [](std::string_view id) { ... });
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/date_time.h"
#include "engine/format.h"
#include "engine/ref.h"

class Canvas;
class Material;

struct Above {
  std::function<std::string(std::string_view id)> text;  // in the player's language; empty for an unknown id
  std::function<DateTime()> player_created;              // on the server's clock
  std::function<void()> send_time_request;
  std::function<bool(std::string_view device_model)> has_notch;
  std::function<bool()> has_screens;               // whether there is someone who opens them
  std::function<const Canvas*()> dialogue_canvas;  // of the story dialogue; nothing while there is none
  std::function<Ref<Material>()> gray_material;
};
Above& FloorsAbove();

template <class Part, class Given>
bool HandIn(Part& part, Given given) {
  part = std::move(given);
  return true;
}

inline std::string LanguageText(std::string_view id) { return FloorsAbove().text(id); }
// With its places {0}, {1} and so on filled.
template <class First, class... Others>
std::string LanguageText(std::string_view id, const First& first, const Others&... others) {
  return Format(LanguageText(id), first, others...);
}
