// Answers on the road from sign-in to the lobby.
#pragma once

#include "net/protocol/forward.h"

struct LoginAnswers {
  static void LoginAccountRes(const Protocol::LoginAccountRes& answer);
  static void ChangePlatformRes(const Protocol::ChangePlatformRes& answer);
  static void SelectAreaRes(const Protocol::SelectAreaRes& answer);
  static void OnLoginRes(const Protocol::LoginRes& answer);
  static void OnRoleInfoNotify(const Protocol::DBPlayerInfoPartNotify& part);
  static void DealRoleInfo();  // all parts of the role have arrived
  static void OnCreatePlayerRes(const Protocol::CreateRoleRes& answer);
  // Whether the battle that the player left behind goes on.
  static void OnBattleReconnectRes(const Protocol::ReconnectBattleRes& answer);
  // Once a day, a choice of the player not to see something again is forgotten.
  static void SetLoginFlag(std::string flagStr, std::string timeStr);
};
