#include "ui/ui_lobby_singleton.h"

void UILobbySingleton::Awake() { SetInstance(this, false); }

MEMBERS(UILobbySingleton, Component, CurCompleteLevelId)
