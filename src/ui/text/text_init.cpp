/*
 * Fills widgets from the language and colour tables. Each component does its work in a public
 * method that OnEnable calls, so other code can repeat it after changing the id. For colours, Init
 * finds the row first and then parses its fields one by one; a field that can't be read is logged
 * and leaves the widget's value as it was.
 */
#include "ui/text/text_init.h"

#include "engine/outline.h"
#include "engine/style.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "ui/text/gradient_text.h"

namespace {

// Turns the exception for unreadable digits into a log line and an empty result, so that one bad
// field doesn't stop the rest of Init.
std::optional<Color> ReadHtmlColor(const std::string& digits, std::string_view complaint) {
  try {
    return Style::ReadColor("#" + digits);
  } catch (const Error&) {
    DebugOutput::LogError(std::string(complaint) + "#" + digits);
    return {};
  }
}

}  // namespace

void ReadLangTable::GetContent() { Get<Text>()->SetText(LanguageText(Id)); }
void ReadLangTable::OnEnable() { GetContent(); }

void TextInitByLangInfo::Init() {
  if (!m_text) m_text = Get<Text>();
  if (!m_text) return;
  std::string text = LanguageText(m_strLangInfo);
  m_text->SetText(text.empty() ? m_strLangInfo : text);
}
void TextInitByLangInfo::OnEnable() { Init(); }

void TextInitByColorInfo::Init() {
  if (!m_Text) m_Text = Get<Text>();
  if (!m_Text || m_strColorInfo.empty()) return;
  m_ColorStaticData = ColorStaticDataSingleton::Instance()->GetColorData(m_strColorInfo);
  if (!m_ColorStaticData) return;
  if (auto color = ReadHtmlColor(m_ColorStaticData->m_Color, "ColorInfo Error Id:")) m_Text->SetColor(*color);
  // This happens as soon as a row is found, even if its colour couldn't be read.
  Destroy(Get<GradientText>());  // the row replaces it
  if (!m_Outline) m_Outline = Get<Outline>();
  if (!m_Outline) return;
  // The distance is applied only together with a readable outline colour.
  if (auto color = ReadHtmlColor(m_ColorStaticData->m_OutlineColor, "OutlineColor Error Id:")) {
    m_Outline->m_color = *color;
    m_Outline->m_distance = ResolveToVector2(m_ColorStaticData->m_OutlineDistance, ',').value_or(m_Outline->m_distance);
  }
}
void TextInitByColorInfo::OnEnable() { Init(); }

std::optional<Vector2> TextInitByColorInfo::ResolveToVector2(std::string_view text, char separator) {
  List<std::string> parts = Split(text, std::string_view(&separator, 1));
  auto x = ReadNumber<float>(parts[0]), y = parts.size() > 1 ? ReadNumber<float>(parts[1]) : std::nullopt;
  // A third part is logged, but the first two numbers still count: "1,-2,3" gives {1, -2}.
  if (parts.size() != 2 || !x || !y) DebugOutput::LogError("Vector2 Convert Error: " + std::string(text));
  if (!x || !y) return {};
  return Vector2{*x, *y};
}

MEMBERS(ReadLangTable, Component, Id, GetContent)
MEMBERS(TextInitByLangInfo, Component, m_strLangInfo, m_text, Init)
MEMBERS(TextInitByColorInfo, Component, m_strColorInfo, m_Text, m_Outline, Init, ResolveToVector2)
