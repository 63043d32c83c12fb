// What happens at and below an object in some seconds: values that follow curves, and named events.
#pragma once

#include "engine/curve.h"
#include "engine/motion_value.h"
#include "engine/object.h"

class SourceElement;

class Clip : public Record {
 public:
  struct Track {
    std::string object;  // the path below; nothing for the object itself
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
  std::vector<Event> events;  // in time

  // Takes an element that stands in every kind of clip; false for any other.
  bool Read(const SourceElement& element);
};

// Calls the operation of that name in every component of the object that has one, with the text if it takes it.
void Raise(Object& object, const Clip::Event& event);

// Moves what the tracks of a clip name. Places and angles are added to where things stand, so that whoever else moves
// them keeps his share; other values are set.
class ClipPlayer {
 public:
  void Start(Object& object, Ref<Clip> clip);
  void Show(float time);
  void Reset();  // brings everything back to what it was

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
