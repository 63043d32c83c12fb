/*
 * Queues reports of pointer and keyboard and passes them on once a frame. The static reporting
 * methods only append to the list of the current World's Input. In the Input phase, Run clears the
 * marks of the previous frame and gives each report to Take in the order of arrival, which updates
 * the state for the queries and informs PointerTracker or Focus.
 */
#include "engine/input.h"

#include <SDL.h>

#include "engine/focus.h"
#include "engine/pointer.h"

namespace {

Input& Current() { return World::Current().Get<Input>(); }

std::string copied;  // stands in for the system's clipboard where there is no window

}  // namespace

void Input::MovePointer(Vector2 screen_point) {
  // Only neighbouring moves are merged: a press between two moves keeps both, so that it happens
  // at the right place.
  auto& reports = Current().m_reports;
  // Only the last of several moves in a frame is kept.
  if (!reports.empty() && std::holds_alternative<Moved>(reports.back())) reports.pop_back();
  reports.push_back(Moved{screen_point});
}
void Input::PressPointer() { Current().m_reports.push_back(Button{true}); }
void Input::ReleasePointer() { Current().m_reports.push_back(Button{false}); }
void Input::TurnWheel(Vector2 notches) { Current().m_reports.push_back(Turned{notches}); }
void Input::PressKey(Key key) { Current().m_reports.push_back(Pushed{key, true}); }
void Input::ReleaseKey(Key key) { Current().m_reports.push_back(Pushed{key, false}); }
void Input::TypeText(std::string_view text) { Current().m_reports.push_back(std::string(text)); }

Vector2 Input::PointerPosition() { return Current().m_position; }
bool Input::IsPointerPressed() { return Current().m_pressed; }
bool Input::IsPressed(Key key) { return Current().m_keys_pressed[size_t(key)]; }
bool Input::IsHeld(Key key) { return Current().m_keys_held[size_t(key)]; }

std::string Input::Clipboard() {
  if (!SDL_WasInit(SDL_INIT_VIDEO)) return copied;
  // SDL allocates the text, so it must be released with SDL_free.
  std::unique_ptr<char, void (*)(void*)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

void Input::SetClipboard(const std::string& text) {
  copied = text;
  if (SDL_WasInit(SDL_INIT_VIDEO)) SDL_SetClipboardText(text.c_str());
}

int Input::Order() const { return -2; }

void Input::Run(Phase phase) {
  if (phase != Phase::Input) return;
  m_pressed = false;
  std::ranges::fill(m_keys_pressed, false);
  // The queue is emptied before the loop. A report that is made while these are handled waits for
  // the next frame and doesn't disturb the iteration.
  for (const Report& report : std::exchange(m_reports, {})) Take(report);
}

void Input::Take(const Report& report) {
  auto& pointer = World::Current().Get<PointerTracker>();
  if (auto* moved = std::get_if<Moved>(&report)) {
    m_position = moved->to;
    pointer.Move(moved->to);
  } else if (auto* turned = std::get_if<Turned>(&report)) {
    pointer.TurnWheel(turned->notches);
  } else if (auto* button = std::get_if<Button>(&report)) {
    // Collected with |=, so that a press and its release within one frame still count as a press.
    m_pressed |= button->down;
    button->down ? pointer.Press() : pointer.Release();
  } else if (auto* pushed = std::get_if<Pushed>(&report)) {
    bool& held = m_keys_held[size_t(pushed->key)];
    // Must come before `held` changes: only the step from up to down counts as pressed. Repeats of
    // a held key don't, yet Focus receives them below.
    m_keys_pressed[size_t(pushed->key)] |= pushed->down && !held;
    held = pushed->down;
    if (held) World::Current().Get<Focus>().Press(pushed->key);
  } else {
    World::Current().Get<Focus>().Type(std::get<std::string>(report));
  }
}
