// A shader and its named parameters. This is only data: the drawing code reads it.
#pragma once

#include <string>
#include <string_view>
#include <type_traits>
#include <variant>
#include <vector>

#include "engine/math.h"
#include "engine/ref.h"

class Texture : public Record {
 public:
  int width = 0, height = 0;
  bool smooth = true;  // linear filtering when it is scaled
};

// A texture that a camera or an image effect draws into.
class RenderTexture : public Texture {
 public:
  RenderTexture(int width, int height, int samples = 1);
  int samples;
};

class Material : public Record {
 public:
  // The shared material from a file (see content/ANIMATION.md), or null. Copy it before changing it.
  static Ref<Material> Load(std::string_view path);
  static Ref<Material> Parse(std::string_view text, const std::string& path);

  // Four numbers serve for colours and for vectors.
  using Value = std::variant<float, Color, Ref<Texture>, std::vector<float>, Matrix>;

  void Set(std::string_view name, Value value);
  template <class T>
  requires std::is_arithmetic_v<T>  // integers and flags are stored as floats
  void Set(std::string_view name, T number) { Set(name, Value(float(number))); }
  // The parameter of that name, or a default value when there is none of that type.
  template <class T>
  T Get(std::string_view name) const {
    const Value* value = Find(name);
    const T* wanted = value ? std::get_if<T>(value) : nullptr;
    return wanted ? *wanted : T();
  }
  bool Has(std::string_view name) const { return Find(name) != nullptr; }

  // Which part of a texture is drawn: its size and its start, as fractions.
  struct Tiling {
    Vector2 scale{1, 1}, offset;
    bool operator==(const Tiling&) const = default;
  };
  Tiling tiling(std::string_view texture = "_MainTex") const;
  void SetTiling(Tiling tiling, std::string_view texture = "_MainTex");

  void SetKeyword(std::string_view keyword, bool on);
  // Shader tags, for example "RenderType".
  void SetTag(std::string_view name, std::string_view value);
  std::string_view Tag(std::string_view name) const;

  std::string m_shader;  // its asset path
  int m_queue = 2000;    // what has a higher number is drawn later

  // Values that every shader sees.
  static Material& Global();

 private:
  const Value* Find(std::string_view name) const;

  // These have few entries, so a linear search beats a map.
  std::vector<std::pair<std::string, Value>> m_values;
  std::vector<std::pair<std::string, Tiling>> m_tilings;
  std::vector<std::string> m_keywords;
  std::vector<std::pair<std::string, std::string>> m_tags;
};
