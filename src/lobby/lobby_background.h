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
// Replaces `effect` by the background's own, if it has one. An id without a row changes nothing.
void ShowLobbyBackground(Image& image, uint32_t id, Live<Object>& effect);
