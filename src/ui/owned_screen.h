// A manager's one screen: opened at most once, used like a pointer, null after it is closed.
//
//   OwnedScreen<MailBoxCanvas> rootCanvas{"MailBox"};
//   ...
//   rootCanvas.Open(object())->Refill();
//   rootCanvas.Close();
#pragma once

#include "ui/loading_canvas_mgr.h"
#include "ui/redrawn.h"

template <class Screen>
class OwnedScreen {
 public:
  // `redraw` writes the screen from the player's state. It runs whenever that has changed.
  explicit OwnedScreen(const char* name, std::function<void()> redraw = nullptr)
      : m_name(name), m_redraw(std::move(redraw)) {}
  OwnedScreen(const OwnedScreen&) = default;
  // The redraw stays: it belongs to the manager, which is a copy of its template's.
  OwnedScreen& operator=(const OwnedScreen& other) {
    m_name = other.m_name;
    m_screen = other.m_screen;
    return *this;
  }

  // The screen that is open, brought to the front, or a new one below `parent`. Null when it can't be loaded or its
  // root lacks the class.
  Found<Screen> Open(Object* parent) {
    if (Raise()) return {m_screen, parent};
    Object* opened = LoadingCanvasMgr::Instance()->LoadingCanvas(m_name, parent);
    if (!opened) return {nullptr, parent};
    Found<Screen> screen = opened->Get<Screen>();
    m_screen = screen;
    if (m_redraw) opened->Add<Redrawn>()->m_redraw = m_redraw;
    return screen;
  }
  void Close() {
    if (m_screen) LoadingCanvasMgr::Instance()->DestroyCanvas(m_screen->object(), true);
    m_screen = nullptr;
  }

  // Brings it to the front; false when it isn't open. For managers that set up only a new screen:
  //   if (rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  bool Raise() {
    if (m_screen) LoadingCanvasMgr::Instance()->Raise(*m_screen->object());
    return IsOpen();
  }

  bool IsOpen() const { return bool(m_screen); }
  Screen* get() const { return m_screen; }
  Screen* operator->() const { return m_screen.operator->(); }
  Screen& operator*() const { return *m_screen; }
  explicit operator bool() const { return bool(m_screen); }

 private:
  const char* m_name;
  std::function<void()> m_redraw;
  Live<Screen> m_screen;
};

// Scripts see an OwnedScreen as the screen itself.
template <class Screen>
struct Convert<OwnedScreen<Screen>> {
  static Value To(const OwnedScreen<Screen>& value) { return static_cast<Entity*>(value.get()); }
  static OwnedScreen<Screen> From(const Value&) { throw CannotConvert(typeid(OwnedScreen<Screen>)); }
};
