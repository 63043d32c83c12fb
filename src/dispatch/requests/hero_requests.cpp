/*
 * Sends the requests that change the player's heroes: their stars, ranks, skills, fragments,
 * awakening, looks and equipment. Those whose message has a heroId start from AboutHero, which
 * creates the message and sets that field, and then add what else they need. ChangeDrawingReq is
 * the exception in that it consults a table first and may send nothing. No hero data is changed
 * here.
 */
#include "dispatch/requests/hero_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/hero.h"
#include "net/protocol/item.h"
#include "net/protocol/profile.h"
#include "net/protocol/role.h"
#include "tables/hero_drawings.h"

namespace {

// Request must have a heroId field. The message is returned unsent, so the caller can fill in the
// rest and choose the packet id, which must match the type.
template <class Request>
Ref<Request> AboutHero(uint32_t heroId) {
  auto request = New<Request>();
  request->heroId = heroId;
  return request;
}

}  // namespace

// The message carries all five slots at once, so skillData has to hold the whole set. To change
// slot 2 alone, the caller still passes the present skills of slots 1, 3, 4 and 5.
void HeroRequests::ConfigHeroSkillReq(uint32_t heroId, const Protocol::SkillData& skillData) {
  auto request = AboutHero<Protocol::ConfigHeroSkillReq>(heroId);
  request->skill1 = skillData.slot1SkillIndex;
  request->skill2 = skillData.slot2SkillIndex;
  request->skill3 = skillData.slot3SkillIndex;
  request->skill4 = skillData.slot4SkillIndex;
  request->skill5 = skillData.slot5SkillIndex;
  MessageSend::Send(Protocol::PID_CONFIG_HERO_SKILL_REQ, request);
}

void HeroRequests::HeroUpgradeReq(uint32_t heroId) {
  MessageSend::SendAndWait(Protocol::PID_HERO_UPGRADE_REQ, AboutHero<Protocol::HeroUpgradeReq>(heroId));
}

void HeroRequests::UpgradeHeroRankReq(uint32_t heroID) {
  MessageSend::SendAndWait(Protocol::PID_HERO_RANK_UPGRADE_REQ, AboutHero<Protocol::HeroRankUpgradeReq>(heroID));
}

void HeroRequests::HeroSkillUpgradeReq(uint32_t heroId, uint32_t skillIndex) {
  auto request = AboutHero<Protocol::HeroSkillUpgradeReq>(heroId);
  request->skillIndex = skillIndex;
  MessageSend::SendAndWait(Protocol::PID_HERO_SKILL_UPGRADE_REQ, request);
}

// composeNum is 0 on each call, so callers have no say in the amount.
void HeroRequests::ComposeHeroReq(uint32_t heroID) {
  auto request = AboutHero<Protocol::ComposeHeroReq>(heroID);
  request->composeNum = 0;
  MessageSend::SendAndWait(Protocol::PID_COMPOSE_HERO_REQ, request);
}

void HeroRequests::DisEnchantFragmentReq(uint32_t fId, uint32_t num) {
  auto request = New<Protocol::DisenchantFragmentReq>();
  request->fragmentId = fId;
  request->num = num;
  MessageSend::SendAndWait(Protocol::PID_DISENCHANT_FRAGMENT_REQ, request);
}

// The hero's id goes into fragementId, as this message isn't filled through AboutHero; ItemID and
// ItemNum say which item is spent and how many.
void HeroRequests::UniversalFragmentReq(uint32_t ItemID, uint32_t ItemNum, uint32_t heroId) {
  auto request = New<Protocol::UniversalFragmentReq>();
  request->itemId = ItemID;
  request->itemNum = ItemNum;
  request->fragementId = heroId;
  MessageSend::SendAndWait(Protocol::PID_UNIVERSAL_FRAGMENT_REQ, request);
}

void HeroRequests::StartHeroAwakenTaskReq(uint32_t heroid) {
  MessageSend::SendAndWait(Protocol::PID_START_HERO_AWAKEN_TASK_REQ,
                           AboutHero<Protocol::StartHeroAwakenTaskReq>(heroid));
}

// Follows StartHeroAwakenTaskReq. It names only the hero, not the step, so the server has to know
// where that hero stands.
void HeroRequests::HeroAwakenEndReq(uint32_t heroid) {
  MessageSend::SendAndWait(Protocol::PID_HERO_AWAKEN_END_REQ, AboutHero<Protocol::HeroAwakenEndReq>(heroid));
}

void HeroRequests::ChangeSkinReq(uint32_t heroId, uint32_t skinIndex) {
  auto request = AboutHero<Protocol::ChangeHeroSkinReq>(heroId);
  request->skinIndex = skinIndex;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_HERO_SKIN_REQ, request);
}

// Callers think in hero and skin, the message in drawing sets, so the table turns the first two
// into the set's id. drawingIndex then picks within that set.
void HeroRequests::ChangeDrawingReq(uint32_t heroId, uint32_t skinIndex, uint32_t drawingIndex, bool isMainUI) {
  auto set = HeroDrawingStaticDataSingleton::Instance()->GetStaticData(heroId, skinIndex);
  // Leaves before a message is built, so no wait starts either; the caller isn't told.
  if (!set) return;
  auto request = New<Protocol::ChangeDrawingReq>();
  request->drawingSetId = set->m_uiId;
  request->drawingIndex = drawingIndex;
  request->isMainUI = isMainUI;
  MessageSend::SendAndWait(Protocol::PID_CHANGE_DRAWING_REQ, request);
}

// The parameters run in the opposite order to the fields: current 12 and target 34 send uniqueId
// 34 and downUniqueId 12. Current 12 with target 0 only takes a piece off, and current 0 with
// target 34 only puts one on.
void HeroRequests::EquipEquipmentReq(uint32_t heroId, uint32_t currentUniqueId, uint32_t targetUniqueId) {
  auto request = AboutHero<Protocol::EquipEquipmentReq>(heroId);
  request->uniqueId = targetUniqueId;
  request->downUniqueId = currentUniqueId;
  MessageSend::SendAndWait(Protocol::PID_EQUIP_EQUIPMENT_REQ, request);
}

MEMBERS(HeroRequests, void, ConfigHeroSkillReq, HeroUpgradeReq, UpgradeHeroRankReq, HeroSkillUpgradeReq, ComposeHeroReq,
        DisEnchantFragmentReq, UniversalFragmentReq, StartHeroAwakenTaskReq, HeroAwakenEndReq, ChangeSkinReq,
        ChangeDrawingReq, EquipEquipmentReq)
