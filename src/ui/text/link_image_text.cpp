#include "ui/text/link_image_text.h"

#include "boot/above.h"
#include "engine/sprite.h"

std::function<Ref<Sprite>(std::string path)> LinkImageText::funLoadSprite;

static const bool link_image_text_handed_in =
    HandIn(AboveBoot().use_sprites_in_texts, [](auto source) { LinkImageText::funLoadSprite = std::move(source); });

Ref<Sprite> LinkImageText::IconOf(std::string_view name) const {
  return funLoadSprite ? funLoadSprite(std::string(name)) : nullptr;
}

MEMBERS(LinkImageText, TextExpress)
