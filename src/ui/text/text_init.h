// Components that set a template's text and colour from table ids each time it is shown.
#pragma once

#include "engine/graphic.h"
#include "tables/colors.h"

class Outline;

class ReadLangTable : public Component {
 public:
  void GetContent();
  void OnEnable() override;

  std::string Id;
};

// Shows the id itself where the language has no text for it.
class TextInitByLangInfo : public Component {
 public:
  void Init();
  void OnEnable() override;

  std::string m_strLangInfo;
  Live<Text> m_text;  // null: the Text on this object
};

class TextInitByColorInfo : public Component {
 public:
  void Init();
  // Parses two numbers; logs a line and returns an empty result if that fails.
  static std::optional<Vector2> ResolveToVector2(std::string_view text, char separator);
  void OnEnable() override;

  std::string m_strColorInfo;
  Live<Text> m_Text;        // null: the Text on this object
  Live<Outline> m_Outline;  // likewise
  RowRef<ColorStaticData> m_ColorStaticData;
};
