// What the tables ask of the managers of activities.
#include "tables/above.h"
#include "tables/activities.h"
#include "tables/month_events.h"
#include "ui/feature.h"

// Exists for its initialiser, which makes both calls; the second is reached only if the first
// returns true. The lambdas address the managers by name, so the tables needn't know their
// classes.
static const bool tables_features_handed_in =
    HandIn(AboveTables().is_sheet_complete,
           [](const MonthMultiSheetCfg& sheet) {
             return Feature("MonthMultiMgr").Is("IsActivityComplete", RowRef(&sheet));
           }) &&
    HandIn(AboveTables().is_activity_closed, [](const OperationActivityCfg& activity) {
      return Feature("OperationActivityMgr").Is("NeedClose", activity.m_Type, activity.m_EventType, 0);
    });
