/*
 * Sends the payment requests: opening a bill, handing in store receipts, spending on goods and
 * claiming recharge awards. Bills and the filtering of receipts rely on Player().RoleInfo, so the
 * role has to be loaded first. Buying goods also uses Player().buyRechargeId as a lock against a
 * second purchase while one is pending.
 */
#include "dispatch/requests/recharge_requests.h"

#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "engine/text.h"
#include "net/protocol/profile.h"
#include "net/protocol/recharge.h"

void RechargeRequests::RechargeBillReq(uint32_t rechargeID, uint32_t chargeType) {
  auto request = New<Protocol::RechargeBillReq>();
  request->rechargeId = rechargeID;
  request->type = chargeType;
  request->roleId = Player().RoleInfo->roleId;
  MessageSend::SendAndWait(Protocol::PID_RECHARGE_BILL_REQ, request);
}

void RechargeRequests::AppleReceiptReq(std::string uniqueStr, std::string strReceipt, int32_t payType,
                                       uint64_t roleId) {
  auto request = New<Protocol::AppleReceiptVerifyReq>();
  request->receipt = strReceipt;
  request->uniqueStr = uniqueStr;
  request->pay_type = payType;
  request->roleId = roleId;
  MessageSend::Send(Protocol::PID_APPLE_RECEIPT_VERIFY_REQ, request);
}

// Here uniqueStr carries the current role's id, where the other overload puts the store's
// signature. The request is sent even if no transaction passes the filter, and then holds the
// receipt with an empty list.
void RechargeRequests::AppleReceiptReq(const std::map<std::string, std::string>& dic, std::string strCurRoleId,
                                       std::string strReceipt) {
  auto request = New<Protocol::AppleReceiptVerifyReq>();
  request->receipt = strReceipt;
  request->uniqueStr = strCurRoleId;
  request->pay_type = 1;
  for (const auto& [id, role] : dic) {
    const auto role_id = ReadNumber<uint64_t>(role);
    // Drops entries whose role isn't a number or isn't the current one. For role 42, {"a": "42",
    // "b": "77", "c": "x"} leaves only transaction a.
    if (!role_id || role_id != Player().RoleInfo->roleId) continue;
    auto transaction = New<Protocol::TransactionInfo>();
    transaction->transactionId = id;
    transaction->roleId = *role_id;
    request->transactions.push_back(transaction);
  }
  MessageSend::Send(Protocol::PID_APPLE_RECEIPT_VERIFY_REQ, request);
}

void RechargeRequests::BuyRechargeGoodsReq(uint32_t rechargeId) {
  // Any value but 0 marks a purchase as pending. While 5 is stored, a call for 7 returns without
  // sending.
  if (Player().buyRechargeId != 0) return;
  auto request = New<Protocol::BuyRechargeGoodsReq>();
  request->rechargeId = rechargeId;
  // The lock is set only once the request was sent; setting it after a failed send would block
  // later purchases with no answer on its way.
  if (MessageSend::SendAndWait(Protocol::PID_BUY_RECHARGE_GOODS_REQ, request)) Player().buyRechargeId = rechargeId;
}

void RechargeRequests::FirstChargeAwardReq(uint32_t index) {
  auto request = New<Protocol::FirstChargeAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_FIRST_CHARGE_AWARD_REQ, request);
}

void RechargeRequests::BuyVipGiftReq(uint32_t vipLv) {
  auto request = New<Protocol::BuyVipBoxReq>();
  request->vipLv = vipLv;
  MessageSend::SendAndWait(Protocol::PID_BUY_VIP_BOX_REQ, request);
}

void RechargeRequests::MonthCardAwardReq(Protocol::MonthCardType type) {
  auto request = New<Protocol::MonthCardAwardReq>();
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_MONTH_CARD_AWARD_REQ, request);
}

void RechargeRequests::RechangeWelfare(uint32_t index, uint32_t type) {
  auto request = New<Protocol::TotalRechargeAwardReq>();
  request->index = index;
  request->awardType = type;
  MessageSend::SendAndWait(Protocol::PID_TOTAL_RECHARGE_AWARD_REQ, request);
}

void RechargeRequests::TimeRechargeWelfare(uint32_t id) {
  auto request = New<Protocol::TimeRechargeAwardReq>();
  request->id = id;
  MessageSend::SendAndWait(Protocol::PID_TIME_RECHARGE_AWARD_REQ, request);
}

// AppleReceiptReq is overloaded, so its entry spells out the signature to pick the form with four
// arguments.
MEMBERS(RechargeRequests, void, RechargeBillReq, BuyRechargeGoodsReq, FirstChargeAwardReq, BuyVipGiftReq,
        MonthCardAwardReq, RechangeWelfare, TimeRechargeWelfare,
        (AppleReceiptReq, void(std::string, std::string, int32_t, uint64_t)))
