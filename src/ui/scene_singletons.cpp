/*
 * Registers CameraMgr as the instance of its singleton and lists the members of both classes.
 */
#include "ui/scene_singletons.h"

void CameraMgr::Awake() { SetInstance(this, false); }

MEMBERS(CameraMgr, Component, mainCamera, Awake)
MEMBERS(PrefabMgr, Component)
