// An animation clip: curves for values of an object and its descendants, and named events.
#pragma once

#include "engine/curve.h"
#include "engine/motion_value.h"
#include "engine/object.h"

class SourceElement;

class Clip : public Record {
 public:
  struct Track {
    std::string object;  // relative path; empty for the object itself
    std::string value;   // a name of content/ANIMATION.md
    Curve curve;
  };
  struct Event {
    float time = 0;
    std::string operation, text;
  };
  std::string name;
  float length = 0;
  bool loop = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // sorted by time

  // Reads an XML element that all kinds of clip share; returns false for any other.
  bool Read(const SourceElement& element);
};

// Calls the operation of that name in every component of the object that has one, with the text if it takes it.
void Raise(Object& object, const Clip::Event& event);

// Applies a clip's tracks. Positions and angles are applied as offsets, so they add up with other motion; all other
// values are overwritten.
class ClipPlayer {
 public:
  void Start(Object& object, Ref<Clip> clip);
  void Show(float time);
  void Reset();  // restores the original values

 private:
  struct Bound {
    const Curve* curve;
    const struct ClipValue* value;
    Live<Entity> target;
    float before[4] = {};
    float added = 0;
  };
  Ref<Clip> m_clip;
  std::vector<Bound> m_bound;
};
