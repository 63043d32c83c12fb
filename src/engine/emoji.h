// Characters that change the emoji before them instead of standing for themselves.
#pragma once

constexpr char32_t kJoiner = 0x200D;  // of two emoji that are one picture

// Keys, the colours of skin, the letters of regional flags and the wish to be shown as emoji.
constexpr bool BelongsToEmoji(char32_t c) {
  return c == kJoiner || c == 0xFE0F || c == 0x20E3 || (c >= 0x1F3FB && c <= 0x1F3FF) || (c >= 0xE0020 && c <= 0xE007F);
}
