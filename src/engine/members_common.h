// The signatures and field types that most classes have. Their tables are compiled once, in members_common.cpp, and not
// in every file that uses MEMBERS. Scripts can replace 64 operations of each signature listed here, and 8 of any other.
#pragma once

#include "engine/value.h"

class Button;
class Image;
class Object;
class Slider;
class Text;
class TextField;
class Toggle;
struct PointerEvent;

// X(is static, result, arguments...)
#define MEMBERS_COMMON_SIGNATURES(X)        \
  X(false, void)                            \
  X(false, void, bool)                      \
  X(false, void, bool, bool)                \
  X(false, void, int32_t)                   \
  X(false, void, int32_t, int32_t)          \
  X(false, void, uint32_t)                  \
  X(false, void, uint32_t, bool)            \
  X(false, void, uint32_t, uint32_t)        \
  X(false, void, uint32_t, uint32_t, bool)  \
  X(false, void, uint64_t)                  \
  X(false, void, float)                     \
  X(false, void, std::string)               \
  X(false, void, const std::string&)        \
  X(false, void, std::string_view)          \
  X(false, void, std::function<void()>)     \
  X(false, void, Object*)                   \
  X(false, void, const PointerEvent&)       \
  X(false, bool)                            \
  X(false, bool, uint32_t)                  \
  X(false, int32_t)                         \
  X(false, uint32_t)                        \
  X(false, uint32_t, uint32_t)              \
  X(false, uint64_t)                        \
  X(false, float)                           \
  X(false, DateTime)                        \
  X(false, std::string)                     \
  X(false, std::string, const std::string&) \
  X(true, void)                             \
  X(true, void, uint32_t)                   \
  X(true, bool)                             \
  X(true, bool, uint32_t)                   \
  X(true, std::string)

#define MEMBERS_COMMON_FIELDS(X) \
  X(bool)                        \
  X(int32_t)                     \
  X(uint32_t)                    \
  X(uint64_t)                    \
  X(float)                       \
  X(std::string)                 \
  X(DateTime)                    \
  X(Vector2)                     \
  X(Vector3)                     \
  X(Color)                       \
  X(Live<Object>)                \
  X(Live<Text>)                  \
  X(Live<Image>)                 \
  X(Live<Button>)                \
  X(Live<Toggle>)                \
  X(Live<Slider>)                \
  X(Live<TextField>)             \
  X(List<int32_t>)               \
  X(List<uint32_t>)              \
  X(List<std::string>)           \
  X(List<Live<Object>>)          \
  X(List<Live<Text>>)            \
  X(List<Live<Image>>)
