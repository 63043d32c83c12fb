// A text with any of the program's pictures in it. Its tags name them by their whole path:
// <quad name=UI/Items/Sword.png size=30 width=1 x=0 y=0 />
#pragma once

#include "ui/text/text_express.h"

class LinkImageText : public TextExpress {
 public:
  // Finds the pictures of all such texts; they show none while it is empty.
  static std::function<Ref<Sprite>(std::string path)> funLoadSprite;

 protected:
  Ref<Sprite> IconOf(std::string_view name) const override;
};
