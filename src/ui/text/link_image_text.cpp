/*
 * Fetches the picture for a tag through the one loader that all these texts share, and hands it
 * the name unchanged.
 */
#include "ui/text/link_image_text.h"

#include "engine/sprite.h"

std::function<Ref<Sprite>(std::string path)> LinkImageText::funLoadSprite;

Ref<Sprite> LinkImageText::IconOf(std::string_view name) const {
  return funLoadSprite ? funLoadSprite(std::string(name)) : nullptr;
}

MEMBERS(LinkImageText, TextExpress)
