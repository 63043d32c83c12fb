/*
 * Keeps the last address, server and accounts as text in Preferences, the latter two as JSON
 * lists. Both lists are read through ReadList, so damaged text yields no entries instead of an
 * error. A login rewrites the account list as a whole: read, reorder, cut, save.
 */
#include "account/remember_account.h"

#include <simdjson.h>

#include "account/global_data.h"
#include "engine/members.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "foundation/settings.h"

namespace {

// Applied by SaveLastLoginAccount only; SaveLastAccountList writes whatever length it is given.
constexpr size_t kAccounts = 5;

// Calls `each` for every element of a JSON list. Text that isn't a JSON list counts as an empty one.
template <class Each>
void ReadList(const std::string& text, Each each) {
  // The parser owns the memory behind the elements, so `each` must copy any string it wants to
  // keep.
  simdjson::dom::parser parser;
  simdjson::dom::array list;
  if (parser.parse(text).get(list) != simdjson::SUCCESS) return;
  for (simdjson::dom::element element : list) each(element);
}

}  // namespace

// Accounts are returned by value, in a list or alone, so a script gets a copy of its own.
template <>
struct Convert<Account> {
  static Value To(const Account& account) {
    auto copy = std::make_shared<Account>(account);
    return Pointer{copy.get(), &typeid(Account), false, copy};
  }
  // Copies the account out of the value and throws when the value holds none.
  static Account From(const Value& value) {
    if (const Account* account = Convert<Account*>::From(value)) return *account;
    throw CannotConvert(value, "an account");
  }
};

void RememberAccount::SaveLastConnectIP(std::string_view address) { Preferences().SetText("LastConnectIP", address); }
std::string RememberAccount::GetLastConnectIP() {
  return Preferences().GetText("LastConnectIP", Setting("AccountServerAddress"));
}

void RememberAccount::SaveLastServer() {
  // Server 0 means none and leaves the earlier entry in place. Server 7 is stored as "[7]", the
  // list that GetLastServer expects.
  if (uint32_t server = GlobalData::Instance()->m_ServerId)
    Preferences().SetText("LastServer", "[" + std::to_string(server) + "]");
}
uint32_t RememberAccount::GetLastServer() {
  uint64_t last = 0;
  ReadList(Preferences().GetText("LastServer"), [&](auto server) {
    // The last element decides: "[3,7]" gives 7, while a last element that isn't an unsigned
    // number gives 0.
    if (server.get(last) != simdjson::SUCCESS) last = 0;
  });
  return uint32_t(last);
}

List<Account> RememberAccount::GetLastAccountList() {
  List<Account> list;
  ReadList(Preferences().GetText("LastAccountList"), [&](auto entry) {
    std::string_view account;
    // Entries without a text under this key are skipped, and the others keep their order.
    if (entry["m_strAccount"].get(account) == simdjson::SUCCESS) list.push_back({std::string(account)});
  });
  return list;
}
std::optional<Account> RememberAccount::GetLastAccount() {
  auto list = GetLastAccountList();
  return list.empty() ? std::nullopt : std::optional(list[0]);
}
void RememberAccount::SaveLastAccountList(const List<Account>& list) {
  std::string text = "[";
  for (const Account& account : list) {
    if (text.size() > 1) text += ",";
    // The password field is written empty for each account, and reading ignores it.
    text += "{\"m_strAccount\":" + JsonText(account.m_strAccount) + ",\"m_strPassword\":\"\"}";
  }
  Preferences().SetText("LastAccountList", text + "]");
}
void RememberAccount::SaveLastLoginAccount() {
  if (GlobalData::IsNull()) return;
  Account newest{GlobalData::Instance()->m_strAccount};
  auto list = GetLastAccountList();
  // Removing the account before putting it in front keeps it from appearing twice: after A, B, C,
  // a login as C leaves C, A, B.
  std::erase_if(list, [&](const Account& account) { return account.m_strAccount == newest.m_strAccount; });
  list.insert(list.begin(), newest);
  // With the newest in front, the cut drops the account unused for longest.
  if (list.size() > kAccounts) list.resize(kAccounts);
  SaveLastAccountList(list);
}

MEMBERS(Account, void, m_strAccount)
MEMBERS(RememberAccount, void, SaveLastConnectIP, GetLastConnectIP, SaveLastServer, GetLastServer, SaveLastLoginAccount,
        SaveLastAccountList, GetLastAccountList, GetLastAccount)
