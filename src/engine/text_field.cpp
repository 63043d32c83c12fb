/*
 * Runs an editable text field: it keeps the text, the caret and the state of editing, and shows
 * them with a label, a placeholder and two marks. The caret is a byte offset into m_text, while a
 * password's label shows dots, so ShownPlace and PlaceOf translate between the two. SetText,
 * typing and the deleting keys all end in SetWithCaret, which reports a change. OnSelect begins an
 * edit and EndEdit finishes it; in between, LateUpdate scrolls the label and places the marks.
 */
#include "engine/text_field.h"

#include "engine/camera.h"
#include "engine/emoji.h"
#include "engine/focus.h"
#include "engine/fonts.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "engine/text.h"

namespace {

constexpr std::string_view kDot = "\u2022";
constexpr std::string_view kFlagLetter = "\xF0\x9F\x87";  // how each begins; two of them are one flag

// Whether the place lies within a character, or within an emoji that several make up.
bool IsWithin(std::string_view text, size_t place) {
  // Neither end of the text counts as within, which stops the loops in After and Before.
  if (place == 0 || place >= text.size()) return false;
  if ((text[place] & 0xC0) == 0x80) return true;
  std::string_view rest = text.substr(place);
  if (rest.starts_with(kFlagLetter)) {
    size_t start = place;
    while (start >= 4 && text.substr(start - 4).starts_with(kFlagLetter)) start -= 4;
    // Flag letters take four bytes and pair up from the start of their run, so in a run of four,
    // place 4 splits a flag and place 8 doesn't.
    return (place - start) % 8 != 0;
  }
  // What follows a zero-width joiner continues the emoji before it.
  return BelongsToEmoji(TakeCharacter(rest)) || text.substr(0, place).ends_with("\u200D");
}

// The end of the character or emoji that begins at `place`, and the beginning of the one that ends there.
size_t After(std::string_view text, size_t place) {
  if (place < text.size()) ++place;
  while (IsWithin(text, place)) ++place;
  return place;
}
size_t Before(std::string_view text, size_t place) {
  if (place > 0) --place;
  while (IsWithin(text, place)) --place;
  return place;
}

// The text's first characters, without a part of an emoji at the end.
std::string Cut(std::string_view text, size_t count) {
  // The count is in code points and may end inside an emoji. A flag cut to one character goes back
  // from 4 bytes to 0.
  size_t end = CutCharacters(text, 0, count).size();
  while (IsWithin(text, end)) --end;
  return std::string(text.substr(0, end));
}

// How far a text that is longer than its room moves, from `shift`, to keep the caret inside.
float ShiftFor(float shift, float room, float length, float caret_start, float caret_end) {
  // First leaves no gap at either end, then moves just far enough for the caret: with a room of
  // 100, a length of 250 and the caret at 180, a shift of 0 becomes -80.
  shift = std::clamp(shift, std::min(room - length, 0.0f), 0.0f);
  // The inner maximum keeps the bounds in order, as clamp requires. When the caret is larger than
  // the room, its start wins.
  return std::clamp(shift, -caret_start, std::max(room - caret_end, -caret_start));
}

}  // namespace

void TextField::Awake() {
  if (m_label) {
    m_label->m_rich = false;
    m_label->m_wraps = m_multiLine;
    if (m_multiLine)
      for (const Object* text : {m_label->object(), m_placeholder.get()})
        if (text) text->Get<Text>()->m_verticalAlign = VerticalAlign::Top;
    // The resting place from which scrolling is measured. LateUpdate relies on it being set.
    m_label_at = m_label->object()->AnchoredPosition();
  }
  HideMarks();
  m_caret = m_text.size();
  ShowText();
}

void TextField::OnDisable() {
  Control::OnDisable();
  // Ends the edit without calling m_endEdit, unlike EndEdit.
  m_edited = false;
  HideMarks();
}

void TextField::SetText(std::string_view text) {
  std::string kept(text);
  // A limit of 0 or less means none.
  if (m_characterLimit > 0) kept = Cut(kept, size_t(m_characterLimit));
  // Taken beforehand, because the order in which arguments are evaluated isn't fixed and `kept` is
  // moved from.
  size_t end = kept.size();
  SetWithCaret(std::move(kept), end);
}

void TextField::SetWithCaret(std::string text, size_t caret) {
  // The caret moves even if the text stays the same. Caret and label are both up to date when
  // m_change runs.
  MoveCaret(caret);
  if (text == m_text) return;
  m_text = std::move(text);
  ShowText();
  m_change(m_text);
}

void TextField::MoveCaret(size_t to) {
  m_caret = to;
  m_all_selected = false;
  // Restarts the blinking, so the caret shows right after a move.
  m_moved_at = World::Current().clock.unscaled_time;
}

void TextField::SelectAll() {
  MoveCaret(m_text.size());
  // Has to follow MoveCaret, which clears it. The caret is therefore at the end whenever all is
  // selected, and OnKey builds on that.
  m_all_selected = !m_text.empty();
}

void TextField::HideMarks() {
  for (Object* mark : {m_caretMark.get(), m_selectionMark.get()})
    if (mark) mark->SetActive(false);
}

void TextField::ShowText() {
  if (m_placeholder) m_placeholder->SetActive(m_text.empty());
  if (!m_label) return;
  // During an edit the label stays put, as LateUpdate scrolls it.
  if (!m_edited && m_label_at) m_label->object()->SetAnchoredPosition(*m_label_at);  // from its beginning
  if (!m_password) return m_label->SetText(m_text);
  std::string dots;
  for (size_t i = CountCharacters(m_text); i > 0; --i) dots += kDot;
  m_label->SetText(dots);
}

size_t TextField::ShownPlace(size_t place) const {
  // A dot takes three bytes, so in a password "é1" place 2 is shown at 3 and place 3 at 6.
  return m_password ? CountCharacters(std::string_view(m_text).substr(0, place)) * kDot.size() : place;
}

size_t TextField::PlaceOf(size_t shown) const {
  // Goes back from dots to characters, then forward to the next place where the caret may stand.
  size_t place = m_password ? CutCharacters(m_text, 0, shown / kDot.size()).size() : std::min(shown, m_text.size());
  while (IsWithin(m_text, place)) ++place;
  return place;
}

Ref<TextBlock> TextField::Arranged() const {
  return Fonts::Arrange(m_label->Runs(), m_label->m_wraps ? m_label->object()->Size().x : 0);
}

Vector2 TextField::Corner(const TextBlock& block) const {
  Vector2 room = m_label->object()->Size() - block.size;
  // The alignments act as numbers: 0 leaves the block at the start, 1 gives it half of the free
  // room and 2 all of it.
  return room * Vector2{float(m_label->m_align), float(m_label->m_verticalAlign)} / 2;
}

void TextField::TakeKeyboard() { Focus::Select(object()); }

void TextField::OnSelect() {
  if (!IsUsable()) return;
  m_edited = true;
  // A single line is selected whole, so that typing replaces it.
  m_multiLine ? MoveCaret(m_text.size()) : SelectAll();
}

void TextField::OnDeselect() { EndEdit(); }

void TextField::EndEdit() {
  // Lets m_endEdit run once per edit, even if OnDeselect follows Submit. ShowText then finds
  // m_edited false and puts the label back.
  if (!std::exchange(m_edited, false)) return;
  HideMarks();
  ShowText();
  m_endEdit(m_text);
}

void TextField::Submit() {
  // Comes first, so m_endEdit runs before m_submit.
  EndEdit();
  const bool had_text = !m_text.empty();
  m_submit();
  if (had_text && m_text.empty()) OnSelect();  // the line was sent; the next one may follow
}

void TextField::OnPointerDown(const PointerEvent& event) {
  // Read before the base call, so that nothing it sets off can change the answer.
  const bool enters = !m_edited;  // also again, when Enter has ended it
  Control::OnPointerDown(event);
  if (!IsUsable() || !m_label) return;
  if (enters) OnSelect();
  // The first press on a single line keeps everything selected; a further one places the caret.
  if (enters && !m_multiLine) return;
  const Object& label = *m_label->object();
  std::optional<Vector2> point = ScreenToLocal(label, event.position, event.camera);
  if (!point) return;
  Ref<TextBlock> block = Arranged();
  // The point is relative to the pivot with y upwards, and the block counts from its top left. In
  // a label of 200 by 40 with its pivot in the middle, (0, 10) becomes (100, 30) and then (100,
  // 10).
  Vector2 from_corner = *point + label.rect().pivot * label.Size();
  from_corner.y = label.Size().y - from_corner.y;
  MoveCaret(PlaceOf(block->OffsetAt(from_corner - Corner(*block))));
}

void TextField::Insert(std::string_view text) {
  std::string typed;
  // Drops control characters, and line breaks unless there may be several lines. The cast lets the
  // bytes of longer characters through, which would be negative as signed chars.
  for (char c : text)
    if (c == '\n' ? m_multiLine : (unsigned char)c >= ' ' && c != 127) typed += c;
  if (typed.empty()) return;
  // Selected text is replaced, so it doesn't count towards the limit either.
  const std::string kept = m_all_selected ? "" : m_text;
  const size_t caret = std::min(m_caret, kept.size());
  if (m_characterLimit > 0) {
    size_t used = CountCharacters(kept), limit = size_t(m_characterLimit);
    // A text already at its limit leaves room for 0 characters instead of wrapping around.
    typed = Cut(typed, limit > used ? limit - used : 0);
  }
  SetWithCaret(kept.substr(0, caret) + typed + kept.substr(caret), caret + typed.size());
}

void TextField::OnType(std::string_view text) {
  if (m_edited) Insert(text);
}

bool TextField::MoveLine(float lines) {
  if (!m_multiLine || !m_label) return false;
  Ref<TextBlock> block = Arranged();
  Vector2 caret = block->CaretAt(ShownPlace(m_caret));
  float height = block->lines[0].height;
  // Aims at the middle of the neighbouring line: with a height of 20 and the caret's top at 40, up
  // aims at 30 and down at 70.
  MoveCaret(PlaceOf(block->OffsetAt({caret.x, caret.y + height * (lines + 0.5f)})));
  return true;
}

bool TextField::OnKey(Key key) {
  if (!m_edited) {
    if (key != Key::Enter) return false;
    OnSelect();
    return true;
  }
  const size_t size = m_text.size();
  // substr throws for a start past the end, so the caret is brought into the text first.
  m_caret = std::min(m_caret, size);
  // When all is selected, `before` is 0 and the caret is at the end, so Backspace removes
  // everything without a case of its own.
  const size_t before = m_all_selected ? 0 : Before(m_text, m_caret), after = After(m_text, m_caret);
  switch (key) {
    case Key::Left:
      MoveCaret(before);
      return true;
    case Key::Right:
      MoveCaret(after);
      return true;
    case Key::Up:
      return MoveLine(-1);
    case Key::Down:
      return MoveLine(1);
    case Key::Home:
      MoveCaret(0);
      return true;
    case Key::End:
      MoveCaret(size);
      return true;
    case Key::Backspace:
      SetWithCaret(m_text.substr(0, before) + m_text.substr(m_caret), before);
      return true;
    case Key::Delete: {
      const size_t from = m_all_selected ? 0 : m_caret;
      SetWithCaret(m_text.substr(0, from) + m_text.substr(after), from);
      return true;
    }
    case Key::Enter:
      m_multiLine ? Insert("\n") : Submit();
      return true;
    case Key::Tab:
      // Left unhandled, so the caller can use it even during an edit.
      return false;
    default:
      if (Input::IsHeld(Key::Control)) OnShortcut(key);
      // Other keys count as handled while the field is edited, whether or not they did something.
      return true;
  }
}

void TextField::OnShortcut(Key letter) {
  if (letter == Key::A) SelectAll();
  if (letter == Key::V) Insert(Input::Clipboard());
  // The selection is all or nothing, so this copies the whole text, but not that of a password.
  if ((letter == Key::C || letter == Key::X) && m_all_selected && !m_password) {
    Input::SetClipboard(m_text);
    if (letter == Key::X) SetWithCaret("", 0);
  }
}

void TextField::LateUpdate() {
  if (!m_edited || !m_label || !m_caretMark) return;
  Ref<TextBlock> block = Arranged();
  Object& label = *m_label->object();
  Vector2 caret = block->CaretAt(ShownPlace(std::min(m_caret, m_text.size()))) + Corner(*block);

  // The current offset is kept from frame to frame, so the label moves only as far as ShiftFor
  // finds necessary.
  Vector2 shift = label.AnchoredPosition() - *m_label_at;
  const float line = block->lines[0].height;
  // The label moves up, to positive y, as the text scrolls, while ShiftFor counts that as
  // negative; hence both signs. A single line scrolls only when aligned left.
  if (m_multiLine)
    shift.y = -ShiftFor(-shift.y, label.Size().y, block->size.y, caret.y, caret.y + line);
  else if (m_label->m_align == TextAlign::Left)
    shift.x = ShiftFor(shift.x, label.Size().x, block->size.x, caret.x, caret.x);
  label.SetAnchoredPosition(*m_label_at + shift);

  RectPlace place{.anchor_min = {0, 1}, .anchor_max = {0, 1}, .pivot = {0.5f, 1}};
  // The anchor is the upper left corner and y points up, so a distance downwards is negative.
  place.position = {caret.x, -caret.y};
  place.size_delta = {2, line};
  m_caretMark->SetRect(place);
  double since = World::Current().clock.unscaled_time - m_moved_at;
  // Visible for the first 0.6 of each second since the caret last moved, and hidden while the
  // selection shows.
  m_caretMark->SetActive(!m_all_selected && std::fmod(since, 1.0) < 0.6);
  if (!m_selectionMark) return;
  const Vector2 corner = Corner(*block);
  place.pivot = {0, 1};
  place.position = {corner.x, -corner.y};
  // The mark covers the whole block, as a selection is always the entire text.
  place.size_delta = block->size;
  m_selectionMark->SetRect(place);
  m_selectionMark->SetActive(m_all_selected);
}

MEMBERS(TextField, Control, m_text, m_characterLimit, m_password, m_multiLine, m_label, m_placeholder, m_caretMark,
        m_selectionMark, m_change, m_endEdit, m_submit, text, SetText, TakeKeyboard)
