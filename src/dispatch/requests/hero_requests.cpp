#include "dispatch/requests/hero_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/hero.h"
#include "net/protocol/role.h"

void HeroRequests::ConfigHeroSkillReq(uint32_t heroId, const Protocol::SkillData& skillData) {
  auto request = New<Protocol::ConfigHeroSkillReq>();
  request->heroId = heroId;
  request->skill1 = skillData.slot1SkillIndex;
  request->skill2 = skillData.slot2SkillIndex;
  request->skill3 = skillData.slot3SkillIndex;
  request->skill4 = skillData.slot4SkillIndex;
  request->skill5 = skillData.slot5SkillIndex;
  MessageSend::Send(Protocol::PID_CONFIG_HERO_SKILL_REQ, request);
}

MEMBERS(HeroRequests, void, ConfigHeroSkillReq)
