// The level of a building, what the next one brings, and the upgrade to it: its price, its time, and the button that
// completes it. Templates write it as <gardenLevel>.
#pragma once

#include <functional>

#include "engine/component.h"

namespace Protocol {
enum MillId : int32_t;
struct MillItem;
}  // namespace Protocol

class Text;
struct GardenPair;

class GardenLevelPanel : public Component {
 public:
  struct Words {
    std::string level;         // "Level 2"
    std::string yield;         // how much, or how long a work takes
    std::string product = {};  // of what
  };
  using Describe = std::function<Words(uint32_t level, bool is_top)>;

  void Show(Protocol::MillId building, const Describe& describe);

  Live<Text> curlevel_txt, curtime_txt, curwork_txt;
  Live<Text> nextlevel_txt, nexttime_txt, nextwork_txt;
  Live<Text> levelspeed_txt, leveltime_txt;  // the time's caption, and the time
  Live<Text> upgrade_txt;                    // the price
  Live<Object> upgrade_obj, finish_obj;      // the buttons
  Live<Object> rightdown_obj;                // hidden at the top level
  Live<Object> toplevel_obj;                 // shown there

 private:
  void ShowUpgrade(const Protocol::MillItem& mill, const GardenPair& upgrade);
};
