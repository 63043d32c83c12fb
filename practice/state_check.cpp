#include "practice/state_check.h"

#include <fnmatch.h>

#include "account/account_data.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/mail/mails.h"
#include "net/protocol/activity.h"
#include "net/protocol/deck.h"
#include "net/protocol/fields.h"
#include "net/protocol/garden.h"
#include "net/protocol/mode.h"
#include "net/protocol/shop.h"
#include "net/protocol/task.h"
#include "practice/server.h"
#include "ui/ui_lobby_singleton.h"

using namespace Protocol;

namespace {

// What may differ: a path with everything below it; * stands for any text. Each entry gives its reason.
constexpr const char* kMayDiffer[] = {
    // Told only at a login, and read only then or never.
    "roleInfo/banAccountEndTime",
    "roleInfo/banChatEndTime",
    "roleInfo/battleEndNotify",
    "roleInfo/cdkeyInfo",
    "roleInfo/loginTime",
    "roleInfo/logoutTime",
    "roleInfo/vipLv",
    "roleInfo/activity_info/buyStaminaTime",
    "roleInfo/goodsInfo/shopNextRreshTime",
    "roleInfo/playerTaskInfos/*Tasks",
    "roleInfo/playerTaskInfos/changeTaskTimes",
    "roleInfo/playerTaskInfos/nextUpdateTime",
    // The client asks for these, or is told, and ignores the role's copy.
    "roleInfo/arenaInfo/heroSets",
    "roleInfo/arenaInfo/scrollSets",
    "roleInfo/dailyTaskInfo",
    "roleInfo/jigsawInfo",
    // Of a building, what nobody reads.
    "roleInfo/millInfo/items/*/lastStartTime",
    // The stamina's countdown lives in StaminaMgr, as seconds left.
    "roleInfo/nextStaminaTime",
    // Heroes who have fought a guild boss today leave the guild's team on the client alone.
    "roleInfo/teamInfos/teamInfos/4/heros",
    // A level's flag "open" is never read: the level before it decides.
    "*/levelUnlockInfo/*0",
};

// Lists of these records have no order, and their entries go by a key; all other lists go by position.
struct ListKey {
  std::string_view message, field;
  bool zero_is_absent = false;  // a record with nothing but its key is as good as none
};
constexpr ListKey kListKeys[] = {
    {"DBHeroInfo", "heroId"},
    {"DBItemInfo", "itemId", true},
    {"DBMailInfo", "mailId"},
    {"DBScrollInfo", "scrollId", true},
    {"DBScrollSetInfo", "id"},
    {"DBStatistics", "type", true},
    {"DialogChapterInfo", "id"},
    {"EquipInfo", "uniqueId"},
    {"EventInfo", "eventId"},
    {"FairyInfo", "fariyId"},
    {"HeroNickNameInfo", "heroId"},
    {"HeroSkillInfo", "skillIndex"},
    {"LevelBattleInfo", "levelId", true},
    {"MagicBookInfo", "unique_id"},
    {"MagicBookPageConf", "index"},
    {"MagicBookPageInfo", "unique_id"},
    {"TitleInfo", "unique_id"},
};

std::string BytesOf(const Ref<FlagSet>& flags) {
  std::string bytes(flags ? (flags->Length() + 7) / 8 : 0, '\0');
  for (size_t flag = 0; flags && flag < flags->Length(); ++flag)
    if (flags->Get(flag)) bytes[flag / 8] |= char(0x80 >> flag % 8);
  return bytes;
}

// Replaces a record that is shared with the client by a copy that may be changed.
template <class T>
T& Detach(Ref<T>& record) {
  record = record ? New<T>(*record) : New<T>();
  return *record;
}

// The role record, with the parts that the client keeps beside it and changes only there.
Ref<DBRoleInfo> ClientRole(const AccountData& player) {
  const auto role = New<DBRoleInfo>(*player.RoleInfo);
  Detach(role->teamInfos).teamInfos = player.Teams;
  role->scrollSets = player.scrollset;
  role->sundryInfo = player.sundryInfo;
  Detach(role->sundryInfo).equipComposeItem = player.equipItem;
  role->millInfo = player.gardenInfo;
  role->iconUnlockInfo = BytesOf(player.IconUnlockInfo);
  role->levelUnlockInfo = BytesOf(player.LevelUnlockInfo);
  Detach(role->playerTaskInfos).taskCompleteInfo = BytesOf(player.AchiInfo);
  role->unlockActorInfo = 0;
  for (uint32_t pet = 0; pet < 32; ++pet) role->unlockActorInfo |= uint32_t(player.ActorInfo->Get(pet)) << pet;

  PlayerGoodsInfo& goods = Detach(role->goodsInfo);
  goods.goodsBuyInfo = BytesOf(player.UniqueGoodsUnlockInfo);
  goods.materialGoods = player.materialGoods;
  goods.honourGoods = player.honourGoods;
  goods.guildGoods = player.guildGoods;
  goods.materialRefreshtimes = player.materialRefreshtimes;
  goods.honourRefreshtimes = player.honourRefreshtimes;
  goods.guildRefreshtimes = player.guildRefreshtimes;

  // The lobby keeps the brawl's selection once it was shown.
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  if (!lobby.ListBrawlHeroInfo.empty()) Detach(role->brawlInfo).selectedHeros = lobby.ListBrawlHeroInfo;
  if (!lobby.ListBrawlScrollInfo.empty()) Detach(role->brawlInfo).selectedScrolls.clear();
  for (const BrawlScrollInfo& card : lobby.ListBrawlScrollInfo)
    role->brawlInfo->selectedScrolls.insert(role->brawlInfo->selectedScrolls.end(), card.m_uNum, card.m_uId);

  ActivityInfo& event = Detach(role->activity_info);
  event.achievementInfo = BytesOf(player.ActivityInfo);
  event.levelUnlockInfo = BytesOf(player.ActivityLevelUnLockInfo);
  event.buyCount = player.activityBuyCount;
  event.actStamina = player.curActivityCoin;
  event.nextStaminaTime = player.nextActivityTime;
  if (role->multiple_team_info) Detach(role->multiple_team_info).cur_stamina = player.curMultipleTeamStamina;
  return role;
}

Ref<Protocol::MagicBookInfo> RecordOf(const ::MagicBookInfo& book) {
  const auto record = New<Protocol::MagicBookInfo>();
  record->unique_id = book.m_GlobalID;
  record->book_id = book.m_BookID;
  record->lock = book.m_IsLock;
  record->equip_hero_Id = book.m_BelongHero;
  record->page_id = New<MagicBookPage>();
  for (uint32_t index = 0; index < book.m_Slots.size(); ++index) {
    if (book.m_Slots[index] == 0) continue;
    const auto& slot = record->page_id->page_conf.emplace_back(New<MagicBookPageConf>());
    slot->index = index;
    slot->page_id = book.m_Slots[index];
  }
  return record;
}

Ref<MagicBookPageInfo> RecordOf(const MagicPageInfo& page) {
  const auto record = New<MagicBookPageInfo>();
  record->unique_id = page.m_GlobalID;
  record->page_id = page.m_PageID;
  record->attr = page.attrs;
  record->lock = page.m_IsLock;
  record->lv = page.pageLevel;
  record->equip_book_id = page.m_BelongBook;
  return record;
}

// The server drops expired mails at once, the client when the lobby is shown anew. Neither brings them back when the
// clock is put back.
void DropExpiredMails(DBPlayerInfo& state, uint64_t latest_time) {
  std::erase_if(state.mails, [&](const auto& mail) { return Mails::GetMailEndTime(mail->createTime) <= latest_time; });
}

DBPlayerInfo ClientState() {
  const AccountData& player = Player();
  DBPlayerInfo state;
  state.roleInfo = ClientRole(player);
  state.heros = player.Heros;
  state.scolls = player.Scrolls;
  state.items = player.Items;
  state.statistics = player.statistics;
  state.mails = player.mails;
  state.equips = player.equipments;
  for (const auto& book : MagicBookMgr::Instance()->ownBook) state.books.push_back(RecordOf(*book));
  for (const auto& page : MagicBookMgr::Instance()->ownPage) state.pages.push_back(RecordOf(*page));
  state.title_info = TitleConfigMgr::Instance()->m_OwnTitles;
  return state;
}

// All values by their paths. Zeros and empty texts are left out, so a missing record equals an empty one.
using Leaves = std::map<std::string, std::string>;

void AddFields(const Message& message, const std::string& prefix, Leaves& leaves, std::string_view key = {});

const Message& MessageIn(const Value& value) { return static_cast<const Message&>(**value.Get<Ref<Record>>()); }

void AddValue(const Value& value, const FieldInfo& field, const std::string& path, Leaves& leaves) {
  if (value.IsNothing()) return;
  if (field.kind == Kind::Message) return AddFields(MessageIn(value), path + "/", leaves);
  const std::string text = field.kind == Kind::Bool ? std::to_string(value.ToBool()) : value.ToText();
  if (field.kind != Kind::Bytes) {
    if (text != (field.kind == Kind::Text ? "" : "0")) leaves[path] = text;
    return;
  }
  const FlagSet flags{std::string_view(text)};
  for (size_t flag = 0; flag < flags.Length(); ++flag)
    if (flags.Get(flag)) leaves[path + "/" + std::to_string(flag)] = "set";
}

void AddKeyedList(const Values& records, const ListKey& key, const std::string& path, Leaves& leaves) {
  std::map<std::string, int> seen;
  for (const Value& value : records) {
    const Message& record = MessageIn(value);
    const std::string place = path + "/" + ReadField(record, *record.Info().Find(key.field)).ToText();
    if (++seen[place] > 1 || !key.zero_is_absent) leaves[place] = "has " + std::to_string(seen[place]);
    AddFields(record, place + "/", leaves, key.field);
  }
}

void AddFields(const Message& message, const std::string& prefix, Leaves& leaves, std::string_view key) {
  for (const FieldInfo& field : message.Info().fields) {
    if (field.name == key) continue;
    const Value value = ReadField(message, field);
    const std::string path = prefix + field.name;
    if (field.label != Label::Repeated) {
      AddValue(value, field, path, leaves);
      continue;
    }
    const Values& entries = value.ToList();
    const auto keyed = std::ranges::find(kListKeys, field.message ? field.message->name : "", &ListKey::message);
    if (keyed != std::end(kListKeys))
      AddKeyedList(entries, *keyed, path, leaves);
    else
      for (size_t i = 0; i < entries.size(); ++i) AddValue(entries[i], field, path + "/" + std::to_string(i), leaves);
  }
}

bool MayDiffer(const std::string& path) {
  return std::ranges::any_of(kMayDiffer,
                             [&](const char* pattern) { return fnmatch(pattern, path.c_str(), FNM_LEADING_DIR) == 0; });
}

}  // namespace

List<std::string> DifferencesFromFreshLogin(PracticeServer& server) {
  if (AccountData::IsNull() || !Player().RoleInfo) return {"the client has no role"};
  Leaves client, fresh;
  DBPlayerInfo state = ClientState();
  const Ref<DBPlayerInfo> login = server.FreshLogin();
  const uint64_t latest_time = std::stoull(server.Type("clock.latest()"));
  for (DBPlayerInfo* side : {&state, login.get()}) DropExpiredMails(*side, latest_time);
  AddFields(state, "", client);
  if (!Player().gardenInfo) login->roleInfo->millInfo = nullptr;  // refused, and the client will ask for it again
  AddFields(*login, "", fresh);
  for (const auto& [path, value] : fresh) client.try_emplace(path, "0");
  List<std::string> differences;
  for (const auto& [path, value] : client) {
    const std::string& wanted = fresh.try_emplace(path, "0").first->second;
    if (value != wanted && !MayDiffer(path)) differences.push_back(path + ": client " + value + ", server " + wanted);
  }
  return differences;
}
