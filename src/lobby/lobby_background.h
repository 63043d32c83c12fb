// The picture behind the lobby, which the chooser of drawings shows as well.
#pragma once

#include "engine/live.h"
#include "engine/ref.h"

class Image;
class Object;
class Sprite;
struct BackgroundStaticData;

uint32_t LobbyBackgroundId();  // the player's choice, else the default
Ref<Sprite> BackgroundPicture(const BackgroundStaticData& row);
// `effect` is replaced by the background's own, if it has one. Nothing changes for an id without a row.
void ShowLobbyBackground(Image& image, uint32_t id, Live<Object>& effect);
