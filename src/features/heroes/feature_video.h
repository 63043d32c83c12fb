// Finds the video that presents a hero.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

// The name for VideoPlayer::Load: a downloaded video, else the packaged one. Empty when the hero has neither.
std::optional<std::string> FindFeatureVideo(uint32_t heroId);
