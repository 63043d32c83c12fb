#include "battle/scene/fighters/battle_records.h"

#include "engine/members.h"

bool HitsOne(eActionTargetType type) {
  using enum eActionTargetType;
  return type == FriendSingle || type == EnemySingle || type == FriendSingleRandom || type == EnemySingleRandom ||
         type == FriendEnermySingle;
}

void CommonAttrChangeParam::Reset() { m_eCommonAttrChangeType = eCommonAttrChangeType::None; }
void CommonAttrChangeParam::SetAttrChangeType(eCommonAttrChangeType type) { m_eCommonAttrChangeType = type; }

void UseScrollParam::Reset() {
  UseScrollParam fresh;
  fresh.m_strUseVFXName = m_strUseVFXName;
  fresh.m_strVFXName = m_strVFXName;
  fresh.m_ListActionTarget = m_ListActionTarget;
  *this = std::move(fresh);
}

MEMBERS(HeroScroll, void, m_uiId, m_uiIndex, m_uiManaCost)
