/*
 * Shows the progress, texts and retry button of start-up as its callers set them, and keeps no
 * progress of its own.
 */
#include "boot/progress_screen.h"

void ProgressScreen::SetProgress(float percent, const std::string& tips, bool showTips) {
  constexpr float width = 1500;
  fillImage->SetFill(percent);
  // At 0.5 the decoration is 750 wide; its height is kept.
  decoration->SetSize({percent * width, decoration->Size().y});
  // Without showTips the earlier text stays.
  if (showTips) progressText->SetText(tips);
}

void ProgressScreen::ShowSize(const std::string& size) {
  sizeText->object()->SetActive(!size.empty());
  sizeText->SetText(size);
}

void ProgressScreen::ShowRetry(bool show) { wifiBtn->object()->SetActive(show); }

void ProgressScreen::SetTrigger(const std::string& trigger) {
  if (animator) animator->SetTrigger(trigger);
}

MEMBERS(ProgressScreen, Component, fillImage, decoration, progressText, sizeText, wifiBtn, animator, isShowWifi,
        SetProgress, ShowSize, ShowRetry, SetTrigger)
