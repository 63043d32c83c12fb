// A text that can show a part of itself in a gradient. The part is named by a tag that shows nothing itself:
// <quad width=0 color1=#ff0000 color2=#0000ff index=7 length=4>, its place counted in 16-bit units of the whole text,
// tags included.
#pragma once

#include "engine/graphic.h"

class TextExpend : public Text {
 protected:
  std::string Markup() const override;
};
