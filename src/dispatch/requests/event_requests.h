// The monthly events, the newcomer's goals, the seasonal event, the quiz and the score event.
#pragma once

#include "tables/table.h"

struct MonthMultiDetailCfg;

// The `type` of OperateEventTaskReq and of its answer.
enum class EventTaskOperation : uint32_t { Claim = 1, Exchange, Remind };

struct EventRequests {
  static void ReqGetReward(RowRef<MonthMultiDetailCfg> cfg);
  static void ReqRemindMsg(RowRef<MonthMultiDetailCfg> cfg, bool isNotify);
  static void SendGetAward(int32_t id);  // a newcomer's goal, by its id and not its flag
  static void ReqActivityRank();         // shows no wait
  static void QuestionAwardReq(uint32_t setId);
  static void SendGetAwardReq(uint32_t awardid);  // a point reward of the score event
  static void SendGetBoardReq(uint64_t roleid);
};
