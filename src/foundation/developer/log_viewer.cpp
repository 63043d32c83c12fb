#include "foundation/developer/log_viewer.h"

#include <fstream>

#include "engine/files.h"
#include "engine/input.h"

void LogViewer::Awake() {
  SetInstance(this, false);
  panel->SetActive(false);
}

void LogViewer::Show(bool show) {
  m_available = show;
  if (!show) panel->SetActive(false);
}

void LogViewer::Update() {
  if (!m_available || !Input::IsPressed(Key::F12)) return;
  panel->SetActive(!panel->IsActiveSelf());
  CancelInvoke(&LogViewer::Refresh);
  if (panel->IsActiveSelf()) Invoke(&LogViewer::Refresh, 0, 0.5f);
}

void LogViewer::Refresh() {
  constexpr std::streamoff shown = 6000;
  std::ifstream file(LogFolder() + "/log.txt", std::ios::binary | std::ios::ate);
  const std::streamoff size = std::max<std::streamoff>(file.tellg(), 0), length = std::min(size, shown);
  std::string text(size_t(length), '\0');
  file.seekg(size - length).read(text.data(), length);
  lines->SetText(std::string_view(text).substr(text.find('\n') + 1));
}

MEMBERS(LogViewer, Component, panel, lines, Show, Refresh, Awake, Update)
