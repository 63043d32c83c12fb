// The lobby's Events button: which of the event actions are open, and the page that their carousel lies on.
#pragma once

#include "foundation/singleton_smart.h"
#include "tables/event_actions.h"
#include "ui/owned_screen.h"

class EventCanvas : public Component {
 public:
  void OnBackClick();  // closes the carousel too
};

class EventMgr : public SingletonSmart<EventMgr> {
 public:
  enum class eState { Action };

  // With an action other than None it goes on into that action, and does nothing if that isn't open.
  void Show(eState eventState, eEventActionType actionType);
  void DestroyCanvas();
  static bool CheckHasAction();  // more than one row is open; the placeholder always is
  static bool CheckSingleActionOpen(eEventActionType type);
  void Awake() override;

  OwnedScreen<EventCanvas> rootCanvas{"Event"};
};
