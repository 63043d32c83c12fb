// Journeys through the activity hub and the screens beside it.
#pragma once

#include "features/activities/hub/operation_activity_canvas.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/pve/adventuring.h"
#include "lobby/ui_lobby_event.h"

struct Claiming : Adventuring {
  using Type = OperationActivityType;

  static OperationActivityMgr& Hub() { return *OperationActivityMgr::Instance(); }
  static bool LobbyDot() { return UI_LobbyEvent::Instance()->activityHint->IsActiveSelf(); }
  static bool HeaderDot(int32_t group) { return Hub().ActivityDataListParent[group]->m_ImageRedTip->IsActiveSelf(); }
  static int32_t Stat(uint32_t type) { return Player().GetDBStaticValue(type); }

  static std::string Wealth() {
    uint32_t items = 0;
    for (const auto& item : Player().Items) items += item->itemNum;
    return Format("{0} {1} {2} {3} {4}", Role().gold, Role().diamond, Role().dust, Role().stamina, items);
  }

  // The first of that type in the open hub; null when none is listed.
  static OperationCell* Tab(Type type) {
    for (const auto& cell : Hub().m_RootCanvas->m_Cells)
      if (cell->cfg->m_Type == type) return cell;
    return nullptr;
  }
  static bool Dot(Type type) { return Tab(type) && Tab(type)->GetRedTipActive(); }

  // Moves the server's clock, and lets the clocks of hub and centre notice.
  void Pass(const std::string& command) {
    Command(command);
    world.Run(11);
    Settle();
  }
};
