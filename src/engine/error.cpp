#include "engine/error.h"

OutOfRange::OutOfRange(size_t index, size_t size)
    : Error("index " + std::to_string(index) + " in a list of " + std::to_string(size)) {}

KeyMissing::KeyMissing(std::string_view key) : Error("no entry for the key " + std::string(key)) {}
