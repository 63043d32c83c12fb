// Components that set up the canvas on their object as it starts.
#pragma once

#include "engine/component.h"

class Canvas;

// Keeps the standard height in windows wider than the standard, and the standard width in narrower ones.
class CanvasScalerHelper : public Component {
 public:
  void Start() override;
  void Update() override;

  float standard_width = 1920, standard_height = 1080;

 private:
  void Fit();
  Vector2 m_window;  // for which it has fitted
};

// Puts a canvas on the default sorting layer.
class CanvasOrderHelper : public Component {
 public:
  void Start() override;

  Live<Canvas> canvas;  // null: the canvas on this object
  std::string cName;    // a note for whoever reads the template
};
