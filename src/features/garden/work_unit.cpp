/*
 * Keeps which hole a slot stands for, so that its requests need only the hero or nothing at all;
 * Init has to come before either request.
 */
#include "features/garden/work_unit.h"

#include "dispatch/requests/garden_requests.h"
#include "ui/fill.h"

void WorkUnit::Init(Protocol::MillId gardenId, uint32_t uiIndex, uint32_t kind, std::string ulDuration) {
  m_gardenId = gardenId;
  m_uiIndex = uiIndex;
  type = kind;
  time = std::move(ulDuration);
}

void WorkUnit::WorkReq(uint32_t uiHeroId) { GardenRequests::SendWorkReq(m_gardenId, uiHeroId, m_uiIndex, 0); }
void WorkUnit::CompleteReq() { GardenRequests::SendCompleteReq(m_gardenId, m_uiIndex); }
void WorkUnit::HideAll() { ShowFirst(m_List, 0); }

MEMBERS(WorkUnit, Component, m_gardenId, m_uiIndex, type, time, m_List, Init, WorkReq, CompleteReq, HideAll)
