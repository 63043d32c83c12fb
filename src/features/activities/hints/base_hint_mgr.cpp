/*
 * Turns a manager's result into calls on the hub, where a row's type and event type together name
 * the tab.
 */
#include "features/activities/hints/base_hint_mgr.h"

#include "features/activities/hub/operation_activity_mgr.h"

BaseHitFunc::~BaseHitFunc() = default;

void BaseHitFunc::SetLobbyActivityHint() {
  if (auto hub = OperationActivityMgr::Instance()) hub->SetLobbyActivityHint();
}

void BaseHitFunc::ShowHit(RowRef<OperationActivityCfg> row, bool isShow) {
  if (auto hub = OperationActivityMgr::Instance(); hub && row) hub->ShowHit(row->m_Type, isShow, row->m_EventType);
}
