// A text input field.
#pragma once

#include "engine/control.h"
#include "engine/event.h"

class Text;
class TextBlock;

class TextField : public Control {
 public:
  const std::string& text() const { return m_text; }
  void SetText(std::string_view text);  // truncated to the limit; raises m_change but not m_endEdit
  void TakeKeyboard();
  bool IsEdited() const { return m_edited; }

  void Awake() override;
  void LateUpdate() override;
  void OnDisable() override;
  void OnPointerDown(const PointerEvent& event) override;
  void OnSelect() override;
  void OnDeselect() override;
  bool OnKey(Key key) override;
  void OnType(std::string_view text) override;

  std::string m_text;
  int m_characterLimit = 0;                   // 0: none
  bool m_password = false;                    // shows dots
  bool m_multiLine = false;                   // Enter begins a new line instead of ending the edit
  Live<Text> m_label;                         // shows the text
  Live<Object> m_placeholder;                 // shown while the text is empty
  Live<Object> m_caretMark, m_selectionMark;  // children of the label
  Event<std::string> m_change;
  Event<std::string> m_endEdit;  // on Enter, or when it loses the focus
  Event<> m_submit;              // on Enter alone, after that

 private:
  void Insert(std::string_view text);
  void SetWithCaret(std::string text, size_t caret);
  void MoveCaret(size_t to);
  void SelectAll();
  void HideMarks();
  void OnShortcut(Key letter);
  void ShowText();
  void EndEdit();
  void Submit();
  bool MoveLine(float lines);
  size_t ShownPlace(size_t place) const;  // maps a byte offset in the text to one in the label
  size_t PlaceOf(size_t shown) const;
  Ref<TextBlock> Arranged() const;
  Vector2 Corner(const TextBlock& block) const;  // where that begins in the label, from its upper left corner

  size_t m_caret = 0;  // before this byte
  bool m_all_selected = false;
  bool m_edited = false;
  double m_moved_at = 0;  // the caret doesn't blink right after a key
  // Where the label stands when the text isn't longer than the field; known once awake.
  std::optional<Vector2> m_label_at;
};
