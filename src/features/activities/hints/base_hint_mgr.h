// A hint manager decides whether one kind of activity shows its red dot: on its tab in the hub, and on the lobby's
// activity button. The hub makes them anew with each lobby, and they look up their rows then.
#pragma once

#include "features/activities/activity_rules.h"
#include "foundation/singleton.h"

class BaseHitFunc {
 public:
  virtual ~BaseHitFunc();
  virtual void SetHitVisible() = 0;  // recomputes the dots of its tabs
  virtual bool CheckHasHint() = 0;   // whether it asks for the lobby's dot

  // Both do nothing without a hub manager.
  static void SetLobbyActivityHint();
  static void ShowHit(RowRef<OperationActivityCfg> row, bool isShow);  // or for a null row
};

template <class T>
class BaseHintMgr : public BaseHitFunc, public Singleton<T> {};
