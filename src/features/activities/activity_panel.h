// The base of a manager whose screen stands in the panel area of the hub or of the activity centre. Both carry one of
// their own, and either may open over the other, so the instance is the one that was shown last.
#pragma once

#include "ui/owned_screen.h"

template <class T>
class ActivityPanel : public SingletonSmart<T> {
 public:
  void OnEnable() override { this->SetInstance(static_cast<T*>(this), true); }
};
