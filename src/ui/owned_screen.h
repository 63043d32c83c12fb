// A manager's one screen: opened at most once, used like a pointer, null after it is closed.
//
//   OwnedScreen<MailBoxCanvas> rootCanvas{"MailBox"};
//   ...
//   rootCanvas.Open(object())->Refill();
//   rootCanvas.Close();
#pragma once

#include "ui/loading_canvas_mgr.h"

template <class Screen>
class OwnedScreen {
 public:
  explicit OwnedScreen(const char* name) : m_name(name) {}

  // The screen that is open, or a new one below `parent`. Null when it can't be loaded or its root lacks the class.
  Found<Screen> Open(Object* parent) {
    if (m_screen) return {m_screen, parent};
    Object* opened = LoadingCanvasMgr::Instance()->LoadingCanvas(m_name, parent);
    if (!opened) return {nullptr, parent};
    Found<Screen> screen = opened->Get<Screen>();
    m_screen = screen;
    return screen;
  }
  void Close() {
    if (m_screen) LoadingCanvasMgr::Instance()->DestroyCanvas(m_screen->object(), true);
    m_screen = nullptr;
  }

  bool IsOpen() const { return bool(m_screen); }
  // Another full screen hides it. A manager that is asked to show it closes it first, so that it opens on top.
  bool IsCovered() const { return m_screen && !m_screen->object()->IsActive(); }
  Screen* get() const { return m_screen; }
  Screen* operator->() const { return m_screen.operator->(); }
  Screen& operator*() const { return *m_screen; }
  explicit operator bool() const { return bool(m_screen); }

 private:
  const char* m_name;
  Live<Screen> m_screen;
};

// Scripts read it as the screen.
template <class Screen>
struct Convert<OwnedScreen<Screen>> {
  static Value To(const OwnedScreen<Screen>& value) { return static_cast<Entity*>(value.get()); }
  static OwnedScreen<Screen> From(const Value&) { throw CannotConvert(typeid(OwnedScreen<Screen>)); }
};
