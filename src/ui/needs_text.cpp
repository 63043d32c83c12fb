/*
 * Checks the field once at the start, then again on each change of its text.
 */
#include "ui/needs_text.h"

#include "engine/button.h"
#include "engine/text_field.h"
#include "ui/fill.h"

void NeedsText::Start() {
  textField->m_change.Add(this, [this](const std::string&) { Show(); });
  Show();
}

void NeedsText::Show() { SetUsable(Get<Button>(), !textField->text().empty()); }

MEMBERS(NeedsText, Component, textField)
