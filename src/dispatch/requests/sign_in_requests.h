// The five sign-ins. Each blocks input until its answer.
#pragma once

struct SignInRequests {
  static void SendActivitySignReq();  // the seven days
  static void SendDailySignReq();     // the single page
  static void SendSevenDayLoginAwardReq();
  static void HalfMonthSignReq(bool isFinalAward);
  static void MonthSignReq();
};
