/*
 * Fixes an end time when a countdown starts and works out the remaining seconds from the clock on
 * every update, so slow frames don't stretch the wait.
 */
#include "ui/text/text_count_down.h"

#include "foundation/language_text.h"

void TextCountDown::StartCountDown(Live<Text> text) {
  if (m_bWaitCountDown) return;
  m_bWaitCountDown = true;
  m_tCountDownText = text;
  m_CountDownDateTime = DateTime::Now() + m_uiBaseTimeSeconds;
}

bool TextCountDown::isWaitCountDown() const { return m_bWaitCountDown; }

void TextCountDown::Update() {
  if (!m_bWaitCountDown) return;
  int64_t seconds = m_CountDownDateTime - DateTime::Now();
  // When the last second is gone, this same pass writes the closing label; later updates return
  // early.
  m_bWaitCountDown = seconds > 0;
  if (m_tCountDownText)
    m_tCountDownText->SetText(m_bWaitCountDown ? std::to_string(seconds) + "s" : LanguageText("ClientLang_47"));
}

MEMBERS(TextCountDown, Component, m_tCountDownText, m_bWaitCountDown, m_uiBaseTimeSeconds, StartCountDown,
        isWaitCountDown)
