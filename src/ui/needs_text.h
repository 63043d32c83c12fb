// Greys its button while a text field is empty:
//
//   <button class="NeedsText" textField="searchInput" click="OnSearchClick">Search</button>
#pragma once

#include "engine/component.h"

class TextField;

class NeedsText : public Component {
 public:
  void Start() override;

  Live<TextField> textField;

 private:
  void Show();
};
