// Payments: bills and receipts for tickets, what tickets buy, and the awards that recharging unlocks.
#pragma once

#include "net/protocol/challenge.h"

struct RechargeRequests {
  static void RechargeBillReq(uint32_t rechargeID, uint32_t chargeType);  // 1 Alipay, 2 WeChat Pay
  // What a store tells of a purchase: its signature, by which it knows the order, its record, and which store it is.
  static void AppleReceiptReq(std::string uniqueStr, std::string strReceipt, int32_t payType, uint64_t roleId);
  // For a store that reports all open transactions at once, each with the id of its role. Those of other roles stay
  // out.
  static void AppleReceiptReq(const std::map<std::string, std::string>& dic, std::string strCurRoleId,
                              std::string strReceipt);
  // Until the answer to one has come, further ones are dropped.
  static void BuyRechargeGoodsReq(uint32_t rechargeId);

  static void FirstChargeAwardReq(uint32_t index);  // the chosen hero, from 1
  static void BuyVipGiftReq(uint32_t vipLv);
  static void MonthCardAwardReq(Protocol::MonthCardType type);
  static void RechangeWelfare(uint32_t index, uint32_t type);  // 1: of all recharges, 2: of the activity's; from 1
  static void TimeRechargeWelfare(uint32_t id);
};
