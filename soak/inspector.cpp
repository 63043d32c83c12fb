/*
 * Walks the active objects under all roots of the current world and collects a sentence for each
 * flaw that can be seen. Look starts the walk, Visit goes down the tree and judges texts and
 * pictures, and FlawOf names the first flaw of a text. The set of sound texts outlives a call, so
 * that later frames skip what has already passed.
 */
#include "soak/inspector.h"

#include <regex>

#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/world.h"
#include "soak/choices.h"
#include "soak/report.h"
#include "tables/language.h"

namespace {

// A plain word such as "Gold" may be an id and a text at once.
bool IsRawLanguageId(const std::string& words) {
  // After its first letters an id needs a digit, an underscore or a capital behind a small letter:
  // "Gold_1" and "goldName" fit, "Gold" doesn't.
  static const std::regex id_form("[A-Za-z][A-Za-z.]*([0-9_]|[a-z][A-Z])[\\w.]*");
  if (words.starts_with("Protocol.")) return true;
  if (words.size() > 80 || !std::regex_match(words, id_form) || LangStaticDataSingleton::IsNull()) return false;
  // The form alone proves nothing. A row must exist, and its content must differ from the id, or
  // the words would be right as they stand.
  const auto row = LangStaticDataSingleton::Instance()->m_mapStaticData.Find(words);
  return row && row->GetContent() != words;
}

// Higher numbers are left to what the visitor types.
bool HasPlaceholder(std::string_view words) {
  for (size_t at = 0; (at = words.find('{', at)) != words.npos && at + 2 < words.size(); ++at)
    if (words[at + 1] >= '0' && words[at + 1] <= '5' && (words[at + 2] == '}' || words[at + 2] == ':')) return true;
  return false;
}

// The content is in English, so these come from code that lacks FixedText, or from a missing row.
bool HasIdeographs(std::string_view words) {
  while (!words.empty())
    if (const char32_t character = TakeCharacter(words); character >= 0x4E00 && character <= 0x9FFF) return true;
  return false;
}

}  // namespace

// The object must have a Text. The tagged words are sought in the raw text, not in what WordsOf
// returns, and only where tags take effect.
std::string Inspector::FlawOf(const Object& text_object) const {
  const std::string words = WordsOf(text_object);
  if (HasPlaceholder(words)) return "an unfilled placeholder";
  if (IsRawLanguageId(words)) return "a raw language id";
  if (HasIdeographs(words)) return "an untranslated text";
  const Text& text = *text_object.Get<Text>();
  for (const std::string& tagged : m_tagged_words)
    if (text.m_rich && text.text().find(tagged) != std::string::npos) return "a player's words without Literal";
  return {};
}

void Inspector::Visit(const Object& object, List<std::string>& flaws) {
  if (!object.IsActive()) return;
  if (auto text = object.Get<Text>(); text && !m_sound_texts.contains(text->text())) {
    const std::string flaw = FlawOf(object);
    // Flawed texts aren't remembered, so they are reported again in each frame that shows them.
    if (flaw.empty() && text->m_rich) m_sound_texts.insert(text->text());
    if (!flaw.empty() && Shows(*text))
      flaws.push_back(
          Format("{0} shows {1}: \"{2}\" in {3}", ScreenOf(object), flaw, Abridged(text->text(), 60), object.name()));
  }
  if (auto image = object.Get<Image>(); image && image->LacksPicture() && Shows(*image))
    flaws.push_back(Format("{0} shows no picture in {1}/{2}", ScreenOf(object),
                           object.parent() ? object.parent()->name() : "", object.name()));
  for (const Object* child : object.children()) Visit(*child, flaws);
}

List<std::string> Inspector::Look() {
  List<std::string> flaws;
  for (const Object* root : World::Current().roots()) Visit(*root, flaws);
  return flaws;
}
