// What a successful login leaves on this device for the next start. Passwords are never among it.
#pragma once

#include <optional>

#include "engine/list.h"

struct Account {
  std::string m_strAccount;
};

struct RememberAccount {
  static void SaveLastConnectIP(std::string_view address);
  static std::string GetLastConnectIP();
  static void SaveLastServer();               // the one that GlobalData names
  static uint32_t GetLastServer();            // 0 when there is none
  static List<Account> GetLastAccountList();  // newest first
  static std::optional<Account> GetLastAccount();
  static void SaveLastAccountList(const List<Account>& list);
  static void SaveLastLoginAccount();
};
