// Groups of sounds whose volume is set together, in decibels: 0 leaves a sound as it is, -80 silences it.
#pragma once

#include <string>
#include <string_view>

#include "engine/list.h"
#include "engine/ref.h"

struct MixerGroup : Record {
  std::string name, parameter;  // the parameter names the group's volume
  float decibels = 0;
  Ref<MixerGroup> parent;
  float Loudness() const;  // as a factor, with the groups above
};

// The asset (.mixer) is a tree: <mixer><group name="All" parameter="AllVolume"><group name="Music"
// .../></group></mixer>; a group may begin with another volume than 0: decibels="-6".
class Mixer : public Record {
 public:
  explicit Mixer(std::string_view text);  // throws when the text is no such tree

  // The groups of that name and those below them, in the mixer's order.
  List<Ref<MixerGroup>> FindGroups(std::string_view name) const;
  // By parameter name; an unknown one reads as 0 decibels and can't be set.
  float GetVolume(std::string_view parameter) const;
  bool SetVolume(std::string_view parameter, float decibels);

 private:
  List<Ref<MixerGroup>> m_groups;
};
