// What fills and colours a text of a template each time it is shown, by the ids that the template names.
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
  Live<Text> m_text;  // none: the one on the same object
};

class TextInitByColorInfo : public Component {
 public:
  void Init();
  // Two numbers; nothing, and a line in the log, for a text that doesn't hold them.
  static std::optional<Vector2> ResolveToVector2(std::string_view text, char separator);
  void OnEnable() override;

  std::string m_strColorInfo;
  Live<Text> m_Text;        // none: the one on the same object
  Live<Outline> m_Outline;  // the same
  RowRef<ColorStaticData> m_ColorStaticData;
};
