// One hit of a skill, card, trap or passive skill, with the changes that the server attached to it.
#pragma once

#include "battle/logic/battle_define.h"
#include "net/protocol/battle_action.h"

struct CachedChange {
  Ref<Protocol::AttributeChange> change;
  uint32_t number = 0;  // rises in the order of arrival, which nested groups don't keep when they are shown
  bool applied = false;
};

struct Action : Record {
  uint32_t m_uiActionIndex = 0;                            // within its group
  uint32_t m_uiTargetIndex = BattleDefine::cInvalidIndex;  // a hero index
  uint32_t m_uiParamId = 0;                                // a skill id, or 0
  List<CachedChange> m_listAC;
};
