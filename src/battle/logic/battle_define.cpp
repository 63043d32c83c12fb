/*
 * Makes the constants' component its class's instance when it wakes.
 */
#include "battle/logic/battle_define.h"

void BattleDefine::Awake() { SetInstance(this, false); }

MEMBERS(BattleDefine, Component)
MEMBERS(LevelConfig, Component, darkCornerColor)
