// The managers that Feature may call by name. Whoever builds one takes it off; tools/check_floors.py then names the
// calls and fakes that must become real ones. One name a line; leave the headings, which keep parallel edits from
// conflicting.
#include "features/feature.h"

const std::set<std::string, std::less<>>& Feature::Unbuilt() {
  // clang-format off
  static const std::set<std::string, std::less<>> names = {
      // The battle

      // The battle's scene

      // Cards, decks and teams

      // Battle results and replays

      // Heroes

      // Shop, draws and recharge

      // Bag, profile, magic books, titles, pets and talents

      // Mail, chat, friends and the guild

      // Matches against other players

      // Tasks, achievements and events

      // The activity hub

      // The phone and the handbook

      // The garden

      // Tutorials and guides

      // The developer console
  };
  // clang-format on
  return names;
}
