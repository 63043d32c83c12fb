/*
 * Shows the texts that float over fighters and prepares them before they are needed.
 * BattleTextContainer turns a type and a value into a template path and wording, gets a copy from
 * BattleTextPreloadMgr, pushes the older texts up and lets damage fly sideways.
 * BattleTextPreloadMgr keeps an inactive sample of each template, so its Init should run before
 * the first text if loading during the fight is to be avoided. The last two classes ready the
 * letters and the damage animations in advance.
 */
#include "battle/screen/bars/battle_text.h"

#include "battle/logic/battle_logic_singleton.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/outline.h"
#include "engine/random.h"
#include "engine/style.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/timeline.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/buffs.h"
#include "ui/fill.h"
#include "ui/motion/timed_ends.h"
#include "ui/text/gradient_text.h"

namespace {

using TextFolders = ProjectFolderDefine;

// Fly picks from the first two flights of a side: index 0 or 1 to the right, 3 or 4 to the left.
// The third of each side plays only in FlyAllForInit.
constexpr size_t kFlightsPerSide = 3, kFlightsChosenFrom = 2;

// Skips empty handles, so templates without echoes can use the same setters.
template <class Part, class Change>
void ChangeEach(std::initializer_list<Live<Part>> parts, Change change) {
  for (auto& part : parts)
    if (part) change(*part);
}

// Pads the number to three digits: 94 becomes "ScriptText094".
std::string ScriptText(int number) { return LanguageText(Format("ScriptText{0:D3}", number)); }

struct FloatingText {
  std::string_view path;  // empty: nothing is shown
  std::string content;
};

FloatingText FloatingTextOf(BattleTextType type, int32_t value) {
  using enum BattleTextType;
  // Widened to 64 bits first, because the absolute value of the lowest int32_t doesn't fit in 32.
  std::string magnitude = std::to_string(std::abs(int64_t(value)));
  switch (type) {
    case Damage:
      return {TextFolders::m_FloatText_Damage, std::to_string(value)};
    case DamageCritical:
      return {TextFolders::m_FloatText_DamageCritical, std::to_string(value)};
    case Heal:
      return {TextFolders::m_FloatText_Heal, "+" + std::to_string(value)};
    case Avoid:
      return {TextFolders::m_FloatText_Avoid, ScriptText(323)};
    case MagicAvoid:
      return {TextFolders::m_FloatText_MagicAvoid, ScriptText(324)};
    case Protect:
      // The wording carries the direction, so the number follows without a sign. Zero takes the
      // same text as a loss.
      return {TextFolders::m_FloatText_Attribute, ScriptText(value > 0 ? 325 : 326) + magnitude};
    case Break:
      return {TextFolders::m_FloatText_Buff, ScriptText(327)};
    case ImmuneSilence:
      return {TextFolders::m_FloatText_Buff, ScriptText(112)};
    case ImmuneConfine:
      return {TextFolders::m_FloatText_Buff, ScriptText(111)};
    default:
      break;
  }
  // The ids of the other texts follow the order of BattleTextType.
  if (type >= MaxHpUp && type <= ArmorMaxUpDown)
    return {TextFolders::m_FloatText_Attribute, ScriptText(115 + int(type) - int(MaxHpUp)) + magnitude};
  // Taunt gives 94, the type after it 95, and so on. A type inserted into this range shifts the
  // ids of those behind it. These texts show no value.
  if (type >= Taunt && type <= ActionAgain)
    return {TextFolders::m_FloatText_Buff, ScriptText(94 + int(type) - int(Taunt))};
  // The empty path makes Add return null, so the remaining types show nothing.
  return {};
}

}  // namespace

void BattleText::SetContent(const std::string& str) {
  // Kept without the tag, so that SetFontStyle can write the same words again in another style.
  m_content = str;
  ChangeEach({m_Text, m_TextGhostLeft, m_TextGhostRight},
             [&](Text& text) { text.SetText(m_italic ? "<i>" + str : str); });
}

void BattleText::SetSize(float size) {
  ChangeEach({m_Text, m_TextGhostLeft, m_TextGhostRight}, [&](Text& text) { text.SetSize(size); });
}

// Bold is a field of the label and needs MarkChanged to take effect, whereas italic is a tag
// within the text. That is why the content is set again at the end.
void BattleText::SetFontStyle(FontStyle style) {
  ChangeEach({m_Text, m_TextGhostLeft, m_TextGhostRight}, [&](Text& text) {
    text.m_bold = style == FontStyle::Bold || style == FontStyle::BoldAndItalic;
    text.object()->MarkChanged();
  });
  m_italic = style == FontStyle::Italic || style == FontStyle::BoldAndItalic;
  SetContent(m_content);
}

void BattleText::SetOutlineColor(Color color) {
  ChangeEach({m_TextOutline, m_TextLeftOutline, m_TextRightOutline}, [&](Outline& rim) { rim.m_color = color; });
}

void BattleText::SetOutlineSize(Vector2 size) {
  ChangeEach({m_TextOutline, m_TextLeftOutline, m_TextRightOutline}, [&](Outline& rim) { rim.m_distance = size; });
}

void BattleText::SetGradientColor(Color beignColor, Color endColor) {
  ChangeEach({m_GradientText, m_LeftGradientText, m_RightGradientText}, [&](GradientText& gradient) {
    gradient.topColor = beignColor;
    gradient.bottomColor = endColor;
  });
}

// Takes the index of the side's first flight. Both directions need the full list of six; with
// fewer, nothing plays and an error is logged.
void BattleText::Fly(size_t first) {
  if (m_ListState.size() < 2 * kFlightsPerSide) return DebugOutput::LogError("BattleText Error m_ListState.Count < 6");
  m_ListState[first + RandomBelow(kFlightsChosenFrom)]->Play();
}

void BattleText::FlyToRight() { Fly(0); }

void BattleText::FlyToLeft() { Fly(kFlightsPerSide); }

void BattleText::FlyAllForInit() {
  for (auto& flight : m_ListState) flight->Play();
}

MEMBERS(BattleText, Component, m_Text, m_TextGhostLeft, m_TextGhostRight, m_ListState, m_TextOutline, m_TextLeftOutline,
        m_TextRightOutline, m_GradientText, m_LeftGradientText, m_RightGradientText, SetContent, SetOutlineColor,
        SetOutlineSize, SetGradientColor, SetFontStyle, SetSize, FlyToRight, FlyToLeft, FlyAllForInit)

void BattleTextContainer::Init(bool bFriend) {
  // Must be set before damage arrives, as it decides the direction of flight. Texts still showing
  // are destroyed.
  m_bFriend = bFriend;
  object()->DestroyChildren();
}

BattleText* BattleTextContainer::Add(std::string_view path, const std::string& content) {
  Object* made = path.empty() ? nullptr : BattleTextPreloadMgr::Instance()->Get(std::string(path));
  if (!made) return nullptr;
  Vector2 push{0, BattleLogicSingleton::Instance()->m_fBattleTextDiff};
  // Runs before the new text becomes a child, so that only the older ones move. After three texts
  // the first stands two steps up and the third at its starting place.
  for (Object* older : object()->children()) older->SetAnchoredPosition(older->AnchoredPosition() + push);
  made->SetParent(object());
  // A copy of a kept sample is inactive like the sample itself.
  made->SetActive(true);
  BattleText* text = made->Get<BattleText>();
  text->SetContent(content);
  return text;
}

void BattleTextContainer::AddBattleTextInfo(BattleTextType type, int32_t iValue) {
  auto [path, content] = FloatingTextOf(type, iValue);
  BattleText* text = Add(path, content);
  if (!text || (type != BattleTextType::Damage && type != BattleTextType::DamageCritical)) return;
  // Only damage flies: to the left over a friend, to the right over an enemy.
  m_bFriend ? text->FlyToLeft() : text->FlyToRight();
}

void BattleTextContainer::AddBattleTextInfo(const BuffShowBase& baseBuff) {
  BattleText* text = Add(TextFolders::m_FloatText_Buff, LanguageText(baseBuff.m_BuffShowDes));
  if (!text) return;
  // The buff decides how long its text stays, in place of the template's own duration.
  text->Get<AutoDestroySelf>()->m_fDuration = float(baseBuff.buffTextTime);
  // This one state gets its own size, colours and italics; the others keep the look of the
  // template.
  if (baseBuff.m_AttrType != BuffShowAttr::XuanYun) return;
  text->SetSize(60);
  text->SetGradientColor(Style::ReadColor("#6acdd0"), Style::ReadColor("#21ceff"));
  text->SetOutlineSize({-2, 2});
  text->SetOutlineColor(Style::ReadColor("#162261"));
  text->SetFontStyle(BattleText::FontStyle::Italic);
}

void BattleTextContainer::AddNote(const std::string& words) { Add(TextFolders::m_FloatText_Buff, words); }

MEMBERS(BattleTextContainer, Component, m_bFriend, Init, (AddBattleTextInfo, void(BattleTextType, int32_t)), AddNote)

void BattleTextPreloadMgr::Awake() { SetInstance(this, false); }

void BattleTextPreloadMgr::Init() {
  for (ProjectFolder path : {TextFolders::m_FloatText_Damage, TextFolders::m_FloatText_DamageCritical})
    AddPrefab(path, true);
  for (ProjectFolder path :
       {TextFolders::m_FloatText_Heal, TextFolders::m_FloatText_Avoid, TextFolders::m_FloatText_MagicAvoid,
        TextFolders::m_FloatText_Buff, TextFolders::m_FloatText_Attribute})
    AddPrefab(path, false);
}

// Does nothing for a path that is kept already or has no template. The sample is entered in the
// map last, so each Get in here still makes a new object from the template.
void BattleTextPreloadMgr::AddPrefab(const std::string& strPath, bool bDamage) {
  Object* made = m_map.contains(strPath) ? nullptr : Get(strPath);
  if (!made) return;
  if (bDamage) {
    // Plays a flight in each direction once on a throwaway object, which is then replaced by a
    // fresh one.
    made->Get<BattleText>()->FlyToLeft();
    made->Get<BattleText>()->FlyToRight();
    Destroy(std::exchange(made, Get(strPath)));  // the flights have changed its size
  }
  made->SetActive(false);
  m_map[strPath] = made;
}

// Without a kept sample it loads the template on the spot and doesn't keep the result. Either way
// the new object starts as a child of this manager, and the caller moves it.
Object* BattleTextPreloadMgr::Get(const std::string& strPath) {
  if (auto* kept = Find(m_map, strPath)) return Copy(**kept, object());
  Ref<Template> loaded = LoadTemplate(strPath + kTemplateExtension);
  return loaded ? loaded->Make(object()) : nullptr;
}

MEMBERS(BattleTextPreloadMgr, Component, Init, AddPrefab, Get)

void BattleTextPreCollectMgr::Awake() { SetInstance(this, false); }

void BattleTextPreCollectMgr::Collect(const std::string& strContent) {
  // Each TakeCharacter shortens the rest, which ends the loop. Characters are compared as whole
  // strings, so one of several bytes stays in one piece.
  for (std::string_view rest = strContent; !rest.empty();) {
    std::string character;
    AppendCharacter(character, TakeCharacter(rest));
    if (std::ranges::count(m_List, character) == 0) m_List.push_back(character);
  }
}

void BattleTextPreCollectMgr::CompleteCollect() {
  std::string all;
  for (const std::string& character : m_List) all += character;
  // The label's own text is read before the loop overwrites it, so its characters aren't lost.
  all += m_BattleText_30->text();
  for (auto& label : {m_BattleText_30, m_BattleText_44, m_BattleText_28, m_BattleText_33}) SetText(label, all);
}

// Switches the children and not this object, which stays active itself.
void BattleTextPreCollectMgr::Show(bool bShow) {
  for (Object* child : object()->children()) child->SetActive(bShow);
}

MEMBERS(BattleTextPreCollectMgr, Component, m_List, m_BattleText_44, m_BattleText_30, m_BattleText_28, m_BattleText_33,
        Collect, CompleteCollect, Show)

void BattleTempInitMgr::Awake() { SetInstance(this, false); }

void BattleTempInitMgr::Init() {
  for (auto [text, end] : {std::pair{m_BattleText_Damage, m_Damage}, {m_BattleText_DamageCritical, m_DamageCritical}}) {
    // A pair is skipped unless both its text and its timer are set.
    if (!text || !end) continue;
    // The timer is disabled and its pending calls are cancelled before the flights start, so that
    // it doesn't remove the text while they play.
    end->SetEnabled(false);
    end->CancelInvoke();
    text->FlyAllForInit();
  }
}

MEMBERS(BattleTempInitMgr, Component, m_BattleText_Damage, m_BattleText_DamageCritical, m_Damage, m_DamageCritical,
        Init)
