/*
 * Types texts over time, with markup costing nothing. RollingText eats m_strRemainContent from the
 * front: Update turns elapsed time into a number of characters, Type moves them to the widget and
 * obeys a wait or speed tag it reaches, and ShowFull finishes with the clean m_strContent.
 * StringShow keeps its text whole and cuts a longer beginning from it on each update, then raises
 * its finish event. Both cut with FirstCharacters, so a markup tag is taken entirely or not at
 * all.
 */
#include "ui/text/typing_text.h"

#include "engine/rich_text.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

constexpr std::string_view kWait = "[Wait:", kSpeed = "[Speed:";

struct TimingTag {
  size_t start = 0, end = 0;  // bytes within the text
  bool is_wait = false;
  std::optional<float> number;  // nothing where it can't be read
};

std::optional<TimingTag> FirstTimingTag(std::string_view text) {
  // In "[Wait:1.5]" the number runs from byte 6 up to the bracket at 9, and end becomes 10. A tag
  // without a closing bracket isn't found and stays ordinary text.
  size_t wait = text.find(kWait), start = std::min(wait, text.find(kSpeed)), close = text.find(']', start);
  if (close == text.npos) return {};
  size_t digits = text.find(':', start) + 1;
  std::optional<float> number = ReadNumber<float>(text.substr(digits, close - digits));
  // An infinite wait would never end, so such a number counts as unreadable; the tag is still
  // removed from the text.
  if (number && !std::isfinite(*number)) number.reset();
  return TimingTag{start, close + 1, start == wait, number};
}

struct Typed {
  std::string_view text;
  size_t characters = 0;
};

// The first `count` characters that the widget would show of a text, with the tags among and right behind them.
Typed FirstCharacters(const Text& widget, std::string_view text, size_t count) {
  std::string_view rest = text;
  size_t taken = 0;
  while (!rest.empty()) {
    // Tags are taken before the count is checked, so a closing tag right behind the last character
    // comes along with it.
    if (size_t tag = widget.m_rich ? TagLength(rest) : 0) {
      rest.remove_prefix(tag);
      continue;
    }
    if (taken == count) break;
    TakeCharacter(rest);
    ++taken;
  }
  return {text.substr(0, text.size() - rest.size()), taken};
}

// The number of whole characters, limited by the length of the text.
size_t WholeCharacters(double count, std::string_view text) {
  // Clamping comes before the conversion, since a double too large for size_t has no defined
  // result. The extra 1 lets a count exceed the characters left, which is how callers notice the
  // end.
  return size_t(std::clamp(count, 0.0, double(text.size() + 1)));
}

}  // namespace

void RollingText::Awake() {
  if (m_Text) m_iDefaultFontSize = int32_t(m_Text->size());
}

void RollingText::SetText(std::string strContent, int32_t iFontSize, float fSpeed) {
  m_bFinish = false;
  // The clean copy has to be made before the next line moves the string away.
  m_strContent = RemoveTimeAndSpeedControl(strContent);
  m_strRemainContent = std::move(strContent);
  m_Text->SetSize(float(iFontSize > 0 ? iFontSize : m_iDefaultFontSize));
  m_Text->SetText("");
  m_fSpeed = fSpeed;
  m_fCurPlayTime = m_fCurWaitTime = m_fNeedWaitTime = 0;
  if (!(m_fSpeed > 0)) ShowFull();
}

void RollingText::ShowFull() {
  m_fCurWaitTime = m_fNeedWaitTime = 0;
  m_strRemainContent.clear();
  m_Text->SetText(m_strContent);
  m_bFinish = true;
}

bool RollingText::IsFull() const { return m_bFinish; }

std::string RollingText::RemoveTimeAndSpeedControl(std::string_view strContent) {
  std::string shown;
  while (std::optional<TimingTag> tag = FirstTimingTag(strContent)) {
    shown += strContent.substr(0, tag->start);
    strContent.remove_prefix(tag->end);
  }
  return shown.append(strContent);
}

void RollingText::Update() {
  if (m_bFinish) return;
  float delta = World::Current().clock.delta;
  // Time spent waiting isn't added to m_fCurPlayTime, so no burst of characters follows a pause.
  if (m_fCurWaitTime < m_fNeedWaitTime) return void(m_fCurWaitTime += delta);
  m_fCurPlayTime += delta;
  if (size_t count = WholeCharacters(m_fCurPlayTime * m_fSpeed, m_strRemainContent)) {
    // At speed 20, 0.12 seconds make 2 characters and leave 0.02 seconds for later. This must
    // precede Type, which may change the speed.
    m_fCurPlayTime -= float(count) / m_fSpeed;
    Type(count);
  }
  // A speed tag of 0 or less shows the rest at once, and a wait at the very end is dropped because
  // nothing is left to type.
  if (m_strRemainContent.empty() || !(m_fSpeed > 0)) ShowFull();
}

// A timing tag ends the frame's typing.
void RollingText::Type(size_t count) {
  std::optional<TimingTag> tag = FirstTimingTag(m_strRemainContent);
  std::string_view before_tag = std::string_view(m_strRemainContent).substr(0, tag ? tag->start : std::string::npos);
  Typed piece = FirstCharacters(*m_Text, before_tag, count);
  m_Text->SetText(m_Text->text() + std::string(piece.text));
  // For "ab[Wait:1]c" a count of 2 types "ab" and leaves the tag; the next count finds no
  // character before it, removes it and starts the wait.
  bool reaches_tag = tag && piece.characters < count;
  m_strRemainContent.erase(0, reaches_tag ? tag->end : piece.text.size());
  if (!reaches_tag || !tag->number) return;
  if (tag->is_wait) {
    m_fNeedWaitTime = *tag->number;
    m_fCurWaitTime = 0;
  } else {
    m_fSpeed = *tag->number;
  }
}

void StringShow::Awake() {
  m_Text = Get<Text>();
  // Clears the event, so listeners have to be added after Awake.
  RestShowFinishEvent();
}

void StringShow::OnEnable() {
  m_bStart = m_fDiffTime > 0;
  if (!m_bStart) return;
  m_strContent = m_Text->text();
  m_Text->SetText("");
  m_fStartTime = World::Current().clock.time;
}

void StringShow::Update() {
  if (!m_bStart) return;
  // With 0.5 seconds a character, 1.2 seconds make 2 intervals and show 3 characters; the first
  // appears at once. Three characters are finished at 1.5 seconds.
  size_t intervals = WholeCharacters((World::Current().clock.time - m_fStartTime) / m_fDiffTime, m_strContent);
  Typed shown = FirstCharacters(*m_Text, m_strContent, intervals + 1);
  m_Text->SetText(shown.text);
  if (shown.characters > intervals) return;  // the last character has its interval too
  m_bStart = false;
  showFinishEvent();
  RestShowFinishEvent();
}

void StringShow::AddShowFinishEvent(ShowFinishHandle finishEvent) {
  if (finishEvent) showFinishEvent.Add(std::move(finishEvent));
}

void StringShow::ShowNextObj() {
  for (auto& next : m_NextShowObjList)
    if (next) next->SetActive(true);
}

void StringShow::RestShowFinishEvent() {
  showFinishEvent.RemoveAll();
  showFinishEvent.Add(this, [this] { ShowNextObj(); });
}

MEMBERS(RollingText, Component, m_Text, m_iDefaultFontSize, m_fSpeed, m_bFinish, m_fCurWaitTime, m_fNeedWaitTime,
        m_fCurPlayTime, m_strRemainContent, m_strContent, SetText, ShowFull, IsFull, RemoveTimeAndSpeedControl)
MEMBERS(StringShow, Component, m_Text, m_bStart, m_strContent, m_fStartTime, m_fDiffTime, m_NextShowObjList,
        showFinishEvent, AddShowFinishEvent, ShowNextObj, RestShowFinishEvent)
