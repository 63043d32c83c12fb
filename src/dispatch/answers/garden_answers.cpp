/*
 * Puts the answers about garden and smithy into the account. Only the garden's answer also calls
 * its feature, after the account holds the new state.
 */
#include "dispatch/answers/garden_answers.h"

#include "account/account_data.h"
#include "net/above.h"
#include "net/protocol/garden.h"
#include "ui/feature.h"

void GardenAnswers::OnGardenInfoRes(const Protocol::MillInfoRes& answer) {
  AboveNet().hide_waiting();
  // A refusal keeps the stored garden, but the waiting is already hidden.
  if (answer.errorCode != 0) return;
  AccountData::Instance()->gardenInfo = answer.info;
  Feature("GardenMgr").Call("OnGardenInfoRes");
}

void GardenAnswers::OnSmithInfoRes(const Protocol::EquipComposeInfoRes& answer) {
  AboveNet().hide_waiting();
  AccountData::Instance()->equipItem = answer.item;
}

MEMBERS(GardenAnswers, void, OnGardenInfoRes, OnSmithInfoRes)
