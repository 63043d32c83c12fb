/*
 * Each setter passes one value on to a part of a screen, and does nothing when there is no part.
 */
#include "ui/fill.h"

#include "engine/button.h"
#include "engine/sprite.h"

void SetShown(Object* part, bool shown) {
  if (part) part->SetActive(shown);
}

void SetShown(const Component* part, bool shown) {
  if (part) part->object()->SetActive(shown);
}

void SetText(Text* part, std::string_view text) {
  if (part) part->SetText(text);
}

void SetPicture(Image* part, Ref<Sprite> picture) {
  if (!part) return;
  // Alpha 0 marks an image without a picture. Only that state is reset to opaque white, so a tint
  // such as {0.5, 0.5, 0.5, 1} survives a change of picture.
  if (!picture)
    part->SetAlpha(0);
  else if (part->color().a == 0)
    part->SetColor({1, 1, 1, 1});
  part->SetSprite(std::move(picture));
}

void SetUsable(Control* part, bool usable) {
  if (part) part->SetInteractable(usable);
}

void SetPressable(Object* part, bool pressable) {
  if (auto button = part ? part->Get<Button>() : nullptr) button->SetEnabled(pressable);
}
